/*
 * Plays through the pages of the local arena with a test client and a test server. Each test
 * enters as a veteran, feeds replies to the client with `hear` or `hearChanged`, and then checks
 * the visible texts and marks or the requests that a tap sends. The steps within a test build on
 * each other, because the controller keeps its state between them, so moving one step changes what
 * the later ones see.
 */
import { expect, test, vi } from 'vitest';
import { FightCtrl } from '#fight/FightCtrl';
import { chestPicture } from '#kit/claim/chests';
import { int64 } from '#net/protocol';
import { lastRequest, requests } from '#test/support/asked';
import { chestsOf, DUEL } from '#test/support/ladders';
import { verdicts } from '#test/support/looks';
import { pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { scrolled } from '#test/support/tabs';
import { backTo } from '#test/support/windows';
import { EAwardStatus, EFightResultType, ERecordStatus } from '../LadderConst';

test('竞技场·擂台: it promises what the own rank earns, and marks the chest and the log that wait', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'arenaUi';
  await client.visit('arena');
  const state = player.request(14201);
  // These values fix the expected texts: rank 4 decides the reward lines, and of the three chests
  // just the second is ready to claim.
  const rare = { ...state, pos: 4, point: 1234, total_count: 27, target_awards: chestsOf(state.target_awards) };
  const dots = () => shown(view, 'recordRed', 'box1_redImg', 'box2_redImg', 'box3_redImg');
  await client.hear(14201, { ...rare, free_count: 1, log_read_st: ERecordStatus.wait });
  expect(client.texts(view)).toEqual(
    expect.arrayContaining([
      player.role.name,
      `战力：${player.role.fc}`,
      '排名：4',
      '积分：1234',
      expect.stringMatching(/^赛季剩余时间：\d/),
      '挑战\n27次',
      '每日奖励：元宝+70   名望+140',
      '赛季奖励：头像框·武魁+1   元宝+420   名望+840',
    ]),
  );
  // The log waits and one challenge is free, so the dot of the log shows beside that of the second
  // chest, and the button names no price.
  expect([dots(), client.texts(view, 'card1_actionBtn')]).toEqual([['recordRed', 'box2_redImg'], ['免费挑战']]);
  expect(client.texts(view, 'tokens')).toEqual(['500']);
  const steps = state.target_awards.map(({ num }) => `${num}次`);
  expect(client.texts(view, 'chests')).toEqual(expect.arrayContaining(steps));
  // Opening the log sets `log_read_st` to `see` on the client at once, so its dot is gone on
  // return while the chest keeps its own.
  await client.tap(view, 'recordBtn');
  backTo(view);
  expect(dots()).toEqual(['box2_redImg']);
  await client.tap(view, 'chests_box2');
  expect(lastRequest()).toEqual([14205, { num: state.target_awards[1]?.num }]);
  // Reply 14207 announces a new log entry and brings the dot back without a full 14201 state.
  await client.hear(14207, { res: 1, msg: '' });
  expect(dots()).toEqual(['recordRed', 'box2_redImg']);
  expect(pictures(view, 'box1_chest')).toEqual([chestPicture(0, true)]);
  await client.tap(view, 'awardBtn');
  // The amounts for rank 4 match the daily line on the main screen, 70 and 140. The 120 and 240
  // checked below belong to the top of the list.
  expect(client.texts('arenaAwardUi', 'myAwards')).toEqual(['70', '140']);
  expect(client.texts('arenaAwardUi', 'myQueue')).toEqual(['我的排名\n4']);
  expect(client.texts('arenaAwardUi', 'bands').slice(0, 2)).toEqual(['120', '240']);
  // When new data arrives, the list keeps its scroll position.
  const [read, kept] = await scrolled('arenaAwardUi', 'bands', () => client.hear(14207, { res: 1, msg: '' }));
  expect(kept).toBe(read);
  // Turning the tab shows a different list, so the position goes back to 0, unlike after new data.
  const turn = () => client.tap('arenaAwardUi', { path: 'tabs', text: '赛季奖励' });
  expect((await scrolled('arenaAwardUi', 'bands', turn))[1]).toBe(0);
  expect(client.texts('arenaAwardUi', 'myAwards')).toEqual(['420', '840']);
  expect(shown('arenaAwardUi', 'dailyTips', 'queueTips')).toEqual(['queueTips']);
  backTo(view);

  // Rank 0 means unranked: the screen shows 未上榜 and a hint in place of the amounts.
  await client.hear(14201, { ...rare, pos: 0, free_count: 0, log_read_st: ERecordStatus.see });
  expect(client.texts(view)).toEqual(expect.arrayContaining(['排名：未上榜', '每日奖励：上榜后可得']));
  // A reply with `res: 0` is a refusal, so the chest must stay claimable even though the reply
  // carries the status `have`. The same reply with `res: 1` below clears its mark.
  await client.hear(14205, { res: 0, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  expect([dots(), client.texts(view, 'card1_actionBtn')]).toEqual([['box2_redImg'], ['挑战']]);
  await client.hear(14205, { res: 1, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  expect(dots()).toEqual([]);
  const { name = '', lev, point, fc, guild_name } = state.enemy_list[1] ?? {};
  // The trailing 1 is the price in tokens, which appears because no free challenge is left.
  expect(client.texts(view, 'card2')).toEqual([name, `${lev}级  积分：${point}\n战力：${fc}`, '挑战', '1']);
  await client.tap(view, 'card2_roleGroup');
  expect(client.texts('arenaInfoUi', 'detail')).toEqual(
    expect.arrayContaining([name, `积分：${point}\n战力：${fc}\n军团：${guild_name}`]),
  );
  // There are two texts for each of the six heroes.
  expect(client.texts('arenaInfoUi', 'detail_lineUp')).toHaveLength(12);
  expect(client.texts('arenaInfoUi', 'chanllageBtn')).toEqual(['1令 挑战']);
  expect(await client.ways('arenaInfoUi', 'addBtn', 'detail_heroSlot1')).toEqual(['shopBatchBuyUi', 'heroTips']);
  backTo(view);
  const rivals = client.texts(view, 'playerName');
  await client.tap(view, 'freshBtn');
  expect(client.texts(view, 'playerName')).not.toEqual(rivals);
  // The countdown starts at 3, and one second has passed when the label is read; two more bring
  // back the normal caption.
  expect(client.texts(view, 'freshBtn')).toEqual(['冷却 2秒']);
  await client.wait(2000, 500);
  expect(client.texts(view, 'freshBtn')).toEqual(['换一批']);
});

// A button that has just changed from free to paid must not take a tap meant for the free
// challenge.
test('竞技场·擂台: who taps on after the last free challenge pays nothing unread', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const [view, button] = ['arenaUi', 'card1_actionBtn'] as const;
  await client.visit('arena');
  await client.hearChanged(14201, { free_count: 1 });
  const challenge = [14202, expect.anything()];
  expect(await client.requestOf(view, button)).toEqual(challenge);
  // The last free challenge is now gone. The tap right after this change sends no request; a
  // second later the same button sends 14202 again.
  await client.hearChanged(14201, { free_count: 0 });
  requests().mockClear();
  await client.tap(view, button);
  expect(requests()).not.toHaveBeenCalled();
  await client.wait(1000);
  expect(await client.requestOf(view, button)).toEqual(challenge);
});

test('竞技场·擂台: the log has the player on the left, with its own points', async () => {
  const view = 'arenaRecordUi';
  const client = await TestClient.veteranAt(view);
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  // The record ids follow the order of the results, 0 to 3, so the button of the second row must
  // ask for record 1.
  const fights = Object.values(EFightResultType).map((result, index) => ({ result, record_id: int64.from(index) }));
  const log_list = fights.map((fight) => ({ ...DUEL, ...fight, time: client.now }));
  await client.hearChanged(14201, { log_list });
  const rows = [1, 2, 3, 4].map((row) => {
    const [outcome, , , ...sides] = client.texts(view, `item${row}`);
    return [outcome, sides.join(' '), verdicts(view, `item${row}_resultImg`)];
  });
  // The same duel is told from both ends. As attacker the player is 甲 with 11 points and +12; as
  // defender the player is 乙 with 22 points and -9, and moves to the left. The verdict `+-` means
  // that the left side won.
  expect(rows).toEqual([
    ['进攻成功', '11 甲 +12 22 乙', '+-'],
    ['进攻失败', '11 甲 +12 22 乙', '-+'],
    ['防守成功', '22 乙 -9 11 甲', '+-'],
    ['防守失败', '22 乙 -9 11 甲', '-+'],
  ]);
  expect(client.texts(view, 'item1')).toContainEqual(expect.stringMatching(/^2026-01-05 12:00/));
  await client.tap(view, 'item2_actionBtn');
  expect(watch).toHaveBeenCalledWith(int64.from(1));
});
