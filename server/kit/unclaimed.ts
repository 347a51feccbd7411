// Unclaimed rewards are mailed when their day, season or activity ends. Some lapse instead, as their pages say:
// - the rewards of the daily tasks and of the activity boxes
// - the daily rewards of a month card
// - the rewards of battle passes
// - gifts that are free to collect, such as those of the day, of the weekend and of the lucky bag
// - points and tokens, when the shop that takes them closes

import type { Amount } from '#items/tables';
import type { Player } from '#server/core';
import { sendMail } from '#server/social/mail';
import type { Claims } from '#server/tasks/claims';
import { ETaskState } from '#tasks/AcvConst';

/** Mails unclaimed rewards, if there are any. */
export function mailUnclaimed(player: Player, subject: string, rewards: readonly Amount[]): void {
  if (rewards.length === 0) return;
  sendMail(player, { subject, content: `您在“${subject}”中还有未领取的奖励，现随信奉上。`, rewards });
}

interface Claimable {
  status: number;
  award: readonly Amount[];
}

/** Collects what can still be claimed from these rows. `take` must mark a row as claimed. */
export function takeDue<Row extends Claimable>(rows: readonly Row[], take: (row: Row) => void): Amount[] {
  const due = rows.filter(({ status }) => status === ETaskState.finish);
  for (const row of due) take(row);
  return due.flatMap(({ award }) => award);
}

/** Mails what can still be claimed from these rows. `take` must mark a row as claimed. */
export function settleClaims<Row extends Claimable>(
  player: Player,
  subject: string,
  rows: readonly Row[],
  take: (row: Row) => void,
): void {
  mailUnclaimed(player, subject, takeDue(rows, take));
}

/** Mails the rewards that the player has earned and not claimed yet. Pass only rewards that are earned. */
export function settleEarned(
  player: Player,
  subject: string,
  earned: readonly { claims: Claims; id: number; award: readonly Amount[] }[],
): void {
  const rows = earned.map((row) => ({ ...row, status: row.claims.status(player, row.id, true) }));
  settleClaims(player, subject, rows, ({ claims, id }) => claims.take(player, id));
}
