/*
 * Tests line-ups through the requests that a client sends, and through direct calls where no
 * request shows the result. Each test enters a fresh player with known heroes, saves one or more
 * line-ups, and then reads them back by request, from the messages sent to the player, or as the
 * side that would fight. The first group covers single line-ups and the second covers modes that
 * need several teams at once. Hero ids depend on the order in which `enter` adds the heroes, so
 * changing that order breaks the expected values.
 */
import { describe, expect, it } from 'vitest';
import { EbHaloType, embattleType, TeamTypes } from '#formation/EmbattleConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { TestServer } from '#test/support/TestServer';
import { changeKind } from '../heroes/changeKind';
import { addHeroes, heroesOf, heroOf, needFree, removeHeroes } from '../heroes/roster';
import { lineUpOf, lineUpSide, setLineUp } from './lineUps';

const { base, arena, runningMan, singCamp_wu, xsDw } = embattleType;

/**
 * The `career` of the heroes that are expected in front.
 */
const TANK = 3;

/** Enters a player whose heroes have these ids: 1 赵云, 2 and 3 关羽, 4 张飞, 5 周瑜, 6 大乔 and 7 孙坚. */
const enter = () =>
  new TestServer().enter(
    'tester',
    ...[205010, 205010, 205040, 305020, 305030, 305140].map((kind) => `激活武将 ${kind}`),
  );
/**
 * Fills the positions from 1 upwards in the order given: `places(2, 4)` puts hero 2 at 1 and hero
 * 4 at 2.
 */
const places = (...ids: number[]) => ids.map((id, index) => ({ pos: index + 1, id }));

describe('a line-up', () => {
  it("marks and protects its heroes, and the main line's gives the role's power", () => {
    const player = enter();
    player.request(14010, { type: base, sign: 0, list: places(2, 4) });
    player.request(14010, { type: arena, sign: 0, list: places(4) });
    const { list } = player.request(20000);
    // Hero 4 stands in both line-ups and so carries both marks, 1 for the main line and 6 for the
    // arena.
    expect(list.slice(0, 4).map(({ field_list }) => field_list.map(({ type }) => type))).toEqual([[], [1], [], [1, 6]]);
    expect(player.role.fc).toBe(list[1]!.fc + list[3]!.fc);
    player.command('一键武将 2');
    // Hero 2 has just been strengthened, so its power is read again. Hero 4 is unchanged, and its
    // earlier value still holds.
    expect(player.role.fc).toBe(player.request(20001, { id: 2 }).fc + list[3]!.fc);
    expect(() => player.act((self) => needFree(self, heroOf(self, 2)))).toThrow('武将处于主线关卡上阵中');
  });

  it('guards who stands against other players, and only those', () => {
    const player = enter();
    const guarded = [...Object.values(embattleType), ...Object.values(TeamTypes).flat()].filter((type) => {
      // A new hero for each type keeps the line-ups saved earlier in the loop from affecting the
      // answer. A `res` of 0 means that the request was refused because of the hero.
      const [hero] = player.act((self) => addHeroes(self, [305020]));
      player.act((self) => setLineUp(self, type, places(hero!.id)));
      return player.request(20012, { ids: [{ id: hero!.id }] }).res === 0;
    });
    expect(guarded).toEqual([1, 6, 13, 23, 20, 21, 26, 27, 28, 29, 30, 31, 41, 42, 43]);
  });

  // Heroes 2 and 3 are of the same kind, 99 does not exist, and -1 is accepted only where an
  // assist card may stand in. Type 20 belongs to the league's teams, which are saved together by
  // another request.
  it.each([
    ['至少上阵一个武将', base, []],
    ['不能上阵2个同样的武将', base, places(2, 3)],
    ['武将不存在', base, places(99)],
    ['武将不存在', base, places(-1)],
    ['最多只能上阵6个武将', base, places(1, 2, 3, 4, 5, 6, 7)],
    ['一个位置只能上阵一个武将', base, [...places(1), ...places(2)]],
    ['参数错误', base, [{ pos: 7, id: 1 }]],
    ['只能上阵本阵营的武将', singCamp_wu, places(5, 1)],
    ['没有这种阵容', 20, places(1)],
  ])('is refused with "%s"', (msg, type, list) => {
    const player = enter();
    expect(player.request(14010, { type, sign: 0, list })).toEqual({ res: 0, msg });
    // A refused request must leave the main line as it was, with the hero that a new player starts
    // with.
    expect(player.request(14012, { type: base, sign: 0 }).pos_list).toEqual(places(1));
  });

  it('fights with its halo, and stands in for a mode that has none', () => {
    const player = enter();
    const attackWith = (...ids: number[]) => {
      player.request(14010, { type: base, sign: 0, list: places(...ids) });
      // `runningMan` is never saved here, so the side that comes back is the main line standing in
      // for it.
      const { halo_id, heroes } = player.act((self) => lineUpSide(self, runningMan));
      return [halo_id, heroes[0]!.attr_list.find(({ key }) => key === AttrNameConst.Player_dmg)!.value] as const;
    };
    // Hero 1 comes first in both line-ups, so the two attack values differ only by the halo. The
    // ratio may be off by less than 0.05.
    const [none, plain] = attackWith(1, 2);
    const [halo, raised] = attackWith(1, 2, 4, 5, 6, 7);
    expect([none, halo]).toEqual([EbHaloType.none, EbHaloType.dang]);
    expect(raised / plain).toBeCloseTo(1.12, 1);
  });

  it('is not stood in for when it was saved empty, in a team, or by heroes of the wrong realm', () => {
    const player = enter();
    player.act((self) => setLineUp(self, runningMan, []));
    // Only the arena, which was never saved, borrows the main line and its one hero. `runningMan`
    // was saved empty, the league type is part of a team, and the starting hero is not of the
    // realm that `singCamp_wu` asks for.
    const sizes = [arena, runningMan, TeamTypes.league[1]!, singCamp_wu].map((type) =>
      player.act((self) => lineUpOf(self, type).members.length),
    );
    expect(sizes).toEqual([1, 0, 0, 0]);
  });

  it('tells the map of the main line, and the roster of whoever has come or gone', () => {
    const player = enter();
    player.request(14010, { type: base, sign: 0, list: places(2, 4) });
    expect(player.last(14012).pos_list).toEqual(places(2, 4));
    player.request(14010, { type: base, sign: 0, list: places(4) });
    const told = player.last(20002).list.map(({ id, field_list }) => [id, field_list.length]);
    // Hero 2 has left its last line-up. Hero 4 only changed its position, so the roster message
    // leaves it out.
    expect(told).toEqual([[2, 0]]);
    // Clearing the inbox proves that the next message was sent by the removal and not by an
    // earlier request.
    player.inbox = [];
    player.act((self) => removeHeroes(self, [heroOf(self, 4)]));
    expect(player.last(14012).pos_list).toEqual([]);
  });

  it('may be empty where a lent hero can stand alone, and gives up the place that a lent one takes', () => {
    const player = enter();
    const types = [embattleType.maze, embattleType.trial, singCamp_wu, embattleType.qmbg];
    // The first three modes accept an empty list, and `qmbg` refuses it.
    expect(types.map((type) => player.request(14010, { type, sign: 0, list: [] }).res)).toEqual([1, 1, 1, 0]);
    const owners = player.act((self) => {
      const owner = self.world.player(90150)!;
      const lent = [{ pos: 1, hero: heroesOf(owner)[0]!, owner }];
      return lineUpSide(self, base, { lent }).heroes.map(({ pos, rid }) => [pos, rid]);
    });
    // The lent hero takes position 1, where the player's own hero stood, and keeps its owner's
    // role id.
    expect(owners).toEqual([[1, 90150]]);
  });

  it('is, to begin with, of the strongest, with the tanks in front', () => {
    const player = enter();
    player.command('一键武将 5');
    player.command('一键上阵');
    const strength = player.request(20000).list.toSorted((a, b) => b.fc - a.fc);
    const { pos_list } = player.request(14012, { type: base, sign: 0 });
    const careers = pos_list.map(({ id }) => strength.find((hero) => hero.id === id)?.career === TANK);
    // The first hero who is no tank is at index 2 and the last tank at index 1, so exactly two
    // tanks lead and nobody else stands between them.
    expect([careers.indexOf(false), careers.lastIndexOf(true)]).toEqual([2, 1]);
  });

  it("stands on its owner's card, each hero in its place", () => {
    const player = enter();
    player.request(14010, { type: base, sign: 0, list: [{ pos: 5, id: 2 }] });
    // The main line was saved but the card is asked for the arena, so this also covers standing
    // in. Position 5 must not be moved up to 1.
    const card = player.request(12064, { role_id: player.role.rid, type: arena });
    expect(card).toMatchObject({ pos_list: [{ pos: 5, id: 2 }], hero_list: [{ id: 2, base_id: 205010 }] });
  });

  it('loses a hero that is used up, and with it the card that copied it', () => {
    const player = enter();
    player.request(14010, { type: runningMan, sign: 0, list: places(4, 5) });
    // The card -1 takes a copy of hero 4, and the second request, for hero 5, is refused.
    expect([4, 5].map((copy_id) => player.request(14328, { id: -1, copy_id }).res)).toEqual([1, 0]);
    player.request(14331, { type: xsDw, sign: 0, list: places(-1) });
    // Only the card is in the line-up, yet the hero that it copies is marked as standing there.
    expect(player.request(20001, { id: 4 }).field_list).toContainEqual({ type: xsDw });
    // The hero and its copy may stand side by side.
    expect(player.request(14331, { type: xsDw, sign: 0, list: places(4, -1, 5) }).res).toBe(1);
    expect(player.request(14012, { type: xsDw, sign: 0 }).assist_list).toMatchObject([{ id: 4, pos: 2, card_id: -1 }]);
    player.act((self) => removeHeroes(self, [heroOf(self, 4)]));
    // Hero 5 keeps position 2, as the gap left by hero 4 is not closed.
    expect(player.request(14012, { type: runningMan, sign: 0 }).pos_list).toEqual([{ pos: 2, id: 5 }]);
    expect(player.request(14012, { type: xsDw, sign: 0 })).toMatchObject({ pos_list: [{ id: 5 }], assist_list: [] });
    // The card itself remains, but it is empty and has no position.
    expect(player.request(14327, { type: xsDw }).list[0]).toEqual({ id: -1, hero_id: 0, pos: 0 });
  });
});

describe('several teams', () => {
  // The teams get consecutive types: `teams(20, [1, 2], [4])` makes types 20 and 21.
  const teams = (first: number, ...ids: number[][]) =>
    ids.map((team, index) => ({ type: first + index, pos_list: places(...team), is_hide: 0, city_id: 3 }));

  it('hold a kind once between them, and are saved whole or not at all', () => {
    const player = enter();
    expect(player.request(14311, { list: teams(20, [1, 2], [4]) }).res).toBe(1);
    // Heroes 2 and 3 are of one kind, which is refused even across two teams. The request after it
    // gives just one of the two teams. Neither changes what the first request saved.
    expect(player.request(14311, { list: teams(20, [2], [3]) }).msg).toBe('不能上阵2个同样的武将');
    expect(player.request(14311, { list: teams(20, [4]) }).msg).toBe('队伍不完整');
    expect(player.request(14310).list.map(({ pos_list }) => pos_list)).toEqual([places(1, 2), places(4)]);
  });

  it('are dealt from the strongest heroes in the arena, while none is set', () => {
    const player = enter();
    player.command('一键武将 5');
    const heroes = player.request(20000).list.sort((a, b) => b.fc - a.fc);
    // Keeps the strongest hero of each kind, because the list is sorted by power and only the
    // first of a kind passes.
    const isFirst = ({ base_id }: (typeof heroes)[number], at: number) =>
      heroes.findIndex((hero) => hero.base_id === base_id) === at;
    const ids = heroes.filter(isFirst).map(({ id }) => id);
    const teamsNow = () => player.request(31814, { type: 1 }).list.map(({ pos_list }) => pos_list.map(({ id }) => id));
    // The heroes are dealt in pairs: the two strongest to the first team, the next two to the
    // second, and so on.
    expect(teamsNow()).toEqual([ids.slice(0, 2), ids.slice(2, 4), ids.slice(4, 6)]);
    player.request(31815, { type: 1, list: teams(26, [1], [4], [2]) });
    expect(teamsNow()).toEqual([[1], [4], [2]]);
  });

  it('begin, in the league, with the main line that fights for an empty first one', () => {
    const player = enter();
    const offered = () => player.request(14310).list.map(({ pos_list }) => pos_list);
    player.request(14010, { type: base, sign: 0, list: places(1, 4) });
    expect(offered()).toEqual([places(1, 4), []]);
    player.request(14311, { list: teams(20, [], [4]) });
    // The empty first team again borrows the main line of 1 and 4, but hero 4 already stands in
    // the second team, so only hero 1 is left.
    expect(offered()).toEqual([places(1), places(4)]);
  });

  it('and line-ups lose a hero that turns into a kind which they have already', () => {
    const player = enter();
    player.request(14010, { type: runningMan, sign: 0, list: places(2, 4) });
    player.request(14010, { type: embattleType.trial, sign: 0, list: places(4, 5) });
    player.request(14311, { list: teams(20, [3], [4, 5]) });
    // Hero 4 becomes the same kind as 2 and 3. It has to leave `runningMan` because of hero 2, and
    // the league because of hero 3 in the other team. In `trial` it stands only with hero 5 and
    // may stay.
    player.act((self) => changeKind(self, heroOf(self, 4), 205010));
    expect(player.request(20001, { id: 4 }).field_list).toEqual([{ type: embattleType.trial }]);
    expect(player.request(14012, { type: runningMan, sign: 0 }).pos_list).toEqual(places(2));
  });

  it('and the road of a realm loses a hero that leaves the realm', () => {
    const player = enter();
    player.request(14010, { type: singCamp_wu, sign: 0, list: places(5, 7) });
    // The new kind belongs to another realm, so only hero 5 may remain.
    player.act((self) => changeKind(self, heroOf(self, 7), 205030));
    expect(player.request(14012, { type: singCamp_wu, sign: 0 }).pos_list).toEqual(places(5));
  });

  it('may not be empty in the arena, nor beyond the level in the siege', () => {
    const player = enter();
    // Only the middle team is empty, and that is enough to have all three refused.
    expect(player.request(31815, { type: 2, list: teams(29, [1], [], [2]) }).res).toBe(0);
    expect(player.request(31815, { type: 2, list: teams(29, [1], [4], [2]) }).res).toBe(1);
    expect(player.request(31814, { type: 2 }).list[2]).toEqual({ type: 31, pos_list: places(2) });
    expect(player.request(31911, { list: teams(41, [1], [4], []) }).msg).toBe('120级解锁');
    player.command('设等级 120');
    // Once the level is reached, the same request passes although its third team is still empty.
    expect(player.request(31911, { list: teams(41, [1], [4], []) }).res).toBe(1);
    expect(player.request(31912).embattle_list[1]).toMatchObject({ hero_list: [{ name: '张飞' }] });
  });
});
