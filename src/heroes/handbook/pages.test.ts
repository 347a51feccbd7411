/*
 * Drives the handbook, the strategy notes, the previews of new heroes and the hero tips through a
 * test client, and compares what the views show with expected texts and pictures. The first test
 * goes from the list of cards to a hero's notes, then leafs through the cards with the arrows. The
 * second presents two new heroes, opens cards directly through `HeroCtrl` and ends with the tips.
 * The steps of a test depend on their order, because the open views and the player's level carry
 * over from one step to the next.
 */
import { expect, test } from 'vitest';
import { memberNamed } from '#content/heroes/cast/cast.data';
import { ViewMgr } from '#framework';
import { getFighting2 } from '#framework/global/fighting';
import { numbers } from '#framework/util/numbers';
import { getIHeroTipsDt } from '#office/details/tipsRecord';
import { GnrlCtrl } from '#office/GnrlCtrl';
import { openHero } from '#test/support/heroes';
import { areGrey, looks } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import type { List } from '#ui';
import { gHAttrSum } from '../growth/attributes';
import { HeroCtrl } from '../roster/HeroCtrl';
import { heroBases } from '../roster/tables';

/** The power that a card shows for a hero at this star, stage and level. */
function powerOf(name: string, star: number, stage: number, lev: number, wakeLev?: number): string {
  // The sum is made in the same way as in `HHBMainUi.show`, so a card must match it exactly. It
  // becomes a string because labels are read as text.
  const { id, career } = memberNamed(name);
  return String(getFighting2(gHAttrSum(star, stage, lev, career, id, wakeLev)));
}

test('图鉴, 武将攻略: they show whom the player has had in colour', async () => {
  const client = new TestClient(new TestServer().enter(), '激活武将 205040 1 6');
  HeroCtrl.gInst().opHSysUi(1);
  await client.wait(500);
  await client.tap('heroSystemUi', 'realms_item2');
  expect(shown('heroSystemUi', ...numbers(0, 4).map((realm) => `realms_item${realm}_selectImg`))).toHaveLength(1);
  const greys = areGrey('heroSystemUi', 'cards_iconImg');
  const names = client.texts('heroSystemUi', 'cards_nameLabel');
  // `greys` and `names` run in parallel, so the index of a name also finds its colour.
  expect(names.filter((_, index) => !greys[index])).toEqual(['赵云']);
  // The label counts activated entries among all the entries of the realm, so it can be higher
  // than the number of coloured cards read above.
  expect(client.texts('heroSystemUi', 'countLabel')).toEqual(['已收集 2/32']);
  await openHero(client, '赵云', 'strategyBtn');
  const heroes = client.texts('heroInstructionsUi', 'heroes');
  const missing = areGrey('heroInstructionsUi', 'heroes_slot');
  expect(heroes.filter((_, index) => !missing[index])).toEqual(['张飞']);
  // `strategyRows` supplies the first title itself. The other two are the parts before the first
  // semicolon in the hero's `bat_1` and `bat_2`.
  expect(client.texts('heroInstructionsUi', 'rows_title')).toEqual(['武将特色', '故交良伴', '同阵营搭配']);
  expect(client.texts('heroInstructionsUi', 'rows_desc')).toHaveLength(3);
  // A hero who can wake has another card, after the one with ten stars.
  client.command('设等级 110');
  // `handbookEntries` adds woken cards by the player's level at the time of listing, so the page
  // is opened again after the level has changed.
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHSysUi(1);
  await client.wait(500);
  const CARD = 'heroHandBookMainUi';
  const seen: string[][] = [];
  const cards = find({ scope: 'heroSystemUi', path: 'cards' }) as List<unknown>;
  // Item names count from 1 but scroll positions from 0, hence `place - 1`. The first and the last
  // card are the two ends of the list, where one arrow has no neighbour to lead to.
  for (const place of [1, cards.items.length]) {
    cards.scrollToIndex(place - 1);
    await client.tap('heroSystemUi', `cards_item${place}`);
    seen.push([
      ...shown(CARD, 'leftBtn', 'rightBtn'),
      ...client.texts(CARD, 'nameLabel'),
      ...client.texts(CARD, 'powerLabel'),
    ]);
    ViewMgr.gInst().closeView(CARD);
  }
  // Entries are sorted by wake level and then by star, so a three-star hero opens the list and a
  // woken one ends it. The last card has ten stars but stage 6, since the stage is capped.
  expect(seen).toEqual([
    ['rightBtn', '徐晃', powerOf('徐晃', 3, 3, 60)],
    ['leftBtn', '神·典韦', powerOf('典韦', 10, 6, 300, 1)],
  ]);
  cards.scrollToIndex(0);
  await client.tap('heroSystemUi', 'cards_item1');
  const leafed: string[] = [];
  // Starting from the first card, two steps right and one left lead to the second, the third and
  // again the second card.
  for (const way of ['rightBtn', 'rightBtn', 'leftBtn']) {
    await client.tap(CARD, way);
    leafed.push(...client.texts(CARD, 'nameLabel'));
  }
  expect(leafed).toEqual(['于禁', '许褚', '于禁']);
});

test('图鉴: of the new heroes the finest shine, and only they have a weapon of their own', async () => {
  const CARD = 'heroHandBookMainUi';
  const client = new TestClient(new TestServer().enter());
  const { previews, handbook } = HeroCtrl.gInst();
  // The previews run in the given order: first the hero of five stars, then the one of four, who
  // must appear without the radiance.
  previews.sPrevLs([205010, 204010]);
  await client.wait(1000);
  expect([count('heroPreviewUi', 'radiance'), ...pictures('heroPreviewUi', 'rarity')]).toEqual([1, 'js_pic_a2']);
  await client.tap('heroPreviewUi', 'okBtn');
  expect(shown('heroPreviewUi', 'radiance')).toEqual([]);
  expect(looks('heroPreviewUi', 'reveal')).toEqual([
    'figure',
    'js_pic_a1',
    ...Array(4).fill('sys_icon_star1'),
    '汉中砥柱 · 前排反击 lightHeading',
    'sys_icon_zhenying2',
    '魏延 banner',
    '镇守汉中十余载，敢献子午谷奇谋 lightLarge',
  ]);
  const card = async (base_id: number, star: number, hideAttr: boolean) => {
    handbook.opHeroHBMUi({ base_id, star, stage: star, lev: 60 }, { hideAttr });
    await client.wait(500);
    return [...shown(CARD, 'weaponGroup', 'powerGroup'), ...client.texts(CARD, 'levLabel')];
  };
  // The second card is opened while the first is still visible, so the same view is refilled. With
  // `hideAttr` the power disappears and the level turns into question marks.
  const cards = [await card(204010, 4, false), await card(205010, 5, true)];
  expect(looks(CARD, 'weapon')).toEqual(['sys_icon_djbg6']);
  await client.tap(CARD, 'strategyBtn');
  expect(client.texts('heroInstructionsUi', 'role')).toEqual(['输出 · 斩将爆发']);
  ViewMgr.gInst().closeView('heroInstructionsUi');
  // Showing the first hero again proves that the secret level and the weapon don't linger from the
  // card before.
  cards.push(await card(204010, 4, false));
  expect(cards).toEqual([
    ['powerGroup', '60/60'],
    ['weaponGroup', '?????'],
    ['powerGroup', '60/60'],
  ]);
  // Both heroes get star 5 here, so the difference in weapons comes from the hero and not from the
  // star.
  for (const [base_id, weapon] of [
    [204010, []],
    [205010, ['专属神兵：青龙偃月刀']],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    GnrlCtrl.gInst().openHeroTips(getIHeroTipsDt({ base_id, star: 5 }));
    await client.wait(500);
    expect(client.texts('heroTips', 'gearGroup')).toEqual(weapon);
    expect(client.texts('heroTips', 'heroItem')).toEqual(['Lv.100', heroBases.row(base_id)?.name]);
    expect(looks('heroTips', 'shenBingItem')).toEqual(weapon.map(() => 'sys_icon_djbg6'));
  }
});
