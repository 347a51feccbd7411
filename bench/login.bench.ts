/*
 * Builds the site, serves it locally and opens it in a new browser, then adds up the sizes of all
 * responses until no more arrive. Scripts count at their gzipped size, other files at the size
 * that their headers state.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium, type Response } from '@playwright/test';
import { startServer } from '#server/startServer';
import { launchOptions } from '../scripts/chromium';
import { buildSite, distRoot } from '../scripts/site';
import type { Bench } from './measure';

const isScript = (response: Response) => response.url().endsWith('.js');

/**
 * The address does not tell a puppet's file from other JSON, so its text decides. Other responses
 * are not read.
 */
const isDuel = async (response: Response) =>
  response.url().endsWith('.json') && (await response.text()).includes('armatureName');

async function kilobytes(responses: Response[]): Promise<number> {
  let bytes = 0;
  for (const response of responses) {
    // Without a `content-length` header the sum becomes NaN, which misses the limit instead of
    // passing as a small size.
    bytes += isScript(response) ? gzipSync(await response.body()).length : Number(response.headers()['content-length']);
  }
  return bytes / 1024;
}

/** What the published site downloads for a finished login screen, puppets and all. */
const bench: Bench = async () => {
  await buildSite();
  const dataDir = mkdtempSync(join(tmpdir(), 'lantern-'));
  const server = await startServer({ port: 0, dataDir, staticDir: distRoot });
  const browser = await chromium.launch(launchOptions());
  try {
    const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
    const responses: Response[] = [];
    page.on('response', (response) => responses.push(response));
    // The features and the music come in the background; the screen does not wait for them.
    await page.route(/installFeatures|\.m4a$/, () => {});
    // Waiting starts before the page is opened, so the response cannot slip by unnoticed.
    const puppets = page.waitForResponse(isDuel, { timeout: 60_000 });
    await page.goto(`http://127.0.0.1:${server.port}/`);
    await puppets;
    // Ends once five seconds pass without a new response. With 12 responses, `count` becomes 12;
    // if there are 15 after the pause, it waits again, and if there are still 12, it stops.
    for (let count = 0; count < responses.length; await page.waitForTimeout(5000)) count = responses.length;
    return [
      {
        name: 'Login screen: gzipped script',
        value: await kilobytes(responses.filter(isScript)),
        atMost: 260,
        unit: 'KB',
      },
      { name: 'Login screen: all downloads', value: await kilobytes(responses), atMost: 1024, unit: 'KB' },
    ];
  } finally {
    // Runs even if the puppets time out. The folder goes last, when the server that uses it has
    // closed.
    await browser.close();
    await server.close();
    rmSync(dataDir, { recursive: true, force: true });
  }
};

export default bench;
