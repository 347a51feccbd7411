/*
 * Hosts the four cultivation pages as tabs and sets the tabs' red dots and visibility from
 * HeroCtrl events. The window opens on the strengthening page.
 */
import { SystemBaseWin, ViewMgr } from '#framework';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { JadePage } from '../JadeGrowth';
import { HYsQhUi } from './HYsQhUi';
import { HYsSjUi } from './HYsSjUi';
import { HYsTlUi } from './HYsTlUi';
import { HYsXlUi } from './HYsXlUi';

/** The cultivation window of one jade. */
export class HYsSysUi extends SystemBaseWin {
  constructor() {
    super('玉石培养');
    const ctrl = HeroCtrl.gInst();
    // Titles and pages pair up by index. tabClick compares that index with JadePage values, so the
    // order must agree with them.
    this.addTabGroup(['强化', '升阶', '提炼', '洗炼'], [HYsQhUi, HYsSjUi, HYsTlUi, HYsXlUi]);
    this.aDEvtLit(ctrl, 'EVT130', (reds) => {
      for (const [index, isRed] of reds.entries()) this.setTagRedIsVisible(index, isRed);
    });
    this.aDEvtLit(ctrl, 'EVT136', (shown) => {
      // This array starts at the second tab: `shown[0]` sets tab 1, and tab 0 is left alone.
      for (const [index, isShown] of shown.entries()) this.setTagIsVisible(index + 1, isShown);
    });
    this.aDEvtLit(ctrl, 'EVT64', () => ctrl.jadeGrowth.followHero());
    this.selectTab(JadePage.strengthen);
  }

  protected override tabClick(index: number): void {
    if (index === JadePage.refine) ViewMgr.gInst().showTips('暂未开放，敬请期待');
    else super.tabClick(index);
  }
}
