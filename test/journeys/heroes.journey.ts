import { starUpCard } from '#content/heroes/heroItems';
import { Item } from '#content/items/items.data';
import { expect, test } from '#test/support/journey';
import type { Player } from '#test/support/Player';
import { openBuilding, readStory, selectTab, takeReward } from '#test/support/routes';

const MAIN = 'heroMainUi';
const RESULT = 'heroAttributeResultUi';
const RICH = ['获得非绑铜钱 90000000', `获得物品 ${Item.heroExp} 90000000`];

async function openHero(player: Player, card = 'itemGroup_item1'): Promise<void> {
  await selectTab(player, 'hero');
  await player.tap('heroSystemUi', card);
  await player.shows(MAIN);
}

/** Waits for a result view to finish, and closes it. `caps` are the hero's highest levels before and after. */
async function watchResult(
  player: Player,
  view: typeof RESULT | 'heroWakeRtUi',
  name: string,
  caps: [before: string, after: string],
  ...texts: string[]
) {
  await player.sees(view, ...texts);
  expect(await player.texts(view, 'rows_item2')).toEqual(['等级上限：', ...caps]);
  await player.tap(view, 'panel');
  await player.wait(3400);
  await player.picture(name);
  await player.tap(view, 'panel');
  await player.hides(view);
}

async function chooseMaterial(player: Player, slot: number): Promise<void> {
  await player.tap(MAIN, `slot${slot}`);
  await player.tap('heroChoiceUi', 'autoBtn');
  await player.tap('heroChoiceUi', 'okBtn');
}

test('a hero is levelled to its cap, staged up and reset, and stays so', async ({ player }) => {
  await test.step('five levels are paid at once', async () => {
    await player.enter();
    await selectTab(player, 'hero');
    await player.shows('heroSystemUi', 'item1_redImg');
    await player.shows('heroSystemUi', 'tabList_item1_redPoint');
    await player.tap('heroSystemUi', 'itemGroup_item1');
    await player.sees(MAIN, '赵云', '1/30', '升5级');
    expect(await player.texts(MAIN, 'costGroup')).toEqual(['300', '200']);
    await player.tap(MAIN, 'btnGroup');
    await player.sees(MAIN, '6/30', '攻击：+');
    await player.shows('changePowerUi');
    await player.wait(300);
    await player.picture('heroMainUi-levelUp');
  });

  await test.step('without money the hero stays as it is', async () => {
    await player.command('一键全清元宝、铜钱');
    await player.hides(MAIN, 'group_redImg');
    await player.hides('heroSystemUi', 'item1_redImg');
    await player.tap(MAIN, 'btnGroup');
    await player.sees('backpackNormalItemTips', '铜钱');
    await player.tapAt({ x: 8, y: 8 });
    expect(await player.timesSent(20004)).toBe(1);
  });

  await test.step('a held button goes up to the cap', async () => {
    await player.command(...RICH, `获得物品 ${Item.growthPill} 25`);
    await player.shows(MAIN, 'group_redImg');
    await player.hold(MAIN, 'btnGroup', 2000);
    await player.sees(MAIN, '30/30');
    expect(await player.timesSent(20004)).toBe(6);
  });

  await test.step('the hero is staged up', async () => {
    await player.tap(MAIN, 'stageUpBtn');
    await player.sees('heroPromotionUi', '25/20', '/1万', '【偃旗】闪避几率+6%');
    expect(await player.texts('heroPromotionUi', 'line2')).toEqual(['攻击：', '809', '917']);
    await player.doubleTap('heroPromotionUi', 'okBtn');
    expect(await player.timesSent(20005)).toBe(1);
    await watchResult(player, RESULT, RESULT, ['30', '45'], '突破成功', '【偃旗】');
    expect(await player.texts(MAIN, 'attr1')).toEqual(['917']);
    await player.tap(MAIN, 'attrBtn');
    await player.sees('heroAttrbuteShowUi', '闪避几率', '6%', '军团技能等级-输出');
    expect(await player.texts('heroAttrbuteShowUi', 'baseList_item3')).toEqual([
      '生命',
      ...(await player.texts(MAIN, 'attr2')),
    ]);
  });

  await test.step('the reset comes after a new login', async () => {
    await player.logInAgain();
    await openHero(player);
    await player.sees(MAIN, '30/45', '已激活2条天赋', '下条激活：【强体】');
    await player.tap(MAIN, 'skill2_slot');
    await player.sees('skillTips', '【七进七出】');
    await player.tapAt({ x: 8, y: 8 });
    await player.tap(MAIN, 'talentGroup');
    await player.sees('talentTips', '【偃旗】闪避几率+6%');
    await player.tapAt({ x: 8, y: 8 });
    await player.tap(MAIN, 'resetBtn');
    await player.sees('hResetUi', '赵云', '2.8万', '1.2万', '20');
    expect(await player.texts('hResetUi', 'resetHead')).toEqual(['1']);
    await player.tap('hResetUi', 'okBtn');
    await player.hides('hResetUi');
    await player.sees('backpackGetAwardTipsUi', '进阶丹', '2.8万', '1.2万');
    await player.sees(MAIN, '1/30');
  });
});

test('a hero gains a star from chosen material, and wakes', async ({ player }) => {
  await test.step('too little material is refused', async () => {
    await player.enter({
      commands: ['设等级 120', ...RICH, `获得物品 ${Item.growthPill} 20000`, `获得物品 ${starUpCard(5)} 2`],
    });
    await openHero(player);
    await player.command('激活武将 205050', '激活武将 204010 2');
    await player.tap(MAIN, 'starupui');
    await player.sees(MAIN, '1/1', '2/2', '0/3', '前往铜雀台', '145', '【七进】');
    await player.shows(MAIN, 'nextStars_star1');
    await player.hides(MAIN, 'nextStars_star2');
    // No red dot yet: the third material slot needs three heroes, but only the two hero cards are left for it. The new
    // copy of the hero is needed in another slot.
    await player.hides(MAIN, 'bench_redImg');
    await player.command('激活武将 204020 2', '激活武将 204030 2', '激活武将 205010 2');
    await player.shows(MAIN, 'bench_redImg');
    await player.shows(MAIN, 'slot3_redImg');
    await player.picture('heroMainUi-starUp');
    await player.tap(MAIN, { text: '升 星' });
    await player.sees('stage', '材料武将不足');
  });

  await test.step('the chosen material gives a star', async () => {
    await player.tap(MAIN, 'slot3');
    for (const card of [1, 2, 3, 4]) await player.tap('heroChoiceUi', `list_item${card}`);
    await player.sees('stage', '选择数量已满', '已选择：3/3');
    await player.picture('heroChoiceUi-chosen');
    await player.tap('heroChoiceUi', 'okBtn');
    const promised = await player.texts(MAIN, 'pageGroup_attr1');
    await player.tap(MAIN, { text: '升 星' });
    await player.sees(RESULT, '升星成功');
    expect(await player.texts(RESULT, 'rows_item3')).toEqual(['攻击：', ...promised]);
    await watchResult(player, RESULT, `${RESULT}-star`, ['100', '145'], '【七进】', '可以穿戴锦囊');
  });

  await test.step('the hero wakes', async () => {
    await player.command('一键武将 1', '激活武将 205050', `获得物品 ${starUpCard(6)} 2`);
    await player.sees(MAIN, '255/255');
    await player.tap(MAIN, 'herogodui');
    await player.sees(MAIN, '20000/10000');
    expect(await player.texts(MAIN, 'after')).toEqual(['神·赵云', '等级上限:  300', '觉醒天赋']);
    await player.tap(MAIN, 'after');
    await player.shows('heroComTfUi', { path: 'before', text: '闪避几率+6%' });
    await player.shows('heroComTfUi', { path: 'after', text: '闪避几率+9%' });
    await player.tap('heroComTfUi', 'closeBtn');
    await chooseMaterial(player, 1);
    await chooseMaterial(player, 2);
    await player.picture('heroMainUi-wake');
    await player.tap(MAIN, { text: '觉 醒' });
    await watchResult(player, 'heroWakeRtUi', 'heroWakeRtUi', ['255', '300'], '觉醒成功', '神·赵云');
  });

  await test.step('it is awake after a new login', async () => {
    await player.logInAgain();
    await openHero(player);
    await player.sees(MAIN, '神·赵云', '255/300');
    await player.tap(MAIN, 'starupui');
    await player.sees(MAIN, '升 阶');
  });

  await test.step('a refused reset leaves its question open', async () => {
    // After a refusal the question stays open, and a tip tells the reason.
    await player.tap(MAIN, 'resetBtn');
    await player.command('清空武将和阵容');
    await player.tap('hResetUi', 'okBtn');
    await player.sees('stage', '武将不存在');
    expect(await player.views()).toContain('hResetUi');
  });
});

test('quick sacrifice spares a locked hero, and the returns arrive', async ({ player }) => {
  await player.enter({ commands: ['设等级 30', '激活武将 103010', '激活武将 101010 3', '激活武将 302010 2'] });
  await openHero(player, 'itemGroup_item2');
  await player.sees(MAIN, '徐晃');
  await player.sees('heroSystemUi', '7/150');
  for (const state of ['已锁定', '未锁定', '已锁定']) {
    await player.tap(MAIN, 'lockBtn');
    await player.sees(MAIN, state);
  }

  await openBuilding(player, 'heroresolve');
  await player.tap('resolveSystemUi', 'okBtn');
  await player.sees('stage', '请先选择要献祭的武将');
  await player.tap('resolveSystemUi', 'list_item6');
  await player.sees('stage', '武将处于锁定状态中');
  await player.tap('resolveSystemUi', 'list_item7');
  await player.sees('stage', '武将处于主线关卡上阵中');
  for (const [realm, count] of [
    [3, 2],
    [0, 5],
  ]) {
    await player.tap('resolveSystemUi', `realms_item${realm}`);
    await player.tap('resolveSystemUi', 'quickBtn');
    await player.sees('resolveSystemUi', `已放入武将：${count}/8`);
  }
  await player.tap('resolveSystemUi', 'list_item1');
  await player.sees('resolveSystemUi', '已放入武将：4/8');
  expect(await player.texts('resolveSystemUi', 'returns')).toEqual(['14', '30']);
  await player.wait(2500);
  await player.picture('resolveSystemUi-chosen');
  await player.tap('resolveSystemUi', 'okBtn');
  await player.tap('heroResolveRewardUi', 'okBtn');
  await player.sees('backpackGetAwardTipsUi', '将魂', '14', '进阶丹', '30');
  await player.sees('resolveSystemUi', '可献祭武将：3', '已放入武将：0/8');

  await takeReward(player);
  await player.tap('resolveSystemUi', 'quickBtn');
  await player.sees('resolveSystemUi', '已放入武将：1/8');
  await player.tap('resolveSystemUi', 'okBtn');
  await player.loseReply(() => player.tap('heroResolveRewardUi', 'okBtn'));
  await player.sees('resolveSystemUi', '可献祭武将：2', '已放入武将：0/8');
});

test("a hero's window closes when its own link has led to his sacrifice", async ({ player }) => {
  await player.enter({ commands: ['设等级 12', '获得非绑铜钱 9000000', '激活武将 205010'] });
  await openHero(player, 'itemGroup_item2');
  await player.sees(MAIN, '关羽');
  await player.hold(MAIN, 'btnGroup', 2000);
  await player.scrollTo('backpackNormalItemTips', 'itemList', { text: '太庙' }, { x: 120, y: 0 });
  await player.tap('backpackNormalItemTips', { text: '太庙' });
  await player.tap('resolveSystemUi', 'list_item1');
  await player.tap('resolveSystemUi', 'okBtn');
  await player.tap('heroResolveRewardUi', 'okBtn');
  await takeReward(player);
  await player.tap('resolveSystemUi', 'backBtn');
  await player.shows('heroSystemUi');
  await player.hides(MAIN);
});

test('the roster, its slots, the handbook and the preview, on a tall screen', async ({ player }) => {
  await test.step('slots are bought, at their rising price', async () => {
    await player.resize(720, 1600);
    await player.enter({ account: 'veteran' });
    await selectTab(player, 'hero');
    await player.sees('heroSystemUi', '神·关羽', '/150');
    // Only heroes of the main line-up are marked as deployed.
    await player.shows('heroSystemUi', { path: 'itemGroup_item6', text: '上阵' });
    await player.shows('heroSystemUi', 'itemGroup_item6_redImg');
    await player.hides('heroSystemUi', { path: 'itemGroup_item7', text: '上阵' });
    await player.hides('heroSystemUi', 'itemGroup_item7_redImg');
    await player.picture('heroSystemUi-veteran');
    for (const [price, room] of [
      [100, 155],
      [100, 160],
      [150, 165],
    ]) {
      await player.tap('heroSystemUi', 'addBtn');
      await player.sees('heroBuyGirdUi', `${price}扩充5个武将位置数量上限？`);
      await player.tap('heroBuyGirdUi', 'okBtn');
      await player.sees('heroSystemUi', `/${room}`);
    }
  });

  await test.step('one leafs through the heroes', async () => {
    await player.tap('heroSystemUi', 'realms_item4');
    await player.tap('heroSystemUi', 'itemGroup_item1');
    await player.sees(MAIN, '吕布');
    await player.hides(MAIN, 'leftBtn');
    await player.wait(3000);
    await player.shows(MAIN, 'downArrow');
    await player.picture('heroMainUi-veteran');
    await player.tap(MAIN, 'rightBtn');
    await player.hides(MAIN, { text: '185/185' });
    await player.tap(MAIN, 'leftBtn');
    await player.sees(MAIN, '185/185');
    await player.tap(MAIN, 'strategyBtn');
    await player.sees('heroInstructionsUi', '武将特色', '飞将', '貂蝉');
    await player.tap('heroInstructionsUi', 'closeBtn');
    await player.tap(MAIN, 'closeBtn');
  });

  await test.step('the handbook grows', async () => {
    await player.tap('heroSystemUi', { text: '图鉴' });
    await player.sees('heroSystemUi', '已收集 13/40');
    await player.command('激活武将 104010 1 6');
    await player.sees('heroSystemUi', '已收集 14/40');
    await player.loseReply(() => player.command('激活武将 104020 1 6'));
    await player.sees('heroSystemUi', '已收集 15/40');
    await player.picture('heroSystemUi-handbook');
    await player.tap('heroSystemUi', 'cards_item5');
    await player.sees('heroHandBookMainUi', '夏侯渊', '80/80');
    await player.tap('heroHandBookMainUi', 'rightBtn');
    await player.sees('heroHandBookMainUi', '司马懿', '100/100', '8332');
    await player.tap('heroHandBookMainUi', 'closeBtn');
  });

  const script = player.script<typeof import('./heroes.page')>('heroes');
  await test.step('a tab that is not there does no harm', async () => {
    await script.openAbsentTab();
    await player.sees('heroSystemUi', '武将数量');
  });

  await test.step('new heroes are shown one by one', async () => {
    await script.preview([205010, 304010]);
    await player.sees('heroPreviewUi', '关羽', '美髯公');
    await player.wait(3000);
    await player.picture('heroPreviewUi');
    await player.tap('heroPreviewUi', 'okBtn');
    await player.sees('heroPreviewUi', '小乔');
    await player.tap('heroPreviewUi', 'okBtn');
    await player.hides('heroPreviewUi');
  });
});

test('the window follows its hero: a lost tab, a result cut short, and a place in the dragon vein', async ({
  player,
}) => {
  await player.enter({ commands: ['激活武将 203010', ...RICH, `获得物品 ${Item.growthPill} 20`] });
  await openHero(player);
  await player.tap(MAIN, 'starupui');
  await player.tap(MAIN, 'rightBtn');
  await player.sees(MAIN, '1/30');
  await player.hides(MAIN, 'starupui');

  await player.hold(MAIN, 'btnGroup', 1500);
  await player.picture('heroMainUi-gains');
  await player.tap(MAIN, 'stageUpBtn');
  await player.tap('heroPromotionUi', 'okBtn');
  await player.shows(RESULT);
  await player.wait(900);
  await player.tapAt({ x: 8, y: 8 });
  await player.hides(RESULT);

  await player.shows(MAIN, 'btnGroup');
  await player.script<typeof import('./heroes.page')>('heroes').lendToShownHero();
  await player.hides(MAIN, 'btnGroup');
  await player.shows(MAIN, 'capImg');
});

test('the tutorial leads to the level-up button, or at the cap to the stage-up button', async ({ player }) => {
  await player.enter({ commands: ['设等级 4', ...RICH] });
  for (const button of ['btnGroup', 'stageUpBtn']) {
    await player.script<typeof import('./hub.page')>('hub').startGuide(100130);
    await readStory(player);
    await openHero(player);
    await player.sees('guideUi', '常来升级');
    expect(await player.canTap(MAIN, 'closeBtn')).toBe(false);
    await player.tap(MAIN, button);
    await player.hides('guideUi');
    if (button === 'btnGroup') await player.hold(MAIN, button, 2000);
  }
  await player.shows('heroPromotionUi');
});
