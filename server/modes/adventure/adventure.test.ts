/*
 * Plays the adventure modes through the requests a client would send: dispatches of heroes,
 * treasure hunts, the dice map and the jade mine. Each test enters a player on a new server with
 * commands that supply level and goods, then compares replies, holdings and counted deeds with the
 * shared rules. `request` returns the reply to a message, while `last` reads the latest message of
 * a kind, including those the server sent along with something else. Time passes only through
 * `advance`, so the order of the steps matters: many checks look at the state just before and just
 * after a jump.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { EPromptType } from '#hub/city/NCityConst';
import { sumAmounts } from '#items/catalogue';
import type { Amount } from '#items/tables';
import { pathOf } from '#modes/adventure/dice/diceRules';
import { diceSetting } from '#modes/adventure/dice/tables';
import {
  autoChoice,
  conditionsOf,
  getCostByTime,
  REFRESH_ORDER,
  rarityOf,
} from '#modes/adventure/dispatch/dispatchRules';
import { prizesOf, tierOf } from '#modes/adventure/hunt/huntRules';
import { outputsOf } from '#modes/adventure/mine/mineRules';
import { RAW_JADE } from '#modes/adventure/mine/tables';
import { DAY, HOUR } from '#server/core';
import { heroesOf, kindOf } from '#server/heroes/roster';
import { lifetime } from '#server/tasks/deeds';
import { TestServer } from '#test/support/TestServer';

function enter(...commands: string[]) {
  const server = new TestServer();
  const player = server.enter('tester', ...commands);
  return { server, player };
}

test('a dispatch checks its party, costs travel value, and pays once when it is over', () => {
  const { server, player } = enter('设等级 12', '获得非绑元宝 100');
  const [first, second] = player.request(30201).event_list;
  if (!first || !second) throw new Error('Nothing is offered');
  // The conditions can depend on the realm, which belongs to the hero's kind and has to be added
  // to each hero.
  const heroes = player.act((self) => heroesOf(self).map((hero) => ({ ...hero, realm: kindOf(hero.base_id).realm })));
  const party = autoChoice(conditionsOf(first.cond_list.map(({ id }) => id)), heroes).map(({ id }) => ({ id }));
  const send = (id: number, hero_id_list = party) => player.request(30202, { id, hero_id_list }).msg;
  // An empty party, one with the same heroes twice and an unknown hero are refused. None of this
  // may cost anything, as the 4000 travel value in the next check shows.
  expect([send(first.id, []), send(first.id, [...party, ...party]), send(first.id, [{ id: 999 }])]).toEqual([
    '未满足派遣条件',
    '派遣的武将有误',
    '武将不存在',
  ]);
  // The elements are evaluated from left to right, so the first and last show the travel value
  // before and after the departure.
  expect([player.role.travel, send(first.id), player.role.travel]).toEqual([4000, '', 2000]);
  // The first refusal is about the event, the second about the heroes: the other event is still
  // open, but the same party is away.
  expect([send(first.id), send(second.id)]).toEqual(['该游历已经出发', '武将正在游历中']);
  expect(player.request(30205).res).toBe(0);

  server.advance(HOUR / 2);
  // On an event that is still under way, this request spends 20 gold to finish it. The reward
  // remains and is collected by 30205 below, after which the event is gone.
  player.request(30203, { id: first.id });
  expect(player.role.gold).toBe(80);
  const [{ base_id = 0, num = 0 } = {}] = first.item_list;
  const before = player.owned(base_id);
  expect([player.request(30205).res, player.request(30203, { id: first.id }).msg]).toEqual([1, '事件不存在']);
  expect(player.owned(base_id) - before).toBe(num);
  expect(player.request(30201).exe_id_list).toEqual([]);
  expect(player.act((self) => lifetime.of(self, 'travel'))).toBe(1);
  // Nothing is due up to and including 3600; a second more costs 20.
  expect([0, 3600, 3601, 54_000].map(getCostByTime)).toEqual([0, 0, 20, 60]);
});

test('a contest makes dispatches cheaper, a rare one counts as such, and those that have ended come home together', () => {
  const { server, player } = enter('设等级 30', '激活全部武将', '激活特权 102', '获得非绑元宝 9999', '开启活动 1401');
  player.act((self) => self.gain('travel', 10_000));
  const { travel } = player.role;
  const rewards = [3, 4, 5].map((rarity) => {
    const offer = () =>
      player
        .request(30201)
        .event_list.find(({ base_id, finish_time }) => finish_time === 0 && rarityOf(base_id)?.rare_id === rarity);
    // Refreshes until an event of this rarity is on offer that has not set out yet. Once the free
    // refreshes are used up each one costs gold, hence the large supply.
    while (!offer()) player.request(30204);
    const { id, base_id, cond_list, item_list } = offer()!;
    // `offer` has just requested 30201, so its last reply names the heroes who are away and cannot
    // go again.
    const away = player.last(30201).exe_id_list.map((hero) => hero.id);
    const free = player
      .act((self) => heroesOf(self).map((hero) => ({ ...hero, realm: kindOf(hero.base_id).realm })))
      .filter((hero) => !away.includes(hero.id));
    // The needed heroes go to the front of the party, so that the cut to the permitted size drops
    // additional ones first.
    const needed = autoChoice(conditionsOf(cond_list.map((condition) => condition.id)), free);
    // The party may include more heroes than the event needs, as long as there is room.
    const party = [...new Set([...needed, ...free])].slice(0, rarityOf(base_id)?.number);
    expect(player.request(30202, { id, hero_id_list: party.map((hero) => ({ id: hero.id })) }).res).toBe(1);
    return item_list[0]!;
  });
  // Each of the three costs 1800 during the contest, against the 2000 paid in the test above.
  expect([travel - player.role.travel, player.request(30201).is_activity_open]).toEqual([3 * 1800, 1]);
  // The sent rarities are 3, 4 and 5. All of them count as travel, the upper two as purple and the
  // last one also as orange.
  const deeds = ['travel', 'purpleTravel', 'orangeTravel'] as const;
  expect(player.act((self) => deeds.map((deed) => lifetime.of(self, deed)))).toEqual([3, 2, 1]);
  // The sign reduces the finish time to 0 for an offer and 1 for an event that has set out.
  const underWay = () => player.request(30201).event_list.map(({ finish_time }) => Math.sign(finish_time));
  expect(underWay().slice(-4)).toEqual([0, 1, 1, 1]);

  server.advance(DAY);
  // After the change of day, the three dispatches head the list and five new offers follow. A
  // refresh replaces offers only, so the pattern must survive it.
  const ofNextDay = [1, 1, 1, 0, 0, 0, 0, 0];
  expect([underWay(), player.last(30201).left_ref_times]).toEqual([ofNextDay, 2]);
  player.send(30204);
  expect(underWay()).toEqual(ofNextDay);
  const [first] = player.last(30201).event_list;
  player.send(30203, { id: first!.id });
  const alone = player.last(17021).list;
  expect(alone).toEqual(first!.item_list);
  player.send(30205);
  // One event is collected alone and the others together. The sum has to match the three rewards
  // noted at departure, so nothing is lost or paid twice.
  expect(sumAmounts([...alone, ...player.last(17021).list])).toEqual(sumAmounts(rewards));
});

test('a refresh is free, then takes an order, then gold; the privileges add refreshes and rarity', () => {
  const { player } = enter('设等级 12', '获得非绑元宝 30', `获得物品 ${REFRESH_ORDER} 1`);
  const refresh = () => ({
    res: player.request(30204).res,
    orders: player.owned(REFRESH_ORDER),
    gold: player.role.gold,
  });
  // Two refreshes are free, the third takes the order, the fourth the 30 gold, and the fifth fails
  // without changing anything.
  expect(Array.from({ length: 5 }, refresh)).toEqual([
    { res: 1, orders: 1, gold: 30 },
    { res: 1, orders: 1, gold: 30 },
    { res: 1, orders: 0, gold: 30 },
    { res: 1, orders: 0, gold: 0 },
    { res: 0, orders: 0, gold: 0 },
  ]);
  // The privileges add two refreshes to a day whose free ones are already used, and the first
  // offer is then of rarity 4 or higher.
  for (const id of [101, 102]) player.command(`激活特权 ${id}`);
  for (const left of [1, 0]) {
    player.request(30204);
    const { left_ref_times, event_list } = player.request(30201);
    expect([left_ref_times, event_list.length]).toEqual([left, 5]);
    expect(rarityOf(event_list[0]?.base_id ?? 0)?.rare_id).toBeGreaterThanOrEqual(4);
  }
});

test.each([1, 2])('tier %i grants what its wheel shows, a rare box once, and luck that comes round', (type) => {
  const { key, batch, batchKeys } = tierOf(type);
  const { server, player } = enter('设等级 10', `获得物品 ${key} 200`);
  const weightOf = (box: number) => prizesOf(type, 10).find(({ box_index }) => box_index === box)?.weight;
  // Read before the first hunt, as the key from box numbers to their contents.
  const boxes = player.request(30601).treasure_list[type - 1]?.item_list ?? [];
  const won: number[] = [];
  for (let count = 0; count < 10; count++) {
    const { item_list, stop_base_id } = player.request(30602, { type, num_type: 2 });
    const indexes = item_list.map(({ box_index }) => box_index);
    const shown = indexes.flatMap((index) => boxes.find(({ box_index }) => box_index === index) ?? []);
    expect(player.last(17021).notice_type).toBe(8);
    expect(sumAmounts(player.last(17021).list)).toEqual(sumAmounts(shown));
    expect(indexes).toContain(stop_base_id);
    // `stop_base_id` holds a box number here. The wheel stops at the least likely prize of the
    // batch, which is the one with the lowest weight.
    expect(weightOf(stop_base_id)).toBe(Math.min(...indexes.map((index) => weightOf(index)!)));
    won.push(...indexes);
  }
  expect([won.length, player.owned(key)]).toEqual([10 * batch, 200 - 10 * batchKeys]);
  expect(player.role.explore).toBe(10 * batch * tierOf(type).points);
  // Boxes marked as rare may turn up at most once in all ten batches together.
  for (const { box_index } of prizesOf(type, 10).filter(({ is_rare }) => is_rare))
    expect(won.filter((index) => index === box_index).length).toBeLessThanOrEqual(1);

  // The ids of the luck rewards continue across the tiers: 1 to 5 belong to the first and 6 to 10
  // to the second.
  const claim = (step: number) => player.request(30603, { luck_id: 5 * (type - 1) + step });
  expect([claim(1).res, claim(1).msg]).toEqual([1, '奖励已领取']);
  // Ten batches at 10 luck per hunt make 100 * batch. The fifth claim takes 1000 of that and
  // clears the list of claimed rewards, so a new round begins and the next claim lacks luck.
  expect([2, 3, 4, 5].map(claim).at(-1)).toMatchObject({ luck: 100 * batch - 1000, luck_list: [] });
  expect(claim(5).msg).toBe('幸运值不足');

  // The single hunt adds 10 to the 100 * batch - 1000 that remained.
  expect(player.request(30602, { type, num_type: 1 }).luck).toBe(100 * batch - 990);
  expect(player.owned(key)).toBe(199 - 10 * batchKeys);
  const hunts = 10 * batch + 1;
  const counted = player.act((self) => [lifetime.of(self, 'treasureHunt'), lifetime.of(self, 'advancedHunt')]);
  expect(counted).toEqual([hunts, type === 2 ? hunts : 0]);

  // The first refresh is free and sets the time of the next free one. A paid one costs 30 gold and
  // must leave that time alone.
  const { next_time } = player.request(30604, { type });
  expect(player.request(30604, { type }).msg).toBe('元宝不足');
  player.command('获得非绑元宝 30');
  expect([player.request(30604, { type }).next_time, player.role.gold]).toEqual([next_time, 0]);
  const { luck_val, left_luck_time, advance_luck_val, left_advance_time, record_list } = player.request(30601);
  // Each request makes one record, however many hunts it holds: ten batches and a single hunt.
  expect(record_list).toHaveLength(11);
  const standings = [
    [luck_val, left_luck_time],
    [advance_luck_val, left_advance_time],
  ];
  // `2 - type` picks the other tier, whose luck and time must still be 0.
  expect([standings[type - 1], standings[2 - type]]).toEqual([
    [100 * batch - 990, next_time],
    [0, 0],
  ]);
  server.advance(3 * HOUR);
  expect(player.request(30604, { type }).res).toBe(1);
  player.command('设今日抽取次数 6 295');
  expect(player.request(30602, { type, num_type: 2 }).msg).toBe('今日剩余次数不足');
});

test('a tier that begins anew leaves what has been claimed in the other, and midnight fills the boxes', () => {
  const { server, player } = enter('设等级 10', `获得物品 ${tierOf(1).key} 84`, `获得物品 ${tierOf(2).key} 20`);
  for (const [type, batches] of [
    [1, 7],
    [2, 2],
  ] as const)
    for (let count = 0; count < batches; count++) player.send(30602, { type, num_type: 2 });
  const claim = (luck_id: number) => player.request(30603, { luck_id }).msg;
  // Reward 6 is the first of the second tier. Claims 1 to 5 complete a round of the first tier and
  // clear its list, but 6 must still count as claimed afterwards.
  expect([6, 1, 2, 3, 4, 5, 6].map(claim)).toEqual(['', '', '', '', '', '', '奖励已领取']);
  const look = () => {
    const { treasure_list, luck_val, advance_luck_val, luck_list } = player.request(30601);
    const hasEmptyBox = treasure_list.some(({ item_list }) => item_list.some(({ is_reward }) => is_reward === 0));
    return { hasEmptyBox, luck: [luck_val, advance_luck_val, luck_list] };
  };
  const { hasEmptyBox, luck } = look();
  server.advance(DAY);
  // Midnight may fill the boxes, but luck and claimed rewards have to be the same as before.
  expect([hasEmptyBox, look()]).toEqual([true, { hasEmptyBox: false, luck }]);
});

test('the wheels hold the prizes of the level, up to the last of each band', () => {
  expect([10, 79, 80, 200].map((level) => prizesOf(1, level).length)).toEqual([16, 16, 16, 16]);
});

test('the dice give every cell passed, cost more as the day goes on, and reset only after a purchase', () => {
  const die = diceSetting('dice_id');
  const { server, player } = enter('设等级 140', `获得物品 ${die} 500`);
  expect(player.request(20503).msg).toBe('尚未走到终点');
  const costs: number[] = [];
  const maps = new Set<number>();
  for (const round of [1, 2, 3]) {
    const { maze_id, ...start } = player.request(20501);
    maps.add(maze_id);
    const found: Amount[] = [];
    expect(start).toMatchObject({ round, index: 1, percent: 0 });
    // The map ends at cell 30, so a roll of 5 from cell 28 moves only 2. The awards of all cells
    // on the way are paid, and `acc_list` adds them up for the round.
    for (let index = 1; index < 30; ) {
      const before = player.owned(die);
      const roll = player.request(20502);
      expect(roll.index).toBe(Math.min(30, index + roll.point));
      expect(player.last(17021).list).toEqual(
        sumAmounts(pathOf(maze_id, index, roll.index).flatMap(({ award }) => award)),
      );
      found.push(...player.last(17021).list);
      expect(player.last(20502).acc_list).toEqual(sumAmounts(found));
      costs.push(before - player.owned(die));
      index = roll.index;
    }
    expect(player.last(20502)).toMatchObject({ percent: 100, is_show: 1 });
    expect(player.request(20502).msg).toBe('已走到终点');
    // After the first round the reset waits for a purchase. That purchase also covers the second
    // round, while the third is the last of the day.
    if (round === 1) {
      expect(player.request(20503).msg).toBe('今日充值后才可重置地图');
      player.command('模拟后台充值 1303');
    }
    expect(player.request(20503).res).toBe(Number(round < 3));
  }
  // The price follows the rolls of the day and does not start again with a new map: six are free,
  // the next five take one die each, and then it is two.
  expect(costs.slice(0, 13).join('')).toBe('0000001111122');
  expect([maps.size, player.act((self) => lifetime.of(self, 'diceRoll'))]).toEqual([3, costs.length]);
  server.advance(DAY);
  expect(player.request(20501)).toMatchObject({ round: 1, index: 1, left_free_times: 6, buy_times: 0 });
});

test('the mine takes a shovel, time or gold for a jade, and counts it for its pass', () => {
  const { server, player } = enter('设等级 125', '获得非绑元宝 100', '获得非绑铜钱 50000');
  const dig = (id: number) => player.request(20102, { shovel_id: Item.shovel, id }).msg;
  // Without a shovel nothing can be dug. The free shovels can be fetched once, so the second
  // request fails.
  expect([dig(1), player.request(20105).res, player.request(20105).res]).toEqual(['矿铲不足', 1, 0]);
  expect([dig(1), dig(1), dig(5), dig(7)]).toEqual(['', '该矿脉正在开采', '该矿脉需要玉石开采特权', '没有这处矿脉']);
  player.command('激活特权 75');
  expect(player.last(20101).is_active_privilege).toBe(1);
  // The three digs that went through have used up the free shovels.
  expect([dig(2), dig(5), player.owned(Item.shovel)]).toEqual(['', '', 0]);
  // Veins where nobody is digging have item id 0 and are left out.
  const finds = player.last(20101).list.flatMap(({ item_id }) => (item_id ? { base_id: item_id, num: 1 } : []));
  expect([player.request(20104, { id: 1 }).res, player.request(20106).res]).toEqual([0, 0]);
  const goldAfter = (id: number) => player.request(20103, { id }) && player.role.gold;
  // Finishing the first dig early is free, the second costs 20 gold, and asking again for one that
  // is done takes nothing more.
  expect([1, 2, 2].map(goldAfter)).toEqual([100, 80, 80]);
  expect([1, 1].map((id) => player.request(20104, { id }).res)).toEqual([1, 0]);
  server.advance(2 * HOUR);
  player.request(20106);
  for (const { base_id, num } of sumAmounts(finds)) expect(player.owned(base_id)).toBe(num);
  // Three digs with the plain shovel count 15 for the pass, or 5 each.
  expect(player.last(20110)).toMatchObject({ count: 15, is_adv: 0 });

  player.command(`获得物品 ${RAW_JADE} 3`);
  const coin = player.role.coin;
  // Three jades need more raw jade than there is. Two use up all of it and cost 20,000 coins each.
  expect([3, 2].map((num) => player.request(17057, { base_id: RAW_JADE, num }).msg)).toEqual(['玉原石不足', '']);
  expect([player.owned(RAW_JADE), coin - player.role.coin]).toEqual([0, 40_000]);
  expect(player.last(17021).list).toMatchObject([{ num: 2 }]);
  expect(player.act((self) => lifetime.of(self, 'jadeDig'))).toBe(3);

  // The reward at 1 can be claimed once, and the one at 20 is out of reach with a count of 15. The
  // purchase below opens the second row of the pass, so the same step can be claimed again.
  expect([1, 1, 20].map((count) => player.request(20112, { count }).res)).toEqual([1, 0, 0]);
  expect(player.owned(Item.shovel)).toBe(2);
  player.command('模拟后台充值 1303');
  expect([player.last(20110).is_adv, player.request(20112, { count: 1 }).res]).toEqual([1, 1]);
  expect(player.last(20111).count_award).toEqual([{ count: 1, is_reward: 1, is_adv_reward: 1 }]);
});

test("a dig takes its own time, also when the computer's clock ran ahead and was put back", () => {
  const { server, player } = enter('设等级 125');
  player.send(20105);
  server.advance(30 * DAY);
  player.send(20102, { shovel_id: Item.shovel, id: 1 });
  // The dig now seems to have begun 30 days in the future. It must not be done at once, yet one
  // day has to be enough, although the clock is still far behind the moment it began.
  server.advance(-30 * DAY);
  expect(player.request(20106).res).toBe(0);
  server.advance(DAY);
  expect(player.request(20106).res).toBe(1);
});

test('a better shovel takes longer, and finds more and better', () => {
  const { server, player } = enter('设等级 125', `获得物品 ${Item.goldenShovel} 1`);
  player.send(20102, { shovel_id: Item.goldenShovel, id: 1 });
  const [{ item_id = 0 } = {}] = player.last(20101).list;
  expect(outputsOf(Item.goldenShovel).map((output) => output.item_id)).toContain(item_id);
  expect(outputsOf(Item.shovel).map((output) => output.item_id)).not.toContain(item_id);
  // Checks both sides of the limit: just short of 12 hours nothing can be collected, and at 12
  // hours it can.
  server.advance(12 * HOUR - 1);
  expect(player.request(20106).res).toBe(0);
  server.advance(1);
  expect(player.request(20106).res).toBe(1);
  // One dig with the golden shovel brings the jade and 3 raw jade, and counts 40 for the pass.
  expect([player.owned(item_id), player.owned(RAW_JADE), player.request(20110).count]).toEqual([1, 3, 40]);
});

test('jade that is done leaves a prompt in the city until it is collected, also while the player is there', () => {
  const { server, player } = enter('设等级 125');
  player.send(20105);
  for (const id of [1, 2]) player.send(20102, { shovel_id: Item.shovel, id });
  server.advance(DAY);
  const returned = server.enter();
  // Only one of the two finished veins is emptied, so the prompt has to stay until the other is
  // collected as well.
  returned.send(20104, { id: 1 });
  expect(returned.request(11203).type_list).toMatchObject([{ type: EPromptType.jadeMine }]);
  returned.send(20106);
  expect(returned.last(11203).type_list).toEqual([]);

  const prompts = () => {
    // The heartbeat gives the server an occasion to notice finished jade while the player stays
    // online.
    returned.act((self) => self.emit('heartbeat'));
    return returned.request(11203).type_list.map(({ type }) => type);
  };
  returned.send(20102, { shovel_id: Item.shovel, id: 1 });
  // Must be taken before the time jump, to show that a dig under way causes no prompt.
  const before = prompts();
  server.advance(2 * HOUR);
  expect([before, prompts()]).toEqual([[], [EPromptType.jadeMine]]);
  // The prompt disappears once the player has followed it.
  returned.send(11204, { type: EPromptType.jadeMine });
  expect(prompts()).toEqual([]);
});
