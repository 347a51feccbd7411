/** The tabs of the appearance window. */
export const LookTab = { head: 0, headBorder: 1, figure: 2, title: 3, bubble: 4 } as const;

/** A portrait or a figure in the server's list. */
export interface Likeness {
  id: number;
  cond1: number;
  cond2: number;
}

/** A row of a list of looks: whether it is selected (`selected`) and worn (`useing`). */
export interface Marked<Look> {
  look: Look;
  selected: boolean;
  useing: boolean;
}

export const isUnlocked = ({ cond1 }: Likeness): boolean => cond1 === 1 || cond1 === 2;

export const sortLikenesses = (list: readonly Likeness[]): Likeness[] =>
  list.toSorted((a, b) => b.cond1 - a.cond1 || a.id - b.id);

export const marked = <Look extends { id: number }>(
  looks: readonly Look[],
  selectedId?: number,
  wornId?: number,
): Marked<Look>[] => looks.map((look) => ({ look, selected: look.id === selectedId, useing: look.id === wornId }));

/** Adds a gained look to the list. If the player already has it, only its end time changes. */
export function withGained<Entry extends { id: number; time: number }>(list: readonly Entry[], gained: Entry): Entry[] {
  const held = list.find(({ id }) => id === gained.id);
  return held ? list.map((entry) => (entry === held ? { ...held, time: gained.time } : entry)) : [...list, gained];
}
