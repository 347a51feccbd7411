/*
 * Fills the tables of the arena league, its mirror season and its season pass, and supplies the
 * rule texts. The compact DIVISIONS rows are expanded into full division rows, and the mirror
 * season's rows are derived from those, so an edit to DIVISIONS reaches both. Zones and pass
 * rewards are generated from short lists by position. As the tables are filled, check callbacks
 * register the items and badge files that the rows refer to.
 */
import { saved } from '#content/build/savedNumbers';
import { fill, fillWhole, type References } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import * as prize from '#content/items/prizes';
import { gain, needsItems } from '#content/items/rewards';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { sumAmounts } from '#items/catalogue';
import { Bubble } from '#looks/lookIds';
import { badgeOf } from '#modes/arenas/paintings';
import {
  type DivisionRow,
  leagueTable,
  mirrorTable,
  type PassAwardRow,
  passAwards,
  passTerms,
} from '#modes/arenas/tables';
import { FAMILIES, NUMERALS, ZONES } from './league.data';

const { coin, gold, numbered } = prize;
const honour = (count: number) => gain(Item.honour, count);

/**
 * A compact division. `prefix` and `suffix` count from 1 and pick the family and the numeral. An
 * `item` of 0 means that there is no first-time award at all, whatever the count and coins say.
 */
type Row = [
  prefix: number,
  suffix: number,
  exp: number,
  item: number,
  count: number,
  coin: number,
  honour: number,
  gold: number,
];

/**
 * The divisions, from lowest to highest. Reaching a division for the first time gives the item and the coins. Each
 * settlement of the season gives the honour and the gold.
 */
// biome-ignore format: a table
const DIVISIONS: Row[] = [
  [1, 1, 30, 0, 0, 0, 250, 50],
  [2, 1, 60, Item.grandHuntCharm, 3, 100_000, 500, 60],
  [2, 2, 90, Item.grandHuntCharm, 5, 150_000, 750, 100],
  [3, 1, 90, Item.fourStarFragment, 30, 200_000, 1000, 125],
  [3, 2, 120, Item.heroOrder, 1, 250_000, 1250, 150],
  [3, 3, 120, Item.heroOrder, 1, 300_000, 1500, 175],
  [4, 1, 150, Item.huntCharm, 1, 350_000, 1750, 200],
  [4, 2, 150, Item.heroOrder, 2, 400_000, 2000, 225],
  [4, 3, 180, Item.heroOrder, 2, 450_000, 2250, 250],
  [5, 1, 180, Item.huntCharm, 1, 500_000, 2500, 300],
  [5, 2, 210, Item.swapJade, 50, 600_000, 2750, 350],
  [5, 3, 210, Item.swapJade, 50, 700_000, 3000, 400],
  [5, 4, 240, Item.swapJade, 100, 800_000, 3250, 450],
  [6, 1, 240, Item.gloryBox, 1, 1_000_000, 3500, 500],
  [6, 2, 270, Item.fiveStarFragment, 10, 1_200_000, 4000, 600],
  [6, 3, 270, Item.fiveStarFragment, 20, 1_400_000, 4500, 700],
  [6, 4, 300, Item.fiveStarFragment, 20, 1_600_000, 5000, 800],
  [7, 1, 360, Item.kingBox, 1, 2_000_000, 6000, 1000],
  [7, 2, 420, Item.summons, 1, 2_400_000, 7000, 1200],
  [7, 3, 480, Item.summons, 1, 2_800_000, 8000, 1400],
  [7, 4, 540, Item.summons, 1, 3_200_000, 9000, 1600],
  [7, 5, 999_999, Item.summons, 1, 3_600_000, 10_000, 1800],
];
/** From this division on, a promotion takes two wins. */
const LONG_SERIES = 10;
/** From this division on, a settlement also gives a chat bubble. */
const WITH_BUBBLE = 20;

/**
 * The second row shows the expansion: [2, 1, 60, grandHuntCharm, 3, 100_000, 500, 60] becomes
 * 白银散骑I with 60 experience to fill. Its first-time award is 3 charms, 100,000 coins and 200
 * honour, and each settlement gives 500 honour and 60 gold.
 */
const divisions = DIVISIONS.map(
  ([prefix, suffix, need_exp, item, count, coins, honours, golds], index): DivisionRow => {
    // Counts through all divisions regardless of family, from 1 to 22. Level 10 is the first
    // division of the fifth family and level 20 is the third of the seventh, so inserting a row
    // shifts where the two thresholds fall.
    const level = index + 1;
    return {
      name: `${FAMILIES[prefix - 1]?.name}${NUMERALS[suffix - 1]}`,
      prefix,
      suffix,
      need_exp,
      cond: level >= LONG_SERIES ? 2 : 1,
      frist_award: item ? [gain(item, count), coin(coins), honour(100 * level)] : '',
      blance_award: [...(level >= WITH_BUBBLE ? [gain(Bubble.arena, 1)] : []), honour(honours), gold(golds)],
    };
  },
);

/**
 * The divisions of a mirror season. Such a season is a third as long as an ordinary one, so players climb faster and
 * get smaller rewards.
 */
const mirrored = divisions.map(
  (row, index): DivisionRow => ({
    ...row,
    need_exp: index === divisions.length - 1 ? row.need_exp : 30 * Math.ceil(row.need_exp / 90),
    frist_award: index > 0 ? [prize.growthPills(20 * index), honour(40 * index)] : '',
    blance_award: [honour(120 * (index + 1)), gold(20 * (index + 1))],
  }),
);

/**
 * Makes 500 rows, although just the first 26 have names of their own. The rest are numbered groups
 * that borrow icons 7 to 26 in turn: index 26 becomes 分组27 with icon 7, index 45 gets icon 26 and
 * index 46 starts again at 7. Icon 26 is the last one painted, so a shorter ZONES would leave some
 * groups pointing at a picture that no job makes.
 */
const zones = Array.from({ length: 500 }, (_, index) => {
  // Past the end of ZONES this is undefined, which selects the numbered group below.
  const name = ZONES[index];
  return name
    ? { name: `${name}赛区`, icon: index + 1 }
    : { name: `分组${index + 1}`, icon: 7 + ((index - ZONES.length) % 20) };
});

/**
 * A value's place in this list is all that identifies it, so inserting one in the middle would
 * change the meaning of those after it. Some entries are strings that hold nested lists in the
 * table's own notation.
 */
const CONSTANTS = [
  100,
  100,
  '{{0,0},{23,30}}',
  0,
  21,
  1,
  1000,
  20,
  3,
  18,
  3,
  5,
  6,
  10,
  '[{63,1,2000},{20,1,20},{62,1,20}]',
  22,
];
/**
 * Prices in gold, told apart by position like the constants: three at 50, one at 100, then six at
 * 150.
 */
const PRICES = [50, 50, 50, 100, 150, 150, 150, 150, 150, 150];

/**
 * A first-time award may be an empty string, as in the lowest division, and then counts as an
 * empty list. The settlement award is a list in both kinds of season and can be spread directly.
 */
function checkDivision({ prefix, frist_award, blance_award }: DivisionRow, needs: References): void {
  needsItems(needs, [...(frist_award || []), ...blance_award]);
  needs.file(`assets/icon/${badgeOf(prefix)}`);
}

/**
 * Runs once for each kind of season. Constants, prices and zones come out the same in both, and
 * just the division rows differ.
 */
const sheets = (table: typeof leagueTable, rows: readonly DivisionRow[]) => [
  fill(table.constants, numbered(CONSTANTS.map((val) => ({ val })))),
  fill(table.divisions, numbered(rows), checkDivision),
  fill(table.prices, numbered(PRICES.map((price) => ({ gold: price })))),
  fill(table.zones, numbered(zones)),
];

/**
 * The numbers of wins that earn a pass reward: 1, then 5 to 100 in steps of five, 21 in all.
 */
const WINS = [1, ...Array.from({ length: 20 }, (_, index) => 5 * (index + 1))];
/**
 * Compared with the number of wins, not with the row's index. The rows for 85, 90, 95 and 100 wins
 * therefore have no free award.
 */
const LAST_FREE_ROW = 80;
const FREE = [honour(200), coin(200_000), prize.growthPills(200), prize.recruitOrders(2)];
const ADVANCED = [
  ...[prize.heroOrders(2), prize.fiveStarFragments(15), prize.huntCharms(2), prize.swapJade(30)],
  ...[prize.weaponIron(100), prize.nightPearls(100), prize.summons(1), prize.arenaOrders(10)],
];
/**
 * The award rows carry these numbers as `term_id`, while the rows from passTerm do not contain
 * theirs and are told apart by order. The two tables agree as long as this list keeps its order.
 */
const TERMS = [1, 2, 3];

const passRows = (term_id: number) =>
  WINS.map((win_num, index): PassAwardRow => {
    // Picks one prize as a list of one, moving on by a prize with each row and starting one
    // further in each term. In term 2 the row for 20 wins has index 4: 5 % 4 gives the free prize
    // at 1, the coins, and 5 % 8 gives the advanced prize at 5, the night pearls.
    const inTurn = <Prize>(prizes: readonly Prize[]) => prizes.slice((index + term_id - 1) % prizes.length).slice(0, 1);
    return {
      term_id,
      win_num,
      award: win_num > LAST_FREE_ROW ? '' : inTurn(FREE),
      award2: [gold(150), ...inTurn(ADVANCED)],
    };
  });

/**
 * The preview is added up from the term's own rows, so it follows a change to ADVANCED or WINS by
 * itself. The gold alone comes to 21 times 150, or 3150.
 */
const passTerm = (termId: number) => ({
  charge_id: 1302,
  buy_preview: [prize.heroOrders(5), prize.fiveStarFragments(25), honour(2000), prize.arenaOrders(15), coin(1_000_000)],
  preview: sumAmounts(passRows(termId).flatMap(({ award2 }) => award2)).map(({ base_id, num }) => gain(base_id, num)),
});

/**
 * The whole-table check of the pass awards covers the free prizes. The advanced ones are covered
 * by the terms, whose preview is summed from them. Text 10911 spells out in words what LONG_SERIES
 * sets, two wins above 铂金先锋, so the two have to change together.
 */
export default [
  ...sheets(leagueTable, divisions),
  ...sheets(mirrorTable, mirrored),
  saved('leagueDivisions', numbered(DIVISIONS), ([family, numeral]) => `division ${family}.${numeral}`),
  fill(passTerms, numbered(TERMS.map(passTerm)), (row, needs) =>
    needsItems(needs, [...row.buy_preview, ...row.preview]),
  ),
  fillWhole(passAwards, TERMS.flatMap(passRows), (rows, needs) =>
    needsItems(
      needs,
      rows.flatMap(({ award }) => award || []),
    ),
  ),
  texts({
    7737: "解锁进阶战令，段位赛的胜场可<font color='#8bff70'>额外领取</font>进阶奖励",
    10902: '每期首次提升至对应段位可手动领取',
    10903: '每期结束后通过邮件发放',
    10904: '限时段位赛',
    10905: `隔周开启一次，每期7天，主公等级须达到${EFunOpenLevel.kflol}级。每日23:30后停止匹配。`,
    10906: '镜像阵容',
    10907: '布阵时可用两张武将卡复制自己的武将，同一名武将因此可以多次上阵。',
    10908: '匹配与战斗',
    10909: '每天可免费匹配3次，另可购买5次，0点重置。胜利获得段位经验，失败扣除段位经验。',
    10910: '段位规则',
    10911: '经验满后进入晋级赛：铂金先锋及以下1局1胜，其上3局2胜。经验不足时先扣缓冲经验，用尽后才会降段。',
    10912: '首达奖励',
    10913: '每期首次达到一个段位，可领取一次该段位的奖励。',
    10914: '结算',
    10915: '每期结束时按段位通过邮件发放奖励，下一期从青铜士卒重新开始。',
  }),
];
