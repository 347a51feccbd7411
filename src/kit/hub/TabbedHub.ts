import { SystemBaseWin, type ViewUiBase } from '#framework';

export interface HubTab {
  /** The feature's own code of the tab. */
  id: number;
  caption: string;
  /** Makes the page, with whatever argument it takes. It fills the room inside the frame. */
  page(): ViewUiBase;
  /** Always, when absent. */
  isShown?(): boolean;
  isRed?(): boolean;
}

/** A window whose tabs come from a table, and come and go while it is open. Tabs are named "item1"... in table order. */
export class TabbedHub extends SystemBaseWin {
  /** Opens on `firstTab`, or on the first tab that shows when that one does not. */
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

  /** Asks the table again which tabs show and which have a dot. A tab that goes takes its page along; the last, the hub. */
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

  /** Selects a tab that shows. */
  showTab(id: number): void {
    const index = this.table.findIndex((tab) => tab.id === id);
    if (index !== this.selectedIndex && this.tabs[index]?.isVisible) this.selectTab(index);
  }

  protected override createPage(index: number): ViewUiBase | undefined {
    return this.table[index]?.page();
  }
}
