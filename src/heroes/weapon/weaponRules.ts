import { IEquipAttrType } from '#framework/ComCt';
import { type AttrEntry, AttrNameConst } from '#framework/role/AttrNameConst';
import { getExattrVByK } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';
import { type Piece, raised } from '../equipment/pieces';
import { HeroConst } from '../roster/HeroConst';
import { ownTalents, type WeaponTalent, weaponLevels, weaponOwners, weaponTalents } from './tables';

export const OWN_TALENT_LEVEL = 25;
const TALENT_LOOK_AHEAD = 5;
const RESOLVE_GOLD = 50;

export const weaponLevel = (weapon: Pick<Piece, 'exattr'> | undefined): number =>
  getExattrVByK(weapon?.exattr, IEquipAttrType.weaponStren);

/** The base id of the hero to whom a divine weapon belongs. */
export const getHeroBaseIdByShenBingBaseId = (weaponId: number): number | undefined =>
  weaponOwners.rows().find(({ weapon_id }) => weapon_id === weaponId)?.base_id;

export const getHeroShenBingAttrList = (weaponId: number, lev: number): AttrEntry[] =>
  raised(AttrNameConst.GETATTRLISTBYATTR(itemConfigs.row(weaponId)?.attr ?? {}), weaponLevels.row(lev)?.attr);

/**
 * What the next level costs: copies that were never strengthened, and then everything else. Empty at the highest level.
 */
export function getShenBingStrengCostList(weaponId: number, lev: number): Amount[] {
  const { num = 0, loss = [] } = weaponLevels.row(lev) ?? {};
  return num > 0 ? [{ base_id: weaponId, num }, ...loss] : loss;
}

/** What the player actually pays for the next level: the common material replaces missing copies. */
export function strengthenPayment(weaponId: number, lev: number, cleanCopies: number): Amount[] {
  return getShenBingStrengCostList(weaponId, lev).flatMap((cost) => {
    if (cost.base_id !== weaponId || cost.num <= cleanCopies) return cost;
    return [
      { base_id: weaponId, num: cleanCopies },
      { base_id: HeroConst.HSBOM_SGC, num: cost.num - cleanCopies },
    ];
  });
}

/** All of a weapon's talents, by ascending level. */
export function talentsOf(weaponId: number): WeaponTalent[] {
  const own = ownTalents.row(weaponId);
  return weaponTalents.rows().map((common) => (own?.lev === common.lev ? own : common));
}

/** The weapon's next talent, if it is at most five levels away. */
export const getNextShenBingTalentInfoData = (weaponId: number, lev: number): WeaponTalent | undefined =>
  talentsOf(weaponId).find((talent) => talent.lev > lev && talent.lev <= lev + TALENT_LOOK_AHEAD);

/** The price of breaking up a weapon, in gold. */
export const resolvePrice = (lev: number): number => (lev > 0 ? RESOLVE_GOLD : 0);
