import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { dailyDungeonType as Type } from '#modes/trials/dungeons/DailyDungeonConst';
import { guardPower, roadRealmOf } from '#modes/trials/dungeons/dungeonRules';
import { realmOfStage } from '#modes/trials/realms/realmRules';
import type { DungeonBaseRow } from '#modes/trials/tables';
import { enemyOf } from '#server/fight/enemies';

/** By dungeon type, up to the dungeon for silk bags: the fight scene. It matches the painting on the dungeon's page. */
const SCENES = [0, 4, 2, 1, 5, 7, 8];
/** The fight scenes of the roads and the secret realms, by realm. */
const REALM_SCENES = { road: [0, 6, 3, 1, 5], secret: [0, 9, 8, 7, 4] };

/** The type of formation with which players fight a stage. */
export function formationOf({ type, id }: DungeonBaseRow): number {
  if (type === Type.fairyland) return embattleType.fairyland_wei + realmOfStage(id) - 1;
  if (roadRealmOf(type)) return embattleType.singCamp_wei + roadRealmOf(type) - 1;
  return type === Type.runningMan ? embattleType.runningMan : embattleType.base;
}

const { dungeon, singCamp_wei, singCamp_shu, singCamp_wu, singCamp_qun } = ERoundFightType;
const { fairyland_wei, fairyland_shu, fairyland_wu, fairyland_qun } = ERoundFightType;
const ROAD_FIGHTS = [dungeon, singCamp_wei, singCamp_shu, singCamp_wu, singCamp_qun];
const REALM_FIGHTS = [dungeon, fairyland_wei, fairyland_shu, fairyland_wu, fairyland_qun];

/** The bout for a stage, still without its attacker. */
export function boutOf(row: DungeonBaseRow) {
  const isSecret = row.type === Type.fairyland;
  const realm = isSecret ? realmOfStage(row.id) : roadRealmOf(row.type);
  return {
    type: (isSecret ? REALM_FIGHTS : ROAD_FIGHTS)[realm] ?? dungeon,
    scene: realm ? REALM_SCENES[isSecret ? 'secret' : 'road'][realm] : SCENES[row.type],
    defender: enemyOf({ ...row, fc: guardPower(row) }),
  };
}
