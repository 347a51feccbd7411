/** The lists and red dots of the artifact screens, computed from what the player owns. */
import { GlobalParam, globalParam } from '#framework/global/tables';
import type { Amount } from '#items/tables';
import { EGodAnimalListUiType, GAConst, type GAPage, TRANSFORM_STARS } from './GAConst';
import type { Artifact, Deployed } from './growth';
import * as growth from './growth';

export interface Holdings {
  /** All of the player's artifacts, deployed or not. */
  stored: readonly Artifact[];
  deployed: readonly Deployed[];
  roleLevel: number;
  /** How many the player has of an item or a currency. */
  owned(baseId: number): number;
}

/** An artifact gets its assist page once the player has `count` artifacts of at least this colour. */
const ASSIST_NEEDS = { count: 3, color: 4 };

const inService = ({ deployed }: Holdings) =>
  deployed.flatMap(({ artifact, assist }) => [artifact, assist ?? []].flat());
const kindServes = (held: Holdings, baseId: number) => inService(held).some(({ base_id }) => base_id === baseId);
const canPay = ({ owned }: Holdings, costs: readonly Amount[]) =>
  costs.every(({ base_id, num }) => owned(base_id) >= num);
const reaches = ({ roleLevel }: Holdings, key: 202 | 203) => roleLevel >= (globalParam(key) ?? 0);

export const placeOf = ({ deployed }: Holdings, id: number) => deployed.find(({ artifact }) => artifact.id === id);
export const assistedBy = ({ deployed }: Holdings, id: number) => deployed.find(({ assist }) => assist?.id === id);

/** The artifacts that are neither deployed nor an assist. */
export function spareArtifacts(held: Holdings): Artifact[] {
  const serving = inService(held);
  return held.stored.filter(({ id }) => !serving.some((other) => other.id === id));
}

/** How many copies of an artifact the player could use up for its next star. */
export const findGodAnimalNum = (held: Holdings, { base_id, id }: Pick<Artifact, 'base_id' | 'id'>): number =>
  spareArtifacts(held).filter((other) => other.base_id === base_id && other.id !== id && growth.isFresh(other)).length;

/** Whether this artifact would be better than the one that is deployed at the position. */
function improves(held: Holdings, pos: number, { base_id, color, star }: Artifact): boolean {
  const holder = held.deployed.find((place) => place.pos === pos)?.artifact;
  if (holder?.base_id === base_id) return star > holder.star;
  if (kindServes(held, base_id)) return false;
  return !holder || color > holder.color || (color === holder.color && star > holder.star);
}

export const hasBetter = (held: Holdings, pos: number): boolean => held.stored.some((it) => improves(held, pos, it));

/** The pages of an artifact's main window, each with its red dot. */
export function pagesOf(held: Holdings, artifact: Artifact): Partial<Record<GAPage, boolean>> {
  const { id, lev, star, isHx } = artifact;
  if (id === 0) return { levUp: false };
  const pages: ReturnType<typeof pagesOf> = {
    levUp: lev < growth.levelCap(artifact) && canPay(held, growth.getLvCost(artifact)),
  };
  if (star < growth.starCap(isHx)) {
    const { copies, materials } = growth.getStUpCost(artifact);
    pages.starUp = findGodAnimalNum(held, artifact) >= copies && canPay(held, materials);
  }
  if (assistedBy(held, id)) return pages;
  if (growth.canTransform(artifact) && reaches(held, GlobalParam.artifactTransformLevel))
    pages.huanxing = star >= TRANSFORM_STARS && canPay(held, growth.transformCost());
  const great = held.stored.filter(({ color }) => color >= ASSIST_NEEDS.color);
  if (isHx && reaches(held, GlobalParam.artifactAssistLevel) && great.length >= ASSIST_NEEDS.count) {
    const place = placeOf(held, id);
    const isVacant = place !== undefined && !place.assist && held.deployed.length >= GAConst.MPOS_SGC;
    pages.xiezhen = isVacant && spareArtifacts(held).some(({ base_id }) => !kindServes(held, base_id));
  }
  return pages;
}

export function checkPosRed(held: Holdings, pos: number): boolean {
  if (pos > growth.getPosCfg(held.roleLevel)) return false;
  const holder = held.deployed.find((place) => place.pos === pos)?.artifact;
  return hasBetter(held, pos) || (holder !== undefined && Object.values(pagesOf(held, holder)).includes(true));
}

export interface GAListEntry extends Artifact {
  /** The list that the entry belongs to, an `EGodAnimalListUiType`. */
  type: number;
  pos: number;
  isFight: boolean;
  red: boolean;
}

/**
 * The entries of an artifact list: deployed artifacts first, then those that would improve the position, then
 * transformed ones, then the rest. Within each group, more stars come first.
 */
export function getLsByUiType(held: Holdings, type: number, pos = 0): GAListEntry[] {
  const { myAnimal, animalList, xiezhen } = EGodAnimalListUiType;
  const ownKind = held.deployed.find((place) => place.pos === pos)?.assist?.base_id;
  const rank = ({ isFight, red, isHx }: GAListEntry) => [isFight, red, isHx, true].indexOf(true);
  return (type === myAnimal ? held.stored : spareArtifacts(held))
    .filter(({ base_id }) => type !== xiezhen || base_id === ownKind || !kindServes(held, base_id))
    .map((artifact) => ({
      ...artifact,
      type,
      pos,
      isFight: placeOf(held, artifact.id) !== undefined,
      red: type === animalList && improves(held, pos, artifact),
    }))
    .sort((a, b) => rank(a) - rank(b) || b.star - a.star || b.base_id - a.base_id);
}

/**
 * If an artifact is below this level and the player can afford to go beyond it, the quick buttons also offer this
 * level.
 */
const MILESTONE = 100;

/** The levels to which the quick buttons can raise the artifact. */
export function quickLevels(held: Holdings, artifact: Artifact): number[] {
  let reached = artifact.lev;
  while (reached < growth.levelCap(artifact) && canPay(held, growth.getLvCost(artifact, reached + 1))) reached++;
  if (reached === artifact.lev) return [];
  return artifact.lev < MILESTONE && reached > MILESTONE ? [MILESTONE, reached] : [reached];
}
