import { type DisplayEvents, DisplayObject } from '../display/DisplayObject';
import { clock } from '../time/Clock';
import type { Ticker } from '../time/Ticker';
import type { Playback } from './Playback';

const LONGEST_REST_MS = 60_000;

/**
 * What clips and skeletons share: one play at a time, run by the clock whether on the stage or not. Between its cues a
 * play rests, and is brought up to date when it is painted or measured: what is out of sight costs next to nothing.
 */
export abstract class Player<Cue extends { frame: number }> extends DisplayObject {
  /** "complete" ends a finite play. A play that was stopped or replaced raises nothing more. */
  declare readonly eventTypes: DisplayEvents & { complete: undefined };
  private playback: Playback<Cue> | undefined;
  private ticker: Ticker | undefined;
  /** The `clock.played` that the playhead stands for. */
  private playedTo = 0;
  /** Where the pace was last set. Counting from there, rounding does not depend on how often the play is looked at. */
  private paceStart = { played: 0, frames: 0 };

  /** Stays on the frame that it has reached. */
  stop(): void {
    this.catchUp();
    this.playback = undefined;
    this.ticker = undefined;
    clock.removeTick(this.tick, this);
    this.visual.touch();
  }

  destroy(): void {
    this.stop();
    this.removeFromParent();
  }

  protected abstract get framesPerSecond(): number;

  /** `frame` counts from the start of the play's timeline. */
  protected abstract seek(frame: number): void;

  protected abstract raise(cue: Cue): void;

  /** Cues of the first frame are raised by the next tick, so that no listener runs inside the call that plays. */
  protected start(playback: Playback<Cue>): void {
    this.playback = playback;
    this.playedTo = clock.played;
    this.paceStart = { played: clock.played, frames: 0 };
    this.seek(0);
    this.ticker = clock.addTick(this.tick, this);
    this.ticker.restsUntil = 0;
    this.visual.touch();
  }

  protected catchUp(): void {
    const { playback } = this;
    if (!playback || !this.ticker?.isRunning || this.playedTo === clock.played) return;
    playback.advanceTo(this.framesAt(clock.played));
    this.playedTo = clock.played;
    this.seek(playback.frame);
  }

  /** To be called before `framesPerSecond` changes. */
  protected changePace(): void {
    this.catchUp();
    this.paceStart = { played: this.playedTo, frames: this.framesAt(this.playedTo) };
    this.repaintIn(0);
  }

  /** The picture that was just painted holds for that many frames of the play. */
  protected repaintIn(frames: number): void {
    const { ticker } = this;
    if (ticker) ticker.restsUntil = Math.min(ticker.restsUntil, this.timeIn(frames));
  }

  private framesAt(played: number): number {
    return this.paceStart.frames + ((played - this.paceStart.played) * this.framesPerSecond) / 1000;
  }

  private timeIn(frames: number): number {
    const ms = frames > 0 ? (frames * 1000) / this.framesPerSecond : 0;
    return Math.floor(clock.played + Math.min(ms, LONGEST_REST_MS));
  }

  private tick(this: Player<Cue>): void {
    const { playback, ticker } = this;
    if (!playback || !ticker) return;
    this.catchUp();
    this.visual.touch();
    for (let cue = playback.takeCue(); cue; cue = playback.takeCue()) {
      this.raise(cue);
      if (this.playback !== playback) return;
    }
    ticker.restsUntil = this.timeIn(playback.quietFrames);
    if (!playback.finished) return;
    this.stop();
    this.emit('complete');
  }
}
