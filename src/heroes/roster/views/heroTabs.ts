import { HeroEquipUi } from '../../equipment/views/HeroEquipUi';
import { HeroGodUi } from '../../growth/views/HeroGodUi';
import { HeroInfoUi } from '../../growth/views/HeroInfoUi';
import { HeroStarUpUi } from '../../growth/views/HeroStarUpUi';
import { HrsHero } from '../../horse/views/HrsHero';
import { HYsIfUi } from '../../jade/views/HYsIfUi';
import { silkRefusal } from '../../silk/silkRules';
import { HeroSilkUi } from '../../silk/views/HeroSilkUi';
import { HeroTacUi } from '../../tactics/views/HeroTacUi';
import { HeroConst } from '../HeroConst';
import { HeroCtrl } from '../HeroCtrl';
import type { HeroData } from '../HeroData';
import type { HeroTabKey } from '../HeroPart';
import type { HeroPage } from './HeroPage';

export interface HeroTab {
  key: HeroTabKey;
  /** The tab's picture. While the tab is selected, the picture with a "2" after its name is shown. */
  art: string;
  page: new () => HeroPage;
  /** The player level that unlocks the tab. */
  from?: number;
  /** Whether this hero has the tab at all. */
  has?(hero: HeroData): unknown;
  /** Why this hero can't open the tab yet, or undefined if it can. */
  refusal?(hero: HeroData): string | undefined;
}

const canStarUp = (hero: HeroData) => HeroCtrl.gInst().starUp.costOf(hero);

/** The tabs of the hero's main window, from top to bottom. */
export const heroTabs = (): HeroTab[] => [
  { key: 'infoui', art: 'bb_art_1py', page: HeroInfoUi },
  { key: 'equipui', art: 'bb_art_2zb', page: HeroEquipUi },
  { key: 'herogodui', art: 'bb_art_11jx', page: HeroGodUi, has: (hero) => HeroCtrl.gInst().wake.costOf(hero) },
  { key: 'starupui', art: 'bb_art_3sx', page: HeroStarUpUi, has: (hero) => !hero.wakeLev && canStarUp(hero) },
  { key: 'starupui', art: 'bb_art_shengjie', page: HeroStarUpUi, has: (hero) => hero.wakeLev && canStarUp(hero) },
  { key: 'silkui', art: 'bb_art_4jn', page: HeroSilkUi, from: HeroConst.HSLIKOPLV_SGC, refusal: silkRefusal },
  { key: 'tacui', art: 'bb_art_zf', page: HeroTacUi, from: HeroConst.TACTICS_SGC },
  { key: 'ysui', art: 'bb_art_12ys', page: HYsIfUi, from: HeroConst.YSPAGE_SGC },
  { key: 'hrsui', art: 'zm_art_zm', page: HrsHero, from: HeroConst.HRS_SGC },
];
