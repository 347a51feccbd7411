import { ViewMgr } from '#framework';
import { oddsText, type Prize } from './drawRules';

export interface OddsEntry {
  base_id: number;
  num: number;
  /** As it is shown: "0.27%". */
  odds: string;
  /** It is the hero of that id, and not its fragment. */
  is_hero?: boolean;
}

export interface OddsSection {
  title: string;
  entries: OddsEntry[];
}

export interface Odds {
  title: string;
  /** Markup above the list, such as the dates for which it holds. */
  note?: string;
  sections: readonly OddsSection[];
}

/** The pool that the server rolls, in sections by title and in its own order. Each title is followed by its section's chance. */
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
