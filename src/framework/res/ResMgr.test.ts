/*
 * Drives the resource manager against a simulated net: a test names the files that exist, requests
 * them, lets the net answer and steps the clock by hand. The first half covers remote files, with
 * their queues, use counts, sweeps and retries; the second covers the files that views own
 * together. Most tests share one manager, so they give back what they took, and leftover uses
 * would show up in later counts.
 */
import { describe, expect, test, vi } from 'vitest';
import { clock, loader, RETRY_MS, type Texture } from '#engine';
import { Ticker } from '#engine/time/Ticker';
import { atlas } from '#test/support/animationFiles';
import { useRemoteFiles } from '#test/support/remoteFiles';
import { GameConfig } from '../config/GameConfig';
import { loadTexture } from './loadTexture';
import { EResHttpType as Channel, EResHttpItemType as Item } from './NResMgrConst';
import { ResMgr } from './ResMgr';
import { SpriteNode } from './SpriteNode';

const { net, loadAll } = useRemoteFiles();
const res = ResMgr.gInst();

/** Requests an image that exists. Returns the callback, which records its answers and also serves as the requester. */
function ask(path: string, channel = Channel.icon, item = Item.icon) {
  // A new function for each call makes each request distinct. A pending request is recognised by
  // its path and requester, so two calls for one path count as two.
  const requester = vi.fn();
  net.add({ [path]: 'pixels' });
  res.loadGameRemoteRes(path, channel, item, requester, requester);
  return requester;
}

/**
 * Without a callback nothing is delivered, so the file loads but gets no use.
 */
function preload(name: string, channel: Channel, item: Item): void {
  net.add({ [`${name}.png`]: 'pixels' });
  res.loadGameRemoteRes(`${name}.png`, channel, item, {});
}

/**
 * Starts one download on each channel, so that none is idle and later requests have to queue.
 */
function fillChannels(): void {
  for (const channel of [Channel.map, Channel.model, Channel.effect, Channel.icon]) {
    preload(`busy${channel}`, channel, Item.tile);
  }
}

test('files are fetched below the resource root, and answered with the path as asked', async () => {
  const rooted = new ResMgr();
  vi.spyOn(GameConfig.gInst(), 'getResRoot').mockReturnValueOnce('resource/');
  // For this one call the clock's own method doesn't run, so the extra manager doesn't add its
  // tick to the shared clock.
  vi.spyOn(clock, 'addTick').mockImplementationOnce((tick, owner) => new Ticker(tick, owner));
  rooted.initMgr();
  // A full address is left as it is, without the resource root in front.
  expect(rooted.getResAbsolutePath('https://example.com/a.png')).toBe('https://example.com/a.png');
  net.add({ 'resource/assets/icon/item/1.png': 'pixels' });
  const callback = vi.fn();
  rooted.loadRemoteIcon('item/1.png', callback, callback);
  await net.answerAll();
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ width: 100 }), 'assets/icon/item/1.png');
  rooted.removeIcon('item/1.png', callback);
  rooted.clearOneRemoteRes('assets/icon/item/1.png');
});

describe('remote files', () => {
  // On the map channel a mini map goes before everything, even an earlier mini map: tile, mini,
  // mini leave as 2, 1, 0. On the other channels equal ranks keep their order. The model channel
  // favours bones only, so its mini map waits behind the mc that came first: 1, 3, 0, 2.
  test.each([
    [Channel.map, [Item.tile, Item.mini, Item.mini], [2, 1, 0]],
    [Channel.model, [Item.mc, Item.bones, Item.mini, Item.bones], [1, 3, 0, 2]],
    [Channel.effect, [Item.mapEft, Item.uiEft, Item.roundFightEft, Item.uiEft], [2, 1, 3, 0]],
    [Channel.icon, [Item.icon, Item.sound, Item.icon, Item.sound], [1, 3, 0, 2]],
  ])('wait on channel %i in the order of their item types', async (channel, items, order) => {
    fillChannels();
    for (const [index, item] of items.entries()) preload(`${index}`, channel, item);
    expect(net.asked).toHaveLength(4);
    // Once the four downloads end, other channels may carry this queue too. They take its head, so
    // the files are still asked for in the order of the queue.
    await loadAll();
    expect(net.asked.slice(4)).toEqual(order.map((index) => `${index}.png`));
  });

  test('borrow an idle channel, but never that of the icons', async () => {
    // The first tile takes the map channel, the next two borrow the effect and model channels. The
    // fourth waits, although the icon channel is idle.
    for (const index of [0, 1, 2, 3]) preload(`tile${index}`, Channel.map, Item.tile);
    clock.step();
    expect(net.asked).toEqual(['tile0.png', 'tile1.png', 'tile2.png']);
    await net.answer('tile1.png');
    // The answer has freed a borrowed channel, and the tick lends it to the waiting tile.
    clock.step();
    expect(net.asked.at(-1)).toBe('tile3.png');
  });

  test('count a use for each delivery, and are swept once nobody uses them', async () => {
    const first = ask('a.png');
    const second = ask('a.png');
    // The same requester is still waiting for this path, so this call is dropped and adds no use.
    res.loadGameRemoteRes('a.png', Channel.icon, Item.icon, first, first);
    await loadAll();
    // The file is there by now, so the callback runs at once and nothing more is downloaded.
    const third = ask('a.png');
    for (const each of [first, second, third])
      expect(each).toHaveBeenCalledExactlyOnceWith(loader.get('a.png'), 'a.png');
    expect([res.usage().remote.get('a.png'), net.asked]).toEqual([3, ['a.png']]);
    // Asking for immediate destruction has no effect here, because the third use remains.
    for (const each of [first, second]) res.removeGameRemoteRes('a.png', each, true);
    // A sweep runs and spares the file that is in use. It also sets the next sweep 240,000 ms
    // ahead, so the steps of 239,999 and 1 below end exactly there.
    clock.step(240_000);
    res.removeGameRemoteRes('a.png', third);
    clock.step(239_999);
    expect(res.isRemoteResExist('a.png')).toBe(true);
    clock.step(1);
    expect([res.isRemoteResExist('a.png'), loader.get('a.png')]).toEqual([false, undefined]);
  });

  test('are not delivered after a cancel or a forced clear', async () => {
    const loading = ask('loading.png');
    // 'loading.png' already holds the icon channel. The other three channels are filled, so the
    // next icon requests wait in the queue.
    fillChannels();
    const waiting = ask('waiting.png');
    const cleared = ask('cleared.png');
    res.removeGameRemoteRes('loading.png', loading);
    res.removeGameRemoteRes('waiting.png', waiting);
    res.forceClearRemoteRes('cleared.png', Channel.icon);
    await loadAll();
    for (const each of [loading, waiting, cleared]) expect(each).not.toHaveBeenCalled();
    // A cancelled download still runs to its end and the file is kept with 0 uses. A request
    // cancelled in the queue is never sent.
    expect(['loading.png', 'waiting.png'].map((path) => res.isRemoteResExist(path))).toEqual([true, false]);
  });

  test('load again when the first receiver of a shared download destroys the file', async () => {
    // The net hasn't answered yet, so the callback can still be given its behaviour here. It
    // returns its use at once, which brings the count from 1 to 0 and destroys the file before the
    // second request is served.
    const first = ask('a.png').mockImplementation(() => res.removeGameRemoteRes('a.png', first, true));
    const second = ask('a.png');
    await loadAll();
    // The second request finds the file gone and downloads it again, so it gets a live texture and
    // not the destroyed one.
    expect((second.mock.lastCall![0] as Texture).isDestroyed).toBe(false);
    res.removeGameRemoteRes('a.png', second);
  });

  test.each(['missing.png', 'song.mp3'])('answer %s with nothing', async (path) => {
    const callback = vi.fn();
    res.loadGameRemoteRes(path, Channel.icon, Item.icon, {}, callback);
    // Neither request is repeated: the receiver hears of the failure once, and there is one
    // report.
    await loadAll();
    expect(callback).toHaveBeenCalledExactlyOnceWith(undefined, path);
    expect(net.takeReports()).toEqual([expect.stringContaining(path)]);
  });

  test('on the screen are asked for again when they fail, until they come or are given back', async () => {
    const shown = vi.fn();
    const left = vi.fn();
    for (const each of [shown, left]) res.showRemoteRes('late.png', Channel.map, Item.tile, each, each);
    await loadAll();
    expect(net.takeReports()).not.toEqual([]);
    // The failed request is resting until its retry. Giving the file back cancels that timer, so
    // this receiver is never called.
    res.removeGameRemoteRes('late.png', left);
    net.add({ 'late.png': 'pixels' });
    // The file exists from now on, and the retry for the remaining receiver finds it. Its delivery
    // is the one use counted below.
    clock.step(RETRY_MS);
    await loadAll();
    expect([shown, left].map((each) => each.mock.calls.length)).toEqual([1, 0]);
    expect(res.usage().remote.get('late.png')).toBe(1);
    res.removeGameRemoteRes('late.png', shown);
  });

  test.each([
    ['awaited', 'tile.png', true, 'tile.png'],
    ['no longer awaited', 'other.png', true, ''],
    ['late for a layer that was reset', 'tile.png', false, ''],
  ])('a map tile that is %s keeps its use only when shown', async (_case, awaited, listed, shown) => {
    const sprite = new SpriteNode();
    // The test image is 100 wide, and a factor of 1.5 ends as an anchor of 100, not 150.
    sprite.setAnthor(1.5, 0);
    sprite.preTextureName = awaited;
    // The list is empty in the case of the reset layer, so the sprite awaits the right name but
    // its tile is no longer listed.
    const tiles = new Map(listed ? [['tile.png', false]] : []);
    ask('tile.png', Channel.map, Item.tile).mockImplementation((texture, path) =>
      loadTexture(sprite, tiles, texture, path),
    );
    await loadAll();
    // Usage lists only files with at least one use. A size of 0 therefore means that the use
    // counted at delivery was given back when the tile wasn't shown.
    expect([sprite.textureName, sprite.anchorX, res.usage().remote.size]).toEqual(shown ? [shown, 100, 1] : ['', 0, 0]);
    res.removeGameRemoteRes('tile.png', sprite);
  });
});

describe('view files', () => {
  const MOST_TRIES = 4;
  const sheets = ['bag', 'common'].map((name) => ({
    name: `${name}_json`,
    type: 'sheet' as const,
    url: `${name}.json`,
  }));
  // Only the common sheet belongs to a start-up group, which matters for the test where it
  // outlives its view.
  loader.addConfig({ groups: { base: ['common_json'] }, resources: sheets }, '');

  // Opens a view and plays the net's part until the callback has answered. The first answer is one
  // try, and the loop adds at most three more, each after 2000 ms, which makes four. Returns
  // whether the view got its files.
  async function open(viewId: string, paths: string[]): Promise<boolean> {
    net.add({ 'bag.json': atlas, 'common.json': atlas, 'atlas.png': 'pixels', 'assets/ui/bg.jpg': 'pixels' });
    const callback = vi.fn();
    res.loadUiUrlRes(viewId, paths, callback);
    await net.answerAll();
    for (let tries = 1; tries < MOST_TRIES && callback.mock.calls.length === 0; tries++) {
      clock.step(2000);
      await net.answerAll();
    }
    expect(callback).toHaveBeenCalledOnce();
    return callback.mock.lastCall![0];
  }

  test('are shared, kept through the delay, and destroyed after the last view', async () => {
    expect(await Promise.all([open('a', ['bag.json', 'bg.jpg']), open('b', ['bag.json'])])).toEqual([true, true]);
    res.destroyUiViewRes('a', 180_000);
    clock.step(60_000);
    const reopened = vi.fn();
    // Reopening within the delay is answered at once, without a new download, and the planned
    // destruction is dropped.
    res.loadUiUrlRes('a', ['bag.json', 'bg.jpg'], reopened);
    expect(reopened).toHaveBeenCalledWith(true, 'a');
    // The delay starts anew here. Had the first one gone on, the files would be gone 120,000 ms
    // from now, before the check at 179,999.
    res.destroyUiViewRes('a', 180_000);
    res.destroyUiViewRes('b');
    clock.step(179_999);
    expect([res.getData('bag_json'), res.getUIDefaultRes('bg.jpg')]).not.toContain(undefined);
    clock.step(1);
    expect([res.getData('bag_json'), res.getUIDefaultRes('bg.jpg')]).toEqual([undefined, undefined]);
    // The three downloads are the bag sheet, its picture and the background; sharing and reopening
    // added none.
    expect([net.asked.length, clock.owners().ticks.length]).toEqual([3, 1]);
  });

  test('of a view that is still loading are asked for once, and not yet its own', async () => {
    const owners = () => [...res.usage().views.keys()];
    const second = vi.fn();
    await open('b', ['bag.json']);
    // Not awaited, so the view is still loading when the next line asks for it again.
    const first = open('a', ['bag.json', 'bg.jpg']);
    res.loadUiUrlRes('a', ['bag.json', 'bg.jpg'], second);
    expect(owners()).toEqual(['b']);
    await first;
    // The view became an owner when its files had arrived. The second callback is never called.
    expect([owners(), second.mock.calls]).toEqual([['b', 'a'], []]);
    res.destroyUiViewRes('a');
    res.destroyUiViewRes('b');
  });

  // A missing file is tried four times, with a report for each try. The other path is given up
  // after the first.
  test.each([
    ['missing.png', MOST_TRIES],
    ['film.avi', 1],
  ])('are all handed back when %s has failed in %i tries', async (path, tries) => {
    expect(await open('a', ['bag.json', path])).toBe(false);
    // The bag sheet did arrive, but it is destroyed too, because the view as a whole failed.
    expect([res.getData('bag_json'), net.takeReports().length]).toEqual([undefined, tries]);
  });

  test('that came with a start-up group outlive the view', async () => {
    // The group and the view ask for the same sheet, and the group's hold on it remains when the
    // view goes.
    await Promise.all([loader.loadGroup('base'), open('a', ['common.json'])]);
    res.destroyUiViewRes('a');
    expect(res.getData('common_json')).toBeDefined();
    net.asked = [];
  });

  test('and unused remote ones go early when pictures take too much room, the longest unused first', async () => {
    // Each picture takes 90 MB when decoded, so the loader has room for only three of them.
    const decode = vi.spyOn(globalThis, 'createImageBitmap');
    // 9000 by 2500 pixels at 4 bytes each make 90,000,000 bytes.
    decode.mockResolvedValue({ width: 9000, height: 2500, close() {} });
    net.add(Object.fromEntries('abcd'.split('').map((name) => [`assets/ui/${name}.jpg`, 'pixels'])));
    const isThere = () => ['a', 'b', 'c', 'd'].filter((name) => res.getUIDefaultRes(`${name}.jpg`)).join('');

    await open('first', ['a.jpg', 'b.jpg']);
    res.destroyUiViewRes('first', 180_000);
    clock.step(1000);
    const icon = ask('icon.png');
    await loadAll();
    // The icon falls out of use 1000 ms after 'a', which makes 'a' the longest unused.
    res.removeGameRemoteRes('icon.png', icon);
    // This takes 'b' into use again within its delay. With 'a', 'c' and the icon there are now
    // four pictures, one too many.
    await open('second', ['b.jpg', 'c.jpg']);
    clock.step(10_000);
    // The excess is tolerated for a while: nothing has gone after 10 seconds, but 'a' has after
    // 20.
    expect([isThere(), res.isRemoteResExist('icon.png')]).toEqual(['abc', true]);
    clock.step(10_000);
    expect([isThere(), res.isRemoteResExist('icon.png')]).toEqual(['bc', true]);

    await open('third', ['d.jpg']);
    res.destroyUiViewRes('third', 180_000);
    clock.step(5000);
    // Reopened within its delay, 'd' is in use again. Since 'b' and 'c' are too, the icon is the
    // one picture that can go.
    await open('third', ['d.jpg']);
    expect([isThere(), res.isRemoteResExist('icon.png')]).toEqual(['bcd', false]);
    for (const view of ['second', 'third']) res.destroyUiViewRes(view);
    decode.mockRestore();
  });
});
