import { SeriesResult } from '#modes/arenas/league/KfLolConst';
import type { DivisionRow } from '#modes/arenas/tables';

const LOSS_EXP = 15;
/** How full the experience bar is after a lost promotion series or a drop to a lower division. */
const SET_BACK = 0.7;
/** The most experience that the buffer can hold, as a share of a full experience bar. */
const BUFFER_SHARE = 1 / 3;

export interface Division {
  level: number;
  exp: number;
  /**
   * Experience beyond a full bar. When the bar is empty, losses take from this first, before the player drops to a
   * lower division.
   */
  buffer: number;
  /** The results of the matches in the current promotion series. Empty if there is no such series. */
  series: number[];
}

type Rows = (level: number) => Pick<DivisionRow, 'need_exp' | 'cond'> | undefined;

/** A player's division after a match. `gain` is the experience for a win. */
export function afterMatch(before: Division, won: boolean, gain: number, rowOf: Rows): Division {
  const { level, exp, buffer, series } = before;
  const { need_exp = Infinity, cond = 1 } = rowOf(level) ?? {};
  const buffered = (spare: number) => Math.min(buffer + spare, Math.floor(need_exp * BUFFER_SHARE));
  const setBack = (to: number) => ({ level: to, exp: Math.floor((rowOf(to)?.need_exp ?? 0) * SET_BACK), series: [] });

  if (series.length > 0) {
    const result = won ? SeriesResult.won : SeriesResult.lost;
    const played = series.with(series.indexOf(SeriesResult.ahead), result);
    if (played.filter((each) => each === result).length < cond) return { ...before, series: played };
    return won ? { level: level + 1, exp: 0, buffer: buffered(gain), series: [] } : { ...setBack(level), buffer };
  }
  if (won && (exp + gain < need_exp || !rowOf(level + 1))) return { ...before, exp: Math.min(exp + gain, need_exp) };
  if (won) {
    const ahead = Array.from({ length: 2 * cond - 1 }, () => SeriesResult.ahead);
    return { level, exp: need_exp, buffer: buffered(exp + gain - need_exp), series: ahead };
  }
  if (exp >= LOSS_EXP) return { ...before, exp: exp - LOSS_EXP };
  if (buffer > 0 || level === 1) return { ...before, exp: 0, buffer: Math.max(0, buffer + exp - LOSS_EXP) };
  return { ...setBack(level - 1), buffer: 0 };
}
