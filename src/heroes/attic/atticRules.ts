import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import type { Amount } from '#items/tables';
import { type AttrStep, attrSteps } from '../equipment/pieces';
import { ATTIC_TOP_STAR, type Attic, MOST_RAISES } from './HAtticConst';
import { atticKey, atticLevels, atticMasters, atticStars } from './tables';

const MASTER_ATTRS = [Id.Player_phy_def_per, Id.Player_spell_def_per, Id.Player_hp_max_per, Id.Player_dmg_per];

/**
 * An attic's next step and its cost: a raise of its attributes or, once they are all full, a star. Undefined at the
 * highest star.
 */
export function nextStep({ id, star, progress_list }: Attic): { isStar: boolean; cost: Amount } | undefined {
  const [raise, starUp] = [atticLevels, atticStars].map((table) => table.row(atticKey(id, star + 1))?.loss[0]);
  const isStar = progress_list.every(({ val, max }) => val >= max);
  return raise && starUp && { isStar, cost: isStar ? starUp : raise };
}

/**
 * How many times one tap on the button for several raises can raise the attributes: as often as the player can pay for,
 * up to ten times. If the player can't pay for even one raise, the button still offers ten.
 */
export const raisesAtOnce = (owned: number, price: number): number =>
  Math.min(Math.floor(owned / price), MOST_RAISES) || MOST_RAISES;

export const masterLevel = (attics: readonly { star: number }[]): number =>
  Math.min(ATTIC_TOP_STAR, ...attics.map(({ star }) => star));

/** The bonuses of a master level, each with its value at the next level, if there is one. */
export function masterSteps(level: number): AttrStep[] {
  const attrsAt = (at: number) =>
    MASTER_ATTRS.map((key) => ({ key, value: Number(atticMasters.row(at)?.attr[key] ?? 0) }));
  return attrSteps(attrsAt(level), level < ATTIC_TOP_STAR ? attrsAt(level + 1) : []);
}
