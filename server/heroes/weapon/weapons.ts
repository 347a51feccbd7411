/*
 * Handles the weapons that belong to particular heroes: wearing them, strengthening them,
 * resolving spare ones from the bag, and turning them into attribute bonuses. `wornWeapons` keeps
 * what heroes wear, and its hooks are mixed into this feature's own. A weapon's level is stored as
 * an extra attribute on the piece and read back through `rules.weaponLevel`. The vein may lend a
 * higher level, which counts for bonuses but leaves the stored level alone.
 */
import { IEquipAttrType } from '#framework/ComCt';
import { attrMap } from '#heroes/equipment/pieces';
import { HeroConst } from '#heroes/roster/HeroConst';
import { VeinSlot } from '#heroes/vein/DgnConst';
import { weaponLevels, weaponOwners } from '#heroes/weapon/tables';
import * as rules from '#heroes/weapon/weaponRules';
import { ItemGroup } from '#items/PropsConst';
import { DONE, defineFeature, refuse } from '#server/core';
import { setExattr } from '#server/items/bag';
import { giveBack, grant, Notice, owned, pay } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';
import { highestSix, kindInBag, makePiece, takeToResolve } from '../equipment/stock';
import { Wardrobe } from '../equipment/Wardrobe';
import { heroEntry, heroOf, pushHeroes } from '../roster';

const WEAPON_POS = 1;
const VETERAN_LEVEL = 10;

export const wornWeapons = new Wardrobe('weapon_list');

export const divineWeapons = defineFeature({
  name: 'divineWeapons',

  requests: {
    20020(player, { hero_id, item_id }) {
      const hero = heroOf(player, hero_id);
      const { weapon_id, need_star } = weaponOwners.row(hero.base_id) ?? refuse('该武将没有专属神兵');
      if (kindInBag(player, item_id, ItemGroup.divineWeapon).base_id !== weapon_id) refuse('不是该武将的专属神兵');
      if (hero.star < need_star) refuse(`武将${need_star}星解锁神兵`);
      wornWeapons.wear(player, hero, WEAPON_POS, item_id);
      player.send(20020, DONE);
    },

    20021(player, { hero_id, pos }) {
      wornWeapons.takeOff(player, heroOf(player, hero_id), pos);
      player.send(20021, DONE);
    },

    20022(player, { hero_id, pos }) {
      const hero = heroOf(player, hero_id);
      const weapon = wornWeapons.at(player, hero, pos);
      const lev = rules.weaponLevel(weapon);
      // The vein's hook fills in `dragon_slot` while the entry is built, so build the entry to
      // learn it. Envoys may still strengthen, which can raise the level that they share.
      if (heroEntry(player, hero).dragon_slot === VeinSlot.receiver) refuse('龙脉共享中的神兵不能强化');
      if (lev >= HeroConst.HSBMLEV_SGC) refuse('神兵已强化至上限');
      pay(player, rules.strengthenPayment(weapon.base_id, lev, owned(player, weapon.base_id)));
      did(player, 'weaponStrengthen');
      setExattr(weapon, IEquipAttrType.weaponStren, lev + 1);
      pushHeroes(player, [hero]);
      player.send(20022, { ...DONE, hero_id });
    },

    20023(player, { list }) {
      const levels = takeToResolve(player, list, ItemGroup.divineWeapon).map(rules.weaponLevel);
      // The fee is charged per weapon by its level, so levels 3 and 0 cost `resolvePrice(3)` plus
      // `resolvePrice(0)`.
      for (const lev of levels) player.pay('gold', rules.resolvePrice(lev));
      giveBack(
        player,
        levels.flatMap((lev) => weaponLevels.row(lev)?.back ?? []),
      );
      player.send(20023, DONE);
    },
  },

  on: {
    ...wornWeapons.hooks,

    heroAttrs(_player, { weapon_list: [weapon], dragon_weapon_lev }, bonuses) {
      if (!weapon) return;
      // Own level 5 and lent level 8 count as 8, which also opens the talents up to level 8. A
      // hero without a weapon has already left above and gains nothing from a lent level.
      const lev = Math.max(rules.weaponLevel(weapon), dragon_weapon_lev);
      const talents = rules.talentsOf(weapon.base_id).filter((talent) => talent.lev <= lev);
      bonuses.push(attrMap(rules.getHeroShenBingAttrList(weapon.base_id, lev)), ...talents.map(({ attr }) => attr));
    },

    /**
     * The weapon turns into the one that belongs to the new hero. If that hero has no weapon of its own, the old weapon
     * goes into the bag.
     */
    kindChanged(player, hero) {
      const own = weaponOwners.row(hero.base_id)?.weapon_id;
      for (const weapon of wornWeapons.of(player, hero)) weapon.base_id = own ?? weapon.base_id;
      // Without a weapon for the new hero, `own` is undefined and no piece matches. Otherwise the
      // loop above has just given the pieces the matching id, so they stay on.
      wornWeapons.keepOnly(player, hero, (baseId) => baseId === own);
    },

    // Places the pieces directly, without the star check that 20020 makes.
    veteran(player) {
      const team = highestSix(player);
      for (const hero of team) {
        const base_id = weaponOwners.row(hero.base_id)?.weapon_id;
        if (!base_id) continue;
        wornWeapons.put(
          player,
          hero,
          WEAPON_POS,
          makePiece(player, base_id, { [IEquipAttrType.weaponStren]: VETERAN_LEVEL }),
        );
        grant(player, [{ base_id, num: 2 }], Notice.silent);
      }
      pushHeroes(player, team);
    },
  },
});
