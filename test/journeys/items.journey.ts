import { Item } from '#content/items/items.data';
import { expect, test } from '#test/support/journey';
import type { Player } from '#test/support/Player';

const POPUP = 'backpackGetAwardTipsUi';
const TIPS = 'backpackNormalItemTips';
const FRAGMENT_TIPS = 'backpackDebrisTipsUi';

const sceneOf = (player: Player) => player.script<typeof import('./items.page')>('items');

async function dismiss(player: Player, view: Parameters<Player['hides']>[0]): Promise<void> {
  await player.tapAt({ x: 4, y: 4 });
  await player.hides(view);
}

test('a box opens into the reward popup, and fragments make a hero', async ({ player }) => {
  await player.enter({ commands: ['清空背包', `获得物品 ${Item.giftHamper} 1`, `获得物品 ${Item.weiFragment} 49`] });
  const scene = sceneOf(player);
  await scene.tapInBag(Item.giftHamper);
  await player.sees(TIPS, '主公贺礼');
  await player.tap(TIPS, 'useBtn');
  await player.sees(POPUP, '元宝', '名将令');
  await player.wait(600);
  await player.picture(POPUP);

  // Tapping a reward shows its description. The popup must stay open.
  await player.tap(POPUP, 'item5_itemGroup');
  expect(await player.texts(TIPS, 'btnGroup')).toEqual(['确定']);
  expect(await player.texts(TIPS, 'numLabel')).toEqual(['1']);
  await player.tap(TIPS, 'okBtn');
  await player.shows(POPUP);
  await dismiss(player, POPUP);

  await scene.tapInBag(Item.weiFragment);
  await player.tap(FRAGMENT_TIPS, 'hechengBtn');
  await player.sees('stage', '数量不足');
  await player.tap(FRAGMENT_TIPS, 'closeBtn');
  await player.command(`获得物品 ${Item.weiFragment} 2`);
  await scene.tapInBag(Item.weiFragment);
  await player.tap(FRAGMENT_TIPS, 'uiGroup_btnGroup_hechengBtn');
  await player.shows(POPUP, 'item1');
  await player.logInAgain();
  await scene.tapInBag(Item.weiFragment);
  expect(await player.texts(FRAGMENT_TIPS, 'numLabel')).toEqual(['1']);
});

test('notices float, join what the open popup shows, or wait for their feature', async ({ player }) => {
  await player.enter({
    commands: [`获得物品 ${Item.summons} 3 5`, `获得物品 ${Item.huntCharm} 4 8`, `获得物品 ${Item.heroOrder} 2 2`],
  });
  const scene = sceneOf(player);
  await player.sees('stage', '名将令x2');
  await player.wait(400);
  await player.picture('items-float');
  expect((await player.views()).includes(POPUP)).toBe(false);

  await scene.showSummon();
  await player.sees(POPUP, '招贤令', '再来一次');
  await scene.showHunt();
  await player.sees(POPUP, '寻宝符', '再寻宝15次');
  await player.hides(POPUP, { text: '招贤令' });
  await player.picture('items-hunt');
  // When further rewards join the popup, the prize of the treasure hunt must still come first.
  await scene.showRewards(18);
  await player.shows(POPUP, 'item19');
  await player.wait(600);
  expect(await player.canTap(POPUP, 'item19_itemGroup')).toBe(true);
  await player.picture('items-many');

  await scene.changePower(10_000, 10_120);
  await player.wait(1000);
  await player.hides('changePowerUi', '', 0);
  await dismiss(player, POPUP);
  await player.sees('changePowerUi', '120');
  await scene.changePower(10_120, 9000);
  await player.sees('changePowerUi', '9000');
  await scene.showRewards(1);
  await player.hides('changePowerUi', '', 1000);
  await dismiss(player, POPUP);
  await player.sees('changePowerUi', '9000');
  await player.hides('changePowerUi');
});

test('the widgets and the tips that describe', async ({ player }) => {
  const scene = sceneOf(player);
  await test.step('the widgets follow the bag', async () => {
    await player.enter({ commands: ['清空背包', '世界等级 66'] });
    await scene.showWidgets();
    await player.sees('stage', '0/10', '1.2万', '20000', '2.0万', '二阶', '45', '35/50');
    await player.command(`获得物品 ${Item.recruitOrder} 12`);
    await player.sees('stage', '12/10');
    await player.picture('items-widgets');
    await player.tap('stage', 'stranger');
    await player.sees('stage', '同省频道中无法查看');
    expect(await scene.refillGlowingSlot()).toEqual([3, 1]);
    await scene.removeWidgets();
  });

  await test.step('a get-way leads on once it is unlocked', async () => {
    await scene.showGetWays(Item.heroOrder);
    await player.sees(TIPS, '道具商城');
    await player.tap(TIPS, 'getWayBtn');
    await player.hides(TIPS, 'itemList');
    await player.tap(TIPS, 'getWayBtn');
    await player.wait(300);
    await player.picture('items-get-ways');
    await player.scrollTo(TIPS, 'getWayGroup', { text: '日常任务' }, { x: 240, y: 0 });
    await player.tap(TIPS, { text: '日常任务' });
    await player.sees('stage', '6级解锁');
    await player.command('设等级 6');
    await player.tap(TIPS, { text: '日常任务' });
    await player.hides(TIPS);
  });

  await test.step('skills and talents are described', async () => {
    await scene.showSkill(20501002);
    await player.sees('skillTips', '【');
    await dismiss(player, 'skillTips');
    await scene.showTalents(1);
    await player.sees('stage', '该武将没有配置天赋');
    await scene.showTalents(205010);
    await player.shows('talentTips', 'item5');
    await dismiss(player, 'talentTips');
  });

  await test.step('texts, the world level and a box are shown', async () => {
    await scene.showText('1. 每日<font color="#8bf070">零点</font>重置\n2. 奖励由邮件发放');
    await player.sees('stringTips', '奖励由邮件发放');
    await dismiss(player, 'stringTips');
    await scene.showWorldLevel();
    await player.sees('worldLevelTips', '66级');
    await dismiss(player, 'worldLevelTips');
    await scene.previewBox();
    await player.sees('comAwardPreUi', '20000');
  });
});
