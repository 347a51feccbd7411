import { type DisplayEvents, DisplayObject } from '../display/DisplayObject';
import { clock } from '../time/Clock';
import type { Ticker } from '../time/Ticker';
import type { Playback } from './Playback';

const LONGEST_REST_MS = 60_000;

/**
 * The base of clips and skeletons. It plays one animation at a time by the clock, on the stage or off it. Between cues
 * it doesn't tick: it catches up when it is painted or measured, so a figure that is out of sight costs next to
 * nothing.
 */
export abstract class Player<Cue extends { frame: number }> extends DisplayObject {
  /** "complete" is raised at the end of a finite play, but never for a play that was stopped or replaced. */
  declare readonly eventTypes: DisplayEvents & { complete: undefined };
  private playback: Playback<Cue> | undefined;
  private ticker: Ticker | undefined;
  /** The time, in terms of `clock.played`, to which the playhead has been moved. */
  private playedTo = 0;
  /**
   * When the play's speed was last set, and which frame had been reached then. The playhead is computed from there, so
   * rounding errors don't depend on how often it is read.
   */
  private paceStart = { played: 0, frames: 0 };

  /** Stops the animation on the frame that it has reached. */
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

  /** Shows a frame of the current play, counted from 0. */
  protected abstract seek(frame: number): void;

  protected abstract raise(cue: Cue): void;

  /** Starts a play. Cues on its first frame wait for the next tick, so that no listener runs inside this call. */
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

  /**
   * Makes a new speed apply only from the frame that the play has reached now. Call this before `framesPerSecond`
   * changes.
   */
  protected changePace(): void {
    this.catchUp();
    this.paceStart = { played: this.playedTo, frames: this.framesAt(this.playedTo) };
    this.repaintIn(0);
  }

  /** Asks for a repaint after this many frames of the play. Until then, the last painted picture stays valid. */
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
