/*
 * Exercises the formation rules as plain functions, with no screen or server. The cases cover the
 * halo of a realm mix, the obstacles to choosing a hero, free positions and saved ids, what counts
 * as a changed formation, the buttons of a mode and the refusals of a team. The heroes come from
 * two small builders, so a case spells out only the values that matter to it. No test changes
 * shared data, so each can run alone.
 */
import { describe, expect, it } from 'vitest';
import { int64 } from '#net/protocol';
import { freePosition, looksDifferent, obstacleFor } from './choice';
import { EbHaloType, FULL_TIP, SAME_KIND_TIP, embattleSecType as Sign, embattleType as Type } from './EmbattleConst';
import { haloOfCounts } from './halo';
import { buttonsOf } from './modes';
import { type FormationHero, itemOf, placeOf } from './records';
import { refusalFor } from './teams/teamRules';

/**
 * The overrides in `more` are spread last and therefore win. Without them, all heroes have the
 * same owner, role id 7, so a case about another player's hero has to set `role_id` itself.
 */
const hero = (id: number, base_id: number, more: Partial<FormationHero> = {}): FormationHero => ({
  id,
  base_id,
  lev: 1,
  star: 5,
  fc: 100,
  wakeLev: 0,
  asEId: 0,
  field_list: [],
  role_id: int64.from(7),
  ...more,
});
/**
 * Cards made here copy the same hero, id 1 of kind 10, and differ only in `card_id`.
 */
const card = (card_id: number) => hero(1, 10, { card_id });

describe('the halo', () => {
  // The counts need not add up to six: three heroes of one realm are enough for `tong`, but two
  // are not enough for anything. Two threes give `dang`, although each of them alone would give
  // `tong`.
  it.each([
    [[3, 3, 0, 0], 'dang'],
    [[2, 0, 2, 2], 'san'],
    [[0, 0, 0, 6], 'yi'],
    [[1, 2, 3, 0], 'tong'],
    [[0, 3, 0, 0], 'tong'],
    [[4, 2, 0, 0], 'ming'],
    [[1, 0, 5, 0], 'an'],
    [[2, 2, 1, 1], 'none'],
    [[2, 0, 0, 0], 'none'],
  ] as const)('of the realm counts %j is %s', (counts, halo) => {
    expect(haloOfCounts(counts)).toBe(EbHaloType[halo]);
  });
});

describe('choosing a hero', () => {
  const six = [1, 2, 3, 4, 5, 6].map((id) => hero(id, 10 * id));

  // Hero 2 is no obstacle among the six because he already stands there, while a newcomer gets
  // `full`. One card leaves room for a hero of its kind, but two cards do not. The last case shows
  // that this limit does not stop a card: a hero and a card of kind 10 already stand, and card -2
  // may still join.
  it.each([
    ['a seventh', six, hero(7, 70), 'full'],
    ['one who stands in a full formation', six, hero(2, 20), undefined],
    ['a second of a kind', [hero(1, 10)], hero(2, 10), 'sameKind'],
    ["another player's with the same id", [hero(1, 10)], hero(1, 10, { role_id: int64.from(8) }), 'sameKind'],
    ['beside the one card of its kind', [card(-1)], hero(1, 10), undefined],
    ['beside two cards of its kind', [card(-1), card(-2)], hero(1, 10), 'sameKind'],
    ['a card of a kind that stands twice', [hero(1, 10), card(-1)], card(-2), undefined],
  ])('%s', (_, chosen, candidate, obstacle) => {
    expect(obstacleFor(chosen, candidate)).toBe(obstacle);
  });
});

it('puts a hero on the first free position, and saves a card as what it is', () => {
  // Positions 1 and 3 are taken, so the answer must be the gap at 2, not the position after the
  // last hero.
  const items = [1, 3].map((pos) => itemOf({ pos, id: pos }, hero(pos, 10 * pos)));
  expect([freePosition([]), freePosition(items)]).toEqual([1, 2]);
  // The third item has `heroId` 1, as the first one does. `placeOf` prefers `card_id`, so it is
  // saved as -1 and the two stay distinct.
  expect([...items, itemOf({ pos: 4, id: 1 }, card(-1))].map(placeOf)).toEqual([
    { pos: 1, id: 1 },
    { pos: 3, id: 3 },
    { pos: 4, id: -1 },
  ]);
});

it('lays a formation out anew for another place, hero or soul, but not for more power', () => {
  const at = (pos: number, who: FormationHero) => [itemOf({ pos, id: who.id }, who)];
  // Each entry departs in one respect from the formation it is compared with, hero 1 at position 1
  // with `fc` 100 and `asEId` 0. The empty list shows that a removal counts as a difference too.
  const now = [
    at(1, hero(1, 10, { fc: 900 })),
    at(2, hero(1, 10)),
    at(1, hero(2, 10)),
    at(1, hero(1, 10, { asEId: 5 })),
    [],
  ];
  expect(now.map((items) => looksDifferent(at(1, hero(1, 10)), items))).toEqual([false, true, true, true, true]);
});

// The type alone does not decide: `Type.base` gives `save` with `Sign.none` but `fight` with
// `Sign.hangup`.
it.each([
  ['the main line is saved', Type.base, Sign.none, 'save auto'],
  ['the main line challenges a stage', Type.base, Sign.hangup, 'fight auto'],
  ['a defence is saved', Type.arena, Sign.none, 'save auto'],
  ['and so is that of the siege', Type.siegeFs, Sign.none, 'save auto'],
  ['and that of the ring', Type.swdDf, Sign.swdDf, 'save auto'],
  ['an attack begins the fight', Type.expedition, Sign.expedition, 'fight auto'],
  ['where wounds last, everybody is picked by hand', Type.maze, Sign.maze, 'fight'],
  ['and where only a realm may stand', Type.singCamp_qun, Sign.singCamp_qun, 'fight'],
  ['or is asked for', Type.fairyland_qun, Sign.fairyland_qun, 'fight'],
  ['cards can be taken off at once', Type.xsDw, Sign.none, 'fight clear'],
])('%s', (_, type, sign, buttons) => {
  expect(buttonsOf(type, sign).join(' ')).toBe(buttons);
});

it('a team takes six heroes, and no kind that stands in another', () => {
  const teamOf = (type: number, ...ids: number[]) => ({
    type,
    hero_list: ids.map((id, at) => itemOf({ pos: at + 1, id }, hero(id, 10 * id))),
  });
  const teams = [teamOf(1, 1, 2, 3, 4, 5, 6), teamOf(2, 7, 8, 9, 10, 11)];
  // Hero 13 is of kind 10, like hero 1 in the first team. That team still answers `FULL_TIP`,
  // because `refusalFor` checks the size before the kind. The second team has five heroes, so 12
  // may join, but 13 is refused for a hero in the other team.
  const refusals = teams.map((team) => [hero(12, 120), hero(13, 10)].map((who) => refusalFor(teams, team, who)));
  expect(refusals).toEqual([
    [FULL_TIP, FULL_TIP],
    [undefined, SAME_KIND_TIP],
  ]);
});
