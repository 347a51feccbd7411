import { expect, test, vi } from 'vitest';
import { onReport } from '#engine/report';
import { openPlace, places } from './places';
import { ViewMgr } from './view/ViewMgr';

test('a place says that it is closed until a feature brings it, and then has that one owner', () => {
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips').mockImplementation(() => {});
  const first = vi.fn();
  const second = vi.fn();
  const problems = vi.fn();
  openPlace(undefined);
  openPlace('maze');
  const stop = onReport(problems);
  places.add({ maze: first });
  places.add({ maze: second });
  stop();
  openPlace('maze');
  expect(tips.mock.calls).toEqual([['功能暂未开放']]);
  expect([first, second, problems].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
});
