/*
 * Follows a world map from the bytes of its file to the layer and the scene that show it, and
 * checks the camera's arithmetic by itself. Where the order of arrival matters, the loaders of the
 * resource manager are replaced by ones that keep the callbacks, so a test decides what comes
 * first.
 */
import { zipSync } from 'fflate';
import { expect, test, vi } from 'vitest';
import { clock, Texture } from '#engine';
import { assign } from '#engine/assign';
import { AnimationNode } from '#framework/anim/AnimationNode';
import { ResMgr } from '#framework/res/ResMgr';
import { FakeFiles } from '#test/support/FakeFiles';
import { SceneMgr } from '../SceneMgr';
import { clampCamera, wantedTiles } from './camera';
import { writeMapFile } from './mapFile';
import { OpenMapInfo } from './OpenMapInfo';
import { OpenMapLayer } from './OpenMapLayer';

const net = new FakeFiles();

const mapFile = (width: number, height: number) =>
  writeMapFile({
    width,
    height,
    cells: Array.from({ length: width * height }, () => ({ objRoot: 1, ftImg: 0, flag: 0 })),
  });

/** Builds a map file of 2 x 1 cells byte by byte, without `writeMapFile`. */
function handMade(entries: Record<string, Uint8Array>): Uint8Array {
  const header = new Uint8Array(52);
  // Counted from offset 4, the 2 begins the width, and the 1 at offset 8 begins the height, both
  // with the low byte first. The version and the data size stay 0, since `readMapFile` looks at
  // neither.
  header.set([2, 0, 0, 0, 1], 4);
  return new Uint8Array([...header, ...zipSync(entries)]);
}

/**
 * Each line is one record of 14 bytes, and the nines fill what the reader skips. In the second,
 * 0x40 and 0x9c make 0x9c40, which is 40000: read as a signed number it would be negative.
 */
const records = new Uint8Array([
  ...[9, 9, 123, 0, 0, 0x80, 7, 9, 9, 9, 9, 9, 9, 9],
  ...[9, 9, 0x40, 0x9c, 0, 0, 112, 9, 9, 9, 9, 9, 9, 9],
]);

test('a map file names the tile of each cell, and none outside', () => {
  const info = new OpenMapInfo();
  expect(info.loadFromByte(handMade({ griddata: records }))).toBe(true);
  expect([-1, 0, 1, 2].map((x) => info.getTileName(x, 0))).toEqual(['', '007/00123.jpg', '112/40000.jpg', '']);
  expect([info.getTileName(0, -1), info.getTileName(0, 1)]).toEqual(['', '']);
});

// The files fail at different steps: 6 bytes end within the width at offset 4, 60 bytes leave 8
// for the archive, `other` is not the entry looked for, and 20 bytes are fewer than the 2 x 1 x 14
// = 28 needed.
test.each([
  ['a cut header', new Uint8Array(6)],
  ['no archive', mapFile(2, 2).subarray(0, 60)],
  ['no grid', handMade({ other: records })],
  ['too few cells', handMade({ griddata: records.subarray(0, 20) })],
])('a file with %s fails and leaves the previous map', (_, bytes) => {
  const info = new OpenMapInfo();
  info.loadFromByte(mapFile(4, 3));
  expect(info.loadFromByte(bytes)).toBe(false);
  expect([info.getWidth(), info.getHeight()]).toEqual([4, 3]);
  expect(net.takeReports()).toEqual(['A map file is corrupt']);
});

test.each([
  ['first', 'second'],
  ['second', 'first'],
])('of two overlapping loads the later wins, when the %s file arrives before the %s', (...order) => {
  const widths: Record<string, number> = { first: 4, second: 8 };
  const arrivals = new Map<string, () => void>();
  vi.spyOn(ResMgr.gInst(), 'loadUrlRes').mockImplementation((path, _type, callback) => {
    arrivals.set(path, () => callback(mapFile(widths[path]!, 1).buffer as ArrayBuffer, path));
  });
  const info = new OpenMapInfo();
  const completed: string[] = [];
  for (const path of ['first', 'second']) info.loadFromRemote(path, (ok) => completed.push(`${path} ${ok}`));
  for (const path of order) arrivals.get(path)!();
  // The first load is not reported at all, not even as failed, whichever file arrives first.
  expect(completed).toEqual(['second true']);
  expect(info.getWidth()).toBe(8);
});

test('the coarse picture shows as long as a tile in sight is missing', () => {
  const arrivals: (() => void)[] = [];
  const tile = Texture.fromImage({ width: 256, height: 256 } as ImageBitmap);
  vi.spyOn(ResMgr.gInst(), 'loadUrlRes').mockImplementation((path, _type, callback) => {
    callback(mapFile(200, 200).buffer as ArrayBuffer, path);
  });
  vi.spyOn(ResMgr.gInst(), 'showRemoteRes').mockImplementation((_path, _type, _item, _owner, show) => {
    arrivals.push(() => show(tile));
  });
  const layer = new OpenMapLayer({ width: 720, height: 1280 });
  const isCoarse = () => layer.children[0]?.visible;
  layer.syncInitMapInfo('map', 'tiles/', 'minimap', () => layer.moveCamera(0, 0));
  clock.step();
  const last = arrivals.pop();
  for (const arrive of arrivals.splice(0)) arrive();
  expect(isCoarse(), 'before the last tile has arrived').toBe(true);
  last?.();
  expect(isCoarse()).toBe(false);
  // The map is 200 x 32 = 6400 pixels wide and high, so this point lies well inside it and far
  // from the tiles of a view 720 wide at the origin.
  layer.moveCamera(3000, 3000);
  expect(isCoarse(), 'when the camera has jumped').toBe(true);
});

test('a map brings its own effects in place of those of the last', () => {
  const scene = SceneMgr.gInst();
  vi.spyOn(scene.node, 'updateMapLayerSync').mockImplementation((_map, _tiles, _minimap, answer) => answer(true));
  for (const name of ['smoke', 'birds']) {
    const effect = assign(new AnimationNode(), { name });
    scene.enterOpenScene(1, 1, { recvEnterSceneResult() {}, getMapEffect: () => [effect] });
  }
  const names = scene.node.descendants().map((node) => node.name);
  expect(names.filter(Boolean)).toEqual(['birds']);
});

const view = { width: 720, height: 1280 };
const map = { width: 2048, height: 4096 };

test('the camera keeps the view on the map', () => {
  expect(clampCamera({ x: 0, y: 0 }, view, map)).toEqual({ x: 360, y: 640 });
  expect(clampCamera({ x: 9999, y: 9999 }, view, map)).toEqual({ x: 1688, y: 3456 });
});

// At x 1000 the view spans 640 to 1360, or columns 5 to 10; a move to the right adds 128 to the
// end and so column 11. At x 920 it ends at 1280, exactly where column 10 begins, so column 10 is
// not wanted.
test.each([
  { x: 1000, moved: 1, columns: [5, 11], rows: [10, 21] },
  { x: 1000, moved: 0, columns: [5, 10], rows: [10, 20] },
  { x: 1000, moved: -1, columns: [4, 10], rows: [9, 20] },
  { x: 920, moved: 0, columns: [4, 9], rows: [10, 20] },
])('at x $x after a move of $moved the columns $columns are wanted', ({ x, moved, ...ends }) => {
  const { columns, rows } = wantedTiles({ x, y: 2000 }, { x: moved, y: moved }, view, map);
  expect({ columns: [columns[0], columns.at(-1)], rows: [rows[0], rows.at(-1)] }).toEqual(ends);
});
