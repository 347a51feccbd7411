import type { Page } from '@playwright/test';

/** The heap after a collection, and how many display objects it holds. */
export async function weigh(page: Page) {
  const browser = await page.context().newCDPSession(page);
  const { result: prototype } = await browser.send('Runtime.evaluate', { expression: 'displayPrototype' });
  const { objects } = await browser.send('Runtime.queryObjects', { prototypeObjectId: prototype.objectId ?? '' });
  const { result } = await browser.send('Runtime.callFunctionOn', {
    objectId: objects.objectId,
    functionDeclaration: 'function () { return this.map((object) => object.constructor.name); }',
    returnByValue: true,
  });
  const classes: string[] = result.value;
  await browser.send('Runtime.releaseObject', { objectId: objects.objectId ?? '' });
  await browser.send('HeapProfiler.collectGarbage');
  const { usedSize } = await browser.send('Runtime.getHeapUsage');
  await browser.detach();
  return { classes, kept: classes.length, megabytes: usedSize / 2 ** 20 };
}

/** The classes that have more objects than before, as "Label +2": where to look for a leak. */
export function grown(before: string[], after: string[]): string[] {
  const count = (classes: string[], name: string) => classes.filter((other) => other === name).length;
  return [...new Set(after)].flatMap((name) => {
    const more = count(after, name) - count(before, name);
    return more > 0 ? `${name} +${more}` : [];
  });
}
