/*
 * Checks that the opening gift, whether it runs out of time or its last task is claimed, hides its
 * entry and requests the campaign state once. The shared controller is driven with a mocked server
 * time and a mocked `sendMsg`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { clock } from '#engine';
import { NetMgr } from '#net/NetMgr';
import { TaskStatus } from './HangupConst';
import { HangupCtrl } from './HangupCtrl';

const ctrl = HangupCtrl.gInst();
const net = NetMgr.gInst();
const sent = vi.spyOn(net, 'sendMsg').mockReturnValue(true);
const time = vi.spyOn(net, 'getTime');
let shown: boolean[] = [];
ctrl.model.on('EVT5', (isShown) => shown.push(isShown));

beforeEach(() => {
  sent.mockClear();
  shown = [];
  time.mockReturnValue(100);
  ctrl.baseInfo = { show_new_task: 1 } as never;
  const task = { id: 1, name: '', progress: 0, max_progress: 4, status: TaskStatus.underWay, award: [], tips: '' };
  // The gift ends one second after the mocked time. Showing it already reports one `true`, which
  // both tests find first in `shown`.
  ctrl.gift.rv14120({
    end_time: 101,
    task_list: [{ ...task, show_type: 1, show_res: 1, show_title: '', show_name: '' }],
  });
});

test('an opening gift that ends while the player is online asks once for what follows it', () => {
  clock.addTick(ctrl.calculateHgTime, ctrl);
  clock.step();
  expect([shown, sent.mock.calls]).toEqual([[true], []]);
  time.mockReturnValue(102);
  clock.step();
  // The second step proves that the ended gift is forgotten and not asked about again.
  clock.step();
  expect([shown, sent.mock.calls]).toEqual([[true, false], [[14101]]]);
});

test('so does one whose last task is claimed', () => {
  ctrl.gift.rv14121({ id: 1, progress: 4, status: TaskStatus.claimable });
  expect([shown, sent.mock.calls]).toEqual([[true, true], []]);
  ctrl.gift.rv14121({ id: 1, progress: 4, status: TaskStatus.claimed });
  expect([shown, sent.mock.calls]).toEqual([[true, true, false], [[14101]]]);
});
