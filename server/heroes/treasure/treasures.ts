/*
 * Handles treasures: wearing them, raising them on three tracks, resolving them and turning them
 * into hero bonuses. The wardrobe keeps what each hero wears, and the three growth requests share
 * `cultivate`, which checks, charges, stores the level and pushes the hero. Destiny attributes
 * also depend on the player's level and passed floors, so a change of either can push all wearers.
 * `heroEntry` supplies the treasure list that `heroAttrs` later reads.
 */
import { IEquipAttrType } from '#framework/ComCt';
import { withExattr } from '#heroes/equipment/pieces';
import { HeroConst } from '#heroes/roster/HeroConst';
import * as growth from '#heroes/treasure/growth';
import { Track } from '#heroes/treasure/growth';
import { resolveReturns, treasureBonuses } from '#heroes/treasure/treasureRules';
import { VeinSlot } from '#heroes/vein/DgnConst';
import { ItemGroup, Quality } from '#items/PropsConst';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { configOf, setExattr } from '#server/items/bag';
import { giveBack, grant, Notice, owned, pay } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';
import { highestSix, kindInBag, kindsOf, makePiece, takeToResolve } from '../equipment/stock';
import { Wardrobe } from '../equipment/Wardrobe';
import { type Hero, heroEntry, heroesOf, heroOf, kindOf, pushHeroes } from '../roster';

const VETERAN_LEVELS = { [IEquipAttrType.sealStren]: 19, [IEquipAttrType.sealRefine]: 1 };

export const wornTreasures = new Wardrobe('seal_list');

/**
 * Heroes without a treasure are left out, as floors and destiny do not affect them.
 */
const pushWearers = (player: Player) =>
  pushHeroes(
    player,
    heroesOf(player).filter((hero) => wornTreasures.of(player, hero).length > 0),
  );

const mayWear = (hero: Hero, realm: number) => kindOf(hero.base_id).realm === realm;

/**
 * Raises a worn treasure by up to `steps` levels, as far as the player can pay. Refuses if not even one is affordable.
 */
function cultivate(player: Player, track: Track, { hero_id, pos }: { hero_id: number; pos: number }, steps: number) {
  const hero = heroOf(player, hero_id);
  const treasure = wornTreasures.at(player, hero, pos);
  const from = growth.levelOf(treasure, track);
  // A hero that receives through a shared vein cannot strengthen its treasures or raise their
  // destiny, but refining stays possible.
  if (track !== Track.refine && heroEntry(player, hero).dragon_slot === VeinSlot.receiver)
    refuse('龙脉共享中的宝器不能培养');
  if (from >= growth.capOf(treasure.base_id, track)) refuse('已达上限');
  // The number of steps comes from the request, so it is checked against 1 to `QUICK_STEPS` first.
  const reachable = growth.reachableLevel(treasure, track, wholeNumber(steps, 1, growth.QUICK_STEPS), (id) =>
    owned(player, id),
  );
  // Aims at one level more even if the player cannot afford it, so that `pay` refuses with its own
  // message. From level 7, a reachable 7 gives 8 and a refusal, while a reachable 10 gives 10.
  const to = Math.max(from + 1, reachable);
  // Pay before the level is stored, because a refusal must leave the treasure as it was.
  pay(player, growth.costOf(treasure.base_id, track, from, to));
  setExattr(treasure, growth.LEVEL_ATTRS[track], to);
  pushHeroes(player, [hero]);
  return { ...DONE, hero_id };
}

/** Saves how many floors of the four-kingdom road the player has passed. They unlock destiny attributes. */
export function setPassedFloors(player: Player, floors: number): void {
  // Store the floors first: `heroEntry` and `heroAttrs` read them from the role.
  player.role.country_pass_sum = floors;
  pushWearers(player);
  if (growth.destinyProgress(floors).reached) player.send(20066, { sum_pass_fb: floors });
}

export const treasures = defineFeature({
  name: 'treasures',

  requests: {
    20040(player, { hero_id, item_id }) {
      const hero = heroOf(player, hero_id);
      const { type, realm } = kindInBag(player, item_id, ItemGroup.treasure);
      if (player.role.lev < HeroConst.HSEALOPLV_SGC) refuse(`主公${HeroConst.HSEALOPLV_SGC}级开启宝器`);
      if (!mayWear(hero, realm)) refuse('宝器与武将的阵营不符');
      wornTreasures.wear(player, hero, type, item_id);
      player.send(20040, DONE);
    },

    20041(player, { hero_id, pos }) {
      wornTreasures.takeOff(player, heroOf(player, hero_id), pos);
      player.send(20041, DONE);
    },

    20042(player, request) {
      player.send(20042, cultivate(player, Track.strengthen, request, request.up_num));
      // Reached only if `cultivate` did not refuse. It counts once per request, even if the
      // treasure rose by several levels.
      did(player, 'treasureStrengthen');
    },

    20043: (player, request) => player.send(20043, cultivate(player, Track.refine, request, 1)),

    20044(player, { list }) {
      // The inner call runs first, so the pieces are taken before their returns are worked out and
      // given.
      giveBack(player, resolveReturns(takeToResolve(player, list, ItemGroup.treasure)), Notice.resolve);
      player.send(20044, DONE);
    },

    20065(player, request) {
      if (!growth.isDestinyOpen(player.role.lev)) refuse('等级不足');
      player.send(20065, cultivate(player, Track.destiny, request, request.up_num));
    },
  },

  on: {
    ...wornTreasures.hooks,

    // A new kind may belong to another realm, so the rule for putting a treasure on is applied
    // again to what the hero wears.
    kindChanged: (player, hero) =>
      wornTreasures.keepOnly(player, hero, (baseId) => mayWear(hero, configOf(baseId).realm)),

    /**
     * Add the owner's passed floors to each treasure. They decide which destiny attributes count, and other players who
     * look at the treasure need them, too.
     */
    heroEntry(player, entry) {
      const floors = player.role.country_pass_sum;
      entry.seal_list = wornTreasures.of(player, entry).map((worn) => withExattr(worn, IEquipAttrType.passNum, floors));
    },

    heroAttrs({ role }, { seal_list, dragon_seal_list }, bonuses) {
      // Only renames the fields of the entry's dragon seals to those that `treasureBonuses`
      // expects.
      const lent = dragon_seal_list.map((seal) => ({
        dgnSealPos: seal.pos,
        dgnSealLev: seal.dragon_seal_lev,
        dgnDesLev: seal.dragon_destiny_lev,
      }));
      bonuses.push(...treasureBonuses(seal_list, lent, role.lev, role.country_pass_sum));
    },

    levelChanged(player, from, to) {
      // Compares both levels, so wearers are pushed just when destiny opens or closes and not at
      // every level.
      if (growth.isDestinyOpen(from) !== growth.isDestinyOpen(to)) pushWearers(player);
    },

    veteran(player) {
      const kinds = kindsOf(ItemGroup.treasure);
      for (const hero of highestSix(player)) {
        const pair = kinds.filter(
          ({ realm, color }) => realm === kindOf(hero.base_id).realm && color === Quality.orange,
        );
        // These pieces are made on the spot and put on directly, without passing through the bag
        // as in request 20040.
        for (const { base_id, type } of pair)
          wornTreasures.put(player, hero, type, makePiece(player, base_id, VETERAN_LEVELS));
      }
      // One push after the loop covers all six heroes.
      pushWearers(player);
      grant(
        player,
        kinds.map(({ base_id, color }) => ({ base_id, num: color < Quality.orange ? 3 : 1 })),
        Notice.silent,
      );
    },
  },
});
