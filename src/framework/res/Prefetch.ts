import { clock, contain } from '#engine';
import { inFlight } from '#engine/inFlight';
import { Singleton } from '../core/Singleton';
import { EStateGroup, StateMgr } from '../state/StateMgr';
import { ResMgr } from './ResMgr';

/** Fetches ahead what will be wanted soon: one step at a time, and only while nothing on the screen waits for the line. */
export class Prefetch extends Singleton {
  private readonly steps: (() => unknown)[] = [];

  /** Each step starts a load. It must do no harm when its file has been fetched on demand meanwhile. */
  add(...steps: (() => unknown)[]): void {
    this.steps.push(...steps);
    clock.addTick(this.next, this);
  }

  /** The same for a step that goes before all those which are left. */
  addFirst(step: () => unknown): void {
    this.steps.unshift(step);
    clock.addTick(this.next, this);
  }

  private next(): void {
    // The progress bar has the line to itself, also while it pauses before another try.
    if (StateMgr.gInst().isCurState(EStateGroup.load)) return;
    if (inFlight() > 0 || ResMgr.gInst().usage().waiting > 0) return;
    const step = this.steps.shift();
    if (step) contain('Fetching ahead', step);
    else clock.removeTick(this.next, this);
  }
}
