import { ARENA_ROUNDS, type ERoundFightType } from '#fight/FightConst';
import type { Player } from '#server/core';
import { holdFight } from '#server/fight/runFight';
import { bestSide, type Member } from '#server/fight/sides';
import { lineUpOf, powerOf, sideOf } from '#server/formation/lineUps';
import { heroEntry } from '#server/heroes/roster';

/** The fields of a line-up that the client shows. */
export function teamOf(player: Player, members: readonly Member[]) {
  const hero_list = members.map(({ pos, hero }) => {
    const { id, base_id, lev, star, skin_id, wake_lev, dragon_vein_status } = heroEntry(player, hero);
    return { id, base_id, lev, star, skin_id, wake_lev, dragon_vein_status, pos };
  });
  return { fc: powerOf(player, members), hero_list, pos_list: hero_list.map(({ pos, id }) => ({ pos, id })) };
}

export type Team = ReturnType<typeof teamOf>;

/**
 * A side with these heroes. Without any, the main line-up fights instead, so that nobody can avoid attacks by leaving a
 * line-up empty.
 */
export function squadWith(player: Player, own: readonly Member[]) {
  const members = own.length > 0 ? own : lineUpOf(player).members;
  return { side: members.length > 0 ? sideOf(player, members) : bestSide(player), team: teamOf(player, members) };
}

/** A side with the saved line-up of this type. */
export const squadOf = (player: Player, type: number) => squadWith(player, lineUpOf(player, type).members);

/**
 * Fights once, with the line-ups of these types. The fight is kept among the attacker's latest records or, if the
 * attacker is simulated, among the defender's.
 */
export function clash(
  type: ERoundFightType,
  [attacker, attack]: [Player, number],
  [defender, defence]: [Player, number],
) {
  const own = squadOf(attacker, attack);
  const theirs = squadOf(defender, defence);
  const { won, recordId } = holdFight(attacker.world, {
    type,
    attacker: own.side,
    defender: theirs.side,
    maxRounds: ARENA_ROUNDS,
    keeper: attacker.simulated ? defender : attacker,
  });
  return { won, id: recordId, teams: [own.team, theirs.team] };
}
