import { assign } from '#engine/assign';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { fightAttrs } from '#heroes/growth/attributes';
import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import { lockReason, ROSTER_FULL, SLOTS_PER_PURCHASE } from '#heroes/roster/rosterRules';
import { type HeroBase, heroBases } from '#heroes/roster/tables';
import type { Amount } from '#items/tables';
import { did } from '#server/tasks/deeds';
import { defineState, type Player, refuse } from '../core';
import { blank } from '../core/messages';

const FIRST_SLOTS = 150;
/** Heroes with this many stars or more count as five-star heroes. */
export const NAMED_STAR = 5;

/** A hero as it is saved. Features save separately, under its `id`, what it wears and which line-ups it is in. */
export interface Hero {
  id: number;
  base_id: number;
  lev: number;
  stage: number;
  star: number;
  wakeLev: number;
  locked: boolean;
  /**
   * For a hero that has activated the dragon vein: the levels up to this one belong to the vein, so their cost is never
   * refunded.
   */
  veinLev?: number;
}

export type Growth = Partial<Pick<Hero, 'lev' | 'stage' | 'star' | 'wakeLev'>>;

declare module '../core/feature' {
  interface Hooks {
    /**
     * Fill in the feature's fields of a hero's entry: what the hero wears, its line-ups, its statuses or a level lent
     * to it.
     */
    heroEntry: [entry: OwnHeroEntry];
    /**
     * Add the attributes that the hero gets from the feature. `entry` is complete by now. Fixed amounts and percentages
     * may be mixed.
     */
    heroAttrs: [entry: Readonly<OwnHeroEntry>, bonuses: AttrMap[]];
    /**
     * The hero is about to be removed: put what it wears into the bag, add that to `returned`, and delete the feature's
     * state for the hero.
     */
    heroRemoved: [hero: Hero, returned: Amount[]];
    /**
     * The hero has been turned into another one, with a new `base_id`: take off what no longer suits it. The client is
     * told afterwards.
     */
    kindChanged: [hero: Hero];
    /** These heroes were added or changed, and the client was told. The list is empty if heroes were removed. */
    heroesChanged: [heroes: readonly Hero[]];
  }
}

export const roster = defineState('heroes', () => ({ nextId: 1, heroes: [] as Hero[], purchases: 0 }));

/**
 * For the handbook, by the heroes' `base_id`: every star (`ids`) and awakening (`wake_list`) that the player has ever
 * reached with such a hero.
 */
export const collection = defineState('heroes.collection', () => ({
  ids: [] as { base_id: number; star: number }[],
  wake_list: [] as { base_id: number; lev: number }[],
}));

export const kindOf = (baseId: number): HeroBase => heroBases.row(baseId) ?? refuse('武将不存在');

/** The player's heroes, by ascending id. */
export function heroesOf(player: Player): readonly Hero[] {
  player.catchUp();
  return roster.of(player).heroes;
}

export const findHero = (player: Player, id: number): Hero | undefined =>
  heroesOf(player).find((hero) => hero.id === id);

export const heroOf = (player: Player, id: number): Hero => findHero(player, id) ?? refuse('武将不存在');

export const capacityOf = (player: Player): number => FIRST_SLOTS + SLOTS_PER_PURCHASE * roster.of(player).purchases;

/** Refuses if the roster is full. */
export function needRoom(player: Player): void {
  if (heroesOf(player).length >= capacityOf(player)) refuse(ROSTER_FULL.text);
}

/** A hero as the client and the fights see it: with everything that it wears, its final attributes and its power. */
export function heroEntry(player: Player, { id, base_id, lev, stage, star, wakeLev, locked }: Hero): OwnHeroEntry {
  const { name, realm, career } = kindOf(base_id);
  const own = { id, base_id, name, realm, career, lev, stage, star, wake_lev: wakeLev, lock_status: Number(locked) };
  const entry = { ...blank(20001), ...own } as OwnHeroEntry;
  player.emit('heroEntry', entry);
  const bonuses: AttrMap[] = [];
  player.emit('heroAttrs', entry, bonuses);
  return assign(entry, fightAttrs({ ...entry, wakeLev: entry.wake_lev }, bonuses));
}

/** Refuses to use up a hero that is locked or in use, and says why. */
export function needFree(player: Player, hero: Hero): void {
  const entry = heroEntry(player, hero);
  const field_list = entry.field_list.map(({ type }) => type);
  const reason = lockReason({ ...entry, field_list, isDgn: entry.dragon_vein_status === 1 });
  if (reason) refuse(reason);
}

function collect(player: Player, heroes: readonly Hero[]): void {
  const book = collection.of(player);
  const size = () => book.ids.length + book.wake_list.length;
  const before = size();
  for (const { base_id, star, wakeLev: lev } of heroes) {
    if (!book.ids.some((held) => held.base_id === base_id && held.star === star)) book.ids.push({ base_id, star });
    if (lev > 0 && !book.wake_list.some((held) => held.base_id === base_id)) book.wake_list.push({ base_id, lev });
  }
  if (size() > before) player.send(20013, book);
}

function tell(player: Player, heroes: readonly Hero[], flag: number): void {
  if (heroes.length === 0) return;
  player.send(20002, { flag, list: heroes.map((hero) => heroEntry(player, hero)) });
  collect(player, heroes);
  player.emit('heroesChanged', heroes);
}

/** Sends changed heroes to the client. Call this before you send the request's own reply. */
export const pushHeroes = (player: Player, heroes: readonly Hero[]): void => tell(player, heroes, 1);

/**
 * Adds one hero for each base id and tells the client. Does not check for room: call `needRoom` first if the roster may
 * be full.
 */
export function addHeroes(player: Player, baseIds: readonly number[], growth: Growth = {}): Hero[] {
  const state = roster.of(player);
  const added = baseIds.map(kindOf).map(({ base_id, stage, star }) => ({
    id: state.nextId++,
    base_id,
    lev: 1,
    stage,
    star,
    wakeLev: 0,
    locked: false,
    ...growth,
  }));
  state.heroes.push(...added);
  tell(player, added, 0);
  did(player, 'fiveStarHero', added.filter(({ star }) => star >= NAMED_STAR).length);
  return added;
}

/** Removes heroes and tells the client. Returns what they wore, which is back in the bag. */
export function removeHeroes(player: Player, heroes: readonly Hero[]): Amount[] {
  const returned: Amount[] = [];
  for (const hero of heroes) player.emit('heroRemoved', hero, returned);
  const state = roster.of(player);
  state.heroes = state.heroes.filter((hero) => !heroes.includes(hero));
  if (heroes.length > 0) player.send(20003, { ids: heroes.map(({ id }) => ({ id })) });
  player.emit('heroesChanged', []);
  return returned;
}
