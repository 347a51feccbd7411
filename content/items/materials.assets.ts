/*
 * Builds the material items, and a sheet of small icons for those that need one. Both come from
 * the same table: `item` turns an entry into a catalogue row and a full picture, while the sheet
 * job paints the entry's art again at a smaller size. The two therefore show the same drawing, and
 * a change to an entry's art reaches both.
 */
import { job } from '#content/build/assets';
import { barKey, southPointer } from './bronzes';
import { type Art, ItemGroup, type ItemOptions, item, paintArt, Way } from './item';
import { Item } from './items.data';
import { coins, jadeDisc, pill, tally, tripod } from './objects';

/**
 * One entry of the table, in the order of the parameters of `item`, without the group. Art given
 * as a path is excluded because `paintArt` can only paint glyphs and functions. `smallIcon` is not
 * the item id: it is the number in the small picture's name, so the recruit order's 19 becomes
 * `tubiao_19`. Leave it out if the item needs no small picture.
 */
type Material = [
  id: number,
  name: string,
  art: Exclude<Art, { path: string }>,
  color: number,
  desc: string,
  more: ItemOptions,
  smallIcon?: number,
];

/** A ticket. Its button "使用" opens the view where the ticket is spent. */
const ticket = (openview: number, ...ways: number[]) => ({ openview, ways });
/**
 * For items that are earned in events but have no view of their own to open: without `openview`,
 * the row keeps 0.
 */
const event = { ways: [Way.event] };

/**
 * In `ticket`, the first argument is the view that the button opens, and only the others become
 * sources. `ticket(Way.recruit, Way.dailyTasks)` thus links to the daily tasks alone, and the swap
 * jade, with one argument, starts with no source. To list the opened view as a source as well,
 * name it twice, as the spade does. A plain `sell` is a price in copper: 1000 for the clay pot
 * becomes a `sell_prize` of 1000 coins and sets `can_sell` to 1.
 */
const MATERIALS: Material[] = [
  [
    Item.recruitOrder,
    '招募令',
    tally('#2f6a9c', '募'),
    2,
    '张榜募兵的令牌，可进行一次普通招募。',
    ticket(Way.recruit, Way.dailyTasks),
    19,
  ],
  [
    Item.heroOrder,
    '名将令',
    tally('#a82820', '将'),
    4,
    '礼聘名将的令牌，可进行一次名将招募，有机会得到<font color="#ffa940">5星武将</font>。',
    ticket(Way.recruit, Way.dailyTasks),
    20,
  ],
  [
    Item.grandHuntCharm,
    '高级寻宝符',
    ['treasure-map', '#f8b850', 'gems', '#f06050'],
    4,
    '标有秘藏所在的图卷，可进行一次高级寻宝。',
    ticket(Way.advancedHunt, Way.league),
  ],
  [
    Item.huntCharm,
    '寻宝符',
    ['treasure-map', '#b8d8c0'],
    2,
    '残旧的藏宝图，可进行一次普通寻宝。',
    ticket(Way.treasureHunt, Way.dailyTasks),
  ],
  [
    Item.arenaOrder,
    '演武令',
    tally('#2f7060', '武'),
    3,
    '免费次数用完后，凭此令可继续在竞技场挑战。',
    { ...ticket(Way.arena, Way.dailyTasks), type: 4 },
  ],
  [
    Item.summons,
    '招贤令',
    tally('#7a3ca8', '贤'),
    5,
    '求贤若渴。可在将军府向一国招贤一次。',
    ticket(Way.office, Way.event),
  ],
  [
    Item.swapJade,
    '置换玉',
    jadeDisc('#f09060'),
    4,
    '可在将军府将一名武将置换为同阵营的其他武将。',
    ticket(Way.heroSwap),
  ],
  [
    Item.weaponIron,
    '神兵精铁',
    ['metal-bar', ['#f0f6ff', '#7c94b0']],
    5,
    '百炼而成的精铁，强化神兵时可代替任意同名神兵。',
    { ways: [Way.weaponDungeon] },
  ],
  [Item.travelOrder, '游历刷新令', tally('#8a5a28', '游'), 2, '可刷新一次游历任务。', ticket(Way.travel)],
  [Item.bettingCoin, '竞猜币', coins('#78c890'), 3, '群雄逐鹿中押注所用的筹码。', { ways: [Way.warlords] }],
  [
    Item.eventRecruitOrder,
    '限时招募令',
    tally('#c06018', '招'),
    5,
    '在限时招募活动中招募一次。',
    ticket(Way.limitedRecruit, Way.event),
    25,
  ],
  [Item.kitKey, '秘宝钥匙', barKey('#f6c02c'), 4, '在东汉秘宝活动中开启一次秘宝。', event, 26],
  [
    Item.artifactCompass,
    '神器罗盘',
    southPointer,
    4,
    '能感应神器的罗盘，可搜寻一次。',
    ticket(Way.artifactSearch, Way.event),
    33,
  ],
  [
    Item.artifactSoul,
    '神器元魂',
    ['dragon-orb', ['#ffd8a0', '#e85030']],
    5,
    '神器升星与幻形所需的元魂。',
    { type: 7, ways: [Way.artifactSearch] },
  ],
  [
    Item.artifactCharm,
    '神器符',
    tally('#3848a0', '器'),
    5,
    '在神器宝阁活动中抽取一次。',
    ticket(Way.chosenArtifactDraw, Way.event),
    34,
  ],
  [
    Item.plumWine,
    '青梅酒',
    ['cloth-jar', ['#e0f0c0', '#70a860']],
    5,
    '青梅煮酒论英雄。在新将招募活动中招募一次。',
    ticket(Way.newHeroRecruit, Way.event),
    37,
  ],
  [
    Item.swapToken,
    '置换令',
    tally('#286c78', '换'),
    5,
    '可将指定的5星武将换为另一名武将。',
    ticket(Way.heroConversion, Way.maze),
  ],
  [Item.arrow, '雕翎箭', ['arrow-cluster', '#f0d8a8'], 4, '在“箭无虚发”中雇弓手射箭，每次所需数量递增。', event],
  [
    Item.spade,
    '洛阳铲',
    ['spade', ['#e8e8e0', '#a08858']],
    4,
    '在蜀道古藏中挖掘一次。',
    ticket(Way.floorTreasure, Way.floorTreasure, Way.event),
  ],
  [
    Item.jadeCharm,
    '祈玉符',
    tally('#2c8060', '玉'),
    5,
    '在天工玉石活动中雕琢一次。',
    ticket(Way.jadeDraw, Way.event),
    45,
  ],
  [
    Item.rollCallOrder,
    '点将令',
    tally('#a06818', '点'),
    5,
    '在点将台点将一次。',
    ticket(Way.heroRollCall, Way.event),
    50,
  ],
  [
    Item.horseOrder,
    '相马令',
    tally('#7c3820', '马'),
    5,
    '在伯乐相马活动中相马一次。',
    ticket(Way.horseDraw, Way.event),
    51,
  ],
  [Item.copperCenser, '铜香炉', tripod('#d08c50'), 3, '在“瑞兽良缘”中供奉瑞兽所用的铜炉。', event],
  [Item.silverCenser, '银香炉', tripod('#c0ccd8'), 4, '在“瑞兽良缘”中供奉瑞兽所用的银炉。', event],
  [Item.goldenCenser, '金香炉', tripod('#f6c02c'), 5, '在“瑞兽良缘”中供奉瑞兽所用的金炉。', event],
  [
    Item.divineEssence,
    '神装精华',
    ['crystal-shine', ['#fff0b0', '#f08020']],
    5,
    '在铁匠铺打造神装所需的精华。',
    ticket(Way.compose),
  ],
  [Item.tombKey, '皇陵钥匙', barKey('#70c0a0'), 3, '可开启皇陵中上锁的宝箱。', { ways: [Way.tomb] }],
  [Item.conversionPill, '转化丹', pill('#38b0a0'), 5, '可将高星武将转化为同阵营的另一名武将。', {}],

  [Item.clayPot, '粗陶罐', ['covered-jar', '#c89060'], 1, '行军途中拾得的陶罐，可出售换取铜钱。', { sell: 1000 }],
  [Item.bronzeTripod, '青铜鼎', tripod('#68a888'), 3, '先秦的礼器，可出售换取大量铜钱。', { sell: 20_000 }],
  [
    Item.coralTree,
    '珊瑚树',
    ['coral', ['#ffc0b0', '#e84838']],
    4,
    '南海所产的珊瑚，价值连城，可出售换取巨额铜钱。',
    { sell: 200_000, ways: [Way.treasureHunt] },
  ],
];

/**
 * The seventh field is left out here, since only the icon job uses it. The material group also
 * gives these items the large stack limit of 99,999,999.
 */
export default [
  ...MATERIALS.map(([id, name, art, color, desc, more]) => item(id, name, art, color, ItemGroup.material, desc, more)),
  job('ticket icons', null, (out) => {
    // An entry without a number yields an empty list, which `flatMap` drops. The others yield a
    // pair wrapped in one more array, because `flatMap` removes one level and the pair must
    // survive. Size 40 scales the square of 100 by 0.4, so the art needs no second set of
    // coordinates.
    const icons = MATERIALS.flatMap(([, , art, , , , number]) =>
      number ? [[`tubiao_${number}`, paintArt(art, 40, 2)] as const] : [],
    );
    // The density must match the 2 passed to `paintArt`. Small icon numbers must be unique within
    // the table, because `Object.fromEntries` keeps only the last of two equal names.
    out.sheet('assets/ui/items/tickets', Object.fromEntries(icons), { group: 'later', density: 2 });
  }),
];
