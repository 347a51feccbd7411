import { numberToChinese } from '#framework/util/StringUtil';

const HIGHEST_JADE_STAGE = 5;

/** Up to five stars are golden, six to nine are that many less five in red, and ten or more are one purple star. */
export function starPictures(star: number, isEquipment = false): string[] {
  if (isEquipment || star <= 5) return Array(Math.max(0, star)).fill('sys_icon_star1');
  return star < 10 ? Array(star - 5).fill('sys_icon_star2') : ['sys_icon_star3'];
}

export const jadeStageText = (stage: number): string =>
  stage > 0 ? `${numberToChinese(Math.min(stage, HIGHEST_JADE_STAGE))}阶` : '';
