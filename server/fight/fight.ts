/*
 * Lets players watch stored records and read their statistics, and gives developers commands to
 * stage fights. The commands that fight go through `spar`, whose reply names the record id that
 * 播放录像 accepts.
 */
import { ERoundFightType } from '#fight/FightConst';
import { defineFeature, type Player, wholeNumber } from '../core';
import { FIRST_RECORD_ID, showRecord, storedRecord } from './records';
import { runFight } from './runFight';
import { bestSide } from './sides';
import type { Side } from './simulator/simulate';
import { unitSide } from './units';

/**
 * A missing scene becomes 1, and a given one must lie between 1 and 99.
 */
function spar(player: Player, attacker: Side, defender: Side, scene?: string): string {
  const fight = { type: ERoundFightType.chanllage, attacker, defender, scene: wholeNumber(scene ?? 1, 1, 99) };
  return `录像 ${runFight(player, fight).recordId}`;
}

export const fight = defineFeature({
  name: 'fight',

  requests: {
    // Ids below `FIRST_RECORD_ID` belong to showcases. The event follows `showRecord`, so it comes
    // after the showing.
    14009(player, { record_id: { dataNum: id } }) {
      showRecord(player, id);
      if (id < FIRST_RECORD_ID) player.emit('showcaseWatched');
    },

    14047: (player, { record_id, type }) => showRecord(player, record_id.dataNum, type),

    // The answer goes out as 14014 and leaves out the rounds.
    14013(player, { record_id }) {
      const { hero_stat, ga_stat, role_list } = storedRecord(player.world, record_id.dataNum);
      player.send(14014, { hero_stat, ga_stat, role_list });
    },
  },

  commands: {
    /**
     * Arguments: the enemy unit, optionally a unit to fight in place of the player's heroes, and optionally the scene.
     */
    关战(player, [unit, ownUnit, scene]) {
      // 关战 5 2 lets unit 2 fight unit 5.
      const own = ownUnit ? unitSide(wholeNumber(ownUnit, 1)) : bestSide(player);
      return spar(player, own, unitSide(wholeNumber(unit, 1)), scene);
    },
    和自己打: (player) => spar(player, bestSide(player), bestSide(player)),
    播放录像: (player, [id]) => showRecord(player, wholeNumber(id, 1)),
  },
});
