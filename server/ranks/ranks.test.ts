/*
 * Tests the boards through a server, with requests as a client sends them and with direct calls
 * inside `act`. The first group defines small boards of its own with predictable scores, and
 * checks order, payouts, simulated scores and groups. The later tests use the game's own boards,
 * then daily worship and the titles given at midnight. Many of them depend on the clock, so the
 * place of each `advance` among the steps matters.
 */
import { describe, expect, it } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { Title } from '#looks/lookIds';
import { artifactStarSummary } from '#ranks/crossValues';
import { RankType } from '#ranks/RankConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { DAY, defineFeature, HOUR, type Profile, weeks } from '../core';
import { features } from '../features';
import { heroesOf } from '../heroes/roster';
import { heldLook } from '../settings/looks';
import { type Chance, defineBoard } from './boards';

const page = (player: TestPlayer, type: number, number = 1, num = 100) =>
  player.request(15001, { type, page: number, num });

// These boards are defined once for the whole group, but their scores belong to a world. Each test
// starts its own server and so begins with empty boards.
describe('a board', () => {
  const points = defineBoard('test.points', { size: 4 });
  const counts = defineBoard('test.counts', { simulated: (_, { luck, days }) => Math.floor(luck * days * 100) });
  // Gives points just to simulated players whose `rid` leaves 1 when divided by 10,000. The score
  // rises by one with each day begun: 0.5 days give 1, and 2.2 days give 3.
  const simulated = ({ rid }: Profile, { days }: Chance) => (rid % 10_000 === 1 ? Math.ceil(days) : 0);
  const steps = defineBoard('test.steps', { simulated });
  // Simulated scores stop at one day after the opening, so this board stays at 1 while `steps`
  // goes on rising.
  const closed = defineBoard('test.closed', { simulated, closesAt: ({ openTime }) => openTime + DAY });
  const clans = defineBoard('test.clans', {
    groups: {
      // The groups score [10, 7] and [20, 7], so group 2 leads.
      all: () => [1, 2].map((id) => ({ id, score: [id * 10, 7] })),
      of: ({ role }) => role.guild_id,
      leader: (_, id) => 90000 + id,
    },
    // A player without a guild has the group id 0, which is on no board and gets an empty text.
    line: ({ id }) => ({ desc: id ? `第${id}军` : '' }),
  });
  const bands = [
    { rank1: 1, rank2: 1, rewards: [{ base_id: Item.gold, num: 300 }] },
    { rank1: 2, rank2: 2, rewards: [{ base_id: Item.gold, num: 100 }] },
  ];
  // The payout must come before `clear`, because it reads the winners from the standings.
  const season = weeks.atEnd('test.season', (world) => {
    points.payOut(world, bands, (rank) => ({ subject: `第${rank}名`, content: '赛季奖励' }));
    points.clear(world);
  });
  const start = () =>
    new TestServer([
      ...features,
      defineFeature({ name: 'test', boards: { 91: points, 92: clans }, settles: [season] }),
    ]);

  // With these scores the order is b, c, a, d, e. The size of 4 cuts off e, and f has no number
  // above 0, so it is not ranked at all.
  it('ranks by score and then by who came first, in pages, up to its size', () => {
    const server = start();
    const scores = { a: [5, 1], b: [9, 0], c: [5, 2], d: [5, 1], e: [1, 0], f: [0, 0] };
    const players = Object.entries(scores).map(([name, score]) => {
      const player = server.enter(name);
      player.act((self) => points.set(self, score));
      return player;
    });
    const [a, , , , e] = players;
    // Neither a worse score nor an equal one changes the time at which the first player reached the score.
    a!.act((self) => [points.raise(self, [4, 9]), points.set(self, [5, 1])]);
    // Three rows to a page make the second page start at the fourth rank, and the third page lies
    // past the end.
    const names = (number: number) => page(e!, 91, number, 3).list.map(({ rank, name }) => rank + name);
    expect([names(1), names(2), names(3)]).toEqual([['1b', '2c', '3a'], ['4d'], []]);
    // A player beyond the size has rank 0 but still sees the own score.
    expect(page(e!, 91)).toMatchObject({ self_rank: 0, self_val1: { dataNum: 1 } });
    // The sum is held at 0 before the second call: 1 - 3 gives 0, and 0 + 20 gives 20, not 18.
    e!.act((self) => [points.add(self, -3), points.add(self, 20)]);
    expect(page(e!, 91)).toMatchObject({ self_rank: 1, self_val1: { dataNum: 20 } });
  });

  it('pays absent players by band, once, when ten days have passed', () => {
    const server = start();
    // The index serves as the score, from 0 for 'unranked' to 3 for 'first'. The sessions are
    // closed, so the mail must reach players who are away.
    for (const [score, name] of ['unranked', 'third', 'second', 'first'].entries()) {
      const player = server.enter(name);
      player.act((self) => points.set(self, score));
      player.session.close();
    }
    // Ten days contain at least one end of a week and may contain two. A second one finds the
    // board cleared and pays nobody.
    server.advance(10 * DAY);
    const prizesOf = (name: string) =>
      server
        .enter(name)
        .request(16000)
        .mails.filter(({ content }) => content === '赛季奖励')
        .map(({ subject, assets }) => [subject, assets[0]?.val]);
    expect(['first', 'second', 'third', 'unranked'].map(prizesOf)).toEqual([
      [['第1名', 300]],
      [['第2名', 100]],
      [],
      [],
    ]);
    server.advance(10 * DAY);
    expect(prizesOf('first')).toHaveLength(1);
  });

  it('lets a set score replace a simulated one, and begins anew when cleared', () => {
    const server = start();
    const player = server.enter();
    player.act(({ world }) => {
      expect(counts.standings(world).length).toBeGreaterThan(250);
      const last = world.player(counts.standings(world).at(-1)!.id)!;
      // Adding to a simulated score stores the sum as a set score. From then on it takes the place
      // of the simulated one, so the player is not listed twice.
      counts.add(last, 1000);
      expect(counts.rankOf(last)).toBe(1);
      counts.clear(world);
      // No time has passed since `clear`, so `days` is 0, every simulated score is 0 and nobody is
      // ranked.
      expect(counts.standings(world)).toEqual([]);
    });
  });

  it('keeps who was first ahead of everybody who reaches the same score later, simulated players too', () => {
    const server = start();
    const early = server.enter('early');
    const rival = early.act(({ world }) => world.simulated[0]!.rid);
    const scoreNow = () => early.act(({ world }) => steps.standings(world).find(({ id }) => id === rival)!.score);
    const order = () =>
      early.act(({ world }) =>
        steps
          .standings(world)
          .slice(0, 3)
          .map(({ id }) => id),
      );
    // The rival has fewer than 3 points at this moment and reaches 3 during the next two days, so
    // `early` stays ahead.
    early.act((self) => steps.set(self, 3));
    server.advance(2 * DAY);
    expect([scoreNow(), order()[0]]).toEqual([[3], early.role.rid]);
    expect(early.act(({ world }) => closed.standings(world)[0]?.score)).toEqual([1]);
    // The rival already had 3 points when `late` gets them. The board therefore dates the rival's
    // score one second before that of `late`, which puts it between the two real players.
    const late = server.enter('late');
    late.act((self) => steps.set(self, 3));
    expect(order()).toEqual([early.role.rid, rival, late.role.rid]);
  });

  it('of groups shows their leaders, and ranks a member by its group', () => {
    const player = start().enter();
    expect(page(player, 92)).toMatchObject({ self_rank: 0, desc: '' });
    player.act(({ role }) => assign(role, { guild_id: 1 }));
    // The member sees the rank of group 1, which is second. The row of group 2 shows its leader,
    // 90000 + 2, and 7 comes from the second number of the score, as `line` sets only the text.
    expect(page(player, 92)).toMatchObject({
      self_rank: 2,
      desc: '第1军',
      list: [{ role_id: { dataNum: 90002 }, desc: '第2军', val2: 7 }, { rank: 2 }],
    });
  });
});

describe('the boards of the core game', () => {
  it('are climbed by a player who grows, and one that no mode fills is empty', () => {
    const player = new TestServer().enter();
    const ranks = () => [RankType.fc, RankType.campagin].map((type) => page(player, type).self_rank);
    const [byPower, byStage] = ranks();
    // Power alone is enough for a rank, but without a won stage the campaign score is empty and
    // the rank is 0.
    expect([byPower! > 270, byStage]).toEqual([true, 0]);
    // The strongest players have all won the last stage, so power decides between them.
    const [strongest, furthest] = [RankType.fc, RankType.campagin].map((type) =>
      page(player, type, 1, 3).list.map(({ name }) => name),
    );
    expect(furthest).toEqual(strongest);
    for (const command of ['激活武将 205010', '一键武将 2', '一键上阵', '主线关卡跳关 31']) player.command(command);
    // Rank 0 would mean unranked, so the lower limit also proves that the player is on both
    // boards.
    expect(ranks().every((rank) => rank > 1 && rank < 220)).toBe(true);
    expect(page(player, RankType.campagin).desc).toMatch(/^第30关 /);
    expect(page(player, RankType.heroTop)).toMatchObject({ type: RankType.heroTop, list: [] });
  });

  it('rank one artifact of seven stars above any number of fewer', () => {
    const player = new TestServer().enter(
      'tester',
      `获得神器 ${Item.xuanyuanSword} 1 7 1`,
      `获得神器 ${Item.nuwaStone}`,
    );
    const { self_rank, self_val1, self_val2, list } = page(player, RankType.kfGodAnimal);
    // The score is [1, 0, 0, 0, 0, 0, 0, 1]. Its first number decides against everybody without a
    // seven-star artifact.
    expect([self_rank, artifactStarSummary(self_val1, self_val2)]).toEqual([1, '七星 : 1   零星 : 1   ']);
    expect(list[0]!.extra[0]).toMatchObject({ extra1: Item.xuanyuanSword, extra2: 7, extra4: 1 });
    const { val1, val2, extra } = list[1]!;
    const fiveStars = extra.filter(({ extra2 }) => extra2 === 5).length;
    // The space after the number keeps a count of 1 from matching 12.
    expect(artifactStarSummary(val1, val2)).toContain(`五星 : ${fiveStars} `);
  });

  it('count the heroes that the showcases hold', () => {
    const board = page(new TestServer().enter('veteran'), RankType.kfHeroTop);
    expect(board).toMatchObject({ self_val1: { dataNum: 11 }, self_val2: 1 });
    expect(board.self_rank).toBeGreaterThan(1);
    // `val1` is the best star and `val2` the number of heroes that have it, so the showcase must
    // hold exactly that many at or above `val1`.
    for (const { val1, val2, extra } of board.list) {
      const stars = extra.map(({ extra2 }) => extra2);
      expect(stars.filter((star) => star >= val1.dataNum)).toHaveLength(val2);
      expect(stars).toEqual(stars.toSorted((a, b) => b - a));
    }
    // A single hero with ten stars is enough to be ranked.
    const risen = new TestServer().enter('tester', '激活武将 205010 1 10');
    expect(page(risen, RankType.kfHeroTop).self_val2).toBe(1);
  });
});

it('worship pays once a day on each board of the hub, and tells the first place', () => {
  const server = new TestServer();
  const fan = server.enter('fan', '设等级 4');
  const idol = server.enter('idol');
  // This power puts the idol first on the power board, so worship there is reported to a real
  // player.
  idol.act(({ role }) => assign(role, { fc: 99_999_999 }));
  const { gold } = fan.role;
  const worship = (type: number) => fan.request(15006, { type });
  expect(worship(RankType.fc)).toMatchObject({ res: 1, type: RankType.fc });
  expect(idol.last(15007).from_name).toBe('fan');
  expect([RankType.fc, RankType.arena].map((type) => worship(type).msg)).toEqual(['今日已膜拜', '该榜单不能膜拜']);
  expect([fan.role.gold - gold, page(fan, RankType.fc).is_worship]).toEqual([5, 1]);
  // Empties the inbox first, so that just the worship caused by this one heartbeat is counted.
  const admirersOf = (player: typeof fan) => {
    player.inbox = [];
    player.act((self) => self.emit('heartbeat'));
    return player.received(15007).length;
  };
  expect([idol, fan].map(admirersOf)).toEqual([0, 0]);
  server.advance(HOUR);
  // An hour is the longest wait, so the idol's planned worship is due. That heartbeat plans the
  // next one at least 20 minutes ahead, so the idol's second gets nothing. The fan leads no board.
  expect([idol, fan, idol].map(admirersOf)).toEqual([1, 0, 0]);

  server.advance(DAY);
  fan.send(10010);
  // `admirersOf` emptied the fan's inbox, so the page found here is not the earlier one with
  // `is_worship` 1.
  expect(fan.received(15001).find(({ type }) => type === RankType.fc)?.is_worship).toBe(0);
  expect(worship(RankType.fc).res).toBe(1);
});

it('the leaders get a title at midnight, and a hidden showcase does not leave the server', () => {
  const server = new TestServer();
  const idol = server.enter('veteran');
  const other = server.enter();
  idol.send(11102, { content: '{"kf_rank_18":"hidden"}' });
  const row = page(other, RankType.kfHeroTop).list.find(({ name }) => name === 'veteran');
  expect(row).toMatchObject({ desc: 'hidden', extra: [] });

  // The idol gets slightly more power and seven stars, the other player six, so they take the
  // first two places on both boards.
  for (const [place, player] of [idol, other].entries()) {
    player.act(({ role }) => assign(role, { fc: 99_999_999 - place }));
    player.command(`获得神器 ${Item.xuanyuanSword} 1 ${7 - place} 1`);
  }
  idol.act((self) => assign(heroesOf(self)[0]!, { star: 15 }));
  server.advance(DAY);
  other.send(10010);
  const holds = (title: number) =>
    [idol, other].map((player) => player.act((self) => Boolean(heldLook(self, 'title', title))));
  // Each row is a title, with the idol first and the other player second. Power rewards one place,
  // so the runner-up gets nothing, while the artifact board rewards ten places.
  expect([Title.power, Title.artifactBoard, Title.heroBoard].map(holds)).toEqual([
    [true, false],
    [true, true],
    [true, false],
  ]);
});
