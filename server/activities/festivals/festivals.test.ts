/*
 * Plays the festival activities against a test server and checks what the player gets, from the
 * first request to the closing mails. Each test creates its own `TestServer`, enters a player with
 * commands for level and items, sends numbered requests and reads `res` from the reply, where 1
 * means done and 0 refused. `act` runs code on the server's side of the player, for events and
 * scores that a request could not bring about quickly. Time moves only by `advance`, so the order
 * of requests, advances and closing commands decides which day or phase a check sees.
 */
import { describe, expect, it } from 'vitest';
import { KIT_KEY, type KitPeriod, kitPeriods } from '#activities/festivals/kitDraw/tables';
import { LUCK_BEAST } from '#activities/festivals/luckBeast/PropitiousActivityConst';
import { levelsOf } from '#activities/festivals/luckBeast/tables';
import { festivalTasks, type TaskKind } from '#activities/festivals/tables';
import { YEAR_BEAST } from '#activities/festivals/yearBeast/ActBsConst';
import { Item } from '#content/items/items.data';
import { embattleType } from '#formation/EmbattleConst';
import { Positions } from '#modes/guild/GuildConst';
import { int64 } from '#net/protocol';
import { needOpen } from '#server/calendar/calendar';
import { DAY } from '#server/core';
import { placesOf } from '#server/formation/lineUps';
import { admit, appoint, capacityOf, dismiss, guildOf, guilds } from '#server/modes/guild/guilds';
import { did } from '#server/tasks/deeds';
import { TestServer } from '#test/support/TestServer';
import { beastOf, devotionScores, gifts } from './guildBeasts';
import { kitLottery } from './kitDraw';
import { mailRank } from './runScores';
import { scores as yearScores } from './yearBeast';

type TestPlayer = ReturnType<TestServer['enter']>;

/**
 * Keeps duplicates, so the length of a filtered list tells how many mails of one kind came.
 */
const subjects = (player: TestPlayer) => player.mails().map(({ subject }) => subject);

describe('the festival', () => {
  it('signs in once for each day on which the player comes', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 30');
    // On the first day, `day` is 1, and signing in for day 2 is refused because it has not been
    // reached.
    expect([player.request(19145, { activity_id: 1801 }).day, player.request(19146, { day: 2 }).res]).toEqual([1, 0]);
    server.advance(3 * DAY);
    // Three days have passed, yet `day` is 2 and not 4: days without a visit are not counted.
    expect(player.request(19145, { activity_id: 1801 })).toMatchObject({ entrance: 2, status: 1, day: 2 });
    // Day 1 can still be claimed on a later day, but only once.
    expect([1, 1].map((day) => player.request(19146, { day }).res)).toEqual([1, 0]);
    expect(player.owned(Item.copperCenser)).toBe(10);
    expect([2, 2, 3].map((day) => player.request(19146, { day }).res)).toEqual([1, 0, 0]);
    expect(player.request(19145, { activity_id: 1802 })).toMatchObject({ activity_id: 1802, status: 0 });
    server.advance(DAY);
    // Days 1 and 2 are claimed by now. This visit adds another day and leaves it unclaimed, so
    // that closing the activity has something to mail.
    player.request(19145, { activity_id: 1801 });
    player.command('关闭活动 1801');
    expect(subjects(player)).toContain('佳节签到');
  });

  it("counts a day's tasks on that day only, and mails what was left unclaimed", () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 30');
    // Gives undefined for a task that is not on the list of the current day, which differs from 0,
    // a listed task that is not finished.
    const statusOf = (id: number) =>
      player.request(19155, { activity_id: 1902 }).list.find((task) => task.id === id)?.status;
    player.act((self) => {
      for (const type of [2, 2, 2, 3]) self.emit('dungeonPassed', type);
      did(self, 'arenaWin', 6);
      // The coins are gained first so that the player can afford to pay the same sum. The balance
      // ends where it began, and only the turnover can move a task.
      self.gain('coin', 8_000_000);
      self.pay('coin', 8_000_000);
    });
    player.send(14009, { record_id: int64.from(205010) });
    expect([55001, 55002, 55006, 55029, 55032, 55035].map(statusOf)).toEqual([1, 1, undefined, 0, 1, 1]);
    // 55001 is finished and pays once. 55005 can't be claimed on this day, but is finished on the
    // next one.
    expect([55001, 55001, 55005].map((id) => player.request(19156, { id }).res)).toEqual([1, 0, 0]);
    server.advance(DAY);
    player.act((self) => did(self, 'arenaWin', 6));
    // The lists differ by day: 55002 has gone and 55006 has appeared. 55029 is on both, and goes
    // from 0 to 1 with the second day's wins.
    expect([55002, 55005, 55006, 55029].map(statusOf)).toEqual([undefined, 1, 0, 1]);
    // 55002 was finished but not claimed on the first day. The change of day mails it, and the
    // claim below must fail, or it would be paid twice.
    expect(subjects(player).filter((subject) => subject === '佳节任务')).toHaveLength(1);
    expect(player.request(19156, { id: 55002 }).res).toBe(0);
    player.command('关闭活动 1902');
    // The second mail holds what was left of the second day.
    expect(player.mails('佳节任务')).toHaveLength(2);
  });

  it("counts each day's own dungeon, and what is shared or given", () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 60', '开启活动 1901');
    // Looks a task up by its kind, because the ids change with the day. The result is undefined if
    // today's list has no task of that kind.
    const countOf = (kind: TaskKind) =>
      player.request(19155, { activity_id: 1901 }).list.find(({ id }) => festivalTasks.row(id)?.type === kind)?.value;
    player.act((self) => {
      self.emit('fightShared', [1]);
      self.gain('contribution', 700);
      self.pay('contribution', 700);
    });
    expect([countOf('challenge_share'), countOf('guild_contribution_consume')]).toEqual([1, 700]);
    // Each of the four days asks for another dungeon, so the order of the kinds is the order of
    // the days.
    const dungeons = (['fin_coin_dun', 'fin_exp_dun', 'fin_hero_dun', 'fin_shenbing_dun'] as const).map((kind) => {
      player.act((self) => {
        // The same batch is passed every day: type 2 once, type 3 twice, type 4 three times and
        // type 5 once. The second day must show 2 and not 4, which proves that the passes of the
        // day before don't count.
        for (const type of [2, 3, 3, 4, 4, 4, 5]) self.emit('dungeonPassed', type);
      });
      // The value must be read before the clock moves, because the next day lists another dungeon.
      const value = countOf(kind);
      server.advance(DAY);
      return value;
    });
    expect(dungeons).toEqual([1, 2, 3, 1]);
  });

  it('counts also what the player has done today below its level', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 24');
    const activate = (points: number) => player.act((self) => self.emit('activenessGained', points));
    activate(60);
    server.advance(DAY);
    activate(60);
    player.command('设等级 25');
    const { list } = player.request(19155, { activity_id: 1902 });
    // Today's 60 points count although they were earned at level 24. With yesterday's 60 the value
    // would be 120, which is past the target of 100.
    expect(list.find(({ id }) => id === 55007)).toMatchObject({ value: 60, target_value: 100 });
    // On the first day, the player was below the level for the tasks. So that day's login must not count.
    expect(subjects(player)).not.toContain('佳节任务');
  });

  it('pays each target once, and mails what was left', () => {
    const player = new TestServer().enter('tester', '设等级 30');
    const claim = () => player.request(19426, { id: 1 }).res;
    player.act((self) => did(self, 'heroLevelUp', 19));
    // The progress comes from the last message 19425, which the server sent without being asked.
    // 19 level-ups are too few for the claim.
    expect([player.last(19425).list[0]?.finish_times, claim()]).toEqual([19, 0]);
    player.act((self) => did(self, 'heroLevelUp', 61));
    expect([claim(), claim()]).toEqual([1, 0]);
    player.command('关闭活动 5601');
    expect(player.mails('厉兵秣马')).toHaveLength(1);
  });

  it('keeps the promises of the kit draw, takes its points in the shop, and mails the box that was left', () => {
    const player = new TestServer().enter('tester', '设等级 56', '开启活动 2002', `获得物品 ${KIT_KEY} 100`);
    // Ten requests of ten draws use up all 100 keys and earn 100 points, one for each draw.
    const tens = Array.from({ length: 10 }, () => player.request(19056, { times: 10 }).item_list);
    // For ids above 9,000,000 the color is the two digits before the last four: 9,050,123 would
    // give 905 and then 5. Other items count as 0, so they can't satisfy a promise.
    const colors = tens.map((items) =>
      items.map(({ base_id }) => (base_id > 9e6 ? Math.floor(base_id / 1e4) % 100 : 0)),
    );
    // Taking the highest color of each request checks the promise for every ten draws, and the
    // line below checks the one for all 100.
    expect(colors.every((ten) => Math.max(...ten) >= 3)).toBe(true);
    expect(colors.flat()).toContain(5);
    expect([player.owned(KIT_KEY), player.role.secret]).toEqual([0, 100]);
    // Collects the prizes in a period's pool that belong to another period. The check covers all
    // periods, not just the one that is open here.
    const strays = ({ unique_id }: KitPeriod) =>
      kitLottery({ unique_id }).pool.filter((prize) => prize.unique_id !== unique_id);
    expect(kitPeriods.rows().flatMap(strays)).toEqual([]);

    const buy = (shop_id: number, num: number) => player.request(19059, { shop_id, num }).res;
    // Ten pieces cost 50 of the 100 points, so 5 each. The eleventh is refused with 50 points
    // left, so it is not the price that stops it. Refused purchases take no points.
    expect([buy(100400302, 10), buy(100400302, 1), buy(100501002, 1), buy(100400301, 26)]).toEqual([1, 0, 0, 0]);
    expect(player.role.secret).toBe(50);
    expect(player.request(19058).buy_list).toEqual([{ shop_id: 100400302, num: 10 }]);

    // 100 draws are enough for the boxes at 10, 30 and 60, but not for the one at 200. The second
    // claim at 60 is refused.
    expect([10, 30, 60, 60, 200].map((stage) => player.request(19057, { stage }).res)).toEqual([1, 1, 1, 0, 0]);
    player.command('关闭活动 2002');
    // Matching against an array also checks its length: there is exactly one mail, with one item
    // in it.
    expect(player.mails('东汉秘宝').map(({ items }) => items)).toMatchObject([[{ base_id: KIT_KEY, quantity: 10 }]]);
  });
});

describe('the luck beast', () => {
  it('is fed by members within the limits, and leaves its shop and the rank mail at the end', () => {
    const server = new TestServer();
    // The stranger has a censer and level 40, so what is missing is a guild.
    const stranger = server.enter('tester', '设等级 40', `获得物品 ${Item.copperCenser} 1`);
    expect(stranger.request(19062, { type: 3, num: 1 }).res).toBe(0);

    const player = server.enter(
      'veteran',
      '清空背包',
      `获得物品 ${Item.copperCenser} 70`,
      `获得物品 ${Item.silverCenser} 31`,
      `获得物品 ${Item.goldenCenser} 20`,
    );
    // The veteran may already have points, so the checks below compare with this value.
    const { devote_score } = player.role;
    expect(player.request(19065, { lev: 1 }).res).toBe(0);
    // The limit for copper is 60: one more is refused although 10 are left in the bag.
    expect([60, 1].map((num) => player.request(19062, { type: 3, num }).res)).toEqual([1, 0]);
    // A request above the limit is refused as a whole and not cut down to what is allowed. So 31
    // fails and leaves room for the full 30.
    expect([31, 30].map((num) => player.request(19062, { type: 2, num }).res)).toEqual([0, 1]);
    expect(player.request(19062, { type: 1, num: 20 }).score).toBe(2000);
    expect([
      player.owned(Item.copperCenser),
      player.owned(Item.goldenCenser),
      player.role.devote_score - devote_score,
    ]).toEqual([10, 0, 3500]);
    expect([1, 1].map((lev) => player.request(19065, { lev }).res)).toEqual([1, 0]);
    expect(player.request(19176, { rank_type: 1 }).my_rank).toBe(1);

    server.advance(5 * DAY);
    // The run has ended but is not closed. Feeding is refused although one silver censer is left,
    // while the shop still sells: two pieces take the points from 3500 to 3200.
    expect(player.request(19060).activity_status).toBe(2);
    expect(player.request(19062, { type: 2, num: 1 }).res).toBe(0);
    expect(player.request(19067, { shop_id: 220100104, num: 2 })).toMatchObject({ res: 1, num: 2 });
    expect(player.role.devote_score - devote_score).toBe(3200);

    server.advance(2 * DAY);
    // Once the activity is closed, the counters of the run are back at zero.
    expect(player.request(19060)).toMatchObject({ activity_status: 1, join_flag: 0, devote_copper_num: 0 });
    expect(
      subjects(player)
        .filter((subject) => subject.startsWith('瑞兽'))
        .sort(),
    ).toEqual(['瑞兽供奉排行奖励', '瑞兽良缘']);
  });

  it('pays by the beast that the player has fed most, whichever guild it goes to', () => {
    const player = new TestServer().enter('veteran', `获得物品 ${Item.copperCenser} 30`);
    const feed = (num: number) => player.request(19062, { type: 3, num }).res;
    const move = (to: number) =>
      player.act((self) => {
        // Leaves the present guild before joining the next one, because a player belongs to one
        // guild at a time.
        const guild = guildOf(self);
        if (guild) dismiss(self, guild);
        admit(self, guilds.find(self.world, to)!);
      });
    const home = player.role.guild_id;
    // The other guild needs a free place, or the player could not join it.
    const other = player.act(({ world }) =>
      guilds.all(world).find((guild) => guild.id !== home && guild.members.length < capacityOf(guild)),
    )!.id;
    const takesPart = () => player.request(19060).join_flag;
    // Home gets 10 + 1 = 11. The other guild first gets 2, which is less, so the player takes no
    // part there. With 10 more it has 12 and wins. The largest single gift is 10 on both sides, so
    // only the sums can decide.
    for (const num of [10, 1]) feed(num);
    move(other);
    expect([feed(2), takesPart(), player.request(19065, { lev: 1 }).res]).toEqual([1, 0, 0]);
    expect([feed(10), takesPart()]).toEqual([1, 1]);
    move(home);
    // Back home, the player is with the beast that got 11, so the 12 given elsewhere now exclude
    // it.
    expect(takesPart()).toBe(0);
  });

  it('leaves the first of equals in front', () => {
    const server = new TestServer();
    // `late` enters first but scores second. The expected ranks therefore follow the time of the
    // score and not the order of entering.
    const late = server.enter('tester', '设等级 40');
    const early = server.enter('veteran');
    const scores = [early, late].map((player) => {
      player.act((self) => devotionScores.add(self, needOpen(self, LUCK_BEAST), 90_000));
      // Without this minute, both scores would carry the same time and nothing would tell which
      // came first.
      server.advance(60);
      return player;
    });
    expect(scores.map((player) => player.request(19176, { rank_type: 1 }).my_rank)).toEqual([1, 2]);
  });

  it('pays the place with which the board closed, and shows it while the run settles', () => {
    // Builds the same situation on a fresh server, so that it can be played twice: once with a
    // look just before the end, and once without.
    const feed = () => {
      const server = new TestServer();
      const player = server.enter('veteran', `获得物品 ${Item.copperCenser} 40`);
      player.request(19062, { type: 3, num: 40 });
      return { server, player };
    };
    const { server, player } = feed();
    const place = () => player.request(19176, { rank_type: 1 }).my_rank;
    // Stops one second before the end, the last moment at which the board can still change.
    server.advance(player.request(19060).end_time - 1 - player.act(({ world }) => world.now));
    const last = place();
    const beast = () => {
      const { beast_lev, beast_exp } = player.request(19060);
      return { beast_lev, beast_exp };
    };
    const fed = beast();
    const letter = { content: expect.stringContaining(`第${last}名`) };
    server.advance(DAY);
    // A day later the run is settling. Simulated players must not have moved the place or the
    // beast in the meantime.
    expect([place(), beast()]).toEqual([last, fed]);
    expect(player.mails('瑞兽供奉排行奖励')).toMatchObject([letter]);

    // This player sends nothing for nine days, so the place has to be fixed at the end of the run
    // without any request, and must be the same as in the first world.
    const absent = feed();
    absent.server.advance(9 * DAY);
    expect(absent.player.mails('瑞兽供奉排行奖励')).toMatchObject([letter]);
  });

  it('owes the levels of a beast whose guild is smaller since, or dissolved', () => {
    const server = new TestServer();
    const player = server.enter('veteran', `获得物品 ${Item.copperCenser} 60`);
    player.request(19062, { type: 3, num: 60 });
    // Kept in a constant because the player has no guild later on, while the beast is still looked
    // up by this id.
    const home = player.role.guild_id;
    const beast = () => player.act((self) => beastOf(self.world, needOpen(self, LUCK_BEAST), home));
    const before = beast();
    const { unique_id } = player.act((self) => needOpen(self, LUCK_BEAST));
    const passed = levelsOf(unique_id).slice(0, before.beast_lev);
    const given = player.request(19177, { rank_type: 2 }).my_guild_score.dataNum;
    // `beastOf` takes the cost of each passed level off the total. If the levels cost 100 and 200,
    // a total of 350 gives level 2 with 50 left, and 350 - 50 is the cost of both.
    expect(given - before.beast_exp).toBe(passed.reduce((sum, { contribution }) => sum + contribution, 0));
    player.act((self) => {
      const guild = guildOf(self)!;
      const [first] = guild.members;
      // A member who leaves takes no gifts along. The player then becomes leader, as only a leader
      // can dissolve the guild.
      dismiss(self.world.player(first!.id)!, guild);
      appoint(self, guild, Positions.Leader);
    });
    expect(beast()).toEqual(before);
    // Wait: a new leader can't dissolve the guild in the first seconds.
    server.advance(60);
    expect(player.request(18005).msg).toBe('军团已解散');
    // The guild has no members to sum up any more, so the beast now rests entirely on the stored
    // gifts.
    expect(beast()).toEqual(before);
    player.command('关闭活动 2201');
    // The player has no guild at closing time, but is still paid for the beast it fed.
    expect(player.mails('瑞兽良缘')).toHaveLength(1);
  });

  it('lets the guild that has given most lead, and pays for the ranks of both', () => {
    const player = new TestServer().enter('veteran', '开启活动 2201008', `获得物品 ${Item.copperCenser} 1`);
    player.request(19062, { type: 3, num: 1 });
    const home = player.role.guild_id;
    player.act((self) => {
      const run = needOpen(self, LUCK_BEAST);
      // Adding the scores directly gets round the feeding limits, which would keep the guild and
      // the player from a certain first place.
      gifts.add(self.world, run, home, 1_000_000);
      devotionScores.add(self, run, 1_000_000);
    });
    const { my_guild_rank, my_guild_score, guild_list } = player.request(19177, { rank_type: 2 });
    const scores = guild_list.map(({ guild_score }) => guild_score.dataNum);
    expect([my_guild_rank, my_guild_score.dataNum]).toEqual([1, scores[0]]);
    // `toSorted` returns a copy. Sorting in place would change `scores` itself, and the comparison
    // would always hold.
    expect(scores).toEqual(scores.toSorted((a, b) => b - a));
    player.command('结束活动 2201');
    expect(['瑞兽军团排行奖励', '瑞兽供奉排行奖励'].map((subject) => player.mails(subject).length)).toEqual([1, 1]);
  });

  it('still counts in the tenth run', () => {
    const player = new TestServer().enter('veteran');
    const scores = player.act((self) => {
      const first = needOpen(self, LUCK_BEAST);
      return Array.from({ length: 10 }, (_, before) => {
        // A different start time makes it another run of the same activity. If a score were
        // carried over, the second run would show 10 instead of 5.
        const run = { ...first, start_time: first.start_time + before };
        devotionScores.add(self, run, 5);
        return devotionScores.of(self, run);
      });
    });
    expect(scores).toEqual(scores.map(() => 5));
  });

  it('pays each rank by its band', () => {
    const player = new TestServer().enter();
    // The bands are 2 to 3, 4 to 5 and 6 to 7, and pay 1, 2 and 3 censers. Ranks 1 and 8 lie just
    // outside and must get no mail.
    const bands = [1, 2, 3].map((num) => ({
      rank1: 2 * num,
      rank2: 2 * num + 1,
      rwDtLs: [{ base_id: Item.copperCenser, num }],
    }));
    const rewardOf = (rank: number) => {
      // The rank is part of the title, so each call's mail can be found among those of the earlier
      // calls.
      player.act((self) => mailRank(self, `榜${rank}`, rank, bands));
      return player.mails(`榜${rank}奖励`)[0]?.items[0]?.quantity;
    };
    expect([1, 2, 3, 4, 7, 8].map(rewardOf)).toEqual([undefined, 1, 1, 2, 3, undefined]);
  });

  it('gives each lucky bag once', () => {
    const server = new TestServer();
    const player = server.enter('tester', '设等级 40');
    for (let bag = 0; bag < 2; bag++) {
      // `gift_next_time` is a point in time, so the present time is taken off to get the seconds
      // to wait.
      server.advance(player.request(19063).gift_next_time - player.act((self) => self.world.now));
      player.send(10010);
      expect(player.last(19063).gift_status).toBe(1);
      expect([player.request(19064).res, player.request(19064).res]).toEqual([1, 0]);
    }
    // After three more hours no bag is on offer or announced, and a claim fails.
    server.advance(3 * 3600);
    expect(player.request(19063)).toMatchObject({ gift_status: 0, gift_end_time: 0 });
    expect(player.request(19064).res).toBe(0);
  });
});

describe('the year beast', () => {
  it('scores the buffs of a win, opens slots, and keeps count of the tries', () => {
    const server = new TestServer();
    const player = server.enter('veteran');
    const slot = (buff_id: number) => player.request(19202, { opera_type: 1, buff_id }).res;
    const attack = () => player.request(19203, { buff_list: [] }).res;
    // Two slots can be filled at the start. The third is refused and stays at id 0 in the list
    // below.
    expect([slot(11), slot(21), slot(31), player.request(19205).res]).toEqual([1, 1, 0, 0]);
    expect([attack(), attack(), attack(), attack()]).toEqual([1, 1, 1, 0]);
    expect(player.request(19201)).toMatchObject({
      score: 405,
      difficulty_lev: 2,
      buff_list: [{ id: 11 }, { id: 21 }, { id: 0 }],
    });
    const { gold } = player.role;
    expect([1, 2, 3].map(() => player.request(19208).res)).toEqual([1, 1, 1]);
    // The three calls cost 200 gold together. The fourth, further down, is refused even two days
    // later, so a new day doesn't renew them.
    expect(player.role.gold - gold).toBe(-200);
    expect([1, 2, 3].map(() => player.request(19205).res)).toEqual([1, 1, 0]);
    server.advance(2 * DAY);
    expect(player.request(19201)).toMatchObject({ remain_enter_num: 6, remain_buy_num: 5 });
    // A player who starts late also gets the tries of the days before.
    expect(server.enter('late', '设等级 40').request(19201).remain_enter_num).toBe(6);
    expect(player.request(19208).res).toBe(0);
    const [leader] = player.act((self) => placesOf(self, embattleType.base));
    // With a single hero in the line-up, the next attack is lost. It still gets `res` 1, which
    // says that the fight took place and not that it was won.
    player.request(14010, { type: embattleType.actBs, sign: 0, list: [leader!] });
    expect([attack(), player.last(19204).is_win]).toEqual([1, 0]);

    const mails = () => ['年兽排行奖励', '年兽来袭'].map((subject) => player.mails(subject).length);
    player.act((self) => yearScores.add(self, needOpen(self, YEAR_BEAST), 50_000));
    player.command('结束活动 3401');
    // The end of the run sends the rank mail and stops attacks, but 19205 still succeeds, thanks
    // to the added score. The other mail comes only with the closing, and the rank mail isn't sent
    // again.
    expect([attack(), mails(), player.request(19205).res]).toEqual([0, [1, 0], 1]);
    player.command('关闭活动 3401');
    expect(mails()).toEqual([1, 1]);
  });
});
