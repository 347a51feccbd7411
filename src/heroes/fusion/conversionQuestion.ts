/*
 * Builds the confirmation text for a conversion: the price, the change of the hero's name, then
 * the fate of its weapon. Everything comes from the arguments and the config tables, so the caller
 * works out both amounts.
 */
import { green } from '#framework/util/StringUtil';
import { itemConfigs } from '#items/tables';
import type { HeroData } from '../roster/HeroData';
import { getHName } from '../roster/rosterRules';
import { weaponOwners } from '../weapon/tables';
import { weaponLevel } from '../weapon/weaponRules';
import { CONVERSION } from './HeroFuseConst';

const change = (from: string, to: string) => `将${green(from)}转化为${green(to)}`;

function weaponClause({ weapon_list: [weapon] }: HeroData, newKind: number): string {
  // Only the first entry of `weapon_list` counts.
  if (!weapon) return "\n(<font color='#ce4848'>当前武将没佩戴神兵将不会进行神兵转化</font>。)";
  // A missing row gives an empty name but keeps the level.
  const named = (baseId = 0) => `${itemConfigs.row(baseId)?.name ?? ''}+${weaponLevel(weapon)}`;
  return `，并${change(named(weapon.base_id), named(weaponOwners.row(newKind)?.weapon_id))}`;
}

/** The confirmation before a conversion, as markup. */
export function conversionQuestion(hero: HeroData, material: HeroData, heroes: number, pills: number): string {
  // Both names use the converted hero's wake level, not the material's.
  const names = change(getHName(hero.wakeLev, hero.name), getHName(hero.wakeLev, material.name));
  const price = `即将消耗${material.name}（${CONVERSION.materialStar}星）x${heroes}、转化丹x${pills}`;
  return `${price}，${names}${weaponClause(hero, material.base_id)}\n转化后无法撤销，是否确认转化？`;
}
