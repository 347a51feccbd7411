/*
 * Tests the adventure controllers without opening a screen: when their red dots are lit, when a
 * refresh of the dispatches asks first, and which hero is picked for a dispatch. Spies replace the
 * role, the clock, the item counts and the network, while a helper in the test writes state
 * straight into a controller and reads the outcome. The controllers are shared instances, so a
 * state outlives the call that wrote it; the helpers therefore write theirs afresh on each call.
 */
import { expect, test, vi } from 'vitest';
import { AlertCtrl, RoleCtrl } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { MAX_TRAVEL_VALUE } from '#idle/HangupConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { NetMgr } from '#net/NetMgr';
import { useBuiltTables } from '#test/support/tables';
import { DiceCtrl } from './dice/DiceCtrl';
import { TravelCtrl } from './dispatch/TravelCtrl';
import { XunBCtrl } from './hunt/XunBCtrl';
import { YsEctCtrl } from './mine/YsEctCtrl';

/**
 * An end at `NOW` counts as reached and one at `NOW + 1` doesn't, so the cases below test both
 * sides of the limit.
 */
const NOW = 1000;

const playAs = (role: object) => vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue(role as never);

vi.spyOn(NetMgr.gInst(), 'getTime').mockReturnValue(NOW);

test('the dispatches have a dot while travel value would be lost, or somebody is home', () => {
  const isRed = (travel: number, ...ends: number[]) => {
    playAs({ travel });
    const events = ends.map((finish_time) => ({ finish_time }));
    TravelCtrl.gInst().travelInfo = { events, away: [], freeRefreshes: 2 } as never;
    return TravelCtrl.gInst().TrlRed;
  };
  expect([isRed(MAX_TRAVEL_VALUE), isRed(0, 0, NOW)]).toEqual([true, true]);
  // Everything just misses: one point below the maximum, a dispatch that hasn't begun (0) and one
  // that is still under way.
  expect(isRed(MAX_TRAVEL_VALUE - 1, 0, NOW + 1)).toBe(false);
});

test('the dice have a dot while a roll is free, or another round is open', () => {
  // By default, the dot depends on the next round alone: no free roll, round 2 of 3 complete, and
  // a recharge today.
  const isRed = (state: object, every_day_charge = 6) => {
    playAs({ every_day_charge });
    DiceCtrl.gInst().infoDt = { left_free_times: 0, percent: 100, round: 2, max_round: 3, ...state } as never;
    return DiceCtrl.gInst().getRed();
  };
  expect([isRed({}), isRed({ left_free_times: 1, percent: 0 }, 0)]).toEqual([true, true]);
  // Each case takes away one condition: the recharge, the last percent of the map, or the round
  // that would follow.
  expect([isRed({}, 0), isRed({ percent: 99 }), isRed({ round: 3 })]).toEqual([false, false, false]);
});

test('the hunt has a dot while one of its tiers has a gift', () => {
  const isRed = (...tiers: boolean[]) => {
    // Tiers count from 1, but the list starts at 0.
    vi.spyOn(XunBCtrl.gInst(), 'infoOf').mockImplementation((tier) => ({ isRed: tiers[tier - 1] }) as never);
    const button = vi.spyOn(CityCtrl.gInst(), 'setAcivityBtnRed').mockReturnValue(undefined);
    XunBCtrl.gInst().updateRed();
    return button.mock.lastCall?.[1];
  };
  expect([isRed(true, false), isRed(false, true), isRed(false, false)]).toEqual([true, true, false]);
});

test('the mine has a dot while jade is ready, or a shovel and a field are free', async () => {
  await useBuiltTables();
  const isRed = (shovels: number, ...fields: [shovel_id: number, end_time: number][]) => {
    vi.spyOn(PropsCtrl.gInst(), 'findGoodsNum').mockReturnValue(shovels);
    const list = fields.map(([shovel_id, end_time], at) => ({ id: at + 1, shovel_id, item_id: 0, end_time }));
    YsEctCtrl.gInst().ectBsDt = { is_active_privilege: 0, list } as never;
    return YsEctCtrl.gInst()._isRed;
  };
  expect([isRed(0, [1, NOW]), isRed(1, [1, NOW + 1], [0, 0])]).toEqual([true, true]);
  // A free field is no use without a shovel, nor a shovel without a free field.
  expect([isRed(0, [1, NOW + 1], [0, 0]), isRed(1, [1, NOW + 1])]).toEqual([false, false]);
});

test('a refresh asks first while an epic dispatch is on offer', () => {
  const alert = vi.spyOn(AlertCtrl.gInst(), 'showAlert').mockReturnValue(undefined);
  const send = vi.spyOn(NetMgr.gInst(), 'sendMsg').mockReturnValue(true);
  const asks = (rare_id: number, finish_time: number) => {
    TravelCtrl.gInst().travelInfo = { events: [{ rarity: { rare_id }, finish_time }] } as never;
    TravelCtrl.gInst().refresh();
    return [alert.mock.calls.length, send.mock.calls.length];
  };
  // The pairs are running totals. The alert is never confirmed, so the first call sends nothing;
  // the other two send at once, because the epic dispatch has already begun or the rarity is
  // lower.
  expect([asks(4, 0), asks(4, NOW), asks(3, 0)]).toEqual([
    [1, 0],
    [1, 1],
    [1, 2],
  ]);
});

test('nobody who is away is chosen for another dispatch', () => {
  // All three heroes have the stars, but hero 1 is away. The single condition needs one hero, so 3
  // is left out as well.
  const heroes = [1, 2, 3].map((id) => ({ id, base_id: id, realm: 1, star: 5 }));
  vi.spyOn(HeroCtrl.gInst(), 'getHeroDataByRealm').mockReturnValue(heroes as never);
  TravelCtrl.gInst().travelInfo = { events: [], away: [1], freeRefreshes: 2 };
  expect(
    TravelCtrl.gInst()
      .getHeroList([{ realm: 0, star: 5 }])
      .map(({ id }) => id),
  ).toEqual([2]);
});
