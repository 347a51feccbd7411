/*
 * Defines the gift group's bags and boxes as build jobs, each with a catalogue row and a picture.
 * Contents come as `gives` (all of it is handed out), `draws` (one entry, by weight) or `choices`
 * (the player picks). Since each entry has at least one of these, `item` marks them all as usable.
 * The descriptions repeat the amounts as plain text, so a changed amount needs a changed
 * description too.
 */
import { cast } from '#content/heroes/cast/cast.data';
import { FRAGMENTS_PER_HERO } from '#content/heroes/heroItems';
import { gain, ItemGroup, item, Way } from './item';
import { Item, REALM_FRAGMENTS } from './items.data';
import { casket } from './objects';

const { gift } = ItemGroup;

/**
 * The weights in each `draws` list add up to 100, so they read as percentages: the gold purse
 * yields 20, 66 or 188 gold at 60, 30 and 10, or 50.6 on average. `choices` alone would set `type`
 * to 3; the hero box passes 4, which wins because `item` spreads the remaining options last. A
 * hero's fragments carry the hero's own id, so ids from `cast` go straight into `gain`.
 */
export default [
  item(Item.coinBag, '小袋铜钱', ['swap-bag', '#d8a868'], 2, gift, '打开后获得1万铜钱。', {
    gives: [gain(Item.coin, 10_000)],
  }),
  item(Item.coinChest, '大箱铜钱', casket('#7a4a20'), 3, gift, '打开后获得10万铜钱。', {
    gives: [gain(Item.coin, 100_000)],
  }),
  item(Item.heroExpScroll, '兵法残卷', ['scroll-unfurled', '#c8e0a0'], 2, gift, '研读后获得1万武将经验。', {
    gives: [gain(Item.heroExp, 10_000)],
  }),
  item(Item.heroExpBook, '孙子兵法', ['book-pile', '#f0c878'], 4, gift, '研读后获得10万武将经验。', {
    gives: [gain(Item.heroExp, 100_000)],
  }),
  item(Item.goldPurse, '元宝锦袋', ['swap-bag', '#f05840'], 4, gift, '打开后随机获得20至188元宝。', {
    draws: [
      [60, gain(Item.gold, 20)],
      [30, gain(Item.gold, 66)],
      [10, gain(Item.gold, 188)],
    ],
    ways: [Way.event],
  }),
  item(
    Item.supplyBox,
    '军资宝箱',
    casket('#2f6a9c', 'wheat'),
    3,
    gift,
    '内有2万铜钱、1万武将经验，另随机附赠一件道具。',
    {
      gives: [gain(Item.coin, 20_000), gain(Item.heroExp, 10_000)],
      draws: [
        [40, gain(Item.recruitOrder, 2)],
        [20, gain(Item.bronzeTripod)],
        [15, gain(Item.clayPot, 10)],
        [15, gain(Item.fourStarFragment, 10)],
        [10, gain(Item.heroOrder)],
      ],
      sell: 5000,
    },
  ),
  item(
    Item.giftHamper,
    '主公贺礼',
    casket('#a82820', 'asian-lantern'),
    5,
    gift,
    '内有200元宝、5万铜钱、5万武将经验、5枚招募令和1枚名将令。',
    {
      gives: [
        gain(Item.gold, 200),
        gain(Item.coin, 50_000),
        gain(Item.heroExp, 50_000),
        gain(Item.recruitOrder, 5),
        gain(Item.heroOrder),
      ],
      ways: [Way.event],
    },
  ),
  item(
    Item.supplyChoice,
    '军资自选箱',
    casket('#2f7060', 'scales'),
    3,
    gift,
    '可从铜钱、武将经验、进阶丹和招募令中任选一种。',
    {
      choices: [
        gain(Item.coin, 100_000),
        gain(Item.heroExp, 80_000),
        gain(Item.growthPill, 100),
        gain(Item.recruitOrder, 5),
      ],
    },
  ),
  item(
    Item.fragmentChoice,
    '阵营碎片自选箱',
    casket('#7a3ca8', 'vertical-banner'),
    5,
    gift,
    '可任选一国的5星随机碎片50个。',
    {
      choices: REALM_FRAGMENTS.map((id) => gain(id, 50)),
    },
  ),
  item(
    Item.heroChoice,
    '5星名将自选箱',
    casket('#b07818', 'dragon-head'),
    5,
    gift,
    '可从魏、蜀、吴、群中任选一名5星武将，获得足以合成的碎片。',
    {
      type: 4,
      choices: cast
        .filter(({ kind, star }) => kind === 'hero' && star === 5)
        .map(({ id, star }) => gain(id, FRAGMENTS_PER_HERO[star])),
      ways: [Way.event],
    },
  ),
];
