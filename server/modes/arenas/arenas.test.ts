/*
 * Plays whole scenarios of the fight ladders against a test server: the local arena, the weekend
 * ring, the arena of three teams and the league. Every test builds its own server and enters
 * players with chat commands that set up their state. It then sends numbered messages, reads the
 * replies by number, and reaches into the player through act where no message serves. The clock
 * moves through server.advance and starts on a Monday at noon, so the sums of days and hours
 * decide whether a ladder is open, paid out or reset. Steps within a test build on each other:
 * points, tries, tokens and logs carry over to later checks, so their order matters.
 */
import { describe, expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { Bubble, Title } from '#looks/lookIds';
import { EFightResultType, ERecordStatus, EVType, TOKEN } from '#modes/arenas/LadderConst';
import { DAY, HOUR } from '#server/core';
import { setLineUp } from '#server/formation/lineUps';
import { heroEntry, heroesOf } from '#server/heroes/roster';
import { heldLook, heldLooks } from '#server/settings/looks';
import { lifetime } from '#server/tasks/deeds';
import type { Deed } from '#tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { isKing, mainLeague } from './league/variants';
import { arenaBoard } from './local';
import { playerOf } from './opponents';
import { movePoints } from './points';
import { board as teamBoard } from './teamArena';

/**
 * The default account name is part of later checks, which look for 'veteran' in raids, records and
 * the league's list of legends. Entering the same name a second time logs the same player in
 * again.
 */
const strong = (server: TestServer, account = 'veteran') => server.enter(account, '一键角色');
/**
 * The totals that the tasks keep for these deeds: how often the player has done them, or how far the player has come.
 */
const counted = (player: TestPlayer, ...deeds: Deed[]) =>
  player.act((self) => deeds.map((deed) => lifetime.of(self, deed)));
/**
 * Empties the inbox before the heartbeat, so that what it holds afterwards was caused by the
 * heartbeat and not by an earlier request.
 */
const beat = (player: TestPlayer) => {
  player.inbox = [];
  player.act((self) => self.emit('heartbeat'));
};

/** Asks for new opponents until this player is among them. */
function seek<Enemy extends { id: { dataNum: number } }>(roleId: number, refresh: () => Enemy[]): Enemy {
  // New lists may miss the wanted player many times in a row. The bound turns an endless search
  // into a failed test.
  for (let tries = 0; tries < 200; tries++) {
    // The id is an object, so the comparison goes through its dataNum; comparing the objects
    // themselves would test identity.
    const found = refresh().find(({ id }) => id.dataNum === roleId);
    if (found) return found;
  }
  throw new Error('The rival is never offered');
}

describe('the local arena', () => {
  function challenge(player: TestPlayer): void {
    // Asks for the list right before the challenge, so that order and id form a pair the server
    // currently offers. A pair that does not fit is refused, as the first test shows with the
    // player's own id.
    const [{ order, id } = { order: 0, id: 0 }] = player.request(14201).enemy_list;
    player.send(14202, { order, id });
  }

  test('three challenges are free, the next takes a token, and a chest opens once', () => {
    // The count starts at 6 to stay near the chest at 10: three free challenges bring it to 9,
    // where the chest is still refused, and the one paid with the token brings it to 10.
    const player = new TestServer().enter('tester', '设等级 8', `获得物品 ${TOKEN} 1`, '竞技场挑战次数 6');
    expect(player.request(14201)).toMatchObject({ pos: 0, point: 1000, free_count: 3 });
    // A player can't be its own opponent. This refusal also costs no free try, because three more
    // challenges still leave the token untouched.
    expect(player.request(14202, { order: 1, id: player.role.rid }).msg).toBe('对手已变化，请刷新');
    for (let count = 0; count < 3; count++) challenge(player);
    expect([player.owned(TOKEN), player.request(14205, { num: 10 }).res]).toEqual([1, 0]);
    const before = player.role.prestige;
    challenge(player);
    expect(player.role.prestige - before).toBe(player.last(14206).award[0]?.num);
    expect(player.owned(TOKEN)).toBe(0);
    challenge(player);
    expect(player.last(14202).msg).toContain('不足');
    // The two requests run in order: the first opens the chest, the second finds it already
    // opened.
    expect([1, 2].map(() => player.request(14205, { num: 10 }).res)).toEqual([1, 0]);
    player.command(`获得物品 ${TOKEN} 20`);
    const logged = Array.from({ length: 20 }, () => {
      challenge(player);
      return player.request(14201).log_list;
    });
    // Four fights came before these twenty, yet the last list has 20 entries, not 24, so the log
    // drops its oldest. The newest entry stands first, and twenty different ids there show that
    // each fight got a record of its own.
    expect([logged.at(-1)?.length, new Set(logged.map(([latest]) => latest?.record_id.dataNum)).size]).toEqual([
      20, 20,
    ]);
  });

  test('a newcomer beats the first opponent with a single hero', () => {
    const player = new TestServer().enter('tester', '设等级 8');
    challenge(player);
    expect(player.last(14206).s_point).toBeGreaterThan(1000);
  });

  test('a beaten player loses what the winner gains, and finds the attack in its log', () => {
    const server = new TestServer();
    const player = strong(server);
    const rival = server.enter('rival', '设等级 20');
    rival.act((self) => arenaBoard.set(self, 1640));
    const [guard = 0] = rival.act((self) => heroesOf(self).map((hero) => hero.id));
    // A defence of one hero at place 5 makes the win certain enough for fixed numbers, and the
    // unusual place identifies this team later in the preview and in the replay.
    rival.send(14010, { type: embattleType.arena, sign: 0, list: [{ pos: 5, id: guard }] });
    const { order, id } = seek(rival.role.rid, () => {
      player.send(14203);
      return player.last(14204).enemy_list;
    });
    const { pos_list } = player.request(12090, { order });
    expect(pos_list).toMatchObject([{ pos: 5, id: guard }]);
    player.send(14202, { order, id });
    const award = [{ num: 20 }, { num: 100 * player.role.lev }];
    // Both sides move by the same 19 points: the attacker goes from 1600 to 1619, the defender
    // from 1640 to 1621.
    expect(player.last(14206)).toMatchObject({ s_point: 1619, t_point: 1621, award });
    expect(rival.commands).toEqual(expect.arrayContaining([11203, 14207]));
    const { log_list, log_read_st } = rival.request(14201);
    // In the defender's log the s_ fields still belong to the attacker and the t_ fields to the
    // defender, so the owner of this log finds its own loss under t_point_change.
    expect(log_list).toMatchObject([{ result: EFightResultType.defFail, s_point_change: 19, t_point_change: -19 }]);
    expect(log_read_st).toBe(ERecordStatus.wait);
    rival.send(14009, { record_id: log_list[0]?.record_id ?? 0 });
    expect(rival.last(14002)).toMatchObject({ record_type: 1, role_list: [{}, { hero_list: [{ pos: 5 }] }] });
    // The first two deeds count events, while arenaScore holds the points reached, which is why it
    // equals 1619 and not the gain of 19.
    expect(counted(player, 'arenaFight', 'arenaWin', 'arenaScore')).toEqual([1, 1, 1619]);
  });

  test('a win takes at least four points and at most thirty-two, and a defeat none', () => {
    const server = new TestServer();
    const player = strong(server);
    // The rivals stand 600 points below and 600 above the player's 1600, far enough to reach both
    // limits: 4 for beating the weak one, 32 for beating the strong one. Each is tried as a win
    // and then as a defeat.
    const gains = [1000, 2200].flatMap((points) =>
      [true, false].map((won) =>
        player.act((self) => {
          const [rival] = self.world.simulated.map(({ rid }) => playerOf(self.world, rid));
          // Both scores are set again in every round, so that no case starts from the points that
          // the previous one moved.
          arenaBoard.set(self, 1600);
          arenaBoard.set(rival!, points);
          const { attacker, defender } = movePoints(arenaBoard, self, rival!, won);
          return [attacker.change, defender.change];
        }),
      ),
    );
    expect(gains).toEqual([
      [4, -4],
      [0, 0],
      [32, -32],
      [0, 0],
    ]);
  });

  test('a new season cuts everybody alike, so the strongest still meet the strong, and equals keep their order', () => {
    const server = new TestServer();
    const player = strong(server);
    // Both scores fall to the floor of 1000 at the cut: 1200 × 0.7 is 840 and 1400 × 0.7 is 980.
    // That makes the two players equal in points, and their order must then come from the old
    // ranking.
    const [weaker, better] = [1200, 1400].map((points) => {
      const newcomer = server.enter(`p${points}`, '设等级 30');
      newcomer.act((self) => arenaBoard.set(self, points));
      return newcomer;
    });
    const before = player.request(14201).pos;
    server.advance(7 * DAY);
    const { pos, enemy_list } = player.request(14201);
    expect(Math.abs(pos - before)).toBeLessThan(40);
    expect(Math.min(...enemy_list.map(({ lev }) => lev))).toBeGreaterThan(60);
    // The better player entered the server last, so standing first here can't come from the order
    // of arrival.
    const states = [better, weaker].map((each) => each?.request(14201));
    expect(states.map((state) => state?.point)).toEqual([1000, 1000]);
    expect(states[0]?.pos).toBeLessThan(states[1]?.pos ?? 0);
  });

  test('rewards come once by mail, points fall at the turn of the season, and strangers attack', () => {
    const server = new TestServer();
    const player = strong(server);
    player.command('竞技场挑战次数 9');
    challenge(player);
    const { s_point } = player.last(14206);
    const { end_time } = player.request(14201);
    // From Monday noon this leads to Sunday 22:00, an hour after the season's end. By then the
    // seventh daily reward is due too, but the points have not been cut yet.
    server.advance(6 * DAY + 10 * HOUR);
    expect(player.act(({ world }) => world.now) - end_time).toBe(HOUR);
    // Expect two 14201, not one: the new day has already sent the state of each ladder, for the red dots.
    player.send(14201);
    expect(player.received(14201)).toHaveLength(2);
    expect(player.commands).toEqual(expect.arrayContaining([14211, 31801, 14301, 19158]));
    // The second look makes sure that opening the mailbox again does not pay again.
    for (let look = 0; look < 2; look++) {
      expect(player.mails('竞技场每日奖励')).toHaveLength(7);
      expect(player.mails('竞技场赛季奖励')).toHaveLength(1);
    }
    // The reward for the season is six times the reward of one day with the same rank.
    const paid = ['竞技场每日奖励', '竞技场赛季奖励'].map((subject) => player.mails(subject)[0]);
    const { pos, free_count } = player.request(14201);
    expect(free_count).toBe(3);
    expect(paid.map((mail) => mail?.content.includes(`第${pos}名`))).toEqual([true, true]);
    expect(paid.map((mail) => mail?.assets.map(({ val }) => val))).toEqual([
      [40, 80],
      [240, 480],
    ]);
    // This crosses midnight into Monday, where the new season cuts the points to 70 percent,
    // rounded down, and clears the count of challenges.
    server.advance(3 * HOUR);
    // The shorter subject still finds the mail of the season, and the turn of the season must not
    // add a second one.
    expect(player.mails('竞技场赛季')).toHaveLength(1);
    expect(player.request(14201)).toMatchObject({ point: Math.floor(s_point * 0.7), total_count: 0 });
    player.command('竞技场挑战次数 10');
    expect(player.request(14205, { num: 10 }).res).toBe(1);
    for (let count = 0; count < 2; count++) beat(player);
    // Results above atkFail mark fights in which the owner of the log was the defender. The newest
    // comes first: the stranger's attack, then the player's own challenge from the first day. Two
    // heartbeats in a row bring one attack, not two.
    expect(player.request(14201).log_list.map(({ result }) => result > EFightResultType.atkFail)).toEqual([
      true,
      false,
    ]);
  });
});

test('the ring opens at the weekend, swaps places, sells tries and pays on Sunday night', () => {
  const server = new TestServer();
  const player = strong(server);
  // Switches the opening hours on for this player. Without it the challenge on Monday would not be
  // refused.
  player.command('无视开放时间 0');
  // Returns the opponent's rank as it was before the fight, so that the caller can compare it with
  // the places after the swap. The list arrives as 14214 in answer to 14211.
  const challenge = () => {
    player.send(14211);
    const [{ index, id, rank } = { index: 0, id: 0, rank: 0 }] = player.last(14214).enemy_list;
    player.send(14212, { index, id });
    return rank;
  };
  challenge();
  expect(player.last(14212).msg).toBe('活动尚未开始');
  server.advance(5 * DAY);
  // Puts the given number of simulated players ahead of the player in the arena. With 99 ahead the
  // player is number 100 and may enter; with 100 ahead the player is number 101 and may not. The
  // second call keeps the scores of the first and adds one more.
  const isAdmitted = (better: number) => {
    player.act((self) => {
      arenaBoard.set(self, 5000);
      for (const { rid } of self.world.simulated.slice(0, better)) arenaBoard.set(playerOf(self.world, rid), 6000);
    });
    return player.request(14211).can_challenge;
  };
  expect([99, 100].map(isAdmitted)).toEqual([1, 0]);
  player.act((self) => arenaBoard.set(self, 7000));
  const junior = server.enter('junior', '设等级 60');
  junior.send(14211);
  expect(junior.commands).toContain(14214);
  // The player has no place in the ring before the first win, and the sweep needs one.
  expect(player.request(14222).msg).toBe('上榜后方可扫荡');
  const first = challenge();
  const second = challenge();
  const award = [{ num: 60 }];
  // A win swaps the two places: the player takes the rank of the opponent, who gets the rank that
  // the player held. Lower numbers are better, so the change is the old rank minus the new one,
  // which is positive for a climb.
  expect(player.last(14219)).toMatchObject({ s_rank: second, t_rank: first, s_rank_change: first - second, award });
  const { my_rank, my_max_rank, rank_list } = player.request(14215);
  expect([my_rank, my_max_rank]).toEqual([second, second]);
  expect(rank_list[0]?.fc).toBeGreaterThan(rank_list.at(-1)?.fc ?? 0);

  const before = player.role;
  player.send(14222);
  expect(player.last(14211).remain_count).toBe(0);
  for (let count = 0; count < 4; count++) player.send(14221);
  const [{ index, rank, id } = { index: 0, rank: 0, id: 0 }] = player.request(14216).top_rank_list;
  expect([1, 2].map(() => player.request(14218, { index, rank, id }).res)).toEqual([1, 0]);
  // Two of the ten daily tries were fought, so the sweep uses 8 and pays 60 for each, as a won
  // fight does. The other 20 belong to the one accepted 14218. The four 14221 together cost 100
  // gold.
  expect([player.role.sword_door - before.sword_door, before.gold - player.role.gold]).toEqual([8 * 60 + 20, 100]);
  // Swept tries count as fights: two challenges and eight from the sweep.
  expect(counted(player, 'ringFight')).toEqual([10]);
  // Within ten hours, a simulated player with a lower rank attacks.
  server.advance(10 * HOUR);
  beat(player);
  const [raid] = player.request(14217, { type: EVType.self }).my_list;
  expect(raid).toMatchObject({ def_name: 'veteran' });

  server.advance(DAY);
  // On the next day the same entry accepts 14218 again. The tries are back at ten, and the ones
  // bought the day before are not added on top.
  expect([player.request(14218, { index, rank, id }).res, player.request(14211).remain_count]).toEqual([1, 10]);
  expect(player.request(14216).top_rank_list[0]).toMatchObject({ thumb_num: 2, is_thumb: 1 });
  // The player beats the holder of the fiftieth place, which is the last one with the reward expected below.
  const holder = player.request(14215).rank_list[49]?.id.dataNum ?? 0;
  const found = seek(holder, () => {
    player.send(14213);
    return player.last(14214).enemy_list;
  });
  player.send(14212, { index: found.index, id: found.id });
  // Leads from Sunday 22:00 to Monday 22:00, past the payment. The week's rank is cleared as well,
  // so my_rank_lev falls back to 0.
  server.advance(DAY);
  const mails = player.mails('剑门论剑排名奖励').map(({ content, assets }) => [content, assets.map(({ val }) => val)]);
  expect(mails).toEqual([[expect.stringContaining('第50名'), [2250, 225]]]);
  expect(player.request(14211).my_rank_lev).toBe(0);
  // In a new week the player starts from the lower end again, but keeps the best rank as a record.
  server.advance(5 * DAY);
  expect(challenge()).toBeGreaterThan(50);
  expect(player.request(14215).my_max_rank).toBe(50);
});

test('a challenger of the ring who has been beaten meanwhile costs no try', () => {
  const server = new TestServer();
  const player = strong(server);
  const rival = strong(server, 'rival');
  rival.act((self) => arenaBoard.set(self, 1600));
  server.advance(5 * DAY);
  player.send(14211);
  // Remembers an opponent from the player's list. The rival then beats that same opponent, which
  // leaves the player with an outdated entry.
  const [shown = { index: 0, id: { dataNum: 0 } }] = player.last(14214).enemy_list;
  const { index, id } = seek(shown.id.dataNum, () => {
    rival.send(14213);
    return rival.last(14214).enemy_list;
  });
  rival.send(14212, { index, id });
  const { s_rank_change, t_rank: end } = rival.last(14219);
  expect(s_rank_change).toBeGreaterThan(0);
  expect(player.request(14212, { index: shown.index, id: shown.id.dataNum }).msg).toBe('对手已变化，请刷新');
  player.send(14211);
  // All ten tries are left, so the refused challenge was checked before a try was taken.
  expect(player.last(14211).remain_count).toBe(10);
  expect(player.last(14214).enemy_list.map((enemy) => enemy.id.dataNum)).not.toContain(shown.id.dataNum);

  const guard = rival.act((self) => heroesOf(self)[0]?.id ?? 0);
  rival.send(14010, { type: embattleType.swdDf, sign: 0, list: [{ pos: 5, id: guard }] });
  const found = seek(rival.role.rid, () => {
    player.send(14213);
    return player.last(14214).enemy_list;
  });
  expect(player.request(14220, { id: found.id }).pos_list).toMatchObject([{ pos: 5, id: guard }]);
  player.send(14212, { index: found.index, id: found.id });
  expect(player.last(14002).role_list).toMatchObject([{}, { hero_list: [{ pos: 5 }] }]);
  // Every new entrant makes the ladder one place longer.
  expect(player.last(14219).t_rank).toBe(end + 1);
});

test('a defeat pays half, and nobody moves', () => {
  const server = new TestServer();
  const recruits = [103010, 205010, 304010].map((hero) => `激活武将 ${hero}`);
  const player = server.enter('loser', '设等级 160', '清空武将和阵容', ...recruits, `获得物品 ${TOKEN} 9`);
  // Makes a line-up of a single hero from each recruit. The first also serves as the base team for
  // the arena and the ring, and the three together fill the attack teams.
  const [first, ...others] = player.act((self) => heroesOf(self).map(({ id }) => [{ pos: 1, id }]));
  player.send(14010, { type: embattleType.base, sign: 0, list: first ?? [] });
  const teams = [first, ...others].map((pos_list = [], index) => ({
    type: TeamTypes.arenaAttack[index] ?? 0,
    pos_list,
    is_hide: 0,
  }));
  player.send(31815, { type: 1, list: teams });
  player.act((self) => arenaBoard.set(self, 1900));
  const [rival = { order: 0, id: 0 }] = player.request(14201).enemy_list;
  player.send(14202, rival);
  // A win pays 20 and 100 per level; this defeat pays 10 and 50 per level. The ring and the
  // three-team arena below halve their 60 and 100 in the same way.
  expect(player.last(14206)).toMatchObject({
    s_point: 1900,
    t_point_change: 0,
    award: [{ num: 10 }, { num: 50 * 160 }],
  });
  expect(counted(player, 'arenaFight', 'arenaWin')).toEqual([1, 0]);

  server.advance(5 * DAY);
  player.send(14211);
  const [{ index, id } = { index: 0, id: 0 }] = player.last(14214).enemy_list;
  player.send(14212, { index, id });
  // A rank of 0 means no place: the loser does not enter the ladder, and the opponent keeps its
  // rank.
  expect(player.last(14219)).toMatchObject({ s_rank: 0, t_rank_change: 0, award: [{ num: 30 }] });
  const [foe = { index: 0, id: 0 }] = player.request(31801).enemy_list;
  player.send(31802, { order: foe.index, id: foe.id });
  expect(player.last(31803)).toMatchObject({ all_result: -1, s_point: 1000, award: [{ num: 50 }] });
});

test('three teams that were never set fight all the same, and bind no hero', () => {
  const server = new TestServer();
  let player = strong(server);
  const bound = () => player.act((self) => heroesOf(self).filter((hero) => heroEntry(self, hero).arena_status === 1));
  const before = bound();
  const teams = player.request(31820, { type: 2 }).embattle_list;
  expect(teams.every(({ s_hero_list }) => s_hero_list.length > 0)).toBe(true);
  // The server fills in teams for the answer without storing them. Storing them would bind their
  // heroes and change this list.
  expect(bound()).toEqual(before);
  // Older saves contain teams that the player never set, like this one. The next login must remove them.
  player.act((self) => setLineUp(self, 29, [{ pos: 1, id: heroesOf(self).at(-1)?.id ?? 0 }]));
  expect(bound()).not.toEqual(before);
  player = server.enter('veteran');
  expect(bound()).toEqual(before);
  player.send(31817, { type1: 29, type2: 30 });
  const ids = (list: typeof teams) => list.map(({ s_hero_list }) => s_hero_list.map(({ id }) => id));
  const [first, second, third] = ids(teams);
  // Types 29 and 30 are the first two defence teams. The swap works on the filled-in teams even
  // though none of them was saved.
  expect(ids(player.last(31820).embattle_list)).toEqual([second, first, third]);
});

test('three teams: three tokens buy three fights, and a hidden team stays on the server', () => {
  const server = new TestServer();
  const player = strong(server);
  const rival = strong(server, 'rival');
  const challenge = () => {
    const [{ index: order, id } = { index: 0, id: 0 }] = rival.request(31801).enemy_list;
    rival.send(31802, { order, id });
  };
  // Leave only one hero in the third team. Then the attacker can only win the match with the other two teams.
  const attack = rival.request(31814, { type: 1 }).list;
  const alone = attack.map((team, index) => ({
    ...team,
    is_hide: 0,
    pos_list: team.pos_list.slice(0, index === 2 ? 1 : 6),
  }));
  rival.send(31815, { type: 1, list: alone });
  challenge();
  // Taken after the first challenge, so the difference below covers the second one alone.
  const before = rival.owned(TOKEN);
  challenge();
  const records = rival.last(31803).combat_list.map(({ record_id }) => record_id);
  expect([records.length, before - rival.owned(TOKEN)]).toEqual([3, 3]);
  // A result of 1 is a win and 2 a defeat. The third fight takes place although two wins already
  // decide the match.
  expect(rival.last(31803).combat_list.map(({ result }) => result)).toEqual([1, 1, 2]);
  expect(rival.last(31803)).toMatchObject({ all_result: 1, award: [{ num: 100 }] });
  const { t_name: beaten } = rival.last(31803);
  rival.send(14318, { record_id: records[2] ?? 0 });
  expect(rival.commands).toEqual([14002, 14318]);
  expect(player.request(14318, { record_id: records[2] ?? 0 }).res).toBe(0);

  const { my_rank_lev, history_top_pos } = rival.request(31801);
  expect(history_top_pos).toBe(my_rank_lev);
  const [{ id: match } = { id: 0 }] = rival.request(31809).list;
  const { his_list } = rival.request(31810, { id: match });
  // The last entry is the lost third fight, so the attacker has 0 and the opponent 1, although the
  // attacker won the match.
  expect(his_list.at(-1)?.role_list).toMatchObject([
    { name: 'rival', result: 0 },
    { name: beaten, result: 1 },
  ]);

  // Asks to hide the second and third team, giving the flags 0, 1, 1. The swap below moves each
  // flag along with its team, so the stored order becomes 1, 0, 1.
  const list = rival.request(31814, { type: 2 }).list.map((team, index) => ({ ...team, is_hide: Math.min(1, index) }));
  rival.send(31815, { type: 2, list });
  const [first = 0, second = 0] = TeamTypes.arenaDefence;
  rival.send(31817, { type1: first, type2: second });
  expect(rival.request(31817, { type1: 28, type2: 29 }).res).toBe(0);
  // The player's own list must include the hidden team: the client sends the list back when the player saves the teams.
  const own = rival.request(31820, { type: 2 }).embattle_list;
  // An ordinary player may hide one team, so the answer keeps the first hidden flag and shows the
  // third team as open. The stored flags stay as they are: the same request returns 1, 0, 1 once
  // the player ranks among the best.
  expect(own.map(({ is_hide, s_hero_list }) => [is_hide, s_hero_list.length])).toEqual([
    [1, 6],
    [0, 6],
    [0, 6],
  ]);
  const found = seek(rival.role.rid, () => {
    player.send(31804);
    return player.last(31805).enemy_list;
  });
  const [, defender] = player.request(31819, { order: found.index, id: found.id }).combat_list;
  // Another player learns that the first team is hidden but gets no heroes for it.
  expect(defender?.embattle_list.map(({ is_hide, s_hero_list }) => [is_hide, s_hero_list.length > 0])).toEqual([
    [1, false],
    [0, true],
    [0, true],
  ]);
  const onCard = (type: number) => player.request(12064, { role_id: found.id, type }).pos_list;
  // The player card must not give the hidden team away either, so it answers with the base team
  // instead.
  expect(onCard(TeamTypes.arenaDefence[0])).toEqual(onCard(embattleType.base));

  player.command('无视开放时间 0');
  expect(player.request(31801)).toMatchObject({
    status: 0,
    open_time: player.act(({ world }) => world.now) + 12 * HOUR,
  });
  expect(player.request(31802, { order: found.index, id: found.id }).msg).toBe('活动未开启');
  const eleventh = server.enter('eleventh', '设等级 60');
  const tenth = rival.role.rid;
  eleventh.act((self) => {
    const better = self.world.simulated.slice(0, 9).map(({ rid }) => rid);
    const order = [...better, tenth, self.id];
    // Scores fall by one from 9000: nine simulated players come first, then the rival with 8991 as
    // number 10 and the newcomer with 8990 as number 11. This tests the limit of ten from both
    // sides.
    for (const [index, id] of order.entries()) teamBoard.set(playerOf(self.world, id), 9000 - index);
  });
  // The best players may hide two teams.
  expect(rival.request(31820, { type: 2 }).embattle_list.map(({ is_hide }) => is_hide)).toEqual([1, 0, 1]);
  const week = Array.from({ length: 6 }, () => {
    server.advance(DAY);
    return player.request(31801).status;
  });
  expect(week).toEqual([1, 0, 1, 0, 1, 0]);
  for (const subject of ['龙战于野赛季奖励', '龙战于野每日挑战'])
    expect([rival, player].map((each) => each.mails(subject).length)).toEqual([1, 0]);
  const looks = [rival, eleventh].map((each) =>
    each.act((self) => [heldLook(self, 'title', Title.teamArena), heldLook(self, 'bubble', Bubble.teamArena)]),
  );
  expect(looks.map((held) => held.map(Boolean))).toEqual([
    [true, true],
    [false, false],
  ]);
  expect(rival.request(31801)).toMatchObject({ point: 1000, my_rank_lev: 0, total_num: 0 });
  // The deed counts matches, not the three fights within each, and survives the reset of the
  // season.
  expect(counted(rival, 'teamArenaFight')).toEqual([2]);
  // A player's best place stays on record after the player has dropped to a lower one.
  rival.command('无视开放时间 1');
  // A single point drops the player far down, so that even after another challenge the rank stays
  // worse than the record.
  rival.act((self) => teamBoard.set(self, 1));
  challenge();
  expect(rival.request(31806, { num: 1 }).res).toBe(1);
  expect(rival.request(31801)).toMatchObject({ history_top_pos });
  expect(rival.last(31801).my_rank_lev).toBeGreaterThan(history_top_pos);
});

describe('the league', () => {
  function match(server: TestServer, player: TestPlayer, sys_type = 1) {
    player.send(14302, { type: 1, is_skip: 0, sys_type });
    // The second heartbeat empties the inbox again, so the result read below must have come with
    // that one, 12 after the search began.
    for (const wait of [2, 10]) {
      server.advance(wait);
      beat(player);
    }
    expect(player.last(14309).match_status).toBe(0);
    return player.last(14306);
  }

  test('a search ends with its connection and costs nothing; matches run out and are bought', () => {
    const server = new TestServer();
    strong(server).send(14302, { type: 1, is_skip: 0, sys_type: 1 });
    // The same account enters again while its search is running. The search is gone, and all three
    // matches are left.
    const player = server.enter('veteran');
    expect(player.request(14301, { sys_type: 1 })).toMatchObject({ match_status: 0, left_count: 3 });
    expect(player.request(14319, { sys_type: 1 }).msg).toBe('尚未匹配到对手');
    const levels = [1, 2, 3].map(() => [match(server, player).new_level, ...counted(player, 'leagueDivision')]);
    expect(levels).toEqual([
      [1, 1],
      [2, 2],
      [2, 2],
    ]);
    expect(player.request(14314, { sys_type: 1 }).max_win_streak).toBe(3);
    const [latest] = player.request(14307, { type: EVType.self, sys_type: 1 }).list;
    expect(latest?.role_list).toMatchObject([{ name: 'veteran', result: 1 }, { result: 0 }]);
    expect(player.request(14302, { type: 1, is_skip: 0, sys_type: 1 }).msg).toBe('匹配次数不足');
    // The second league has its own allowance and its own division: it still offers a match after
    // the first has run out, and starts from level 1 while the first stands at 2.
    expect(match(server, player, 2)).toMatchObject({ old_level: 1, award: [{ num: 44 }, { num: 22_000 }] });
    player.command('模拟后台充值 1302');
    expect(player.last(19158)).toMatchObject({ is_adv: 1, win_num: 3 });
    expect(counted(player, 'leagueFight', 'leagueWin')).toEqual([4, 4]);

    const before = player.role;
    expect(player.request(14313, { sys_type: 2 }).msg).toBe('今日还有免费次数');
    player.send(14313, { sys_type: 1 });
    // Division 3 has not been reached, division 2 pays once, and the repeated claim fails.
    expect([3, 2, 2].map((level) => player.request(14312, { level, sys_type: 1 }).res)).toEqual([0, 1, 0]);
    expect([before.gold - player.role.gold, player.role.honour - before.honour]).toEqual([50, 200]);
    for (let count = 0; count < 3; count++) player.send(14313, { sys_type: 1 });
    // Four purchases cost 250 in all, more than four times the first price of 50, so later ones
    // are dearer.
    expect(before.gold - player.role.gold).toBe(250);
    // Goes up to 4 and back down to 3. The reward for 4 must remain open, because the highest
    // division reached decides.
    for (const division of [4, 3]) player.command(`设置跨服段位 ${division}`);
    expect([3, 4].map((level) => player.request(14312, { level, sys_type: 1 }).res)).toEqual([1, 1]);

    player.command('无视开放时间 0');
    // From noon this leads to 23:30. The hour after it crosses midnight and renews the matches and
    // purchases of both leagues.
    server.advance(11.5 * HOUR);
    expect(player.request(14313, { sys_type: 1 }).msg).toBe('每日23:30后停止匹配');
    server.advance(HOUR);
    for (const sys_type of [1, 2])
      expect(player.request(14301, { sys_type })).toMatchObject({ left_count: 3, today_buy_count: 0 });
  });

  test('kings fight in relay, and the season pays twice, names its legends and hands the division down', () => {
    const server = new TestServer();
    const player = strong(server);
    player.command('设置跨服段位 22');
    const [first, second] = player.request(31820, { type: 1 }).embattle_list.map(({ s_hero_list }) => s_hero_list);
    player.send(14311, { list: [first, second].map((pos_list = [], index) => ({ type: 20 + index, pos_list })) });
    // The opponent was a division higher, which brings ten more experience.
    expect(match(server, player, 2)).toMatchObject({ new_exp: 30, new_cache_exp: 10 });
    server.advance(19 * DAY);
    // Gives the coming defeat something to break: the running streak falls to 0, while the best
    // streak stays at 7.
    player.act((self) => assign(mainLeague.state.of(self).tally, { streak: 4, max_win_streak: 7 }));
    const { record_ids, ...lost } = match(server, player);
    expect(player.act((self) => mainLeague.state.of(self).tally)).toMatchObject({ streak: 0, max_win_streak: 7 });
    expect(lost).toMatchObject({ match_type: 2, result: 0, new_point: 990, award: [{ num: 32 }, { num: 16_000 }] });
    expect([record_ids.length > 1, player.request(19158).win_num]).toEqual([true, 0]);
    // A player who has been among the league's kings still counts as one after a drop to a lower division.
    player.act((self) => assign(mainLeague.state.of(self).division, { level: 12 }));
    expect(player.act((self) => isKing(mainLeague, self))).toBe(true);
    player.command('设置跨服段位 22');
    // The board ranks by division first and by points second. This changes the place on the board
    // but not the player's own points, which stay at 990 in the history below.
    player.act((self) => mainLeague.board.set(self, [22, 9999]));
    player.command('检测并开启跨服段位赛新赛季');
    expect(player.request(14301, { sys_type: 1 })).toMatchObject({ season_id: 2, level: 13, rank: 0 });
    const honours = (subject: string) => player.mails(subject).map(({ assets }) => assets.map(({ val }) => val));
    expect(honours('跨服段位赛结算奖励')).toEqual(Array(2).fill([10_000, 1800]));
    expect(honours('跨服段位赛首达奖励')).toEqual([[24_000_000, 25_200]]);
    expect(honours('限时段位赛结算奖励')).toEqual([[120, 20]]);
    // The rewards for divisions reached have already gone out by mail, so they can't be claimed by
    // hand as well.
    expect([2, 13].map((level) => player.request(14312, { level, sys_type: 1 }).res)).toEqual([0, 0]);
    const { rank_list } = player.request(14317, { season_id: 1, area_id: 1 });
    expect([rank_list.length, rank_list[0]?.name]).toEqual([6, 'veteran']);
    const titles = player.act((self) => heldLooks(self, 'title').map(({ id }) => id));
    expect(titles).toEqual(expect.arrayContaining([Title.league1, Title.league]));
    expect(player.act((self) => heldLook(self, 'bubble', Bubble.league))).toBeDefined();
    // Season 1 is the finished one, and 0 stands for the current one, which starts afresh with
    // 1000 points in the lower division.
    const fought = [1, 0].map((season_id) => player.request(14315, { season_id, sys_type: 1 }));
    expect(fought).toMatchObject([
      { level: 22, king_fail: 1, point: 990 },
      { level: 13, king_fail: 0, point: 1000 },
    ]);
    // The overall record still holds the defeat after the season's own counter has gone back to 0.
    expect(player.request(14314, { sys_type: 1 }).king_fail).toBe(1);
  });
});
