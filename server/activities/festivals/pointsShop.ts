import type { PointsWare } from '#activities/festivals/pointsShop';
import type { Run } from '#server/calendar/runs';
import { type Currency, type Player, refuse, wholeNumber } from '#server/core';
import { exchange, type Purchases } from '#server/kit/exchange';

interface Sale {
  ware: PointsWare | undefined;
  num: number;
  currency: Currency;
  purchases: Purchases;
}

/** Sells goods from an activity's shop for points. Returns how many of them the player has bought in all. */
export function sellForPoints(player: Player, run: Run, { ware, num, currency, purchases }: Sale): number {
  if (ware?.unique_id !== run.unique_id) refuse('没有这件商品');
  const total = exchange(player, { ...ware, id: ware.shop_id, gives: ware.award }, wholeNumber(num, 1), purchases);
  player.pay(currency, ware.price * num);
  return total;
}

export const boughtOf = ({ total }: Purchases) =>
  Object.entries(total).map(([id, num]) => ({ shop_id: Number(id), num }));
