/** The battle pass of the maze. Also turns a hero into another one, for a token that the pass gives. */
import type { PassMark } from '#kit/pass/passRules';
import { OPEN_LEVEL, SGC5, SWAP_RESULTS, SWAP_STAR, SWAP_TOKEN } from '#modes/maze/MzConst';
import { passTerms, stepsOf } from '#modes/maze/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { changeKind } from '#server/heroes/changeKind';
import { heroOf, needFree } from '#server/heroes/roster';
import { pay } from '#server/items/rewards';
import { defineThresholdPass } from '#server/kit/pass/thresholdPass';
import { rollingTerms } from '#server/kit/pass/tracks';

const EXP_OF_A_VICTORY = { normal: 5, hard: 8 };

/**
 * Points, claims and upgrades all go through this one object, so the handlers below keep no pass
 * state of their own.
 */
const pass = defineThresholdPass('maze.pass', {
  termOf: rollingTerms({ days: 28, level: OPEN_LEVEL }),
  offerOf: (id) => passTerms.row(id),
  stepsOf,
});

/**
 * Renames `need` to `exp` and leaves the other fields of a mark alone, so a mark with need 20 goes
 * out with exp 20.
 */
const markRecords = (marks: readonly PassMark[]) => marks.map(({ need, ...claimed }) => ({ exp: need, ...claimed }));

function sendPass(player: Player): void {
  const { points, marks, ...term } = pass.standing(player);
  player.send(20230, { ...term, exp: points, count_award: markRecords(marks) });
}

/**
 * Adds 8 points for a hard victory or 5 for a normal one, then sends the whole pass, since a new
 * total can also change the marks.
 */
export function earnPassExp(player: Player, isHard: boolean): void {
  pass.add(player, EXP_OF_A_VICTORY[isHard ? 'hard' : 'normal']);
  sendPass(player);
}

export const mazePass = defineFeature({
  name: 'mazePass',

  requests: {
    20230: sendPass,

    20232(player, { exp }) {
      pass.claim(player, exp);
      player.send(20231, { exp_award: markRecords(pass.standing(player).marks) });
      player.send(20232, DONE);
    },

    30310(player, { id }) {
      const hero = heroOf(player, id);
      if (!SGC5.includes(hero.base_id) || hero.star !== SWAP_STAR) refuse('该武将无法置换');
      needFree(player, hero);
      // Kind, star and availability are checked before the payment, so a hero that doesn't qualify
      // costs no token.
      pay(player, [{ base_id: SWAP_TOKEN, num: 1 }]);
      changeKind(player, hero, player.dice.pick(SWAP_RESULTS));
      // The id is read after the change, so the reply names the kind that the dice picked.
      player.send(30310, { ...DONE, new_base_id: hero.base_id });
    },
  },

  sells: {
    [ProductKind.riderPass](player, { id }) {
      pass.upgrade(player, id);
      sendPass(player);
    },
  },

  on: { newDay: sendPass },
});
