/*
 * Plays the gift activities through their requests on a test server, with chat-style commands to
 * open and close runs, give items and simulate payments. Most tests begin with `enter`, act as a
 * player would, and compare replies, belongings and mails with exact numbers. These numbers depend
 * on the content tables, so a change of prices or rewards there can call for new ones here. Many
 * tests also close a run and open the next, to see what is paid out and what starts again.
 */
import { expect, test } from 'vitest';
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { Item } from '#content/items/items.data';
import { SpecialItem } from '#items/PropsConst';
import { activityCalendar } from '#server/calendar/calendar';
import { DAY } from '#server/core';
import { heroesOf, pushHeroes } from '#server/heroes/roster';
import { role } from '#server/role/role';
import { did, lifetime } from '#server/tasks/deeds';
import { HERO_BAG_FULL } from '#shop/recruit/RecruitConst';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';

const { BASE_ID_HERO_RECRUIT_ID: TICKET, BASE_ID_ARROW: ARROW, BASE_ID_SDGC: SPADE } = SpecialItem;

/**
 * Makes a new server and a player of level 90 without gold or copper, then opens the activity. The
 * extra commands run last and in the given order, so the gold that they give is not cleared again.
 */
function enter(activity: number, ...commands: string[]) {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 90', '一键全清元宝、铜钱', `开启活动 ${activity}`, ...commands);
  return { server, player };
}

const buy = (player: TestPlayer, product: number) => player.command(`模拟后台充值 ${product}`);

test('a player of level 20 never finds the hub empty', () => {
  const server = new TestServer([role, activityCalendar]);
  const player = server.enter('tester', '设等级 20');
  // Checks the list before moving the clock, so the first day is covered too.
  for (let day = 1; day <= 28; day++) {
    expect(player.request(19002).activity_list.map(({ entrance }) => entrance)).toContain(EEnterType.swing);
    server.advance(DAY);
  }
});

test('a pack is sold up to its limit while its run is open, and anew in the next', () => {
  const { player } = enter(3901);
  const left = () => player.request(19301, { activity_id: 3901 }).good_list[0]?.left_times;
  buy(player, 1208);
  expect(left()).toBe(2);
  for (let count = 0; count < 2; count++) buy(player, 1208);
  // Three purchases at 6 money and 60 gold each make 18 and 180.
  expect([player.last(19302).left_times, player.role.gold, player.role.money]).toEqual([0, 180, 18]);
  expect(() => buy(player, 1208)).toThrow('已售完');
  player.command('关闭活动 3901');
  // Product 1209 has not been bought here, so a used-up limit cannot be the cause of this refusal.
  expect(() => buy(player, 1209)).toThrow('未在售');
  player.command('开启活动 3901');
  // The limit belongs to the run: the new one offers all three again.
  expect(left()).toBe(3);
});

test('a skin is sold to nobody who has it', () => {
  const { player } = enter(3001);
  const left = () => player.request(19083, { activity_id: 3001 }).list.map(({ limit, buy_times }) => limit - buy_times);
  expect(left()).toEqual([1]);
  buy(player, 1701);
  player.command('关闭活动 3001');
  player.command('开启活动 3001');
  // Ownership outlasts the run, so the skin stays sold out even though this is a fresh run.
  expect(left()).toEqual([0]);
  expect(() => buy(player, 1701)).toThrow('已拥有该时装');
});

test.each(GiftActivity.festivalMarket)(
  'every ware of market %d can be had, also while the caravan is here',
  (activity) => {
    // The numbers become packs 1702, 1703, 1706 and 1707, which puts the caravan's own offers
    // beside those of the market.
    const { player } = enter(activity, ...[1, 2, 5, 6].map((offer) => `推送礼包 170${offer + 1}`));
    const caravan = player.request(31601).gift_list;
    for (const { charge_id, left_times } of player.request(19031, { activity_id: activity }).good_list) {
      buy(player, charge_id);
      expect(player.last(19032)).toEqual({ charge_id, left_times: left_times - 1 });
    }
    // The caravan's offers must not change when the market sells, or a payment would have been
    // credited to the wrong seller.
    expect(player.request(31601).gift_list).toEqual(caravan);
  },
);

test('a custom gift needs every choice, and gives exactly what was chosen', () => {
  const { player } = enter(5201);
  const choose = (charge_id: number, ...picks: number[]) =>
    player.request(19404, { charge_id, gird_list: picks.map((select_id, at) => ({ index: at + 1, select_id })) }).res;
  // A pick beyond the options and a missing pick are both refused. An explicit 0 is saved, which
  // leaves the pack incomplete for the next check.
  expect([choose(4001, 1, 99, 1), choose(4001, 1, 1), choose(4001, 1, 0, 1)]).toEqual([0, 0, 1]);
  expect(() => buy(player, 4001)).toThrow('请先选择您心仪的道具！');
  choose(4001, 1, 4, 1);
  buy(player, 4001);
  expect([player.role.gold, player.owned(TICKET), player.owned(ARROW), player.role.coin]).toEqual([
    300, 3, 30, 600_000,
  ]);
  const take = () => player.request(19403).res;
  // The free pack is product 0. It cannot be taken before its choices are made, and only once
  // afterwards, which brings the gold from 300 to 330.
  expect([take(), choose(0, 1, 1), take(), take(), player.role.gold]).toEqual([0, 1, 1, 0, 330]);
});

test('goals count only during the run, are claimed once, and are mailed when it ends', () => {
  // The first payment is made between two runs, so it must not count towards the goal of 6 that is
  // claimed next.
  const { player } = enter(1202, '关闭活动 1202', '模拟后台充值 2', '开启活动 1202');
  const claim = (money: number) => player.request(19042, { activity_id: 1202, money }).res;
  expect(claim(6)).toBe(0);
  buy(player, 2);
  // The payment of 30 reaches the goal of 6, which pays one ticket once, but not the goal of 98.
  expect([player.last(19041).acc_charge, claim(6), claim(6), claim(98), player.owned(TICKET)]).toEqual([
    30, 1, 0, 0, 1,
  ]);
  player.command('关闭活动 1202');
  // The mail holds a reward that was reached but not claimed.
  expect(player.mails('累充豪礼').map(({ items }) => items[0])).toMatchObject([{ base_id: TICKET, quantity: 3 }]);
});

test('spent gold counts at once for the goals of spending', () => {
  const [activity_id] = GiftActivity.spending;
  const { player } = enter(activity_id, '获得非绑元宝 10000');
  // Reads the first goal's cost from the page and spends exactly that, so the test also covers
  // reaching a goal without going past it.
  const cost = player.request(19325, { activity_id }).acc_list[0]?.cost ?? 0;
  player.act((self) => self.pay('gold', cost));
  expect(player.last(19326).total).toBe(cost);
  expect([1, 2].map(() => player.request(19327, { activity_id, cost }).res)).toEqual([1, 0]);
});

test('a star is paid for once, in whatever run it is reached or between two', () => {
  const { player } = enter(2901);
  const rise = () =>
    player.act((self) => {
      // Raising the star directly tells the client nothing; `pushHeroes` below is what brings the
      // new list of goals.
      for (const hero of heroesOf(self)) hero.star++;
    });
  const statuses = () => player.request(19081).list.map(({ status }) => status);
  const claims = () => [5, 6, 7, 8].map((id) => player.request(19082, { id }).res);
  // In these lists 0 is not reached, 1 can be claimed and 2 has been paid. The player starts with
  // a hero of five stars, which meets the first goal.
  expect(statuses()).toEqual([1, 0, 0, 0, 0, 0]);
  expect(claims()).toEqual([1, 0, 0, 0]);
  rise();
  player.act((self) => pushHeroes(self, heroesOf(self)));
  expect(player.last(19081).list.map(({ status }) => status)).toEqual([2, 1, 0, 0, 0, 0]);
  player.command('关闭活动 2901');
  // The second goal was reached but not claimed, so it is mailed and counts as paid in the next
  // run.
  expect(player.mails('将星高照')).toHaveLength(1);
  rise();
  player.command('开启活动 2901');
  // The star gained between the runs can be claimed now, while the two paid goals stay paid.
  expect(statuses()).toEqual([2, 2, 1, 0, 0, 0]);
  expect(claims()).toEqual([0, 0, 1, 0]);
});

test('the rebate pays half a purchase back until its gold is gone, and then ends', () => {
  const { player } = enter(3201);
  buy(player, 8);
  // Half of 980 is 490, which leaves 510 of the 1,000 gold that the rebate holds.
  expect([player.role.gold, player.last(19088)]).toMatchObject([980 + 490, { left_gold: 510, status: 1 }]);
  buy(player, 9);
  // Half of 4,480 would be 2,240, but only the remaining 510 is paid. Both rebates together make
  // exactly 1,000, and the activity then shows status 0.
  expect([player.role.gold, player.last(19088)]).toMatchObject([980 + 4480 + 1000, { left_gold: 0, status: 0 }]);
});

test('a recruit takes the free draw, tickets and gold, keeps its promise, and refuses a full roster', () => {
  const { player } = enter(4401, `获得物品 ${Item.plumWine} 10`, '获得非绑元宝 100000');
  const heroes = () => player.act((self) => heroesOf(self).length);
  const before = heroes();
  const HERO_EXP = 13;
  const exp = player.owned(HERO_EXP);
  const LU_BU = 405020;
  // The first id is not among the candidates and is refused. The second becomes the featured hero.
  expect([205010, LU_BU].map((base_id) => player.request(19342, { base_id }).res)).toEqual([0, 1]);
  const drawn = [1, 10, 10, 10, 10].flatMap((times) => player.request(19341, { times }).hero_list);
  // The featured hero must turn up within the first 40 draws, whatever the dice give.
  expect(drawn.slice(0, 40)).toContainEqual({ base_id: LU_BU });
  // Of the 41 draws one is free, ten take the tickets and the other 30 cost 200 gold each, which
  // is 6,000 in all.
  expect([heroes() - before, player.owned(Item.plumWine), player.role.gold]).toEqual([41, 0, 94_000]);
  expect(player.owned(HERO_EXP) - exp).toBe(41 * 5000);
  // With 41 draws made, the box at 30 opens once and the one at 60 is still out of reach.
  expect([30, 30, 60].map((stage) => player.request(19343, { stage }).res)).toEqual([1, 0, 0]);
  expect(player.request(19340).stage_list.map(({ status }) => status)).toEqual([1, 2, 0, 0, 0]);
  // Up to 140 more heroes are asked for, enough to fill the roster, so the last answer has to be
  // the refusal.
  const answers = Array.from({ length: 14 }, () => player.request(19341, { times: 10 }).msg);
  expect(answers.at(-1)).toBe(HERO_BAG_FULL);
  player.command('关闭活动 4401');
  // The first box was ready but never claimed, so it comes by mail.
  expect(player.mails('煮酒论英雄')).toHaveLength(1);
});

test('the goals count each hero of ten, whoever is recruited, and the boxes that were left are mailed', () => {
  const opened = [1101, 4901, 5102].map((id) => `开启活动 ${id}`);
  const tickets = [TICKET, Item.plumWine, Item.artifactCharm].map((id) => `获得物品 ${id} 10`);
  const { player } = enter(2801, ...opened, ...tickets);
  for (const id of [19079, 19037, 19382] as const) player.request(id, { times: 10 });
  // Ten new heroes and ten limited ones make 20. The ten artifacts are not counted.
  expect(player.act((self) => lifetime.of(self, 'recruit'))).toBe(20);
  expect(player.request(19370, { activity_id: 4901 }).task_list.map(({ progress }) => progress)).toEqual([
    1, 10, 10, 10, 10,
  ]);
  for (const id of [1101, 2801, 5102]) player.command(`关闭活动 ${id}`);
  // Each draw left boxes unclaimed, and each sends one mail for them.
  expect(['桃园结义', '新将招募', '神器宝阁'].map((draw) => player.mails(draw).length)).toEqual([1, 1, 1]);
});

test('nine hires win the nine prizes for rising costs, and spare arrows are bought back', () => {
  const { player } = enter(3101, '获得非绑元宝 9300');
  // The first shot costs nothing, so it works without arrows. The second is refused because there
  // are none yet, and so is buying a negative number.
  const hits = [player.request(19086).index];
  expect([player.request(19086).res, player.request(19087, { buy_num: -5 }).res]).toEqual([0, 0]);
  // At 10 gold apiece, 930 arrows use up all 9,300 gold.
  player.request(19087, { buy_num: 930 });
  while (hits.length < 9) hits.push(player.request(19086).index);
  // Nine different positions show that no prize is won twice. The eight paid shots take 927
  // arrows, which leaves 3.
  expect([new Set(hits).size, player.role.gold, player.owned(ARROW)]).toEqual([9, 0, 3]);
  expect(player.request(19086).msg).toBe('射箭次数已满');
  player.command('关闭活动 3101');
  // The three spare arrows are bought back at 5 gold each.
  expect([player.owned(ARROW), player.mails('雕翎箭回收')[0]?.assets]).toEqual([0, [{ type: 2, val: 15 }]]);
});

test('a floor holds its treasure once, and the next floor waits for it', () => {
  const { server, player } = enter(3501, '获得非绑元宝 1700');
  const dig = (index: number) => player.request(19224, { index });
  // The purchases of 30 and 5 spades together cost the whole 1,700 gold, so one more is refused.
  expect([61, 30, 5, 1].map((num) => player.request(19227, { num }).res)).toEqual([0, 1, 1, 0]);
  // Digging has to wait for the choice of a treasure, and treasure 6 cannot be chosen on the first
  // floor.
  expect([player.role.gold, dig(1).msg, player.request(19223, { id: 6 }).res]).toEqual([0, '请先选择终极宝物', 0]);
  player.request(19223, { id: 3 });
  // The next floor stays shut until the treasure is found. The squares run from 1 to 35, so 0 and
  // 36 are refused.
  expect([player.request(19225).res, dig(0).res, dig(36).res]).toEqual([0, 0, 0]);
  // Digs up the entire floor with the 35 spades, so the treasure is found wherever it lies.
  for (let index = 1; index <= 35; index++) dig(index);
  expect([player.owned(SPADE), player.owned(Item.summons), player.owned(Item.heroOrder)]).toEqual([0, 1, 2]);
  // Once the treasure has been found, another cannot be chosen until the player has moved on to
  // floor 2.
  expect([player.request(19223, { id: 1 }).res, player.request(19225).nex_layer]).toEqual([0, 2]);
  const { final_id, option_list } = player.request(19222);
  // The new floor has no treasure chosen, and four of the one just found are left.
  expect([final_id, option_list[2]?.option_left]).toEqual([0, 4]);
  const bought = () => player.request(19232).buy_times;
  const before = bought();
  server.advance(DAY);
  // The count of spades bought belongs to the day, not to the run, and is back at 0 after a day.
  expect([before, bought()]).toEqual([35, 0]);
  player.command(`获得物品 ${SPADE} 2`);
  player.command('关闭活动 3501');
  // Two spades are bought back at 20 gold each.
  expect([player.owned(SPADE), player.mails('洛阳铲回收')[0]?.assets]).toEqual([0, [{ type: 2, val: 40 }]]);
});

test('a treasure is dug up no more often than there is one', () => {
  // Six floors of 35 squares take at most 210 spades, so the test cannot run short.
  const { player } = enter(3501, `获得物品 ${SPADE} 210`);
  const digUp = (id: number) => {
    const { res } = player.request(19223, { id });
    // Digs square by square until the treasure turns up. If the choice was refused, `res` is 0 and
    // no spade is used.
    for (let index = 1; res && !player.request(19224, { index }).can_enter_next; index++);
    player.request(19225);
    return res;
  };
  // Treasure 1 can be had four times in a row. Treasure 6 is accepted on the fifth floor, but
  // exists only once, so the second request for it is refused.
  expect([1, 1, 1, 1, 6, 6].map(digUp)).toEqual([1, 1, 1, 1, 1, 0]);
});

test("a day's tasks win when the day is over, and are paid once", () => {
  const { server, player } = enter(3601);
  const period = () => player.request(19170, { activity_id: 3601 }).list[0];
  // One task is met from the start, but there is no winning number and nothing to claim while the
  // day lasts.
  expect([period()?.task_list[0]?.status, period()?.draw_list[0]?.draw_num, player.request(19172).res]).toEqual([
    1, 0, 0,
  ]);
  server.advance(DAY);
  const { task_list = [], draw_list = [] } = period() ?? {};
  // The prize depends on the class that the ticket won, so it is looked up rather than written
  // down here.
  const [prize] = draw_list.find(({ draw_type }) => draw_type === task_list[0]?.draw_type)?.award_list ?? [];
  const before = player.owned(prize?.base_id ?? 0);
  expect(task_list.map(({ status }) => status)).toEqual([2, 0, 0, 0, 0, 0]);
  // The first claim pays and the second finds nothing left.
  expect([player.request(19172).res, player.request(19172).res]).toEqual([1, 0]);
  expect(player.owned(prize?.base_id ?? 0) - before).toBe(prize?.num);
});

test('a number wins the best class with whose number it shares enough of its last digits', () => {
  const { server, player } = enter(3601);
  for (let day = 0; day < 6; day++, server.advance(DAY))
    player.act((self) => {
      // These four deeds, with the task that is met without any deed, bring five tickets a day.
      did(self, 'quickIdle', 2);
      did(self, 'recruit', 10);
      did(self, 'dailyTask', 5);
      did(self, 'spendGold', 500);
    });
  const won = player.request(19170, { activity_id: 3601 }).list.flatMap(({ draw_list, task_list }) =>
    task_list.flatMap(({ draw_num, draw_type }) => {
      // Two numbers share their last digits when their difference is divisible by that power of
      // ten: 4123 and 5123 differ by 1,000 and so share three. With 0 digits the test is true for
      // every number.
      const shares = (digits: number, at: number) => (draw_list[at]!.draw_num - draw_num) % 10 ** digits === 0;
      // The classes are tried from three shared digits down to none, so the first match is the
      // best class. Tasks without a ticket have number 0 and are dropped.
      return draw_num ? { draw_type, due: [3, 2, 1, 0].findIndex(shares) + 1 } : [];
    }),
  );
  // Each of the five days has brought five tickets, the last day included.
  expect(won).toHaveLength(25);
  expect(won.map(({ draw_type }) => draw_type)).toEqual(won.map(({ due }) => due));
  // At least one ticket must beat the lowest class, or the comparison above would prove little.
  expect(Math.min(...won.map(({ due }) => due))).toBeLessThan(4);
  player.command('关闭活动 3601');
  // The third class adds no gold, hence the 0 in the list.
  const gold = won.reduce((sum, { due }) => sum + ([2000, 500, 0, 20][due - 1] ?? 0), 0);
  expect(player.mails('天降鸿运').map(({ assets }) => assets.find(({ type }) => type === 2)?.val)).toEqual([gold]);
});

test('the boss takes tries and gives the score that its shop takes, also after the end', () => {
  const server = new TestServer();
  const player = server.enter('veteran', '开启活动 4201');
  // No try can be bought while all the free ones are left.
  expect(player.request(19315).msg).toBe('挑战次数已达上限');
  const scores = [1, 2, 3].map(() => player.request(19314) && player.last(19318).score);
  const [first = 0] = scores;
  // Equal steps show that each fight pays for the stages it reaches, even if an earlier fight
  // reached them too.
  expect(scores).toEqual([first, 2 * first, 3 * first]);
  expect(player.request(19314).res).toBe(0);
  const { gold } = player.role;
  expect([player.request(19315).remain_enter_num, gold - player.role.gold]).toEqual([1, 50]);
  server.advance(DAY);
  // A new day brings back the three free tries and the first price. The bought try that was left
  // is not added to them, and the score is kept.
  expect(player.request(19313)).toMatchObject({ score: 3 * first, remain_enter_num: 3, cost_num: 50 });
  // This command ends the fighting but leaves the run listed, unlike the command that closes a run
  // in the other tests.
  player.command('结束活动 4201');
  const { score } = player.request(19313);
  const spades = player.owned(SPADE);
  expect([player.request(19314).res, player.request(19317, { shop_id: 1, num: 1 }).msg]).toEqual([0, '积分不足']);
  expect(player.request(19317, { shop_id: 4, num: 2 }).num).toBe(2);
  // Two spades cost 60 points each. As `score` was read before the refused trade, this also shows
  // that the refusal took nothing.
  expect([score - player.last(19318).score, player.owned(SPADE) - spades]).toEqual([120, 2]);
});

test('the boss gives up only the boxes of the life that it has lost', () => {
  const { player } = enter(4201);
  player.send(19314);
  // The player of level 90 without further growth reaches only part of the stages, worth 100
  // points.
  expect(player.last(19318).score).toBe(100);
});

test("the gold shop's stock is shared, and a row without a limit is bound only by its cost", () => {
  const { server, player } = enter(3301, '获得非绑元宝 4888');
  // The 4,888 gold pays for exactly one piece.
  expect([player.request(19090, { id: 4, num: 1 }).res, player.role.gold, player.owned(Item.heroChoice)]).toEqual([
    1, 0, 1,
  ]);
  const { list } = server.enter('other', '设等级 90').request(19089, { activity_id: 3301 });
  // Another player sees 19 left, so the stock is shared by the server. A limit of -1 stands for
  // none.
  expect(list.slice(3)).toMatchObject([{ server_left: 19 }, { server_limit: -1, personal_limit: -1, daily_limit: -1 }]);
  player.command('关闭活动 3301');
  player.command('开启活动 3301');
  // A new run starts with the full stock of 20.
  expect(player.request(19089, { activity_id: 3301 }).list[3]?.server_left).toBe(20);
});

test('every showcase that a page offers can be watched', () => {
  const { player } = enter(5102, '开启活动 1101', '开启活动 3001', '开启活动 3101', '开启活动 2801');
  // Gathers ids from five pages. The artifact page gives one for each candidate, the others a
  // single one each.
  const records = [
    ...player.request(19380, { activity_id: 5102 }).artifact_list,
    ...[player.request(19036, { activity_id: 1101 }), player.request(19083, { activity_id: 3001 })],
    ...[player.request(19085, { activity_id: 3101 }), player.request(19078)],
  ];
  for (const { record_id } of records) {
    player.send(14009, { record_id });
    // Each id must lead to exactly one fight being sent.
    expect(player.received(14002)).toHaveLength(1);
  }
});
