// Only the server reads this file. In a table, every client would receive the codes.

import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import type { Amount } from '#items/tables';
import { Bubble, Title } from '#looks/lookIds';

/** The rewards of each gift code. Write the codes in capitals here. */
export const giftCodes = new Map<string, Amount[]>([
  ['DENGYING', [gain(Item.gold, 300), gain(Item.heroOrder, 2), gain(Title.peerless)]],
  ['TAOYUAN', [gain(Item.coin, 50_000), gain(Bubble.lotus)]],
  ['SANGU', [gain(Item.heroExp, 20_000), gain(Bubble.snow)]],
]);
