import { equipmentSet } from '#content/heroes/equipment/gearIds';
import { assign } from '#engine/assign';
import { embattleType, type Place, TeamTypes } from '#formation/EmbattleConst';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { defineFeature, defineState, type Player } from '../core';
import { gearGradeAt, lineSizeAt, stageWith } from '../core/population/growth';
import { membersOf, powerOf, saved } from '../formation/lineUps';
import { wornEquipment } from '../heroes/equipment/equipment';
import { type Hero, roster } from '../heroes/roster';
import { progress } from '../idle/progress';
import { POSITIONS, rosterOf, TEAM_SIZE } from './roster';

/**
 * A bonus on all main attributes, in ten-thousandths. It stands for everything that a real player has besides plain
 * equipment.
 */
const training = defineState('simulated.training', () => ({ rise: 0 }));
const TRIAL_RISE = 10_000;

function teamOf(heroes: readonly Hero[], team: number, size: number): Place[] {
  const members = heroes.slice(team * TEAM_SIZE, team * TEAM_SIZE + size);
  return members.map(({ id }, index) => ({ pos: POSITIONS[index] ?? 0, id })).sort((a, b) => a.pos - b.pos);
}

function field(player: Player, heroes: readonly Hero[]): void {
  const size = lineSizeAt(player.role.lev);
  const { places } = saved.reset(player);
  for (const types of [[embattleType.base], ...Object.values(TeamTypes)]) {
    for (const [team, type] of types.entries()) places[type] = teamOf(heroes, team, size);
  }
}

function dress(player: Player, heroes: readonly Hero[]): void {
  const set = equipmentSet(gearGradeAt(player.role.lev));
  for (const hero of heroes) {
    for (const [slot, base_id] of set.entries()) {
      wornEquipment.exchange(player, hero, slot + 1, { id: hero.id * set.length + slot, base_id, exattr: [] });
    }
  }
}

/**
 * Sets the `training` bonus so that the main line-up has the power in the player's profile. Lists show this power
 * without looking at any hero.
 */
function train(player: Player): void {
  const members = membersOf(player, embattleType.base);
  const powerWith = (rise: number) => {
    training.of(player).rise = rise;
    return powerOf(player, members);
  };
  const bare = powerWith(0);
  const tried = powerWith(TRIAL_RISE);
  training.of(player).rise = Math.round((TRIAL_RISE * (player.role.fc - bare)) / (tried - bare));
}

/**
 * What simulated players own in the core game. A feature whose `grown` hook changes their heroes must stand before this
 * one, since `train` measures the heroes' power.
 */
export const simulatedPlayers = defineFeature({
  name: 'simulatedPlayers',

  on: {
    grown(player) {
      const heroes = rosterOf(player.world, player.role);
      assign(roster.of(player), { heroes, nextId: heroes.length + 1 });
      progress.of(player).won = stageWith(player.role.fc);
      field(player, heroes);
      dress(player, heroes);
      train(player);
    },

    heroAttrs(player, _entry, bonuses) {
      if (!player.simulated) return;
      const { rise } = training.of(player);
      bonuses.push({ [Id.Player_dmg_per]: rise, [Id.Player_hp_max_per]: rise, [Id.Player_defence_per]: rise });
    },
  },
});
