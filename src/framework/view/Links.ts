import { contain } from '#engine/report';
import { NetMgr } from '#net/NetMgr';
import type { FollowedLink } from '#net/RequestLedger';

/** Finds out which view a link leads to: the first one that opens, either at once or when the server has answered. */
export class Links {
  /**
   * A link that has not opened a view yet. It is cleared at the end of the task in which the player followed the link.
   */
  unopened: FollowedLink | undefined;
  /** The link whose opener is running right now. */
  private followed: FollowedLink | undefined;

  follow(open: () => void): void {
    const link = { hasOpened: false };
    this.followed = link;
    contain('Following a link', open);
    this.followed = undefined;
    if (link.hasOpened) return;
    // No view has opened yet. If `open` has sent a request, the view will open with the reply.
    this.unopened = link;
    queueMicrotask(() => {
      this.unopened = undefined;
    });
  }

  /**
   * Returns whether a link leads to the view that is about to open. Call this for each view that opens: a link leads
   * only to the first.
   */
  arrive(): boolean {
    const link = this.followed ?? NetMgr.gInst().since.link;
    if (!link || link.hasOpened) return false;
    link.hasOpened = true;
    return true;
  }
}
