import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { betweenBars, defineSkin, group, list, nested, picture, redDot, screenFrame, scroller } from '#ui';
import { guidePort } from '../ports';
import { SoundMgr } from '../sound/SoundMgr';
import { EBtnSoundType } from '../util/CommonUtils';
import { ViewUiBase } from '../view/ViewUiBase';
import { makeTabs, type TabItemData } from './TabItemData';
import { UiTabRenderer5 } from './UiTabRenderer5';

/**
 * An arrow at one end of the tab strip. It shows while there are more tabs in that direction, and has a red dot if one
 * of those tabs has one.
 */
const moreTabs = <Name extends string>(name: Name, source: string, place: { left: number } | { right: number }) =>
  nested(
    name,
    { centerY: 0, solid: true, touchChildren: false, visible: false, ...place },
    picture(source, { scale: 0.6 }),
    redDot('red', { right: 6, top: -8 }),
  );

const skin = defineSkin(
  'base/SystemBaseWinSkin',
  group(
    'resizeGroup',
    { ...betweenBars, anchorCenter: true },
    screenFrame(
      {
        titleName: 'systemName',
        coversBars: true,
        footer: group(
          'tabStrip',
          { width: '100%' },
          scroller(
            'tabScroll',
            { direction: 'horizontal', width: '100%' },
            list('tabList', UiTabRenderer5, { direction: 'horizontal', gap: 4, virtual: false }),
          ),
          moreTabs('beforeBtn', 'ui_page_left', { left: -4 }),
          moreTabs('beyondBtn', 'ui_page_right', { right: -4 }),
        ),
      },
      group('contentGroup', { width: '100%', height: '100%' }),
    ),
  ),
);

/** How far a tap on an arrow scrolls the tab strip, as a fraction of its width. */
const PAGE = 0.75;

export type PageClass = new () => ViewUiBase;

/**
 * A window with a title, a back button, a row of tabs and a page for each tab. A page fills the space inside the frame.
 * It is created when its tab is first selected, and exists until the window closes.
 */
export class SystemBaseWin extends ViewUiBase.of(skin) {
  /** The controller that is told of each tap on a tab. */
  protected readonly ctrl: { pageSelect(index: number): void } | undefined;
  /** True shows the selected tab's name as the window's title. */
  protected isCanSetName = false;
  /** False means that the window doesn't select a tapped tab: `ctrl` decides. */
  protected isAdjustClick = true;
  protected tabs: TabItemData[] = [];
  private pageClasses: readonly (PageClass | undefined)[] = [];
  private readonly pages = new Map<number, ViewUiBase>();

  constructor(title = '') {
    super();
    this.setTitle(title);
    this.showMask();
    this.setMaskClickFunc(() => {
      if (!guidePort.isGuideIng()) this.onHide();
    });
    this.tap(this.parts.backBtn, this.onHide);
    const { beforeBtn, beyondBtn, tabScroll } = this.parts;
    tabScroll.on('viewChange', this.markEnds, this);
    const turn = (pages: number) =>
      Tween.of(tabScroll).to({ scrollX: tabScroll.scrollX + pages * tabScroll.width }, 200);
    this.tap(beforeBtn, () => turn(-PAGE));
    this.tap(beyondBtn, () => turn(PAGE));
  }

  /** The index of the selected tab, or -1. */
  get selectedIndex(): number {
    return this.tabs.findIndex((tab) => tab.isSelect);
  }

  /**
   * Returns to the tab that the player had selected, since the after-open hook may select the tab with which the window
   * was first opened.
   */
  override onReconnect(): void {
    const tab = this.selectedIndex;
    super.onReconnect();
    if (this.isDestroyed || tab === this.selectedIndex || !this.tabs[tab]?.isVisible) return;
    if (this.isAdjustClick) this.selectTab(tab);
    this.ctrl?.pageSelect(tab);
  }

  /** The page of a tab. Undefined until it has been created. */
  pageAt(index: number): ViewUiBase | undefined {
    return this.pages.get(index);
  }

  selectTab(index: number): void {
    for (const [each, tab] of this.tabs.entries()) tab.isSelect = each === index;
    for (const [each, page] of this.pages) {
      if (each === index || !page.visible) continue;
      page.visible = false;
      page.onHide();
    }
    this.showTabs();
    this.showPage(index);
    this.revealTab(index);
  }

  setTagIsVisible(index: number, isVisible: boolean): void {
    this.changeTab(index, { isVisible });
  }

  setTagRedIsVisible(index: number, isRedVisible: boolean): void {
    this.changeTab(index, { isRedVisible });
  }

  setTabName(index: number, tabName: string): void {
    this.changeTab(index, { tabName });
    if (this.isCanSetName && index === this.selectedIndex) this.setTitle(tabName);
  }

  setTitle(title: string): void {
    this.parts.systemName.text = title;
  }

  /** Sets the tabs, with a page class for each. A tab without a page class shows nothing. */
  protected addTabGroup(
    names: readonly string[],
    pageClasses: readonly (PageClass | undefined)[],
    btnTypes: readonly number[] = [],
    extraData: readonly unknown[] = [],
  ): void {
    this.pageClasses = pageClasses;
    this.tabs = makeTabs(names, (index) => this.tabClick(index)).map((tab, index) => ({
      ...tab,
      btnType: btnTypes[index],
      extraData: extraData[index],
    }));
    this.showTabs();
  }

  protected showTabs(): void {
    this.parts.tabList.items = this.tabs;
    // Wait for the next layout, which gives the tabs their positions.
    this.after(0, this.markEnds);
  }

  /** Selects the tab that the player has tapped. Override this to refuse a tab. */
  protected tabClick(index: number): void {
    if (this.isAdjustClick) this.selectTab(index);
    this.ctrl?.pageSelect(index);
    SoundMgr.gInst().playSound(EBtnSoundType.voice2);
  }

  /** Hook: create the page of a tab. */
  protected createPage(index: number): ViewUiBase | undefined {
    const Page = this.pageClasses[index];
    return Page && new Page();
  }

  /** Destroys the page of a tab. Selecting the tab again creates a new page. */
  protected dropPage(index: number): void {
    this.pages.get(index)?.destroy();
    this.pages.delete(index);
  }

  protected hideBackBtn(): void {
    this.parts.backBtn.visible = false;
  }

  /**
   * Gives the frame a fixed size and puts it in the middle of the screen. Without this, it fills the space between the
   * bars.
   */
  protected setSize(width: number, height: number): void {
    const unpinned = { left: undefined, right: undefined, top: undefined, bottom: undefined };
    const { resizeGroup } = this.parts;
    assign(resizeGroup, { ...unpinned, width, height, centerX: 0, centerY: resizeGroup.centerY ?? 0 });
  }

  /** Moves a frame of fixed size down from the middle of the screen. */
  protected setMidH(offset: number): void {
    this.parts.resizeGroup.centerY = offset;
  }

  private changeTab<Key extends keyof TabItemData>(index: number, changes: Pick<TabItemData, Key>): void {
    assign(this.tabs[index], changes);
    this.showTabs();
  }

  private markEnds(): void {
    const { tabList, tabScroll, beforeBtn, beyondBtn } = this.parts;
    const end = tabScroll.scrollX + tabScroll.width;
    const rows = this.tabs.flatMap((tab, index) => {
      const row = tab.isVisible && tabList.rowAt(index);
      return row instanceof UiTabRenderer5 ? { row, middle: row.x + row.width / 2, isRed: tab.isRedVisible } : [];
    });
    const before = rows.filter(({ middle }) => middle < tabScroll.scrollX);
    const beyond = rows.filter(({ middle }) => middle > end);
    // A tab beneath an arrow hides its own red dot, since the arrow shows one instead.
    for (const { row, middle } of rows) row.parts.redPoint.alpha = middle < tabScroll.scrollX || middle > end ? 0 : 1;
    beforeBtn.visible = before.length > 0;
    beyondBtn.visible = beyond.length > 0;
    beforeBtn.parts.red.visible = before.some(({ isRed }) => isRed);
    beyondBtn.parts.red.visible = beyond.some(({ isRed }) => isRed);
  }

  /** Scrolls just far enough to show the tab and its neighbours. */
  private revealTab(index: number): void {
    const { tabList, tabScroll } = this.parts;
    this.layoutNow();
    const tab = tabList.rowAt(index);
    if (!tab) return;
    const first = tab.x + 2 * tab.width - tabScroll.width;
    const last = tab.x - tab.width;
    tabScroll.scrollX = Math.min(last, Math.max(first, tabScroll.scrollX));
  }

  private showPage(index: number): void {
    const tab = this.tabs[index];
    const page = tab && (this.pages.get(index) ?? this.createPage(index));
    if (!tab || !page) return;
    this.pages.set(index, assign(page, { left: 0, right: 0, top: 0, bottom: 0, visible: true }));
    this.parts.contentGroup.addChild(page).onShow();
    if (this.isCanSetName) this.setTitle(tab.tabName);
  }
}
