/*
 * Turns events of other features into deeds that goals can count. Entering and a new day take the
 * same path: the day's login is reported, then level, VIP level, stage and hero records are read
 * from the save. Reading them again is harmless, since a record keeps the best value it was given.
 */
import { defineFeature, type Player } from '#server/core';
import { heroesOf } from '#server/heroes/roster';
import { shownLevel } from '#server/heroes/vein/veinState';
import { wonStages } from '#server/idle/progress';
import { did, didToday, reached } from './deeds';

function readHeroes(player: Player): void {
  const heroes = heroesOf(player);
  // The leading 0 covers a player without heroes, where `Math.max()` of an empty list would be
  // -Infinity.
  reached(player, 'heroLevel', Math.max(0, ...heroes.map((hero) => shownLevel(player, hero))));
  reached(player, 'heroStar', Math.max(0, ...heroes.map(({ star }) => star)));
  reached(player, 'power', player.role.fc);
}

function beginDay(player: Player): void {
  didToday(player, 'login');
  reached(player, 'level', player.role.lev);
  reached(player, 'vipLevel', player.role.vip_lev);
  reached(player, 'stage', wonStages(player));
  readHeroes(player);
}

/** Reports the deeds that can be read from the hooks or the save, so that no other feature needs to report them. */
export const deedRecords = defineFeature({
  name: 'deeds',
  on: {
    entered: beginDay,
    newDay: beginDay,
    heroesChanged: readHeroes,
    lineUpSaved: readHeroes,
    levelChanged: (player, _from, to) => reached(player, 'level', to),
    stageWon: (player, stageId) => reached(player, 'stage', stageId),
    paid(player, currency, amount) {
      if (currency === 'gold') did(player, 'spendGold', amount);
    },
    purchased(player, { price }) {
      did(player, 'recharge', price);
      didToday(player, 'rechargeDay');
    },
  },
});
