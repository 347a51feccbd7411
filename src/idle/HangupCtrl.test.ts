/*
 * Feeds server records straight into the campaign's controller and checks what it sends to its
 * views, with no connection or map loading. Setup catches the handlers that the controller
 * registers, keyed by message id, and the tests call them with plain records. All tests share one
 * controller, so state carries over from one to the next unless a test replaces or clears it.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { SceneMgr } from '#render/SceneMgr';
import { useBuiltTables } from '#test/support/tables';
import { EHgRedType } from './HangupConst';
import { HangupCtrl } from './HangupCtrl';

const ctrl = HangupCtrl.gInst();
const handlers = new Map<number, (record: object) => void>();

beforeAll(() => {
  useBuiltTables();
  // With the map already current, `updateCurStage` sets the stage at once instead of waiting for a
  // scene to load.
  vi.spyOn(SceneMgr.gInst(), 'isCurMap').mockReturnValue(true);
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
    handlers.set(id, (netData) => handler({ netData } as never));
  });
  // Must follow the spy, or `handlers` stays empty and the optional calls below silently do
  // nothing.
  ctrl.regNetLit();
});

test('who has left before the next chapter opens finds the chapter list as it is then', () => {
  // Nobody awaits the reply, so `leftStageId` stays unset and the list is built for stage 41, not
  // for 40 with its step into chapter 3.
  NetMgr.gInst().since = { isThere: false, isIdle: false };
  handlers.get(14108)?.({ res: 1, msg: '', chapter_id: 3, next_id: 41 });

  let states: string[] = [];
  ctrl.model.on('INIT_CHAPTER_EVT', (entries) => {
    states = entries.map(({ state }) => state);
  });
  ctrl.exeAfterChapterView();
  expect(states).toEqual(['passed', 'passed', 'idling', 'locked', 'locked', 'locked']);
});

/** The stage of a boss award that the server announces after the login. */
const NEXT_AWARD = 25;

// An unfinished stage 5 means 4 is won; a waiting chapter or `pass_all` counts `cur_id` itself.
test.each([
  [{ cur_id: 5 }, 4, [2, 3]],
  [{ cur_id: 20, need_to_active: 2 }, 20, [2, 3, 5, 8, 10, 15, 20]],
  [{ cur_id: 5, pass_all: 1 }, 5, [2, 3, 5]],
])('at %o every award up to the last stage won can be claimed', (standing, won, stages) => {
  const reward_ids = [{ id: 1 }];
  let claimable: number[] = [];
  ctrl.model.once('UPDATE_BOSS_VIEW_EVT', (entries) => {
    claimable = entries.filter(({ isPass, isGain }) => isPass && !isGain).map(({ stageId }) => stageId);
  });
  handlers.get(14101)?.({ reward_ids, need_to_active: 0, pass_all: 0, max_minute: 1000, ...standing });
  // Has to come second, because 14101 replaces the claimable set that this adds to.
  handlers.get(14107)?.({ guard_ids: [{ id: NEXT_AWARD }] });
  ctrl.awards.exeAfterBossAwardView();
  expect([claimable, ctrl.wonStage]).toEqual([[...stages, NEXT_AWARD], won]);
});

test('the dot of the campaign stays for as long as there is any reason', () => {
  // Drops red dot reasons left by earlier tests, which would keep the last call true.
  ctrl.clearCtrlState();
  const dot = vi.spyOn(MainCtrl.gInst(), 'setFuncRedPointVisible');
  for (const [type, isShown] of [
    [EHgRedType.quick, true],
    [EHgRedType.travel, true],
    [EHgRedType.quick, false],
    [EHgRedType.travel, false],
  ] as const)
    ctrl.setHgRedVisible(type, isShown);
  expect(dot.mock.calls).toEqual([true, true, true, false].map((isShown) => [funcGroup.fight, isShown]));
});
