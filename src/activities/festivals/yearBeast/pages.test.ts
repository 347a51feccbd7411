/*
 * Plays through the year beast's screens with a test client on a test server. The tests cover the
 * score boxes, the sale of tries, the choice of buffs, and what a won fight changes. Expected
 * numbers come from the game's tables, so a change to the tables can fail a test while the code
 * still works.
 */
import { expect, test, vi } from 'vitest';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { scores as yearScores } from '#server/activities/festivals/yearBeast';
import { needOpen } from '#server/calendar/calendar';
import { hasCityDot } from '#test/support/city';
import { count, goodsIn } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { backTo, isOpen } from '#test/support/windows';
import { ESel, YEAR_BEAST } from './ActBsConst';

const REWARDS = 'backpackGetAwardTipsUi';
const VIEW = 'actBsUi';

test('年兽来袭: a box opens at its very score, and each try has its price', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // The score is exactly the first box's condition, which checks that the comparison in
  // `canClaimBox` includes equality.
  client.act((player) => yearScores.add(player, needOpen(player, YEAR_BEAST), 100));
  await client.show(VIEW);
  await client.tap(VIEW, 'boxBtn');
  await client.wait(1000, 250);
  const first = goodsIn(REWARDS, 'goodsGroup');
  backTo(VIEW);
  expect(client.texts(VIEW, 'boxGroup')).toEqual(['爆竹宝箱Lv.2', '积分 100/350']);
  await client.wait(2000, 1000);
  // The next box needs 350 points and the player has 100, so the same button now opens the list of
  // boxes instead of claiming.
  await client.tap(VIEW, 'boxBtn');
  expect([1, 2].map((box) => goodsIn('actBsAw', `boxes_item${box}_rewards`).join())).toEqual([
    first.join(),
    expect.not.stringContaining(first.join()),
  ]);
  expect(client.texts('actBsAw', 'boxes').filter((text) => text === '领取')).toHaveLength(4);
  backTo(VIEW);
  await client.wait(2000, 1000);
  await client.tap(VIEW, 'tries_buyBtn');
  await tapInVain(client, VIEW, 'okBtn', 'aletNormalUi');
  // The price depends on how many tries were bought today. With 5 buys left, `addNums` looks up
  // buy 5 - 5 + 1 = 1, and after two purchases it looks up buy 3, the first that costs 100.
  for (const price of [50, 50, 100]) {
    await client.wait(2000, 1000);
    await client.tap(VIEW, 'tries_buyBtn');
    expect(client.texts('aletNormalUi').join()).toContain(`${price}元宝`);
    await client.tap('aletNormalUi', 'okBtn');
  }
  // Three purchases raise the tries from 3 to 6 and lower the buys from 5 to 2.
  expect(client.texts(VIEW, 'tries')).toEqual(['挑战次数：6/6', '今日可购买：2']);
  await client.wait(2000, 1000);
  // Two buys are left, but the tries are at their maximum, so `addNums` shows a tip and offers
  // nothing.
  await client.tap(VIEW, 'tries_buyBtn');
  expect(isOpen('aletNormalUi')).toBe(false);
});

test('年兽来袭: a slot shows its own buff, and is emptied again', async () => {
  const BUFFS = 'actBsBf';
  const client = new TestClient(new TestServer().enter('veteran'));
  // No box can be claimed yet. The dot is there because the player still has tries.
  expect(hasCityDot(EActivityId.actBs)).toBe(true);
  await client.show(VIEW);
  await client.tap(VIEW, 'slots_item2_skill');
  await client.tap(BUFFS, 'buffs_item3_pickBtn');
  await client.tap(VIEW, 'slots_item2_skill');
  expect(client.texts(BUFFS, 'buffs_pickBtn')).toEqual(['确认选择', '确认选择', '取消选择']);
  // The button of a chosen buff takes it out again, so this second tap empties the slot.
  await client.tap(BUFFS, 'buffs_item3_pickBtn');
  expect(client.texts(BUFFS, 'buffs_pickBtn')).toEqual(['确认选择', '确认选择', '确认选择']);
  await client.wait(1000);
  await client.tap(BUFFS, 'buffs_item3_pickBtn');
  backTo(VIEW);
  // The difficulty is the level of the one chosen buff, the third in its list.
  expect(client.texts(VIEW, 'buffLab')).toEqual(['本场难度：3']);
  await client.tap(VIEW, 'slots_item2_cancelBtn');
  expect([client.texts(VIEW, 'buffLab'), client.texts(VIEW, 'slots')]).toEqual([
    ['本场难度：0'],
    ['未选择', '未选择', '难度2解锁'],
  ]);
});

test('年兽来袭: a win against the harder beast opens the next slot', async () => {
  const server = new TestServer();
  const player = server.enter('veteran');
  const EASY = 21;
  const HARD = 22;
  player.send(19202, { opera_type: ESel.sel, buff_id: HARD });
  player.send(19203, { buff_list: [{ id: 0 }, { id: HARD }] });
  // Both buffs fit slot 2, so the easy one replaces the hard one. This happens after the fight, so
  // the highest difficulty won (2) differs from the difficulty of the next fight (1).
  player.send(19202, { opera_type: ESel.sel, buff_id: EASY });
  const client = new TestClient(server.enter('veteran'));
  await client.show(VIEW);
  const parts = ['scoreLab', 'difficultyLab', 'buffLab', 'baseLab', 'bonusLab', 'slots', 'progressLab', 'tries'];
  // The win brought 140 points: 100 for the beast and 40 for the hard buff. The `+20` is the bonus
  // of the easy buff, for the next fight.
  expect(parts.map((part) => client.texts(VIEW, part).join())).toEqual([
    '累计积分：140',
    '最高难度：2',
    '本场难度：1',
    '获胜积分：100',
    '+20',
    '未选择,Lv.1,蛮躯,未选择,难度5解锁',
    '积分 140/100',
    '挑战次数：2/6,今日可购买：5',
  ]);
  expect([count(VIEW, 'slots_cancelBtn'), count(VIEW, 'boxRed')]).toEqual([1, 1]);
  await client.tap(VIEW, 'boxBtn');
  backTo(VIEW);
  // The next box needs 350 points, so 140 no longer earns a red mark.
  expect(count(VIEW, 'boxRed')).toBe(0);
  await client.tap(VIEW, 'slots_item3_skill');
  expect(client.texts('actBsBf', 'buffs_nameLab')).toEqual(['坚鳞Lv.1', '坚鳞Lv.2', '坚鳞Lv.3']);
  expect(client.texts('actBsBf', 'buffs_scoreLab')).toEqual(['积分+25', '积分+50', '积分+75']);
  expect(new Set(client.texts('actBsBf', 'buffs_effectLab')).size).toBe(3);
  backTo(VIEW);
  const skillTips = vi.spyOn(TipsCtrl.gInst(), 'showSkillTips').mockReturnValue(undefined);
  for (const place of [1, 2, 3, 4]) await client.tap(VIEW, `skill${place}`);
  expect(new Set(skillTips.mock.calls.flat()).size).toBe(4);
  await client.show('actBsRank');
  expect(client.texts('actBsRank').slice(-6, -1)).toEqual(['147', '155', 'veteran', '年兽积分', '140']);

  const tired = server.enter('veteran');
  // These fights use up the last two tries. Their lists have three entries, because the win at
  // difficulty 2 opened the third slot.
  for (let fight = 0; fight < 2; fight++) tired.send(19203, { buff_list: [{ id: 0 }, { id: EASY }, { id: 0 }] });
  const later = new TestClient(server.enter('veteran'));
  await later.show(VIEW);
  // With no tries left, the dot now depends on the box alone: 140 + 2 × 120 = 380 points are
  // enough for the box at 350.
  expect(hasCityDot(EActivityId.actBs)).toBe(true);
  await later.tap(VIEW, 'boxBtn');
  backTo(VIEW);
  expect([hasCityDot(EActivityId.actBs), later.texts(VIEW, 'tries')]).toEqual([
    false,
    ['挑战次数：0/6', '今日可购买：5'],
  ]);
  // Without tries, `chanllenge` offers one for sale instead of opening the formation. No try was
  // bought today, so it costs 50.
  await later.tap(VIEW, 'fightBtn');
  expect(later.texts('aletNormalUi').join()).toContain('50元宝');
});
