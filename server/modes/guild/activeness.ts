/*
 * Turns what players do for their guild into activeness and lets them trade it for levels.
 * `beActive` adds the same value to a lasting, a daily and a weekly total, and only the lasting
 * one is spent on levels. A level brings a reward and a bonus to the attributes of heroes.
 */
import { ActiveEvent } from '#modes/guild/GuildConst';
import { activeEvents, activeLevels } from '#modes/guild/tables';
import {
  DONE,
  defineDailyState,
  defineFeature,
  definePeriodicState,
  defineState,
  type Player,
  refuse,
  weeks,
} from '#server/core';
import { heroesOf, pushHeroes } from '#server/heroes/roster';
import { grant } from '#server/items/rewards';
import { shopType } from '#shop/ShopConst';
import { guildOf, ownGuild } from './guilds';

/** The player's activeness. Players keep it when they change to another guild. */
const standing = defineState('guild.activeness', () => ({ lev: 0, exp: 0 }));
const today = defineDailyState('guild.activeness.today', () => ({ exp: 0, counts: {} as Record<number, number> }));
const week = definePeriodicState(
  'guild.activeness.week',
  ({ world }) => weeks.at(world).number,
  () => ({ exp: 0 }),
);

/**
 * Simulated players get a level from their role instead of stored activeness: role level 87 gives
 * 10.
 */
export const activeLevelOf = (player: Player): number =>
  player.simulated ? Math.floor(player.role.lev / 8) : standing.of(player).lev;

function sendActiveness(player: Player): void {
  const { exp, counts } = today.of(player);
  const events = Object.entries(counts).map(([type, count]) => ({ type: Number(type), count }));
  player.send(18025, { ...standing.of(player), daily_exp: exp, week_exp: week.of(player).exp, events });
}

/** Counts an `ActiveEvent`, up to the daily limit in its row. */
export function beActive(player: Player, type: number): void {
  // Unknown events, events over the limit and players without a guild are ignored silently, and
  // use up nothing.
  const row = activeEvents.row(type);
  const { counts } = today.of(player);
  const count = counts[type] ?? 0;
  if (!row || count >= row.limit || !guildOf(player)) return;
  counts[type] = count + 1;
  for (const state of [standing, today, week]) state.of(player).exp += row.value;
  player.send(18024, { add_exp: row.value });
  sendActiveness(player);
}

export const guildActiveness = defineFeature({
  name: 'guild.activeness',

  requests: {
    18025: sendActiveness,

    18026(player) {
      ownGuild(player);
      const state = standing.of(player);
      const next = activeLevels.row(state.lev + 1) ?? refuse('已达最高等级');
      // The row of the current level holds the price of leaving it. With 120 exp and a price of
      // 100, the player rises one level and keeps 20.
      const needed = activeLevels.row(state.lev)?.exp ?? Infinity;
      if (state.exp < needed) refuse('活跃度不足');
      state.lev = next.lev;
      state.exp -= needed;
      grant(player, next.award);
      // The bonus in `heroAttrs` depends on the level, so the client needs all heroes again.
      pushHeroes(player, heroesOf(player));
      player.send(18026, DONE);
    },
  },

  on: {
    shopped(player, type) {
      if (type === shopType.Guild) beActive(player, ActiveEvent.shop);
    },

    heroAttrs(player, _entry, bonuses) {
      const lev = player.simulated ? 0 : standing.of(player).lev;
      // Only the row of the current level counts; lower levels aren't added up.
      if (lev > 0) bonuses.push(activeLevels.row(lev)?.attr ?? {});
    },

    veteran(player) {
      standing.of(player).exp += 100;
    },
  },
});
