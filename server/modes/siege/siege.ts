/*
 * Answers the requests of the siege map, keeps the orders of the realms' leaders and lets a
 * developer jump to a phase. Requests that touch the orders go through `leaderOrders`, which
 * refuses other players and returns the orders of the whole realm. The handlers change these in
 * place, answer the leader and then push the news to everyone, so the push must come last.
 */
import { assign } from '#engine/assign';
import { HIGHEST_THRESHOLD, NOTICE_LENGTH, POWER_UNIT } from '#modes/siege/SiegeConst';
import { openLevel } from '#modes/siege/siegeRules';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { moveClock } from '#server/time/time';
import { cityOf, isWorthMarking } from './campaign';
import { beginWar, settlement } from './outcome';
import { pushChanges, pushToAll, sendState } from './pushes';
import { isLeader, ordersOf, realmOf } from './realms';
import { nextStartOf } from './schedule';

/** The `type` in a request 31901 that comes from opening the map. */
const MAP_OPENED = 1;
const MOST_MARKS = 3;
const PHASE_NAMES: Record<string, Parameters<typeof nextStartOf>[1] | undefined> = {
  编队: 'deploy',
  战斗: 'battle',
  休战: 'truce',
  结算: 'over',
};

/**
 * The result is the shared object and not a copy for the caller: what a handler assigns to it
 * holds for the realm.
 */
function leaderOrders(player: Player) {
  if (!isLeader(player)) refuse('只有阵营统帅才能这样做');
  return ordersOf(player.world, realmOf(player));
}

/** The map, the tools of the realms' leaders, and the developer command that changes the phase. */
export const siege = defineFeature({
  name: 'siege',
  settles: [settlement],

  requests: {
    31901(player, { type }) {
      player.needLevel(openLevel());
      if (type === MAP_OPENED) beginWar(player.world);
      sendState(player);
    },

    31917: (player) => player.send(31917, leaderOrders(player)),

    31918(player, { min_lev, min_fc }) {
      assign(leaderOrders(player), {
        min_lev: wholeNumber(min_lev, 0, HIGHEST_THRESHOLD.level),
        min_fc: wholeNumber(min_fc.dataNum, 0, HIGHEST_THRESHOLD.power * POWER_UNIT),
      });
      player.send(31918, DONE);
      pushToAll(player.world);
    },

    // Taking the city out first keeps a second mark from making a duplicate, and serves for
    // unmarking too. With 17, 14 and 10 marked, adding 9 makes `push` return 4, which is over the
    // limit. Removing a mark is allowed even where setting one is not.
    31919(player, { city_id, flag }) {
      const orders = leaderOrders(player);
      const city = cityOf(city_id);
      const isMarked = wholeNumber(flag, 0, 1) === 1;
      if (isMarked && !isWorthMarking(player.world, realmOf(player), city)) refuse('现在无需标记这座城池');
      orders.marks = orders.marks.filter((id) => id !== city_id);
      if (isMarked && orders.marks.push(city_id) > MOST_MARKS) refuse(`最多标记${MOST_MARKS}座城池`);
      player.send(31919, { city_id, flag });
      pushToAll(player.world);
    },

    31921(player, { annoucement }) {
      const orders = leaderOrders(player);
      // Spreading the text counts an emoji of two UTF-16 units as one character. Spaces count as
      // well, because they are trimmed afterwards.
      if ([...annoucement].length > NOTICE_LENGTH) refuse(`公告不能超过${NOTICE_LENGTH}个字`);
      orders.notice = annoucement.replace(/\s+/g, ' ').trim();
      player.send(31921, { ...DONE, annoucement: orders.notice });
      pushToAll(player.world);
    },
  },

  commands: {
    攻城阶段(player, [name = '']) {
      const phase = PHASE_NAMES[name] ?? refuse('阶段有编队、战斗、休战、结算');
      return moveClock(player, nextStartOf(player.world, phase));
    },
  },

  on: {
    heartbeat: pushChanges,
    siegeCamp(player, seat) {
      seat.camp = realmOf(player);
    },
  },
});
