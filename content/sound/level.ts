import { SAMPLE_RATE } from './Tape';

export interface Level {
  /** How loud the loudest moment should be, in LUFS (decibels as the ear hears them). */
  loudness: number;
  /** The length of the moment that `loudness` measures. */
  seconds: number;
  /** The highest value that a sample may reach, even if the recording then stays softer than `loudness`. */
  ceiling: number;
}

export const EFFECT_LEVEL: Level = { loudness: -24, seconds: 0.4, ceiling: 0.5 };
export const MUSIC_LEVEL: Level = { loudness: -24, seconds: 3, ceiling: 0.4 };

/**
 * A second-order filter. `gains` has the gain above, at and below `hertz`, and `damping` makes the transition smoother.
 */
function filter(samples: Float32Array, hertz: number, damping: number, gains: [number, number, number]): Float32Array {
  const tuning = Math.tan((Math.PI * hertz) / SAMPLE_RATE);
  const middle = damping * tuning;
  const low = tuning ** 2;
  const above = gains[0];
  const at = gains[1] * middle;
  const below = gains[2] * low;
  let in1 = 0;
  let in2 = 0;
  let out1 = 0;
  let out2 = 0;
  return samples.map((sample) => {
    const input = (above + at + below) * sample + 2 * (below - above) * in1 + (above - at + below) * in2;
    const output = (input - 2 * (low - 1) * out1 - (1 - middle + low) * out2) / (1 + middle + low);
    in2 = in1;
    in1 = sample;
    out2 = out1;
    out1 = output;
    return output;
  });
}

/**
 * The loudness of the loudest moment, measured as in ITU-R BS.1770: the ear is less sensitive to low sounds than to
 * high ones.
 */
function loudnessOf(samples: Float32Array, seconds: number): number {
  const heard = filter(filter(samples, 1682, Math.SQRT2, [1.585, 1.259, 1]), 38, 2, [1, 0, 0]);
  const length = Math.round(seconds * SAMPLE_RATE);
  let power = 0;
  let loudest = 1e-9;
  for (const [index, sample] of heard.entries()) {
    power += sample ** 2 - (heard[index - length] ?? 0) ** 2;
    loudest = Math.max(loudest, power);
  }
  return 10 * Math.log10(loudest / length) - 0.691;
}

/** Adjusts the loudness of a mono recording at `SAMPLE_RATE`. */
export function level(samples: Float32Array, { loudness, seconds, ceiling }: Level): Float32Array {
  const peak = samples.reduce((loudest, sample) => Math.max(loudest, Math.abs(sample)), 1e-6);
  const gain = Math.min(10 ** ((loudness - loudnessOf(samples, seconds)) / 20), ceiling / peak);
  return samples.map((sample) => sample * gain);
}
