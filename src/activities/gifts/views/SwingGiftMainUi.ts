/*
 * Declares which activities the event gift hub offers and which page class presents each, then
 * hands that table to the base class. The base class turns each entry into a tab that is visible
 * only while its activity is on the calendar and the role level suffices. Several entries share a
 * page class and differ in the activity number, which is passed to the page's constructor.
 */
import { EEnterType } from '#calendar/DesenoActivityConst';
import { MidAutumnActivityPage3 } from '../../festivals/kitDraw/views/MidAutumnActivityPage3';
import { PropitiousActivityPage1 } from '../../festivals/luckBeast/views/PropitiousActivityPage1';
import { pageName } from '../../festivals/MidAutumnActivityConst';
import { MidAutumnActivityPage1 } from '../../festivals/views/MidAutumnActivityPage1';
import { MidAutumnActivityPage2 } from '../../festivals/views/MidAutumnActivityPage2';
import { MidAutumnActivityPage5 } from '../../festivals/views/MidAutumnActivityPage5';
import { MidAutumnActivityPage7 } from '../../festivals/views/MidAutumnActivityPage7';
import { ActivityHubUi, byLink, tab } from '../../kinds/ActivityHubUi';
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

/**
 * A function, so the captions from `pageName` are looked up anew for each window. The first number
 * identifies the tab and isn't its position; it must stay unique, because links select tabs by it.
 * Activity numbers must be unique too, since a visit opens the first tab that matches. For
 * example, a visit to activity 1003 finds tab 11, which `byLink` had kept hidden, and reveals it
 * if the calendar has 1003.
 */
const tabs = () => [
  tab(1, 1901, pageName(1901), MidAutumnActivityPage1),
  tab(22, 4201, '讨伐董卓', HyBossUi),
  tab(2, 1101, '限时招募', SwingGiftHeroRecruitUi),
  tab(33, 2801, '新将招募', SwingGiftHeroRecruitNewUi),
  tab(3, 2001, '东汉秘宝', MidAutumnActivityPage3),
  tab(4, 5102, '神器宝阁', GlShtUpUi, { level: GiftLevel.chosenArtifact }),
  tab(5, 2601, '神器特惠', SwingGiftLimitTimeGiftUi, { level: GiftLevel.limitedGift }),
  tab(6, 3001, '时装礼包', SwingGiftFashionGiftUi),
  tab(7, 1001, '限时豪礼', MidAutumnActivityPage2),
  tab(15, 1002, '名将豪礼', MidAutumnActivityPage2),
  tab(32, 5201, '私人定制', DzlbUi),
  tab(8, 802, '军需集市', MidAutumnActivityPage5),
  tab(28, 803, '青梅酒市', MidAutumnActivityPage5),
  tab(17, 3901, '珍奇宝阁', SwingGiftLimitTimeMarketUi),
  tab(12, 3101, '箭无虚发', SwingGiftArrowUi),
  tab(9, 103, '限时兑换', CycleExchangeUi),
  tab(10, 1202, '累充豪礼', SwingGiftAmassChargeDaysUi),
  tab(23, 4301, '累计消费', LjxfActUi),
  tab(13, 1802, pageName(1802), MidAutumnActivityPage7),
  tab(14, 2901, '将星高照', SwingGiftRisingStarUi),
  tab(29, 3601, '天降鸿运', TjhyActUi),
  tab(11, 1003, '限时豪礼', MidAutumnActivityPage2, byLink),
  tab(18, 2201, '瑞兽良缘', PropitiousActivityPage1, byLink),
  tab(21, 3501, '蜀道古藏', SdgcActUi, byLink),
  tab(24, 1903, pageName(1903), MidAutumnActivityPage1, byLink),
  tab(25, 1103, '限时招募', SwingGiftHeroRecruitUi, byLink),
  tab(26, 2003, '东汉秘宝', MidAutumnActivityPage3, byLink),
  tab(27, 2503, '神器宝阁', GodAnimalLottoShootUpUi, byLink),
  tab(31, 3301, '元宝商店', YbShop, byLink),
];

/** The event gift hub. */
export class SwingGiftMainUi extends ActivityHubUi {
  constructor() {
    // `EEnterType.swing` selects the calendar's hub model, whose `cur_select_index` is read during
    // this call, so a link must set it before the window is constructed.
    super('对酒当歌', EEnterType.swing, tabs());
  }
}
