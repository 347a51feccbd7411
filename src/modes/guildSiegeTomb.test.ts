/*
 * Plays the guild, guild war, guild boss, siege and tomb screens with a real client against an
 * in-process server. A test opens a view as a seasoned player, taps parts by their path, and
 * compares the texts, pictures and requests that result. Where a state is hard to reach by play,
 * hear() takes the server's own answer, changes some fields and sends it, while tell() sends a
 * record made by the test. Controllers are singletons that outlive a test, so windows are closed
 * after each one, and recorded calls are cleared before they are counted.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { GlobalCtrl, gLang, openPlace, type ViewId, ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { convertNumber } from '#framework/util/StringUtil';
import { heroPort } from '#heroes/roster/heroPort';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { BASE_ID_CONTRIBUTION, BASE_ID_GOLD } from '#items/PropsConst';
import { verdictPicture } from '#kit/replay/Versus';
import { NetMgr } from '#net/NetMgr';
import { int64, type RecvId, type ReplyArgs, type ReplyRecord, type SendArgs, type SendId } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { DONE, HOUR } from '#server/core';
import { setLineUp } from '#server/formation/lineUps';
import { heroesOf } from '#server/heroes/roster';
import { beginWar } from '#server/modes/siege/outcome';
import { runs, sendState } from '#server/modes/tomb/run';
import { did } from '#server/tasks/deeds';
import { ETaskState } from '#tasks/AcvConst';
import { find, type Scope } from '#test/support/page/find';
import { count, pictureOf, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { Button, type CheckBox, type Label, type List, type ProgressBar, type TextInput } from '#ui';
import { CFightCtrl } from './arenas/hub/CFightCtrl';
import { GldBsCtrl } from './guild/boss/GldBsCtrl';
import { AfterBuying, HELP_FRAGMENTS, JoinType, MemberChange, Positions, resetPrice } from './guild/GuildConst';
import { GuildCtrl } from './guild/GuildCtrl';
import { totalOf } from './guild/guildRules';
import { guildLevels } from './guild/tables';
import { GdCreateUi } from './guild/views/GdCreateUi';
import { GdListUi } from './guild/views/GdListUi';
import { GuildMainUi } from './guild/views/GuildMainUi';
import { GldWrCtrl } from './guild/war/GldWrCtrl';
import { cityPicture, realmFlag, realmNameArt, realmTown } from './siege/paintings';
import { ALL_AT_ONCE, FightsOf, Phase, SIEGE_ACTIVITY, Sight } from './siege/SiegeConst';
import { SiegeCtrl } from './siege/SiegeCtrl';
import { cityName } from './siege/siegeRules';
import { cities as cityRows } from './siege/tables';
import type { SiegeLineCard } from './siege/views/SiegeRItem';
import { CellType, GUARD_CELLS, KEY, LEADER_CELL, Sign, tombPicture } from './tomb/AdvConst';
import { AdvCtrl } from './tomb/AdvCtrl';
import { spinWaits } from './tomb/tombRules';

/**
 * Taken out of Positions so that the tables below stay readable. Tests compare these values by
 * size as well: post > Member means that somebody is an officer.
 */
const { Member, Elder, ScoutLeader, Leader } = Positions;

beforeAll(async () => {
  await TestClient.install();
  // The spy lets the call through and records it. figures() reads that record to learn which
  // heroes have been drawn, so it must be set before a view is opened.
  vi.spyOn(GlobalCtrl.gInst().res, 'getHBonesAni');
});
// Several tests read the texts of the whole stage. A tip or window left over from one test would
// turn up in the next one's list.
afterEach(() => {
  ViewMgr.gInst().closeTips();
  ViewMgr.gInst().closeAllView();
});

/**
 * A fresh server is made unless the caller hands one over. Passing one keeps what happened in that
 * world before, such as an earlier plunder, or fixes the hour at which the player enters.
 */
async function open(view: ViewId, server = new TestServer()) {
  const player = server.enter('veteran');
  const client = new TestClient(player);
  await client.show(view);
  return { player, client };
}

/** Which of these parts are shown. */
/** Which of them look as if they could not be used. */
const dullOf = (scope: Scope, ...parts: string[]) =>
  parts.filter((path) => {
    const part = find({ scope, path });
    // Either a colour matrix or, for a button, being disabled makes a part dull. A path that finds
    // nothing has neither, so it is left out of the result and counts as not dull.
    return part?.colorMatrix !== undefined || (part instanceof Button && !part.enabled);
  });

async function tell<Id extends RecvId>(client: TestClient, id: Id, ...record: ReplyArgs<Id>): Promise<void> {
  // The record leaves from the server's side of the player, so it takes the same way through the
  // client as a real answer. The wait after it lets the views settle before the next tap.
  client.act((self) => self.send(id, ...record));
  // Nobody taps what has just moved.
  await client.wait(500);
}

/** The heroes whose figures have been drawn since this was last asked. */
function figures(): number[] {
  const draw = vi.mocked(GlobalCtrl.gInst().res.getHBonesAni);
  // splice(0) empties the record while returning it, so a second call reports just the figures
  // drawn in between. Tests also call this with the result unused, to forget what was drawn
  // earlier. The hero is the second argument of the drawing call.
  return draw.mock.calls.splice(0).map(([, hero]) => hero);
}

/** Has the client hear an answer as the server gives it, but for what is changed. */
const hear = <Id extends SendId & RecvId>(
  { player, client }: { player: TestPlayer; client: TestClient },
  id: Id,
  changes: Partial<ReplyRecord<Id>>,
  ...record: SendArgs<Id>
) => tell(client, id, { ...player.request(id, ...record), ...changes });

// Follows one career through two upgrades and a reset. The careers must not share levels: after
// two taps under 肉盾 the total there is 2, while 输出 still has 0. The reset first shows the refund
// and is then confirmed at a price.
test('each career learns skills of its own, and says what a reset gives back', async () => {
  const view = 'gdSkillUi';
  const both = await open(view);
  const { client } = both;
  const total = async (career: string) => {
    await client.tap({ path: 'tabs', text: career }, view);
    return client.texts('totalLab', view).join();
  };
  // The names of the tabs that carry a red dot, out of four. Comparing the whole list also catches
  // a dot on a tab that should have none.
  const dots = () => shown(view, ...[1, 2, 3, 4].map((tab) => `tabs_tab${tab}_redDot`));
  expect(dots()).toEqual([2, 3, 4].map((tab) => `tabs_tab${tab}_redDot`));
  expect(await total('肉盾')).toBe('技能总等级：0');
  expect(dots()).toHaveLength(2);
  expect([shown(view, 'resetBtn'), pictureOf(view, 'emblem')]).toEqual([[], 'jt_icon_jnrd']);
  for (const _ of [1, 2]) await client.tap('upBtn', view);
  await client.tap('resetBtn', view);
  // Two upgrades have been paid for, so the window offers 40 back. It is closed without
  // confirming, and the levels must still be there afterwards.
  expect(client.texts('refund', 'gdSkReUi')).toContain('40');
  await client.tap('closeBtn', 'gdSkReUi');
  expect([await total('输出'), await total('肉盾')]).toEqual(['技能总等级：0', '技能总等级：2']);
  // The same levels as the rest of the game reads them through heroPort: careers 1 and 3 have 0
  // and 2, matching the two totals on the screen.
  expect([1, 3].map((career) => heroPort.guildSkillLevel(career))).toEqual([0, 2]);
  // With one reset already counted the next has a price. The expected text takes it from
  // resetPrice(1, 2), so a change of the price rule does not break the test, but a window that
  // ignores it does.
  await hear(both, 18030, { reset_count: 1 });
  await client.tap('resetBtn', view);
  for (const words of [`${resetPrice(1, 2)}元宝`, '肉盾'])
    expect(client.texts('descLab', 'gdSkReUi').join()).toContain(words);
  await client.tap('okBtn', 'gdSkReUi');
  expect(client.texts('totalLab', view)).toEqual(['技能总等级：0']);
  // Contribution has come back.
  expect(dots()).toEqual([1, 2, 4].map((tab) => `tabs_tab${tab}_redDot`));
});

// Covers what happens to a member: a new post, changed data, leaving, being removed, and receiving
// the leadership. Most steps are checked by the server's member list or by the request sent, not
// just by the screen.
test('an officer gives a member the post that it has chosen', async () => {
  const both = await open('guildInfoUi');
  const { player, client } = both;
  const posts = async (button: string) => {
    await client.tap('list_item6_manageBtn', 'guildInfoUi');
    await client.tap(button, 'gdMgerSetUi');
    // Counts the elders after the tap. The pair [3, 2] shows that the promotion added one to the
    // former two and that the demotion of the same member took it away again.
    return player.request(18001).members.filter(({ post }) => post === Positions.Elder).length;
  };
  expect([await posts('elderBtn'), await posts('demoteBtn')]).toEqual([3, 2]);
  const { members } = player.request(18001);
  // The fourth member alone is sent with a new daily value, so its row must change while the list
  // keeps its order: index 3 is list_item4.
  const changed = members.slice(3, 4).map((member) => ({ ...member, daily_value: 77_777 }));
  await tell(client, 18010, { flag: MemberChange.changed, members: changed });
  expect(client.texts('list_item4_activeLab', 'guildInfoUi')).toEqual(['今日贡献：77777']);
  // The last member is reported as gone. The header then has to count one fewer than the list that
  // was fetched before.
  await tell(client, 18010, { flag: MemberChange.gone, members: members.slice(-1) });
  expect(client.texts('leaderLab', 'guildInfoUi').join()).toContain(`成员：${members.length - 1}/`);
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  // Row 6 is removed before row 5 is made leader, so the rows still match the indexes of the
  // members fetched earlier: row 6 is members[5] and row 5 is members[4], neither of them shifted
  // by the removal.
  for (const [row, button, request] of [
    [6, 'kickBtn', 18009],
    [5, 'handOverBtn', 18021],
  ] as const) {
    // Each pass makes the client leader anew, since both buttons need that post and the pass
    // before may have changed it.
    await hear(both, 18000, { post: Leader });
    await client.tap(`list_item${row}_manageBtn`, 'guildInfoUi');
    await client.tap(button, 'gdMgerSetUi');
    // Handing over asks for confirmation first, and the question must name the member who is about
    // to become leader.
    if (button === 'handOverBtn') {
      expect(client.texts('', 'aletNormalUi').join()).toContain(members[row - 1]?.name);
      await client.tap('okBtn', 'aletNormalUi');
    }
    expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(request, { role_id: members[row - 1]?.role_id });
    // Who has a new post may have applicants to answer.
    expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(18014);
  }
});

// The first half answers three applicants in mixed order, to show that a row's buttons act on the
// person in that row. The second half has four forms refused by the server, after which they must
// still be open so that the input is not lost.
test('each applicant is answered by its own buttons, and a refused change leaves its form open', async () => {
  const view = 'gdApproveUi';
  const both = await open(view);
  const { client, player } = both;
  const list = player.request(18001).members.map((member) => ({ ...member, time: 0 }));
  for (const [row, button] of [
    [2, 'refuseBtn'],
    [1, 'acceptBtn'],
    [3, 'acceptBtn'],
  ] as const) {
    // The full list is sent before each tap, because an answered applicant may have left it.
    // Without that, row 3 could stand for somebody else in the last pass.
    await hear(both, 18014, { list });
    expect(client.texts('list_playerName', view).slice(0, 3)).toEqual(list.slice(0, 3).map(({ name }) => name));
    await client.tap(`list_item${row}_${button}`, view);
    // The type is 1 for accepting and 0 for refusing, and role_id comes from the row's index: row
    // 2 is list[1].
    const answer = { role_id: list[row - 1]?.role_id, type: Number(button === 'acceptBtn') };
    expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(18015, answer);
  }
  const refusal = { res: 0, msg: '不可' };
  // Each form is paired with a refusal of the very request it makes. The fields beyond res and msg
  // only complete the record for that answer.
  const forms: [ViewId, () => Promise<void>][] = [
    ['gdCgeNameUi', () => tell(client, 18019, refusal)],
    ['gdCgeNoticeUi', () => tell(client, 18012, { ...refusal, content: '' })],
    ['gdJoinSetUi', () => tell(client, 18013, { ...refusal, type: 1, lev: 1 })],
    ['guildMailUi', () => tell(client, 18048, refusal)],
  ];
  for (const [form, refuse] of forms) {
    await client.show(form);
    await refuse();
    expect(ViewMgr.gInst().viewIsVisible(form), form).toBe(true);
  }
});

// Each line of the table starts with an answer and goes on with the requests that must follow a
// success. For 18008 that is 18000 and then 18001, in this order; after a refusal, res 0, nothing
// may be asked.
test('what a deed in the guild has changed is asked for anew', async () => {
  const { client } = await open('guildInfoUi');
  const sendMsg = vi.mocked(NetMgr.gInst().sendMsg);
  // biome-ignore format: a table
  for (const [answer, ...asked] of [
    [18004, 18006],
    [18008, 18000, 18001], [18009, 18000, 18001], [18019, 18000, 18001], [18020, 18000], [18021, 18000, 18001],
    [18026, 18025], [18031, 18030], [18032, 18030], [18036, 18035], [18037, 18035],
    [18041, 18040], [18043, 18040], [18044, 18040], [18055, 18052],
  ] as const) {
    for (const res of [0, 1]) {
      sendMsg.mockClear();
      // Sent by act() and not by tell(), so no time passes between clearing the record and reading
      // it. A timer's request could otherwise slip into the exact comparison.
      client.act((self) => self.send(answer, { res, msg: '答' }));
      expect(sendMsg.mock.calls.map(([id]) => id), `${answer}, ${res}`).toEqual(res ? asked : []);
    }
  }
  await tell(client, 18024, { add_exp: 5 });
  await tell(client, 18099, { msg: '鸣鼓' });
  // 答 is the message of the answers above, the other two come from the news just sent.
  // arrayContaining leaves room for further texts on the stage.
  expect(client.texts()).toEqual(expect.arrayContaining(['答', '军团活跃度+5', '鸣鼓']));
});

// The question about leaving is opened as a member, and the post is reported anew before the
// confirmation. A new leader must be told to confirm again and no 18005 may go out; an unchanged
// member does send it.
test('whoever is made the leader while asked about leaving does not dissolve the guild', async () => {
  const both = await open('guildInfoUi');
  const { client } = both;
  // The leader comes first on purpose. The record of sendMsg is not cleared between the passes, so
  // the 18005 of the member's pass would otherwise be found in the leader's.
  for (const post of [Leader, Member]) {
    await hear(both, 18000, { post: Member });
    await client.tap('leaveBtn', 'guildInfoUi');
    await hear(both, 18000, { post });
    await client.tap('okBtn', 'aletNormalUi');
    expect(client.texts().includes('您的职位已变动，请重新确认')).toBe(post === Leader);
    expect(vi.mocked(NetMgr.gInst().sendMsg).mock.calls.some(([id]) => id === 18005)).toBe(post === Member);
  }
});

// Goes through the siege's activity window: a task's button leads to the siege, progress is
// counted, a box and a task give what they promise, and the ranking shows the own realm's line
// among the others.
test("the siege's box and tasks give what they show, and its board has the own realm's line", async () => {
  const view = 'sgActRwdUi';
  const { client } = await open(view);
  await client.tap('tasks_item1_goBtn', view);
  // The tap has to close the activity window as well, so the siege is the one view left. That is
  // why the window is shown again right after.
  expect(ViewMgr.gInst().openViews.map(({ viewId }) => viewId)).toEqual(['siegeUi']);
  await client.show(view);
  client.act((player) => {
    beginWar(player.world);
    // The deeds add up: 1 + 2 fights make the 3/6 that is looked for below. The war is begun
    // before they are counted.
    for (const fights of [1, 2]) did(player, 'siegeFight', fights);
  });
  await client.wait(500);
  expect(client.texts('tasks', view)).toContain('3/6');
  const done = client.texts('doneLab', view);
  client.act((player) => {
    // Ten more of each kind take the tasks past their goals, so the list of finished marks must
    // differ from the one read before.
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(player, deed, 10);
  });
  await client.wait(500);
  expect(client.texts('doneLab', view)).not.toEqual(done);
  for (const [part, ...gains] of [
    ['boxes_box1', '招贤令'],
    ['tasks_item4_gainBtn', '军功', '150'],
  ] as const) {
    await client.tap(part, view);
    expect(client.texts('', 'backpackGetAwardTipsUi')).toEqual(expect.arrayContaining(gains));
    // The reward window is closed before the next part is tapped, so that the gains read in the
    // second pass are its own and not those of the box.
    ViewMgr.gInst().closeExceptPointView(view);
  }
  expect((find({ scope: view, path: 'tasks' }) as List<unknown>).items).toHaveLength(6);
  ViewMgr.gInst().showView('siegeRUi');
  await client.wait(500);
  const own = client.texts('ownLine', 'siegeRUi');
  expect(own).toHaveLength(2);
  // The own line has two texts. Joined with the same separator, they must appear side by side in
  // the board's lines, which proves that both show the same figures.
  expect(client.texts('lines', 'siegeRUi').join()).toContain(own.join());
});

// Claims one task of each kind and looks at the pass after each, then claims a step, checks when
// the dot goes out, and buys levels.
test("each of the siege pass's tasks brings it forward", async () => {
  const view = 'siegeZlSysUi';
  const { player, client } = await open(view);
  client.act((self) => {
    // Fifty of each deed are enough for a first task to be claimable on the daily, weekly and
    // seasonal tabs, so the loop below can claim one in each.
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(self, deed, 50);
  });
  const exp = () => {
    const pass = player.request(31881);
    // Level and points are compared as a pair, because a gain may show in either of them.
    return [pass.lev, pass.exp];
  };
  await client.tap({ path: 'tabList', text: '攻城任务' }, view);
  for (const kind of ['每日挑战', '每周挑战', '本期挑战']) {
    const before = exp();
    await client.tap({ path: 'tabs', text: kind }, view);
    await client.tap('tasks_item1_gainBtn', view);
    expect(exp(), kind).not.toEqual(before);
  }
  await client.tap({ path: 'tabList', text: '霸业之证' }, view);
  const step = () => client.texts('steps_item2_getBtn', view);
  // The button of the second step changes its words once it has been claimed. It offers to go on
  // claiming instead of disappearing.
  expect(step()).toEqual(['领 取']);
  await client.tap('steps_item2_getBtn', view);
  expect(step()).toEqual(['继续领取']);
  ViewMgr.gInst().closeExceptPointView(view);
  const { pass } = SiegeCtrl.gInst().rewards;
  const [levels = 0] = exp();
  expect(pass.hasStepToClaim).toBe(true);
  // Marks both rewards of the levels reached so far as taken. hasStepToClaim must turn from true
  // to false, and the remaining dot then belongs to the tasks tab alone.
  const lev_award = numbers(1, levels).map((lev) => ({ lev, is_reward: 1, is_adv_reward: 1 }));
  await tell(client, 31883, { lev_award });
  expect(pass.hasStepToClaim).toBe(false);
  expect(client.redTabs(view)).toEqual(['攻城任务']);
  await client.tap('buyLevelBtn', view);
  await client.tap('btn3', 'zhanLingBuyLevUi');
  await client.tap('okBtn', 'zhanLingBuyLevUi');
  // The chosen button buys two levels. The expected value is built from the level read before the
  // purchase, so it does not depend on how far the tasks have brought the pass.
  expect(exp()[0]).toBe(levels + 2);
});

// Sends the second team to another city and checks on the server that neither of the others moved
// with it.
test('of two teams the second goes where it is sent', async () => {
  const { player, client } = await open('siegeUi');
  client.act((self) => {
    // The first two heroes go into one team each, at position 1. Two teams of one hero give the
    // two level labels expected below.
    for (const [index, { id }] of heroesOf(self).slice(0, 2).entries())
      setLineUp(self, TeamTypes.siege[index] ?? 0, [{ pos: 1, id }]);
  });
  await client.tap('deployBtn', 'siegeUi');
  expect(client.texts('teams_levTxt', 'sEmbUi')).toHaveLength(2);
  await client.tap('item2_moveBtn', 'sEmbUi');
  const [chosen] = client.texts('item3_nameLab', 'sGhTUi');
  // Two cities are tapped one after the other, and the second choice has to replace the first. The
  // name read from item3 is therefore the expected destination.
  for (const city of ['item2', 'item3']) await client.tap(city, 'sGhTUi');
  await client.tap('okBtn', 'sGhTUi');
  const home = cityName(2);
  // The server lists three teams. City 2 is where teams stand that have not been sent anywhere, so
  // the pattern home, chosen, home proves that just the second has moved.
  expect(player.request(31912).embattle_list.map(({ city_id }) => cityName(city_id))).toEqual([home, chosen, home]);
});

// The score is earned and plundered on the server before a client exists. The client then enters
// the same world, so its screens must show what was done without it.
test("what was plundered counts with the points for the guild's boss, and can be read about", async () => {
  const server = new TestServer();
  const earlier = server.enter('veteran');
  const earned = earlier.request(31204).get_boss_score.dataNum;
  // Three hours take the world from the time of the fight into the time of plundering, for which
  // the next two requests are meant.
  server.advance(3 * HOUR);
  const [target] = earlier.request(31205).snatch_list;
  // Plunders the first target on the list. Its name and the points taken are kept, because both
  // must appear in the records at the end.
  const taken = earlier.request(31206, { id: target?.id ?? int64.from(0) }).get_snatch_score.dataNum;
  const { player, client } = await open('gldBsUi', server);
  expect(client.texts('lbQdNum', 'gldBsUi').join()).toContain('剩余次数：2');
  await client.tap({ path: 'board_tabs', text: '个人排名' }, 'gldBsUi');
  // The personal total is the sum of both sources: 900 earned and 100 taken would read 1000. One
  // plunder has been used, which leaves the 2 tries checked above.
  expect(client.texts('own_valueLab', 'gldBsUi')).toEqual([`总积分：${earned + taken}`]);
  // As after a fight.
  player.inbox = [];
  const sendMsg = vi.mocked(NetMgr.gInst().sendMsg);
  sendMsg.mockClear();
  ViewMgr.gInst().getViewByName('gldBsUi')?.onShow();
  expect(sendMsg).toHaveBeenCalledWith(31203);
  await client.show('gldBsScUi');
  expect(client.texts('', 'gldBsScUi').join()).toMatch(/我的排名：\d/);
  // Reads both numbers from one line of text. If the pattern does not match, they are undefined
  // and become NaN, which fails the comparison that follows.
  const [, score, plunder] = /积分：(\d+)　可抢夺积分：(\d+)/.exec(client.texts('', 'gldBsScUi').join()) ?? [];
  // A quarter of the score can be plundered, rounded down: a score of 103 gives 25.
  expect(Number(plunder)).toBe(Math.floor(Number(score) / 4));
  const plundered = vi.spyOn(GldBsCtrl.gInst(), 'plunder');
  const targets = find({ scope: 'gldBsScUi', path: 'list' }) as List<unknown>;
  // The index counts from zero and the row's name from one: index 5 is list_item6, which has to be
  // in view before it can be read and tapped.
  targets.scrollToIndex(5);
  const sixth = player.request(31205).snatch_list[5];
  expect(client.texts('list_item6', 'gldBsScUi').join()).toContain(
    [sixth?.name, `军团：${sixth?.guild_name}　战力：${sixth?.fc}`].join(),
  );
  expect(client.texts('list_levTxt', 'gldBsScUi')).not.toEqual([]);
  await client.tap('list_item6_actionBtn', 'gldBsScUi');
  // Ids are int64 objects, so their numbers are compared. The row tapped after scrolling must hand
  // over the id of the sixth target and not that of a row drawn in its place earlier.
  expect(plundered.mock.lastCall?.[0].dataNum).toBe(player.request(31205).snatch_list[5]?.id.dataNum);
  await client.show('gldBsUi');
  await client.tap('recordBtn', 'gldBsUi');
  // The server's clock counts seconds and Date wants milliseconds. getMonth() counts from zero,
  // hence the + 1 in the expected text.
  const today = new Date(1000 * NetMgr.gInst().getTime());
  const records = client.texts('', 'gldBsRcrdUi').join();
  for (const text of [`${today.getMonth() + 1}月${today.getDate()}日`, `您抢夺${target?.name}成功，并获得${taken}积分`])
    expect(records).toContain(text);
});

// Attacks three cities on the server, then looks for the sum on both boards. The player's total
// must be in the own line and in the list, and the own guild's line must be found in the guild
// list.
test("the war's boards have the own guild's line and the player's", async () => {
  const view = 'gldWrRank';
  const { player, client } = await open(view);
  client.command('开启跨服军团战');
  // Each attack returns its damage. totalOf() adds the three, and convertNumber() shortens the sum
  // in the same way as the score lines do.
  const damages = [1, 2, 3].map((city_id) => player.request(18133, { city_id }).damage.dataNum);
  const total = convertNumber(totalOf(damages), 1);
  await client.tap({ path: 'tabs', text: '个人排名' }, view);
  expect([client.texts('own_valueLab', view), client.texts('valueTitle', view)]).toEqual([
    [`总伤害：${total}`],
    ['伤害'],
  ]);
  expect(client.texts('list', view)).toContain(total);
  await client.tap({ path: 'tabs', text: '军团排名' }, view);
  const [name = '', note = '', damage = ''] = client.texts('own', view);
  // The own line writes 总伤害： before the amount and the list does not. The prefix is cut off, so
  // that name, note and amount can be looked for as one run of text.
  expect(client.texts('list', view).join()).toContain([name, note, damage.replace('总伤害：', '')].join());
});

/** The board with a party on it, all of whose cells are open. */
async function enterTomb() {
  // Every test of the board starts here: the party is filled with one button and then set out with
  // another, as a player would do it.
  const both = await open('adventureHeroMainUi');
  const { client } = both;
  await client.tap('buzhenBtn', 'adventureHeroMainUi');
  await client.tap('enterBtn', 'adventureHeroMainUi');
  client.act((self) => {
    // Opens the whole board at once, so that tests can go straight to any cell. Rubble is marked
    // as done, while the other cells keep what they hold. The run is changed on the server, so the
    // client learns of it through sendState().
    for (const cell of runs.of(self).cells) assign(cell, { isOpen: true, isDone: cell.type === CellType.rubble });
    sendState(self);
  });
  await client.wait(500);
  return both;
}

// One long walk through the tomb. For each purchase or use it taps an entry other than the first,
// since a screen that ignores the choice would act on the first entry. The steps build on each
// other: the potion kills nobody, the poison raises the kills, and the targets are read after it.
test('in the tomb a potion, a stake and a ware are those that were chosen', async () => {
  const main = 'adventureMainUi';
  const { player, client } = await enterTomb();
  // A deep copy of the run as it is now. Without the copy, a value kept by the test would change
  // along with the server's state.
  const run = () => player.act((self) => structuredClone(runs.of(self)));
  client.act((self) => {
    const { party } = runs.of(self);
    // Five heroes start with 100 of 1000 life, and eleven guards count as fallen. One more kill
    // then passes the target of ten but not that of twenty.
    assign(runs.of(self), {
      kills: 11,
      wounds: party.map((id) => ({ rid: self.id, id, hp: 100, hp_max: 1000, anger: 0 })),
    });
    sendState(self);
  });
  await client.wait(500);
  // Finds the cell by what it holds, because the board's layout is not fixed for the test. The
  // part is named after the cell's id.
  const visit = (type: number) => client.tap(`grid${run().cells.find((cell) => cell.type === type)?.id}`, main);

  await client.tap('lifeBtn', main);
  await client.tap('party_item1', 'adventureUseSpecialUi');
  await client.tap('okBtn', 'adventureUseSpecialUi');
  // The potion gives back half of the full life: 100 + 500 = 600. party_item1 counts from zero, so
  // it is the second hero who is healed.
  expect(run().wounds.map(({ hp }) => hp)).toEqual([100, 600, 100, 100, 100]);
  const lives = [0, 1].map((at) => find({ scope: main, path: `party_item${at}_lifeBar` }) as ProgressBar);
  // The bars must show the same change: 10 * 100 / 1000 is 1 for the first hero and 10 * 600 /
  // 1000 is 6 for the second.
  expect(lives.map(({ value, maximum }) => Math.round((10 * value) / maximum))).toEqual([1, 6]);
  await client.tap('soulBtn', main);
  await client.tap('okBtn', 'adventureUseSpecialUi');
  // Confirming without a target must not spend the potion on anybody. The screen asks for a choice
  // instead.
  expect(client.texts()).toContain('请选择击杀目标');
  await client.tap('foes_item2', 'adventureUseSpecialUi');
  const aims = [1, 2].map((at) => `foes_item${at}_gouGroup`);
  expect(shown('adventureUseSpecialUi', ...aims)).toEqual(aims.slice(1));
  await client.tap('okBtn', 'adventureUseSpecialUi');
  // The ids of the cells that still have a foe. Four are left after the second one was chosen and
  // killed.
  expect(run().cells.flatMap(({ id, foe }) => (foe ? id : []))).toEqual([7, 13, 17, 19]);

  await client.tap('targetBtn', main);
  await client.tap('rows_item2_gainBtn', 'adventureTarAwardUi');
  // Eleven kills and the one just made are 12, so the second target is complete and can be
  // claimed, while the third reads 12/20.
  expect([run().claimed, client.texts('rows_titleLab', 'adventureTarAwardUi').slice(1, 3)]).toEqual([
    [10],
    ['击杀10名守卫(12/10)', '击杀20名守卫(12/20)'],
  ]);
  expect(client.texts('rows_rewards', 'adventureTarAwardUi')).not.toEqual([]);
  ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
  await client.tap('rows_item3_goBtn', 'adventureTarAwardUi');
  expect(ViewMgr.gInst().viewIsVisible('adventureTarAwardUi')).toBe(false);

  const { gold } = player.role;
  await visit(CellType.morra);
  for (const part of ['stake3', 'stake4', 'hand2']) await client.tap(part, 'adventureMorraUi');
  await client.wait(5000, 500);
  // The last stake tapped is the one that counts. The outcome is not fixed, so the difference is
  // taken without its sign: the gold has gone up or down by 200.
  expect(Math.abs(player.role.gold - gold)).toBe(200);
  ViewMgr.gInst().closeExceptPointView(main);

  await visit(CellType.merchant);
  await client.tap('item2_buyGroup', 'adventureMyShopUi');
  await client.tap('okBtn', 'adventureShopBuyUi');
  // The mark for a sold ware must appear on the second entry alone. The merchant of the cell and
  // the one called by token use the same window, which is why it is closed in between.
  expect(shown('adventureMyShopUi', 'item1_yigoumai', 'item2_yigoumai')).toEqual(['item2_yigoumai']);
  await client.tap('closeBtn', 'adventureMyShopUi');
  await client.tap('tokenBtn', main);
  await client.tap('item3_buyGroup', 'adventureMyShopUi');
  await client.tap('okBtn', 'adventureShopBuyUi');
  expect(shown('adventureMyShopUi', 'item2_yigoumai', 'item3_yigoumai')).toEqual(['item3_yigoumai']);
  // Both purchases in one list: item2 of the first merchant is index 1, and item3 of the one
  // called by token is index 5, not 2. The wares of the two visits are therefore kept apart.
  expect(run().wares.map(({ is_sell }) => is_sell)).toEqual([0, 1, 0, 0, 0, 1]);
  await client.tap('closeBtn', 'adventureMyShopUi');
  await client.tap('shopBtn', main);
  await client.tap('item2_buyGroup', 'adventureShopUi');
  await client.tap('okBtn', 'adventureShopBuyUi');
  expect(shown('adventureShopUi', 'item1_yigoumai', 'item2_yigoumai')).toEqual(['item2_yigoumai']);
  // The treasury lists unsold wares first. With indexes 1 and 5 sold, its order begins 0, 2, 3, 4,
  // so its second entry is index 2, the one that has now become sold.
  expect(run().wares.map(({ is_sell }) => is_sell)).toEqual([0, 1, 1, 0, 0, 1]);
  const { supplies } = run();
  // The supplies on the main board are compared with the server's numbers, after the potion and
  // the token have been used.
  expect([supplies.life_potion, supplies.call_shop].map(String)).toEqual(
    ['lifeLab', 'tokenLab'].flatMap((part) => client.texts(part, main)),
  );
});

// Begins with five dots and takes them away one by one, each by an answer that concerns a single
// building. A dot that hung on the wrong answer would break one of the comparisons in between.
test("each building of the guild's hall has the dot of its own concern", async () => {
  const both = await open('guildInfoUi');
  const { player, client } = both;
  // This view is opened as an object and not by name, so its parts are looked for on the stage.
  await client.open(new GuildMainUi());
  const names = ['info', 'active', 'skill', 'fete', 'help', 'dungeon', 'war'];
  // A dot's part is named after its building. Filtering the names keeps the expected lists short
  // and in a fixed order.
  const dots = () => names.filter((name) => shown('stage', `${name}BtnRed`).length > 0);
  expect(dots()).toEqual(['active', 'skill', 'fete', 'help', 'dungeon']);
  await hear(both, 18025, { exp: 29 });
  expect(dots()).toEqual(['skill', 'fete', 'help', 'dungeon']);
  await hear(both, 18035, { fate_type: 1, fate_num: 0 });
  expect(dots()).toEqual(['skill', 'help', 'dungeon']);
  await hear(both, 18052, { fight_count: 2 });
  expect(dots()).toEqual(['skill', 'help']);
  await hear(both, 18000, { name: '白马军', banner: '白马' });
  // The banner is written downwards, one character to a line, while the name stays on one line.
  expect(['flag', 'nameLab'].map((part) => client.texts(part)[0])).toEqual(['白\n马', '白马军']);
  // The level arrives by a message of its own, without a full answer about the guild, and the
  // label must still follow it.
  await tell(client, 18027, { lev: 9, exp: 1 });
  expect(client.texts('levLab')[0]).toMatch(/^9级　成员\d+\/\d+$/);
  const [member] = player.request(18001).members;
  // The last two answers add dots instead of removing them: an applicant lights the info building,
  // and a box of the war lights the war's. A member serves as the applicant because it has the
  // fields needed.
  await hear(both, 18014, { list: member ? [{ ...member, time: 0 }] : [] });
  await hear(both, 18134, { has_box: 1 });
  expect(dots()).toEqual(['info', 'skill', 'help', 'war']);
});

// Each line gives a post, the texts of its buttons, how many of the four members it may manage,
// and what it may do to the lowest of them. The number managed falls with the post: 3, 2, 1, 0.
test.each([
  [Leader, ['改名', '公告', '解散'], 3, ['转让团长', '任命副团长', '任命长老', '踢出军团']],
  [ScoutLeader, ['公告', '退出'], 2, ['任命长老', '踢出军团']],
  [Elder, ['退出'], 1, ['踢出军团']],
  [Member, ['退出'], 0, []],
])('post %i has the buttons %j, and manages %i of four members', async (post, buttons, managed, deeds) => {
  const view = 'guildInfoUi';
  const both = await open(view);
  const { player, client } = both;
  const { members } = player.request(18001);
  // Takes one member of each post, from the highest to the lowest. The elder alone is online, and
  // the others were last seen two hours ago, so the third state must differ from the rest.
  const oneOfEach = [Leader, ScoutLeader, Elder, Member].flatMap((each) => {
    const member = members.find((other) => other.post === each);
    const status = Number(each === Elder);
    const last_login = NetMgr.gInst().getTime() - 2 * HOUR;
    return member ? { ...member, status, last_login, value: 700, daily_value: 30, active_lev: 5 } : [];
  });
  const guild = {
    lev: 3,
    exp: 5,
    fc: 77,
    leader_name: '甲',
    mem_num: 4,
    max_mem_num: 22,
    name: '白马军',
    board: '同心',
  };
  // The members are sent before the guild's own data, which brings the post under test. The values
  // in the header are made up, so that none can be right by chance.
  await hear(both, 18001, { members: oneOfEach });
  await hear(both, 18000, { post, ...guild, flag_id: 3, banner: '白马军' });
  const head = ['flag', 'nameLab', 'leaderLab', 'factsLab', 'expBar', 'boardLab'];
  // The banner has three characters and the flag shows the first two. The experience needed comes
  // from the level's row in the table and not from the answer.
  expect(head.map((label) => client.texts(label, view)[0])).toEqual([
    '白\n马',
    '名称：白马军',
    '团长：甲　成员：4/22',
    '等级：3　战力：77',
    `经验：5/${guildLevels.row(3)?.exp}`,
    '同心',
  ]);
  expect(pictureOf(view, 'flag_flagImg')).toBe('qizhi3');
  expect(client.texts('list_playerName', view)).toEqual(oneOfEach.map(({ name }) => name));
  expect(pictures(view, 'list_postImg')).toEqual(['juntuanzhang', 'futuanzhang', 'zhanglao', 'chengyuan']);
  expect(['renameBtn', 'noticeBtn', 'leaveBtn'].flatMap((button) => client.texts(button, view))).toEqual(buttons);
  const officers = ['recruitBtn', 'settingBtn', 'applyBtn'];
  // An officer may use the three buttons, and for a plain member they are dull but still there.
  expect(dullOf(view, ...officers)).toEqual(post > Member ? [] : officers);
  expect(client.texts('list_valueLab', view)[0]).toBe('贡献：700　活跃等级：5');
  expect(client.texts('list_activeLab', view)[0]).toBe('今日贡献：30');
  expect(client.texts('list_stateLab', view)).toEqual(['离线2小时', '离线2小时', '在线', '离线2小时']);
  expect(client.texts('list_manageBtn', view)).toHaveLength(managed);
  // A plain member has no button to manage others, so there is no window to open for the rest of
  // the test.
  if (managed === 0) return;
  // Row 4 is the plain member, whom each of the remaining posts may manage. The first and last
  // texts of the window are cut off, because they are not among the deeds in the table.
  await client.tap('list_item4_manageBtn', view);
  expect(client.texts('', 'gdMgerSetUi').slice(1, -1)).toEqual(deeds);
  expect(client.texts('whoLab', 'gdMgerSetUi').join()).toContain(oneOfEach[3]?.name);
});

// Puts the five cases of joining into one list: open, on approval, level too low, already applied,
// and full. Then it tests the filter and the note for an empty list.
test('the list of guilds says which can be joined, and how', async () => {
  const player = new TestServer().enter();
  // The player is new and is raised to level 20, exactly the level that the first two guilds
  // require. Equal must be enough, and 21 must not be.
  const client = new TestClient(player, '设等级 20');
  const both = { player, client };
  const [guild] = player.request(18006).guild_list;
  if (!guild) throw new Error('There is no guild');
  await client.open(new GdListUi());
  // The guilds are copies of one, with the changes spread last so that they win. By default 19 of
  // 20 places are taken and level 1 is enough, which leaves each case a single obstacle. The index
  // as banner tells the rows apart.
  const guild_list = [
    { join_type: JoinType.open, join_lev: 20 },
    { join_type: JoinType.approval, join_lev: 20 },
    { join_lev: 21 },
    { in_apply: 1 },
    { mem_num: 20 },
  ].map((changes, at) => ({ ...guild, banner: `${at}`, join_lev: 1, mem_num: 19, max_mem_num: 20, ...changes }));
  await hear(both, 18006, { guild_list });
  // Joins what can be read in a row's flag, buttons and note. Parts that are hidden give no text,
  // so the result shows at once which of the two buttons is offered.
  const offers = () =>
    [1, 2, 3, 4, 5].map((row) =>
      ['flag', 'joinBtn', 'applyBtn', 'needLab'].flatMap((part) => client.texts(`list_item${row}_${part}`)).join(),
    );
  const open = ['0,加入', '1,申请加入', '2,条件不足,需要达到21级', '3,已申请'];
  expect(offers()).toEqual([...open, '4,已满员']);
  expect(client.texts('list_item1')).toEqual([
    '0',
    guild.name,
    `${guild.lev}级`,
    `团长：${guild.leader_name}`,
    '成员：19/20',
    '加入',
  ]);
  await hear(both, 18006, { guild_list: guild_list.toReversed() });
  // The same guilds in the opposite order must give the same offers in that order. It shows that a
  // row which is reused for another guild takes nothing over from the former one.
  expect(offers()).toEqual(['4,已满员', ...open.toReversed()]);
  await client.tap('roomBox');
  // Ticking the box hides the full guild, so the others move up and the fifth row is gone.
  expect(offers()).toEqual([...open.toReversed(), '']);
  await hear(both, 18006, { guild_list: guild_list.slice(-1) });
  // One guild exists but is hidden by the filter. The box has to remain, or the player could not
  // bring it back, and the note for an empty list stays away. With no guild at all it is the other
  // way round.
  expect(shown('stage', 'empty', 'roomBox')).toEqual(['roomBox']);
  await hear(both, 18006, { guild_list: [] });
  expect(shown('stage', 'empty', 'roomBox')).toEqual(['empty']);
});

// Checks the level steps at both ends, the prices of mail and recruiting after the first free one,
// and that forms send what was written in them.
test("officers set the terms in steps of ten levels, and pay for all but the day's first mail and notice", async () => {
  const terms = 'gdJoinSetUi';
  const both = await open(terms);
  const { client } = both;
  // Taps a button and reads both terms, since neither button may change the term that belongs to
  // the other.
  const seen = async (button: string) => {
    await client.tap(button, terms);
    return ['typeLab', 'levLab'].flatMap((label) => client.texts(label, terms)).join();
  };
  expect(await seen('plusBtn')).toBe('需要验证,60级');
  // The upper end is reached at 60, so plus is dull, and so is the button of the kind that is
  // already chosen.
  expect(dullOf(terms, 'plusBtn', 'minusBtn', 'openBtn', 'approvalBtn')).toEqual(['plusBtn', 'approvalBtn']);
  const levels: string[] = [];
  // Seven steps down from 60 go 50, 40, 30, 20, 10, 1, 1. The last step from ten leads to 1 and
  // not to 0, and another tap stays there.
  for (let tap = 0; tap < 7; tap++) levels.push(await seen('minusBtn'));
  expect(levels.slice(-3)).toEqual(['需要验证,10级', '需要验证,1级', '需要验证,1级']);
  // From 1 the next step up is 10 and not 11, so the levels return to full tens.
  expect([await seen('plusBtn'), await seen('openBtn')]).toEqual(['需要验证,10级', '不要验证,10级']);

  await client.show('gdCgeNoticeUi');
  expect(client.texts('textInput', 'gdCgeNoticeUi')).toEqual([both.player.request(18000).board]);

  await client.show('guildMailUi');
  const mail = () => ['countLab', 'cost', 'okBtn'].flatMap((part) => client.texts(part, 'guildMailUi'));
  // No price is listed while the mail is free, as that part is hidden. After one mail the price of
  // 50 appears and the button's text changes.
  expect(mail()).toEqual(['每日最多可发送五次（0/5）', '免费发送']);
  await tell(client, 18023, { count: 1 });
  expect(mail()).toEqual(['每日最多可发送五次（1/5）', '50', '发送']);
  await client.show('gdRecruitUi');
  expect(client.texts('descLab', 'gdRecruitUi').join()).toContain('每日首次免费');
  await tell(client, 18022, { count: 1 });
  expect(client.texts('descLab', 'gdRecruitUi').join()).toContain('是否花费20元宝再发布一次');
  const write = (texts: Record<string, string>, scope: Scope = 'stage') => {
    // Sets the inputs directly, because there is no typing in the test. The scope is needed for a
    // view opened by name; one opened as an object is found on the stage.
    for (const [path, text] of Object.entries(texts)) assign(find({ scope, path }) as TextInput, { text });
  };
  await client.show('guildMailUi');
  write({ titleInput: '军令', contentInput: '今晚攻城' }, 'guildMailUi');
  await client.tap('okBtn', 'guildMailUi');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(18048, { title: '军令', content: '今晚攻城' });
  ViewMgr.gInst().closeAllView();
  await client.open(new GdCreateUi());
  write({ nameInput: '常山义军', noticeInput: '同心' });
  // One tap on plus takes the level from 1 to 10, which is the need_lev in the request. The banner
  // expected there is the first two characters of the name.
  for (const part of ['plusBtn', 'approvalBtn', 'createBtn']) await client.tap(part);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(18003, {
    name: '常山义军',
    board: '同心',
    join_type: JoinType.approval,
    need_lev: 10,
    flag_id: 1,
    banner: '常山',
  });
  await client.show('guildMailUi');
  // Five mails are the day's limit, and the sixth attempt must be answered with a tip.
  await hear(both, 18000, { mail_count: 5 });
  await client.tap('okBtn', 'guildMailUi');
  expect(client.texts()).toContain('军团每日发送数量已达上限');
});

// Covers the level and its reward, the list of deeds with their limits, the preview, and where the
// button of each deed leads.
test('activeness: what a level gives, what is done, and where each deed leads', async () => {
  const view = 'gdHyUi';
  const both = await open(view);
  const { client } = both;
  // Collects the texts that depend on level and experience. A part without text adds nothing, so
  // the list gets shorter where something is hidden.
  const own = () => ['levLab', 'expBar', 'gainsLab', 'attr1', 'needLab'].flatMap((part) => client.texts(part, view));
  const events = [
    { type: 1, count: 1 },
    { type: 2, count: 3 },
  ];
  const gains = { daily_exp: 7, week_exp: 8 };
  expect(shown(view, 'getBtn_redDot')).toEqual(['getBtn_redDot']);
  await hear(both, 18025, { lev: 2, exp: 0, events, ...gains });
  expect(shown(view, 'getBtn_redDot')).toEqual([]);
  const today = '今日已获活跃：7　本周已获活跃：8';
  // The bonus is 60 per level: level 2 gives 120 and the next adds 60. At level 40 it is 2400, and
  // there is nothing to add.
  expect(own()).toEqual(['活跃等级：2', '0/70', today, '生命：120 +60', '活跃等级3级领取']);
  expect(client.texts('rewards', view)).toEqual(['140', '20']);
  // The counts come from the events by type: type 1 has 1 and type 2 has 3. The third deed has no
  // event and counts as 0.
  expect(client.texts('list_countLab', view).slice(0, 3)).toEqual(['次数限制：1/2', '次数限制：3/3', '次数限制：0/2']);
  expect(client.texts('list_item2', view)).toEqual(['提升军团技能', '次数限制：3/3', '单次活跃：5', '前往']);
  const parts = (name: string) => [1, 2, 3].map((row) => `list_item${row}_${name}`);
  expect(shown(view, ...parts('doneImg'))).toEqual(['list_item2_doneImg']);
  // The reward is dull because 0 of 70 points are there, and the second deed because its three
  // times are used up. The other deeds can still be gone to.
  expect(dullOf(view, 'getBtn', ...parts('goBtn'))).toEqual(['getBtn', 'list_item2_goBtn']);
  await hear(both, 18025, { lev: 40, exp: 9999, ...gains });
  // At the highest level the bar may hold more than it needs, and the label says that the end is
  // reached although the points would be enough.
  expect(own()).toEqual(['活跃等级：40', '9999/830', today, '生命：2400', '已达最高等级']);

  await client.tap('previewLab', view);
  const second = ['活跃达到 2 级领取', '120', '20'];
  expect(client.texts('', 'gdHyAwUi').slice(3, 6)).toEqual(second);

  // The destination of each deed in the order of the rows. Some deeds share a view, so the loop
  // goes by row and not by destination.
  const places: ViewId[] = ['gdDgnUi', 'gdSkillUi', 'gdDgnUi', 'shopUi', 'gdFeteUi', 'gdFeteUi', 'gdFeteUi'];
  for (const [index, place] of places.entries()) {
    // Shown again in each pass, since going to a deed closes this view, as the last comparison in
    // the loop demands.
    await client.show(view);
    await client.tap(`list_item${index + 1}_goBtn`, view);
    const open = ViewMgr.gInst().openViews.map(({ viewId }) => viewId);
    expect(open, `deed ${index + 1}`).toContain(place);
    expect(open).not.toContain(view);
  }
});

// Reads the price from the screen before each upgrade and compares it with what the player has
// really lost. It then checks a row of mixed levels and one at the limit.
test("a skill's next level costs what the screen says, and adds what it says", async () => {
  const view = 'gdSkillUi';
  const both = await open(view);
  const { client, player } = both;
  const amounts = () => [player.role.coin, player.owned(BASE_ID_CONTRIBUTION)];
  // Each upgrade moves on to the next of six skills, so twelve taps are two rounds and bring all
  // six to level 2. One more tap then makes the first Lv.3.
  for (let level = 0; level < 12; level++) {
    // A cost is written as owned and needed with a slash between them. The part after the slash is
    // the price.
    const price = [1, 2].map((at) => Number(client.texts(`cost${at}`, view).join('').split('/').at(-1)));
    const before = amounts();
    await client.tap('upBtn', view);
    // The difference is taken for both currencies at once, in the order of the two cost labels:
    // coins first and then contribution.
    expect(amounts().map((left, at) => Number(before[at]) - Number(left))).toEqual(price);
  }
  await client.tap('upBtn', view);
  expect(client.texts('levLab', view)).toEqual(['Lv.3', ...Array(5).fill('Lv.2')]);
  // Half a percent per level: level 3 gives 1.5% and level 2 gives 1%. The skill that is next
  // shows what it would gain as well.
  expect([1, 2, 3].flatMap((at) => client.texts(`attr${at}`, view))).toEqual([
    '攻击加成 1.5%',
    '生命加成 1% +0.5%',
    '物防加成 1%',
  ]);
  const icons = [1, 2, 3].map((at) => `item${at}_icon`);
  expect(dullOf(view, ...icons)).toEqual(icons.slice(1));
  expect(shown(view, 'item1_selectImg', 'item2_selectImg', 'item3_selectImg')).toEqual(['item2_selectImg']);
  expect(shown(view, 'upBtn', 'fullLab')).toEqual(['upBtn']);
  const pos_lev_list = icons.map((_, index) => ({ pos: index + 1, lev: 40 }));
  // Puts all six skills of the first career at level 40, the limit. Button, price and selection
  // must disappear, and the label for the full state takes their place.
  await hear(both, 18030, {
    list: [{ career: 1, pos_lev_list: [...pos_lev_list, ...[4, 5, 6].map((pos) => ({ pos, lev: 40 }))] }],
  });
  expect(shown(view, 'upBtn', 'fullLab', 'cost1', 'item1_selectImg')).toEqual(['fullLab']);
  expect(dullOf(view, ...icons)).toEqual([]);
});

// Compares the three rites before and after one is held, first by an answer from the test and then
// by really holding one.
test('of the three rites the one that was held is marked, and none can be held after it', async () => {
  const view = 'gdFeteUi';
  const both = await open(view);
  const { client } = both;
  const rites = [1, 2, 3].map((at) => `feteGroup${at}`);
  const price = () => rites.flatMap((rite) => client.texts(`${rite}_cost`, view));
  // A rite's price is shown just as long as it can be held. The same reading is therefore used
  // below to see that the prices are gone, and later that they are back.
  expect(price()).toEqual(['2.0万', '100', '300']);
  const gains = rites.map((rite) => client.texts(`${rite}_gains`, view).join());
  expect(gains).toEqual(['100,50', '250,100', '800,200']);
  expect(rites.map((rite) => client.texts(`${rite}_nameLab`, view)[0])).toEqual(['焚香', '献酒', '太牢']);
  expect(rites.map((rite) => pictureOf(view, `${rite}_icon`))).toEqual([1, 2, 3].map((type) => `jt_icon_jisi${type}`));
  // The second rite is reported as held. It gets the mark, the other two say that they cannot be
  // held, and its own place for the price stays without text.
  await hear(both, 18035, { fate_type: 2, fate_num: 2000 });
  expect(client.texts('progressLab', view)).toEqual(['今日献祭进度：2000']);
  expect(price()).toEqual([]);
  expect(shown(view, ...rites.map((rite) => `${rite}_yiwancheng`))).toEqual(['feteGroup2_yiwancheng']);
  expect(rites.map((rite) => client.texts(`${rite}_expend`, view).join())).toEqual(['不可祭祀', '', '不可祭祀']);
  // A claimed chest has the state asked for anew.
  await tell(client, 18037, DONE);
  // The server itself knows of no rite held today, so its fresh answer undoes the state that the
  // test had sent. This time the second rite is really held.
  expect(price()).toHaveLength(3);
  await client.tap('feteGroup2_expend', view);
  expect(shown(view, ...rites.map((rite) => `${rite}_yiwancheng`))).toEqual(['feteGroup2_yiwancheng']);
});

// Goes through the three pages of aid: the own pleas, those of others, and the records. Last, it
// checks that each page can be reached from elsewhere.
test('aid: a plea is for another fragment than the first, and says how far it is', async () => {
  const view = 'gdHpUi';
  const both = await open(view);
  const { client } = both;
  await client.tap('myItem1_add', view);
  // Two fragments are tapped in turn, and the tick has to move to the second. The first entry
  // alone would not show that the choice is respected.
  for (const item of ['item1', 'item2']) await client.tap(item, 'gdHpSelUi');
  expect(shown('gdHpSelUi', 'item1_gouGroup', 'item2_gouGroup')).toEqual(['item2_gouGroup']);
  expect(pictures('gdHpSelUi', 'realmImg')).toEqual([1, 2, 3, 4].map((realm) => `sys_icon_zy${realm}`));
  await client.tap('callBox', 'gdHpSelUi');
  const request = vi.spyOn(GuildCtrl.gInst(), 'request');
  await client.tap('okBtn', 'gdHpSelUi');
  // The window's second entry is HELP_FRAGMENTS[1]. The ticked box adds a second request, 18046,
  // which calls for help and must follow the plea itself.
  const plead = [18041, { pos: 1, base_id: HELP_FRAGMENTS[1] }];
  expect(request.mock.calls.slice(0, 2)).toEqual([plead, [18046]]);
  await client.tap('myItem2_add', view);
  // A fragment that is already being asked for is locked for the second plea. Tapping it chooses
  // nothing, so confirming brings the request to choose.
  expect(shown('gdHpSelUi', ...[1, 2, 3, 4].map((at) => `item${at}_imgLock`))).toEqual(['item2_imgLock']);
  await client.tap('item2', 'gdHpSelUi');
  await client.tap('okBtn', 'gdHpSelUi');
  expect(client.texts()).toContain('请选择需要援助的碎片');
  await client.tap('closeBtn', 'gdHpSelUi');

  const plea = { base_id: HELP_FRAGMENTS[1] ?? 0, max_count: 5 };
  // Both pleas are filled with 5 of 5. From the first 2 have been taken, which leaves 3 to claim,
  // and from the second all 5, so it is marked as complete.
  const my_list = [
    { ...plea, pos: 1, be_count: 5, reward_count: 2 },
    { ...plea, pos: 2, be_count: 5, reward_count: 5 },
  ];
  await hear(both, 18040, { my_list });
  const texts = [1, 2].map((pos) => client.texts(`myItem${pos}`, view));
  expect(texts).toEqual([
    ['5星蜀国随机碎片', '收到援助：5/5', '可领取:3', '领取'],
    ['5星蜀国随机碎片', '收到援助：5/5'],
  ]);
  expect(shown(view, 'myItem1_compImg', 'myItem2_compImg')).toEqual(['myItem2_compImg']);
  expect(client.texts('finalLab', view).join()).toContain('1/2');
  // Two have arrived and two have been taken, so nothing can be claimed at present. The plea is
  // not full either, and the button stays dull while it waits.
  await hear(both, 18040, { my_list: [{ ...plea, pos: 1, be_count: 2, reward_count: 2 }] });
  expect([client.texts('myItem1_stateLab', view), dullOf(view, 'myItem1_hpBtn')]).toEqual([
    ['等待援助'],
    ['myItem1_hpBtn'],
  ]);
  // Turns the positions round: 3 - 1 = 2 and 3 - 2 = 1. The plea that comes first in the list now
  // belongs to the second place, and the request must carry its pos and not its index.
  await hear(both, 18040, { my_list: my_list.map((own) => ({ ...own, pos: 3 - own.pos })) });
  await client.tap('myItem2_hpBtn', view);
  expect(request).toHaveBeenCalledWith(18043, { pos: 2 });
  ViewMgr.gInst().closeExceptPointView(view);
  await client.tap('tabs_tab2', view);
  // The free tries are used first, then those for VIPs. Of three each, count 2 leaves one free,
  // vip_count 2 leaves one VIP try, and vip_count 3 leaves none.
  const aid = async (count: number, vip_count: number) => {
    await hear(both, 18040, { count, vip_count, max_vip_count: 3 });
    return [client.texts('list_aidBtn', view)[0], ...client.texts('countLab', view)];
  };
  expect([await aid(2, 0), await aid(3, 2), await aid(3, 3)]).toEqual([
    ['免费援助', '今日免费援助次数：1/3'],
    ['VIP援助', '今日VIP援助次数：1/3'],
    ['不可援助', '今日VIP援助次数：0/3'],
  ]);
  const other = { ...plea, id: int64.from(7), name: '甲', be_count: 1, reward_count: 0 };
  // Two pleas of the same player with the same fragment. They differ in pos alone, so the request
  // from the second row proves that pos is taken from the row.
  await hear(both, 18040, { list: [1, 2].map((pos) => ({ ...other, pos })) });
  expect(client.texts('list_item2', view)).toEqual(['甲', '5星蜀国随机碎片', '1/5', '免费援助']);
  expect(new Set(pictures(view, 'list_realmImg'))).toEqual(new Set(['sys_icon_zy2']));
  await client.tap('list_item2_aidBtn', view);
  expect(request).toHaveBeenCalledWith(18042, { id: other.id, pos: 2 });
  // It has been filled by somebody else.
  expect(request).toHaveBeenLastCalledWith(18040);
  await hear(both, 18040, { list: [] });
  expect(client.texts('othersPage', view)[0]).toBe('暂时无人求助');
  await client.tap('tabs_tab3', view);
  const names = { role_name1: '甲', role_name2: '乙', vip_lev: 1, vip_lev2: 1 };
  await tell(client, 18047, {
    my_list: [1, 2].map((opera_type) => ({ ...names, time: 0, opera_type, base_id: plea.base_id, num: 1 })),
    other_list: [{ ...names, time: 0, opera_type: 1, base_id: plea.base_id, num: 2 }],
  });
  // The records contain markup in square brackets, which is cut out before comparing. What remains
  // shows the three wordings: aid given, aid received, and aid between two others.
  expect(
    client
      .texts('records', view)
      .join()
      .replace(/\[.*?\]/g, ''),
  ).toBe(
    '我的记录,您援助了  甲 5星蜀国随机碎片*1\n甲  援助了您 5星蜀国随机碎片*1,同袍的记录,甲  援助了  乙 5星蜀国随机碎片*2',
  );

  const pages = () => shown(view, 'ownPage', 'othersPage', 'recordsPage');
  for (const [place, page] of [
    ['guildHelp', 'ownPage'],
    ['guildHelpOthers', 'othersPage'],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    // Opens the pages by the names used elsewhere in the game. All views are closed first, so the
    // page that appears was chosen by the place and not left over from a tab tapped before.
    openPlace(place);
    await client.wait(1000);
    expect(pages()).toEqual([page]);
  }
});

// Checks how the chapters are marked, what the chosen one shows, the ranking of its damage, and
// the countdowns for inspiration and rallying.
test("the dungeon's chapters are locked, open or done, and each has its own rewards", async () => {
  const view = 'gdDgnUi';
  const both = await open(view);
  const { client } = both;
  // Lists the chapters that show a certain mark. An empty result means that no chapter does.
  const marks = (part: string) => [1, 2, 3, 4, 5].filter((at) => shown(view, `chapters_item${at}_${part}`).length > 0);
  const buttons = () => dullOf(view, 'attackBtn', 'sweepBtn', 'inspireBtn');
  expect(buttons()).toEqual(['sweepBtn', 'inspireBtn']);
  // Chapters 1 and 2 are done and 3 is the current one, which leaves 4 and 5 locked. That gives
  // all three kinds of chapter at once.
  const list = [1, 2, 3].map((id) => ({ id, is_fin: Number(id < 3) }));
  await hear(both, 18050, { cur_id: 3, list });
  // Opens the window of rank rewards and picks the two texts of the best rank. It closes the
  // window again, so the next call reads the rewards of the chapter chosen by then.
  const bestRank = async () => {
    await client.tap('rankBtn', view);
    const texts = client.texts('', 'rankRwUi');
    ViewMgr.gInst().closeExceptPointView(view);
    return texts.slice(3, 5);
  };
  expect(await bestRank()).toEqual(['260', '60']);
  await client.tap('chapters_item4', view);
  expect(client.texts()).toContain('通关前一章后解锁');
  // Forgets the figures drawn so far. The next call must report one hero alone, the leader of the
  // chapter that is tapped next.
  figures();
  await client.tap('chapters_item2', view);
  expect(['selectImg', 'lockImg', 'killedGroup'].map(marks)).toEqual([[2], [4, 5], [1, 2]]);
  expect(shown(view, 'killedGroup', 'hpBar', 'empty')).toEqual(['killedGroup', 'empty']);
  // A finished chapter can neither be attacked nor swept, and inspiring is of no use there, so all
  // three buttons are dull.
  expect(buttons()).toEqual(['attackBtn', 'sweepBtn', 'inspireBtn']);
  expect(client.texts('chapters_nameLab', view).slice(0, 3)).toEqual(['广宗破贼', '汜水关', '火烧洛阳']);
  expect(figures()).toEqual([405100]);
  expect(['hurtRewards', 'killRewards'].map((part) => client.texts(part, view))).toEqual([
    ['60'],
    ['40', '2.0万', '400'],
  ]);
  expect(await bestRank()).toEqual(['240', '50']);
  const own = both.player.act(({ id }) => id);
  const striker = { role_lev: 7, role_vip: 0, role_looks: [] };
  // The second striker has the player's own id. The names are made up, so the player's rank 2
  // below can be found by that id alone.
  const rank_list = ['甲', '乙'].map((role_name, at) => ({
    ...striker,
    role_name,
    role_id: int64.from(at === 0 ? 0 : own),
    total_hurt: int64.from(30 - at),
  }));
  await hear(both, 18051, { rank_list }, { id: 2 });
  expect(client.texts('ranks', view)).toEqual(['7', '甲', '30', '7', '乙', '29']);
  expect(pictures(view, 'ranks_rankImg')).toEqual(['sys_icon_pm01', 'sys_icon_pm02']);
  const bars = [1, 2].map((at) => find({ scope: view, path: `ranks_item${at}_hurtBar` }) as ProgressBar);
  // The bars are measured against the strongest: 30 of 30 is full, and 29 of 30 is a little less.
  expect(bars.map(({ value, maximum }) => value / maximum)).toEqual([1, 29 / 30]);
  await client.tap('rankBtn', view);
  expect(client.texts('myRankLab', 'rankRwUi')).toEqual(['2']);
  ViewMgr.gInst().closeExceptPointView(view);
  const time = NetMgr.gInst().getTime();
  // Three inspirations give 3 * 2 = 6 percent. They end after 60 seconds, while the next rally is
  // possible after 600, so just one of the two countdowns runs out during the wait.
  await hear(both, 18052, { gw_count: 3, gw_end_time: time + 60, next_mass_time: time + 600 });
  expect(client.texts('inspireLab', view).join()).toContain('伤害+6%');
  expect([buttons(), shown(view, 'rallyLab')]).toEqual([['attackBtn', 'sweepBtn'], ['rallyLab']]);
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await client.wait(60_000, 1000);
  // The ranking is still refreshed for chapter 2, the one the player is looking at, and not for
  // the current chapter 3.
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(18051, { id: 2 });
  expect(client.texts('inspireLab', view)).toEqual(['鼓舞士气，提升伤害']);
  expect([buttons(), shown(view, 'rallyLab')]).toEqual([['attackBtn', 'sweepBtn', 'inspireBtn'], ['rallyLab']]);
});

// Each line gives an hour, the title expected at it, the buttons that are shut, and the counter
// that is shown. The hours lie before, within, between and after the phases from 8 to 14 and from
// 14 to 20.
test.each([
  [7, '活动开始时间：00:59', ['jgBtn', 'qdBtn'], []],
  [13, '挑战剩余时间：00:59', ['qdBtn'], ['lbJgNum']],
  [15, '抢夺剩余时间：04:59', ['jgBtn'], ['lbQdNum']],
  [20, '每天08:00开启', ['jgBtn', 'qdBtn'], []],
])("at %i o'clock the guild's boss says %s", async (hour, title, shut, counted) => {
  const view = 'gldBsUi';
  // Local time is used, so the hour is the one that the game shows. An instant after the full hour
  // the rest reads 00:59 or 04:59.
  const time = new Date(2026, 0, 5, hour).getTime();
  const { client } = await open(view, new TestServer(undefined, 1, undefined, time));
  expect(client.texts('timeLab', view).join()).toContain(title);
  expect([client.texts('nameLab', view), pictureOf(view, 'realmImg')]).toEqual([['华雄'], 'sys_icon_zy4']);
  expect(figures().at(-1)).toBe(405100);
  expect(dullOf(view, 'jgBtn', 'qdBtn')).toEqual(shut);
  // The tries left are shown in their own phase alone, which is why the other label must not have
  // this text.
  expect(['lbJgNum', 'lbQdNum'].filter((label) => client.texts(label, view).join() === '剩余次数：3')).toEqual(counted);
  const bars = { jgBtn: '每天08:00-14:00为军团boss挑战阶段', qdBtn: '每天14:00-20:00为军团boss抢夺阶段' };
  for (const [button, bar] of Object.entries(bars)) {
    await client.tap(button, view);
    // A shut button answers with its hours, and an open one must not. Tips and windows are closed
    // afterwards, because the text is looked for on the whole stage.
    expect(client.texts().includes(bar)).toBe(shut.includes(button));
    ViewMgr.gInst().closeTips();
    ViewMgr.gInst().closeExceptPointView(view);
  }
});

// Compares places that have rewards with no place at all, on the boss's boards and in the window
// of rewards.
test("the boss's board has an own line only for who has a place on it, and the rewards of that place", async () => {
  const both = await open('gldBsUi');
  const { client } = both;
  const own = () => client.texts('ownGroup', 'gldBsUi');
  const rank_list = [{ name: '乙', num: 12, nth: 4, score: 90 }];
  // The own guild is fifth and not among the guilds listed, so its line has to come from the self
  // fields of the answer.
  await hear(both, 31202, { rank_list, name: '甲', self_guild_nth: 5, self_guild_score: 70 });
  expect(client.texts('list', 'gldBsUi')).toEqual(['4', '乙', '（12人）', '90']);
  expect(own()).toEqual(['5', '甲', '总积分：70']);
  await hear(both, 31202, { num: 0 });
  expect(own()).toEqual([]);
  await client.tap('board_tabs_tab2', 'gldBsUi');
  // A player's value is the sum of both scores: 50 + 7 = 57.
  const scores = { boss_score: int64.from(50), snatch_score: int64.from(7) };
  await hear(both, 31203, { rank_list: [{ name: '丙', vip_lev: 0, nth: 4, ...scores }] });
  // This comes too late.
  await hear(both, 31202, { rank_list });
  // The answer for the guilds arrives while the players' tab is open. It must not replace the
  // players' list, which is what is compared here.
  expect(client.texts('list', 'gldBsUi')).toEqual(['4', '丙', '57']);
  await hear(both, 31203, { rank_list: [] });
  expect(client.texts('emptyLab', 'gldBsUi')).toEqual(['暂无排名']);

  const view = 'gldBsRwrdUi';
  await client.show(view);
  // Rank, rewards and the note that there are none, read together. Of the last two one is empty,
  // depending on whether there is a place.
  const place = () => ['myRankLabel', 'gpReward', 'noRewardLabel'].map((part) => client.texts(part, view).join());
  await hear(both, 31207, { self_guild_nth: 2 });
  expect(place()).toEqual(['军团排名：2', '240,12.0万', '']);
  // A rank has two texts in the list, so the second rank is at indexes 2 and 3. They must equal
  // the rewards shown for the own place 2.
  expect(client.texts('itemList', view).slice(2, 4)).toEqual(['240', '12.0万']);
  // Place 0 means not being ranked at all. It must not be shown as a number or lead to the rewards
  // of some rank.
  await hear(both, 31207, { self_guild_nth: 0 });
  expect(place()).toEqual(['未上榜', '', '暂无奖励']);
  await client.tap('tabs_tab2', view);
  await hear(both, 31208, { self_nth: 5 });
  expect(place()).toEqual(['我的排名：5', '50,1.5万,5', '']);
});

// Follows a cross-server war from the map to a city's window and on to the attack, with the flags
// telling own cities from those of others.
test("the war's map shows whose a city is, and its window the city that was tapped", async () => {
  const view = 'gldWrUi';
  const both = await open(view);
  const { client, player } = both;
  expect(shown(view, 'btAwKf', 'gpNums', 'lbServers')).toEqual([]);
  // The command starts the war on the server. The view is shown again, so that it asks for the
  // state that has changed.
  client.command('开启跨服军团战');
  await client.show(view);
  const { guild_id, name } = player.request(18000);
  const own = { guild_id, guild_name: name };
  const { city_occupy } = player.request(18126);
  // City 2 is given to the own guild. For the others the condition is false, and spreading false
  // adds nothing, so they keep their holders.
  await hear(both, 18126, { city_occupy: city_occupy.map((city) => ({ ...city, ...(city.city_id === 2 && own) })) });
  await hear(both, 18135, { my_zone_id: 1, zone_list: [{ zone_id: 3 }, { zone_id: 1 }] });
  // One of three tries is used, so the label has to say 2.
  await hear(both, 18125, { challenge_times: 1 });
  expect(shown(view, 'btAwKf', 'gpNums')).toEqual(['btAwKf', 'gpNums']);
  await client.tap('btAwKf', view);
  expect(client.texts('', 'rankRwUi')).toContain('暂无奖励');
  ViewMgr.gInst().closeExceptPointView(view);
  expect(await client.ways(view, 'btRank')).toEqual(['gldWrRank']);
  expect(client.texts('lbServers', view)).toEqual(['跨服参战：S3　S1（本服）']);
  expect(client.texts('lbNums', view)).toEqual(['挑战剩余次数：2']);
  const flag = (at: number) => pictureOf(view, `gpCity${at}_flag_flagImg`);
  // Three kinds of city at once: 1 belongs to another guild, 2 to the own one, and 7 to nobody.
  // The last one shows just its name, without flag or server.
  expect(client.texts('gpCity2', view)).toEqual(['汉\n室', '长安', 'S1']);
  expect(client.texts('gpCity7', view)).toEqual(['合肥']);
  expect([1, 2, 7].map((at) => pictureOf(view, `gpCity${at}_imgCity`))).toEqual(
    [3, 2, 1].map((kind) => `jt_pic_cheng${kind}`),
  );
  expect([flag(1), flag(2), flag(7)]).toEqual(['jt_pic_qi1', 'jt_pic_qi2', '']);
  // It has been lost again.
  await client.wait(10_000, 1000);
  // After ten seconds the map asks for the cities again. The server's answer does not have the
  // change made above, so the flag turns back without a tap.
  expect(flag(2)).toBe('jt_pic_qi1');
  await client.tap('gpCity2', view);
  figures();
  await client.show('gldWrCtInfo');
  // The city's guard is drawn once. The figures recorded earlier were forgotten right before the
  // window was shown.
  expect(figures()).toEqual([405010]);
  const city = ['titleLabel', 'holderLab', 'triesLab', 'guardLab'].flatMap((part) => client.texts(part, 'gldWrCtInfo'));
  expect(city).toEqual(['长安', '目前占领军团：S1.白马义从', '剩余可攻打次数：2', '长安守城将']);
  await hear(both, 18125, { challenge_times: 2 });
  expect(client.texts('triesLab', 'gldWrCtInfo')).toEqual(['剩余可攻打次数：1']);
  // Every city now has the own guild as holder, but with zone 4. The prefix must follow the answer
  // and not the player's own zone.
  await hear(both, 18126, { city_occupy: city_occupy.map((each) => ({ ...each, ...own, zone_id: 4 })) });
  expect(client.texts('holderLab', 'gldWrCtInfo')).toEqual([`目前占领军团：S4.${name}`]);
  await client.tap('btFight', 'gldWrCtInfo');
  expect(client.texts('titleLabel', 'gldWrFight')).toEqual(['长安']);
  expect(client.texts('rewards', 'gldWrFight')).toEqual(['100', '2.0万', '5000']);
  expect(client.texts('defenders', 'gldWrFight')).toEqual(expect.arrayContaining(['西凉铁卫', '董卓', '公孙瓒']));
  // Two reasons that forbid the attack. The first line has no tries left, and the second has one
  // try but a member who joined too late, so each message can come from one cause alone.
  for (const [times, is_before, bar] of [
    [3, 1, '剩余挑战次数不足'],
    [2, 0, '需在挑战阶段前加入军团才能挑战'],
  ] as const) {
    await hear(both, 18125, { challenge_times: times });
    await hear(both, 18134, { is_before });
    await client.tap('btFight', 'gldWrFight');
    expect(client.texts()).toContain(bar);
  }
  await client.tap('btClose', 'gldWrFight');
  await client.tap({ path: 'board_tabs', text: '个人排名' }, 'gldWrCtInfo');
  // The attack happens on the server behind the client's back, and its messages are thrown away.
  // The window can then learn of the damage by its own refresh after five seconds, and by nothing
  // else.
  const { damage } = player.request(18133, { city_id: 2 });
  player.inbox = [];
  await client.wait(5000, 1000);
  expect(client.texts('own_valueLab', 'gldWrCtInfo')).toEqual([`总伤害：${convertNumber(damage.dataNum, 1)}`]);
  player.request(18133, { city_id: 3 });
  player.inbox = [];
  await client.show(view);
  // Another attack, made in the same way, has won city 3. Showing the map again is enough for its
  // flag to become the own guild's.
  expect(flag(3)).toBe('jt_pic_qi2');
});

// Runs through the box types, then opens a box and checks that the award lands in the right place.
test("a war's boxes are named after the guild's rank, and the opened ones show what was in them", async () => {
  const view = 'gldWrAward';
  const both = await open(view);
  const { client } = both;
  expect(shown(view, 'gpNull', 'lbTime')).toEqual(['gpNull']);
  // The deadline travels with the war's base data and not with the boxes, so it is sent first and
  // read when the boxes are drawn.
  await hear(both, 18125, { box_etime: NetMgr.gInst().getTime() + 3600 });
  const opened = { pos: 2, award_id: 10, role_id: 1, role_name: '甲' };
  await hear(both, 18131, { all_num: 3, type: 1 });
  expect(shown(view, 'gpNull')).toEqual([]);
  const titles: string[] = [];
  const closed: string[] = [];
  // Types 1 to 4 have a title and a picture each. Type 9 is past both lists: the title falls back
  // to the last one, while the picture stays empty.
  for (const type of [1, 2, 3, 4, 9]) {
    await hear(both, 18131, { all_num: 3, type, award_list: [opened] });
    titles.push(...client.texts('lbTitle', view));
    closed.push(pictureOf(view, 'list_item1_boxImg'));
  }
  expect(closed).toEqual(['jt_pic_bx2', 'jt_pic_bx01', 'jt_pic_bx1', 'jt_pic_bx0', '']);
  expect(titles).toEqual(['冠军', '亚军', '季军', '激励', '激励'].map((rank) => `军团战${rank}宝箱`));
  const boxes = [1, 2, 3].map((at) => `list_item${at}_boxImg`);
  // Box 2 has been opened, so its picture is hidden and the item takes its place. The other two
  // can still be tapped.
  expect(shown(view, 'gpNull', ...boxes)).toEqual([boxes[0], boxes[2]]);
  expect([1, 2].map((at) => client.texts(`list_item${at}`, view))).toEqual([[], ['600', '甲']]);
  await client.tap('list_item3_boxImg', view);
  expect(vi.mocked(NetMgr.gInst().sendMsg).mock.lastCall).toEqual([18132, { pos: 3 }]);
  // The answer to opening concerns box 3 alone. It must be added to the award that is already
  // known, so both names are read afterwards.
  await tell(client, 18132, { code: 1, msg: '', ...opened, pos: 3, role_name: '乙' });
  expect([2, 3].map((at) => client.texts(`list_item${at}`, view)[1])).toEqual(['甲', '乙']);
  // A little of the hour has passed by now, so the label begins at 59 minutes and the seconds are
  // left open.
  expect(client.texts('lbTime', view).join()).toMatch(/^请在0?0:59:\d\d内领取宝箱$/);
});

// Checks the siege's map through its phases, then the cities, the leader, the notice and the small
// map. Most states are sent by the test, as playing through a season would take too long.
test("the siege's map says what its phase allows, and who may see and do what", async () => {
  const view = 'siegeUi';
  const both = await open(view);
  const { client, player } = both;
  const now = NetMgr.gInst().getTime();
  const parts = [
    'startLab',
    'deployGroup',
    'hintGroup',
    'deployRed',
    'deployedMark',
    'thresholdBtn',
    'editBtn',
    'hiddenLab',
  ];
  const { city_list } = player.request(31901, { type: 1 });
  // City 8 alone gets teams, a flag and a truce of 600 seconds. Its three marks can then be told
  // from cities 2 and 9, which must stay bare.
  const cities = city_list.map((city) =>
    city.city_id === 8 ? { ...city, role_num: 7, is_flag: 1, war_rest_time: now + 600 } : city,
  );
  const marks = ['ct8_countGroup', 'ct8_markImg', 'ct8_restGroup'];
  // The battle began 720 seconds ago, which the label gives as 12 minutes.
  const state = { battle_s_time: now - 720, city_list: cities };
  // Each line has the changed fields, the phase's text and the parts that must be seen. With
  // can_see 0 the count and the flag of city 8 disappear, but its truce remains visible.
  for (const [changes, phase, expected] of [
    [{ status: Phase.deploy }, '编队阶段', ['startLab', 'deployGroup', 'hintGroup', 'deployRed', ...marks]],
    [{ status: Phase.deploy, is_embattle: 1 }, '编队阶段', ['startLab', 'deployGroup', 'deployedMark', ...marks]],
    [{ status: Phase.battle, is_leader: 1 }, '交战中 已战12分钟', ['thresholdBtn', 'editBtn', ...marks]],
    [{ status: Phase.truce, can_see: 0 }, '休战中，可查看战报', ['hiddenLab', 'ct8_restGroup']],
    [{ status: Phase.over }, '赛季结算', ['deployGroup', ...marks]],
  ] as const) {
    await hear(both, 31901, { ...state, ...changes }, { type: 1 });
    expect(client.texts('phaseLab', view)).toEqual([phase]);
    // The notice and the label for what is hidden share one place, so exactly one of them may be
    // shown in any phase.
    expect(shown(view, 'noticeLab', 'hiddenLab')).toHaveLength(1);
    expect(shown(view, ...parts, 'ct2_countGroup', 'ct9_markImg', 'ct9_restGroup', ...marks), phase).toEqual(expected);
  }
  expect(client.texts('ct8_countLab', view)).toEqual(['7']);
  // A message about a single city. Its count and realm change without the whole map being sent
  // again.
  await tell(client, 31922, {
    city_list: cities.filter(({ city_id }) => city_id === 8).map((city) => ({ ...city, role_num: 9, realm: 3 })),
  });
  expect(client.texts('ct8_countLab', view)).toEqual(['9']);
  expect(pictureOf(view, 'ct8_realmImg')).toBe(realmFlag(3));
  await hear(both, 31901, { status: Phase.deploy, battle_s_time: now + 7200 }, { type: 1 });
  expect(client.texts('startLab', view).join()).toMatch(/^01:59:\d\d后开战$/);
  // All cities rest for two more seconds. After three the mark has to be gone, although no message
  // has come to say so.
  const resting = cities.map((city) => ({ ...city, war_rest_time: NetMgr.gInst().getTime() + 2 }));
  await hear(both, 31901, { city_list: resting }, { type: 1 });
  expect(shown(view, 'ct9_restGroup')).toEqual(['ct9_restGroup']);
  await client.wait(3000, 500);
  expect(shown(view, 'ct9_restGroup')).toEqual([]);
  // Covers the empty cases of the header: no leader's name and a season that has already ended.
  await hear(
    both,
    31901,
    { leader_name: '', end_time: now - 1, emb_city_lists: [{ city_id: 9 }], city_list: cities },
    { type: 1 },
  );
  expect(['leaderLab', 'seasonLab'].flatMap((part) => client.texts(part, view))).toEqual([
    '统帅：虚位以待',
    '赛季已结束',
  ]);
  await hear(both, 31901, { leader_name: '甲', leader_zid: 7, my_realm: 3 }, { type: 1 });
  expect(client.texts('leaderLab', view)).toEqual(['统帅：s7.甲']);
  expect(pictureOf(view, 'flagImg')).toBe(realmFlag(3));
  expect(client.texts('ct8_nameLab', view)).toEqual([cityName(8)]);
  expect(pictureOf(view, 'ct8_cityImg')).toBe(cityPicture(cityRows.row(8)?.city_type ?? 0));
  const notices = vi.spyOn(ViewMgr.gInst(), 'pushFtDt2');
  await tell(client, 31924, { notice_msg: '洛阳告急' });
  expect(notices.mock.lastCall?.[0]).toBe('洛阳告急');
  await tell(client, 31920, { is_leader: 0, leader_name: '乙', leader_zid: 8 });
  expect(client.texts('leaderLab', view)).toEqual(['统帅：s8.乙']);
  // A separate message tells whether the teams are set. Sending 0 and then 1 shows that the mark
  // can appear and is not merely left over.
  const isDeployed: boolean[] = [];
  for (const is_embattle of [0, 1]) {
    await tell(client, 31927, { is_embattle });
    isDeployed.push(shown(view, 'deployedMark').length > 0);
  }
  expect(isDeployed).toEqual([false, true]);
  await client.tap('noticeBtn', view);
  // Whoever is not the leader can just read the notice, so the button confirms. For the leader the
  // same window has an input, and the button publishes.
  expect(client.texts('okBtn', 'sNoticeUi')).toEqual(['确定']);
  ViewMgr.gInst().closeExceptPointView(view);
  await client.wait(8000, 500);
  await hear(both, 31901, { is_leader: 1, annoucement: '今晚出兵' }, { type: 1 });
  expect(shown(view, 'foldBtn', 'unfoldBtn')).toEqual(['foldBtn']);
  await client.tap('foldBtn', view);
  expect(shown(view, 'noticeLab', 'foldBtn', 'unfoldBtn')).toEqual(['unfoldBtn']);
  await client.tap('unfoldBtn', view);
  expect(client.texts('noticeLab', view)).toEqual(['今晚出兵']);
  await client.tap('editBtn', view);
  expect(['noticeInput', 'okBtn'].map((part) => client.texts(part, 'sNoticeUi'))).toEqual([['今晚出兵'], ['发布']]);
  await tell(client, 31921, { ...DONE, annoucement: '明晚出兵' });
  // A refused change carries a text as well, and that text must not be taken over. The notice
  // stays the one from the success before it.
  await tell(client, 31921, { res: 0, msg: '不可', annoucement: '今晚' });
  expect(client.texts('noticeLab', view)).toEqual(['明晚出兵']);
  ViewMgr.gInst().closeExceptPointView(view);
  await hear(both, 31901, { emb_city_lists: [{ city_id: 9 }], city_list: cities }, { type: 1 });
  await client.tap('mapBtn', view);
  expect(pictureOf('siegeCcRUi', 'img8_townImg')).toBe(
    realmTown(cities.find(({ city_id }) => city_id === 8)?.realm ?? 0),
  );
  // City 8 changes hands while the small map is open, and its picture there has to follow.
  await tell(client, 31922, {
    city_list: cities.flatMap((city) => (city.city_id === 8 ? { ...city, realm: 3 } : [])),
  });
  expect(pictureOf('siegeCcRUi', 'img8_townImg')).toBe(realmTown(3));
  // The realms hold ranks 2 and 3, with the own realm, 2, on the second line. The line's state
  // must therefore depend on the realm and not on the position.
  const realms = [3, 2].map((realm, index) => ({ rank: index + 2, realm, occupy_num: 1, score: 0, today_add: 0 }));
  await hear(both, 31908, { rank_list: realms, my_realm: 2 });
  const lines = [1, 2].map((at) => find({ scope: 'siegeCcRUi', path: `realms_item${at}_line` }) as SiegeLineCard);
  expect(lines.map(({ currentState }) => currentState)).toEqual(['', 'own']);
  // City 8 has the flag and city 9 the player's team. Each must show its own mark and not the
  // other's.
  expect(shown('siegeCcRUi', 'img8_markImg', 'img9_markImg', 'img8_teamImg', 'img9_teamImg')).toEqual([
    'img8_markImg',
    'img9_teamImg',
  ]);
  await client.tap('tabs_tab2', 'siegeCcRUi');
  expect(client.texts('bands', 'siegeCcRUi').slice(0, 3)).toEqual(['3000', '10', '1000']);
});

// Taps through the buttons of the map, then follows the red dot of the activity through a box's
// three states, on the map and on the card in the hub.
test("the siege's map leads to its windows, and has a dot for a box that can be opened", async () => {
  const view = 'siegeUi';
  const both = await open(view);
  const { client } = both;
  // Pairs of a button and the window that it opens. The windows are closed after each tap, so one
  // left open cannot hide the next button.
  const windows: [string, ViewId][] = [
    ['mapBtn', 'siegeCcRUi'],
    ['rankBtn', 'siegeRUi'],
    ['shopBtn', 'shopKfUi'],
    ['chatBtn', 'chatMainUi'],
    ['noticeBtn', 'sNoticeUi'],
    ['passBtn', 'siegeZlSysUi'],
    ['activityBtn', 'sgActRwdUi'],
    ['deployBtn', 'sEmbUi'],
  ];
  for (const [button, window] of windows) {
    await client.tap(button, view);
    expect(ViewMgr.gInst().viewIsVisible(window), button).toBe(true);
    ViewMgr.gInst().closeExceptPointView(view);
  }
  await client.tap('legendBtn', view);
  expect(client.texts().join()).toContain(gLang(10627).slice(0, 4));
  ViewMgr.gInst().closeExceptPointView(view);
  await client.tap('ct2_cityImg', view);
  expect(client.texts('titleLabel', 'siegeCtIFUi')).toEqual([cityName(2)]);
  ViewMgr.gInst().closeExceptPointView(view);
  // The activity's id goes with the request, as the same message serves more than this one
  // activity.
  const activity = { activity_id: SIEGE_ACTIVITY };
  const box = { num: 5, award: [] };
  const dots: string[][] = [];
  // Just the finished box, which waits to be opened, gives a dot. One still in progress and one
  // already opened do not, and the dot of the pass stays as it was throughout.
  for (const status of [ETaskState.doing, ETaskState.finish, ETaskState.gain]) {
    await hear(both, 19410, { progress_list: [{ ...box, status }] }, activity);
    dots.push(shown(view, 'activityRed', 'passRed'));
  }
  expect(dots).toEqual([['passRed'], ['activityRed', 'passRed'], ['passRed']]);
  // So has the siege's card in the hub, once the pass has nothing more to give.
  const pass = vi.spyOn(SiegeCtrl.gInst().rewards.pass, 'isRed', 'get').mockReturnValue(false);
  const card = vi.spyOn(CFightCtrl.gInst(), 'udSiegeRed');
  for (const status of [ETaskState.finish, ETaskState.gain]) {
    await hear(both, 19410, { task_list: [], progress_list: [{ ...box, status }] }, activity);
    expect(card).toHaveBeenLastCalledWith(status === ETaskState.finish);
  }
  pass.mockReturnValue(true);
  await hear(both, 19410, { task_list: [], progress_list: [] }, activity);
  expect(card).toHaveBeenLastCalledWith(true);
  pass.mockRestore();
  await hear(both, 19410, { status: 0 }, activity);
  expect(shown(view, 'activityGroup')).toEqual([]);
  // Two places that are reached from the pass. Each opens its window and has to close the pass,
  // which would otherwise cover it.
  for (const [place, window] of [
    ['siegeMapFromPass', view],
    ['siegeChatFromPass', 'chatMainUi'],
  ] as const) {
    await client.show('siegeZlSysUi');
    openPlace(place);
    await client.wait(1000);
    expect([window, 'siegeZlSysUi' as const].map((each) => ViewMgr.gInst().viewIsVisible(each))).toEqual([true, false]);
  }
});

// Tests the boards of realms, damage and kills with the same steps. What differs between them is
// kept in the table: the answer, the texts and the rewards.
test("each of the siege's boards has its own places, and the rewards of the own one", async () => {
  const view = 'siegeRUi';
  const both = await open(view);
  const { client } = both;
  const partsOf = (...parts: string[]) => parts.map((part) => client.texts(part, view).join());
  const line = { rank: 5, realm: 1, zone_id: 7, name: '甲' };
  const own = { my_realm: 4, my_rank: 4 };
  const boards = [
    {
      // The answer is a function because it is needed twice: once for the ranking and once after
      // the change to the rewards, which are drawn from it too.
      answer: () =>
        hear(both, 31908, {
          ...own,
          my_occupy_num: 2,
          my_score: 90,
          my_today_add: 8,
          rank_list: [{ rank: 5, realm: 3, occupy_num: 3, score: 500, today_add: 20 }],
        }),
      texts: ['占领城池', '积分', '5,3城,500(今日+20)', '4,2城,90(今日+8)'],
      reward: ['4', '参战者可获得', '1500,4,400'],
    },
    {
      answer: () => hear(both, 31909, { ...own, my_dmg: 15_000, rank_list: [{ ...line, dmg: 10_000 }] }),
      texts: ['玩家姓名', '玩家伤害', '5,s7.甲,1.0万', '4,s1.veteran,1.5万'],
      reward: ['4', '保持排名可获得', '800,400'],
    },
    {
      answer: () => hear(both, 31910, { ...own, my_kill_num: 6, rank_list: [{ ...line, kill_num: 3 }] }),
      texts: ['玩家姓名', '杀敌数量', '5,s7.甲,3', '4,s1.veteran,6'],
      reward: ['4', '保持排名可获得', '800,400'],
    },
  ];
  for (const [index, { answer, texts, reward }] of boards.entries()) {
    await client.tap(`boardTabs_tab${index + 1}`, view);
    await answer();
    expect(partsOf('nameTitle', 'valueTitle', 'lines', 'ownLine')).toEqual(texts);
    // The line on the first board is of realm 3, on the others of realm 1. The art of a realm's
    // name is expected on the first board alone, as the others name players.
    const realm = index === 0 ? 3 : 1;
    const art = ['lines_flagImg', 'lines_realmImg', 'ownLine_flagImg'].map((part) => pictureOf(view, part));
    expect(art).toEqual([realmFlag(realm), index === 0 ? realmNameArt(realm) : '', realmFlag(4)]);
    await client.tap('viewTabs_tab2', view);
    await answer();
    expect(partsOf('ownMark', 'ownTip', 'ownRewards')).toEqual(reward);
    // Place 4 is a band of its own for realms, while players share one band from 4 to 10.
    expect(client.texts('bands_rankLab', view)[0]).toBe(index === 0 ? '4' : '4-10');
    await client.tap('viewTabs_tab1', view);
  }
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await tell(client, 31926, { status: Phase.over });
  // The third board is the last one opened. When the season ends, its request is the one that has
  // to be sent again.
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(31910);
});

// Looks at a city's window for a neutral city, for one that can be attacked or defended, and for
// the ways in which its teams may be hidden.
test('a city offers what can be done there, and shows its teams to those who may see them', async () => {
  const view = 'siegeCtIFUi';
  const both = await open('siegeUi');
  const { client, player } = both;
  const visit = async (id: number) => {
    // Opens the window as a tap on the map would, and gives the server's answer time to arrive.
    SiegeCtrl.gInst().reports.opCtIFUi(id);
    await client.wait(1000);
  };
  await visit(17);
  expect(client.texts('guardsBtn', view)).toEqual(['守军阵容']);
  SiegeCtrl.gInst().teams.askGuards();
  await client.wait(500);
  expect(client.texts('heroes', 'sFightUi')).not.toEqual([]);
  ViewMgr.gInst().closeView('sFightUi');
  // The label's prefix is removed to get at the number. The guards must be in order from the
  // strongest to the weakest.
  const powers = client.texts('garrison_powerLab', view).map((text) => Number(text.replace('战力：', '')));
  expect(powers).toEqual(powers.toSorted((a, b) => b - a));
  ViewMgr.gInst().closeExceptPointView('siegeUi');
  await visit(8);
  const header = { city_id: 8, occupation_type: 1, base_id: 0 };
  // The status decides the buttons: 0 offers none, 1 an attack and 2 a defence. The flag changes
  // from line to line, so the button to mark must offer to set it and then to remove it.
  for (const [is_flag, city_status, buttons] of [
    [0, 0, []],
    [1, 1, ['标记', '进 攻']],
    [2, 2, ['取消标记', '防 守']],
  ] as const) {
    await tell(client, 31902, { ...header, realm: is_flag + 1, is_flag, city_status });
    expect(pictureOf(view, 'flagImg')).toBe(realmFlag(is_flag + 1));
    expect(['guardsBtn', 'markBtn', 'marchBtn'].flatMap((part) => client.texts(part, view))).toEqual(buttons);
  }
  expect(client.texts('rewardLab', view)).toEqual(['每日阵营积分+10，军功+10']);
  expect(pictureOf(view, 'cityImg')).toBe(cityPicture(cityRows.row(8)?.city_type ?? 0));
  // The phase changes while the window is open. During a truce nobody marches, so the button has
  // to go.
  await tell(client, 31926, { status: Phase.truce });
  expect(client.texts('marchBtn', view)).toEqual([]);
  const { lev, fc } = player.role;
  // The weaker team is listed first, so that the order seen on the page must come from sorting by
  // power.
  const role_list = ['弱', '强'].map((name, index) => ({
    id: index,
    fc: index,
    zone_id: 7,
    name,
    looks: [],
  }));
  // The level needed is exactly the player's and the power is one more than the player has. One
  // condition is met and one is not, which the two styles below have to tell apart.
  const garrison = { city_id: 8, role_list, min_lev: lev, min_fc: fc + 1 };
  await tell(client, 31916, { ...garrison, can_see: Sight.belowThreshold });
  expect(client.texts('noticePage', view)).toEqual([
    '达到统帅设置的门槛后可查看',
    `等级达到${lev}级`,
    expect.any(String),
  ]);
  const [level, power] = ['levelLab', 'powerLab'].map((path) => find({ scope: view, path }) as Label);
  expect([level?.style, power?.style]).toEqual(['newfontStyle34', 'newfontStyle30']);
  await tell(client, 31916, { ...garrison, can_see: Sight.tooFar });
  expect(client.texts('noticePage', view)).toEqual(['此城免战或道路不通，暂时无法进军']);
  await tell(client, 31916, { ...garrison, can_see: Sight.clear });
  expect(client.texts('garrisonPage', view)).toEqual(['己方参战队伍：2', 's7.强', '战力：1', 's7.弱', '战力：0']);
  // Who stands there is asked for time and again, and when an own team has set out.
  const sendMsg = vi.mocked(NetMgr.gInst().sendMsg);
  // Two causes lead to the same request: five seconds that pass, and the answer to an own team
  // having set out. The record is cleared before each, so one cannot stand for the other.
  for (const cause of [() => client.wait(5000, 500), () => tell(client, 31914, { ...DONE, type: 41, city_id: 8 })]) {
    sendMsg.mockClear();
    await cause();
    expect(sendMsg).toHaveBeenCalledWith(31902, { city_id: 8, cli_flag: 0 });
  }
  await tell(client, 31916, { ...garrison, role_list: [], can_see: Sight.clear });
  // An empty garrison that may be seen shows a count of 0 and says so. That differs from one that
  // is hidden, which shows a reason instead.
  expect(client.texts('garrisonPage', view)).toEqual(['己方参战队伍：0', '还没有队伍']);
});

/** A team of the siege: one hero, of level 33. */
const lineUp = {
  hero_list: [{ id: 1, base_id: 105010, lev: 33, star: 5, wake_lev: 0 }],
  pos_list: [{ pos: 2, id: 1 }],
};

// Tests the page of a battle in its different forms: under way, decided, fought all at once, and
// with a realm missing. The pairs arrive in one order and must be drawn in another.
test("a city's battle: each realm keeps its side, and who has won is marked", async () => {
  const view = 'siegeCtIFUi';
  const { client } = await open('siegeUi');
  ViewMgr.gInst().closeAllView();
  // is_win is 1 for the winner, -1 for the loser and 0 while nothing is decided.
  const fighter = (realm: number, is_win: number) => ({ zone_id: 7, name: `甲${realm}`, realm, looks: [], is_win });
  const fight = (id: number, ...role_list: ReturnType<typeof fighter>[]) => ({ id: id, role_list });
  // The armies are listed as realms 1 and 2, the fighters as 2 and 1. Realm 1 must nevertheless be
  // on the left in every fight, so the page has to sort the sides by realm.
  const battle = {
    city_id: 8,
    total_combat_seq: 1,
    combat_seq: 1,
    win_realm: 0,
    realm_num_list: [
      { realm: 1, remain_teams: 0, all_teams: 6 },
      { realm: 2, remain_teams: 3, all_teams: 4 },
    ],
    combating_list: [fight(1, fighter(2, 0), fighter(1, 0))],
    not_combattle_list: [fight(2, fighter(2, 0))],
    combat_list: [fight(3, fighter(2, 1), fighter(1, -1))],
  };
  // Opens the city, sends the battle with some changes and collects the texts and verdicts. It
  // closes the window at the end, so each case starts without a chosen tab.
  const show = async (changes: Partial<typeof battle>) => {
    SiegeCtrl.gInst().reports.opCtIFUi(8);
    await client.wait(1000);
    // The first has the page choose its tab, for which it asks again.
    for (const _ of [1, 2]) await tell(client, 31903, { ...battle, ...changes });
    const texts = client.texts('battlePage', view);
    if (texts.includes('等待中')) {
      // A fight still waiting can be looked into as well. Its request must carry the id 2 of the
      // second row.
      await client.tap('fights_item2_detailBtn', view);
      expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(31906, { city_id: 8, id: int64.from(2) });
    }
    const sides = ['army1', 'army2', 'fights_leftSide', 'fights_rightSide'];
    // The flags can be compared just where both armies are there and fights are listed, so other
    // cases skip this.
    if (!changes.realm_num_list && texts[0]?.startsWith('剩余'))
      expect(sides.map((side) => pictureOf(view, `${side}_flagImg`))).toEqual([1, 2, 1, 2].map(realmFlag));
    if (!changes.realm_num_list && texts.length > 0)
      expect([1, 2].map((at) => pictureOf(view, `army${at}_realmImg`))).toEqual([1, 2].map(realmNameArt));
    const verdicts = sides.map((side) => pictureOf(view, `${side}_verdictImg`));
    ViewMgr.gInst().closeExceptPointView('siegeUi');
    return { texts, verdicts };
  };
  const nobody = ['', '', '', ''];
  const won = verdictPicture(true);
  const lost = verdictPicture(false);
  const armies = ['剩余队伍 : 0/6', '剩余队伍 : 3/4'];
  const waiting = ['等待中', 's7.甲2'];
  expect(await show({})).toEqual({
    texts: [...armies, '战况', '战报', 's7.甲1', '交战中', 's7.甲2', ...waiting],
    verdicts: nobody,
  });
  // The second round is over and realm 2 has won. The left side, realm 1, is marked as beaten in
  // the header and in the fight alike.
  expect(await show({ total_combat_seq: 2, combat_seq: 2, win_realm: 2 })).toEqual({
    texts: [...armies, '首轮战况', '首轮战报', '次轮战况', '次轮战报', 's7.甲1', 's7.甲2'],
    verdicts: [lost, won, lost, won],
  });
  const { texts } = await show({
    total_combat_seq: ALL_AT_ONCE,
    win_realm: 2,
    combating_list: [],
    not_combattle_list: [],
  });
  // Here the tabs include the damage of realms and of players, and the counts stand without the
  // words that the other form has.
  expect(texts).toEqual(['0/6', '3/4', '战况', '战报', '阵营伤害', '个人伤害', 's7.甲2', 's7.甲1']);
  expect((await show({ total_combat_seq: 0 })).texts).toEqual([]);
  const alone = await show({ realm_num_list: battle.realm_num_list.slice(1) });
  // With one army missing, the page must say that there is no opponent instead of leaving a side
  // blank.
  expect(alone.texts.slice(0, 2)).toEqual(['剩余队伍 : 3/4', '暂无对手']);
  // Where all fight at once, what goes on can be looked into, but not what is still to come.
  SiegeCtrl.gInst().reports.opCtIFUi(8);
  await client.wait(1000);
  for (const _ of [1, 2]) await tell(client, 31903, { ...battle, total_combat_seq: ALL_AT_ONCE });
  const details = [1, 2].map((at) => `fights_item${at}_detailBtn`);
  expect(shown(view, ...details)).toEqual([details[0]]);
  const { sendMsg } = NetMgr.gInst();
  await client.tap('fights_item1_detailBtn', view);
  expect(sendMsg).toHaveBeenCalledWith(31907, { city_id: 8, id: int64.from(1), type: FightsOf.fight });
  vi.mocked(sendMsg).mockClear();
  await client.wait(5000, 1000);
  // The battle is asked for again after five seconds, for the round that is being looked at.
  expect(sendMsg).toHaveBeenCalledWith(31903, { city_id: 8, combat_seq: 1 });
  ViewMgr.gInst().closeAllView();
  SiegeCtrl.gInst().reports.opCtIFUi(8);
  await client.wait(1000);
  const over = { ...battle, total_combat_seq: ALL_AT_ONCE, combating_list: [] };
  for (const _ of [1, 2]) await tell(client, 31903, over);
  // Returning true once keeps the request from reaching the server. Its answer would otherwise
  // replace the data that the test sends next.
  vi.mocked(sendMsg).mockReturnValueOnce(true);
  await client.tap({ path: 'tabs', text: '阵营伤害' }, view);
  await tell(client, 31903, over);
  const realm_list = [{ rank: 1, realm: 2, role_num: 6, dmg: 20_000 }];
  await tell(client, 31904, { city_id: 8, realm_list, my_rank: 2, my_realm: 1, my_dmg: 15, my_role_num: 1 });
  expect(client.texts('damages', view)).toEqual(['6人参战', '2.0万']);
  expect(client.texts('ownLine', view)).toEqual(['总伤害 : 15']);
  vi.mocked(sendMsg).mockReturnValueOnce(true);
  await client.tap({ path: 'tabs', text: '个人伤害' }, view);
  await tell(client, 31903, over);
  // The player's id equals the rank in both lines, and realm and name are the same. Only the id in
  // the request for details can tell which line was tapped.
  const role_list = [4, 5].map((role_id) => ({ role_id, rank: role_id, realm: 1, zone_id: 7, name: '甲', dmg: 9 }));
  const ownDamage = { my_zone_id: 1, my_name: '乙', my_rank: 7, my_realm: 1, my_dmg: 12, my_role_num: 1 };
  await tell(client, 31905, { ...ownDamage, city_id: 8, role_list });
  expect(['damages', 'ownLine'].map((part) => client.texts(part, view))).toEqual([
    ['4', 's7.甲', '9', '5', 's7.甲', '9'],
    ['7', 's1.乙', '伤害 : 12'],
  ]);
  await client.tap('damages_item2_lookBtn', view);
  expect(sendMsg).toHaveBeenCalledWith(31907, { city_id: 8, id: int64.from(5), type: FightsOf.player });
  const replay = vi.spyOn(FightCtrl.gInst(), 'send14047').mockReturnValue(undefined);
  const team = { realm: 1, zone_id: 7, name: '甲', ...lineUp, fc: 11, dmg: 12 };
  // Record 0 stands for a fight without a replay. Of three teams just two may therefore have a
  // button to play it.
  await tell(client, 31907, { role_list: [6, 7, 0].map((record_id) => ({ ...team, record_id })) });
  await client.show('sVdItUi');
  expect(client.texts('teams', 'sVdItUi').slice(0, 4)).toEqual(['s7.甲', '战力：11', '伤害：12', '33']);
  expect(pictureOf('sVdItUi', 'teams_item2_flagImg')).toBe(realmFlag(1));
  expect(count('sVdItUi', 'teams_playBtn')).toBe(2);
  await client.tap('teams_item2_playBtn', 'sVdItUi');
  expect(replay.mock.lastCall?.[0]).toEqual(int64.from(7));

  // Another report about the same battle leaves the player on the tab that it has chosen.
  ViewMgr.gInst().closeAllView();
  SiegeCtrl.gInst().reports.opCtIFUi(8);
  await client.wait(1000);
  for (const _ of [1, 2]) await tell(client, 31903, { ...battle, total_combat_seq: 2, combat_seq: 2, win_realm: 2 });
  vi.mocked(sendMsg).mockReturnValueOnce(true);
  await client.tap({ path: 'tabs', text: '首轮战况' }, view);
  // A report about the first round follows one about the second, while the player is on the first
  // round's tab. The page must stay there and draw the new data.
  await tell(client, 31903, { ...battle, total_combat_seq: 2, win_realm: 2 });
  expect(client.texts('fights', view)).toContain('交战中');
});

// Checks the window of teams, the choice of a city, and the window from which a team is sent to
// the city being looked at.
test("the siege's teams: which are open, where they stand, and where they can go", async () => {
  const both = await open('sEmbUi');
  const { client, player } = both;
  const { lev } = player.role;
  const team = { hero_list: [], pos_list: [], fc: 700 };
  await tell(client, 31912, {
    embattle_list: [
      { ...team, type: 41, city_id: 4, unlock_lev: 0 },
      { ...team, type: 42, city_id: 5, unlock_lev: lev },
      { ...team, type: 43, city_id: 4, unlock_lev: lev + 1 },
    ],
  });
  expect([1, 2, 3].map((at) => client.texts(`teams_item${at}`, 'sEmbUi'))).toEqual([
    ['队伍一', '战力：700', '驻地：白虎大营', '留守', '布阵', '调遣'],
    ['队伍二', '战力：700', '驻地：江陵', '布阵', '调遣'],
    ['队伍三', `${lev + 1}级解锁`],
  ]);
  // Its heroes may change, and it stays where it is.
  SiegeCtrl.gInst().teams.saveEmb([{ type: 42, pos_list: [] }]);
  // The caller names just the type and the heroes. The city, 5, has to be added from what is
  // known, or saving the heroes would move the team.
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(31911, { list: [{ type: 42, pos_list: [], city_id: 5 }] });
  await tell(client, 31914, { res: 0, msg: '不可', type: 42, city_id: 8 });
  expect(client.texts('teams_item2', 'sEmbUi')).toContain('驻地：江陵');
  await client.tap('item2_editBtn', 'sEmbUi');
  // Type 42 is the second team, so the formation screen must be told the number 2 along with the
  // type.
  expect([ComEmbattleCtrl.gInst().curTeam, ComEmbattleCtrl.gInst().sNum]).toEqual([42, 2]);

  const view = 'sGhTUi';
  SiegeCtrl.gInst().teams.askCities(42, 5);
  const embattle_city_list = [
    { city_id: 8, is_flag: 1, emb_num: 3 },
    { city_id: 9, is_flag: 0, emb_num: 0 },
  ];
  // Sends the cities with or without the right to see them, and reads the texts and marks
  // together. With 0 the counts and the flag must be gone, while the names stay.
  const places = async (can_see: number) => {
    await tell(client, 31913, { type: 42, can_see, embattle_city_list });
    await client.show(view);
    return [...client.texts('cities', view), ...shown(view, 'item1_markImg', 'item2_markImg')];
  };
  expect(await places(1)).toEqual(['天水', '己方队伍：3', '柴桑', '己方队伍：0', 'item1_markImg']);
  expect(await places(0)).toEqual(['天水', '柴桑']);
  await client.tap('cities_item2', view);
  expect([1, 2].map((at) => pictureOf(view, `item${at}_checkImg`))).toEqual(['ui_check_off', 'ui_check_on']);

  await tell(client, 31925, { city_emb_lists: [{ type: 42, fc: 700, city_id: 8 }] });
  await client.show('sCTeamUi');
  expect(client.texts('teams', 'sCTeamUi')).toEqual(['队伍二', '驻地：天水', '战力：700', '派遣']);
  const move = vi.spyOn(SiegeCtrl.gInst().teams, 'move');
  // The destination is the city whose window was opened last. It is set directly here, because the
  // test does not go by the map.
  SiegeCtrl.gInst().reports.opCityId = 9;
  await client.tap('moveBtn', 'sCTeamUi');
  expect(move).toHaveBeenLastCalledWith(42, 9);
  expect(ViewMgr.gInst().viewIsVisible('sCTeamUi')).toBe(false);
  await tell(client, 31925, { city_emb_lists: [] });
  await client.wait(500);
  expect(client.texts('emptyLab', 'sCTeamUi')).toEqual(['没有可派遣的队伍']);
});

// Compares the board before and after several changes: fallen guards, closed cells, a dead hero
// and targets to claim. It ends with the dot in the hub.
test("the tomb's board shows its guards, finds and supplies", async () => {
  const view = 'adventureMainUi';
  const both = await enterTomb();
  const { client, player } = both;
  const refresh = { sign: Sign.refresh };
  // Builds targets of 5, 10 and 15 kills. Status 0 is under way, 1 can be claimed and 2 has been
  // claimed.
  const targets = (...statuses: number[]) => statuses.map((status, index) => ({ num: 5 * (index + 1), status }));
  const supplies = { life_potion: 4, soul_potion: 5, call_shop: 6, cur_layer: 3, kill_num: 7 };
  await hear(both, 11060, { ...supplies, kill_process_list: targets(2, 0, 0) }, refresh);
  const labels = ['layerLabel', 'targetBtn', 'lifeLab', 'soulLab', 'tokenLab'];
  // The first target is claimed, so the button counts towards the second: 7 of 10.
  expect(labels.flatMap((part) => client.texts(part, view))).toEqual(['大汉皇陵  3层', '7/10', '4', '5', '6']);
  expect([shown(view, 'targetRed'), AdvCtrl.gInst().getRed()]).toEqual([[], false]);

  const { grid_list, hero_list } = player.request(11060, refresh);
  expect(client.texts('party_levTxt', view)).toEqual(hero_list.map(({ lev }) => String(lev)));
  const spring = grid_list.find(({ etype }) => etype === CellType.spring)?.id ?? 0;
  const key = grid_list.find(({ etype }) => etype === CellType.key)?.id ?? 0;
  // One hero is dead, the leader's cell and the spring are closed again, and the fourth guard and
  // the key are done. Both ways of losing a cell's content are thus tested at once.
  const changes = {
    kill_process_list: targets(2, 1, 0),
    hero_list: hero_list.map((hero, index) => ({ ...hero, hp: index === 1 ? 0 : hero.hp })),
    grid_list: grid_list.map((cell) => {
      if (cell.id === LEADER_CELL || cell.id === spring) return { ...cell, is_open: 0 };
      return cell.id === GUARD_CELLS[3] || cell.id === key ? { ...cell, is_fin: 1 } : cell;
    }),
  };
  const guards = () => [...GUARD_CELLS, LEADER_CELL].flatMap((cell) => client.texts(`grid${cell}`, view));
  expect(figures().length).toBeGreaterThanOrEqual(5);
  const icons = () => [spring, key].map((cell) => pictureOf(view, `grid${cell}_iconImg`));
  expect(guards()).toEqual(['守陵卫LV.1', '守陵卫LV.2', '守陵卫LV.3', '守陵卫LV.4', '守陵首领']);
  expect(icons()).toEqual([tombPicture(CellType.spring), tombPicture(CellType.key)]);
  await hear(both, 11060, changes, refresh);
  expect(guards()).toEqual(['守陵卫LV.1', '守陵卫LV.2', '守陵卫LV.3']);
  expect(icons()).toEqual(['', '']);
  // A closed cell still has its ground, and a finished one is cleared away, although neither shows
  // an icon.
  expect([spring, key].map((cell) => Boolean(pictureOf(view, `grid${cell}_gridImg`)))).toEqual([true, false]);
  expect([0, 1, 2].map((at) => client.texts(`party_item${at}`, view).includes('已阵亡'))).toEqual([false, true, false]);
  expect([shown(view, 'targetRed'), AdvCtrl.gInst().getRed()]).toEqual([['targetRed'], true]);
  // One cell alone has changed.
  await tell(client, 11064, { grid_list: grid_list.filter(({ id }) => id === key) });
  // Just the key's cell was sent, so its icon returns. The three guards and the closed spring must
  // stay as they were.
  expect([guards().length, ...icons()]).toEqual([3, '', tombPicture(CellType.key)]);
  const hub = 'relicsAdvUi';
  await client.show(hub);
  expect(shown(hub, 'item1_red')).toEqual(['item1_red']);
  await hear(both, 11060, { kill_process_list: targets(2, 2, 0) }, refresh);
  // The hub's dot was lit by the target that could be claimed. Once its status is 2 there is
  // nothing left to fetch, and the dot goes out while the hub is open.
  expect(shown(hub, 'item1_red')).toEqual([]);
});

// Opens each window by its button and reads a few texts that belong to it alone. Afterwards it
// tests what the buttons say when there is nothing to show or to spend.
test("each button of the tomb's board leads to its own window", async () => {
  const view = 'adventureMainUi';
  const both = await enterTomb();
  const { client } = both;
  const refresh = { sign: Sign.refresh };
  await client.tap('buffBtn', view);
  expect(client.texts()).toContain('当前无属性加成');
  // The buffs are held once, twice and so on up to six times. At half a percent each they give
  // 0.5% up to 3%.
  const buff_list = [21101, 21201, 21301, 21401, 21501, 21601].map((buff_id, at) => ({ buff_id, num: at + 1 }));
  // biome-ignore format: a list
  const buffs = ['伤害加成提升0.5%', '攻击加成提升1%', '闪避几率提升1.5%', '暴击几率提升2%', '伤害减免提升2.5%', '防御加成提升3%'];
  await hear(both, 11060, { buff_list, soul_potion: 2, left_soul_potion: 4 }, refresh);
  const windows: [string, ViewId, ...string[]][] = [
    ['targetBtn', 'adventureTarAwardUi', '击杀5名守卫(0/5)'],
    ['lifeBtn', 'adventureUseSpecialUi', '金疮药剩余：3', '本轮剩余使用次数：10', '效果：使用后可为武将回复50%的生命'],
    ['soulBtn', 'adventureUseSpecialUi', '追魂散剩余：2', '本轮剩余使用次数：4', '守陵卫LV.1'],
    ['tokenBtn', 'adventureMyShopUi', '神秘商贩'],
    ['shopBtn', 'adventureShopUi', '皇陵宝库'],
    ['buffBtn', 'adventureBuffUi', ...buffs],
    ['rankBtn', 'adventureRankUi', '皇陵排行榜'],
  ];
  for (const [button, window, ...texts] of windows) {
    await client.tap(button, view);
    expect(client.texts('', window), button).toEqual(expect.arrayContaining(texts));
    // Both potions use the same window, and just the second kind has the button to add more. The
    // other windows have neither of the two parts.
    expect(shown(window, 'activityLab', 'addBtn')).toEqual(button === 'soulBtn' ? ['addBtn'] : []);
    if (button === 'buffBtn')
      expect(pictures(window, 'itemList_iconImg')).toEqual(
        [22, 53, 79, 77, 23, 27].map((icon) => `sys_attr_icon_${icon}`),
      );
    ViewMgr.gInst().closeExceptPointView(view);
  }
  await client.tap('ruleBtn', view);
  const rules = client.texts('', 'eTDescUi').join();
  for (const rule of ['可选择5名武将探险', '往前7层开始']) expect(rules).toContain(rule);
  ViewMgr.gInst().closeExceptPointView(view);
  // The run now has status 1 and no tokens. The window of buffs then shows the note about the
  // activity, and the button for the merchant answers that a token is missing.
  await hear(both, 11060, { buff_list, status: 1, call_shop: 0 }, refresh);
  await client.tap('buffBtn', view);
  expect(shown('adventureBuffUi', 'activityLab')).toEqual(['activityLab']);
  ViewMgr.gInst().closeExceptPointView(view);
  await client.tap('tokenBtn', view);
  expect(client.texts()).toContain('商贩令不足');
});

// Follows the choice of a hero from the board into the fight, then through the events of the
// cells, and ends with the wheel.
test('in the tomb the hero that was chosen fights, and the wheel stops at what was won', async () => {
  const view = 'adventureMainUi';
  const { client, player } = await enterTomb();
  const { grid_list, hero_list } = player.request(11060, { sign: Sign.refresh });
  const visit = (type: number) => client.tap(`grid${grid_list.find(({ etype }) => etype === type)?.id}`, view);
  await client.tap('party_item2', view);
  // The party's parts count from zero, so party_item2 is the third hero and hero_list[2].
  const ticks = [0, 1, 2, 3, 4].map((at) => `party_item${at}_gouGroup`);
  expect(shown(view, ...ticks)).toEqual([ticks[2]]);
  // It is also the one to be healed, unless another is chosen.
  await client.tap('lifeBtn', view);
  expect(shown('adventureUseSpecialUi', ...ticks)).toEqual([ticks[2]]);
  ViewMgr.gInst().closeExceptPointView(view);
  figures();
  await visit(2);
  expect(['powerLabel', 'bossNameLabel'].flatMap((part) => client.texts(part, 'adventureFightUi'))).toEqual([
    `战力：${hero_list[2]?.fc}`,
    '守陵卫LV.2',
  ]);
  // Asks for the guard's data as the client did, to learn what should be on the screen. The inbox
  // is emptied, so this second answer does not reach the client.
  const [foe] = player.request(11077, { grid_id: GUARD_CELLS[1] ?? 0 }).hero_list;
  player.inbox = [];
  expect(client.texts('rightItem', 'adventureFightUi')).toEqual([String(foe?.lev)]);
  expect(new Set(figures())).toEqual(new Set([hero_list[2]?.base_id, foe?.base_id]));
  await client.tap('party_item1', 'adventureFightUi');
  expect(client.texts('powerLabel', 'adventureFightUi')).toEqual([`战力：${hero_list[1]?.fc}`]);
  // Three taps switch the box on, off and on again. The server must have each change, and the
  // window has to remember the last one when it is opened anew.
  for (const skips of [1, 0, 1]) {
    await client.tap('skipBox', 'adventureFightUi');
    expect(player.request(11060, { sign: Sign.refresh }).is_skip).toBe(skips);
  }
  ViewMgr.gInst().closeExceptPointView(view);
  await visit(2);
  expect((find({ scope: 'adventureFightUi', path: 'skipBox' }) as CheckBox).selected).toBe(true);
  await client.tap('party_item1', 'adventureFightUi');
  // The request is held back from the server, so the duel is not fought here. What it would send
  // is enough for the test.
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('fightBtn', 'adventureFightUi');
  const duel = { grid_id: GUARD_CELLS[1], hero_id: hero_list[1]?.id, is_skip: 1 };
  expect(NetMgr.gInst().sendMsg).toHaveBeenLastCalledWith(11066, duel);
  ViewMgr.gInst().closeExceptPointView(view);
  // Once it has fallen, another steps in.
  const party = hero_list.map((hero, at) => (at === 1 ? { ...hero, hp: 0 } : hero));
  await hear({ player, client }, 11060, { hero_list: party }, { sign: Sign.refresh });
  expect(shown(view, ...ticks)).toEqual([ticks[0]]);
  await client.tap('party_item1', view);
  expect(client.texts()).toContain('死亡武将无法选择');

  const choose = vi.spyOn(AdvCtrl.gInst().events, 'send11073').mockReturnValue(undefined);
  const titles: string[] = [];
  // The last entry is the number of choices that the event has, so tapping it also shows that a
  // window with two choices does not send a third.
  for (const [type, window, last] of [
    [CellType.talk, 'adventureTalkUi', 3],
    [CellType.event, 'adventureEventUi', 2],
  ] as const) {
    await visit(type);
    // The texts come from the server's answer for the same cell, so the test does not depend on
    // which event the board has drawn.
    const said = player.request(11072, { grid_id: grid_list.find(({ etype }) => etype === type)?.id ?? 0 }).list;
    player.inbox = [];
    expect(client.texts('wordsLab', window)).toEqual([said[0]?.desc]);
    expect([1, 2, 3].flatMap((at) => client.texts(`choice${at}`, window))).toEqual(said.map(({ talk }) => talk));
    titles.push(...client.texts('titleLabel', window), ...shown(window, 'choice2', 'choice3'));
    await client.tap(`choice${last}`, window);
    expect(choose).toHaveBeenLastCalledWith(last);
  }
  expect(titles).toEqual(['陵中故人', 'choice2', 'choice3', '皇陵奇遇', 'choice2']);
  // One ordinary cell is passed off as each kind of quiz in turn, because both kinds lead to the
  // same entrance.
  for (const etype of [CellType.quiz, CellType.richQuiz]) {
    for (const cell of grid_list.slice(0, 1)) AdvCtrl.gInst().events.open({ ...cell, etype });
    expect(ViewMgr.gInst().viewIsVisible('adventureEnterUi')).toBe(true);
    ViewMgr.gInst().closeExceptPointView(view);
  }

  await visit(CellType.wheel);
  expect([1, 2, 3].map((at) => client.texts(`item${at}`, 'adventureLotteryUi').join())).toEqual(['25', '2.0万', '30']);
  expect(client.texts('name2', 'adventureLotteryUi')).toEqual(['铜钱']);
  await tell(client, 11092, { ...DONE, gain_pos: 9 });
  // The centre of a part in global coordinates, rounded. The light and the prizes lie in different
  // parents, so their own x and y could not be compared.
  const middle = (path: string) => {
    const {
      x = 0,
      y = 0,
      width = 0,
      height = 0,
    } = find({ scope: 'adventureLotteryUi', path })?.getGlobalBounds() ?? {};
    return [x + width / 2, y + height / 2].map(Math.round);
  };
  // Waits as long as the spin takes by its own list of delays, and a little more. The short steps
  // let each move of the light happen in its turn.
  await client.wait(totalOf(spinWaits(9)) + 1200, 10);
  expect(middle('light')).toEqual(middle('item9'));
});

// The answers are sent by the test, so right and wrong can be chosen freely. The second half
// checks which choices remain after a refused game.
test("the tomb's quiz marks the right answer, and its morra shows both hands", async () => {
  const quiz = 'adventureAnswerUi';
  const { client } = await enterTomb();
  await client.show(quiz);
  // One of the answers so far was right, so the rule gives 500, its entry for 1. The best possible
  // is the entry for 3, which is 900.
  const question = {
    grid_id: 1,
    eid: 1,
    index: 2,
    correct: 1,
    desc: '何人？',
    option1: '105010',
    option2: '205010',
    option3: '305010',
    option4: '405010',
    rule: '[{0,[{4,100}]},{1,[{4,500}]},{2,[{4,700}]},{3,[{4,900}]}]',
  };
  await tell(client, 11069, question);
  const parts = ['indexLabel', 'questionTxt', 'answerGroup_item1', 'earned', 'best'];
  expect(parts.map((part) => client.texts(part, quiz).join())).toEqual(['第2/3题', '何人？', '关羽,选B', '500', '900']);
  const marks: unknown[] = [];
  // Answers count from one and the parts from zero. Answer 2 is wrong, so item1 gets the cross and
  // item2 the tick; answer 3 is right, and just the tick is left.
  for (const answer of [2, 3]) {
    await tell(client, 11070, { ...DONE, answer, real_answer: 3 });
    marks.push([0, 1, 2, 3].map((at) => pictureOf(quiz, `item${at}_statusImg`)));
  }
  expect(marks).toEqual([
    ['', 'ui_cross', 'ui_tick', ''],
    ['', '', 'ui_tick', ''],
  ]);
  // The next question is asked for after a short pause, without a tap. Its arrival must clear the
  // marks of the one before.
  const next = vi.spyOn(AdvCtrl.gInst().events, 'send11069');
  await client.wait(1500);
  expect(next).toHaveBeenCalled();
  await tell(client, 11069, { ...question, index: 3 });
  expect([0, 1, 2, 3].map((at) => pictureOf(quiz, `item${at}_statusImg`))).toEqual(['', '', '', '']);
  expect(client.texts('earned', quiz)).toEqual(['500']);
  const answer = vi.spyOn(AdvCtrl.gInst().events, 'send11070');
  // The first is refused, so there can be another.
  for (const choice of [1, 3]) {
    await client.tap(`item${choice}_btn`, quiz);
    expect(answer).toHaveBeenLastCalledWith(choice + 1);
  }

  const morra = 'adventureMorraUi';
  await client.show(morra);
  // This is refused: there is nobody to play with.
  for (const part of ['stake1', 'hand1']) await client.tap(part, morra);
  expect(client.texts('promptLab', morra)).toEqual(['请出拳']);
  const money = pictures(morra, 'moneyImg');
  // Replaces each icon by the place where it first occurs. The result 0, 0, 2, 2 says that the
  // first two stakes share one currency and the last two another.
  expect(money.map((icon) => money.indexOf(icon))).toEqual([0, 0, 2, 2]);
  const ground = (choice: string) => [1, 2, 3].map((at) => pictureOf(morra, `${choice}${at}_ground`));
  // After the refusal the stake is still lit and the hand is not, so the player has to show a hand
  // again but not bet again.
  expect([ground('stake'), ground('hand')]).toEqual([
    ['ui_card_lit', 'ui_card_plain', 'ui_card_plain'],
    ['ui_card_plain', 'ui_card_plain', 'ui_card_plain'],
  ]);
  const wheel = 'adventureLotteryUi';
  await client.show(wheel);
  await client.tap('startBtn', wheel);
  // The spin was refused, and the button must not stay dull as if the wheel were turning.
  expect(dullOf(wheel, 'startBtn')).toEqual([]);
  await client.show(morra);
  await tell(client, 11074, { ...DONE, bet: 1, guess: 2, tar_guess: 3 });
  await client.wait(2000);
  const hands = ['leftImg', 'rightImg'].map((side) => pictureOf(morra, side));
  // Both hands are shown after the game: the player's own guess, 2, on the left and the
  // opponent's, 3, on the right.
  expect(hands).toEqual([tombPicture('hand2'), tombPicture('hand3')]);
});

// The table lists reasons and prices, one per line. After it come the requests behind the buttons,
// what follows a purchase, and the limits set by the post and by finished chapters.
test('the dungeon says why something cannot be done, or what it costs', async () => {
  const view = 'gdDgnUi';
  const both = await open(view);
  const { client } = both;
  const time = NetMgr.gInst().getTime() + 60;
  const spent = { fight_count: 2, max_hurt: 777 };
  // Each line is sent on top of the server's own state, so just the named fields differ. Three
  // inspirations lead to an offer of 8%, the fourth step of 2; where the time is over, counting
  // starts again at 2%.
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
    await hear(both, 18052, changes);
    await client.tap(button, view);
    expect(client.texts().join()).toContain(answer);
    ViewMgr.gInst().closeTips();
    ViewMgr.gInst().closeExceptPointView(view);
  }
  await tell(client, 18057, { ...DONE, type: AfterBuying.nothing });
  await client.tap('buyBtn', view);
  expect(client.texts()).toContain('挑战次数用完后才能购买');
  await client.tap('ruleBtn', view);
  expect(client.texts().join()).toContain(gLang(10002).slice(0, 6));
  ViewMgr.gInst().closeExceptPointView(view);
  // The current chapter and the one after it are both tried below, so the request must use the
  // chapter that the last answer named.
  const { cur_id } = both.player.request(18050);
  // The server need not fight.
  const { sendMsg } = NetMgr.gInst();
  const deeds = {
    sweepBtn: [18054, () => client.tap('okBtn', 'aletNormalUi')],
    attackBtn: [18053, () => GuildCtrl.gInst().dungeon.send18053Msg()],
  } as const;
  // Each button is tested with two chapters. The fields are sent again in each pass, because a
  // sweep needs a highest damage to go by.
  for (const [button, [request, confirm]] of Object.entries(deeds))
    for (const id of [cur_id, cur_id + 1]) {
      await hear(both, 18050, { cur_id: id });
      await hear(both, 18052, { max_hurt: 777 });
      await client.tap(button, view);
      vi.mocked(sendMsg).mockReturnValueOnce(true);
      await confirm();
      expect(sendMsg).toHaveBeenCalledWith(request, { id });
      ViewMgr.gInst().closeExceptPointView(view);
    }
  // When the tries are used up, each button leads to a purchase. The type sent along tells the
  // server what is to follow it.
  for (const [button, type] of [
    ['attackBtn', AfterBuying.attack],
    ['sweepBtn', AfterBuying.sweep],
    ['buyBtn', AfterBuying.nothing],
  ] as const) {
    await hear(both, 18052, { ...spent, buy_count: 1 });
    vi.mocked(NetMgr.gInst().sendMsg).mockClear();
    await client.tap(button, view);
    await client.tap('okBtn', 'aletNormalUi');
    // The server knows of tries that are left, and refuses.
    expect(vi.mocked(NetMgr.gInst().sendMsg).mock.calls.filter(([id]) => id !== 18051)).toEqual([[18057, { type }]]);
  }
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await tell(client, 18057, { res: 0, msg: '不可', type: AfterBuying.sweep });
  // A refused purchase must not be followed by the sweep that it was made for. After a successful
  // one the attack goes on with the choice of heroes.
  expect(NetMgr.gInst().sendMsg).not.toHaveBeenCalledWith(18054, expect.anything());
  await tell(client, 18057, { ...DONE, type: AfterBuying.attack });
  expect(EmbattleCtrl.gInst().embType).toBe(embattleType.guildDungeon);
  // An elder is below the posts that may call a rally, so the tip must name those that can.
  await hear(both, 18000, { post: Elder });
  await client.tap('rallyBtn', view);
  expect(client.texts()).toContain('只有团长和副团长可以发起集结');
  await hear(both, 18050, { list: [{ id: 1, is_fin: 1 }] });
  await client.tap('inspireBtn', view);
  expect(client.texts()).toContain('今日的首领已全部击败');
});

// Opens the help of three screens and compares the heading of each. Before that it watches the war
// begin by the client's own clock, and afterwards it checks where closing leads.
test('each screen of the guild war explains itself', async () => {
  const both = await open('gldWrUi');
  const { client } = both;
  client.command('开启跨服军团战');
  await client.show('gldWrUi');
  // The war is closed and begins in two seconds. After three the screen must count down to its
  // end, though the test has sent nothing in between.
  await hear(both, 18125, { status: 0, challenge_stime: NetMgr.gInst().getTime() + 2 });
  expect(client.texts('lbTime', 'gldWrUi').join()).toContain('每周一、三、五开启');
  await client.wait(3000, 500);
  expect(client.texts('lbTime', 'gldWrUi').join()).toContain('挑战剩余时间：11:59');
  // The window of a city needs one that has been chosen, so a city is tapped on the map before the
  // windows are shown by name.
  await client.tap('gpCity1', 'gldWrUi');
  const titles: (string | undefined)[] = [];
  for (const view of ['gldWrUi', 'gldWrCtInfo', 'gldWrAward'] as const) {
    await client.show(view);
    await client.tap('btHelp', view);
    titles.push(client.texts('', 'eTDescUi')[0]);
  }
  expect(titles).toEqual(['一、开战时间', '攻打城池', '战利宝箱']);
  ViewMgr.gInst().closeAllView();
  const turn = vi.spyOn(MainCtrl.gInst(), 'selectMainFunc').mockReturnValue(undefined);
  // The map remembers where it was opened from. Closing it has to lead back to the guild's part of
  // the main screen, whose change is caught by the spy.
  GldWrCtrl.gInst().openFrom('guild');
  await client.wait(1000);
  await client.tap('btClose', 'gldWrUi');
  expect(turn).toHaveBeenCalledWith(funcGroup.guild);
  turn.mockRestore();
});

// All three tries are used, so none are left and the button gives a tip. The test goes on to the
// help, the passing news and the count for plundering.
test("who has used up the day's tries at the boss is told so", async () => {
  const view = 'gldBsUi';
  const both = await open(view);
  const { client } = both;
  await hear(both, 31201, { boss_times: 3 });
  expect(client.texts('lbJgNum', view)).toEqual(['剩余次数：0']);
  await client.tap('jgBtn', view);
  expect(client.texts()).toContain('剩余挑战次数不足');
  await client.tap('wenhaoBtn', view);
  expect(client.texts('', 'eTDescUi')[0]).toBe('一、挑战阶段');
  ViewMgr.gInst().closeView('eTDescUi');
  // Both kinds of news cross the screen.
  await tell(client, 31210, { list: [] });
  await tell(client, 31212, { name: '甲', damage: 5 });
  await tell(client, 31209, { result: 1, name: '甲', name2: '乙', score: 7 });
  const news = new Set<string>();
  // News items are seen for a while and then replaced. The texts are gathered over twelve seconds,
  // and the set keeps each of them once.
  for (let second = 0; second < 12; second++) {
    await client.wait(1000, 500);
    for (const text of client.texts('news', view)) news.add(text);
  }
  expect([...news]).toEqual(expect.arrayContaining(['乙被甲抢走7积分', '甲对军团boss造成了5伤害']));
  const past = NetMgr.gInst().getTime() - HOUR;
  // The challenge has ended and plundering has begun an hour ago, so its counter is shown: 3 - 2 =
  // 1.
  await hear(both, 31201, { boss_times: 3, snatch_times: 2, challenge_etime: past, snatch_stime: past });
  expect(client.texts('lbQdNum', view)).toEqual(['剩余次数：1']);
});

// The chest can be opened when both pleas are full and it has not been opened yet. In the other
// cases a tap shows what is in it.
test('the chest of the aid shows what is in it, until both pleas have been filled', async () => {
  const view = 'gdHpUi';
  const both = await open(view);
  const { client } = both;
  const pleas = (...counts: number[]) =>
    counts.map((count, index) => ({
      pos: index + 1,
      base_id: HELP_FRAGMENTS[index] ?? 0,
      be_count: count,
      reward_count: count,
      max_count: 5,
    }));
  // Returns the chest's picture and whether the tap led to the preview. A chest that can be opened
  // sends a request instead, so the second value is false for it.
  const chest = async (changes: Partial<ReplyRecord<18040>>) => {
    await hear(both, 18040, changes);
    const picture = pictureOf(view, 'chestImg');
    await client.tap('chestBtn', view);
    const isPreview = client.texts('', 'comAwardPreUi').includes('求援最终奖励');
    ViewMgr.gInst().closeExceptPointView(view);
    return [picture, isPreview];
  };
  expect(await chest({ my_list: pleas(5, 4) })).toEqual(['jt_icon_baoxiang1', true]);
  expect(await chest({ my_list: pleas(5, 5) })).toEqual(['jt_icon_baoxiang1', false]);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(18044);
  expect(await chest({ my_list: pleas(5, 5), is_final_reward: 1 })).toEqual(['jt_icon_baoxiang2', true]);
  expect(shown(view, 'tabs_tab1_redDot', 'tabs_tab2_redDot')).toEqual(['tabs_tab2_redDot']);
  // Calling for help makes sense while one of the pleas is open. With 4 of 5 there is no
  // objection, and with 5 of 5 the tip says that both are complete.
  for (const count of [4, 5]) {
    await hear(both, 18040, { my_list: pleas(5, count) });
    await client.tap('callBtn', view);
    expect(client.texts().includes('两项求助都已完成')).toBe(count === 5);
  }
  await tell(client, 18044, DONE);
  // The final reward has been taken, so the pleas start over and the label goes back to 0 of 2.
  expect(client.texts('finalLab', view).join()).toContain('0/2');
  const sendMsg = vi.mocked(NetMgr.gInst().sendMsg);
  sendMsg.mockClear();
  await tell(client, 18045, { time: 0 });
  expect(sendMsg).toHaveBeenCalledWith(18040);
  await hear(both, 18040, { my_list: [] });
  await client.tap('myItem2_add', view);
  await client.tap('item3', 'gdHpSelUi');
  sendMsg.mockClear();
  await client.tap('okBtn', 'gdHpSelUi');
  const plead = [18041, { pos: 2, base_id: HELP_FRAGMENTS[2] }];
  // The box for calling others is not ticked this time, so the plea goes out alone. Refreshes by
  // 18040 are left out of the comparison.
  expect(sendMsg.mock.calls.filter(([id]) => id !== 18040)).toEqual([plead]);
});

// The button in the city must be shown and marked red while teams are wanted, lose its dot once
// they are set, and disappear during a truce.
test('the city calls to the siege until the teams are set', async () => {
  const both = await open('siegeUi');
  const setButton = vi.spyOn(CityCtrl.gInst(), 'setActivityBtn');
  const setTime = vi.spyOn(CityCtrl.gInst(), 'setAcivityBtnTime');
  const battle_s_time = NetMgr.gInst().getTime() + 700;
  const calls: unknown[] = [];
  for (const changes of [
    { status: Phase.deploy, battle_s_time },
    { status: Phase.deploy, is_embattle: 1 },
    { status: Phase.battle },
    { status: Phase.truce },
  ]) {
    await hear(both, 31901, changes, { type: 1 });
    // The first argument is cut off, which leaves whether the button is shown and whether it has a
    // dot.
    calls.push(setButton.mock.lastCall?.slice(1));
    // While teams are being set, the button counts down to the start of the battle. During the
    // battle it gets another label, checked in the third pass.
    if (calls.length === 1) expect(setTime.mock.lastCall).toEqual([EActivityId.siege, battle_s_time, 'siegebd']);
    if (changes.status === Phase.battle) expect(setTime.mock.lastCall?.[2]).toBe('siegezd');
  }
  expect(calls).toEqual([
    [true, { isRed: true }],
    [true, { isRed: false }],
    [true, { isRed: false }],
    [false, { isRed: false }],
  ]);
});

// The flags depend on the realm and the verdicts on is_win. The left side has lost and the right
// side has won, so neither pair could be swapped without notice.
test('a duel of the siege shows whose each side is, and who has won', async () => {
  const view = 'sTVsIFUi';
  const { client } = await open('siegeUi');
  const side = { zone_id: 7, name: '甲', ...lineUp, fc: 700 };
  const role_list = [
    { ...side, realm: 1, is_win: -1 },
    { ...side, realm: 2, is_win: 1 },
  ];
  await tell(client, 31906, { record_id: 5, id: 1, role_list });
  await client.show(view);
  const pictures = ['leftFlag', 'rightFlag', 'leftSide_resultImg', 'rightSide_resultImg'];
  expect(pictures.map((picture) => pictureOf(view, picture))).toEqual([
    realmFlag(1),
    realmFlag(2),
    verdictPicture(false),
    verdictPicture(true),
  ]);
  expect(client.texts('leftSide', view)).toEqual(['s7.甲', '战力：700', '33']);
});

// Tries the box without a key and then with exactly one. The backpack is emptied first, so that no
// key from the start can be used.
test('a locked box of the tomb wants one key', async () => {
  const view = 'adventureMainUi';
  const { client, player } = await enterTomb();
  client.command('清空背包');
  const { grid_list } = player.request(11060, { sign: Sign.refresh });
  await client.tap(`grid${grid_list.find(({ etype }) => etype === CellType.box)?.id}`, view);
  expect(['prizes', 'cost'].map((part) => client.texts(part, 'adventureBoxUi'))).toEqual([
    ['2', '2', '2', '2', '2'],
    ['0/1'],
  ]);
  await client.tap('openBtn', 'adventureBoxUi');
  expect(client.texts()).toContain('钥匙数量不足！');
  client.command(`获得物品 ${KEY} 1`);
  await client.tap('openBtn', 'adventureBoxUi');
  // The window closes on success and the key is gone: one was owned, one was spent, 0 are left.
  expect([ViewMgr.gInst().viewIsVisible('adventureBoxUi'), player.owned(KEY)]).toEqual([false, 0]);
});

// Checks the order of the wares and the refusal to sell one twice, after a look at the own line on
// the board of depths.
test("the tomb's treasury has the sold wares last, and its board the own depth", async () => {
  const both = await enterTomb();
  const { client } = both;
  await client.show('adventureRankUi');
  const page = { type: RankType.adventure, page: 1, num: 100 };
  // A real row is taken as the pattern, so the fields that the test does not care about are
  // filled. Its rank, name and values are then replaced.
  const deepest = both.player.request(15001, page).list.slice(0, 1);
  const listed = deepest.map((row) => ({ ...row, rank: 5, name: '甲', val1: 81, val2: 716 }));
  await hear(both, 15001, { list: listed, self_rank: 150, self_val1: 12, self_val2: 34 }, page);
  const [place, ...rest] = client.texts('list_item1', 'adventureRankUi');
  expect([place, ...rest.slice(-3)]).toEqual(['5', '甲', '81层', '探索度：716']);
  expect(client.texts('', 'adventureRankUi').slice(-4, -1)).toEqual(['veteran', '12层', '探索度：34']);

  const view = 'adventureShopUi';
  await client.show(view);
  const ware = { loss_item: BASE_ID_GOLD, gain_item: KEY, gain_num: 2, discount: 6, ori_price: 50 };
  const list = [
    { ...ware, aid: 1, is_sell: 1, loss_num: 30 },
    { ...ware, aid: 2, is_sell: 0, loss_num: 40 },
  ];
  await hear(both, 11061, { list });
  // The sold ware comes first in the answer and last on the screen, so the prices are read as 40
  // and 30.
  expect([1, 2].map((at) => client.texts(`goods_item${at}`, view))).toEqual(
    ['40', '30'].map((price) => ['皇陵钥匙', '2', price, '6折']),
  );
  await client.tap('item2_buyGroup', view);
  expect(client.texts()).toContain('商品已出售');
  // It is refused.
  await client.tap('item1_buyGroup', view);
  expect(client.texts('', 'adventureShopBuyUi').slice(0, 4)).toEqual(['2', '皇陵钥匙', '是否花费', '40']);
  await client.tap('okBtn', 'adventureShopBuyUi');
  // The ware was made up by the test, so the server refuses the purchase. The first entry must not
  // be marked as sold on that account.
  expect(shown(view, 'item1_yigoumai', 'item2_yigoumai', 'empty')).toEqual(['item2_yigoumai']);
  expect(client.texts('noteLab', view).join()).toMatch(/^货物将于1天.*后消失$/);
});

// The window after a defeat offers three ways to become stronger and one to try again.
test('after a lost duel in the tomb each hint leads to its place', async () => {
  const { client } = await enterTomb();
  const places: [string, ViewId][] = [
    ['recruitBtn', 'recruitUi'],
    ['trainBtn', 'heroSystemUi'],
    ['equipBtn', 'combSystemUi'],
  ];
  for (const [button, place] of places) {
    await client.show('adventureFailUi');
    await client.tap(button, 'adventureFailUi');
    expect(ViewMgr.gInst().viewIsVisible(place), button).toBe(true);
  }
  // The server need not fight.
  const sendMsg = vi.mocked(NetMgr.gInst().sendMsg);
  // Two guards are challenged one after the other, with both requests held back from the server.
  // Trying again must be aimed at the second, the last one challenged.
  for (const cell of GUARD_CELLS.slice(0, 2)) {
    sendMsg.mockReturnValueOnce(true);
    AdvCtrl.gInst().send11066(cell);
  }
  await client.show('adventureFailUi');
  sendMsg.mockReturnValueOnce(true);
  await client.tap('againBtn', 'adventureFailUi');
  expect(sendMsg).toHaveBeenLastCalledWith(11066, expect.objectContaining({ grid_id: GUARD_CELLS[1] }));
});

// The party's power is used to tell who is in it, because it is the sum of its members. Tapping
// rows 1, 2, 1, 2 gives the first, both, the second, and nobody.
test('a tap takes a hero into the party for the tomb, and another takes it out again', async () => {
  const view = 'adventureHeroMainUi';
  const { client, player } = await open(view);
  // Nobody has set out yet.
  expect(AdvCtrl.gInst().getRed()).toBe(true);
  const power = () => Number(client.texts('powerLabel', view).join('').replace('战力：', ''));
  const powers: number[] = [power()];
  for (const row of [1, 2, 1, 2]) {
    await client.tap(`heroList_item${row}`, view);
    powers.push(power());
  }
  const [none, first = 0, both = 0, second = 0, noneAgain] = powers;
  // Power has to start and end at 0, and the two heroes' single values must add up to what they
  // had together.
  expect([none, noneAgain, first + second]).toEqual([0, 0, both]);
  // Whoever comes next takes the place that has become free.
  for (const part of ['heroList_item1', 'heroList_item2', 'itemGroup_item0']) await client.tap(part, view);
  // Tapping a place in the party takes its hero out as well. The first place is emptied, so the
  // power left is that of the second hero.
  expect(power()).toBe(second);
  const listed = () => (find({ scope: view, path: 'heroList' }) as List<unknown>).items.length;
  const all = listed();
  await client.tap('typeGroup_item3', view);
  // The filter by realm shortens the list. Returning to the first button is needed before row 7 is
  // tapped, as the row numbers are meant for the full list.
  expect(listed()).toBeLessThan(all);
  await client.tap('typeGroup_item0', view);
  await client.tap('heroList_item7', view);
  await client.tap('buzhenBtn', view);
  await client.tap('heroList_item8', view);
  // One hero was chosen by hand, and the button has filled the other places. With five in the
  // party, another tap is turned down and changes nothing.
  expect(client.texts()).toContain('上阵人数已满');
  expect([count(view, 'heroList_gouGroup'), client.texts('itemGroup_levTxt', view).length]).toEqual([5, 5]);
  const chosen = power();
  await client.tap('enterBtn', view);
  // The server's party must have the same total as the screen had before setting out, which means
  // that the five heroes shown are the five that went.
  expect(totalOf(player.request(11060, { sign: Sign.refresh }).hero_list.map(({ fc }) => fc))).toBe(chosen);
  // One realm alone has not enough.
  await client.show(view);
  for (const part of ['typeGroup_item3', 'buzhenBtn']) await client.tap(part, view);
  // Filling the party while a realm is chosen takes heroes of that realm alone, so the power is
  // less than that of the free choice.
  expect(power()).toBeLessThan(chosen);
});
