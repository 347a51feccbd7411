import { contain } from '#engine/report';
import { NetMgr } from '#net/NetMgr';
import type { FollowedLink } from '#net/RequestLedger';

/** Knows which view a followed link leads to: the first that opens, at once or with an answer. */
export class Links {
  /** One that has opened nothing yet, until the task ends in which it was followed. */
  unopened: FollowedLink | undefined;
  /** The one whose opener is running. */
  private followed: FollowedLink | undefined;

  follow(open: () => void): void {
    const link = { hasOpened: false };
    this.followed = link;
    contain('Following a link', open);
    this.followed = undefined;
    if (link.hasOpened) return;
    // Its view comes with an answer, if the opener has asked for one.
    this.unopened = link;
    queueMicrotask(() => {
      this.unopened = undefined;
    });
  }

  /** A view is asked for: tells whether a link leads to it. Whatever opens after it does so by itself. */
  arrive(): boolean {
    const link = this.followed ?? NetMgr.gInst().since.link;
    if (!link || link.hasOpened) return false;
    link.hasOpened = true;
    return true;
  }
}
