/*
 * Checks recruiting and the shops from the outside: a test server takes a player's requests and
 * commands, and the tests compare replies, purses and lifetime counters. Time moves only where a
 * test advances the server's clock, which lets waits and daily or weekly limits be checked to the
 * second. Most goods are looked up in the content tables by their properties, so the tests rely on
 * such rows existing.
 */
import { describe, expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import { errorTexts } from '#framework/global/tables';
import { heroBases } from '#heroes/roster/tables';
import { gskCfg } from '#heroes/skin/tables';
import { soulItems } from '#heroes/soul/tables';
import { MONEY_KINDS, moneyByLabel } from '#items/money';
import { BASE_ID_FASHION } from '#items/PropsConst';
import { DAY } from '#server/core';
import { entriesOf } from '#server/items/bag';
import { grant } from '#server/items/rewards';
import { lifetime } from '#server/tasks/deeds';
import { ERecruitType, FAMOUS_TOKEN, GOODS_PER_GOLD_DRAW, HERO_BAG_FULL } from '#shop/recruit/RecruitConst';
import { recruitPools } from '#shop/recruit/tables';
import { refreshShopType, shopType } from '#shop/ShopConst';
import { itemsOf } from '#shop/stock';
import { type GoodsRow, goodsRows, refreshShopRows } from '#shop/tables';
import { ChatLevel } from '#social/chat/chatRules';
import { TestServer } from '#test/support/TestServer';
import { heroesOf, removeHeroes } from '../heroes/roster';

const { war, friend, famous, point } = ERecruitType;

describe('recruiting', () => {
  test('a single draw is free when one is ready, then takes a token, then gold; a refusal costs nothing', () => {
    const server = new TestServer();
    const player = server.enter('tester', '获得非绑元宝 2300', `获得物品 ${FAMOUS_TOKEN} 1`);
    const purse = () => [player.owned(FAMOUS_TOKEN), player.role.gold];
    // Each row holds the result of a draw, then the tokens and the gold that are left after it.
    const afterDraw = (times: number) => [player.request(30402, { type: famous, times }).res, ...purse()];
    expect(player.request(30401)).toMatchObject({ free_war: 1, free_famous: 1 });
    const { hero_exp } = player.role;
    // Ten draws cost 2000 gold because one token does not cover them, and the token stays. The
    // single draws then use the free draw, the token and 220 gold. The next one fails with 80 gold
    // left, and five at once is not an allowed number.
    expect([10, 1, 1, 1, 1, 5].map(afterDraw)).toEqual([
      [1, 1, 300],
      [1, 1, 300],
      [1, 0, 300],
      [1, 0, 80],
      [0, 0, 80],
      [0, 0, 80],
    ]);
    // The clock has not moved since the free famous draw, so the full day is still to wait. The
    // free war draw is untouched because each kind has its own wait.
    expect(player.request(30401)).toMatchObject({ free_war: 1, free_famous: 0, next_famous_time: DAY });
    // Thirteen draws succeeded, ten at once and three single ones, at 10 points each.
    expect(player.role.call_score).toBe(130);
    // Eleven of the draws were paid with gold, and each of them brought hero experience.
    expect(player.role.hero_exp - hero_exp).toBe(11 * GOODS_PER_GOLD_DRAW);

    player.act((self) => self.gain('energy', 1500));
    expect(player.request(30402, { type: friend, times: 10 }).change_list).toHaveLength(10);
    const drawn = player.act((self) => [lifetime.of(self, 'recruit'), lifetime.of(self, 'famousRecruit')]);
    // Ten friend draws took 1000 of the 1500 energy. They raise the count of all draws from 13 to
    // 23, while the famous count stays at 13.
    expect([player.role.energy, ...drawn]).toEqual([500, 23, 13]);
    server.advance(DAY);
    expect(player.request(30402, { type: famous, times: 1 })).toMatchObject({ res: 1, next_famous_time: DAY });
  });

  test('a full roster keeps the free draw, and points need a recharge', () => {
    const player = new TestServer().enter();
    // With points in hand, the refusal must come from the recharge condition, which is checked
    // before the points are taken.
    player.act((self) => self.gain('call_score', 1000));
    expect(player.request(30402, { type: point, times: 1 }).msg).toContain('累计充值');
    player.command('激活武将 101010 148');
    player.act((self) => self.gain('energy', 100));
    // This draw takes the last free place, so the war draw that follows meets a full roster.
    expect(player.request(30402, { type: friend, times: 1 }).res).toBe(1);
    expect(player.request(30402, { type: war, times: 1 }).msg).toBe(HERO_BAG_FULL);
    // Would fail if the free draw were used up before the check for room.
    expect(player.request(30401).free_war).toBe(1);
  });

  test('everybody hears of a five-star hero, but not of the one that every newcomer gets', () => {
    const server = new TestServer();
    const listener = server.enter('listener');
    const heard = () => listener.received(10410).filter(({ msg }) => msg.includes('五星武将')).length;
    // The index doubles as the expected number of notices: 0 after the player just below the level
    // and 1 after the player who has reached it. Both make their first famous draw, so the level
    // alone decides.
    for (const [count, level] of [ChatLevel.button - 1, ChatLevel.button].entries()) {
      const player = server.enter(`player${count}`, `设等级 ${level}`);
      const { init_left_times } = player.request(30402, { type: famous, times: 1 });
      // The first hero does not count as a miss, so the whole guarantee is still ahead.
      expect(init_left_times).toBe(recruitPools.row(famous)!.guarantee);
      expect(heard()).toBe(count);
    }
  });

  test.each([war, famous])('kind %i keeps to its odds and its guarantee', (type) => {
    // Two hundred rounds of ten make 2000 draws, which the recruit orders cover exactly for the
    // war kind. The famous kind is paid with gold.
    const player = new TestServer().enter('tester', '获得非绑元宝 1000000', `获得物品 ${Item.recruitOrder} 2000`);
    const stars = Array.from({ length: 200 }).flatMap(() => {
      // Runs the midnight handling before each round, as the daily cap on paid draws would
      // otherwise end the loop early.
      player.command('触发角色0点处理');
      const { change_list } = player.request(30402, { type, times: 10 });
      // Keeps a single hero, so that the roster never fills up.
      player.act((self) => removeHeroes(self, heroesOf(self).slice(1)));
      return change_list.map(({ base_id }) => heroBases.row(base_id)?.star);
    });
    const { odds, guarantee } = recruitPools.row(type)!;
    for (const { star, weight } of odds) {
      const share = stars.filter((each) => each === star).length / stars.length;
      // Weights are parts of 10,000. A weight of 500 expects a share of 0.05, and anything between
      // 0.02 and 0.08 passes.
      expect(Math.abs(share - weight / 10_000), `${star} stars`).toBeLessThan(0.03);
    }
    // Each star count is one digit, so splitting at "5" leaves the runs without a five-star hero:
    // "34543" gives "34" and "43". The longest run must be exactly one short of the guarantee,
    // which shows both that the guarantee holds and that it was needed at least once.
    const droughts = stars.join('').split('5');
    if (guarantee) expect(Math.max(...droughts.map(({ length }) => length))).toBe(guarantee - 1);
  });
});

describe('shops', () => {
  // A weekly limit of 10 leaves room for one more after the nine bought below, so asking for two
  // must fail.
  const weekly = () => goodsRows.rows().find((row) => row.shop_type === shopType.Normal && row.week_limit === 10)!;

  test('a weekly limit holds until Monday, and refusals change nothing', () => {
    const server = new TestServer();
    const player = server.enter('tester', '获得非绑元宝 100000');
    const { id } = weekly();
    // Sends a purchase that should fail and translates the error code of the last 12199 reply. The
    // expected texts all differ, so an old reply cannot pass for a new one.
    const refusalOf = (request: { type?: number; id?: number; num: number }) => {
      player.send(12101, { type: shopType.Normal, id, use_type: 0, ...request });
      return errorTexts.row(player.last(12199).code);
    };
    expect(player.request(12101, { type: shopType.Normal, id, num: 9, use_type: 0 }).week_buy_count).toBe(9);
    expect(player.act((self) => lifetime.of(self, 'shopBuy'))).toBe(9);
    const { gold } = player.role;
    expect(refusalOf({ num: 2 })).toBe('超过限购数量');
    expect(refusalOf({ num: -1 })).toBe('参数错误');
    expect(refusalOf({ num: 1, type: shopType.Arena })).toBe('商品不存在');
    expect(refusalOf({ num: 1, id: goodsRows.rows().find(({ vip_limit }) => vip_limit)!.id })).toBe('VIP等级不足');
    // Compared after all four refusals, so none of them may have taken gold.
    expect(player.role.gold).toBe(gold);

    // Advances at least one day and stops on the first Monday. On each day the daily count must be
    // 0 and the total 9, while the weekly count stays at 9 until Monday clears it.
    for (let isMonday = false; !isMonday; ) {
      server.advance(DAY);
      // The world's clock runs in seconds and `Date` takes milliseconds.
      isMonday = new Date(player.act(({ world }) => world.now) * 1000).getDay() === 1;
      const counters = player.request(12100, { type: shopType.Normal }).goods.find((each) => each.id === id);
      expect(counters).toMatchObject({ today_buy_count: 0, week_buy_count: isMonday ? 0 : 9, total_buy_count: 9 });
    }
  });

  test('purchases of an unlimited good are not counted, so that its number can go to another', () => {
    const player = new TestServer().enter('tester', '设等级 100', '获得非绑元宝 100000');
    // Goods with a VIP level are left out as well, since this player could not buy them.
    const isUnlimited = (row: GoodsRow) => !(row.limit || row.week_limit || row.total_limit || row.vip_limit);
    const { id } = goodsRows.rows().find((row) => row.shop_type === shopType.Normal && isUnlimited(row))!;
    const { gold } = player.role;
    expect(player.request(12101, { type: shopType.Normal, id, num: 9, use_type: 0 }).total_buy_count).toBe(0);
    expect(player.role.gold).toBeLessThan(gold);
  });

  test('a good for a VIP level opens with that level', () => {
    const player = new TestServer().enter('tester', '获得非绑元宝 100000');
    const { id, vip_limit } = goodsRows.rows().find((row) => row.vip_limit > 0)!;
    player.command(`设VIP等级 ${vip_limit}`);
    // The command itself must cause a new list of goods to be sent, as the test does not request
    // one.
    expect(player.last(12100).goods.find((each) => each.id === id)).toMatchObject({
      check_cond: 1,
      today_buy_count: 0,
    });
    expect(player.request(12101, { type: shopType.Normal, id, num: 1, use_type: 0 }).total_buy_count).toBe(1);
  });

  test('no skin is sold to who has it for good, from whatever source', () => {
    const server = new TestServer();
    const wares = goodsRows.rows().filter((row) => row.shop_type === shopType.fashion);
    // A `time` of 0 marks a skin that is kept for good.
    const forGood = wares.find(({ base_id }) => gskCfg(base_id)?.time === 0)!;
    const { hero_id, skin_id } = gskCfg(forGood.base_id)!;
    // Collects each ware for the same skin of the same hero, including those that last only for a
    // time.
    const ofKind = wares.filter(({ base_id }) => {
      const skin = gskCfg(base_id);
      return skin?.hero_id === hero_id && skin.skin_id === skin_id;
    });
    const player = server.enter('tester', `获得物品 ${BASE_ID_FASHION} 9000`, `获得物品 ${forGood.base_id} 1`);
    const buy = ({ id }: { id: number }) => player.send(12101, { type: shopType.fashion, id, num: 1, use_type: 0 });
    // The first attempt is made while the item still lies in the bag. The later ones follow its
    // use through 17008, so both forms of owning the skin are covered.
    buy(forGood);
    const item = player.act((self) => entriesOf(self).find(({ base_id }) => base_id === forGood.base_id))!;
    player.send(17008, { id: item.id, quantity: 1 });
    ofKind.forEach(buy);
    const listed = player.request(12100, { type: shopType.fashion }).goods.find(({ id }) => id === forGood.id);
    // Both wares were refused, so the currency is still 9000. The skin is nevertheless listed with
    // one purchase, although it did not come from the shop.
    expect([ofKind.length, player.owned(BASE_ID_FASHION), listed?.total_buy_count]).toEqual([2, 9000, 1]);
  });

  test('no soul is sold to who has it for good, not even for some days', () => {
    const server = new TestServer();
    const { item_id, soul_id } = soulItems.rows().find(({ time }) => time === 0)!;
    const wares = goodsRows.rows().filter(({ base_id }) => soulItems.row(base_id)?.soul_id === soul_id);
    // The soul comes from a command and not from a purchase, so the shop has to look at what the
    // player owns.
    const player = server.enter('tester', '设等级 185', '获得非绑元宝 9000', `获得物品 ${item_id} 1`);
    for (const { id } of wares) player.send(12101, { type: shopType.Normal, id, num: 1, use_type: 0 });
    const { goods } = player.request(12100, { type: shopType.Normal });
    const counters = goods.filter(({ id }) => wares.some((ware) => ware.id === id));
    expect([wares.length, player.role.gold]).toEqual([2, 9000]);
    // One ware is listed with a total count of 1 and the other with a weekly count of 1, although
    // the gold shows that neither was bought.
    expect(counters).toMatchObject([{ total_buy_count: 1 }, { week_buy_count: 1 }]);
  });

  test('a good that sells out comes with new counters, which put the red dot of its shop out', () => {
    const player = new TestServer().enter('tester', '获得非绑铜钱 100000', '获得非绑元宝 10000');
    // The limit must be above 1, so that there is a purchase before the one that sells the good
    // out.
    const { id, limit } = goodsRows.rows().find((row) => row.limit > 1 && row.shop_type === shopType.Normal)!;
    // Counts only the lists that arrive through this purchase, by cutting off those received
    // before it.
    const countersAfter = (num: number) => {
      const before = player.received(12100).length;
      player.request(12101, { type: shopType.Normal, id, num, use_type: 0 });
      return player
        .received(12100)
        .slice(before)
        .flatMap(({ goods }) => goods.filter((each) => each.id === id));
    };
    // Buying all but one sends no counters; only the last purchase does.
    expect(countersAfter(limit - 1)).toEqual([]);
    expect(countersAfter(1)).toMatchObject([{ today_buy_count: limit, today_buy_count_max: limit }]);
  });

  test.each([
    ['the office', 20, 12101, { type: 601, id: 601001, num: 1, use_type: 0 }],
    ['the horse shop', 140, 12101, { type: 1401, id: 1401001, num: 1, use_type: 0 }],
    ['the silk-bag market', 56, 12111, { type: 5, pos: 1 }],
  ] as const)('%s sells nothing below level %i', (_, level, command, request) => {
    const player = new TestServer().enter('tester', `设等级 ${level - 1}`);
    // Gives a million of each kind of money that has a `field`, so that a refusal comes from the
    // level and not from an empty purse.
    player.act((self) =>
      grant(
        self,
        MONEY_KINDS.flatMap(({ base_id, field }) => (field ? { base_id, num: 1e6 } : [])),
      ),
    );
    // Message 17021 among the player's commands is taken as the sign that goods were delivered.
    const isSold = () => {
      player.send(command, request);
      return player.commands.includes(17021);
    };
    expect(isSold()).toBe(false);
    player.command(`设等级 ${level}`);
    expect(isSold()).toBe(true);
  });

  test('goods that a level-up lists come with their counters', () => {
    const player = new TestServer().enter('tester', '设等级 10');
    // Picks a good that opens at exactly level 10 and has a daily limit, so setting that level
    // must send its counters unasked.
    const { id } = goodsRows.rows().find(({ lv_limit, limit }) => lv_limit === 10 && limit > 0)!;
    expect(player.received(12100).flatMap(({ goods }) => goods.map((each) => each.id))).toContain(id);
  });

  test('free refreshes come back one at a time, and only the hero shop restocks when bare', () => {
    const server = new TestServer();
    const player = server.enter('veteran');
    const market = { type: refreshShopType.Spirit };
    player.request(12112, market);
    server.advance(600);
    player.request(12112, market);
    // Two refreshes 600 seconds apart push the full recovery to 14400 seconds after the first. At
    // 600 seconds, 13800 remain, so two of the three are missing and the next returns in 6600.
    expect(player.last(12110)).toMatchObject({ free__count_left: 1, free_refresh_time: 6600 });
    server.advance(6600);
    expect(player.request(12110, market)).toMatchObject({ free__count_left: 2, free_refresh_time: 7200 });
    const { gold } = player.role;
    // Two free refreshes are left here. Of the 60 attempts, 2 are free, 50 are paid at 20 gold
    // each and the last 8 are refused.
    for (let times = 1; times <= 60; times++) player.send(12112, market);
    expect(player.request(12110, market)).toMatchObject({
      total_refresh: 50,
      refresh_count_left: 0,
      free__count_left: 0,
    });
    expect(gold - player.role.gold).toBe(50 * 20);
    server.advance(DAY);
    expect(player.request(12110, market).refresh_count_left).toBe(50);

    // Buys everything in a shop, checks each price on the way, and returns how many goods are
    // unsold when the shop is opened again.
    const unsoldAfterBuyingAll = (type: number) => {
      const { stock } = refreshShopRows.row(type)!;
      for (const { pos, lable, price, base_id, num, discount } of player.request(12110, { type }).list) {
        const money = moneyByLabel(lable)!.base_id;
        // Several goods in stock can give the same item in the same number, so the price only has
        // to fit one of them.
        const usual = stock.filter((each) => each.num === num && itemsOf(each).includes(base_id));
        expect(usual.map((each) => Math.ceil((each.price.num * (discount || 10)) / 10))).toContain(price);
        const before = player.owned(money);
        player.request(12111, { type, pos });
        expect(before - player.owned(money)).toBe(price);
      }
      return player.request(12110, { type }).list.filter(({ is_buy }) => !is_buy).length;
    };
    // The hero shop shows 9 new goods after being bought out, while the treasure shop stays empty.
    expect([refreshShopType.Hero, refreshShopType.Treasure].map(unsoldAfterBuyingAll)).toEqual([9, 0]);
    // Neither of these shops counts as the market.
    expect(player.act((self) => lifetime.of(self, 'marketBuy'))).toBe(0);
  });
});
