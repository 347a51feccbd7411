/*
 * Feeds made-up server replies into the controller's own handlers and checks what it then holds,
 * sends and shows. Registration runs once, with the listener call replaced so that the handlers
 * land in a map keyed by message id. The cases share one controller and its model, so its state is
 * cleared before each case.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { SoundMgr, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RecvId, RecvRecord } from '#net/protocol';
import { SettingCtrl } from './SettingCtrl';

const handlers = new Map<number, (event: unknown) => void>();
vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
  handlers.set(id, handler as (event: unknown) => void);
});
const sent = vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(true);
const tips = vi.spyOn(ViewMgr.gInst(), 'showTips');
const muted = vi.spyOn(SoundMgr.gInst(), 'quietMusic');
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id> | null) => handlers.get(id)!({ netData });
const saves = () => sent.mock.calls.map(([, record]) => record?.content);

const ctrl = SettingCtrl.gInst();
const { model } = ctrl;
ctrl.regNetLit();

// Clearing the mocks drops their recorded calls but keeps their replacements, and the map of
// handlers stays filled.
beforeEach(() => {
  ctrl.clearCtrlState();
  vi.clearAllMocks();
});

describe('settings', () => {
  test.each(['{}', '', '{broken', 'null', '[1]', '7', undefined])('%j counts as those of a new player', (content) => {
    receive(11101, content === undefined ? null : { content });
    // Each save holds the whole object as it is at that moment: music is filled in first, so the
    // first text has no sound yet.
    expect(saves()).toEqual(['{"music":true}', '{"music":true,"sound":true}']);
  });

  test('nothing is saved before they arrive; then every key is kept, known or not', () => {
    ctrl.setSysSetValue('rfScale', 2);
    receive(11101, { content: '{"later":1,"music":false}' });
    expect(muted).toHaveBeenCalled();
    ctrl.setSysSetValue('kf_rank_18', '');
    ctrl.setSysSetValue('kf_rank_20', undefined);
    // The first save comes from the missing sound, not from rfScale, which was set too early. An
    // empty string is saved, undefined is not.
    expect(saves()).toEqual([
      '{"later":1,"music":false,"sound":true}',
      '{"later":1,"music":false,"sound":true,"kf_rank_18":""}',
    ]);
  });
});

describe('looks', () => {
  test('a title that is gained again stays one entry, worn as before', () => {
    receive(12214, { id: 1, time: 5 });
    expect([model.getSettingRedStatus(), model.scmd12211Data]).toEqual([true, undefined]);
    receive(12211, { arr: [{ id: 1, time: 5, state: 1 }] });
    for (const id of [1, 2]) receive(12214, { id, time: 9 });
    expect(model.scmd12211Data?.arr).toEqual([
      { id: 1, time: 9, state: 1 },
      { id: 2, time: 9, state: 0 },
    ]);
  });

  test('a look that is refused is not worn', () => {
    const arr = [1, 2].map((id) => ({ id, time: 0, state: Number(id === 1), cond1: 1, cond2: 1 }));
    // Cloned because the handlers change entries in place, so shared entries would let one list
    // alter another.
    for (const id of [12211, 12221, 12231, 12241] as const)
      receive(id, { cur_id: 1, arr: structuredClone(arr) } as never);
    const worn = () => [
      ...[model.scmd12231Data?.cur_id, model.scmd12241Data?.cur_id],
      ...[model.scmd12211Data, model.scmd12221Data].map((list) => list?.arr.find(({ state }) => state === 1)?.id),
    ];
    // The refusal (res 0) runs first and must leave look 1 on; res 1 then moves every kind to look
    // 2.
    const after = [0, 1].map((res) => {
      for (const id of [12213, 12223, 12232, 12242] as const) receive(id, { res, msg: '条件不足', id: 2 });
      return worn();
    });
    expect(after).toEqual([
      [1, 1, 1, 1],
      [2, 2, 2, 2],
    ]);
  });

  test('so does a bubble, and a refused one is not worn', () => {
    receive(12251, { wear_id: 3, arr: [{ id: 3, time: 5 }] });
    for (const id of [3, 2]) receive(12252, { id, time: 9 });
    receive(12253, { res: 2, msg: '已过期', id: 2 });
    expect(model.scmd12251Data).toEqual({
      wear_id: 3,
      arr: [
        { id: 2, time: 9 },
        { id: 3, time: 9 },
      ],
    });
    expect(tips).toHaveBeenCalledWith('已过期');
  });
});
