import { assign } from '#engine/assign';
import { defineSkin, list, scroller } from '#ui';
import { Widget } from '../view/Widget';
import { makeTabs, type TabItemData } from './TabItemData';
import { UiTabRenderer5 } from './UiTabRenderer5';

const skin = defineSkin(
  'compentex/ComTabBarUISkin',
  scroller(
    'tabScroll',
    { direction: 'horizontal', maxWidth: 640 },
    list('tabList', UiTabRenderer5, { direction: 'horizontal', gap: 4, virtual: false }),
  ),
);

/** A row of tabs for a view that is not a system window. Its owner selects the first. */
export class ComTabBarUi extends Widget.of(skin) {
  /** The tab that was tapped last; `selectTab` does not change it. */
  curIdx = 0;
  private tabs: TabItemData[] = [];

  constructor(
    names: readonly string[] = [],
    public backFun?: (index: number) => unknown,
  ) {
    super();
    this.addTabGroup(names);
  }

  /** The bar's tabs, in place of those it had. */
  addTabGroup(names: readonly string[]): void {
    this.tabs = makeTabs(names, (index) => this.tabClick(index), 1);
    this.parts.tabList.items = this.tabs;
  }

  setIndexRed(index: number, isRedVisible: boolean): void {
    assign(this.tabs[index], { isRedVisible });
    this.parts.tabList.items = this.tabs;
  }

  /** Marks the tab and calls back with its index. */
  selectTab(index: number): void {
    for (const [each, tab] of this.tabs.entries()) tab.isSelect = each === index;
    this.parts.tabList.items = this.tabs;
    if (index in this.tabs) this.backFun?.(index);
  }

  private tabClick(index: number): void {
    this.curIdx = index;
    this.selectTab(index);
  }
}
