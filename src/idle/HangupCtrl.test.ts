import { expect, test, vi } from 'vitest';
import { NetMgr } from '#net/NetMgr';
import { SceneMgr } from '#render/SceneMgr';
import { useBuiltTables } from '#test/support/tables';
import { HangupCtrl } from './HangupCtrl';

test('who has left before the next chapter opens finds the chapter list as it is then', () => {
  useBuiltTables();
  const ctrl = HangupCtrl.gInst();
  const handlers = new Map<number, (record: object) => void>();
  vi.spyOn(SceneMgr.gInst(), 'isCurMap').mockReturnValue(true);
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
    handlers.set(id, (netData) => handler({ netData } as never));
  });
  ctrl.regNetLit();
  NetMgr.gInst().since = { isThere: false, isIdle: false };
  handlers.get(14108)?.({ res: 1, msg: '', chapter_id: 3, next_id: 41 });

  let states: string[] = [];
  ctrl.model.on('INIT_CHAPTER_EVT', (entries) => {
    states = entries.map(({ state }) => state);
  });
  ctrl.exeAfterChapterView();
  expect(states).toEqual(['passed', 'passed', 'idling', 'locked', 'locked', 'locked']);
});
