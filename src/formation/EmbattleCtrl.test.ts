/*
 * Hands answers to request 14012 straight to the controller's registered handler, with the view
 * manager reporting the formation screen as open, and records which of them come out again as
 * EVT3.
 */
import { expect, test, vi } from 'vitest';
import { ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { embattleSecType, embattleType } from './EmbattleConst';
import { EmbattleCtrl } from './EmbattleCtrl';

test("the main line's answer leaves the formation of another mode alone", () => {
  const ctrl = EmbattleCtrl.gInst();
  const handlers = new Map<number, (record: object) => void>();
  vi.spyOn(NetMgr.gInst(), 'addNetEventListener').mockImplementation((id, handler) => {
    handlers.set(id, (netData) => handler({ netData } as never));
  });
  vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);
  vi.spyOn(ViewMgr.gInst(), 'viewIsVisible').mockReturnValue(true);
  const shown: number[] = [];
  ctrl.model.on('EVT3', ({ type }) => shown.push(type));
  ctrl.regNetLit();

  ctrl.openEmbattle(embattleType.gldWr, embattleSecType.gldWr);
  // The base answers fail the check on embType in showSaved, both before and after the screen has
  // been filled, so EVT3 fires once.
  for (const type of [embattleType.base, embattleType.gldWr, embattleType.base])
    handlers.get(14012)?.({ res: 1, msg: '', type, sign: 0, pos_list: [], hp_list: [], assist_list: [] });
  expect(shown).toEqual([embattleType.gldWr]);
});
