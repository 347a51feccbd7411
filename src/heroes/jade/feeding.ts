/** A level, and the experience gathered within it. */
export interface Progress {
  lev: number;
  exp: number;
}

/** A jade's progress in strengthening or in refining. */
export interface Ladder extends Progress {
  maxLev: number;
  /** The experience needed to get from a level to the next one. */
  expAt(lev: number): number;
}

/** The progress after gaining `added` experience. Surplus experience at the highest level is kept. */
export function climb({ lev, exp, maxLev, expAt }: Ladder, added: number): Progress {
  const reached = { lev, exp: exp + added };
  while (reached.lev < maxLev && reached.exp >= expAt(reached.lev)) reached.exp -= expAt(reached.lev++);
  return reached;
}

/**
 * How many units to take of each material, in order, to gather at least `missing` experience. If there isn't enough,
 * takes everything.
 */
export function unitsToGather(missing: number, materials: readonly { left: number; exp: number }[]): number[] {
  let wanted = missing;
  return materials.map(({ left, exp }) => {
    const units = exp > 0 ? Math.min(left, Math.max(0, Math.ceil(wanted / exp))) : 0;
    wanted -= units * exp;
    return units;
  });
}
