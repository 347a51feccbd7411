import { numberToChinese } from '#framework/util/StringUtil';

const HIGHEST_JADE_STAGE = 5;

/**
 * The pictures for a number of stars: up to five golden stars, then one to four red ones for 6 to 9, and one purple
 * star from 10 on. Equipment always has golden stars.
 */
export function starPictures(star: number, isEquipment = false): string[] {
  if (isEquipment || star <= 5) return Array(Math.max(0, star)).fill('sys_icon_star1');
  return star < 10 ? Array(star - 5).fill('sys_icon_star2') : ['sys_icon_star3'];
}

export const jadeStageText = (stage: number): string =>
  stage > 0 ? `${numberToChinese(Math.min(stage, HIGHEST_JADE_STAGE))}阶` : '';
