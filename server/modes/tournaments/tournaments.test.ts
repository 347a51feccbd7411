/*
 * Plays whole tournaments on simulated servers, sending requests as a client would and moving the
 * stages on by command. The first test follows one player's guess coins through seven rounds of
 * bets. The second rearranges a line-up during and after the guess phase. The third compares a
 * server stepped through the stages with one whose clock jumps a day, then uses the latter for
 * worship, rewards, boards and the cross-server tournament. Its checks build on the state left by
 * earlier ones, so their order matters.
 */
import { expect, test } from 'vitest';
import { embattleType } from '#formation/EmbattleConst';
import { BASE_ID_PRESTIGE } from '#items/PropsConst';
import { Stage } from '#modes/tournaments/WarlordsConst';
import { RankType } from '#ranks/RankConst';
import { DAY, HOUR, midnightOf } from '#server/core';
import { lifetime } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

const SLOW = 60_000;

/**
 * The preparation commands go ahead of the one that opens the tournament, so that they have taken
 * effect when it starts.
 */
function entrant(...preparation: string[]) {
  const server = new TestServer();
  return { server, player: server.enter('veteran', ...preparation, '开启群雄逐鹿') };
}

/**
 * Counts the stored mails by splitting their JSON at the quoted subject: n matches give n + 1
 * pieces. The quotes keep a longer text that merely contains the subject from counting.
 */
const mailsOf = (player: TestPlayer, subject: string) =>
  player.act(
    ({ world, id }) => JSON.stringify(world.documents.find('mail', id, Object)).split(`"${subject}"`).length - 1,
  );

test(
  'a bet is taken once in the guess phase, and paid once by the odds',
  () => {
    const { server, player } = entrant();
    const other = server.enter('second', '设等级 20');
    expect(player.request(14241)).toMatchObject({ status: 1, stage: 1, trial_loop: 1, battle_status: 1 });
    const outcomes = new Set<number>();
    // `coins` is the balance that the test expects, kept apart from the server's own. It starts at
    // 100 and changes by the net result of each bet.
    for (let round = 0, coins = 100; round < 7; round++) {
      const match = player.request(14243).list;
      // Backs the first side in even rounds and the second in odd ones, so that both stake fields
      // of the bet history are covered.
      const id = match[round % 2]?.role_id ?? 0;
      // Players can bet on one of 64 matches: the one with the most equal sides.
      const [first = 0, second = 0] = match.map(({ fc }) => fc);
      // With one digit of precision, the ratio must lie within 0.05 of 1.
      expect(first / second).toBeCloseTo(1, 1);
      // One coin more than the balance, a negative stake, and a role that is not in the match.
      // None of them may use up the round's bet, because the valid bet below must still go
      // through.
      for (const bad of [
        { id, num: coins + 1 },
        { id, num: -5 },
        { id: 7, num: 1 },
      ])
        expect(player.request(14245, bad).res).toBe(0);
      expect(other.request(14245, { id, num: 1 }).msg).toBe('竞猜币不足');
      expect(player.request(14245, { id, num: 3 })).toMatchObject({ res: 1, guess_coin: coins - 3 });
      expect(player.request(14245, { id, num: 3 }).msg).toBe('本轮已经竞猜过了');
      // The first step ends the guess phase and shows the result. The second, further down, opens
      // the next round for bets.
      player.command('推进群雄逐鹿');
      const won = player.last(14243).list[round % 2]?.result ?? 0;
      expect(other.request(14245, { id, num: 1 }).msg).toBe('此阶段不能竞猜');
      player.command('推进群雄逐鹿');
      // A stake of 3 is taken at once. A win brings the balance to 2 above where it was before the
      // bet, so 100 becomes 102, and a loss leaves it at 97.
      coins += won ? 2 : -3;
      outcomes.add(won);
      const stakes = round % 2 ? { guess_coin1: 0, guess_coin2: 3 } : { guess_coin1: 3, guess_coin2: 0 };
      expect(player.request(14254).list[0]).toMatchObject({ result: won, new_coin: coins, ...stakes });
      expect(player.request(14243).guess_coin).toBe(coins);
    }
    // The seven rounds must include both a win and a loss, or one of the two payouts would go
    // unchecked.
    expect(outcomes.size).toBe(2);
    // A match of the knock-out has several games. After the first, players know too much to bet.
    player.command('推进群雄逐鹿');
    player.command('推进群雄逐鹿');
    const id = player.request(14243).list[0]?.role_id ?? 0;
    expect(player.request(14245, { id, num: 1 }).msg).toBe('此阶段不能竞猜');
    // One for each round: the refused bets do not count as deeds.
    expect(player.act((self) => lifetime.of(self, 'warlordsBet'))).toBe(7);
  },
  SLOW,
);

test(
  'heroes may change places before a game, but none may come or go, and none of it outlasts the tournament',
  () => {
    const { player } = entrant();
    const own = () =>
      player.request(14242).list.find(({ role_id }) => role_id.dataNum === player.role.rid)?.pos_list ?? [];
    const fielded = own();
    // Shortens the main line-up to two heroes while the tournament runs. The line-up of the
    // tournament must stay as it was.
    const mainLine = fielded.slice(0, 2);
    player.send(14010, { type: embattleType.base, sign: 0, list: mainLine });
    expect(own()).toEqual(fielded);
    // The last hero is no longer in the main line-up, so the refusal that follows can come from
    // the tournament alone.
    const { id: last = 0 } = fielded.at(-1) ?? {};
    expect(player.request(20012, { ids: [{ id: last }] }).msg).toBe('武将处于群雄逐鹿上阵中');
    // Mirrors the places 1 to 6, so that 1 becomes 6 and 2 becomes 5. As the server lists heroes
    // by place, the expected list below is the reversed one.
    const turned = own().map(({ pos, id }) => ({ pos: 7 - pos, id }));
    player.send(14253, { list: turned.slice(1) });
    expect(player.last(12096).msg).toBe('活动期间无法更换武将');
    // The general request for saving formations is closed for this type during a tournament, even
    // with the same heroes. Places change through 14253.
    expect(player.request(14010, { type: embattleType.warlords, sign: 0, list: turned }).msg).toBe('活动期间无法布阵');
    player.send(14253, { list: turned });
    expect(own()).toEqual([...turned].reverse());
    player.command('推进群雄逐鹿');
    player.send(14253, { list: turned });
    expect(player.last(12096).msg).toBe('此阶段不能调整站位');
    player.command('关闭群雄逐鹿');
    expect(player.last(20002).list.find(({ id }) => id === last)?.arena_status).toBe(0);
    // Once the tournament is closed, its formation falls back to the main line-up, which still has
    // the two heroes saved above.
    expect(player.request(14012, { type: embattleType.warlords, sign: 0 }).pos_list).toEqual(mainLine);
  },
  SLOW,
);

test(
  'a server that was off comes to the same result as one that was watched, and pays once',
  () => {
    // With these heroes the player comes second. Only one player gets the reward for that place.
    const strengthen = [2, 3, 4, 5, 6, 7].map((hero) => `一键武将 ${hero}`);
    const watched = entrant(...strengthen);
    const off = entrant(...strengthen);
    // These steps take the watched tournament to its end, where the top three are announced.
    for (let step = 0; step < 44; step++) watched.player.command('推进群雄逐鹿');
    expect(watched.player.last(14251).top_list).toHaveLength(3);
    off.server.advance(DAY);
    off.player.send(14241);
    // The request makes the server catch up with the whole tournament, but the announcement of the
    // top three is not sent afterwards.
    expect(off.player.commands).not.toContain(14251);
    const [first, second] = [watched, off].map(({ player }) => ({
      bracket: player.request(14244).list.map(({ id, stage, win }) => [id.dataNum, stage, win]),
      result: player.request(14249),
      mails: [mailsOf(player, '群雄逐鹿排名奖励'), mailsOf(player, '群雄逐鹿竞猜结算')],
    }));
    expect(second).toEqual(first);
    // The knock-out from 32 players down has 32 + 16 + 8 + 4 + 2 + 1 = 63 entries, the last being
    // the champion's at stage 7.
    expect(first?.bracket).toHaveLength(63);
    expect(first?.mails).toEqual([1, 1]);
    expect(off.player.request(14246).top_list[0]?.role_id.dataNum).toBe(
      first?.bracket.find(([, stage]) => stage === 7)?.[0],
    );
    expect(off.player.last(14246)).toMatchObject({ rank: 2, max_rank: 2 });
    // The first worship counts, a second on the same day does not, and there is no place 5.
    expect([1, 1, 5].map((pos) => off.player.request(14247, { pos }).res)).toEqual([1, 0, 0]);
    const admirer = off.server.enter('second');
    admirer.send(14247, { pos: 1 });
    // One worship from the player above and one from the admirer.
    expect(admirer.request(14246).top_list.map(({ worship }) => worship)).toEqual([2, 0, 0, 0]);

    const { self_rank, list } = off.player.request(15001, { type: RankType.warlords, page: 1, num: 128 });
    expect(first?.result.rank).toBe(self_rank);
    const [letter] = off.player.mails('群雄逐鹿排名奖励');
    expect(letter?.content).toContain(`第${self_rank}名`);
    expect(letter?.assets.map(({ val }) => val)).toEqual([320, 800]);
    // This player placed no bets, so the 100 guess coins are paid out in full, one for one.
    expect(off.player.mails('群雄逐鹿竞猜结算')[0]?.assets).toEqual([{ type: BASE_ID_PRESTIGE, val: 100 }]);
    const powerOf = (half: typeof list) => half.reduce((sum, { val2 }) => sum + val2, 0);
    // The upper half of the final ranking must be stronger in sum. Single upsets are allowed.
    expect(powerOf(list.slice(0, 64))).toBeGreaterThan(powerOf(list.slice(64)));
    const [champion] = off.player.request(15001, { type: RankType.arena, page: 1, num: 1 }).list;
    expect(list.map(({ role_id }) => role_id.dataNum)).toContain(champion?.role_id.dataNum);
    const winners = off.player
      .request(14244)
      .list.filter(({ result, stage }) => result === 1 && stage < Stage.champion);
    // From 32 players down, 16 + 8 + 4 + 2 + 1 = 31 matches are won, and each winner stops at two
    // games.
    expect(winners.map(({ win }) => win)).toEqual(Array(31).fill(2));
    expect(off.player.request(14243).guess_coin).toBe(0);
    // Between two tournaments, the client gets the start of the last one (on Thursday) and of the next one (on
    // Tuesday).
    const { start_time, end_time } = off.player.request(14241);
    expect([start_time - midnightOf(start_time), end_time - start_time]).toEqual([21 * HOUR, 5 * DAY]);
    // The best players of this server qualify for the cross-server tournament.
    off.player.command('预告跨服群雄逐鹿');
    off.server.advance(60);
    expect(off.player.request(14272).is_join).toBe(1);
    // Some days later, others have overtaken the player in the arena, so the player no longer qualifies.
    off.server.advance(3 * DAY);
    off.player.send(14246);
    off.server.advance(3 * DAY);
    // The rank is that of the latest tournament, with 0 for not taking part, while `max_rank`
    // keeps the best place so far.
    expect(off.player.request(14246)).toMatchObject({ rank: 0, max_rank: 2 });
  },
  SLOW,
);
