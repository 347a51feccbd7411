import { type AttrMap, AttrNameConst } from '#framework/role/AttrNameConst';
import type { RecvRecord } from '#net/protocol';
import { type BookRow, BookStatus, POWER_KEY, type ProgressRow, type WearRow } from './TacticsConst';
import { type StarAndWake, type Tactic, tacticBooks, tacticSettings } from './tables';

/** The numbers in a column that separates them by commas. */
export const idsOf = (column: string): number[] => column.split(',').filter(Boolean).map(Number);

export const suits = ({ suit_hero }: Tactic, heroKind: number): boolean =>
  suit_hero === '' || idsOf(suit_hero).includes(heroKind);

export const hasGrownTo = (hero: { star: number; wakeLev: number }, need: StarAndWake | undefined): boolean =>
  !need || (hero.star >= need.star && hero.wakeLev >= need.wake);

export function progressRow(entry: RecvRecord<12701>['progress_list'][number], itemsHeld: number): ProgressRow {
  const { color, progress, target, active_num: num_has, active_num_max: num_all } = entry;
  const cost = entry.loss[0]?.num ?? 0;
  const desc = String(tacticSettings.row(`color_unlock_desc${color}`)?.val ?? '');
  const red = num_has < num_all && itemsHeld >= cost && progress >= target;
  return { color, progress, target, desc, num_has, num_all, cost, red };
}

function flashCount(left: number): number {
  if (left >= 7) return 8;
  return left >= 3 ? 6 : 4;
}

/** The tactics that light up in turn during a draw. The fewer tactics are left to draw, the fewer light up. */
export function flashesOf(candidates: readonly number[], drawn: number, indexBelow: (count: number) => number) {
  const { length } = candidates;
  const flashes = Array.from({ length: flashCount(length) }, () => candidates[indexBelow(length)]);
  return [...flashes.filter((id) => id !== undefined), drawn];
}

/** Sorts the tactics that suit the hero before the others. In each group, the better ones come first. */
export const inWearOrder = (rows: readonly WearRow[]): WearRow[] =>
  rows.toSorted((a, b) => b.is_suit - a.is_suit || b.base_id - a.base_id);

const BOOK_ORDER: readonly number[] = [BookStatus.ready, BookStatus.unmet, BookStatus.active];

/** The rows of the handbook. `powerOf` returns the fighting power of a set's attributes. */
export function bookRows(entries: RecvRecord<12708>['book_list'], powerOf: (attr: AttrMap) => number): BookRow[] {
  return entries
    .flatMap(({ base_id: id, status, tactics_list }): BookRow[] => {
      const book = tacticBooks.row(id);
      if (!book) return [];
      const tacticsList = idsOf(book.tactics_id_list).map((base_id) => ({
        base_id,
        isJh: tactics_list.some((tactic) => tactic.base_id === base_id),
      }));
      const power = { index: POWER_KEY, key: POWER_KEY, value: powerOf(book.attr) };
      const attrList = [...AttrNameConst.GETATTRLISTBYATTR(book.attr, true, [13, 11, 22, 23]), power];
      return [{ id, status, titleName: book.handbook_name, tacticsList, attrList }];
    })
    .sort((a, b) => BOOK_ORDER.indexOf(a.status) - BOOK_ORDER.indexOf(b.status) || a.id - b.id);
}
