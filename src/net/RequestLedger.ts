/** The requests that one tap, reply or timer has made, each as the text of its bytes. */
interface Batch {
  requests: Map<number, Set<string>>;
  answered: (() => void)[];
}

/**
 * Knows which requests are under way. Many are answered by another id, by pushes or not at all, so no reply can tell.
 * But the server works in order: each batch is followed by a receipt request, and is dealt with when that is answered.
 */
export class RequestLedger {
  /** The oldest first. */
  private awaited: Batch[] = [];
  private open: Batch | undefined;

  constructor(private readonly askForReceipt: () => void) {}

  isUnderWay(command: number): boolean {
    return this.latest(command) !== undefined;
  }

  /** Only the command's latest batch counts: whoever goes to tab A, B and back to A needs the last answer to be A's. */
  isRepeat(command: number, frame: Uint8Array): boolean {
    return this.latest(command)?.has(frame.join()) ?? false;
  }

  add(command: number, frame: Uint8Array): void {
    const { requests } = this.openBatch();
    requests.set(command, (requests.get(command) ?? new Set<string>()).add(frame.join()));
  }

  whenAnswered(callback: () => void): void {
    this.openBatch().answered.push(callback);
  }

  /** Ends the batch and asks for its receipt, which else happens when the running task is over. */
  closeBatch(): void {
    if (!this.open) this.awaited.push({ requests: new Map(), answered: [] });
    this.open = undefined;
    this.askForReceipt();
  }

  receiptArrived(): void {
    if (this.awaited[0] === this.open) return;
    for (const callback of this.awaited.shift()?.answered ?? []) callback();
  }

  clear(): void {
    this.awaited = [];
    this.open = undefined;
  }

  private latest(command: number): Set<string> | undefined {
    return this.awaited.findLast(({ requests }) => requests.has(command))?.requests.get(command);
  }

  private openBatch(): Batch {
    if (this.open) return this.open;
    const batch: Batch = { requests: new Map(), answered: [] };
    this.open = batch;
    this.awaited.push(batch);
    queueMicrotask(() => {
      if (this.open === batch) this.closeBatch();
    });
    return batch;
  }
}
