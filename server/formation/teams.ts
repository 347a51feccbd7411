import { EMPTY_TIP, embattleType, type Place, TeamTypes } from '#formation/EmbattleConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '../core';
import { heroOf } from '../heroes/roster';
import { checkTeams, placesOf, saved, setLineUp, startingPlaces } from './lineUps';

/** By team type: 1 for an arena team that opponents can't see, else 0. */
export const postings = defineState('teams', () => ({
  hidden: {} as Record<number, number>,
}));

export const arenaTypes = (side: number) =>
  [TeamTypes.arenaAttack, TeamTypes.arenaDefence][side - 1] ?? refuse('参数错误');

const listOf = (player: Player, types: readonly number[]) =>
  types.map((type) => ({ type, pos_list: [...startingPlaces(player, type)] }));

/**
 * The player's league teams. While the first one is empty, the main line-up fights instead. So it is shown as the first
 * team, without heroes whose `base_id` the second team already has.
 */
function leagueTeams(player: Player) {
  const teams = listOf(player, TeamTypes.league);
  const kindOf = ({ id }: Place) => heroOf(player, id).base_id;
  const taken = teams.flatMap(({ pos_list }) => pos_list.map(kindOf));
  const [first] = teams;
  if (first?.pos_list.length === 0)
    first.pos_list = placesOf(player, embattleType.base).filter((place) => !taken.includes(kindOf(place)));
  return teams;
}

/** Saves all teams of a mode at once. The request must list each of them exactly once, in order. */
export function saveTeams(
  player: Player,
  types: readonly number[],
  list: readonly { type: number; pos_list: Place[] }[],
): void {
  if (list.map(({ type }) => type).join() !== types.join()) refuse('队伍不完整');
  const teams = list.map(({ pos_list }) => pos_list);
  for (const { id } of teams.flat()) heroOf(player, id);
  checkTeams(player, teams);
  for (const { type, pos_list } of list) setLineUp(player, type, pos_list);
}

/**
 * Older saves contain arena teams that were filled in automatically. Remove them, as they tie up heroes that the player
 * never placed there.
 */
function forgetDealtTeams(player: Player): void {
  const { places } = saved.of(player);
  const { hidden } = postings.of(player);
  for (const types of [TeamTypes.arenaAttack, TeamTypes.arenaDefence]) {
    if (types.some((type) => type in hidden)) continue;
    for (const type of types) delete places[type];
  }
}

export const teams = defineFeature({
  name: 'teams',

  requests: {
    14310: (player) => player.send(14310, { list: leagueTeams(player) }),

    14311(player, { list }) {
      saveTeams(player, TeamTypes.league, list);
      player.send(14311, DONE);
    },

    31814: (player, { type }) => player.send(31814, { list: listOf(player, arenaTypes(type)) }),

    31815(player, { type, list }) {
      saveTeams(player, arenaTypes(type), list);
      for (const team of list) {
        if (team.pos_list.length === 0) refuse(`每支队伍${EMPTY_TIP}`);
        postings.of(player).hidden[team.type] = Number(team.is_hide !== 0);
      }
      player.send(31815, { ...DONE, type });
    },
  },

  on: { entered: forgetDealtTeams },
});
