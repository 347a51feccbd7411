import type { Howl } from 'howler';
import { DOWNLOAD_LIMIT_MS } from '../http';

type AudioLibrary = typeof import('howler');

/** What rises above this, in decibels below where it would crackle, is held down. */
const LIMITER_THRESHOLD = -9;
const LIMITER_RATIO = 20;
/** The same sound twice at once is no richer, only twice as loud. */
const REPEAT_MS = 50;
/** Music that is cut off ticks. */
const FADE_MS = 50;
/** So is all that plays when the page is hidden. After that time a third of it is left. */
const HUSH_SECONDS = 0.01;

let library: Promise<AudioLibrary> | undefined;
/** The context that has its limiter. */
let limited: AudioContext | undefined;

/** The library is fetched with the first sound, which keeps it out of the script that the login screen waits for. */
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

/** A hidden page is silent. */
function hush(howler: AudioLibrary['Howler']): void {
  const { usingWebAudio, ctx, masterGain } = howler;
  // The library cuts off with a tick what plays by a context, so it is asked only for what plays by an audio element.
  howler.usingWebAudio = false;
  howler.mute(document.hidden);
  howler.usingWebAudio = usingWebAudio;
  masterGain?.gain.setTargetAtTime(document.hidden ? 0 : 1, ctx.currentTime, HUSH_SECONDS);
}

/** Whatever comes together must not crackle. The library settles for a context with its first sound, so it comes after. */
function addLimiter({ usingWebAudio, ctx, masterGain }: AudioLibrary['Howler']): void {
  if (!usingWebAudio || ctx === limited) return;
  limited = ctx;
  const limiter = ctx.createDynamicsCompressor();
  limiter.threshold.value = LIMITER_THRESHOLD;
  limiter.ratio.value = LIMITER_RATIO;
  limiter.knee.value = 0;
  limiter.attack.value = 0.001;
  // Browsers raise everything by six tenths of what the loudest would lose. This takes it back.
  const level = ctx.createGain();
  level.gain.value = 10 ** ((0.6 * LIMITER_THRESHOLD * (1 - 1 / LIMITER_RATIO)) / 20);
  masterGain.disconnect();
  masterGain.connect(limiter).connect(level).connect(ctx.destination);
}

/** A phone call or another app stops all sound, and a phone then wants a tap before it goes on. */
function resume(context: AudioContext | undefined): void {
  if (context && context.state !== 'running') void context.resume().catch(() => {});
}

/** A loaded sound. Browsers keep a page silent until its first touch: a loop waits for that, a single play is dropped. */
export class Sound {
  private loopId: number | undefined;
  private loopWanted = false;
  /** The single plays that may still be heard. */
  private readonly plays = new Set<number>();
  private playedAt = Number.NEGATIVE_INFINITY;
  private volume = 1;

  private constructor(
    /** Absent on a device that cannot play the format; the sound is then silent. */
    private howl?: Howl,
    /** Absent on a device that plays without one. */
    private readonly context?: AudioContext,
  ) {
    context?.addEventListener('statechange', this.startLoop);
    // While a sound is starting, the library puts off what it is told, and may forget it.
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
      // The library's own downloads may stall for good, and others wait for this one to end.
      limit = setTimeout(fail, DOWNLOAD_LIMIT_MS, 'It took too long');
      howl.load();
    }).finally(() => clearTimeout(limit));
    return new Sound(howl, Howler.usingWebAudio ? Howler.ctx : undefined);
  }

  /** From 0 to 1, for all that plays now and later. */
  setVolume(volume: number): void {
    if (volume === this.volume) return;
    const before = this.volume;
    this.volume = volume;
    if (this.loopId === undefined) this.applyVolume();
    else this.howl?.mute(false).fade(before, volume, FADE_MS, this.loopId);
  }

  /** Plays once from the start, over whatever of it is still playing, unless it has only just begun. */
  play(): void {
    const now = performance.now();
    if (!this.howl || !this.isAudible || now - this.playedAt < REPEAT_MS) return;
    this.playedAt = now;
    this.plays.add(this.howl.play());
  }

  /** Plays from the start without end, in place of an earlier loop. */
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
    // After a download that was cut off it plays by an audio element, whose volume no page can set on an iPhone.
    this.howl?.mute(this.volume === 0);
  };

  /** A loop that is no longer wanted ends once it has faded. */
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
