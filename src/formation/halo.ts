import { heroModels } from '#framework/anim/tables';
import { EbHaloType } from './EmbattleConst';

const REALMS = [1, 2, 3, 4];

/** How many of the heroes belong to a realm. A hero without a table row counts as Wei. */
export const countOfRealm = (baseIds: readonly number[], realm: number): number =>
  baseIds.filter((baseId) => (heroModels.row(baseId)?.realm ?? 1) === realm).length;

/** The halo of a side, from the number of its heroes in each realm. */
export function haloOfCounts(counts: readonly number[]): number {
  const realmsWith = (heroes: number) => counts.filter((count) => count === heroes).length;
  if (realmsWith(3) === 2) return EbHaloType.dang;
  if (realmsWith(2) === 3) return EbHaloType.san;
  if (realmsWith(6)) return EbHaloType.yi;
  if (realmsWith(3)) return EbHaloType.tong;
  if (realmsWith(4)) return EbHaloType.ming;
  return realmsWith(5) ? EbHaloType.an : EbHaloType.none;
}

/** The halo that these heroes give. */
export const getMatrixHaloType = (baseIds: readonly number[]): number =>
  haloOfCounts(REALMS.map((realm) => countOfRealm(baseIds, realm)));

/** The path of a halo's icon, relative to the icon folder. */
export const haloIconPath = (haloId: number) => `matrix/halo${haloId}.png`;
