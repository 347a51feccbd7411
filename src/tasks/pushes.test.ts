import { beforeEach, expect, test, vi } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { NetMgr } from '#net/NetMgr';
import type { RecvId, RecvRecord } from '#net/protocol';
import { ETaskState } from './AcvConst';
import { AcvCtrl } from './AcvCtrl';
import { SeTgtCtrl } from './targets/SeTgtCtrl';
import { WelfareCtrl } from './welfare/WelfareCtrl';

const handlers = new Map<number, (event: never) => void>();
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)?.({ netData } as never);

beforeEach(() => {
  useBuiltTables();
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => void handlers.set(id, handler));
  for (const ctrl of [AcvCtrl.gInst(), SeTgtCtrl.gInst(), WelfareCtrl.gInst()]) {
    ctrl.clearCtrlState();
    ctrl.regNetLit();
  }
});

test('a progress push finishes a task, and leaves a claimed one claimed', () => {
  const listOf = (doing: number, claimed: number) => [
    { task_id: doing, progress: 0, status: ETaskState.doing },
    { task_id: claimed, progress: 99, status: ETaskState.gain },
  ];
  receive(30501, { task_list: listOf(3, 5), active: 0, max_active: 100, active_list: [] });
  for (const task_id of [3, 5]) receive(30502, { task_id, progress: 100 });
  const day_list = [{ day: 1, task_list: listOf(1000, 1001), gift_list: [] }];
  receive(30901, {
    end_time: 2 ** 32 - 1,
    day: 1,
    finish_num: 1,
    treasure_list: [],
    day_list,
    deprecate_task_list: [],
  });
  for (const task_id of [1000, 1001]) receive(30903, { task_id, progress: 100 });

  for (const tasks of [AcvCtrl.gInst().taskDt, SeTgtCtrl.gInst().info?.day_list[0]?.task_list]) {
    expect(tasks?.map(({ status }) => status)).toEqual([ETaskState.finish, ETaskState.gain]);
  }
});

test('the next achievement can be claimed at once when its goal has been reached', () => {
  receive(12501, { achieve_list: [{ id: 101, progress: 10, status: ETaskState.finish }] });
  receive(12503, { res: 1, msg: '', id: 101 });
  for (const [id, progress] of [
    [102, 20],
    [201, 0],
  ] as const)
    receive(12502, { id, progress });
  expect(AcvCtrl.gInst().acvDt?.map(({ id, status }) => [id, status])).toEqual([
    [102, ETaskState.finish],
    [201, ETaskState.doing],
  ]);
});

test('a claimed box is marked, and not its neighbour', () => {
  const active_list = [1, 2].map(() => ({ status: ETaskState.finish }));
  receive(30505, { active: 100, max_active: 100, active_list });
  receive(30504, { res: 1, msg: '', index: 2 });
  expect(AcvCtrl.gInst().activity?.active_list.map(({ status }) => status)).toEqual([1, 2]);
});

test('the first record of a purchase takes the count of the reply', () => {
  receive(30118, { gift_list: [] });
  receive(30119, { res: 1, msg: '', gift_id: 100015, buy_times: 2 });
  expect(WelfareCtrl.gInst().model.getGrowUpGiftNewById(100015)?.buy_times).toBe(2);
});
