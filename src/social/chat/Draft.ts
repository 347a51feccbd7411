/** The one item that a message may show. While the player types, a placeholder stands for its token. */
export class Draft {
  private shared: { placeholder: string; token: string } | undefined;

  /** The typed text with the placeholder of an item, in place of that of the one it shows. */
  withItem(typed: string, placeholder: string): string {
    const earlier = this.shared?.placeholder;
    return earlier && typed.includes(earlier) ? typed.replace(earlier, () => placeholder) : typed + placeholder;
  }

  /** The typed text now has this item. */
  show(placeholder: string, token: string): void {
    this.shared = { placeholder, token };
  }

  /** What is sent for the typed text. An item is shown only where its placeholder stands, whose number is its own. */
  messageOf(typed: string): string {
    const { shared } = this;
    return shared ? typed.replace(shared.placeholder, () => shared.token) : typed;
  }
}
