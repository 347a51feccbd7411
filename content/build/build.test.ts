/*
 * Runs the build's checks on small fixtures: two table declarations shared by the first two tests,
 * pictures drawn in memory, and modules written to a temporary folder. The table tests feed
 * fillings through merging and compare the exact problem messages, while the atlas test reads
 * pixels back from the packed image. The last test hashes a real asset module and briefly changes
 * an imported constant, so it has to put the value back.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { draw } from '#content/art/canvas';
import type { Box } from '#engine/formats';
import { defineRows } from '#framework/config/ConfigTable';
import { WHEEL } from '#modes/adventure/paintings';
import { makeTempFolder, removeTempFolder } from '#test/support/tempFolder';
import { checkReferences, mergeTables, resourceConfig } from './assemble';
import { packAtlas } from './atlas';
import { codeHash } from './codeHash';
import { contentRoot } from './paths';
import { fill } from './tables';

const items = defineRows<{ icon: string }>('item_json', 'items');
const goods = defineRows<{ item: number }>('shop_json', 'goods');

test('a reference to something that does not exist names the row', () => {
  // Item 3 is missing and gets reported, but row 9 passes because an item of 0 counts as no
  // reference.
  const fillings = [
    fill(items, { 1: { icon: 'coin' }, 2: { icon: 'pearl' } }, (row, needs) => needs.picture(row.icon)),
    fill(goods, { 7: { item: 1 }, 8: { item: 3 }, 9: { item: 0 } }, (row, needs) => needs.row(items, row.item)),
  ];
  const files = [{ path: 'icons.json', subkeys: ['coin'] }];
  expect(checkReferences(fillings, mergeTables(fillings, []), files, () => undefined)).toEqual([
    'item_json.items[2]: no sheet has the picture pearl',
    'shop_json.goods[8]: item_json.items has no row 3',
  ]);
});

test('modules share a section, but not a key or a picture name', () => {
  const problems: string[] = [];
  const tables = mergeTables(
    [fill(goods, { 1: { item: 1 } }), fill(goods, { 1: { item: 2 }, 2: { item: 3 } })],
    problems,
  );
  // Both sheets claim the name coin. The same problems array goes to both calls, so the duplicate
  // row comes before the duplicate picture.
  const sheets = ['a.json', 'b.json'].map((path) => ({ path, type: 'sheet' as const, subkeys: ['coin'] }));
  resourceConfig(sheets, problems);
  expect(Object.keys(tables.shop_json!.goods as object)).toEqual(['1', '2']);
  expect(problems).toEqual(['shop_json.goods[1] is given twice', 'coin is made twice: for a.json and for b.json']);
});

test('an atlas trims empty margins, keeps nine-slice pictures whole and lets none overlap', () => {
  const painted = (color: string, ...box: Box) =>
    draw(40, 40, (context) => {
      context.fillStyle = color;
      context.fillRect(...box);
    });
  const { image, frames } = packAtlas({
    red: painted('#f00', 10, 20, 8, 8),
    blue: { canvas: painted('#00f', 10, 20, 8, 8), grid: [4, 4, 2, 2] },
    tall: painted('#0f0', 10, 0, 8, 40),
    wide: painted('#0f0', 0, 20, 40, 8),
    full: painted('#ff0', 0, 0, 40, 40),
  });
  const pixel = (x: number, y: number) => [...image.getContext('2d').getImageData(x, y, 1, 1).data];
  const { red, blue, tall, wide } = frames;
  // A trim is the left and top of the kept part, then the full canvas size. Red starts at 10, 20
  // and keeps one clear pixel, giving 9, 19; tall already touches the top, so its 0 cannot go
  // lower.
  expect([red, tall, wide].map((frame) => frame!.trim)).toEqual([
    [9, 19, 40, 40],
    [9, 0, 40, 40],
    [0, 19, 40, 40],
  ]);
  // The box begins at the clear margin pixel, so the first red pixel lies one further in on both
  // axes.
  expect(pixel(red!.box[0] + 1, red!.box[1] + 1)).toEqual([255, 0, 0, 255]);
  expect(blue!.trim).toBeUndefined();
  expect(Object.keys(frames).filter((name) => frames[name]?.isOpaque)).toEqual(['full']);
  // Blue has a grid and is packed whole, so its paint keeps its canvas offset of 10, 20.
  expect(pixel(blue!.box[0] + 10, blue!.box[1] + 20)).toEqual([0, 0, 255, 255]);
});

test('a picture is drawn anew when the client changes its size, or when a helper of its helper changes', async () => {
  const hash = () => codeHash(join(contentRoot, 'modes/adventure/adventure.assets.ts'));
  const before = await hash();
  // The hash reads the constant's current value from the already loaded module, so changing the
  // shared object is enough.
  WHEEL.size += 10;
  expect(await hash()).not.toBe(before);
  WHEEL.size -= 10;
  expect(await hash()).toBe(before);

  const folder = makeTempFolder();
  const hashWith = (color: string) => {
    // Only the innermost module differs between the calls, so the hash must follow two imports to
    // notice.
    const files = { asset: "import './helper'", helper: "import './paint'", paint: `export const color = '${color}'` };
    for (const [name, code] of Object.entries(files)) writeFileSync(join(folder, `${name}.ts`), code);
    return codeHash(join(folder, 'asset.ts'));
  };
  expect(await hashWith('red')).not.toBe(await hashWith('blue'));
  removeTempFolder(folder);
});
