import { Item } from '#content/items/items.data';
import { Notice } from '#items/bag/BackpackConst';
import { FIRST_RECORD_ID } from '#server/fight/records';
import { expect, test } from '#test/support/journey';
import type { Player } from '#test/support/Player';
import { enterGame, selectTab } from '#test/support/routes';

const FIGHT_MS = 240_000;

const fightPage = (player: Player) => player.script<typeof import('./fight.page')>('fight');
const tapOutside = (player: Player) => player.tapAt({ x: 360, y: 24 });

async function watch(player: Player, name: string, pictures: number, every: number): Promise<void> {
  for (let count = 1; count <= pictures; count++) {
    await player.wait(every);
    await player.picture(`${name}-${count}`);
  }
}

/**
 * Watches the total damage for a second, while it counts up after a blow. Returns the smallest distance on the screen
 * between the caption and the number.
 */
async function leastTotalGap(player: Player): Promise<number> {
  const gaps: number[] = [];
  for (let frame = 0; frame < 40; frame++) {
    const caption = await player.box('stage', 'totalCaption');
    const total = await player.box('stage', 'totalLabel');
    if (caption && total) gaps.push(total.x - caption.x - caption.width);
    await player.wait(25);
  }
  return Math.min(...gaps);
}

test('a fight plays to its victory, shows its statistics, and plays again', async ({ player }) => {
  await test.step('the fight begins', async () => {
    await player.enter();
    await selectTab(player, 'fight');
    await player.command('关战 1 2');
    await player.sees('stage', '蜀国演武队', '魏国演武队', '关羽', '夏侯惇', '第 1/15 回合');
    await watch(player, 'fight', 2, 1500);
  });

  await test.step('it cannot be sped up, but skipped', async () => {
    await player.tap('stage', 'speedBtn');
    await player.sees('stage', '达到vip1后可开启2倍速率');
    await fightPage(player).lookRecord(1);
    await player.sees('stage', '战斗中无法查看录像');
    await player.tap('stage', 'rightSignBtn');
    await player.tap('embattleMatrixUi', 'closeBtn');
    await player.hides('embattleMatrixUi');
    await player.shows('stage', 'skillName', FIGHT_MS);
    await watch(player, 'fight-rage', 3, 350);
    await player.shows('stage', 'totalLabel', FIGHT_MS);
    expect(await leastTotalGap(player)).toBeGreaterThan(0);
    await player.tap('stage', 'passBtn');
    await tapOutside(player);
  });

  await test.step('the victory shows its statistics', async () => {
    await player.command('关战 5 2 3');
    await player.shows('exchangSuccessUi', '', FIGHT_MS);
    await player.sees('exchangSuccessUi', '您成功击溃了对方！', '世界分享');
    expect(await fightPage(player).state()).toMatchObject({ isShown: false, heroes: 0 });
    // The result keeps its statistics even if the player watches another record meanwhile, from the chat, for instance.
    await fightPage(player).lookRecord(2);
    await player.sees('stage', '名将演武');
    await player.tap('stage', 'passBtn');
    await player.tap('exchangSuccessUi', 'countBtn');
    await player.sees('fightCountUi', '蜀国演武队', '黄巾散兵', '张飞');
    expect(await player.count('fightCountUi', 'deadImage')).toBe(3);
    await player.shows('fightCountUi', { path: 'rightList', text: '黄巾弓手' });
    expect((await player.texts('fightCountUi', 'leftList_hurtLabel'))[0]).toMatch(/^\d+$/);
    await player.tap('fightCountUi', { text: '特性效果' });
    await tapOutside(player);
    await player.hides('fightCountUi');
  });

  await test.step('it plays again', async () => {
    await player.tap('exchangSuccessUi', 'replayBtn');
    await player.hides('exchangSuccessUi');
    await player.sees('stage', '黄巾散兵');
    await player.tap('stage', 'passBtn');
    await player.sees('exchangSuccessUi', '您成功击溃了对方！');
    await tapOutside(player);
  });

  await test.step('records are looked up', async () => {
    await fightPage(player).lookRecord(2);
    await player.sees('stage', '名将演武', '关羽');
    await watch(player, 'fight-showcase', 1, 3000);
    await player.tap('stage', 'passBtn');
    await fightPage(player).lookRecord(FIRST_RECORD_ID);
    await player.sees('stage', '魏国演武队');
    await player.tap('stage', 'passBtn');
    await fightPage(player).askStatistics(FIRST_RECORD_ID);
    await player.sees('fightCountUi', '魏国演武队', '夏侯惇');
    await player.picture('fightCountUi-full');
    await player.tap('fightCountUi', 'closeBtn');
    await fightPage(player).askStatistics(99);
    await player.sees('stage', '录像');
  });
});

test('the campaign has its victory and defeat, and its rules for skipping and speed', async ({ player }) => {
  const page = fightPage(player);
  await test.step('a victory shows its rewards and statistics', async () => {
    await player.enter({ commands: [`获得物品 ${Item.coinBag} 3 ${Notice.fight}`, '获得经验 30'] });
    await selectTab(player, 'fight');
    await page.receive('hangup');
    await player.sees('stage', '神·诸葛亮');
    await watch(player, 'fight-rare', 3, 2000);
    await player.sees('stage', '第 3/30 回合');
    await player.hides('stage', 'passBtn', 0);
    await player.shows('fightSuccessUi');
    await player.wait(1200);
    await player.sees('fightSuccessUi', '1级', '30/', '获得奖励');
    await player.picture('fightSuccessUi');
    await player.tap('fightSuccessUi', 'countBtn');
    await player.tap('fightCountUi', { text: '神器效果' });
    expect(await player.texts('fightCountUi', 'leftList')).toEqual(['60', '青釭剑', '5', '加怒4点']);
    await player.picture('fightCountUi-artifacts');
    await player.tap('fightCountUi', { text: '特性效果' });
    await player.sees('fightCountUi', '麻痹1次', '眩晕2次', '沉默3次');
    await player.picture('fightCountUi-effects');
    await player.tap('fightCountUi', 'closeBtn');
    await tapOutside(player);
    await player.hides('fightSuccessUi');
    expect((await page.state()).holdsRecord).toBe(false);
  });

  await test.step('a defeat closes by itself', async () => {
    await player.command('设等级 29');
    await page.receive('hangup', { result: 0 });
    await player.shows('stage', 'passLock');
    await player.picture('fight-locked');
    await player.tap('stage', 'passBtn');
    await player.sees('stage', '达到30级或者首充后才能跳过哦');
    await player.command('设等级 30', '设VIP等级 1');
    await player.tap('stage', 'speedBtn');
    await player.sees('stage', '设置成功，将会在下次战斗起效');
    expect((await page.state()).speed).toBe(1.2);
    await player.tap('stage', 'passBtn');
    expect((await page.state()).speed).toBe(2.4);
    await player.sees('fightFailUi', '10秒后关闭');
    await player.wait(8500);
    await player.sees('fightFailUi', '1秒后关闭');
    await player.hides('fightFailUi');
  });

  await test.step('a lost guild fight shows its damage', async () => {
    // In the guild dungeon, even a lost fight ends with the view for victories: it shows the damage and the rewards.
    await page.holdRewards([Item.gold, Item.coin, Item.heroExp, Item.coinBag, Item.coinChest, Item.growthPill]);
    await page.receive('guild', { result: 0 });
    await player.hides('stage', 'passLock', 0);
    await player.tap('stage', 'passBtn');
    await player.shows('fightSuccessUi', 'hurtBmLab');
    await player.wait(2500);
    await player.sees('fightSuccessUi', '元宝', '进阶丹');
    await player.picture('fightSuccessUi-damage');
    await tapOutside(player);
    await player.hides('fightSuccessUi');
  });

  await test.step('a defeat offers a replay and training', async () => {
    await page.receive('fairyland_wei', { result: 0 });
    await player.tap('stage', 'passBtn');
    await player.tap('fightFailUi', 'replayBtn');
    await player.tap('stage', 'passBtn');
    for (const [button, view] of [
      ['recruitBtn', 'recruitUi'],
      ['equipBtn', 'combSystemUi'],
      ['strongBtn', 'embattleUi'],
      ['trainBtn', 'heroSystemUi'],
    ] as const) {
      await player.tap('fightFailUi', button);
      await player.wait(500);
      expect(await player.views()).toContain(view);
      expect((await player.views()).includes('fightFailUi')).toBe(false);
      if (button === 'trainBtn') break;
      await selectTab(player, 'fight');
      await page.receive('fairyland_wei', { result: 0 });
      await player.tap('stage', 'passBtn');
    }
  });
});

test('the results of the other modes', async ({ player }) => {
  const page = fightPage(player);
  await player.resize(720, 1600);
  await player.enter({ commands: ['设等级 30'] });
  await selectTab(player, 'fight');
  for (const [type, view, text] of [
    ['fairyland_shu', 'fightSuccessUi', '旗开得胜'],
    ['actBs', 'fightSuccessUi', '当前难度'],
    ['gldWr', 'fightSuccessUi', '获得奖励'],
    ['guildBoss', 'exchangSuccessUi', '造成伤害：128400\n获得积分：96'],
  ] as const) {
    await page.holdRewards([Item.gold, Item.coin]);
    await page.receive(type);
    if (type === 'gldWr') await watch(player, 'fight-tall', 1, 2600);
    await player.tap('stage', 'passBtn');
    if (type === 'guildBoss') await page.tellBossScore();
    await player.wait(1200, 100);
    await player.sees(view, text);
    await player.picture(`${view}-${type}`);
    await tapOutside(player);
    await player.hides(view);
  }
  await player.shows('hangupUi');
});

test('a fight outlasts a reconnect, and ends with a logout', async ({ player, server }) => {
  const page = fightPage(player);
  await player.enter();
  await selectTab(player, 'fight');
  await player.command('关战 2 5');
  await player.wait(2000);
  server.dropConnections();
  await player.shows('fightFailUi', '', FIGHT_MS);
  await player.sees('fightFailUi', '世界分享', '点击空白处关闭');
  await tapOutside(player);

  await player.command('关战 3 4');
  await player.wait(5000);
  await page.logOut();
  await enterGame(player);
  expect(await page.state()).toEqual({ isShown: false, heroes: 0, holdsRecord: false, speed: 1.2 });
  expect((await player.views()).includes('fightFailUi')).toBe(false);
  await selectTab(player, 'fight');
  await player.command('关战 5 1');
  await player.shows('exchangSuccessUi', '', FIGHT_MS);
});

test('a player who has left a replay is not called back when it ends', async ({ player }) => {
  await player.enter({ account: 'veteran' });
  for (const type of ['dungeon', 'kflolVd', 'dzrfVd'] as const) {
    await selectTab(player, 'fight');
    await fightPage(player).receive(type);
    await selectTab(player, 'hero');
    await player.wait(30_000, 100);
    expect((await fightPage(player).state()).heroes).toBe(0);
    expect(await player.views()).toContain('heroSystemUi');
  }
});
