/*
 * Tests the guild's screens from the outside: a test client opens a view, taps its parts and hears
 * replies, and the tests read back texts, pictures, dull buttons and open windows. What the player
 * does is checked by the numbers of the requests sent, or by asking the test server's player
 * directly. Many steps replace a few fields of a reply to reach a rare state, such as another post
 * or a full guild. Where a test looks for a request, the calls recorded before it can count too,
 * so several tests clear them first.
 */
import { expect, test } from 'vitest';
import { assign } from '#engine/assign';
import { RedCtrl, type ViewId, ViewMgr } from '#framework';
import { askForAll } from '#framework/fillAfresh';
import { NetMgr } from '#net/NetMgr';
import { HOUR, type Player } from '#server/core';
import { admit, ownGuild } from '#server/modes/guild/guilds';
import { playersOf } from '#server/social/contacts';
import { requests } from '#test/support/asked';
import { dull } from '#test/support/looks';
import { find, type Scope } from '#test/support/page/find';
import { pictureOf, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { isOpen } from '#test/support/windows';
import type { TextInput } from '#ui';
import { GuildRed, JoinType, MemberChange, Positions } from './GuildConst';
import { guildLevels } from './tables';
import { GdCreateUi } from './views/GdCreateUi';
import { GdListUi } from './views/GdListUi';
import { GuildMainUi } from './views/GuildMainUi';

const { Member, Elder, ScoutLeader, Leader } = Positions;

test('成员管理: an officer gives a member the post that it has chosen', async () => {
  const client = await TestClient.veteranAt('guildInfoUi');
  const { player } = client;
  // The count comes from a fresh request by the player, not from the screen, so it shows that the
  // change has reached the server.
  const posts = async (button: string) => {
    await client.tap('guildInfoUi', 'list_item6_manageBtn');
    await client.tap('gdMgerSetUi', button);
    return player.request(18001).members.filter(({ post }) => post === Elder).length;
  };
  // The array is evaluated from left to right: the sixth member becomes the third elder, then is
  // demoted, which leaves two.
  expect([await posts('elderBtn'), await posts('demoteBtn')]).toEqual([3, 2]);
  const { members } = player.request(18001);
  // The message carries the fourth member alone, so the client has to find that row in its list
  // and leave the others as they are.
  const changed = members.slice(3, 4).map((member) => ({ ...member, daily_value: 77_777 }));
  await client.hear(18010, { flag: MemberChange.changed, members: changed });
  expect(client.texts('guildInfoUi', 'list_item4_activeLab')).toEqual(['今日贡献：77777']);
  // One member is reported as gone, and the count in the headline must fall by one without a new
  // list.
  await client.hear(18010, { flag: MemberChange.gone, members: members.slice(-1) });
  expect(client.texts('guildInfoUi', 'leaderLab').join()).toContain(`成员：${members.length - 1}/`);
  requests().mockClear();
  // The kick comes first and concerns row 6, so row 5 still holds the same member when the
  // leadership is handed over.
  for (const [row, button, request] of [
    [6, 'kickBtn', 18009],
    [5, 'handOverBtn', 18021],
  ] as const) {
    // Puts the client back in the leader's post for each round, since that post has both buttons.
    await client.hearChanged(18000, { post: Leader });
    await client.tap('guildInfoUi', `list_item${row}_manageBtn`);
    await client.tap('gdMgerSetUi', button);
    // Handing over asks for confirmation first, and the question must name the member it concerns.
    // A kick is sent at once.
    if (button === 'handOverBtn') {
      expect(client.texts('aletNormalUi').join()).toContain(members[row - 1]?.name);
      await client.tap('aletNormalUi', 'okBtn');
    }
    expect(requests()).toHaveBeenCalledWith(request, { role_id: members[row - 1]?.role_id });
    // With a new post the player may have applicants to answer.
    expect(requests()).toHaveBeenCalledWith(18014);
  }
});

test('入团申请: each applicant is answered by its own buttons, and a refused change leaves its form open', async () => {
  const view = 'gdApproveUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  // Members stand in for applicants: they bring the role_id and name that the rows need, and a
  // time is added.
  const list = player.request(18001).members.map((member) => ({ ...member, time: 0 }));
  // The answers start with the second row, so a button that answered for the first applicant would
  // be noticed.
  for (const [row, button] of [
    [2, 'refuseBtn'],
    [1, 'acceptBtn'],
    [3, 'acceptBtn'],
  ] as const) {
    // The full list is put back before each answer, so that row numbers match the list again.
    await client.hearChanged(18014, { list });
    expect(client.texts(view, 'list_playerName').slice(0, 3)).toEqual(list.slice(0, 3).map(({ name }) => name));
    await client.tap(view, `list_item${row}_${button}`);
    // type is 1 for accepting and 0 for refusing.
    const answer = { role_id: list[row - 1]?.role_id, type: Number(button === 'acceptBtn') };
    expect(requests()).toHaveBeenCalledWith(18015, answer);
  }
  // res 0 is a refusal. A form that closed on it would lose what the player has typed.
  const refusal = { res: 0, msg: '不可' };
  // Pairs each form with the refused reply to its own request; 18012 and 18013 also carry the
  // fields of the change.
  const forms: [ViewId, () => Promise<void>][] = [
    ['gdCgeNameUi', () => client.hear(18019, refusal)],
    ['gdCgeNoticeUi', () => client.hear(18012, { ...refusal, content: '' })],
    ['gdJoinSetUi', () => client.hear(18013, { ...refusal, type: 1, lev: 1 })],
    ['guildMailUi', () => client.hear(18048, refusal)],
  ];
  for (const [form, refuse] of forms) {
    await client.show(form);
    await refuse();
    expect(isOpen(form), form).toBe(true);
  }
});

test('军团: what a deed has changed is asked for anew', async () => {
  // In each row the first number is the reply, and the rest are the requests that must follow its
  // success, in that order. For example, 18009 is followed by 18000 and 18001.
  const client = await TestClient.veteranAt('guildInfoUi');
  // biome-ignore format: a table
  for (const [answer, ...asked] of [
    [18004, 18006],
    [18008, 18000, 18001], [18009, 18000, 18001], [18019, 18000, 18001], [18020, 18000], [18021, 18000, 18001],
    [18026, 18025], [18031, 18030], [18032, 18030], [18036, 18035], [18037, 18035],
    [18041, 18040], [18043, 18040], [18044, 18040], [18055, 18052],
  ] as const) {
    // A refusal has changed nothing, so with res 0 no request may follow. The calls are cleared
    // for each case because the whole list is compared.
    for (const res of [0, 1]) {
      requests().mockClear();
      await client.hear(answer, { res, msg: '答' });
      expect(requests().mock.calls.map(([id]) => id), `${answer}, ${res}`).toEqual(res ? asked : []);
    }
  }
  // These two messages are checked by their notices: the gain is put into a sentence, while msg is
  // shown as it came.
  await client.hear(18024, { add_exp: 5 });
  await client.hear(18099, { msg: '鸣鼓' });
  expect(client.texts()).toEqual(expect.arrayContaining(['答', '军团活跃度+5', '鸣鼓']));
});

// The question is opened as a plain member, and the post is changed before it is confirmed.
// Confirming must go by the post at that moment: the same button would now dissolve the guild.
test('议事厅: whoever is made the leader while asked about leaving does not dissolve the guild', async () => {
  const client = await TestClient.veteranAt('guildInfoUi');
  // Leader has to come first. The calls are not cleared between rounds, so an 18005 sent as Member
  // would still be found in a later round.
  for (const post of [Leader, Member]) {
    await client.hearChanged(18000, { post: Member });
    await client.tap('guildInfoUi', 'leaveBtn');
    // In the second round this repeats the same post, which shows that a reply without a change of
    // post does not block leaving.
    await client.hearChanged(18000, { post });
    await client.tap('aletNormalUi', 'okBtn');
    expect(client.texts().includes('您的职位已变动，请重新确认')).toBe(post === Leader);
    expect(requests().mock.calls.some(([id]) => id === 18005)).toBe(post === Member);
  }
});

test('军团: the members are counted as another officer lets them in', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.open(new GuildMainUi());
  // Takes the number after the word for members out of the level line, or undefined if it is not
  // there.
  const members = () => /成员(\d+)/.exec(client.texts('stage', 'levLab').join())?.[1];
  const count = () => client.player.act((self) => ownGuild(self).members.length);
  // Simulated players who belong to no guild yet; admitting one takes it out of the next result.
  const strangers = ({ world }: Player) => {
    const others = world.simulated.map(({ rid }) => rid);
    return playersOf(world, others).filter(({ role }) => role.guild_id === 0);
  };
  // The slice admits one stranger at a time, and does nothing if none is left.
  const letIn = (self: Player) => {
    for (const stranger of strangers(self).slice(0, 1)) admit(stranger, ownGuild(self));
  };
  client.act(letIn);
  await client.wait(500);
  expect(members()).toBe(String(count()));
  // After a reconnect the client asks again for members and applicants, since it has missed who joined or applied.
  await client.hearChanged(18001, {});
  // This goes through the player instead of client.act, so that the client can be kept from
  // hearing of it. The applicants are gathered after the admission, so the new member is not among
  // them.
  client.player.act((self) => {
    letIn(self);
    ownGuild(self).applicants = strangers(self).map(({ id }) => ({ id, time: self.world.now }));
  });
  // Emptying the inbox drops the messages about the new member and the applicants, as a lost
  // connection would.
  client.player.inbox = [];
  const hasApplicants = () => RedCtrl.gInst().getRedDotIsShow(GuildRed.applications);
  // Taken before asking again: without it the test could not tell a dot that was there all along
  // from one that the new replies have lit.
  const before = hasApplicants();
  askForAll();
  await client.wait(500);
  expect([before, hasApplicants()]).toEqual([false, true]);
  // One more admission shows that members are still counted after the lists have been fetched
  // anew.
  client.act(letIn);
  await client.wait(500);
  expect(members()).toBe(String(count()));
});

test('军团: each building has the dot of its own concern', async () => {
  const client = await TestClient.veteranAt('guildInfoUi');
  const { player } = client;
  await client.open(new GuildMainUi());
  const names = ['info', 'active', 'skill', 'fete', 'help', 'dungeon', 'war'];
  // Gives the names of the buildings whose dot is visible, in the order of names.
  const dots = () => names.filter((name) => shown('stage', `${name}BtnRed`).length > 0);
  expect(dots()).toEqual(['active', 'skill', 'fete', 'help', 'dungeon']);
  // Each reply takes away the reason for one dot and must leave the others alone. Here 29 is too
  // little for the next level of activeness.
  await client.hearChanged(18025, { exp: 29 });
  expect(dots()).toEqual(['skill', 'fete', 'help', 'dungeon']);
  // The rite has been held, and at 0 no chest has been reached.
  await client.hearChanged(18035, { fate_type: 1, fate_num: 0 });
  expect(dots()).toEqual(['skill', 'help', 'dungeon']);
  // Both tries in the dungeon are used up.
  await client.hearChanged(18052, { fight_count: 2 });
  expect(dots()).toEqual(['skill', 'help']);
  // The two characters of the banner stand below each other on the flag, hence the line break.
  await client.hearChanged(18000, { name: '白马军', banner: '白马' });
  expect(['flag', 'nameLab'].map((part) => client.texts('stage', part)[0])).toEqual(['白\n马', '白马军']);
  // The level line is matched by a pattern, because the number of members is the test world's own.
  await client.hear(18027, { lev: 9, exp: 1 });
  expect(client.texts('stage', 'levLab')[0]).toMatch(/^9级　成员\d+\/\d+$/);
  // One applicant lights the dot of the hall, and a box lights that of the war.
  const [member] = player.request(18001).members;
  await client.hearChanged(18014, { list: member ? [{ ...member, time: 0 }] : [] });
  await client.hearChanged(18134, { has_box: 1 });
  expect(dots()).toEqual(['info', 'skill', 'help', 'war']);
});

// Each row has the player's post, the captions of its buttons, the number of members it can manage
// and the deeds offered for a plain member. The leader can manage the three below, an elder just
// one. Leaving becomes dissolving for the leader.
test.each([
  [Leader, ['改名', '公告', '解散'], 3, ['转让团长', '任命副团长', '任命长老', '踢出军团']],
  [ScoutLeader, ['公告', '退出'], 2, ['任命长老', '踢出军团']],
  [Elder, ['退出'], 1, ['踢出军团']],
  [Member, ['退出'], 0, []],
])('议事厅: post %i has the buttons %j, and manages %i of four members', async (post, buttons, managed, deeds) => {
  const view = 'guildInfoUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  const { members } = player.request(18001);
  // Picks the first member of each post, from the highest down, and skips a post that nobody
  // holds. The elder alone is online; the others logged in last two hours ago, which gives the
  // texts of the state column.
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
  await client.hearChanged(18001, { members: oneOfEach });
  // The banner has three characters here, but the flag shows the first two.
  await client.hearChanged(18000, { post, ...guild, flag_id: 3, banner: '白马军' });
  const head = ['flag', 'nameLab', 'leaderLab', 'factsLab', 'expBar', 'boardLab'];
  expect(head.map((label) => client.texts(view, label)[0])).toEqual([
    '白\n马',
    '名称：白马军',
    '团长：甲　成员：4/22',
    '等级：3　战力：77',
    `经验：5/${guildLevels.row(3)?.exp}`,
    '同心',
  ]);
  expect(pictureOf(view, 'flag_flagImg')).toBe('qizhi3');
  expect(client.texts(view, 'list_playerName')).toEqual(oneOfEach.map(({ name }) => name));
  expect(pictures(view, 'list_postImg')).toEqual(['juntuanzhang', 'futuanzhang', 'zhanglao', 'chengyuan']);
  // A button that the post lacks gives no text, so the list holds just the captions in sight.
  expect(['renameBtn', 'noticeBtn', 'leaveBtn'].flatMap((button) => client.texts(view, button))).toEqual(buttons);
  const officers = ['recruitBtn', 'settingBtn', 'applyBtn'];
  // Plain members see the officers' buttons too, but dull. The comparison relies on Member being
  // the lowest post.
  expect(dull(view, ...officers)).toEqual(post > Member ? [] : officers);
  expect(client.texts(view, 'list_valueLab')[0]).toBe('贡献：700　活跃等级：5');
  expect(client.texts(view, 'list_activeLab')[0]).toBe('今日贡献：30');
  expect(client.texts(view, 'list_stateLab')).toEqual(['离线2小时', '离线2小时', '在线', '离线2小时']);
  expect(client.texts(view, 'list_manageBtn')).toHaveLength(managed);
  if (managed === 0) return;
  // The fourth row is the plain member, the one below all the posts that can manage anybody.
  await client.tap(view, 'list_item4_manageBtn');
  // The first and last texts are not deeds, so they are cut off.
  expect(client.texts('gdMgerSetUi').slice(1, -1)).toEqual(deeds);
  expect(client.texts('gdMgerSetUi', 'whoLab').join()).toContain(oneOfEach[3]?.name);
});

// The player is put at level 20, so a guild that asks for 20 is open and one that asks for 21 is
// not.
test('军团列表: it says which guilds can be joined, and how', async () => {
  const player = new TestServer().enter();
  const client = new TestClient(player, '设等级 20');
  const [guild] = player.request(18006).guild_list;
  if (!guild) throw new Error('There is no guild');
  await client.open(new GdListUi());
  // Each entry changes what matters in its case, over the defaults of level 1 and 19 of 20
  // members. The index as banner tells the rows apart, since all five are copies of one guild.
  const guild_list = [
    { join_type: JoinType.open, join_lev: 20 },
    { join_type: JoinType.approval, join_lev: 20 },
    { join_lev: 21 },
    { in_apply: 1 },
    { mem_num: 20 },
  ].map((changes, at) => ({ ...guild, banner: `${at}`, join_lev: 1, mem_num: 19, max_mem_num: 20, ...changes }));
  await client.hearChanged(18006, { guild_list });
  // Joins the visible parts of a row into one text; a row that is not there gives an empty one.
  const offers = () =>
    [1, 2, 3, 4, 5].map((row) =>
      ['flag', 'joinBtn', 'applyBtn', 'needLab']
        .flatMap((part) => client.texts('stage', `list_item${row}_${part}`))
        .join(),
    );
  // The four guilds with room, in their first order. The full one is kept apart because the filter
  // removes it.
  const open = ['0,加入', '1,申请加入', '2,条件不足,需要达到21级', '3,已申请'];
  expect(offers()).toEqual([...open, '4,已满员']);
  expect(client.texts('stage', 'list_item1')).toEqual([
    '0',
    guild.name,
    `${guild.lev}级`,
    `团长：${guild.leader_name}`,
    '成员：19/20',
    '加入',
  ]);
  // The same rows now get other guilds, so anything left over from the earlier drawing would show.
  await client.hearChanged(18006, { guild_list: guild_list.toReversed() });
  expect(offers()).toEqual(['4,已满员', ...open.toReversed()]);
  // Ticking the box hides the full guild, and the fifth row is empty.
  await client.tap('stage', 'roomBox');
  expect(offers()).toEqual([...open.toReversed(), '']);
  // The single guild left is full, so the filter hides it and the empty picture appears. The box
  // must stay, or the filter could not be taken off again. With no guilds at all the box goes too.
  await client.hearChanged(18006, { guild_list: guild_list.slice(-1) });
  expect(shown('stage', 'empty_modelGroup', 'roomBox')).toEqual(['empty_modelGroup', 'roomBox']);
  await client.tap('stage', 'roomBox');
  expect(shown('stage', 'empty_modelGroup', 'roomBox')).toEqual(['roomBox']);
  await client.hearChanged(18006, { guild_list: [] });
  expect(shown('stage', 'empty_modelGroup', 'roomBox')).toEqual(['empty_modelGroup']);
});

test("入团设置: officers set the terms in steps of ten levels, and pay for all but the day's first mail and notice", async () => {
  const terms = 'gdJoinSetUi';
  const client = await TestClient.veteranAt(terms);
  // Taps one button and returns the terms as they read afterwards.
  const seen = async (button: string) => {
    await client.tap(terms, button);
    return ['typeLab', 'levLab'].flatMap((label) => client.texts(terms, label)).join();
  };
  expect(await seen('plusBtn')).toBe('需要验证,60级');
  // 60 is the highest level, so the plus button is dull, as is the button of the kind already
  // chosen. Minus still works.
  expect(dull(terms, 'plusBtn', 'minusBtn', 'openBtn', 'approvalBtn')).toEqual(['plusBtn', 'approvalBtn']);
  const levels: string[] = [];
  // Seven taps go from 60 to 50, 40, 30, 20, 10 and 1, then stay at 1. The lowest step is 1 and
  // not 0.
  for (let tap = 0; tap < 7; tap++) levels.push(await seen('minusBtn'));
  expect(levels.slice(-3)).toEqual(['需要验证,10级', '需要验证,1级', '需要验证,1级']);
  // From 1 the next step up is 10, not 11, so the levels stay at round tens.
  expect([await seen('plusBtn'), await seen('openBtn')]).toEqual(['需要验证,10级', '不要验证,10级']);

  await client.show('gdCgeNoticeUi');
  expect(client.texts('gdCgeNoticeUi', 'textInput')).toEqual([client.player.request(18000).board]);

  await client.show('guildMailUi');
  const mail = () => ['countLab', 'cost', 'okBtn'].flatMap((part) => client.texts('guildMailUi', part));
  // The first mail of the day shows no price. After one mail the price of 50 appears and the
  // caption loses its mention of being free.
  expect(mail()).toEqual(['每日最多可发送五次（0/5）', '免费发送']);
  await client.hear(18023, { count: 1 });
  expect(mail()).toEqual(['每日最多可发送五次（1/5）', '50', '发送']);
  // The notice follows the same pattern with its own count: free at first, then 20.
  await client.show('gdRecruitUi');
  expect(client.texts('gdRecruitUi', 'descLab').join()).toContain('每日首次免费');
  await client.hear(18022, { count: 1 });
  expect(client.texts('gdRecruitUi', 'descLab').join()).toContain('是否花费20元宝再发布一次');
  // Puts the text straight into the input fields, found by their path within the scope.
  const write = (texts: Record<string, string>, scope: Scope = 'stage') => {
    for (const [path, text] of Object.entries(texts)) assign(find({ scope, path }) as TextInput, { text });
  };
  await client.show('guildMailUi');
  write({ titleInput: '军令', contentInput: '今晚攻城' }, 'guildMailUi');
  await client.tap('guildMailUi', 'okBtn');
  expect(requests()).toHaveBeenCalledWith(18048, { title: '军令', content: '今晚攻城' });
  // The windows are closed first, because the next form is looked for on the stage.
  ViewMgr.gInst().closeAllView();
  await client.open(new GdCreateUi());
  write({ nameInput: '常山义军', noticeInput: '同心' });
  // One tap on plus goes from 1 to 10, which is the need_lev expected below. The flag is never
  // touched, so flag_id is its default, and the banner is the first two characters of the name.
  for (const part of ['plusBtn', 'approvalBtn', 'createBtn']) await client.tap('stage', part);
  expect(requests()).toHaveBeenCalledWith(18003, {
    name: '常山义军',
    board: '同心',
    join_type: JoinType.approval,
    need_lev: 10,
    flag_id: 1,
    banner: '常山',
  });
  // With 5 of 5 mails sent, the tap brings a notice about the limit.
  await client.show('guildMailUi');
  await client.hearChanged(18000, { mail_count: 5 });
  await client.tap('guildMailUi', 'okBtn');
  expect(client.texts()).toContain('军团每日发送数量已达上限');
});
