/*
 * Calls the controllers directly on small hand-made states, cast to `never` because they hold just
 * some of the fields. No server takes part: the roster, the question and the request to enter a
 * layer are replaced by spies on the shared instances.
 */
import { expect, test, vi } from 'vitest';
import { AlertCtrl } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BASE_ID_ELRS } from '#items/PropsConst';
import { OpenState } from './grid/ElrConst';
import { ElrCtrl } from './grid/ElrCtrl';
import { EEvtSt } from './MzConst';
import { MzCtrl } from './MzCtrl';
import { BOSS_CELL } from './path';

test('once the gates have closed, the shop has a dot as long as the jade buys something there', () => {
  const ctrl = ElrCtrl.gInst();
  // The defaults just pass: a price of 100 with 100 jade, layer 3 of 3, 1 bought of 2. An override
  // can then turn the result by itself.
  const isRed = (state: object, ware: object = {}) => {
    const needs = { cost_bid: BASE_ID_ELRS, cost_num: 100, min_lev: 0, buy_layer: 3, limit_num: 2, had_num: 1 };
    ctrl.baseDt = { is_activity_open: OpenState.ended, trigrams_money: 100, layer: 3, ...state } as never;
    ctrl.shopDt = { status: 1, end_time: 0, buy_list: [{ ...needs, ...ware }] } as never;
    return ctrl.cShopRed();
  };
  // A `limit_num` of 0 means no limit, so 9 already bought don't matter.
  expect([isRed({}), isRed({}, { had_num: 9, limit_num: 0 })]).toEqual([true, true]);
  expect(
    [{ trigrams_money: 99 }, { layer: 2 }, { is_activity_open: OpenState.open }].some((state) => isRed(state)),
  ).toBe(false);
  expect([{ had_num: 2 }, { min_lev: 50 }].some((ware) => isRed({}, ware))).toBe(false);
});

test('only heroes of the right kind and stars can be swapped', () => {
  // The ids are the positions in this list, so the expected 0 is the first row.
  const roster = [
    [105020, 5],
    [105020, 6],
    [105040, 4],
    [205010, 5],
  ].map(([base_id, star], id) => ({ id, base_id, star }));
  vi.spyOn(HeroCtrl.gInst(), 'getHeroDataByRealm').mockReturnValue(roster as never);
  expect(
    MzCtrl.gInst()
      .swap.gZhHeroLs()
      .map(({ id }) => id),
  ).toEqual([0]);
});

test('who has never cleared the maze is led on to a layer of the normal mode', () => {
  const ctrl = MzCtrl.gInst();
  // Agrees to the question at once, so `dealExit` reaches `sd20204` before it returns.
  const asked = vi.spyOn(AlertCtrl.gInst(), 'showAlert').mockImplementation(({ backFun }) => void backFun?.());
  const entered = vi.spyOn(ctrl, 'sd20204').mockImplementation(() => {});
  const chest = { status: 1, item_list: [] };
  const event_list = [{ index: BOSS_CELL, status: EEvtSt.fns }];
  ctrl.baseDt = { event_list, boos_reward: [chest], layer: 1, open_diff: 0 } as never;
  ctrl.dealExit();
  expect([asked.mock.calls.length, entered.mock.calls]).toEqual([1, [[0]]]);
});
