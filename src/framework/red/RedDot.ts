/** One node of a red-dot tree. */
export class RedDot {
  isShow = false;
  /** Absent until the first child is linked. From then on the node's own flag no longer counts. */
  children?: Map<string, RedDot>;

  getIsShowRedDot(): boolean {
    if (!this.children) return this.isShow;
    for (const child of this.children.values()) if (child.getIsShowRedDot()) return true;
    return false;
  }
}
