import { type Job, job } from '#content/build/assets';
import { city } from './city';
import { fight } from './fight';
import { level, MUSIC_LEVEL } from './level';
import { perform } from './perform';
import { encode } from './record';
import { arrange, type Tune } from './tune';

const music = <Name extends string>(name: string, tune: Tune<Name>): Job =>
  job(`music ${name}`, undefined, async (out) => {
    const { parts, seconds } = arrange(tune);
    const samples = level(await perform(parts, seconds), MUSIC_LEVEL);
    out.file(`assets/audio/music/${name}.m4a`, await encode(samples, 40_000));
  });

export default [music('city', city), music('fight', fight)];
