import { equipmentId, treasureId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { expect, test } from '#test/support/journey';
import { give, openBuilding, selectTab, takeReward } from '#test/support/routes';

const SMITHY = 'combSystemUi';
const POPUP = 'backpackGetAwardTipsUi';
const CHOICE = 'combSilkChoiceUi';

test('equipment is composed singly and automatically', async ({ player }) => {
  await player.enter({ commands: ['清空背包', '一键全清元宝、铜钱', '设等级 74', give(equipmentId(1, 0), 22)] });
  await openBuilding(player, 'combEquip');
  await player.sees(SMITHY, '22/3', '2100');
  await player.shows(SMITHY, 'tabList_item1_redPoint');
  expect(await player.count(SMITHY, 'tabList_redPoint')).toBe(1);
  await player.hides(SMITHY, { text: '宝器合成' });
  await player.tap(SMITHY, 'hechengBtn');
  await player.sees('stage', '铜钱不足');
  await player.tap(SMITHY, 'autoBtn');
  await player.sees('stage', '暂时无法合成任何装备或铜钱不足');

  await player.command(give(Item.coin, 50_000));
  for (let taps = 0; taps < 6; taps++) await player.tap(SMITHY, 'countBar_btn2');
  expect(await player.texts(SMITHY, 'money')).toEqual(['300']);
  await player.tap(SMITHY, 'hechengBtn');
  await player.tap(SMITHY, 'hechengBtn');
  await player.sees('stage', '操作过快');
  await player.wait(330);
  await player.picture(`${SMITHY}-effect`);
  expect((await player.views()).includes(POPUP)).toBe(false);
  await takeReward(player, '乡勇刀');
  await player.sees(SMITHY, '19/3');
  expect(await player.texts(SMITHY, 'money')).toEqual(['300']);

  await player.tap(SMITHY, 'products_item2');
  await player.sees(SMITHY, '精铁剑', '1/3');
  await player.tap(SMITHY, 'hechengBtn');
  await player.sees('stage', '材料不足');
  await player.tap(SMITHY, 'autoBtn');
  await player.sees('combEquipAutoUi', '3000以及材料合成以下装备', '精铁剑');
  await player.tap('combEquipAutoUi', 'hechengBtn');
  await takeReward(player, '精铁剑');
  await player.tap(SMITHY, 'products_item3');
  await player.sees(SMITHY, '2/3');

  await player.command(give(equipmentId(1, 0), 3));
  await player.tap(SMITHY, 'products_item1');
  await player.tap(SMITHY, 'hechengBtn');
  await selectTab(player, 'hero');
  await takeReward(player, '乡勇刀');
});

test('divine equipment, a treasure and a golden silk bag are composed', async ({ player }) => {
  await test.step('divine equipment is composed', async () => {
    const gear = [give(equipmentId(1, 12), 5), give(Item.divineEssence, 45), give(treasureId(2, 1, 1), 3)];
    const silk = [give(9050010, 2), give(9050020, 2), give(9030010), give(Item.strategy, 1000)];
    await player.enter({ commands: ['清空背包', '设等级 150', give(Item.coin, 5_000_000), ...gear, ...silk] });
    await openBuilding(player, 'combEquip');
    await player.tap(SMITHY, 'contentGroup_tabList_item5');
    await player.sees(SMITHY, '5/1', '45/20');
    await player.picture(`${SMITHY}-divine`);
    await player.tap(SMITHY, 'hechengBtn');
    await takeReward(player, '应龙神剑');
    await player.sees(SMITHY, '4/1', '25/20');
  });

  await test.step('a treasure is composed', async () => {
    await player.tap(SMITHY, { text: '宝器合成' });
    await player.tap(SMITHY, 'contentGroup_tabList_item2');
    await player.sees(SMITHY, '3/3');
    await player.shows(SMITHY, 'products_item1_redImg');
    await player.picture(`${SMITHY}-treasures`);
    await player.tap(SMITHY, 'hechengBtn');
    await takeReward(player, '蜀·中郎银印');
    await player.sees(SMITHY, '0/3');
  });

  await test.step('too few silk bags are refused', async () => {
    await player.tap(SMITHY, { text: '锦囊合成' });
    await player.tap(SMITHY, 'forge_left');
    for (const number of [1, 2]) await player.tap(CHOICE, `item${number}`);
    await player.tap(CHOICE, 'btn');
    await player.tap(SMITHY, 'hechengBtn');
    await player.sees('stage', '锦囊不足');
    await player.picture(`${SMITHY}-silk`);
  });

  await test.step('a golden silk bag is composed', async () => {
    // A choice that was not confirmed must be forgotten.
    await player.tap(SMITHY, 'forge_right');
    await player.tap(CHOICE, 'item1');
    await player.tap(CHOICE, 'closeBtn');
    await player.tap(SMITHY, 'forge_middle');
    await player.sees(CHOICE, '（已选择：2/3）');
    expect(await player.count(CHOICE, 'cp1')).toBe(4);
    for (const number of [3, 4]) await player.tap(CHOICE, `item${number}`);
    await player.sees('stage', '已达最大选择数量');
    await player.picture(CHOICE);
    await player.tap(CHOICE, 'btn');
    await player.tap(SMITHY, 'targets_item2');
    await player.tap(SMITHY, 'hechengBtn');
    await takeReward(player, '江山永固');
    expect(await player.count(SMITHY, 'imgAdd')).toBe(3);
    await player.tap(SMITHY, 'hechengBtn');
    await player.sees('stage', '锦囊不足');
  });

  await test.step('a recipe without a price is free', async () => {
    expect(await player.texts(SMITHY, 'money')).toEqual(['1000']);
    await player.script<typeof import('./compose.page')>('compose').makeFree(9060030);
    await player.tap(SMITHY, 'targets_item3');
    expect(await player.texts(SMITHY, 'money')).toEqual(['0']);
    await player.tap(SMITHY, 'tjBtn');
    await player.tap('heroSilkBookSystemUi', 'closeBtn');
  });

  await test.step('what is answered after a change of tab shows at once', async () => {
    await player.command(give(equipmentId(1, 0), 3));
    await player.tap(SMITHY, { text: '装备合成' });
    await player.script<typeof import('./compose.page')>('compose').composeAndTurn();
    await takeReward(player, '乡勇刀');
    await player.sees(SMITHY, '选择要合成的锦囊');
  });
});
