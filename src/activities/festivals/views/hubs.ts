/*
 * Lists the tabs of two activity hubs and hands each list to `ActivityHubUi`. An entry ties a tab
 * number and an activity's id to a title and a page class, and some entries end with a level or
 * `byLink`. One class can serve several activities: tabs 5, 16 and 22 of the festival hub all use
 * `MidAutumnActivityPage2`, for 1003, 1004 and 1005. The class alone therefore doesn't identify a
 * tab.
 */
import { SwingGiftArrowUi } from '#activities/gifts/arrow/views/SwingGiftArrowUi';
import { HyBossUi } from '#activities/gifts/boss/views/HyBossUi';
import { GlShtUpUi, SwingGiftHeroRecruitUi } from '#activities/gifts/draws/views/drawPages';
import { LjwxActUi, SwingGiftAmassChargeDaysUi, SwingGiftRisingStarUi } from '#activities/gifts/goals/views/goalPages';
import { TjhyActUi } from '#activities/gifts/lottery/views/TjhyActUi';
import {
  JadeDrawLimitTimeGiftUi,
  SwingGiftFashionGiftUi,
  SwingGiftLimitTimeGiftUi,
} from '#activities/gifts/packs/views/giftPages';
import { SwingGiftLimitTimeMarketUi } from '#activities/gifts/packs/views/SwingGiftLimitTimeMarketUi';
import { GiftLevel } from '#activities/gifts/SwingGiftConst';
import { YbShop } from '#activities/gifts/shop/views/YbShop';
import { SdgcActUi } from '#activities/gifts/treasure/views/SdgcActUi';
import { ActivityHubUi, byLink, tab } from '#activities/kinds/ActivityHubUi';
import { CycleExchangeUi } from '#activities/limited/views/CycleExchangeUi';
import { GodAnimalLottoShootUpUi } from '#activities/limited/views/GodAnimalLottoShootUpUi';
import { MidAutumnActivityPage4 } from '#activities/limited/views/MidAutumnActivityPage4';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { MidAutumnActivityPage3 } from '../kitDraw/views/MidAutumnActivityPage3';
import { LUCK_BEAST } from '../luckBeast/PropitiousActivityConst';
import { PropitiousActivityPage1 } from '../luckBeast/views/PropitiousActivityPage1';
import { pageName } from '../MidAutumnActivityConst';
import { MidAutumnActivityPage1 } from './MidAutumnActivityPage1';
import { MidAutumnActivityPage2 } from './MidAutumnActivityPage2';
import { MidAutumnActivityPage5 } from './MidAutumnActivityPage5';
import { MidAutumnActivityPage6 } from './MidAutumnActivityPage6';
import { MidAutumnActivityPage7 } from './MidAutumnActivityPage7';

/**
 * This is a function, so the names from `pageName` and the levels from `GiftLevel` are read when a
 * hub is constructed, not when the module loads. The tab numbers are unique within the list but
 * don't follow its order: 18 comes first, and 25 stands between 6 and 20. A new entry needs an
 * unused number, not the next position.
 */
const festivalTabs = () => [
  tab(18, LUCK_BEAST, '瑞兽良缘', PropitiousActivityPage1),
  tab(1, 1902, pageName(1902), MidAutumnActivityPage1),
  tab(2, 1102, '限时招募', SwingGiftHeroRecruitUi),
  tab(3, 2002, '东汉秘宝', MidAutumnActivityPage3),
  tab(4, 5101, '神器宝阁', GlShtUpUi, { level: GiftLevel.chosenArtifact }),
  tab(5, 1003, '限时豪礼', MidAutumnActivityPage2),
  tab(16, 1004, '至尊豪礼', MidAutumnActivityPage2, { level: 160 }),
  tab(12, 3002, '时装礼包', SwingGiftFashionGiftUi),
  tab(6, 2602, '神器特惠', SwingGiftLimitTimeGiftUi, { level: GiftLevel.limitedGift }),
  tab(25, 4901, '礼贤下士', LjwxActUi, { level: 10 }),
  tab(20, 4101, '玉石特惠', JadeDrawLimitTimeGiftUi, { level: GiftLevel.jadeGift }),
  tab(7, 801, '灯市夜集', MidAutumnActivityPage5),
  tab(17, 3902, '珍奇宝阁', SwingGiftLimitTimeMarketUi),
  tab(8, 5601, '厉兵秣马', MidAutumnActivityPage6),
  tab(9, 1801, pageName(1801), MidAutumnActivityPage7),
  tab(10, 1201, '累充豪礼', SwingGiftAmassChargeDaysUi),
  tab(13, 3301, '元宝商店', YbShop),
  tab(11, 1602, '连充好礼', MidAutumnActivityPage4, byLink),
  tab(14, 3501, '蜀道古藏', SdgcActUi, byLink),
  tab(15, 3601, '天降鸿运', TjhyActUi, byLink),
  tab(21, 103, '限时兑换', CycleExchangeUi, byLink),
  tab(22, 1005, '限时豪礼', MidAutumnActivityPage2, byLink),
  tab(23, 3101, '箭无虚发', SwingGiftArrowUi, byLink),
  tab(24, 4201, '讨伐董卓', HyBossUi, byLink),
];

/**
 * The numbers here are independent of the festival hub's: tab 8 is activity 2901 here, but 5601
 * there. Some activities are in both lists with different last arguments. 1201 has `byLink` only
 * here, and 1602 has it only in the festival hub, so a change to one list doesn't carry over to
 * the other.
 */
const luckTabs = () => [
  tab(1, 1903, pageName(1903), MidAutumnActivityPage1),
  tab(2, 1103, '限时招募', SwingGiftHeroRecruitUi),
  tab(3, 2003, '东汉秘宝', MidAutumnActivityPage3),
  tab(4, 2503, '神器宝阁', GodAnimalLottoShootUpUi, { level: GiftLevel.chosenArtifact }),
  tab(5, 1006, '限时豪礼', MidAutumnActivityPage2),
  tab(6, 2604, '神器特惠', SwingGiftLimitTimeGiftUi, { level: GiftLevel.limitedGift }),
  tab(12, 3002, '时装礼包', SwingGiftFashionGiftUi),
  tab(7, 804, '瑞兽庙会', MidAutumnActivityPage5),
  tab(9, 1802, pageName(1802), MidAutumnActivityPage7),
  tab(11, 1602, '连充好礼', MidAutumnActivityPage4),
  tab(8, 2901, '将星高照', SwingGiftRisingStarUi, byLink),
  tab(10, 1201, '累充豪礼', SwingGiftAmassChargeDaysUi, byLink),
  tab(13, 3301, '元宝商店', YbShop, byLink),
  tab(14, 3501, '蜀道古藏', SdgcActUi, byLink),
  tab(15, 3601, '天降鸿运', TjhyActUi, byLink),
  tab(16, 1005, '限时豪礼', MidAutumnActivityPage2, byLink),
];

/** The festival hub. */
export class MidAutumnActivityMainUi extends ActivityHubUi {
  constructor() {
    super('佳节庆典', EEnterType.midm, festivalTabs());
  }
}

/** The luck-beast hub. */
export class PropitiousActivityMainUi extends ActivityHubUi {
  /**
   * The two hubs differ only in title, enter type and tabs. A change to how the tabs behave
   * belongs in the base class and affects both.
   */
  constructor() {
    super('瑞兽呈祥', EEnterType.propi, luckTabs());
  }
}
