/*
 * Checks the rules of fusion and conversion without any window, on small rosters built from the
 * hero table. `roster` numbers the heroes by position, so the expected lists of ids say which
 * heroes were picked and in what order. The `FuseChoice` tests hand over the roster as a function,
 * which lets a test change heroes after they have been chosen.
 */
import { expect, test } from 'vitest';
import { weaponId } from '#content/heroes/equipment/gearIds';
import { IEquipAttrType } from '#framework/ComCt';
import { useBuiltTables } from '#test/support/tables';
import type { HeroData, WornItem } from '../roster/HeroData';
import { heroBases } from '../roster/tables';
import { conversionQuestion } from './conversionQuestion';
import { FuseChoice } from './FuseChoice';
import { conversionNode, fusionTargets, gHFuMats, gHTransData } from './fuseRules';

useBuiltTables();

const GUAN_YU = 205010;
const ZHANG_FEI = 205040;
const ZHAO_YUN = 205050;
const CAO_CAO = 105020;
const WEI_YAN = 204010;
const PANG_TONG = 204020;
const JIANG_WEI = 203010;
const LOCKED = { lock_status: 1 };

/** Heroes with ascending ids, starting from 1. */
const roster = (...heroes: (number | [number, Partial<HeroData>])[]) =>
  heroes.map((hero, index) => {
    const [base_id, more] = typeof hero === 'number' ? [hero] : hero;
    const { star, realm } = heroBases.row(base_id)!;
    // `more` is spread last, so it can override the star from the table. The cast hides fields
    // that aren't set: `name`, for instance, is undefined unless a test passes it.
    return { id: index + 1, base_id, star, realm, lev: 1, wakeLev: 0, field_list: [], ...more } as HeroData;
  });
const ids = (heroes: HeroData[]) => heroes.map(({ id }) => id);
const times = (count: number, kind: number): number[] => Array(count).fill(kind);

test('a kind is a target at each of five and six stars that it lacks, and a complete one comes first', () => {
  const targets = fusionTargets(2, roster(...times(3, PANG_TONG), ...times(2, WEI_YAN), ...times(5, JIANG_WEI)));
  const starsOf = (kind: number) => targets.filter(({ base_id }) => base_id === kind).map(({ star }) => star);
  // GUAN_YU starts at five stars, so `kind.star < star` leaves him only the target of six.
  expect([WEI_YAN, GUAN_YU, JIANG_WEI, CAO_CAO].map(starsOf)).toEqual([[5, 6], [6], [], []]);
  // PANG_TONG needs 1 hero to raise, 2 more copies, 2 random four-star heroes and 4 three-star
  // ones, which makes 9. WEI_YAN has one copy too few: 1 + 1 + 2 + 4 = 8, as surplus heroes of the
  // other kinds can't stand in for it.
  expect(targets.slice(0, 2)).toMatchObject([
    { base_id: PANG_TONG, curNum: 9, maxNum: 9 },
    { base_id: WEI_YAN, curNum: 8, maxNum: 9 },
  ]);
});

test('a hero in use may rise, but is no material', () => {
  const inUse = (kind: number): [number, Partial<HeroData>] => [kind, LOCKED];
  const others = [...times(2, PANG_TONG), ...times(4, JIANG_WEI)];
  const readiness = (...ownKind: Parameters<typeof roster>) =>
    fusionTargets(2, roster(...ownKind, ...others)).find(({ base_id, star }) => base_id === WEI_YAN && star === 5)
      ?.curNum;
  // The locked copy rises, which frees both others as material: 1 + 2 + 2 + 4 = 9. With two locked
  // copies, one rises but the other can't be used, so the next line expects 8.
  expect(readiness(WEI_YAN, WEI_YAN, inUse(WEI_YAN))).toBe(9);
  expect(readiness(WEI_YAN, inUse(WEI_YAN), inUse(WEI_YAN))).toBe(8);
});

test('the automatic choice raises the most trained, and leaves dear random material to the player', () => {
  const heroes = roster(
    WEI_YAN,
    [WEI_YAN, { lev: 50, ...LOCKED }],
    [WEI_YAN, { lev: 20 }],
    WEI_YAN,
    PANG_TONG,
    ...times(4, JIANG_WEI),
  );
  const target = { base_id: WEI_YAN, star: 5, realm: 2, curNum: 0, maxNum: 0 };
  const choice = new FuseChoice(target, gHFuMats(target), () => heroes);
  choice.autoPut();
  // Hero 2 rises although it is locked, because it has the highest level. The untrained copies 1
  // and 4 become material and spare hero 3 at level 20. The third slot takes random heroes and
  // stays empty.
  expect(choice.nodes.map((node) => ids(choice.savedFor(node)))).toEqual([[2], [1, 4], [], [6, 7, 8, 9]]);
  // What is left for the random slot is offered with the untrained hero before the trained one.
  expect(ids(choice.candidates(choice.nodes[2]!))).toEqual([5, 3]);
});

test('chosen material that has gone, risen or come into use counts no longer', () => {
  const heroes = roster(...times(3, WEI_YAN), ...times(2, PANG_TONG), ...times(4, JIANG_WEI));
  const target = { base_id: WEI_YAN, star: 5, realm: 2, curNum: 0, maxNum: 0 };
  const choice = new FuseChoice(target, gHFuMats(target), () => heroes);
  choice.autoPut();
  const material = choice.nodes[3]!;
  const [raised, used] = choice.savedFor(material);
  // Of the four chosen heroes, one no longer has the right star, one is now locked and the last
  // one leaves the roster, so a single one still counts.
  raised!.star = 4;
  used!.lock_status = 1;
  heroes.pop();
  expect(choice.savedFor(material)).toHaveLength(1);
  expect(choice.canFill(material)).toBe(false);
});

test('conversion material is five-star heroes of one other kind of the realm', () => {
  const heroes = roster(
    [GUAN_YU, { star: 7 }],
    ZHANG_FEI,
    ZHANG_FEI,
    ZHAO_YUN,
    GUAN_YU,
    CAO_CAO,
    [WEI_YAN, { star: 5 }],
    [ZHAO_YUN, { star: 6 }],
  );
  const node = conversionNode(heroes[0]!)!;
  const choice = new FuseChoice(heroes[0]!, [node], () => heroes);
  // Hero 5 is of the same kind as the one to be converted, hero 7 is of a kind with another
  // `max_star`, and hero 8 has six stars, so none of them is offered.
  expect(ids(choice.candidates(node))).toEqual([4, 2, 3]);
  // These are indexes, one less than the ids. The first 张飞 fixes the kind, so 赵云 is refused. After
  // the second 张飞 the same tap gets the other message, since a full choice is reported before a
  // wrong kind.
  expect([1, 3, 2, 3].map((index) => choice.toggle(node, heroes[index]!))).toEqual([
    undefined,
    '请选择相同武将!',
    undefined,
    '选择数量已满!',
  ]);
  // Toggling changes only the selection in progress. Nothing counts as saved until it is
  // confirmed.
  expect(choice.savedFor(node)).toEqual([]);
  // No row of the cost table matches 16 stars, and without a row there is no node.
  expect(conversionNode({ ...heroes[0]!, star: 16 })).toBeUndefined();
});

test('before a conversion the player reads what becomes of the hero and of its divine weapon', () => {
  const exattr = [{ type: IEquipAttrType.weaponStren, target: 0, value: 7, desc: '' }];
  const weapon = { id: 1, pos: 1, hero_id: 1, isDng: false, base_id: weaponId(GUAN_YU), exattr };
  const question = (...weapon_list: WornItem[]) => {
    const [hero, material] = roster([GUAN_YU, { name: '关羽', weapon_list }], [ZHANG_FEI, { name: '张飞' }]);
    // The colour tags are stripped so that the sentence can be compared as the player reads it.
    return conversionQuestion(hero!, material!, 2, 10).replace(/<[^>]+>/g, '');
  };
  expect(question(weapon)).toContain('张飞（5星）x2、转化丹x10，将关羽转化为张飞，并将青龙偃月刀+7转化为丈八蛇矛+7');
  expect(question()).toContain('没佩戴神兵');
});

test('heroes to convert: the free ones from the top, then the locked from the bottom', () => {
  const growths = [
    { star: 6 },
    { star: 9, ...LOCKED },
    { star: 7 },
    { star: 8, ...LOCKED },
    { star: 10 },
    { star: 10, wakeLev: 1 },
  ];
  // Hero 1 is missing because six stars are below `CONVERSION.lowestStar`. Hero 6 precedes hero 5
  // by its wake level at equal stars.
  expect(ids(gHTransData(roster(...growths.map((growth): [number, Partial<HeroData>] => [GUAN_YU, growth]))))).toEqual([
    6, 5, 3, 4, 2,
  ]);
});
