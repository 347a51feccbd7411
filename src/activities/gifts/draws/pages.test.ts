/*
 * Tests what the event draws have in common across several hubs: published odds, daily counts,
 * reward boxes, wish dots and the show of drawn heroes. Most tests loop over a table of hubs and
 * tabs, because pages with different commands should behave alike. State is prepared with
 * chat-like commands or direct draw messages, then the pages are opened and their texts, dots and
 * windows compared.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import type { ViewId } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { NetMgr } from '#net/NetMgr';
import { ECjType } from '#recharge/RechargeConst';
import { blank } from '#server/core/messages';
import { HERO_BAG_FULL } from '#shop/recruit/RecruitConst';
import { ticked } from '#test/support/looks';
import { count, pictures } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';

const GIFTS = 'swingGiftMainUi';
const FESTIVAL = 'midAutumnActivityUi';
const LUCK = 'propitiousActivityMainUi';
const LIMITED = 'desenoActivityUi';

/** The draws, each with its prize classes and their odds. */
// biome-ignore format: a table
const CLASSES: [hub: ViewId, tab: string, ViewId, ...classes: string[]][] = [
  [LIMITED, '伯乐相马', 'godAnimalLottoShootUpAwardInfoUi', 'UP战马', '赤兔、的卢', '0.8%', '橙色战马', '3.2%', 'UP战马碎片', '12%', '紫色战马', '24%', '养成材料', '60%'],
  [GIFTS, '限时招募', 'swingGiftHeroRecruitAwardInfoUi', '5星 UP!', '刘备', '1%', '5星 UP!', '关羽', '1%', '5星 UP!', '张飞', '1%', '5星', '其他5星', '2%', '4星', '4星武将', '35%', '3星', '3星武将', '60%'],
  [GIFTS, '新将招募', 'swingGiftHeroRecruitAwardInfoUi', '新将', '关银屏', '1.5%', '新将碎片', '8.5%', '5星碎片', '15%', '4星碎片', '30%', '养成资源', '45%'],
  [GIFTS, '神器宝阁', 'godAnimalLottoShootUpAwardInfoUi', '上古神器', '轩辕剑', '1%', '传说神器', '19%', '稀有神器', '30%', '养成资源', '50%'],
];

/**
 * The gold draws left after one paid draw, such as 50 - 1 = 49. Tabs that are not listed here must
 * show no such label.
 */
const GOLD_DRAWS: Record<string, string[]> = { 伯乐相马: ['元宝次数：49/50'], 新将招募: ['元宝次数：29/30'] };

test('限时招募, 新将招募, 神器宝阁, 伯乐相马: tell the odds of each class, and for how long', async () => {
  const server = new TestServer();
  const player = server.enter('tester', '设等级 140', '开启活动 2801', '获得非绑元宝 9000');
  // In each draw, the first attempt is free and the second is paid with gold.
  for (const draw of [19079, 19079, 30612, 30612] as const) player.send(draw, { times: 1 });
  const client = new TestClient(server.enter());
  const realms: string[][] = [];
  const featured: string[] = [];
  for (const [hub, tab, view, ...classes] of CLASSES) {
    await client.openTab(hub, tab);
    realms.push(pictures(hub, 'zyImg'));
    expect(client.texts(hub, 'goldLab')).toEqual(GOLD_DRAWS[tab] ?? []);
    await client.tap(hub, 'awardBtn');
    // The texts form one flat list of caption, name and odds. In 限时招募 each featured hero has its
    // own entry of 1%, and with 2%, 35% and 60% for the other classes the total is 100%.
    expect(client.texts(view, 'classList'), tab).toEqual(classes);
    featured.push(client.texts(view, 'featured_nameLabel').join('、'));
    // The rules must contain a nonzero digit somewhere before 次, so a text whose number is missing
    // or just 0 fails.
    expect(client.texts(view, 'contentLab').join(), tab).toMatch(/[1-9].*次/);
    expect(client.texts(view, 'timeLab').join()).toMatch(/^概率有效期：2026-01-05~2026-01-1[25]$/);
  }
  expect(featured).toEqual(['赤兔、的卢', '刘备、关羽、张飞', '关银屏', '轩辕剑']);
  // The icon of the realm to which all featured heroes belong.
  const SHU = 'sys_icon_zy2';
  // One entry per row of CLASSES. The horse and artifact draws show no realm icon, while the hero
  // draws show one for each featured hero.
  expect(realms).toEqual([[], [SHU, SHU, SHU], [SHU], []]);

  client.command(`获得物品 ${Item.eventRecruitOrder} 10`);
  await client.openTab(GIFTS, '限时招募');
  // The previews are replaced by a stub, so the test can count the heroes passed to them without
  // playing them.
  const previews = vi.spyOn(HeroCtrl.gInst().previews, 'sPrevLs').mockReturnValue(undefined);
  // The larger draw comes first, so heroes left over from it would show up in the list of the
  // single draw that follows.
  for (const button of ['ten_btn', 'once_btn']) {
    await client.tap(GIFTS, button);
    await client.wait(6000, 500);
    backTo(GIFTS);
  }
  // Each show only previews the heroes of its own draw.
  expect(previews.mock.calls.map(([heroes]) => heroes.length)).toEqual([6, 1]);
  // A reply with this message must open the alert about the full hero bag, with its two ways to
  // make room, and not the show.
  await client.hear(19037, { ...blank(19037), msg: HERO_BAG_FULL });
  await client.wait(500);
  expect(client.texts('aletNormalUi')).toEqual(expect.arrayContaining(['前往扩充', '前往分解']));
});

test('限时招募: the show follows the number of draws made today', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 60');
  await client.openTab(GIFTS, '限时招募');
  await client.tap(GIFTS, 'once_btn');
  await client.wait(6000, 500);
  // Reads the label anew on each call, so the second check sees the text after the count has
  // changed.
  const cap = () => client.texts('swingGiftEffectUi', 'cp0');
  expect(cap()).toEqual(['今日次数：1/300']);
  // The count changes while the show is open. The label must follow without the view being opened
  // again.
  client.command(`设今日抽取次数 ${ECjType.xszm} 50`);
  expect(cap()).toEqual(['今日次数：50/300']);
});

test('限时招募 and the like: the second box is opened while the first still waits', async () => {
  const client = new TestClient(
    new TestServer().enter(),
    '设等级 140',
    '开启活动 2002',
    '开启活动 2503',
    '开启活动 2801',
  );
  // Collects one line per draw, so that a single comparison at the end covers all seven.
  const asked: string[] = [];
  for (const [index, [hub, tab, ticket, draw]] of (
    [
      [GIFTS, '限时招募', Item.eventRecruitOrder, 19037],
      [GIFTS, '新将招募', Item.plumWine, 19079],
      [GIFTS, '神器宝阁', Item.artifactCharm, 19382],
      [LUCK, '神器宝阁', Item.artifactCharm, 19072],
      [FESTIVAL, '东汉秘宝', Item.kitKey, 19056],
      [LIMITED, '伯乐相马', Item.horseOrder, 30612],
      [LIMITED, '天工玉石', Item.jadeCharm, 19308],
    ] as const
  ).entries()) {
    // Use each kind of draw a different number of times, so that a mixed-up daily count is noticed. The first single
    // draw is free and needs no ticket.
    client.command(`获得物品 ${ticket} ${30 + Math.max(0, index - 1)}`);
    // Row `index` makes `index` single draws and three tens, 30 + index in all. Row 3 makes 33
    // draws with 32 tickets, as the first single draw is free.
    for (let one = 0; one < index; one++) NetMgr.gInst().sendMsg(draw, { times: 1 });
    for (let ten = 0; ten < 3; ten++) NetMgr.gInst().sendMsg(draw, { times: 10 });
    await client.wait(100);
    await client.show(hub);
    backTo(hub);
    // The same tab name occurs in two hubs, so the tab is picked by its text within the current
    // hub.
    await client.tap(hub, { path: 'tabList', text: tab });
    await client.tap(hub, 'box2');
    backTo(hub);
    // After the second box is claimed its dot must be gone, while the first box keeps its own. The
    // third has not been reached.
    expect(
      [1, 2, 3].map((box) => count(hub, `box${box}_redImg`)),
      `${hub} ${tab}`,
    ).toEqual([1, 0, 0]);
    // The tickets are used up, so the game asks whether to pay with gold.
    await client.tap(hub, 'ten_btn');
    // The first text of the window is skipped; the price and the goods follow it.
    const [, price, goods] = client.texts('recruitTipsUi');
    asked.push([tab, ...client.texts(hub, 'capLab'), price, goods].join(' '));
    backTo(hub);
  }
  // The daily counts run from 30 to 36, matching the number of draws made in each row. The price
  // must show that no tickets are owned.
  expect(asked).toEqual([
    '限时招募 今日次数：30/300 2000（拥有：0） 购买50000武将经验（同时附赠10次招募）',
    '新将招募 今日次数：31/300 2500（拥有：0） 购买50000武将经验（同时附赠10次招募）',
    '神器宝阁 今日次数：32/300 2000（拥有：0） 购买50000锻器石（同时附赠10次宝阁抽取次数）',
    '神器宝阁 今日次数：33/300 2000（拥有：0） 购买50000锻器石（同时附赠10次宝阁抽取次数）',
    '东汉秘宝 今日次数：34/300 2000（拥有：0） 购买50000武将经验（同时附赠10枚东汉秘宝）',
    '伯乐相马 今日次数：35/300 2000（拥有：0） 购买50000战马青草（同时附赠10次相马）',
    '天工玉石 今日次数：36/300 2000（拥有：0） 购买50000武将经验（同时附赠10次雕琢）',
  ]);
});

// For 神器宝阁, opening the window sends 19385, and its reply sets `red_point` to 1, which clears the
// dot. The choice made there must then appear on the page and be ticked when the window opens
// again.
test('点将台, 天工玉石, 神器宝阁: a wish has a dot until its window has been looked at, which then has it ticked', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140');
  for (const [hub, tab, button, window] of [
    [LIMITED, '点将台', 'wishBtn', 'pjSetsWishUi'],
    [LIMITED, '天工玉石', 'wishBtn', 'tgysActWishUi'],
    [GIFTS, '神器宝阁', 'changeBtn', 'gdAmlSeUi'],
  ] as const) {
    await client.openTab(hub, tab);
    expect(count(hub, `${button}_redDot`), tab).toBe(1);
    await client.tap(hub, button);
    expect(isOpen(window)).toBe(true);
    expect(count(hub, `${button}_redDot`), tab).toBe(0);
  }
  await client.tap('gdAmlSeUi', 'choices_item4_box');
  await client.tap('gdAmlSeUi', 'okBtn');
  expect(client.texts(GIFTS, 'models')).toEqual(['盘古斧']);
  await client.tap(GIFTS, 'changeBtn');
  // The choice tapped above as item4 is reported as index 3.
  expect(ticked('gdAmlSeUi', 'choices_box')).toEqual([3]);
  expect(client.texts('gdAmlSeUi', 'titleLabel')).toEqual(['选择心愿神器']);
  backTo(GIFTS);
  // Keep the page's texts to prove that a refused draw changes nothing. This player has been given
  // no gold, so confirming the payment cannot succeed.
  const before = client.texts(GIFTS);
  await client.tap(GIFTS, 'ten_btn');
  await client.tap('recruitTipsUi', 'confirmBtn');
  expect(client.texts(GIFTS), 'refused for want of gold').toEqual(before);
});
