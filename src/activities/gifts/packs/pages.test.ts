import { expect, test, vi } from 'vitest';
import { FightCtrl } from '#fight/FightCtrl';
import type { ViewId } from '#framework';
import { count, takeGoods } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo } from '#test/support/windows';

const GIFTS = 'swingGiftMainUi';
const FESTIVAL = 'midAutumnActivityUi';
const LUCK = 'propitiousActivityMainUi';
const REWARDS = 'backpackGetAwardTipsUi';

// biome-ignore format: a table
const GIFT_PAGES: [hub: ViewId, activity: number, tab: string, title: string][] = [
  [GIFTS, 1001, '限时豪礼', '虎将驰援礼'], [GIFTS, 1002, '名将豪礼', '江东儒将礼'], [GIFTS, 2601, '神器特惠', '神器觉醒包'], [GIFTS, 3001, '时装礼包', '长坂血胆'],
  [FESTIVAL, 1003, '限时豪礼', '佳节国色礼'], [FESTIVAL, 1004, '至尊豪礼', '无双飞将礼'], [FESTIVAL, 2602, '神器特惠', '神器铸魂包'], [FESTIVAL, 3002, '时装礼包', '广寒拜月'],
  [FESTIVAL, 4101, '玉石特惠', '玉石雕琢礼'], [LUCK, 1006, '限时豪礼', '瑞兽献宝礼'], [LUCK, 2604, '神器特惠', '瑞兽神器包'],
];

/** How the line under such a gift begins. */
const GIFT_NOTES = new Map([
  ['神器特惠', '神器符可'],
  ['时装礼包', '穿戴加成'],
]);

test('each page has the gift of its own activity, which counts what is bought', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160');
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  for (const [hub, activity, tab, title] of GIFT_PAGES) {
    client.command(`开启活动 ${activity}`);
    await client.show(hub);
    await client.tap({ path: 'tabList', text: tab }, hub);
    expect(client.texts('titleLab', hub), tab).toEqual([title]);
    await takeGoods(client, hub, 'offer_buyBtn');
    expect(client.texts('offer_limitLab', hub).join()).toMatch(/^限购 : 1/);
    expect(client.texts('offer_noteLab', hub).join().slice(0, 4), tab).toBe(GIFT_NOTES.get(tab) ?? '');
    // An artifact shows no fight.
    expect(count(hub, 'lookBtn'), tab).toBe(tab === '神器特惠' ? 0 : 1);
    backTo(hub);
    if (tab !== '神器特惠') await client.tap('lookBtn', hub);
  }
  // The samples are named by their heroes.
  expect(watch.mock.calls.map(([record]) => record.dataNum)).toEqual([
    205070, 305050, 205050, 305030, 405020, 405060, 105050, 305060,
  ]);
  watch.mockRestore();
  expect(client.texts('offer', LUCK)).toEqual(expect.arrayContaining(['价值 : 640元', '128 元抢购']));
});

test('a custom gift that is free is given for what was chosen, and its dot goes', async () => {
  const CHOICE = 'dzlbSelUi';
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.show(GIFTS);
  await client.tap({ path: 'tabList', text: '私人定制' }, GIFTS);
  expect(client.redTabs(GIFTS)).toContain('私人定制');
  expect(count(GIFTS, 'gifts_item1_slots_addBtn')).toBe(2);
  await client.tap('gifts_item1_slots_item3', GIFTS);
  await client.tap('options_item1_box', CHOICE);
  await client.tap('cancelBtn', CHOICE);
  for (const grid of [3, 4]) {
    await client.tap(`gifts_item1_slots_item${grid}`, GIFTS);
    expect([count(CHOICE, 'grids_selection'), count(CHOICE, 'grids_addBtn')]).toEqual([1, 5 - grid]);
    await client.tap('options_item2_box', CHOICE);
    await client.tap('okBtn', CHOICE);
  }
  expect(count(GIFTS, 'gifts_item1_slots_exchange')).toBe(2);
  await takeGoods(client, GIFTS, 'gifts_item1_buyBtn');
  expect(client.texts('', REWARDS)).toEqual(expect.arrayContaining(['洛阳铲', '神兵精铁']));
  expect(client.texts('gifts', GIFTS).join(' ')).toBe(
    '见面薄礼 30 3 6 6.0万 限购：1/1 已售完 随心礼包 300 限购：0/3 30元 称心礼包 680 限购：0/3 68元 如意礼包 1280 限购：0/3 128元',
  );
  expect(client.redTabs(GIFTS)).not.toContain('私人定制');
  expect(['addBtn', 'exchange'].map((part) => count(GIFTS, `gifts_item1_slots_${part}`))).toEqual([0, 0]);
  await client.openTab(GIFTS, '私人定制');
  expect(client.texts('gifts_nameLab', GIFTS)[0]).toBe('随心礼包');
  const fill = async () => {
    await client.tap('gifts_item2_slots_item2', GIFTS);
    for (const grid of [1, 2, 3]) {
      await client.tap(`grids_item${grid}`, CHOICE);
      await client.tap(`options_item${grid}_box`, CHOICE);
    }
  };
  await fill();
  await tapInVain(client, GIFTS, 'okBtn', CHOICE);
  await fill();
  await client.tap('okBtn', CHOICE);
  await client.tap('gifts_item2_buyBtn', GIFTS);
  backTo(GIFTS);
  expect(client.texts('gifts_price', GIFTS).slice(0, 4)).toEqual(['限购：0/3', '30元', '限购：1/3', '68元']);
});
