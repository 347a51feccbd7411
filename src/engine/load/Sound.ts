import type { Howl } from 'howler';
import { DOWNLOAD_LIMIT_MS } from '../http';

type AudioLibrary = typeof import('howler');

/** Sound that is louder than this is compressed. In decibels, where 0 is the level at which sound crackles. */
const LIMITER_THRESHOLD = -9;
const LIMITER_RATIO = 20;
/** A sound is not played again within this time: two copies at once only sound louder, not richer. */
const REPEAT_MS = 50;
/** Music fades over this time when its volume changes or it stops. A sudden change would make a clicking noise. */
const FADE_MS = 50;
/**
 * When the page is hidden, all sound fades out: each time this period passes, the volume falls to about a third.
 * Without a fade one hears a click.
 */
const HUSH_SECONDS = 0.01;

let library: Promise<AudioLibrary> | undefined;
/** The audio context that already has its limiter. */
let limited: AudioContext | undefined;

/** Loads the audio library with the first sound. That keeps it out of the script that the login screen waits for. */
function audioLibrary(): Promise<AudioLibrary> {
  library ??= import('howler').then(
    (audio) => {
      audio.Howler.autoSuspend = false;
      document.addEventListener('visibilitychange', () => hush(audio.Howler));
      document.addEventListener('pointerup', () => resume(audio.Howler.ctx), true);
      return audio;
    },
    (error: unknown) => {
      library = undefined;
      throw error;
    },
  );
  return library;
}

/** Silences the game while its page is hidden. */
function hush(howler: AudioLibrary['Howler']): void {
  const { usingWebAudio, ctx, masterGain } = howler;
  // The library would mute web audio so abruptly that one hears a click. So let it mute only the sounds of audio
  // elements, and fade web audio below.
  howler.usingWebAudio = false;
  howler.mute(document.hidden);
  howler.usingWebAudio = usingWebAudio;
  masterGain?.gain.setTargetAtTime(document.hidden ? 0 : 1, ctx.currentTime, HUSH_SECONDS);
}

/**
 * Adds a limiter, so that many sounds at once don't crackle. Call this after making a `Howl`: the library creates its
 * audio context with the first one.
 */
function addLimiter({ usingWebAudio, ctx, masterGain }: AudioLibrary['Howler']): void {
  if (!usingWebAudio || ctx === limited) return;
  limited = ctx;
  const limiter = ctx.createDynamicsCompressor();
  limiter.threshold.value = LIMITER_THRESHOLD;
  limiter.ratio.value = LIMITER_RATIO;
  limiter.knee.value = 0;
  limiter.attack.value = 0.001;
  // A browser's compressor also makes all sound louder: by 0.6 times the decibels that it takes from the loudest sound.
  // This gain undoes that.
  const level = ctx.createGain();
  level.gain.value = 10 ** ((0.6 * LIMITER_THRESHOLD * (1 - 1 / LIMITER_RATIO)) / 20);
  masterGain.disconnect();
  masterGain.connect(limiter).connect(level).connect(ctx.destination);
}

/** Resumes the sound after a phone call or another app has stopped it. Phones allow that only during a tap. */
function resume(context: AudioContext | undefined): void {
  if (context && context.state !== 'running') void context.resume().catch(() => {});
}

/**
 * A loaded sound. Browsers keep a page silent until its first touch. Until then a loop waits, and a single play is
 * dropped.
 */
export class Sound {
  private loopId: number | undefined;
  private loopWanted = false;
  /** The ids of single plays that may still be heard. */
  private readonly plays = new Set<number>();
  private playedAt = Number.NEGATIVE_INFINITY;
  private volume = 1;

  private constructor(
    /** Absent on a device that cannot play the format; the sound is then silent. */
    private howl?: Howl,
    /** The web audio context. Absent on a device that plays sounds with audio elements. */
    private readonly context?: AudioContext,
  ) {
    context?.addEventListener('statechange', this.startLoop);
    // While a sound is starting, the library postpones volume changes and may lose them, so set the volume again
    // afterwards.
    howl?.on('play', this.applyVolume);
    howl?.on('fade', this.endFade);
    howl?.on('end', (id) => this.plays.delete(id));
  }

  static async load(address: string): Promise<Sound> {
    const { Howl, Howler } = await audioLibrary();
    if (!Howler.codecs('m4a')) return new Sound();
    const howl = new Howl({ src: [address], format: ['m4a'], preload: false });
    addLimiter(Howler);
    let limit: ReturnType<typeof setTimeout> | undefined;
    await new Promise((loaded, failed) => {
      const fail = (error: unknown) => {
        howl.unload();
        failed(new Error(String(error)));
      };
      howl.once('load', loaded);
      howl.once('loaderror', (_id, error) => fail(error));
      // Let a download fail after a while: the library's downloads may stall for ever, and callers wait for this
      // promise.
      limit = setTimeout(fail, DOWNLOAD_LIMIT_MS, 'It took too long');
      howl.load();
    }).finally(() => clearTimeout(limit));
    return new Sound(howl, Howler.usingWebAudio ? Howler.ctx : undefined);
  }

  /** Sets the volume of all current and later plays, from 0 to 1. */
  setVolume(volume: number): void {
    if (volume === this.volume) return;
    const before = this.volume;
    this.volume = volume;
    if (this.loopId === undefined) this.applyVolume();
    else this.howl?.mute(false).fade(before, volume, FADE_MS, this.loopId);
  }

  /** Plays the sound once, in addition to earlier plays. Does nothing if the last one has only just begun. */
  play(): void {
    const now = performance.now();
    if (!this.howl || !this.isAudible || now - this.playedAt < REPEAT_MS) return;
    this.playedAt = now;
    this.plays.add(this.howl.play());
  }

  /** Plays the sound from its start in an endless loop, which replaces an earlier loop. */
  loop(): void {
    this.stopLoop();
    this.loopWanted = true;
    this.startLoop();
  }

  stopLoop(): void {
    const id = this.loopId;
    this.loopId = undefined;
    this.loopWanted = false;
    if (id === undefined) return;
    if (this.volume > 0) this.howl?.fade(this.volume, 0, FADE_MS, id);
    else this.howl?.stop(id);
  }

  /** Stops the loop and every single play. */
  stop(): void {
    this.stopLoop();
    for (const id of this.plays) this.howl?.stop(id);
    this.plays.clear();
    this.playedAt = Number.NEGATIVE_INFINITY;
  }

  destroy(): void {
    this.howl?.unload();
    this.howl = undefined;
    this.context?.removeEventListener('statechange', this.startLoop);
  }

  private get isAudible(): boolean {
    return !this.context || this.context.state === 'running';
  }

  private readonly applyVolume = (): void => {
    this.howl?.volume(this.volume);
    // After an interrupted download the library plays the sound with an audio element. On an iPhone pages can mute
    // those, but not set their volume.
    this.howl?.mute(this.volume === 0);
  };

  /** Stops a loop that is no longer wanted, once it has faded out. */
  private readonly endFade = (id: number): void => {
    if (id !== this.loopId) this.howl?.stop(id);
    this.applyVolume();
  };

  private readonly startLoop = (): void => {
    if (!this.howl || !this.loopWanted || this.loopId !== undefined || !this.isAudible) return;
    this.loopId = this.howl.play();
    this.howl.loop(true, this.loopId);
  };
}
