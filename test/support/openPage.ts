import type { BrowserContext, Page } from '@playwright/test';

/** Opens a page from the context's first one, which keeps for it what the pages before it have fetched. */
export async function openPage(context: BrowserContext, address: string): Promise<Page> {
  const [keeper = await context.newPage()] = context.pages();
  // Any file of the site will do: pages share what they have only with their own kind.
  if (!keeper.url().startsWith(address)) await keeper.goto(`${address}resource/default.res.json`);
  const opened = keeper.waitForEvent('popup');
  await keeper.evaluate(() => {
    globalThis.keepsFiles = true;
    open();
  });
  return opened;
}
