import type { PassStep } from '#kit/pass/passRules';
import { leagueTable, mirrorTable, passAwards } from '../tables';

/** The two leagues. Messages name them by these numbers, in `sys_type`. */
export const Variant = { league: 1, mirror: 2 } as const;

export const MatchType = { regular: 1, king: 2 } as const;

/** The result of one fight in a promotion series; `ahead` is still to come. */
export const SeriesResult = { lost: 0, won: 1, ahead: 2 } as const;

/** The keys of the rows in the league's table of constants. */
const Constant = { kingDivision: 10, dailyMatches: 11, dailyBuys: 12 } as const;

/** The length of a season's first half, in seconds. */
export const FIRST_HALF = 864_000;
/** The length of the kings' phase at the end of a season, in seconds. */
export const KING_PHASE = 259_200;

/** The time of day at which matching ends, so that no match is under way at midnight. */
export const CLOSING = { hours: 23, minutes: 30 } as const;
export const CLOSED_TIP = '每日23:30后停止匹配';

export const tableOf = (variant: number) => (variant === Variant.league ? leagueTable : mirrorTable);

export const constantOf = (variant: number, name: keyof typeof Constant): number =>
  Number(tableOf(variant).constants.row(Constant[name])?.val ?? 0);

/**
 * The division in which a player begins a season. The first entry is for players who ended the last season in division
 * 1.
 */
export const INHERITED = [1, 1, 1, 1, 1, 1, 2, 3, 3, 4, 5, 6, 6, 7, 8, 9, 9, 10, 11, 12, 13, 13];

export const passSteps = (termId: number): PassStep[] =>
  (passAwards.value ?? [])
    .filter(({ term_id }) => term_id === termId)
    .map(({ win_num, award, award2 }) => ({ need: win_num, free: award || [], advanced: award2 }));
