import type { AttrMap } from '#framework/role/AttrNameConst';
import { Quality } from '#items/PropsConst';
import { suitAttr, suitBase, suitMap } from '#items/tables';
import type { Attr } from '../roster/HeroData';
import { colorName, type Piece } from './pieces';

const SUIT_SIZES = [2, 3, 4];

/** The bonus for wearing `num` pieces of a suit. */
export interface SuitLine extends Attr {
  num: number;
  suitId: number;
  isActivate: boolean;
  /** The condition for the bonus, such as "（红色2星3件激活）". */
  desc: string;
  /** An additional effect that only golden suits have. */
  golden?: { title: string; desc: string; isActivate: boolean };
}

const suitOf = (baseId: number) => suitMap.row(baseId)?.suit_id;

const bonusOf = (suitId: number | undefined, num: number) =>
  suitAttr.rows().find((row) => row.suit_id === suitId && row.num === num);

/**
 * The best suit that is active with `num` pieces. A piece also counts for every lower suit. So this is the suit of the
 * `num`-th best piece.
 */
const reachedSuit = (worn: readonly Piece[], num: number): number | undefined =>
  worn.flatMap(({ base_id }) => suitOf(base_id) ?? []).sort((a, b) => b - a)[num - 1];

function checkSuit(num: number, worn: readonly Piece[], ownSuit: number): SuitLine[] {
  const reached = reachedSuit(worn, num);
  const suitId = reached ?? ownSuit;
  const suit = suitBase.row(suitId);
  const [first] = Object.entries(bonusOf(suitId, num)?.attr ?? {});
  if (!suit || !first) return [];
  const isGolden = reached !== undefined && suit.color >= Quality.golden;
  const goldenSuit = isGolden ? suitId : ownSuit;
  const extra = bonusOf(goldenSuit, num)?.desc;
  const title = `(金色${suitBase.row(goldenSuit)?.star}星${num}件激活)`;
  return [
    {
      num,
      suitId,
      key: Number(first[0]),
      value: first[1],
      isActivate: reached !== undefined,
      desc: `（${colorName(suit.color)}${suit.star}星${num}件激活）`,
      golden: extra ? { title, desc: extra, isActivate: isGolden } : undefined,
    },
  ];
}

/** The suit lines in a piece's tips. Empty if the piece belongs to no suit. */
export function suitLines(baseId: number, worn: readonly Piece[] = []): SuitLine[] {
  const own = suitOf(baseId);
  return own ? SUIT_SIZES.flatMap((num) => checkSuit(num, worn, own)) : [];
}

export const suitBonuses = (worn: readonly Piece[]): AttrMap[] =>
  SUIT_SIZES.flatMap((num) => bonusOf(reachedSuit(worn, num), num) ?? []).flatMap(({ attr, extra }) => [attr, extra]);
