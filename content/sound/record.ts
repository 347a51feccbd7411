import { type Job, job } from '#content/build/assets';
import { EFFECT_LEVEL, level } from './level';
import { Orchestra } from './Orchestra';
import { SAMPLE_RATE, Tape } from './Tape';

export async function encode(samples: Float32Array, bitrate: number): Promise<Uint8Array> {
  // Imported here: the encoder is large, and most builds record nothing.
  const { AudioSample, AudioSampleSource, BufferTarget, Mp4OutputFormat, Output } = await import('mediabunny');
  (await import('@mediabunny/aac-encoder')).registerAacEncoder();
  const output = new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target: new BufferTarget() });
  const source = new AudioSampleSource({ codec: 'aac', bitrate });
  output.addAudioTrack(source);
  // A published file is named after its bytes: with the time in them, players would fetch every sound anew.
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

/** One recording that the game asks for by several names. `title` names the job. */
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
 * A sound effect by the name that the game plays it with: `sound('ui/btnclick', 0.2, (tape) => tape.woodblock(0))`.
 * Whatever `play` takes from a `*.data.ts` file must also be given as `input`.
 */
export const sound = (name: string, seconds: number, play: (tape: Tape) => unknown, input?: unknown): Job =>
  sharedSound(name, [name], seconds, play, input);
