import { defineState, type Player, refuse, type World } from '#server/core';

const MINUTE = 60;
/** How long after its login a simulated player counts as online. */
const SIMULATED_STAY = 3 * 3600;

const presence = defineState('social.presence', () => ({ seen: 0 }));

/** By the minute, so that a heartbeat seldom writes to the save. */
export function noteSeen(player: Player): void {
  presence.of(player).seen = player.world.now - (player.world.now % MINUTE);
}

export const otherPlayer = (player: Player, id: number): Player =>
  id === player.id ? refuse('不能对自己这样做') : (player.world.player(id) ?? refuse('玩家不存在'));

/** All that the chat and the friend lists tell of a player; each message takes the fields that it has. */
export function contactOf(player: Player) {
  const { rid, reg_pf, zone_id, name, sex, lev, fc, vip_lev, guild_name, city, looks, login_time } = player.role;
  const online = player.simulated ? player.world.now - login_time < SIMULATED_STAY : player.online;
  return {
    ...{ id: rid, rid, platform: reg_pf, zone_id, name, sex, lev, fc, total_fc: fc, vip_lev, city: String(city) },
    ...{ guild: guild_name, guild_name, looks: structuredClone(looks), online: Number(online) },
    online_time: player.simulated ? login_time : Math.max(login_time, presence.of(player).seen),
    ...{ classes: 0, face: 0, glamor: 0, intimacy: 0, signature: '', offline_push: 0, tx_figure: 0 },
  };
}

/** The ids of the simulated players whose level is nearest, the nearest first. */
export const simulatedNear = (world: World, level: number, count: number): number[] =>
  world.simulated
    .toSorted((a, b) => Math.abs(a.lev - level) - Math.abs(b.lev - level))
    .slice(0, count)
    .map(({ rid }) => rid);

export const playersOf = (world: World, ids: readonly number[]): Player[] => ids.flatMap((id) => world.player(id) ?? []);

export const onlinePlayers = (world: World): Player[] =>
  playersOf(world, [...world.server.sessions].flatMap(({ roleId }) => roleId ?? []));
