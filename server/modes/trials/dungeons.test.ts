/*
 * Plays the dungeon modes through client requests: resource dungeons, the tower, the roads with
 * borrowed heroes, and the secret realms. Stage ids are a base for the mode plus the number of the
 * stage. Most checks depend on entries, progress and clock left by the lines before them, so steps
 * cannot be moved freely. Results are read from the messages that the server sends, and the totals
 * kept for tasks are checked beside them.
 */
import { expect, test } from 'vitest';
import { embattleType } from '#formation/EmbattleConst';
import { ECountryType } from '#framework';
import { Bubble, Title } from '#looks/lookIds';
import { buyType, RESOURCE_TYPES, dailyDungeonType as Type } from '#modes/trials/dungeons/DailyDungeonConst';
import { floorsTypeOf, gDgnBase } from '#modes/trials/dungeons/dungeonRules';
import { dungeonRows } from '#modes/trials/tables';
import { RankType } from '#ranks/RankConst';
import { DAY, HOUR } from '#server/core';
import { RECORDS_KEPT } from '#server/fight/records';
import { placesOf } from '#server/formation/lineUps';
import { heroesOf } from '#server/heroes/roster';
import { heldLook } from '#server/settings/looks';
import { lifetime } from '#server/tasks/deeds';
import type { Deed } from '#tasks/deeds';
import { Privilege } from '#tasks/welfare/WelfareConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { realmBoard } from './boards';
import { entries } from './progress';

const COIN = 20_000;
const TOWER = 10_000;
const WEI_ROAD = 80_000;
const SHU_ROAD = 90_000;
const WEI_REALM = 71_000;
const SHU_REALM = 72_000;
const WU_REALM = 73_000;
const GUAN_YU = 205010;

const challenge = (player: TestPlayer, dungeon_id: number) => player.request(11001, { dungeon_id });
const sweep = (player: TestPlayer, dungeon_id: number) => player.request(11005, { dungeon_id });

/**
 * The totals that the tasks keep for these deeds: how often the player has done them, or how far the player has come.
 */
const counted = (player: TestPlayer, ...deeds: Deed[]) =>
  player.act((self) => deeds.map((deed) => lifetime.of(self, deed)));

/**
 * Roads have a request of their own. A refusal arrives as 11099 and has priority here; otherwise
 * the answer is 11001, with an empty `msg` on success. A borrowed hero is placed at 6, away from
 * the player's own hero at 1.
 */
function fightRoad(player: TestPlayer, id: number, assist_role_id = 0) {
  player.send(11020, { id, assist_role_id, assist_pos: assist_role_id ? 6 : 0 });
  return player.received(11099).at(-1) ?? player.last(11001);
}

/** Saves the main line-up for a mode, without its first hero. */
function fieldFive(player: TestPlayer, type: number): void {
  // Leaving out a hero makes the side weaker and gives it a recognizable size, which shows that
  // the mode uses its own line-up.
  const list = player.act((self) => placesOf(self, embattleType.base).slice(1));
  player.send(14010, { type, sign: 0, list });
}

function fieldGuanYu(player: TestPlayer): void {
  const id = player.act((self) => heroesOf(self).find(({ base_id }) => base_id === GUAN_YU)?.id ?? 0);
  player.send(14010, { type: embattleType.singCamp_shu, sign: 0, list: [{ pos: 1, id }] });
}

test('a resource dungeon takes an entry for each victory and sweep, sells more, and is fresh the next day', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const { coin, gold } = player.role;
  expect(sweep(player, COIN + 5).msg).toBe('通关后才能扫荡');
  challenge(player, COIN + 5);
  // The filter ignores other messages. What matters is the order: the answer, then the rewards,
  // then the fight.
  expect(player.commands.filter((id) => [11001, 17021, 14002].includes(id))).toEqual([11001, 17021, 14002]);
  sweep(player, COIN + 5);
  expect(player.last(11004)).toMatchObject({ type: Type.coin, enter_count: 2, today_pass: 1 });
  // The victory and the sweep have used both entries of the day.
  expect(sweep(player, COIN + 5).msg).toBe('挑战次数不足');
  expect(challenge(player, COIN + 6).msg).toBe('挑战次数不足');

  const buy = (dungeon_id: number, dungeon_type: number = Type.coin) =>
    player.request(11007, { dungeon_id, dungeon_type, type: buyType.saodang }).res;
  // The first two purchases are refused: one for a stage that has not been won, one for a type
  // that does not match the stage.
  expect([buy(COIN + 6), buy(COIN + 5, Type.exp), buy(COIN + 5)]).toEqual([0, 0, 1]);
  // The player still has the entry just bought. If the page does not know that and asks to buy one, it costs nothing.
  expect(buy(COIN + 5)).toBe(1);
  sweep(player, COIN + 5);
  // One victory and two sweeps give 160,000 coins each. The gold falls by 20 once, although two
  // purchases were answered with success.
  expect(player.role).toMatchObject({ gold: gold - 20, coin: coin + 3 * 160_000 });
  expect(counted(player, 'dungeon')).toEqual([3]);

  server.advance(DAY);
  expect(player.request(11004, { type: Type.coin })).toMatchObject({ enter_count: 0, buy_count: 0 });
  expect(player.commands).toContain(12031);
  // The new day sends the state of every type, so that all red dots are up to date.
  const told = player.received(11004).map(({ type }) => type);
  // This request is the first contact after midnight, so the states for the new day come before
  // its own answer, the final `Type.coin`.
  expect(told).toEqual([Type.runningMan, ...RESOURCE_TYPES, Type.fairyland, Type.coin]);
});

test('a resource stage opens by level and power alone, and any other only after the one before it', () => {
  const player = new TestServer().enter('veteran');
  for (const type of RESOURCE_TYPES) {
    // Stage 9 is within the veteran's reach without any earlier victory, whereas stage 12 asks for
    // a higher level.
    const [strongest = 0, tooStrong = 0] = [9, 12].map((pass) => gDgnBase(type)[pass - 1]?.id);
    expect(challenge(player, tooStrong).msg).toMatch(/^等级达到\d+级开启$/);
    challenge(player, strongest);
    expect([player.last(14002).result, sweep(player, strongest).res]).toEqual([1, 1]);
    // Winning a harder stage does not open the easier one for sweeps: each needs its own victory.
    expect(sweep(player, strongest - 1).msg).toBe('通关后才能扫荡');
  }
  // All three skip a stage in a chain, one each in the tower, a road and a secret realm.
  const skipped = [TOWER + 31, SHU_ROAD + 17, WU_REALM + 3].map((id) => challenge(player, id).msg);
  expect(skipped).toEqual(Array(3).fill('通关上一关卡解锁'));
});

test('a weak player is told what it lacks, and a defeat takes and gives nothing', () => {
  const player = new TestServer().enter('weak', '设等级 14');
  expect(challenge(player, COIN + 1).msg).toBe('15级解锁');
  player.command('设等级 20');
  // The request succeeds although the fight is lost. The defeat shows in the result of 14002, with
  // no message for rewards and no entry used.
  expect(challenge(player, COIN + 1).res).toBe(1);
  expect([player.last(14002).result, player.received(17021)]).toEqual([0, []]);
  expect(player.request(11004, { type: Type.coin })).toMatchObject({
    enter_count: 0,
    total_buy_count: 1,
    his_list: [],
  });
  // With the first stage marked as won, the second is still refused for lack of power.
  player.command(`设副本进度 ${Type.coin} 1`);
  expect(challenge(player, COIN + 2).msg).toMatch(/^战力达到\d+开启$/);
});

test('a tower floor is free the first time, has its award once, and keeps its records for good', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const claim = (floor: number) => player.request(11006, { dungeon_id: TOWER + floor }).res;
  // Before the player's first fight, the floor already has a record by somebody weaker, but none
  // by the player.
  const before = player.request(11015, { dungeon_id: TOWER + 30 });
  expect([before.minfc_value > 0, before.self_record_id.dataNum]).toEqual([true, 0]);
  expect(claim(30)).toBe(0);
  // Wins more fights than the server usually keeps records of, so that the one for floor 30 would
  // be gone by the end if it were treated like the others.
  for (let floor = 30; floor <= 31 + RECORDS_KEPT; floor++) challenge(player, TOWER + floor);
  expect(player.last(11004).enter_count).toBe(0);
  const { gold } = player.role;
  // Floor 30 pays its award once. Floor 31 has been won too, but has none to claim.
  expect([claim(30), claim(30), claim(31)]).toEqual([1, 0, 0]);
  expect(player.role.gold).toBe(gold + 100);

  const { self_fc } = player.request(11015, { dungeon_id: TOWER + 30 });
  fieldFive(player, embattleType.runningMan);
  // Winning again with five heroes lowers the player's own best power. The floor's overall record
  // stays, as its holder is weaker still.
  challenge(player, TOWER + 30);
  expect(player.last(14002).role_list[0]?.hero_list).toHaveLength(5);
  const records = player.request(11015, { dungeon_id: TOWER + 30 });
  expect(records.self_fc).toBeLessThan(self_fc);
  expect(records.minfc_value).toBe(before.minfc_value);
  // The player held the record for floor 31 until somebody weaker passed it.
  const other = server.enter('second', '一键角色');
  fieldFive(other, embattleType.runningMan);
  for (const floor of [30, 31]) challenge(other, TOWER + floor);
  // The other player now holds the record for floor 31, yet the player's own record there must
  // still be available.
  const { self_record_id } = player.request(11015, { dungeon_id: TOWER + 31 });
  for (const record_id of [records.minfc_record_id, records.self_record_id, self_record_id]) {
    player.send(14009, { record_id });
    expect(player.last(14002).result).toBe(1);
  }
  expect(player.request(15001, { type: RankType.runningMan, page: 1, num: 3 }).self_val1.dataNum).toBe(61);
  // The loop wins floors 30 to 31 + `RECORDS_KEPT`, which is `RECORDS_KEPT` + 2 fights, and the
  // repeat of floor 30 adds one. That repeat leaves the highest floor at 61.
  expect(counted(player, 'towerFight', 'towerFloor')).toEqual([RECORDS_KEPT + 3, 61]);
  player.command(`设副本进度 ${Type.runningMan} 400`);
  // The close of the day gives the tower's title and bubble to the first three on its board. With
  // 400 floors, the player is among them.
  server.advance(DAY);
  expect(player.request(11004, { type: Type.runningMan }).his_list).toHaveLength(400);
  expect(player.act((self) => heldLook(self, 'title', Title.tower))).toBeDefined();
  expect(player.act((self) => heldLook(self, 'bubble', Bubble.tower))).toBeDefined();
});

test('a road opens on its days for its realm, up to a daily limit, and its floors activate destiny attributes', () => {
  const server = new TestServer();
  const player = server.enter('veteran', '设四国层数 0');
  // Clears the totals for tasks, so that the counts below start from 0.
  player.act((self) => lifetime.reset(self));
  expect(fightRoad(player, WEI_ROAD + 1).msg).toBe('今日未开启');
  // The day is right for this road, but its own line-up is still empty. The general request for
  // challenges is refused on roads as well.
  expect(fightRoad(player, SHU_ROAD + 1).msg).toBe('至少上阵一个武将');
  expect(challenge(player, SHU_ROAD + 1).res).toBe(0);
  fieldGuanYu(player);
  // Twenty floors are the limit for a day. The messages are collected after each fight, which
  // shows that just one of them brings an announcement, for a total of 10.
  const announced = Array.from({ length: 20 }, (_, index) => {
    fightRoad(player, SHU_ROAD + index + 1);
    return player.received(20066);
  });
  expect(announced.flat()).toEqual([{ sum_pass_fb: 10 }]);
  expect(player.role.country_pass_sum).toBe(20);
  expect(counted(player, 'roadFight', 'roadFloor')).toEqual([20, 20]);
  expect(player.request(15001, { type: RankType.singCamp_shu, page: 1, num: 3 }).self_val1.dataNum).toBe(20);
  expect(fightRoad(player, SHU_ROAD + 21).msg).toBe('今日通关层数已达上限');

  const type = floorsTypeOf(ECountryType.wei);
  const floors = gDgnBase(type).length;
  // With three floors left, the limit shrinks from the usual number to what the road still has.
  player.command(`设副本进度 ${type} ${floors - 3}`);
  expect(player.request(11004, { type }).pass_limit).toBe(3);
  // Moves to a day on which this road is open again. The daily limit has started afresh by then.
  server.advance(4 * DAY);
  expect(fightRoad(player, SHU_ROAD + 21).msg).toBe('');
});

test("a friend's hero must be picked, helps with one road floor a day, and three do in all", () => {
  const player = new TestServer().enter('veteran', '设四国层数 0');
  fieldGuanYu(player);
  // Leaves out offers of the hero that the player fields, because two of the same kind may not
  // fight side by side.
  const offers = player.request(14020, { type: 3 }).friend_list.filter(({ base_id }) => base_id !== GUAN_YU);
  const [first = 0, ...others] = offers.map(({ role_id }) => role_id.dataNum);
  expect(fightRoad(player, SHU_ROAD + 1, first).msg).toBe('援助武将已离去，请换人上阵');
  for (const role_id of [first, ...others]) player.send(14022, { type: 3, role_id });
  // `splice` also removes the last friend from `others`, so `picked` below no longer includes the
  // hero that is given back.
  const [given = 0] = others.splice(-1);
  expect(player.request(14023, { type: 3, role_id: given }).res).toBe(1);
  const { select_list, friend_list } = player.request(14020, { type: 3 });
  const picked = [first, ...others];
  expect(select_list.map(({ role_id }) => role_id.dataNum)).toEqual(picked);
  expect(friend_list.filter(({ role_id }) => picked.includes(role_id.dataNum))).toEqual([]);
  fightRoad(player, SHU_ROAD + 1, first);
  expect(player.last(14002).role_list[0]?.hero_list.map(({ base_id }) => base_id)).toEqual([
    GUAN_YU,
    offers[0]?.base_id,
  ]);
  const { hp_list } = player.request(14012, { type: embattleType.singCamp_shu, sign: 0 });
  // The formation marks the borrowed hero as having fought, identified by its owner.
  expect(hp_list.map(({ rid }) => rid.dataNum)).toEqual([first]);
  expect(fightRoad(player, SHU_ROAD + 2, first).msg).toBe('该武将已出战');
  expect(player.request(14023, { type: 3, role_id: first }).msg).toBe('该武将已出战');
  // The first friend has already helped once. Two more succeed on floors 2 and 3, which makes
  // three, and the last try meets the daily limit.
  const answers = others.slice(0, 3).map((rid, index) => fightRoad(player, SHU_ROAD + 2 + index, rid).msg);
  expect(answers).toEqual(['', '', '今日援助次数已用完']);
  // The command forgets today's picks and uses, then sends the lists again, with the one for roads
  // last.
  player.command('助战0点处理');
  expect(player.last(14020)).toMatchObject({ type: 3, use_list: [], select_list: [] });
});

test('a secret realm asks for heroes of its realm, the privilege adds entries, and the week pays by mail', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  expect(player.request(11004, { type: Type.fairyland }).dungeon_list).toHaveLength(20);
  // The realm of Shu is closed today. That of Wei is open, but the line-up lacks a hero from Wei.
  expect(challenge(player, SHU_REALM + 2).msg).toBe('今日未开启');
  expect(challenge(player, WEI_REALM + 2).msg).toBe('需要上阵1个魏国武将');
  fieldFive(player, embattleType.fairyland_wu);
  challenge(player, WU_REALM + 2);
  expect(player.last(14002).role_list[0]?.hero_list).toHaveLength(5);
  expect(player.last(17021).list.map(({ num }) => num)).toEqual([1, 1, 600, 17]);
  // The three sweeps run one after another. The victory above used the first of two entries, so
  // one sweep succeeds. The privilege then adds two more.
  const sweeps = () => [1, 2, 3].map(() => sweep(player, WU_REALM + 2).res);
  expect(sweeps()).toEqual([1, 0, 0]);
  player.command(`激活特权 ${Privilege.secretRealm}`);
  expect(sweeps()).toEqual([1, 1, 0]);
  expect(player.request(11004, { type: Type.fairyland }).total_buy_count).toBe(3);
  expect(counted(player, 'secretRealmFight')).toEqual([4]);

  const board = () => player.request(15001, { type: RankType.fairyland, page: 1, num: 3 });
  // One victory and three sweeps of stage 2 give 4 * 2 = 8 points.
  expect(board().self_val1.dataNum).toBe(8);
  // Moves to the last hour of the week, so that each pass of the loop can read the rank first and
  // then close the week by advancing an hour.
  server.advance(6 * DAY + 11 * HOUR);
  // The first pass ends below the first place and the second pass on it, which covers two
  // different rewards.
  for (const [points, gold] of [
    [60, 100],
    [9999, 500],
  ] as const) {
    player.act((self) => realmBoard.set(self, points));
    const { self_rank } = board();
    expect(self_rank === 1).toBe(points > 60);
    server.advance(HOUR);
    expect(board().self_val1.dataNum).toBe(0);
    const [letter] = player.mails('九州秘境排行奖励');
    expect(letter?.content).toContain(`第${self_rank}名`);
    expect(letter?.assets.map(({ val }) => val)).toEqual([gold]);
    // Together with the hour above, this makes exactly a week, so the next pass starts in the last
    // hour again.
    server.advance(7 * DAY - HOUR);
  }

  const swept = Array.from({ length: 20 }, () => {
    // Entries are given back before each sweep, or the daily limit would stop the series after a
    // few.
    player.act((self) => entries.reset(self));
    sweep(player, WU_REALM + 2);
    return player.last(17021).list.map(({ base_id }) => base_id);
  });
  // Each possible drop comes in some of the sweeps, but not in all.
  for (const { base_id } of dungeonRows.row(WU_REALM + 2)?.show_award ?? [])
    expect(new Set(swept.map((list) => list.includes(base_id))).size).toBe(2);
});
