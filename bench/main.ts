/** Runs every `*.bench.ts` (or those whose name has the given word) and prints one table. */
import { readdirSync } from 'node:fs';
import { buildContent, fail } from '../scripts/run';
import type { Bench, Figure } from './measure';

if (!buildContent()) fail('The content could not be built.');

const figures: Figure[] = [];
for (const name of readdirSync(new URL('.', import.meta.url))) {
  if (!name.endsWith('.bench.ts') || !name.includes(process.argv[2] ?? '')) continue;
  console.log(`Measuring ${name}...`);
  const bench: Bench = (await import(`./${name}`)).default;
  figures.push(...(await bench()));
}

const isKept = ({ value, atMost }: Figure) => value <= atMost;
const width = Math.max(...figures.map(({ name }) => name.length));
for (const figure of figures) {
  const { name, value, atMost, unit } = figure;
  const measured = `${Number(value.toFixed(2))} ${unit}`.padStart(12);
  console.log(
    `${name.padEnd(width)} ${measured}   at most ${`${atMost} ${unit}`.padEnd(10)} ${isKept(figure) ? 'ok' : 'MISSED'}`,
  );
}
process.exitCode = figures.every(isKept) ? 0 : 1;
