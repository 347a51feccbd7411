/*
 * Plays the shopping pages as a player would, with a `TestClient` that taps and reads the screen
 * and a fresh `TestServer` for each test. The tests share no state, but the steps within a test
 * build on each other: a purchase changes the counts, the order of the rows and the red dots that
 * later lines expect. Some steps feed in a server message by hand, to reach cases that tapping
 * alone would not produce, such as news about another gift or a late reply.
 */
import { expect, test, vi } from 'vitest';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { heroId } from '#content/items/prizes';
import { FightCtrl } from '#fight/FightCtrl';
import { activityStatus, type ViewId } from '#framework';
import { EActivityId } from '#hub/city/NCityConst';
import { requests } from '#test/support/asked';
import { isInCity } from '#test/support/city';
import { count, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { leaveAndReturn } from '#test/support/tabs';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';
import { LimitedActivity } from '../../limited/LimitedConst';

const GIFTS = 'swingGiftMainUi';
const FESTIVAL = 'midAutumnActivityUi';
const LUCK = 'propitiousActivityMainUi';
const LIMITED = 'desenoActivityUi';
const REWARDS = 'backpackGetAwardTipsUi';

// biome-ignore format: a table
const GIFT_PAGES: [hub: ViewId, activity: number, tab: string, title: string][] = [
  [GIFTS, 1001, '限时豪礼', '虎将驰援礼'], [GIFTS, 1002, '名将豪礼', '江东儒将礼'], [GIFTS, 2601, '神器特惠', '神器觉醒包'], [GIFTS, 3001, '时装礼包', '长坂血胆'],
  [FESTIVAL, 1003, '限时豪礼', '佳节明珠礼'], [FESTIVAL, 1004, '至尊豪礼', '虎牢飞将礼'], [FESTIVAL, 2602, '神器特惠', '神器铸魂包'], [FESTIVAL, 3002, '时装礼包', '广寒拜月'],
  [FESTIVAL, 4101, '玉石特惠', '玉石雕琢礼'], [LUCK, 1006, '限时豪礼', '瑞兽献宝礼'], [LUCK, 2604, '神器特惠', '瑞兽神器包'],
];

/** How the note below the gift begins, for each tab with such a note. */
const GIFT_NOTES = new Map([
  ['神器特惠', '神器符可'],
  ['时装礼包', '穿戴加成'],
]);

/**
 * Picks the message that carries the gift of an activity, by the range of its id: 1001 gives
 * 19035, 3001 gives 19083 and 4101 gives 19091. The ids from 2601 to 2604 would also give 19035,
 * although the artifact page listens to 19076, so the caller must leave that tab out.
 */
function replyOf(activity: number) {
  if (activity < 3000) return 19035;
  return activity < 4000 ? 19083 : 19091;
}

test('限时豪礼, 名将豪礼, 神器特惠, 时装礼包, 玉石特惠: each page has its own gift, which counts what is bought', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160');
  // The mock keeps a tap on `lookBtn` from starting a real fight, and collects the records that
  // the pages pass, for the check after the loop.
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  for (const [hub, activity, tab, title] of GIFT_PAGES) {
    client.command(`开启活动 ${activity}`);
    await client.openTab(hub, tab);
    // The artifact page takes a gift of any activity, as it passes no `only` to `PaidGiftPage`.
    // News about another gift would therefore replace its content instead of being ignored.
    if (tab !== '神器特惠') {
      // The page must ignore news about another gift of the same kind.
      await client.hearChanged(replyOf(activity), { activity_id: 0, gift_name: '别的礼包' }, { activity_id: activity });
    }
    expect(client.texts(hub, 'titleLab'), tab).toEqual([title]);
    await takeGoods(client, hub, 'offer_buyBtn');
    // The first number is what the player has bought, so it must be 1 after one purchase, whatever
    // the limit after the slash is.
    expect(client.texts(hub, 'offer_limitLab').join()).toMatch(/^限购 : 1/);
    expect(client.texts(hub, 'offer_noteLab').join().slice(0, 4), tab).toBe(GIFT_NOTES.get(tab) ?? '');
    // A gift with an artifact has no sample fight.
    expect(count(hub, 'lookBtn'), tab).toBe(tab === '神器特惠' ? 0 : 1);
    backTo(hub);
    // The artifact page hides this button, so it adds no call to `watch`. The 11 rows of the
    // table, less the 3 artifact tabs, leave 8 calls.
    if (tab !== '神器特惠') await client.tap(hub, 'lookBtn');
  }
  // The id of a sample fight is the id of its hero.
  const heroes = ['马超', '陆逊', '赵云', '大乔', '吕布', '貂蝉', '甄姬', '孙尚香'];
  // The calls come in the order of `GIFT_PAGES`, so the heroes must be listed in the order of the
  // rows without an artifact.
  expect(watch.mock.calls.map(([record]) => record.dataNum)).toEqual(heroes.map(heroId));
  expect(client.texts(LUCK, 'offer')).toEqual(expect.arrayContaining(['价值 : 640元', '128 元抢购']));
});

test('私人定制: a gift that is free is given for what was chosen, and its dot goes', async () => {
  const CHOICE = 'dzlbSelUi';
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.openTab(GIFTS, '私人定制');
  expect(client.redTabs(GIFTS)).toContain('私人定制');
  // The first gift has two slots for the player to fill. They are items 3 and 4 of its row, as
  // `DzlbItem` puts the fixed items first.
  expect(count(GIFTS, 'gifts_item1_slots_addBtn')).toBe(2);
  // A pick that ends with the cancel button must leave no trace. The count of empty slots in the
  // loop below proves it.
  await client.tap(GIFTS, 'gifts_item1_slots_item3');
  await client.tap(CHOICE, 'options_item1_box');
  await client.tap(CHOICE, 'cancelBtn');
  for (const grid of [3, 4]) {
    await client.tap(GIFTS, `gifts_item1_slots_item${grid}`);
    // At grid 3 both slots must still be empty, 5 - 3 = 2, so the cancelled pick is gone. At grid
    // 4 the first slot has been filled and saved, which leaves 5 - 4 = 1.
    expect([count(CHOICE, 'grids_selection'), count(CHOICE, 'grids_addBtn')]).toEqual([1, 5 - grid]);
    await client.tap(CHOICE, 'options_item2_box');
    await client.tap(CHOICE, 'okBtn');
  }
  // Both slots are now filled and the gift is still on sale, so each offers to exchange its item.
  expect(count(GIFTS, 'gifts_item1_slots_exchange')).toBe(2);
  await takeGoods(client, GIFTS, 'gifts_item1_buyBtn');
  expect(client.texts(REWARDS)).toEqual(expect.arrayContaining(['洛阳铲', '神兵精铁']));
  // The free gift is sold out at 1/1, yet it still stands first. Rows keep their places while the
  // player looks at the page.
  expect(client.texts(GIFTS, 'gifts').join(' ')).toBe(
    '见面薄礼 30 3 6 6.0万 限购：1/1 已售完 随心礼包 300 限购：0/3 30元 称心礼包 680 限购：0/3 68元 如意礼包 1280 限购：0/3 128元',
  );
  expect(client.redTabs(GIFTS)).not.toContain('私人定制');
  // No slot is empty, so no add button shows. The exchange marks go for another reason: a sold out
  // gift gets no `open` function.
  expect(['addBtn', 'exchange'].map((part) => count(GIFTS, `gifts_item1_slots_${part}`))).toEqual([0, 0]);
  // Leaving the tab runs `onHide`, which lets the rows take their new order. The free gift then
  // gives up the first place.
  await leaveAndReturn(client, GIFTS, '私人定制', '军需集市');
  expect(client.texts(GIFTS, 'gifts_nameLab')[0]).toBe('随心礼包');
  // Opens the second gift at its second slot, then visits grids 1 to 3 and picks the option with
  // the same number in each.
  const fill = async () => {
    await client.tap(GIFTS, 'gifts_item2_slots_item2');
    for (const grid of [1, 2, 3]) {
      await client.tap(CHOICE, `grids_item${grid}`);
      await client.tap(CHOICE, `options_item${grid}_box`);
    }
  };
  await fill();
  await tapInVain(client, GIFTS, 'okBtn', CHOICE);
  // Tapping an option that is already chosen clears it. This second round of the same picks
  // therefore only fills the gift if the vain attempt left nothing stored; otherwise the purchase
  // below would be refused.
  await fill();
  await client.tap(CHOICE, 'okBtn');
  await client.tap(GIFTS, 'gifts_item2_buyBtn');
  backTo(GIFTS);
  expect(client.texts(GIFTS, 'gifts_price').slice(0, 4)).toEqual(['限购：0/3', '30元', '限购：1/3', '68元']);
});

test('礼包抢购, 军需集市, 珍奇宝阁, 限购商店: a pack that is bought counts on its own row, and sold out goes to the end', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 60',
    '开启活动 3901',
    '开启活动 802',
    '开启活动 2701',
  );
  const buy = async (view: ViewId, button: string) => {
    await takeGoods(client, view, button);
    backTo(view);
    await client.wait(2000, 500);
  };
  await client.openTab(LIMITED, '礼包抢购');
  await buy(LIMITED, 'packs_item1_buyBtn');
  // Two purchases use up this pack's limit of 2, while the first pack stays at 1 of 2.
  for (let times = 0; times < 2; times++) await buy(LIMITED, 'packs_item2_buyBtn');
  const firstPacks = () =>
    ['nameLab', 'noteLab', 'flagLab', 'buyBtn'].map((part) => client.texts(LIMITED, `packs_${part}`).slice(0, 2));
  // The sold out pack keeps the second place until the player leaves the tab.
  expect(firstPacks()).toEqual([
    ['招贤纳士礼', '厉兵秣马礼'],
    ['每周限购2个（1/2）', '每周限购2个（2/2）'],
    ['价值：120元', '价值：272元'],
    ['30元', '已售完'],
  ]);
  await leaveAndReturn(client, LIMITED, '礼包抢购', '时装商城');
  expect(firstPacks()).toEqual([
    ['招贤纳士礼', '兵强马壮礼'],
    ['每周限购2个（1/2）', '每周限购3个（0/3）'],
    ['价值：120元', '价值：512元'],
    ['30元', '128元'],
  ]);
  // On a slow connection, the news that a pack is sold out may only arrive after the player has left the tab. When the
  // player returns, the pack must still have moved to the end.
  await client.tap(LIMITED, { path: 'tabList', text: '时装商城' });
  const sale = { activity_id: LimitedActivity.snapUp };
  // Raises every bought count to 2. The first pack had 1 of 2 and is now sold out as well, so the
  // next pack on sale, 兵强马壮礼, must lead the list.
  const buy_list = client.player.request(19026, sale).buy_list.map((bought) => ({ ...bought, num: 2 }));
  await client.hearChanged(19026, { buy_list }, sale);
  await client.tap(LIMITED, { path: 'tabList', text: '礼包抢购' });
  expect(client.texts(LIMITED, 'packs_nameLab')[0]).toBe('兵强马壮礼');

  await client.openTab(GIFTS, '军需集市');
  await buy(GIFTS, 'packs_item2_buyBtn');
  // A market counts down what is left, so the purchase shows as a lower number on the second row
  // alone.
  expect(client.texts(GIFTS, 'packs_price').slice(0, 6)).toEqual([
    '剩余：3',
    '6元',
    '剩余：2',
    '30元',
    '剩余：5',
    '128元',
  ]);
  await client.openTab(GIFTS, '珍奇宝阁');
  for (let times = 0; times < 3; times++) await buy(GIFTS, 'packs_item1_buyBtn');
  expect(client.texts(GIFTS, 'packs_price').slice(0, 4)).toEqual(['剩余：0', '已售完', '剩余：3', '30元']);

  await client.show('limitDiscountUi');
  await buy('limitDiscountUi', 'packs_item2_buyBtn');
  // One pack is sold out, but the two others still have stock. `setShop` takes the button out of
  // the city only when no pack is left or the shop is closed.
  expect(isInCity(EActivityId.jingShop)).toBe(true);
  expect([client.texts('limitDiscountUi', 'packs_flagLab'), client.texts('limitDiscountUi', 'packs_price')]).toEqual([
    ['价值5元', '价值30元', '价值150元'],
    ['限购：0/1次', '1 元抢购', '限购：1/1次', '已购买', '限购：0/1次', '30 元抢购'],
  ]);
});

test('对酒当歌: a market that the server opens too early waits for its level', async () => {
  const LEVEL = -10;
  const client = new TestClient(new TestServer().enter(), '设等级 19');
  const market = { activity_id: 802 };
  // The status says open although the player is at level 19, which is the case that
  // `waitsForLevel` must hold back.
  const open = { ...market, unique_id: 802, entrance: EEnterType.swing, status: activityStatus.open };
  await client.hearChanged(19031, open, market);
  expect(isInCity(EActivityId.singDrinking)).toBeFalsy();
  // Forgets the earlier requests, so that the last check can only be met by one that the new level
  // causes.
  requests().mockClear();
  // Going from level 19 to 20 must make the client ask for the market again, as the early reply
  // was dropped and not stored.
  await client.hear(12001, { attrs: [{ key: LEVEL, val: 20 }] });
  expect(requests()).toHaveBeenCalledWith(19031, market);
});
