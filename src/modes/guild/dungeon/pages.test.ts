/*
 * Drives the dungeon screen through a test client: it feeds in changed server records, taps, and
 * reads back texts, pictures and requests. The first test follows a single visit, so its steps
 * build on each other and their order matters. The second goes through the refusals and prices,
 * then checks which requests the buttons lead to.
 */
import { expect, test } from 'vitest';
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { gLang, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { DONE } from '#server/core';
import { loseNextRequest, requests } from '#test/support/asked';
import { figures } from '#test/support/figures';
import { dull } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { backTo } from '#test/support/windows';
import type { ProgressBar } from '#ui';
import { AfterBuying, Positions } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';

const { Elder } = Positions;

test('军团副本: the chapters are locked, open or done, and each has its own rewards', async () => {
  const view = 'gdDgnUi';
  const client = await TestClient.veteranAt(view);
  // Gives the numbers of the chapters that show a part, such as [4, 5] for the lock.
  const marks = (part: string) => [1, 2, 3, 4, 5].filter((at) => shown(view, `chapters_item${at}_${part}`).length > 0);
  const buttons = () => dull(view, 'attackBtn', 'sweepBtn', 'inspireBtn');
  // The boss is alive, so an attack is possible. The player has no damage yet to sweep with, and
  // no inspiration.
  expect(buttons()).toEqual(['sweepBtn', 'inspireBtn']);
  // Chapters 1 and 2 are finished and 3 is still open.
  const list = [1, 2, 3].map((id) => ({ id, is_fin: Number(id < 3) }));
  await client.hearChanged(18050, { cur_id: 3, list });
  // Opens the ranking rewards, keeps two of the texts and returns to the dungeon. The pair differs
  // by chapter: 260 and 60 for the third, 240 and 50 for the second.
  const bestRank = async () => {
    await client.tap(view, 'rankBtn');
    const texts = client.texts('rankRwUi');
    backTo(view);
    return texts.slice(3, 5);
  };
  expect(await bestRank()).toEqual(['260', '60']);
  await client.tap(view, 'chapters_item4');
  expect(client.texts()).toContain('通关前一章后解锁');
  // The result is dropped on purpose, as the later call is to report the boss of chapter 2 alone.
  figures();
  await client.tap(view, 'chapters_item2');
  expect(['selectImg', 'lockImg', 'killedGroup'].map(marks)).toEqual([[2], [4, 5], [1, 2]]);
  // A finished chapter shows the mark in place of the health bar, and its ranking is still empty.
  expect(shown(view, 'killedGroup', 'hpBar', 'empty_modelGroup')).toEqual(['killedGroup', 'empty_modelGroup']);
  expect(buttons()).toEqual(['attackBtn', 'sweepBtn', 'inspireBtn']);
  expect(client.texts(view, 'chapters_nameLab').slice(0, 3)).toEqual(['广宗破贼', '汜水关', '火烧洛阳']);
  expect(figures()).toEqual([405100]);
  // The last number, 400, is the guild experience that the screen adds after the chapter's own
  // kill rewards.
  expect(['hurtRewards', 'killRewards'].map((part) => client.texts(view, part))).toEqual([
    ['60'],
    ['40', '2.0万', '400'],
  ]);
  expect(await bestRank()).toEqual(['240', '50']);
  // The player's own id goes on the second line, so that the rank read below is 2.
  const own = client.player.act(({ id }) => id);
  const striker = { role_lev: 7, role_vip: 0, role_looks: [] };
  const rank_list = ['甲', '乙'].map((role_name, at) => ({
    ...striker,
    role_name,
    role_id: int64.from(at === 0 ? 0 : own),
    total_hurt: int64.from(30 - at),
  }));
  // The id must be that of the selected chapter, because drawBoss ignores the details of others.
  await client.hearChanged(18051, { rank_list }, { id: 2 });
  expect(client.texts(view, 'ranks')).toEqual(['7', '甲', '30', '7', '乙', '29']);
  expect(pictures(view, 'ranks_rankImg')).toEqual(['sys_icon_pm01', 'sys_icon_pm02']);
  const bars = [1, 2].map((at) => find({ scope: view, path: `ranks_item${at}_hurtBar` }) as ProgressBar);
  expect(bars.map(({ value, maximum }) => value / maximum)).toEqual([1, 29 / 30]);
  await client.tap(view, 'rankBtn');
  expect(client.texts('rankRwUi', 'myRankLab')).toEqual(['2']);
  backTo(view);
  const time = NetMgr.gInst().getTime();
  // The inspiration ends within the wait below, while the rally still has minutes to run. Three
  // levels at 2% each give 6%.
  await client.hearChanged(18052, { gw_count: 3, gw_end_time: time + 5, next_mass_time: time + 600 });
  expect(client.texts(view, 'inspireLab').join()).toContain('伤害+6%');
  expect([buttons(), shown(view, 'rallyLab')]).toEqual([['attackBtn', 'sweepBtn'], ['rallyLab']]);
  requests().mockClear();
  // Five seconds is both the refresh interval of the screen and the time left for the inspiration.
  await client.wait(5000, 500);
  expect(requests()).toHaveBeenLastCalledWith(18051, { id: 2 });
  expect(client.texts(view, 'inspireLab')).toEqual(['鼓舞士气，提升伤害']);
  expect([buttons(), shown(view, 'rallyLab')]).toEqual([['attackBtn', 'sweepBtn', 'inspireBtn'], ['rallyLab']]);
});

test('军团副本: it says why something cannot be done, or what it costs', async () => {
  const view = 'gdDgnUi';
  const client = await TestClient.veteranAt(view);
  const time = NetMgr.gInst().getTime() + 60;
  // Both tries are used, so attacking or sweeping first needs a purchase.
  const spent = { fight_count: 2, max_hurt: 777 };
  // The inspiration cases name the total after one more level: 3 levels lead to 8%. Ten levels are
  // the limit, but ten that have run out count as none and lead to 2%.
  for (const [changes, button, answer] of [
    [{}, 'buyBtn', '挑战次数用完后才能购买'],
    [{ gw_count: 3, gw_end_time: time }, 'inspireBtn', '两小时内伤害共提升8%'],
    [{ gw_count: 10, gw_end_time: time }, 'inspireBtn', '鼓舞已达上限'],
    [{ gw_count: 10, gw_end_time: time - 60 }, 'inspireBtn', '两小时内伤害共提升2%'],
    [{ next_mass_time: time }, 'rallyBtn', '集结冷却中'],
    [{ max_hurt: 777 }, 'sweepBtn', '是否按最高伤害777扫荡一次？'],
    [{ ...spent, buy_count: 1 }, 'attackBtn', '是否花费40元宝购买一次并挑战？'],
    [{ ...spent, buy_count: 4 }, 'attackBtn', '今日购买次数已用完'],
    [{ ...spent, buy_count: 4 }, 'sweepBtn', '今日已没有扫荡次数'],
  ] as const) {
    await client.hearChanged(18052, changes);
    await client.tap(view, button);
    expect(client.texts().join()).toContain(answer);
    ViewMgr.gInst().closeTips();
    backTo(view);
  }
  await client.hear(18057, { ...DONE, type: AfterBuying.nothing });
  await client.tap(view, 'buyBtn');
  expect(client.texts()).toContain('挑战次数用完后才能购买');
  await client.tap(view, 'ruleBtn');
  expect(client.texts().join()).toContain(gLang(10002).slice(0, 6));
  backTo(view);
  const { cur_id } = client.player.request(18050);
  // Each request is lost on purpose, so that the server does not have to fight.
  const deeds = {
    sweepBtn: [18054, () => client.tap('aletNormalUi', 'okBtn')],
    attackBtn: [18053, () => GuildCtrl.gInst().dungeon.send18053Msg()],
  } as const;
  for (const [button, [request, confirm]] of Object.entries(deeds))
    for (const id of [cur_id, cur_id + 1]) {
      // Two different chapters show that the request carries the selected id and not a fixed one.
      await client.hearChanged(18050, { cur_id: id });
      // Without earlier damage the sweep button would be disabled.
      await client.hearChanged(18052, { max_hurt: 777 });
      await client.tap(view, button);
      // Must stand right before the confirmation, or an earlier request such as 18051 could be the
      // one that is lost.
      loseNextRequest();
      await confirm();
      expect(requests()).toHaveBeenCalledWith(request, { id });
      backTo(view);
    }
  for (const [button, type] of [
    ['attackBtn', AfterBuying.attack],
    ['sweepBtn', AfterBuying.sweep],
    ['buyBtn', AfterBuying.nothing],
  ] as const) {
    await client.hearChanged(18052, { ...spent, buy_count: 1 });
    requests().mockClear();
    await client.tap(view, button);
    await client.tap('aletNormalUi', 'okBtn');
    // On the server the player still has tries, so it refuses the purchase.
    expect(requests().mock.calls.filter(([id]) => id !== 18051)).toEqual([[18057, { type }]]);
  }
  requests().mockClear();
  // A refused purchase must not go on to the sweep it was meant for.
  await client.hear(18057, { res: 0, msg: '不可', type: AfterBuying.sweep });
  expect(requests()).not.toHaveBeenCalledWith(18054, expect.anything());
  // After a successful purchase for an attack, the player is led on to the formation.
  await client.hear(18057, { ...DONE, type: AfterBuying.attack });
  expect(EmbattleCtrl.gInst().embType).toBe(embattleType.guildDungeon);
  await client.hearChanged(18000, { post: Elder });
  await client.tap(view, 'rallyBtn');
  expect(client.texts()).toContain('只有团长和副团长可以发起集结');
  // Each chapter in this list is finished, so there is no boss left to be inspired for.
  await client.hearChanged(18050, { list: [{ id: 1, is_fin: 1 }] });
  await client.tap(view, 'inspireBtn');
  expect(client.texts()).toContain('今日的首领已全部击败');
});
