/** Calculations that the client and the server share. */
import type { ConfigReward } from '#items/tables';
import { Positions } from './GuildConst';
import { bossGuildBands, bossRules, chapterBands, skillCosts, skillPositions } from './tables';

const { Member, Elder, ScoutLeader, Leader } = Positions;

/** The posts to which a player with the post `own` can move a member with the post `post`. */
export function postsFor(own: number, post: number): number[] {
  if (own < ScoutLeader || post >= own) return [];
  if (post > Member) return [Member];
  return own === Leader ? [ScoutLeader, Elder] : [Elder];
}

/** The price of a skill level; empty beyond the highest level. */
export const gGdSkillLoss = (pos: number, lev: number): ConfigReward[] => skillCosts.row(pos * 1000 + lev)?.loss ?? [];

/** The attribute that a skill raises, and by how much for each level. */
export function skillAttr(career: number, pos: number): { id: number; step: number } {
  const [[id, step] = [0, 0]] = Object.entries(skillPositions.row(career * 10 + pos)?.base_attr ?? {});
  return { id: Number(id), step };
}

/**
 * The position of the skill that can be raised next. The six skills rise in turn, so it is the first skill that is
 * lower than the one before it. If all are equal, it is the first.
 */
export const nextPosition = (levels: readonly number[]): number =>
  Math.max(
    0,
    levels.findIndex((lev, index) => lev < (levels[index - 1] ?? 0)),
  ) + 1;

export const totalOf = (values: readonly number[]): number => values.reduce((sum, value) => sum + value, 0);

export const bandsOfChapter = (id: number) =>
  chapterBands
    .rows()
    .filter(({ dungeon_id }) => dungeon_id === id)
    .sort((a, b) => a.min - b.min);

export const guildBandsOf = (worldLevel: number, unitId: number) =>
  bossGuildBands
    .rows()
    .filter((row) => row.unit_id === unitId && row.world_lev_lower <= worldLevel && worldLevel <= row.world_lev_upper);

/** How many points a successful plunder takes from an opponent with this score. */
export const plunderOf = (score: number): number => Math.floor((score * (bossRules.row(1)?.snatch_rate ?? 0)) / 10_000);
