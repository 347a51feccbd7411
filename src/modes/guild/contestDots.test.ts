/*
 * Checks when the guild war and the guild boss light their red dots, and that each attack goes to
 * the target chosen for it. No server is involved: the controllers register their handlers into a
 * map, and `receive` calls these with made-up messages. The net time stands at 150, which the
 * messages place inside a phase from 100 to 200. Requests are caught by the mocked `sendMsg`,
 * whose calls the last test reads.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { FightCtrl } from '#fight/FightCtrl';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { RedCtrl, RoleCtrl, SoundMgr, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { int64, type RecvId, type RecvRecord } from '#net/protocol';
import { useBuiltTables } from '#test/support/tables';
import { GldBsCtrl } from './boss/GldBsCtrl';
import { GuildRed } from './GuildConst';
import { GldWrCtrl } from './war/GldWrCtrl';

const handlers = new Map<number, (event: never) => void>();
/**
 * Runs the handler at once, so its effects can be checked on the next line. An id without a
 * handler is passed over silently.
 */
const receive = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)?.({ netData } as never);
const isLit = (key: string) => RedCtrl.gInst().getRedDotIsShow(key);
/**
 * Serves as both the role id and the guild id of the player; a box message with this role id
 * counts as the player's own.
 */
const own = int64.from(7);

beforeEach(() => {
  useBuiltTables();
  const net = NetMgr.gInst();
  vi.spyOn(net, 'addNetEventListener').mockImplementation((id, handler) => void handlers.set(id, handler));
  vi.spyOn(net, 'sendMsg').mockReturnValue(true);
  vi.spyOn(net, 'getTime').mockReturnValue(150);
  vi.spyOn(net, 'getTheServerDay').mockReturnValue(5);
  vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue({ rid: own, guild_id: own } as never);
  vi.spyOn(RoleCtrl.gInst(), 'level', 'get').mockReturnValue(100);
  vi.spyOn(SoundMgr.gInst(), 'loadSound').mockImplementation(() => {});
  // Has to come after the spies, since the handlers reach the map only through the mocked
  // `addNetEventListener`.
  for (const ctrl of [GldWrCtrl.gInst(), GldBsCtrl.gInst()]) ctrl.regNetLit();
});

test('the war calls while an attack is left, and then while a box is', () => {
  const phase = { code: 1, msg: '', is_cls: 0, challenge_stime: 100, challenge_etime: 200, box_etime: 0 };
  const entry = (has_box: number, is_before = 1) => receive(18134, { has_box, is_before });
  entry(0);
  const bar = vi.spyOn(MainCtrl.gInst(), 'setFuncRedPointVisible').mockReturnValue(undefined);
  const city = CityCtrl.gInst();
  const time = vi.spyOn(city, 'setAcivityBtnTime');
  const dot = vi.spyOn(city, 'setAcivityBtnRed');
  // Of three attacks, two used leave one and light the dot; three used put it out. The bar and the
  // city button must follow the same state.
  const calls = [2, 3].map((challenge_times) => {
    receive(18125, { ...phase, status: 1, challenge_times });
    expect(bar).toHaveBeenLastCalledWith(funcGroup.guild, challenge_times < 3);
    expect(dot).toHaveBeenLastCalledWith(EActivityId.guideWar, challenge_times < 3);
    return isLit(GuildRed.warFight);
  });
  expect(calls).toEqual([true, false]);
  expect(time).toHaveBeenLastCalledWith(EActivityId.guideWar, phase.challenge_etime, 'gldwr');
  // Gives all attacks back first, so that only `is_before` 0 in the next message can be what keeps
  // the dot dark.
  receive(18125, { ...phase, status: 1, challenge_times: 0 });
  entry(0, 0);
  expect(isLit(GuildRed.warFight)).toBe(false);

  entry(1);
  const box = { code: 1, msg: '', pos: 1, award_id: 10, role_name: '' };
  // A box opened by role 8 leaves the dot lit; only the player's own opening, as role 7, puts it
  // out.
  receive(18132, { ...box, role_id: int64.from(8) });
  expect(isLit(GuildRed.warBox)).toBe(true);
  receive(18132, { ...box, role_id: own });
  expect(isLit(GuildRed.warBox)).toBe(false);
  // The limit is inclusive: day 2 is refused with a text, day 3 is open and gives undefined.
  const refusals = [2, 3].map((day) => {
    vi.spyOn(NetMgr.gInst(), 'getTheServerDay').mockReturnValue(day);
    return GldWrCtrl.gInst().refusal;
  });
  expect(refusals).toEqual(['开服3天后开启', undefined]);
});

test('the boss calls while a try of the present phase is left', () => {
  // At time 150 the challenge phase is running. Two of three attacks used light the dot although
  // all plunders are gone; three used leave it dark although no plunder has been made.
  const calls = [
    [2, 3],
    [3, 0],
  ].map(([boss_times = 0, snatch_times = 0]) => {
    receive(31201, {
      figure_id: 0,
      challenge_stime: 100,
      challenge_etime: 200,
      snatch_stime: 200,
      snatch_etime: 300,
      boss_times,
      next_boss_time: 0,
      snatch_times,
      next_snatch_time: 0,
    });
    // The guild boss begins on the server's second day.
    vi.spyOn(NetMgr.gInst(), 'getTheServerDay').mockReturnValue(2);
    return GldBsCtrl.gInst().getRed();
  });
  expect(calls).toEqual([true, false]);
});

// Views and the formation screen are mocked away, so the test calls the sending methods itself.
// These take no target, so each must remember the one given in the step before.
test('each attack and each plunder is for whom it was prepared', () => {
  vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);
  vi.spyOn(EmbattleCtrl.gInst(), 'openEmbattle').mockReturnValue(undefined);
  vi.spyOn(FightCtrl.gInst(), 'gCanFight').mockReturnValue(true);
  const war = GldWrCtrl.gInst();
  const boss = GldBsCtrl.gInst();
  war.cityLs = [{ cityId: 4 }, { cityId: 5 }] as never;
  const sent = vi.mocked(NetMgr.gInst().sendMsg);
  // Two rounds show that a new choice replaces the old: city 4 and id 0 first, then city 5 and id
  // 1. The attack is read before the plunder is sent, because `lastCall` would then hold the
  // plunder.
  const asked = [0, 1].map((at) => {
    war.showCtInfo(at);
    war.chanllegeHdr();
    const attack = sent.mock.lastCall;
    boss.plunder(int64.from(at));
    boss.qdHandler();
    return [attack, sent.mock.lastCall];
  });
  expect(asked).toEqual(
    [0, 1].map((at) => [
      [18133, { city_id: 4 + at }],
      [31206, { id: int64.from(at) }],
    ]),
  );
  // After an attack the attacked city is chosen again, even if the player has looked at another city since.
  war.showCtInfo(0);
  // The last attack went to city 5 and the player then looked at city 4, so coming back must
  // choose 5.
  war.turnBack();
  expect(war._cityDt).toEqual({ cityId: 5 });
  expect(war.attackedCity).toEqual({ cityId: 5 });
  // An attack in the war uses up a try, so the client asks for the state again.
  sent.mockClear();
  receive(18133, { code: 1, msg: '', damage: int64.from(5) });
  expect(sent.mock.calls).toEqual([[18125], [18134]]);
  // The result of each boss fight is kept for its result screen.
  const done = { res: 1, msg: '' };
  // The 64-bit values arrive as objects and are kept as plain numbers: the damage of 700 first,
  // the 7 points second. The state is asked for again afterwards, as the fight has changed the
  // tries.
  receive(31204, { ...done, damage: int64.from(700), get_boss_score: int64.from(7) } as never);
  expect(boss.outcome).toEqual({ value1: 700, value2: 7 });
  expect(sent).toHaveBeenLastCalledWith(31201);
  // A plunder has only its points to show, so the second value of the attack before must not
  // remain.
  receive(31206, { ...done, get_snatch_score: int64.from(9) } as never);
  expect(boss.outcome).toEqual({ value1: 9 });
});
