/*
 * Feeds two accepted draw replies straight into the handlers that the controller registers, with
 * the network and the views stubbed. It checks that each reply announces its own tactic, and that
 * the request for possible wearers is the last message sent.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { TacticsCtrl } from './TacticsCtrl';

test('the tactic that has been drawn is the one that is shown, and may give a hero a dot', () => {
  const ctrl = TacticsCtrl.gInst();
  const answers = new Map<number, (reply: object) => void>();
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
    answers.set(id, (netData) => handler({ netData } as never));
  });
  // No view opens here, so tacMainUi isn't visible and each reply takes the path through opAct.
  vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);
  const ask = vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(true);
  const shown: number[] = [];
  ctrl.model.on('EVT6', (baseId) => shown.push(baseId));
  ctrl.regNetLit();
  for (const base_id of [8000103, 8000105]) answers.get(12702)?.({ res: 1, msg: '', base_id });
  expect(shown).toEqual([8000103, 8000105]);
  expect(ask).toHaveBeenLastCalledWith(12710);
});
