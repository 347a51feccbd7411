import { describe, expect, it } from 'vitest';
import { int64 } from '#net/protocol';
import { looksDifferent, obstacleFor } from './choice';
import { EbHaloType } from './EmbattleConst';
import { haloOfCounts } from './halo';
import { type FormationHero, itemOf } from './records';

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
const card = (card_id: number) => hero(1, 10, { card_id });

describe('the halo', () => {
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

it('lays a formation out anew for another place, hero or soul, but not for more power', () => {
  const at = (pos: number, who: FormationHero) => [itemOf({ pos, id: who.id }, who)];
  const now = [
    at(1, hero(1, 10, { fc: 900 })),
    at(2, hero(1, 10)),
    at(1, hero(2, 10)),
    at(1, hero(1, 10, { asEId: 5 })),
    [],
  ];
  expect(now.map((items) => looksDifferent(at(1, hero(1, 10)), items))).toEqual([false, true, true, true, true]);
});
