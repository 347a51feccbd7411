import { Item } from '#content/items/items.data';
import { BOARD_VIEWS, RankType } from '#ranks/RankConst';
import { expect, type Player, test } from '#test/support/journey';
import { openSideButton, readStory, selectTab } from '#test/support/routes';

const scenes = (player: Player) => player.script<typeof import('./ranks.page')>('ranks');

async function close(player: Player, viewId: Parameters<Player['hides']>[0]): Promise<void> {
  await player.tap(viewId, 'closeBtn');
  await player.hides(viewId);
}

/** Worships the player on every panel of the open tab that allows it. */
async function worshipAll(player: Player, area: string): Promise<void> {
  await player.wait(500);
  for (const number of [1, 2, 3, 4, 5]) {
    const button = `${area}_woshipBtn${number}`;
    if ((await player.count('rankUi', button)) === 0) continue;
    await player.tap('rankUi', button);
    await player.hides('rankUi', button);
  }
}

test('worship pays and puts the dots out until midnight, and a player who grows climbs', async ({ player }) => {
  await test.step('the boards are asked for from level 5', async () => {
    await player.enter({ commands: ['设等级 3'] });
    expect(await player.timesSent(15001)).toBe(0);
    await player.command('设等级 4', '设等级 5');
    await player.shows('cityMainUi', 'act3_red');
    await selectTab(player, 'fight');
    expect(await player.timesSent(15001)).toBe(13);
    await player.tap('hangupUi', 'rankBtn');
    await player.sees('rankCampaginUi', '未上榜', '征战进度：尚未通关', '第120关');
    await close(player, 'rankCampaginUi');
  });

  await test.step('worship pays once for each', async () => {
    await openSideButton(player, 'rank');
    await player.sees('rankUi', '第120关', '战力：');
    await player.doubleTap('rankUi', 'woshipBtn1');
    await player.sees('stage', '2000');
    await player.hides('rankUi', 'woshipBtn1');
    await player.sees('rankUi', '已膜拜');
    expect(await player.timesSent(15006)).toBe(1);
    await player.loseReply(() => player.tap('rankUi', 'woshipBtn5'));
    await player.hides('rankUi', 'woshipBtn5');
    await worshipAll(player, 'thisServerRankGroup');
    await player.hides('rankUi', 'tab1_redPoint');
    await player.shows('rankUi', 'tab2_redPoint');
    await player.picture('rankUi-worshipped');
  });

  await test.step('a player who grows climbs', async () => {
    const ownRank = async () => {
      await player.tap('rankUi', 'rankGroup5');
      await player.shows('rankFcUi', 'own_rankLab');
      const [rank] = await player.texts('rankFcUi', 'own_rankLab');
      await close(player, 'rankFcUi');
      return Number(rank);
    };
    await player.tap('rankUi', 'rankGroup1');
    await close(player, 'rankCampaginUi');
    const before = await ownRank();
    await player.command('激活武将 205010', '一键武将 2', '一键上阵');
    expect(await ownRank()).toBeLessThan(before - 50);
  });

  await test.step('the dots go out until midnight', async () => {
    await player.tap('rankUi', 'tab2');
    await player.sees('rankUi', '武将数量 : ', ' S1');
    await worshipAll(player, 'crossServerRankGroup');
    await close(player, 'rankUi');
    await player.hides('cityMainUi', 'act3_red');
    await player.command('触发排行榜0点处理');
    await player.shows('cityMainUi', 'act3_red');
  });
});

test('the guide leads to the first worship and out again', async ({ player }) => {
  await player.enter({ account: 'veteran', config: { guide: 1 } });
  await scenes(player).startGuide(100090);
  await readStory(player);
  await openSideButton(player, 'rank');
  await player.sees('guideUi', '每天膜拜还能获得奖励');
  await player.tap('rankUi', 'woshipBtn1');
  await player.hides('rankUi', 'woshipBtn1');
  await player.shows('guideUi');
  await close(player, 'rankUi');
  await player.hides('guideUi');
});

test('each board words its values, replaces its rows, and leads to a card', async ({ player }) => {
  await test.step('a name leads to the card', async () => {
    await player.enter({ account: 'veteran' });
    // The board was empty when the client last asked. By now it has rows, so it must open.
    await scenes(player).emptyBoard(RankType.campagin);
    await scenes(player).showRankView(RankType.campagin);
    await player.sees('rankCampaginUi', '征战进度：第103关');
    for (const [tapped, named] of [
      ['first_modelGroup', 'first_nameLab'],
      ['list_item1_headGroup', 'list_item1_nameLab'],
    ] as const) {
      await player.tap('rankCampaginUi', tapped);
      await player.sees('roleInfoUi', ...(await player.texts('rankCampaginUi', named)));
      await close(player, 'roleInfoUi');
    }
    await close(player, 'rankCampaginUi');
  });

  await test.step('each board has its own words, and no row twice', async () => {
    for (const [type, ...texts] of [
      [RankType.runningMan, '过关斩将排行榜', '已通关:120', '103层'],
      [RankType.endlessTrial, '已通关:120', '103层'],
      [RankType.guild, '团长：', '团长:', '等级：9', '成员：18/30', '成员:18/30', '总战力：120'],
      [RankType.arena, '积分：120'],
      [RankType.taxes, '征收次数：120'],
      [RankType.warlords, '积分：120', '战力：9', '积分：103'],
      [RankType.quick, '速战排行榜', '速战次数：120'],
      [RankType.travel, '游历排行榜', '游历次数：120'],
      [RankType.expedition, '单骑救主排行榜', '通关积分：120'],
      [RankType.maoxian, '皇陵排行榜', '探索度：9', '120层'],
    ] as const) {
      const viewId = BOARD_VIEWS[type]!;
      await scenes(player).openById(type);
      await player.wait(500);
      await scenes(player).answerAs(type);
      await scenes(player).answerAs(type);
      await player.sees(viewId, ...texts);
      expect((await player.texts(viewId, 'list_rankLab')).slice(0, 2)).toEqual(['4', '5']);
      await close(player, viewId);
    }
  });

  await test.step('the tower and its roads have a board each', async () => {
    // The type `runningMan` must open the board of the tower, even if the player has visited one of its roads last.
    player.discardPage();
    await scenes(player).visitRoad(2);
    await scenes(player).showRankView(RankType.runningMan);
    await player.wait(500);
    await player.sees('rankRunningManUi', '过关斩将排行榜');
    await close(player, 'rankRunningManUi');
    await scenes(player).openById(RankType.runningMan);
    await player.sees('rankRunningManUi', '蜀汉之路排行榜');
    await scenes(player).answerAs(RankType.runningMan);
    await player.sees('rankRunningManUi', '蜀汉之路排行榜');
    await close(player, 'rankRunningManUi');
  });

  await test.step('the reward bands are read', async () => {
    await scenes(player).showBands(7);
    await player.sees('rankRwUi', '排名', '4-10', '保持排名可获得');
    expect(await player.texts('rankRwUi', 'myRewards')).toEqual(['400', '400', '400']);
    await scenes(player).showBands(0, '军团排名');
    await player.sees('rankRwUi', '军团排名', '未上榜', '暂无奖励');
    await close(player, 'rankRwUi');
  });

  await test.step('the podium and the cards can be tapped', async () => {
    player.tolerate(/A label shows "S1.<b>/);
    await scenes(player).showPlayerPieces();
    await player.sees('stage', '虚位以待', 'S1.<b>');
    await player.picture('playerPieces');
    await player.tap('stage', 'podium_item1_actionBtn');
    await player.tap('stage', 'cards_heroSlot3');
    await player.sees('stage', '拜过了', '第3位');
    await scenes(player).removePlayerPieces();
  });
});

test('the cross-server boards show what counts, unless its owner hides it', async ({ player }) => {
  const openHeroBoard = async () => {
    await openSideButton(player, 'rank');
    await player.tap('rankUi', 'tab2');
    await player.tap('rankUi', 'crossRankGroup1');
    await player.sees('rankCrossHeroViewUi', '觉醒1阶武将数量 : 1', '战力：');
  };
  await player.enter({ account: 'veteran' });
  await openHeroBoard();
  await player.tap('rankCrossHeroViewUi', 'ruleBtn');
  await player.sees('eTDescUi', '榜单人数：50人');
  await player.tap('eTDescUi', 'cp2');
  await player.tap('rankCrossHeroViewUi', 'hideBox');
  await player.sees('stage', '隐藏成功');

  await player.logInAgain();
  await openHeroBoard();
  await player.scrollTo('rankCrossHeroViewUi', 'content', { text: '已隐藏' }, { x: 0, y: 360 });
  await player.picture('rankCrossHeroViewUi-hidden');
  // The box was ticked before, so a tap clears it.
  await player.tap('rankCrossHeroViewUi', 'hideBox');
  await close(player, 'rankCrossHeroViewUi');
  await player.tap('rankUi', 'crossRankGroup1');
  await player.wait(500);
  expect(await scenes(player).hiddenRows(RankType.kfHeroTop)).toBe(0);
  await close(player, 'rankCrossHeroViewUi');

  await player.command(`获得神器 ${Item.xuanyuanSword} 1 7 1`);
  await player.tap('rankUi', 'crossRankGroup2');
  await player.sees('rankCrossGodAnimalViewUi', '七星 : 1   三星 : ', '五星 : ');
  await player.tap('rankCrossGodAnimalViewUi', 'ruleBtn');
  await player.sees('eTDescUi', '拥有至少1件神器');
  await player.tap('eTDescUi', 'cp2');
  await close(player, 'rankCrossGodAnimalViewUi');
  await player.picture('rankUi-cross');
});
