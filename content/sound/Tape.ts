import { SeededRandom } from '#framework/util/SeededRandom';
import { INSTRUMENTS, type Instrument } from './instruments';
import type { Orchestra } from './Orchestra';

export const SAMPLE_RATE = 32_000;

const TURN = Math.PI * 2;
/** The pentatonic scale (宫 商 角 徵 羽), in semitones above the keynote. */
const SCALE = [0, 2, 4, 7, 9];
/** Makes sampled instruments as loud as the sounds that this class generates. */
const SAMPLED_GAIN = 2.8;
/** The MIDI key of the keynote, the D above middle C. */
const KEYNOTE = 62;

/** The MIDI key for a step of the scale: 0 is the keynote, 5 the D above, -5 the D below. */
function keyOf(step: number): number {
  const octave = Math.floor(step / 5);
  return KEYNOTE + 12 * octave + (SCALE[step - octave * 5] ?? 0);
}

/** A mono recording on which instruments are played. Times are in seconds, pitches are steps of the scale. */
export class Tape {
  readonly samples: Float32Array;
  private readonly random = new SeededRandom('tape');

  constructor(
    seconds: number,
    private readonly orchestra: Orchestra,
  ) {
    this.samples = new Float32Array(Math.round(seconds * SAMPLE_RATE));
  }

  /** Plucks a zither string. */
  pluck(at: number, step: number, volume = 1): this {
    return this.play(INSTRUMENTS.zither, at, keyOf(step), 2.4, volume);
  }

  /** Runs over the zither's strings from one step to another. */
  sweep(at: number, from: number, to: number, gap = 0.045, volume = 0.7): this {
    for (let index = 0; index <= Math.abs(to - from); index++) {
      this.pluck(at + index * gap, from + index * Math.sign(to - from), volume);
    }
    return this;
  }

  flute(at: number, step: number, seconds: number, volume = 1): this {
    return this.play(INSTRUMENTS.flute, at, keyOf(step), seconds, volume * 0.7);
  }

  /** Strikes a drum. With `size` 1 it is the great drum, and with 0.5 a small one that sounds an octave higher. */
  drum(at: number, volume = 1, size = 1): this {
    const key = Math.round(INSTRUMENTS.greatDrum.key - 12 * Math.log2(size));
    return this.play(INSTRUMENTS.greatDrum, at, key, 1, volume);
  }

  woodblock(at: number, volume = 1, hertz = 880): this {
    return this.partials(at, hertz, [1, 2.57], 0.08, volume * 0.5).hiss(at, 0.008, volume * 0.2, () => 2500);
  }

  bell(at: number, step: number, volume = 1): this {
    return this.play(INSTRUMENTS.bell, at, keyOf(step), 1, volume);
  }

  /** Strikes an opera gong. The great gong (`size` 1) falls in pitch after the stroke, and a smaller one rises. */
  gong(at: number, volume = 1, size = 1): this {
    for (const [index, ratio] of [1, 1.48, 2.03, 2.62, 3.37, 4.31, 5.6].entries()) {
      const slide = (time: number) => 1 + (size < 1 ? -0.08 : 0.06) * Math.exp(-time * 6);
      this.tone(
        at,
        (2.4 * size) / (1 + index * 0.25),
        (volume * 0.2) / (1 + index * 0.5),
        (time) => (150 / size) * ratio * slide(time),
      );
    }
    return this.hiss(at, 0.4 * size, volume * 0.06, () => 4000);
  }

  /** The sound of steel on steel. */
  clang(at: number, volume = 1, hertz = 1300): this {
    return this.partials(at, hertz, [1, 1.41, 2.13, 2.9, 3.7], 0.35, volume * 0.2).hiss(
      at,
      0.05,
      volume * 0.3,
      () => 5000,
    );
  }

  /** Moving air, such as a swing, a flame or a flying card. Its pitch goes from `from` to `to`, in hertz. */
  whoosh(at: number, seconds: number, volume = 1, from = 400, to = 2400): this {
    const band = this.band((time) => from * (to / from) ** (time / seconds));
    return this.add(at, seconds, (time) => volume * 0.5 * Math.sin((Math.PI * time) / seconds) ** 2 * band(time));
  }

  /**
   * A wordless sung call, like a stage hero's. It rises briefly, then falls. Men call at about 130 Hz, women at about
   * 260 Hz.
   */
  call(at: number, seconds: number, hertz: number, volume = 1): this {
    let phase = 0;
    const vowel = (frequency: number) =>
      1 / (1 + ((frequency - 750) / 160) ** 2) + 0.6 / (1 + ((frequency - 1200) / 200) ** 2) + 60 / frequency;
    return this.add(at, seconds, (time) => {
      const share = time / seconds;
      const frequency = hertz * (1 + 0.3 * Math.sin(Math.PI * share ** 0.5) - 0.15 * share);
      phase += (TURN * frequency) / SAMPLE_RATE;
      let sum = 0;
      for (let overtone = 1; overtone < 16; overtone++) sum += Math.sin(phase * overtone) * vowel(frequency * overtone);
      return volume * 0.08 * Math.sin(Math.PI * share ** 0.4) * sum;
    });
  }

  /** The whole recording with the echoes of a small hall. The caller still has to set its loudness. */
  master(): Float32Array {
    const { samples } = this;
    const dry = samples.slice();
    for (let echo = 1; echo <= 14; echo++) {
      const delay = Math.round((echo * 0.027 + this.random.next() * 0.02) * SAMPLE_RATE);
      const share = 0.15 * 0.82 ** echo;
      this.add(delay / SAMPLE_RATE, dry.length / SAMPLE_RATE, (_, index) => (dry[index] ?? 0) * share);
    }
    const fade = Math.min(samples.length / 3, SAMPLE_RATE / 4);
    return samples.map((sample, index) => sample * Math.min(1, (samples.length - index) / fade));
  }

  private play(instrument: Instrument, at: number, key: number, seconds: number, volume: number): this {
    const stroke = this.orchestra.stroke(instrument, key, seconds);
    const gain = SAMPLED_GAIN * volume;
    return this.add(at, stroke.length / SAMPLE_RATE, (_, index) => gain * (stroke[index] ?? 0));
  }

  private noise(): number {
    return this.random.next() * 2 - 1;
  }

  /** Noise through a state-variable band-pass filter, whose pitch may move. */
  private band(hertz: (time: number) => number): (time: number) => number {
    let low = 0;
    let middle = 0;
    return (time) => {
      const tuning = Math.min(1, 2 * Math.sin((Math.PI * hertz(time)) / SAMPLE_RATE));
      low += tuning * middle;
      middle += tuning * (this.noise() - low - 0.7 * middle);
      return middle;
    };
  }

  private hiss(at: number, seconds: number, volume: number, hertz: (time: number) => number): this {
    const band = this.band(hertz);
    return this.add(at, seconds, (time) => volume * (1 - time / seconds) ** 2 * band(time));
  }

  private partials(at: number, hertz: number, ratios: number[], seconds: number, volume: number): this {
    for (const ratio of ratios) this.tone(at, seconds / Math.sqrt(ratio), volume / ratio, () => hertz * ratio);
    return this;
  }

  /** A sine tone with the attack of a stroke. It has faded out after `seconds`. */
  private tone(at: number, seconds: number, volume: number, hertz: (time: number) => number): this {
    let phase = 0;
    return this.add(at, seconds, (time) => {
      phase += (TURN * hertz(time)) / SAMPLE_RATE;
      return volume * Math.min(1, time / 0.002) * (1 - time / seconds) ** 4 * Math.sin(phase);
    });
  }

  private add(at: number, seconds: number, wave: (time: number, index: number) => number): this {
    const { samples } = this;
    const start = Math.round(at * SAMPLE_RATE);
    const count = Math.min(seconds * SAMPLE_RATE, samples.length - start);
    for (let index = 0; index < count; index++) {
      samples[start + index] = (samples[start + index] ?? 0) + wave(index / SAMPLE_RATE, index);
    }
    return this;
  }
}
