/** What an artifact is worth, and what its next steps cost. The server uses the same functions. */
import { IEquipAttrType } from '#framework/ComCt';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { type AttrEntry, AttrNameConst } from '#framework/role/AttrNameConst';
import { getExattrVByK, type ItemExAttr, sumAmounts } from '#items/catalogue';
import { type Amount, itemConfigs } from '#items/tables';
import { GAConst } from './GAConst';
import {
  artifactKinds,
  artifactLevels,
  artifactLooks,
  artifactPositions,
  artifactStars,
  assists,
  searchBands,
  searchPrizes,
  starSkills,
  transforms,
} from './tables';

export interface Artifact {
  /** The artifact's id in the storage, or 0 for a preview of an artifact that the player doesn't own. */
  id: number;
  base_id: number;
  color: number;
  lev: number;
  star: number;
  /** Whether the artifact is transformed. */
  isHx: boolean;
}

/** A deployed artifact, with the one that assists it. */
export interface Deployed {
  pos: number;
  artifact: Artifact;
  assist?: Artifact;
}

/** The share of the deployed artifacts' attributes that is split evenly among the six heroes. */
const SHARED = 0.2;

export function artifactOf(piece: { id?: number; base_id: number; exattr?: readonly ItemExAttr[] }): Artifact {
  const { id = 0, base_id, exattr } = piece;
  return {
    id,
    base_id,
    color: itemConfigs.row(base_id)?.color ?? 0,
    lev: Math.max(1, getExattrVByK(exattr, IEquipAttrType.godStren)),
    star: getExattrVByK(exattr, IEquipAttrType.godStar),
    isHx: getExattrVByK(exattr, IEquipAttrType.godChange) === 1,
  };
}

const levelRow = (color: number, lev: number) => artifactLevels.row(1000 * color + lev);
const starRow = (color: number, star: number) => artifactStars.row(100 * color + star);
export const getSkillDt = (baseId: number, star: number) => starSkills.row(100 * baseId + star);
export const getXzCfg = (color: number, star: number) => assists.row(100 * color + star);
export const transformCost = (): Amount[] => transforms.row(1)?.item_loss ?? [];

/** The id of an artifact's look, icon and skeleton. */
export const gHxBaseId = (baseId: number, isHx: boolean): number => baseId + Number(isHx);

export function lookOf(baseId: number, isHx = false) {
  const kind = artifactKinds.row(baseId);
  return kind && artifactLooks.row(kind.modelId + Number(isHx));
}

export const getPosLv = (pos: number): number | undefined => artifactPositions.row(pos)?.role_lv;

/** How many positions for artifacts are open at this player level. */
export const getPosCfg = (roleLevel: number): number =>
  artifactPositions.rows().filter(({ role_lv }) => role_lv <= roleLevel).length;

export const starCap = (isHx: boolean): number =>
  (isHx && globalParam(GlobalParam.artifactMaxStar)) || GAConst.MSTLV_SGC;

export function levelCap({ base_id, isHx }: Pick<Artifact, 'base_id' | 'isHx'>): number {
  const kind = artifactKinds.row(base_id);
  return (isHx ? kind?.change_max_lev : kind?.max_lev) ?? 1;
}

export const canTransform = ({ base_id, isHx }: Artifact): boolean =>
  !isHx && Boolean(artifactKinds.row(base_id)?.can_change);

/** What an artifact's stars and its transform each add to every attribute, in ten-thousandths. */
const bonusParts = ({ color, star, isHx }: Artifact) => [
  starRow(color, star)?.attr_per ?? 0,
  (isHx && transforms.row(1)?.attr_per) || 0,
];

/** What an artifact's stars and its transform together add to every attribute, in percent. */
export const bonusPercent = (artifact: Artifact): number => bonusParts(artifact).reduce((a, b) => a + b) / 100;

/** An artifact's attack, life and two defences, with its assist's bonus. */
export function getLvAttrLs(artifact: Artifact, assist?: Artifact): AttrEntry[] {
  const gained = levelRow(artifact.color, artifact.lev)?.attr ?? {};
  const help = (assist && getXzCfg(assist.color, assist.star)?.attr_per) ?? 0;
  return AttrNameConst.GETATTRLISTBYATTR(artifactKinds.row(artifact.base_id)?.base_attr ?? {}).map((entry) => {
    const plain = entry.value + (gained[entry.key] ?? 0);
    const own = bonusParts(artifact).reduce((sum, part) => sum + Math.floor((plain * part) / 10000), plain);
    return { ...entry, value: Math.floor(own + (own * help) / 10000) };
  });
}

export const heroShare = (value: number): number => Math.floor((SHARED * value) / 6);

/** What every hero gains from the deployed artifacts and their assists. */
export function totalBonus(deployed: readonly Deployed[]): AttrEntry[] {
  const sums = new Map(AttrNameConst.ATTR_POS_INDEX.map((key) => [key, 0]));
  const add = (key: number, value: number) => sums.set(key, (sums.get(key) ?? 0) + value);
  for (const { artifact, assist } of deployed) {
    for (const { key, value } of getLvAttrLs(artifact, assist)) add(key, value);
    const extra = (assist && getXzCfg(assist.color, assist.star)?.attr) ?? {};
    for (const [key, value] of Object.entries(extra)) if (value) add(Number(key), value);
  }
  return [...sums].map(([key, value], index) => ({ index, key, value: heroShare(value) }));
}

/** The cost of raising an artifact from its current level to `toLev`. */
export const getLvCost = ({ color, lev }: Artifact, toLev = lev + 1): Amount[] =>
  sumAmounts(Array.from({ length: toLev - lev }, (_, step) => levelRow(color, lev + step)?.item_cost ?? []).flat());

/** The cost of the next star: other artifacts of the same kind that have never been upgraded, and materials. */
export function getStUpCost({ color, star }: Artifact): { copies: number; materials: Amount[] } {
  const row = starRow(color, star);
  return { copies: Number(row?.loss.match(/^\{self,(\d+)\}$/)?.[1] ?? 0), materials: row?.item_loss ?? [] };
}

/**
 * Whether an artifact has never been upgraded. Only such artifacts can be used up as copies, and only while they are
 * neither deployed nor an assist.
 */
export const isFresh = ({ lev, star }: Artifact): boolean => lev === 1 && star === 0;

/**
 * What the player gets back for an artifact. `column` is `soul_score` if it is broken up, and `return` if it is reborn.
 * The player gets the amount in that column for each artifact that has gone into this one, and everything that its
 * upgrades have cost.
 */
function givenBack(artifact: Artifact, column: 'soul_score' | 'return'): Amount[] {
  const { base_id, color, lev, star, isHx } = artifact;
  const { num = 1, return: ofStars = [] } = starRow(color, star) ?? {};
  return [
    ...sumAmounts(artifactKinds.row(base_id)?.[column] ?? [], Math.max(1, num)),
    ...(isHx ? transformCost() : []),
    ...(levelRow(color, lev)?.return ?? []),
    ...ofStars,
  ];
}

const merged = (amounts: Amount[]) => sumAmounts(amounts).sort((a, b) => a.base_id - b.base_id);

export const resolveReward = (artifacts: readonly Artifact[]): Amount[] =>
  merged(artifacts.flatMap((artifact) => givenBack(artifact, 'soul_score')));

export const rebirthReward = (artifact: Artifact): Amount[] => merged(givenBack(artifact, 'return'));

/**
 * The prices and limits of the artifact search at a player level. Above the last range of levels, the last row applies.
 */
export const searchBand = (roleLevel: number) => searchBands.rows().findLast(({ lev_min }) => lev_min <= roleLevel);

export const searchPool = (bandId: number) => searchPrizes.rows().filter(({ unique_id }) => unique_id === bandId);
