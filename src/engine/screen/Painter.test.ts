import { expect, test } from 'vitest';
import { GREY_MATRIX } from '../color';
import { Bitmap } from '../display/Bitmap';
import { Container } from '../display/Container';
import { Texture } from '../display/Texture';
import { boundsOf } from '../geometry';
import { DrawList, WORDS_PER_QUAD, WORDS_PER_VERTEX } from './DrawList';
import { Painter } from './Painter';

const image = () => Texture.fromImage({ width: 100, height: 100 } as ImageBitmap);

function paint(root: Container): DrawList {
  const list = new DrawList(15);
  new Painter(list, 720, 1280, 1).paintRoot(root);
  return list;
}

/** The x, y, width and height of each quad that the bitmap gives. */
function boxes(bitmap: Bitmap): number[][] {
  const root = new Container();
  root.addChild(bitmap);
  const { words, quads } = paint(root);
  const floats = new Float32Array(words.buffer);
  return Array.from({ length: quads }, (_, quad) => {
    const starts = [0, 1, 2, 3].map((corner) => quad * WORDS_PER_QUAD + corner * WORDS_PER_VERTEX);
    return Object.values(boundsOf(starts.map((at) => ({ x: floats[at]!, y: floats[at + 1]! }))));
  });
}

const trimmed = image().sub({ box: [50, 50, 20, 20], trim: [10, 20, 40, 40] }, 2);

test.each<[string, Partial<Bitmap>, string]>([
  ['trimmed, at density 2', { texture: trimmed }, '5,10,10,10'],
  ['trimmed and stretched', { texture: trimmed, width: 40 }, '10,10,20,10'],
  ['by its grid', { width: 300, grid: [20, 0, 50, 100] }, '0,0,20,100 20,0,250,100 270,0,30,100'],
  ['narrower than its borders', { width: 25, grid: [20, 0, 50, 100] }, '0,0,10,100 10,0,15,100'],
  ['tiled', { width: 130, tile: true }, '0,0,100,100 100,0,30,100'],
  ['clipped', { x: 5, clip: { x: 10, y: -5, width: 20, height: 30 } }, '15,0,20,25'],
  ['out of sight', { x: -100 }, ''],
])('a bitmap %s', (_, values, expected) => {
  expect(boxes(Object.assign(new Bitmap(image()), values)).join(' ')).toBe(expected);
});

test('clipped, masked, grey and glowing rows share one draw call, and only a change gives a new picture', () => {
  const [sheet, round] = [image(), image()];
  const root = new Container();
  for (let y = 0; y < 1000; y += 10) {
    const row = root.addChild(Object.assign(new Container(), { y, clip: { x: 0, y: 0, width: 50, height: 50 } }));
    for (const values of [{ mask: new Bitmap(round) }, { colorMatrix: GREY_MATRIX }, { blendMode: 'add' }]) {
      row.addChild(Object.assign(new Bitmap(sheet), values));
    }
  }
  const last = root.addChild(new Bitmap(image()));
  const first = paint(root);
  expect([first.batches.length, first.quads, paint(root).equals(first)]).toEqual([1, 301, true]);
  last.texture = image();
  expect(paint(root).equals(first)).toBe(false);
  last.texture.destroy();
  expect([paint(root).quads, last.width]).toEqual([300, 100]);
});
