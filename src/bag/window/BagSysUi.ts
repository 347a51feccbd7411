import type { DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { type GuideStep, RedCtrl, RoleCtrl, SystemBaseWin } from '#framework';
import { BackpackUi } from './BackpackUi';
import { type BagTab, bagTabs } from './bagTabs';

/** The tutorial leads to this tab and to its first cell. */
const FRAGMENT_TAB = 2;
const RAIL_WIDTH = 704;

const pageClassOf = (tab: BagTab) =>
  class extends BackpackUi {
    constructor() {
      super(tab.lists);
    }
  };

/** The screen behind the main bar's bag button. Another main screen takes its place; it has no way back of its own. */
export class BagSysUi extends SystemBaseWin {
  private readonly bagTabs = bagTabs(RoleCtrl.gInst().level);

  constructor() {
    super('背包');
    this.hideBackBtn();
    this.setMaskClickFunc(() => {});
    this.addTabGroup(
      this.bagTabs.map(({ name }) => name),
      this.bagTabs.map(pageClassOf),
    );
    // All seven tabs fit when they also take the back button's place.
    const { tabStrip, tabList } = this.parts;
    assign(tabStrip, { left: 8, right: 8, top: 10 });
    const tabWidth = Math.floor((RAIL_WIDTH + tabList.gap) / this.tabs.length) - tabList.gap;
    for (const tab of this.tabs) tab.width = tabWidth;
    for (const key of this.bagTabs.flatMap(({ reds }) => reds)) this.watchRed(key, this.checkRed);
    this.selectTab(0);
  }

  protected override guideTarget({ targetPath }: GuideStep): DisplayObject | undefined {
    if (targetPath === 'tabBtn') return this.parts.tabList.rowAt(FRAGMENT_TAB);
    const page = this.pageAt(FRAGMENT_TAB);
    return page instanceof BackpackUi && page.visible ? page.parts.itemGroup.rowAt(0) : undefined;
  }

  private checkRed(): void {
    const isLit = (key: string) => RedCtrl.gInst().getRedDotIsShow(key);
    for (const [index, { reds }] of this.bagTabs.entries()) this.setTagRedIsVisible(index, reds.some(isLit));
  }
}
