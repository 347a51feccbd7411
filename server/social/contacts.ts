import { defineState, HOUR, MINUTE, type Player, refuse, type World } from '#server/core';

/**
 * Each simulated player comes online once in every period of this length. The first period starts at the player's
 * `login_time`.
 */
const SIMULATED_ROUND = 9 * HOUR;
/** How long a simulated player stays online each time. */
const SIMULATED_STAY = 4 * HOUR;

const presence = defineState('social.presence', () => ({ seen: 0 }));

/** Notes that the player is online. The time is rounded to the minute, so that few heartbeats write to the save. */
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

/** Everything that the chat and the friend lists show of a player. Each message takes the fields that it has. */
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

/** The ids of the simulated players with the closest levels, the closest first. */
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
