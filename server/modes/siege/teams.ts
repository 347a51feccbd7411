/*
 * Saves the line-ups of a player's siege teams, lists where they can go and sends them there. A
 * team needs a line-up before it can march, and marches are possible in the deploy phase alone.
 * The line-up and the city are stored apart, so that saving one leaves the other as it is. Changes
 * end with a push to everyone, because they alter what comrades see on the map.
 */
import { TeamTypes } from '#formation/EmbattleConst';
import { CityType, Phase, TEAM_LEVELS } from '#modes/siege/SiegeConst';
import { openLevel } from '#modes/siege/siegeRules';
import { cities } from '#modes/siege/tables';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { membersOf, placesOf, powerOf } from '#server/formation/lineUps';
import { saveTeams } from '#server/formation/teams';
import { heroEntry } from '#server/heroes/roster';
import { didToday } from '#server/tasks/deeds';
import { canEnter, cityOf, cityOfTeam, comradesOf, marches } from './campaign';
import { pushToAll } from './pushes';
import { canSee, ordersOf, realmOf, teamsOf } from './realms';
import { statusOf } from './schedule';

const teamPower = (player: Player, type: number) => powerOf(player, membersOf(player, type));

/**
 * The checks shared by the list of cities and the march itself. The march repeats them because the
 * phase may have changed since the list was sent.
 */
function needMovable(player: Player, type: number): void {
  player.needLevel(openLevel());
  if (statusOf(player.world) !== Phase.deploy) refuse('编队阶段才能调动队伍');
  if (!teamsOf(player).includes(type)) refuse('请先为这支队伍布阵');
}

export const siegeTeams = defineFeature({
  name: 'siegeTeams',

  requests: {
    /** Saves the line-ups. Ignores the cities in the list: only 31914 moves a team, after checking the way. */
    31911(player, { list }) {
      saveTeams(player, TeamTypes.siege, list);
      // The level is looked up by the place in the list, not by `type`. An empty team needs no
      // level, so the list may contain teams that are still locked.
      for (const [index, { pos_list }] of list.entries()) {
        if (pos_list.length > 0) player.needLevel(TEAM_LEVELS[index] ?? 0);
      }
      player.send(31911, { res: 1, msg: '保存成功' });
      pushToAll(player.world);
    },

    31912(player) {
      const embattle_list = TeamTypes.siege.map((type, index) => ({
        type,
        pos_list: placesOf(player, type),
        hero_list: membersOf(player, type).map(({ hero }) => heroEntry(player, hero)),
        city_id: cityOfTeam(player, type),
        fc: teamPower(player, type),
        unlock_lev: TEAM_LEVELS[index] ?? 0,
      }));
      player.send(31912, { embattle_list });
    },

    // Players below the leader's threshold still get the cities, but with no marks and with 0
    // comrades in each, so the answer does not betray the plans.
    31913(player, { type }) {
      needMovable(player, type);
      const realm = realmOf(player);
      const sees = canSee(player);
      const comrades = sees ? comradesOf(player) : [];
      const embattle_city_list = cities
        .rows()
        .filter((city) => city.id !== cityOfTeam(player, type) && canEnter(player.world, realm, city))
        .toReversed()
        .map(({ id }) => ({
          city_id: id,
          is_flag: Number(sees && ordersOf(player.world, realm).marks.includes(id)),
          emb_num: comrades.filter(({ city }) => city === id).length,
        }));
      player.send(31913, { type, can_see: Number(sees), embattle_city_list });
    },

    31914(player, { city_id, type }) {
      needMovable(player, type);
      const city = cityOf(city_id);
      if (!canEnter(player.world, realmOf(player), city)) refuse('队伍无法到达这座城池');
      marches.of(player).cities[type] = city_id;
      // Going home is a move but no march, so it does not count for the tasks.
      if (city.city_type !== CityType.home) didToday(player, 'siegeMarch');
      player.send(31914, { ...DONE, city_id, type });
      pushToAll(player.world);
    },

    31925(player, { city_id }) {
      const teams = teamsOf(player).map((type) => ({
        type,
        fc: teamPower(player, type),
        city_id: cityOfTeam(player, type),
      }));
      // Offers the teams that could still be sent to this city, so those already there are left
      // out.
      player.send(31925, { city_emb_lists: teams.filter((team) => team.city_id !== city_id) });
    },
  },
});
