import { expect, type Player, test } from '#test/support/journey';
import { everyStepOf, Newcomer } from '#test/support/Newcomer';
import { openBuilding, takeReward } from '#test/support/routes';

const FIGHT_MS = 120_000;

async function skipFight(player: Player): Promise<void> {
  await player.shows('stage', 'passBtn', FIGHT_MS);
  await player.tap('stage', 'passBtn');
}

type View = Exclude<Parameters<Player['hides']>[0], 'stage'>;

/** Opens a dialog from a screen's button, reads it and closes it. */
async function visit(player: Player, from: View, button: string, view: View, ...texts: string[]): Promise<void> {
  await player.tap(from, button);
  await player.sees(view, ...texts);
  await player.tap(view, 'closeBtn');
  await player.hides(view);
}

test('the arena: an opponent is inspected and beaten, and the fight is replayed from the log', async ({ player }) => {
  await player.enter({ account: 'veteran', commands: ['演武场挑战次数 9'] });
  await openBuilding(player, 'arena');
  await player.sees('arenaUi', '积分：1600', '免费挑战', '每日奖励：元宝+', '9次');
  await visit(player, 'arenaUi', 'describeBtn', 'arenaDesUi', '演武与赛季');
  await player.tap('arenaUi', 'awardBtn');
  await player.tap('arenaAwardUi', { text: '赛季奖励' });
  await player.sees('arenaAwardUi', '赛季剩余时间：', '4-5');
  await player.tap('arenaAwardUi', 'closeBtn');
  await visit(player, 'arenaUi', 'queueBtn', 'rankArenaUi', '1600');
  await player.tap('arenaUi', 'freshBtn');
  await player.sees('arenaUi', '冷却 3秒');
  await player.sees('arenaUi', '换一批');

  await player.tap('arenaUi', 'card1_roleGroup');
  await player.sees('arenaInfoUi', '防守阵容', '战力：');
  await player.doubleTap('arenaInfoUi', 'chanllageBtn');
  await skipFight(player);
  await player.sees('arenaFightSucUi', '积分:16', '名望', '返回竞技场');
  await player.wait(2000);
  await player.picture('arenaFightSucUi-revealed');
  expect(await player.timesSent(14202)).toBe(1);
  await player.tap('arenaFightSucUi', 'backBtn');
  await player.tap('arenaUi', 'chests_box1');
  await takeReward(player, '100');

  await player.tap('arenaUi', 'recordBtn');
  await player.sees('arenaRecordUi', '进攻成功');
  await player.tap('arenaRecordUi', 'item1_actionBtn');
  await skipFight(player);
  await player.sees('arenaRecordUi', '进攻成功');
  expect(await player.views()).toContain('arenaUi');
});

test('the tutorial leads into the arena, and the cross-server modes are still closed', async ({ player }) => {
  const newcomer = new Newcomer(player);
  await player.enter({ account: 'veteran', config: { guide: 1 }, commands: ['设等级 8', '跳过引导 100180'] });
  await newcomer.follow(({ isFighting }) => isFighting);
  expect([...newcomer.shown]).toEqual([everyStepOf(100180)]);
  await player.command('跳过引导', '设等级 30');
  await skipFight(player);
  await player.tap('arenaFightSucUi', 'confirmBtn');
  await player.tap('arenaUi', 'backBtn');
  await openBuilding(player, 'crossFight');
  await player.sees('crossFightUi', '玩家等级与世界等级都达到100级开启');
  await player.tap('crossFightUi', 'item2_itemGroup');
  await player.sees('stage', '暂未开启！');
  await player.picture('crossFightUi-locked');
});
