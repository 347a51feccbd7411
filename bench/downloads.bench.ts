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

/** The size of a file as the server sends it, which is compressed if there is a compressed copy. */
const sizeOf = (path: string) =>
  statSync([`${path}.br`, path].map((name) => join(siteRoot, name)).find(existsSync) ?? path).size;

/** Measures what the published site sends until the login screen is complete, including its puppets. */
async function loginScreen(): Promise<Figure[]> {
  const dataDir = makeTempFolder();
  const server = await startServer({ port: 0, dataDir, staticDir: siteRoot });
  const browser = await chromium.launch(launchOptions());
  try {
    const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
    const responses: Response[] = [];
    page.on('response', (response) => responses.push(response));
    // Never answer requests for sounds and the city's fonts: the login screen doesn't wait for them. While these fonts
    // are missing, the page loads nothing else in advance.
    const cityFonts = ['sans', 'brush'].map((face) => `/${publishedPath(`assets/font/${face}-game.woff2`)}`);
    await page.route(
      ({ pathname }) => pathname.endsWith('.m4a') || cityFonts.includes(pathname),
      () => {},
    );
    const puppets = page.waitForResponse(isDuel, { timeout: 60_000 });
    await page.goto(`http://127.0.0.1:${server.port}/`);
    await puppets;
    for (let count = 0; count < responses.length; await page.waitForTimeout(5000)) count = responses.length;
    // No file may be downloaded twice. The page requests the version list and the resource list early, so the scripts
    // must use these replies.
    assert.equal(new Set(responses.map((response) => response.url())).size, responses.length);
    return [
      {
        name: 'Login screen: compressed script',
        value: sent(responses.filter(isScript)),
        atMost: 230,
        unit: 'KB',
      },
      { name: 'Login screen: all downloads', value: sent(responses), atMost: 600, unit: 'KB' },
    ];
  } finally {
    await browser.close();
    await server.close();
    removeTempFolder(dataDir);
  }
}

/**
 * The command that creates a new player's role. The client sends it when its loading state (`EStateGroup.load`) ends.
 */
const CREATE_ROLE = 10004;
/** The command whose reply brings the player into the city. */
const ENTER_GAME = 10006;

/**
 * Measures how much a new player who enters at once has to download before the city appears, and what else has begun to
 * load by then.
 */
const upToTheCity = () =>
  withPlayer(async (player): Promise<Figure[]> => {
    const fetched = new Set<string>();
    /** For each command, the paths that the page had requested before it sent the command. */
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
    // The page that journeys use loads the same resources as the published one, but under their plain names, and its
    // scripts differ. So count only the resources, at their published size.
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
    // Players do not have to wait for sounds, or for the fonts of texts that come later.
    const awaited = total(askedBefore.get(CREATE_ROLE)?.filter((path) => !/font\/sans-(later|rare)|\.m4a$/.test(path)));
    const asked = total(askedBefore.get(ENTER_GAME));
    return [
      { name: 'Up to the city: all that is waited for', value: page + awaited, atMost: 2230, unit: 'KB' },
      {
        name: 'Up to the city: what else is asked for',
        value: asked - awaited,
        atMost: 270,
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
