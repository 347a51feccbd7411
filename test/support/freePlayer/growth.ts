import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { canLevelUp } from '#heroes/growth/levels';
import { fits, type MaterialNode, nextStarCost, wakeCost } from '#heroes/growth/materials';
import { gLock } from '#heroes/roster/rosterRules';
import { compoundOf } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { saved } from '#server/formation/lineUps';
import { type Hero, heroesOf, kindOf } from '#server/heroes/roster';
import { vein } from '#server/heroes/vein/veinState';
import { configOf, type Entry, entriesOf } from '#server/items/bag';
import type { FreePlayer } from '../FreePlayer';
import { equip, unseat } from './arsenal';

const TEAM = 6;
const TANK = 3;
/** The most heroes that one sacrifice takes. */
const BATCH = 8;
/** Soldiers have one or two stars, and are only good for a sacrifice. */
const SOLDIER_STAR = 2;

export interface OwnHero extends Hero {
  realm: number;
  career: number;
  /** The number of stars with which the hero started. */
  birth: number;
  /** Whether the hero stands in a slot of the dragon vein. */
  isSeated: boolean;
  /** Whether a lock or a line-up keeps the hero from being used up. */
  isBusy: boolean;
}

export const heroesOfBot = (bot: FreePlayer): OwnHero[] =>
  bot.player.act((self) => {
    const seated = new Set(vein.of(self).slots.map(({ hero_id }) => hero_id));
    const lines = Object.entries(saved.of(self).places);
    return heroesOf(self).map((hero) => {
      const { realm, career, star: birth } = kindOf(hero.base_id);
      const isSeated = seated.has(hero.id);
      const field_list = lines
        .filter(([, places]) => places.some(({ id }) => id === hero.id))
        .map(([type]) => Number(type));
      const isBusy = gLock({ field_list, isDgn: isSeated, lock_status: Number(hero.locked) });
      return { ...hero, realm, career, birth, isSeated, isBusy };
    });
  });

export const bagOf = (bot: FreePlayer): Entry[] => bot.player.act((self) => [...entriesOf(self)]);

/**
 * The heroes with the most stars, but no two with the same `base_id`. Among equals, those that started with more stars
 * come first, then those with a higher level.
 */
export function bestHeroes(heroes: readonly OwnHero[], count = TEAM): OwnHero[] {
  const ranked = heroes.toSorted((a, b) => b.star - a.star || b.birth - a.birth || b.lev - a.lev || a.id - b.id);
  return ranked.filter((hero) => hero === ranked.find(({ base_id }) => base_id === hero.base_id)).slice(0, count);
}

/** The heroes' positions in the line-up. Tanks take the front. */
export const placesFor = (heroes: readonly OwnHero[]) =>
  heroes
    .toSorted((a, b) => Number(b.career === TANK) - Number(a.career === TANK))
    .map(({ id }, index) => ({ pos: index + 1, id }));

function composeHeroes(bot: FreePlayer): void {
  for (const { base_id, quantity } of bagOf(bot)) {
    const compound = configOf(base_id).group === ItemGroup.heroFragment && compoundOf(base_id);
    if (compound && quantity >= compound.num) bot.ask(17051, { id: base_id, num: Math.floor(quantity / compound.num) });
  }
}

/** Sacrifices the soldiers, and further heroes when the roster is nearly full. */
function sacrifice(bot: FreePlayer): void {
  const heroes = heroesOfBot(bot);
  const kept = new Set(bestHeroes(heroes, 12).map(({ id }) => id));
  const spare = heroes.filter(({ id, isBusy }) => !kept.has(id) && !isBusy).sort((a, b) => a.star - b.star);
  const crowd = Math.max(spare.filter(({ star }) => star <= SOLDIER_STAR).length, heroes.length - 110);
  for (let from = 0; from + BATCH <= crowd; from += BATCH) {
    if (!bot.ask(20012, { ids: spare.slice(from, from + BATCH).map(({ id }) => ({ id })) })) break;
  }
}

/**
 * Chooses the heroes or hero cards for each material slot. Cards are used last, and copies of the team's heroes only
 * where the slot asks for that hero.
 */
function materialFor(bot: FreePlayer, hero: OwnHero, nodes: readonly MaterialNode[], heroes: readonly OwnHero[]) {
  const team = bestHeroes(heroes);
  const used = new Set([hero.id, ...team.map(({ id }) => id)]);
  const teamKinds = new Set(team.map(({ base_id }) => base_id));
  const cards = bagOf(bot).filter(({ base_id }) => configOf(base_id).group === ItemGroup.starUp);
  const lists = nodes.map((node) => {
    const ids = heroes
      .filter((other) => !used.has(other.id) && !other.isBusy && fits(node, other))
      .filter(({ base_id }) => node.base_id > 0 || !teamKinds.has(base_id))
      .sort((a, b) => a.birth - b.birth || a.lev - b.lev)
      .slice(0, node.num)
      .map(({ id }) => ({ id }));
    for (const { id } of ids) used.add(id);
    const item_ids: { id: number }[] = [];
    for (const card of cards) {
      const { star, realm } = configOf(card.base_id);
      while (ids.length + item_ids.length < node.num && card.quantity > 0) {
        if (!fits(node, { base_id: 0, star, realm: realm || node.realm })) break;
        card.quantity--;
        item_ids.push({ id: card.id });
      }
    }
    return { ids, item_ids };
  });
  const isFull = lists.every(({ ids, item_ids }, index) => ids.length + item_ids.length === nodes[index]?.num);
  return isFull ? lists : undefined;
}

/**
 * Raises the stars of the heroes, the best first. If the material for that is missing, raises lesser heroes, which can
 * then serve as material.
 */
function starUp(bot: FreePlayer): void {
  for (let rose = true; rose; ) {
    const heroes = heroesOfBot(bot);
    const { lev } = bot.role;
    const ranked = heroes.toSorted((a, b) => b.star - a.star || b.birth - a.birth || b.lev - a.lev || a.id - b.id);
    rose = ranked.some((hero) => {
      const waking = wakeCost(hero, lev);
      const cost = waking ?? nextStarCost(hero, lev);
      const isPaid = cost?.items.every(({ base_id, quantity }) => bot.owns(base_id) >= quantity);
      const loss_list = cost && isPaid && materialFor(bot, hero, cost.nodes, heroes);
      return loss_list ? bot.ask(waking ? 20015 : 20006, { id: hero.id, loss_list }) : false;
    });
  }
}

function field(bot: FreePlayer, team: readonly OwnHero[]): void {
  const list = placesFor(team);
  const now = bot.look(14012, { type: embattleType.base, sign: 0 }).pos_list;
  const same = list.length === now.length && list.every(({ id }) => now.some((place) => place.id === id));
  if (!same) bot.ask(14010, { type: embattleType.base, sign: embattleSecType.none, list });
}

/** Resets the heroes who have left the team, which gives their training material back. */
function retrain(bot: FreePlayer, team: readonly OwnHero[]): void {
  const kept = new Set(team.map(({ id }) => id));
  for (const { id, lev, veinLev, isSeated } of heroesOfBot(bot))
    if (lev > 1 && !veinLev && !isSeated && !kept.has(id)) bot.ask(20016, { id });
}

/** Trains the team's lowest hero again and again, until the material runs out. */
function train(bot: FreePlayer, team: readonly OwnHero[]): void {
  const growing = new Map(team.flatMap((hero) => (hero.isSeated ? [] : [[hero.id, hero]])));
  while (growing.size > 0) {
    const [lowest] = [...growing.values()].sort((a, b) => a.lev - b.lev);
    if (!lowest) return;
    const { id } = lowest;
    if (canLevelUp({ ...lowest, isDgn: false }, bot.role)) {
      const { res, lev } = bot.look(20004, { id });
      if (res === 1) lowest.lev = lev;
      else growing.delete(id);
    } else if (bot.ask(20005, { id })) lowest.stage++;
    else growing.delete(id);
  }
}

/** Composes, fuses, trains and equips the six best heroes with everything the player has. */
export function grow(bot: FreePlayer): void {
  composeHeroes(bot);
  sacrifice(bot);
  starUp(bot);
  const team = bestHeroes(heroesOfBot(bot));
  unseat(bot, team);
  field(bot, team);
  retrain(bot, team);
  train(bot, team);
  equip(bot, team);
}
