/**
 * The message that the player is typing. It can contain one item. The input shows a readable placeholder for the item,
 * which the item's token replaces when the message is sent.
 */
export class Draft {
  private shared: { placeholder: string; token: string } | undefined;

  /**
   * Puts a new item's placeholder into the typed text. It replaces the placeholder of an earlier item, or goes to the
   * end if there is none.
   */
  withItem(typed: string, placeholder: string): string {
    const earlier = this.shared?.placeholder;
    return earlier && typed.includes(earlier) ? typed.replace(earlier, () => placeholder) : typed + placeholder;
  }

  /** Remembers which item the placeholder in the typed text stands for. */
  show(placeholder: string, token: string): void {
    this.shared = { placeholder, token };
  }

  /**
   * The message to send for the typed text. If the item's placeholder is still in the text, the item's token replaces
   * it.
   */
  messageOf(typed: string): string {
    const { shared } = this;
    return shared ? typed.replace(shared.placeholder, () => shared.token) : typed;
  }
}
