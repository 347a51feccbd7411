import { getFighting2 } from '#framework/global/fighting';
import { type AttrMap, AttrNameConst } from '#framework/role/AttrNameConst';
import { sumAmounts } from '#items/catalogue';
import { BASE_ID_WARE_SOUL } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { attrMap, type Piece, raised, withExattr } from '../equipment/pieces';
import { TREASURE_POSITIONS } from '../equipment/slots';
import { attrsWith, type Finished } from '../growth/attributes';
import type { Attr, HeroData } from '../roster/HeroData';
import {
  baseAttrs,
  colorOf,
  givenAttrs,
  LEVEL_ATTRS,
  levelOf,
  levelRow,
  refineRow,
  relatedCopies,
  TRACKS,
  Track,
} from './growth';
import { type MasterLevel, refineMasters, strengthenMasters, treasureInfos } from './tables';

export type WornPiece = Piece & { pos: number };
/** The ways to grow for which there are master levels. */
export type MasterTrack = typeof Track.strengthen | typeof Track.refine;
export const MASTER_TRACKS: readonly MasterTrack[] = [Track.strengthen, Track.refine];

export function getSealBasePower(treasure: Piece): number {
  const bonuses = TRACKS.map((track) => levelRow(treasure.base_id, track, levelOf(treasure, track))?.attr);
  return getFighting2(raised(baseAttrs(treasure.base_id), ...bonuses));
}

/**
 * Whether the candidate is the better treasure. The one with the higher colour is better and, within a colour, the one
 * with more power.
 */
export const getSealComparison = (current: Piece, candidate: Piece): boolean =>
  (colorOf(candidate.base_id) - colorOf(current.base_id) || getSealBasePower(candidate) - getSealBasePower(current)) >
  0;

/**
 * The treasure to wear instead of `worn`: the strongest candidate that is better and doesn't make the hero weaker. Of
 * several equally strong ones, the last.
 */
export const gSealBt = <Kind extends Piece>(
  worn: Piece | undefined,
  candidates: readonly Kind[],
  powerOf: (treasure: Piece) => number,
): Kind | undefined =>
  candidates
    .filter((candidate) => !worn || getSealComparison(worn, candidate))
    .reduceRight<Kind | undefined>((best, candidate) => {
      const rival = best ?? worn;
      return !rival || powerOf(candidate) > powerOf(rival) ? candidate : best;
    }, undefined);

/**
 * A hero's treasures with their effective levels: their own, or those that the dragon vein lends if they are higher.
 */
export function withLentLevels<Kind extends WornPiece>(worn: readonly Kind[], lent: HeroData['dgnSealList']): Kind[] {
  const atLeast = (treasure: Kind, track: Track, lev = 0) =>
    withExattr(treasure, LEVEL_ATTRS[track], Math.max(lev, levelOf(treasure, track)));
  return worn.map((treasure) => {
    const { dgnSealLev, dgnDesLev } = lent.find(({ dgnSealPos }) => dgnSealPos === treasure.pos) ?? {};
    return atLeast(atLeast(treasure, Track.strengthen, dgnSealLev), Track.destiny, dgnDesLev);
  });
}

/** The level of the lower one of a hero's two treasures. An empty position counts as 0. */
export const pairLevel = (worn: readonly WornPiece[], track: MasterTrack): number =>
  Math.min(
    ...TREASURE_POSITIONS.map((pos) =>
      levelOf(
        worn.find((treasure) => treasure.pos === pos),
        track,
      ),
    ),
  );

export const mastersOf = (track: MasterTrack) => (track === Track.refine ? refineMasters : strengthenMasters);

export const masterLevel = (worn: readonly WornPiece[], track: MasterTrack): number =>
  mastersOf(track)
    .rows()
    .findLast(({ need_lev }) => need_lev <= pairLevel(worn, track))?.lev ?? 0;

export const masterAttrs = (row: MasterLevel | undefined): Attr[] =>
  AttrNameConst.GETATTRLISTBYATTR(row?.attr ?? {}, true);

/** Everything that a hero gains from its treasures, including the master levels. */
export function treasureBonuses(
  worn: readonly WornPiece[],
  lent: HeroData['dgnSealList'],
  roleLevel: number,
  floors: number,
): AttrMap[] {
  if (worn.length === 0) return [];
  const counted = withLentLevels(worn, lent);
  return [
    ...counted.flatMap((treasure) => givenAttrs(treasure, roleLevel, floors).map(attrMap)),
    ...MASTER_TRACKS.map((track) => mastersOf(track).row(masterLevel(counted, track))?.attr ?? {}),
  ];
}

type Wearer = Finished & Pick<HeroData, 'dgnSealList'> & { seal_list: readonly WornPiece[] };

/** A hero's final attributes with this treasure in its position. */
export function attrsWearing(hero: Wearer, treasure: WornPiece, roleLevel: number, floors: number): Attr[] {
  const bonusesOf = (worn: readonly WornPiece[]) => treasureBonuses(worn, hero.dgnSealList, roleLevel, floors);
  const others = hero.seal_list.filter(({ pos }) => pos !== treasure.pos);
  return attrsWith(hero, bonusesOf([...others, treasure]), bonusesOf(hero.seal_list));
}

function returnsOf(treasure: Piece): Amount[] {
  const { base_id } = treasure;
  if (TRACKS.every((track) => levelOf(treasure, track) === 0)) {
    return [{ base_id: BASE_ID_WARE_SOUL, num: treasureInfos.row(base_id)?.resolve_soul ?? 0 }];
  }
  return [
    { base_id, num: 1 },
    ...TRACKS.flatMap((track) => levelRow(base_id, track, levelOf(treasure, track))?.back ?? []),
    ...relatedCopies(base_id, refineRow(base_id, levelOf(treasure, Track.refine))?.return_num),
  ];
}

/**
 * What the player gets for breaking up these treasures, by ascending base id. A treasure that was never raised turns
 * into `BASE_ID_WARE_SOUL` items. Any other comes back as new, with everything that raising it has cost.
 */
export const resolveReturns = (treasures: readonly Piece[]): Amount[] =>
  sumAmounts(treasures.flatMap(returnsOf)).sort((a, b) => a.base_id - b.base_id);
