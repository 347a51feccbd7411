import {
  BagStatus,
  DEVOTIONS,
  LUCK_BEAST,
  OPEN_SECONDS,
  OPENING_HOURS,
} from '#activities/festivals/luckBeast/PropitiousActivityConst';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { needOpen, openRunOf } from '#server/calendar/calendar';
import { DONE, defineFeature, defineState, HOUR, type Player, refuse, timeOn } from '#server/core';
import { grant } from '#server/items/rewards';

const GOLD = [18, 88] as const;
const BURNERS = [1, 3] as const;

/**
 * A bag is identified by its closing time. `grabbed` is the last bag that the player took, and `told` the last one that
 * the client was told of.
 */
const state = defineState('luckyBag', () => ({ grabbed: 0, told: 0 }));

/** When the open bag closes (0 if none is open), and when the next one opens. */
function timesAt(now: number): { closes: number; opens: number } {
  const starts = [0, 24].flatMap((day) => OPENING_HOURS.map((hour) => timeOn(now, (day + hour) * HOUR)));
  const start = starts.find((time) => time <= now && now < time + OPEN_SECONDS);
  return { closes: start ? start + OPEN_SECONDS : 0, opens: starts.find((time) => time > now) ?? 0 };
}

function bagOf(player: Player) {
  const { closes, opens } = timesAt(player.world.now);
  const run = openRunOf(player, LUCK_BEAST);
  if (!run) return { gift_status: BagStatus.waiting, gift_next_time: 0, gift_end_time: 0 };
  const present = state.of(player).grabbed === closes ? BagStatus.grabbed : BagStatus.open;
  return {
    gift_status: closes ? present : BagStatus.waiting,
    gift_next_time: opens < run.end_time ? opens : 0,
    gift_end_time: Math.min(closes, run.end_time),
  };
}

function sendState(player: Player): void {
  state.of(player).told = timesAt(player.world.now).closes;
  player.send(19063, bagOf(player));
}

/** The bag of gifts that comes with the luck beast. It opens three times a day. */
export const luckyBag = defineFeature({
  name: 'luckyBag',

  requests: {
    19063: sendState,

    19064(player) {
      needOpen(player, LUCK_BEAST);
      const bag = bagOf(player);
      if (bag.gift_status !== BagStatus.open)
        refuse(bag.gift_status === BagStatus.grabbed ? '本轮福袋已抢过' : '福袋尚未开启');
      state.of(player).grabbed = timesAt(player.world.now).closes;
      player.send(19064, { ...DONE, ...bag });
      grant(player, [
        { base_id: BASE_ID_GOLD, num: player.dice.int(...GOLD) },
        { base_id: DEVOTIONS[0].base_id, num: player.dice.int(...BURNERS) },
      ]);
    },
  },

  on: {
    heartbeat(player) {
      if (state.of(player).told !== timesAt(player.world.now).closes) sendState(player);
    },

    activityChanged(player, { activity_id }) {
      if (activity_id === LUCK_BEAST) sendState(player);
    },
  },
});
