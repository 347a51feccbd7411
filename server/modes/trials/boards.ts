/*
 * Defines the boards of the trial modes and what they pay when a period closes. Floor boards read
 * the progress of each player, while the board of the secret realms collects points that are
 * cleared every week. The weekly settlement sends rewards by mail, and the daily one gives looks
 * to the leaders of the tower.
 */
import { Bubble, Title } from '#looks/lookIds';
import { REALMS, dailyDungeonType as Type } from '#modes/trials/dungeons/DailyDungeonConst';
import { floorsTypeOf } from '#modes/trials/dungeons/dungeonRules';
import { type RankBandRow, secretAreaRanks } from '#modes/trials/tables';
import { RankType } from '#ranks/RankConst';
import { days, weeks } from '#server/core';
import { type Band, defineBoard } from '#server/ranks/boards';
import { grantLook } from '#server/settings/looks';
import { floorsOf, hasSecretRealms, simulatedFloors } from './progress';

/** How many of the best players on a board get the board's title. */
export const TITLED = 3;

const floorBoard = (type: number) =>
  defineBoard(`floors.${type}`, {
    measure: (player) => floorsOf(player, type),
    simulated: (profile) => simulatedFloors(profile, type),
  });

const towerBoard = floorBoard(Type.runningMan);

/** The weekly board of the secret realms. Winning or sweeping a stage gives as many points as the stage's number. */
export const realmBoard = defineBoard('secretRealms', {
  // Simulated players gain points for each day begun, up to 7, and none at level 60 or below. At
  // level 90 with a luck of 0.5, three days give 3 * (6 - 4) * 2 = 12.
  simulated: (profile, { luck, days }) =>
    hasSecretRealms(profile) ? Math.round(Math.min(7, Math.ceil(days)) * (profile.lev / 15 - 4) * (1 + 2 * luck)) : 0,
});

/**
 * The board types of the roads follow each other in the order of the realms, with realm 1 at
 * `singCamp_wei`.
 */
export const dungeonBoards = {
  [RankType.runningMan]: towerBoard,
  [RankType.fairyland]: realmBoard,
  ...Object.fromEntries(REALMS.map((realm) => [RankType.singCamp_wei + realm - 1, floorBoard(floorsTypeOf(realm))])),
};

export const bandsOf = (rows: readonly RankBandRow[] = []): Band[] =>
  rows.map(({ min, max, award }) => ({ rank1: min, rank2: max, rewards: award }));

export const dungeonSettlements = [
  weeks.atClose('secretRealms.week', (world) => {
    // The payout reads the standings, so it has to come before they are cleared.
    realmBoard.payOut(world, bandsOf(secretAreaRanks.value), (rank) => ({
      subject: '九州秘境排行奖励',
      content: `主公当周在九州秘境名列第${rank}名，特此嘉奖。`,
    }));
    realmBoard.clear(world);
  }),
  days.atClose('tower.day', (world) => {
    // The band has no rewards of its own. It just selects the first three, who get their looks
    // directly.
    for (const { player } of towerBoard.winners(world, [{ rank1: 1, rank2: TITLED, rewards: [] }])) {
      grantLook(player, 'title', Title.tower);
      grantLook(player, 'bubble', Bubble.tower);
    }
  }),
];
