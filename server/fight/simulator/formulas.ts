import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import type { Field } from './Field';
import { type Fighter, wholeAmount } from './Fighter';

const BASE_CRITICAL = 0.1;
const BASE_DODGE = 0.03;
const CRITICAL_FACTOR = 1.5;
/** If defence equals attack, a blow does 1 / (1 + this) of its damage. */
const DEFENCE_WEIGHT = 0.6;
const SPREAD = 0.05;
/**
 * After the first `CALM_ROUNDS` rounds, the damage of everybody but bosses grows by this share per round, so that tanks
 * and healers can't drag a fight out.
 */
const HEAT = 0.3;
const CALM_ROUNDS = 3;

const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);

export interface Blow {
  /** The power of the blow, as a percentage of the caster's attack. */
  power: number;
  spell: boolean;
  /** Added to the chance of a critical blow, as a fraction. */
  keenness: number;
}

export const dodges = ({ dice }: Field, caster: Fighter, target: Fighter): boolean =>
  dice.chance(
    clamp(BASE_DODGE + target.rate(Id.Player_evasion_pro_per) - caster.rate(Id.Player_hitrate_pro_per), 0, 0.5),
  );

export function damageOf(
  { dice, isDuel, round }: Field,
  caster: Fighter,
  target: Fighter,
  { power, spell, keenness }: Blow,
) {
  const edge = (own: number, theirs: number) => caster.rate(own) - target.rate(theirs);
  const { attack } = caster;
  const defence = target.attr(spell ? Id.Player_spell_def : Id.Player_phy_def);
  const through = attack / Math.max(1, attack + DEFENCE_WEIGHT * defence);
  const bonus =
    edge(Id.Player_dmg_enhance, Id.Player_dmg_reduce) +
    (isDuel ? edge(Id.Player_pvp_dmg_enhance, Id.Player_pvp_dmg_reduce) : 0) +
    caster.modifier('dealt') +
    target.modifier('taken');
  const critical = dice.chance(BASE_CRITICAL + keenness + edge(Id.Player_crit_pro_per, Id.Player_again_crit_per));
  const factor = critical ? Math.max(1.1, CRITICAL_FACTOR + edge(Id.Player_critdmg, Id.Player_critdmg_reduce)) : 1;
  const heat = caster.hero.boss ? 1 : 1 + HEAT * Math.max(0, round - CALM_ROUNDS);
  const amount = attack * (power / 100) * through * Math.max(0.2, 1 + bonus) * factor * heat;
  return { critical, amount: wholeAmount(amount * dice.between(1 - SPREAD, 1 + SPREAD)) };
}

/** The life that a heal of `amount` restores, with the bonuses of both sides. */
export function healingOf(caster: Fighter, target: Fighter, amount: number): number {
  const bonus = caster.rate(Id.Player_cure_pro_per) + target.rate(Id.Player_dosis_curativa_per);
  return wholeAmount(amount * (1 + bonus) * Math.max(0, 1 + target.modifier('healed')));
}

export const healingFactor = ({ dice }: Field, caster: Fighter): number =>
  dice.chance(BASE_CRITICAL + caster.rate(Id.Player_crit_pro_per)) ? CRITICAL_FACTOR : 1;

/**
 * Whether a harmful effect takes hold. The chance drops if the target is far stronger, so that a weak side can't win by
 * control effects alone.
 */
export const curseHolds = ({ dice }: Field, caster: Fighter, target: Fighter, percent: number): boolean =>
  dice.chance(
    (percent / 100) * clamp((2 * caster.attr(Id.Player_dmg)) / Math.max(1, target.attr(Id.Player_dmg)), 0, 1),
  );
