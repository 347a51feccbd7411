import { test as base, expect, type TestInfo } from '@playwright/test';
import { onReport } from '#engine/report';
import { Handover } from './Handover';
import type { JourneyServer } from './JourneyServer';
import { openPage } from './openPage';
import { Player } from './Player';
import { isLinePatchy, Tab } from './Tab';
import { TerseServer } from './TerseServer';

export type { Player };
export { expect };

interface Options {
  /**
   * Plays against a `TerseServer`, which answers requests and pushes little else. `TERSE=1` sets it for all journeys.
   */
  isTerse: boolean;
  /** The game time that each answer takes, in ms, as on a mobile line. `LATE=700` sets it for all journeys. */
  lateMs: number;
}

interface Fixtures extends Options {
  server: JourneyServer;
  player: Player;
  /** A second player on the same server, in a browser context of its own. */
  rival: Player;
}

async function play(tab: Tab, server: JourneyServer, use: (player: Player) => Promise<void>, info: TestInfo) {
  const player = new Player(tab, server);
  if (isLinePatchy) player.tolerate(/^Could not load resource\/assets/);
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
      const handover = new Handover();
      await use(handover);
      await handover.server.dispose();
    },
    { scope: 'worker' },
  ],

  isTerse: [process.env.TERSE === '1', { option: true }],
  lateMs: [Number(process.env.LATE) || 0, { option: true }],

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

  player: async ({ browser, server, handover, viewport, deviceScaleFactor, hasTouch, lateMs }, use, info) => {
    const device = JSON.stringify([viewport, deviceScaleFactor, hasTouch]);
    const tab = await handover.openTab(browser, device);
    tab.lateMs = lateMs;
    await play(tab, server, use, info);
  },

  rival: async ({ browser, server, lateMs }, use, info) => {
    const context = await browser.newContext();
    const tab = await Tab.open(await openPage(context, server.address), server);
    tab.lateMs = lateMs;
    await play(tab, server, use, info);
    await context.close();
  },

  page: ({ player }, use) => use(player.page),
});
