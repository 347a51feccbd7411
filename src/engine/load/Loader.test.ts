/*
 * Runs the shared loader against fake files, from the configuration through groups, sheets and
 * plain addresses. Tests hand each piece of work to `answered`, then check the returned values,
 * the events and the addresses that were asked for. The loader keeps its configuration and cache
 * from one test to the next, so each test uses file addresses of its own.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { atlas } from '#test/support/animationFiles';
import { FakeFiles } from '#test/support/FakeFiles';
import { inFlight } from '../inFlight';
import { loader } from './Loader';

const net = new FakeFiles();
const init = vi.fn(async () => {});

beforeAll(() => loader.setVersionHook({ init, getVirtualUrl: (address) => `v1/${address}` }));

async function answered<Result>(work: Promise<Result>): Promise<Result> {
  // Awaits both together, because the work can't settle before its downloads do.
  const [result] = await Promise.all([work, net.answerAll()]);
  return result;
}

test('a failed configuration or group can be tried again, and a cached group still completes', async () => {
  await expect(answered(loader.loadConfig('res.json', 'root/'))).rejects.toThrow('404');
  // The root goes before resource addresses only, not before that of the configuration itself.
  net.add({
    'v1/res.json': {
      groups: { base: ['ui_json'], config: ['ui_json', 'hero_json'] },
      resources: [
        { name: 'ui_json', type: 'sheet', url: 'ui/ui.json', subkeys: ['small', 'large'] },
        { name: 'hero_json', type: 'json', url: 'hero.json' },
      ],
    },
    'v1/root/ui/ui.json': atlas,
    'v1/root/ui/atlas.png': 'pixels',
    'v1/root/hero.json': '{ cut off',
  });
  await answered(loader.loadConfig('res.json', 'root/'));
  expect(init).toHaveBeenCalledOnce();

  const events: string[] = [];
  loader.on('groupProgress', (_group, loaded, total) => events.push(`${loaded}/${total}`));
  loader.on('groupComplete', (group) => events.push(`${group} complete`));
  loader.on('groupError', (_group, keys) => events.push(`${keys} failed`));
  // The merged group holds each key once, so its total is 2, although `ui_json` is in both.
  loader.createGroup('all', ['base', 'config']);
  expect(await answered(loader.loadGroup('all'))).toBe(false);
  expect(net.takeReports()).toEqual(['Could not load root/hero.json']);

  net.add({ 'v1/root/hero.json': { id: 1 } });
  net.asked = [];
  // The first pass fetches only the missing file. The second finds both in the cache, and still
  // raises every event.
  for (const _ of ['retry', 'cached']) expect(await answered(loader.loadGroup('all'))).toBe(true);
  expect(events).toEqual(['1/2', 'hero_json failed', '1/2', '2/2', 'all complete', '1/2', '2/2', 'all complete']);
  expect(net.asked).toEqual(['v1/root/hero.json']);
  expect([loader.get('hero_json'), inFlight()]).toEqual([{ id: 1 }, 0]);
});

test('a sub-key loads its sheet, and goes with it', async () => {
  loader.addConfig(
    { groups: {}, resources: [{ name: 'bag_json', type: 'sheet', url: 'bag.json', subkeys: ['cell'] }] },
    '',
  );
  net.add({ 'v1/bag.json': { ...atlas, frames: { cell: atlas.frames.large } }, 'v1/atlas.png': 'pixels' });
  // `cell` has no entry of its own, so the loader looks up its sheet and fetches `bag_json`.
  await answered(loader.load('cell'));
  const cell = loader.getTexture('cell')!;
  expect([cell.width, loader.get('bag_json.cell')]).toEqual([20, cell]);
  // The sheet belongs to no group and nobody keeps it, so `destroy` frees it at once.
  loader.destroy('bag_json');
  expect([cell.isDestroyed, loader.get('cell')]).toEqual([true, undefined]);
});

test('loads of one address share a download, kept under the address as asked', async () => {
  net.add({ 'v1/a.png': 'pixels' });
  // Both calls start before either ends, so the second gets the promise of the first.
  const [first, second] = await answered(Promise.all([1, 2].map(() => loader.loadUrl('a.png', 'image'))));
  expect(first?.width).toBe(100);
  expect(second).toBe(first);
  expect(loader.get('a.png')).toBe(first);
  expect(net.asked).toEqual(['v1/a.png']);
});
