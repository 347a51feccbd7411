/** One dot in a tree of red dots. */
export class RedDot {
  isShow = false;
  /** Undefined until the first child is added. From then on, only the children decide whether this dot shows. */
  children?: Map<string, RedDot>;

  getIsShowRedDot(): boolean {
    if (!this.children) return this.isShow;
    for (const child of this.children.values()) if (child.getIsShowRedDot()) return true;
    return false;
  }
}
