/*
 * Plays through the silk-bag pages as a player would: a test client taps buttons against a test
 * server, and the expectations read the drawn texts and icons, the heroes' data or the last
 * request sent. The first test is one long session, so each step starts from the bags, schemes and
 * worn sets that the steps before it left, and moving or dropping a step changes what later ones
 * see. The second covers the tips of a silk bag and the book that lists them, at player levels on
 * both sides of a limit.
 */
import { expect, test } from 'vitest';
import { silkBagId } from '#content/heroes/silk/silk.data';
import { Item } from '#content/items/items.data';
import { ViewMgr } from '#framework';
import { blank } from '#server/core/messages';
import { lastAsked, loseNextRequest } from '#test/support/asked';
import { heroNamed, openHero } from '#test/support/heroes';
import { areGrey, looks } from '#test/support/looks';
import { count, icons, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { HeroCtrl } from '../roster/HeroCtrl';
import { TipsCtrl } from '../tips/TipsCtrl';

const MAIN = 'heroMainUi';
const UNBEATEN = silkBagId('百战不殆');
const FOREST = silkBagId('其徐如林');
const WIND = silkBagId('其疾如风');

test('锦囊方案: who wants no further question takes its bags at once', async () => {
  const BOX = 'hsBoxUi';
  const client = new TestClient(new TestServer().enter(), '设等级 70', '激活武将 205010 1 7', '激活武将 205030 1 6');
  client.command(`获得物品 ${UNBEATEN}`, `获得物品 ${FOREST}`);
  // 关羽 puts on both bags and saves them as a scheme. The name field isn't touched, so the scheme
  // gets the proposed name, which is 1 because no scheme exists yet.
  await openHero(client, '关羽', 'silkui', 'wearBtn', 'schemeBtn', 'saveBtn', 'okBtn');
  // Both bags of the scheme are on 关羽, so `clickEquipScheme` finds two entries with another hero's
  // id and opens the warning instead of the plain confirmation.
  await openHero(client, '刘备', 'silkui', 'schemeBtn', 'applyBtn');
  // The dialog shows the hero who would lose both silk bags. That hero has seven stars, which are drawn as two red
  // ones.
  expect(looks('hsBEquipUi', 'list_head').filter((look) => look === 'sys_icon_star2')).toHaveLength(4);
  expect([...icons('hsBEquipUi', 'list'), ...client.texts('hsBEquipUi', 'list')]).toEqual([
    ...[`item/${UNBEATEN}`, 'hero/205010', `item/${FOREST}`, 'hero/205010'],
    ...['1', '1'],
  ]);
  for (const part of ['noMore', 'okBtn']) await client.tap('hsBEquipUi', part);
  // The title joins the scheme's name and its wearer in brackets. The brackets now name 刘备 because
  // he wears every bag of the scheme.
  expect(client.texts(BOX, 'list_item1')).toEqual(['1(刘备)', '刘备', '刘备', '删除', '编辑', '使用中', '刘备']);
  const bags = [`item/${UNBEATEN}`, `item/${FOREST}`];
  expect([icons(BOX, 'own'), icons(BOX, 'bags').slice(0, 2), icons(MAIN, 'itemGroup')]).toEqual([bags, bags, bags]);
  // The path ends at applyBtn with no okBtn after it. The bags are again on another hero, but the
  // earlier tap on noMore makes the scheme apply without a dialog.
  await openHero(client, '关羽', 'silkui', 'schemeBtn', 'applyBtn');
  expect(client.texts(BOX, 'list_item1')).toEqual(expect.arrayContaining(['1(关羽)', '使用中']));
  client.command(`获得物品 ${UNBEATEN}`, `获得物品 ${WIND}`);
  await openHero(client, '关羽', 'silkui', 'schemeBtn', 'editBtn', 'item3_item');
  expect(client.texts('heroChoiceSilkUi', 'list_nameLabel')).toEqual(['其疾如风', '百战不殆']);
  expect(client.texts('heroChoiceSilkUi', 'list_descLabel')).toHaveLength(2);
  // The second row is another 百战不殆, a kind that the scheme already has at position 1, so its
  // button is grey.
  expect(areGrey('heroChoiceSilkUi', 'list_btn')).toEqual([false, true]);
  await client.tap('heroChoiceSilkUi', 'list_item1_btn');
  await client.tap('hsBEditUi', 'item2_removeBtn');
  // Removing a bag leaves its position empty and doesn't move the later ones up: position 3 keeps
  // 其疾如风. That bag lies in the backpack, so only position 1 names a wearer.
  const places = [1, 2, 3, 4].map((place) => client.texts('hsBEditUi', `item${place}`)[0]);
  expect(client.texts('hsBEditUi', 'item1')).toEqual(['【百战不殆】', '关羽穿戴中', '攻击加成+6%', '移除']);
  expect([places, client.texts('hsBEditUi', 'heroName')]).toEqual([
    ['【百战不殆】', '未佩戴', '【其疾如风】', '未佩戴'],
    ['关羽穿戴中'],
  ]);
  // Opening the pages anew abandons the edit above without saving it. Scheme 1 therefore still has
  // its two bags when it is applied further down.
  await openHero(client, '关羽', 'silkui', 'schemeBtn', 'newBtn', 'fillBtn', 'saveBtn', 'okBtn');
  // A name that another scheme has is refused.
  for (const name of ['火攻', '1']) {
    await client.tap(BOX, 'list_item2_renameBtn');
    client.type('hsBNameUi', 'nameInput', name);
    await client.tap('hsBNameUi', 'okBtn');
  }
  expect([client.texts(BOX, 'list_title'), count(BOX, 'list_inUse')]).toEqual([['1(关羽)', '火攻'], 1]);
  await openHero(client, '关羽', 'silkui', 'slot2_itemGroup', 'replaceBtn', 'list_item1_btn');
  // A function rather than a value, so that each expectation reads what 关羽 wears at that moment.
  const worn = () => heroNamed('关羽').jinnang_list.map(({ base_id }) => base_id);
  expect(worn()).toEqual([UNBEATEN, WIND]);
  await openHero(client, '关羽', 'silkui', 'clearBtn', 'wearBtn');
  expect(worn()).toEqual([UNBEATEN, FOREST, WIND]);
  // If the silk bags lie in the backpack, the game doesn't warn that other heroes would lose them.
  await openHero(client, '关羽', 'silkui', 'clearBtn', 'schemeBtn', 'list_item1_applyBtn', 'okBtn');
  // The plain confirmation still has to be accepted here, even after noMore, because
  // `clickEquipScheme` looks for bags on other heroes before it looks at `IsEquipTip`.
  expect(worn()).toEqual([UNBEATEN, FOREST]);
  // The editor drops changes that the player doesn't want to save.
  const edited: string[] = [];
  // Closing an unchanged scheme asks nothing. After fillBtn the close button asks whether to save,
  // and noBtn belongs to that question, not to the editor.
  for (const parts of [['closeBtn'], ['fillBtn', 'closeBtn', 'noBtn']]) {
    await client.tap(BOX, 'list_item1_editBtn');
    for (const part of parts) {
      // Overwrites the four names of the previous step, so after the loops `edited` holds what the
      // editor showed just before noBtn: the two saved bags and the third that fillBtn added.
      edited.splice(0, 4, ...client.texts('hsBEditUi', 'nameLabel'));
      await client.tap(part === 'noBtn' ? 'aletNormalUi' : 'hsBEditUi', part);
    }
    expect(isOpen('hsBEditUi')).toBe(false);
  }
  expect(edited).toEqual(['【百战不殆】', '【其徐如林】', '【其疾如风】', '未佩戴']);
  // The buttons of the second scheme save, apply and delete that scheme.
  await client.tap(BOX, 'list_item2_editBtn');
  await client.tap('hsBEditUi', 'saveBtn');
  await client.tap(BOX, 'list_item2_applyBtn');
  await client.tap('aletNormalUi', 'okBtn');
  // Scheme 2 holds only 其疾如风, so the worn bags show that it was applied and not scheme 1.
  expect([lastAsked(12903), worn()]).toMatchObject([{ scheme_id: 2 }, [WIND]]);
  await client.tap(BOX, 'list_item2_deleteBtn');
  await client.tap('aletNormalUi', 'okBtn');
  // The brackets are gone because 关羽 now wears only 其疾如风, and nobody wears the bags of scheme 1.
  expect(client.texts(BOX, 'list_title')).toEqual(['1']);
  for (const _ of [1, 2]) {
    await client.tap(BOX, 'newBtn');
    for (const part of ['fillBtn', 'saveBtn']) await client.tap('hsBEditUi', part);
    // The request for the new scheme gets lost, so that the refusal below can be played by hand.
    // The editor has to stay open through it for the second attempt.
    loseNextRequest();
    await client.tap('hsBNameUi', 'okBtn');
    // After a refusal, the scheme can be saved again.
    await client.hear(12903, { ...blank(12903), res: 0, msg: '方案名已存在' });
    await client.tap('hsBEditUi', 'saveBtn');
    await client.tap('hsBNameUi', 'okBtn');
  }
  // There is no room for another scheme, but the existing ones can still be edited.
  expect(client.texts(BOX, 'countLabel')).toEqual(['方案数量：3/3']);
  expect([await client.ways(BOX, 'newBtn'), await client.ways(BOX, 'list_item1_editBtn')]).toEqual([[], ['hsBEditUi']]);
  // Pays for exactly the two purchases below, 50 and then 100. The second question shows the
  // higher price because an accepted purchase asks for the schemes again, and that reply carries
  // the next cost.
  client.command(`获得物品 ${Item.gold} 150`);
  const prices: string[] = [];
  for (const _ of [1, 2]) {
    await client.tap(BOX, 'buyBtn');
    prices.push(...client.texts('heroBuyGirdUi', 'question'));
    await client.tap('heroBuyGirdUi', 'okBtn');
  }
  expect(prices).toEqual(['50扩充1个锦囊方案位？', '100扩充1个锦囊方案位？']);
  client.command('清空背包');
  // With an empty backpack there is no bag to choose for the slot, and the view offers a link to
  // the market instead.
  await openHero(client, '刘备', 'silkui', 'slot1_itemGroup', 'linkBtn');
  expect(client.texts('marketUi')).toContain('深根固本');
  client.command(`获得物品 ${silkBagId('攻其无备')}`);
  await openHero(client, '刘备', 'silkui', 'slot1_itemGroup');
  const inBag = looks('heroChoiceSilkUi');
  for (const tab of ['tab2', 'tab1']) await client.tap('heroChoiceSilkUi', tab);
  expect(looks('heroChoiceSilkUi')).toEqual(inBag);
  // Arrives while the choice is open, so the list has to update itself. The wait gives it time to
  // do so.
  client.command(`获得物品 ${WIND}`);
  await client.wait(500);
  expect(client.texts('heroChoiceSilkUi', 'list_nameLabel')).toEqual(['其疾如风', '攻其无备']);
  // A hero with too few stars for silk bags has no red dot.
  expect(['刘备', '赵云'].map((name) => HeroCtrl.gInst().silk.hasRed(heroNamed(name)))).toEqual([true, false]);
  await client.tap('heroChoiceSilkUi', 'list_item1_btn');
  expect(heroNamed('刘备').jinnang_list.map(({ base_id }) => base_id)).toEqual([WIND]);
  await openHero(client, '刘备', 'silkui', 'slot2_itemGroup', 'tab2');
  await client.tap('heroChoiceSilkUi', 'list_item1_btn');
  // Only the request is checked: it names the hero and slot that lose the bag, and the slot of 刘备
  // that receives it.
  expect(lastAsked(20032)).toMatchObject({ src_hero_id: heroNamed('关羽').id, src_pos: 1, tar_pos: 2 });
});

test('锦囊, 锦囊图鉴: a silk bag tells whom it favours, and until when nobody can wear it', async () => {
  const BOOK = 'heroSilkBookSystemUi';
  const client = new TestClient(new TestServer().enter());
  // 百战不殆 carries the level note at 55 and loses it at 56, while 其徐如林 favours no hero and says so.
  for (const [level, silkBag, notes] of [
    [55, UNBEATEN, ['levelNote']],
    [56, UNBEATEN, []],
    [56, FOREST, ['noHero']],
  ] as const) {
    client.command(`设等级 ${level}`);
    ViewMgr.gInst().closeAllView();
    TipsCtrl.gInst().showSilkTips({ base_id: silkBag });
    await client.wait(500);
    expect(shown('silkTips', 'levelNote', 'noHero')).toEqual(notes);
    expect(client.texts('silkTips', 'heroList_nameLabel')).toEqual(silkBag === UNBEATEN ? ['关羽', '张辽'] : []);
  }
  TipsCtrl.gInst().showSilkTips({ base_id: UNBEATEN });
  await client.wait(500);
  expect(client.texts('silkTips', 'descLabel')[0]).toBe('攻击加成+6%。\n攻击+220；生命+1760。\n全部武将可穿戴。');
  expect(icons('silkTips', 'uiGroup')).toEqual([`item/${UNBEATEN}`, 'hero/205010', 'hero/105070']);
  // Each row gives a player level and the first name expected on every tab. Level 90 is
  // `COMB_SILK_TAB_LEV`, so a fourth tab appears there that 89 lacks.
  for (const [level, ...firsts] of [
    [89, '厉兵秣马', '其疾如风', '百战不殆'],
    [90, '厉兵秣马', '其疾如风', '百战不殆', '天下无双'],
  ] as const) {
    client.command(`设等级 ${level}`);
    await client.show(BOOK);
    const pages: string[][] = [];
    for (const index of client.texts(BOOK, 'tabs').keys()) {
      await client.tap(BOOK, `tab${index + 1}`);
      pages.push(client.texts(BOOK, 'list'));
    }
    expect(pages.map(([first]) => first)).toEqual(firsts);
    // No silk bag may be listed twice, neither within a tab nor on two of them.
    expect(new Set(pages.flat()).size).toBe(pages.flat().length);
  }
  // The loop ends at level 90 on the last tab, so the first item is 天下无双.
  await client.tap(BOOK, 'list_item1');
  expect(client.texts('silkTips')).toContain('天下无双');
});
