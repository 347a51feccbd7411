/*
 * Feeds server messages straight into the task, target, welfare and login controllers, without a
 * client or a server. The network listener is replaced by one that stores each handler in a map,
 * and `receive` calls the handler for an id. The tests then read the controllers' records, or the
 * calls they make to the city controller. The controllers are singletons, so their state is
 * cleared before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvId, RecvRecord } from '#net/protocol';
import { ETaskState } from './AcvConst';
import { AcvCtrl } from './AcvCtrl';
import { SevenLoginCtrl } from './login/SevenLoginCtrl';
import { SeTgtCtrl } from './targets/SeTgtCtrl';
import { WelfareCtrl } from './welfare/WelfareCtrl';

/**
 * Holds one handler per message id. Registering an id again replaces the earlier handler.
 */
const handlers = new Map<number, (event: never) => void>();
/**
 * A message without a handler is dropped silently, so a missing registration shows up only in a
 * later expectation.
 */
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)?.({ netData } as never);

beforeEach(() => {
  useBuiltTables();
  // Must be in place before `regNetLit` runs below, or the handlers would not reach the map.
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => void handlers.set(id, handler));
  for (const ctrl of [AcvCtrl.gInst(), SeTgtCtrl.gInst(), WelfareCtrl.gInst(), SevenLoginCtrl.gInst()]) {
    ctrl.clearCtrlState();
    ctrl.regNetLit();
  }
});

test('a progress push finishes a task, and leaves a claimed one claimed', () => {
  // Builds one task in progress and one already claimed. Both then receive progress 100, which
  // must finish the first without making the second claimable again.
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

  // The daily tasks and the targets are kept by different controllers but must follow the same
  // rule.
  for (const tasks of [AcvCtrl.gInst().taskDt, SeTgtCtrl.gInst().info?.day_list[0]?.task_list]) {
    expect(tasks?.map(({ status }) => status)).toEqual([ETaskState.finish, ETaskState.gain]);
  }
});

test('the next achievement can be claimed at once when its goal has been reached', () => {
  receive(12501, { achieve_list: [{ id: 101, progress: 10, status: ETaskState.finish }] });
  // Accepts the claim of 101, which removes it from the list.
  receive(12503, { res: 1, msg: '', id: 101 });
  // Neither id is in the list yet, so the push itself must add it with the right state: 102 has
  // reached its goal with 20, and 201 is still at 0.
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
  // The index in the reply counts from 1, so 2 means the second box. Taken as an array position,
  // it would miss the list of two.
  receive(30504, { res: 1, msg: '', index: 2 });
  expect(AcvCtrl.gInst().activity?.active_list.map(({ status }) => status)).toEqual([1, 2]);
});

// The list starts empty, so there is no earlier count to raise. The new record must take 2 from
// the reply.
test('the first record of a purchase takes the count of the reply', () => {
  receive(30118, { gift_list: [] });
  receive(30119, { res: 1, msg: '', gift_id: 100015, buy_times: 2 });
  expect(WelfareCtrl.gInst().model.getGrowUpGiftNewById(100015)?.buy_times).toBe(2);
});

// Fills each record with something that can be claimed or bought, then sends every reply twice,
// first refused and then accepted. The refusal must change nothing. The accepted copy must change
// something, which shows that the reply had an effect to hold back.
test('what is refused stays as it was', () => {
  const status = ETaskState.finish;
  const task_list = [{ task_id: 1000, progress: 100, status }];
  const gift_list = [{ gift_id: 1, remain_num: 3 }];
  const packs = { gift_list: [], is_reward: 0 };
  // Each reply contains only the fields that a claim or a purchase changes.
  for (const [id, record] of [
    [12501, { achieve_list: [{ id: 101, progress: 10, status }] }],
    [30501, { task_list: [{ task_id: 3, progress: 1, status }], active_list: [{ status }] }],
    [30801, { is_new: 0, day: 1, day_list: [] }],
    [30901, { end_time: 2 ** 32 - 1, day: 1, treasure_list: [], day_list: [{ day: 1, task_list, gift_list }] }],
    [30101, { is_sign: 0, cont_days: 0, acc_days: 0, is_cont_award: 0, is_crg_award: 0 }],
    [30105, { card_list: [{ card_id: 1, expire: 1, is_award: 0 }] }],
    [30108, packs],
    [30112, { grade: 1, fund_list: [{ fund_id: 1, is_reach: 1, is_reward: 0 }] }],
    [30118, packs],
    [31001, { privilege_list: [] }],
  ] as const)
    receive(id, { deprecate_task_list: [], ...record } as never);
  const tasks = AcvCtrl.gInst();
  const welfare = WelfareCtrl.gInst();
  // Takes a deep copy, because a controller may change its records in place. Without the copy, the
  // state before and after could be the same object and would always be equal.
  const held = () => {
    const { scmd30101Data, scmd30105Data, scmd30108Data, scmd30112Data, scmd30118Data, scmd31001Data } = welfare.model;
    return structuredClone([
      ...[
        tasks.acvDt,
        tasks.taskDt,
        tasks.activity,
        SeTgtCtrl.gInst().info,
        SevenLoginCtrl.gInst().info,
        welfare.shareStatus,
      ],
      ...[scmd30101Data, scmd30105Data, scmd30108Data, scmd30112Data, scmd30118Data, scmd31001Data],
    ]);
  };
  const before = held();
  for (const [id, record] of [
    [12503, { id: 101 }],
    [30503, { task_id: 3 }],
    [30504, { index: 1 }],
    [30802, { day: 1 }],
    [30904, { task_id: 1000 }],
    [30905, { treasure_id: 1 }],
    [30906, { gift_id: 1, remain_num: 2 }],
    [30102, {}],
    [30103, {}],
    [30104, {}],
    [30107, { card_id: 1 }],
    [30109, { gift_id: 1, buy_times: 1 }],
    [30115, {}],
    [30114, { fund_id: 1 }],
    [30119, { gift_id: 1, buy_times: 1 }],
    [31002, { gift_id: 1, expire_date: 0 }],
    [31006, { status: 1 }],
  ] as const) {
    receive(id, { res: 0, msg: '条件不足', ...record } as never);
    expect(held(), String(id)).toEqual(before);
    receive(id, { res: 1, msg: '', ...record } as never);
    expect(held(), `${id}, accepted`).not.toEqual(before);
    // Puts the new state into the same array, so the next reply is compared with what this one
    // left behind.
    before.splice(0, before.length, ...held());
  }
});

// Every row ends with nothing left to claim, so the dot in the next row can come only from that
// row's own message.
test('each reward that waits lights its button in the city by itself', () => {
  // The city methods are replaced, so the test reads the values passed to them and doesn't depend
  // on the city view.
  const setDot = vi.spyOn(CityCtrl.gInst(), 'setAcivityBtnRed').mockReturnValue(undefined);
  const setTaskDot = vi.spyOn(CityCtrl.gInst(), 'setAchieveActRed').mockReturnValue(undefined);
  // Fixes the time at 9. The pass that starts at 1 has begun, a card that expires at 1 has run
  // out, and one that expires at 2 ** 32 - 1 is still valid.
  vi.spyOn(NetMgr.gInst(), 'getTime').mockReturnValue(9);
  const level = { lev: 1, award: [{ base_id: 2, quantity: 5 }], award2: [] };
  // Gives the pass one level with a reward on its first track. The 19122 messages below say
  // whether that reward is claimed.
  receive(19121, { id: 1, status: 1, lev: 1, is_adv: 0, start_time: 1, lev_award_list: [level] } as never);
  const standing = { status: 1, lev: 1, is_adv: 0, week_tasks: [], month_tasks: [] };
  // Each function gets 1 for a waiting reward and 2 for a claimed one. The pass record counts from
  // 0, so 1 is taken off there.
  for (const [id, stateOf] of [
    [12501, (status: number) => ({ achieve_list: [{ id: 101, progress: 10, status }] })],
    [30501, (status: number) => ({ task_list: [{ task_id: 3, progress: 1, status }], active_list: [] })],
    [30505, (status: number) => ({ active_list: [{ status }] })],
    [19122, (is_reward: number) => ({ ...standing, lev_award: [{ lev: 1, is_reward: is_reward - 1 }] })],
  ] as const) {
    const dots = [1, 2].map((status) => {
      receive(id, stateOf(status) as never);
      // Sends achievement progress after the state under test. The dot is read after this push, so
      // it must still count rewards from the other sources.
      receive(12502, { id: 101, progress: 10 });
      return setTaskDot.mock.lastCall?.[0];
    });
    expect(dots, String(id)).toEqual([true, false]);
  }

  const { welfareGroup, rechargeGroup } = EActivityId;
  const month = { cont_days: 1, acc_days: 1, is_cont_award: 0, is_crg_award: 0, cont_cycle: 1, acc_cycle: 1 };
  const fund = { fund_id: 1, is_reach: 1 };
  // For each button: a reply with something to claim, then one without.
  for (const [button, id, ...states] of [
    [welfareGroup, 30101, { ...month, is_sign: 0 }, { ...month, is_sign: 1 }],
    [welfareGroup, 30105, ...[2 ** 32 - 1, 1].map((expire) => ({ card_list: [{ card_id: 1, expire, is_award: 0 }] }))],
    [welfareGroup, 30112, ...[0, 1].map((is_reward) => ({ grade: 1, fund_list: [{ ...fund, is_reward }] }))],
    [rechargeGroup, 30108, ...[0, 1].map((is_reward) => ({ gift_list: [], is_reward }))],
  ] as const) {
    const dots = states.map((state) => {
      receive(id, state as never);
      // Other buttons may be set by the same message, so this finds the latest call for the button
      // of this row.
      return setDot.mock.calls.findLast(([each]) => each === button)?.[1];
    });
    expect(dots, String(id)).toEqual([true, false]);
  }
});
