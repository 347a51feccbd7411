import { expect, test } from '#test/support/journey';
import type { Player } from '#test/support/Player';
import { openSideButton, selectTab } from '#test/support/routes';

type Screen = 'embattleUi' | 'comEmbattleUi' | 'recommondBattleUi';

const page = (player: Player) => player.script<typeof import('./formation.page')>('formation');
const recruit = (...kinds: number[]) => kinds.map((kind) => `激活武将 ${kind}`);
const pick = (player: Player, screen: Screen, name: string, nth = 0) =>
  player.tap(screen, { path: 'itemGroup_card', text: name, nth });

/** The names on positions 1 to 6, with a dash for an empty one. */
async function standing(player: Player, screen: Screen): Promise<string> {
  const names = [1, 2, 3, 4, 5, 6].map((pos) => player.texts(screen, `field_item${pos}_heroNameLab`));
  return (await Promise.all(names)).map(([name = '-']) => name).join(' ');
}

async function openMainLine(player: Player): Promise<void> {
  await selectTab(player, 'hero');
  await player.tap('heroSystemUi', 'embattleBtn');
}

const power = async (player: Player) => Number(await player.texts('embattleUi', 'powerLabel'));

test('heroes are placed, swapped and saved, and stand there after a new login', async ({ player }) => {
  const alone = await test.step('one hero stands alone', async () => {
    await player.enter({ commands: recruit(205010, 205010, 205040, 305020, 305030, 305140, 405020) });
    await openMainLine(player);
    await player.sees('embattleUi', '暂无阵法');
    expect(await standing(player, 'embattleUi')).toBe('赵云 - - - - -');
    const alone = await power(player);
    return alone;
  });

  await test.step('others join, up to six', async () => {
    await player.tap('embattleUi', 'realmTabs_item2');
    await pick(player, 'embattleUi', '关羽');
    await pick(player, 'embattleUi', '关羽', 1);
    await player.sees('stage', '不能上阵2个同样的武将');
    await pick(player, 'embattleUi', '张飞');
    await player.sees('embattleUi', '同仇敌忾');
    await player.tap('embattleUi', 'realmTabs_item3');
    for (const name of ['周瑜', '大乔', '孙坚']) await pick(player, 'embattleUi', name);
    await player.sees('embattleUi', '旗鼓相当');
    expect(await power(player)).toBeGreaterThan(4 * alone);
    expect(await player.count('embattleUi', 'itemGroup_gouGroup')).toBe(3);
    await player.tap('embattleUi', 'realmTabs_item4');
    await pick(player, 'embattleUi', '吕布');
    await player.sees('stage', '最多只能上阵6个武将');
  });

  await test.step('the matrix is active', async () => {
    await player.tap('embattleUi', 'zhenFaBtn');
    await player.sees('embattleMatrixUi', '一统天下');
    expect(await player.texts('embattleMatrixUi', 'mark')).toEqual(['已激活']);
    await player.shows('embattleMatrixUi', 'halos_item3_mark');
    await player.tap('embattleMatrixUi', 'closeBtn');
  });

  const saved = await test.step('they change places and are saved', async () => {
    await player.drag('embattleUi', 'field_item2', 'field_item6');
    await player.drag('embattleUi', 'field_item4', { by: { x: 0, y: 560 } });
    await player.drag('embattleUi', 'field_item5', 'field_item4');
    await player.drag('embattleUi', 'field_item1', { by: { x: 0, y: -150 } });
    expect(await standing(player, 'embattleUi')).toBe('赵云 孙坚 张飞 大乔 - 关羽');
    const saved = await power(player);
    await player.doubleTap('embattleUi', 'saveBtn');
    await player.sees('stage', '保存成功');
    expect(await player.timesSent(14010)).toBe(1);
    return saved;
  });

  await test.step('they stand there after a new login', async () => {
    await player.logInAgain();
    await openMainLine(player);
    await player.sees('embattleUi', '同仇敌忾');
    expect(await standing(player, 'embattleUi')).toBe('赵云 孙坚 张飞 大乔 - 关羽');
    expect(await power(player)).toBe(saved);
    await player.tap('embattleUi', 'autoBtn');
    expect(await standing(player, 'embattleUi')).toBe('孙坚 张飞 赵云 关羽 吕布 大乔');
    await player.wait(3000);
    await player.picture('embattleUi-full');
    await player.tap('embattleUi', 'closeBtn');
    await player.hides('embattleUi');
    expect(await player.texts('mainUpUi', 'fightLabel')).toEqual([String(saved)]);
  });
});

test('a camp offers one realm, the maze shows health, and a card copies a hero', async ({ player }) => {
  await test.step('a camp offers one realm', async () => {
    await player.enter({ commands: recruit(305020) });
    await page(player).openFormation('singCamp_wu');
    await player.shows('embattleUi', 'chanllageBtn');
    expect(await player.texts('embattleUi', 'itemGroup_nameLabel')).toEqual(['周瑜']);
    expect(await standing(player, 'embattleUi')).toBe('- - - - - -');
    expect(await player.canTap('embattleUi', 'realmTabs_item2')).toBe(false);
  });

  await test.step('a reconnect leaves the line-up alone', async () => {
    // A reconnect loads everything again, but must keep the line-up that is being arranged.
    await pick(player, 'embattleUi', '周瑜');
    const timesAsked = await player.timesSent(20000);
    await player.reconnect();
    await player.wait(3000, 50);
    expect(await player.timesSent(20000)).toBe(timesAsked + 1);
    expect(await standing(player, 'embattleUi')).toBe('周瑜 - - - - -');
    await player.tap('embattleUi', 'closeBtn');
  });

  await test.step('the maze shows health', async () => {
    await page(player).openFormation('maze');
    await player.shows('embattleUi', 'itemGroup_progress');
    await player.shows('embattleUi', 'itemGroup_gouGroup');
    await player.tap('embattleUi', { path: 'itemGroup_slot', text: '赵云' });
    await player.hides('embattleUi', 'itemGroup_gouGroup');
    await player.tap('embattleUi', 'chanllageBtn');
    await player.sees('stage', '至少上阵一个武将');
  });

  await test.step('a card copies a hero', async () => {
    // Opens another mode's formation over this one, as a link can.
    await page(player).openFormation('xsDw');
    await player.shows('embattleUi', 'clearBtn');
    await player.tap('embattleUi', 'realmTabs_item2');
    await player.tap('embattleUi', 'itemGroup_item1');
    await player.tap('dgnSel', { path: 'heroList', text: '赵云' });
    await player.tap('dgnSel', 'okBtn');
    await player.sees('stage', '设置成功');
    await player.hides('embattleUi', { path: 'itemGroup', text: '周瑜' });
    await player.tap('embattleUi', 'realmTabs_item0');
    await pick(player, 'embattleUi', '赵云');
    expect(await standing(player, 'embattleUi')).toBe('赵云 赵云 - - - -');
    await player.wait(500);
    await player.picture('embattleUi-cards');
  });

  await test.step('a refused deletion is forgotten', async () => {
    // The player deletes the hero card, but the save is refused. The next save must keep the card.
    await player.tap('embattleUi', 'clearBtn');
    await player.tap('embattleUi', 'itemGroup_delBtn');
    await player.sees('stage', '至少上阵一个武将');
    await pick(player, 'embattleUi', '赵云');
    await pick(player, 'embattleUi', '周瑜');
    await player.tap('embattleUi', 'chanllageBtn');
    await player.sees('stage', '保存成功');
    expect(await player.timesSent(14329)).toBe(0);
    await player.tap('embattleUi', 'itemGroup_delBtn');
    await player.hides('embattleUi', 'itemGroup_delBtn');
    expect(await standing(player, 'embattleUi')).toBe('- 周瑜 - - - -');
  });
});

test('several teams are edited together, and a kind stands in only one', async ({ player }) => {
  await player.enter({ commands: recruit(205010, 205010, 305020) });
  await page(player).openTeams('league');
  // A mode for which no team has been saved starts with the main line-up.
  await player.sees('comEmbattleUi', '赵云');
  expect(await standing(player, 'comEmbattleUi')).toBe('赵云 - - - - -');
  await pick(player, 'comEmbattleUi', '关羽');
  await player.drag('comEmbattleUi', 'field_item2', 'field_item5');
  await player.tap('comEmbattleUi', 'team2');
  await pick(player, 'comEmbattleUi', '关羽', 1);
  await player.sees('stage', '不能上阵2个同样的武将');
  await pick(player, 'comEmbattleUi', '赵云');
  await pick(player, 'comEmbattleUi', '周瑜');
  await player.tap('comEmbattleUi', 'saveBtn');
  await player.sees('stage', '保存成功');
  await player.picture('comEmbattleUi-second');
  await player.tap('comEmbattleUi', 'closeBtn');

  await page(player).openTeams('league');
  await player.sees('comEmbattleUi', '周瑜');
  expect(await standing(player, 'comEmbattleUi')).toBe('- - - - 关羽 -');
  expect(await player.count('comEmbattleUi', 'itemGroup_gouGroup')).toBe(2);
  await player.drag('comEmbattleUi', 'field_item5', { by: { x: 0, y: 560 } });
  expect(await player.count('comEmbattleUi', 'itemGroup_gouGroup')).toBe(1);
  await player.tap('comEmbattleUi', 'clearBtn');
  expect(await player.count('comEmbattleUi', 'itemGroup_gouGroup')).toBe(0);

  await page(player).openTeams('arenaAttack');
  await player.shows('comEmbattleUi', 'team3');
  await page(player).deliverNoTeams();
  await player.tap('comEmbattleUi', 'clearBtn');
  await pick(player, 'comEmbattleUi', '周瑜');
  await player.tap('comEmbattleUi', 'saveBtn');
  await player.sees('stage', '请编辑您的第2支队伍');
  expect(await standing(player, 'comEmbattleUi')).toBe('- - - - - -');

  await page(player).openTeams('siege', false, 2);
  await player.shows('comEmbattleUi', 'team2');
  await player.hides('comEmbattleUi', 'team3');
});

test('the recommended line-ups keep their tab from one realm to the next', async ({ player }) => {
  await player.enter({ commands: ['设等级 4'] });
  await openSideButton(player, 'recommondBattle');
  await player.sees('recommondBattleUi', '输出控制阵', '司马懿', '一统天下');
  await player.tap('recommondBattleUi', { text: '魏国混搭阵' });
  await player.tap('recommondBattleUi', 'typeGroup_item3');
  await player.sees('recommondBattleUi', '吴国混搭阵', '孙策', '三分天下');
  await player.tap('recommondBattleUi', 'modelGroup_item1');
  await player.sees('heroHandBookMainUi', '孙策');
});

test('on a tall screen the boss is challenged as the formation is saved, but not by an empty one', async ({
  player,
}) => {
  await player.resize(720, 1600);
  await player.enter({ commands: ['激活全部武将'] });
  await selectTab(player, 'fight');
  await player.tap('hangupUi', 'challengeBtn');
  await player.drag('embattleUi', 'field_item1', { by: { x: 0, y: 600 } });
  await player.tap('embattleUi', 'group_downGroup_chanllageBtn');
  await player.sees('stage', '至少上阵一个武将');
  await player.tap('embattleUi', 'autoBtn');
  await player.wait(3000);
  await player.picture('embattleUi-tall');
  await player.tap('embattleUi', 'chanllageBtn');
  await player.hides('embattleUi');
  await player.wait(8000, 100);
  expect(await player.timesSent(14102)).toBe(1);
});
