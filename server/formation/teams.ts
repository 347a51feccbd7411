import { EMPTY_TIP, type Place, TeamTypes } from '#formation/EmbattleConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '../core';
import { heroEntry, heroOf } from '../heroes/roster';
import { checkTeams, membersOf, placesOf, powerOf, setLineUp } from './lineUps';

/** The role level that each of the siege's teams needs. */
const SIEGE_TEAM_LEVELS = [0, 120, 160];

/** By team type: the arena teams that opponents cannot see, and the city that a siege team stands in. */
export const postings = defineState('teams', () => ({
  hidden: {} as Record<number, number>,
  cities: {} as Record<number, number>,
}));

export const arenaTypes = (side: number) =>
  [TeamTypes.arenaAttack, TeamTypes.arenaDefence][side - 1] ?? refuse('参数错误');

const listOf = (player: Player, types: readonly number[]) =>
  types.map((type) => ({ type, pos_list: [...placesOf(player, type)] }));

/** The teams of a mode are saved together, each named once and in order. */
function saveTeams(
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

export const teams = defineFeature({
  name: 'teams',

  requests: {
    14310: (player) => player.send(14310, { list: listOf(player, TeamTypes.league) }),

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

    31911(player, { list }) {
      saveTeams(player, TeamTypes.siege, list);
      for (const [index, { type, pos_list, city_id }] of list.entries()) {
        if (pos_list.length > 0) player.needLevel(SIEGE_TEAM_LEVELS[index] ?? 0);
        postings.of(player).cities[type] = city_id;
      }
      player.send(31911, { res: 1, msg: '保存成功' });
    },

    31912(player) {
      const embattle_list = listOf(player, TeamTypes.siege).map((team, index) => {
        const members = membersOf(player, team.type);
        return {
          ...team,
          hero_list: members.map(({ hero }) => heroEntry(player, hero)),
          city_id: postings.of(player).cities[team.type] ?? 0,
          fc: powerOf(player, members),
          unlock_lev: SIEGE_TEAM_LEVELS[index] ?? 0,
        };
      });
      player.send(31912, { embattle_list });
    },
  },
});
