/*
 * Lets heroes wear equipment, with one `Wardrobe` holding the pieces and moving them to and from
 * the bag. The requests find the position and leave the rest to the wardrobe, which pushes the
 * hero before the handler replies. The wardrobe's hooks fill `eqm_list`, from which `heroAttrs`
 * derives the bonuses.
 */
import { suitBonuses } from '#heroes/equipment/suits';
import { ItemGroup, Quality } from '#items/PropsConst';
import { DONE, defineFeature, refuse } from '#server/core';
import { configOf } from '#server/items/bag';
import { grant, Notice } from '#server/items/rewards';
import { heroOf, pushHeroes } from '../roster';
import { highestSix, kindInBag, kindsOf, makePiece } from './stock';
import { Wardrobe } from './Wardrobe';

export const wornEquipment = new Wardrobe('eqm_list');

export const equipment = defineFeature({
  name: 'equipment',

  requests: {
    20010(player, { hero_id, item_id }) {
      // The config's type doubles as the position. It has to be read while the piece is still in
      // the bag.
      const { type } = kindInBag(player, item_id, ItemGroup.equipment);
      wornEquipment.wear(player, heroOf(player, hero_id), type, item_id);
      player.send(20010, DONE);
    },

    20011(player, { hero_id, eqm_id }) {
      const hero = heroOf(player, hero_id);
      const { pos } = wornEquipment.of(player, hero).find(({ id }) => id === eqm_id) ?? refuse('武将没有穿戴该装备');
      wornEquipment.takeOff(player, hero, pos);
      player.send(20011, DONE);
    },
  },

  on: {
    ...wornEquipment.hooks,

    heroAttrs(_player, { eqm_list, dragon_eqm_list }, bonuses) {
      // Lent pieces replace the hero's own, so the two lists never add up.
      const pieces = dragon_eqm_list.length > 0 ? dragon_eqm_list : eqm_list;
      bonuses.push(...pieces.map(({ base_id }) => configOf(base_id).attr), ...suitBonuses(pieces));
    },

    veteran(player) {
      const kinds = kindsOf(ItemGroup.equipment);
      const team = highestSix(player);
      for (const { base_id, type } of kinds.filter(({ color, star }) => color === Quality.red && star === 1)) {
        for (const hero of team) wornEquipment.put(player, hero, type, makePiece(player, base_id));
      }
      // `put` doesn't tell the client, so one push covers all pieces.
      pushHeroes(player, team);
      grant(
        player,
        kinds.map(({ base_id, color }) => ({ base_id, num: color < Quality.red ? 6 : 1 })),
        Notice.silent,
      );
    },
  },
});
