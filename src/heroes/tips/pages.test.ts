/*
 * Tests the popups that describe a piece, with a test client and server. The first test checks
 * which lines are lit for what a piece has reached. The second checks which buttons appear for the
 * place from which the tips were opened, where those buttons lead, and how open tips react when
 * the hero's gear changes. Within a test the steps share one client and its state, so their order
 * matters.
 */
import { expect, test } from 'vitest';
import { equipmentId, treasureId, weaponId } from '#content/heroes/equipment/gearIds';
import { jadeId } from '#content/heroes/jade/jade.data';
import type { ViewId } from '#framework';
import { IEquipAttrType } from '#framework/ComCt';
import { EWayType } from '#items/tips/TipsConst';
import { heroNamed, openHero } from '#test/support/heroes';
import { litLines } from '#test/support/looks';
import { shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import { withExattr } from '../equipment/pieces';
import { HeroCtrl } from '../roster/HeroCtrl';
import { TipsCtrl } from './TipsCtrl';

test('装备, 神兵, 宝器, 玉石, 战马: the tips of a piece light what it has reached', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 140', '设四国层数 100');
  const tips = TipsCtrl.gInst();
  const wayType = EWayType.normal;
  // Three pieces that differ only in their slot. Worn together, they should light two lines of the
  // suit: life and attack.
  const suit = [1, 2, 3].map((slot) => ({ base_id: equipmentId(slot, 4) }));
  // A case opens a popup, names its view and the label that holds the lines, and gives the start
  // of each line that should be lit.
  const cases: [open: () => void, view: ViewId, lines: string, lit: string[]][] = [
    [
      () =>
        tips.showShenBingTips({
          item: withExattr({ base_id: weaponId(205010) }, IEquipAttrType.weaponStren, 25),
          wayType,
        }),
      'shenBingTips',
      'talentList_textLabel',
      ['神兵+5', '神兵+15', '神兵+25'],
    ],
    [
      () => tips.sYsTips(withExattr({ base_id: jadeId(1, 4) }, IEquipAttrType.ysLev, 3)),
      'ysTips',
      'levelList_txt',
      ['【3星'],
    ],
    [
      () => tips.opHrsTips(withExattr({ base_id: 31000505 }, IEquipAttrType.hrsStar, 1)),
      'hrsTips',
      'skillList_txt',
      ['【1星技能'],
    ],
    [
      () => tips.showEquipTips({ item: suit[0]!, worn: suit as never, wayType }),
      'equipTips',
      'suitList_textLabel',
      ['生命加成', '攻击加成'],
    ],
    [
      () => tips.showSealTips({ item: { base_id: treasureId(2, 1, 4) }, wayType }),
      'sealTips',
      'mgList_textLabel',
      ['攻击+2700', '物防+1800', '法防+1800', '生命+18000'],
    ],
  ];
  for (const [open, view, lines, lit] of cases) {
    open();
    await client.wait(500);
    // Lines are cut at the first ： or 】, so 神兵+25：伤害加成+10% is compared as 神兵+25. A line with
    // neither sign, such as 攻击+2700, is compared whole. The view's name is passed along to tell
    // which case failed.
    expect(
      litLines(view, lines).map((line) => line.split(/[：】]/)[0]),
      view,
    ).toEqual(lit);
  }
  // The loop closes nothing, so the checks from here on read the popups as it filled them.
  expect(client.texts('shenBingTips', 'descLabel').join()).toContain('（已解锁）');
  expect(litLines('shenBingTips', 'talentList_textLabel').at(-1)).toBe('神兵+25：伤害加成+10%，暴伤加成+15%');
  expect(client.texts('sealTips', 'descLabel')).toEqual(['号令三军的印信，只有蜀国武将可以穿戴。']);
  // The horse has one star, yet its third is in the list: skills not reached yet are shown too,
  // only unlit.
  expect(client.texts('hrsTips', 'skillList_txt').at(-1)).toContain('【3星技能');
  expect((['equipTips', 'shenBingTips'] as const).map((view) => client.texts(view, 'attrList'))).toEqual([
    ['攻击：94'],
    ['攻击：1300', '生命：9100'],
  ]);
  expect(client.texts('ysTips').slice(0, 4)).toEqual(['生命琢玉', '类型：生命玉石', '战力：624', '玉石属性']);
  const horse = client.texts('hrsTips');
  // Compares the texts at index 1 to 7 and the very last one. What lies between is left out.
  expect([...horse.slice(1, 8), horse.at(-1)]).toEqual([
    '攻击型',
    '浑身无一根杂毛，夜行如披月光。',
    '战马属性',
    '攻击：414',
    '生命：2898',
    '闪避几率：0.55%',
    '抗暴几率：1.1%',
    '全军最多同时骑乘1匹。',
  ]);
});

test('装备, 神兵, 宝器, 锦囊, 战马: the tips of a piece offer what can be done with it there', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const tips = TipsCtrl.gInst();
  const { eqm_list: worn, weapon_list, seal_list, jinnang_list, horse_list } = heroNamed('关羽');
  const { normal, backpack, hero_equip, heroShareEq, hrsRd } = EWayType;
  type Offer = [wayType: EWayType, buttons: string];
  // A case gives the view, a function that opens it for a way type, the buttons expected in the
  // bag, and then those for other places. The names of the buttons are separated by spaces.
  const cases: [view: ViewId, open: (wayType: EWayType) => void, inBag: Offer, ...elsewhere: Offer[]][] = [
    [
      'equipTips',
      (wayType) => tips.showEquipTips({ item: worn[0]!, worn, wayType }),
      [backpack, 'sellBtn heroesBtn'],
      [hero_equip, 'putDownBtn changeBtn'],
      [heroShareEq, 'changeBtn'],
    ],
    [
      'shenBingTips',
      (wayType) => tips.showShenBingTips({ item: weapon_list[0]!, wayType }),
      [backpack, 'resolveBtn'],
      [hero_equip, 'putDownBtn changeBtn strengBtn'],
    ],
    [
      'sealTips',
      (wayType) => tips.showSealTips({ item: seal_list[0]!, worn: seal_list, wayType }),
      [backpack, ''],
      [hero_equip, 'putDownBtn changeBtn raise3'],
    ],
    [
      'silkTips',
      (wayType) => tips.showSilkTips({ ...jinnang_list[0]!, wayType }),
      [backpack, 'sellBtn'],
      [hero_equip, 'replaceBtn'],
    ],
    [
      'hrsTips',
      (wayType) => tips.opHrsTips(horse_list[0]!, wayType),
      [backpack, 'resolveBtn'],
      [hrsRd, 'takeOffBtn replaceBtn trainBtn'],
    ],
  ];
  // From the bag, the heroes button of an equipment piece should lead to the hero screen.
  cases[0]?.[1](backpack);
  await client.wait(500);
  await client.tap('equipTips', 'heroesBtn');
  expect(isOpen('heroSystemUi')).toBe(true);
  HeroCtrl.gInst().weapon.openShenBingStrengthenUi(weapon_list[0]!);
  await client.wait(500);
  expect(client.texts('shenBingStrengthenUi', 'talentLabel')).toEqual(['神兵+15：攻击加成+3%']);
  // If the hero puts on another piece in the same slot, the open tips switch to that piece.
  for (const place of [0, 2]) cases[place]?.[1](hero_equip);
  // The popups of the equipment piece and the treasure are both open at this point, so one call
  // tests how both react.
  HeroCtrl.gInst().equipment.puOnEquipByHero(heroNamed('关羽').id);
  await client.wait(500);
  expect(client.texts('equipTips')).toContain('应龙神剑');
  // TipsCtrl.followGear() closes tips whose slot has become empty. The treasure's slot is still
  // filled, so its popup has to stay.
  expect(isOpen('sealTips')).toBe(true);
  // Gathers the button names of all cases. Each view is checked against the whole set, so a button
  // that belongs to another place or view is noticed if it appears.
  const buttons = cases.flatMap(([, , ...ways]) => ways.flatMap(([, names]) => names.split(' ')));
  for (const [view, open, ...ways] of cases) {
    // Adds the `normal` way to those of each view, as the cases don't list it.
    for (const [wayType, names] of [[normal, ''] as const, ...ways]) {
      open(wayType);
      await client.wait(500);
      // The Set removes names that several cases share, such as changeBtn. Both sides are sorted
      // because the order of the buttons doesn't matter.
      expect(shown(view, ...new Set(buttons.filter(Boolean))).sort(), `${view} ${wayType}`).toEqual(
        names.split(' ').filter(Boolean).sort(),
      );
    }
  }
  // For a piece in the bag, the tips lead to where it can be sold or broken up.
  const ways: ViewId[] = [];
  // Follows only the first button named for the bag: sellBtn out of "sellBtn heroesBtn". The
  // treasure tips are left out.
  for (const [view, open, [wayType, names]] of cases.filter(([view]) => view !== 'sealTips')) {
    open(wayType);
    await client.wait(500);
    ways.push(...(await client.ways(view, names.split(' ')[0]!)));
  }
  // The results stand in the order of the cases: equipment, divine weapon, silk bag, horse.
  expect(ways).toEqual(['backpackSellGoodsUi', 'shenBingResolveUi', 'backpackSellGoodsUi', 'gAResUi']);
  // All pieces that the hero wears count towards the suit.
  await openHero(client, '关羽', 'equipui', 'Equipitem0_slot');
  // Five lines are lit here, against two for the three pieces in the first test.
  expect(litLines('equipTips', 'suitList_textLabel')).toEqual([
    ...['生命加成：14%', '攻击加成：14%', '暴击几率：7%'],
    ...['伤害减免+8%', '伤害加成+8%'],
  ]);
  // For a worn piece, the button only takes off that piece, and its slot can be filled again.
  for (const [tab, place, takeOff, wear, list, pos] of [
    ['equipui', 'Equipitem1_slot', 'putDownBtn', 'equipList_item1_btn', 'eqm_list', 2],
    ['equipui', 'sealItem1', 'putDownBtn', 'equipList_item1_btn', 'seal_list', 2],
    ['equipui', 'sbGroup_slot', 'putDownBtn', 'equipList_item1_btn', 'weapon_list', 1],
    ['ysui', 'item2_itemGp', 'takeOffBtn', 'list_item1_btn', 'ysList', 2],
    ['hrsui', 'slot1_item', 'takeOffBtn', 'list_item1_btn', 'horse_list', 1],
  ] as const) {
    // A function, because the hero has to be looked up anew after each change.
    const places = () => heroNamed('关羽')[list].map((piece) => piece.pos);
    const all = places();
    const seen: number[][] = [];
    // The order matters: the piece has to come off before the list can fill the empty slot again.
    // Each round starts from the hero's screen.
    for (const button of [takeOff, wear]) {
      await openHero(client, '关羽', tab, place, button);
      seen.push(places());
    }
    // With pieces at 1, 2 and 3 and `pos` 2, the first result has to be [1, 3] and the second [1,
    // 2, 3]. A button that took off more than its own piece would fail the first comparison.
    expect(seen, place).toEqual([all.filter((each) => each !== pos), all]);
  }
  // The tips of a piece close when it is taken off.
  for (const place of [0, 2]) cases[place]?.[1](hero_equip);
  HeroCtrl.gInst().equipment.puDownEquipByHero(heroNamed('关羽').id);
  await client.wait(500);
  // The filter keeps the views that are still open, so a failure names the popup that didn't
  // close.
  expect((['equipTips', 'sealTips'] as const).filter((view) => isOpen(view))).toEqual([]);
});
