import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { betweenBars, defineSkin, group, list, nested, picture, redDot, screenFrame, scroller } from '#ui';
import { guidePort } from '../ports';
import { SoundMgr } from '../sound/SoundMgr';
import { EBtnSoundType } from '../util/CommonUtils';
import { ViewUiBase } from '../view/ViewUiBase';
import { makeTabs, type TabItemData } from './TabItemData';
import { UiTabRenderer5 } from './UiTabRenderer5';

/** The arrow at an end of the strip beyond which there are more tabs, with a dot when one of them has one. */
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

/** How far an arrow moves the strip, as a share of its width. */
const PAGE = 0.75;

export type PageClass = new () => ViewUiBase;

/**
 * A window with a title, a back button, a row of tabs and a page for each tab. A page fills the room inside the frame;
 * it is created when its tab is first selected and lives until the window closes.
 */
export class SystemBaseWin extends ViewUiBase.of(skin) {
  /** Hears of each tab tap. */
  protected readonly ctrl: { pageSelect(index: number): void } | undefined;
  /** True makes the title follow the selected tab's name. */
  protected isCanSetName = false;
  /** False leaves it to the controller to select a tapped tab. */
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

  /** -1 while no tab is selected. */
  get selectedIndex(): number {
    return this.tabs.findIndex((tab) => tab.isSelect);
  }

  /** Its hook may go back to the tab that the window was opened on, but the player keeps theirs. */
  override onReconnect(): void {
    const tab = this.selectedIndex;
    super.onReconnect();
    if (this.isDestroyed || tab === this.selectedIndex || !this.tabs[tab]?.isVisible) return;
    if (this.isAdjustClick) this.selectTab(tab);
    this.ctrl?.pageSelect(tab);
  }

  /** The page of a tab, once it has been created. */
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

  /** Declares the tabs, index by index. A tab without a page class shows nothing. */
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
    this.after(0, this.markEnds);
  }

  /** A tab was tapped. A window that refuses a tab overrides it. */
  protected tabClick(index: number): void {
    if (this.isAdjustClick) this.selectTab(index);
    this.ctrl?.pageSelect(index);
    SoundMgr.gInst().playSound(EBtnSoundType.voice2);
  }

  /** Hook: makes the page of a tab. */
  protected createPage(index: number): ViewUiBase | undefined {
    const Page = this.pageClasses[index];
    return Page && new Page();
  }

  /** Ends the page of a tab; selecting the tab makes a new one. */
  protected dropPage(index: number): void {
    this.pages.get(index)?.destroy();
    this.pages.delete(index);
  }

  protected hideBackBtn(): void {
    this.parts.backBtn.visible = false;
  }

  /** Gives the frame a size of its own in the middle of the screen, in place of all the room between the bars. */
  protected setSize(width: number, height: number): void {
    const unpinned = { left: undefined, right: undefined, top: undefined, bottom: undefined };
    const { resizeGroup } = this.parts;
    assign(resizeGroup, { ...unpinned, width, height, centerX: 0, centerY: resizeGroup.centerY ?? 0 });
  }

  /** Moves a frame that has a size of its own down from the middle. */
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
    // The arrow has a dot for those that it covers.
    for (const { row, middle } of rows) row.parts.redPoint.alpha = middle < tabScroll.scrollX || middle > end ? 0 : 1;
    beforeBtn.visible = before.length > 0;
    beyondBtn.visible = beyond.length > 0;
    beforeBtn.parts.red.visible = before.some(({ isRed }) => isRed);
    beyondBtn.parts.red.visible = beyond.some(({ isRed }) => isRed);
  }

  /** Scrolls no further than it must, but the neighbours are to be seen too. */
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
