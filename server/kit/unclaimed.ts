// What has been earned and not taken comes by mail when its day, its season or its run ends. Only these lapse, as their
// pages say: the daily tasks with their activity boxes, the days of a month card, and the battle passes. So do gifts that
// ask for nothing but to be fetched (the day's, the weekend's, the lucky bag), and points and tokens with their shop.

import type { Amount } from '#items/tables';
import type { Player } from '#server/core';
import { sendMail } from '#server/social/mail';
import type { Claims } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';

/** Mails what has been left unclaimed, if anything. */
export function mailUnclaimed(player: Player, subject: string, rewards: readonly Amount[]): void {
  if (rewards.length === 0) return;
  sendMail(player, { subject, content: `您在“${subject}”中还有未领取的奖励，现随信奉上。`, rewards });
}

interface Claimable {
  status: number;
  award: readonly Amount[];
}

/** What a list of claims still owes. `take` marks each of them as claimed. */
export function takeDue<Row extends Claimable>(rows: readonly Row[], take: (row: Row) => void): Amount[] {
  const due = rows.filter(({ status }) => status === ETaskState.finish);
  for (const row of due) take(row);
  return due.flatMap(({ award }) => award);
}

/** Mails what a list of claims still owes. */
export function settleClaims<Row extends Claimable>(
  player: Player,
  subject: string,
  rows: readonly Row[],
  take: (row: Row) => void,
): void {
  mailUnclaimed(player, subject, takeDue(rows, take));
}

/** The same for rewards that have all been earned, each under its claims. */
export function settleEarned(
  player: Player,
  subject: string,
  earned: readonly { claims: Claims; id: number; award: readonly Amount[] }[],
): void {
  const rows = earned.map((row) => ({ ...row, status: row.claims.status(player, row.id, true) }));
  settleClaims(player, subject, rows, ({ claims, id }) => claims.take(player, id));
}
