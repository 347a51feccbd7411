/** The items of several small item groups: red packets, and the tools for the maze and the passes. */
import { ItemGroup as Group, item, Way } from './item';
import { Item } from './items.data';
import { tally } from './objects';

/**
 * Red packets have no `gives`, `draws` or `choices`, from which `item` would derive a `use_type`
 * of 1, so it is set here. `isuseall` and `isredpoint` stay 0. Sharing one object is fine, as
 * `item` only reads its options.
 */
const usable = { use_type: 1, ways: [Way.event] };

/**
 * The maze potion and the pass experience set no `use_type`, so theirs stays 0.
 */
export default [
  item(
    Item.redPacket,
    '吉庆红包',
    tally('#d03020', '福'),
    4,
    Group.redPacket,
    '使用后向全服发出一个元宝红包。',
    usable,
  ),
  item(
    Item.anniversaryRedPacket,
    '周年红包',
    tally('#d03020', '庆'),
    5,
    Group.redPacket,
    '使用后向全服发出一个元宝大红包。',
    usable,
  ),
  item(
    Item.returnRedPacket,
    '回归红包',
    tally('#d03020', '归'),
    4,
    Group.redPacket,
    '使用后向全服发出一个铜钱红包。',
    usable,
  ),
  item(
    Item.mazePotion,
    '神秘药水',
    ['porcelain-vase', '#48b868'],
    4,
    Group.maze,
    '在单骑救主中使用，可救回阵亡的武将。',
    {
      ways: [Way.maze],
    },
  ),
  item(Item.passExp, '战令经验', ['scroll-unfurled', '#f0b070'], 3, Group.passExp, '积满即可提升战令等级。', {
    ways: [Way.dailyTasks],
  }),
];
