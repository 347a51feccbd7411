import { int64 } from '#net/protocol';

const TEN_STARS = 10;
const STAR_NAMES = ['七', '六', '五', '四', '三', '二', '一', '零'];
const SHOWN_GROUPS = 3;
/**
 * Where a ranking's message holds the counts of a player's artifacts, from seven stars down to none. `val2` has the
 * first two counts, `val1` the others, and each count has some of the decimal digits. For example, `[10n ** 3n, 10n **
 * 6n]` stands for the three digits from the thousands up.
 */
const IN_VAL2 = [[10n ** 6n], [10n ** 3n, 10n ** 6n]] as const;
const IN_VAL1 = [
  [10n ** 14n],
  [10n ** 12n, 10n ** 14n],
  [10n ** 9n, 10n ** 12n],
  [10n ** 6n, 10n ** 9n],
  [10n ** 3n, 10n ** 6n],
  [1n, 10n ** 3n],
] as const;

type Digits = readonly [unit: bigint, above?: bigint];

/**
 * Says how many heroes the player has in the highest class. `val1` is the class, which is 10 for ten stars and more for
 * awakened heroes. `val2` is the number of heroes.
 */
export function heroClassLabel(val1: int64, val2: number): string {
  const stage = val1.dataNum - TEN_STARS;
  return `${stage > 0 ? `觉醒${stage}阶` : '十星'}武将数量 : ${val2}`;
}

const unpack = (packed: bigint, places: readonly Digits[]) =>
  places.map(([unit, above]) => (above ? packed % above : packed) / unit);

/**
 * Packs counts into the digits of a number. A count that is too large for its digits becomes the highest number that
 * fits.
 */
const pack = (counts: readonly number[], places: readonly Digits[], most: bigint) =>
  places.reduce((sum, [unit, above = most], index) => {
    const count = BigInt(counts[index] ?? 0);
    const room = above / unit - 1n;
    return sum + (count < room ? count : room) * unit;
  }, 0n);

/**
 * Packs the counts of artifacts by stars, from seven down to none, for the ranking's message. `val1` may exceed 2^53,
 * so it is an `int64`.
 */
export function packStarCounts(counts: readonly number[]): { val1: int64; val2: number } {
  return {
    val1: int64.from(String(pack(counts.slice(IN_VAL2.length), IN_VAL1, 10n ** 18n))),
    val2: Number(pack(counts, IN_VAL2, 10n ** 9n)),
  };
}

/**
 * How many artifacts a player has with seven stars, six stars and so on, as text. Only the first three counts that are
 * not 0 are included.
 */
export function artifactStarSummary(val1: int64, val2: number): string {
  return [...unpack(BigInt(val2), IN_VAL2), ...unpack(BigInt(val1.dataStr), IN_VAL1)]
    .flatMap((count, index) => (count > 0n ? `${STAR_NAMES[index]}星 : ${count}   ` : []))
    .slice(0, SHOWN_GROUPS)
    .join('');
}
