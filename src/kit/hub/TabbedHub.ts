import { SystemBaseWin, type ViewUiBase } from '#framework';

export interface HubTab {
  /** A number by which the feature knows the tab. */
  id: number;
  caption: string;
  /** Creates the tab's page, which fills the space inside the frame. */
  page(): ViewUiBase;
  /** Whether to show the tab. Without this function it is always shown. */
  isShown?(): boolean;
  isRed?(): boolean;
}

/**
 * A window with tabs from a table. Tabs can appear and disappear while the window is open. They are named "item1",
 * "item2" and so on, in the table's order.
 */
export class TabbedHub extends SystemBaseWin {
  /** The window opens with the tab `firstTab`, or with the first visible tab if that one is hidden. */
  constructor(
    title: string,
    private readonly table: readonly HubTab[],
    private readonly firstTab?: number,
  ) {
    super(title);
    this.addTabGroup(
      table.map(({ caption }) => caption),
      [],
    );
  }

  /** The id of the selected tab. */
  get selectedTab(): number | undefined {
    return this.table[this.selectedIndex]?.id;
  }

  override onShow(): void {
    super.onShow();
    this.refresh();
  }

  /**
   * Updates which tabs are visible and which have a red dot. The page of a hidden tab is removed. If no tab is left,
   * the window closes.
   */
  refresh(): void {
    for (const [index, tab] of this.tabs.entries()) {
      tab.isVisible = this.table[index]?.isShown?.() ?? true;
      tab.isRedVisible = this.table[index]?.isRed?.() ?? false;
      if (!tab.isVisible) this.dropPage(index);
    }
    this.showTabs();
    if (this.tabs[this.selectedIndex]?.isVisible) return;
    const shown = this.table.filter((_, index) => this.tabs[index]?.isVisible);
    const next = shown.find(({ id }) => id === this.firstTab) ?? shown[0];
    if (next) this.showTab(next.id);
    else this.onHide();
  }

  /** Selects a tab, if it is visible. */
  showTab(id: number): void {
    const index = this.table.findIndex((tab) => tab.id === id);
    if (index !== this.selectedIndex && this.tabs[index]?.isVisible) this.selectTab(index);
  }

  protected override createPage(index: number): ViewUiBase | undefined {
    return this.table[index]?.page();
  }
}
