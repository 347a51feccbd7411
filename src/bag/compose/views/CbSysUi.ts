/*
 * Builds the smithy's window from the pages that the role's level has unlocked, and lets the
 * controller switch between them through `EVT19`. The level is read once, so a page unlocked while
 * the window is open gets no tab until it is opened again.
 */
import { RoleCtrl, SystemBaseWin } from '#framework';
import type { PageClass } from '#framework/tabs/SystemBaseWin';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { COMB_GUAN_TAB_LEV, COMB_SILK_TAB_LEV, CombPage } from '../CombConst';
import { CombCtrl } from '../CombCtrl';
import { CbEquipUi } from './CbEquipUi';
import { CbSealUi } from './CbSealUi';
import { CbSilkUi } from './CbSilkUi';

/** The pages in the order of `CombPage`, each with the role level that unlocks it. */
const PAGES: [name: string, page: PageClass, from: number][] = [
  ['装备合成', CbEquipUi, 0],
  ['宝器合成', CbSealUi, COMB_GUAN_TAB_LEV],
  ['锦囊合成', CbSilkUi, COMB_SILK_TAB_LEV],
];

/** The window of the smithy. */
export class CbSysUi extends SystemBaseWin {
  constructor() {
    super('铁匠铺');
    const ctrl = CombCtrl.gInst();
    const { rewards } = BackpackCtrl.gInst();
    const level = RoleCtrl.gInst().level;
    // Tab numbers are positions in this filtered list. They match `CombPage` only while no locked
    // page comes before an open one, so the levels in `PAGES` must not decrease.
    const open = PAGES.filter(([, , from]) => level >= from);
    this.addTabGroup(
      open.map(([name]) => name),
      open.map(([, page]) => page),
    );
    this.parts.tabScroll.visible = open.length > 1;
    this.aDEvtLit(ctrl, 'EVT19', (page) => this.selectTab(page in open ? page : CombPage.equipment));
    this.own(() => ctrl.clearCtrlState());
    this.own(() => rewards.revealAtClosing(() => rewards.showCombEndReward()));
  }
}
