/*
 * Sells a growth fund grade by grade. Buying the current grade unlocks its rewards, each claimable
 * from its level on; claiming the last one moves the player to the next grade, which has to be
 * bought anew. Until then `heldRows` is empty, so there is nothing to list, claim or announce.
 */
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { fundGrades, fundRowsOf } from '#tasks/welfare/tables';
import { defineClaims } from '../claims';

const state = defineState('welfare.fund', () => ({ grade: 1, isBought: false }));
/**
 * No period is given and the grade is not part of the key, so ids must not repeat between grades.
 */
const claims = defineClaims('welfare.fund.claims');

function heldRows(player: Player) {
  const { grade, isBought } = state.of(player);
  return isBought ? fundRowsOf(grade) : [];
}

function sendState(player: Player): void {
  const fund_list = heldRows(player).map(({ id, level }) => ({
    fund_id: id,
    is_reach: Number(player.role.lev >= level),
    is_reward: Number(claims.has(player, id)),
  }));
  player.send(30112, { grade: state.of(player).grade, fund_list });
}

export const growthFund = defineFeature({
  name: 'growthFund',

  requests: {
    30112: sendState,

    30114(player, { fund_id }) {
      const saved = state.of(player);
      if (!saved.isBought) refuse('请先购买成长基金');
      const rows = heldRows(player);
      const row = rows.find(({ id }) => id === fund_id) ?? refuse('没有这个奖励');
      claims.take(player, fund_id, player.role.lev >= row.level);
      // Comes after `take`, so that the reward just claimed counts. On the last grade it stays
      // false, and the fund remains bought with its rewards shown as claimed.
      const movesOn = rows.every(({ id }) => claims.has(player, id)) && fundGrades.row(saved.grade + 1) !== undefined;
      if (movesOn) {
        saved.grade++;
        saved.isBought = false;
      }
      player.send(30114, { ...DONE, fund_id, reward_all: Number(movesOn) });
      grant(player, row.award);
    },
  },

  sells: {
    [ProductKind.growthFund](player, { id }) {
      const saved = state.of(player);
      if (fundGrades.row(saved.grade)?.id !== id) refuse('商品未上架');
      if (saved.isBought) refuse('已购买');
      saved.isBought = true;
      player.send(30113, DONE);
    },
  },

  on: {
    levelChanged(player, from, to) {
      // A jump from 18 to 25 also catches a reward at level 20; one already passed is not
      // announced again.
      if (heldRows(player).some(({ level }) => from < level && level <= to)) sendState(player);
    },
  },
});
