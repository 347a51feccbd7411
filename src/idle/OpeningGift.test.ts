import { expect, test, vi } from 'vitest';
import { clock } from '#engine';
import { NetMgr } from '#net/NetMgr';
import { HangupCtrl } from './HangupCtrl';

test('an opening gift that ends while the player is online asks once for what follows it', () => {
  const net = NetMgr.gInst();
  const sent = vi.spyOn(net, 'sendMsg').mockReturnValue(true);
  const time = vi.spyOn(net, 'getTime').mockReturnValue(100);
  const ctrl = HangupCtrl.gInst();
  const shown: boolean[] = [];
  ctrl.model.on('EVT5', (isShown) => shown.push(isShown));
  ctrl.baseInfo = { show_new_task: 1 } as never;
  const task = { id: 1, name: '', progress: 0, max_progress: 4, status: 1, award: [], tips: '' };
  ctrl.gift.rv14120({
    end_time: 101,
    task_list: [{ ...task, show_type: 1, show_res: 1, show_title: '', show_name: '' }],
  });
  clock.addTick(ctrl.calculateHgTime, ctrl);
  clock.step();
  expect([shown, sent.mock.calls]).toEqual([[true], []]);
  time.mockReturnValue(102);
  clock.step();
  clock.step();
  expect([shown, sent.mock.calls]).toEqual([[true, false], [[14101]]]);
});
