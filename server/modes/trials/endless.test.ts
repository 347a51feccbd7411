/*
 * Plays the endless trial and the lending of heroes on a test server, mostly through the requests
 * a client would send. `setOut` saves a line-up and opens a run, `fight` plays one batch of it,
 * and `stateOf` reads the result, so a test has to set out before it fights. Each test builds its
 * own server and shares no state with the others. Days pass only when a test advances the clock.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { embattleType } from '#formation/EmbattleConst';
import { BASE_ID_ICON } from '#items/PropsConst';
import { Title } from '#looks/lookIds';
import { ANY_BUFF, EState } from '#modes/trials/endless/ETConst';
import { totalPay } from '#modes/trials/endless/endlessRules';
import { RankType } from '#ranks/RankConst';
import { DAY } from '#server/core';
import { placesOf } from '#server/formation/lineUps';
import { heroesOf, heroOf, removeHeroes } from '#server/heroes/roster';
import { heldLook } from '#server/settings/looks';
import { relations } from '#server/social/relations';
import { lifetime } from '#server/tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

const ALONE = { assist_role_id: 0, assist_pos: 0 };
/**
 * The wounds test relies on what these buffs do: the first raises the maximum life, the second
 * heals heroes who still stand, and the third brings back the fallen.
 */
const MORE_LIFE = 903;
const REST = 907;
const REVIVAL = 908;

/**
 * The trial has a line-up of its own, from which 11033 musters the run. So the base line-up is
 * copied to it first.
 */
function setOut(player: TestPlayer, assist = ALONE) {
  const list = player.act((self) => [...placesOf(self, embattleType.base)]);
  player.send(14010, { type: embattleType.trial, sign: 0, list });
  return player.request(11033, assist);
}

/**
 * With `ANY_BUFF` the server picks from the offer, so a test need not know which buffs were drawn.
 */
const fight = (player: TestPlayer, buff_id = ANY_BUFF) => player.request(11031, { ...ALONE, buff_id });
const stateOf = (player: TestPlayer) => player.request(11030, { sign: 1 });
const idsOf = (list: readonly { id: number }[]) => list.map(({ id }) => id);

test('a run goes in batches of five, pays each stage once a day, and starts ten below the best the next', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const { coin } = player.role;
  expect(fight(player).msg).toBe('挑战尚未开始');
  // A veteran's best stage is 40, and the day starts ten below it.
  expect(setOut(player).enter_id).toBe(30);
  // The refusal comes before any buff is taken, so the run has not begun and the next fight still
  // starts at 30.
  expect(fight(player, 1).msg).toBe('没有这个增益');
  expect(idsOf(fight(player).ids)).toEqual([30, 31, 32, 33, 34]);
  expect(player.received(17021).map(({ notice_type }) => notice_type)).toEqual(Array(5).fill(10));
  // Only the latest batch can be replayed: 35 has not been fought yet, 31 has.
  expect([player.request(11034, { id: 35 }).res, player.request(11034, { id: 31 }).res]).toEqual([0, 1]);
  expect(player.last(14002)).toMatchObject({ record_type: 0, result: 1 });
  fight(player);
  expect(idsOf(fight(player).ids)).toEqual([40, 41, 42, 43, 44]);
  const paid = totalPay(idsOf(stateOf(player).today_pass_ids)).coin;
  // The shared pay rules and the real gain in coins must agree: 56,000 for the fifteen stages from
  // 30 to 44.
  expect([paid, player.role.coin - coin]).toEqual([36_000 + 10 * 2000, paid]);

  player.send(11035);
  // The best stage has risen to 44, but the start stays at 30, as it is fixed for the day.
  expect(stateOf(player)).toMatchObject({ status: EState.end, max_id: 44, start_id: 30, today_max_count: 15 });
  setOut(player);
  fight(player);
  // The second run fights stages 30 to 34 again. They have already paid today, so no notice may
  // contain this item.
  expect(player.received(17021).flatMap(({ list }) => list)).not.toContainEqual(
    expect.objectContaining({ base_id: BASE_ID_ICON }),
  );
  const claim = (id: number) => player.request(11032, { id }).res;
  // 40 pays once. 41 is within the best of 44, so it fails for want of an award, and 45 has not
  // been reached.
  expect([claim(40), claim(40), claim(41), claim(45)]).toEqual([1, 0, 0, 0]);

  // Two runs on one day count as one fight, while the stage deed holds the best stage reached.
  expect(player.act((self) => [lifetime.of(self, 'endlessFight'), lifetime.of(self, 'endlessStage')])).toEqual([1, 44]);
  // Read before the day closes, to compare with the rank named in the letter.
  const { self_rank } = player.request(15001, { type: RankType.endlessTrial, page: 1, num: 3 });
  server.advance(DAY);
  // The new start follows from yesterday's best: 44 - 10 = 34.
  expect(stateOf(player)).toMatchObject({ status: EState.ready, start_id: 34, today_pass_ids: [] });
  // The player has got two 11030: the new day had already sent the trial's state, for the red dots.
  expect(player.received(11030)).toHaveLength(2);
  expect(player.received(14020).map(({ type }) => type)).toEqual([1, 3]);
  const letters = () => player.mails('守卫荆州排行奖励').length;
  expect(letters()).toBe(1);
  expect(player.mails('守卫荆州排行奖励')[0]?.content).toContain(`第${self_rank}名`);
  // This also resets the day, so the player has passed no stage today although the best is now
  // 1000.
  player.command('设试炼关数 1000');
  expect(claim(1000)).toBe(1);
  server.advance(DAY);
  // No second letter, since the ranking reward needs a stage passed on the day. The title checked
  // below depends on the rank alone.
  expect(letters()).toBe(1);
  expect(player.act((self) => heldLook(self, 'title', Title.endless))).toBeDefined();
});

test('wounds carry over, buffs act, and the run ends with the first defeat', () => {
  const player = new TestServer().enter('veteran');
  let wounded = false;
  let raised = false;
  const helped = new Set<number>();
  // It depends on chance which buffs a run offers, so several runs may be necessary.
  for (let runs = 0; runs < 9 && !(raised && helped.size === 2); runs++) {
    // Clears the day and the current run, and makes the next one start at stage 560.
    player.command('设试炼关数 570');
    let choice = setOut(player);
    for (let isWon = true; isWon; ) {
      // Revival and rest come first because they are only offered while somebody has fallen or is
      // wounded.
      const buff = [REVIVAL, REST, MORE_LIFE].find((id) => idsOf(choice.buff_list).includes(id)) ?? ANY_BUFF;
      isWon = fight(player, buff).is_win === 1;
      if (buff === REST || buff === REVIVAL) {
        // Replays the first fight of the batch, which shows the life the heroes had right after
        // the buff.
        player.send(11034, { id: choice.enter_id });
        const fielded = player.last(14002).role_list[0]?.hero_list ?? [];
        const lifeOf = (id: number) => Number(fielded.find(({ base_id }) => base_id === id)?.hp ?? 0);
        // For a revival these are the heroes at 0 life, for a rest all the others. Unhurt heroes
        // cannot gain life, so one gain among them is enough.
        const patients = choice.hero_list.filter(({ hp }) => (Number(hp) === 0) === (buff === REVIVAL));
        if (patients.some(({ base_id, hp }) => lifeOf(base_id) > Number(hp))) helped.add(buff);
      }
      // After a defeat another 11033 would open a new run, and the state checked below would not
      // be the end.
      if (!isWon) break;
      const before = choice.hero_list[0]?.hp_max ?? 0;
      choice = player.request(11033, ALONE);
      wounded ||= choice.hero_list.some(({ hp, hp_max }) => hp < hp_max);
      if (buff === MORE_LIFE) raised = (choice.hero_list[0]?.hp_max ?? 0) > before;
    }
    expect(stateOf(player).status).toBe(EState.end);
  }
  expect([wounded, raised]).toEqual([true, true]);
  expect(helped).toEqual(new Set([REST, REVIVAL]));
});

test('until its first batch a run takes a new line-up, with the same buffs, and says why it cannot', () => {
  const player = new TestServer().enter('veteran');
  const choose = (choice: { buff_list: readonly { id: number }[]; hero_list: readonly { id: number }[] }) => ({
    buffs: idsOf(choice.buff_list),
    heroes: idsOf(choice.hero_list),
  });
  const first = choose(setOut(player));
  const save = (list: { pos: number; id: number }[]) =>
    player.request(14010, { type: embattleType.trial, sign: 0, list }).res;
  const id = first.heroes[2] ?? 0;
  expect(save([{ pos: 1, id }])).toBe(1);
  // Saving before the first batch empties the run's places, so the trial counts as ready again.
  expect(stateOf(player).status).toBe(EState.ready);
  player.send(11033, { assist_role_id: 12345, assist_pos: 2 });
  // A refused 11033 answers with an empty choice, whose stage is 0, and a tip with the reason.
  expect([player.last(11033).enter_id, player.last(12096).msg]).toEqual([0, '援助武将已离去，请换人上阵']);
  // The run itself was kept, and with it the drawn offer. Saving a line-up is therefore no way to
  // draw new buffs.
  expect(choose(player.request(11033, ALONE))).toEqual({ buffs: first.buffs, heroes: [id] });
  expect(stateOf(player).status).toBe(EState.fighting);
  fight(player);
  save([{ pos: 1, id: first.heroes[0] ?? 0 }]);
  // The first batch has fixed the heroes, so the line-up saved just before changes nothing in this
  // run.
  expect(choose(player.request(11033, ALONE)).heroes).toEqual([id]);
});

test('a real friend lends one hero a day within the cap, and is thanked by mail', () => {
  const server = new TestServer();
  const [lender, giant, borrower] = ['lender', 'veteran', 'borrower'].map((name) => server.enter(name, '设等级 160'));
  if (!lender || !giant || !borrower) throw new Error('No players');
  // Returns the refusal's message; an empty one means that the hero was picked.
  const pick = ({ role }: TestPlayer) => borrower.request(14022, { type: 1, role_id: role.rid }).msg;
  const lend = (player: TestPlayer) => {
    const hero_id = player.act((self) => placesOf(self, embattleType.base)[0]?.id ?? heroesOf(self)[0]?.id ?? 0);
    return player.request(14021, { type: 1, hero_id }).res;
  };
  expect(pick(lender)).toBe('对方不是您的好友');
  const friends = [lender.role.rid, giant.role.rid];
  borrower.act((self) => assign(relations.of(self), { friends }));
  expect(pick(lender)).toBe('对方尚未派遣武将');
  // The lender's second offer on the same day is refused.
  expect([lend(lender), lend(lender), lend(giant)]).toEqual([1, 0, 1]);
  expect([pick(giant), pick(lender)]).toEqual(['该武将战力超出上限', '']);

  const assist_pos = borrower.act((self) => placesOf(self, embattleType.base)[0]?.pos ?? 0);
  // The guest takes the position of the borrower's own hero and replaces it, so the list still
  // holds one.
  expect(setOut(borrower, { assist_role_id: lender.role.rid, assist_pos }).hero_list).toHaveLength(1);
  // Setting out does not use the loan yet. The first batch does, and only then is the lender
  // thanked.
  expect(lender.mails('助战谢礼')).toEqual([]);
  fight(borrower);
  const thanks = lender.mails('助战谢礼').map(({ content }) => content);
  expect(thanks).toEqual([expect.stringMatching(/^borrower/)]);
});

test('once a lent hero is gone its owner may lend another, which the borrower may pick', () => {
  const server = new TestServer();
  const [lender, borrower] = ['lender', 'borrower'].map((name) =>
    server.enter(name, '设等级 160', '激活武将 205010 2'),
  );
  if (!lender || !borrower) throw new Error('No players');
  const role_id = lender.role.rid;
  borrower.act((self) => assign(relations.of(self), { friends: [role_id] }));
  const heroIds = lender.act((self) =>
    heroesOf(self)
      .slice(-2)
      .map(({ id }) => id),
  );
  // Both heroes are lent on the same day. The second loan is possible only because the first hero
  // was removed at the end of the previous round.
  for (const hero_id of heroIds) {
    expect(lender.request(14021, { type: 3, hero_id }).res).toBe(1);
    expect(borrower.request(14022, { type: 3, role_id }).msg).toBe('');
    expect(borrower.request(14020, { type: 3 }).select_list).toMatchObject([{ id: hero_id }]);
    lender.act((self) => void removeHeroes(self, [heroOf(self, hero_id)]));
    // The borrower has asked for nothing here: the removal itself sends the emptied lists.
    expect(borrower.last(14020)).toMatchObject({ type: 3, select_list: [], friend_list: [] });
  }
});

test('simulated friends borrow, too, also while the lender is away', () => {
  const server = new TestServer();
  const lender = server.enter('lender', '设等级 160');
  const hero_id = lender.act((self) => {
    relations.of(self).friends = self.world.simulated.slice(0, 5).map(({ rid }) => rid);
    return heroesOf(self)[0]?.id ?? 0;
  });
  expect(lender.request(14021, { type: 1, hero_id }).res).toBe(1);
  expect(lender.mails('助战谢礼')).toEqual([]);
  server.advance(DAY);
  expect(lender.request(14021, { type: 1, hero_id }).res).toBe(1);
  // The lender enters twice. The first time must bring letters, and the second must not add any.
  const [thanks, later] = [1, 2].map(() => server.enter('lender').mails('助战谢礼'));
  expect(thanks?.length).toBeGreaterThan(0);
  expect(thanks?.[0]?.content).toContain('助战');
  expect(later).toEqual(thanks);
});
