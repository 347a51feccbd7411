import { HeroConst } from '../roster/HeroConst';
import { silkExclusives, silkInfos, silkSlots } from './tables';

/** The player level at which silk bags can be composed. */
export const COMB_SILK_TAB_LEV = 90;

interface Bag {
  base_id: number;
}

/** What the rules for silk bags need to know about a hero. */
export interface SilkWearer {
  base_id: number;
  jinnang_list: readonly Bag[];
}

/** The positions of the slots that are open at a player level. */
export function openSilkPositions(roleLevel: number): number[] {
  const positions = Array.from({ length: HeroConst.HSLIKM_SGC }, (_, index) => index + 1);
  const open = positions.filter((pos) => (silkSlots.row(pos)?.need_role_lev ?? Infinity) <= roleLevel);
  return positions.slice(0, open.length);
}

/** Why a hero can't wear silk bags yet, or undefined if it can. */
export const silkRefusal = ({ star }: { star: number }): string | undefined =>
  star < HeroConst.HSLIKNS_SGC ? `武将${HeroConst.HSLIKNS_SGC}星可穿戴锦囊` : undefined;

export const silkPower = ({ base_id }: Bag): number => silkInfos.row(base_id)?.fc ?? 0;

export const silkDesc = (baseId: number): string => silkInfos.row(baseId)?.desc2 ?? '';

export const wearsKind = ({ jinnang_list }: SilkWearer, baseId: number): boolean =>
  jinnang_list.some((bag) => bag.base_id === baseId);

/** Whether only one hero at a time may wear a silk bag with this base id. */
export const isUnique = (baseId: number): boolean => HeroConst.HOLIYS_SGC.includes(baseId);

/** Whether heroes with the base id `heroKind` may wear this silk bag at all. */
export function kindAllows(heroKind: number, baseId: number): boolean {
  const limit = silkInfos.row(baseId)?.limit;
  return limit !== undefined && (limit.length === 0 || limit.includes(heroKind));
}

/**
 * Whether the hero may put on this silk bag. With `ignoreOwn`, it doesn't matter if the hero already wears one like it.
 */
export function suits(hero: SilkWearer, baseId: number, roster: readonly SilkWearer[], ignoreOwn = false): boolean {
  if (!kindAllows(hero.base_id, baseId) || (!ignoreOwn && wearsKind(hero, baseId))) return false;
  return !isUnique(baseId) || !roster.some((other) => wearsKind(other, baseId));
}

export const exclusivesOf = (baseId: number) => silkExclusives.rows().filter(({ item_id }) => item_id === baseId);

/** The heroes to which the silk bag gives something extra. */
export const getSilkDescList = (baseId: number): { base_id: number; desc: string }[] =>
  exclusivesOf(baseId).flatMap(({ hero, desc }) => hero.map((base_id) => ({ base_id, desc })));

/** The first item of each group. `kindOf` returns an item's group. */
export const oneOfEachKind = <Item>(items: readonly Item[], kindOf: (item: Item) => number): Item[] =>
  items.filter((item, index) => items.findIndex((other) => kindOf(other) === kindOf(item)) === index);
