import type { Sound } from '#engine';

/** One loaded sound with its volume. Muting leaves it playing, so music goes on from where it has got to. */
export class SoundNode {
  private outsideVolume = 1;
  private quiet = false;

  constructor(private readonly sound: Sound) {
    this.updateVol();
  }

  set volume(volume: number) {
    this.outsideVolume = volume;
    this.updateVol();
  }

  set muted(muted: boolean) {
    this.quiet = muted;
    this.updateVol();
  }

  /** Plays once, over whatever of it still plays. */
  playSound(): void {
    this.sound.play();
  }

  /** Loops from the start. */
  playMusic(): void {
    this.sound.loop();
  }

  stopMusic(): void {
    this.sound.stopLoop();
  }

  destroy(): void {
    this.sound.stop();
  }

  private updateVol(): void {
    this.sound.setVolume(this.quiet ? 0 : Math.min(Math.max(this.outsideVolume, 0), 1));
  }
}
