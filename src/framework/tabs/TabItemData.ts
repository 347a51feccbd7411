/** One tab in a list of tabs. After changing it, set the list's `items` again. */
export interface TabItemData {
  tabName: string;
  isSelect: boolean;
  clickCb: () => unknown;
  isVisible: boolean;
  isRedVisible: boolean;
  /** 1 for a tab on parchment. Any other value is for the tabs of a window's frame. */
  btnType?: number;
  /** The tab's width. By default it depends on the name. */
  width?: number;
  /** Anything that the window wants to store with the tab. */
  extraData?: unknown;
  /** Whether the tab shows `num`. */
  isShowNum?: boolean;
  num?: number;
}

/** Creates a tab for each name. A tap calls `tabClick` with the tab's index. */
export function makeTabs(names: readonly string[], tabClick: (index: number) => unknown, btnType = 0): TabItemData[] {
  return names.map((tabName, index) => ({
    tabName,
    btnType,
    isSelect: false,
    isVisible: true,
    isRedVisible: false,
    clickCb: () => tabClick(index),
  }));
}
