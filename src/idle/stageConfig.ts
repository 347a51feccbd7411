/**
 * Reads the campaign's tables, and splits texts that contain several values. If a row is missing, the result is empty.
 */

import type { PosData } from '#framework/util/TwVector';
import type { Amount } from '#items/tables';
import type { IdleRate } from './HangupConst';
import { type ChapterRow, chapters, type RewardColumn, stages } from './tables';

const pieces = (text: string | undefined, separator: string): string[] => (text ? text.split(separator) : []);

const integers = (text: string | undefined, separator: string): number[] =>
  pieces(text, separator).map((piece) => Number.parseInt(piece, 10));

function toPoint(text: string): PosData {
  const [x = 0, y = 0] = integers(text.split(':').at(-1), '#');
  return { x, y };
}

export const chapterOf = (stageId: number): ChapterRow | undefined => chapters.row(stages.row(stageId)?.chapter ?? 0);

export const stageIdsOf = (chapter: ChapterRow | undefined): number[] => integers(chapter?.list, ',');

export const awardItems = (column: RewardColumn = {}): Amount[] => Object.values(column);

export const getStageLimitLv = (stageId: number): number => stages.row(stageId)?.lev_limit ?? 0;

export function getStageHgInfo(stageId: number): IdleRate | undefined {
  const row = stages.row(stageId);
  return (
    row && { roleExp: row.pm_role_exp, heroExp: row.pm_hero_exp, coinCount: row.pm_coin, intelligence: row.pm_info }
  );
}

/** How far the stage is in its chapter, as text and as a share from 0 to 1. */
export function getCurFightStageInfo(stageId: number): { content: string; precent: number } | undefined {
  const ids = stageIdsOf(chapterOf(stageId));
  const place = ids.indexOf(stageId) + 1;
  return place > 0 ? { content: `${place}/${ids.length}`, precent: place / ids.length } : undefined;
}

/** The monster points of a chapter and the ways between them. `neighbours` and `born` refer to `points` by index. */
export interface Roads {
  points: PosData[];
  neighbours: Map<number, number[]>;
  born: number;
}

export function getChapterRoads(stageId: number): Roads {
  const chapter = chapterOf(stageId);
  const ways = pieces(chapter?.adj_point, ';').map((piece) => {
    const [from, to] = piece.split(':');
    return [Number(from) - 1, integers(to, '#').map((point) => point - 1)] as const;
  });
  return {
    points: pieces(chapter?.mon_point, ';').map(toPoint),
    neighbours: new Map(ways),
    born: (chapter?.born_point ?? 1) - 1,
  };
}

/** The points of the attack on the city, in walking order. */
export const getAtkCityPosGroup = (stageId: number): PosData[] =>
  pieces(chapterOf(stageId)?.atk_city_points, ';').map(toPoint);

export const getMapEffectIds = (stageId: number): number[] => integers(chapterOf(stageId)?.scene_effect, ';');

export const getStageMonsterGroup = (stageId: number): number[] => integers(stages.row(stageId)?.mon_warehouse, ';');

export function getStageMonsCountGroup(stageId: number): { count: number; weight: number }[] {
  return pieces(stages.row(stageId)?.monster_count, ';').map((piece) => {
    const [count = 1, weight = 0] = integers(piece, ':');
    return { count, weight };
  });
}

/** The members of the boss group, sorted by position. Positions start at 1. */
export function getStageBossMonster(stageId: number): { pos: number; baseId: number }[] {
  const members = pieces(stages.row(stageId)?.city_mon, ';').map((piece) => {
    const [pos = 1, baseId = 0] = integers(piece, '#');
    return { pos, baseId };
  });
  return members.sort((a, b) => a.pos - b.pos);
}
