import { WAKE_STAR } from '#heroes/growth/materials';
import { stages } from '#idle/tables';
import { RankType } from '#ranks/RankConst';
import type { World } from '../core';
import { stageAt } from '../core/population/growth';
import { type Hero, heroesOf } from '../heroes/roster';
import { wonStages } from '../idle/progress';
import { rosterOf, starOf, TEAM_SIZE, TEAMS } from '../world/roster';
import { defineBoard } from './boards';
import { CROSS_BOARD_SIZE, showcaseOf } from './showcase';

const HIGHEST_STAR = 15;
const LOWEST_COUNTED_STAR = WAKE_STAR - 1;

export const powerBoard = defineBoard('power', {
  measure: ({ role }) => role.fc,
  simulated: ({ fc }) => fc,
});

export const campaignBoard = defineBoard('campaign', {
  measure: wonStages,
  simulated: ({ lev }) => stageAt(lev),
  line({ score: [won = 0] }) {
    const stage = stages.row(won);
    return { desc: stage ? `第${won}关 ${stage.name}` : '尚未通关' };
  },
});

/** How many heroes have each star, from the highest down to nine. Without one of ten there is no score. */
function starCounts(stars: readonly number[]): number[] {
  if (!stars.some((star) => star >= WAKE_STAR)) return [];
  return Array.from(
    { length: HIGHEST_STAR - LOWEST_COUNTED_STAR + 1 },
    (_, index) => stars.filter((star) => star === HIGHEST_STAR - index).length,
  );
}

function shownHeroes(world: World, id: number): readonly Hero[] {
  const player = world.server.population.has(id) ? undefined : world.player(id);
  const profile = world.profile(id);
  const heroes = player ? heroesOf(player) : profile ? rosterOf(world, profile) : [];
  return heroes.filter(({ star }) => star >= WAKE_STAR).sort((a, b) => b.star - a.star || b.lev - a.lev);
}

export const heroBoard = defineBoard('heroes', {
  size: CROSS_BOARD_SIZE,
  measure: (player) => starCounts(heroesOf(player).map(({ star }) => star)),
  simulated: ({ lev }) =>
    starOf(lev, 0) < WAKE_STAR ? [] : starCounts(Array.from({ length: TEAMS * TEAM_SIZE }, (_, at) => starOf(lev, at))),
  line({ id, score }, world) {
    const best = score.findIndex(Boolean);
    return {
      val1: best < 0 ? WAKE_STAR : HIGHEST_STAR - best,
      val2: score[best] ?? 0,
      ...showcaseOf(world, RankType.kfHeroTop, id, () =>
        shownHeroes(world, id).map(({ base_id, star, lev, wakeLev }) => [base_id, star, lev, wakeLev]),
      ),
    };
  },
});
