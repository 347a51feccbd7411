/*
 * Turns the three entries of PERIODS into the rows of a draw: the period itself, its prize pool,
 * its points shop and its place in the calendar. Each builder takes one entry, and `unique_id`
 * ties the rows of that entry together. The order of `show_item` matters, since the first bag is a
 * stage reward and the third is both the featured prize and the last stage reward. The `fill`
 * callbacks ask for an item row for each showcased and drawn id.
 */
import {
  KitClass,
  type KitPeriod,
  type KitPrize,
  kitPeriods,
  kitPrizes,
  kitWares,
} from '#activities/festivals/kitDraw/tables';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { saved } from '#content/build/savedNumbers';
import { fill, keyedBy } from '#content/build/tables';
import { schedule } from '#content/calendar/schedule';
import { silkBagId, silkBags } from '#content/heroes/silk/silk.data';
import { Item } from '#content/items/items.data';
import { gain, loss } from '#content/items/rewards';
import { HeroConst } from '#heroes/roster/HeroConst';
import { itemConfigs } from '#items/tables';
import * as P from './prizes';

/**
 * Typed by hand, so a change of the odds must be repeated here: the 50% of rule 1 comes from the
 * two equal red shares in `poolOf`. The counts in rules 2 and 3 stand in no row filled below.
 */
const RULES = [
  '1.获得红色锦囊时，有50%的概率为本期UP锦囊',
  '2.每次十连必得紫色或更好的锦囊',
  '3.每30次必得橙色锦囊，每100次必得红色锦囊；获得后对应的次数重新计算',
  '4.每开启1次获得1点积分，可在积分商店兑换',
].join('\n');

// biome-ignore format: a table
const PERIODS = [
  { unique_id: 1004003, activity_id: 2002, entrance: EEnterType.midm, first_day: 8, days: 7, show_item: ['侵掠如火', '乘风纵火', '所向无前', '斩将夺旗', '攻其无备'].map(silkBagId) },
  { unique_id: 1005010, activity_id: 2001, entrance: EEnterType.swing, first_day: 15, days: 7, show_item: ['其疾如风', '深根固本', '百战不殆', '百步穿杨', '其徐如林'].map(silkBagId) },
  { unique_id: 1006003, activity_id: 2003, entrance: EEnterType.propi, first_day: 22, days: 4, show_item: ['不动如山', '神出鬼没', '金城汤池', '雷霆万钧', '难知如阴'].map(silkBagId) },
];

/** The featured silk bag of a period: the third item of its showcase. */
const featuredOf = (showItems: readonly number[]) => silkBags.find(({ id }) => id === showItems[2]);
const bagsOf = (color: number) => silkBags.filter((bag) => bag.color === color).map(({ id }) => gain(id));

/**
 * Weights are hundredths of a percent: 50 + 50 + 400 + 2000 + 7500 = 10000. The five prizes of the
 * last class get 7500 / 5 = 1500 each. A class with an empty list yields no rows, and the total
 * then falls short by its share.
 */
function poolOf({ unique_id, show_item }: (typeof PERIODS)[number]): KitPrize[] {
  const featured = featuredOf(show_item)?.id ?? 0;
  /** The prizes of one class. They divide the chance of the class evenly. */
  const share = (type: number, percent: number, things: ReturnType<typeof bagsOf>, is_up = 0) =>
    things.map(({ base_id, num }) => ({
      unique_id,
      type,
      is_up,
      item_id: base_id,
      number: num,
      weight: (100 * percent) / things.length,
    }));
  // The red class is split into two halves, the featured bag alone and the other bags of color 5.
  // Without the filter the featured bag would also win from the second half and exceed its 50%.
  return [
    ...share(KitClass.red, 0.5, [gain(featured)], 1),
    ...share(
      KitClass.red,
      0.5,
      bagsOf(5).filter(({ base_id }) => base_id !== featured),
    ),
    ...share(KitClass.orange, 4, bagsOf(4)),
    ...share(KitClass.purple, 20, bagsOf(3)),
    ...share(KitClass.other, 75, [
      gain(Item.strategy, 30),
      gain(Item.strategy, 60),
      P.coin(50_000),
      P.growthPills(60),
      P.heroExp(30_000),
    ]),
  ];
}

/**
 * Ten draws at once cost 2000 gold instead of 2200, but keys give no discount. The bonus for ten
 * is exactly ten times the single one.
 */
const periodOf = ({ unique_id, show_item }: (typeof PERIODS)[number]): KitPeriod => ({
  unique_id,
  show_item,
  activity_name: '东汉秘宝',
  desc: RULES,
  record_id: featuredOf(show_item)?.favours[0] ?? 1,
  single_award: [P.heroExp(5000)],
  multi_award: [P.heroExp(50_000)],
  single_gold_loss: [loss(Item.gold, 220)],
  multi_gold_loss: [loss(Item.gold, 2000)],
  single_item_loss: [loss(Item.kitKey, 1)],
  multi_item_loss: [loss(Item.kitKey, 10)],
  stages: [
    { stage: 10, items: [P.kitKeys(1)] },
    { stage: 30, items: [gain(Item.strategy, 500)] },
    { stage: 60, items: [gain(show_item[0] ?? 0)] },
    { stage: 100, items: [P.kitKeys(10)] },
    { stage: 200, items: [gain(show_item[2] ?? 0)] },
  ],
});

/**
 * `P.shelf` derives ids from positions, so the first ware of 1004003 becomes 100400301. A ware
 * inserted in the middle shifts the ids of those after it. Bags of color 5 cost 200 with a limit
 * of 1 from level 60, the others 50 with a limit of 2.
 */
const waresOf = ({ unique_id, show_item }: (typeof PERIODS)[number]) =>
  P.shelf(unique_id, [
    [P.coin(50_000), 2, 0],
    [gain(Item.strategy, 100), 5, 10, { value: 1 }],
    [P.growthPills(200), 5, 10],
    ...show_item.map(
      (id): P.Ware =>
        silkBags.find((bag) => bag.id === id)?.color === 5 ? [gain(id), 200, 1, { level: 60 }] : [gain(id), 50, 2],
    ),
  ]);

export default [
  fill(
    kitPeriods,
    keyedBy(PERIODS.map(periodOf), ({ unique_id }) => unique_id),
    ({ show_item }, needs) => {
      for (const id of show_item) needs.row(itemConfigs, id);
    },
  ),
  fill(kitPrizes, P.numbered(PERIODS.flatMap(poolOf)), ({ item_id }, needs) => needs.row(itemConfigs, item_id)),
  ...PERIODS.map((period) => fill(kitWares, waresOf(period), P.checkAward)),
  saved('kitWares', kitWares, ({ award }) => P.goodsOf(...award)),
  // The draw opens at the level from which players can store silk bags.
  schedule(PERIODS.map(({ show_item: _, ...run }) => ({ ...run, every: 28, lev: HeroConst.HSLIKOPLV_SGC }))),
];
