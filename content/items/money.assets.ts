/*
 * Builds the currencies and experience points as catalogue items, together with a sheet of their
 * small icons. Each table entry is used twice: once for the item's row and full picture, and once
 * for the small icon painted from the same art. The ids are written as plain numbers, and each
 * also becomes the `type` of its row.
 */
import { job } from '#content/build/assets';
import { type Art, ItemGroup, item, paintArt, Way } from './item';
import { coins, ingot, jadeDisc, pill, tally } from './objects';

/**
 * Unlike a material, a currency takes no further options, so the entry holds its sources directly.
 * An empty `ways` gives an empty `link` to start with. Art must be paintable, not a path, because
 * the small icon is painted from it.
 */
type Money = [
  id: number,
  name: string,
  art: Exclude<Art, { path: string }>,
  color: number,
  desc: string,
  ways: number[],
  smallIcon?: number,
];

/**
 * The last number names the small icon and is independent of the id. The two agree for the low
 * ids, but id 21 uses icon 30 and id 62 uses icon 32. Do not derive one from the other. Entries
 * such as 12, 15 and 20 have no small icon. None of these icon numbers is used in `MATERIALS`.
 */
const MONEY: Money[] = [
  [1, '经验', ['scroll-unfurled', '#8fd0f0'], 2, '主公经验，积满即可升级，开启更多玩法。', [], 1],
  [2, '元宝', ingot('#f6c02c'), 4, '通行天下的硬通货，可招募名将、购买珍稀道具。', [Way.dailyTasks, Way.recharge], 2],
  [4, '铜钱', coins('#dc9a48'), 2, '汉家五铢钱。培养武将、打造装备都少不了它。', [Way.coinDungeon, Way.levy], 4],
  [
    5,
    '将魂',
    ['spark-spirit', ['#bfe8ff', '#5a8cf0']],
    3,
    '武将留下的英魂，可在将魂商店兑换武将碎片。',
    [Way.temple],
    5,
  ],
  [6, '名望', ['gong', '#f0c040'], 3, '在竞技场扬名所得，可在竞技商店兑换道具。', [Way.arena], 6],
  [
    7,
    '战功',
    ['crossed-swords', ['#f4e4c0', '#e06a3c']],
    3,
    '沙场立功的凭证，可在远征商店兑换道具。',
    [Way.endlessTrial],
    7,
  ],
  [8, '寻宝积分', ['treasure-map', '#e8c888'], 3, '寻宝时积攒的积分，可在寻宝商店兑换道具。', [Way.treasureHunt], 8],
  [
    9,
    '军团贡献',
    tally('#8a2c50', '军'),
    3,
    '为军团出力的记录，可在军团商店兑换道具。',
    [Way.guildRite, Way.guildDungeon],
    9,
  ],
  [10, '友情点', ['peach', ['#ffd8c8', '#f06a7a']], 2, '桃园情谊，与好友互赠所得，可用于友情招募。', [Way.friends], 10],
  [12, 'vip经验', tally('#b07818', '贵'), 4, '积满即可提升VIP等级，享有更多特权。', [Way.recharge]],
  [
    13,
    '武将经验',
    ['tied-scroll', ['#b8f0a0', '#48a860']],
    2,
    '行军布阵的心得，用于提升武将等级。',
    [Way.expDungeon, Way.temple],
    13,
  ],
  [14, '游历值', ['bindle', '#e0b070'], 2, '派遣武将四处游历所需的盘缠。', [], 14],
  [15, '军团经验', ['flying-flag', '#78c0f0'], 2, '积满即可提升军团等级。', [Way.guildRite]],
  [
    16,
    '兵魂',
    ['relic-blade', ['#e8d8ff', '#9a60e0']],
    4,
    '神兵中蕴藏的精魄，可在神兵集市兑换神兵。',
    [Way.weaponDungeon],
    16,
  ],
  [
    17,
    '谋略',
    ['handheld-fan', ['#ffffff', '#90c8e0']],
    4,
    '运筹帷幄的智慧，可在锦囊集市兑换锦囊。',
    [Way.silkDungeon],
    17,
  ],
  [18, '玉璧', jadeDisc('#6cd0a0'), 4, '将军府招贤所得的美玉，可兑换名将碎片。', [], 18],
  [20, '器魂', ['fire-bowl', ['#ffe0a0', '#e08030']], 3, '分解宝器所得的灵韵，用于强化宝器。', [Way.temple]],
  [21, '逐鹿积分', ['deer', '#f0b860'], 4, '群雄逐鹿中赢得的积分，可兑换珍稀道具。', [Way.warlords], 30],
  [
    62,
    '上古玄铁',
    ['metal-bar', ['#b8c8e0', '#586888']],
    4,
    '天外陨铁，可在神器商城兑换神器碎片。',
    [Way.artifactSearch],
    32,
  ],
  [
    63,
    '锻器石',
    ['crystal-growth', ['#ffd0a0', '#d06030']],
    3,
    '淬炼神器的灵石，用于提升神器等级。',
    [Way.artifactSearch],
    36,
  ],
  [65, '荣誉', tally('#c04020', '荣'), 4, '跨服段位赛的嘉奖，可兑换珍稀道具。', [Way.league], 38],
  [67, '素锦', ['rolled-cloth', ['#fff0f4', '#e890b8']], 4, '蜀中上好的锦缎，可兑换武将时装。', [Way.event], 40],
  [69, '剑门币', coins('#a8c8e0'), 4, '剑门论剑的赏钱，可兑换珍稀道具。', [Way.ring], 42],
  [72, '龙战币', coins('#e86040'), 4, '龙战于野的赏钱，可兑换珍稀道具。', [Way.teamArena], 47],
  [74, '马魂', ['horse-head', ['#d0f4ff', '#58a0e8']], 4, '良驹的精魄，可在战马商店兑换战马。', [], 49],
  [75, '战马青草', ['high-grass', ['#d0f890', '#48a038']], 2, '塞外肥美的牧草，用于提升战马等级。', [Way.dice]],
  [76, '天命丹', pill('#a858e8'), 4, '感应天命的仙丹，用于提升宝器的命格等级。', []],
  [80, '奇门玉', jadeDisc('#b088f0'), 4, '奇门八卦阵中拾得的灵玉，可在阵中换取宝物。', [Way.eightGates], 53],
  [81, '互助积分', ['teapot', '#f4c890'], 3, '与好友互助所得，可在互助商店兑换道具。', [Way.event], 81],
  [82, '攻城令', tally('#a82820', '攻'), 3, '攻城战时发兵攻城的令牌。', []],
  [83, '迁移令', tally('#2f6a9c', '迁'), 3, '攻城战时迁移驻地的令牌。', []],
  [84, '军功', ['siege-ram', '#e8a860'], 4, '攻城战立下的功劳，可兑换珍稀道具。', [Way.siege], 57],
];

/**
 * `type: id` replaces the default of 0, so the row with id 4 also has type 4. No `sell` is passed,
 * so currencies cannot be sold.
 */
export default [
  ...MONEY.map(([id, name, art, color, desc, ways]) =>
    item(id, name, art, color, ItemGroup.money, desc, { type: id, ways }),
  ),
  job('money icons', null, (out) => {
    // Entries without a number disappear here. The inner pair is wrapped in an array because
    // `flatMap` flattens one level.
    const icons = MONEY.flatMap(([, , art, , , , number]) =>
      number ? [[`tubiao_${number}`, paintArt(art, 40, 2)] as const] : [],
    );
    // This sheet belongs to the group `base`, whereas the ticket icons are in `later`. Its density
    // repeats the 2 given to `paintArt`.
    out.sheet('assets/ui/items/money', Object.fromEntries(icons), { group: 'base', density: 2 });
  }),
];
