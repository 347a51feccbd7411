/** `fairyland` adds the line on the secret-realm privilege. `herotran` opens nothing. */
export const alertType = { normal: 0, fairyland: 1, herotran: 2 } as const;

export interface AlertData {
  /** Normal when absent. */
  type?: (typeof alertType)[keyof typeof alertType];
  /** "提示" when absent. */
  title?: string;
  /** The body, with markup. Pass what another player wrote through `escapeMarkup`. */
  str: string;
  /** The caption of the cancel button, "取消" when absent. */
  leftName?: string;
  /** The caption of the confirm button, "确定" when absent. */
  rightName?: string;
  /** Shows the close button in the corner. */
  showClose?: boolean;
  /** Only the confirm button. */
  isSingle?: boolean;
  /** True: a tap outside does not close the alert. */
  isEmptyClose?: boolean;
  /** For an alert that comes up by itself: what its confirm button does can't be taken back. */
  isFinal?: boolean;
  /** The confirm button, after the alert has closed. */
  backFun?: () => unknown;
  /** The cancel button, before the alert closes. */
  backFun2?: () => unknown;
}

/** One section of the rules popup. */
export interface RuleSection {
  title: string;
  /** With markup. */
  desc: string;
}
