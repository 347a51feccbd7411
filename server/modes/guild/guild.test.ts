/*
 * Plays the guild features through the requests that a client would send, on a test server whose
 * clock the tests move by hand. `adult` creates a player of level 30 with 1000 gold, `founder`
 * gives such a player a guild, and `recruit` brings in another member by application and approval.
 * Tests that need a grown guild enter as "veteran" instead. Many expectations are exact sums that
 * build on the steps before them, so a changed price, limit or order of requests shifts the
 * numbers further down.
 */
import { describe, expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { embattleType } from '#formation/EmbattleConst';
import { BASE_ID_CONTRIBUTION } from '#items/PropsConst';
import { Title } from '#looks/lookIds';
import { ActiveEvent, AidRole, BOSS_COOLDOWN, Positions, RaidLog } from '#modes/guild/GuildConst';
import { guildBandsOf, totalOf } from '#modes/guild/guildRules';
import { bossOwnBands, chapters, crossWarBands, warAwards } from '#modes/guild/tables';
import { RankType } from '#ranks/RankConst';
import { LEVELS_PER_AID } from '#recharge/vip/tables';
import { DAY, HOUR } from '#server/core';
import { setLineUp } from '#server/formation/lineUps';
import { heroEntry, heroesOf } from '#server/heroes/roster';
import { heldLook } from '#server/settings/looks';
import { lifetime } from '#server/tasks/deeds';
import { shopType } from '#shop/ShopConst';
import type { Deed } from '#tasks/deeds';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { useBuiltTables } from '#test/support/tables';
import { scorersOf } from './boss/scores';
import { ownGuild } from './guilds';
import { AID_PAUSE } from './help';
import { APPROVAL_SECONDS } from './life';
import { guildRanksOf } from './war/campaign';

/**
 * Join type 2 admits players by approval only, which `recruit` relies on when it has the leader
 * accept the application.
 */
const FOUNDING = { name: '义军', board: '', join_type: 2, need_lev: 1, flag_id: 1, banner: '义军' };

/**
 * Advancing the clock doesn't by itself bring what has fallen due to the player, so tests emit a
 * heartbeat afterwards.
 */
const beat = (player: TestPlayer) => player.act((self) => self.emit('heartbeat'));
/** How often the player has done a deed, as tasks count it. */
const counted = (player: TestPlayer, deed: Deed) => player.act((self) => lifetime.of(self, deed));
const subjects = (player: TestPlayer) => player.mails().map(({ subject }) => subject);
/**
 * The gold amounts in the tests are counted from these 1000, as founding a guild takes no gold.
 */
const adult = (server: TestServer, name: string) =>
  server.enter(name, '设等级 30', '获得非绑元宝 1000', '获得非绑铜钱 100000');

function founder(server: TestServer): TestPlayer {
  const player = adult(server, 'founder');
  // Founding requires a recharge of 30, and without it the request is refused, as the player
  // "poor" shows below.
  player.act(({ role }) => assign(role, { money: 30 }));
  expect(player.request(18003, FOUNDING).res).toBe(1);
  return player;
}

function recruit(server: TestServer, leader: TestPlayer, name: string): TestPlayer {
  const player = adult(server, name);
  player.request(18004, { id: leader.role.guild_id });
  expect(leader.request(18015, { role_id: player.role.rid, type: 1 }).res).toBe(1);
  return player;
}

/** The guilds that admit a player of level 30 without approval. `adult` creates players of that level. */
const openGuilds = (player: TestPlayer) =>
  player.request(18006).guild_list.filter(({ join_type, join_lev }) => join_type === 1 && join_lev <= 30);

describe('membership', () => {
  test('a newcomer joins an open simulated guild at once, and another after a while', () => {
    const server = new TestServer();
    const player = adult(server, 'tester');
    // The player has no guild yet, and these requests must still get a reply.
    for (const id of [18000, 18025, 18030, 18035, 18040, 18052] as const) player.request(id);
    const list = player.request(18006).guild_list;
    const fitting = (type: number) => list.find(({ join_type, join_lev }) => join_type === type && join_lev <= 30)!;
    // The guilds that the player can't join yet stand at the end of the list, so the last one must
    // refuse for its level.
    expect(player.request(18004, { id: list.at(-1)!.guild_id }).msg).toMatch('需要达到');
    const within = list.filter(({ join_lev }) => join_lev <= 30).map(({ fc }) => fc);
    // Guilds within reach come strongest first. `toSorted` returns a copy, so the received order
    // is compared with the sorted one.
    expect(within).toEqual(within.toSorted((a, b) => b - a));

    player.request(18004, { id: fitting(1).guild_id });
    expect(player.last(12003).attrs).toContainEqual({ key: -36, val: fitting(1).guild_id });
    // The player has not offered a rite, so this progress can only come from the simulated
    // members.
    expect(player.request(18035).fate_num).toBeGreaterThan(0);
    expect(player.request(18040).list).not.toEqual([]);
    expect(counted(player, 'guild')).toBe(1);
    expect(player.request(15001, { type: RankType.guild, page: 1, num: 20 }).list).toHaveLength(10);
    expect(player.last(15001).self_rank).toBeGreaterThan(0);

    player.request(18005);
    player.request(18004, { id: fitting(2).guild_id });
    // A guild of join type 2 doesn't admit at once: the player stays without one until the
    // approval time has passed.
    expect(player.role.guild_id).toBe(0);
    server.advance(APPROVAL_SECONDS);
    beat(player);
    expect(player.role.guild_name).toBe(fitting(2).name);
  });

  test('founding takes a recharge and a sound, free name; simulated players then apply', () => {
    const server = new TestServer();
    expect(adult(server, 'poor').request(18003, FOUNDING).msg).toMatch('充值30元');
    const leader = founder(server);
    // One character is too short and seven are too many, the third name contains markup, and the
    // last is meant to be taken already.
    for (const name of ['义', '一二三四五六七', '<b>义</b>', '桃园义社'])
      expect(leader.request(18019, { name }).res).toBe(0);
    server.advance(HOUR);
    beat(leader);
    const { list } = leader.request(18014);
    expect(list).toHaveLength(5);
    leader.request(18015, { role_id: list[0]!.role_id, type: 1 });
    leader.request(18015, { role_id: list[1]!.role_id, type: 0 });
    // Of five applicants one was accepted and one turned down, which leaves three.
    expect(leader.request(18014).list).toHaveLength(3);
    expect(leader.request(18001).members.map(({ post }) => post)).toEqual([Positions.Leader, Positions.Member]);
    leader.request(18019, { name: '天下第一新军' });
    expect(leader.request(12064, { role_id: list[0]!.role_id, type: 0 }).guild_name).toBe('天下第一新军');
    // One rename costs 200. The four refused names above and the founding have cost nothing.
    expect(leader.role.gold).toBe(800);
    leader.command('获得军团经验 2007');
    leader.request(18013, { type: 2, lev: 30 });
    // The first level takes 2000 experience, so 2007 makes level 2 with 7 left over.
    expect(leader.request(18000)).toMatchObject({ lev: 2, exp: 7, max_mem_num: 21, join_type: 2, join_lev: 30 });
  });

  test('nobody does what its post does not allow', () => {
    const server = new TestServer();
    const leader = founder(server);
    const elder = recruit(server, leader, 'elder');
    const member = recruit(server, leader, 'member');
    const stranger = adult(server, 'stranger');
    // This application has to stay open, so that there is something for the posts below to see or
    // to decide.
    stranger.request(18004, { id: leader.role.guild_id });
    leader.request(18008, { role_id: elder.role.rid, post: Positions.Elder });
    const ofDeputies = (who: TestPlayer) => [
      who.request(18008, { role_id: member.role.rid, post: Positions.Elder }),
      who.request(18012, { content: '篡位' }),
      who.request(18019, { name: '篡位' }),
      who.request(18021, { role_id: member.role.rid }),
      who.request(18009, { role_id: leader.role.rid }),
      who.request(18048, { title: '信', content: '信' }),
      who.request(18056),
    ];
    const ofElders = [
      member.request(18013, { type: 1, lev: 1 }),
      member.request(18015, { role_id: stranger.role.rid, type: 1 }),
      member.request(18020),
    ];
    // The filter keeps the requests that succeeded, so an empty list means that all were refused.
    // The elder fails at what needs a higher post, the stranger at the same, and the plain member
    // at what an elder may do.
    expect([...ofDeputies(elder), ...ofDeputies(stranger), ...ofElders].filter(({ res }) => res)).toEqual([]);
    expect([member.request(18014).list.length, elder.request(18014).list.length]).toEqual([0, 1]);
    // Leadership can't be given away as a post. It passes on by request 18021, used further down.
    expect(leader.request(18008, { role_id: member.role.rid, post: Positions.Leader }).res).toBe(0);
    expect(leader.request(18009, { role_id: stranger.role.rid }).res).toBe(0);
    stranger.request(18004, { id: openGuilds(stranger)[0]!.guild_id });
    // Joining another guild withdraws the open application. The elder hasn't asked for the list
    // again, so this reply was sent unasked.
    expect(elder.last(18014).list).toEqual([]);

    expect(elder.request(18009, { role_id: member.role.rid }).res).toBe(1);
    expect(subjects(member)).toContain('离开军团');
    leader.request(18021, { role_id: elder.role.rid });
    // The former leader is now a plain member and is sent an empty list of applications.
    expect(leader.last(18014).list).toEqual([]);
    expect([leader.role.guild_job, elder.role.guild_job]).toEqual([Positions.Member, Positions.Leader]);
    // For some seconds a new leader can't leave, as that would now dissolve the guild. The player may not know of the
    // promotion yet.
    expect(elder.request(18005).res).toBe(0);
    server.advance(60);
    elder.request(18005);
    expect([leader, elder, member].map(({ role }) => role.guild_id)).toEqual([0, 0, 0]);
    // The leader who dissolves the guild by leaving gets no mail about it, while the member who
    // was still in it does.
    expect([leader, elder].map((who) => subjects(who).includes('军团解散'))).toEqual([true, false]);
    expect(leader.request(18006).guild_list.map(({ name }) => name)).not.toContain('义军');
  });

  test('two deputies help the leader, and no third', () => {
    const server = new TestServer();
    const leader = founder(server);
    // Each player is recruited just before the appointment, so the third is refused for the number
    // of deputies and not for being a stranger.
    const appointed = ['a', 'b', 'c'].map(
      (name) =>
        leader.request(18008, { role_id: recruit(server, leader, name).role.rid, post: Positions.ScoutLeader }).res,
    );
    expect(appointed).toEqual([1, 1, 0]);
  });

  test('a call for recruits is answered, also in a guild that a simulated player leads', () => {
    const officer = new TestServer().enter('veteran');
    expect(officer.request(18020).res).toBe(1);
    expect(officer.last(18014).list).toHaveLength(1);
  });

  test('a call for recruits costs gold only when somebody comes', () => {
    const server = new TestServer();
    const leader = founder(server);
    // With open admission, whoever answers the call joins immediately, so the number of members
    // tells whether somebody came.
    leader.request(18013, { type: 1, lev: 1 });
    const members = () => leader.request(18000).mem_num;
    // Forty calls make four days of ten calls, and calls 0, 10, 20 and 30 are the free ones.
    for (let call = 0; call < 40; call++) {
      // The first call of each day is free, whether or not anybody comes.
      const isFirst = call % 10 === 0;
      if (call > 0 && isFirst) server.advance(DAY);
      const { gold } = leader.role;
      const before = members();
      const { res } = leader.request(18020);
      if (isFirst) expect(res).toBe(1);
      // A call that brings nobody must leave the gold as it was, and so must the free one even
      // when somebody joins.
      const isPaid = !isFirst && members() > before;
      expect(gold - leader.role.gold).toBe(isPaid ? 20 : 0);
    }
    // Makes sure that the guild never filled up, as then calls would fail for another reason than
    // the one tested.
    expect(members()).toBeLessThan(leader.request(18000).max_mem_num);
  });

  test('the first mail of a day is free, five are the most, and none holds a link', () => {
    const server = new TestServer();
    const leader = founder(server);
    const member = recruit(server, leader, 'member');
    const title = '令'.repeat(12);
    const sent = Array.from({ length: 6 }, () => leader.request(18048, { title, content: '{link_1,x,y}' }).res);
    // The first mail is free and the next four cost 50 each, which takes 1000 to 800. The sixth is
    // refused and costs nothing.
    expect([sent, leader.role.gold]).toEqual([[1, 1, 1, 1, 1, 0], 800]);
    expect(member.mails(title).map(({ content }) => content)).toEqual(Array(5).fill('link_1,x,y'));
    server.advance(DAY);
    expect([leader.request(18048, { title, content: '令' }).res, leader.role.gold]).toEqual([1, 800]);
  });
});

test('a rite pays once a day, and its chests stay claimed in the next guild', () => {
  const server = new TestServer();
  const player = founder(server);
  player.request(18036, { type: 3 });
  // The third rite costs 300 gold and gives 800 contribution and 200 guild experience.
  expect(player.role).toMatchObject({ gold: 700, contribution: 800 });
  expect([player.request(18000).exp, counted(player, 'guildRite')]).toEqual([200, 1]);
  expect(player.request(18001).members[0]).toMatchObject({ value: 800, daily_value: 800 });
  // A second rite is refused on the same day. The chest is refused too, as 3 * 200 makes a
  // progress of 600 and it needs 1000.
  expect([player.request(18036, { type: 1 }).res, player.request(18037, { num: 1000 }).res]).toEqual([0, 0]);

  const claim = () => {
    // Sets the progress directly, so that the claim depends only on whether the player has taken
    // the chest before.
    player.act((self) => assign(ownGuild(self).today, { fete: 1000 }));
    return player.request(18037, { num: 1000 }).res;
  };
  expect(claim()).toBe(1);
  player.request(18005);
  player.request(18003, FOUNDING);
  // The new guild has the progress as well, but the claim stays with the player. The contribution
  // is 800 from the rite and 50 from the one chest.
  expect([claim(), player.role.contribution]).toEqual([0, 850]);

  const before = player.role.fc;
  const { exp, events } = player.request(18025);
  expect(events).toContainEqual({ type: ActiveEvent.rite + 2, count: 1 });
  expect([player.request(18026).res, player.request(18026).res]).toEqual([1, 0]);
  // Claiming the level takes 30 from the current experience, but the totals of the day and the
  // week keep it.
  expect(player.request(18025)).toMatchObject({ lev: 1, exp: exp - 30, daily_exp: exp, week_exp: exp });
  // The first level of activeness gives another 100 contribution.
  expect(player.role.contribution).toBe(850 + 100);
  expect(player.role.fc).toBeGreaterThan(before);
  server.advance(DAY);
  expect(player.request(18035)).toEqual({ fate_type: 0, fate_num: 0, raward_list: [] });
  // A new day clears the daily total and the events, while the level, the remaining experience and
  // the weekly total stay.
  expect(player.request(18025)).toMatchObject({ lev: 1, exp: exp - 30, daily_exp: 0, week_exp: exp, events: [] });
  expect(player.request(18001).members[0]).toMatchObject({ daily_value: 0 });
  expect(player.request(18036, { type: 1 }).res).toBe(1);
  // Together with the day above this makes a full week, after which the weekly total must be gone.
  server.advance(6 * DAY);
  expect(player.request(18025).week_exp).toBe(0);
});

test('everybody hears of a chest that a rite brings within reach', () => {
  const server = new TestServer();
  const leader = founder(server);
  const member = recruit(server, leader, 'member');
  // The first rite is worth 50 experience and so adds 150, which lands exactly on the chest at
  // 1000.
  leader.act((self) => assign(ownGuild(self).today, { fete: 850 }));
  member.request(18036, { type: 1 });
  // The leader hasn't asked for this, so the reply must come from the announcement to the members
  // online.
  expect(leader.last(18035).fate_num).toBe(1000);
  // This rite brings just enough activeness for the first level.
  leader.request(18036, { type: 2 });
  expect(leader.request(18026).res).toBe(1);
});

test('skills rise in turn, strengthen their career alone, and are refunded for gold', () => {
  const player = new TestServer().enter('veteran');
  // Finds the first hero of a career and gives its power. Career 1 is the one trained here, and
  // career 3 serves as the comparison.
  const powers = (career: number) =>
    player.act(
      (self) =>
        heroesOf(self)
          .map((hero) => heroEntry(self, hero))
          .find((hero) => hero.career === career)!.fc,
    );
  const { coin, gold, contribution } = player.role;
  const output = powers(1);
  const tank = powers(3);
  // Eight steps go once through the six skills and then raise the first two again.
  const growth = Array.from({ length: 8 }, () => {
    const before = powers(1);
    player.request(18031, { career: 1 });
    return powers(1) - before;
  });
  // Only heroes of the trained career may be sent anew, since the others haven't changed.
  expect(new Set(player.last(20002).list.map(({ career }) => career))).toEqual(new Set([1]));
  // The fifth and sixth skills raise rates, which do not count towards power.
  expect(growth.map((gain) => gain > 0)).toEqual([true, true, true, true, false, false, true, true]);
  player.act((self) => self.emit('shopped', shopType.Guild));
  // Eight steps were taken, but activeness counts three of them at most.
  expect(player.request(18025).events).toEqual([
    { type: ActiveEvent.skill, count: 3 },
    { type: ActiveEvent.shop, count: 1 },
  ]);
  expect(player.request(18030).list[0]?.pos_lev_list.map(({ lev }) => lev)).toEqual([2, 2, 1, 1, 1, 1]);
  // The six steps to level 1 cost 20 each and the two to level 2 cost 30 each, 180 in all.
  expect(player.role.contribution).toBe(contribution - 6 * 20 - 2 * 30);
  expect(powers(3)).toBe(tank);
  player.request(18032, { career: 1 });
  // The refund gives back all coins and contribution for 300 gold, and the next one below costs
  // 500.
  expect(player.role).toMatchObject({ coin, contribution, gold: gold - 300 });
  // A second refund has nothing to give back and is refused.
  expect([powers(1), player.request(18032, { career: 1 }).res]).toEqual([output, 0]);
  player.request(18031, { career: 1 });
  player.request(18032, { career: 1 });
  expect(player.role.gold).toBe(gold - 300 - 500);
});

test('aid is limited, is claimed once, and comes by mail when the day is over', () => {
  const server = new TestServer();
  const asker = founder(server);
  const helper = recruit(server, asker, 'helper');
  asker.request(18041, { pos: 1, base_id: Item.weiFragment });
  // The same item can't be requested in both places at once.
  expect(asker.request(18041, { pos: 2, base_id: Item.weiFragment }).res).toBe(0);
  const aid = (who = helper) => who.request(18042, { id: asker.role.rid, pos: 1 }).res;
  // Neither the asker nor somebody from outside the guild can give aid, and the helper may give it
  // repeatedly to the same request.
  expect([aid(asker), aid(adult(server, 'stranger')), aid(), aid()]).toEqual([0, 0, 1, 1]);
  // The first claim takes the two aids that have come so far, and the second finds nothing new.
  expect([asker.request(18043, { pos: 1 }).res, asker.request(18043, { pos: 1 }).res]).toEqual([1, 0]);
  // Together with the two aids above, the third uses up the day's limit. Each gives 40
  // contribution, hence 120.
  expect([aid(), aid(), helper.role.contribution, counted(helper, 'guildHelp')]).toEqual([1, 0, 120, 3]);
  expect(helper.request(18047).my_list[0]).toMatchObject({ role_name1: 'founder', opera_type: AidRole.gave });
  expect(asker.request(18047).my_list[0]).toMatchObject({ role_name1: 'helper', opera_type: AidRole.got });
  helper.act(({ role }) => assign(role, { vip_lev: LEVELS_PER_AID }));
  // The vip level set above allows one aid beyond the usual three, and it is counted separately.
  expect([aid(), aid()]).toEqual([1, 0]);
  expect(helper.request(18040)).toMatchObject({ count: 3, max_count: 3, vip_count: 1, max_vip_count: 1 });
  server.advance(DAY);
  expect(helper.request(18047)).toEqual({ my_list: [], other_list: [] });
  asker.send(16007);
  // Four aids were given in all. Two were claimed by hand, and the other two arrive by mail after
  // the day has ended.
  expect(asker.owned(Item.weiFragment)).toBe(4);
});

test('simulated members fill both requests, which earns the final reward', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const plead = () => {
    player.request(18041, { pos: 1, base_id: Item.weiFragment });
    player.request(18041, { pos: 2, base_id: Item.shuFragment });
  };
  plead();
  // The final reward needs both requests to be filled and claimed, so it is refused at the start.
  expect(player.request(18044).res).toBe(0);
  // Five pauses are enough to fill both requests, with five aids each. That explains the ten lines
  // in the record below.
  server.advance(5 * AID_PAUSE);
  beat(player);
  for (const pos of [1, 2]) player.request(18043, { pos });
  expect([player.request(18044).res, player.request(18044).res]).toEqual([1, 0]);
  expect(player.request(18047).my_list).toHaveLength(10);

  server.advance(DAY);
  player.send(10010);
  plead();
  server.advance(DAY);
  const mails = player.mails('军团援助').map(({ assets }) => assets);
  // On this second day nothing is claimed by hand, so a single mail must bring everything,
  // including the final reward of 200 contribution.
  expect(mails).toEqual([expect.arrayContaining([{ type: BASE_ID_CONTRIBUTION, val: 200 }])]);

  plead();
  server.advance(2 * AID_PAUSE);
  player.request(18005);
  // Aid that came before the player left the guild can still be claimed.
  expect(player.request(18043, { pos: 1 }).res).toBe(1);
});

test('the wounds of a dungeon boss are shared, and its death pays those who fought', () => {
  const server = new TestServer();
  const leader = founder(server);
  const idler = recruit(server, leader, 'idler');
  expect(leader.request(18053, { id: 2 }).msg).toBe('通关前一章后解锁');
  leader.send(18054, { id: 1 });
  expect(leader.last(18099).msg).toBe('需先挑战一次');
  const hurt = leader.request(18053, { id: 1 }).hurt.dataNum;
  expect(leader.last(17021)).toMatchObject({ notice_type: 4, list: [{ base_id: BASE_ID_CONTRIBUTION, num: 55 }] });
  leader.send(18054, { id: 1 });
  expect(hurt).toBeGreaterThan(0);
  // The sweep repeats the damage of the first fight, so the boss has lost it twice. The other
  // member sees the same life, as it belongs to the guild.
  expect(idler.request(18051, { id: 1 }).hp.dataNum).toBe(100_000 - 2 * hurt);
  expect(idler.last(18051).rank_list.map(({ total_hurt }) => total_hurt.dataNum)).toEqual([2 * hurt]);
  expect(leader.request(18001).members[0]).toMatchObject({ value: 2 * 55, daily_value: 2 * 55 });

  // Both free tries are used. The sweep that was refused before the first fight hasn't taken one,
  // or the later sweep would have failed.
  expect([leader.request(18053, { id: 1 }).res, leader.request(18055).res]).toEqual([0, 0]);
  leader.request(18057, { type: 0 });
  expect(leader.role.gold).toBe(980);
  for (let times = 0; times < 10; times++) leader.request(18055);
  expect(leader.request(18055).res).toBe(0);
  leader.request(18053, { id: 1 });
  expect(leader.request(18052)).toMatchObject({ fight_count: 3, max_count: 3, buy_count: 1, gw_count: 10 });
  leader.request(18057, { type: 0 });
  // The ten inspirations cost 20 each, and the second extra try 40 instead of 20.
  expect(leader.role.gold).toBe(980 - 10 * 20 - 40);
  // Leaves the boss one point of life, so that the next hit must be cut down to 1 and kills it.
  leader.act((self) => assign(ownGuild(self).dungeon, { wounds: 99_999 }));
  expect(leader.request(18053, { id: 1 }).hurt.dataNum).toBe(1);
  // The hit of 1 must not replace the best one from before.
  expect(leader.request(18052).max_hurt.dataNum).toBeGreaterThan(1);
  expect([idler.request(18050).cur_id, idler.request(18000).exp]).toEqual([2, 300]);
  expect(idler.request(18051, { id: 2 })).toMatchObject({ hp: idler.last(18051).hp_max, rank_list: [] });
  // The idler belongs to the guild but never hurt the boss, so no reward comes.
  expect([leader, idler].map((who) => subjects(who).includes('军团副本奖励'))).toEqual([true, false]);
  // Three fights and one sweep make four, and all count for tasks. Activeness below counts two of
  // them at most.
  expect([counted(leader, 'guildDungeonFight'), counted(leader, 'guildDungeonKill')]).toEqual([4, 1]);
  expect(leader.request(18025).events).toEqual([
    { type: ActiveEvent.dungeon, count: 2 },
    { type: ActiveEvent.inspire, count: 2 },
  ]);
  // The reward for the kill together with the one for the first place.
  expect(leader.mails('军团副本奖励')[0]?.assets).toContainEqual({ type: BASE_ID_CONTRIBUTION, val: 220 });

  // Puts the guild back before a boss that has already paid this player. The kill opens chapter 2
  // again, but the number of mails stays at one.
  leader.act((self) => assign(ownGuild(self).dungeon, { chapter: 1, wounds: 99_999 }));
  leader.request(18057, { type: 0 });
  leader.request(18053, { id: 1 });
  expect(leader.request(18050).cur_id).toBe(2);
  expect(leader.mails('军团副本奖励')).toHaveLength(1);

  // The last boss of all comes back each day, and pays each time.
  const { id = 0, hp = 0 } = chapters.rows().at(-1) ?? {};
  leader.request(18057, { type: 0 });
  for (const kills of [2, 3]) {
    // One point of life is left, so a single fight kills the boss. The loop counts the mails in
    // total, beginning with the one from chapter 1.
    leader.act((self) => assign(ownGuild(self).dungeon, { chapter: id, wounds: hp - 1 }));
    leader.request(18053, { id });
    expect(leader.mails('军团副本奖励')).toHaveLength(kills);
    expect(leader.request(18057, { type: 0 })).toMatchObject({ res: 0, msg: '今日的首领已全部击败' });
    server.advance(DAY);
    // The boss revives with the next day: it is no longer marked as beaten, and its list of damage
    // starts empty.
    expect(leader.request(18050).list.at(-1)).toEqual({ id, is_fin: 0 });
    expect(leader.request(18051, { id }).rank_list).toEqual([]);
    // The player's ten inspirations from the day before have run out, so inspiring is possible again.
    expect(leader.request(18055).res).toBe(1);
  }
  // The inbox is emptied first, so that the command found afterwards must come from the rally.
  idler.inbox = [];
  leader.send(18056);
  expect(idler.commands).toContain(18059);
});

test('inspiration makes the same attack stronger', () => {
  const hurtAfter = (inspirations: number) => {
    // Each run gets a server of its own and a player of the same name, so that the inspirations
    // are the only difference.
    const player = founder(new TestServer());
    for (let times = 0; times < inspirations; times++) player.request(18055);
    return player.request(18053, { id: 1 }).hurt.dataNum;
  };
  expect(hurtAfter(10)).toBeGreaterThan(hurtAfter(0));
});

test('a rally brings the members who have not come yet, once an hour', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const { cur_id } = player.request(18050);
  const life = () => player.request(18051, { id: cur_id }).hp.dataNum;
  const before = life();
  expect([player.request(18056).res, player.request(18056).res]).toEqual([1, 0]);
  // The player hasn't fought, so the life that the boss lost is the work of the members whom the
  // rally brought.
  expect(life()).toBeLessThan(before);
  server.advance(HOUR);
  expect(player.request(18056).res).toBe(1);
});

test('a day of the guild boss: challenges, plunders and the mails at its end', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const points = [player.request(31204).get_boss_score.dataNum];
  // The points must reach the client before message 14002 does.
  expect(player.commands.indexOf(31204)).toBeLessThan(player.commands.indexOf(14002));
  expect(player.request(31204).msg).toMatch('冷却');
  // Two more challenges after the pause each time, which makes three with the one above. The
  // fourth is then refused for lack of tries.
  for (const _ of [2, 3]) {
    server.advance(BOSS_COOLDOWN);
    points.push(player.request(31204).get_boss_score.dataNum);
  }
  server.advance(BOSS_COOLDOWN);
  expect(player.request(31204).msg).toBe('剩余次数不足');
  expect(player.request(31203).self_boss_score.dataNum).toBe(totalOf(points));
  const turncoat = adult(server, 'turncoat');
  const [first, second] = openGuilds(turncoat);
  // The turncoat fights the boss as a member of the first guild and then moves to the second. The
  // end of the test checks which of them the reward is for.
  turncoat.request(18004, { id: first!.guild_id });
  turncoat.send(31204);
  turncoat.request(18005);
  turncoat.request(18004, { id: second!.guild_id });

  // Moves on into the phase of the plunders, in which challenges are refused.
  server.advance(2 * HOUR);
  beat(player);
  expect(player.commands).toContain(31201);
  expect(player.request(31204).msg).toMatch('挑战阶段');
  expect(player.request(31206, { id: player.role.rid }).res).toBe(0);
  const { snatch_list } = player.request(31205);
  expect(snatch_list).toHaveLength(6);
  expect(snatch_list.map(({ guild_name }) => guild_name)).not.toContain(player.role.guild_name);
  const victim = turncoat.role.rid;
  // The list only offers players with a similar power, so the victim is not in it.
  expect(snatch_list.map(({ id }) => id.dataNum)).not.toContain(victim);
  const scoreOf = (rid: number) =>
    player.act(({ world }) => scorersOf(world).find(({ profile }) => profile.rid === rid)?.score ?? 0);
  const held = scoreOf(victim);
  const taken = player.request(31206, { id: victim }).get_snatch_score.dataNum;
  expect(taken).toBeGreaterThan(0);
  // A plunder moves points and creates none: the raider gains exactly what the victim loses.
  expect([scoreOf(victim), scoreOf(player.role.rid)]).toEqual([held - taken, totalOf(points) + taken]);
  // Three challenges and one plunder count as four fights for tasks.
  expect([player.request(31203).self_snatch_score.dataNum, counted(player, 'guildBossFight')]).toEqual([taken, 4]);
  expect(player.request(31201)).toMatchObject({ boss_times: 3, snatch_times: 1 });
  expect(player.last(31201).next_snatch_time).toBeGreaterThan(player.last(31201).next_boss_time);
  const raidsOn = (who: TestPlayer) =>
    who
      .request(31213)
      .log_list.flatMap(({ day_log_list }) => day_log_list)
      .filter(({ log_type }) => log_type === RaidLog.robbed || log_type === RaidLog.held);
  expect(raidsOn(turncoat)).toMatchObject([{ log_type: RaidLog.robbed, name: player.role.name }]);

  server.advance(6 * HOUR - 4 * BOSS_COOLDOWN - 1);
  const raider = server.enter('raider', '一键角色');
  expect(raider.request(31206, { id: victim }).get_snatch_score.dataNum).toBeGreaterThan(0);
  const guilds = player.request(31202);
  const players = player.request(31203);
  const [best] = players.rank_list.map((line) => line.boss_score.dataNum + line.snatch_score.dataNum);
  // A guild's score adds up its members, so the leading guild must exceed the best single player.
  // An empty list of players fails through `Infinity`.
  expect(guilds.rank_list[0]?.score.dataNum).toBeGreaterThan(best ?? Infinity);
  expect(guilds.num).toBeGreaterThan(1);
  const { self_guild_nth, world_lv, unit_id } = player.request(31207);
  expect(self_guild_nth).toBe(guilds.self_guild_nth);
  // Simulated players seldom plunder real ones.
  expect(raidsOn(player).length + raidsOn(turncoat).length).toBeLessThan(5);
  server.advance(DAY);
  expect(subjects(player).filter((subject) => subject.startsWith('军团BOSS'))).toHaveLength(2);
  for (const [whose, rank, bands] of [
    ['个人', players.self_nth, bossOwnBands.rows()],
    ['军团', self_guild_nth, guildBandsOf(world_lv, unit_id)],
  ] as const) {
    // The ranks were read late on the day before, and the mail must name the same rank and hold
    // the first prize of its band.
    const [mail] = player.mails(`军团BOSS${whose}排名奖励`);
    const [prize] = bands.find(({ lower, upper }) => lower <= rank && rank <= upper)?.award ?? [];
    expect(mail?.content).toContain(`第${rank}名`);
    expect(mail?.assets).toContainEqual({ type: prize?.base_id, val: prize?.num });
  }
  expect(player.request(31203).self_boss_score.dataNum).toBe(0);
  // This player never challenged the boss, so points from plundering alone are enough for the
  // personal reward.
  expect(raider.mails('军团BOSS个人排名奖励')).toHaveLength(1);
  // The player is paid for the guild that it fought for, not for the one that it joined afterwards.
  const served = guilds.rank_list.find(({ name }) => name === first?.name);
  expect(turncoat.mails('军团BOSS军团排名奖励').map(({ content }) => content)).toEqual([
    expect.stringContaining(`第${served?.nth}名`),
  ]);
  // The points start anew each day, but the record of plunders must still hold the lines of the
  // day before.
  expect(player.request(31213).log_list[0]?.day_log_list.length).toBeGreaterThan(1);
});

test('a war: three attacks, none for who joins too late, one box each, and honours for the champion', () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  expect(player.request(18133, { city_id: 1 }).msg).toBe('挑战未开启');
  const weakling = adult(server, 'weakling');
  // The list is sorted by power, so the last open guild is the weakest one that admits the player.
  weakling.request(18004, { id: openGuilds(weakling).at(-1)!.guild_id });
  player.command('开启跨服军团战');
  expect(player.request(18125)).toMatchObject({ status: 1, is_cls: 1 });
  expect(new Date(player.last(18125).challenge_stime * 1000).getDay()).toBe(5);
  const { contribution } = player.role;
  const attacks = [1, 2, 3, 4].map((city_id) => player.request(18133, { city_id }));
  // Three attacks are allowed, and each gives 100 contribution, which makes the 300 below.
  expect(attacks.map(({ code }) => code)).toEqual([1, 1, 1, 0]);
  expect([player.role.contribution - contribution, player.request(18125).challenge_times]).toEqual([300, 3]);
  expect(counted(player, 'guildWarFight')).toBe(3);
  const damages = attacks.map(({ damage }) => damage.dataNum);
  expect(player.request(18128, { city_id: 2 }).my_damage.dataNum).toBe(damages[1]);
  expect(player.request(18130).my_damage.dataNum).toBe(totalOf(damages));
  // The player also attacked other cities, so the guild's damage in one city must be less than its
  // damage overall.
  expect(player.request(18127, { city_id: 2 }).my_gdamage.dataNum).toBeLessThan(
    player.request(18129).my_gdamage.dataNum,
  );
  weakling.request(18133, { city_id: 1 });
  // Boxes can't be opened while the war is still going on.
  expect(player.request(18132, { pos: 1 }).code).toBe(0);

  const latecomer = adult(server, 'latecomer');
  latecomer.request(18004, { id: openGuilds(latecomer)[0]!.guild_id });
  // Who joins a guild after the war has begun can't attack in it, and gets no box at its end
  // either.
  expect([latecomer.request(18134).is_before, latecomer.request(18133, { city_id: 1 }).code]).toEqual([0, 0]);

  player.command('结束新军团');
  expect(player.request(18129).my_rank).toBe(1);
  expect(player.last(18129)).toMatchObject({ my_city_num: player.last(18129).guild_rank[0]?.occupy_cities });
  expect(player.last(18129).my_gmb_num).toBeLessThanOrEqual(player.request(18000).mem_num);
  const titles = [player, weakling].map((who) => who.act((self) => heldLook(self, 'title', Title.guildWar)));
  // Of the two only the member of the champion guild holds the title.
  expect(titles).toEqual([expect.anything(), undefined]);
  expect([player, weakling].map((who) => who.request(18131).type)).toEqual([1, 4]);
  // `last` reads the reply just requested, so the two times compared belong to the same message:
  // boxes stay open until the next war starts.
  expect(player.request(18125)).toMatchObject({ status: 0, box_etime: player.last(18125).challenge_stime });
  const [best] = crossWarBands.rows()[0]?.award ?? [];
  expect(player.mails('跨服军团战奖励')[0]?.assets).toContainEqual({ type: best?.base_id, val: best?.num });
  const { all_num, award_list } = player.request(18131);
  // Lists the positions that nobody has opened yet, counted from 1. Two are needed, so that the
  // second attempt fails for the player's limit and not because the box is taken.
  const closed = Array.from({ length: all_num }, (_, index) => index + 1).filter(
    (pos) => !award_list.some((box) => box.pos === pos),
  );
  expect(player.request(18132, { pos: closed[0]! }).code).toBe(1);
  expect(player.last(17021).list).toHaveLength(1);
  expect(warAwards.row(player.last(18132).award_id)?.type).toBe(1);
  expect([player.request(18132, { pos: closed[1]! }).code, player.request(18134).has_box]).toEqual([0, 0]);
  expect(latecomer.request(18134).has_box).toBe(0);
  player.command('开启新军团');
  const { code, damage } = player.request(18133, { city_id: 1 });
  // The new war must start from zero, so the total equals the damage of this single attack.
  expect([code, player.request(18130).my_damage]).toEqual([1, damage]);
});

test('a guild that holds more cities stands before one that has dealt more damage', () => {
  // This test creates no server, so it has to load the tables itself.
  useBuiltTables();
  const hit = (guild: number, city: number, damage: number) => ({ id: guild, guild, city, damage });
  // Guild 2 has dealt 2 damage against 100, but leads in two cities against one.
  const ranks = guildRanksOf([hit(1, 1, 100), hit(2, 2, 1), hit(2, 3, 1)]);
  expect(ranks).toMatchObject([
    { id: 2, cities: 2 },
    { id: 1, cities: 1 },
  ]);
});

test('who leaves a guild, or loses it, keeps what was earned there', () => {
  const server = new TestServer();
  const leader = founder(server);
  const member = recruit(server, leader, 'member');
  const outcast = recruit(server, leader, 'outcast');
  // Messages 31204 here and further down give the member points on two days of the boss, and so
  // two sets of mails later.
  member.send(31204);
  server.advance(2 * DAY);
  for (const player of [member, outcast]) expect(player.request(18133, { city_id: 1 }).code).toBe(1);
  outcast.send(31204);
  // The outcast has fought in the war and against the boss by now, and must be paid for both after
  // being expelled.
  leader.request(18009, { role_id: outcast.role.rid });
  server.advance(DAY - 2 * HOUR);
  for (const player of [leader, member]) expect(player.request(18134).has_box).toBe(1);
  member.send(31204);
  member.act((self) => assign(ownGuild(self).today, { fete: 1000 }));

  // The leader leaves and the guild dissolves while boxes, chests and the day's boss reward are
  // still open.
  leader.request(18005);
  expect(member.role.guild_id).toBe(0);
  server.advance(DAY);
  // The member fought the boss on two days, hence two mails, while the rite chests and the war are
  // settled once.
  for (const subject of ['军团祭祀', '军团BOSS个人排名奖励', '军团战'])
    expect([subject, member.mails(subject).length]).toEqual([subject, subject.startsWith('军团BOSS') ? 2 : 1]);
  expect(member.mails('军团BOSS军团排名奖励')).toHaveLength(2);
  // The dissolved guild would have come last, so its members must not get the reward for the first place.
  expect(member.mails('军团BOSS军团排名奖励')[0]?.content).not.toContain('第1名');
  expect(leader.mails('军团战')).toHaveLength(1);
  // One day of the boss and one war came before the expulsion, so there is one mail for each.
  for (const subject of ['军团BOSS军团排名奖励', '军团战'])
    expect([subject, outcast.mails(subject).length]).toEqual([subject, 1]);
});

test('the heroes of the war are bound only while they can still attack', () => {
  const server = new TestServer();
  const player = founder(server);
  player.act((self) => setLineUp(self, embattleType.gldWr, [{ pos: 1, id: heroesOf(self)[0]?.id ?? 0 }]));
  // Reads the status last sent for the first hero, the one that was put into the line-up of the
  // war.
  const heard = () => player.last(20002).list[0]?.arena_status;
  expect(heard()).toBe(0);
  player.command('开启新军团');
  player.send(10010);
  expect(heard()).toBe(1);
  // The attack is evaluated before the status, so each pair shows the status after it. The third
  // attack is the last one allowed and frees the hero.
  const attacks = Array.from({ length: 3 }, () => [player.request(18133, { city_id: 1 }).code, heard()]);
  expect(attacks).toEqual([
    [1, 1],
    [1, 1],
    [1, 0],
  ]);
  player.command('重置新军团次数');
  // New attacks bind the hero again, and the end of the war frees it although attacks are left.
  expect(heard()).toBe(1);
  player.command('结束新军团');
  player.send(10010);
  expect(heard()).toBe(0);
});
