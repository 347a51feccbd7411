/**
 * Plays the journeys on fresh content. Arguments go to the test runner: a file's name, or `-g` and words of a title.
 */
import { ensureChromium } from './chromium';
import { buildContent, playJourneys } from './run';

await ensureChromium();
const built = buildContent();
process.exitCode = playJourneys(process.argv.slice(2)) && built ? 0 : 1;
