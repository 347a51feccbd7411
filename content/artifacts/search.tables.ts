import { LATE_ARTIFACT } from '#artifacts/GAConst';
import { type SearchBand, type SearchPrize, searchBands, searchPrizes } from '#artifacts/tables';
import { byId, fill } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import { gain, loss } from '#content/items/rewards';
import { shelf, type Ware } from '#content/shop/shelf';
import { itemConfigs } from '#items/tables';
import { FAMOUS_ONCE_GOLD, FAMOUS_TEN_GOLD, GOODS_PER_GOLD_DRAW } from '#shop/recruit/RecruitConst';
import { fragmentOf, ofColor } from './kinds.data';

const WHOLE = 10000;

const band = (id: number, lev_min: number, lev_max: number): SearchBand => ({
  id,
  lev_min,
  lev_max,
  free_times: 3,
  gold_times: 10,
  single_item_loss: [loss(Item.artifactCompass)],
  multi_item_loss: [loss(Item.artifactCompass, 10)],
  single_gold_loss: [loss(Item.gold, FAMOUS_ONCE_GOLD)],
  multi_gold_loss: [loss(Item.gold, FAMOUS_TEN_GOLD)],
  single_award: [gain(Item.forgeStone, GOODS_PER_GOLD_DRAW)],
  multi_award: [gain(Item.forgeStone, 10 * GOODS_PER_GOLD_DRAW)],
});

const BANDS = [band(1, 1, 159), band(2, 160, 200)];

type Line = [item: number, number: number, weight: number];

/** The prizes with artifacts of one colour: first the whole artifacts, then their fragments in each stack size. */
const ofKinds = (ids: number[], whole: number, ...stacks: [number: number, weight: number][]): Line[] => [
  ...ids.map((id): Line => [id, 1, whole]),
  ...stacks.flatMap((stack) => ids.map((id): Line => [fragmentOf(id), ...stack])),
];

function poolOf({ id: unique_id }: SearchBand): Omit<SearchPrize, 'id'>[] {
  const ids = (color: number) =>
    ofColor(color).flatMap(({ id }) => (id === LATE_ARTIFACT && unique_id === 1 ? [] : id));
  // biome-ignore format: a table
  const classes: [title: string, lines: Line[]][] = [
    ['上古神器', ofKinds(ids(4), 3, [3, 27], [2, 150], [1, 250])],
    ['传说神器', ofKinds(ids(3), 100, [15, 150], [10, 200], [5, 250])],
    ['稀有神器', ofKinds(ids(2), 350, [10, 450])],
    ['材料', [
      [Item.forgeStone, 50000, 500], [Item.forgeStone, 30000, 400], [Item.forgeStone, 20000, 0],
      [Item.artifactSoul, 20, 100], [Item.artifactSoul, 10, 250], [Item.artifactSoul, 5, 400],
      [Item.ancientIron, 2000, 124], [Item.ancientIron, 1000, 250], [Item.ancientIron, 500, 450],
    ]],
  ];
  // The weight for the prize that is listed with weight 0: what the other prizes leave of the total weight.
  const rest = classes.flatMap(([, lines]) => lines).reduce((left, [, , weight]) => left - weight, WHOLE);
  return classes.flatMap(([award_title, lines], index) =>
    lines.map(([item_id, number, weight]) => ({
      unique_id,
      award_type: index + 1,
      award_title,
      item_id,
      number,
      weight: weight || rest,
    })),
  );
}

const prizes = BANDS.flatMap(poolOf).map((row, index) => ({ ...row, id: index + 1 }));

const SOLD = [
  Item.nuwaStone,
  Item.fuxiZither,
  Item.kunlunMirror,
  Item.heavenPagoda,
  Item.xuanyuanSword,
  Item.demonGourd,
  Item.panguAxe,
];

export default [
  fill(searchBands, byId(BANDS)),
  fill(searchPrizes, byId(prizes), ({ item_id, weight }, needs) => {
    needs.row(itemConfigs, item_id);
    needs.that(weight > 0, 'the other rows leave it no chance');
  }),
  shelf('GodAnimalLotto', [
    [Item.forgeStone, 10000, 100],
    [Item.artifactSoul, 1, 100],
    ...SOLD.map((id): Ware => [fragmentOf(id), 1, 200, { own: true }]),
  ]),
  shelf('Normal', [[Item.artifactCompass, 1, 200, { daily: 5, lev: 80 }]], 281),
];
