/*
 * Plays through the inn as a client would: it enters a test server, sets up a purse by commands,
 * taps buttons and reads back what the windows show. The cases sit on both sides of each limit,
 * such as 9 and 10 tickets or 1999 and 2000 gold. The animations run on timers, so the waits have
 * to outlast them before a result is read.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { assign } from '#engine/assign';
import { openPlace } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { blank } from '#server/core/messages';
import { inRed, traits } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { isShown, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import type { Label } from '#ui';
import { CostIcon } from './drawRules';
import { RecruitCtrl } from './RecruitCtrl';

// Each purse differs at a limit. Nine tickets can't pay for ten draws, so gold and its discount
// tag appear. The notice depends on the recharged money alone: 999 points with 100 yuan leave the
// button disabled but show no notice.
test.each([
  { tokens: 9, price: ['2000'], discount: ['9折'], call_score: 999, money: 100, notice: [], isOpen: false },
  {
    tokens: 10,
    price: ['10'],
    discount: [],
    call_score: 1000,
    money: 99,
    notice: ['累计充值满100元后可招募'],
    isOpen: false,
  },
  { tokens: 10, price: ['10'], discount: [], call_score: 1000, money: 100, notice: [], isOpen: true },
])('客栈, 积分招募: with $tokens tickets, $call_score points and $money yuan recharged', async (purse) => {
  const { tokens, price, discount, call_score, money, notice, isOpen } = purse;
  const things = [
    `获得物品 ${Item.heroOrder} ${tokens}`,
    `获得物品 ${Item.recruitOrder} 7`,
    `获得物品 ${Item.friendship} 345`,
  ];
  const client = new TestClient(new TestServer().enter(), ...things);
  client.act(({ role }) => assign(role, { call_score, money }));
  await client.visit('recruit');
  // The texts come in the order of the banners: war, friendship, famous.
  expect(client.texts('recruitUi', 'currency')).toEqual(['7', '345', String(tokens)]);
  expect([client.texts('recruitUi', 'tenBtn3_cost'), client.texts('recruitUi', 'discountImage')]).toEqual([
    price,
    discount,
  ]);
  expect(pictures('recruitUi', 'heldIcon')).toEqual([CostIcon.order, CostIcon.friendship, CostIcon.token]);
  expect(pictures('recruitUi', 'tenBtn3_icon')).toEqual([tokens < 10 ? CostIcon.gold : CostIcon.token]);
  await client.tap('recruitUi', 'pointBtn');
  expect(client.texts('recruitPointUi', 'noticeLabel')).toEqual(notice);
  expect(traits('recruitPointUi', 'recruitBtn', 'enabled')).toEqual([isOpen]);
  backTo('recruitUi');
  await client.tap('recruitUi', 'onceBtn2');
  // One draw costs 100 friendship points, so 345 becomes 245 while the tickets stay as they were.
  expect(client.texts('recruitUi', 'currency'), 'a draw for friendship').toEqual(['7', '245', String(tokens)]);
  client.command(`获得物品 ${Item.recruitOrder} 2`);
  expect(client.texts('recruitUi', 'currency')[0]).toBe('9');
});

test('客栈, 招募说明: a hero of five stars shines when the card is turned, and the inn says what comes next', async () => {
  const client = new TestClient(new TestServer().enter(), `获得物品 ${Item.heroOrder} 1`);
  await client.visit('recruit');
  // Both heroes drawn here have at least four stars, so a preview opens 1900 ms into the show and
  // holds back the cards until it is closed. A single card then needs 1200 ms (100 + 167 + 933)
  // until the buttons appear, which the second wait covers.
  const draw = async (button: string) => {
    await client.tap('recruitUi', button);
    await client.wait(2500, 250);
    await client.tap('heroPreviewUi', 'okBtn');
    await client.wait(3000, 100);
    const hero = client.texts('recruitEffectUi', 'slot').join();
    const shine = find({ scope: 'recruitEffectUi', path: 'radiance' })?.alpha;
    const price = find({ scope: 'recruitEffectUi', path: 'countLabel' }) as Label;
    // Only a held amount below the price gets a colour of its own, so a coloured first run means
    // that the player can't pay for a repeat.
    const isShort = price.runs[0]?.style?.color !== undefined;
    const cap = client.texts('recruitEffectUi', 'cp0').join();
    await client.tap('recruitEffectUi', 'confirmBtn');
    return { hero, shine, price: price.text, isShort, cap, hasFamousDot: isShown('recruitUi', 'freeBtn3_redPoint') };
  };
  // The free war draw comes first, while the famous one is still unused, so the famous dot must
  // survive it. No war ticket is held, hence 0/1 in red.
  expect(await draw('freeBtn1')).toEqual({
    hero: '许褚',
    shine: 0,
    price: '0/1',
    isShort: true,
    cap: '今日次数：0/1000',
    hasFamousDot: true,
  });
  // The free draw leaves the one ticket untouched, so the price of a repeat reads 1/1.
  expect(await draw('freeBtn3')).toEqual({
    hero: '诸葛亮',
    shine: 1,
    price: '1/1',
    isShort: false,
    cap: '今日次数：0/300',
    hasFamousDot: false,
  });
  expect(client.texts('recruitUi', 'cp3')).toEqual(['30', '次内必得5星']);
  // Cuts everything after the hours, because the minutes and seconds depend on how long the draws
  // took: 07:59:50后免费 becomes 07时后免费.
  const waits = client.texts('recruitUi', 'freeTime').map((text) => text.replace(/:.*后/, '时后'));
  expect(waits).toEqual(['07时后免费', '23时后免费']);
  const dot = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed');
  // After three seconds the famous wait of 2 s is over and the war wait of 9 s has 6 s left. Only
  // the war countdown is still visible, since a banner hides it while its draw is free.
  await client.hear(30401, { ...blank(30401), next_war_time: 9, next_famous_time: 2 });
  await client.wait(3000, 500);
  expect([1, 3].map((kind) => isShown('recruitUi', `freeBtn${kind}`))).toEqual([false, true]);
  expect(dot).toHaveBeenLastCalledWith(EFuncType.recruit, true);
  expect(client.texts('recruitUi', 'freeTime')).toEqual(['00:00:06后免费']);
  for (const free_war of [0, 1]) {
    await client.hear(30401, { ...blank(30401), free_war });
    expect(dot).toHaveBeenLastCalledWith(EFuncType.recruit, free_war === 1);
  }
  RecruitCtrl.gInst().showRecruitView();
  await client.wait(500);
  await client.tap('recruitUi', 'describeBtn');
  // The first three texts are the title, odds and rules of the first pool.
  expect(client.texts('recruitDesUi', 'pools').slice(0, 3)).toEqual([
    '普通招募',
    '5星武将　0.5%\n4星武将　4.5%\n3星武将　25%\n2星武将　35%\n1星武将　35%',
    '每8小时可免费招募1次。\n首次招募必得4星武将许褚。\n每次招募获得2点招募积分。',
  ]);
  await client.tap('recruitDesUi', 'closeBtn');
  const recruit = vi.spyOn(RecruitCtrl.gInst(), 'reqRecruitHero');
  // The price itself is enough: 2000 gold isn't red, 1999 is. Cancelling must send no request in
  // either case.
  for (const [gold, short] of [
    [1999, ['1999']],
    [2000, []],
  ] as const) {
    client.act(({ role }) => assign(role, { gold }));
    await client.tap('recruitUi', 'tenBtn3');
    expect(inRed('recruitTipsUi', 'label1')).toEqual(short);
    await client.tap('recruitTipsUi', 'cancleBtn');
  }
  expect(recruit).not.toHaveBeenCalled();
  await client.tap('recruitUi', 'onceBtn3');
  expect(client.texts('recruitUi', 'cp3')).toEqual(['29', '次内必得5星']);
});

// The place is opened a second time while the window with the results is still open. That the
// point window then opens shows that the inn responds again.
test('客栈: a link to it from above the results of a draw finds it open for the next one', async () => {
  const client = new TestClient(new TestServer().enter(), `获得物品 ${Item.friendship} 100`);
  await client.show('mainUpUi');
  openPlace('recruit');
  await client.wait(1000);
  await client.tap('recruitUi', 'onceBtn2');
  await client.wait(8000, 100);
  expect(isOpen('recruitEffectUi')).toBe(true);
  openPlace('recruit');
  await client.wait(1000);
  await client.tap('recruitUi', 'pointBtn');
  expect(isOpen('recruitPointUi')).toBe(true);
});
