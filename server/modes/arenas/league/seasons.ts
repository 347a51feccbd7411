/*
 * Settles the seasons of both league variants and keeps the best players of past main league
 * seasons. When a phase closes, players on the board are mailed the reward for their division. At
 * the end of a season, the main league also honours its leaders, and `closeSeason` then mails
 * unclaimed rewards, files each result and resets state and board. The board has to last until
 * then, since every earlier step reads it.
 */
import { assign } from '#engine/assign';
import { sumAmounts } from '#items/catalogue';
import { Bubble, Title } from '#looks/lookIds';
import { constantOf, INHERITED, Variant } from '#modes/arenas/league/KfLolConst';
import { LEGEND_TITLES } from '#modes/arenas/league/leagueRules';
import { defineWorldState, type Player, type World } from '#server/core';
import { grantLook } from '#server/settings/looks';
import { sendMail } from '#server/social/mail';
import { type Contender, contender, playerOf } from '../opponents';
import { type League, mainLeague, mirrorLeague, mirrorRuns, newSeason, seasons } from './variants';

type Legend = Contender & { level: number };

/** The best players of each past season, by its number. */
const legends = defineWorldState('league.legends', () => ({ past: {} as Record<number, Legend[]> }));

const leaders = (world: World): Legend[] =>
  mainLeague.board
    .standings(world)
    .slice(0, LEGEND_TITLES.length)
    .map(({ id, score: [level = 0] }) => ({ ...contender(playerOf(world, id)), level }));

/** The best players of a season. For the current one, these are its leaders at the moment. */
export const legendsOf = (world: World, season: number): Legend[] =>
  season === seasons.at(world).number ? leaders(world) : (legends.of(world).past[season] ?? []);

/**
 * A rank of 0 means that the player is not on the board, so they get no division reward.
 */
const entrants = ({ board }: League, world: World): Player[] =>
  world.allPlayers().filter((player) => board.rankOf(player) > 0);

function payDivisions(league: League, world: World): void {
  for (const player of entrants(league, world)) {
    const row = league.table.divisions.row(league.state.of(player).division.level);
    const subject = `${league.title}结算奖励`;
    if (row)
      sendMail(player, { subject, content: `主公的段位是${row.name}，特此奉上奖励。`, rewards: row.blance_award });
  }
}

function honourTheBest(world: World, season: number): void {
  // Stored as it stands now, because the board is cleared right after and could not give the names
  // later.
  const best = leaders(world);
  legends.of(world).past[season] = best;
  for (const player of entrants(mainLeague, world)) {
    // For a player outside the best, the index is -1, which finds no title.
    const title = LEGEND_TITLES[best.findIndex(({ id }) => id === player.id)];
    if (title) grantLook(player, 'title', title);
    if (mainLeague.state.of(player).division.level < constantOf(Variant.league, 'kingDivision')) continue;
    grantLook(player, 'title', Title.league);
    grantLook(player, 'bubble', Bubble.league);
  }
}

/** Ends the season for every player. Mails the rewards for newly reached divisions that were not claimed. */
function closeSeason(league: League, world: World, season: number): void {
  // Goes through all players, not just those on the board, since everybody's state has to start
  // afresh.
  for (const player of world.allPlayers()) {
    // With `claimed` at 2 and a best division of 5, the slice yields the rows of divisions 3, 4
    // and 5.
    const saved = league.state.of(player);
    const { division, point, tally, claimed } = saved;
    const rewards = league.table.divisions
      .rows()
      .slice(claimed, tally.max_level)
      .flatMap((row) => row.frist_award || []);
    if (rewards.length > 0)
      sendMail(player, {
        subject: `${league.title}首达奖励`,
        content: '这是主公尚未领取的奖励。',
        rewards: sumAmounts(rewards),
      });
    // Must come before the reset, which replaces the tally and division copied here.
    if (league.board.rankOf(player) > 0) saved.past[season] = { ...tally, level: division.level, point };
    // In the main league, the division reached decides where the next season starts. The mirror
    // league always starts from 1.
    assign(saved, newSeason(league === mainLeague ? INHERITED[division.level - 1] : 1));
  }
  // Comes after the loop, which still asks for ranks.
  league.board.clear(world);
}

export const settlements = [
  seasons.atPhaseClose('league.season', (world, { phase, number }) => {
    // Paid at the close of both phases. The first half ends here, and standings carry on into the
    // second.
    payDivisions(mainLeague, world);
    if (phase === 'firstHalf') return;
    honourTheBest(world, number);
    closeSeason(mainLeague, world, number);
  }),
  mirrorRuns.atClose('mirrorLeague.season', (world, { number }) => {
    payDivisions(mirrorLeague, world);
    closeSeason(mirrorLeague, world, number);
  }),
];

export const forgetLegends = (world: World): void => void legends.reset(world);
