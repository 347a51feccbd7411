// The map of the siege: which realm holds each city, and where the teams are.

import { TeamTypes } from '#formation/EmbattleConst';
import { CityType, Phase, REALMS } from '#modes/siege/SiegeConst';
import { teamCountAt } from '#modes/siege/siegeRules';
import { type CityRow, cities } from '#modes/siege/tables';
import { defineState, defineWorldState, type Player, type Profile, refuse, type World } from '#server/core';
import { enlisted, ordersOf, realmOf, soldiers, teamsOf } from './realms';
import { roundAt, statusOf } from './schedule';

/**
 * The weights by which simulated players choose a city. `marked` and `fitting` are factors: for cities that the leader
 * has marked, and for those that suit the player's strength.
 */
const Appeal = { attack: 3, defend: 2, marked: 3, fitting: 8 };

/**
 * By city id: the realm that holds the city, and the time until which it can't be attacked. A city is missing here
 * while nothing has changed since the start of the season.
 */
export const map = defineWorldState('siege.map', () => ({
  season: 0,
  holders: {} as Record<number, number>,
  restsUntil: {} as Record<number, number>,
}));

/** By team type: the city to which the player last sent the team. */
export const marches = defineState('siege.marches', () => ({ cities: {} as Record<number, number> }));

export const cityOf = (id: number): CityRow => cities.row(id) ?? refuse('没有这座城池');

export const holderOf = (world: World, city: CityRow): number => map.of(world).holders[city.id] ?? city.first_realm;

export const restOf = (world: World, city: CityRow): number => map.of(world).restsUntil[city.id] ?? 0;

export const citiesOf = (world: World, realm: number): CityRow[] =>
  cities.rows().filter((city) => holderOf(world, city) === realm);

/** Whether a realm can attack a city. The realm must hold a neighbouring city, except to attack the capital. */
export function canAttack(world: World, realm: number, city: CityRow): boolean {
  if (city.city_type === CityType.home || holderOf(world, city) === realm) return false;
  if (city.city_type === CityType.capital) return true;
  return restOf(world, city) <= world.now && city.roads.some((id) => holderOf(world, cityOf(id)) === realm);
}

export const canEnter = (world: World, realm: number, city: CityRow): boolean =>
  holderOf(world, city) === realm || canAttack(world, realm, city);

export const isThreatened = (world: World, city: CityRow): boolean =>
  REALMS.some((realm) => canAttack(world, realm, city));

/**
 * The city where a team is now: the one to which the player sent it or, if its realm may no longer go there, its home
 * base.
 */
export function cityOfTeam(player: Player, type: number): number {
  const realm = realmOf(player);
  const city = cities.row(marches.of(player).cities[type] ?? 0);
  return city && canEnter(player.world, realm, city) ? city.id : realm;
}

export interface Posting {
  profile: Profile;
  realm: number;
  /** The type of the line-up that fights. */
  type: number;
  city: number;
}

/**
 * How strongly a city attracts the simulated players of a realm if their leader has not marked it. 0 if there is
 * nothing to fight for.
 */
function appealOf(world: World, realm: number, city: CityRow): number {
  const isDefended = holderOf(world, city) === realm && isThreatened(world, city);
  return canAttack(world, realm, city) ? Appeal.attack : Number(isDefended) * Appeal.defend;
}

/**
 * Whether marking the city would bring any teams there. During a battle it would not: the teams are already on their
 * way, and the end of the battle removes all marks.
 */
export function isWorthMarking(world: World, realm: number, city: CityRow): boolean {
  const status = statusOf(world);
  return (status === Phase.deploy || status === Phase.truce) && appealOf(world, realm, city) > 0;
}

/** The `city_type` of the cities that are next to the home bases. */
const OUTERMOST = 4;

/**
 * The type of city that suits a team. `strength` runs from 0 to 1. Weak players' teams and second teams fight for the
 * outer cities, where newcomers meet their equals.
 */
const fittingType = (strength: number, team: number): number =>
  Math.min(OUTERMOST, CityType.capital + Math.floor(4 * (1 - strength)) + team);

/** Where every team is in the battle of a round. */
export function postings(world: World, round = roundAt(world)): Posting[] {
  const dice = world.diceFor(`siege postings ${round.number}`);
  const choices = REALMS.map((realm) => {
    const { marks } = ordersOf(world, realm);
    const favour = ({ id }: CityRow) => (marks.includes(id) ? Appeal.marked : 1);
    return cities.rows().map((city) => ({ city, appeal: appealOf(world, realm, city) * favour(city) }));
  });
  const army = soldiers(world);
  const simulated = army.flatMap((soldier, place) =>
    TeamTypes.siege.slice(0, teamCountAt(soldier.profile.lev)).map((type, team) => {
      const wanted = fittingType(place / army.length, team);
      const { city } = dice.weighted(
        choices[soldier.realm - 1] ?? [],
        (choice) => choice.appeal * (choice.city.city_type === wanted ? Appeal.fitting : 1),
      );
      return { ...soldier, type, city: city.id };
    }),
  );
  const real = enlisted(world).flatMap((player) =>
    teamsOf(player).map((type) => ({
      profile: player.role,
      realm: realmOf(player),
      type,
      city: cityOfTeam(player, type),
    })),
  );
  return [...simulated, ...real];
}

/** All teams of the player's realm. */
export function comradesOf(player: Player): Posting[] {
  const realm = realmOf(player);
  return postings(player.world).filter((posting) => posting.realm === realm);
}
