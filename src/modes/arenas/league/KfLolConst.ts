import type { PassStep } from '#kit/pass/passRules';
import { leagueTable, mirrorTable, passAwards } from '../tables';

/** The two leagues, as `sys_type` names them. */
export const Variant = { league: 1, mirror: 2 } as const;

export const MatchType = { regular: 1, king: 2 } as const;

/** One fight of a promotion series. */
export const SeriesResult = { lost: 0, won: 1, ahead: 2 } as const;

/** The rows of the constants' sheet. */
const Constant = { kingDivision: 10, dailyMatches: 11, dailyBuys: 12 } as const;

/** In seconds: how long a season's first half lasts, and the kings' phase at its end. */
export const FIRST_HALF = 864_000;
export const KING_PHASE = 259_200;

/** No match is sought from this time of the day on, so that none is under way at midnight. */
export const CLOSING = { hours: 23, minutes: 30 } as const;
export const CLOSED_TIP = '每日23:30后停止匹配';

export const tableOf = (variant: number) => (variant === Variant.league ? leagueTable : mirrorTable);

export const constantOf = (variant: number, name: keyof typeof Constant): number =>
  Number(tableOf(variant).constants.row(Constant[name])?.val ?? 0);

/** By the final division of a season, from 1: the division in which the next begins. */
export const INHERITED = [1, 1, 1, 1, 1, 1, 2, 3, 3, 4, 5, 6, 6, 7, 8, 9, 9, 10, 11, 12, 13, 13];

export const passSteps = (termId: number): PassStep[] =>
  (passAwards.value ?? [])
    .filter(({ term_id }) => term_id === termId)
    .map(({ win_num, award, award2 }) => ({ need: win_num, free: award || [], advanced: award2 }));
