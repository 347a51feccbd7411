import assert from 'node:assert';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { chromium, type Response } from '@playwright/test';
import { VERSION_LIST_ADDRESS } from '#framework/config/versions';
import { startServer } from '#server/startServer';
import { enterGame } from '#test/support/routes';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { launchOptions } from '../scripts/chromium';
import { buildSite, publishedPath, siteRoot } from '../scripts/site';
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
  statSync([`${path}.br`, path].map((name) => join(siteRoot, name)).find(existsSync) ?? path).size;

/** What the published site downloads for a finished login screen, puppets and all. */
async function loginScreen(): Promise<Figure[]> {
  const dataDir = makeTempFolder();
  const server = await startServer({ port: 0, dataDir, staticDir: siteRoot });
  const browser = await chromium.launch(launchOptions());
  try {
    const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
    const responses: Response[] = [];
    page.on('response', (response) => responses.push(response));
    // The screen does not wait for sounds or for the city's fonts. All else that is fetched ahead comes after those fonts.
    const cityFonts = ['sans', 'brush'].map((face) => `/${publishedPath(`assets/font/${face}-game.woff2`)}`);
    await page.route(
      ({ pathname }) => pathname.endsWith('.m4a') || cityFonts.includes(pathname),
      () => {},
    );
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
        atMost: 230,
        unit: 'KB',
      },
      { name: 'Login screen: all downloads', value: sent(responses), atMost: 670, unit: 'KB' },
    ];
  } finally {
    await browser.close();
    await server.close();
    removeTempFolder(dataDir);
  }
}

/** The load state ends by sending this. */
const CREATE_ROLE = 10004;
/** The answer brings the city. */
const ENTER_GAME = 10006;

/** What a new player who enters at once waits for until the city shows, and what else is on the line by then. */
const upToTheCity = () =>
  withPlayer(async (player): Promise<Figure[]> => {
    const fetched = new Set<string>();
    /** What had been asked for when a command was sent. */
    const askedBefore = new Map<number, string[]>();
    player.page.on('request', (request) => fetched.add(new URL(request.url()).pathname));
    player.page.on('websocket', (socket) =>
      socket.on('framesent', ({ payload }) => {
        askedBefore.set(Buffer.from(payload).readUInt16LE(4), [...fetched]);
      }),
    );
    await player.open({ preload: 1 });
    await player.script<typeof import('./downloads.page')>('downloads').fetchNothingAhead();
    await enterGame(player);
    await goToCity(player);
    await player.wait(3000);
    // The journeys' page has the resources of the published one under their plain names, but other scripts.
    const total = (paths: Iterable<string> = []) => {
      const resources = [...paths].filter(
        (path) => path.startsWith('/resource/') && path !== `/${VERSION_LIST_ADDRESS}`,
      );
      assert(resources.length > 0);
      return kilobytes(resources.map((path) => sizeOf(publishedPath(path.slice('/resource/'.length)))));
    };
    const scripts = readdirSync(join(siteRoot, 'js'))
      .filter((name) => name.endsWith('.js') && !name.startsWith('installModes'))
      .map((name) => `js/${name}`);
    const page = kilobytes([...scripts, 'index.html', VERSION_LIST_ADDRESS].map(sizeOf));
    // Nothing waits for a sound, or for the fonts of other texts.
    const awaited = total(askedBefore.get(CREATE_ROLE)?.filter((path) => !/font\/sans-(later|rare)|\.m4a$/.test(path)));
    const asked = total(askedBefore.get(ENTER_GAME));
    return [
      { name: 'Up to the city: all that is waited for', value: page + awaited, atMost: 2500, unit: 'KB' },
      {
        name: 'Up to the city: what else is asked for',
        value: asked - awaited,
        atMost: 280,
        unit: 'KB',
        detail: `${Math.round(total(fetched) - asked)} KB more follow: the modes' tables, other sheets and fonts, sound, effects, the map`,
      },
    ];
  });

const bench: Bench = async () => {
  await buildSite(siteRoot);
  return [...(await loginScreen()), ...(await upToTheCity())];
};

export default bench;
