/*
 * Checks when `drawCost` charges tickets and when gold.
 */
import { expect, test } from 'vitest';
import { drawCost } from './drawRules';

const TICKET = 1;
const GOLD = 2;
const prices = {
  single_item_loss: [{ base_id: TICKET, num: 1 }],
  multi_item_loss: [{ base_id: TICKET, num: 10 }],
  single_gold_loss: [{ base_id: GOLD, num: 200 }],
  multi_gold_loss: [{ base_id: GOLD, num: 1800 }],
};

// One ticket short of ten, the cost turns to gold, and a share of 0.8 makes 1800 into 1440. With
// `goldLeft` 9, ten draws fall back to tickets the player lacks, while a single draw still costs
// 200 gold.
test.each([
  { times: 10, tickets: 10, cost: [TICKET, 10] },
  { times: 10, tickets: 9, cost: [GOLD, 1800] },
  { times: 10, tickets: 9, terms: { goldLeft: 10, goldShare: 0.8 }, cost: [GOLD, 1440] },
  { times: 10, tickets: 9, terms: { goldLeft: 9 }, cost: [TICKET, 10] },
  { times: 1, tickets: 0, terms: { goldLeft: 9 }, cost: [GOLD, 200] },
])('$times draws with $tickets tickets and $terms cost $cost', ({ times, tickets, terms, cost }) => {
  const { base_id, num, isGold } = drawCost(prices, times, () => tickets, terms);
  expect([base_id, num, isGold]).toEqual([...cost, base_id === GOLD]);
});
