import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { signInRowsOf } from '#tasks/welfare/tables';
import { SignType } from '#tasks/welfare/WelfareConst';
import { did } from '../deeds';

const state = defineState('welfare.signIn', () => ({
  /** The player's day of the last sign-in. */
  signedOn: 0,
  /** The `player.day` on which the player last got the extra reward, which is for recharging. */
  extraOn: 0,
  grid: { cycle: 1, days: 0 },
  /** `boxAt` is how long the streak was when the player last claimed a box. */
  streak: { cycle: 1, days: 0, boxAt: 0 },
}));

/**
 * The player's sign-ins. Starts a new `grid` or `streak` if the last one is complete, and a new streak if the player
 * missed a day.
 */
function current(player: Player) {
  const saved = state.of(player);
  if (saved.signedOn === player.day) return saved;
  const { grid, streak } = saved;
  if (grid.days >= signInRowsOf(SignType.grid, grid.cycle).length) saved.grid = { cycle: grid.cycle + 1, days: 0 };
  const isFull = streak.days >= (signInRowsOf(SignType.box, streak.cycle).at(-1)?.day ?? 0);
  if (isFull || saved.signedOn < player.day - 1)
    saved.streak = { cycle: streak.cycle + Number(isFull), days: 0, boxAt: 0 };
  return saved;
}

export const isAtFirstSignIn = (player: Player): boolean => current(player).grid.days === 0;

interface Standing {
  cycle: number;
  days: number;
}

const findAward = (signType: number, { cycle, days }: Standing) =>
  signInRowsOf(signType, cycle).find(({ day }) => day === days)?.award;

const awardOf = (signType: number, standing: Standing) => findAward(signType, standing) ?? refuse('未达到签到天数');

/**
 * The streak's box and the extra reward belong to the day of the sign-in. If they are unclaimed when that day ends,
 * mail them.
 */
function settle(player: Player): void {
  const saved = state.of(player);
  if (saved.signedOn !== player.day) return;
  const { grid, streak } = saved;
  const box = streak.boxAt === streak.days ? undefined : findAward(SignType.box, streak);
  const isExtraDue = player.role.every_day_charge > 0 && saved.extraOn !== player.day;
  const extra = isExtraDue ? findAward(SignType.grid, grid) : undefined;
  if (box) streak.boxAt = streak.days;
  if (extra) saved.extraOn = player.day;
  mailUnclaimed(player, '每日签到', [...(box ?? []), ...(extra ?? [])]);
}

function sendState(player: Player): void {
  const { signedOn, extraOn, grid, streak } = current(player);
  player.send(30101, {
    is_sign: Number(signedOn === player.day),
    is_crg_award: Number(extraOn === player.day),
    acc_cycle: grid.cycle,
    acc_days: grid.days,
    cont_cycle: streak.cycle,
    cont_days: streak.days,
    is_cont_award: Number(streak.days > 0 && streak.boxAt === streak.days),
  });
}

export const signIn = defineFeature({
  name: 'signIn',

  requests: {
    30101: sendState,

    30102(player) {
      const saved = current(player);
      if (saved.signedOn === player.day) refuse('今日已签到');
      saved.signedOn = player.day;
      saved.grid.days++;
      saved.streak.days++;
      player.send(30102, DONE);
      grant(player, awardOf(SignType.grid, saved.grid));
      did(player, 'signIn');
    },

    30103(player) {
      const { streak } = current(player);
      const award = awardOf(SignType.box, streak);
      if (streak.boxAt === streak.days) refuse('该奖励已领取');
      streak.boxAt = streak.days;
      player.send(30103, DONE);
      grant(player, award);
    },

    30104(player) {
      const saved = current(player);
      if (saved.signedOn !== player.day) refuse('请先签到');
      if (player.role.every_day_charge === 0) refuse('今日尚未充值');
      if (saved.extraOn === player.day) refuse('该奖励已领取');
      saved.extraOn = player.day;
      player.send(30104, DONE);
      grant(player, awardOf(SignType.grid, saved.grid));
    },
  },

  on: { dayEnds: settle, newDay: sendState, purchased: sendState },
});
