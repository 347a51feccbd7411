import { defineState, HOUR, MINUTE, type Player, refuse, type World } from '#server/core';

/** A simulated player is online for the first hours of each round of so many, counted from its login. */
const SIMULATED_ROUND = 9 * HOUR;
const SIMULATED_STAY = 4 * HOUR;

const presence = defineState('social.presence', () => ({ seen: 0 }));

/** By the minute, so that a heartbeat seldom writes to the save. */
export function noteSeen(player: Player): void {
  presence.of(player).seen = player.world.now - (player.world.now % MINUTE);
}

function lastSeen(player: Player): number {
  const { world, role } = player;
  if (!player.simulated) return Math.max(role.login_time, presence.of(player).seen);
  return world.now - Math.max(0, ((world.now - role.login_time) % SIMULATED_ROUND) - SIMULATED_STAY);
}

export const otherPlayer = (player: Player, id: number): Player =>
  id === player.id ? refuse('不能对自己这样做') : (player.world.player(id) ?? refuse('玩家不存在'));

/** All that the chat and the friend lists tell of a player; each message takes the fields that it has. */
export function contactOf(player: Player) {
  const { rid, reg_pf, zone_id, name, sex, lev, fc, vip_lev, guild_name, city, looks } = player.role;
  const online_time = lastSeen(player);
  const online = player.simulated ? online_time === player.world.now : player.online;
  return {
    id: rid,
    rid,
    platform: reg_pf,
    zone_id,
    name,
    sex,
    lev,
    fc,
    total_fc: fc,
    vip_lev,
    city: String(city),
    guild: guild_name,
    guild_name,
    looks: structuredClone(looks),
    online: Number(online),
    online_time,
    classes: 0,
    face: 0,
    glamor: 0,
    intimacy: 0,
    signature: '',
    offline_push: 0,
    tx_figure: 0,
  };
}

/** The ids of the simulated players whose level is nearest, the nearest first. */
export const simulatedNear = (world: World, level: number, count: number): number[] =>
  world.simulated
    .toSorted((a, b) => Math.abs(a.lev - level) - Math.abs(b.lev - level))
    .slice(0, count)
    .map(({ rid }) => rid);

export const playersOf = (world: World, ids: readonly number[]): Player[] =>
  ids.flatMap((id) => world.player(id) ?? []);

export const onlinePlayers = (world: World): Player[] =>
  playersOf(
    world,
    [...world.server.sessions].flatMap(({ roleId }) => roleId ?? []),
  );
