/** A level, and the experience gathered within it. */
export interface Progress {
  lev: number;
  exp: number;
}

/** Where a jade stands on one of its two ladders: strengthening or refining. */
export interface Ladder extends Progress {
  maxLev: number;
  /** The experience that leads from a level to the next. */
  expAt(lev: number): number;
}

/** Where so much more experience leads. What is left over at the top is kept. */
export function climb({ lev, exp, maxLev, expAt }: Ladder, added: number): Progress {
  const reached = { lev, exp: exp + added };
  while (reached.lev < maxLev && reached.exp >= expAt(reached.lev)) reached.exp -= expAt(reached.lev++);
  return reached;
}

/** The units to take of each material, in their order, to gather at least `missing` experience or all there is. */
export function unitsToGather(missing: number, materials: readonly { left: number; exp: number }[]): number[] {
  let wanted = missing;
  return materials.map(({ left, exp }) => {
    const units = exp > 0 ? Math.min(left, Math.max(0, Math.ceil(wanted / exp))) : 0;
    wanted -= units * exp;
    return units;
  });
}
