import type { Browser, BrowserContext } from '@playwright/test';
import { JourneyServer } from './JourneyServer';
import { openPage } from './openPage';
import { Tab } from './Tab';

/**
 * What the journeys of one test worker share: the server's address, the files that the browser has fetched, and a page
 * with the game in it.
 */
export class Handover {
  readonly server = new JourneyServer();
  private context: BrowserContext | undefined;
  private device = '';
  private tab: Tab | undefined;

  /** Returns the previous journey's page if the game in it waits at the login screen, otherwise a new page. */
  async openTab(browser: Browser, device: string): Promise<Tab> {
    if (!this.context || device !== this.device) {
      await this.context?.close();
      this.context = await browser.newContext();
      this.device = device;
      this.tab = undefined;
    }
    if (this.tab?.isReusable) await this.tab.reuse();
    else {
      await this.tab?.page.close();
      await this.context.setOffline(false);
      await this.context.clearPermissions();
      await this.context.setStorageState({ cookies: [], origins: [] });
      this.tab = await Tab.open(await openPage(this.context, this.server.address), this.server);
    }
    return this.tab;
  }
}
