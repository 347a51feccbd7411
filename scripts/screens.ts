/** Plays the journeys (all, or those named by the arguments) and saves a picture of each view, with an index page. */
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { screensRoot, viewLog } from '#test/support/screens';
import { ensureChromium } from './chromium';
import { buildContent, playJourneys } from './run';

const args = process.argv.slice(2);
const whole = args.length === 0;

await ensureChromium();
// A run of named journeys drops only the log, so pictures from earlier runs can stay and appear in
// the index.
rmSync(whole ? screensRoot : viewLog, { recursive: true, force: true });
mkdirSync(screensRoot, { recursive: true });
// The test runner inherits the environment, so this must be set before `playJourneys` starts it.
process.env.SCREENS_SINCE = String(Date.now());
const built = buildContent();
/**
 * The journeys run even after a failed build; the exit code below still reports that failure.
 */
const passed = playJourneys(args);

const log = existsSync(viewLog) ? readFileSync(viewLog, 'utf8').trim().split('\n') : [];
const entries: { opened: string[]; registered: string[] }[] = log.map((line) => JSON.parse(line));
const opened = new Set(entries.flatMap((entry) => entry.opened));
/**
 * One journey that opens a view is enough: if two entries register A and B, and one opens A, only
 * B remains.
 */
const unopened = [...new Set(entries.flatMap((entry) => entry.registered))].filter((id) => !opened.has(id));
const pictures = readdirSync(screensRoot).filter((name) => name.endsWith('.png'));
const unpictured = [...opened].filter((id) => !pictures.includes(`${id}.png`));
/**
 * After a partial run the first list would also name views that belong to journeys not played, so
 * it is left out.
 */
const gaps = [
  ...(whole ? [`Registered views that no journey opens: ${unopened.join(', ') || 'none'}`] : []),
  `Views that open but that no journey looks at: ${unpictured.join(', ') || 'none'}`,
];

writeFileSync(
  join(screensRoot, 'index.html'),
  `<!doctype html><meta charset="utf-8"><title>灯影三国: screens</title>
<style>body{background:#1d1613;color:#f1e3c2;font:14px sans-serif}figure{display:inline-block;margin:8px}img{width:270px}</style>
${gaps.map((line) => `<p>${line}</p>`).join('\n')}
${pictures.map((name) => `<figure><a href="${name}"><img src="${name}" loading="lazy"></a><figcaption>${name}</figcaption></figure>`).join('\n')}`,
);
console.log([`${pictures.length} pictures: ${relative('', join(screensRoot, 'index.html'))}`, ...gaps].join('\n'));
// Gaps are only reported; they don't make the command fail.
process.exitCode = built && passed ? 0 : 1;
