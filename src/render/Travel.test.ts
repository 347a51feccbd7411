/*
 * Checks that hiding the world map makes a running move place fewer points without slowing it.
 */
import { expect, test, vi } from 'vitest';
import { clock, stage } from '#engine';
import { SceneMgr } from './SceneMgr';
import { Travel } from './Travel';

// With 950 pixels in 950 ms, x equals the elapsed time. While the map is hidden, steps come about
// 100 ms apart.
test('behind another screen a move takes few steps, yet keeps its pace and arrives', () => {
  const map = stage.addChild(SceneMgr.gInst().node);
  const places: number[] = [];
  const arrived = vi.fn();
  new Travel(({ x }) => places.push(x)).start({ x: 0, y: 0 }, { x: 950, y: 0 }, 950, arrived);
  map.visible = false;
  clock.advance(300, 10);
  expect(places.splice(0)).toEqual([10, 100, 200, 300]);
  map.visible = true;
  clock.advance(120, 10);
  expect(places.splice(0)).toEqual([400, 410, 420]);
  map.visible = false;
  clock.advance(580, 10);
  expect([places.at(-1), arrived.mock.calls.length]).toEqual([950, 1]);
});
