import { Container } from '../display/Container';
import type { DisplayEvents, DisplayObject } from '../display/DisplayObject';
import type { Rect } from '../geometry';
import { clock } from '../time/Clock';
import type { Playback } from './Playback';

/** What clips and skeletons share: one play at a time, run by the clock whether on the stage or not. */
export abstract class Player<Cue extends { frame: number }> extends Container {
  /** "complete" ends a finite play. A play that was stopped or replaced raises nothing more. */
  declare readonly eventTypes: DisplayEvents & { complete: undefined };
  private playback: Playback<Cue> | undefined;

  constructor() {
    super();
    // It paints its pictures by itself.
    this.visual.children = undefined;
  }

  /** Stays on the frame that it shows. */
  stop(): void {
    this.playback = undefined;
    clock.removeTick(this.tick, this);
  }

  destroy(): void {
    this.stop();
    this.removeFromParent();
  }

  protected override contentBounds(): Rect {
    this.applyPose();
    return super.contentBounds();
  }

  protected override pickContent(x: number, y: number): DisplayObject | undefined {
    this.applyPose();
    return super.pickContent(x, y);
  }

  /** Brings its children up to the playhead. A tick only moves that, so what is out of sight costs next to nothing. */
  protected abstract applyPose(): void;

  protected abstract get framesPerSecond(): number;

  /** `frame` counts from the start of the play's timeline. */
  protected abstract seek(frame: number): void;

  protected abstract raise(cue: Cue): void;

  /** Cues of the first frame are raised by the next tick, so that no listener runs inside the call that plays. */
  protected start(playback: Playback<Cue>): void {
    this.playback = playback;
    this.seek(0);
    clock.addTick(this.tick, this);
  }

  private tick(this: Player<Cue>, elapsed: number): void {
    const { playback } = this;
    if (!playback) return;
    playback.advance((elapsed * this.framesPerSecond) / 1000);
    this.seek(playback.frame);
    for (let cue = playback.takeCue(); cue; cue = playback.takeCue()) {
      this.raise(cue);
      if (this.playback !== playback) return;
    }
    if (!playback.finished) return;
    this.stop();
    this.emit('complete');
  }
}
