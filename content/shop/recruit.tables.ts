import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { cast } from '#content/heroes/cast/cast.data';
import { heroId } from '#content/items/prizes';
import { HOUR } from '#engine/time/units';
import { heroBases } from '#heroes/roster/tables';
import { ERecruitType, RecruitText } from '#shop/recruit/RecruitConst';
import { type RecruitPool, recruitPools } from '#shop/recruit/tables';

/**
 * The heroes of a star who can be recruited. With one or two stars these are nameless soldiers, and from three stars on
 * only named heroes.
 */
const heroesOf = (star: number) =>
  cast.filter((hero) => hero.star === star && hero.kind === (star < 3 ? 'material' : 'hero')).map(({ id }) => id);

/** A recruiting pool. `percents` has the chance of each star, from five stars downwards. */
function pool(type: number, name: string, percents: number[], rules: Partial<RecruitPool>): RecruitPool {
  const odds = percents.map((percent, index) => ({
    star: 5 - index,
    weight: Math.round(percent * 100),
    heroes: heroesOf(5 - index),
  }));
  return { type, name, odds, free_time: 0, score: 0, first: 0, guarantee: 0, ...rules };
}

// In two pools the first draw always gives the same hero: 许褚 or 诸葛亮. They help new players through the tutorial,
// and the campaign does not give them.
const pools = [
  pool(ERecruitType.war, '普通招募', [0.5, 4.5, 25, 35, 35], { free_time: 8 * HOUR, score: 2, first: heroId('许褚') }),
  pool(ERecruitType.friend, '友情招募', [1.5, 10.5, 40, 48], { score: 2 }),
  pool(ERecruitType.famous, '名将招募', [5, 35, 60], {
    free_time: 24 * HOUR,
    score: 10,
    first: heroId('诸葛亮'),
    guarantee: 30,
  }),
  pool(ERecruitType.point, '积分招募', [100], {}),
];

export default [
  fill(
    recruitPools,
    keyedBy(pools, ({ type }) => type),
    ({ odds, first }, needs) => {
      needs.that(odds.reduce((sum, { weight }) => sum + weight, 0) === 10_000, 'the odds do not add up to 100%');
      for (const { star, heroes } of odds) needs.that(heroes.length > 0, `there is no hero of ${star} stars`);
      for (const hero of [first, ...odds.flatMap(({ heroes }) => heroes)]) needs.row(heroBases, hero);
    },
  ),
  texts({ [RecruitText.drawsToday]: '今日次数：', [RecruitText.capReached]: '今日剩余次数不足' }),
];
