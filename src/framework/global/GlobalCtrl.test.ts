/*
 * Runs the single GlobalCtrl instance through failure texts, fighting power and fight speeds. Its
 * state carries over from case to case, so the speed cases reset it first.
 */
import { expect, test, vi } from 'vitest';
import { setTableSource } from '../config/ConfigTable';
import { GameConfig } from '../config/GameConfig';
import { ViewMgr } from '../view/ViewMgr';
import { fightSpeedPort } from './fightSpeedPort';
import { GlobalCtrl } from './GlobalCtrl';

const ctrl = GlobalCtrl.gInst();

test('a failure shows its text, or the text of its code once the table is there', () => {
  const tips = vi.spyOn(ViewMgr.gInst(), 'showTips').mockImplementation(() => {});
  ctrl.showErrorMsg(225);
  // The call above finds no table yet and shows no tip, so five calls give two tips.
  setTableSource(() => ({ 225: '操作太快' }));
  for (const failure of [225, '背包已满', 999999, undefined]) ctrl.showErrorMsg(failure);
  expect(tips.mock.calls).toEqual([['操作太快'], ['背包已满']]);
});

// Each power is rounded down before the sum: 6 points of attribute 11 are 90 hundredths, hence 0.
// The last row adds 1000 + 3000 + 900 + 750.
test.each([
  [{}, 0],
  [{ 13: 1, 11: 6, 77: 9000 }, 1],
  [{ 13: '1000', 11: 20000, 29: 300, 30: 250 }, 5650],
])('the fighting power of %j is %d', (attributes, power) => {
  expect(ctrl.getFighting(attributes)).toBe(power);
});

test.each([
  { vip: 0, saved: 3, steps: 1, step: 1, speed: 1.2 },
  { vip: 4, saved: 2, steps: 2, step: 2, speed: 2 },
  { vip: 5, saved: 3, steps: 3, step: 3, speed: 3 },
  { vip: 5, saved: undefined, steps: 3, step: 1, speed: 1.2 },
])('VIP $vip with the saved step $saved fights at $speed', ({ vip, saved, steps, step, speed }) => {
  vi.spyOn(GameConfig.gInst(), 'getDynamicValue').mockImplementation((key) => (key === 'scale1' ? 2 : 3));
  vi.spyOn(fightSpeedPort, 'savedStep').mockReturnValue(saved);
  const save = vi.spyOn(fightSpeedPort, 'saveStep');
  // Without a saved step the current one is kept, so the last case would otherwise start from step
  // 3 of the case before.
  ctrl.clearCtrlState();
  ctrl.initSpeedStatus(vip);
  // Neither this step nor 0 has a speed, so both assignments must change nothing.
  ctrl.curSpeedIndex = steps + 1;
  ctrl.curSpeedIndex = 0;
  expect([ctrl.maxSpeedIndex, ctrl.curSpeedIndex, GameConfig.globalSpeed]).toEqual([steps, step, speed]);
  expect(save).toHaveBeenLastCalledWith(step);
});
