/*
 * Tests the tournament windows from the outside. A test client logs in to a test server, opens a
 * view, hears records as if the server had sent them, taps parts by path, and the visible texts or
 * the outgoing requests are compared. Records are often a real reply spread with a few changed
 * fields, so a test states only what matters to it. Times in records and `client.now` are in
 * seconds, while `client.wait` takes milliseconds. Spies on the controllers stop replays and bets
 * from running for real.
 */
import { expect, test, vi } from 'vitest';
import { type Point, stage as screen } from '#engine';
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, RedCtrl, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { activityRedKey, EActivityId } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import { int64 } from '#net/protocol';
import { DAY, HOUR } from '#server/core';
import { lastRequest, requests } from '#test/support/asked';
import { showCity } from '#test/support/city';
import { verdicts } from '#test/support/looks';
import { find, pressPoint } from '#test/support/page/find';
import { pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo, isOpen } from '#test/support/windows';
import { CROSS_RULES, LOCAL_RULES } from './rulesText';
import { Stage, Status } from './WarlordsConst';
import { WarlordsCtrl } from './WarlordsCtrl';

/** Logs in on the server's third day, the first on which a tournament can be held. */
async function enterTournament(): Promise<TestClient> {
  const server = new TestServer();
  // The player enters once on day one. Two days later it is day three, the value of FIRST_DAY, and
  // the second entry is the login under test.
  server.enter('veteran');
  server.advance(2 * DAY);
  const client = new TestClient(server.enter('veteran'));
  await client.wait(1000);
  await client.visit('warlords');
  return client;
}

/**
 * The base for a tournament in progress: third qualifying round, before the first game. That is
 * the only phase that takes bets, so tests change `battle_status` or `battle_loop` to leave it.
 */
const RUNNING = { status: Status.running, stage: Stage.qualifier, trial_loop: 3, battle_status: 1, battle_loop: 1 };

// biome-ignore format: a record
const fighter = (id: number, name: string, win: number) => ({
  role_id: int64.from(id), name, zone_id: 3, lev: 150, looks: [], fc: 10 + win, result: 0, win, pos_list: [],
  hero_list: [],
});

/**
 * Hero 5 stands at position 3. The two lists are joined by this id, which is why the first test
 * finds the hero at `own_item3`.
 */
const FIELDED = {
  pos_list: [{ pos: 3, id: 5 }],
  hero_list: [{ id: 5, base_id: 105010, lev: 9, star: 7, skin_id: 0, wake_lev: 0 }],
};

test('群雄逐鹿: it counts down to the next run, and names the stage and the phase of this one', async () => {
  const view = 'warlordsMainUi';
  const client = await enterTournament();
  const { player } = client;
  const state = player.request(14241);
  const top = player.request(14246);
  // Three places, all worshipped already. Their counts are 4 plus the place, hence 5, 6 and 7
  // below.
  await client.hear(14246, {
    ...top,
    rank: 6,
    max_rank: 3,
    worship: 4,
    top_list: top.top_list.slice(0, 3).map((place) => ({ ...place, worship: 4 + place.pos, is_worship: 1 })),
  });
  expect(client.texts(view, 'detailLab')).toEqual(['膜拜：5', '膜拜：6', '膜拜：7']);
  const worship = vi.spyOn(WarlordsCtrl.gInst(), 'worship');
  // The player has already worshipped this place, so a tap must not send another request.
  await client.tap(view, 'place1_actionBtn');
  expect(worship).not.toHaveBeenCalled();
  expect([...client.texts(view, 'rankLab'), ...client.texts(view, 'worshipLab')]).toEqual([
    '当前排名：6　历史最高排名：3',
    '被膜拜：4次',
  ]);
  // From just after noon on the third day to 21:00 on the next is slightly less than 33 hours.
  expect(client.texts(view, 'content_timeLab').join()).toContain('剩余时间：32小时59分钟');
  // Now only the second place is worshipped, and the counts equal the places, so any wrong
  // increment would show.
  const top_list = top.top_list.map((place) => ({ ...place, worship: place.pos, is_worship: Number(place.pos === 2) }));
  await client.hear(14246, { ...top, top_list });
  // A refusal, with `res` 0, must not raise the count: the first place stays at 1. The third place
  // is still open, so its button sends a request.
  await client.hear(14247, { res: 0, msg: '不可', pos: 1 });
  expect(client.texts(view, 'detailLab')[0]).toBe('膜拜：1');
  await client.tap(view, 'place3_actionBtn');
  expect(requests()).toHaveBeenCalledWith(14247, { pos: 3 });

  await client.tap(view, { path: 'tabs', text: '我的竞赛' });
  const head = async (change: Partial<typeof state>) => {
    await client.hear(14241, { ...state, start_time: client.now - 3 * DAY, ...change });
    // Ten characters keep the five of the caption and the hours and minutes, such as 32:59. The
    // seconds are cut off, as they depend on how long the test takes.
    return [...client.texts(view, 'dayLab'), ...client.texts(view, 'timeLab').map((text) => text.slice(0, 10))];
  };
  // The same record gives three answers: the next championship, a nearer end one hour ahead, and,
  // with a start only an hour ago, the notice that the event is over.
  expect(await head({})).toEqual(['下次冠军赛 1月8号', '距离开始：32:59']);
  expect(await head({ end_time: client.now + HOUR })).toEqual(['下次活动 1月7号', '距离开始：00:59']);
  expect(await head({ start_time: client.now - HOUR })).toEqual(['活动已结束']);

  const own = player.act(({ id }) => id);
  // The player is second in the record's list but must be drawn on the own side, which the
  // expected texts put first. Power is 10 plus the wins, so 12 against 10.
  const self = { ...fighter(own, '甲', 2), ...FIELDED };
  const match = { is_join: 1, record_id: int64.from(8), list: [fighter(77, '乙', 0), self] };
  // The phase ends 40 seconds from now. That is long enough for the checks, and short enough to
  // run out during the wait further down.
  const stage = async (change: Partial<typeof state>) => {
    await client.hear(14241, {
      ...state,
      ...RUNNING,
      battle_status_end_time: client.now + 40,
      ...change,
    });
    return [...client.texts(view, 'stageLab'), ...client.texts(view, 'phaseLab'), ...client.texts(view, 'remarkLab')];
  };
  expect(await stage({})).toEqual(['选拔赛第3阶段', '竞猜阶段']);
  await client.hear(14242, match);
  // Two wins light the player's second mark but not the third, and the opponent without a win has
  // no mark at all. The other fighter fielded nobody, so only one hero is named.
  expect([client.texts(view, 'sides'), shown(view, 'own_icon2', 'own_icon3', 'other_icon1')]).toEqual([
    ['150', '甲', '战力：12', '司马懿 9级', '150', '乙', '战力：10'],
    ['own_icon2'],
  ]);
  expect(shown(view, 'hintLab', 'replayBtn')).toEqual(['hintLab', 'replayBtn']);
  const layers = () =>
    ['own_item3', 'own'].map((path) => find({ scope: view, path })?.parent?.children.map(({ name }) => name));
  const atRest = layers();
  // The drag goes from the player's own hero to a place on the opponent's side.
  const [from, to] = ['own_item3', 'other_item2'].map((path) => pressPoint(find({ scope: view, path })!) as Point);
  screen.touch.begin(from!.x, from!.y);
  screen.touch.move(to!.x, to!.y);
  // While the player drags a hero, it is drawn in front of both sides.
  expect(layers().map((names) => names?.at(-1))).toEqual(['item3', 'own']);
  screen.touch.end(to!.x, to!.y);
  // After the drop both the hero and its side must return to their old depth, or they would go on
  // covering their neighbours.
  expect(layers()).toEqual(atRest);
  const replay = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  await client.tap(view, 'replayBtn');
  expect(replay).toHaveBeenLastCalledWith(int64.from(8));
  // The same `battle_status` before the second game is called preparation, since bets are taken
  // only before the first.
  expect(await stage({ stage: Stage.final, battle_loop: 2 })).toEqual(['冠军赛', '准备阶段']);
  // The player has two wins, which equals WINS_NEEDED, so the third game brings the remark that it
  // need not be fought.
  const third = { stage: Stage.of32, battle_loop: 3, battle_status: 2 };
  expect(await stage(third)).toEqual(['32进16赛制', '战斗阶段', '胜负已分，无需再战第三局']);
  expect(shown(view, 'hintLab')).toEqual([]);
  // Once the 40 seconds have passed without a newer state, the stage text disappears.
  await client.wait(40_000, 1000);
  expect(client.texts(view, 'stageLab')).toEqual([]);
  // The phase has just run out, so a fresh state is needed to make the tournament run again for
  // the next checks.
  await stage(third);
  await client.tap(view, { path: 'tabs', text: '竞赛王者' });
  expect(client.texts(view, 'content_timeLab')).toEqual(['活动时间：开启中']);
  await client.tap(view, 'lineUpBtn');
  expect(client.texts()).toContain('活动期间无法布阵');
  await client.tap(view, { path: 'tabs', text: '我的竞赛' });
  // An empty list alone means that the player took part and is out. With `is_join` 0 the player
  // never qualified, and the text names the 128 entrants.
  await client.hear(14242, { ...match, list: [] });
  expect(client.texts(view, 'noticeLab')).toEqual(['已被淘汰']);
  await client.hear(14242, { ...match, list: [], is_join: 0 });
  expect(client.texts(view, 'noticeLab')).toEqual(['你竞技场未进入128名，无资格参赛']);
  // When the server refuses a new order, the client asks for the valid one.
  requests().mockClear();
  await client.hear(14253, { msg: '' });
  expect(lastRequest()).toEqual([14242]);
});

test('竞猜: a bet can be placed once, before the first game', async () => {
  const view = 'warlordsMainUi';
  const client = await enterTournament();
  const { player } = client;
  const state = { ...player.request(14241), ...RUNNING, battle_status_end_time: client.now + 40 };
  // Returns the names of the visible parts only, so one comparison covers the bet buttons, the
  // marks, the replay button and the red dot of the tab.
  const seen = () => shown(view, 'betBtn1', 'betBtn2', 'mark1', 'mark2', 'replayBtn', 'tabs_tab3_redDot');
  // A target id of 0 means that no bet is placed, and a record id of 0 that there is no game to
  // replay.
  const guess = {
    record_id: int64.from(0),
    guess_tar_id: int64.from(0),
    guess_coin: 60,
    list: [fighter(76, '甲', 1), fighter(77, '乙', 0)],
  };
  await client.tap(view, { path: 'tabs', text: '竞猜' });
  await client.hear(14241, state);
  // The model keeps the record and writes later changes into it. The copy protects `guess`, which
  // is sent again at the end and must still be without a bet.
  await client.hear(14243, { ...guess });
  expect(seen()).toEqual(['betBtn1', 'betBtn2', 'tabs_tab3_redDot']);
  // The fight has begun: the tap gives a tip and opens no dialog.
  await client.hear(14241, { ...state, battle_status: 2 });
  await client.tap(view, 'betBtn1');
  expect([isOpen('warlordsContestSelectUi'), client.texts().includes('此阶段不能竞猜')]).toEqual([false, true]);
  await client.hear(14241, state);
  // This reply brings new candidates only. It is merged into the stored record, so the 60 coins
  // must survive, as the dialog shows.
  await client.hear(14250, { list: [fighter(75, '丙', 0), fighter(77, '乙', 0)] });
  expect(client.texts(view, 'field_nameLab')).toEqual(['丙', '乙']);
  await client.tap(view, 'betBtn2');
  expect(client.texts('warlordsContestSelectUi')).toEqual(expect.arrayContaining(['乙', '持有竞猜币：60']));
  // The spy swallows the request, so the two answers below come from the test alone: first a
  // refusal, then an acceptance.
  const bet = vi.spyOn(WarlordsCtrl.gInst(), 'bet').mockReturnValue(undefined);
  await client.tap('warlordsContestSelectUi', { text: '最大' });
  await client.tap('warlordsContestSelectUi', 'okBtn');
  expect(bet).toHaveBeenCalledWith(int64.from(77), 60);
  backTo(view);
  // The refusal also carries 20 coins, but with `res` 0 nothing may change: the buttons and the
  // dot remain.
  await client.hear(14245, { res: 0, msg: '不可', guess_coin: 20, id: int64.from(77) });
  expect(seen()).toEqual(['betBtn1', 'betBtn2', 'tabs_tab3_redDot']);
  // The accepted bet is merged into the record: 20 coins are left, the second candidate is marked,
  // and the buttons and the dot go.
  await client.hear(14245, { res: 1, msg: '', guess_coin: 20, id: int64.from(77) });
  expect([client.texts(view, 'coinLab'), seen()]).toEqual([['竞猜币：20'], ['mark2']]);
  await client.hear(14243, { ...guess, guess_tar_id: int64.from(77), record_id: int64.from(5) });
  expect(seen()).toEqual(['mark2', 'replayBtn']);
  const replay = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined).mockClear();
  await client.tap(view, 'replayBtn');
  expect(replay).toHaveBeenLastCalledWith(int64.from(5));
  // While the chat is open, a new game does not play.
  replay.mockClear();
  openPlace('chat');
  await client.wait(1000);
  await client.hear(14243, { ...guess, guess_tar_id: int64.from(77), record_id: int64.from(6) });
  expect(replay).not.toHaveBeenCalled();
  backTo(view);
  // An id counts as a new game only if it differs from the stored one, hence 7 after 6. With the
  // chat closed, it plays by itself.
  await client.hear(14243, { ...guess, guess_tar_id: int64.from(77), record_id: int64.from(7) });
  expect(replay).toHaveBeenLastCalledWith(int64.from(7));
  // In the second game bets are closed. A record with no bet and no game then leaves neither
  // button, mark, replay nor dot.
  await client.hear(14241, { ...state, battle_loop: 2 });
  await client.hear(14243, guess);
  expect(seen()).toEqual([]);

  await client.tap(view, 'betsBtn');
  // biome-ignore format: a record
  const past = {
    id1: int64.from(1), zone_id1: 1, name1: '甲', looks1: [], guess_coin1: 0, res1: 0, id2: int64.from(2), zone_id2: 2,
    name2: '乙', looks2: [], guess_coin2: 30, res2: 1, old_coin: 70, new_coin: 115, result: 1, time: client.now,
  };
  // Both bets stake 30 on the second player. `old_coin` is what was left after staking, so the
  // window shows 70 + 30 = 100. A win at 150 percent returns 45, and 115 - 100 gives +15. A loss
  // leaves 70, and 70 - 100 gives -30. In the second bet the results are swapped, hence the
  // mirrored verdicts.
  await client.hear(14254, { list: [past, { ...past, res1: 1, res2: 0, new_coin: 70, result: 0 }] });
  const rows = ['resultLab', 'coinLab', 'changeLab'].map((part) => client.texts('warlMyJcUi', part).join(' '));
  expect(rows).toEqual(['竞猜成功 竞猜失败', '竞猜币 100 竞猜币 100', '+15 -30']);
  expect(client.texts('warlMyJcUi', 'list_item1_stakeLab')).toEqual(['押注：0', '押注：30']);
  expect(client.texts('warlMyJcUi', 'list_item1_nameLab')).toEqual(['【S1】甲', '【S2】乙']);
  expect(client.texts('warlMyJcUi', 'list_item1_timeLab')).toEqual([expect.stringMatching(/^2026-01-07 12:/)]);
  expect(verdicts('warlMyJcUi', 'verdict')).toBe('-++-');
  backTo(view);
  // Coins that the server grants open the reward window, whichever page is in front.
  await client.hear(14252, { coin: 64 });
  await client.wait(1000);
  expect(client.texts('backpackGetAwardTipsUi')).toContain('64');
});

test.each([
  ['群雄逐鹿', LOCAL_RULES, '1.5', '名望'],
  ['跨服逐鹿', CROSS_RULES, '1.4', '逐鹿积分'],
])('%s: the rules name its own odds and money', (_, rules, odds, money) => {
  // The rules state the odds as a factor, while Odds holds percent: 150 reads as 1.5 and 140 as
  // 1.4.
  const words = rules.map(({ desc }) => desc).join();
  expect(words).toContain(`猜中返还${odds}倍竞猜币`);
  expect(words).toContain(`竞猜币折为${money}`);
});

test('32强赛: the tree seats each fighter in its group and round', async () => {
  const view = 'warlordsMainUi';
  const client = await enterTournament();
  const { player } = client;
  const state = player.request(14241);
  // Writes the 15 seats as one line, with a dash for an empty one. Seat 1 is the winner, 2 and 3
  // the round before, then 4 to 7, and 8 to 15 the first round, so seat n is fed by seats 2n and
  // 2n + 1.
  const seats = () => {
    const names = Array.from({ length: 15 }, (_, index) => client.texts(view, `seat${index + 1}`).join(' '));
    return names.map((name) => name || '-').join('|');
  };
  // biome-ignore format: a record
  const entry = {
    id: int64.from(1), name: '甲', zone_id: 1, lev: 100, looks: [], stage: 2, zone: 1, zone_s: 1, group: 1, c_group: 1,
    result: 0, win: 0,
  };
  await client.tap(view, { path: 'tabs', text: '32强赛' });
  await client.hear(14241, { ...state, ...RUNNING, battle_status_end_time: client.now + 40 });
  // The qualifying rounds have no tree yet, so the note stands in for it.
  expect(shown(view, 'stageTips', 'betsBtn')).toEqual(['stageTips']);
  await client.hear(14244, { list: [] });
  const [groups, note] = ['groups', 'stageTips'].map((path) => find({ scope: view, path })!.getGlobalBounds()!);
  // The tabs for the groups must end above the note, so that the two do not overlap.
  expect(groups!.y + groups!.height).toBeLessThan(note!.y);
  await client.hear(14241, {
    ...state,
    ...RUNNING,
    stage: Stage.of32,
    battle_status_end_time: client.now + 40,
  });
  expect(shown(view, 'stageTips')).toEqual([]);
  // In the round of 32 the seat is 8 + 2 * (zone_s - 1) + (group - 1): `zone_s` 4 and `group` 2
  // give 8 + 6 + 1 = 15. The entry at stage 3 takes seat 4. `zone` picks the tab, so the player
  // with `zone` 2 must be absent from the first one.
  const list = [
    { ...entry, result: 1, win: 2 },
    { ...entry, name: '乙', group: 2, win: 1 },
    { ...entry, name: '丙', zone_s: 4, group: 2 },
    { ...entry, stage: 3 },
    { ...entry, name: '丁', zone: 2 },
    // The first of these two players has won the group.
    { ...entry, name: '戊', stage: 4, zone_s: 3, win: 2 },
    { ...entry, name: '己', stage: 4, win: 1 },
  ];
  await client.hear(14244, { list });
  // The winner with two wins appears twice, in seat 3 and again at the top in seat 1.
  expect(seats()).toBe('2胜 戊|1胜 己|2胜 戊|甲|-|-|-|2胜 甲|1胜 乙|-|-|-|-|-|丙');
  // A match can be looked up only if both its players are known. Seats 8 and 9 feed button 4;
  // seats 6 and 7 are empty, and button 7 has a player in seat 15 only.
  expect([pictures(view, 'winMark').length, shown(view, 'lookBtn3', 'lookBtn4', 'lookBtn7')]).toEqual([
    1,
    ['lookBtn4'],
  ]);
  await client.tap(view, 'lookBtn4');
  // The request names the stage of the players below the button, 2, and not the round that they
  // play for.
  expect(lastRequest()).toEqual([14248, { stage: 2, role_id: int64.from(1) }]);
  backTo(view);
  await client.tap(view, { path: 'groups', text: '第二组' });
  expect(seats()).toBe('-|-|-|-|-|-|-|丁|-|-|-|-|-|-|-');
  // With `zone_s` 2 these players take seats 10 and 11, which feed button 5. The ids 5 and 6
  // differ from the others, so the request shows that the right pair was taken.
  const next = [5, 6].map((id) => ({ ...entry, id: int64.from(id), zone: 2, zone_s: 2, group: id - 4 }));
  await client.hear(14244, { list: [...list, ...next] });
  await client.tap(view, 'lookBtn5');
  expect(lastRequest()).toEqual([14248, { stage: 2, role_id: int64.from(5) }]);
  backTo(view);

  await client.tap(view, { path: 'tabs', text: '冠军赛' });
  // The finals are seated by `c_group`: semi-finals 1 and 4 go to seats 4 and 7, the final's 3 to
  // seat 3, and the champion to seat 1. The names a to d follow the list, hence d first, c third,
  // a fourth and b seventh.
  const finals = [
    [Stage.semiFinal, 1],
    [Stage.semiFinal, 4],
    [Stage.final, 3],
    [Stage.champion, 1],
  ] as const;
  await client.hear(14244, {
    list: finals.map(([stage, c_group], index) => ({ ...entry, stage, c_group, name: 'abcd'[index] ?? '' })),
  });
  expect(seats()).toMatch(/^d\|-\|c\|a\|-\|-\|b/);
});

test("比赛录像: a match of the tree is told game by game, and the player's own result with its rank", async () => {
  // No days are skipped here, unlike in `enterTournament`.
  const client = new TestClient(new TestServer().enter('veteran'));
  const { player } = client;
  const view = 'warlordsMainUi';
  const games = 'warlordsContestVedioUi';
  await client.visit('warlords');
  const replay = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  await client.tap(view, { path: 'tabs', text: '冠军赛' });
  // On the server's first two days there is no tournament yet.
  expect(client.texts(view, 'dayLab')).toEqual(['活动时间：开服三天后每周2、4开启']);
  await client.tap(view, 'lookBtn1');
  // The record id equals the game's number, and the player whose place in the list equals it has
  // won: the first player game 1, the second game 2. `wins` is the score after that game.
  const game = (loop: number, ...wins: number[]) => ({
    loop,
    record_id: int64.from(loop),
    role_list: wins.map((win, index) => ({
      ...fighter(index, '甲乙'[index] ?? '', win),
      ...FIELDED,
      result: Number(index + 1 === loop),
    })),
  });
  // The games arrive in reverse order, and the window must list them from the first on. The score
  // of the latest game, 1 to 1, becomes the note.
  await client.hear(14248, { his_list: [game(2, 1, 1), game(1, 1, 0)] });
  expect([client.texts(games, 'noteLab'), client.texts(games, 'titleLabel')]).toEqual([
    ['1 : 1'],
    ['第1局', '第2局', '比赛录像'],
  ]);
  expect(verdicts(games, 'list_resultImg')).toBe('+--+');
  // Both sides field the same hero at level 9, so the level appears once for each.
  expect(client.texts(games, 'list_item1').filter((text) => text === '9')).toHaveLength(2);
  expect(client.texts(games, 'list_item1')).toEqual(expect.arrayContaining(['战斗力：11', '战斗力：10']));
  await client.tap(games, 'list_item2_playBtn');
  expect(replay).toHaveBeenCalledWith(int64.from(2));
  backTo(view);
  const result = 'warlordslatelyInfoUi';
  // The model does not keep this record and only passes it on as an event, so the window has to be
  // open before it arrives.
  await client.show(result);
  await client.hear(14249, { rank: 6, join: 9, win: 8 });
  expect(client.texts(result)).toEqual(expect.arrayContaining(['恭喜 veteran', '第6名', '参赛9场', '获胜8场']));

  const board = 'rankWarlordsKfUi';
  await client.show(board);
  const { list } = player.request(14288);
  const role_id = player.act(({ id }) => int64.from(id));
  // The fourth row gets the player's id, so the player's own line must show rank 4, with level,
  // name and power from the player's role.
  await client.hear(14288, { list: list.map((row) => (row.pos === 4 ? { ...row, role_id } : row)) });
  const { lev, name, fc } = player.role;
  expect(client.texts(board, 'own')).toEqual(['4', `${lev}`, name, `战力：${fc}`]);
  const told = client.texts(board).filter((text) => /^(积分|战力)：/.test(text));
  // Four rows with two texts each make eight, points before power in each row.
  expect(told.slice(0, 8)).toEqual(list.slice(0, 4).flatMap((row) => [`积分：${row.point}`, `战力：${row.fc}`]));
});

test('上届战绩: it comes once nothing covers the tournament any more, and only once', async () => {
  const view = 'warlordsMainUi';
  const result = 'warlordslatelyInfoUi';
  const client = await enterTournament();
  // Runs the callback at once, so the test does not depend on when the requests are answered.
  vi.spyOn(NetMgr.gInst(), 'whenAnswered').mockImplementation((tell) => tell());
  openPlace('chat');
  await client.wait(1000);
  // A 0 says that the last result has not been seen yet. The chat covers the tournament at this
  // moment, so the result has to wait.
  await client.hearChanged(14246, { is_recent_record: 0 });
  const seen = [isOpen(result)];
  // Closing the chat brings the result up. Closing the result must leave the tournament in front
  // without opening it a second time.
  for (const closed of ['chatMainUi', result] as const) {
    ViewMgr.gInst().closeView(closed);
    await client.wait(1000);
    seen.push(isOpen(result));
  }
  expect([...seen, isOpen(view)]).toEqual([false, true, false, true]);
});

test('跨服逐鹿: it tells its own days, and whose server a fighter is from', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  const view = 'warlordsKfMainUi';
  await client.visit('crossWarlords');
  // The end is 26 hours ahead, and the time that passes before the check makes it 25 hours and 59
  // minutes.
  await client.hearChanged(14271, {
    start_time: client.now - 3 * DAY,
    end_time: client.now + 26 * HOUR,
  });
  // The countdown is drawn once a second.
  await client.wait(500);
  expect(client.texts(view, 'content_timeLab')).toEqual(['活动时间：每周日21点开启（剩余时间：25小时59分钟）']);
  await client.tap(view, { path: 'tabs', text: '冠军赛' });
  expect([...client.texts(view, 'dayLab'), ...client.texts(view, 'timeLab')]).toEqual([
    '下次开启 1月6日',
    expect.stringMatching(/^距离开始：25:59/),
  ]);
  // biome-ignore format: a record
  const champion = {
    id: int64.from(1), name: '甲', zone_id: 3, lev: 100, looks: [], stage: Stage.champion, zone: 1, zone_s: 1, group: 1,
    c_group: 1, result: 1, win: 2,
  };
  await client.hear(14274, { list: [champion] });
  // The server's number stands between the wins and the name. The local tree shows wins and name
  // only.
  expect(client.texts(view, 'seat1')).toEqual(['2胜', 'S3', '甲']);
});

test('逐鹿: the buttons and dots of the city come in time', async () => {
  const server = new TestServer();
  server.enter('veteran', '世界等级 107');
  const client = new TestClient(server.enter('veteran'));
  CityCtrl.gInst().isUnfolded = true;
  await showCity(client);
  const crossButton = () => client.texts('cityMainUi').includes('跨服逐鹿');
  const before = crossButton();
  // The cross-server tournament opens at world level 108. The button must appear while the player
  // is online, without a new login.
  client.command('世界等级 108');
  await client.wait(500);
  expect([before, crossButton()]).toEqual([false, true]);
  client.player.command('开启群雄逐鹿');
  // A player who logs in while bets are taken has missed the announcement, but still gets the dot.
  for (const takesBets of [true, false]) {
    // A new client logs in for each round, so the dot has to come from the records requested at
    // login. The command after the check moves the tournament past the betting phase, and the
    // second login must find no dot.
    const { player } = new TestClient(server.enter('veteran'));
    expect(RedCtrl.gInst().getRedDotIsShow(activityRedKey(EActivityId.warlords))).toBe(takesBets);
    player.command('推进群雄逐鹿');
  }
});

test('三甲出炉: whoever has won a tournament is named in order', async () => {
  const client = new TestClient(new TestServer().enter('veteran'));
  // The window takes the match time from the state, so this record has to come first. An hour
  // before noon gives 11:00.
  await client.hearChanged(14241, { start_time: client.now - HOUR });
  const winner = { zone_id: 1, looks: [] };
  // The places arrive as 3, 1, 2 to prove that the window sorts them. Level and name both derive
  // from the place, so a mismatch between head and name would show.
  const top_list = [3, 1, 2].map((pos) => ({
    ...winner,
    pos,
    lev: 100 + pos,
    role_id: int64.from(pos),
    name: `第${pos}`,
  }));
  await client.hear(14251, { top_list });
  await client.wait(1000);
  expect(client.texts('warlordsEndTipsUi', 'nameLab')).toEqual(['第1', '第2', '第3']);
  expect(client.texts('warlordsEndTipsUi', 'head')).toEqual(['101', '102', '103']);
  expect(client.texts('warlordsEndTipsUi', 'timeLab')).toEqual(['比赛时间：2026-1-5 11:00:00']);

  const call = 'warlordsStartTipsUi';
  await client.show(call);
  const rewards = ['rewards_item1', 'rewards_item2', 'rewards_item3'];
  // The champion's rewards are cut to three, and all three must be visible.
  expect(shown(call, ...rewards)).toEqual(rewards);
  expect(client.texts(call, 'textLab').join()).toMatch(/^群雄逐鹿马上开始！/);
  await client.tap(call, 'goBtn');
  // The button closes the call and leads into the tournament.
  expect([isOpen(call), isOpen('warlordsMainUi')]).toEqual([false, true]);
});
