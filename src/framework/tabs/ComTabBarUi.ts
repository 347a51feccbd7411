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

/** A row of tabs, for views that don't extend `SystemBaseWin`. The view has to select the first tab itself. */
export class ComTabBarUi extends Widget.of(skin) {
  /** The tab that the player tapped last. `selectTab` doesn't change it. */
  curIdx = 0;
  private tabs: TabItemData[] = [];

  constructor(
    names: readonly string[] = [],
    public backFun?: (index: number) => unknown,
  ) {
    super();
    this.addTabGroup(names);
  }

  /** Replaces the tabs. */
  addTabGroup(names: readonly string[]): void {
    this.tabs = makeTabs(names, (index) => this.tabClick(index), 1);
    this.parts.tabList.items = this.tabs;
  }

  setIndexRed(index: number, isRedVisible: boolean): void {
    assign(this.tabs[index], { isRedVisible });
    this.parts.tabList.items = this.tabs;
  }

  /** Highlights the tab, and calls the owner back with the tab's index. */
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
