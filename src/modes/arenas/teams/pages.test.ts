/*
 * Plays the team arena's screens through a TestClient that is connected to a TestServer. A test
 * usually takes a real reply with player.request, changes the fields it cares about and feeds it
 * back with client.hear, so the client shows values that the server itself does not hold. Any
 * later request by the client brings the server's own values back, so the order of taps and fed
 * replies matters. The checks read texts, pictures, red dots and the requests sent.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { TeamTypes } from '#formation/EmbattleConst';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { openPlace, ViewMgr } from '#framework';
import { int64 } from '#net/protocol';
import { DAY } from '#server/core';
import { lastRequest, requests } from '#test/support/asked';
import { chestsOf, DUEL } from '#test/support/ladders';
import { ticked, verdicts } from '#test/support/looks';
import { pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen, openWindows, windowOver } from '#test/support/windows';
import { EAwardStatus, EFightResultType, ERecordStatus, TeamSide } from '../LadderConst';

test('龙战于野: the present rank is rewarded, not the best', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'dzrUi';
  await client.visit('teamArena');
  const state = player.request(31801);
  const { top_rank_list } = player.request(31811);
  // Feeds the top three with is_thumb set by position: worship(1, 0, 1) leaves only the second
  // place to be worshipped. Places without an argument count as 0.
  const worship = (...given: number[]) =>
    client.hear(31811, {
      top_rank_list: top_rank_list.map((place, index) => ({ ...place, thumb_num: 3, is_thumb: given[index] ?? 0 })),
    });
  // The present rank, 15, and the best one, 2, are far apart, so a view that took the wrong field
  // would show it.
  const rare = {
    ...state,
    point: 1234,
    my_rank_lev: 15,
    history_top_pos: 2,
    total_num: 4,
    target_awards: chestsOf(state.target_awards),
  };
  // Gives the names of those of the five dots that are showing, so one comparison also proves that
  // the others are dark.
  const dots = () => shown(view, 'recordRed', 'box1_redImg', 'box2_redImg', 'tabs_tab1_redDot', 'tabs_tab2_redDot');
  await worship(1, 1, 1);
  await client.hear(31801, { ...rare, log_read_st: ERecordStatus.wait });
  // With res 0 the claim has failed, so box2 must keep its dot. The same reply with res 1 further
  // down puts it out.
  await client.hear(31806, { res: 0, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  expect(client.texts(view)).toEqual(
    expect.arrayContaining(['我的排名：15', '我的积分：1234', '赛季结算倒计时：5天10小时', '每日宝箱：4/5']),
  );
  expect(dots()).toEqual(['recordRed', 'box2_redImg', 'tabs_tab1_redDot']);
  expect(await client.requestOf(view, 'chests_box2')).toEqual([31806, { num: state.target_awards[1]?.num }]);
  await client.hear(31806, { res: 1, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  // The first tab keeps its dot after the chest is claimed, because the log is still unread.
  expect(dots()).toEqual(['recordRed', 'tabs_tab1_redDot']);
  const { name, point, fc } = state.enemy_list[1] ?? {};
  expect(client.texts(view, 'card2')).toEqual([`[S1]${name}`, `积分：${point}\n战力：${fc}`, '挑战', '3']);
  const opponents = client.texts(view, 'playerName');
  await client.tap(view, 'freshBtn');
  expect(client.texts(view, 'playerName')).not.toEqual(opponents);
  await client.hear(31821, { point: 1250, my_rank_lev: 14 });
  expect([client.texts(view, 'rankLab'), client.texts(view, 'pointLab')]).toEqual([
    ['我的排名：14'],
    ['我的积分：1250'],
  ]);
  // Puts rank 15 back before the reward dialog opens, since the rewards checked there belong to
  // that rank.
  await client.hear(31821, { point: 1234, my_rank_lev: 15 });
  await client.hear(31816, { total_num: 5 });
  expect(client.texts(view, 'chestLab')).toEqual(['每日宝箱：5/5']);
  await client.tap(view, 'awardBtn');
  expect(client.texts('rankRwUi', 'myRewards')).toEqual(['7500', '2000']);
  backTo(view);

  // A change of tab runs exeDzrUi, which asks for the state and the top three again. Both are
  // therefore fed after the tap; fed before it, they would be overwritten by the server's replies.
  await client.tap(view, { path: 'tabs', text: '三甲' });
  await worship(1, 0, 1);
  await client.hear(31801, { ...rare, target_awards: state.target_awards });
  // A failed worship must leave the second place open, so the second tab's dot is still expected
  // below.
  await client.hear(31812, { res: 0, msg: '', rank: top_rank_list[1]?.rank ?? 0 });
  expect([client.texts(view, 'rankLab'), client.texts(view, 'pointLab'), client.texts(view, 'rewards')]).toEqual([
    ['当前排名：15'],
    ['历史最高排名：2'],
    ['7500', '2000'],
  ]);
  expect([dots(), shown(view, 'noRewardLab')]).toEqual([['tabs_tab2_redDot'], []]);
  const { rank, id } = top_rank_list[1] ?? {};
  await client.tap(view, 'podium_item2_actionBtn');
  expect(requests()).toHaveBeenCalledWith(31812, { rank, id });
  // The server has recorded only the worship that was really sent. The 1, 0, 1 fed above existed
  // in the client alone.
  expect(player.request(31811).top_rank_list.map(({ is_thumb }) => is_thumb)).toEqual([0, 1, 0]);
  // Rank 0 stands for no rank: the rewards disappear and the label takes their place.
  await client.hear(31801, { ...rare, my_rank_lev: 0 });
  expect([client.texts(view, 'rewards'), shown(view, 'noRewardLab')]).toEqual([[], ['noRewardLab']]);

  await client.tap(view, { path: 'tabs', text: '竞技' });
  await client.hear(31801, {
    ...rare,
    status: 0,
    open_time: client.now + DAY,
    end_time: client.now + 2 * DAY,
  });
  expect(client.texts(view, 'timeLab').join()).toMatch('距离玩法开始：23:59');
  // With status 0 in the state, sd31819 stops at its first check and shows a tip instead of asking
  // for a preview.
  await client.tap(view, 'card1_actionBtn');
  expect(client.texts()).toContain('活动未开启');
  await client.hear(31801, {
    ...rare,
    status: 0,
    open_time: client.now + 60,
    end_time: client.now + 2 * DAY,
  });
  expect(client.texts(view, 'timeLab').join()).toMatch('距离玩法开始：');
  // Times in the replies are in seconds but the wait is in milliseconds, so this covers the whole
  // minute until open_time. The label must then change to the season's countdown without another
  // fed reply.
  await client.wait(60_000, 1000);
  expect(client.texts(view, 'timeLab').join()).toMatch('赛季结算倒计时：');
});

test('龙战于野: before a match a hidden team is veiled, and afterwards the log tells both sides apart', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'dzrUi';
  await client.visit('teamArena');
  const [, enemy] = player.request(31801).enemy_list;
  // Two tokens are one short of the price, so sd31819 shows the tip and the preview stays closed.
  client.command('清空背包', `获得物品 ${Item.arenaOrder} 2`);
  expect(client.texts(view, 'tokens')).toEqual(['2']);
  await client.tap(view, 'card2_actionBtn');
  expect([isOpen('dzrTzUi'), client.texts().includes('演武令不足')]).toEqual([false, true]);
  // With this token the player has enough for a challenge.
  client.command(`获得物品 ${Item.arenaOrder} 1`);
  await client.tap(view, 'card2_actionBtn');
  expect(isOpen('dzrTzUi')).toBe(true);
  const preview = player.request(31819, { order: 2, id: enemy?.id ?? int64.from(0) });
  // Each power tells side and place: the player's teams get 0, 1 and 2, the enemy's 10, 11 and 12.
  // A team is hidden where both indexes add up to 2, which is the player's third and the enemy's
  // second.
  const sides = preview.combat_list.map((side, index) => ({
    ...side,
    point: 1100 + index,
    embattle_list: side.embattle_list.map((team, at) => ({
      ...team,
      fc: 10 * index + at,
      is_hide: Number(index + at === 2),
    })),
  }));
  await client.hear(31819, { ...preview, combat_list: sides });
  const powers = (whose: string) => client.texts('dzrTzUi', `${whose}_powerLab`).join(' ');
  expect(['head', 'name', 'point'].map((part) => client.texts('dzrTzUi', `enemy_${part}`)[0])).toEqual([
    `${enemy?.lev}`,
    `[S1]${enemy?.name}`,
    '积分：1101',
  ]);
  expect([powers('own'), powers('enemy')]).toEqual(['战力：0 战力：1 战力：???', '战力：10 战力：??? 战力：12']);
  expect(client.texts('dzrTzUi', 'enemy_team2')).toEqual(['队伍二', '战力：???', ...Array(6).fill('?')]);
  const fielded = sides[0]?.embattle_list[0]?.s_hero_list.map(({ lev }) => String(lev)) ?? [];
  expect(client.texts('dzrTzUi', 'own_team1')).toEqual(expect.arrayContaining(['队伍一', ...fielded]));
  // After a save of the player's teams, the open preview shows them.
  await client.hear(31815, { res: 1, msg: '', type: 1 });
  // teamsSaved asks for the preview again with the order and id that keepPreview stored. The
  // server's real powers then replace the fed ones, so the made-up 0 must be gone.
  expect(powers('own')).not.toContain('战力：0');
  await client.tap('dzrTzUi', 'adjustBtn');
  expect(ComEmbattleCtrl.gInst().curTeam).toBe(TeamTypes.arenaAttack[0]);
  backTo(view);

  await client.tap(view, 'rankBtn');
  const board = player.request(31813);
  await client.hear(31813, { ...board, my_rank: 15, my_max_rank: 2, my_point: 1234, my_fc: 4321 });
  const own = ['15', '155', 'veteran', '历史最高排名：2', '积分：1234', '战力：4321'];
  expect(client.texts('dzrRank', 'own')).toEqual(own);
  // The row named list_item1 is compared with the second entry of the ranking, not the first.
  const second = board.rank_list[1];
  expect(client.texts('dzrRank', 'list_item1')).toEqual([
    `${second?.lev}`,
    `[S1]${second?.name}`,
    `公会：${second?.guild_name}`,
    `积分：${second?.point}`,
    `战力：${second?.fc}`,
  ]);
  backTo(view);

  await client.hear(31807, { res: 1, msg: '' });
  expect(shown(view, 'recordRed')).toEqual(['recordRed']);
  await client.tap(view, 'recordBtn');
  // The dot goes out at the tap itself: opCbUi sets log_read_st without waiting for a reply.
  expect(shown(view, 'recordRed')).toEqual([]);
  // The index doubles as the result, so the first side loses and the second wins. Both changes are
  // fed as positive numbers, 7 and 8; the log takes the sign from the result and shows -7 and +8.
  const role_list = sides.map(({ embattle_list, ...role }, result) => ({ ...role, result, change_point: 7 + result }));
  const { atkFail } = EFightResultType;
  const matches = [3, 4].map((id) => ({
    time: client.now,
    id: int64.from(id),
    result: atkFail,
    role_list,
  }));
  await client.hear(31809, { list: matches });
  expect(client.texts('dzrCbUi', 'list')).toEqual(
    expect.arrayContaining(['进攻失败', expect.stringMatching(/^2026-1-5 12:/), '积分：1100', '-7', '+8']),
  );
  expect(verdicts('dzrCbUi', 'list_resultImg')).toBe('-+-+');
  await client.tap('dzrCbUi', 'item2_actionBtn');
  expect(lastRequest()).toEqual([31810, { id: int64.from(4) }]);
  const hero_list = sides[0]?.embattle_list[0]?.s_hero_list ?? [];
  const team = { zone_id: 1, looks: [], hero_list, pos_list: [] };
  // The first side wins round one and loses the other two, hence the score 1：2. The verdicts run
  // in pairs, one per round: +-, -+, -+.
  const his_list = [1, 0, 0].map((result, index) => ({
    loop: index + 1,
    time: client.now,
    record_id: int64.from(index),
    role_list: [
      { ...team, name: '甲', fc: 10 + index, result, index: 1 },
      { ...team, name: '乙', fc: 20 + index, result: 1 - result, index: 2 },
    ],
  }));
  // DzrCtrl opens dzrVdUi for this reply only while dzrCbUi is open, so the log must not be closed
  // before.
  await client.hear(31810, { his_list });
  expect(client.texts('dzrVdUi', 'noteLab')).toEqual(['甲  1：2  乙']);
  expect(client.texts('dzrVdUi', 'list_item2')).toEqual(
    expect.arrayContaining(['第2回合', '2026-1-5', '队伍1', '战力：11', '队伍2', '战力：21', ...fielded]),
  );
  expect(verdicts('dzrVdUi', 'list_resultImg')).toBe('+--+-+');
  // The stub keeps the replay from starting and records the call. Round two carries record id 1,
  // since the ids count from 0.
  const replay = vi.spyOn(FightCtrl.gInst(), 'send14047').mockReturnValue(undefined);
  await client.tap('dzrVdUi', 'list_item2_playBtn');
  expect(replay).toHaveBeenCalledWith(int64.from(1), ERoundFightType.dzrfVd);
});

test('龙战于野: a match is told fight by fight', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const hero_list_1 = player.request(31820, { type: TeamSide.attack }).embattle_list[0]?.s_hero_list ?? [];
  // The fighters are listed with group 2 first, yet the result screen is expected to name 队1
  // before 队2, so the order must come from group_1.
  const fight = (result: number, index: number) => ({
    result,
    index,
    record_id: int64.from(index),
    fighter_list: [2, 1].map((group_1) => ({ group_1, name_1: `队${group_1}`, hero_list_1 })),
  });
  const combat_list = [fight(1, 1), fight(2, 2), fight(2, 3)];
  await client.visit('teamArena');
  // Two finished fights, one won and one lost, make the third the current one. Each of the three
  // states has its own picture.
  ViewMgr.gInst().showView('dzrFrUi')?.show([true, false]);
  await client.wait(200);
  expect(client.texts('dzrFrUi')).toEqual(['当前：第三局']);
  const marks = [1, 2, 3].flatMap((mark) => pictures('dzrFrUi', `mark${mark}`));
  expect(marks).toEqual(['kf_icon_jinji1', 'kf_icon_jinji2', 'kf_icon_jinji3']);
  await client.hear(31803, { ...DUEL, award: [{ base_id: Item.arenaOrder, num: 7 }], all_result: -1, combat_list });
  // The result screen is opened by finishFight and gets its data through E11 only after it has
  // been created, so the texts can't be read at once.
  await client.wait(500);
  expect(client.texts('dzrRUi', 'duelists').join(' ')).toBe('11 甲 积分：1100 +12 1：2 22 乙 积分：900 -9');
  expect(client.texts('dzrRUi', 'awards')).toEqual(['7']);
  const levels = hero_list_1.map(({ lev }) => String(lev));
  const told = client.texts('dzrRUi', 'fights_item2');
  expect(told).toEqual(expect.arrayContaining(levels));
  // Texts made of digits alone, such as hero levels, are dropped to leave just the labels.
  expect(told.filter((text) => !/^\d+$/.test(text))).toEqual(['第二场', '队1', '队2', '统计']);
  await client.tap('dzrRUi', 'fights_item2_countBtn');
  expect(lastRequest()).toEqual([14013, { record_id: int64.from(2) }]);
  expect([pictures('dzrRUi', 'bandImg'), verdicts('dzrRUi', 'fights_resultImg').slice(0, 4)]).toEqual([
    ['sys_bg_jsdi2'],
    '+--+',
  ]);
});

test('防守阵容: a team is hidden, moved and edited by its own buttons', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'dzrFsUi';
  await client.visit('teamArena');
  const state = player.request(31801);
  // Opens the view afresh, feeds the rank and taps the boxes in the order 1, 3, 2. The order shows
  // which tap is refused: a limit of one leaves only index 0, a limit of two leaves 0 and 2. It
  // needs a saved state with no hidden team, since a tap on a ticked box clears it.
  const hidden = async (my_rank_lev: number) => {
    await client.show(view);
    await client.hear(31801, { ...state, my_rank_lev });
    for (const team of [1, 3, 2]) await client.tap(view, `team${team}_hideBox`);
    return ticked(view, 'hideBox');
  };
  expect(await hidden(21)).toEqual([0]);
  // The swap button of a team moves it down by one, so the last team has none.
  expect(shown(view, 'team1_swapBtn', 'team2_swapBtn', 'team3_swapBtn')).toEqual(['team1_swapBtn', 'team2_swapBtn']);
  expect(client.texts()).toContain('排行前20名才能隐藏第2支队伍哦');
  // The first pass saves the tick and then clears it; the second saves the cleared state. The tick
  // set by the last tap is never saved, so the next call of hidden starts with no team hidden.
  for (const teams of [[0], []]) {
    await client.tap(view, 'saveBtn');
    await client.show(view);
    expect(ticked(view, 'hideBox')).toEqual(teams);
    await client.tap(view, 'team1_hideBox');
  }
  expect(await hidden(20)).toEqual([0, 2]);
  expect(client.texts()).toContain('最多只能隐藏2支队伍');
  const powers = () => client.texts(view, 'powerLab');
  const [first, second, third] = powers();
  await client.tap(view, 'team2_swapBtn');
  await client.tap(view, 'saveBtn');
  await client.show(view);
  // The reopened view shows the swap of teams two and three, so it was saved by the server and not
  // just drawn.
  expect(powers()).toEqual([first, third, second]);
  await client.tap(view, 'team3_editBtn');
  expect(ComEmbattleCtrl.gInst().curTeam).toBe(TeamTypes.arenaDefence[2]);
});

test('龙战于野: from behind a link the preview comes up again with whoever is chosen, but not over the formation', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.show('mainUpUi');
  openPlace('teamArena');
  await client.wait(1000);
  const view = 'dzrUi';
  const [, second] = client.texts(view, 'playerName');
  await client.tap(view, 'card1_actionBtn');
  // Following the link again brings the arena to the front while the first preview is still open.
  // The next challenge must raise that preview and fill it with the second opponent.
  openPlace('teamArena');
  await client.wait(1000);
  await client.tap(view, 'card2_actionBtn');
  expect([client.texts('dzrTzUi', 'enemy_name'), windowOver(view)]).toEqual([[second], 'dzrTzUi']);
  await client.tap('dzrTzUi', 'adjustBtn');
  // The save makes teamsSaved ask for the preview again, but with the formation screen in front
  // keepPreview only refreshes it, so the window order stays as it is.
  await client.hear(31815, { res: 1, msg: '', type: TeamSide.attack });
  expect(openWindows().slice(-2)).toEqual(['comEmbattleUi', 'mainUpUi']);
  // The preview also comes to the front if the player has left the formation screen open and followed a link.
  openPlace('teamArena');
  await client.wait(1000);
  await client.tap(view, 'card3_actionBtn');
  expect(windowOver(view)).toBe('dzrTzUi');
});
