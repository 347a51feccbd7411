import type { BrowserContext, Page } from '@playwright/test';

/** Opens a page from the context's first page, which keeps all fetched files for the pages opened from it. */
export async function openPage(context: BrowserContext, address: string): Promise<Page> {
  const [keeper = await context.newPage()] = context.pages();
  // Let the first page show any file of the site: pages share their files only with pages of the same origin.
  if (!keeper.url().startsWith(address)) await keeper.goto(`${address}resource/default.res.json`);
  const opened = keeper.waitForEvent('popup');
  await keeper.evaluate(() => {
    globalThis.keepsFiles = true;
    open();
  });
  return opened;
}
