import { EEnterType } from '#calendar/DesenoActivityConst';
import type { ViewUiBase } from '#framework';
import { ActivityHubUi, type ActivityTab } from '../../kinds/ActivityHubUi';
import { CycleExchangeUi } from '../../limited/views/CycleExchangeUi';
import { GodAnimalLottoShootUpUi } from '../../limited/views/GodAnimalLottoShootUpUi';
import { SwingGiftArrowUi } from '../arrow/views/SwingGiftArrowUi';
import { HyBossUi } from '../boss/views/HyBossUi';
import { GlShtUpUi, SwingGiftHeroRecruitNewUi, SwingGiftHeroRecruitUi } from '../draws/views/drawPages';
import { LjxfActUi, SwingGiftAmassChargeDaysUi, SwingGiftRisingStarUi } from '../goals/views/goalPages';
import { TjhyActUi } from '../lottery/views/TjhyActUi';
import { DzlbUi } from '../packs/views/DzlbUi';
import { SwingGiftFashionGiftUi, SwingGiftLimitTimeGiftUi } from '../packs/views/giftPages';
import { SwingGiftLimitTimeMarketUi } from '../packs/views/SwingGiftLimitTimeMarketUi';
import { GiftLevel } from '../SwingGiftConst';
import { YbShop } from '../shop/views/YbShop';
import { SdgcActUi } from '../treasure/views/SdgcActUi';

const byLink = { hasButton: false } as const;

function tab(
  id: number,
  activity: number,
  caption: string,
  Page: new (activityId: number) => ViewUiBase,
  more?: Partial<ActivityTab>,
): ActivityTab {
  return { id, activity, caption, page: (activityId) => new Page(activityId), ...more };
}

const tabs = () => [
  tab(22, 4201, '讨伐董卓', HyBossUi),
  tab(2, 1101, '限时招募', SwingGiftHeroRecruitUi),
  tab(33, 2801, '新将招募', SwingGiftHeroRecruitNewUi),
  tab(4, 5102, '神器宝阁', GlShtUpUi, { level: GiftLevel.chosenArtifact }),
  tab(5, 2601, '神器特惠', SwingGiftLimitTimeGiftUi, { level: GiftLevel.limitedGift }),
  tab(6, 3001, '时装礼包', SwingGiftFashionGiftUi),
  tab(32, 5201, '私人定制', DzlbUi),
  tab(17, 3901, '珍奇宝阁', SwingGiftLimitTimeMarketUi),
  tab(12, 3101, '箭无虚发', SwingGiftArrowUi),
  tab(9, 103, '限时兑换', CycleExchangeUi),
  tab(10, 1202, '累充豪礼', SwingGiftAmassChargeDaysUi),
  tab(23, 4301, '累计消费', LjxfActUi),
  tab(14, 2901, '将星高照', SwingGiftRisingStarUi),
  tab(29, 3601, '天降鸿运', TjhyActUi),
  tab(21, 3501, '蜀道古藏', SdgcActUi, byLink),
  tab(25, 1103, '限时招募', SwingGiftHeroRecruitUi, byLink),
  tab(27, 2503, '神器宝阁', GodAnimalLottoShootUpUi, byLink),
  tab(31, 3301, '元宝商店', YbShop, byLink),
];

export class SwingGiftMainUi extends ActivityHubUi {
  constructor() {
    super('对酒当歌', EEnterType.swing, tabs());
  }
}
