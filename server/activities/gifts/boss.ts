/*
 * Runs a boss fight with a limited number of tries, and a shop that takes the score won in it. A
 * fight spends a try, compares the life the boss has lost with the stages of the run's row, and
 * adds the score of each stage reached to the player's run state. The shop draws on that same
 * score and keeps its purchase counts beside it. Fighting needs an open run, whereas trading only
 * needs one that is still listed.
 */
import { BOSS_ROUNDS, BOSS_TRIES, BOSS_TRY_PRICES, GiftActivity } from '#activities/gifts/SwingGiftConst';
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { sumAmounts } from '#items/catalogue';
import { CHEST_GRADES, chestPicture } from '#kit/claim/chests';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { runFight } from '#server/fight/runFight';
import type { Side } from '#server/fight/simulator/simulate';
import { asBoss, monster } from '#server/fight/units';
import { lineUpSide } from '#server/formation/lineUps';
import { exchange, newPurchases } from '#server/kit/exchange';
import { defineTries } from '#server/kit/tries';
import { editionOf, whileOpen } from './editions';
import { type BossRow, bosses } from './tables';

const ids = GiftActivity.boss;
/**
 * Stages give lost life in ten-thousandths of the boss's full life, so 2,500 means a quarter.
 */
const WHOLE_LIFE = 10_000;

const tries = defineTries('gifts.bossTries', {
  free: () => BOSS_TRIES,
  buyLimit: () => BOSS_TRY_PRICES.length,
  // Purchases are counted from 1 and the price list from 0.
  price: (ordinal) => BOSS_TRY_PRICES[ordinal - 1],
});

const hunts = defineRunState('gifts.boss', () => ({ score: 0, purchases: newPurchases() }));

function triesOf(player: Player) {
  // A missing price is sent as 0.
  const { left, buysLeft, price = 0 } = tries.of(player);
  return { remain_enter_num: left, remain_buy_num: buysLeft, cost_num: price };
}

/** The boss grows with the player's level, so that players of every level can win its rewards. */
function sideOf({ role }: Player, { hero_base_id, strength, life }: BossRow): Side {
  // At level 90 the boss has stage 4 and star 7. The stage stops growing at 6, which is reached at
  // level 120, while the star goes on rising by one every 40 levels.
  const growth = { lev: role.lev, stage: Math.min(6, Math.floor(role.lev / 20)), star: 5 + Math.floor(role.lev / 40) };
  const boss = monster({ pos: 5, hero_base_id, wake_lev: 0, strength, life, ...growth });
  return asBoss({ id: 0, name: boss.name, zone_id: 0, sex: 0, halo_id: 0, looks: [], heroes: [boss] });
}

function sendBoss(player: Player): void {
  const header = headerOf(player, ...ids);
  const run = runOf(player, ...ids);
  const { desc, hero_base_id, stages } = editionOf(bosses, header);
  player.send(19313, {
    ...header,
    ...triesOf(player),
    desc,
    activity_status: header.status,
    boss_show_id: hero_base_id,
    fight_max_num: BOSS_TRIES,
    score: run ? hunts.of(player, run).score : 0,
    award: sumAmounts(stages.flatMap(({ award }) => award)),
  });
}

/**
 * The present run of the activity. Refuses only once the page has closed, because the shop stays open after the
 * fighting has ended.
 */
const needListed = (player: Player) => runOf(player, ...ids) ?? refuse('活动已结束');

export const eventBoss = defineFeature({
  name: 'eventBoss',

  requests: {
    19313: sendBoss,

    19314(player) {
      const run = needOpen(player, ...ids);
      const row = editionOf(bosses, run);
      const hunt = hunts.of(player, run);
      // The first stage is not shown as a box, though it still counts for score and award in
      // `settle`.
      const boxes = row.stages.slice(1);
      tries.use(player);
      runFight(player, {
        type: ERoundFightType.hyBs,
        maxRounds: BOSS_ROUNDS,
        defender: sideOf(player, row),
        attacker: lineUpSide(player, embattleType.actBs),
        settle({ attacker, defender }) {
          // If the defender's list of heroes is empty, these defaults stand for a boss that has
          // lost all its life.
          const [{ hp, hp_max } = { hp: 0, hp_max: 1 }] = defender.heroes;
          // Multiplying both sides avoids a division. With 1,500 of 2,000 life left, the right
          // side is 10,000 * 500 = 5,000,000, which just reaches a stage of 2,500 because 2,500 *
          // 2,000 is the same.
          const reached = row.stages.filter(({ hp_stage }) => hp_stage * hp_max <= WHOLE_LIFE * (hp_max - hp));
          // Every fight counts from the first stage again, so repeating the same result adds the
          // same score again.
          for (const { score } of reached) hunt.score += score;
          const show_award = boxes.map(({ hp_stage }, index) => ({
            hp_stage,
            box_icon: chestPicture(Math.floor((index * CHEST_GRADES.length) / boxes.length), false),
          }));
          player.send(19319, { show_award });
          player.send(19314, { ...DONE, all_dmg: attacker.damage });
          player.send(19318, { score: hunt.score });
          return reached.flatMap(({ award }) => award);
        },
      });
    },

    19315(player) {
      needOpen(player, ...ids);
      // A try can be bought only after at least one has been used, so the number left never passes
      // the free amount by buying.
      if (tries.of(player).left >= BOSS_TRIES) refuse('挑战次数已达上限');
      tries.buy(player);
      player.send(19315, { res: 1, msg: '购买成功', ...triesOf(player) });
    },

    19316(player) {
      const run = needListed(player);
      const { total } = hunts.of(player, run).purchases;
      // A ware that gives several items becomes several entries with the same `shop_id`, all
      // showing the ware's full price and shared purchase count. A limit or level of 0 means that
      // the ware sets none.
      const buy_list = editionOf(bosses, run).wares.flatMap(({ id, gives, price, limit = 0, level = 0, isBargain }) =>
        gives.map(({ base_id, num }) => ({
          shop_id: id,
          gain_bid: base_id,
          gain_num: num,
          cost_num: price,
          limit_num: limit,
          had_num: total[id] ?? 0,
          is_value: Number(isBargain),
          buy_lev: level,
        })),
      );
      player.send(19316, { end_time: run.close_time, buy_list });
    },

    19317(player, { shop_id, num }) {
      const run = needListed(player);
      const hunt = hunts.of(player, run);
      const ware = editionOf(bosses, run).wares.find(({ id }) => id === shop_id) ?? refuse('没有这个商品');
      const had = exchange(player, ware, num, hunt.purchases);
      // The score is lowered first and checked afterwards. This relies on a refusal undoing the
      // request's changes, including the purchase that `exchange` has just recorded.
      hunt.score -= ware.price * num;
      if (hunt.score < 0) refuse('积分不足');
      player.send(19317, { ...DONE, shop_id, num: had });
      player.send(19318, { score: hunt.score });
    },
  },

  on: {
    newDay: whileOpen(ids, sendBoss),

    activityChanged(player, { activity_id }) {
      // The page is sent whatever status the run has changed to, so the client learns of the end
      // of the fighting as well as of the start.
      if (activity_id === ids[0]) sendBoss(player);
    },
  },
});
