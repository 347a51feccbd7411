/*
 * Checks the painter through the numbers it puts into a draw list, so no graphics card is needed.
 * `paint` turns a display tree into a list, and `boxes` reads its quads back as rectangles to
 * compare with positions worked out by hand. Later tests pass an earlier list in as `last` to see
 * what is copied, left out or painted again. The final test plays random scripts on two like trees
 * from `playground`, one patched and one painted anew, which share their textures and the clock.
 */
import fc from 'fast-check';
import { expect, test, vi } from 'vitest';
import { atlas, clipFile, skeletonFile } from '#test/support/animationFiles';
import { ClipFactory } from '../anim/ClipFactory';
import { SkeletonFactory } from '../anim/SkeletonFactory';
import { assign } from '../assign';
import { GREY_MATRIX } from '../color';
import { Bitmap } from '../display/Bitmap';
import { Container } from '../display/Container';
import type { DisplayObject } from '../display/DisplayObject';
import { Shape } from '../display/Shape';
import { slice } from '../display/slices';
import { Texture } from '../display/Texture';
import { boundsOf } from '../geometry';
import { Matrix } from '../Matrix';
import { BitmapFont } from '../text/BitmapFont';
import { BitmapText } from '../text/BitmapText';
import { clock } from '../time/Clock';
import { DrawList, WORDS_PER_QUAD, WORDS_PER_VERTEX } from './DrawList';
import { Painter } from './Painter';
import { Shelf } from './Shelf';

/**
 * Painting never looks at the pixels, so an object with just a size will do. Each call gives an
 * image with an identity of its own, by which `equals` tells pictures apart.
 */
const image = () => Texture.fromImage({ width: 100, height: 100 } as ImageBitmap);

function paint(root: Container, last?: DrawList): DrawList {
  // The list must be a new one: the painter clears its list first and then copies from `last`, so
  // one list in both roles would overwrite what it reads.
  const list = new DrawList(3);
  new Painter(list, 720, 1280, 1).paintRoot(root, last);
  return list;
}

/** The x, y, width and height of each quad that the object draws. */
function boxes(object: DisplayObject): number[][] {
  // `paintRoot` ignores the position and scale of the object it is given, so the object needs a
  // parent for its own to count.
  const root = new Container();
  root.addChild(object);
  const { words, quads } = paint(root);
  // Positions are stored as the bits of floats in an integer array, so they are read through a
  // second view of the same buffer.
  const floats = new Float32Array(words.buffer);
  return Array.from({ length: quads }, (_, quad) => {
    const starts = [0, 1, 2, 3].map((corner) => quad * WORDS_PER_QUAD + corner * WORDS_PER_VERTEX);
    return Object.values(boundsOf(starts.map((at) => ({ x: floats[at]!, y: floats[at + 1]! }))));
  });
}

/**
 * At density 2 all lengths are halved: the trim offset 10, 20 becomes 5, 10, and the box of 20
 * becomes 10. The full width is 40 / 2 = 20, so a width of 40 doubles x and width only.
 */
const trimmed = image().sub({ box: [50, 50, 20, 20], trim: [10, 20, 40, 40] }, 2);

// The grid leaves borders of 20 and 100 - 20 - 50 = 30. In a width of 25 these 50 pixels shrink by
// half, to 10 and 15, and the middle goes. The clip moves with its bitmap: it spans x from 15 to
// 35, and y from -5 to 25, of which the image fills 0 to 25. The thin bitmap's centre lies at
// 11.25, so it gets the whole pixel at 11. At x = -100 the right edge only touches 0, which counts
// as outside.
test.each<[string, Partial<Bitmap>, string]>([
  ['trimmed, at density 2', { texture: trimmed }, '5,10,10,10'],
  ['trimmed and stretched', { texture: trimmed, width: 40 }, '10,10,20,10'],
  ['by its grid', { width: 300, grid: [20, 0, 50, 100] }, '0,0,20,100 20,0,250,100 270,0,30,100'],
  ['narrower than its borders', { width: 25, grid: [20, 0, 50, 100] }, '0,0,10,100 10,0,15,100'],
  ['tiled', { width: 130, tile: true }, '0,0,100,100 100,0,30,100'],
  ['clipped', { x: 5, clip: { x: 10, y: -5, width: 20, height: 30 } }, '15,0,20,25'],
  ['thinner than a pixel', { x: 10.9, width: 0.7 }, '11,0,1,100'],
  ['out of sight', { x: -100 }, ''],
])('a bitmap %s', (_, values, expected) => {
  expect(boxes(Object.assign(new Bitmap(image()), values)).join(' ')).toBe(expected);
});

test('a nine-slice with little room shows only the centre of its middle, unsqueezed', () => {
  const columns = (width: number) =>
    slice(image(), width, 100, [10, 0, 80, 100], false).map(({ from: [x, , size] }) => [x, size]);
  // The borders take 10 each. At width 60, the 40 pixels between them still show all 80 of the
  // middle. At width 40, the remaining 20 show 20 from its centre, which begins at 10 + (80 - 20)
  // / 2 = 40.
  expect([columns(60)[1], columns(40)[1]]).toEqual([
    [10, 80],
    [40, 20],
  ]);
});

// The painter sets `shrinks` but never takes it back, so the second image stays off the shelf even
// when it returns to full size. `draw` fails the test if painting ever asks for the text's pixels.
test('an image leaves the shelf for a texture with smaller copies once it is drawn small, and a text never does', () => {
  const shelf = new Shelf();
  const text = Texture.fromImage({ width: 100, height: 100, draw: () => expect.fail() });
  const bitmaps = [image(), image(), text].map((texture) => new Bitmap(texture));
  const root = new Container();
  const shrunkAt = (...scales: number[]) => {
    for (const [index, bitmap] of bitmaps.entries()) root.addChild(bitmap).scale = scales[index] ?? 1;
    new Painter(new DrawList(3), 720, 1280, 1, shelf).paintRoot(root);
    return bitmaps.map(({ texture }) => texture?.pixels.shrinks && !shelf.slotOf(texture.pixels));
  };
  expect(shrunkAt(0.7, 1, 0.3)).toEqual([false, false, false]);
  expect(shrunkAt(0.7, 0.6, 0.3)).toEqual([false, true, false]);
  expect(shrunkAt(1, 1, 1)).toEqual([false, true, false]);
});

test('a number shows its latest digits, and keeps its place when it is painted again', () => {
  const font = new BitmapFont(
    { ...atlas, frames: { 1: { box: [0, 0, 20, 40] }, 2: { box: [20, 0, 40, 40] } } },
    image(),
  );
  const number = assign(new BitmapText('1', font), { align: 'right', width: 50 });
  // The digit's frame of 20 by 40 is shown at half size, so right alignment in 50 puts it at 50 -
  // 10 = 40. The 2 is 20 wide and begins at 30.
  expect([boxes(number), boxes(number)]).toEqual(Array(2).fill([[40, 0, 10, 20]]));
  number.text = '2';
  expect(boxes(number)).toEqual([[30, 0, 20, 20]]);
});

// The 100 rows with three bitmaps each, and the last bitmap, give 301 quads. They need two images,
// one mask image and one colour matrix, which fits into one draw call.
test('clipped, masked, grey and glowing rows share one draw call, and only a change gives a new picture', () => {
  const sheet = image();
  const round = image();
  const root = new Container();
  for (let y = 0; y < 1000; y += 10) {
    const row = root.addChild(assign(new Container(), { y, clip: { x: 0, y: 0, width: 50, height: 50 } }));
    for (const values of [{ mask: new Bitmap(round) }, { colorMatrix: GREY_MATRIX }, { blendMode: 'add' }]) {
      row.addChild(Object.assign(new Bitmap(sheet), values));
    }
  }
  const last = root.addChild(new Bitmap(image()));
  const first = paint(root);
  expect([first.batches.length, first.quads, paint(root).equals(first)]).toEqual([1, 301, true]);
  // The new image has the same size and gets the same unit, so the vertices are equal and only the
  // comparison of images finds the change.
  last.texture = image();
  expect(paint(root).equals(first)).toBe(false);
  last.texture.destroy();
  expect([paint(root).quads, last.width]).toEqual([300, 100]);
});

test('only what has changed is asked to paint again', () => {
  const root = new Container();
  const [still, moved] = [0, 1].map(() => root.addChild(new Container()).addChild(new Shape().rect(0, 0, 9, 9)));
  const first = paint(root);
  // The spies come after the first painting, so they count the second one alone. There the still
  // group is copied from `first`.
  const paints = [still!, moved!].map((shape) => vi.spyOn(shape, 'paint'));
  moved!.parent!.x = 5;
  expect([paint(root, first).quads, ...paints.map((spy) => spy.mock.calls.length)]).toEqual([2, 0, 1]);
});

const opaque = image().sub({ box: [0, 0, 50, 50], isOpaque: true });

test('what a picture hides is not painted and asks for no new picture, until the picture moves', () => {
  const root = new Container();
  const [mask, hidden] = [0, 1].map(() => root.addChild(new Shape().rect(0, 0, 9, 9)));
  const cover = root.addChild(assign(new Bitmap(opaque), { width: 720, height: 1280 }));
  root.addChild(assign(new Bitmap(image()), { mask }));
  const front = root.addChild(new Bitmap(image()));
  const first = paint(root);
  front.x = 5;
  const second = paint(root, first);
  const asks = (object: DisplayObject | undefined) => {
    object?.visual.touch();
    return root.visual.isStale;
  };
  // The order matters: the hidden shape must be touched while the root is still fresh, as touching
  // the mask makes the root stale. The mask lies behind the cover too, but a bitmap in front uses
  // it.
  expect([second.quads, asks(hidden), asks(mask)]).toEqual([3, false, true]);
  // One free pixel at the edge is tolerated, two are not. The cover no longer hides the shape,
  // which brings the fourth quad back.
  cover.x = 2;
  expect(paint(root, second).quads).toBe(4);
});

/**
 * Both playgrounds must use these same textures, or `equals` would find different images. Five are
 * more than the three that a draw call can take, so a picture may need several calls.
 */
const textures = Array.from({ length: 5 }, image);

/** A picture that hides everything behind it once it is visible. */
const hiddenCover = () => assign(new Bitmap(opaque), { width: 2000, height: 2000, anchorY: 700, visible: false });

/** A display tree, and a function that turns four random numbers into a change of the tree. */
function playground() {
  const root = new Container();
  const groups = [root, ...Array.from({ length: 4 }, () => new Container())];
  const bitmaps = textures.map((texture) => new Bitmap(texture));
  const covers = [hiddenCover(), hiddenCover()];
  const clip = new ClipFactory(clipFile, textures[0]!).create('action')!;
  const skeleton = new SkeletonFactory(skeletonFile(), atlas, textures[1]!).create('Armature')!;
  const shape = new Shape().rect(0, 0, 30, 30);
  const nodes: DisplayObject[] = [...groups.slice(1), ...bitmaps, clip, skeleton, shape, ...covers];
  const pick = <Item>(items: readonly Item[], index: number) => items[index % items.length]!;
  // Puts two nodes in a row into each group, starting again at the root after five groups. No
  // group lands inside itself this way: the third and fourth go into the first.
  for (const [index, node] of nodes.entries()) pick(groups, index >> 1).addChild(node).y = 60;
  const assign =
    (...choices: Partial<DisplayObject>[]) =>
    (a: number, b: number) =>
      assign(pick(nodes, a), pick(choices, b));
  const changes: ((a: number, b: number, c: number) => unknown)[] = [
    assign({ x: 0 }, { x: 35 }, { x: -900 }, { rotation: 30 }, { scale: 0.5 }, { anchorX: 8 }, { width: 40 }),
    assign({ visible: false }, { visible: true }, { alpha: 0 }, { alpha: 0.5 }, { alpha: 1 }),
    assign({ blendMode: 'add' }, { colorMatrix: GREY_MATRIX }, { colorMatrix: undefined }, { mask: undefined }),
    assign({ clip: { x: 5, y: 5, width: 70, height: 120 } }, { clip: undefined }, { matrix: new Matrix() }),
    (a, b) => assign(pick([...groups.slice(1), skeleton], a), { mask: pick([bitmaps[0], shape, clip], b) }),
    (a, b, c) => add(pick(groups, b), pick(nodes, a), c % 3),
    (a) => pick(nodes, a).removeFromParent(),
    (a) => pick(groups, a).sortChildren((first, second) => second.x - first.x || -1),
    (a, b) => Object.assign(pick(bitmaps, a), pick([{ texture: pick(textures, b) }, { tint: b }, { tile: true }], b)),
    (a) => shape.rect(a % 50, 0, 10, 10),
    (a, b) => {
      pick(covers, a).visible = b % 3 === 0;
    },
    (a) => (a % 3 ? clip.play('run', a % 4 ? -1 : 1) : clip.stopAt((a % 5) + 1)),
    (a) => (a % 3 ? skeleton.play('attack1', a % 2) : skeleton.stopAt('attack1', a % 10)),
    (a) => skeleton.setBoneVisible('beishi', a % 2 === 0),
    (a) => {
      clip.frameRate = pick([0, 8, 16], a);
    },
  ];
  // A node that already holds the group must not become its child, or the tree would turn into a
  // loop.
  const add = (group: Container, node: DisplayObject, index: number) =>
    group.lineage().includes(node) || group.addChildAt(node, index);
  // The first number selects the change and the others its details, each wrapped to the length of
  // its list. With 15 changes, 640, 46, 0, 0 picks number 10, which shows the first cover.
  return { root, change: ([kind, a, b, c]: number[]) => pick(changes, kind!)(a!, b!, c!), players: [clip, skeleton] };
}

test('a picture that is patched from frame to frame equals one that is painted anew', () => {
  // Without `noBias`, small numbers would come up more often, and with them the first changes.
  const step = fc.array(fc.noBias(fc.nat(999)), { minLength: 4, maxLength: 4 });
  const frames = fc.array(fc.record({ steps: fc.array(step, { maxLength: 3 }), ms: fc.constantFrom(7, 61, 333) }), {
    minLength: 30,
    maxLength: 60,
  });
  const idle = (...times: (7 | 61 | 333)[]) => times.map((ms) => ({ steps: [], ms }));
  // These steps end at the very moment when a clip goes on to its next frame. The clip must show the same frame however
  // often it was painted.
  const onTheEdge = [
    {
      steps: [
        [559, 0, 0, 0],
        [640, 46, 0, 0],
      ],
      ms: 7 as const,
    },
    { steps: [[139, 295, 0, 0]], ms: 333 as const },
    ...idle(61, 7, 333, 7, 61, 61, 7, 7, 7, 61, 333, 333, ...Array<7>(18).fill(7)),
  ];
  fc.assert(
    fc.property(frames, (script) => {
      const patched = playground();
      const anew = playground();
      let last = paint(patched.root);
      for (const { steps, ms } of script) {
        // Both trees must have changed before the clock steps, as that one step moves the players
        // of both.
        for (const { change } of [patched, anew]) steps.forEach(change);
        clock.step(ms);
        // Painting only when the root is stale also tests the staleness itself: a change that
        // fails to report leaves `last` outdated, and the comparison below fails.
        if (patched.root.visual.isStale) last = paint(patched.root, last);
        expect(last.equals(paint(anew.root))).toBe(true);
      }
      // The clock outlives the script, so its four players end here, before the next script steps
      // it.
      for (const player of [...patched.players, ...anew.players]) player.destroy();
    }),
    { numRuns: 300, examples: [[onTheEdge]] },
  );
});
