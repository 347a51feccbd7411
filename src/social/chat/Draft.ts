/**
 * The message that the player is typing. It can show one item. In the input a placeholder stands for the item's token.
 */
export class Draft {
  private shared: { placeholder: string; token: string } | undefined;

  /** Puts a new item's placeholder into the typed text: in place of an earlier item's, or at the end. */
  withItem(typed: string, placeholder: string): string {
    const earlier = this.shared?.placeholder;
    return earlier && typed.includes(earlier) ? typed.replace(earlier, () => placeholder) : typed + placeholder;
  }

  /** Remembers which item the placeholder in the typed text stands for. */
  show(placeholder: string, token: string): void {
    this.shared = { placeholder, token };
  }

  /**
   * The message to send for the typed text. The item's token replaces its placeholder, if the player has left that in.
   */
  messageOf(typed: string): string {
    const { shared } = this;
    return shared ? typed.replace(shared.placeholder, () => shared.token) : typed;
  }
}
