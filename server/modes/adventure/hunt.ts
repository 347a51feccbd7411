/*
 * Runs prize wheels in tiers, where keys buy spins and spins build up luck that unlocks further
 * rewards. The wheels last for the day, while luck, claimed rewards and free refresh times are
 * kept beyond it, and the list of recent wins is shared by the whole world. A wheel is drawn when
 * it is first read on a day or when the player refreshes it, and each spin marks its box as won on
 * that same wheel.
 */
import type { SeededRandom } from '#framework/util/SeededRandom';
import * as rules from '#modes/adventure/hunt/huntRules';
import { huntPrizes, luckRewards } from '#modes/adventure/hunt/tables';
import { ECjType } from '#recharge/RechargeConst';
import {
  DONE,
  defineDailyState,
  defineFeature,
  defineState,
  defineWorldState,
  HOUR,
  type Player,
  refuse,
  wholeNumber,
} from '#server/core';
import { announce, grant, Notice, pay } from '#server/items/rewards';
import { countDraws } from '#server/recharge/drawCaps';
import { did } from '#server/tasks/deeds';

const FREE_REFRESH_SECONDS = 3 * HOUR;

/** A wheel of prizes. `prizes` has the id of the prize in each box, and `won` the boxes that were won. */
interface Wheel {
  prizes: number[];
  won: number[];
}

const saved = defineState('hunt', () => ({
  luck: {} as Record<number, number>,
  freeAt: {} as Record<number, number>,
  claimed: [] as number[],
}));
const today = defineDailyState('hunt.today', () => ({ wheels: {} as Record<number, Wheel> }));
const log = defineWorldState('hunt.records', () => ({
  records: [] as { name: string; base_id: number; type: number }[],
}));

const luckOf = (player: Player, tier: number) => saved.of(player).luck[tier] ?? 0;
const claimedOf = (player: Player) => saved.of(player).claimed.map((luck_id) => ({ luck_id }));

/**
 * Gives 0 when a free refresh is ready, so callers can use the result as a yes or no. A time equal
 * to now counts as ready: a wait that ends at 13:00 is over at 13:00.
 */
function nextFreeTime(player: Player, tier: number): number {
  const { world } = player;
  const { freeAt } = saved.of(player);
  const time = world.endOfWait(freeAt[tier] ?? 0, FREE_REFRESH_SECONDS);
  freeAt[tier] = time;
  return time > world.now ? time : 0;
}

function stock(player: Player, tier: number, dice: SeededRandom): Wheel {
  // The level counts only at this moment, so a player who levels up keeps the old prizes until the
  // wheel is drawn again.
  const prizes = rules.prizesOf(tier, player.role.lev);
  const prizeOf = (box: number) => dice.pick(prizes.filter(({ box_index }) => box_index === box)).id;
  const wheel = { prizes: Array.from({ length: rules.BOXES }, (_, index) => prizeOf(index + 1)), won: [] };
  today.of(player).wheels[tier] = wheel;
  return wheel;
}

/**
 * Dice keyed by tier, player and day draw the day's first wheel, while a refresh uses the player's
 * own dice instead.
 */
function wheelOf(player: Player, tier: number): Wheel {
  const { world, role } = player;
  return today.of(player).wheels[tier] ?? stock(player, tier, world.diceFor(`hunt ${tier} ${role.rid} ${world.today}`));
}

/**
 * Ids without a row in the prize table are left out.
 */
const prizesIn = ({ prizes }: Wheel) => prizes.flatMap((id) => huntPrizes.row(id) ?? []);

const boxesOf = (wheel: Wheel) =>
  prizesIn(wheel).map(({ item_id: base_id, number: num, box_index }) => ({
    base_id,
    num,
    box_index,
    is_reward: Number(!wheel.won.includes(box_index)),
  }));

function spin(player: Player, wheel: Wheel) {
  const prize = player.dice.weighted(rules.prizesLeft(prizesIn(wheel), wheel.won), ({ weight }) => weight);
  // The list holds each box at most once, so winning from a box already in it adds nothing.
  if (!wheel.won.includes(prize.box_index)) wheel.won.push(prize.box_index);
  return prize;
}

function needTier(player: Player, tier: number): void {
  player.needLevel(rules.HUNT_LEVEL);
  wholeNumber(tier, 1, rules.TIERS.length);
}

function sendState(player: Player): void {
  player.send(30601, {
    luck_val: luckOf(player, 1),
    advance_luck_val: luckOf(player, 2),
    left_luck_time: nextFreeTime(player, 1),
    left_advance_time: nextFreeTime(player, 2),
    luck_list: claimedOf(player),
    treasure_list: rules.TIERS.map((type) => ({ type, item_list: boxesOf(wheelOf(player, type)) })),
    record_list: log.of(player.world).records,
  });
}

export const treasureHunt = defineFeature({
  name: 'treasureHunt',

  requests: {
    30601: sendState,

    30602(player, { type, num_type }) {
      needTier(player, type);
      const { key, batchKeys, points } = rules.tierOf(type);
      const times = rules.huntsIn(type, wholeNumber(num_type, rules.NumType.once, rules.NumType.batch));
      countDraws(player, ECjType.xb, times);
      // Several spins at once cost the fixed batchKeys, not one key per spin.
      pay(player, [{ base_id: key, num: times > 1 ? batchKeys : 1 }]);
      // The spins run one after another on the same stored wheel, so each sees the boxes that the
      // earlier ones won.
      const won = Array.from({ length: times }, () => spin(player, wheelOf(player, type)));
      const rewards = won.map(({ item_id, number }) => ({ base_id: item_id, num: number }));
      grant(player, rewards, Notice.silent);
      announce(player, rewards, Notice.treasureHunt);
      player.gain('explore', points * times);
      const luck = luckOf(player, type) + rules.LUCK_PER_HUNT * times;
      saved.of(player).luck[type] = luck;
      did(player, 'treasureHunt', times);
      if (type === 2) did(player, 'advancedHunt', times);
      // After several spins, the wheel stops at the rarest prize, which is also the one listed in the records.
      const best = won.reduce((rarest, prize) => (prize.weight < rarest.weight ? prize : rarest));
      const record = { name: player.role.name, base_id: best.item_id, type };
      const book = log.of(player.world);
      book.records = rules.latestRecords([...book.records, record]);
      player.send(30602, { ...DONE, type, item_list: won, record_list: [record], luck, stop_base_id: best.box_index });
    },

    30603(player, { luck_id }) {
      const { type, luck_value, award } = luckRewards.row(luck_id) ?? refuse('没有这个奖励');
      const state = saved.of(player);
      if (state.claimed.includes(luck_id)) refuse('奖励已领取');
      if (luckOf(player, type) < luck_value) refuse('幸运值不足');
      // The claim is recorded before the completeness check below, which would otherwise miss the
      // reward that finishes the tier.
      state.claimed.push(luck_id);
      grant(player, award);
      // When the last luck reward of a tier is claimed, the tier starts again. Any luck beyond the full amount is kept.
      const ids = rules.luckRewardsOf(type).map(({ id }) => id);
      if (ids.every((id) => state.claimed.includes(id))) {
        // Only this tier's claims are cleared; those of other tiers stay.
        state.claimed = state.claimed.filter((id) => !ids.includes(id));
        state.luck[type] = luckOf(player, type) - rules.FULL_LUCK;
      }
      player.send(30603, { ...DONE, luck_id, luck: luckOf(player, type), luck_list: claimedOf(player) });
    },

    30604(player, { type }) {
      needTier(player, type);
      // A paid refresh leaves the free refresh time as it is; only a free one starts a new wait of
      // three hours.
      if (nextFreeTime(player, type)) player.pay('gold', rules.REFRESH_GOLD);
      else saved.of(player).freeAt[type] = player.world.now + FREE_REFRESH_SECONDS;
      // The new wheel starts with an empty won list, so boxes won before the refresh count as
      // unwon again.
      const item_list = boxesOf(stock(player, type, player.dice));
      player.send(30604, { ...DONE, type, item_list, next_time: nextFreeTime(player, type) });
    },
  },

  on: { newDay: sendState },
});
