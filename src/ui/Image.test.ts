/*
 * Checks how long a loaded picture outlives its last showing, when it is requested again, and how
 * a scene sizes it. The tests share one loader, one clock and one fake network, so each uses a
 * file name of its own. Time moves only through the clock, after the network has answered.
 */
import { afterEach, expect, test } from 'vitest';
import { clock, loader, stage } from '#engine';
import { assign } from '#engine/assign';
import { FakeFiles } from '#test/support/FakeFiles';
import { Image } from './Image';
import { Scene } from './theme/Scene';

const MINUTE = 60_000;
const net = new FakeFiles();

/**
 * The file is added first because the image's constructor already starts loading.
 */
async function show(source: string): Promise<Image> {
  net.add({ [source]: 'pixels' });
  const image = stage.addChild(new Image(source));
  await net.answerAll();
  return image;
}

const wait = (ms: number) => clock.advance(ms, 1000);

afterEach(() => stage.removeChildren());

test('a picture stays while it is shown, whoever gives its file back, and goes some minutes later', async () => {
  const image = await show('a/shared.png');
  loader.keep('a/shared.png');
  loader.release('a/shared.png');
  wait(10 * MINUTE);
  expect(image.texture?.isDestroyed).toBe(false);
  // The countdown starts here: the texture is still there after 2 minutes and gone after 4.
  image.removeFromParent();
  wait(2 * MINUTE);
  expect(loader.get('a/shared.png')).toBe(image.texture);
  wait(2 * MINUTE);
  expect([loader.get('a/shared.png'), image.texture?.isDestroyed]).toEqual([undefined, true]);
});

test('a picture that was shown for a moment stays for as long after it', async () => {
  const image = await show('a/brief.png');
  image.removeFromParent();
  wait(2 * MINUTE);
  stage.addChild(image);
  image.removeFromParent();
  // Four minutes after the first removal, but only two after the second, which restarted the
  // countdown.
  wait(2 * MINUTE);
  expect(image.texture?.isDestroyed).toBe(false);
});

test('an image that comes back to the stage after its picture has gone loads it again', async () => {
  const image = await show('a/page.png');
  image.removeFromParent();
  wait(4 * MINUTE);
  stage.addChild(image);
  await net.answerAll();
  expect([image.texture?.isDestroyed, net.asked]).toEqual([false, ['a/page.png', 'a/page.png']]);
});

test('one file is decoded once, asked for by key or by address', async () => {
  loader.addConfig({ groups: {}, resources: [{ name: 'hill_png', type: 'image', url: 'a/hill.png' }] }, '');
  const image = await show('a/hill.png');
  expect([loader.get('hill_png'), net.asked]).toEqual([image.texture, ['a/hill.png']]);
});

test('a scene covers a box of another shape', async () => {
  const { source } = await show('a/valley.png');
  // Covering keeps the picture's 2:1 shape: 300 wide gives 150 high, 50 more than the box. Fitting
  // the height would leave 100 of the width bare.
  const { image } = stage.addChild(assign(new Scene(source), { width: 300, height: 100 }));
  expect([image.width, image.height]).toEqual([300, 150]);
});
