import { EntityMgr } from '#idle/EntityMgr';
import { NetMgr } from '#net/NetMgr';
import type { int64 } from '#net/protocol';

/**
 * Plays the fights of a match one after another. Once the player has watched or skipped a fight, this asks the server
 * for the record of the next one.
 */
export class RecordSeries {
  private pending: int64[] = [];
  /**
   * Whether the next record still has to be asked for, because the request could not be sent when the last fight ended.
   */
  private isAhead = false;

  /** `finish` is called after the last fight, and opens the result. */
  constructor(private readonly finish: () => void) {}

  get isEmpty(): boolean {
    return this.pending.length === 0;
  }

  start(ids: readonly int64[]): void {
    this.pending = [...ids];
    this.goOn();
  }

  goOn(): void {
    const [record_id] = this.pending;
    this.isAhead = record_id !== undefined && !NetMgr.gInst().sendMsg(14318, { record_id });
    if (!record_id) this.finish();
  }

  /** Asks for the next record again, if that was not possible when the last fight ended. Call it after each reply. */
  catchUp(): void {
    if (this.isAhead) this.goOn();
  }

  /** Takes the server's reply. Returns whether one of this match's fights now plays. A refusal ends the series. */
  answered({ res, record_id }: { res: number; record_id: int64 }): boolean {
    if (this.pending[0]?.dataNum !== record_id.dataNum) return false;
    if (res === 0) this.start([]);
    else this.pending.shift();
    return res !== 0;
  }

  /** Asks again for a record whose request or reply may have been lost. Call it after a reconnect. */
  resume(): void {
    if (!this.isEmpty && !EntityMgr.gInst().getIsFighting()) this.goOn();
  }

  clear(): void {
    this.pending = [];
    this.isAhead = false;
  }
}
