import assert from 'node:assert';
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Response } from '@playwright/test';
import { resourceRoot } from '#content/build/paths';
import type { ResourceConfig } from '#engine/formats';
import { startServer } from '#server/startServer';
import { launchOptions } from '../scripts/chromium';
import { buildSite, distRoot, publishedPath, versionListPath } from '../scripts/site';
import type { Bench, Figure } from './measure';
import { goToCity } from './scenes';
import { withPlayer } from './withPlayer';

const isScript = (response: Response) => response.url().endsWith('.js');

const isDuel = async (response: Response) =>
  response.url().endsWith('.json') && (await response.text()).includes('armatureName');

const kilobytes = (sizes: number[]) => sizes.reduce((sum, size) => sum + size, 0) / 1024;

const sent = (responses: Response[]) => kilobytes(responses.map((each) => Number(each.headers()['content-length'])));

/** As the server sends it. */
const sizeOf = (path: string) =>
  statSync([`${path}.br`, path].map((name) => join(distRoot, name)).find(existsSync) ?? path).size;

/** What the published site downloads for a finished login screen, puppets and all. */
async function loginScreen(): Promise<Figure[]> {
  const dataDir = mkdtempSync(join(tmpdir(), 'lantern-'));
  const server = await startServer({ port: 0, dataDir, staticDir: distRoot });
  const browser = await chromium.launch(launchOptions());
  try {
    const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
    const responses: Response[] = [];
    page.on('response', (response) => responses.push(response));
    // The screen does not wait for the music, or for the features, behind which all else that is fetched ahead stands.
    await page.route(/installFeatures|\.m4a$/, () => {});
    const puppets = page.waitForResponse(isDuel, { timeout: 60_000 });
    await page.goto(`http://127.0.0.1:${server.port}/`);
    await puppets;
    for (let count = 0; count < responses.length; await page.waitForTimeout(5000)) count = responses.length;
    // What the page asks for ahead must be what its scripts then ask for.
    assert.equal(new Set(responses.map((response) => response.url())).size, responses.length);
    return [
      {
        name: 'Login screen: compressed script',
        value: sent(responses.filter(isScript)),
        atMost: 260,
        unit: 'KB',
      },
      { name: 'Login screen: all downloads', value: sent(responses), atMost: 1020, unit: 'KB' },
    ];
  } finally {
    await browser.close();
    await server.close();
    rmSync(dataDir, { recursive: true, force: true });
  }
}

/** The load state ends by sending this. */
const CREATE_ROLE = 10004;

/** What a new player waits for until the city shows. */
const upToTheCity = () =>
  withPlayer(async (player): Promise<Figure> => {
    const fetched = new Set<string>();
    player.page.on('request', (request) => fetched.add(new URL(request.url()).pathname));
    let isLoaded = (_path: string) => false;
    player.page.on('websocket', (socket) =>
      socket.on('framesent', ({ payload }) => {
        if (Buffer.from(payload).readUInt16LE(4) !== CREATE_ROLE) return;
        const soFar = new Set(fetched);
        isLoaded = (path) => soFar.has(path);
      }),
    );
    // The modes and the fonts of other texts are fetched behind the login screen if there is time. Nothing waits for them.
    const { groups, resources: listed }: ResourceConfig = JSON.parse(
      readFileSync(join(resourceRoot, 'default.res.json'), 'utf8'),
    );
    const modeTables = listed.filter(({ name }) => groups.modes?.includes(name)).map(({ url }) => `/resource/${url}`);
    await player.enter({ config: { preload: 1 } });
    await goToCity(player);
    await player.wait(3000);
    // The journeys' page has the resources of the published one under their plain names, but other scripts.
    const resources = [...fetched].filter((path) => path.startsWith('/resource/') && path !== `/${versionListPath}`);
    assert(resources.some(isLoaded));
    const isAwaited = (path: string) =>
      isLoaded(path) && !modeTables.includes(path) && !/font\/(sans-(later|rare)|brush-titles)|\.m4a$/.test(path);
    const total = (paths: string[]) =>
      kilobytes(paths.map((path) => sizeOf(publishedPath(path.slice('/resource/'.length)))));
    const scripts = readdirSync(join(distRoot, 'js'))
      .filter((name) => name.endsWith('.js') && !name.startsWith('installModes'))
      .map((name) => `js/${name}`);
    const awaited = total(resources.filter(isAwaited));
    return {
      name: 'Up to the city: all that is waited for',
      value: awaited + kilobytes([...scripts, 'index.html', versionListPath].map(sizeOf)),
      atMost: 3490,
      unit: 'KB',
      detail: `${Math.round(total(resources) - awaited)} KB more follow: the modes' tables, other sheets and fonts, sound, effects, the map`,
    };
  });

const bench: Bench = async () => {
  await buildSite();
  return [...(await loginScreen()), await upToTheCity()];
};

export default bench;
