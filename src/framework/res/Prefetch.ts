import { clock, contain } from '#engine';
import { inFlight } from '#engine/inFlight';
import { Singleton } from '../core/Singleton';
import { EStateGroup, StateMgr } from '../state/StateMgr';
import { ResMgr } from './ResMgr';

/**
 * Loads files before they are needed: one step at a time, and only while nothing on the screen is waiting for a
 * download.
 */
export class Prefetch extends Singleton {
  private readonly steps: (() => unknown)[] = [];

  /** Adds steps, each of which starts a load. A step must also work if its file has been loaded meanwhile. */
  add(...steps: (() => unknown)[]): void {
    this.steps.push(...steps);
    clock.addTick(this.next, this);
  }

  /** Adds a step that goes before all the others. */
  addFirst(step: () => unknown): void {
    this.steps.unshift(step);
    clock.addTick(this.next, this);
  }

  private next(): void {
    // Prefetch nothing while the progress bar shows, not even while loading pauses before another try.
    if (StateMgr.gInst().isCurState(EStateGroup.load)) return;
    if (inFlight() > 0 || ResMgr.gInst().usage().waiting > 0) return;
    const step = this.steps.shift();
    if (step) contain('Fetching ahead', step);
    else clock.removeTick(this.next, this);
  }
}
