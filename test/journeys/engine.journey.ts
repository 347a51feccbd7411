import { createCanvas, loadImage } from '@napi-rs/canvas';
import { expect, test } from '#test/support/journey';

const SAMPLES: [what: string, x: number, y: number, color: string][] = [
  ['the border of a nine-slice', 292, 50, 'ff0000'],
  ['its centre, right behind the border', 14, 50, '00ff00'],
  ['green turned grey', 40, 140, '999999'],
  ['green added to blue', 140, 140, '00ffff'],
  ['inside a sector mask', 70, 270, 'ffffff'],
  ['outside it, within its box', 95, 295, '0000ff'],
  ['inside a clip', 48, 350, 'ffffff'],
  ['outside it', 52, 350, '0000ff'],
  ['an erased hole', 50, 430, '0000ff'],
  ['the veil round it', 50, 480, 'ffffff'],
  ['the first of many large images', 15, 550, '640000'],
  ['the last', 585, 550, '770000'],
  ['the line under a text', 50, 766, 'ff0000'],
  ['under the same text in a new colour', 410, 766, '00ff00'],
];

test.use({ viewport: { width: 360, height: 640 }, deviceScaleFactor: 2, hasTouch: true });

test('a phone draws every kind of picture, outlives a lost context, and takes taps and Chinese input', async ({
  player,
}) => {
  await player.open();
  await player.shows('loginUi');
  const { page } = player;
  const scene = player.script<typeof import('./engine.page')>('engine');
  const tap = (x: number, y: number) => page.touchscreen.tap(x / 2, y / 2);
  await scene.showSamples();

  const picture = await player.screenshot();
  const context = createCanvas(720, 1280).getContext('2d');
  context.drawImage(await loadImage(picture), 0, 0);
  for (const [what, x, y, color] of SAMPLES) {
    expect(Buffer.from(context.getImageData(x, y, 1, 1).data).toString('hex', 0, 3), what).toBe(color);
  }
  expect(await scene.drawsAgainUnchanged()).toBe(false);

  await scene.loseContext();
  await scene.restoreContext();
  expect((await player.screenshot()).equals(picture), 'the same picture on the new context').toBe(true);

  await tap(50, 430);
  await tap(50, 480);
  await tap(100, 1130);
  expect(await scene.takeHeard()).toEqual(['ground', 'veil', 'field']);

  const inputMethod = await page.context().newCDPSession(page);
  await inputMethod.send('Input.imeSetComposition', { text: 'zhugekongming', selectionStart: 13, selectionEnd: 13 });
  await inputMethod.send('Input.insertText', { text: '诸葛孔明' });
  await page.setViewportSize({ width: 360, height: 340 });
  await player.wait(16);
  await expect(page.locator('input'), 'above the keyboard').toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Enter');
  expect(await scene.takeHeard()).toEqual(['诸葛孔', 'closed']);
});

test('what a full screen has hidden for minutes need not be sent to the graphics card again', async ({ player }) => {
  await player.open();
  await player.shows('loginUi');
  const scene = player.script<typeof import('./engine.page')>('engine');
  await scene.showSamples();
  expect(await scene.countSentAfterHiding()).toBe(0);
});

test('a text stays in its place when the player begins to edit it', async ({ player }) => {
  await player.open();
  await player.shows('loginUi');
  await player.script<typeof import('./engine.page')>('engine').showInputs();
  await player.page.addStyleTag({ content: '* { caret-color: transparent }' });
  for (const [index, kind] of ['one line', 'several lines'].entries()) {
    /** The first and the last row and column of the text. */
    const inked = async () => {
      const context = createCanvas(720, 200).getContext('2d');
      context.drawImage(await loadImage(await player.screenshot()), 0, -200 * index);
      const { data } = context.getImageData(0, 0, 720, 200);
      const dark = Array.from({ length: 720 * 200 }, (_, at) => at).filter((at) => (data[at * 4] ?? 0) < 128);
      const rows = dark.map((at) => Math.floor(at / 720));
      const columns = dark.map((at) => at % 720);
      return [rows, columns].map((places) => [Math.min(...places), Math.max(...places)]);
    };
    const closed = await inked();
    await player.page.touchscreen.tap(180, 50 + 100 * index);
    await player.wait(16);
    await expect(player.page.locator('input, textarea')).toBeFocused();
    expect(await inked(), kind).toEqual(closed);
  }
});

test('a page is loaded again once it has been in sight for 15 s without graphics', async ({ player }) => {
  await player.open();
  await player.shows('loginUi');
  const { page } = player;
  const scene = player.script<typeof import('./engine.page')>('engine');
  let loads = 0;
  page.on('domcontentloaded', () => loads++);
  await scene.holdTimers();
  for (const seconds of [8, 8, 8, 14]) {
    await scene.loseContext();
    await scene.pass(seconds);
    await scene.restoreContext();
  }
  await scene.pass(60);
  await scene.loseContext();
  await scene.pass(14);
  await scene.setHidden(true);
  await scene.pass(60);
  await scene.setHidden(false);
  await scene.pass(14);
  expect(loads).toBe(0);

  // The reload may end the page before `pass` has answered.
  await Promise.all([page.waitForEvent('load'), scene.pass(1).catch(() => {})]);
  await player.shows('loginUi');
  expect(loads).toBe(1);
});
