/*
 * Plays the siege through numbered requests against a `TestServer`, whose clock moves when a test
 * advances it or gives a command. `besiege` sets up many of the cases: a veteran opens the map at
 * noon, copies a line-up into the first team and sends it to the capital. From there, eight hours
 * lead to the battle at 20:00 and nine to the truce at 21:00. The tests then compare the messages
 * with one another, with the stored state and with the mails. The steps of a test add up, so its
 * earlier advances decide which phase a later request meets.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { BASE_ID_SIEGE } from '#items/PropsConst';
import { ALL_AT_ONCE, FightsOf, MarchButton, MarkButton, Phase, SIEGE_ACTIVITY, Sight } from '#modes/siege/SiegeConst';
import { activityBoxes, cities, rankRewardsOf } from '#modes/siege/tables';
import { int64 } from '#net/protocol';
import { DAY, HOUR } from '#server/core';
import { placesOf } from '#server/formation/lineUps';
import { did, lifetime } from '#server/tasks/deeds';
import { ChatChannel } from '#social/chat/MsgEumn';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { battle, type Feat } from './battle';
import { map } from './campaign';

/**
 * The time from the test server's first day to the 24th of the month. If a player enters then, the season's last battle
 * takes place on the next day. Without a player there would be none.
 */
const LAST_DAYS = 19 * DAY;
/**
 * Some tests also read this city as the last entry of `city_list`, so it must keep the last place
 * there.
 */
const CAPITAL = 17;
const [FIRST_TEAM] = TeamTypes.siege;

/**
 * Copies the player's base line-up into the first team and leaves the others empty, which spares
 * them the level check in 31911. The city goes into the list just to show that saving ignores it.
 */
function deploy(player: TestPlayer, city_id = 0): void {
  const main = player.act((self) => [...placesOf(self, embattleType.base)]);
  const list = TeamTypes.siege.map((type) => ({ type, pos_list: type === FIRST_TEAM ? main : [], city_id }));
  expect(player.request(31911, { list }).res).toBe(1);
}

/** Enters the veteran at noon, and sends the first team to the capital. */
function besiege(server = new TestServer()) {
  // The order matters: type 1 is what begins the war, and 31914 refuses a team that has no line-up
  // yet.
  const player = server.enter('veteran');
  player.request(31901, { type: 1 });
  deploy(player);
  expect(player.request(31914, { city_id: CAPITAL, type: FIRST_TEAM }).res).toBe(1);
  return { server, player };
}

const merit = (player: TestPlayer) => player.owned(BASE_ID_SIEGE);
/**
 * The prefix catches the reports of the battles as well as the reward mails of the season and of
 * the activity, so tests that count mails see them together.
 */
const siegeMails = (player: TestPlayer) => player.mails().filter(({ subject }) => subject.startsWith('攻城'));

// The hours add up here: the test starts at noon, spends one hour waiting for a city to rest, and
// ends at 21:00.
test('a team goes only where its realm can go, and only before the battle', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const { my_realm, battle_s_time } = player.request(31901, { type: 0 });
  // The server's day starts at noon for the test, so the battle at 20:00 is 8 hours away.
  expect(battle_s_time).toBe(player.act(({ world }) => world.now) + 8 * HOUR);
  const move = (city_id: number, type: number = FIRST_TEAM) => player.request(31914, { city_id, type }).msg;
  expect(move(CAPITAL)).toBe('请先为这支队伍布阵');
  deploy(player, CAPITAL);
  expect([player.last(31927).is_embattle, player.last(31920).is_leader]).toEqual([1, 1]);
  // The line-up was saved with the capital as its city, yet the team still stands at home. The
  // home city has the same number as the realm, which is why `my_realm` can be compared with a
  // city.
  expect(player.request(31912).embattle_list[0]?.city_id).toBe(my_realm);

  // The cities come with the highest id first. The home city is missing because the team already
  // stands there.
  const offered = player.request(31913, { city_id: 0, type: FIRST_TEAM }).embattle_city_list;
  expect(offered.map(({ city_id }) => city_id)).toEqual([17, 14, 10, 9, 6]);
  // Cities 1 and 16 exist but cannot be entered. City 99 gets another message because `cityOf`
  // refuses it before the way is checked.
  expect([move(1), move(16), move(99)]).toEqual(['队伍无法到达这座城池', '队伍无法到达这座城池', '没有这座城池']);
  // Lets city 14 rest for exactly one hour. After the clock has moved by that hour the march must
  // succeed, so a city is open again at the very moment its rest ends.
  player.act(({ world }) => assign(map.of(world).restsUntil, { 14: world.now + HOUR }));
  expect(move(14)).toBe('队伍无法到达这座城池');
  server.advance(HOUR);
  // Staying at home does not count as a march.
  move(my_realm);
  expect(player.act((self) => lifetime.of(self, 'siegeMarch'))).toBe(0);
  move(14);
  const main = player.act((self) => [...placesOf(self, embattleType.base)]);
  // Deals out the line-up by threes: the first team gets places 0 to 2, the second 3 to 5, the
  // third 6 to 8. Slicing past the end gives an empty list, so the third team may stay without
  // heroes.
  const halves = TeamTypes.siege.map((type, team) => ({
    type,
    pos_list: main.slice(3 * team).slice(0, 3),
    city_id: 0,
  }));
  player.request(31911, { list: halves });
  move(CAPITAL, TeamTypes.siege[1]);
  // Saving a new line-up does not call a team back: the first one is still at city 14, where it
  // was sent before the save.
  expect(player.request(31912).embattle_list.map(({ city_id }) => city_id)).toEqual([14, CAPITAL, my_realm]);
  // One entry is right: the second team is at the capital already, and the third has no line-up
  // and is left out.
  expect(player.request(31925, { city_id: CAPITAL }).city_emb_lists).toMatchObject([{ city_id: 14 }]);
  const call = '派出队伍';
  expect(player.request(31901, { type: 1 }).annoucement).toContain(call);
  // It was 13:00, so this leads to 21:00. The truce refuses marches just as the battle would,
  // because 31914 accepts the deploy phase alone.
  server.advance(8 * HOUR);
  expect(move(CAPITAL)).toBe('编队阶段才能调动队伍');
  expect(player.request(31901, { type: 1 }).annoucement).not.toContain(call);
});

// Follows the orders of a leader to a member of the same realm, first with a threshold that the
// member meets and then with one that he does not.
test("only the leader commands, and a member below the threshold learns nothing of the realm's plans", () => {
  const { server, player: leader } = besiege();
  // With the veteran, five players enter. The fifth shares realm 2 with the first, so the last of
  // these four names is the member that the test needs.
  const member = ['a', 'b', 'c', 'd'].map((name) => server.enter(name, '设等级 100')).at(-1) as TestPlayer;
  deploy(member);
  expect(member.request(31901, { type: 1 })).toMatchObject({ my_realm: 2, is_leader: 0, can_see: 1 });
  expect(member.last(31901).leader_name).toBe(leader.role.name);
  const threshold = { min_lev: 120, min_fc: int64.from(0) };
  expect(member.request(31918, threshold).res).toBe(0);
  expect(member.request(31921, { annoucement: '散伙' }).res).toBe(0);
  // A refused mark brings no 31919 at all, so the test looks at what was received instead of
  // reading a result.
  member.send(31919, { city_id: CAPITAL, flag: 1 });
  expect(member.received(31919)).toEqual([]);

  // Nothing is sent between the two readings except the mark, so the mark itself must raise the
  // number of troops told for the capital.
  const troops = () => leader.request(31901, { type: 1 }).city_list.at(-1)?.role_num;
  const before = troops();
  leader.request(31919, { city_id: CAPITAL, flag: 1 });
  expect(member.last(31922).city_list).toContainEqual(expect.objectContaining({ city_id: CAPITAL, is_flag: 1 }));
  expect(troops()).toBeGreaterThan(before ?? 0);
  // With the capital marked, cities 14 and 10 fill the three marks. City 9 would be the fourth;
  // its refusal must leave the other three as they were.
  for (const city_id of [14, 10, 9]) leader.send(31919, { city_id, flag: 1 });
  const marked = () =>
    member.request(31901, { type: 1 }).city_list.flatMap((city) => (city.is_flag ? city.city_id : []));
  expect(marked()).toEqual([10, 14, CAPITAL]);
  for (const city_id of [14, 10]) leader.send(31919, { city_id, flag: 0 });
  expect(marked()).toEqual([CAPITAL]);
  // The notice has 51 characters, which must be over `NOTICE_LENGTH`.
  expect(leader.request(31921, { annoucement: '攻'.repeat(51) }).res).toBe(0);
  leader.request(31921, { annoucement: '今晚打洛阳' });
  // The member has not asked again, so the new notice can only have come by the push that follows
  // the leader's request.
  expect(member.last(31901).annoucement).toBe('今晚打洛阳');

  // Asks for the details of a city and returns the button for marking that came with them.
  const markOffered = (city_id: number) => {
    leader.request(31902, { city_id, cli_flag: 1 });
    return leader.last(31902).is_flag;
  };
  // Tells whether the button fits the holder of the city: defend for one of realm 2, attack for
  // any other.
  const marchOffered = (city_id: number) => {
    leader.request(31902, { city_id, cli_flag: 1 });
    const isOwn = leader.last(31902).realm === 2;
    return leader.last(31902).city_status === (isOwn ? MarchButton.defend : MarchButton.attack);
  };
  expect([CAPITAL, 6, 14].map(marchOffered)).toEqual([true, true, true]);
  const ownHome = 2;
  const beyondTheRoads = 5;
  // The capital still has its mark and so offers to remove it. City 6 has none and offers to set
  // one. The realm's own home and a city that no road reaches offer neither.
  expect([CAPITAL, 6].map(markOffered)).toEqual([MarkButton.unmark, MarkButton.mark]);
  expect([ownHome, beyondTheRoads].map(markOffered)).toEqual([MarkButton.none, MarkButton.none]);
  // A level of -1 is outside the range and must be refused before anything is stored. The valid
  // threshold after it shuts out the member, whose level is 100 and not 120.
  expect(leader.request(31918, { ...threshold, min_lev: -1 }).res).toBe(0);
  leader.request(31918, threshold);
  const { can_see, annoucement, city_list } = member.last(31901);
  // The member still gets the state of the map, but with an empty notice and without marks or
  // numbers of troops.
  expect([can_see, annoucement, city_list.some((city) => city.is_flag || city.role_num)]).toEqual([0, '', false]);
  member.request(31902, { city_id: CAPITAL, cli_flag: 1 });
  expect(member.last(31916)).toMatchObject({ can_see: Sight.belowThreshold, role_list: [], min_lev: 120 });
  const canSeeFrom = (min_fc: number) => {
    leader.request(31918, { min_lev: 100, min_fc: int64.from(min_fc) });
    return member.request(31901, { type: 1 }).can_see;
  };
  // The threshold is inclusive: a power equal to `min_fc` still sees the plans, and one point less
  // does not. The level is set to the member's own 100, so the power alone decides.
  expect([member.role.fc, member.role.fc + 1].map(canSeeFrom)).toEqual([1, 0]);
});

// Looks at one battle at three times: at 20:00 when it opens, at 21:00 when it is decided, and at
// 22:00 when its mail has come.
test('a battle is told as it goes on, its fights can be replayed, and it is paid once', () => {
  const { server, player } = besiege();
  const report = (city_id: number) => player.request(31903, { city_id, combat_seq: 1 });
  player.request(31919, { city_id: CAPITAL, flag: 1 });
  player.request(31921, { annoucement: '今晚打洛阳' });
  server.advance(8 * HOUR);
  // No siege request is made here: 10010 alone must bring the news of the changed phase.
  player.send(10010);
  expect(player.last(31926).status).toBe(Phase.battle);
  player.request(31902, { city_id: CAPITAL, cli_flag: 1 });
  const opening = player.last(31903);
  // The capital was marked before the battle, but marks cannot be changed during it, so there is
  // no button and the request below gets no answer.
  expect(player.last(31902).is_flag).toBe(MarkButton.none);
  player.send(31919, { city_id: CAPITAL, flag: 1 });
  expect(player.received(31919)).toEqual([]);
  // At the first moment of the battle, the message must not give away how it ends: it names no
  // winner, lists no finished fight and shows no side of a running one as victorious.
  expect(opening).toMatchObject({ total_combat_seq: ALL_AT_ONCE, win_realm: 0, combat_list: [] });
  expect(opening.combating_list.flatMap(({ role_list }) => role_list).every(({ is_win }) => is_win === 0)).toBe(true);
  expect(player.request(31905, { city_id: CAPITAL })).toMatchObject({ my_rank: 0, role_list: [] });

  server.advance(HOUR);
  const realms = player.request(31904, { city_id: CAPITAL }).realm_list;
  const state = player.request(31901, { type: 1 });
  // The marks are gone once the battle is over, while the notice stays until the leader writes
  // another.
  expect([state.status, state.city_list.some((city) => city.is_flag)]).toEqual([Phase.truce, false]);
  expect(state.annoucement).toBe('今晚打洛阳');
  // Three messages must agree on the winner of the capital: its report, the ranking of realms
  // there and the new holder on the map.
  expect([report(CAPITAL).win_realm, state.city_list.at(-1)?.realm]).toEqual([realms[0]?.realm, realms[0]?.realm]);
  const id = int64.from(player.role.rid);
  const [own] = player.request(31907, { city_id: CAPITAL, id, type: FightsOf.player }).role_list;
  expect(own?.dmg.dataNum).toBeGreaterThan(0);
  // The player has fought once, so the total on the damage board equals the damage of that fight.
  expect(player.request(31909).my_dmg).toEqual(own?.dmg);
  player.send(14047, { record_id: own?.record_id ?? id, type: 30 });
  // The replay names the capital's garrison as the second side, so the player's team met the
  // guards and not another player.
  expect(player.last(14002).role_list.map(({ name }) => name)).toEqual([player.role.name, '洛阳守军']);

  const duels = state.city_list.map(({ city_id }) => report(city_id)).filter((city) => city.total_combat_seq > 0);
  expect(duels.some(({ combat_list }) => combat_list.length > 0)).toBe(true);
  for (const { city_id, realm_num_list, win_realm, combat_list } of duels) {
    // A battle for a city lasts until one realm has teams left, and that realm must be the winner
    // in the report.
    expect(realm_num_list.filter((side) => side.remain_teams > 0).map(({ realm }) => realm)).toEqual([win_realm]);
    for (const fight of combat_list) {
      const { record_id, role_list } = player.request(31906, { city_id, id: fight.id });
      player.send(14047, { record_id, type: 30 });
      // The replay must end as the list of fights says. Result 1 stands for a victory of the first
      // side.
      expect(player.last(14002).result === 1).toBe(role_list[0]?.is_win === 1);
    }
  }
  server.advance(HOUR);
  const [mail, ...others] = siegeMails(player);
  expect([mail?.subject, others]).toEqual(['攻城战报', []]);
  // The mail pays for the player's one fight, for the kills in it, and for the cities that the realm holds.
  const tribute = state.city_list.map((city) =>
    city.realm === own?.realm ? (cities.row(city.city_id)?.merit ?? 0) : 0,
  );
  // These kills set the pay below. For example, 3 kills and cities worth 30 merit would make 20 +
  // 15 + 30 = 65.
  const kills = player.request(31910).my_kill_num;
  const hasWon = realms[0]?.realm === own?.realm;
  const deeds = ['siegeFight', 'siegeKill', 'siegeVictory'] as const;
  // A victory is counted for the player when his realm wins the capital, whatever became of his
  // own team.
  expect(player.act((self) => deeds.map((deed) => lifetime.of(self, deed)))).toEqual([1, kills, Number(hasWon)]);
  const pay = 20 + 5 * kills + tribute.reduce((sum, each) => sum + each, 0);
  expect(mail?.assets).toEqual([{ type: BASE_ID_SIEGE, val: pay }]);
});

// Reads the stored fronts of the battle, because the order of the fights and the feats of both
// sides are easier to check there than in messages.
test('a city is defended by its holder, and who beats a team is credited with its heroes', () => {
  const { server, player } = besiege();
  // The holders must be read before the battle, since its end gives cities to new ones.
  const before = player.request(31901, { type: 1 }).city_list;
  server.advance(8 * HOUR);
  const fronts = player.act(({ world }) => structuredClone(battle.of(world).fronts));
  const openings: Feat[] = [];
  for (const { city_id, realm } of before) {
    const { teams = [], sequences = [], fights = [] } = fronts[city_id] ?? {};
    if (teams.some((team) => team.realm === realm))
      expect(sequences.at(-1)?.sides).toContainEqual(expect.objectContaining({ realm }));
    // For the other cities just the first fight counts, where both teams are still at full
    // strength. In a later one, a winner may meet a team that has already lost heroes.
    const feats = fights.flatMap((fight) => fight.feats);
    // The capital's guards can be damaged but not beaten.
    if (city_id === CAPITAL) expect(feats.filter(({ kills }) => kills > 0)).toEqual([]);
    else openings.push(...(fights[0]?.feats ?? []));
  }
  const [victors, beaten] = [true, false].map((won) => openings.filter((feat) => feat.won === won));
  // A full team has 6 heroes, so a victor in an opening fight is credited with 6 kills. A loser
  // with 6 kills would have won.
  expect(new Set(victors?.map(({ kills }) => kills))).toEqual(new Set([6]));
  expect(beaten?.filter(({ kills }) => kills === 6)).toEqual([]);
  const damageOf = (feats: Feat[] = []) => feats.reduce((sum, { dmg }) => sum + dmg, 0);
  // The damage is compared in total, not fight by fight, because a victor may well have dealt less
  // than the team he beat.
  expect(damageOf(victors)).toBeGreaterThan(damageOf(beaten));
});

// Plays the end of a season twice, once in a single leap and once with many looks at the map, and
// expects the same cities, boards and mails.
test('a season comes out the same whether or not it is watched, and its boards stand until the next battle', () => {
  const outcome = (steps: number) => {
    const server = new TestServer();
    server.advance(LAST_DAYS);
    const { player } = besiege(server);
    for (let step = 0; step < steps; step++) {
      // The steps add up to 34 hours, from noon on the 24th to 22:00 on the 25th, so both runs
      // contain two battles. With 22 steps, a look comes about every 93 minutes.
      server.advance((DAY + 10 * HOUR) / steps);
      player.request(31901, { type: 1 });
    }
    const { status, city_list } = player.last(31901);
    const realms = player.request(31908);
    const boards = [realms, player.request(31909), player.request(31910)];
    server.advance(3 * DAY);
    expect(player.request(31903, { city_id: CAPITAL, combat_seq: 1 }).win_realm).toBe(city_list.at(-1)?.realm);
    // The season is over, so the next deploy phase is the first midnight of the next month. Even
    // then the boards must still show the old season, while the map has gone back to 8 held
    // cities.
    player.command('攻城阶段 编队');
    expect(player.request(31909)).toEqual(boards[1]);
    expect(player.request(31901, { type: 1 }).city_list.filter(({ realm }) => realm)).toHaveLength(8);
    // Keeps the fields that the two runs must have in common.
    const mails = siegeMails(player).map(({ subject, content, assets }) => ({ subject, content, assets }));
    return { status, city_list, realms, boards, mails };
  };
  const unwatched = outcome(1);
  expect(outcome(22)).toEqual(unwatched);
  expect(unwatched.status).toBe(Phase.over);
  const mailsOf = (subject: string) => unwatched.mails.filter((mail) => mail.subject === subject);
  expect(mailsOf('攻城战报')).toHaveLength(2);
  for (const [index, name] of ['阵营榜', '伤害榜', '杀敌榜'].entries()) {
    // The boards stand in the order of these names, and their rewards are numbered from 1. A rank
    // without an award must bring no mail, which the empty list checks.
    const rank = unwatched.boards[index]?.my_rank ?? 0;
    const award = rankRewardsOf(index + 1).find(({ low, up }) => low <= rank && rank <= up)?.award;
    const merit = { type: BASE_ID_SIEGE, val: award?.find(({ base_id }) => base_id === BASE_ID_SIEGE)?.num };
    const letter = { content: expect.stringContaining(`第${rank}名`), assets: expect.arrayContaining([merit]) };
    expect(mailsOf(`攻城战${name}奖励`)).toMatchObject(award ? [letter] : []);
  }
  const [first, ...others] = unwatched.realms.rank_list;
  // The leading realm's score must exceed what it gained today, which shows that the score adds up
  // over several battles.
  expect(first?.score).toBeGreaterThan(Math.max(first?.today_add ?? 0, ...others.map(({ score }) => score)));
  expect(unwatched.city_list.some(({ war_rest_time }) => war_rest_time > 0)).toBe(true);
});

// Leaves the server alone from its first day until after the season's last battle.
test('while nobody has come for days no battle is fought, but the season is paid', () => {
  const { server, player } = besiege();
  server.advance(25 * DAY);
  const most = () => ({
    damage: player.request(31909).rank_list[0]?.dmg.dataNum ?? 0,
    kills: player.request(31910).rank_list[0]?.kill_num ?? 0,
  });
  const before = most();
  const subjects = siegeMails(player).map(({ subject }) => subject);
  // Two reports have come in 25 days, so the battles stopped soon after the player's last visit.
  // The rewards of the season must come all the same.
  expect(subjects.filter((subject) => subject === '攻城战报')).toHaveLength(2);
  expect(subjects).toContain('攻城战伤害榜奖励');
  player.request(31901, { type: 1 });
  const hasReport = (city_id: number) => player.request(31903, { city_id, combat_seq: 1 }).total_combat_seq > 0;
  expect(player.last(31901).city_list.some(({ city_id }) => hasReport(city_id))).toBe(true);

  // In a new season, the scores start from 0.
  player.command('攻城阶段 编队');
  // This is 22:00 on the first day of the new season, after one battle. Each score must therefore
  // equal the gain of that day, and the best results must lie below those of two battles.
  server.advance(22 * HOUR);
  const { rank_list } = player.request(31908);
  expect(rank_list[0]?.score).toBeGreaterThan(0);
  expect(rank_list.map(({ score }) => score)).toEqual(rank_list.map(({ today_add }) => today_add));
  expect(most().damage).toBeLessThan(before.damage);
  expect(most().kills).toBeLessThan(before.kills);
});

// Claims rewards in pairs: the first request must pay and the second must be refused. The totals
// of merit and gold would show a reward that was paid twice.
test('the pass and the activity count the deeds of the siege, and pay each reward once', () => {
  const { server, player } = besiege();
  const meritBefore = merit(player);
  const goldBefore = player.role.gold;
  expect(player.last(31893).daily_tasks).toMatchObject([{ id: 1, status: 1 }]);
  expect([player.request(31892, { id: 1 }).res, player.request(31892, { id: 1 }).res]).toEqual([1, 0]);
  player.request(31886, { num: 2 });
  // Two bought levels lift the pass from 1 to 3, so the reward of level 1 can be claimed and that
  // of level 4 cannot.
  expect(player.last(31881)).toMatchObject({ lev: 3, exp: 200 });
  expect([player.request(31889, { lev: 1 }).res, player.request(31889, { lev: 4 }).res]).toEqual([1, 0]);
  expect([player.request(19412, { id: 2001 }).res, player.request(19412, { id: 2001 }).res]).toEqual([1, 0]);
  expect([merit(player) - meritBefore, goldBefore - player.role.gold]).toEqual([30 + 50, 400]);
  player.command('模拟后台充值 1305');
  expect(player.last(31881)).toMatchObject({ lev: 13, is_adv: 1 });

  expect(player.request(19413, { reward_num: 5 }).msg).toBe('尚未达成');
  player.act((self) => {
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(self, deed, 10);
  });
  expect(player.last(19410).progress_list[0]?.status).toBe(1);
  expect([player.request(19413, { reward_num: 5 }).res, player.request(19413, { reward_num: 5 }).res]).toEqual([1, 0]);
  // Goes beyond what the tasks ask for. The progress that is told must stop at its maximum.
  player.act((self) => did(self, 'siegeMarch', 5));
  const { task_list } = player.request(19410, { activity_id: SIEGE_ACTIVITY });
  expect(task_list.filter(({ progress, max_progress }) => progress > max_progress)).toEqual([]);
  expect([player.request(31890, { id: 101 }).res, player.request(31891, { id: 201 }).res]).toEqual([1, 1]);
  server.advance(DAY);
  expect(player.request(31882).daily_tasks[0]).toMatchObject({ value: 0, status: 0 });
});

// The merit in the mail is the sum of two unclaimed amounts, 50 and 150, and must arrive as one
// entry.
test('what the activity has left unclaimed comes by one mail, its box too', () => {
  const player = new TestServer().enter('veteran');
  player.act((self) => {
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(self, deed, 10);
  });
  player.command('结束活动 5401');
  expect(player.last(19410).status).toBe(0);
  const [mail, ...others] = siegeMails(player);
  expect(others).toEqual([]);
  const boxed = activityBoxes.rows().flatMap(({ award }) => award.map(({ base_id }) => base_id));
  expect(mail?.items.map(({ base_id }) => base_id)).toEqual(expect.arrayContaining(boxed));
  expect(mail?.assets).toContainEqual({ type: BASE_ID_SIEGE, val: 50 + 150 });
});

test('a team that stays where it was sent marches again each evening, and the activity rests with the siege', () => {
  const { server, player } = besiege();
  // Two evenings have passed since the single request to march, and the count must be 2.
  server.advance(2 * DAY);
  player.send(10010);
  expect(player.act((self) => lifetime.of(self, 'siegeMarch'))).toBe(2);
  const isOn = () => player.request(19410, { activity_id: SIEGE_ACTIVITY }).status;
  server.advance(LAST_DAYS - DAY);
  // The elements are evaluated from left to right, so the clock moves between the two questions:
  // from noon on the 25th, before the last battle, to noon on the 26th. The `undefined` is what
  // `advance` returns.
  expect([isOn(), server.advance(DAY), isOn()]).toEqual([1, undefined, 0]);
});

test("the camp channel is heard by the speaker's realm alone", () => {
  const server = new TestServer();
  const players = ['a', 'b', 'c', 'd', 'e'].map((name) => server.enter(name, '设等级 80'));
  players[0]?.send(10400, { channel: ChatChannel.realm, msg: '集合' });
  // The first and the fifth player share a realm, so the speaker hears himself and the last one
  // hears him too.
  expect(players.map((player) => player.received(10400).length)).toEqual([1, 0, 0, 0, 1]);
});
