import type { Sound } from '#engine';

/** A loaded sound with its volume. While muted it goes on playing, so that music doesn't start again afterwards. */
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

  /** Plays the sound once. If it is still playing, both are heard. */
  playSound(): void {
    this.sound.play();
  }

  /** Plays the sound from the start, in a loop. */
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
