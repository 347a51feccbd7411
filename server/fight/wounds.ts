import { FULL_HEALTH } from '#formation/EmbattleConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { attrValue } from '#heroes/roster/HeroData';
import type { Combatant } from './simulator/Fighter';
import type { Aftermath, Side, Wound } from './simulator/simulate';

const isOf = (hero: Pick<Wound, 'rid' | 'id'>) => (wound: Wound) => wound.rid === hero.rid && wound.id === hero.id;

function wounded(hero: Combatant, wounds: readonly Wound[]): Combatant {
  const wound = wounds.find(isOf({ rid: hero.rid ?? 0, id: hero.id ?? hero.pos }));
  if (!wound) return hero;
  // Scale the wound to the hero's present full life, which may have changed since.
  const whole = attrValue(hero.attr_list, AttrNameConst.Player_hp_max) ?? 0;
  const hp = wound.hp > 0 ? Math.max(1, Math.round((wound.hp / wound.hp_max) * whole)) : 0;
  return { ...hero, hp, anger: wound.anger };
}

/** Applies the wounds from earlier fights to a side. Fallen heroes do not take part. */
export const withWounds = (side: Side, wounds: readonly Wound[]): Side => ({
  ...side,
  heroes: side.heroes.map((hero) => wounded(hero, wounds)),
});

/** A hero's remaining life, as a share of `FULL_HEALTH`. */
export const healthAfter = ({ hp, hp_max }: Wound): number => Math.ceil((hp / hp_max) * FULL_HEALTH);

/** The wounds to save after a fight: new ones for the heroes that fought, and the old ones of all others. */
export const woundsAfter = (before: readonly Wound[], { heroes }: Aftermath): Wound[] => [
  ...before.filter((wound) => !heroes.some(isOf(wound))),
  ...heroes.map(({ rid, id, hp, hp_max, anger }) => ({ rid, id, hp, hp_max, anger })),
];
