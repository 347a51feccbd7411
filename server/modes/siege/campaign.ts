// The map: who holds what, and where the teams stand.

import { TeamTypes } from '#formation/EmbattleConst';
import { CityType, Phase, REALMS } from '#modes/siege/SiegeConst';
import { teamCountAt } from '#modes/siege/siegeRules';
import { type CityRow, cities } from '#modes/siege/tables';
import { defineState, defineWorldState, type Player, type Profile, refuse, type World } from '#server/core';
import { enlisted, ordersOf, realmOf, soldiers, teamsOf } from './realms';
import { roundAt, statusOf } from './schedule';

/** How gladly a simulated player goes to a city. A mark multiplies it, and so does a city of about its strength. */
const Appeal = { attack: 3, defend: 2, marked: 3, fitting: 8 };

/** By city, where it differs from the season's start. */
export const map = defineWorldState('siege.map', () => ({
  season: 0,
  holders: {} as Record<number, number>,
  restsUntil: {} as Record<number, number>,
}));

/** By team type: the city that the team was last sent to. */
export const marches = defineState('siege.marches', () => ({ cities: {} as Record<number, number> }));

export const cityOf = (id: number): CityRow => cities.row(id) ?? refuse('没有这座城池');

export const holderOf = (world: World, city: CityRow): number => map.of(world).holders[city.id] ?? city.first_realm;

export const restOf = (world: World, city: CityRow): number => map.of(world).restsUntil[city.id] ?? 0;

export const citiesOf = (world: World, realm: number): CityRow[] =>
  cities.rows().filter((city) => holderOf(world, city) === realm);

/** A realm attacks along the roads from its own cities. The capital is open to all. */
export function canAttack(world: World, realm: number, city: CityRow): boolean {
  if (city.city_type === CityType.home || holderOf(world, city) === realm) return false;
  if (city.city_type === CityType.capital) return true;
  return restOf(world, city) <= world.now && city.roads.some((id) => holderOf(world, cityOf(id)) === realm);
}

export const canEnter = (world: World, realm: number, city: CityRow): boolean =>
  holderOf(world, city) === realm || canAttack(world, realm, city);

export const isThreatened = (world: World, city: CityRow): boolean =>
  REALMS.some((realm) => canAttack(world, realm, city));

/** A team stays where it was sent for as long as its realm may go there. Else it is at home. */
export function cityOfTeam(player: Player, type: number): number {
  const realm = realmOf(player);
  const city = cities.row(marches.of(player).cities[type] ?? 0);
  return city && canEnter(player.world, realm, city) ? city.id : realm;
}

export interface Posting {
  profile: Profile;
  realm: number;
  /** The line-up that fights. */
  type: number;
  city: number;
}

/** How gladly a realm's teams go to a city that is not marked; 0 where nothing is to be fought for. */
function appealOf(world: World, realm: number, city: CityRow): number {
  const isDefended = holderOf(world, city) === realm && isThreatened(world, city);
  return canAttack(world, realm, city) ? Appeal.attack : Number(isDefended) * Appeal.defend;
}

/** Whether a mark would send anybody to the city. The battle's teams are on their way, and its marks end with it. */
export function isWorthMarking(world: World, realm: number, city: CityRow): boolean {
  const status = statusOf(world);
  return (status === Phase.deploy || status === Phase.truce) && appealOf(world, realm, city) > 0;
}

/** The `city_type` of the cities next to the home bases. */
const OUTERMOST = 4;

/** The weak and the second teams fight for the outer cities, where a newcomer finds its equals. */
const fittingType = (strength: number, team: number): number =>
  Math.min(OUTERMOST, CityType.capital + Math.floor(4 * (1 - strength)) + team);

/** Where everybody stands for a day's battle. */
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

/** The teams of the player's realm. */
export function comradesOf(player: Player): Posting[] {
  const realm = realmOf(player);
  return postings(player.world).filter((posting) => posting.realm === realm);
}
