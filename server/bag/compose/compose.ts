/*
 * Composes items by recipe, automatically for an equipment slot, or from silk bags that the player
 * picks. The requests check the level, take the materials, grant the product and count the deed,
 * in that order. A refusal on the way undoes the whole request, so materials may be taken before
 * all checks are done. The automatic preview and the automatic compose share one plan, which
 * itself changes nothing in the bag.
 */
import { COMB_GUAN_TAB_LEV, COMB_SILK_NEED_NUM, COMB_SILK_TAB_LEV, cbType, combBarIndex } from '#bag/compose/CombConst';
import { recipesOf } from '#bag/compose/recipes';
import { type CombRecipe, combRecipes, silkRecipes } from '#bag/compose/tables';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { HeroConst } from '#heroes/roster/HeroConst';
import { BASE_ID_ICON } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { configOf, takeFromEntry } from '#server/items/bag';
import { grant, Notice, owned, pay } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';

const costsOf = ({ loss, currency_loss }: CombRecipe): Amount[] =>
  [...loss, ...currency_loss].flatMap((cost) => cost ?? []);

/**
 * `type2` is tested first, so a seal gets its own level whatever its `type1` is.
 */
function levelOf({ type1, type2 }: CombRecipe): number {
  if (type2 === cbType.seal) return COMB_GUAN_TAB_LEV;
  return type1 === combBarIndex.godEquip ? HeroConst.GODEQ_SGC : EFunOpenLevel.tie;
}

/**
 * Plans the automatic composing for a slot: as much as the player's pieces and coins allow, starting with the lowest
 * grade. Returns what it takes and makes altogether, and the number of composes.
 */
function planAutomatic(player: Player, slot: number): { used: Amount[]; made: Amount[]; composes: number } {
  player.needLevel(EFunOpenLevel.tie);
  // The planned change of each item, on top of what the player owns. Through it, the products of
  // one recipe become materials for the next, and coins already planned are not spent twice.
  const changes = new Map<number, number>();
  let composes = 0;
  const changeOf = (baseId: number) => changes.get(baseId) ?? 0;
  for (const recipe of recipesOf(wholeNumber(slot, combBarIndex.wuqi, combBarIndex.xiezi), cbType.equip)) {
    const costs = costsOf(recipe);
    // The scarcest cost decides. With ten swords and 700 coins, at three swords and 300 coins
    // each, this is min(3, 2) = 2. A recipe must have at least one cost, because the minimum of
    // nothing is infinite.
    const times = Math.min(
      ...costs.map(({ base_id, num }) => Math.floor((owned(player, base_id) + changeOf(base_id)) / num)),
    );
    for (const { base_id, num } of costs) changes.set(base_id, changeOf(base_id) - num * times);
    for (const { base_id, num } of recipe.gain) changes.set(base_id, changeOf(base_id) + num * times);
    composes += times;
  }
  // Only the net change counts: three swords made and used up again add up to 0 and appear on
  // neither side.
  const net = (sign: number) =>
    [...changes].flatMap(([base_id, num]) => (num * sign > 0 ? { base_id, num: num * sign } : []));
  // The map keeps the order of the recipes, so reversing it puts the highest grade first.
  return { used: net(-1), made: net(1).reverse(), composes };
}

export const compose = defineFeature({
  name: 'compose',

  requests: {
    17050(player, { id, num }) {
      const recipe = combRecipes.row(id) ?? refuse('没有这个配方');
      player.needLevel(levelOf(recipe));
      // `wholeNumber` refuses 0 and negative numbers before anything is paid, so the lines below
      // can use `num` as it is.
      pay(player, costsOf(recipe), wholeNumber(num, 1));
      grant(player, recipe.gain, Notice.compose, num);
      did(player, 'forge', num);
      player.send(17050, { res: 1, err_code: 0 });
    },

    17052(player, { type }) {
      const { used, made } = planAutomatic(player, type);
      const coin = used.find(({ base_id }) => base_id === BASE_ID_ICON)?.num ?? 0;
      player.send(17052, { type, coin, list: made });
    },

    17053(player, { type }) {
      // The plan is made afresh from the present bag, so nothing depends on an earlier preview.
      // `composes` counts the steps in between, too: four composes may leave a single new sword.
      const { used, made, composes } = planAutomatic(player, type);
      if (made.length === 0) refuse('暂时无法合成任何装备或铜钱不足');
      pay(player, used);
      grant(player, made);
      did(player, 'forge', composes);
      player.send(17053, DONE);
    },

    17054(player, { aim_bid, cost_items }) {
      const recipe = silkRecipes.row(aim_bid) ?? refuse('该锦囊不能合成');
      player.needLevel(COMB_SILK_TAB_LEV);
      if (cost_items.length !== COMB_SILK_NEED_NUM) refuse('锦囊不足');
      // Each bag is taken before it is checked. An entry that is named twice must therefore hold
      // two pieces.
      for (const { item_id } of cost_items) {
        const { group, type } = configOf(takeFromEntry(player, item_id, 1).base_id);
        if (group !== recipe.group || type !== recipe.type) refuse('所选锦囊不能作为材料');
      }
      pay(player, recipe.currency_loss);
      grant(player, [{ base_id: aim_bid, num: 1 }], Notice.compose);
      did(player, 'forge');
      player.send(17054, DONE);
    },
  },
});
