/** `fairyland` adds a line about the secret-realm privilege. An alert of the type `herotran` is never shown. */
export const alertType = { normal: 0, fairyland: 1, herotran: 2 } as const;

export interface AlertData {
  /** `normal` by default. */
  type?: (typeof alertType)[keyof typeof alertType];
  /** "提示" by default. */
  title?: string;
  /** The text, as markup. Call `escapeMarkup` on every part that another player has written. */
  str: string;
  /** The caption of the cancel button, "取消" by default. */
  leftName?: string;
  /** The caption of the confirm button, "确定" by default. */
  rightName?: string;
  /** Shows the close button in the corner. */
  showClose?: boolean;
  /** Shows only the confirm button. */
  isSingle?: boolean;
  /** True keeps the alert open when the player taps beside it. */
  isEmptyClose?: boolean;
  /**
   * True if what the confirm button does can't be undone. The button then ignores taps until the player has had time to
   * read.
   */
  isFinal?: boolean;
  /** Called when the player confirms, after the alert has closed. */
  backFun?: () => unknown;
  /** Called when the player cancels, before the alert closes. */
  backFun2?: () => unknown;
}

/** One section of the rules popup. */
export interface RuleSection {
  title: string;
  /** The text, with markup. */
  desc: string;
}
