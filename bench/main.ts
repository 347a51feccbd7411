/** Runs every `*.bench.ts` and prints one table. If a word is given, only files whose names contain it run. */
import { readdirSync } from 'node:fs';
import { ensureChromium } from '../scripts/chromium';
import { buildContent, fail } from '../scripts/run';
import { type Bench, type Figure, printFigures } from './measure';

await ensureChromium();
if (!buildContent()) fail('The content could not be built.');

const figures: Figure[] = [];
for (const name of readdirSync(new URL('.', import.meta.url)).sort()) {
  if (!name.endsWith('.bench.ts') || !name.includes(process.argv[2] ?? '')) continue;
  console.log(`Measuring ${name}...`);
  const bench: Bench = (await import(`./${name}`)).default;
  figures.push(...(await bench()));
}

process.exitCode = printFigures(figures) ? 0 : 1;
