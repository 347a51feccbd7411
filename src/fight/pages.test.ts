/*
 * Drives the result, defeat and statistics views through a test client and compares what they show
 * with fixed texts, pictures, sounds and calls. Each test enters a new test server, opens a view
 * through the fight controller, feeds it by events or commands and lets time pass before it reads
 * the texts. The controllers are shared instances reached through gInst, so the tests close a view
 * before they open it again, and spies that are not cleared keep adding up their calls.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { SoundMgr, ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { itemConfigs } from '#items/tables';
import { GldBsCtrl } from '#modes/guild/boss/GldBsCtrl';
import { afterGuildBoss } from '#modes/guild/handBacks';
import { DailyDungeonCtrl } from '#modes/trials/dungeons/DailyDungeonCtrl';
import { afterDungeon } from '#modes/trials/handBacks';
import { int64 } from '#net/protocol';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { seededFight } from '#test/support/seededFight';
import { count, pictureOf } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { EFinghtExchangType as Duel, ERoundFightType as Type } from './FightConst';
import { FightCtrl } from './FightCtrl';
import type { FightRole } from './record';

test('胜利: it shows only what its own fight has brought', async () => {
  const client = new TestClient(new TestServer().enter());
  const shown: string[][] = [];
  // The second round sends no command, so its empty list shows that the coin bags of the first
  // round were used up and do not appear again.
  for (const rewards of [[`获得物品 ${Item.coinBag} 3 ${Notice.fight}`], []]) {
    client.command(...rewards);
    FightCtrl.gInst().results.showFightSuccess();
    await client.wait(1000, 250);
    shown.push(client.texts('fightSuccessUi', 'awards'));
    ViewMgr.gInst().closeView('fightSuccessUi');
  }
  // A reward's number comes before its name, so three coin bags read as '3' and then the name from
  // the item table.
  expect(shown).toEqual([['3', itemConfigs.row(Item.coinBag)?.name], []]);
  const { results } = FightCtrl.gInst();
  results.noteExp();
  // These rewards arrive under the end-of-fight notice, after noteExp has run. Showing the victory
  // must use them up, so the next read of gEndFightRw finds nothing.
  client.command('获得经验 500', `获得物品 ${Item.coinBag} 3 ${Notice.endOfFight}`);
  results.showFightSuccess(true);
  expect(BackpackCtrl.gInst().rewards.gEndFightRw()).toBeUndefined();
  const { curExp, lastCurExp, lastMaxExp } = results.expGain;
  expect([lastCurExp, lastMaxExp]).toEqual([curExp, 0]);
});

type ResultId = 'fightSuccessUi' | 'exchangSuccessUi' | 'fightFailUi';

// Each case opens a view, sends the event that fills it, and compares all texts of the view in
// order. An additional or missing text therefore fails the case just as a wrong one does.
test('胜利, 失败: they say what the fight has brought, by its kind', async () => {
  const client = new TestClient(new TestServer().enter());
  const ctrl = FightCtrl.gInst();
  const awardsInfo = [{ base_id: Item.gold, num: 5 }];
  const exp = { lv: 7, curExp: 5, maxExp: 90, lastCurExp: 3, lastMaxExp: 0 };
  const closed = vi.spyOn(ctrl.results, 'viewClosed');
  const sound = vi.spyOn(SoundMgr.gInst(), 'playSound');
  // These texts come last in all three views, so the loop appends them instead of repeating them
  // in each row.
  const frame = ['战斗统计', '战斗回放', '点击空白处关闭'];
  const rewards = ['获得奖励', '5', '元宝'];
  // The inner list has one entry, so flatMap yields the same award once for each number. The case
  // expects one pair of '5' and '元宝' for each entry, which shows that a long list is not cut
  // short.
  const nine = numbers(1, 9).flatMap(() => awardsInfo);
  const lost = ['胜败乃兵家常事，整军再战吧', '招募名将', '培养武将', '锻造装备', '调整阵容'];
  // The share buttons belong to the duel and the challenge. The expedition row below has the same
  // defeat texts without them.
  const share = ['世界分享', '军团分享'];
  // biome-ignore format: a table
  const cases: [view: ResultId, tell: () => void, type: number | undefined, ...texts: string[]][] = [
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_SUCCESS_RESULT_EVT', { ...exp, awardsInfo }), Type.test, '7级', '5/90', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_GUILD_DUNGEON_SUCCESS_RESULT_EVT', { awardsInfo, hurt: 77 }), Type.guild, '77', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_HY_BOSS_RESULT_EVT', { awardsInfo: nine, hurt: 78 }), Type.hyBs, '78', '获得奖励', ...nine.flatMap(() => ['5', '元宝'])],
    ['fightSuccessUi', () => ctrl.sendEvent('UPDATE_EXPEDITION_SUCCESS_RESULT_EVT', { awardsInfo }), Type.expedition, '旗开得胜，敌军望风而逃！', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('FGT0_EVT', { awardsInfo, hurt: 79 }, { cityName: '许昌' }), Type.gldWr, '您挑战了许昌守城将', '79', ...rewards],
    ['fightSuccessUi', () => ctrl.sendEvent('EVT0', { gSc: 11, hDif: 22, cDif: 3 }), Type.test, '获得积分', '11', '当前难度', '22', '难度提升', '3'],
    ['fightSuccessUi', () => ctrl.sendEvent('EVT0', { gSc: 11, hDif: 22, cDif: 0 }), Type.test, '获得积分', '11', '当前难度', '22'],
    ['exchangSuccessUi', () => ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.qiecuo), Type.none, '您成功击溃了对方！', ...share],
    ['exchangSuccessUi', () => ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.guildJg, { value1: 5, value2: 6 }), Type.none, '您挑战了军团BOSS', '造成伤害：5\n获得积分：6'],
    ['exchangSuccessUi', () => ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.guildQd, { value1: 5 }), Type.none, '您成功击溃了对方！', '获得积分：5'],
    ['fightFailUi', () => ctrl.sendEvent('SET_FIGHT_FAIL_TYPE', Type.chanllage), Type.chanllage, ...lost, ...share],
    ['fightFailUi', () => ctrl.sendEvent('SET_FIGHT_FAIL_TYPE', Type.expedition), Type.expedition, ...lost],
    ['fightFailUi', () => ctrl.sendEvent('e1', awardsInfo), Type.test, ...lost, '5'],
  ];
  // The rows hold functions because the table is built before a view is open. Each event must go
  // out only after the view of its own case has been opened.
  for (const [view, tell, type, ...texts] of cases) {
    // Calls pile up on the spy over the cases. Without clearing them, the second victory would
    // count two sounds where exactly one is expected.
    sound.mockClear();
    ctrl.showView(view);
    tell();
    await client.wait(3000);
    expect(client.texts(view)).toEqual([...texts, ...frame]);
    // The picture of the word "胜利" or "失败".
    expect(pictureOf(view, 'winBg2')).toBe(view === 'fightFailUi' ? 'zz_pic_sl4' : 'zz_pic_sl1');
    expect(sound.mock.calls).toEqual(view === 'fightFailUi' ? [] : [['ui/fightsuccess']]);
    ViewMgr.gInst().closeView(view);
    // Only the last call matters here, so this spy needs no clearing. For the duel rows the
    // expected type is Type.none, because the duel kind travels separately in the event.
    expect(closed.mock.lastCall?.[0]).toBe(type);
  }
  // The defeat view also leads on to other views: this button must open the formation view for the
  // base formation.
  ctrl.showView('fightFailUi');
  await client.wait(1000);
  await client.tap('fightFailUi', 'strongBtn');
  expect(EmbattleCtrl.gInst().embType).toBe(embattleType.base);
  // After a dungeon victory no result view opens, since the rewards say enough. After a defeat, the defeat view does.
  const lose = vi.spyOn(ctrl.results, 'showFightFailUi').mockReturnValue(undefined);
  // The list holds running totals, not calls per fight. The victory leaves the count at 0 and the
  // defeat raises it to 1.
  const told = [true, false].map((won) => {
    afterDungeon({ ctrl, won, skipped: false, isWatched: true });
    return lose.mock.calls.length;
  });
  expect(told).toEqual([0, 1]);
  vi.spyOn(ctrl, 'getFightType').mockReturnValue(Type.guildBossSnatch);
  GldBsCtrl.gInst().outcome = { value1: 0 };
  afterGuildBoss({ ctrl, won: false, skipped: false, isWatched: true });
  // The count goes on from the dungeon defeat above, so 2 means that the lost guild boss fight has
  // added exactly one call.
  expect(lose).toHaveBeenCalledTimes(2);
});

// The order of steps matters: the rewards arrive, the victory is handed back while the activation
// is pending, another fight asks for rewards, and only then does the activation close.
test('命格激活: a road victory waits for it, and keeps its rewards from a fight that is won meanwhile', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const ctrl = FightCtrl.gInst();
  const { rewards } = BackpackCtrl.gInst();
  const { destiny } = HeroCtrl.gInst();
  vi.spyOn(ctrl, 'getFightType').mockReturnValue(Type.singCamp_shu);
  DailyDungeonCtrl.gInst().rMFightSta = true;
  // A number above zero makes the activation pending, so it has to be set before afterDungeon
  // runs.
  destiny.passjhNum = 10;
  rewards.route({ notice_type: Notice.fight, list: [{ base_id: Item.gold, num: 7 }] });
  afterDungeon({ ctrl, won: true, skipped: false, isWatched: true });
  // This read stands for the other fight. It must get nothing, since the 7 gold is already set
  // aside for the road victory, and the last check finds the 7 there.
  expect(rewards.getRealFightReward(), 'for another fight').toBeUndefined();
  destiny.closeMgJh();
  await client.wait(3000);
  expect(client.texts('fightSuccessUi')).toContain('7');
});

test('战斗统计: it keeps the sides apart', async () => {
  const client = new TestClient(new TestServer().enter());
  const { record } = seededFight(1);
  // The names mark the sides: the first role is 甲 and the other one is 乙.
  for (const [at, role] of record.role_list.entries()) role.name = at === 0 ? '甲' : '乙';
  // Groups count from 1 but role_list counts from 0, so group 2 takes its hero from role_list[1].
  // The group also serves as the anger gained, which makes the two sides differ on the second tab.
  const statOf = (group: number, total_dmg: number, is_die: number) => {
    const { base_id, name } = record.role_list[group - 1]!.hero_list[0]!;
    const counts = { total_heal: 0, palsy_count: 0, stun_count: 0, silence_count: 0, dec_anger: 9 };
    return { ...counts, group, base_id, name, star: 5, lev: 60, wake_lev: 0, total_dmg, is_die, add_anger: group };
  };
  const six = [300, 250, 200, 150, 100, 50].map((damage) => statOf(1, damage, 0));
  // The hero of group 2 stands first in the list, ahead of the six of group 1. The view must
  // therefore sort by group and not by position.
  FightCtrl.gInst().showFightCountUi({ ...record, hero_stat: [statOf(2, 900, 1), ...six], ga_stat: [] });
  await client.wait(500);
  // Reads one side of the view: the name, the damage figures, how many heroes are marked as dead,
  // and the picture of the damage bar.
  const side = (name: string) => [
    ...client.texts('fightCountUi', `${name}Name`),
    ...client.texts('fightCountUi', `${name}List_hurtLabel`),
    count('fightCountUi', `${name}List_deadImage`),
    pictureOf('fightCountUi', `${name}List_hurtProcess`),
  ];
  expect([side('left'), side('right')]).toEqual([
    ['甲', '300', '250', '200', '150', '100', '50', 0, 'ui_bar_red'],
    ['乙', '900', 1, 'ui_bar_blue'],
  ]);
  expect(client.texts('fightCountUi', 'tabs')).toEqual(['伤害治疗', '特性效果']);
  await client.tap('fightCountUi', 'tabs_tab2');
  const { name } = record.role_list[1]!.hero_list[0]!;
  // The right side has a single hero, so this is its whole row: level 60, the name, 2 anger gained
  // (its group) and 9 anger removed. The counts that are 0 produce no text.
  expect(client.texts('fightCountUi', 'rightList')).toEqual(['60', name, '加怒2点', '减怒9点']);
});

test('切磋: one that was won is shared with the world or the guild, as the button says', async () => {
  const client = new TestClient(new TestServer().enter());
  // The stubbed call returns true, so the view reports success although no chat message leaves the
  // client.
  const say = vi.spyOn(ChatCtrl.gInst(), 'Send10400').mockReturnValue(true);
  const ctrl = FightCtrl.gInst();
  FriendCtrl.gInst().qieCuoRecordId = int64.from(7);
  ctrl.showView('exchangSuccessUi');
  ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.qiecuo);
  // Only the names are filled in, since the share token needs nothing else from the roles.
  ctrl.sendEvent('SET_FIGHT_EXCHANG_END_EVT', [{ name: '甲' }, { name: '乙' }] as FightRole[]);
  await client.wait(1000);
  for (const text of ['世界分享', '军团分享']) await client.tap('exchangSuccessUi', { text });
  expect(client.texts()).toContain('分享成功');
  // A player who came from the chat of all servers shares the duel there.
  const { model } = ChatCtrl.gInst();
  const { curChannel } = model;
  ViewMgr.gInst().closeView('exchangSuccessUi');
  // The channel is changed only around showView and restored before the duel's events arrive. The
  // button for all servers must still appear, so the view has to take note of the channel when it
  // is opened.
  model.curChannel = ChatChannel.MixWorld;
  ctrl.showView('exchangSuccessUi');
  model.curChannel = curChannel;
  ctrl.sendEvent('SET_FIGHT_EXCHANG_TYPE', Duel.qiecuo);
  ctrl.sendEvent('SET_FIGHT_EXCHANG_END_EVT', [{ name: '甲' }, { name: '乙' }] as FightRole[]);
  await client.wait(1000);
  await client.tap('exchangSuccessUi', { text: '跨服分享' });
  // The token holds the record id 7 set above and then both names in the order of the event. All
  // three channels receive the same text.
  const token = '{qiecuo_share,7,甲,乙}';
  const { World, Guild, MixWorld } = ChatChannel;
  expect(say.mock.calls).toEqual([World, Guild, MixWorld].map((channel) => [channel, token]));
});
