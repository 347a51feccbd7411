/** In the page: where the stretches of `taps` begin. */
import type { ActivityRow } from '#calendar/tables';
import type { Place } from '#framework/Place';
import { places } from '#framework/places';
import type { SeededRandom } from '#framework/util/SeededRandom';
import { shuffled } from '#server/kit/shuffled';

export interface Scene {
  place: Place;
  /** Developer commands, which move the clock, open activities and hand out material. */
  commands: string[];
  /** What is tapped there first, by name. */
  taps: string[];
}

/** The clock's leaps end activities, so all are opened again after so many scenes. */
const SCENES_OF_A_SEASON = 10;

/** The modes that keep hours, in each of their phases. */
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

/** Fodder for a hero's next star, and for waking one. */
const FODDER = ['激活武将 205050 6 6', '激活武将 205050 6', '获得物品 1000050 100000'];
const fill = (slot: number) => [`bench_slot${slot}`, 'autoBtn', 'okBtn'];

/** Ways on, for places where a single visit shows little or chance alone seldom gets in. */
const DEEP: [Place, string[]?, string[]?][] = [
  ['heroes', ['itemGroup_item1', 'equipui']],
  ['heroes', ['itemGroup_item1', 'silkui']],
  ['heroes', ['itemGroup_item1']],
  ['heroes', ['itemGroup_item1']],
  ['heroes', ['itemGroup_item7', ...Array(6).fill('btnGroup'), 'stageUpBtn', 'okBtn'], FODDER],
  ['heroes', ['itemGroup_item7', 'starupui', ...fill(1), ...fill(2), ...fill(3), 'goBtn'], FODDER],
  ['heroes', ['itemGroup_item2', 'herogodui', ...fill(1), ...fill(2), 'goBtn'], FODDER],
  ['city', ['mainUpGroup_head']],
  ['city', ['mainUpGroup_head', 'serviceBtn']],
  ['city', ['upGroup_oneGif'], ['推送礼包 15']],
  ...Array(4).fill(['tomb', ['buzhenBtn', 'enterBtn']]),
  ['endlessTrial', ['challengeBtn', 'chanllageBtn']],
  ['guildDungeon', ['challengeBtn']],
  ...(['maze', 'maze', 'eightGates', 'secretRealm', 'siege', 'teamArena', 'league', 'ring', 'warlords'] as const).map(
    (place): [Place] => [place],
  ),
  ...(['limitedHub', 'limitedHub', 'giftHub', 'giftHub', 'festival', 'ranks', 'recharge'] as const).map(
    (place): [Place] => [place],
  ),
  ...(['bag', 'smithy', 'artifacts', 'artifacts', 'dice', 'guild', 'crossWarlords'] as const).map((place): [Place] => [
    place,
  ]),
];

/** Every place, and the timed ones in each phase, in a random order, with every activity open that can be. */
export function scenesFrom(random: SeededRandom, activities: readonly ActivityRow[]): Scene[] {
  const scenes = [
    ...[...places.keys()].map((place) => ({ place: place as Place, commands: [], taps: [] })),
    ...TIMED.map(([place, ...commands]) => ({ place, commands, taps: [] })),
    ...DEEP.map(([place, taps = [], commands = []]) => ({ place, commands, taps })),
  ];
  return shuffled(random, scenes).map((scene, index) => {
    const isNewSeason = index % SCENES_OF_A_SEASON === 0;
    // Of those that exclude each other the last is open.
    const opened = isNewSeason ? shuffled(random, activities) : [];
    const openings = opened.map(({ unique_id }) => `开启活动 ${unique_id}`);
    return { ...scene, commands: [...openings, ...scene.commands] };
  });
}
