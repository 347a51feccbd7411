import type { LooksEntry } from '#framework/role/roleFields';
import { Border, lookType, Title } from '#looks/lookIds';

/** The heroes whose portraits and figures simulated players use, by sex: women, then men. */
const IDOLS = [
  [105050, 204030, 205130, 304010, 305030, 305060, 404020, 405060],
  [105010, 105020, 105030, 105060, 105070, 205010, 205020, 205030, 205040, 205050, 205060, 205070].concat([
    305010, 305020, 305040, 305050, 305070, 405020, 405030, 405040,
  ]),
];

/** The title that a player earns at each of these levels. */
const TITLES = { 20: Title.rising, 60: Title.lord, 120: Title.renowned };
const BORDERS = { 10: Border.cloud, 30: Border.bamboo, 80: Border.tiger, 160: Border.phoenix };

const earned = (byLevel: Record<number, number>, lev: number) =>
  Object.entries(byLevel).findLast(([from]) => lev >= Number(from))?.[1] ?? 0;

/**
 * What a simulated player wears. `taste` runs from 0 to 1: it picks the hero that the player looks like, and whether a
 * title and a border are worn.
 */
export function looksOf(
  { sex, lev, vip_lev }: { sex: number; lev: number; vip_lev: number },
  taste: number,
): LooksEntry[] {
  const idols = IDOLS[sex] ?? [];
  const idol = idols[Math.floor(taste * idols.length)] ?? 0;
  const whim = Math.floor(taste * 1000);
  const worn = {
    [lookType.head]: idol,
    [lookType.headBorder]: whim % 3 === 0 ? earned(BORDERS, lev) : 0,
    [lookType.figure]: idol * 100 + 1,
    [lookType.title]: whim % 2 === 0 ? earned(TITLES, lev) : 0,
    [lookType.vip]: vip_lev,
  };
  return Object.entries(worn).map(([key, val]) => ({ key: Number(key), val, str: '' }));
}
