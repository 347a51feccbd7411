/** In the page: where the stretches of `taps` begin. */
import type { ActivityRow } from '#calendar/tables';
import type { Place } from '#framework/Place';
import { places } from '#framework/places';
import type { SeededRandom } from '#framework/util/SeededRandom';
import { shuffled } from '#server/kit/shuffled';

interface Scene {
  place: Place;
  /** Developer commands, which move the clock and open activities. */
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
  ['siege', '攻城阶段 结算'],
  ['warlords', '预告群雄逐鹿'],
  ['warlords', '开启群雄逐鹿'],
  ['warlords', '开启群雄逐鹿'],
  ['warlords', '开启群雄逐鹿', '推进群雄逐鹿'],
  ['crossWarlords', '预告跨服群雄逐鹿'],
  ['crossWarlords', '开启跨服群雄逐鹿'],
  ['crossWarlords', '开启跨服群雄逐鹿'],
  ['crossWarlords', '关闭跨服群雄逐鹿'],
  ['guildWar', '开启新军团'],
  ['guildWar', '结束新军团'],
  ['crossGuildWar', '开启跨服军团战'],
  ['guildBoss', '重置军团BOSS数据'],
  ['limitedHub', '跳到周六'],
  ['returnRewards', '开启回归活动'],
  ['pushedGift', '推送礼包'],
  ['heroes', '激活武将 105050 12'],
  ['heroes', '激活武将 304010 12'],
  ['bag', '激活武将 305010 12'],
];

/** Where chance alone seldom gets in. */
const ENTRANCES: Partial<Record<Place, string[]>> = {
  tomb: ['buzhenBtn', 'enterBtn'],
  endlessTrial: ['challengeBtn', 'chanllageBtn'],
  guildDungeon: ['challengeBtn'],
};

/** There is more to see than a single visit shows. */
const DEEP: Place[] = [
  ...([
    'tomb',
    'tomb',
    'tomb',
    'maze',
    'maze',
    'eightGates',
    'endlessTrial',
    'secretRealm',
    'siege',
    'teamArena',
    'league',
  ] as const),
  ...(['limitedHub', 'limitedHub', 'giftHub', 'giftHub', 'festival', 'ranks', 'recharge'] as const),
  ...(['heroes', 'heroes', 'bag', 'artifacts', 'artifacts', 'dice', 'guild', 'warlords', 'crossWarlords'] as const),
];

/** Every place, and the timed ones in each phase, in a random order, with every activity open that can be. */
export function scenesFrom(random: SeededRandom, activities: readonly ActivityRow[]): Scene[] {
  const visits = [...places.keys(), ...DEEP].map((place): [Place, ...string[]] => [place as Place]);
  return shuffled(random, [...visits, ...TIMED]).map(([place, ...commands], index) => {
    const isNewSeason = index % SCENES_OF_A_SEASON === 0;
    // Of those that exclude each other the last is open.
    const opened = isNewSeason ? shuffled(random, activities) : [];
    const openings = opened.map(({ unique_id }) => `开启活动 ${unique_id}`);
    return { place, commands: [...openings, ...commands], taps: ENTRANCES[place] ?? [] };
  });
}
