import type { DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { type GuideStep, RedCtrl, RoleCtrl, SystemBaseWin } from '#framework';
import { BackpackUi } from './BackpackUi';
import { BagLBarRen } from './BagLBarRen';
import { type BagTab, bagTabs } from './bagTabs';

/** The index of the fragment tab. The tutorial leads the player to this tab, and then to its first cell. */
const FRAGMENT_TAB = 2;
const RAIL_WIDTH = 704;

const pageClassOf = (tab: BagTab) =>
  class extends BackpackUi {
    constructor() {
      super(tab.lists);
    }
  };

/** The bag window, a main screen. It has no back button, since the player leaves it by the bottom bar. */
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
    // The seven tabs only fit if they also use the space of the back button.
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
    const cell = page instanceof BackpackUi && page.visible ? page.parts.itemGroup.rowAt(0) : undefined;
    // A tap on the bar below the icon opens nothing, so point at the icon only.
    return cell instanceof BagLBarRen ? cell.parts.slot.parts.goodsItem : undefined;
  }

  private checkRed(): void {
    const isLit = (key: string) => RedCtrl.gInst().getRedDotIsShow(key);
    for (const [index, { reds }] of this.bagTabs.entries()) this.setTagRedIsVisible(index, reds.some(isLit));
  }
}
