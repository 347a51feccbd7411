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
/** From here on a hero is a five-star one. */
export const NAMED_STAR = 5;

/** A hero as it is saved. What it wears and where it stands is saved by the feature concerned, under its `id`. */
export interface Hero {
  id: number;
  base_id: number;
  lev: number;
  stage: number;
  star: number;
  wakeLev: number;
  locked: boolean;
  /** The level up to which its training has become the dragon vein's, and never comes back. */
  veinLev?: number;
}

export type Growth = Partial<Pick<Hero, 'lev' | 'stage' | 'star' | 'wakeLev'>>;

declare module '../core/feature' {
  interface Hooks {
    /** Fill in the feature's fields: what the hero wears, its line-ups, its statuses, a level that it is lent. */
    heroEntry: [entry: OwnHeroEntry];
    /** Push what the feature adds to the attributes of the finished entry, whole numbers and percentages alike. */
    heroAttrs: [entry: Readonly<OwnHeroEntry>, bonuses: AttrMap[]];
    /** The hero is about to go: put what it wears into the bag, list that in `returned`, and forget the hero. */
    heroRemoved: [hero: Hero, returned: Amount[]];
    /** The hero has become another kind, and is about to be pushed: take off what no longer suits it. */
    kindChanged: [hero: Hero];
    /** These heroes have been added or changed, and the client has been told. After a removal there are none. */
    heroesChanged: [heroes: readonly Hero[]];
  }
}

export const roster = defineState('heroes', () => ({ nextId: 1, heroes: [] as Hero[], purchases: 0 }));

/** Every step that a kind has ever been owned at, for the handbook. */
export const collection = defineState('heroes.collection', () => ({
  ids: [] as { base_id: number; star: number }[],
  wake_list: [] as { base_id: number; lev: number }[],
}));

export const kindOf = (baseId: number): HeroBase => heroBases.row(baseId) ?? refuse('武将不存在');

/** By ascending id. */
export function heroesOf(player: Player): readonly Hero[] {
  player.catchUp();
  return roster.of(player).heroes;
}

export const findHero = (player: Player, id: number): Hero | undefined =>
  heroesOf(player).find((hero) => hero.id === id);

export const heroOf = (player: Player, id: number): Hero => findHero(player, id) ?? refuse('武将不存在');

export const capacityOf = (player: Player): number => FIRST_SLOTS + SLOTS_PER_PURCHASE * roster.of(player).purchases;

/** Refuses unless the roster has room for one more. */
export function needRoom(player: Player): void {
  if (heroesOf(player).length >= capacityOf(player)) refuse(ROSTER_FULL.text);
}

/** A hero as the client and the fight see it: with all that it wears, its final attributes and its fighting power. */
export function heroEntry(player: Player, { id, base_id, lev, stage, star, wakeLev, locked }: Hero): OwnHeroEntry {
  const { name, realm, career } = kindOf(base_id);
  const own = { id, base_id, name, realm, career, lev, stage, star, wake_lev: wakeLev, lock_status: Number(locked) };
  const entry = { ...blank(20001), ...own } as OwnHeroEntry;
  player.emit('heroEntry', entry);
  const bonuses: AttrMap[] = [];
  player.emit('heroAttrs', entry, bonuses);
  return assign(entry, fightAttrs({ ...entry, wakeLev: entry.wake_lev }, bonuses));
}

/** Refuses, with the reason, a hero that is locked or in use and so may not be used up. */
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

/** Tells the client of heroes whose entries have changed. Call it before the request's own reply. */
export const pushHeroes = (player: Player, heroes: readonly Hero[]): void => tell(player, heroes, 1);

/** Adds one hero for each kind and tells the client. It does not ask for room: `needRoom` does. */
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

/** Takes heroes away and tells the client. Gives what they wore, which is in the bag again. */
export function removeHeroes(player: Player, heroes: readonly Hero[]): Amount[] {
  const returned: Amount[] = [];
  for (const hero of heroes) player.emit('heroRemoved', hero, returned);
  const state = roster.of(player);
  state.heroes = state.heroes.filter((hero) => !heroes.includes(hero));
  if (heroes.length > 0) player.send(20003, { ids: heroes.map(({ id }) => ({ id })) });
  player.emit('heroesChanged', []);
  return returned;
}
