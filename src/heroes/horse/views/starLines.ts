import { AttrNameConst } from '#framework/role/AttrNameConst';
import type { AttrLine } from '#ui';
import { attrValue } from '../../roster/HeroData';
import { type Horse, starAttrs, starRowOf } from '../growth';

/** What a horse's star gives: attack, life, and two bonuses in ten-thousandths. */
export function starFigures(horse: Horse, round = Math.floor): number[] {
  const attrs = starAttrs(horse, round);
  const { attr_per_1 = 0, attr_per_2 = 0 } = starRowOf(horse) ?? {};
  return [
    attrValue(attrs, AttrNameConst.Player_dmg) ?? 0,
    attrValue(attrs, AttrNameConst.Player_hp_max) ?? 0,
    attr_per_1,
    attr_per_2,
  ];
}

export const STAR_TITLES = ['攻击', '生命', '攻击生命加成', '抗暴闪避加成'];

/** Shows the values from `starFigures` before and after an upgrade, with the gains. */
export function showStarLines(lines: readonly AttrLine[], before: number[], after?: number[]): void {
  for (const [index, title] of STAR_TITLES.entries()) {
    const text = (value: number) => (index < 2 ? `${value}` : `${value / 100}%`);
    const now = before[index] ?? 0;
    const next = after?.[index];
    lines[index]?.show(title, text(now), next === undefined ? '已达上限' : `${text(next)} (+${text(next - now)})`);
  }
}
