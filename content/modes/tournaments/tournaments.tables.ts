import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { checkAward, gold, numbered } from '#content/items/prizes';
import { gain } from '#content/items/rewards';
import type { ConfigReward } from '#items/tables';
import { Border, Bubble, Title } from '#looks/lookIds';
import { CROSS_RULES, FIRST_RULE_TEXT } from '#modes/tournaments/rulesText';
import { crossAwards, localAwards } from '#modes/tournaments/tables';

/** The last rank of each reward band. All ranks in a band get the same reward. */
const BAND_ENDS = [1, 2, 4, 8, 16, 32, 64, 128];
/** How much each reward band gets, compared with the others. */
const SHARES = [20, 16, 13, 10, 8, 6, 4, 3];

/**
 * The reward bands of a tournament. `looks` lists the titles and other looks that the first bands also get, band by
 * band.
 */
const bands = (prizes: (share: number) => ConfigReward[], looks: readonly (readonly number[])[]) =>
  numbered(
    BAND_ENDS.map((up, index) => {
      const won = (looks[index] ?? []).map((id) => gain(id, 1));
      const award = [...prizes(SHARES[index] ?? 0), ...won];
      return {
        id: index + 1,
        low: (BAND_ENDS[index - 1] ?? 0) + 1,
        up,
        award,
        show_award: [...won, ...prizes(SHARES[index] ?? 0)],
      };
    }),
  );

export default [
  fill(
    localAwards,
    bands(
      (share) => [gold(20 * share), gain(Item.prestige, 50 * share)],
      [[Title.warlords, Border.warlords], [Title.warlords2], [Title.warlords3], [Bubble.warlords]],
    ),
    checkAward,
  ),
  fill(
    crossAwards,
    bands(
      (share) => [gold(40 * share), gain(Item.warlordsPoint, 100 * share)],
      [[Title.crossWarlords], [Title.crossWarlords2], [Title.crossWarlords3]],
    ),
    checkAward,
  ),
  texts(
    Object.fromEntries(
      CROSS_RULES.flatMap(({ title, desc }) => [title, desc]).map((text, index) => [FIRST_RULE_TEXT + index, text]),
    ),
  ),
];
