import { GlobalCtrl, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { isChoiceGift, isRealmChoiceGift } from '../catalogue';
import { ItemGroup } from '../PropsConst';
import { itemConfigs } from '../tables';
import type { BagItem, BagStack, GiftData, TippedItem } from './BackpackConst';
import type { BackpackCtrl } from './BackpackCtrl';

/** Using items of these groups gives no reward to show, so a tip confirms the use. */
const CONFIRMED_GROUPS: number[] = [ItemGroup.portrait, ItemGroup.portraitBorder, ItemGroup.title];
const HERO_BAG_FULL = 2160001;

/** Sends the requests to use items, to open choice gifts, and to turn fragments into heroes, artifacts or horses. */
export class ItemRequests {
  /**
   * Items that the player has used, but whose quantity in the bag hasn't changed yet. Maps the bag id to the quantity
   * before the use.
   */
  private readonly usesUnderWay = new Map<number, number>();

  constructor(private readonly ctrl: BackpackCtrl) {}

  /** Uses items. For a choice gift it opens the dialog that asks what to choose. */
  useGoods(baseId: number, id: number, quantity: number): void {
    const config = itemConfigs.row(baseId);
    if (config && isChoiceGift(config)) {
      this.cNcOne({ base_id: baseId, id });
      return;
    }
    const isSent = NetMgr.gInst().sendMsg(17008, { id, quantity });
    if (isSent && CONFIRMED_GROUPS.includes(config?.group ?? 0)) this.usesUnderWay.set(id, this.quantityOf(id));
  }

  confirmUses(): void {
    for (const [id, before] of this.usesUnderWay) {
      if (this.quantityOf(id) >= before) continue;
      this.usesUnderWay.delete(id);
      ViewMgr.gInst().showTips('使用成功');
    }
  }

  refused(code: number): void {
    this.clear();
    GlobalCtrl.gInst().showErrorMsg(code);
  }

  clear(): void {
    this.usesUnderWay.clear();
  }

  showBatchUseUi(entry: BagStack): void {
    this.ctrl.showView('backpackBatchUseUi');
    this.ctrl.sendEvent('BAGBUSD_EVT', entry);
  }

  /** Opens the dialog of a choice gift. Without a bag id, the player can only look at the choices. */
  cNcOne({ id, base_id }: TippedItem): void {
    const gift = this.getIGiftData(id, base_id);
    if (!gift || !isChoiceGift(gift.base_data)) return;
    this.ctrl.showView('backpackGiftSelectUi');
    this.ctrl.sendEvent('SNGIFTSL_EVT', gift);
  }

  /** Opens `num` gifts of a bag entry, and takes the item `select_id` from each. */
  send17037(id: number, select_id: number, num: number): void {
    NetMgr.gInst().sendMsg(17037, { id, select_id, num });
  }

  giftOpened({ res, code }: RecvRecord<17037>): void {
    if (res) this.ctrl.closeAsker('backpackGiftSelectUi');
    else GlobalCtrl.gInst().showErrorMsg(code);
  }

  /** Opens the dialog that asks how many items to make from a fragment. */
  sDbCompUi(fragment: Pick<BagItem, 'base_id' | 'quantity'>): void {
    this.ctrl.showView('backpackDebrisCompoundUi');
    this.ctrl.sendEvent('BAGSDCTS_EVT', fragment);
  }

  /** Makes `num` heroes (17051), artifacts (17055) or horses (17056) from a fragment, depending on its group. */
  compound(baseId: number, num: number): void {
    const group = itemConfigs.row(baseId)?.group;
    if (group === ItemGroup.heroFragment) NetMgr.gInst().sendMsg(17051, { id: baseId, num });
    else NetMgr.gInst().sendMsg(group === ItemGroup.horseFragment ? 17056 : 17055, { pieces_bid: baseId, num });
  }

  heroesCompounded({ res, err_code, ids }: RecvRecord<17051>): void {
    if (res) this.ctrl.rewards.showAwGUi(ids.map(({ base_id }) => ({ base_id, is_hero: true })));
    else if (err_code === HERO_BAG_FULL) this.ctrl.sendEvent('rosterFull');
    else GlobalCtrl.gInst().showErrorMsg(err_code);
  }

  artifactsCompounded({ res, msg }: RecvRecord<17055>): void {
    if (!res) {
      ViewMgr.gInst().showTips(msg);
      return;
    }
    this.ctrl.rewards.showCombEndReward();
  }

  private quantityOf(id: number): number {
    return this.ctrl.GetItemById(id)?.quantity ?? 0;
  }

  private getIGiftData(id: number | undefined, base_id: number): GiftData | undefined {
    const base_data = itemConfigs.row(base_id);
    if (!base_data) return undefined;
    const goods_list = base_data.select_items.map(({ item_id, bind, num }) => ({
      base_id: item_id,
      base_data: itemConfigs.row(item_id),
      bind,
      num,
      showCbox: Boolean(id),
    }));
    return {
      id,
      base_id,
      num: this.quantityOf(id ?? 0),
      base_data,
      isShowRealm: isRealmChoiceGift(base_data),
      goods_list,
    };
  }
}
