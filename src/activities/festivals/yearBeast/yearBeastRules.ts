import { type BuffRow, type ScoreBox, yearBeastBuffs } from './tables';

export interface BuffSlot {
  /** The id of the chosen buff, or 0 if the slot is empty or locked. */
  id: number;
  /** The chosen buff. If there is none, the first buff that fits into the slot. */
  config: BuffRow;
  isUnlocked: boolean;
}

export const buffsOfGroup = (slot: number): BuffRow[] => yearBeastBuffs.rows().filter(({ group }) => group === slot);

/** The open slots, followed by the next one that can be unlocked. */
export function slotsOf(chosen: readonly { id: number }[], difficulty: number): BuffSlot[] {
  const open = chosen.flatMap(({ id }, index) => {
    const config = yearBeastBuffs.row(id) ?? buffsOfGroup(index + 1)[0];
    return config ? { id, config, isUnlocked: true } : [];
  });
  const next = yearBeastBuffs.rows().find(({ unlock_lev }) => unlock_lev > difficulty);
  return next ? [...open, { id: 0, config: next, isUnlocked: false }] : open;
}

/** The chosen buffs, with the score and the difficulty that they add to a fight. */
export function totalsOf(chosen: readonly { id: number }[]) {
  const buffs = chosen.flatMap(({ id }) => yearBeastBuffs.row(id) ?? []);
  const sum = (field: 'score' | 'buff_lev') => buffs.reduce((total, buff) => total + buff[field], 0);
  return { buffs, score: sum('score'), difficulty: sum('buff_lev') };
}

/** The score boxes to list: those that are claimed and the next two, but at least `fewest` boxes in all. */
export const shownBoxes = (boxes: readonly ScoreBox[], claimed: number, fewest: number): ScoreBox[] =>
  boxes.slice(0, Math.max(fewest, claimed + 2));
