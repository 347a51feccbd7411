import type { LooksEntry } from '#framework/role/roleFields';

/** The heroes whose faces and figures they wear, by sex: women, then men. */
const IDOLS = [
  [105050, 204030, 205130, 304010, 305030, 305060, 404020, 405060],
  [105010, 105020, 105030, 105060, 105070, 205010, 205020, 205030, 205040, 205050, 205060, 205070].concat([
    305010, 305020, 305040, 305050, 305070, 405020, 405030, 405040,
  ]),
];

/** `taste` runs from 0 to 1. */
export function looksOf({ sex, vip_lev }: { sex: number; lev: number; vip_lev: number }, taste: number): LooksEntry[] {
  const idols = IDOLS[sex] ?? [];
  const idol = idols[Math.floor(taste * idols.length)] ?? 0;
  return [idol, 0, idol * 100 + 1, 0, vip_lev].map((val, index) => ({ key: index + 1, val, str: '' }));
}
