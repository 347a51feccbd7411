/** What one tap, reply or timer has asked for. */
interface Batch {
  /** Who waits for the answers to all of it. */
  waiting: (() => void)[];
}

interface Request {
  batch: Batch;
  command: number;
  /** The text of its bytes. */
  text: string;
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

  constructor(private readonly askForReceipt: () => void) {}

  /** A new connection asks for the server's info, whatever else it asks. */
  begin(): void {
    if (this.awaited.length === 0) this.await({ waiting: [] });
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
  add(command: number, frame: Uint8Array): void {
    this.await({ batch: this.openBatch(), command, text: frame.join() });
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
    const batch: Batch = { waiting: [] };
    this.open = batch;
    queueMicrotask(() => {
      if (this.open !== batch) return;
      this.open = undefined;
      if (batch.waiting.length > 0) this.await(batch);
    });
    return batch;
  }
}
