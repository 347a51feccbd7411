import { IEquipAttrType } from '#framework/ComCt';
import { compoundOf, getExattrVByK } from '../catalogue';
import { ItemGroup, Quality, YSTYPE_SGC } from '../PropsConst';
import { itemConfigs } from '../tables';
import { type BagItem, BagRed, COLUMN_MAX_COUNT, EItemType, MAX_GRID_NUM, PAGE_OF_GROUP } from './BackpackConst';

type Key = (entry: BagItem) => number;

/** Sorts by the first key, then by the next, each from high to low. */
const descending =
  (...keys: Key[]) =>
  (a: BagItem, b: BagItem) => {
    for (const key of keys) if (key(a) !== key(b)) return key(b) - key(a);
    return 0;
  };

const color: Key = (entry) => entry.color;
const baseId: Key = (entry) => entry.base_id;
const exattr =
  (type: number): Key =>
  (entry) =>
    getExattrVByK(entry.exattr, type);

const canCompound = ({ base_id, quantity }: BagItem) => quantity >= (compoundOf(base_id)?.num ?? Infinity);

const pageOf = ({ base_id }: BagItem) => PAGE_OF_GROUP[itemConfigs.row(base_id)?.group ?? 0] ?? EItemType.item;

export const bagOrder = descending(color, baseId);

/** The fragments for which there is a recipe. Those with enough pieces come first. */
export const inCompoundOrder = (fragments: readonly BagItem[]): BagItem[] =>
  fragments
    .filter(({ base_id }) => compoundOf(base_id))
    .sort(descending((entry) => Number(canCompound(entry)), color, baseId));

export function pageEntries(bag: readonly BagItem[], page: EItemType): BagItem[] {
  const entries = bag.filter((entry) => pageOf(entry) === page);
  switch (page) {
    case EItemType.item:
    case EItemType.shenbing:
      return entries;
    case EItemType.debris:
    case EItemType.hrschip:
      return inCompoundOrder(entries);
    case EItemType.hrs:
      return entries.sort(descending(color, exattr(IEquipAttrType.hrsStar), exattr(IEquipAttrType.hrsLv), baseId));
    default:
      return entries.sort(descending(baseId));
  }
}

/** Adds empty cells to fill a page. A longer list gets at least one empty cell, and ends with a full row. */
export function padded(entries: readonly BagItem[]): (BagItem | null)[] {
  const { length } = entries;
  const cells = length < MAX_GRID_NUM ? MAX_GRID_NUM : length + COLUMN_MAX_COUNT - (length % COLUMN_MAX_COUNT);
  return Array.from({ length: cells }, (_, index) => entries[index] ?? null);
}

const RED_OF_PAGE: Partial<Record<EItemType | 'none', string>> = {
  [EItemType.equip]: BagRed.equipPage,
  [EItemType.debris]: BagRed.debrisPage,
  [EItemType.shenbing]: BagRed.weaponPage,
  [EItemType.silkbag]: BagRed.silkPage,
  [EItemType.hrschip]: BagRed.horseFragments,
};

export const PAGE_RED_KEYS = [BagRed.itemPage, ...Object.values(RED_OF_PAGE)];

/** The red-dot key of the page on which an entry lights a dot; undefined if it lights none. */
export function litPageOf(entry: BagItem): string | undefined {
  const page = pageOf(entry);
  const isFragment = page === EItemType.debris || page === EItemType.hrschip;
  const isLit = itemConfigs.row(entry.base_id)?.isredpoint === 1 || (isFragment && canCompound(entry));
  return isLit ? (RED_OF_PAGE[page] ?? BagRed.itemPage) : undefined;
}

/** The jade of a handbook tab, by type. Tab 1 has the attribute jade, the other tab the skill jade. */
export function jadeHandbook(tab: number): { title: string; bIdLs: number[] }[] {
  const jade = itemConfigs.rows().filter((row) => row.group === ItemGroup.jade && row.color < Quality.golden);
  return (tab === 1 ? [1, 2, 3, 4] : [5, 6, 7, 8]).map((type) => ({
    title: YSTYPE_SGC[type] ?? '',
    bIdLs: jade.flatMap((row) => (row.type === type ? row.base_id : [])).reverse(),
  }));
}
