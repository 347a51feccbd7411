import { IEquipAttrType } from '#framework/ComCt';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { getExattrVByK, type ItemExAttr } from '#items/catalogue';
import { ItemGroup, Quality } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import type { Attr } from '../roster/HeroData';
import type { Ladder } from './feeding';
import * as table from './tables';

/** A jade in the bag or on a hero. With only a `base_id`, it is a new jade that nobody owns. */
export interface Jade {
  base_id: number;
  exattr?: readonly ItemExAttr[];
}

export const JADE_POSITIONS: readonly number[] = [1, 2, 3, 4, 5, 6, 7, 8];
/** The most attributes that ascending can add to a jade. */
export const MAX_ROLLS = 5;

const readerOf = (name: keyof typeof IEquipAttrType) => (jade: Jade) =>
  getExattrVByK(jade.exattr, IEquipAttrType[name]);

export const levelOf = readerOf('ysLev');
export const rankOf = readerOf('ysRankNum');
export const refineLevelOf = readerOf('ysTlLev');
export const kindOf = ({ base_id }: Jade): number => itemConfigs.row(base_id)?.type ?? 0;
export const colorOf = ({ base_id }: Jade): number => itemConfigs.row(base_id)?.color ?? 0;

const isFeed = ({ base_id }: Jade) => itemConfigs.row(base_id)?.group === ItemGroup.jadeExp;
const jadeTypeOf = (jade: Jade) => table.jadeKinds.row(kindOf(jade))?.jade_type ?? 0;
const levelRow = (jade: Jade, lev: number) =>
  table.jadeLevels.row(table.jadeLevelKey(jadeTypeOf(jade), colorOf(jade), lev));

export const isAttributeJade = (jade: Jade): boolean => jadeTypeOf(jade) === table.JadeType.attribute;

export const effectOf = (jade: Jade, lev = levelOf(jade)) =>
  table.jadeEffects.row(table.jadeEffectKey(jade.base_id, lev));

/** Whether a jade slot is open for a hero. */
export function isOpYs(pos: number, roleLevel: number, { star }: { star: number }): boolean {
  const slot = table.jadeSlots.row(pos);
  return slot !== undefined && roleLevel >= slot.need_role_lev && star >= slot.need_star;
}

export function strengthenLadder(jade: Jade): Ladder {
  const type = kindOf(jade);
  const color = colorOf(jade);
  return {
    lev: levelOf(jade),
    exp: readerOf('ysExp')(jade),
    maxLev: table.jadeCaps.rows().find((cap) => cap.type === type && cap.color === color)?.stren_lev ?? 0,
    expAt: (lev) => levelRow(jade, lev)?.exp ?? 0,
  };
}

export const refineLadder = (jade: Jade): Ladder => ({
  lev: refineLevelOf(jade),
  exp: readerOf('ysTlExp')(jade),
  maxLev: table.refineCaps.row(rankOf(jade))?.extract_lev ?? 0,
  expAt: (lev) => table.refineLevels.row(lev)?.exp ?? 0,
});

/** The experience that a jade gains from one unit of this material. */
export function gYsExp(material: Jade): number {
  if (isFeed(material)) return table.jadeFeeds.row(material.base_id)?.exp ?? 0;
  const row = levelRow(material, levelOf(material));
  return row ? row.back_exp + readerOf('ysExp')(material) : 0;
}

/** Whether an item can be fed to jades of this `type`. */
export function feeds(material: Jade, kind: number): boolean {
  const { group, type, color = 0 } = itemConfigs.row(material.base_id) ?? {};
  return type === kind && (group === ItemGroup.jadeExp || (group === ItemGroup.jade && color < Quality.golden));
}

/**
 * What can be fed to jades of a `type`: first the experience items, in the order of the bag, then the jades, poorest
 * first.
 */
export function gMaterials<Item extends Jade>(bag: readonly Item[], kind: number): Item[] {
  const usable = bag.filter((item) => feeds(item, kind));
  const jades = usable.filter((item) => !isFeed(item)).sort((a, b) => a.base_id - b.base_id || levelOf(a) - levelOf(b));
  return [...usable.filter(isFeed), ...jades];
}

/** Whether the player must confirm before this material is fed to the jade. */
export const isPrecious = (material: Jade, jade: Jade): boolean =>
  !isFeed(material) && colorOf(material) >= Math.min(colorOf(jade), Quality.red);

export const isFresh = (jade: Jade): boolean => levelOf(jade) === 0 && readerOf('ysExp')(jade) === 0;

/**
 * The best of the spare jades that suit the hero, by colour and then by level. Undefined if none is better than the
 * worn jade.
 */
export function betterJade<Item extends Jade>(
  spares: readonly Item[],
  worn?: Jade,
  suits = (_jade: Item) => true,
): Item | undefined {
  const beats = (jade: Jade, other?: Jade) =>
    !other || (colorOf(jade) - colorOf(other) || levelOf(jade) - levelOf(other)) > 0;
  return spares.reduce<Item | undefined>(
    (best, spare) => (beats(spare, best ?? worn) && suits(spare) ? spare : best),
    undefined,
  );
}

/** What it costs a jade to ascend by one rank, and the base id that it then has. Undefined if it can't ascend. */
export function ascentOf(jade: Jade) {
  const rank = rankOf(jade);
  const row =
    rank > 0 ? table.laterAscents.row(table.ascentKey(kindOf(jade), rank)) : table.firstAscents.row(jade.base_id);
  const cost = row?.loss[0];
  return cost && isAttributeJade(jade) ? { cost, base_id: row.id2 ?? jade.base_id } : undefined;
}

export const reforgeCostOf = (jade: Jade) => table.reforgeCosts.row(rankOf(jade))?.loss[0];

/** The attributes that a hero gains from a worn jade. */
export const jadeBonuses = (jade: Jade): AttrMap[] => [
  effectOf(jade)?.attr ?? {},
  ...rolledAttrs(rollsOf(jade), refineLevelOf(jade)).map(({ key, value }) => ({ [key]: value })),
];

/**
 * The ids of the attributes that a jade has gained by ascending or reforging. If `first` is `ysAttr1_t`, the ids of
 * those that the last reforge offers instead.
 */
export const rollsOf = ({ exattr = [] }: Jade, first: number = IEquipAttrType.ysAttr1): number[] =>
  exattr.filter(({ type }) => type >= first && type < first + MAX_ROLLS).map(({ value }) => value);

/** The attributes that the ids from `rollsOf` stand for, with their values at a refine level. */
export const rolledAttrs = (rolls: readonly number[], tlLev: number): Attr[] =>
  rolls
    .flatMap((roll) => Object.entries(table.jadeRolls.row(table.rollKey(tlLev, roll))?.attr ?? {}))
    .map(([key, value]) => ({ key: Number(key), value: Number(value) }));
