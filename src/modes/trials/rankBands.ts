/*
 * Maps reward table rows to rank bands; without rows the list is empty.
 */
import type { RankRwBand } from '#kit/rank/bands';
import type { RankBandRow } from './tables';

export const shownBands = (rows: readonly RankBandRow[] = []): RankRwBand[] =>
  rows.map(({ min, max, award }) => ({ rank1: min, rank2: max, rwDtLs: award }));
