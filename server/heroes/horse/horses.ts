/*
 * Lets heroes wear, swap and train horses, and turns horses or their fragments back into
 * materials. The worn horses are held by one `Wardrobe`, which the slot requests, the training and
 * the hooks all use. A horse's level, star and stage are kept as extra attributes on its piece,
 * and `horseOf` reads them back for the growth rules. The attribute and passive hooks then turn
 * the worn horses into bonuses for the hero who rides them.
 */
import { IEquipAttrType } from '#framework/ComCt';
import { attrMap } from '#heroes/equipment/pieces';
import {
  gHrsAttr,
  gHrsChipRb,
  gHrsOpAwrds,
  gHrsTlCfg,
  type Horse,
  horseOf,
  levelStep,
  type Step,
  starStep,
} from '#heroes/horse/growth';
import { gHrsOpenT, isSlotOpen, mayRide, whyUnsuitable } from '#heroes/horse/riding';
import { skillKey } from '#heroes/horse/tables';
import { EReborn } from '#heroes/roster/HeroConst';
import { ItemGroup } from '#items/PropsConst';
import type { RequestRecord } from '#net/protocol';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { passives } from '#server/fight/tables';
import { configOf, entryOf, setExattr, takeFromEntry } from '#server/items/bag';
import { giveBack, grant, Notice, pay } from '#server/items/rewards';
import { slotRequests } from '../choice/slots';
import { highestSix, kindsOf, makePiece, takeToResolve } from '../equipment/stock';
import { Wardrobe } from '../equipment/Wardrobe';
import { type Hero, heroesOf, heroOf, pushHeroes } from '../roster';

const VETERAN = { level: 10, fragments: 200, grass: 500_000, souls: 5000 };

const ridden = new Wardrobe('horse_list');

const riderOf = (player: Player, hero: Hero) => ({ base_id: hero.base_id, horse_list: ridden.of(player, hero) });

/**
 * Gives the reason as text, or undefined if the horse may be worn. It does not refuse by itself,
 * so the veteran set-up can use it to try one kind after another.
 */
function whyNot(player: Player, hero: Hero, baseId: number, pos: number): string | undefined {
  if (!isSlotOpen(gHrsOpenT(player.role.lev, hero), pos)) return '该战马栏位尚未开启';
  // The whole roster is passed on, because the rule also looks at what other heroes ride.
  const roster = heroesOf(player).map((each) => riderOf(player, each));
  return whyUnsuitable(riderOf(player, hero), baseId, pos, roster);
}

const slots = slotRequests(ridden, (player, hero, { base_id, pos }) => {
  const reason = whyNot(player, hero, base_id, pos);
  if (reason) refuse(reason);
});

function train(player: Player, { hero_id, pos }: RequestRecord<20059>, stepOf: (horse: Horse) => Step | undefined) {
  const hero = heroOf(player, hero_id);
  const piece = ridden.at(player, hero, pos);
  // No next step means that the horse is at its limit. `stepOf` decides whether the level or the
  // star rises; the rest is the same for both.
  const { next, costs } = stepOf(horseOf(piece)) ?? refuse('已达上限');
  pay(player, costs);
  // All three values are written whichever step was taken, since a step describes the whole next
  // state of the horse. The hero is pushed afterwards, so that the client gets the new values.
  setExattr(piece, IEquipAttrType.hrsLv, next.lev);
  setExattr(piece, IEquipAttrType.hrsStar, next.star);
  setExattr(piece, IEquipAttrType.hrsStg, next.stage);
  pushHeroes(player, [hero]);
  return { ...DONE, hero_id };
}

/**
 * Takes the pieces out first and then adds up what each returns; `kind` chooses between the two
 * sorts of return that the requests below offer.
 */
const takeHorses = (player: Player, list: RequestRecord<20061>['list'], kind: number) =>
  takeToResolve(player, list, ItemGroup.horse).flatMap((piece) => gHrsOpAwrds(horseOf(piece), kind));

export const horses = defineFeature({
  name: 'horses',

  requests: {
    20055: (player, request) => player.send(20055, slots.wear(player, request)),
    20056: (player, request) => player.send(20056, slots.takeOff(player, request)),
    20057: (player, request) => player.send(20057, slots.move(player, request)),
    20058: (player, request) => player.send(20058, { ...DONE, ...slots.wornByOthers(player, request) }),
    20059: (player, request) => player.send(20059, train(player, request, levelStep)),
    20060: (player, request) => player.send(20060, train(player, request, starStep)),

    20061(player, { list }) {
      // Fragments are handled only when they are the sole entry. With two or more entries the
      // whole list is taken as horses.
      const [only] = list.length === 1 ? list : [];
      const isFragments = only && configOf(entryOf(player, only.id).base_id).group === ItemGroup.horseFragment;
      // Just one branch runs, so either the fragments or the horses are taken. Fragments come from
      // a stack and need `num`.
      const returns = isFragments
        ? gHrsChipRb(takeFromEntry(player, only.id, only.num).base_id, only.num)
        : takeHorses(player, list, EReborn.op0);
      giveBack(player, returns, Notice.resolve);
      player.send(20061, DONE);
    },

    20062(player, { list }) {
      giveBack(player, takeHorses(player, list, EReborn.op1), Notice.resolve);
      player.send(20062, DONE);
    },
  },

  commands: {
    /** Puts all horses back into the bag. */
    重置武将战马(player) {
      for (const hero of heroesOf(player)) {
        for (const { pos } of ridden.of(player, hero)) ridden.takeOff(player, hero, pos);
      }
    },
  },

  on: {
    ...ridden.hooks,

    // After a change of kind, the hero keeps only the horses that the new kind may ride.
    kindChanged: (player, hero) => ridden.keepOnly(player, hero, (baseId) => mayRide(hero.base_id, baseId)),

    heroAttrs(_player, { horse_list }, bonuses) {
      for (const horse of horse_list.map(horseOf)) {
        // Each horse brings two sets of bonuses: one from its growth, and one that depends on its
        // kind and star. Where the table has no such row, an empty set is added.
        bonuses.push(attrMap(gHrsAttr(horse)), gHrsTlCfg(horse.base_id, horse.star)?.attr ?? {});
      }
    },

    heroPassives(_player, { horse_list }, brought) {
      // The passive is looked up by kind and star together, so it can change as the star rises. A
      // horse without a matching row brings none.
      brought.push(
        ...horse_list.map(horseOf).flatMap(({ base_id, star }) => passives.row(skillKey(base_id, star)) ?? []),
      );
    },

    veteran(player) {
      const kinds = kindsOf(ItemGroup.horse);
      const team = highestSix(player);
      for (const hero of team) {
        // Takes the last kind in the list that the hero may ride in the first slot. Each horse is
        // put on before the next hero is looked at, so the check sees those already given out.
        const kind = kinds.findLast(({ base_id }) => !whyNot(player, hero, base_id, 1));
        if (kind)
          ridden.put(player, hero, 1, makePiece(player, kind.base_id, { [IEquipAttrType.hrsLv]: VETERAN.level }));
      }
      const fragments = kindsOf(ItemGroup.horseFragment).map(({ base_id }) => ({ base_id, num: VETERAN.fragments }));
      // These go to the bag, in addition to the horses worn by the team: one of each kind and 200
      // of each fragment, without a notice.
      grant(player, [...kinds.map(({ base_id }) => ({ base_id, num: 1 })), ...fragments], Notice.silent);
      player.gain('horse_exp', VETERAN.grass);
      player.gain('horse_soul', VETERAN.souls);
      pushHeroes(player, team);
    },
  },
});
