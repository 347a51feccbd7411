import {
  campRealm,
  EMBATTLE_MAX_COUNT,
  EMPTY_TIP,
  embattleType,
  FULL_TIP,
  type Place,
  SAME_KIND_TIP,
  TeamTypes,
} from '#formation/EmbattleConst';
import { getMatrixHaloType } from '#formation/halo';
import { halos } from '#formation/tables';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { defineState, type Player, refuse, wholeNumber } from '../core';
import { type Member, playerSide } from '../fight/sides';
import type { Side, Wound } from '../fight/simulator/simulate';
import { withWounds } from '../fight/wounds';
import { findHero, heroEntry, heroesOf, heroOf, kindOf, pushHeroes } from '../heroes/roster';

const TANK = 3;

declare module '../core/feature' {
  interface Hooks {
    /** A line-up or team has been saved. */
    lineUpSaved: [type: number];
  }
}

export const saved = defineState('lineUps', () => ({
  /**
   * By the type of the formation or team: the heroes on its positions. Negative ids are hero cards, which only the
   * limited-time league uses.
   */
  places: {} as Record<number, Place[]>,
  /** By card id: the hero that the card copies. */
  cards: {} as Record<number, number>,
}));

export function placesOf(player: Player, type: number): readonly Place[] {
  player.catchUp();
  return saved.of(player).places[type] ?? [];
}

export const isCard = (id: number) => id < 0;

/** The player's heroes, sorted by power. Of several with the same `base_id`, only the strongest. */
const strongestKinds = (player: Player) =>
  heroesOf(player)
    .map((hero) => ({ hero, ...heroEntry(player, hero) }))
    .sort((a, b) => b.fc - a.fc)
    .filter((entry, index, all) => all.findIndex(({ base_id }) => base_id === entry.base_id) === index);

/**
 * One of the three arena teams, made of the strongest heroes, if the player has not set any of them yet. So the first
 * challenge needs no preparation. The teams are not saved, as that would tie the heroes up.
 */
function dealtPlaces(player: Player, type: number): readonly Place[] {
  const teams: readonly number[] =
    [TeamTypes.arenaAttack, TeamTypes.arenaDefence].find((types: readonly number[]) => types.includes(type)) ?? [];
  if (teams.length === 0 || teams.some((team) => placesOf(player, team).length > 0)) return [];
  const best = strongestKinds(player);
  const size = Math.min(EMBATTLE_MAX_COUNT, Math.max(1, Math.floor(best.length / teams.length)));
  const first = teams.indexOf(type) * size;
  return best.slice(first, first + size).map(({ id }, index) => ({ pos: index + 1, id }));
}

/**
 * The saved formation of a mode. If there is none, this is the main line-up without the heroes that the mode does not
 * allow. Modes with several teams never use the main line-up.
 */
export function startingPlaces(player: Player, type: number): readonly Place[] {
  player.catchUp();
  const isTeam = Object.values<readonly number[]>(TeamTypes).some((types) => types.includes(type));
  const places = placesOf(player, type);
  if (isTeam) return places.length > 0 ? places : dealtPlaces(player, type);
  if (type in saved.of(player).places) return places;
  const camp = campRealm(type);
  return placesOf(player, embattleType.base).filter(
    ({ id }) => !camp || kindOf(heroOf(player, id).base_id).realm === camp,
  );
}

/** The heroes saved for a type of formation, by position. */
export function membersOf(player: Player, type: number): Member[] {
  return standing(player, placesOf(player, type));
}

/** The heroes in these places. Skips heroes that no longer exist. */
export function standing(player: Player, places: readonly Place[]): Member[] {
  return places.flatMap(({ pos, id }) => {
    const hero = findHero(player, isCard(id) ? (saved.of(player).cards[id] ?? 0) : id);
    return hero ? [{ pos, hero }] : [];
  });
}

/** The strongest heroes, with the tanks in front. No two of them have the same `base_id`. */
export function bestMembers(player: Player): Member[] {
  const best = strongestKinds(player)
    .slice(0, EMBATTLE_MAX_COUNT)
    .sort((a, b) => Number(b.career === TANK) - Number(a.career === TANK));
  return best.map(({ hero }, index) => ({ pos: index + 1, hero }));
}

export const powerOf = (player: Player, members: readonly Member[]): number =>
  members.reduce((sum, { hero }) => sum + heroEntry(player, hero).fc, 0);

/** The heroes that fight in a mode, and their halo. */
export function lineUpOf(player: Player, type: number = embattleType.base) {
  const members = standing(player, startingPlaces(player, type));
  return { members, halo: getMatrixHaloType(members.map(({ hero }) => hero.base_id)) };
}

export interface SideOptions {
  /** Heroes borrowed from other players, each with its `owner`. A borrowed hero replaces the hero in its position. */
  lent?: readonly Member[];
  /** Bonuses that the mode gives to every hero, from buffs and relics, for instance. */
  bonuses?: readonly AttrMap[];
  wounds?: readonly Wound[];
}

/** A side for `runFight`, made of these heroes and their halo. */
export function sideOf(player: Player, own: readonly Member[], options: SideOptions = {}): Side {
  const { lent = [], bonuses = [], wounds = [] } = options;
  const members = [...own.filter(({ pos }) => !lent.some((guest) => guest.pos === pos)), ...lent];
  if (members.length === 0) refuse(EMPTY_TIP);
  const halo = getMatrixHaloType(members.map(({ hero }) => hero.base_id));
  return withWounds(playerSide(player, members, halo, [halos.row(halo)?.attr ?? {}, ...bonuses]), wounds);
}

/** A side for `runFight`, made of the line-up for a mode. */
export const lineUpSide = (player: Player, type: number = embattleType.base, options?: SideOptions): Side =>
  sideOf(player, lineUpOf(player, type).members, options);

/**
 * Refuses the teams if one is not a valid formation, or if two heroes have the same `base_id`, even in different teams.
 * Hero cards may repeat a `base_id`.
 */
export function checkTeams(player: Player, teams: readonly (readonly Place[])[]): void {
  for (const places of teams) {
    if (places.length > EMBATTLE_MAX_COUNT) refuse(FULL_TIP);
    if (repeats(places.map(({ pos }) => wholeNumber(pos, 1, EMBATTLE_MAX_COUNT)))) refuse('一个位置只能上阵一个武将');
  }
  if (repeats(teams.flat().map(({ id }) => (isCard(id) ? id : heroOf(player, id).base_id)))) refuse(SAME_KIND_TIP);
}

const repeats = (values: readonly number[]) => new Set(values).size < values.length;

/** Saves a formation that has already been checked. Sends the client the heroes that have joined or left it. */
export function setLineUp(player: Player, type: number, places: readonly Place[]): void {
  const heroesNow = () => membersOf(player, type).map(({ hero }) => hero);
  const before = heroesNow();
  saved.of(player).places[type] = places.map(({ pos, id }) => ({ pos, id })).sort((a, b) => a.pos - b.pos);
  const after = heroesNow();
  const moved = [...before, ...after].filter((hero) => before.includes(hero) !== after.includes(hero));
  pushHeroes(player, [...new Set(moved)]);
  player.emit('lineUpSaved', type);
}
