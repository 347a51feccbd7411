import { assign } from '#engine/assign';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { heroBases } from '#heroes/roster/tables';
import { GnrlConst, SWAP_PENDING_TIP } from '#office/GnrlConst';
import { summonPool, swapCost, WITH_EVERY_SUMMON } from '#office/officeRules';
import { ECjType } from '#recharge/RechargeConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { changeKind } from '#server/heroes/changeKind';
import { heroOf, kindOf, needFree, pushHeroes } from '#server/heroes/roster';
import { grant, Notice, pay } from '#server/items/rewards';
import { countDraws } from '#server/recharge/drawCaps';
import { did } from '#server/tasks/deeds';

/**
 * The exchange that the player has rolled, but neither kept nor dropped yet: the hero's `id`, and the `base_id` that
 * the hero would get. Both are 0 if nothing waits.
 */
const swap = defineState('office.swap', () => ({ id: 0, base_id: 0 }));

/**
 * Ends the exchange that was waiting for the player's decision. Returns the base id that was rolled. Refuses if no
 * exchange was waiting for this hero.
 */
function settle(player: Player, heroId: number): number {
  const { id, base_id } = swap.of(player);
  if (id === 0 || id !== heroId) refuse('该武将没有待保存的置换结果');
  assign(swap.of(player), { id: 0, base_id: 0 });
  return base_id;
}

export const office = defineFeature({
  name: 'office',

  requests: {
    30301(player, { realm_id }) {
      const pool = summonPool(realm_id);
      player.needLevel(EFunOpenLevel.jiangjunfu);
      if (pool.length === 0) refuse('请先选择一个国家');
      countDraws(player, ECjType.jjf, 1);
      pay(player, [{ base_id: GnrlConst.ZXLID_SGC, num: 1 }]);
      const { item_id, number } = player.dice.weighted(pool, ({ tex }) => tex);
      grant(player, [{ base_id: item_id, num: number }, ...WITH_EVERY_SUMMON], Notice.summon);
      did(player, 'summon');
      player.send(30301, DONE);
    },

    30302(player) {
      const waiting = swap.of(player);
      player.send(30302, { ...DONE, change_list: waiting.id ? [waiting] : [] });
    },

    30303(player, { id }) {
      player.needLevel(EFunOpenLevel.jiangjunfu);
      if (swap.of(player).id) refuse(SWAP_PENDING_TIP);
      const hero = heroOf(player, id);
      needFree(player, hero);
      pay(player, [swapCost(hero.star) ?? refuse('只能置换4星和5星武将')]);
      const { realm } = kindOf(hero.base_id);
      const kinds = heroBases
        .rows()
        .filter(
          (kind) => kind.realm === realm && kind.star === hero.star && !kind.is_hidden && kind.base_id !== hero.base_id,
        );
      const { base_id } = player.dice.pick(kinds);
      assign(swap.of(player), { id, base_id });
      pushHeroes(player, [hero]);
      did(player, 'heroSwap');
      player.send(30303, { ...DONE, id, base_id });
    },

    30304(player, { id }) {
      const rolled = kindOf(settle(player, id));
      const hero = heroOf(player, id);
      // Check the hero again. Since the roll, it may have joined a line-up that already has a hero with the new
      // `base_id`, or gained stars that the price of the exchange did not cover.
      needFree(player, hero);
      if (hero.star !== rolled.star) refuse('武将已升星，只能取消置换');
      changeKind(player, hero, rolled.base_id);
      player.send(30304, { ...DONE, id });
    },

    30305(player, { id }) {
      settle(player, id);
      pushHeroes(player, [heroOf(player, id)]);
      player.send(30305, { ...DONE, id });
    },
  },

  on: {
    heroEntry(player, entry) {
      entry.replace_status = Number(entry.id === swap.of(player).id);
    },

    heroRemoved(player, { id }) {
      if (id === swap.of(player).id) settle(player, id);
    },
  },
});
