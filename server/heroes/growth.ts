/*
 * Handles what raises, lowers or uses up a hero: levels, stages, stars, awakening, reset and
 * sacrifice. Each request finds the hero, takes the cost, changes the stored hero, pushes it to
 * the client and only then replies. Costs and returns come from the growth rules, which read a
 * copy of the hero made by `withKind`. Star-ups and awakenings share `payMaterials`, which hands
 * the chosen heroes to `useUp`. Some checks run after something has been taken, so the code relies
 * on a refusal undoing the whole request.
 */
import { hasLevelForStage, nextLevels, stageCeiling, stageCost } from '#heroes/growth/levels';
import { fits, nextStarCost, type StarUpCost, wakeCost } from '#heroes/growth/materials';
import { paidReturns, resetReturns, sacrificeReturns } from '#heroes/growth/returns';
import { HeroConst } from '#heroes/roster/HeroConst';
import { LEVELS_KEPT } from '#heroes/vein/DgnConst';
import { ItemGroup } from '#items/PropsConst';
import type { RequestRecord } from '#net/protocol';
import { did } from '#server/tasks/deeds';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '../core';
import { configOf, takeFromEntry } from '../items/bag';
import { announce, giveBack, Notice, pay } from '../items/rewards';
import { type Hero, heroEntry, heroOf, kindOf, NAMED_STAR, needFree, pushHeroes, removeHeroes } from './roster';

/** A hero together with its career and realm, which the growth rules need. */
export function withKind(hero: Hero) {
  const { career, realm } = kindOf(hero.base_id);
  return { ...hero, career, realm };
}

/** The hero whose level or stage a request wants to change. Refuses heroes that are in the dragon vein. */
function trainee(player: Player, id: number): Hero {
  const hero = heroOf(player, id);
  return heroEntry(player, hero).dragon_vein_status === 1 ? refuse('该武将在龙脉槽位中已上阵') : hero;
}

/** The heroes that a request wants to use up. Refuses duplicates, and heroes that are locked or in use. */
function victims(player: Player, ids: readonly { id: number }[]): Hero[] {
  const heroes = ids.map(({ id }) => heroOf(player, id));
  // The set compares hero objects, not ids, so this needs `heroOf` to return the same stored
  // object each time it is given the same id.
  if (new Set(heroes).size < heroes.length) refuse('参数错误');
  for (const hero of heroes) needFree(player, hero);
  return heroes;
}

/** Uses heroes up as material. The player gets back what was spent on them, and what they wore. */
export function useUp(player: Player, ids: readonly { id: number }[]): void {
  const material = victims(player, ids);
  const worn = removeHeroes(player, material);
  // The refund is worked out from the hero objects, which stay readable after they have left the
  // roster. It is given silently so that the line below can show refund and worn pieces in one
  // notice.
  const refund = giveBack(
    player,
    material.flatMap((hero) => paidReturns(withKind(hero), resetReturns)),
    Notice.silent,
  );
  announce(player, [...refund, ...worn], Notice.float);
}

/** Takes the items and the chosen heroes that a star-up or an awakening costs. */
function payMaterials(player: Player, hero: Hero, cost: StarUpCost, lists: RequestRecord<20006>['loss_list']): void {
  // Lists and cost nodes are matched by position, so the client must send one list for each node,
  // in the same order.
  if (lists.length !== cost.nodes.length) refuse('材料武将不足');
  for (const [index, node] of cost.nodes.entries()) {
    const { ids = [], item_ids = [] } = lists[index] ?? {};
    // Heroes and cards count together: a node for three is met by one hero and two cards, or by
    // three heroes.
    if (ids.length + item_ids.length !== node.num) refuse('材料武将不足');
    // The hero being raised may not be its own material, because `useUp` would remove it.
    if (ids.some(({ id }) => id === hero.id || !fits(node, withKind(heroOf(player, id))))) refuse('材料不符合要求');
    for (const { id } of item_ids) {
      // An entry id may be repeated, and each mention takes one card from that stack. The card is
      // gone before it is checked, so a misfit must be undone by the refusal.
      const { group, star, realm } = configOf(takeFromEntry(player, id, 1).base_id);
      // Base id 0 names no hero, so a card cannot stand in for a particular kind. A card with
      // realm 0 borrows the node's realm and so fits any; a card of realm 2 fits only where realm
      // 2 does.
      const card = { base_id: 0, star, realm: realm || node.realm };
      if (group !== ItemGroup.starUp || !fits(node, card)) refuse('材料不符合要求');
    }
  }
  // Items are paid before the material is used up, so what the material gives back cannot help to
  // pay for them.
  pay(
    player,
    cost.items.map(({ base_id, quantity }) => ({ base_id, num: quantity })),
  );
  // The ids of all nodes go in together, so a hero offered for two nodes is caught as a duplicate
  // here.
  useUp(
    player,
    lists.flatMap(({ ids }) => ids),
  );
}

export const heroGrowth = defineFeature({
  name: 'heroGrowth',

  requests: {
    20004(player, { id }) {
      const hero = trainee(player, id);
      // One request can raise several levels: `count` is how many, and `coin` and `hero_exp` are
      // the price of them all.
      const { count, coin, hero_exp } = nextLevels(withKind(hero), player.role);
      if (count === 0) refuse('武将等级已达上限');
      player.pay('coin', coin);
      if (player.role.hero_exp < hero_exp) refuse('英雄经验不足');
      const cost = player.pay('hero_exp', hero_exp);
      hero.lev += count;
      pushHeroes(player, [hero]);
      // `pay` returns what was really charged. If that is less than the full price, only a
      // matching share of the levels counts, rounded up: 10 levels priced at 100 but charged 25
      // count as 3.
      did(player, 'heroLevelUp', cost < hero_exp ? Math.ceil((count * cost) / hero_exp) : count);
      player.send(20004, { ...DONE, id, lev: hero.lev });
    },

    20005(player, { id }) {
      const hero = trainee(player, id);
      const { coin, itemId, items } = stageCost(withKind(hero)) ?? refuse('武将已达最高阶');
      // This comes after the lookup of the cost, so a hero at the top stage is told that, whatever
      // its level.
      if (!hasLevelForStage(hero)) refuse('武将等级不足');
      player.pay('coin', coin);
      pay(player, [{ base_id: itemId, num: items }]);
      hero.stage++;
      pushHeroes(player, [hero]);
      player.send(20005, { ...DONE, id });
    },

    20006(player, { id, loss_list }) {
      if (id === 0) refuse('请先选择要融合的武将');
      const hero = heroOf(player, id);
      // The cost is looked up from the current star, so the star may only rise after this call.
      payMaterials(player, hero, nextStarCost(hero, player.role.lev) ?? refuse('该武将暂时不能升星'), loss_list);
      hero.star++;
      pushHeroes(player, [hero]);
      did(player, 'heroStarUp');
      // The comparison is exact, so the deed counts on reaching that star and not again on later
      // ones.
      if (hero.star === NAMED_STAR) did(player, 'fiveStarHero');
      player.send(20006, { res: 1, msg: hero.wakeLev ? '升阶成功' : '升星成功', id, star: hero.star });
    },

    20008(player, { id, stage }) {
      const hero = heroOf(player, id);
      // The preview changes a copy, so the stored hero keeps its stage.
      const { attr_list } = heroEntry(player, { ...hero, stage: wholeNumber(stage, 1, stageCeiling(hero)) });
      player.send(20008, { id, attr_list });
    },

    20009(player, { id, star }) {
      const hero = heroOf(player, id);
      const { attr_list } = heroEntry(player, { ...hero, star: wholeNumber(star, 1, kindOf(hero.base_id).max_star) });
      player.send(20009, { id, attr_list });
    },

    20012(player, { ids }) {
      wholeNumber(ids.length, 1, HeroConst.SHRESMX_SGC);
      // All heroes are checked before the first is removed.
      const heroes = victims(player, ids);
      const worn = removeHeroes(player, heroes);
      const returns = giveBack(
        player,
        heroes.flatMap((hero) => paidReturns(withKind(hero), sacrificeReturns)),
        Notice.silent,
      );
      announce(player, [...returns, ...worn], Notice.resolve);
      did(player, 'heroResolve', heroes.length);
      player.send(20012, DONE);
    },

    20015(player, { id, loss_list }) {
      const hero = heroOf(player, id);
      payMaterials(player, hero, wakeCost(hero, player.role.lev) ?? refuse('该武将暂时不能觉醒'), loss_list);
      hero.wakeLev = 1;
      pushHeroes(player, [hero]);
      player.send(20015, { res: 1, msg: '觉醒成功', id });
    },

    20016(player, { id }) {
      const hero = trainee(player, id);
      if (hero.lev === 1) refuse('1级武将无需重置');
      if (hero.veinLev) refuse(LEVELS_KEPT);
      // The returns depend on the current level and stage, so they must be worked out before both
      // are set back to 1.
      giveBack(player, resetReturns(withKind(hero)));
      hero.lev = 1;
      hero.stage = 1;
      pushHeroes(player, [hero]);
      player.send(20016, DONE);
    },
  },
});
