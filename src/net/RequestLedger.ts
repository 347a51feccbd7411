/** A link that the player has followed. Its view opens at once, or when the server has answered. */
export interface FollowedLink {
  hasOpened: boolean;
}

/** What the player has done since a request was made. */
export interface Since {
  /** Whether the player is still on the screen, dialog or tab that led to the request. */
  isThere: boolean;
  /** True if the player has not pressed anything. */
  isIdle: boolean;
  /** The screen or dialog that was in front when the request was made. */
  asker?: unknown;
  /** The link that led to the request, if there was one. */
  link?: FollowedLink;
}

/** For messages that the server sends unasked: no request was made, so nothing has changed since. */
export const NOTHING_SINCE: Since = { isThere: true, isIdle: true };

/** The requests that come from the same task, such as a tap, a reply or a timer. */
interface Batch {
  /** Functions to call when all requests of the batch have been answered. */
  waiting: (() => void)[];
  lookBack: () => Since;
}

interface Request {
  batch: Batch;
  command: number;
  /** The bytes of the request as text, to find equal requests. */
  text: string;
  /**
   * For a request that a reply handler has sent: what the player had done between the original request and its reply.
   */
  before: Since;
  /** For a request that a reply handler has sent: the batch of the original request. */
  cause: Batch | undefined;
}

/**
 * Keeps track of the requests that are under way. The replies don't tell which requests are done: many are answered by
 * another message, by several or by none. But the server works in order. So each request is followed by a request for a
 * receipt, and when the receipt arrives, the server has dealt with the request.
 * One receipt for several requests isn't enough: a login sends so many that the first replies would be old by then.
 */
export class RequestLedger {
  /**
   * One entry for each receipt that is still to come, the oldest first. A `Request` is done when its receipt arrives.
   * For a `Batch`, the functions in `waiting` are then called.
   */
  private awaited: (Request | Batch)[] = [];
  private open: Batch | undefined;

  constructor(
    private readonly askForReceipt: () => void,
    /** Notes where the player is, and returns a function that tells what the player has done since. */
    private readonly lookAround: () => () => Since,
  ) {}

  /**
   * Asks for the server's info on a new connection, unless a request has already done so. The client always needs it.
   */
  begin(): void {
    if (this.awaited.length === 0) this.await({ waiting: [], lookBack: () => NOTHING_SINCE });
  }

  /** In a reply handler: what the player has done since the request was made. */
  get since(): Since {
    if (!this.answered) return NOTHING_SINCE;
    const { before, batch } = this.answered;
    const now = batch.lookBack();
    return { ...now, isThere: before.isThere && now.isThere, isIdle: before.isIdle && now.isIdle };
  }

  isUnderWay(command: number): boolean {
    return this.requests(command).length > 0;
  }

  /**
   * Whether an equal request is under way. Only the latest batch with this command counts. If the player goes to tab A,
   * to B and back to A, the last answer has to be the one for A.
   */
  isRepeat(command: number, frame: Uint8Array): boolean {
    const requests = this.requests(command);
    const latest = requests.at(-1)?.batch;
    const text = frame.join();
    return requests.some((request) => request.batch === latest && request.text === text);
  }

  /** Notes a request that has just been sent. */
  add(command: number, frame: Uint8Array, before = NOTHING_SINCE): void {
    const cause = before === NOTHING_SINCE ? undefined : this.answered?.batch;
    this.await({ batch: this.openBatch(), command, text: frame.join(), before, cause });
  }

  /**
   * Watches the requests of the current task. The returned function tells whether one of them is under way. Pass false
   * to ignore the oldest request of all. With `withNext`, requests that the handlers of their replies send count too.
   */
  watch(withNext: boolean): (countsOldest: boolean) => boolean {
    const batch = this.openBatch();
    const isMeant = (entry: Request | Batch) =>
      'command' in entry && (entry.batch === batch || (withNext && entry.cause === batch));
    return (countsOldest) =>
      this.open !== batch && this.awaited.some((entry, age) => isMeant(entry) && (age > 0 || countsOldest));
  }

  whenAnswered(callback: () => void): void {
    this.openBatch().waiting.push(callback);
  }

  receiptArrived(): void {
    const oldest = this.awaited.shift();
    if (!oldest || 'command' in oldest) return;
    for (const callback of oldest.waiting) callback();
  }

  clear(): void {
    this.awaited = [];
    this.open = undefined;
  }

  /** In a reply handler: the request that is being answered. */
  private get answered(): Request | undefined {
    const [oldest] = this.awaited;
    if (oldest && 'command' in oldest) return oldest;
    return undefined;
  }

  private requests(command: number): Request[] {
    return this.awaited.filter((entry) => 'command' in entry).filter((request) => request.command === command);
  }

  private await(entry: Request | Batch): void {
    this.awaited.push(entry);
    this.askForReceipt();
  }

  /** The batch of the current task. It ends with the task. */
  private openBatch(): Batch {
    if (this.open) return this.open;
    const batch: Batch = { waiting: [], lookBack: () => NOTHING_SINCE };
    this.open = batch;
    queueMicrotask(() => {
      // Note where the player is only now, after the task: a tap often closes the dialog in which it was made.
      batch.lookBack = this.lookAround();
      if (this.open !== batch) return;
      this.open = undefined;
      if (batch.waiting.length > 0) this.await(batch);
    });
    return batch;
  }
}
