/** A party and its foes, whose wounds last from fight to fight. See docs/world.md. */
import type { AttrMap } from '#framework/role/AttrNameConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { attrValue } from '#heroes/roster/HeroData';
import type { Amount } from '#items/tables';
import type { Player } from '../core';
import type { Bout } from '../fight/bout';
import { enemyOf } from '../fight/enemies';
import { runFight } from '../fight/runFight';
import type { Member } from '../fight/sides';
import type { Combatant } from '../fight/simulator/Fighter';
import type { Side, Wound } from '../fight/simulator/simulate';
import { withWounds, woundsAfter } from '../fight/wounds';
import { sideOf } from '../formation/lineUps';

export interface Party {
  wounds: Wound[];
}

/** An enemy unit. `fc` is its power, and `lev` the level that the client shows. */
export interface Foe extends Party {
  unit_id: number;
  fc: number;
  lev: number;
}

/** The wounds of both sides after a fight. */
export interface Scars {
  party: Wound[];
  foe: Wound[];
}

/** The share of its life that a hero has left, from 0 to 1. */
export function lifeOf({ wounds }: Party, heroId: number): number {
  const wound = wounds.find(({ id }) => id === heroId);
  return wound ? wound.hp / wound.hp_max : 1;
}

/** For the hook `heroRemoved`: forgets a hero's wounds, so that no remedy is spent on a hero who is gone. */
export function forget(party: Party, player: Player, heroId: number): void {
  party.wounds = party.wounds.filter(({ rid, id }) => rid !== player.id || id !== heroId);
}

export function restore(wound: Wound, share: number): void {
  wound.hp = Math.min(wound.hp_max, wound.hp + Math.ceil(wound.hp_max * share));
}

/** Gives every living hero back this share of its life. */
export function heal({ wounds }: Party, share: number): void {
  for (const wound of wounds) if (wound.hp > 0) restore(wound, share);
}

export function foeSide(foe: Foe): Side {
  const side = enemyOf(foe);
  return withWounds({ ...side, heroes: side.heroes.map((hero) => ({ ...hero, lev: foe.lev })) }, foe.wounds);
}

export function lifeFields({ attr_list, hp }: Combatant): { hp: number; hp_max: number } {
  const hp_max = attrValue(attr_list, AttrNameConst.Player_hp_max) ?? 0;
  return { hp: hp ?? hp_max, hp_max };
}

export function keepScars(party: Party, foe: Foe, scars: Scars): void {
  party.wounds = scars.party;
  foe.wounds = scars.foe;
}

interface Clash extends Omit<Bout, 'attacker' | 'defender'> {
  members: readonly Member[];
  bonuses: readonly AttrMap[];
  /** Called after a victory. Returns the rewards. */
  won(): readonly Amount[];
  /** Called after a defeat. If this is given, the wounds are passed to it and not saved. */
  lost?(scars: Scars): void;
}

export function fightFoe(player: Player, party: Party, foe: Foe, clash: Clash): void {
  const { members, bonuses, won, lost, ...bout } = clash;
  runFight(player, {
    ...bout,
    attacker: sideOf(player, members, { bonuses, wounds: party.wounds }),
    defender: foeSide(foe),
    settle(result) {
      const scars = {
        party: woundsAfter(party.wounds, result.attacker),
        foe: woundsAfter(foe.wounds, result.defender),
      };
      if (!result.won && lost) lost(scars);
      else keepScars(party, foe, scars);
      return result.won ? won() : [];
    },
  });
}
