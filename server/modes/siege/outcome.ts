// The results of battles and seasons: cities, scores and rewards.

import { assign } from '#engine/assign';
import { BASE_ID_SIEGE } from '#items/PropsConst';
import { CityType, REALM_NAMES, REALMS, SiegeBoard } from '#modes/siege/SiegeConst';
import { rankRewardsOf } from '#modes/siege/tables';
import { daysAfter, defineWorldState, type Player, type World } from '#server/core';
import { defineBoard } from '#server/ranks/boards';
import { sendMail } from '#server/social/mail';
import { did, didToday } from '#server/tasks/deeds';
import { battle, type Front, fightBattle, winnerOf } from './battle';
import { citiesOf, cityOf, cityOfTeam, holderOf, map } from './campaign';
import { featsIn } from './progress';
import { enlisted, ordersOf, realmOf, teamsOf } from './realms';
import { monthAt, type Round, roundAt, rounds } from './schedule';

const LONGEST_MONTH = 31;
const MERIT = { fight: 20, kill: 5 };

export const damageBoard = defineBoard('siege.damage');
export const killBoard = defineBoard('siege.kills');

/** Whether the war has begun. It begins when a player first opens the map. */
const war = defineWorldState('siege.war', () => ({ hasBegun: false }));

/**
 * The scores of a season. They are kept until the first battle of the next season is over. `veterans` are the real
 * players who have fought.
 */
const scores = defineWorldState('siege.scores', () => ({
  season: 0,
  /** When the season's rewards are due. 0 once they have been paid. */
  paysAt: 0,
  round: -1,
  totals: {} as Record<number, number>,
  gains: {} as Record<number, number>,
  veterans: [] as number[],
}));

export function realmStandings(world: World) {
  const { totals, gains, round } = scores.of(world);
  const isToday = round === rounds.at(world).number;
  return REALMS.map((realm) => ({
    realm,
    score: totals[realm] ?? 0,
    today_add: isToday ? (gains[realm] ?? 0) : 0,
    occupy_num: citiesOf(world, realm).filter(({ city_type }) => city_type !== CityType.home).length,
  }))
    .sort((a, b) => b.score - a.score || b.occupy_num - a.occupy_num)
    .map((line, index) => ({ ...line, rank: index + 1 }));
}

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

function capture(world: World, round: Round, id: number, realm: number): void {
  const city = cityOf(id);
  const loser = holderOf(world, city);
  if (loser === realm) return;
  const { holders, restsUntil } = map.of(world);
  holders[id] = realm;
  if (loser && city.city_type !== CityType.capital) restsUntil[id] = daysAfter(round.end, 1);
}

/** Adds what a player's teams did on these fronts to the boards. Mails real players a report with their reward. */
function credit(player: Player, fronts: [id: number, front: Front][]): void {
  const realm = realmOf(player);
  const feats = fronts.flatMap(([, front]) => featsIn(front, front.fights)).filter(({ rid }) => rid === player.id);
  const kills = sum(feats.map((feat) => feat.kills));
  damageBoard.add(player, sum(feats.map(({ dmg }) => dmg)));
  killBoard.add(player, kills);
  if (player.simulated) return;

  const { veterans } = scores.of(player.world);
  if (!veterans.includes(player.id)) veterans.push(player.id);
  did(player, 'siegeFight', feats.length);
  did(player, 'siegeKill', kills);
  did(player, 'siegeVictory', fronts.filter(([, front]) => winnerOf(front) === realm).length);
  const results = fronts.map(([id, front]) => `${cityOf(id).city_name}归于${REALM_NAMES[winnerOf(front)]}`);
  const tribute = sum(citiesOf(player.world, realm).map(({ merit }) => merit));
  sendMail(player, {
    subject: '攻城战报',
    content: `${results.join('，')}。您出战${feats.length}场，杀敌${kills}名。出战、杀敌与本阵营城池所得的军功随信奉上。`,
    rewards: [{ base_id: BASE_ID_SIEGE, num: tribute + feats.length * MERIT.fight + kills * MERIT.kill }],
  });
}

function concludeBattle(world: World, round: Round): void {
  if (scores.of(world).season !== round.season) {
    assign(scores.reset(world), { season: round.season, paysAt: monthAt(round.start).over });
    for (const board of [damageBoard, killBoard]) board.clear(world);
  }
  const fronts = Object.entries(battle.of(world).fronts).flatMap(([id, front]): [number, Front][] =>
    front?.start === round.start ? [[Number(id), front]] : [],
  );
  for (const [id, front] of fronts) capture(world, round, id, winnerOf(front));

  const state = scores.of(world);
  state.round = round.number;
  for (const realm of REALMS) {
    state.gains[realm] = sum(citiesOf(world, realm).map(({ score }) => score));
    state.totals[realm] = (state.totals[realm] ?? 0) + state.gains[realm];
    ordersOf(world, realm).marks = [];
  }
  for (const rid of new Set(fronts.flatMap(([, { teams }]) => teams.map((team) => team.rid)))) {
    const player = world.player(rid);
    const own = fronts.filter(([, { teams }]) => teams.some((team) => team.rid === rid));
    if (player) credit(player, own);
  }
}

const bandsOf = (board: number) =>
  rankRewardsOf(board).map(({ low, up, award }) => ({ rank1: low, rank2: up, rewards: award }));

const letter = (board: string, who: string) => (rank: number) => ({
  subject: `攻城战${board}奖励`,
  content: `本赛季${who}名列${board}第${rank}名，奖励随信奉上。`,
});

function paySeason(world: World): void {
  damageBoard.payOut(world, bandsOf(SiegeBoard.damage), letter('伤害榜', '您'));
  killBoard.payOut(world, bandsOf(SiegeBoard.kills), letter('杀敌榜', '您'));
  const standings = realmStandings(world);
  for (const player of scores.of(world).veterans.flatMap((id) => world.player(id) ?? [])) {
    const rank = standings.find(({ realm }) => realm === realmOf(player))?.rank ?? 0;
    const band = bandsOf(SiegeBoard.realms).find(({ rank1, rank2 }) => rank1 <= rank && rank <= rank2);
    if (band) sendMail(player, { ...letter('阵营榜', '您的阵营')(rank), rewards: band.rewards });
  }
}

/** Pays the rewards of a season that is over, and resets the map for a new one. */
function turnSeason(world: World): void {
  const state = scores.of(world);
  if (state.paysAt && state.paysAt <= world.now) {
    state.paysAt = 0;
    paySeason(world);
  }
  const { season } = roundAt(world);
  if (map.of(world).season !== season) map.reset(world).season = season;
}

/**
 * Begins the war, or resumes it after a pause. So that players have something to look at, the battles of the previous
 * day and, if it is late enough, of today are computed now.
 */
export function beginWar(world: World): void {
  const today = roundAt(world);
  const before = roundAt(world, daysAfter(today.start, -1));
  if (war.of(world).hasBegun && scores.of(world).round >= before.number) return;
  war.of(world).hasBegun = true;
  map.of(world).season = before.season;
  fightBattle(world, before);
  concludeBattle(world, before);
  turnSeason(world);
  if (world.now >= today.start) fightBattle(world, today);
  if (world.now >= today.end) concludeBattle(world, today);
}

/**
 * Counts today's march for every player with a team away from home. A team stays where it was sent, so it marches each
 * day without a new order.
 */
function countMarches(world: World): void {
  for (const player of enlisted(world))
    if (teamsOf(player).some((type) => cityOfTeam(player, type) !== realmOf(player))) didToday(player, 'siegeMarch');
}

export const settlement = rounds.atPhaseEnd(
  'siege.round',
  (world) => {
    if (!war.of(world).hasBegun) return;
    const round = roundAt(world);
    const isFought = !world.isDeserted;
    // Keep this order. A season's last battle must count before `turnSeason` pays the season, and the next season's
    // first battle needs the new map.
    if (isFought && world.now === round.end) concludeBattle(world, round);
    turnSeason(world);
    if (!isFought || world.now !== round.start) return;
    countMarches(world);
    fightBattle(world, round);
  },
  { followed: LONGEST_MONTH },
);
