import { heroBases } from '#heroes/roster/tables';
import { itemConfigs } from '#items/tables';
import { oddsText } from '#kit/draw/drawRules';
import { sectionsOf } from '#kit/draw/odds';
import { poolOf, UP_TYPE } from '../../kinds/drawRows';
import { type AwardInfo, validityOf } from './awardInfo';
import type { EventDraw } from './EventDraws';

export const nameOf = (baseId: number): string => (heroBases.row(baseId) ?? itemConfigs.row(baseId))?.name ?? '';

/** For draws that give whole heroes: the caption and the name of each prize class after the featured one. */
const HERO_CLASSES = [
  ['5星', '其他5星'],
  ['4星', '4星武将'],
  ['3星', '3星武将'],
];

/** Describes a draw for the reward window. The odds are computed from the same pool that the server draws from. */
export function awardInfoOf({ kind, row, ups, start_time, end_time }: EventDraw): AwardInfo {
  const featured = ups.map(({ base_id }) => base_id);
  const pool = poolOf(row, featured);
  const givesHeroes = kind === 'limitedRecruit' || kind === 'chosenRecruit';
  const [upCaption = '', ...captions] = row.classes;
  const classes: AwardInfo['classes'] = [
    ...pool
      .filter(({ type }) => type === UP_TYPE)
      .map((up) => [givesHeroes ? '5星 UP!' : upCaption, nameOf(up.item_id), oddsText([up], pool)] as const),
    ...captions.map((caption, index) => {
      const [first = caption, second = ''] = (givesHeroes && HERO_CLASSES[index]) || [];
      const prizes = pool.filter(({ type }) => type === UP_TYPE + 1 + index);
      return [first, second, oddsText(prizes, pool)] as const;
    }),
  ];
  const sections = sectionsOf(pool, ({ type }) => row.classes[type - 1] ?? '', givesHeroes);
  const odds = { title: '概率公示', note: validityOf({ start_time, end_time }), sections };
  return { start_time, end_time, featured, classes, odds, desc: row.desc, isHero: kind !== 'chosenArtifact' };
}
