/*
 * Checks how a link is followed, first by a name looked up in the shared registry, then through an
 * entrance passed in directly. The tip display of the one view manager is replaced in both tests,
 * so a refusal is read from recorded calls.
 */
import { expect, test, vi } from 'vitest';
import { onReport } from '#engine/report';
import { openPlace, places } from './places';
import { ViewMgr } from './view/ViewMgr';

test('a place says that it is loading until a feature brings it, and then has that one owner', () => {
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips').mockImplementation(() => {});
  const first = vi.fn();
  const second = vi.fn();
  const problems = vi.fn();
  // This adds no tip, so the one tip expected below comes from 'maze', which has no row yet.
  openPlace(undefined);
  openPlace('maze');
  const stop = onReport(problems);
  places.add({ maze: first });
  // The second row is reported and dropped, so the first keeps the place: hence 1, 0 and 1 below.
  places.add({ maze: second });
  stop();
  openPlace('maze');
  expect(tips.mock.calls).toEqual([['正在加载，请稍候']]);
  expect([first, second, problems].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
});

test('a link closes what it stands in only when its place can be entered', () => {
  const steps: string[] = [];
  vi.spyOn(ViewMgr.gInst(), 'showTips').mockImplementation((tip) => void steps.push(String(tip)));
  let refusal: string | undefined = '10级开启';
  const arena = { open: () => steps.push('open'), refusal: () => refusal };
  const follow = () => openPlace(arena, () => steps.push('leave'));
  follow();
  refusal = undefined;
  follow();
  expect(steps).toEqual(['10级开启', 'leave', 'open']);
});
