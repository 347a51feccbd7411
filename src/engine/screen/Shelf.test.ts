/*
 * Checks how the shelf hands out, keeps and takes back places for images. Each test drives a new
 * shelf: `startFrame` begins a frame, optionally with the images last in sight, and `slotOf` asks
 * for places. `startFrame` empties `arrivals` only when it clears the shelf, so some tests empty
 * it by hand.
 */
import { expect, test } from 'vitest';
import { Pixels } from '../display/Pixels';
import { SHELF_SIDE, Shelf } from './Shelf';

const image = (width: number, height: number) => new Pixels({ width, height } as ImageBitmap);

test('images in sight never share a place, and each is copied once', () => {
  const shelf = new Shelf();
  const images = Array.from({ length: 120 }, (_, index) => image(20 + ((index * 37) % 200), 30 + (index % 4) * 33));
  for (let frame = 0; frame < 3; frame++) {
    shelf.startFrame();
    for (const each of images) shelf.slotOf(each);
  }
  expect(shelf.arrivals).toEqual(images);
  // Each box includes the one-pixel rim. Boxes may touch but not overlap.
  const boxes = images.map(
    ({ slot, width, height }) => [slot!.x - 1, slot!.y - 1, slot!.x + width + 1, slot!.y + height + 1] as const,
  );
  const overlapping = boxes.filter((a) =>
    boxes.some((b) => a !== b && a[0] < b[2] && b[0] < a[2] && a[1] < b[3] && b[1] < a[3]),
  );
  expect(overlapping).toEqual([]);
  expect(Math.max(...boxes.flat())).toBeLessThanOrEqual(SHELF_SIDE);
});

test('on a crowded shelf an image out of sight gives up its place, and is copied again when it comes back', () => {
  const shelf = new Shelf();
  const first = image(128, 128);
  const second = image(128, 128);
  const place = shelf.slotOf(first);
  // With rim and rounding these take 612 by 132 pixels. They bring the shelf to ten rows, 1320 of
  // 2048 pixels, past the share at which slots are reused.
  for (let count = 0; count < 30; count++) shelf.slotOf(image(600, 128));
  shelf.arrivals.length = 0;
  shelf.startFrame([first]);
  expect(shelf.slotOf(image(128, 128))).not.toBe(place);
  shelf.arrivals.length = 0;
  shelf.startFrame();
  expect(shelf.slotOf(second)).toBe(place);
  expect(shelf.slotOf(first)).not.toBe(place);
  expect(shelf.arrivals).toEqual([second, first]);
});

test('a full shelf turns images away, and is cleared for the next frame', () => {
  const shelf = new Shelf();
  const images = Array.from({ length: 60 }, () => image(600, 128));
  const refused = images.filter((each) => !shelf.slotOf(each));
  // Three images fit in a row and 15 rows on the shelf, so 45 of the 60 get a slot.
  expect(refused).toHaveLength(15);
  shelf.startFrame();
  expect(shelf.slotOf(refused[0]!)).toMatchObject({ x: 1, y: 1 });
  expect(shelf.slotOf(images[0]!)).not.toMatchObject({ x: 1, y: 1 });
});

test('on a full shelf a narrower image takes the place of one out of sight, and nothing is cleared', () => {
  const shelf = new Shelf();
  const wide = Array.from({ length: 45 }, () => image(600, 128));
  const places = wide.map((each) => shelf.slotOf(each));
  shelf.startFrame(wide.slice(1));
  // The search for a spare slot first marks the 44 images in sight as used, which leaves only the
  // first slot to borrow.
  expect(shelf.slotOf(image(300, 128))).toBe(places[0]);
  expect(shelf.startFrame()).toBe(false);
  expect(shelf.slotOf(wide[1]!)).toBe(places[1]);
});

test('a place that comes back finds its images, but for those that another has taken in the meantime', () => {
  const shelf = new Shelf();
  const [map, windows] = [80, 10].map((count) => Array.from({ length: count }, () => image(128, 128)));
  const show = (images: Pixels[] = []) => {
    shelf.startFrame();
    shelf.arrivals.length = 0;
    for (const each of images) shelf.slotOf(each);
    return shelf.arrivals.length;
  };
  show(Array.from({ length: 60 }, () => image(128, 128)));
  // The windows take 10 slots that the map has just left, and the returning map takes back those
  // same 10.
  expect([show(map), show(windows), show(map), show(windows), show(map)]).toEqual([80, 10, 10, 10, 10]);
});

test('a few tall images get slots, which pass to others only once they are forgotten', () => {
  const shelf = new Shelf();
  const tall = Array.from({ length: 20 }, (_, index) => image(300, 150 + index * 12));
  const admitted = tall.filter((each) => shelf.slotOf(each));
  // The five large slots share one row of height 408, so the next row's slots start at 408 plus
  // the rim.
  expect([admitted.length, shelf.slotOf(image(80, 40))?.y]).toEqual([5, 409]);
  shelf.startFrame();
  expect(shelf.slotOf(tall[9]!)).toBeUndefined();
  for (let frame = 0; frame < 1800; frame++) shelf.startFrame(admitted.slice(1));
  // It is now frame 1801, and the first slot was last used in frame 0: just over the limit of
  // 1800.
  expect([shelf.slotOf(tall[9]!), shelf.slotOf(tall[10]!)]).toEqual([admitted[0]!.slot, undefined]);
});
