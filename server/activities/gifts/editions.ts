import { activityStatus } from '#framework/ComCt';
import type { ConfigRows } from '#framework/config/ConfigTable';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { openRunOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { type Player, refuse } from '#server/core';
import { configOf } from '#server/items/bag';
import { owned, pay } from '#server/items/rewards';
import { sendMail } from '#server/social/mail';

/** Finds the row of a table for this run of an activity. */
export const editionOf = <Row>(rows: ConfigRows<Row>, { unique_id }: Pick<Run, 'unique_id'>): Row =>
  rows.row(unique_id) ?? refuse('活动已结束');

/** Makes a hook that calls `send` if one of these activities is open. */
export const whileOpen =
  (ids: readonly number[], send: (player: Player) => void) =>
  (player: Player): void => {
    if (openRunOf(player, ...ids)) send(player);
  };

export const hasClosed = (ids: readonly number[], { activity_id, status }: Run): boolean =>
  ids.includes(activity_id) && status === activityStatus.close;

/**
 * Takes what the player has left of an activity's special item, and mails gold for it. `gold` is the price of one
 * piece.
 */
export function buyBack(player: Player, base_id: number, gold: number): void {
  const num = owned(player, base_id);
  if (num === 0) return;
  const { name } = configOf(base_id);
  pay(player, [{ base_id, num }]);
  sendMail(player, {
    subject: `${name}回收`,
    content: `活动已结束，您剩余的${num}个${name}已折算为元宝。`,
    rewards: [{ base_id: BASE_ID_GOLD, num: num * gold }],
  });
}
