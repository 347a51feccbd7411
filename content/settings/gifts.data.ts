// Only the server reads this: a table would hand the codes to every client.

import { gain } from '#content/items/rewards';
import type { Amount } from '#items/tables';
import { Bubble, Title } from '#looks/lookIds';
import { FAMOUS_TOKEN } from '#shop/recruit/RecruitConst';

/** By the code in capitals. */
export const giftCodes = new Map<string, Amount[]>([
  ['DENGYING', [gain('gold', 300), gain(FAMOUS_TOKEN, 2), gain(Title.peerless)]],
  ['TAOYUAN', [gain('coin', 50_000), gain(Bubble.lotus)]],
  ['SANGU', [gain('hero_exp', 20_000), gain(Bubble.snow)]],
]);
