/*
 * Drives the siege's windows as a player would and compares what they show, ask for and open with
 * what the server or a prepared message says. A test brings its state about in three ways: `act`
 * changes the server's world, `hear` and `hearChanged` hand the client a message by its number,
 * and `tap` works the window. Results are then read from the window as texts, pictures and shown
 * parts, or from the requests that the client sent. Within a test the steps build on each other: a
 * later message changes a window that earlier ones have filled, so moving a step can change what
 * the following checks see.
 */
import { expect, test, vi } from 'vitest';
import { FightCtrl } from '#fight/FightCtrl';
import { TeamTypes } from '#formation/EmbattleConst';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { gLang, openPlace, type ViewId, ViewMgr } from '#framework';
import { numbers } from '#framework/util/numbers';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { verdictPicture } from '#kit/replay/Versus';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { DONE } from '#server/core';
import { setLineUp } from '#server/formation/lineUps';
import { heroesOf } from '#server/heroes/roster';
import { beginWar } from '#server/modes/siege/outcome';
import { did } from '#server/tasks/deeds';
import { ETaskState } from '#tasks/AcvConst';
import { loseNextRequest, requests } from '#test/support/asked';
import { hasCityDot, isInCity } from '#test/support/city';
import { traits } from '#test/support/looks';
import { find } from '#test/support/page/find';
import { count, pictureOf, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { backTo, isOpen, openWindows } from '#test/support/windows';
import type { List } from '#ui';
import { CFightCtrl } from '../arenas/hub/CFightCtrl';
import { cityPicture, realmFlag, realmNameArt, realmTown } from './paintings';
import { ALL_AT_ONCE, FightsOf, Phase, SIEGE_ACTIVITY, Sight } from './SiegeConst';
import { SiegeCtrl } from './SiegeCtrl';
import { cityName } from './siegeRules';
import { cities as cityRows } from './tables';

// Works on the real server's state: deeds are recorded for the player, and the window has to
// follow them without being opened again.
test("攻城犒赏: the box and the tasks give what they show, and the board has the own realm's line", async () => {
  const view = 'sgActRwdUi';
  const client = await TestClient.veteranAt(view);
  await client.tap(view, 'tasks_item1_goBtn');
  // The task's button leaves the reward window behind, so `siegeUi` is the sole window open and
  // the view has to be shown again below.
  expect(openWindows()).toEqual(['siegeUi']);
  await client.show(view);
  client.act((player) => {
    beginWar(player.world);
    // The two deeds are recorded apart to show that they add up: 1 + 2 gives the `3/6` expected
    // below, where keeping the last or highest number would give 2.
    for (const fights of [1, 2]) did(player, 'siegeFight', fights);
  });
  await client.wait(500);
  expect(client.texts(view, 'tasks')).toContain('3/6');
  // Kept for comparison, since the check after the next deeds asks just for a different text and
  // not for a certain number.
  const done = client.texts(view, 'doneLab');
  client.act((player) => {
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(player, deed, 10);
  });
  await client.wait(500);
  expect(client.texts(view, 'doneLab')).not.toEqual(done);
  // The first name in a row is the part to tap, and the rest are texts that the award window must
  // contain. `arrayContaining` lets that window show further texts.
  for (const [part, ...gains] of [
    ['boxes_box1', '招贤令'],
    ['tasks_item4_gainBtn', '军功', '150'],
  ] as const) {
    await client.tap(view, part);
    expect(client.texts('backpackGetAwardTipsUi')).toEqual(expect.arrayContaining(gains));
    backTo(view);
  }
  // A task stays in the list after its reward has been taken, so there are still six.
  expect((find({ scope: view, path: 'tasks' }) as List<unknown>).items).toHaveLength(6);
  ViewMgr.gInst().showView('siegeRUi');
  await client.wait(500);
  const own = client.texts('siegeRUi', 'ownLine');
  expect(own).toHaveLength(2);
  // Joining both sides with commas makes this stricter than looking for the two texts singly: they
  // must stand next to each other, in the same order, among the lines of the board.
  expect(client.texts('siegeRUi', 'lines').join()).toContain(own.join());
});

// Claims task rewards of three kinds, then follows the pass through claiming a step, having
// nothing left to claim, and buying levels.
test('霸业之证: each task brings the pass forward', async () => {
  const view = 'siegeZlSysUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  client.act((self) => {
    for (const deed of ['siegeMarch', 'siegeFight', 'siegeKill'] as const) did(self, deed, 50);
  });
  // Asks the server rather than reading the window. Level and experience are compared as a pair,
  // so progress is noticed whichever of the two numbers it changes.
  const exp = () => {
    const pass = player.request(31881);
    return [pass.lev, pass.exp];
  };
  await client.tap(view, { path: 'tabList', text: '攻城任务' });
  for (const kind of ['每日挑战', '每周挑战', '本期挑战']) {
    const before = exp();
    await client.tap(view, { path: 'tabs', text: kind });
    await client.tap(view, 'tasks_item1_gainBtn');
    // `kind` is the message of the check, so a failure tells which of the three task tabs it was.
    expect(exp(), kind).not.toEqual(before);
  }
  await client.tap(view, { path: 'tabList', text: '霸业之证' });
  const step = () => client.texts(view, 'steps_item2_getBtn');
  expect(step()).toEqual(['领 取']);
  await client.tap(view, 'steps_item2_getBtn');
  // Claiming does not use the button up: its text changes from claiming to going on with claiming.
  expect(step()).toEqual(['继续领取']);
  backTo(view);
  const { pass } = SiegeCtrl.gInst().rewards;
  const [levels = 0] = exp();
  expect(pass.hasStepToClaim).toBe(true);
  // Marks both rewards as taken for the levels from 1 up to the one reached. With a gap among them
  // there would still be a step to claim, and the check below would fail.
  const lev_award = numbers(1, levels).map((lev) => ({ lev, is_reward: 1, is_adv_reward: 1 }));
  await client.hear(31883, { lev_award });
  expect(pass.hasStepToClaim).toBe(false);
  // With the steps claimed, the red dot stays on the task tab alone, so the two tabs get their
  // dots independently.
  expect(client.redTabs(view)).toEqual(['攻城任务']);
  await client.tap(view, 'buyLevelBtn');
  await client.tap('zhanLingBuyLevUi', 'btn3');
  await client.tap('zhanLingBuyLevUi', 'okBtn');
  // The level is read from the server again, so this proves that the purchase arrived there. It
  // must be exactly two above the level read before.
  expect(exp()[0]).toBe(levels + 2);
});

// Goes the whole way from the overview of the teams through the choice of a city to the server,
// without prepared messages.
test('攻城编队: of two teams the second goes where it is sent', async () => {
  const client = await TestClient.veteranAt('siegeUi');
  const { player } = client;
  client.act((self) => {
    // Sets up two of the three teams, with one hero each. The third stays empty, so it can show
    // below that an unused team has a city too.
    for (const [index, { id }] of heroesOf(self).slice(0, 2).entries())
      setLineUp(self, TeamTypes.siege[index] ?? 0, [{ pos: 1, id }]);
  });
  await client.tap('siegeUi', 'deployBtn');
  expect(client.texts('sEmbUi', 'teams_levTxt')).toHaveLength(2);
  await client.tap('sEmbUi', 'item2_moveBtn');
  // The name is read before the taps, while the window is open, and is compared at the end with
  // the city that the server has for the team.
  const [chosen] = client.texts('sGhTUi', 'item3_nameLab');
  // Tapping two cities in turn checks that the later choice replaces the earlier one: the team
  // must end up in the third city of the list, not the second.
  for (const city of ['item2', 'item3']) await client.tap('sGhTUi', city);
  await client.tap('sGhTUi', 'okBtn');
  const home = cityName(2);
  // The teams come in the order of their types. Just the middle one has moved, while the first and
  // the empty third still stand in city 2.
  expect(player.request(31912).embattle_list.map(({ city_id }) => cityName(city_id))).toEqual([home, chosen, home]);
});

// Takes the map through its phases first, then through single changes of cities, leader and
// announcement, and at last looks at the window with the map of the realms.
test('攻城战: the map says what its phase allows, and who may see and do what', async () => {
  const view = 'siegeUi';
  const client = await TestClient.veteranAt(view);
  const { player } = client;
  const now = NetMgr.gInst().getTime();
  // The parts of the map that depend on the phase or on the player's office. `shown` gives back
  // those that are visible in the order asked, so the expected lists below must keep this order.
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
  // City 8 alone gets seven teams, a flag and a rest of ten minutes. The other cities stay as the
  // server gave them, so they can show that the marks do not spread.
  const cities = city_list.map((city) =>
    city.city_id === 8 ? { ...city, role_num: 7, is_flag: 1, war_rest_time: now + 600 } : city,
  );
  const marks = ['ct8_countGroup', 'ct8_markImg', 'ct8_restGroup'];
  // The battle began 720 seconds ago, which the battle phase must show as 12 minutes.
  const state = { battle_s_time: now - 720, city_list: cities };
  // Being deployed swaps the hint and the red dot for a mark, and a leader gets two more buttons
  // during the battle. When the player may not see the situation, the number of teams and the flag
  // of city 8 disappear, but its rest stays visible.
  for (const [changes, phase, expected] of [
    [{ status: Phase.deploy }, '编队阶段', ['startLab', 'deployGroup', 'hintGroup', 'deployRed', ...marks]],
    [{ status: Phase.deploy, is_embattle: 1 }, '编队阶段', ['startLab', 'deployGroup', 'deployedMark', ...marks]],
    [{ status: Phase.battle, is_leader: 1 }, '交战中 已战12分钟', ['thresholdBtn', 'editBtn', ...marks]],
    [{ status: Phase.truce, can_see: 0 }, '休战中，可查看战报', ['hiddenLab', 'ct8_restGroup']],
    [{ status: Phase.over }, '赛季结算', ['deployGroup', ...marks]],
  ] as const) {
    await client.hearChanged(31901, { ...state, ...changes }, { type: 1 });
    expect(client.texts(view, 'phaseLab')).toEqual([phase]);
    // The announcement and the text about hidden information exclude each other, so exactly one of
    // the two is visible in each phase.
    expect(shown(view, 'noticeLab', 'hiddenLab')).toHaveLength(1);
    // Cities 2 and 9 are asked for as well, though no row expects them. That way a mark on the
    // wrong city makes the comparison fail.
    expect(shown(view, ...parts, 'ct2_countGroup', 'ct9_markImg', 'ct9_restGroup', ...marks), phase).toEqual(expected);
  }
  expect(client.texts(view, 'ct8_countLab')).toEqual(['7']);
  // This message carries a single city. It has to change the count and the flag on the map without
  // a new state of the whole siege.
  await client.hear(31922, {
    city_list: cities.filter(({ city_id }) => city_id === 8).map((city) => ({ ...city, role_num: 9, realm: 3 })),
  });
  expect(client.texts(view, 'ct8_countLab')).toEqual(['9']);
  expect(pictureOf(view, 'ct8_realmImg')).toBe(realmFlag(3));
  await client.hearChanged(31901, { status: Phase.deploy, battle_s_time: now + 7200 }, { type: 1 });
  // Two hours are 02:00:00, but a moment passes before the text is read, so the hour and minute
  // are already 01:59 and the seconds are left open.
  expect(client.texts(view, 'startLab').join()).toMatch(/^01:59:\d\d后开战$/);
  // Reads the clock anew, because the time kept in `now` is older by now and two seconds after it
  // could be over already.
  const resting = cities.map((city) => ({ ...city, war_rest_time: NetMgr.gInst().getTime() + 2 }));
  await client.hearChanged(31901, { city_list: resting }, { type: 1 });
  expect(shown(view, 'ct9_restGroup')).toEqual(['ct9_restGroup']);
  // The rest ends during these three seconds. No message arrives to say so, which means that the
  // map itself must take the mark away.
  await client.wait(3000, 500);
  expect(shown(view, 'ct9_restGroup')).toEqual([]);
  // An empty name stands for a siege without a leader, and an end one second in the past for a
  // finished season.
  await client.hearChanged(
    31901,
    { leader_name: '', end_time: now - 1, emb_city_lists: [{ city_id: 9 }], city_list: cities },
    { type: 1 },
  );
  expect(['leaderLab', 'seasonLab'].flatMap((part) => client.texts(view, part))).toEqual([
    '统帅：虚位以待',
    '赛季已结束',
  ]);
  // The zone number becomes the prefix of the leader's name: 7 gives `s7.`.
  await client.hearChanged(31901, { leader_name: '甲', leader_zid: 7, my_realm: 3 }, { type: 1 });
  expect(client.texts(view, 'leaderLab')).toEqual(['统帅：s7.甲']);
  expect(pictureOf(view, 'flagImg')).toBe(realmFlag(3));
  expect(client.texts(view, 'ct8_nameLab')).toEqual([cityName(8)]);
  expect(pictureOf(view, 'ct8_cityImg')).toBe(cityPicture(cityRows.row(8)?.city_type ?? 0));
  const notices = vi.spyOn(ViewMgr.gInst(), 'pushFtDt2');
  await client.hear(31924, { notice_msg: '洛阳告急' });
  expect(notices.mock.lastCall?.[0]).toBe('洛阳告急');
  // The leader can change through a message of its own. It also takes the office from the player,
  // which the announcement window depends on next.
  await client.hear(31920, { is_leader: 0, leader_name: '乙', leader_zid: 8 });
  expect(client.texts(view, 'leaderLab')).toEqual(['统帅：s8.乙']);
  const isDeployed: boolean[] = [];
  for (const is_embattle of [0, 1]) {
    await client.hear(31927, { is_embattle });
    isDeployed.push(shown(view, 'deployedMark').length > 0);
  }
  expect(isDeployed).toEqual([false, true]);
  await client.tap(view, 'noticeBtn');
  // Someone who isn't the leader can just confirm the window. The same button publishes once
  // `is_leader` is 1, as checked further down.
  expect(client.texts('sNoticeUi', 'okBtn')).toEqual(['确定']);
  backTo(view);
  await client.wait(8000, 500);
  await client.hearChanged(31901, { is_leader: 1, annoucement: '今晚出兵' }, { type: 1 });
  expect(shown(view, 'foldBtn', 'unfoldBtn')).toEqual(['foldBtn']);
  await client.tap(view, 'foldBtn');
  // Folding hides the announcement and swaps the two buttons, so the button to unfold is the one
  // part left of the three.
  expect(shown(view, 'noticeLab', 'foldBtn', 'unfoldBtn')).toEqual(['unfoldBtn']);
  await client.tap(view, 'unfoldBtn');
  expect(client.texts(view, 'noticeLab')).toEqual(['今晚出兵']);
  await client.tap(view, 'editBtn');
  expect(['noticeInput', 'okBtn'].map((part) => client.texts('sNoticeUi', part))).toEqual([['今晚出兵'], ['发布']]);
  await client.hear(31921, { ...DONE, annoucement: '明晚出兵' });
  // A refused announcement must not replace the accepted one. The two messages carry different
  // texts so that the check can tell which of them the map took.
  await client.hear(31921, { res: 0, msg: '不可', annoucement: '今晚' });
  expect(client.texts(view, 'noticeLab')).toEqual(['明晚出兵']);
  backTo(view);
  // Puts a team of the player in city 9 while city 8 has the flag, so the two marks in the next
  // window fall on different cities.
  await client.hearChanged(31901, { emb_city_lists: [{ city_id: 9 }], city_list: cities }, { type: 1 });
  await client.tap(view, 'mapBtn');
  expect(pictureOf('siegeCcRUi', 'img8_townImg')).toBe(
    realmTown(cities.find(({ city_id }) => city_id === 8)?.realm ?? 0),
  );
  // `flatMap` picks city 8 and changes its realm in one go. The window is open already, so its
  // town has to be redrawn from this message.
  await client.hear(31922, {
    city_list: cities.flatMap((city) => (city.city_id === 8 ? { ...city, realm: 3 } : [])),
  });
  expect(pictureOf('siegeCcRUi', 'img8_townImg')).toBe(realmTown(3));
  // Realm 3 gets rank 2 and realm 2 gets rank 3. As the player's realm is 2, the second line is
  // the one that must look like the own one.
  const realms = [3, 2].map((realm, index) => ({ rank: index + 2, realm, occupy_num: 1, score: 0, today_add: 0 }));
  await client.hearChanged(31908, { rank_list: realms, my_realm: 2 });
  expect(traits('siegeCcRUi', 'realms_line', 'currentState')).toEqual(['', 'own']);
  expect(shown('siegeCcRUi', 'img8_markImg', 'img9_markImg', 'img8_teamImg', 'img9_teamImg')).toEqual([
    'img8_markImg',
    'img9_teamImg',
  ]);
  await client.tap('siegeCcRUi', 'tabs_tab2');
  expect(client.texts('siegeCcRUi', 'bands').slice(0, 3)).toEqual(['3000', '10', '1000']);
});

// Covers the ways out of the map, then the red dots on the map and in the hub, and last the ways
// from the pass back into the siege.
test('攻城战: the map leads to its windows, and has a dot for a box that can be opened', async () => {
  const view = 'siegeUi';
  const client = await TestClient.veteranAt(view);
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
    await client.tap(view, button);
    expect(isOpen(window), button).toBe(true);
    backTo(view);
  }
  await client.tap(view, 'legendBtn');
  // The first four characters are enough to recognise the explanation among the texts of the open
  // windows.
  expect(client.texts().join()).toContain(gLang(10627).slice(0, 4));
  backTo(view);
  await client.tap(view, 'ct2_cityImg');
  expect(client.texts('siegeCtIFUi', 'titleLabel')).toEqual([cityName(2)]);
  backTo(view);
  const activity = { activity_id: SIEGE_ACTIVITY };
  const box = { num: 5, award: [] };
  const dots: string[][] = [];
  for (const status of [ETaskState.doing, ETaskState.finish, ETaskState.gain]) {
    await client.hearChanged(19410, { progress_list: [{ ...box, status }] }, activity);
    dots.push(shown(view, 'activityRed', 'passRed'));
  }
  // Just the box that is finished but not yet taken lights the dot of the activity. The pass keeps
  // its own dot throughout, whatever the box does.
  expect(dots).toEqual([['passRed'], ['activityRed', 'passRed'], ['passRed']]);
  // Once the pass has nothing left to claim, the siege's card in the hub has a red dot only while the siege's activity
  // has one.
  const pass = vi.spyOn(SiegeCtrl.gInst().rewards.pass, 'isRed', 'get').mockReturnValue(false);
  // From here on the card's dot depends on two sources. With the pass held at false, the calls
  // must follow the box: true for `finish`, false for `gain`.
  const card = vi.spyOn(CFightCtrl.gInst(), 'udSiegeRed');
  for (const status of [ETaskState.finish, ETaskState.gain]) {
    // The empty list of tasks leaves the box as the one thing in the activity that could ask for a
    // dot.
    await client.hearChanged(19410, { task_list: [], progress_list: [{ ...box, status }] }, activity);
    expect(card).toHaveBeenLastCalledWith(status === ETaskState.finish);
  }
  // The opposite case: the activity has nothing to offer, yet the card keeps its dot because of
  // the pass. Either source is enough.
  pass.mockReturnValue(true);
  await client.hearChanged(19410, { task_list: [], progress_list: [] }, activity);
  expect(card).toHaveBeenLastCalledWith(true);
  // Gives the pass its real getter back before the windows below are opened.
  pass.mockRestore();
  await client.hearChanged(19410, { status: 0 }, activity);
  expect(shown(view, 'activityGroup')).toEqual([]);
  for (const [place, window] of [
    ['siegeMapFromPass', view],
    ['siegeChatFromPass', 'chatMainUi'],
  ] as const) {
    await client.show('siegeZlSysUi');
    openPlace(place);
    await client.wait(1000);
    // Going to a place from the pass must also close the pass, hence the pair of true and false.
    expect([window, 'siegeZlSysUi' as const].map((each) => isOpen(each))).toEqual([true, false]);
  }
});

// Runs the same steps over three boards: realms, damage and kills. The own place is 4 throughout,
// while the listed line has place 5, so the two can't be mixed up.
test('攻城战排行榜: each board has its own places, and the rewards of the own one', async () => {
  const view = 'siegeRUi';
  const client = await TestClient.veteranAt(view);
  // Joins the texts of a part with commas, so a whole line of a board can be compared as one
  // string.
  const partsOf = (...parts: string[]) => parts.map((part) => client.texts(view, part).join());
  const line = { rank: 5, realm: 1, zone_id: 7, name: '甲' };
  const own = { my_realm: 4, my_rank: 4 };
  // `answer` is a function because the same reply is given twice for a board, once for its list
  // and once for its rewards.
  const boards = [
    {
      answer: () =>
        client.hearChanged(31908, {
          ...own,
          my_occupy_num: 2,
          my_score: 90,
          my_today_add: 8,
          rank_list: [{ rank: 5, realm: 3, occupy_num: 3, score: 500, today_add: 20 }],
        }),
      texts: ['占领城池', '积分', '5,3城,500（今日+20）', '4,2城,90（今日+8）'],
      reward: ['4', '参战者可获得', '1500,4,400'],
    },
    {
      // Large numbers are shortened to ten-thousands with one decimal: 15,000 becomes `1.5万` and
      // 10,000 becomes `1.0万`. The message has no name for the player, so the own line takes it
      // from elsewhere.
      answer: () => client.hearChanged(31909, { ...own, my_dmg: 15_000, rank_list: [{ ...line, dmg: 10_000 }] }),
      texts: ['玩家姓名', '玩家伤害', '5,s7.甲,1.0万', '4,s1.veteran,1.5万'],
      reward: ['4', '保持排名可获得', '800,400'],
    },
    {
      answer: () => client.hearChanged(31910, { ...own, my_kill_num: 6, rank_list: [{ ...line, kill_num: 3 }] }),
      texts: ['玩家姓名', '杀敌数量', '5,s7.甲,3', '4,s1.veteran,6'],
      reward: ['4', '保持排名可获得', '800,400'],
    },
  ];
  for (const [index, { answer, texts, reward }] of boards.entries()) {
    await client.tap(view, `boardTabs_tab${index + 1}`);
    // The prepared reply comes after the tab has been chosen, so that the texts read next are the
    // ones of this board.
    await answer();
    expect(partsOf('nameTitle', 'valueTitle', 'lines', 'ownLine')).toEqual(texts);
    const realm = index === 0 ? 3 : 1;
    const art = ['lines_flagImg', 'lines_realmImg', 'ownLine_flagImg'].map((part) => pictureOf(view, part));
    // On the board of realms a line shows the realm's name as a picture. The players' boards have
    // a written name instead, so that picture is empty there.
    expect(art).toEqual([realmFlag(realm), index === 0 ? realmNameArt(realm) : '', realmFlag(4)]);
    await client.tap(view, 'viewTabs_tab2');
    await answer();
    expect(partsOf('ownMark', 'ownTip', 'ownRewards')).toEqual(reward);
    // Place 4 has a band of its own among the realms, but shares the band 4-10 among the players.
    expect(client.texts(view, 'bands_rankLab')[0]).toBe(index === 0 ? '4' : '4-10');
    // Goes back to the list, because the next round of the loop reads the lines of its board
    // first.
    await client.tap(view, 'viewTabs_tab1');
  }
  // Forgets the earlier requests, or the ones from opening the board would satisfy the check
  // below.
  requests().mockClear();
  await client.hear(31926, { status: Phase.over });
  // The board of kills was chosen last. A change of phase makes the window ask for that board
  // again.
  expect(requests()).toHaveBeenCalledWith(31910);
});

// Visits a city with guards first, then uses city 8 to go through the buttons, the conditions for
// seeing its teams, and the teams themselves.
test('攻城战城池: a city offers what can be done there, and shows its teams to those who may see them', async () => {
  const view = 'siegeCtIFUi';
  const client = await TestClient.veteranAt('siegeUi');
  const { player } = client;
  const visit = async (id: number) => {
    SiegeCtrl.gInst().reports.opCtIFUi(id);
    await client.wait(1000);
  };
  await visit(17);
  expect(client.texts(view, 'guardsBtn')).toEqual(['守军阵容']);
  // `askGuards` takes the city from `reports.opCityId`, so the city's window has to be opened
  // before it is called.
  SiegeCtrl.gInst().teams.askGuards();
  await client.wait(500);
  expect(client.texts('sFightUi', 'heroes')).not.toEqual([]);
  ViewMgr.gInst().closeView('sFightUi');
  const powers = client.texts(view, 'garrison_powerLab').map((text) => Number(text.replace('战力：', '')));
  // `toSorted` sorts a copy. Comparing that with the untouched list proves that the strongest
  // guards come first.
  expect(powers).toEqual(powers.toSorted((a, b) => b - a));
  backTo('siegeUi');
  await visit(8);
  const header = { city_id: 8, occupation_type: 1, base_id: 0 };
  // `city_status` decides between attacking (1) and defending (2), and `is_flag` between setting a
  // mark and removing it. The realm differs from row to row too, so that a flag left over from the
  // row before would be noticed.
  for (const [is_flag, city_status, buttons] of [
    [0, 0, []],
    [1, 1, ['标记', '进 攻']],
    [2, 2, ['取消标记', '防 守']],
  ] as const) {
    await client.hear(31902, { ...header, realm: is_flag + 1, is_flag, city_status });
    expect(pictureOf(view, 'flagImg')).toBe(realmFlag(is_flag + 1));
    expect(['guardsBtn', 'markBtn', 'marchBtn'].flatMap((part) => client.texts(view, part))).toEqual(buttons);
  }
  expect(client.texts(view, 'rewardLab')).toEqual(['每日阵营积分+10，军功+10']);
  expect(pictureOf(view, 'cityImg')).toBe(cityPicture(cityRows.row(8)?.city_type ?? 0));
  await client.hear(31926, { status: Phase.truce });
  // The city was last one to defend, and it still loses that button when the truce begins.
  expect(client.texts(view, 'marchBtn')).toEqual([]);
  const { lev, fc } = player.role;
  // The weaker team, with a power of 0, comes first here, but the page must list the one with a
  // power of 1 first.
  const role_list = ['弱', '强'].map((name, index) => ({
    id: index,
    fc: index,
    zone_id: 7,
    name,
    looks: [],
  }));
  // The player's level just meets the threshold, and the power misses it by one. The two
  // conditions must therefore get different styles, which the check of `styles` relies on.
  const garrison = { city_id: 8, role_list, min_lev: lev, min_fc: fc + 1 };
  await client.hear(31916, { ...garrison, can_see: Sight.belowThreshold });
  expect(client.texts(view, 'noticePage')).toEqual([
    '达到统帅设置的门槛后可查看',
    `等级达到${lev}级`,
    expect.any(String),
  ]);
  const styles = ['levelLab', 'powerLab'].flatMap((part) => traits(view, part, 'style'));
  expect(styles).toEqual(['newfontStyle34', 'newfontStyle30']);
  await client.hear(31916, { ...garrison, can_see: Sight.tooFar });
  expect(client.texts(view, 'noticePage')).toEqual(['此城免战或道路不通，暂时无法进军']);
  await client.hear(31916, { ...garrison, can_see: Sight.clear });
  expect(client.texts(view, 'garrisonPage')).toEqual(['己方参战队伍：2', 's7.强', '战力：1', 's7.弱', '战力：0']);
  // The client asks for the teams in the city regularly, and after one of the player's teams has moved.
  for (const cause of [() => client.wait(5000, 500), () => client.hear(31914, { ...DONE, type: 41, city_id: 8 })]) {
    // Cleared before each cause, so that a request from the first one can't count for the second.
    requests().mockClear();
    await cause();
    expect(requests()).toHaveBeenCalledWith(31902, { city_id: 8, cli_flag: 0 });
  }
  await client.hear(31916, { ...garrison, role_list: [], can_see: Sight.clear });
  expect(client.texts(view, 'garrisonPage')).toEqual(['己方参战队伍：0', '还没有队伍']);
});

/** A team in the siege, with a single hero of level 33. */
const lineUp = {
  hero_list: [{ id: 1, base_id: 105010, lev: 33, star: 5, wake_lev: 0 }],
  pos_list: [{ pos: 2, id: 1 }],
};

// The page has several forms, depending on how many rounds the battle has, whether someone has
// won, and whether the realms fight at once. `show` opens the city anew for each, so no chosen tab
// carries over.
test("攻城战战况: in a city's battle each realm keeps its side, and who has won is marked", async () => {
  const view = 'siegeCtIFUi';
  const client = await TestClient.veteranAt('siegeUi');
  ViewMgr.gInst().closeAllView();
  // `is_win` is 1 for the winner, -1 for the loser and 0 while the fight is undecided.
  const fighter = (realm: number, is_win: number) => ({ zone_id: 7, name: `甲${realm}`, realm, looks: [], is_win });
  const fight = (id: number, ...role_list: ReturnType<typeof fighter>[]) => ({ id, role_list });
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
  // Opens city 8, gives it the battle with the changes, and returns the texts and the four
  // verdicts. Besides that it checks the flags and the realm names wherever the form of the page
  // has them.
  const show = async (changes: Partial<typeof battle>) => {
    SiegeCtrl.gInst().reports.opCtIFUi(8);
    await client.wait(1000);
    // After the first report the page chooses its tab and asks again.
    for (const _ of [1, 2]) await client.hear(31903, { ...battle, ...changes });
    const texts = client.texts(view, 'battlePage');
    if (texts.includes('等待中')) {
      await client.tap(view, 'fights_item2_detailBtn');
      // A waiting fight is looked up by its own id, here 2, through 31906. In the capital the
      // details come through 31907 instead.
      expect(requests()).toHaveBeenCalledWith(31906, { city_id: 8, id: int64.from(2) });
    }
    const sides = ['army1', 'army2', 'fights_leftSide', 'fights_rightSide'];
    // The fights name realm 2 first, yet realm 1 must stand on the left, as it does in the list of
    // armies. Reports with a changed list of realms are left out, and so is the capital, whose
    // texts don't begin with these words.
    if (!changes.realm_num_list && texts[0]?.startsWith('剩余'))
      expect(sides.map((side) => pictureOf(view, `${side}_flagImg`))).toEqual([1, 2, 1, 2].map(realmFlag));
    if (!changes.realm_num_list && texts.length > 0)
      expect([1, 2].map((at) => pictureOf(view, `army${at}_realmImg`))).toEqual([1, 2].map(realmNameArt));
    // Read before the window is left, since the pictures are part of it.
    const verdicts = sides.map((side) => pictureOf(view, `${side}_verdictImg`));
    backTo('siegeUi');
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
  // With a winner known, the page opens on the finished fights: fight 1 is still in the report,
  // but fight 3 is what it lists. Realm 1 is on the left and has lost, so the verdicts alternate
  // between lost and won.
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
  // Here the fighters stay in the order in which the report has them, realm 2 first, and two tabs
  // for damage are added.
  expect(texts).toEqual(['0/6', '3/4', '战况', '战报', '阵营伤害', '个人伤害', 's7.甲2', 's7.甲1']);
  expect((await show({ total_combat_seq: 0 })).texts).toEqual([]);
  // Keeps realm 2 alone, so the other side has to say that there is no opponent yet.
  const alone = await show({ realm_num_list: battle.realm_num_list.slice(1) });
  expect(alone.texts.slice(0, 2)).toEqual(['剩余队伍 : 3/4', '暂无对手']);
  // In the capital, where all realms fight at once, a current fight has details but a coming one has none.
  SiegeCtrl.gInst().reports.opCtIFUi(8);
  await client.wait(1000);
  for (const _ of [1, 2]) await client.hear(31903, { ...battle, total_combat_seq: ALL_AT_ONCE });
  const details = [1, 2].map((at) => `fights_item${at}_detailBtn`);
  expect(shown(view, ...details)).toEqual([details[0]]);
  await client.tap(view, 'fights_item1_detailBtn');
  expect(requests()).toHaveBeenCalledWith(31907, { city_id: 8, id: int64.from(1), type: FightsOf.fight });
  // The page asked for the battle when it opened. Clearing that leaves just the requests that it
  // repeats by itself during the next five seconds.
  requests().mockClear();
  await client.wait(5000, 1000);
  expect(requests()).toHaveBeenCalledWith(31903, { city_id: 8, combat_seq: 1 });
  ViewMgr.gInst().closeAllView();
  SiegeCtrl.gInst().reports.opCtIFUi(8);
  await client.wait(1000);
  const over = { ...battle, total_combat_seq: ALL_AT_ONCE, combating_list: [] };
  for (const _ of [1, 2]) await client.hear(31903, over);
  // The request caused by the tab is dropped, so the page works with the report given by hand and
  // not with the server's state of the battle.
  loseNextRequest();
  await client.tap(view, { path: 'tabs', text: '阵营伤害' });
  await client.hear(31903, over);
  const realm_list = [{ rank: 1, realm: 2, role_num: 6, dmg: 20_000 }];
  // The own line shows the total of 15, though the list has just realm 2, so it is filled from the
  // `my_` fields and not looked up among the ranks.
  await client.hear(31904, { city_id: 8, realm_list, my_rank: 2, my_realm: 1, my_dmg: 15, my_role_num: 1 });
  expect(client.texts(view, 'damages')).toEqual(['6人参战', '2.0万']);
  expect(client.texts(view, 'ownLine')).toEqual(['总伤害 : 15']);
  loseNextRequest();
  await client.tap(view, { path: 'tabs', text: '个人伤害' });
  await client.hear(31903, over);
  const role_list = [4, 5].map((role_id) => ({ role_id, rank: role_id, realm: 1, zone_id: 7, name: '甲', dmg: 9 }));
  const ownDamage = { my_zone_id: 1, my_name: '乙', my_rank: 7, my_realm: 1, my_dmg: 12, my_role_num: 1 };
  await client.hear(31905, { ...ownDamage, city_id: 8, role_list });
  expect(['damages', 'ownLine'].map((part) => client.texts(view, part))).toEqual([
    ['4', 's7.甲', '9', '5', 's7.甲', '9'],
    ['7', 's1.乙', '伤害 : 12'],
  ]);
  await client.tap(view, 'damages_item2_lookBtn');
  // On this tab the id is that of the player in the second line, 5, and no longer that of a fight.
  // `FightsOf.player` tells the server which of the two it gets.
  expect(requests()).toHaveBeenCalledWith(31907, { city_id: 8, id: int64.from(5), type: FightsOf.player });
  // Replaced by an empty function, so the tap below is recorded without a replay being requested.
  const replay = vi.spyOn(FightCtrl.gInst(), 'send14047').mockReturnValue(undefined);
  const team = { realm: 1, zone_id: 7, name: '甲', ...lineUp, fc: 11, dmg: 12 };
  // The third record has the id 0, which means that there is nothing to replay: three teams, but
  // two buttons.
  await client.hear(31907, { role_list: [6, 7, 0].map((record_id) => ({ ...team, record_id })) });
  await client.show('sVdItUi');
  expect(client.texts('sVdItUi', 'teams').slice(0, 4)).toEqual(['s7.甲', '战力：11', '伤害：12', '33']);
  expect(pictureOf('sVdItUi', 'teams_item2_flagImg')).toBe(realmFlag(1));
  expect(count('sVdItUi', 'teams_playBtn')).toBe(2);
  await client.tap('sVdItUi', 'teams_item2_playBtn');
  expect(replay.mock.lastCall?.[0]).toEqual(int64.from(7));

  // When another report about the same battle arrives, the player stays on the chosen tab.
  ViewMgr.gInst().closeAllView();
  SiegeCtrl.gInst().reports.opCtIFUi(8);
  await client.wait(1000);
  for (const _ of [1, 2]) await client.hear(31903, { ...battle, total_combat_seq: 2, combat_seq: 2, win_realm: 2 });
  loseNextRequest();
  await client.tap(view, { path: 'tabs', text: '首轮战况' });
  // The winner in this report would make a freshly opened page list the finished fights. The
  // current fight in the texts shows that the tab chosen by the player wins.
  await client.hear(31903, { ...battle, total_combat_seq: 2, win_realm: 2 });
  expect(client.texts(view, 'fights')).toContain('交战中');
});

// Starts with the overview of the teams, then goes through both ways of sending a team: choosing a
// city for a team, and choosing a team for a city.
test('攻城编队: which teams are open, where they stand, and where they can go', async () => {
  const client = await TestClient.veteranAt('sEmbUi');
  const { player } = client;
  const { lev } = player.role;
  const team = { hero_list: [], pos_list: [], fc: 700 };
  // The levels for unlocking lie around the player's own: 0 and exactly `lev` are open, while `lev
  // + 1` is still locked and shows nothing but the level needed.
  await client.hear(31912, {
    embattle_list: [
      { ...team, type: 41, city_id: 4, unlock_lev: 0 },
      { ...team, type: 42, city_id: 5, unlock_lev: lev },
      { ...team, type: 43, city_id: 4, unlock_lev: lev + 1 },
    ],
  });
  expect([1, 2, 3].map((at) => client.texts('sEmbUi', `teams_item${at}`))).toEqual([
    ['队伍一', '战力：700', '驻地：白虎大营', '留守', '布阵', '调遣'],
    ['队伍二', '战力：700', '驻地：江陵', '布阵', '调遣'],
    ['队伍三', `${lev + 1}级解锁`],
  ]);
  // The player can change the team's heroes, but the team stays in its city.
  SiegeCtrl.gInst().teams.saveEmb([{ type: 42, pos_list: [] }]);
  // `saveEmb` gets no city from its caller. It looks the team up in the list heard above and adds
  // city 5 from there; for a team that isn't in the list it would send 0.
  expect(requests()).toHaveBeenCalledWith(31911, { list: [{ type: 42, pos_list: [], city_id: 5 }] });
  // A refused move does not reach the handler registered with `onAccepted`, so the team's city
  // stays what it was.
  await client.hear(31914, { res: 0, msg: '不可', type: 42, city_id: 8 });
  expect(client.texts('sEmbUi', 'teams_item2')).toContain('驻地：江陵');
  await client.tap('sEmbUi', 'item2_editBtn');
  expect([ComEmbattleCtrl.gInst().curTeam, ComEmbattleCtrl.gInst().sNum]).toEqual([42, 2]);

  const view = 'sGhTUi';
  // Must come before the replies below: it notes 42 as the team being moved, and a reply of 31913
  // for another type is dropped.
  SiegeCtrl.gInst().teams.askCities(42, 5);
  const embattle_city_list = [
    { city_id: 8, is_flag: 1, emb_num: 3 },
    { city_id: 9, is_flag: 0, emb_num: 0 },
  ];
  // The reply is stored first, and the window gets it when it is shown, because `exeSGhTUi` sends
  // the choice after the view has been created.
  const places = async (can_see: number) => {
    await client.hear(31913, { type: 42, can_see, embattle_city_list });
    await client.show(view);
    return [...client.texts(view, 'cities'), ...shown(view, 'item1_markImg', 'item2_markImg')];
  };
  expect(await places(1)).toEqual(['天水', '己方队伍：3', '柴桑', '己方队伍：0', 'item1_markImg']);
  // Without the right to see, the numbers of teams and the mark both disappear, while the cities
  // can still be chosen.
  expect(await places(0)).toEqual(['天水', '柴桑']);
  await client.tap(view, 'cities_item2');
  expect([1, 2].map((at) => pictureOf(view, `item${at}_checkImg`))).toEqual(['ui_check_off', 'ui_check_on']);

  await client.hear(31925, { city_emb_lists: [{ type: 42, fc: 700, city_id: 8 }] });
  await client.show('sCTeamUi');
  expect(client.texts('sCTeamUi', 'teams')).toEqual(['队伍二', '驻地：天水', '战力：700', '派遣']);
  const move = vi.spyOn(SiegeCtrl.gInst().teams, 'move');
  // Stands in for opening the window of city 9. The team is in city 8, so the 9 in the call shows
  // that the target comes from `opCityId` and not from the team's row.
  SiegeCtrl.gInst().reports.opCityId = 9;
  await client.tap('sCTeamUi', 'moveBtn');
  expect(move).toHaveBeenLastCalledWith(42, 9);
  expect(isOpen('sCTeamUi')).toBe(false);
  await client.hear(31925, { city_emb_lists: [] });
  await client.wait(500);
  expect(client.texts('sCTeamUi', 'emptyLab')).toEqual(['没有可派遣的队伍']);
});

// Watches the siege's button in the city through one round of phases, together with its red dot
// and its countdown.
test('攻城战: the city calls to it until the teams are set', async () => {
  const client = await TestClient.veteranAt('siegeUi');
  const setTime = vi.spyOn(CityCtrl.gInst(), 'setAcivityBtnTime');
  // The start lies 700 seconds ahead. The first message alone carries it, which is why the time
  // itself is checked just after that one.
  const battle_s_time = NetMgr.gInst().getTime() + 700;
  const calls: unknown[] = [];
  for (const changes of [
    { status: Phase.deploy, battle_s_time },
    { status: Phase.deploy, is_embattle: 1 },
    { status: Phase.battle },
    { status: Phase.truce },
  ]) {
    await client.hearChanged(31901, changes, { type: 1 });
    calls.push([isInCity(EActivityId.siege), hasCityDot(EActivityId.siege)]);
    if (calls.length === 1) expect(setTime.mock.lastCall).toEqual([EActivityId.siege, battle_s_time, 'siegebd']);
    if (changes.status === Phase.battle) expect(setTime.mock.lastCall?.[2]).toBe('siegezd');
  }
  // The dot goes as soon as the teams are set and does not return in the battle. The button stays
  // until the truce removes it.
  expect(calls).toEqual([
    [true, true],
    [true, false],
    [true, false],
    [false, false],
  ]);
});

test('攻城战战斗详情: a duel shows whose each side is, and who has won', async () => {
  const view = 'sTVsIFUi';
  const client = await TestClient.veteranAt('siegeUi');
  const side = { zone_id: 7, name: '甲', ...lineUp, fc: 700 };
  // The first fighter in the list takes the left side, and each brings its own verdict: -1 for
  // lost, 1 for won.
  const role_list = [
    { ...side, realm: 1, is_win: -1 },
    { ...side, realm: 2, is_win: 1 },
  ];
  await client.hear(31906, { record_id: 5, id: 1, role_list });
  await client.show(view);
  const pictures = ['leftFlag', 'rightFlag', 'leftSide_resultImg', 'rightSide_resultImg'];
  expect(pictures.map((picture) => pictureOf(view, picture))).toEqual([
    realmFlag(1),
    realmFlag(2),
    verdictPicture(false),
    verdictPicture(true),
  ]);
  expect(client.texts(view, 'leftSide')).toEqual(['s7.甲', '战力：700', '33']);
});
