/*
 * Drives the league's screens through a test client: a test lets the client hear a server message
 * or taps a button, then compares the texts, the visible parts and the pictures, or the last
 * request sent. The steps of a test build on each other, since the controllers keep the state from
 * one message to the next. Most messages are made by spreading a full record and changing the few
 * fields that matter.
 */
import { expect, test, vi } from 'vitest';
import { Item } from '#content/items/items.data';
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, ViewMgr } from '#framework';
import { int64 } from '#net/protocol';
import { DAY } from '#server/core';
import { lastRequest } from '#test/support/asked';
import { verdicts } from '#test/support/looks';
import { pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen, openWindows } from '#test/support/windows';
import { TeamSide } from '../LadderConst';
import { DzrCtrl } from '../teams/DzrCtrl';
import { KfLolCtrl } from './KfLolCtrl';

const division = (level: number) => ({ level });

test('跨服段位赛: the screen follows the season, the division and its rewards', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'kfLolUi';
  await client.visit('league');
  const state = player.request(14301, { sys_type: 1 });
  // Reads the screen anew at each call, so it can be compared after each message. `seen` holds
  // just those of the named parts that are visible.
  const told = () => ({
    phase: client.texts(view, 'phaseLab').join(),
    next: client.texts(view, 'nextLab').join(),
    reward: client.texts(view, 'rewardLab').join(),
    seen: shown(view, 'freeRed', 'claimRed', 'matchGroup', 'expBar', 'closedGroup'),
  });
  // Both red dots are due in this state: one match is free, and with the rewards of 2 and 3
  // claimed the next is that of division 4, which `max_level` 9 has reached.
  const rare = {
    ...state,
    level: 8,
    max_level: 9,
    level_exp: 5,
    rank: 1700,
    left_count: 2,
    free_count: 1,
    left_buy_count: 4,
    level_rewards: [2, 3].map(division),
  };
  await client.hear(14301, rare);
  // The first half lasts ten days, so 9 days and 12 hours left put the clock about half a day into
  // the season.
  expect(told()).toEqual({
    phase: '当前为上半赛季,9天12小时后开启下半赛季',
    next: '下一段位：铂金先锋III',
    reward: '本赛季首次达到“黄金战将I” 可获得如下奖励',
    seen: ['freeRed', 'claimRed', 'matchGroup', 'expBar'],
  });
  expect(client.texts(view)).toEqual(
    expect.arrayContaining(['我的排名：1700', '匹配次数:  2/3', '剩余购买次数:  4', '5/150']),
  );
  expect(client.texts(view, 'progress')).toEqual(['5/150']);
  expect(client.texts(view, 'seasonLab')).toEqual(['第1赛季（司州赛区）时间：1月5日-1月25日']);
  // `clickAddBtn` checks for a free match before it looks at the purchases left, so the player
  // gets a tip and no offer to buy, although `left_buy_count` is 4.
  await client.tap(view, 'tries_buyBtn');
  expect(client.texts()).toContain('今日还有免费次数');

  expect(client.texts(view, 'rewards')).toEqual(['30', '20.0万', '400']);
  await client.tap(view, 'claimBtn');
  expect(lastRequest()).toEqual([14312, { level: 4, sys_type: 1 }]);
  // The answer to a claim does not carry the new state. The controller has to ask for 14301 again,
  // and only that reply moves the button on to the next division.
  await client.hear(14312, { res: 1, msg: '' });
  expect(lastRequest()).toEqual([14301, { sys_type: 1 }]);
  await client.hear(14301, { ...rare, level_rewards: [2, 3, 4].map(division) });
  expect(await client.requestOf(view, 'claimBtn')).toEqual([14312, { level: 5, sys_type: 1 }]);
  // Now neither dot is due: no match is free, and division 4 is beyond `max_level` 3. The results
  // are won, lost and still ahead, so one fight is left and one win is needed. The series takes
  // the place of the experience bar.
  await client.hear(14301, { ...rare, free_count: 0, max_level: 3, adv_res_list: [1, 0, 2].map((res) => ({ res })) });
  expect(told().seen).toEqual(['matchGroup']);
  expect(client.texts(view, 'progress')).toEqual(['1局1胜后升段']);
  // The list holds a single result, yet the text names three fights, so the length of the series
  // is not that of the list.
  await client.hear(14301, { ...rare, level: 12, adv_res_list: [{ res: 1 }] });
  expect(client.texts(view, 'progress')).toEqual(['3局2胜后升段']);

  // Moves the season around the client's clock instead of moving the clock. The times are fixed at
  // the moment of the call.
  const inDays = (start: number, end: number) => ({
    season_start_time: client.now + start * DAY,
    season_end_time: client.now + end * DAY,
  });
  // Twelve days in, the ten days of the first half are over. The season ends in nine days and the
  // kings' phase takes the last three, which leaves just under six: 5 days and 23 hours.
  await client.hear(14301, { ...rare, ...inDays(-12, 9), level: 9 });
  expect(told().phase).toBe('当前为下半赛季,5天23小时后开启王者赛');
  await client.tap(view, { path: 'tabs', text: '王者赛' });
  expect([told().seen, client.texts(view, 'closedLab')]).toEqual([['closedGroup'], ['王者赛未开启\n请留意上方时间']]);
  // With two days to go the kings' phase has begun, so from here on only the division decides
  // whether the player may join.
  const last = { ...rare, ...inDays(-19, 2) };
  // Division 17 is one short of what the kings' matches ask for. The kings' tab, tapped above, now
  // explains this instead of the date.
  await client.hear(14301, { ...last, max_level: 17 });
  expect(told().phase).toBe('当前为下半赛季(已开启王者赛),1天23小时后结束本赛季');
  expect([client.texts(view, 'closedLab'), client.texts(view, 'otherTabBtn')]).toEqual([
    ['提升至“王者大将”段位可参与王者赛'],
    ['返回常规赛'],
  ]);
  // The lowest `max_level` that is let in. `level` is still 8, which shows that the highest
  // division counts and not the present one.
  await client.hear(14301, { ...last, max_level: 18 });
  expect(told().seen).toEqual(['freeRed', 'claimRed', 'matchGroup', 'expBar']);
  // In the kings' phase the player needs a second team.
  await client.tap(view, 'battleBtn');
  // The last two texts are the names of the teams, one for each line-up the player has to set.
  expect(client.texts('comEmbattleUi').slice(-2)).toEqual(['1队', '2队']);
  backTo(view);
  await client.tap(view, { path: 'tabs', text: '常规赛' });
  // During the kings' phase the regular tab offers no match, only the way to the other tab.
  expect([shown(view, 'matchGroup'), client.texts(view, 'otherTabBtn')]).toEqual([[], ['前往王者赛']]);

  // The claims run from division 2 to 22. `nextReward` then looks for division 23, finds no row
  // and returns undefined, which hides the rewards.
  const all = Array.from({ length: 21 }, (_, index) => division(index + 2));
  await client.hear(14301, { ...rare, level: 22, max_level: 22, level_rewards: all });
  expect([told().next, told().reward]).toEqual(['当前已达到最高段位', '本赛季的首达奖励已全部领取']);
  // At the top there is no next division to fill the bar for, so the experience stands without a
  // limit.
  expect(client.texts(view, 'progress')).toEqual(['5']);
  expect(shown(view, 'rewardGroup')).toEqual([]);
});

/**
 * A player for the lists below, which spread it and change single fields. `zone_id` 1 becomes the
 * "S1." before the name.
 */
const ENTRANT = { id: int64.from(4), name: '甲', zone_id: 1, lev: 150, fc: 77, guild_name: '', looks: [], level: 5 };

test("个人战绩: the records turn from season to season, and name each side's division", async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const view = 'kfLolUi';
  const records = 'kfLolZhanJiUi';
  await client.visit('league');
  // The present season is 5, which sets the upper end of the pager checked below.
  await client.hearChanged(14301, { season_id: 5, level: 8 }, { sys_type: 1 });
  await client.tap(view, 'zhanjiBtn');
  // biome-ignore format: a record
  const stats = {
    level: 8, max_level: 9, point: 11, max_point: 12, regular_win: 2, regular_fail: 1, king_win: 1, king_fail: 3,
    max_dmg: int64.from(99), max_win_streak: 5,
  };
  const turns: unknown[] = [];
  // The first, a middle and the present season. The pager follows the `season_id` of the reply:
  // season 1 has no previous button and season 5 no next one.
  for (const season_id of [1, 4, 5]) {
    await client.hear(14315, { ...stats, season_id });
    turns.push(shown(records, 'prevBtn', 'nextBtn'));
  }
  expect(turns).toEqual([['nextBtn'], ['prevBtn', 'nextBtn'], ['prevBtn']]);
  // The rates are rounded down: 2 wins of 3 give 66, and 1 of 4 gives 25. The kings' lines are
  // filled because this is the division league.
  expect(Array.from({ length: 10 }, (_, line) => client.texts(records, `line${line + 1}`)).flat()).toEqual([
    '当前段位：铂金先锋II',
    '当前积分：11',
    '历史最高段位：铂金先锋III',
    '历史最高积分：12',
    '常规赛胜场：2',
    '王者赛胜场：1',
    '常规赛胜率：66%',
    '王者赛胜率：25%',
    '单场最高伤害：99',
    '最大连胜场数：5',
  ]);
  await client.tap(records, 'pager_prevBtn');
  expect(client.texts(records, 'pager')).toEqual(['第4赛季']);
  await client.tap(records, { path: 'tabs', text: '总战绩' });
  expect(client.texts(records, 'pager')).toEqual(['总赛季']);
  await client.tap(records, { path: 'tabs', text: '赛季战绩' });
  // The pager does not go back to season 4 after a look at the totals.
  expect(client.texts(records, 'pager')).toEqual(['第1赛季']);
  backTo(view);

  await client.tap(view, 'rewardBtn');
  await client.tap('kfRewardRankUi', { path: 'tabs', text: '结算奖励' });
  expect(client.texts('kfRewardRankUi', 'noteLab')).toEqual(['当前你的段位为：铂金先锋II\n分别在上，下赛季结束后发放']);
  expect(client.texts('kfRewardRankUi', 'list').slice(0, 4)).toEqual(['250', '50', '500', '60']);
  expect(pictures('kfRewardRankUi', 'list_item1_danDwImg')).toEqual(['kf_artf_dw1']);
  backTo(view);

  await client.tap(view, 'logBtn');
  // The first player has lost and the second has won. A rank of 0 means that the player is not
  // ranked.
  const role_list = [
    { ...ENTRANT, rank: 4, result: 0 },
    { ...ENTRANT, level: 9, rank: 0, result: 1 },
  ];
  await client.hear(14307, {
    type: 2,
    list: [5, 6].map((id) => ({ id: int64.from(id), time: client.now, role_list })),
  });
  expect(client.texts('kfCombatLogUi', 'list_item1_noteLab')).toEqual([
    '黄金战将II\n排名：4',
    '铂金先锋III\n排名：未上榜',
  ]);
  expect(client.texts('kfCombatLogUi', 'list_item1')).toContain('2026-1-5');
  // Two matches with two sides each, read in order: lost, won, lost, won.
  expect(verdicts('kfCombatLogUi', 'list_resultImg')).toBe('-+-+');
  await client.tap('kfCombatLogUi', 'list_item2_actionBtn');
  // The request takes its type from the log that has arrived, since the second tab is tapped only
  // on the next line. The id is that of the second match.
  expect(lastRequest()).toEqual([14308, { type: 2, id: int64.from(6), sys_type: 1 }]);
  expect(await client.requestOf('kfCombatLogUi', 'tabs_tab2')).toEqual([14307, { type: 2, sys_type: 1 }]);
});

test('赛季传奇: the legends are those of the chosen zone', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const view = 'kfSeasonUi';
  await client.visit('league');
  await client.hearChanged(14301, { season_id: 5, area_id: 2 }, { sys_type: 1 });
  await client.show(view);
  // The screen opens on the last finished season.
  expect(client.texts(view, 'pager')).toEqual(['第4赛季 豫州赛区']);
  // The screen moves to the season and zone that the reply names. Two players fill two places of
  // the podium, and the third is shown as vacant.
  await client.hear(14317, { season_id: 2, area_id: 1, rank_list: [ENTRANT, { ...ENTRANT, name: '乙', fc: 66 }] });
  expect(client.texts(view, 'podium').slice(0, 5)).toEqual(['S1.甲', '战力：77', 'S1.乙', '战力：66', '虚位以待']);
  await client.tap(view, 'zoneBtn');
  // `max_area_id` alone makes the list: 3 gives the zones 1 to 3.
  await client.hear(14316, { season_id: 2, max_area_id: 3 });
  expect(client.texts('kfSeasonListUi', 'nameLab')).toEqual(['司州赛区', '豫州赛区', '兖州赛区']);
  await client.tap('kfSeasonListUi', 'item2_lookBtn');
  expect(client.texts(view, 'pager')).toEqual(['第2赛季 豫州赛区']);
  // Turning to another season keeps the chosen zone, and choosing a zone below keeps the season.
  await client.tap(view, 'pager_nextBtn');
  expect(client.texts(view, 'pager')).toEqual(['第3赛季 豫州赛区']);
  await client.tap(view, 'zoneBtn');
  await client.tap('kfSeasonListUi', 'item1_lookBtn');
  expect(client.texts(view, 'pager')).toEqual(['第3赛季 司州赛区']);
});

// biome-ignore format: a record
const MATCH = {
  match_type: 1, result: 1, old_level: 4, new_level: 5, old_exp: 28, new_exp: 2, new_cache_exp: 3, old_point: 1010,
  new_point: 1030, sys_type: 1, award: [7, 0, 4].map((num) => ({ base_id: Item.gold, num })), adv_res_list: [],
  record_ids: [],
};

test('跨服段位赛: a match is sought, found and told', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'kfMatchingUi';
  const end = 'kfLolSucceedUi';
  await client.visit('league');
  await client.show(view);
  const seen = () => [...client.texts(view, 'matchBtn'), ...shown(view, 'skipGroup', 'enemy', 'startBtn')];
  // A real reply of the test server, used further down as the base for line-ups with an enemy.
  const lineUps = player.request(14303, { sys_type: 1 });
  expect(seen()).toEqual(['开始匹配', 'skipGroup']);
  await client.tap(view, 'skipBox');
  expect(lastRequest()).toEqual([14304, { is_skip: 1, sys_type: 1 }]);
  // The match request repeats the choice made in the skip box, although 14304 has already told the
  // server.
  expect(await client.requestOf(view, 'matchBtn')).toEqual([14302, { type: 1, is_skip: 1, sys_type: 1 }]);
  // This message carries no full state. The controller copies the new status into the state it
  // holds, so it needs an earlier 14301 for the same league.
  await client.hear(14309, { sys_type: 1, match_status: 1 });
  expect(seen()).toEqual(['匹配中']);
  // Adds an enemy after the player. The enemy's first team is doubled, with powers of 1 and 2, so
  // that two power labels can be told apart.
  const role_list = lineUps.role_list.flatMap((own) => {
    const teams = own.embattle_list.slice(0, 1).flatMap((team) => [1, 2].map((fc) => ({ ...team, fc })));
    return [own, { ...own, name: '乙', level: 8, embattle_list: teams }];
  });
  // Type 2 is a match of the kings' phase, which changes the title. The countdown starts from nine
  // seconds.
  await client.hear(14303, { ...lineUps, type: 2, field_end_time: client.now + 9, role_list });
  expect([seen(), client.texts(view, 'titleLabel')]).toEqual([['enemy', 'startBtn'], ['王者赛']]);
  expect(['enemy', 'own'].map((side) => client.texts(view, `${side}_playerName`))).toEqual([['S1.乙'], ['S1.veteran']]);
  expect(client.texts(view, 'enemy_powerLabel')).toEqual(['战力：1', '战力：2']);
  expect(pictures(view, 'enemy_danDwImg')).toEqual(['kf_artf_dw4']);
  // The range leaves room for the seconds that pass before the label is read.
  expect(client.texts(view, 'timeLab')).toEqual([expect.stringMatching(/^[4-9]$/)]);
  // The enemy's teams are copies of the player's own, so the same hero levels must appear on the
  // other side.
  const levels = lineUps.role_list[0]?.embattle_list[0]?.hero_list.map(({ lev }) => String(lev)) ?? [];
  expect(client.texts(view, 'enemy_team1_heads')).toEqual(expect.arrayContaining(levels));
  expect(shown(view, 'own_artifact1')).toEqual(['own_artifact1']);
  await client.wait(1000);
  expect(await client.requestOf(view, 'startBtn')).toEqual([14319, { sys_type: 1 }]);
  await client.hear(14309, { sys_type: 1, match_status: 0 });
  expect(seen()).toEqual(['开始匹配', 'skipGroup']);
  await client.wait(1000);
  // Replaces the method, so the tap sends no request and only its arguments are checked. The
  // replacement stays until `mockRestore` further down.
  const seek = vi.spyOn(KfLolCtrl.gInst(), 'clickPpBtn').mockReturnValue(undefined);
  await client.tap(view, 'matchBtn');
  expect(seek).toHaveBeenLastCalledWith(2, false);
  // Takes the player away from the league, so the back button of the result has to open both
  // screens again.
  ViewMgr.gInst().closeAllView();

  const badge = (name: string) => [...pictures(end, `${name}_danDwImg`), ...pictures(end, `${name}_danDwNumImg`)];
  const told = () => [
    ...['typeLab', 'expLab', 'pointLab', 'changeLab', 'progress', 'awards'].flatMap((part) => client.texts(end, part)),
    ...shown(end, 'after', 'fightGroup'),
  ];
  // The match has no records to play, so the result screen comes without a fight.
  await client.hear(14306, MATCH);
  await client.wait(1000);
  // The experience goes from 28 in division 4, which needs 90, to 2 in division 5: 2 - 28 + 90 =
  // 64. The points rise by 1030 - 1010 = 20. The award with the amount 0 is left out.
  expect([told(), pictures(end, 'bandImg')]).toEqual([
    ['当前战斗：常规赛', '段位经验：2', '精英积分：1030', '+64', '+20', '2/120', '缓冲 3', '7', '4', 'after'],
    ['sys_bg_jsdi'],
  ]);
  // Divisions 4 and 5 share the large picture and differ only in the number.
  expect([badge('before'), badge('after')]).toEqual([
    ['kf_artf_dw3', 'kf_artf_dws1'],
    ['kf_artf_dw3', 'kf_artf_dws2'],
  ]);
  // If the player has left the match by the main bar, the result leads back to the matching screen.
  await client.tap(end, 'backBtn');
  expect([isOpen(view), client.texts('kfLolUi', 'titleLabel')]).toEqual([true, ['跨服段位赛']]);
  ViewMgr.gInst().closeAllView();
  // A loss within the same division: 18 - 28 = -10, with no need added. As the division stays, the
  // part for the new one is hidden.
  await client.hear(14306, { ...MATCH, match_type: 2, result: 0, new_level: 4, new_exp: 18, new_point: 1000 });
  await client.wait(1000);
  expect([told(), pictures(end, 'bandImg')]).toEqual([
    ['当前战斗：王者赛', '段位经验：18', '精英积分：1000', '-10', '-10', '18/90', '缓冲 3', '7', '4'],
    ['sys_bg_jsdi2'],
  ]);
  // The picture of the word "失败".
  expect(pictures(end, 'winBg2')).toEqual(['zz_pic_sl4']);
  // Replaces the two methods so that no fight opens. `mockClear` makes the counts below start from
  // zero.
  const looks = (['showFightCountUi', 'replayCurRoundFight'] as const).map((look) =>
    vi.spyOn(FightCtrl.gInst(), look).mockReturnValue(undefined).mockClear(),
  );
  // Sends the event straight to the open result screen, because a 14306 with a record would first
  // play the fight.
  KfLolCtrl.gInst().sendEvent('EVT8', { ...MATCH, record_ids: [{ id: int64.from(1) }] });
  for (const button of ['countBtn', 'replayBtn']) await client.tap(end, button);
  expect(looks.map((look) => look.mock.calls.length)).toEqual([1, 1]);
  ViewMgr.gInst().closeAllView();
  // The result names its own league, and the back button follows it: `openKfLolUi` switches
  // `ViewType` to the mirror league, which the server must have reported as running.
  await client.hear(14306, { ...MATCH, sys_type: 2 });
  await client.wait(1000);
  await client.tap(end, 'backBtn');
  expect([isOpen(view), client.texts('kfLolUi', 'titleLabel')]).toEqual([true, ['限时段位赛']]);
  // From here on every request is for the mirror league.
  backTo('kfLolUi');
  // No reward of the mirror league is claimed yet, so `nextReward` starts at division 2.
  await client.hearChanged(14301, { max_level: 3 }, { sys_type: 2 });
  await client.tap('kfLolUi', 'claimBtn');
  expect(lastRequest()).toEqual([14312, { level: 2, sys_type: 2 }]);
  await client.tap('kfLolUi', 'logBtn');
  expect(lastRequest()).toEqual([14307, { type: 1, sys_type: 2 }]);
  // The real method is needed again, since the last match request of this test must be sent.
  seek.mockRestore();
  await client.show(view);
  expect(await client.requestOf(view, 'matchBtn')).toEqual([14302, { type: 1, is_skip: 0, sys_type: 2 }]);
  // Opening one league replaces the other on the screen. A league that is closed replaces nothing.
  for (const place of ['mirrorLeague', 'league'] as const) openPlace(place);
  await client.wait(1000);
  expect(client.texts('kfLolUi', 'titleLabel')).toEqual(['跨服段位赛']);
  // The mirror league closes while the other one is shown, so no screen is closed. The attempt to
  // open it is then turned away before `ViewType` changes.
  await client.hear(14326, { status: 0, end_time: 0 });
  openPlace('mirrorLeague');
  await client.wait(1000);
  expect(client.texts('kfLolUi', 'titleLabel')).toEqual(['跨服段位赛']);
});

test('匹配: after a match it takes the place of the line-up that was open when that began', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // The leagues use different formation screens, and `leaveLineUp` chooses between them by
  // `ViewType`.
  for (const [place, sys_type, lineUp] of [
    ['league', 1, 'comEmbattleUi'],
    ['mirrorLeague', 2, 'embattleUi'],
  ] as const) {
    await client.visit(place);
    ViewMgr.gInst().showView('mainUpUi');
    await client.tap('kfLolUi', 'matchBtn');
    await client.tap('kfMatchingUi', 'battleBtn');
    // The formation screen has taken the place of the matching screen, which closes before it
    // opens.
    expect(openWindows()).toEqual(['kfLolUi', lineUp, 'mainUpUi']);
    await client.hear(14306, { ...MATCH, sys_type });
    await client.wait(1000);
    // The formation screen has to close first: only with `kfLolUi` in front does `finishFight`
    // bring the matching screen back. The result opens last, above it.
    expect(openWindows()).toEqual(['kfLolUi', 'kfMatchingUi', 'mainUpUi', 'kfLolSucceedUi']);
  }
});

test('匹配: the line-up of another mode, opened during the search, outlasts the match', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  await client.visit('league');
  ViewMgr.gInst().showView('mainUpUi');
  await client.tap('kfLolUi', 'matchBtn');
  await client.tap('kfMatchingUi', 'battleBtn');
  openPlace('teamArena');
  await client.wait(1000);
  // The team arena uses the same `comEmbattleUi`, now with a team type of its own. By that
  // `hasLineUp` tells that the screen is no longer the league's, and leaves it open.
  DzrCtrl.gInst().opEmb(TeamSide.defence);
  await client.hear(14306, MATCH);
  await client.wait(1000);
  expect(isOpen('comEmbattleUi')).toBe(true);
});

test('段位战令: the pass has its dot while a step waits, and another picture once it is bought', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'kfLolUi';
  await client.visit('league');
  // The base for the messages below, which change only the fields under test.
  const term = player.request(19158);
  const looks: string[][] = [];
  // Seven wins reach both steps. An unclaimed free reward lights the dot. Once the free ones are
  // claimed, the advanced rewards light it only if the pass is bought.
  for (const [is_adv, is_reward] of [
    [0, 0],
    [0, 1],
    [1, 1],
  ] as const) {
    const win_num_award = [1, 5].map((win_num) => ({ win_num, is_reward, is_adv_reward: 0 }));
    await client.hear(19158, { ...term, is_adv, win_num: 7, win_num_award });
    looks.push([...pictures(view, 'gzlBtn_icon'), ...shown(view, 'passRed')]);
  }
  expect(looks).toEqual([['lt_btn_pass', 'passRed'], ['lt_btn_pass'], ['lt_btn_passHeld', 'passRed']]);
  // The new marks leave nothing to claim, and this reply also ends the notice of a new term.
  await client.hear(19159, { lev_award: [1, 5].map((win_num) => ({ win_num, is_reward: 1, is_adv_reward: 1 })) });
  expect(shown(view, 'passRed')).toEqual([]);
  // The dot now stands for a new term, although there is nothing to claim. Opening the pass puts
  // it out.
  await client.hear(19161, { res: 1, msg: '' });
  expect(shown(view, 'passRed')).toEqual(['passRed']);
  await client.tap(view, 'gzlBtn');
  expect(shown(view, 'passRed')).toEqual([]);
  // A new term of the battle pass lights its red dot, unless the pass is open.
  const dots: string[][] = [];
  // The open pass comes first, as the tap above has left it on the screen.
  for (const isOpen of [true, false]) {
    if (!isOpen) backTo(view);
    // A term counts as new only after one that was over, so the status has to go from 0 to 1 in
    // each round.
    for (const status of [0, 1]) await client.hear(19158, { ...term, status });
    dots.push(shown(view, 'passRed'));
  }
  expect(dots).toEqual([[], ['passRed']]);
  await client.tap(view, 'gzlBtn');
  // With step 1 unclaimed its button asks for 1; once that is claimed, the second row asks for 5.
  // Step 5 has no mark in the message, which counts as unclaimed.
  for (const [claimed, win_num, row] of [
    [0, 1, 'item1'],
    [1, 5, 'item2'],
  ] as const) {
    const win_num_award = [{ win_num: 1, is_reward: claimed, is_adv_reward: 0 }];
    await client.hear(19158, { ...term, win_num: 7, win_num_award });
    expect(await client.requestOf('gzlUi', `${row}_getBtn`)).toEqual([19160, { win_num }]);
  }
  await client.tap('gzlUi', 'buyBtn');
  // The texts are joined into one, so the order of the rewards and the price is checked as well.
  expect(client.texts('zhanLingAdvanceUi').join(' ')).toContain(
    '购买立得 1280 5 25 2000 15 100.0万 进阶奖励 3150 6 45 6 90 300 ￥128',
  );
  backTo('gzlUi');
  await client.hear(19158, { ...term, is_adv: 1 });
  expect(client.texts('gzlUi').slice(0, 4)).toEqual(['胜场:0', '活动剩余：20天11小时', '已进阶', '胜场']);
});
