import { type Job, job } from '#content/build/assets';
import { city } from './city';
import { fight } from './fight';
import { level, MUSIC_LEVEL } from './level';
import { perform } from './perform';
import { encode } from './record';
import { SAMPLE_RATE } from './Tape';
import { arrange, type Tune } from './tune';

/**
 * How many samples the encoder puts into one frame. A loop that ended in the middle of a frame would tick at its seam.
 */
const FRAME = 1024;

/** Moves the start of a loop to where the wave passes through zero. Otherwise it would tick each time it starts. */
function fromZero(loop: Float32Array): Float32Array {
  const start = loop.findIndex((sample, index) => sample * (loop[index - 1] ?? sample) <= 0);
  return loop.map((_, index) => loop[(start + index) % loop.length] ?? 0);
}

const music = <Name extends string>(name: string, tune: Tune<Name>): Job =>
  job(`music ${name}`, undefined, async (out) => {
    const { parts, seconds } = arrange(tune);
    const frames = Math.round((seconds * SAMPLE_RATE) / FRAME);
    const loop = await perform(parts, (frames * FRAME) / SAMPLE_RATE);
    out.file(`assets/audio/music/${name}.m4a`, await encode(level(fromZero(loop), MUSIC_LEVEL), 40_000));
  });

export default [music('city', city), music('fight', fight)];
