/** In the page: the scenes from which the run `taps` starts its stretches of random taps. */
import type { ActivityRow } from '#calendar/tables';
import { Item } from '#content/items/items.data';
import type { Place } from '#framework/Place';
import { places } from '#framework/places';
import type { SeededRandom } from '#framework/util/SeededRandom';
import { shuffled } from '#server/kit/shuffled';

export interface Scene {
  place: Place;
  /** Developer commands that prepare the scene: they move the clock, open activities and give material. */
  commands: string[];
  /** The first taps, each by the name of a part or by its text. */
  taps: string[];
}

/** After this many scenes all activities are opened again, because jumps of the clock have ended some of them. */
const SCENES_OF_A_SEASON = 10;

/** The modes that are open only at certain hours, in each of their phases. */
const TIMED: [Place, ...string[]][] = [
  ['siege', '攻城阶段 编队'],
  ['siege', '攻城阶段 战斗'],
  ['siege', '攻城阶段 休战'],
  ['siege', '攻城阶段 结算'],
  ['warlords', '预告群雄逐鹿'],
  ['warlords', '开启群雄逐鹿'],
  ['warlords', '开启群雄逐鹿'],
  ['warlords', '开启群雄逐鹿', '推进群雄逐鹿'],
  ['warlords', '开启群雄逐鹿', '关闭群雄逐鹿'],
  ['crossWarlords', '预告跨服群雄逐鹿'],
  ['crossWarlords', '开启跨服群雄逐鹿'],
  ['crossWarlords', '开启跨服群雄逐鹿'],
  ['crossWarlords', '开启跨服群雄逐鹿', '关闭跨服群雄逐鹿'],
  ['guildWar', '开启新军团'],
  ['guildWar', '结束新军团'],
  ['crossGuildWar', '开启跨服军团战'],
  ['guildBoss', '重置军团BOSS数据'],
  ['limitedHub', '跳到周六'],
  ['returnRewards', '开启回归活动'],
  ['pushedGift', '推送礼包 1702'],
  ['eightGates', '开启奇门八卦'],
  ['eightGates', '开启奇门八卦', '设八卦层数 10'],
  ['maze', '迷宫跳层 3'],
  ['bag', '激活武将 305010 12'],
];

const give = (...items: [number, number][]) => items.map(([id, count]) => `获得物品 ${id} ${count}`);
const times = <Item>(count: number, ...items: Item[]): Item[] => Array(count).fill(items).flat();
/** Material for a hero's next star, and for waking a hero. */
const FODDER = ['激活武将 205050 6 6', '激活武将 205050 6', ...give([Item.growthPill, 100_000])];
const fill = (slot: number) => [`bench_slot${slot}`, 'autoBtn', 'okBtn'];
const GEAR = ['itemGroup_item1', 'equipui'];
const TEAM = [1, 2, 3, 4, 5].map((card) => `itemGroup_item${card}_card`);
/** Starts a fight, and taps the skip button until it is unlocked. */
const SEE_FIGHT = ['chanllageBtn', ...times(8, 'passBtn')];
/** Taps several heroes as material, because those in a formation are refused. */
const MATERIAL = [1, 2, 3, 4, 5, 6].map((hero) => `list_item${hero}`);
const FELL_GUARD = ['soulBtn', 'foes_item1', 'okBtn'];

/** Further taps for places where a single visit shows little, or where random taps seldom find the way in. */
const DEEP: [Place, string[]?, string[]?][] = [
  ['heroes', GEAR],
  ['heroes', [...GEAR, 'putOnBtn', 'dsBtn', 'item1_btn'], give([Item.treasureSoul, 5000], [Item.coin, 1_500_000])],
  ['heroes', [...GEAR, 'sbGroup_slot', 'strengBtn', 'strengBtn'], give([Item.weaponIron, 9])],
  ['heroes', ['itemGroup_item1', 'silkui']],
  ['heroes', ['itemGroup_item1', 'ysui', 'wearBtn', 'pageGroup_item2', 'growBtn', '洗炼', 'reforgeBtn', 'replaceBtn']],
  [
    'heroes',
    ['赵云', 'hrsui', 'slot1_item', 'list_item1_btn', 'slot1_item', 'trainBtn', '升星', ...times(5, 'upBtn')],
    ['激活武将 205010', ...give([31000505, 1], [32000505, 50], [Item.grass, 5000], [Item.coin, 500_000])],
  ],
  ['heroes', ['itemGroup_item1']],
  ['heroes', ['itemGroup_item7', ...times(6, 'btnGroup'), 'stageUpBtn', 'okBtn'], FODDER],
  ['heroes', ['itemGroup_item7', 'starupui', ...fill(1), ...fill(2), ...fill(3), 'goBtn'], FODDER],
  ['heroes', ['itemGroup_item2', 'herogodui', ...fill(1), ...fill(2), 'goBtn'], FODDER],
  [
    'fusion',
    [
      '武将转化',
      ...['list_item1_goodsItem', 'list_item2_goodsItem', 'addBtn', ...MATERIAL, 'okBtn', 'actionBtn', '确认'],
    ],
    ['激活武将 205010 2 7', '激活武将 205040 2', ...give([Item.conversionPill, 20])],
  ],
  ['attic', ['masterBtn']],
  ['attic', [...times(30, 'goBtn'), 'btn'], give([Item.atticTile, 1000], [Item.atticTally, 120])],
  ['artifacts', ['item1', 'list_item1_btn', 'item1', 'levUpBtn'], give([Item.forgeStone, 900_000])],
  ['artifacts', ['item1', 'list_item1_btn', 'item1', 'starUp', 'starUpBtn'], give([Item.artifactSoul, 300])],
  ['artifacts'],
  ['bag', ['锦 囊', 'leftBtn', 'c0_cxBox', 'okBtn'], give([9030010, 2])],
  ['bag'],
  ['city', ['mainUpGroup_head']],
  ['city', ['mainUpGroup_head', 'serviceBtn']],
  ['city', ['upGroup_oneGif'], ['推送礼包 15']],
  ['city', [], ['推送礼包 1101']],
  ['tomb', ['buzhenBtn', 'enterBtn', ...times(3, ...FELL_GUARD)], ['重置冒险']],
  ...['grid1', 'grid12', 'grid14', 'grid25'].map((cell): [Place, string[]] => [
    'tomb',
    ['buzhenBtn', 'enterBtn', ...times(3, ...FELL_GUARD), cell],
  ]),
  ['tomb', ['buzhenBtn', 'enterBtn', 'grid7', 'fightBtn'], ['重置冒险', '设置冒险层数 100']],
  ['maze', ['node2', 'goBtn', ...SEE_FIGHT]],
  ['endlessTrial', ['challengeBtn', 'chanllageBtn']],
  ['kingdomRoad', ['group1', 'group2', 'group3', 'group4', 'challengeBtn', 'okBtn', ...SEE_FIGHT], ['设四国层数 9']],
  ['guildDungeon', ['challengeBtn']],
  ['guild', ['infoBtn', 'leaveBtn', '确定', 'joinBtn']],
  ['guild'],
  ['ring', ['card1_roleGroup']],
  ['ring', ['card1_roleGroup', ...SEE_FIGHT]],
  ['arena', ['card1_actionBtn', ...SEE_FIGHT]],
  ['teamArena', ['recordBtn', 'item1_actionBtn']],
  ['crossWarlords', [], ['开启跨服群雄逐鹿', '关闭跨服群雄逐鹿']],
  [
    'siege',
    ['deployBtn', 'item1_editBtn', ...TEAM, 'saveBtn', 'closeBtn', 'item1_moveBtn', 'item2', 'okBtn'],
    ['攻城阶段 编队'],
  ],
  ['siege', ['mapBtn', 'img17', 'tab2', 'item1_detailBtn'], ['攻城阶段 战斗', '攻城阶段 休战']],
  ['limitedHub', ['速战速决', 'rankBtn'], ['开启活动 1301']],
  ['limitedHub', ['游历天下', 'rankBtn'], ['开启活动 1401']],
  ['limitedHub', ['单骑救主', 'rankBtn'], ['开启活动 1501']],
  ['floorTreasure', ['tipsBtn'], ['开启活动 3501']],
  ['floorTreasure', ['chooseBtn', 'item1_box', 'okBtn', 'changeBtn', 'item2_box', 'okBtn'], ['开启活动 3501']],
  ...(['maze', 'maze', 'eightGates', 'secretRealm', 'siege', 'teamArena', 'league', 'warlords'] as const).map(
    (place): [Place] => [place],
  ),
  ...(['limitedHub', 'limitedHub', 'giftHub', 'giftHub', 'festival', 'ranks', 'recharge'] as const).map(
    (place): [Place] => [place],
  ),
  ...(['smithy', 'dice'] as const).map((place): [Place] => [place]),
];

/**
 * All scenes in random order: each place, the timed modes in each phase, and the places in `DEEP` with their further
 * taps. As many activities as possible are open.
 */
export function scenesFrom(random: SeededRandom, activities: readonly ActivityRow[]): Scene[] {
  const scenes = [
    ...[...places.keys()].map((place) => ({ place: place as Place, commands: [], taps: [] })),
    ...TIMED.map(([place, ...commands]) => ({ place, commands, taps: [] })),
    ...DEEP.map(([place, taps = [], commands = []]) => ({ place, commands, taps })),
  ];
  return shuffled(random, scenes).map((scene, index) => {
    const isNewSeason = index % SCENES_OF_A_SEASON === 0;
    // Some activities exclude each other. The one that is opened last stays open.
    const opened = isNewSeason ? shuffled(random, activities) : [];
    const openings = opened.map(({ unique_id }) => `开启活动 ${unique_id}`);
    return { ...scene, commands: [...openings, ...scene.commands] };
  });
}
