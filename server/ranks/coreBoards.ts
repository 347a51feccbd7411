/*
 * Defines four boards: power, campaign, heroes and artifacts. Each turns a real player's state and
 * a simulated player's profile into scores of the same shape, so that both kinds can be sorted
 * together. Star boards use a list of counts with the highest star first, so one better star
 * outweighs any number of lower ones. The `line` rules then turn a score back into what a row
 * shows, and the two star boards add a showcase.
 */
import type { Artifact } from '#artifacts/growth';
import { WAKE_STAR } from '#heroes/growth/materials';
import { stages } from '#idle/tables';
import { packStarCounts } from '#ranks/crossValues';
import { CROSS_BOARD_SIZE, RankType } from '#ranks/RankConst';
import { artifactsOf, deployedOf, simulatedStars } from '../artifacts/positions';
import type { Player, World } from '../core';
import { stageWith } from '../core/population/growth';
import { type Hero, heroesOf } from '../heroes/roster';
import { wonStages } from '../idle/progress';
import { rosterOf, starOf, TEAM_SIZE, TEAMS } from '../world/roster';
import { defineBoard } from './boards';
import { showcaseOf } from './showcase';

const HIGHEST_ARTIFACT_STAR = 7;
const SHOWN_ARTIFACTS = 20;
const HIGHEST_STAR = 15;
const LOWEST_COUNTED_STAR = WAKE_STAR - 1;

export const powerBoard = defineBoard('power', {
  measure: ({ role }) => role.fc,
  simulated: ({ fc }) => fc,
});

/**
 * The score on the campaign's board: the last stage won, then the power. So among players at the same stage, the
 * stronger leads.
 */
const stageScore = (won: number, power: number) => (won > 0 ? [won, power] : []);

export const campaignBoard = defineBoard('campaign', {
  measure: (player) => stageScore(wonStages(player), player.role.fc),
  simulated: ({ fc }) => stageScore(stageWith(fc), fc),
  // The power in the score only breaks ties, so `val2` is set to 0 to keep it out of the row. An
  // empty score counts as stage 0.
  line({ score: [won = 0] }) {
    const stage = stages.row(won);
    return { desc: stage ? `第${won}关 ${stage.name}` : '尚未通关', val2: 0 };
  },
});

/**
 * Slot 0 counts the highest star. With 15 and 9 there are seven slots, and a ten-star hero adds to
 * slot 5. Lower stars are skipped, but no star may exceed `highest`, as its index would be
 * negative.
 */
function countsOf(stars: readonly number[], highest: number, lowest: number): number[] {
  const counts = Array<number>(highest - lowest + 1).fill(0);
  for (const star of stars) if (star >= lowest) counts[highest - star] = (counts[highest - star] ?? 0) + 1;
  return counts;
}

/**
 * How many heroes have 15 stars, how many 14, and so on down to nine. A player without a ten-star hero has no score.
 */
const starCounts = (stars: readonly number[]) =>
  stars.some((star) => star >= WAKE_STAR) ? countsOf(stars, HIGHEST_STAR, LOWEST_COUNTED_STAR) : [];

/**
 * Members of the simulated population get the roster derived from their profile. Others get the
 * heroes from their own state, and an unknown id gets none.
 */
function allHeroes(world: World, id: number): readonly Hero[] {
  const player = world.server.population.has(id) ? undefined : world.player(id);
  if (player) return heroesOf(player);
  const profile = world.profile(id);
  return profile ? rosterOf(world, profile) : [];
}

function shownHeroes(world: World, id: number): readonly Hero[] {
  const heroes = allHeroes(world, id);
  return heroes.filter(({ star }) => star >= WAKE_STAR).sort((a, b) => b.star - a.star || b.lev - a.lev);
}

export const heroBoard = defineBoard('heroes', {
  size: CROSS_BOARD_SIZE,
  measure: (player) => starCounts(heroesOf(player).map(({ star }) => star)),
  // Position 0 decides alone whether there is a score, so this relies on `starOf` giving no later
  // position a higher star.
  simulated: ({ lev }) =>
    starOf(lev, 0) < WAKE_STAR ? [] : starCounts(Array.from({ length: TEAMS * TEAM_SIZE }, (_, at) => starOf(lev, at))),
  line({ id, score }, world) {
    // The first count above 0 belongs to the best star. For [0, 0, 1, 4, 0, 0, 0] the row shows
    // star 13 and count 1. An empty score gives -1, and so `WAKE_STAR` and 0.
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

/** How many artifacts have seven stars, how many six, and so on down to none. */
const artifactCounts = (stars: readonly number[]) => countsOf(stars, HIGHEST_ARTIFACT_STAR, 0);

function shownArtifacts(player: Player | undefined): Artifact[] {
  if (!player) return [];
  const owned = player.simulated ? deployedOf(player).map(({ artifact }) => artifact) : artifactsOf(player);
  return owned.sort((a, b) => b.star - a.star || b.color - a.color).slice(0, SHOWN_ARTIFACTS);
}

export const artifactBoard = defineBoard('artifacts', {
  size: CROSS_BOARD_SIZE,
  measure: (player) => artifactCounts(artifactsOf(player).map(({ star }) => star)),
  simulated: ({ lev }) => artifactCounts(simulatedStars(lev)),
  line: ({ id, score }, world) => ({
    ...packStarCounts(score),
    ...showcaseOf(world, RankType.kfGodAnimal, id, () =>
      shownArtifacts(world.player(id)).map(({ base_id, star, lev, isHx }) => [base_id, star, lev, Number(isHx)]),
    ),
  }),
});
