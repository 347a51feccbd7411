/*
 * Turns a hero into another kind. The request must list the number of heroes that the conversion
 * row asks for, each of the wanted base id, and they are used up together with the row's price
 * before the kind changes.
 */
import { conversionRow, convertsInto } from '#heroes/fusion/fuseRules';
import { CONVERSION, FuseTip } from '#heroes/fusion/HeroFuseConst';
import { defineFeature, refuse } from '#server/core';
import { pay } from '#server/items/rewards';
import { changeKind } from '../changeKind';
import { useUp, withKind } from '../growth';
import { heroOf, needFree } from '../roster';

export const conversion = defineFeature({
  name: 'conversion',

  requests: {
    20048(player, { id, obj_base_id, consume_list }) {
      if (player.role.lev < CONVERSION.roleLevel) refuse(FuseTip.closed);
      const hero = heroOf(player, id);
      const { five_num, loss } = conversionRow(withKind(hero)) ?? refuse(FuseTip.noRow);
      needFree(player, hero);
      if (consume_list.length !== five_num) refuse(FuseTip.fewHeroes);
      for (const material of consume_list.map((each) => withKind(heroOf(player, each.id)))) {
        if (material.base_id !== obj_base_id || !convertsInto(withKind(hero), material)) refuse('材料不符合要求');
      }
      pay(player, loss);
      // This also refuses a hero that is listed twice, which the count above would let through.
      useUp(player, consume_list);
      changeKind(player, hero, obj_base_id);
      player.send(20048, { res: 1, msg: '转化成功' });
    },
  },
});
