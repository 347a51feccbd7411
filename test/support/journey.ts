import { test as base, expect, type Page, type TestInfo } from '@playwright/test';
import { onReport } from '#engine/report';
import { JourneyServer } from './JourneyServer';
import { Player } from './Player';

export type { Player };
export { expect };

interface Fixtures {
  server: JourneyServer;
  player: Player;
  /** A second player, in a browser of its own, on the same server. */
  rival: Player;
}

async function play(page: Page, server: JourneyServer, use: (player: Player) => Promise<void>, info: TestInfo) {
  const player = await new Player(page, server).prepare();
  await use(player);
  if (info.status === 'timedOut') return;
  if (info.status === 'failed') {
    const path = info.outputPath('failure.png');
    await player.screenshot(path).then(() => info.attach('screen', { path }));
  } else if (info.status === 'passed') await player.logOut();
  expect(await player.takeProblems(), 'the standing checks').toEqual([]);
}

export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads a fixture's needs from this pattern
  server: async ({}, use) => {
    const problems: unknown[] = [];
    const stopListening = onReport((problem) => problems.push(problem));
    const server = new JourneyServer();
    await server.start();
    await use(server);
    await server.dispose();
    stopListening();
    expect(problems, 'what the server reported').toEqual([]);
  },

  player: ({ page, server }, use, info) => play(page, server, use, info),

  rival: async ({ browser, server, viewport }, use, info) => {
    const page = await browser.newPage({ viewport });
    await play(page, server, use, info);
    await page.close();
  },
});
