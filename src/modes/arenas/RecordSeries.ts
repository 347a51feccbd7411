import { EntityMgr } from '#idle/EntityMgr';
import { NetMgr } from '#net/NetMgr';
import type { int64 } from '#net/protocol';

/** The fights of one match. Each is asked for when the one before has been watched or skipped. */
export class RecordSeries {
  private pending: int64[] = [];
  /** A fight was over before the answer for its record had been heard. */
  private isAhead = false;

  /** `finish` leads to the result. */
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

  /** After each answer: a fight that is over already has asked in vain for the next. */
  catchUp(): void {
    if (this.isAhead) this.goOn();
  }

  /** Takes the server's answer, and tells whether one of its fights now plays. A refusal ends the series. */
  answered({ res, record_id }: { res: number; record_id: int64 }): boolean {
    if (this.pending[0]?.dataNum !== record_id.dataNum) return false;
    if (res === 0) this.start([]);
    else this.pending.shift();
    return res !== 0;
  }

  /** After a reconnect, which may have swallowed a request or its answer. */
  resume(): void {
    if (!this.isEmpty && !EntityMgr.gInst().getIsFighting()) this.goOn();
  }

  clear(): void {
    this.pending = [];
    this.isAhead = false;
  }
}
