/** One tab of a tab list. After changing one, hand the list its items again. */
export interface TabItemData {
  tabName: string;
  isSelect: boolean;
  clickCb: () => unknown;
  isVisible: boolean;
  isRedVisible: boolean;
  /** 1 is the tab that stands on parchment; any other hangs from a window's rail. */
  btnType?: number;
  /** In place of the width that its name needs. */
  width?: number;
  /** Whatever the window wants to keep with the tab. */
  extraData?: unknown;
  /** Shows `num` on the tab. */
  isShowNum?: boolean;
  num?: number;
}

/** A record for each name; a tap calls `tabClick` with the tab's index. */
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
