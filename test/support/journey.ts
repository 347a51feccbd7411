import { test as base, expect, type TestInfo } from '@playwright/test';
import { onReport } from '#engine/report';
import { JourneyServer } from './JourneyServer';
import { Player } from './Player';
import { Tab } from './Tab';
import { TerseServer } from './TerseServer';

export type { Player };
export { expect };

interface Options {
  /** The server answers a request and says no more (`TerseServer`). `TERSE=1` asks that of every journey's. */
  isTerse: boolean;
}

interface Fixtures extends Options {
  server: JourneyServer;
  player: Player;
  /** A second player, in a browser of its own, on the same server. */
  rival: Player;
}

/** What one journey hands on to the next: an address, and a page that has loaded the game from it. */
interface Handover {
  readonly server: JourneyServer;
  tab?: Tab;
  /** The kind of screen that the tab has. */
  device?: string;
}

async function play(tab: Tab, server: JourneyServer, use: (player: Player) => Promise<void>, info: TestInfo) {
  const player = new Player(tab, server);
  await use(player);
  if (info.status === 'timedOut') return;
  if (info.status === 'failed') {
    const path = info.outputPath('failure.png');
    await player.screenshot(path).then(() => info.attach('screen', { path }));
  } else if (info.status === 'passed') await player.logOut();
  expect(await player.takeProblems(), 'the standing checks').toEqual([]);
}

export const test = base.extend<Fixtures, { handover: Handover }>({
  handover: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads a fixture's needs from this pattern
    async ({}, use) => {
      const server = new JourneyServer();
      await use({ server });
      await server.dispose();
    },
    { scope: 'worker' },
  ],

  isTerse: [process.env.TERSE === '1', { option: true }],

  server: async ({ handover: { server }, isTerse }, use) => {
    const problems: unknown[] = [];
    const stopListening = onReport((problem) => problems.push(problem));
    server.Game = isTerse ? TerseServer : undefined;
    await server.start();
    await use(server);
    await server.forget();
    stopListening();
    expect(problems, 'what the server reported').toEqual([]);
  },

  player: async ({ browser, server, handover, viewport, deviceScaleFactor, hasTouch }, use, info) => {
    const device = JSON.stringify([viewport, deviceScaleFactor, hasTouch]);
    if (!handover.tab || handover.tab.isLent || handover.device !== device) {
      await handover.tab?.page.context().close();
      handover.tab = await Tab.open(await browser.newPage(), server);
      handover.device = device;
    }
    await handover.tab.begin();
    await play(handover.tab, server, use, info);
  },

  rival: async ({ browser, server }, use, info) => {
    const page = await browser.newPage();
    await play(await Tab.open(page, server), server, use, info);
    await page.close();
  },

  page: ({ player }, use) => use(player.page),
});
