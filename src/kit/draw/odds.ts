import { ViewMgr } from '#framework';
import { oddsText, type Prize } from './drawRules';

export interface OddsEntry {
  base_id: number;
  num: number;
  /** The prize's chance as text, such as "0.27%". */
  odds: string;
  /** `base_id` means the hero with that id, not the hero's fragment. */
  is_hero?: boolean;
}

export interface OddsSection {
  title: string;
  entries: OddsEntry[];
}

export interface Odds {
  title: string;
  /** Markup above the list, for instance the dates for which the odds apply. */
  note?: string;
  sections: readonly OddsSection[];
}

/**
 * Groups the server's pool of prizes into sections by title, in the order of the pool. Each title also says the
 * section's total chance.
 */
export function sectionsOf<Row extends Prize>(
  pool: readonly Row[],
  titleOf: (row: Row) => string,
  is_hero = false,
): OddsSection[] {
  return [...new Set(pool.map(titleOf))].map((title) => {
    const rows = pool.filter((row) => titleOf(row) === title);
    const entries = rows.map((row) => ({
      base_id: row.item_id,
      num: row.number,
      odds: oddsText([row], pool),
      is_hero,
    }));
    return { title: `${title}（${oddsText(rows, pool)}）`, entries };
  });
}

export const showOdds = (odds: Odds): void => ViewMgr.gInst().showView('oddsUi')?.show(odds);
