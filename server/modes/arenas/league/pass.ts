/*
 * Runs the league's battle pass, whose steps are reached by winning matches. `playMatch` reports
 * main league wins through `addPassWins`, the shared threshold pass stores and checks them, and
 * each change is followed by a message to the client.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import type { PassMark } from '#kit/pass/passRules';
import { passSteps } from '#modes/arenas/league/KfLolConst';
import { passTerms } from '#modes/arenas/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, type Player, wholeNumber } from '#server/core';
import { defineThresholdPass } from '#server/kit/pass/thresholdPass';
import { rollingTerms } from '#server/kit/pass/tracks';

/** The battle pass of the league. Its terms are the league's seasons. */
const pass = defineThresholdPass('league.pass', {
  termOf: rollingTerms({ days: 21, kinds: 3, level: EFunOpenLevel.kflol }),
  offerOf: (termId) => passTerms.row(termId),
  stepsOf: passSteps,
});

/**
 * The shared pass calls a step's threshold `need`, while the client expects `win_num`. The claimed
 * marks go through unchanged.
 */
const winMark = ({ need, ...claimed }: PassMark) => ({ win_num: need, ...claimed });

function sendState(player: Player): void {
  const { points, marks, ...term } = pass.standing(player);
  player.send(19158, { ...term, win_num: points, win_num_award: marks.map(winMark) });
}

export function addPassWins(player: Player, wins: number): void {
  pass.add(player, wins);
  sendState(player);
}

export const leaguePass = defineFeature({
  name: 'leaguePass',
  requests: {
    19158: sendState,
    19160(player, { win_num }) {
      // Sends just the step that was claimed, so the client need not be sent the whole pass again.
      player.send(19159, { lev_award: [winMark(pass.claim(player, win_num))] });
      player.send(19160, DONE);
    },
  },
  sells: {
    [ProductKind.rankedPass](player, product) {
      // The upgrade comes first, so that the state sent next already shows it.
      pass.upgrade(player, product.id);
      sendState(player);
    },
  },
  commands: { 段位战令胜: (player, [wins = '1']) => addPassWins(player, wholeNumber(wins, 1, 999)) },
  on: {
    newDay(player) {
      if (player.role.lev >= EFunOpenLevel.kflol) sendState(player);
    },
    levelledUp(player, from, to) {
      // Passes only when the opening level is crossed, even if several levels are gained at once.
      if (from >= EFunOpenLevel.kflol || to < EFunOpenLevel.kflol) return;
      sendState(player);
      player.send(19161, DONE);
    },
  },
});
