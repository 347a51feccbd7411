// How far each player has come in the dungeons, and what is open today.

import { EFunOpenLevel } from '#framework/GlobalConst';
import {
  FLOOR_BUYS,
  REALM_DAYS,
  ROAD_DAYS,
  ROAD_FLOORS_A_DAY,
  dailyDungeonType as Type,
} from '#modes/trials/dungeons/DailyDungeonConst';
import {
  entryPrice,
  gDgnBase,
  guardPower,
  hasFloors,
  openingLevelOf,
  roadRealmOf,
} from '#modes/trials/dungeons/dungeonRules';
import { privilegeEntries, realmOfStage } from '#modes/trials/realms/realmRules';
import { type DungeonBaseRow, dungeonTypes } from '#modes/trials/tables';
import { ENTRY_PURCHASE_LEVELS } from '#recharge/vip/tables';
import { dateAt, defineDailyState, defineState, type Player, type Profile, type World } from '#server/core';
import { defineTries } from '#server/kit/tries';
import { defineClaims } from '#server/tasks/claims';
import { hasPrivilege } from '#server/tasks/welfare/privileges';
import { Privilege } from '#tasks/welfare/WelfareConst';

const REALM_BUYS = 2;
export const progress = defineState('dungeons', () => ({
  /** By dungeon id: how often the player has passed it, and when for the first time. */
  passed: {} as Record<number, [count: number, firstTime: number]>,
}));

/** The awards for passing tower floors, by the floor's dungeon id. */
export const passAwards = defineClaims('dungeons.passAwards');

/** By dungeon type: how many stages the player has passed for the first time today. */
export const today = defineDailyState('dungeons.today', () => ({ passed: {} as Record<number, number> }));

export const hasRealmPrivilege = (player: Player): boolean => hasPrivilege(player, Privilege.secretRealm);

/** The player's entries for today, by dungeon type. */
export const entries = defineTries('dungeons.entries', {
  free: (player, type) =>
    (dungeonTypes.row(type)?.count ?? 0) + privilegeEntries(type === Type.fairyland && hasRealmPrivilege(player)),
  buyLimit(player, type) {
    if (type === Type.fairyland) return REALM_BUYS + Number(hasRealmPrivilege(player));
    return hasFloors(type) ? FLOOR_BUYS : ENTRY_PURCHASE_LEVELS.filter((level) => player.role.vip_lev >= level).length;
  },
  price: (ordinal, type) => entryPrice(type, ordinal),
});

export const hasPassed = (player: Player, dungeonId: number): boolean => dungeonId in progress.of(player).passed;

/**
 * How many stages of a chain are won. A stage can only be won after all stages before it, so this is a binary search.
 */
export function stagesWon<Stage>(chain: readonly Stage[], isWon: (stage: Stage) => boolean): number {
  let won = 0;
  let end = chain.length;
  while (won < end) {
    const middle = Math.floor((won + end) / 2);
    const stage = chain[middle];
    if (stage && isWon(stage)) won = middle + 1;
    else end = middle;
  }
  return won;
}

export function floorsOf(player: Player, type: number): number {
  const { passed } = progress.of(player);
  return stagesWon(gDgnBase(type), ({ id }) => id in passed);
}

/**
 * How many floors a simulated player has passed: as many as its power allows. On a road only part of that power counts.
 */
export function simulatedFloors({ lev, fc }: Profile, type: number): number {
  const reach = roadRealmOf(type) ? fc * 0.4 : fc;
  return lev < openingLevelOf(type) ? 0 : stagesWon(gDgnBase(type), (row) => guardPower(row) <= reach);
}

/** How many more road floors the player may pass today. 0 for all other types. */
export function passLimit(player: Player, type: number): number {
  if (!roadRealmOf(type)) return 0;
  const left = gDgnBase(type).length - floorsOf(player, type);
  return Math.min(left, ROAD_FLOORS_A_DAY - (today.of(player).passed[type] ?? 0));
}

const isToday = ({ now }: World, weekdays: readonly number[] = []) => weekdays.includes(dateAt(now).weekday);

export const isRoadOpen = (world: World, realm: number): boolean => isToday(world, ROAD_DAYS[realm - 1]);

export function isStageOpen(world: World, { type, id }: DungeonBaseRow): boolean {
  if (type === Type.fairyland) return isToday(world, REALM_DAYS[realmOfStage(id) - 1]);
  return !roadRealmOf(type) || isRoadOpen(world, roadRealmOf(type));
}

export const hasSecretRealms = ({ lev }: Profile): boolean => lev >= EFunOpenLevel.fairyland;
