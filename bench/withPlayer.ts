import { chromium } from '@playwright/test';
import { JourneyServer } from '#test/support/JourneyServer';
import { Player } from '#test/support/Player';
import { Tab } from '#test/support/Tab';
import buildTestSite from '#test/support/testSite';
import { launchOptions } from '../scripts/chromium';

let site: Promise<void> | undefined;

/** Runs `work` with a player as in the journeys, who has a browser and a server of their own. */
export async function withPlayer<Result>(
  work: (player: Player, server: JourneyServer) => Promise<Result>,
  server = new JourneyServer(),
): Promise<Result> {
  site ??= buildTestSite();
  await site;
  await server.start();
  const browser = await chromium.launch(launchOptions());
  try {
    const page = await browser.newPage({ viewport: { width: 720, height: 1280 } });
    return await work(new Player(await Tab.open(page, server), server), server);
  } finally {
    await browser.close();
    await server.dispose();
  }
}
