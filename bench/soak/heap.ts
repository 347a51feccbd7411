import type { CDPSession, Page } from '@playwright/test';
import type { Figure } from '../measure';

interface HeapSnapshot {
  /**
   * The fields of all nodes in a row, in the order of `node_fields`. The first field is the number of the node's type.
   */
  nodes: number[];
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } };
}

/** Types that are not the game's data: the browser's compiled code, which grows for hours, and its own objects. */
const NOT_THE_GAMES = ['code', 'native'];

/** The size of the game's data after a garbage collection. */
async function dataSize(browser: CDPSession): Promise<number> {
  const chunks: string[] = [];
  browser.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await browser.send('HeapProfiler.takeHeapSnapshot');
  const { nodes, snapshot }: HeapSnapshot = JSON.parse(chunks.join(''));
  const { node_fields: fields, node_types: types } = snapshot.meta;
  const counts = types[0].map((type) => !NOT_THE_GAMES.includes(type));
  const size = fields.indexOf('self_size');
  let sum = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (counts[nodes[node] ?? 0]) sum += nodes[node + size] ?? 0;
  }
  return sum;
}

/** The heap's size after a garbage collection, and the display objects in it. */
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
  const megabytes = (await dataSize(browser)) / 2 ** 20;
  await browser.detach();
  return { classes, kept: classes.length, megabytes };
}

/** The classes that have more objects than before, as "Label +2". They show where to look for a leak. */
export function grown(before: string[], after: string[]): string[] {
  const count = (classes: string[], name: string) => classes.filter((other) => other === name).length;
  return [...new Set(after)].flatMap((name) => {
    const more = count(after, name) - count(before, name);
    return more > 0 ? `${name} +${more}` : [];
  });
}

export const heapGrowth = (before: { megabytes: number }, after: { megabytes: number }): Figure => ({
  name: 'growth of the collected heap',
  value: after.megabytes - before.megabytes,
  atMost: 0.5,
  unit: 'MB',
});
