import { type Job, job } from '#content/build/assets';
import { EFFECT_LEVEL, level } from './level';
import { Orchestra } from './Orchestra';
import { SAMPLE_RATE, Tape } from './Tape';

export async function encode(samples: Float32Array, bitrate: number): Promise<Uint8Array> {
  // Imported only here, since the encoder is large and most builds record nothing.
  const { AudioSample, AudioSampleSource, BufferTarget, Mp4OutputFormat, Output } = await import('mediabunny');
  (await import('@mediabunny/aac-encoder')).registerAacEncoder();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target: new BufferTarget() });
  const source = new AudioSampleSource({ codec: 'aac', bitrate });
  output.addAudioTrack(source);
  // Published files are named after their content. If they contained the time of the build, players would download
  // every sound again after each build.
  output.setMetadataTags({ creationTime: null });
  await output.start();
  const sample = new AudioSample({
    data: samples,
    format: 'f32',
    numberOfChannels: 1,
    sampleRate: SAMPLE_RATE,
    timestamp: 0,
  });
  await source.add(sample);
  sample.close();
  await output.finalize();
  return new Uint8Array(output.target.buffer ?? []);
}

/** One recording that the game plays under several names. `title` is the name of the job. */
export const sharedSound = (
  title: string,
  names: string[],
  seconds: number,
  play: (tape: Tape) => unknown,
  input?: unknown,
): Job =>
  job(`sound ${title}`, [names, input], async (out) => {
    const tape = new Tape(seconds, await Orchestra.gather());
    play(tape);
    const bytes = await encode(level(tape.master(), EFFECT_LEVEL), 40_000);
    for (const name of names) out.file(`assets/audio/sound/${name}.m4a`, bytes);
  });

/**
 * A sound effect, under the name with which the game plays it: `sound('ui/btnclick', 0.2, (tape) =>
 * tape.woodblock(0))`.
 * If `play` uses data from a `*.data.ts` file, pass that data as `input`, too.
 */
export const sound = (name: string, seconds: number, play: (tape: Tape) => unknown, input?: unknown): Job =>
  sharedSound(name, [name], seconds, play, input);
