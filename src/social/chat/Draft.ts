/** The one item that a message may show. While the player types, a placeholder stands for its token. */
export class Draft {
  private shared: { placeholder: string; token: string } | undefined;

  /** The typed text with the placeholder of this item, in place of that of an earlier one. */
  withItem(typed: string, placeholder: string, token: string): string {
    const earlier = this.shared?.placeholder;
    this.shared = { placeholder, token };
    return earlier && typed.includes(earlier) ? typed.replace(earlier, () => placeholder) : typed + placeholder;
  }

  /** What is sent for the typed text. An item whose placeholder was edited away is not shown. */
  messageOf(typed: string): string {
    const { shared } = this;
    return shared ? typed.replace(shared.placeholder, () => shared.token) : typed;
  }

  sent(): void {
    this.shared = undefined;
  }
}
