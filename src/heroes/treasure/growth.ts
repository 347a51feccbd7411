import { IEquipAttrType } from '#framework/ComCt';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { getExattrVByK, sumAmounts } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';
import { type Piece, raised } from '../equipment/pieces';
import type { Attr } from '../roster/HeroData';
import * as table from './tables';

/** The three ways in which a treasure can grow. Each has its own level, and its own page in the cultivation view. */
export const Track = { strengthen: 0, refine: 1, destiny: 2 } as const;
export type Track = (typeof Track)[keyof typeof Track];
export const TRACKS: readonly Track[] = Object.values(Track);
export const TRACK_NAMES = ['强化', '精炼', '命格'] as const;

/** The extra attribute that holds the treasure's level, by `Track`. */
export const LEVEL_ATTRS = [IEquipAttrType.sealStren, IEquipAttrType.sealRefine, IEquipAttrType.mgLev] as const;

/** The most levels that one tap can give in quick mode. */
export const QUICK_STEPS = 10;

/** How many of an item or a currency the player can spend. */
export type Stock = (baseId: number) => number;

export const levelOf = (treasure: Piece | undefined, track: Track): number =>
  getExattrVByK(treasure?.exattr, LEVEL_ATTRS[track]);

export const colorOf = (baseId: number): number => itemConfigs.row(baseId)?.color ?? 0;

export const isDestinyOpen = (roleLevel: number): boolean =>
  roleLevel >= (globalParam(GlobalParam.destinyLevel) ?? Number.POSITIVE_INFINITY);

const keyOf = (baseId: number, lev: number) => table.levelKey(itemConfigs.row(baseId)?.type ?? 0, colorOf(baseId), lev);

export const refineRow = (baseId: number, lev: number) => table.refineLevels.row(keyOf(baseId, lev));

export function levelRow(baseId: number, track: Track, lev: number): table.TreasureLevel | undefined {
  if (track === Track.destiny) return table.destinyLevels.row(table.destinyKey(colorOf(baseId), lev));
  return track === Track.refine ? refineRow(baseId, lev) : table.strengthenLevels.row(keyOf(baseId, lev));
}

export function capOf(baseId: number, track: Track): number {
  const info = table.treasureInfos.row(baseId);
  return [info?.max_lev, info?.max_refine_lev, table.destinyCaps.row(colorOf(baseId))?.lev_max][track] ?? 0;
}

/**
 * Looks up the treasures that `copies` asks for. `copies` only names their colours: their realm and type are those of
 * the treasure `baseId`.
 */
export const relatedCopies = (baseId: number, copies: readonly table.Copies[] = []): Amount[] =>
  copies.flatMap(({ color, num }) => {
    const related = table.relatedTreasures.row(table.relatedKey(baseId, color));
    return related ? { base_id: related.to_bid, num } : [];
  });

/** The total cost of the steps from one level to another: treasures first, then items, then money. */
export function costOf(baseId: number, track: Track, from: number, to: number): Amount[] {
  const steps = Array.from({ length: Math.min(to, capOf(baseId, track)) - from }, (_, index) => from + index);
  const costs = steps.flatMap((lev) => [
    ...relatedCopies(baseId, track === Track.refine ? refineRow(baseId, lev)?.num : []),
    ...(levelRow(baseId, track, lev)?.loss ?? []),
  ]);
  return sumAmounts(costs).sort((a, b) => b.base_id - a.base_id);
}

/** The highest level that the stock can pay for, at most `steps` above the treasure's current level. */
export function reachableLevel(treasure: Piece, track: Track, steps: number, stock: Stock): number {
  const from = levelOf(treasure, track);
  const top = Math.min(from + steps, capOf(treasure.base_id, track));
  const isPaid = (to: number) =>
    costOf(treasure.base_id, track, from, to).every(({ base_id, num }) => stock(base_id) >= num);
  let lev = from;
  while (lev < top && isPaid(lev + 1)) lev++;
  return lev;
}

/**
 * The level that the button offers: the next one or, in quick mode, the highest that the player can pay for. If not
 * even one step can be paid, quick mode offers ten.
 */
export function offeredLevel(treasure: Piece, track: Track, isQuick: boolean, stock: Stock): number {
  const lev = levelOf(treasure, track);
  const steps = isQuick ? QUICK_STEPS : 1;
  const reachable = reachableLevel(treasure, track, steps, stock);
  return reachable > lev ? reachable : Math.min(lev + steps, capOf(treasure.base_id, track));
}

export const baseAttrs = (baseId: number): Attr[] =>
  AttrNameConst.GETATTRLISTBYATTR(itemConfigs.row(baseId)?.attr ?? {});

const activationsOf = (color: number) => table.destinyActivations.rows().filter((row) => row.color === color);

/** How many floors of the four-kingdom road the player must have passed before a destiny attribute counts. */
export const activationFloors = (key: number, color: number): number =>
  activationsOf(color).find(({ attr }) => key in attr)?.min_sum_pass_fb ?? 0;

/**
 * The destiny attributes that count after this many passed floors of the four-kingdom road, as the keys of an object.
 */
export const activeAttrs = (color: number, floors: number): object =>
  activationsOf(color).findLast(({ min_sum_pass_fb }) => min_sum_pass_fb <= floors)?.attr ?? {};

/**
 * The destiny attribute that is activated by exactly this many passed floors of the four-kingdom road, and the next one
 * to come.
 */
export function destinyProgress(floors: number): { reached?: table.DestinyActivation; next?: table.DestinyActivation } {
  const rows = activationsOf(1);
  return {
    reached: rows.find(({ min_sum_pass_fb }) => min_sum_pass_fb === floors),
    next: rows.find(({ min_sum_pass_fb }) => min_sum_pass_fb > floors),
  };
}

/**
 * The attributes that a treasure gives at a level of strengthening, refining or destiny (`track`). Strengthening includes
 * the treasure's basic attributes. Destiny includes attributes that aren't active yet.
 */
export function attrsAt(baseId: number, track: Track, lev: number): Attr[] {
  const bonus = levelRow(baseId, track, lev)?.attr ?? {};
  if (track === Track.strengthen) return raised(baseAttrs(baseId), bonus);
  if (track === Track.refine) return Object.entries(bonus).map(([key, value]) => ({ key: Number(key), value }));
  const threshold = globalParam(GlobalParam.destinyThreshold) ?? 0;
  const base = table.destinyActivations.row(table.destinyKey(colorOf(baseId), threshold))?.attr ?? {};
  const listed = table.DESTINY_ATTRS.filter((key) => key in base || key in bonus);
  return raised(
    listed.map((key) => ({ key, value: 0 })),
    base,
    bonus,
  );
}

/**
 * The attributes that a worn treasure gives: one list each for strengthening, refining and destiny. Destiny attributes
 * that aren't active yet, at this player level and with this many passed floors, are left out.
 */
export function givenAttrs(treasure: Piece, roleLevel: number, floors: number): Attr[][] {
  const attrs = (track: Track) => attrsAt(treasure.base_id, track, levelOf(treasure, track));
  const counting = isDestinyOpen(roleLevel) ? activeAttrs(colorOf(treasure.base_id), floors) : {};
  return [attrs(Track.strengthen), attrs(Track.refine), attrs(Track.destiny).filter(({ key }) => key in counting)];
}
