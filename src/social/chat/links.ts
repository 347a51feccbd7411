import type { Place } from '#framework/Place';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { linkPort } from '#items/linkPort';
import { itemConfigs } from '#items/tables';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { int64 } from '#net/protocol';
import { VdoCtrl } from '../replays/VdoCtrl';
import { socialPort } from '../socialPort';
import { ChatCtrl } from './ChatCtrl';
import { JOIN_GUILD } from './tokens';

/** The places to which notices link. The keys are those of `noticeOpens`, which has the links' captions. */
export const OPEN_LINKS: Partial<Record<number, Place>> = {
  1: 'guildDungeon',
  2: 'monthCard',
  3: 'recharge',
  4: 'privilegeShop',
  5: 'funds',
  7: 'guildHelpOthers',
  8: 'growthFund',
  9: 'limitedRecruitFromChat',
  10: 'recruit',
  11: 'battlePass',
  12: 'silkDrawFromChat',
  13: 'newHeroRecruitFromChat',
  14: 'leaguePass',
  15: 'league',
  16: 'ring',
  17: 'jadeDraw',
  20: 'heroRollCall',
  21: 'horseDraw',
  22: 'chosenRecruitFromChat',
  23: 'siegePass',
  24: 'siege',
};

/** The largest number that fits into a request's field. */
const MAX_FIELD = 2 ** 32 - 1;

/** Shows the tips of another player's item. They have no buttons, since those would act on the player's own items. */
export function showSharedItem({ base_id, exattr }: SlotItem): void {
  const config = itemConfigs.row(base_id);
  if (!config) return;
  const item = { ...BackpackCtrl.gInst().gItemData({ id: 0, base_id, exattr }), notMy: true };
  linkPort.openTips({ item, config, wayType: EWayType.normal, isKind: false, isHero: false });
}

const field = (text = '') => (/^\d+$/.test(text) && Number(text) <= MAX_FIELD ? Number(text) : 0);

/** Handles a tap on a link. `payload` is the link's tag and its fields, separated by commas. */
export function followLink(payload: string): void {
  const ctrl = ChatCtrl.gInst();
  const [tag, first = '', second = '', ...rest] = payload.split(',');
  switch (tag) {
    case 'handle_1':
      if (field(first) === JOIN_GUILD) socialPort.send18004Msg(int64.from(second));
      break;
    case 'open_1':
      ctrl.openHandler(field(first));
      break;
    case 'share_running':
    case 'qiecuo_share':
      ctrl.lookRecord(int64.from(first));
      break;
    case 'video':
      VdoCtrl.gInst().send14045(int64.from(first));
      break;
    case 'hero_share':
      ctrl.send12091(second, field(rest[0]), field(first));
      break;
    default: {
      // All other links are to items. If the server has not stored this very item, show the general tips for its kind.
      const [platform = '', zone, cacheId] = rest;
      if (field(cacheId)) ctrl.send10417(platform, field(zone), field(cacheId));
      else showSharedItem({ base_id: field(second) });
    }
  }
}
