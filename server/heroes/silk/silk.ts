/*
 * Handles the silk bags that heroes wear: putting them on, moving them, choosing the best ones,
 * and adding their attributes and passives to the hero. `wornSilk` holds what is worn, and the
 * schemes use it together with the checks exported here. `checkSilk` judges a piece that is
 * already in place, whereas `wearBest` picks only fitting pieces beforehand and leaves the star
 * requirement to its callers.
 */
import {
  exclusivesOf,
  isUnique,
  kindAllows,
  oneOfEachKind,
  openSilkPositions,
  silkPower,
  silkRefusal,
} from '#heroes/silk/silkRules';
import { silkInfos } from '#heroes/silk/tables';
import { ItemGroup, Quality } from '#items/PropsConst';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { passives } from '#server/fight/tables';
import { configOf, entriesOf, takePiece } from '#server/items/bag';
import { grant, Notice } from '#server/items/rewards';
import { allWorn, slotRequests } from '../choice/slots';
import { highestSix, kindsOf } from '../equipment/stock';
import { Wardrobe, type Worn } from '../equipment/Wardrobe';
import { type Hero, heroOf, pushHeroes } from '../roster';

export const wornSilk = new Wardrobe('jinnang_list');

export const silkInBag = (player: Player) => entriesOf(player).filter(({ base_id }) => silkInfos.row(base_id));

function needStar(hero: Hero): void {
  const reason = silkRefusal(hero);
  if (reason) refuse(reason);
}

export function needOpen(player: Player, pos: number): void {
  if (!openSilkPositions(player.role.lev).includes(pos)) refuse('该锦囊位尚未解锁');
}

/** Refuses if the hero may not wear this silk bag, which has already been put on. */
export function checkSilk(player: Player, hero: Hero, { base_id, pos }: Worn): void {
  // Counts the checked piece itself, as it is already worn. One is therefore normal, and 2 means a
  // duplicate.
  const alike = (bags: readonly Worn[]) => bags.filter((bag) => bag.base_id === base_id).length;
  needStar(hero);
  needOpen(player, pos);
  if (!kindAllows(hero.base_id, base_id)) refuse(`该武将不能穿戴${configOf(base_id).name}`);
  if (alike(wornSilk.of(player, hero)) > 1) refuse('武将不可同时穿戴同种锦囊');
  // The same count over all heroes of the player, for kinds that the whole army may wear only
  // once.
  if (isUnique(base_id) && alike(allWorn(player, wornSilk)) > 1) refuse(`${configOf(base_id).name}全军只能穿戴一个`);
}

export function stripSilk(player: Player, hero: Hero): void {
  // The test keeps nothing, so every position is emptied.
  wornSilk.keepOnly(player, hero, () => false);
}

/**
 * The extra attributes that a silk bag gives to certain kinds of heroes, or an empty list if this
 * kind is not among them.
 */
const bonusesFor = (heroKind: number, baseId: number) =>
  exclusivesOf(baseId).flatMap(({ hero, attr }) => (hero.includes(heroKind) ? [attr] : []));

/**
 * Lets the hero wear the strongest silk bags, chosen from its own and the spare ones. Returns whether anything changed.
 */
function wearBest(player: Player, hero: Hero): boolean {
  const positions = openSilkPositions(player.role.lev);
  const own = wornSilk.of(player, hero);
  // Unique kinds worn by anyone, this hero included. Spare copies of them are left out, while the
  // hero's own piece still competes through `own`.
  const taken = allWorn(player, wornSilk).flatMap(({ base_id }) => (isUnique(base_id) ? base_id : []));
  const spare = silkInBag(player).filter(
    ({ base_id }) => kindAllows(hero.base_id, base_id) && !taken.includes(base_id),
  );
  // Breaks ties: of two equally strong bags, the one with more bonuses for this kind of hero wins.
  const favour = ({ base_id }: { base_id: number }) => bonusesFor(hero.base_id, base_id).length;
  // The sort is stable: worn bags come first, so an equally good spare does not replace them.
  const ranked = [...own, ...spare].sort((a, b) => silkPower(b) - silkPower(a) || favour(b) - favour(a));
  // Keeps the first and so best of each kind before cutting to the number of open positions.
  // Cutting first could let a duplicate take a place from another kind.
  const best = oneOfEachKind(ranked, ({ base_id }) => base_id).slice(0, positions.length);
  const added = best.filter((bag) => !own.some(({ id }) => id === bag.id));
  // Positions that are empty or hold a bag that was not chosen. With A at 1 and B at 2, three open
  // positions and the best being A, C and D, the free ones are 2 and 3: C goes over B, and D to 3.
  const free = positions.filter((pos) => !own.some((bag) => bag.pos === pos && best.includes(bag)));
  for (const [index, pos] of free.entries()) {
    const bag = added[index];
    // There may be fewer new bags than free positions, and the rest stay as they are.
    if (bag) wornSilk.put(player, hero, pos, takePiece(player, bag.id));
  }
  return added.length > 0;
}

const slots = slotRequests(wornSilk, checkSilk);

export const silkBags = defineFeature({
  name: 'silkBags',

  requests: {
    20030: (player, request) => player.send(20030, slots.wear(player, request)),
    20031: (player, request) => player.send(20031, slots.takeOff(player, request)),
    20032: (player, request) => player.send(20032, slots.move(player, request)),
    20033: (player, request) => player.send(20033, slots.wornByOthers(player, request)),

    12908(player, { hero_id }) {
      const hero = heroOf(player, hero_id);
      if (wornSilk.of(player, hero).length === 0) refuse('该武将没有穿戴锦囊');
      stripSilk(player, hero);
      pushHeroes(player, [hero]);
      player.send(12908, DONE);
    },

    12911(player, { hero_id }) {
      const hero = heroOf(player, hero_id);
      // `wearBest` does not check this itself, so it has to happen here.
      needStar(hero);
      if (!wearBest(player, hero)) refuse('背包中没有更好的锦囊');
      pushHeroes(player, [hero]);
      player.send(12911, DONE);
    },
  },

  on: {
    ...wornSilk.hooks,

    heroAttrs(_player, hero, bonuses) {
      // Each bag gives its own attributes to any hero, and the extra ones only to the kinds it
      // names.
      for (const { base_id } of hero.jinnang_list)
        bonuses.push(silkInfos.row(base_id)?.attr ?? {}, ...bonusesFor(hero.base_id, base_id));
    },

    heroPassives(_player, { jinnang_list }, brought) {
      brought.push(...jinnang_list.flatMap(({ base_id }) => passives.row(base_id) ?? []));
    },

    // The hero already has its new `base_id` here, so the bags are judged by the new kind.
    kindChanged: (player, hero) => wornSilk.keepOnly(player, hero, (baseId) => kindAllows(hero.base_id, baseId)),

    veteran(player) {
      // Grants every kind of silk bag in a number that depends on its quality. 0 leaves a kind
      // out.
      const give = (countOf: (color: number) => number) =>
        grant(
          player,
          kindsOf(ItemGroup.silkBag).map(({ base_id, color }) => ({ base_id, num: countOf(color) })),
          Notice.silent,
        );
      // Grant the best silk bags only after `wearBest`, so that they are left for the player to put on.
      give((color) => (color < Quality.red ? 4 : 0));
      // Leaves out heroes who may not wear silk bags, since `wearBest` would dress them all the
      // same.
      const team = highestSix(player).filter((hero) => !silkRefusal(hero));
      for (const hero of team) wearBest(player, hero);
      pushHeroes(player, team);
      // Kinds below red come to 4 + 2 = 6 each, counting those that the team has put on.
      give((color) => (color < Quality.golden ? 2 : 1));
    },
  },
});
