import { cast } from '#content/heroes/cast/cast.data';
import { FRAGMENTS_PER_HERO } from '#content/heroes/heroItems';
import { gain, ItemGroup, item, Way } from './item';
import { casket } from './objects';

const { gift } = ItemGroup;

export default [
  item(2000010, '小袋铜钱', ['swap-bag', '#d8a868'], 2, gift, '打开后获得1万铜钱。', {
    gives: [gain('coin', 10_000)],
  }),
  item(2000020, '大箱铜钱', casket('#7a4a20'), 3, gift, '打开后获得10万铜钱。', {
    gives: [gain('coin', 100_000)],
  }),
  item(2000030, '兵法残卷', ['scroll-unfurled', '#c8e0a0'], 2, gift, '研读后获得1万武将经验。', {
    gives: [gain('hero_exp', 10_000)],
  }),
  item(2000040, '孙子兵法', ['book-pile', '#f0c878'], 4, gift, '研读后获得10万武将经验。', {
    gives: [gain('hero_exp', 100_000)],
  }),
  item(2000050, '元宝锦袋', ['swap-bag', '#f05840'], 4, gift, '打开后随机获得20至188元宝。', {
    draws: [
      [60, gain('gold', 20)],
      [30, gain('gold', 66)],
      [10, gain('gold', 188)],
    ],
    ways: [Way.event],
  }),
  item(2000060, '军资宝箱', casket('#2f6a9c', 'wheat'), 3, gift, '内有2万铜钱、1万武将经验，另随机附赠一件道具。', {
    gives: [gain('coin', 20_000), gain('hero_exp', 10_000)],
    draws: [
      [40, gain(1000070, 2)],
      [20, gain(1002020)],
      [15, gain(1002010, 10)],
      [15, gain(100010, 10)],
      [10, gain(1000080)],
    ],
    sell: 5000,
  }),
  item(
    2000070,
    '主公贺礼',
    casket('#a82820', 'asian-lantern'),
    5,
    gift,
    '内有200元宝、5万铜钱、5万武将经验、5枚招募令和1枚名将令。',
    {
      gives: [gain('gold', 200), gain('coin', 50_000), gain('hero_exp', 50_000), gain(1000070, 5), gain(1000080)],
      ways: [Way.event],
    },
  ),
  item(2000110, '军资自选箱', casket('#2f7060', 'scales'), 3, gift, '可从铜钱、武将经验、进阶丹和招募令中任选一种。', {
    choices: [gain('coin', 100_000), gain('hero_exp', 80_000), gain(1000050, 100), gain(1000070, 5)],
  }),
  item(2000120, '阵营碎片自选箱', casket('#7a3ca8', 'vertical-banner'), 5, gift, '可任选一国的5星随机碎片50个。', {
    choices: [100030, 100040, 100050, 100060].map((id) => gain(id, 50)),
  }),
  item(
    2000130,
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
