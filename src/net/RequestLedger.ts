/** A link that the player has followed. Its screen opens at once or with an answer. */
export interface FollowedLink {
  hasOpened: boolean;
}

/** What the player has done since something was asked for. */
export interface Since {
  /** What led to it is still before the player. */
  isThere: boolean;
  /** Nothing has been pressed. */
  isIdle: boolean;
  /** The screen or dialog that was in front, if there was one. */
  asker?: unknown;
  /** The link that has asked, if it was one. */
  link?: FollowedLink;
}

/** Nothing at all: so it is with what the server says by itself. */
export const NOTHING_SINCE: Since = { isThere: true, isIdle: true };

/** What one tap, reply or timer has asked for. */
interface Batch {
  /** Who waits for the answers to all of it. */
  waiting: (() => void)[];
  lookBack: () => Since;
}

interface Request {
  batch: Batch;
  command: number;
  /** The text of its bytes. */
  text: string;
  /** What had been done before it, if the handler of another answer has asked for it. */
  before: Since;
  /** What that answer was to. */
  cause: Batch | undefined;
}

/**
 * Knows which requests are under way. Many are answered by another id, by pushes or not at all, so no reply can tell.
 * But the server works in order: each request is followed by a receipt request, and is dealt with when that is answered.
 * One receipt for a whole batch would not do: a login asks for so much that the first answers are old when the last comes.
 */
export class RequestLedger {
  /** What the receipts to come stand for, the oldest first: a request, or the end of a batch that somebody waits for. */
  private awaited: (Request | Batch)[] = [];
  private open: Batch | undefined;

  constructor(
    private readonly askForReceipt: () => void,
    /** Notes where the player is. */
    private readonly lookAround: () => () => Since,
  ) {}

  /** A new connection asks for the server's info, whatever else it asks. */
  begin(): void {
    if (this.awaited.length === 0) this.await({ waiting: [], lookBack: () => NOTHING_SINCE });
  }

  /** What the player has done since the request was made whose answers are coming in. */
  get since(): Since {
    if (!this.answered) return NOTHING_SINCE;
    const { before, batch } = this.answered;
    const now = batch.lookBack();
    return { ...now, isThere: before.isThere && now.isThere, isIdle: before.isIdle && now.isIdle };
  }

  isUnderWay(command: number): boolean {
    return this.requests(command).length > 0;
  }

  /** Only the command's latest batch counts: whoever goes to tab A, B and back to A needs the last answer to be A's. */
  isRepeat(command: number, frame: Uint8Array): boolean {
    const requests = this.requests(command);
    const latest = requests.at(-1)?.batch;
    const text = frame.join();
    return requests.some((request) => request.batch === latest && request.text === text);
  }

  /** The request has just been sent. */
  add(command: number, frame: Uint8Array, before = NOTHING_SINCE): void {
    const cause = before === NOTHING_SINCE ? undefined : this.answered?.batch;
    this.await({ batch: this.openBatch(), command, text: frame.join(), before, cause });
  }

  /**
   * The function tells whether something that the running task asks for is under way, be it the oldest request or not;
   * `withNext` counts what the handlers of its answers ask for, too.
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

  /** In a handler: the request to which the answer is. */
  private get answered(): Request | undefined {
    const [oldest] = this.awaited;
    return oldest && 'command' in oldest ? oldest : undefined;
  }

  private requests(command: number): Request[] {
    return this.awaited.filter((entry) => 'command' in entry).filter((request) => request.command === command);
  }

  private await(entry: Request | Batch): void {
    this.awaited.push(entry);
    this.askForReceipt();
  }

  /** It ends when the running task is over. */
  private openBatch(): Batch {
    if (this.open) return this.open;
    const batch: Batch = { waiting: [], lookBack: () => NOTHING_SINCE };
    this.open = batch;
    queueMicrotask(() => {
      // Not before: a tap often closes the dialog that it was made in.
      batch.lookBack = this.lookAround();
      if (this.open !== batch) return;
      this.open = undefined;
      if (batch.waiting.length > 0) this.await(batch);
    });
    return batch;
  }
}
