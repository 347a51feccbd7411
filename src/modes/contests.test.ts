/*
 * Plays the arenas, tournaments and trials through their screens and checks texts, pictures, dots
 * and requests. A typical test opens a place, asks the test server for a real answer, changes the
 * figures that matter and lets the client hear the result; it then taps and compares. Some
 * requests are kept from the server, so that a made-up state is not overwritten by a true one. The
 * helpers at the top share `player` and `client`, which are built anew before each test, and the
 * views are closed after it because the view manager outlives the test.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleHelpType, embattleType, TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { openPlace, type Place, type ViewId, ViewMgr } from '#framework';
import { ResMgr } from '#framework/res/ResMgr';
import { numbers } from '#framework/util/numbers';
import { EPromptType } from '#hub/city/NCityConst';
import { chestPicture } from '#kit/claim/chests';
import { titleIcon } from '#looks/catalogues';
import { Title } from '#looks/lookIds';
import { NetMgr } from '#net/NetMgr';
import { int64, type RecvId, type RecvRecord } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { DAY, HOUR } from '#server/core';
import { heroesOf } from '#server/heroes/roster';
import { skills } from '#skills/tables';
import { findAll } from '#test/support/page/find';
import { pictureOf, pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { tapInVain } from '#test/support/tapInVain';
import { CheckBox, Label } from '#ui';
import { CFightCtrl } from './arenas/hub/CFightCtrl';
import { EAwardStatus, EFightResultType, ERecordStatus, TeamSide } from './arenas/LadderConst';
import { KfLolCtrl } from './arenas/league/KfLolCtrl';
import { ArenaCtrl, ERsl } from './arenas/local/ArenaCtrl';
import { SwdCtrl } from './arenas/ring/SwdCtrl';
import { CROSS_RULES, LOCAL_RULES } from './tournaments/rulesText';
import { Stage, Status } from './tournaments/WarlordsConst';
import { WarlordsCtrl } from './tournaments/WarlordsCtrl';
import { buyType, dailyDungeonType as Type } from './trials/dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from './trials/dungeons/DailyDungeonCtrl';
import { gDgnBase } from './trials/dungeons/dungeonRules';
import { ANY_BUFF, CHOICE_SECONDS, EState } from './trials/endless/ETConst';
import { ETCtrl } from './trials/endless/ETCtrl';
import { EpncCtrl } from './trials/hub/EpncCtrl';
import { realmOfStage } from './trials/realms/realmRules';
import { endlessBuffs, secretAreas } from './trials/tables';

/**
 * The helpers read these two when they are called, which lets `enterTournament` put another
 * server's player and client in their place in the middle of a test.
 */
let player: TestPlayer;
let client: TestClient;

beforeAll(TestClient.install);
beforeEach(() => {
  // A fresh server for each test, so that tokens spent, likes given or teams hidden in one test do
  // not reach the next.
  player = new TestServer().enter('veteran');
  client = new TestClient(player);
});
// The manager is a singleton: a view left open would turn up in the next test's `openViews`.
afterEach(() => ViewMgr.gInst().closeAllView());

/** Has the server say that, so that no two figures of a screen need be alike. */
async function hear<Id extends RecvId>(command: Id, record: RecvRecord<Id>): Promise<void> {
  // The record is put straight into the player's inbox without touching the server's own state.
  // The wait lets the client take it and redraw, so callers can check the screen right after.
  player.inbox.push({ command, record });
  await client.wait(200);
}

/**
 * For anything that opens a screen: the longer wait leaves time for the view and its first
 * requests.
 */
async function enter(open: () => unknown): Promise<void> {
  open();
  await client.wait(1000);
}

/** The latest request. */
const sent = () => vi.mocked(NetMgr.gInst().sendMsg).mock.lastCall;
/** The request that a tap sends. The server never hears it. */
async function asks(button: string, view: ViewId): Promise<unknown> {
  // Clearing first makes `calls[0]` the first request of this tap, or undefined if it sends none.
  // The prepared `true` replaces a single send; later ones reach the server again.
  vi.mocked(NetMgr.gInst().sendMsg).mockClear().mockReturnValueOnce(true);
  await client.tap(button, view);
  return vi.mocked(NetMgr.gInst().sendMsg).mock.calls[0];
}
/**
 * In seconds, like the server's times: an opening at `now() + 60` is reached below by waiting
 * 60_000 milliseconds.
 */
const now = () => player.act(({ world }) => world.now);
const isOpen = (view: ViewId) => ViewMgr.gInst().viewIsVisible(view);
/**
 * Closes whatever lies over `view` and leaves `view` itself open for the next tap.
 */
const back = (view: ViewId) => ViewMgr.gInst().closeExceptPointView(view);
/** Of fights: "+" for each side that won, and "-" for each that lost. */
const verdicts = (view: ViewId, path: string) =>
  pictures(view, path)
    .map((picture) => (picture === 'lt_icon_1sheng' ? '+' : '-'))
    .join('');

/** A formation, or a window and words in it. */
type Goal = number | readonly [ViewId, string];

// biome-ignore format: a table
test.each<[Place, ViewId, Record<string, Goal>]>([
  ['arena', 'arenaUi', {
    describeBtn: ['arenaDesUi', '积分降为70%，最低1000分'], queueBtn: ['rankArenaUi', '竞技场排行榜'],
    awardBtn: ['arenaAwardUi', '每日奖励'], shopBtn: ['shopUi', '夏侯惇碎片'], recordBtn: ['arenaRecordUi', '战斗记录'],
    addBtn: ['shopBatchBuyUi', '演武令'], defendBtn: embattleType.arena,
  }],
  ['ring', 'swdMain', {
    ruleBtn: ['eTDescUi', '每周六0点'], rankLink: ['swdRank', '剑门排行榜'], topBtn: ['swdInfo', '剑门三甲'],
    awardBtn: ['rankRwUi', '周日23:00'], shopBtn: ['shopKfUi', '郭嘉碎片'], recordBtn: ['swdVdo', '战斗记录'],
    sweepBtn: ['aletNormalUi', '扫荡'], defendBtn: embattleType.swdDf,
  }],
  ['teamArena', 'dzrUi', {
    ruleBtn: ['eTDescUi', '每周二、四、六'], defendBtn: ['dzrFsUi', '防守阵容'], recordBtn: ['dzrCbUi', '战斗记录'],
    awardBtn: ['rankRwUi', '周六23:00'], shopBtn: ['shopKfUi', '张辽碎片'], rankBtn: ['dzrRank', '龙战排行榜'],
    addBtn: ['shopBatchBuyUi', '演武令'],
  }],
  ['league', 'kfLolUi', {
    ruleBtn: ['eTDescUi', '王者大将IV、王者大将V → 翡翠领军IV'], zhanjiBtn: ['kfLolZhanJiUi', '个人战绩'],
    logBtn: ['kfCombatLogUi', '挑战记录'], rewardBtn: ['kfRewardRankUi', '段位奖励'], seasonBtn: ['kfSeasonUi', '赛季传奇'],
    shopBtn: ['shopKfUi', '司马懿碎片'], gzlBtn: ['gzlUi', '段位战令'], matchBtn: ['kfMatchingUi', '开始匹配'],
    battleBtn: ['comEmbattleUi', '保存阵容'],
  }],
  ['mirrorLeague', 'kfLolUi', {
    ruleBtn: ['eTDescUi', '限时段位赛'], zhanjiBtn: ['kfLolZhanJiUi', '个人战绩'], logBtn: ['kfCombatLogUi', '挑战记录'],
    rewardBtn: ['kfRewardRankUi', '20,40,40,80,60,120'], matchBtn: ['kfMatchingUi', '开始匹配'], battleBtn: embattleType.xsDw,
  }],
  ['warlords', 'warlordsMainUi', {
    awardBtn: ['rankRwUi', '400,1000'], rankBtn: ['rankWarlordsUi', '群雄逐鹿排行榜'], shopBtn: ['shopUi', '夏侯惇碎片'],
    rulesBtn: ['eTDescUi', '竞技场前128名'], lineUpBtn: embattleType.warlords,
  }],
  ['crossWarlords', 'warlordsKfMainUi', {
    awardBtn: ['rankRwUi', '800,2000'], rankBtn: ['rankWarlordsKfUi', '跨服逐鹿排行榜'], shopBtn: ['shopKfUi', '曹操碎片'],
    rulesBtn: ['eTDescUi', '各服群雄逐鹿的前四名'], lineUpBtn: embattleType.warlords,
  }],
])('each button of "%s" leads where it says', async (place, main, buttons) => {
  await enter(() => openPlace(place));
  // The buttons are tapped in turn on one and the same screen. Their names go to `expect` as
  // messages, since otherwise a failure would not tell which entry of the table is meant.
  for (const [button, goal] of Object.entries(buttons)) {
    await client.tap(button, main);
    // A plain number is a formation type and is compared with what the formation controller has
    // been opened for. Otherwise the named window has to contain the words.
    if (typeof goal === 'number') expect(EmbattleCtrl.gInst().embType, button).toBe(goal);
    else expect(client.texts('', goal[0]).join(), button).toContain(goal[1]);
    back(main);
  }
  // Opened a second time, the place has to show its main view alone: no window visited through a
  // button may come back with it.
  ViewMgr.gInst().closeAllView();
  await enter(() => openPlace(place));
  expect(ViewMgr.gInst().openViews.map(({ viewId }) => viewId)).toEqual([main]);
});

test.each<[string, () => unknown, ViewId, (ViewId | '')[]]>([
  [
    'cross-server modes',
    () => CFightCtrl.gInst().openCFight(),
    'crossFightUi',
    ['warlordsKfMainUi', 'kfLolUi', 'swdMain', 'siegeUi', 'dzrUi'],
  ],
  [
    'training',
    () => EpncCtrl.gInst().showMain(),
    'experienceUi',
    ['dailyDungeonSysUi', 'sCampCopyUi', 'eTMainUi', 'mzUi', ''],
  ],
])('each card of the %s opens its mode', async (_, open, menu, goals) => {
  // The cards are counted from 1 in the order of the goals, so index 2 taps `modes_item3` and
  // expects `swdMain`.
  for (const [index, goal] of goals.entries()) {
    await enter(open);
    await client.tap(`modes_item${index + 1}_itemGroup`, menu);
    // Leaves out the menu itself and views without an id. What remains is exactly what the tap has
    // opened.
    const opened = ViewMgr.gInst().openViews.flatMap(({ viewId }) => (viewId && viewId !== menu ? viewId : []));
    expect(opened).toEqual(goal ? [goal] : []);
    ViewMgr.gInst().closeAllView();
  }
});

test('a mode that does not run says so on its card, and has no dot', async () => {
  const view = 'crossFightUi';
  await enter(() => CFightCtrl.gInst().openCFight());
  player.send(12066);
  // The latest real answer, kept as the base from which single states are switched off below.
  const world = player.last(12067);
  const ring = () => [client.texts('item3', view), shown(view, 'item3_red')];
  const hours = '每周六0点-周日23点开启';
  expect(ring()).toEqual([[hours], ['item3_red']]);
  // The dot follows this flag while the mode runs. The card's text with the opening hours stays
  // the same.
  CFightCtrl.gInst().upSwdRed(false);
  expect(ring()).toEqual([[hours], []]);
  // The flag is raised before the mode is shut, which shows that a closed mode hides its dot even
  // though something waits there.
  CFightCtrl.gInst().upSwdRed(true);
  await hear(12067, { ...world, kfarena_status: 0 });
  expect(ring()).toEqual([[hours, '暂未开启', '世界等级108级开启'], []]);
  // The level is reached.
  const [condition] = findAll({ scope: view, path: 'item3_condition1_text' });
  expect(condition instanceof Label && condition.style).toBe('lightGood');
  // In the order of the cards: index 2, `kfarena_status`, belongs to `item3`.
  const states = [
    'kfwarlords_status',
    'kfdan_status',
    'kfarena_status',
    'kf_siege_status',
    'kf_multiarena_status',
  ] as const;
  const cards = ['item1', 'item2', 'item3', 'item4', 'item5'];
  for (const [index, state] of states.entries()) {
    // Spread from `world` each time, so the mode shut in the round before is open again and
    // exactly one card is locked.
    await hear(12067, { ...world, [state]: 0 });
    expect(cards.filter((card) => client.texts(`${card}_lockLab`, view).length > 0)).toEqual([cards[index]]);
    // An empty list of ways: the locked card's tap opens nothing.
    expect(await client.ways(view, `modes_item${index + 1}_itemGroup`)).toEqual([]);
  }
});

test('a training mode that is still shut names its level', async () => {
  // Level 25 lies beneath the 30 that one training mode asks for, and the server is in its first
  // day, so two different locks are seen.
  client.command('设等级 25');
  await enter(() => EpncCtrl.gInst().showMain());
  const locks = () => client.texts('lockLab', 'experienceUi');
  expect(locks()).toEqual(['角色30级开启', '开服第二天开启']);
  // The mocked day holds for a single reading, and `chkEpncRed` is what reads it here and redraws.
  // The lock by day goes, the lock by level stays.
  vi.spyOn(NetMgr.gInst(), 'getTheServerDay').mockReturnValueOnce(2);
  EpncCtrl.gInst().chkEpncRed();
  expect(locks()).toEqual(['角色30级开启']);
});

/**
 * One chest of each kind: the first is claimed, the second can be claimed, the third is still
 * being worked for.
 */
const CHESTS = [EAwardStatus.have, EAwardStatus.canGain, EAwardStatus.doing];
/**
 * Keeps the numbers of the real chests and replaces their states by position; chests after the
 * third count as not reached yet.
 */
const chestsOf = (chests: readonly { num: number }[]) =>
  chests.map(({ num }, index) => ({ num, status: CHESTS[index] ?? EAwardStatus.doing }));

test('the arena promises what the own rank earns, and marks the chest and the log that wait', async () => {
  const view = 'arenaUi';
  await enter(() => openPlace('arena'));
  const state = player.request(14201);
  // Rank, points and fights are given values that differ from each other, so a label that reads
  // the wrong field is noticed.
  const rare = { ...state, pos: 4, point: 1234, total_count: 27, target_awards: chestsOf(state.target_awards) };
  const dots = () => shown(view, 'recordRed', 'box1_redImg', 'box2_redImg', 'box3_redImg');
  // One free challenge and an unread log. Together with the chests above this lights two dots, the
  // log's and the second chest's, and turns the button into "免费挑战".
  await hear(14201, { ...rare, free_count: 1, log_read_st: ERecordStatus.wait });
  expect(client.texts('', view)).toEqual(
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
  expect([dots(), client.texts('card1_actionBtn', view)]).toEqual([['recordRed', 'box2_redImg'], ['免费挑战']]);
  expect(client.texts('tokens', view)).toEqual(['500']);
  // Every milestone is named by its number of fights, whatever its state.
  const steps = state.target_awards.map(({ num }) => `${num}次`);
  expect(client.texts('chests', view)).toEqual(expect.arrayContaining(steps));
  // Opening the log counts as reading it: its dot goes at once, while the chest's dot stays
  // because nothing has been claimed.
  await client.tap('recordBtn', view);
  back(view);
  expect(dots()).toEqual(['box2_redImg']);
  // The request names the chest by its number of fights and not by its position.
  await client.tap('chests_box2', view);
  expect(sent()).toEqual([14205, { num: state.target_awards[1]?.num }]);
  // News of a fight makes the log unread again and brings its dot back.
  await hear(14207, { res: 1, msg: '' });
  expect(dots()).toEqual(['recordRed', 'box2_redImg']);
  // The first chest was told as claimed, so it is drawn in its opened form.
  expect(pictures(view, 'box1_chest')).toEqual([chestPicture(0, true)]);
  await client.tap('awardBtn', view);
  // The daily tab comes first and agrees with the "元宝+70   名望+140" on the main screen; the season
  // tab below has to agree with its second line in the same way.
  expect(client.texts('myAwards', 'arenaAwardUi')).toEqual(['70', '140']);
  expect(client.texts('myQueue', 'arenaAwardUi')).toEqual(['我的排名\n4']);
  expect(client.texts('bands', 'arenaAwardUi').slice(0, 2)).toEqual(['120', '240']);
  await client.tap({ path: 'tabs', text: '赛季奖励' }, 'arenaAwardUi');
  expect(client.texts('myAwards', 'arenaAwardUi')).toEqual(['420', '840']);
  // The hints of the two tabs exclude each other.
  expect(shown('arenaAwardUi', 'dailyTips', 'queueTips')).toEqual(['queueTips']);
  back(view);

  // Position 0 means unranked: the rank is replaced by words and the daily reward by a promise.
  // With no free challenge left, the button loses its "免费" as well.
  await hear(14201, { ...rare, pos: 0, free_count: 0, log_read_st: ERecordStatus.see });
  expect(client.texts('', view)).toEqual(expect.arrayContaining(['排名：未上榜', '每日奖励：上榜后可得']));
  // `res` 0 is a refusal. Although the message carries the claimed state, the chest must stay
  // claimable until the same message comes with `res` 1.
  await hear(14205, { res: 0, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  expect([dots(), client.texts('card1_actionBtn', view)]).toEqual([['box2_redImg'], ['挑战']]);
  await hear(14205, { res: 1, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  expect(dots()).toEqual([]);
  // Cards count from 1 and the list from 0, so `card2` shows `enemy_list[1]`. The last text
  // expected below is the price of one token.
  const { name = '', lev, point, fc, guild_name } = state.enemy_list[1] ?? {};
  expect(client.texts('card2', view)).toEqual([name, `${lev}级  积分：${point}\n战力：${fc}`, '挑战', '1']);
  await client.tap('card2_roleGroup', view);
  expect(client.texts('detail', 'arenaInfoUi')).toEqual(
    expect.arrayContaining([name, `积分：${point}\n战力：${fc}\n军团：${guild_name}`]),
  );
  // Six heroes, each with its level.
  expect(client.texts('detail_lineUp', 'arenaInfoUi')).toHaveLength(12);
  expect(client.texts('chanllageBtn', 'arenaInfoUi')).toEqual(['1令 挑战']);
  // Looks at both ways out of the opponent's window, buying tokens and looking at a hero.
  expect(await client.ways('arenaInfoUi', 'addBtn', 'detail_heroSlot1')).toEqual(['shopBatchBuyUi', 'heroTips']);
  back(view);
  const rivals = client.texts('playerName', view);
  await client.tap('freshBtn', view);
  // The list must really change, which is why the names from before the tap were kept.
  expect(client.texts('playerName', view)).not.toEqual(rivals);
  // The button blocks itself for two seconds and counts them down in its caption; after the wait
  // it has its usual words again.
  expect(client.texts('freshBtn', view)).toEqual(['冷却 2秒']);
  await client.wait(2000, 500);
  expect(client.texts('freshBtn', view)).toEqual(['换一批']);
});

// The button of the last free challenge turns into one that costs a token while the finger is
// still on it. A tap right after that change is swallowed, and a second later the same tap is
// accepted.
test('who taps on after the last free challenge pays nothing unread', async () => {
  const [view, button] = ['arenaUi', 'card1_actionBtn'] as const;
  await enter(() => openPlace('arena'));
  const state = player.request(14201);
  await hear(14201, { ...state, free_count: 1 });
  // Two taps below are compared with this, so the opponent's details are left open and only the
  // command counts.
  const challenge = [14202, expect.anything()];
  expect(await asks(button, view)).toEqual(challenge);
  await hear(14201, { ...state, free_count: 0 });
  // Cleared so that the check after the tap sees nothing but requests made from here on.
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await client.tap(button, view);
  expect(NetMgr.gInst().sendMsg).not.toHaveBeenCalled();
  await client.wait(1000);
  expect(await asks(button, view)).toEqual(challenge);
});

test('whoever opens a ladder has answered its prompt in the city, and whoever opens its log has read it', async () => {
  // Each row pairs a place with its prompt in the city, its main view and the request that reports
  // its log as read.
  for (const [place, type, view, read] of [
    ['arena', EPromptType.arena, 'arenaUi', 14208],
    ['ring', EPromptType.ring, 'swdMain', 14224],
    ['teamArena', EPromptType.teamArena, 'dzrUi', 31808],
  ] as const) {
    // The prompt is put up first, since entering has to send the answer to it.
    await hear(11203, { type_list: [{ type, msg: '' }] });
    vi.mocked(NetMgr.gInst().sendMsg).mockClear();
    await enter(() => openPlace(place));
    expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(11204, { type });
    await client.tap('recordBtn', view);
    expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(read);
    // Closed within the loop, so that the next ladder opens on an empty screen.
    ViewMgr.gInst().closeAllView();
  }
});

// Opponents are opened one after another in the same window. Were a button still bound to the
// first one, the second request would carry the wrong id.
test('in each ladder the opponent is fought who was tapped last', async () => {
  await enter(() => openPlace('arena'));
  const { enemy_list: rivals } = player.request(14201);
  // Looks the rival up by its `order` field and not by its place in the list; the request needs
  // both the order and the id.
  const rival = (order: number) => ({ order, id: rivals.find((each) => each.order === order)?.id });
  expect(await asks('card3_actionBtn', 'arenaUi')).toEqual([14202, rival(3)]);
  // Descending, so that the second opponent differs from the first and also does not follow from a
  // simple count upwards.
  for (const order of [2, 1]) {
    await client.tap(`card${order}_roleGroup`, 'arenaUi');
    expect(await asks('chanllageBtn', 'arenaInfoUi')).toEqual([14202, rival(order)]);
    back('arenaUi');
  }
  ViewMgr.gInst().closeAllView();

  await enter(() => openPlace('ring'));
  for (const card of [2, 4]) {
    // The ring keeps its challengers in the controller. They are read anew for each card, so the
    // expectation is taken from the list that the screen shows.
    const { index, id } = SwdCtrl.gInst().clgLs[card - 1] ?? {};
    await client.tap(`card${card}_roleGroup`, 'swdMain');
    expect(await asks('chanllageBtn', 'swdFight')).toEqual([14212, { index, id }]);
    back('swdMain');
  }
  ViewMgr.gInst().closeAllView();

  await enter(() => openPlace('teamArena'));
  const { enemy_list: teams } = player.request(31801);
  // The team arena goes through a preview first: the card's button opens `dzrTzUi`, and the
  // challenge is sent from there with the order and id of the preview.
  for (const card of [3, 2]) {
    const { index: order, id } = teams[card - 1] ?? {};
    await client.tap(`card${card}_actionBtn`, 'dzrUi');
    expect(await asks('chanllageBtn', 'dzrTzUi')).toEqual([31802, { order, id }]);
    back('dzrUi');
  }
  // The first swap button trades the first attack team for the next, whose type is one higher.
  const [type1] = TeamTypes.arenaAttack;
  await client.tap('card1_actionBtn', 'dzrUi');
  expect(await asks('swapBtn1', 'dzrTzUi')).toEqual([31817, { type1, type2: type1 + 1 }]);
});

// biome-ignore format: a record
const DUEL = {
  s_name: '甲', s_role_id: int64.from(1), s_lev: 11, s_looks: [], s_point: 1100, s_point_change: 12, t_name: '乙',
  t_role_id: int64.from(2), t_lev: 22, t_looks: [], t_point: 900, t_point_change: -9,
};

test("the arena's log has the player on the left, with its own points", async () => {
  const view = 'arenaRecordUi';
  const watch = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  await client.show(view);
  // One fight for each kind of result, with record ids from 0 upwards, so the second row carries
  // id 1.
  const fights = Object.values(EFightResultType).map((result, index) => ({ result, record_id: int64.from(index) }));
  const log_list = fights.map((fight) => ({ ...DUEL, ...fight, time: now() }));
  await hear(14201, { ...player.request(14201), log_list });
  const rows = [1, 2, 3, 4].map((row) => {
    // The first text is the outcome. The two after it are passed over, and the rest are the level,
    // name and change of both sides.
    const [outcome, , , ...sides] = client.texts(`item${row}`, view);
    return [outcome, sides.join(' '), verdicts(view, `item${row}_resultImg`)];
  });
  // In `DUEL` 甲 attacks 乙. Where the player defended, the sides are turned round so that the
  // player's own -9 stands on the left, and the verdicts turn with them.
  expect(rows).toEqual([
    ['进攻成功', '11 甲 +12 22 乙', '+-'],
    ['进攻失败', '11 甲 +12 22 乙', '-+'],
    ['防守成功', '22 乙 -9 11 甲', '+-'],
    ['防守失败', '22 乙 -9 11 甲', '-+'],
  ]);
  expect(client.texts('item1', view)).toContainEqual(expect.stringMatching(/^2026-01-05 12:00/));
  // The second row has to replay the record with id 1.
  await client.tap('item2_actionBtn', view);
  expect(watch).toHaveBeenCalledWith(int64.from(1));
});

test('a result counts points for the arena and places for the ring, and leads back there', async () => {
  const ctrl = ArenaCtrl.gInst();
  // Counts how often a result has been closed; both results below must report it, the won one and
  // the lost one.
  const closed = vi.spyOn(FightCtrl.gInst().results, 'viewClosed').mockClear();
  const award = [{ base_id: 1000110, num: 2 }];
  // Ranks are added to the points in `DUEL`, so the message holds both and the screen has to
  // choose the ones that suit the ladder.
  const ranks = { s_rank: 4, s_rank_change: 3, t_rank: 7, t_rank_change: -3 };
  await hear(14219, { ...DUEL, ...ranks, res: 1, msg: '', award });
  await enter(() => ctrl.showChnlgeSuc(ERsl.swd));
  // With the ring as its ladder the result shows places, 4 and +3, although the points 1100 and
  // +12 are there as well.
  expect(client.texts('duelists', 'arenaFightSucUi').join(' ')).toBe('11 甲 排名:4 +3 对阵 22 乙 排名:7 -3');
  const count = vi.spyOn(FightCtrl.gInst(), 'showFightCountUi').mockReturnValue(undefined);
  await client.tap('countBtn', 'arenaFightSucUi');
  expect(count).toHaveBeenCalledOnce();
  const replay = vi.spyOn(FightCtrl.gInst(), 'replayCurRoundFight').mockReturnValue(undefined).mockClear();
  await client.tap('replayBtn', 'arenaFightSucUi');
  expect(replay).toHaveBeenCalledOnce();
  await client.tap('backBtn', 'arenaFightSucUi');
  expect(isOpen('swdMain')).toBe(true);
  // The arena's own message has no ranks; here the points are expected.
  await hear(14206, { ...DUEL, award });
  await enter(() => ctrl.showChnlgeFail());
  expect(client.texts('duelists', 'arenaFightFailUi').join(' ')).toBe('11 甲 积分:1100 +12 对阵 22 乙 积分:900 -9');
  await client.tap('backBtn', 'arenaFightFailUi');
  // Each result leads back to the ladder it came from: the ring above, the arena here.
  expect(isOpen('arenaUi')).toBe(true);
  expect(closed).toHaveBeenCalledTimes(2);
});

test('the ring tells who may fight, how often and until when', async () => {
  const view = 'swdMain';
  await enter(() => openPlace('ring'));
  const base = player.request(14211);
  const rare = { ...base, my_rank_lev: 17, remain_count: 4, remain_buy_count: 6 };
  // The first seven characters hold the caption; what follows is a running clock and is cut off.
  const told = () => [client.texts('rankLink', view)[1]?.slice(0, 7), ...client.texts('tries', view)];
  await hear(14211, rare);
  expect(told()).toEqual(['活动结束时间：', '剩余挑战次数：4', '（剩余购买次数：6）']);
  await client.tap('card2_roleGroup', view);
  const [, facts = ''] = client.texts('card2', view);
  // The second card shows the second challenger of the controller's list, read here for
  // comparison.
  const { rank, fc: power } = SwdCtrl.gInst().clgLs[1] ?? {};
  expect(facts).toBe(`排名 ${rank}\n战力：${power}`);
  // Both places show the same facts and differ merely in the mark after "排名".
  expect(client.texts('detail_linesLab', 'swdFight').join()).toContain(facts.replace('排名 ', '排名：'));
  expect(client.texts('tries', 'swdFight')).toEqual(['剩余挑战次数：4', '（剩余购买次数：6）']);
  // Six heroes with two texts each.
  expect(client.texts('detail_lineUp', 'swdFight')).toHaveLength(12);
  // The real answer about this challenger serves as a base to which one artifact of level 37 is
  // added.
  const looked = player.request(14220, { id: SwdCtrl.gInst().clgLs[1]?.id ?? int64.from(0) });
  await hear(14220, { ...looked, ga_list: [{ base_id: 13040020, lev: 37, star: 3 }] });
  expect(client.texts('detail_artifacts', 'swdFight')).toContain('37');
  expect(await client.ways('swdFight', 'tries_buyBtn')).toEqual(['aletNormalUi']);
  // Somebody else has beaten the opponent.
  await hear(14212, { res: 0, msg: '' });
  // The refusal closes the challenge window and asks for the ring's state again, since the list of
  // challengers is out of date.
  expect([isOpen('swdFight'), sent()?.[0]]).toEqual([false, 14211]);
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await hear(14221, { res: 1, msg: '' });
  expect(sent()).toEqual([14211]);
  // The requests before this were answered by the server with its true state, so the chosen
  // figures have to be told again.
  await hear(14211, rare);
  const challengers = () => client.texts('playerName', view);
  // Names before the refresh, to show that other challengers have come.
  const before = challengers();
  await client.tap('freshBtn', view);
  expect(challengers()).not.toEqual(before);
  await client.tap('tries_buyBtn', view);
  // The tenth of the day.
  expect(client.texts('', 'aletNormalUi')).toContain('是否花费80元宝购买1次挑战次数？');
  back(view);
  await client.tap('awardBtn', view);
  expect(client.texts('', 'rankRwUi')).toContain('17');
  back(view);
  await client.tap('rankLink', view);
  const board = player.request(14215);
  await hear(14215, { ...board, my_rank: 17, my_max_rank: 9, my_fc: 4321 });
  // Own rank and best rank are different numbers, 17 and 9, so mixing them up would be seen.
  expect(client.texts('own', 'swdRank')).toEqual(['17', '155', 'veteran', '历史最高排名：9', '战力', '4321']);
  // The first item of the list is the second of the ranking.
  const { lev, name, fc } = board.rank_list[1] ?? {};
  expect(client.texts('list_item1', 'swdRank')).toEqual([`${lev}`, `[S1]${name}`, '战力', `${fc}`]);
  back(view);
  // Who may not fight is told the condition in place of the tries. The buttons for other
  // challengers and for more tries go, and a tap on a card opens nothing.
  await hear(14211, { ...rare, can_challenge: 0 });
  expect(told()).toEqual(['活动结束时间：', '参赛资格：', '擂台排名前100']);
  expect(shown(view, 'freshBtn', 'tries_buyBtn')).toEqual([]);
  await client.tap('card2_roleGroup', view);
  expect(isOpen('swdFight')).toBe(false);
  // The ring begins anew.
  await hear(14225, { res: 1, msg: '' });
  // The new period restores ten challenges and fifteen purchases, in place of the 4 and 6 told
  // before.
  expect(client.texts('tries', view)).toEqual(['剩余挑战次数：10', '（剩余购买次数：15）']);
  // With an opening still ahead the clock counts to it. A day later reads as 23:59, because some
  // seconds have already passed.
  await hear(14211, { ...rare, next_time: now() + DAY, end_time: now() + 2 * DAY });
  expect(client.texts('rankLink', view)[1]).toMatch('活动开始时间：23:59');
  // An opening one minute away, so that the test can wait it out and see the caption turn from the
  // start to the end without any new message from here.
  await hear(14211, { ...rare, next_time: now() + 60, end_time: now() + 2 * DAY });
  expect(client.texts('rankLink', view)[1]).toMatch('活动开始时间：');
  await client.wait(60_000, 1000);
  expect(client.texts('rankLink', view)[1]).toMatch('活动结束时间：');
});

test("the ring's dots go with the last like and with a look at the log", async () => {
  const view = 'swdMain';
  await enter(() => openPlace('ring'));
  const top = player.request(14216);
  // The arguments say who has been liked, by place, and absent ones count as not liked. Likes run
  // 3, 4, 5, and the guild names grow by one character from none.
  const like = (...liked: number[]) =>
    hear(14216, {
      ...top,
      top_rank_list: top.top_rank_list.map((place, index) => ({
        ...place,
        guild_name: '汉'.repeat(index),
        thumb_num: 3 + index,
        is_thumb: liked[index] ?? 0,
      })),
    });
  const dots = () => shown(view, 'topRed', 'recordRed');
  // The second leader has not been liked yet, and that alone keeps the dot lit.
  await like(1, 0, 1);
  expect(dots()).toEqual(['topRed']);
  const leaders = top.top_rank_list.map(({ name }) => `[S1]${name}`);
  expect([1, 2, 3].flatMap((place) => client.texts(`leader${place}`, view))).toEqual(leaders);
  // With all three liked the dot goes. The message after it lights the dot of the log instead.
  await like(1, 1, 1);
  await hear(14223, { res: 1, msg: '' });
  expect(dots()).toEqual(['recordRed']);
  // Opening the log clears its dot at once.
  await client.tap('recordBtn', view);
  expect(dots()).toEqual([]);
  const atk = { atk_name: '甲', atk_rank: 3, atk_zone_id: 1, atk_id: int64.from(1), atk_looks: [] };
  // Rank 0 for the defender, which has to be worded as unranked.
  const def = { def_name: '乙', def_rank: 0, def_zone_id: 2, def_id: int64.from(2), def_looks: [] };
  // The outcome doubles as the record id: the first fight has id 1 and was won by the attacker,
  // the second has id 0 and was lost.
  const fights = [1, 0].map((is_atk_win) => ({
    ...atk,
    ...def,
    is_atk_win,
    time: now(),
    record_id: int64.from(is_atk_win),
  }));
  await hear(14217, { res: 1, msg: '', type: 1, my_list: fights });
  expect(client.texts('list_item1_noteLab', 'swdVdo')).toEqual(['排名：3', '排名：未上榜']);
  expect(client.texts('list_item1', 'swdVdo')).toEqual(
    expect.arrayContaining([expect.stringMatching(/^2026-01-05 12:/), '[S1]甲', '[S2]乙']),
  );
  // Two pictures for each fight, attacker first: "+-" for the first and "-+" for the second.
  expect(verdicts('swdVdo', 'list_resultImg')).toBe('+--+');
  const replay = vi.spyOn(SwdCtrl.gInst(), 'replayVdo').mockReturnValue(undefined);
  // The second row must replay record 0, which also shows that an id of 0 is passed on like any
  // other.
  await client.tap('list_item2_actionBtn', 'swdVdo');
  expect(replay).toHaveBeenCalledWith(int64.from(0));
  expect(await asks('tabs_tab2', 'swdVdo')).toEqual([14217, { type: 2 }]);
  back(view);
  await client.tap('topBtn', view);
  await like(1, 0, 1);
  expect(client.texts('actionBtn', 'swdInfo')).toEqual(['赞 3', '赞 4', '赞 5']);
  // A leader whose guild name has no characters is shown as having none.
  expect(client.texts('detailLab', 'swdInfo')).toEqual(['军团：暂无', '军团：汉', '军团：汉汉']);
  // The first leader is already liked, so its button must not send anything.
  await client.tap('item1_actionBtn', 'swdInfo');
  expect(NetMgr.gInst().sendMsg).not.toHaveBeenCalledWith(14218, expect.anything());
  // A refusal for the second leader leaves the count at 4 and the button usable.
  await hear(14218, { res: 0, msg: '', rank: top.top_rank_list[1]?.rank ?? 0 });
  expect(client.texts('item2_actionBtn', 'swdInfo')).toEqual(['赞 4']);
  const { index, rank, id } = top.top_rank_list[1] ?? {};
  await client.tap('item2_actionBtn', 'swdInfo');
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(14218, { index, rank, id });
  // The accepted like raises the count from 4 to 5, and as it was the last one open, the dot goes
  // with it.
  expect([client.texts('item2_actionBtn', 'swdInfo'), dots()]).toEqual([['赞 5'], []]);
  // The server knows of the one like that was really sent. Those on the first and third place were
  // merely told to the client.
  expect(player.request(14216).top_rank_list.map(({ is_thumb }) => is_thumb)).toEqual([0, 1, 0]);
});

test('the team arena rewards the present rank, not the best', async () => {
  const view = 'dzrUi';
  await enter(() => openPlace('teamArena'));
  const state = player.request(31801);
  const { top_rank_list } = player.request(31811);
  // Marks the leaders as worshipped by place; places without an argument count as not worshipped.
  const worship = (...given: number[]) =>
    hear(31811, {
      top_rank_list: top_rank_list.map((place, index) => ({ ...place, thumb_num: 3, is_thumb: given[index] ?? 0 })),
    });
  // The present rank 15 and the best rank 2 lie far apart, so a reward taken from the wrong one
  // differs. Four of five matches are done.
  const rare = {
    ...state,
    point: 1234,
    my_rank_lev: 15,
    history_top_pos: 2,
    total_num: 4,
    target_awards: chestsOf(state.target_awards),
  };
  // The dots of the log and the first two chests, and those of both tabs, which sum up what waits
  // behind them.
  const dots = () => shown(view, 'recordRed', 'box1_redImg', 'box2_redImg', 'tabs_tab1_redDot', 'tabs_tab2_redDot');
  // With everybody worshipped the second tab has nothing waiting.
  await worship(1, 1, 1);
  await hear(31801, { ...rare, log_read_st: ERecordStatus.wait });
  // Refused, so the second chest must still be lit in the check below.
  await hear(31806, { res: 0, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  expect(client.texts('', view)).toEqual(
    expect.arrayContaining(['我的排名：15', '我的积分：1234', '赛季结算倒计时：5天10小时', '每日宝箱：4/5']),
  );
  expect(dots()).toEqual(['recordRed', 'box2_redImg', 'tabs_tab1_redDot']);
  expect(await asks('chests_box2', view)).toEqual([31806, { num: state.target_awards[1]?.num }]);
  await hear(31806, { res: 1, msg: '', num: state.target_awards[1]?.num ?? 0, status: EAwardStatus.have });
  // The chest is claimed, but the first tab keeps its dot because the log is still unread.
  expect(dots()).toEqual(['recordRed', 'tabs_tab1_redDot']);
  const { name, point, fc } = state.enemy_list[1] ?? {};
  // The last text is the price in tokens. A challenge here costs 3.
  expect(client.texts('card2', view)).toEqual([`[S1]${name}`, `积分：${point}\n战力：${fc}`, '挑战', '3']);
  const opponents = client.texts('playerName', view);
  await client.tap('freshBtn', view);
  expect(client.texts('playerName', view)).not.toEqual(opponents);
  // A short message with points and rank alone has to update both labels, without the full state
  // being sent again.
  await hear(31821, { point: 1250, my_rank_lev: 14 });
  expect([client.texts('rankLab', view), client.texts('pointLab', view)]).toEqual([
    ['我的排名：14'],
    ['我的积分：1250'],
  ]);
  // Back to the rank for which the rewards below are expected.
  await hear(31821, { point: 1234, my_rank_lev: 15 });
  // The number of matches also comes by itself and must reach the label, which now reads 5 of 5.
  await hear(31816, { total_num: 5 });
  expect(client.texts('chestLab', view)).toEqual(['每日宝箱：5/5']);
  await client.tap('awardBtn', view);
  // The rewards of rank 15. The second tab has to name the same two amounts further down.
  expect(client.texts('myRewards', 'rankRwUi')).toEqual(['7500', '2000']);
  back(view);

  await client.tap({ path: 'tabs', text: '三甲' }, view);
  // One leader is left to worship, which has to light the second tab's dot and not the first's.
  await worship(1, 0, 1);
  // The chests are put back to their real states, so nothing lights the first tab any more.
  await hear(31801, { ...rare, target_awards: state.target_awards });
  // A refused worship changes nothing, and the dot of the second tab stays.
  await hear(31812, { res: 0, msg: '', rank: top_rank_list[1]?.rank ?? 0 });
  expect([client.texts('rankLab', view), client.texts('pointLab', view), client.texts('rewards', view)]).toEqual([
    ['当前排名：15'],
    ['历史最高排名：2'],
    ['7500', '2000'],
  ]);
  expect([dots(), shown(view, 'noRewardLab')]).toEqual([['tabs_tab2_redDot'], []]);
  const { rank, id } = top_rank_list[1] ?? {};
  await client.tap('podium_item2_actionBtn', view);
  // Rank and id both go with the request.
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(31812, { rank, id });
  // Again the server has heard of the one worship that was really tapped.
  expect(player.request(31811).top_rank_list.map(({ is_thumb }) => is_thumb)).toEqual([0, 1, 0]);
  // Rank 0 has no rewards, so the note that promises them takes their place.
  await hear(31801, { ...rare, my_rank_lev: 0 });
  expect([client.texts('rewards', view), shown(view, 'noRewardLab')]).toEqual([[], ['noRewardLab']]);

  await client.tap({ path: 'tabs', text: '竞技' }, view);
  // Status 0 with an opening a day ahead: the caption changes, and the clock counts to the opening
  // and not to the season's end.
  await hear(31801, { ...rare, status: 0, open_time: now() + DAY, end_time: now() + 2 * DAY });
  expect(client.texts('timeLab', view).join()).toMatch('距离玩法开始：23:59');
  // Before the opening a challenge is turned down with a tip.
  await client.tap('card1_actionBtn', view);
  expect(client.texts()).toContain('活动未开启');
  await hear(31801, { ...rare, status: 0, open_time: now() + 60, end_time: now() + 2 * DAY });
  expect(client.texts('timeLab', view).join()).toMatch('距离玩法开始：');
  // After the minute the countdown ends and has the state asked for; the server's true answer says
  // that the season runs.
  await client.wait(60_000, 1000);
  expect(client.texts('timeLab', view).join()).toMatch('赛季结算倒计时：');
});

test('before a team match a hidden team is veiled, and afterwards its log tells both sides apart', async () => {
  const view = 'dzrUi';
  await enter(() => openPlace('teamArena'));
  // The second opponent, the one whose card is tapped below.
  const [, enemy] = player.request(31801).enemy_list;
  // The bag is emptied and given two tokens, one fewer than a challenge costs.
  client.command('清空背包', '获得物品 1000110 2');
  expect(client.texts('tokens', view)).toEqual(['2']);
  await client.tap('card2_actionBtn', view);
  // One token short, the preview stays shut and a tip explains why.
  expect([isOpen('dzrTzUi'), client.texts().includes('演武令不足')]).toEqual([false, true]);
  // As many tokens as it takes.
  client.command('获得物品 1000110 1');
  await client.tap('card2_actionBtn', view);
  expect(isOpen('dzrTzUi')).toBe(true);
  const preview = player.request(31819, { order: 2, id: enemy?.id ?? int64.from(0) });
  // Figures that show their origin: side 0 has the powers 0, 1, 2 and side 1 has 10, 11, 12. A
  // team is hidden where side and place add up to 2, so the third of side 0 and the second of side
  // 1.
  const sides = preview.combat_list.map((side, index) => ({
    ...side,
    point: 1100 + index,
    embattle_list: side.embattle_list.map((team, at) => ({
      ...team,
      fc: 10 * index + at,
      is_hide: Number(index + at === 2),
    })),
  }));
  await hear(31819, { ...preview, combat_list: sides });
  const powers = (whose: string) => client.texts(`${whose}_powerLab`, 'dzrTzUi').join(' ');
  // The first text of each part: level, name with its server, and points. 1101 belongs to side 1,
  // the opponent.
  expect(['head', 'name', 'point'].map((part) => client.texts(`enemy_${part}`, 'dzrTzUi')[0])).toEqual([
    `${enemy?.lev}`,
    `[S1]${enemy?.name}`,
    '积分：1101',
  ]);
  // The hidden teams lose their power on both sides; the others keep the figures from above.
  expect([powers('own'), powers('enemy')]).toEqual(['战力：0 战力：1 战力：???', '战力：10 战力：??? 战力：12']);
  // The name stays readable on a veiled team, while its power and all six portraits turn to
  // question marks.
  expect(client.texts('enemy_team2', 'dzrTzUi')).toEqual(['队伍二', '战力：???', ...Array(6).fill('?')]);
  // The levels in the first own team, which is not hidden, so they must be found in its box.
  const fielded = sides[0]?.embattle_list[0]?.s_hero_list.map(({ lev }) => String(lev)) ?? [];
  expect(client.texts('own_team1', 'dzrTzUi')).toEqual(expect.arrayContaining(['队伍一', ...fielded]));
  // The own teams have been saved meanwhile.
  await hear(31815, { res: 1, msg: '', type: 1 });
  // The message of a save has the own teams loaded again, and their true powers replace the
  // made-up ones.
  expect(powers('own')).not.toContain('战力：0');
  await client.tap('adjustBtn', 'dzrTzUi');
  // Editing starts at the first of the attack teams.
  expect(ComEmbattleCtrl.gInst().curTeam).toBe(TeamTypes.arenaAttack[0]);
  back(view);

  await client.tap('rankBtn', view);
  const board = player.request(31813);
  // Four different own figures, so that rank and best rank, or points and power, cannot be
  // confused unnoticed.
  await hear(31813, { ...board, my_rank: 15, my_max_rank: 2, my_point: 1234, my_fc: 4321 });
  const own = ['15', '155', 'veteran', '历史最高排名：2', '积分：1234', '战力：4321'];
  expect(client.texts('own', 'dzrRank')).toEqual(own);
  // As on the ring's board, the first item of the list is the second of the ranking.
  const second = board.rank_list[1];
  expect(client.texts('list_item1', 'dzrRank')).toEqual([
    `${second?.lev}`,
    `[S1]${second?.name}`,
    `公会：${second?.guild_name}`,
    `积分：${second?.point}`,
    `战力：${second?.fc}`,
  ]);
  back(view);

  // News of a match lights the log's dot again, and opening the log below puts it out.
  await hear(31807, { res: 1, msg: '' });
  expect(shown(view, 'recordRed')).toEqual(['recordRed']);
  await client.tap('recordBtn', view);
  expect(shown(view, 'recordRed')).toEqual([]);
  // The first side lost and the second won. The changes are plain 7 and 8, and the log is expected
  // to take the sign from the result: "-7" and "+8".
  const role_list = sides.map(({ embattle_list, ...role }, result) => ({ ...role, result, change_point: 7 + result }));
  const { atkFail } = EFightResultType;
  // Two matches with the ids 3 and 4, so that asking for the second row's details proves which
  // match is meant.
  const matches = [3, 4].map((id) => ({ time: now(), id: int64.from(id), result: atkFail, role_list }));
  await hear(31809, { list: matches });
  expect(client.texts('list', 'dzrCbUi')).toEqual(
    expect.arrayContaining(['进攻失败', expect.stringMatching(/^2026-1-5 12:/), '积分：1100', '-7', '+8']),
  );
  // Two matches, lost by the left side both times, give "-+" twice.
  expect(verdicts('dzrCbUi', 'list_resultImg')).toBe('-+-+');
  await client.tap('item2_actionBtn', 'dzrCbUi');
  expect(sent()).toEqual([31810, { id: int64.from(4) }]);
  // The same heroes as in the preview, so that `fielded` can be used again for the levels.
  const hero_list = sides[0]?.embattle_list[0]?.s_hero_list ?? [];
  const team = { zone_id: 1, looks: [], hero_list, pos_list: [] };
  // The left side wins the first round and loses the other two, which makes the score 1：2. The
  // powers 10 to 12 and 20 to 22 tell round and side.
  const his_list = [1, 0, 0].map((result, index) => ({
    loop: index + 1,
    time: now(),
    record_id: int64.from(index),
    role_list: [
      { ...team, name: '甲', fc: 10 + index, result, index: 1 },
      { ...team, name: '乙', fc: 20 + index, result: 1 - result, index: 2 },
    ],
  }));
  await hear(31810, { his_list });
  expect(client.texts('noteLab', 'dzrVdUi')).toEqual(['甲  1：2  乙']);
  // For the second round: powers 11 and 21, and a date without leading zeros.
  expect(client.texts('list_item2', 'dzrVdUi')).toEqual(
    expect.arrayContaining(['第2回合', '2026-1-5', '队伍1', '战力：11', '队伍2', '战力：21', ...fielded]),
  );
  // Two pictures for each of the three rounds, "+-" once and "-+" twice.
  expect(verdicts('dzrVdUi', 'list_resultImg')).toBe('+--+-+');
  const replay = vi.spyOn(FightCtrl.gInst(), 'send14047').mockReturnValue(undefined);
  await client.tap('list_item2_playBtn', 'dzrVdUi');
  // The second row holds record id 1, and the replay type is that of the team match and not of the
  // league.
  expect(replay).toHaveBeenCalledWith(int64.from(1), ERoundFightType.dzrfVd);
});

test('a team match is told fight by fight', async () => {
  // Heroes of a real attack team, used for both sides of every fight.
  const hero_list_1 = player.request(31820, { type: TeamSide.attack }).embattle_list[0]?.s_hero_list ?? [];
  // The fighters are given with group 2 first, to show that the screen sorts them by group and not
  // by their place in the list.
  const fight = (result: number, index: number) => ({
    result,
    index,
    record_id: int64.from(index),
    fighter_list: [2, 1].map((group_1) => ({ group_1, name_1: `队${group_1}`, hero_list_1 })),
  });
  // Group 1 wins the first fight and group 2 the other two, a score of 1：2.
  const combat_list = [fight(1, 1), fight(2, 2), fight(2, 3)];
  await enter(() => openPlace('teamArena'));
  // Two fights are over, so the third is on: its number is the count of results plus one, and its
  // mark is the one for a fight ahead.
  ViewMgr.gInst().showView('dzrFrUi')?.show([true, false]);
  await client.wait(200);
  expect(client.texts('', 'dzrFrUi')).toEqual(['当前：第三局']);
  // Read mark by mark, to keep the pictures in their order: won, lost, still to come.
  const marks = [1, 2, 3].flatMap((mark) => pictures('dzrFrUi', `mark${mark}`));
  expect(marks).toEqual(['kf_icon_jinji1', 'kf_icon_jinji2', 'kf_icon_jinji3']);
  await hear(31803, { ...DUEL, award: [{ base_id: 1000110, num: 7 }], all_result: -1, combat_list });
  await client.wait(500);
  expect(client.texts('duelists', 'dzrRUi').join(' ')).toBe('11 甲 积分：1100 +12 1：2 22 乙 积分：900 -9');
  expect(client.texts('awards', 'dzrRUi')).toEqual(['7']);
  const levels = hero_list_1.map(({ lev }) => String(lev));
  const told = client.texts('fights_item2', 'dzrRUi');
  expect(told).toEqual(expect.arrayContaining(levels));
  // Bare numbers, the heroes' levels, are taken out; what is left is the title, both names in the
  // order of the groups and the caption of the button.
  expect(told.filter((text) => !/^\d+$/.test(text))).toEqual(['第二场', '队1', '队2', '统计']);
  await client.tap('fights_item2_countBtn', 'dzrRUi');
  // The second card asks for the statistics of its own record, id 2.
  expect(sent()).toEqual([14013, { record_id: int64.from(2) }]);
  // The band is the one for a defeat. The first two fights show the verdicts turning, with the
  // left side winning and then losing.
  expect([pictures('dzrRUi', 'bandImg'), verdicts('dzrRUi', 'fights_resultImg').slice(0, 4)]).toEqual([
    ['sys_bg_jsdi2'],
    '+--+',
  ]);
});

/**
 * The entry by which the server lists a division whose reward has been claimed.
 */
const division = (level: number) => ({ level });

test("the league's screen follows the season, the division and its rewards", async () => {
  const view = 'kfLolUi';
  await enter(() => openPlace('league'));
  const state = player.request(14301, { sys_type: 1 });
  // What the screen tells at the moment, gathered anew at each call: the phase of the season, the
  // next division, the reward ahead and the parts that are visible.
  const told = () => ({
    phase: client.texts('phaseLab', view).join(),
    next: client.texts('nextLab', view).join(),
    reward: client.texts('rewardLab', view).join(),
    seen: shown(view, 'freeRed', 'claimRed', 'matchGroup', 'expBar', 'closedGroup'),
  });
  // Division 8 now and 9 at best, with the rewards of 2 and 3 already claimed. The first unclaimed
  // one is therefore 4, and it has long been reached.
  const rare = {
    ...state,
    level: 8,
    max_level: 9,
    level_exp: 5,
    rank: 17,
    left_count: 2,
    free_count: 1,
    left_buy_count: 4,
    level_rewards: [2, 3].map(division),
  };
  await hear(14301, rare);
  expect(told()).toEqual({
    phase: '当前为上半赛季,9天12小时后开启下半赛季',
    next: '下一段位：铂金先锋III',
    reward: '本赛季首次达到“黄金战将I” 可获得如下奖励',
    seen: ['freeRed', 'claimRed', 'matchGroup', 'expBar'],
  });
  expect(client.texts('', view)).toEqual(
    expect.arrayContaining(['我的排名：17', '匹配次数:  2/3', '剩余购买次数:  4', '5/150']),
  );
  expect(client.texts('progress', view)).toEqual(['5/150']);
  expect(client.texts('seasonLab', view)).toEqual(['第1赛季（司州赛区）时间：1月5日-1月25日']);
  // Nothing can be bought while a free match is left; a tip says so.
  await client.tap('tries_buyBtn', view);
  expect(client.texts()).toContain('今日还有免费次数');

  expect(client.texts('rewards', view)).toEqual(['30', '20.0万', '400']);
  await client.tap('claimBtn', view);
  // After 2 and 3 the claim is for division 4. A successful claim has the league's state asked for
  // again.
  expect(sent()).toEqual([14312, { level: 4, sys_type: 1 }]);
  await hear(14312, { res: 1, msg: '' });
  expect(sent()).toEqual([14301, { sys_type: 1 }]);
  await hear(14301, { ...rare, level_rewards: [2, 3, 4].map(division) });
  // With 4 claimed as well, the same button moves on to 5.
  expect(await asks('claimBtn', view)).toEqual([14312, { level: 5, sys_type: 1 }]);
  // No free match is left and the best division, 3, has been claimed, so both dots go. A series
  // for promotion takes the place of the bar: one won, one lost and one ahead leave one fight that
  // must be won.
  await hear(14301, { ...rare, free_count: 0, max_level: 3, adv_res_list: [1, 0, 2].map((res) => ({ res })) });
  expect(told().seen).toEqual(['matchGroup']);
  expect(client.texts('progress', view)).toEqual(['1局1胜后升段']);
  await hear(14301, { ...rare, level: 12, adv_res_list: [{ res: 1 }] });
  expect(client.texts('progress', view)).toEqual(['3局2胜后升段']);

  // Start and end of a season in days from now; a negative start means that it is already running.
  const inDays = (start: number, end: number) => ({
    season_start_time: now() + start * DAY,
    season_end_time: now() + end * DAY,
  });
  // Twelve days into a season of twenty-one: the second half has begun, and the kings' stage has
  // yet to open.
  await hear(14301, { ...rare, ...inDays(-12, 9), level: 9 });
  expect(told().phase).toBe('当前为下半赛季,5天23小时后开启王者赛');
  await client.tap({ path: 'tabs', text: '王者赛' }, view);
  // The stage is closed by the calendar, so the notice points to the time above.
  expect([told().seen, client.texts('closedLab', view)]).toEqual([['closedGroup'], ['王者赛未开启\n请留意上方时间']]);
  const last = { ...rare, ...inDays(-19, 2) };
  // Now the stage is open, but division 17 is one too low. The notice names the division that is
  // needed in place of the time.
  await hear(14301, { ...last, max_level: 17 });
  expect(told().phase).toBe('当前为下半赛季(已开启王者赛),1天23小时后结束本赛季');
  expect([client.texts('closedLab', view), client.texts('otherTabBtn', view)]).toEqual([
    ['提升至“王者大将”段位可参与王者赛'],
    ['返回常规赛'],
  ]);
  // Division 18 is the first that may enter, and the tab shows its usual parts.
  await hear(14301, { ...last, max_level: 18 });
  expect(told().seen).toEqual(['freeRed', 'claimRed', 'matchGroup', 'expBar']);
  // Only the kings field a second team.
  await client.tap('battleBtn', view);
  expect(client.texts('', 'comEmbattleUi').slice(-2)).toEqual(['1队', '2队']);
  back(view);
  await client.tap({ path: 'tabs', text: '常规赛' }, view);
  // While the kings' stage runs for this player, the regular tab offers no match and points to the
  // other tab.
  expect([shown(view, 'matchGroup'), client.texts('otherTabBtn', view)]).toEqual([[], ['前往王者赛']]);

  // Divisions 2 to 22, every one with its reward claimed.
  const all = Array.from({ length: 21 }, (_, index) => division(index + 2));
  // At the highest division there is neither a next one nor a reward ahead, so the group with the
  // rewards disappears.
  await hear(14301, { ...rare, level: 22, max_level: 22, level_rewards: all });
  expect([told().next, told().reward]).toEqual(['当前已达到最高段位', '本赛季的首达奖励已全部领取']);
  expect(shown(view, 'rewardGroup')).toEqual([]);
});

/**
 * A base entry for rankings and logs; single fields are replaced where two entrants have to
 * differ.
 */
const ENTRANT = { id: int64.from(4), name: '甲', zone_id: 1, lev: 150, fc: 77, guild_name: '', looks: [], level: 5 };

test("the league's records turn from season to season, and name each side's division", async () => {
  const view = 'kfLolUi';
  const records = 'kfLolZhanJiUi';
  await enter(() => openPlace('league'));
  // Season 5 is the present one and so the upper end for the pager.
  await hear(14301, { ...player.request(14301, { sys_type: 1 }), season_id: 5, level: 8 });
  await client.tap('zhanjiBtn', view);
  // biome-ignore format: a record
  const stats = {
    level: 8, max_level: 9, point: 11, max_point: 12, regular_win: 2, regular_fail: 1, king_win: 1, king_fail: 3,
    max_dmg: int64.from(99), max_win_streak: 5,
  };
  const turns: unknown[] = [];
  // The first season has no earlier one, the fourth has both neighbours, and the fifth, still
  // running, has no later one.
  for (const season_id of [1, 4, 5]) {
    await hear(14315, { ...stats, season_id });
    turns.push(shown(records, 'prevBtn', 'nextBtn'));
  }
  expect(turns).toEqual([['nextBtn'], ['prevBtn', 'nextBtn'], ['prevBtn']]);
  // The rates are cut off, not rounded: 2 wins of 3 are 66%, 1 of 4 is 25%.
  expect(Array.from({ length: 10 }, (_, line) => client.texts(`line${line + 1}`, records)).flat()).toEqual([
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
  await client.tap('pager_prevBtn', records);
  // One step back from the fifth season, the last that was told.
  expect(client.texts('pager', records)).toEqual(['第4赛季']);
  await client.tap({ path: 'tabs', text: '总战绩' }, records);
  // The tab of totals belongs to no single season, and the pager says so.
  expect(client.texts('pager', records)).toEqual(['总赛季']);
  await client.tap({ path: 'tabs', text: '赛季战绩' }, records);
  expect(client.texts('pager', records)).toEqual(['第1赛季']);
  back(view);

  await client.tap('rewardBtn', view);
  await client.tap({ path: 'tabs', text: '结算奖励' }, 'kfRewardRankUi');
  // The note names the present division, 8, and not the best one, 9.
  expect(client.texts('noteLab', 'kfRewardRankUi')).toEqual(['当前你的段位为：铂金先锋II\n分别在上，下赛季结束后发放']);
  expect(client.texts('list', 'kfRewardRankUi').slice(0, 4)).toEqual(['250', '50', '500', '60']);
  expect(pictures('kfRewardRankUi', 'list_item1_danDwImg')).toEqual(['kf_artf_dw1']);
  back(view);

  await client.tap('logBtn', view);
  // Both entrants have the same name here; the divisions 5 and 9 and the ranks tell them apart.
  // Rank 0 is worded as unranked.
  const role_list = [
    { ...ENTRANT, rank: 4, result: 0 },
    { ...ENTRANT, level: 9, rank: 0, result: 1 },
  ];
  // Two matches with the ids 5 and 6, so the second row's request below must carry 6.
  await hear(14307, { type: 2, list: [5, 6].map((id) => ({ id: int64.from(id), time: now(), role_list })) });
  expect(client.texts('list_item1_noteLab', 'kfCombatLogUi')).toEqual([
    '黄金战将II\n排名：4',
    '铂金先锋III\n排名：未上榜',
  ]);
  expect(client.texts('list_item1', 'kfCombatLogUi')).toContain('2026-1-5');
  expect(verdicts('kfCombatLogUi', 'list_resultImg')).toBe('-+-+');
  await client.tap('list_item2_actionBtn', 'kfCombatLogUi');
  // The league's kind, `sys_type`, goes along with each request, because two leagues share these
  // windows.
  expect(sent()).toEqual([14308, { type: 2, id: int64.from(6), sys_type: 1 }]);
  expect(await asks('tabs_tab2', 'kfCombatLogUi')).toEqual([14307, { type: 2, sys_type: 1 }]);
});

test("a season's legends are those of the chosen zone", async () => {
  const view = 'kfSeasonUi';
  await enter(() => openPlace('league'));
  // The fifth season runs in zone 2. The legends open on the season before it and on the player's
  // own zone.
  await hear(14301, { ...player.request(14301, { sys_type: 1 }), season_id: 5, area_id: 2 });
  await client.show(view);
  // The last that has ended.
  expect(client.texts('pager', view)).toEqual(['第4赛季 豫州赛区']);
  // The answer moves the window to season 2 and zone 1. With two entrants the third stand of the
  // podium stays vacant.
  await hear(14317, { season_id: 2, area_id: 1, rank_list: [ENTRANT, { ...ENTRANT, name: '乙', fc: 66 }] });
  expect(client.texts('podium', view).slice(0, 5)).toEqual(['S1.甲', '战力：77', 'S1.乙', '战力：66', '虚位以待']);
  await client.tap('zoneBtn', view);
  // Three zones in that season, so three rows with the first three names.
  await hear(14316, { season_id: 2, max_area_id: 3 });
  expect(client.texts('nameLab', 'kfSeasonListUi')).toEqual(['司州赛区', '豫州赛区', '兖州赛区']);
  await client.tap('item2_lookBtn', 'kfSeasonListUi');
  // The choice changes the zone and keeps the season at 2.
  expect(client.texts('pager', view)).toEqual(['第2赛季 豫州赛区']);
  await client.tap('pager_nextBtn', view);
  // Turning the page does the reverse: the season moves on and the chosen zone stays.
  expect(client.texts('pager', view)).toEqual(['第3赛季 豫州赛区']);
  await client.tap('zoneBtn', view);
  await client.tap('item1_lookBtn', 'kfSeasonListUi');
  expect(client.texts('pager', view)).toEqual(['第3赛季 司州赛区']);
});

test('a league match is sought, found and told', async () => {
  const view = 'kfMatchingUi';
  const end = 'kfLolSucceedUi';
  await enter(() => openPlace('league'));
  await client.show(view);
  // The caption of the button and the visible groups together tell which of three phases the
  // window is in: idle, searching or matched.
  const seen = () => [...client.texts('matchBtn', view), ...shown(view, 'skipGroup', 'enemy', 'startBtn')];
  // A real answer with the player's own line-up, from which the opponent is made further down.
  const lineUps = player.request(14303, { sys_type: 1 });
  expect(seen()).toEqual(['开始匹配', 'skipGroup']);
  await client.tap('skipBox', view);
  // Ticking the box is reported at once, and the request for a match below carries the same
  // choice.
  expect(sent()).toEqual([14304, { is_skip: 1, sys_type: 1 }]);
  expect(await asks('matchBtn', view)).toEqual([14302, { type: 1, is_skip: 1, sys_type: 1 }]);
  await hear(14309, { sys_type: 1, match_status: 1 });
  expect(seen()).toEqual(['匹配中']);
  // The opponent is a copy of the own entry with another name, division 8 and the first team
  // doubled, with powers 1 and 2. The two powers prove that both teams are listed.
  const role_list = lineUps.role_list.flatMap((own) => {
    const teams = own.embattle_list.slice(0, 1).flatMap((team) => [1, 2].map((fc) => ({ ...team, fc })));
    return [own, { ...own, name: '乙', level: 8, embattle_list: teams }];
  });
  // Type 2 is the kings' stage, as the title confirms. The field closes nine seconds from now.
  await hear(14303, { ...lineUps, type: 2, field_end_time: now() + 9, role_list });
  expect([seen(), client.texts('titleLabel', view)]).toEqual([['enemy', 'startBtn'], ['王者赛']]);
  expect(['enemy', 'own'].map((side) => client.texts(`${side}_playerName`, view))).toEqual([['S1.乙'], ['S1.veteran']]);
  expect(client.texts('enemy_powerLabel', view)).toEqual(['战力：1', '战力：2']);
  expect(pictures(view, 'enemy_danDwImg')).toEqual(['kf_artf_dw4']);
  // A range, since some of the nine seconds have passed by the time of the check.
  expect(client.texts('timeLab', view)).toEqual([expect.stringMatching(/^[5-9]$/)]);
  const levels = lineUps.role_list[0]?.embattle_list[0]?.hero_list.map(({ lev }) => String(lev)) ?? [];
  expect(client.texts('enemy_team1_heads', view)).toEqual(expect.arrayContaining(levels));
  expect(shown(view, 'own_artifact1')).toEqual(['own_artifact1']);
  await client.wait(1000);
  expect(await asks('startBtn', view)).toEqual([14319, { sys_type: 1 }]);
  // The search is over without a fight, and the window must return to its idle look.
  await hear(14309, { sys_type: 1, match_status: 0 });
  expect(seen()).toEqual(['开始匹配', 'skipGroup']);
  await client.wait(1000);
  // Replaced here to see the arguments alone: the kind of match that was found last, 2, and no
  // skipping.
  const seek = vi.spyOn(KfLolCtrl.gInst(), 'clickPpBtn').mockReturnValue(undefined);
  await client.tap('matchBtn', view);
  expect(seek).toHaveBeenLastCalledWith(2, false);
  ViewMgr.gInst().closeAllView();

  // biome-ignore format: a record
  const match = {
    match_type: 1, result: 1, old_level: 4, new_level: 5, old_exp: 28, new_exp: 2, new_cache_exp: 3, old_point: 1010,
    new_point: 1030, sys_type: 1, award: [7, 0, 4].map((num) => ({ base_id: 2, num })), adv_res_list: [], record_ids: [],
  };
  // A division's badge has a picture for its tier and one for its number; the whole badge is
  // compared.
  const badge = (name: string) => [...pictures(end, `${name}_danDwImg`), ...pictures(end, `${name}_danDwNumImg`)];
  const told = () => [
    ...['typeLab', 'expLab', 'pointLab', 'changeLab', 'progress', 'awards'].flatMap((part) => client.texts(part, end)),
    ...shown(end, 'after', 'fightGroup'),
  ];
  // The step from division 4 to 5 counts across the border: 90 - 28 up to the end of the old one
  // and 2 in the new make +64. The points rise from 1010 to 1030, and the award of 0 is left out.
  await hear(14306, match);
  await client.wait(1000);
  expect([told(), pictures(end, 'bandImg')]).toEqual([
    ['当前战斗：常规赛', '段位经验：2', '精英积分：1030', '+64', '+20', '2/120', '缓冲 3', '7', '4', 'after'],
    ['sys_bg_jsdi'],
  ]);
  expect([badge('before'), badge('after')]).toEqual([
    ['kf_artf_dw3', 'kf_artf_dws1'],
    ['kf_artf_dw3', 'kf_artf_dws2'],
  ]);
  // Whoever has left the match by the bar comes back to the screen that it was sought on.
  await client.tap('backBtn', end);
  expect([isOpen(view), client.texts('titleLabel', 'kfLolUi')]).toEqual([true, ['跨服段位赛']]);
  ViewMgr.gInst().closeAllView();
  // Without a change of division the difference is plain, 18 - 28 = -10, and the second badge is
  // not shown.
  await hear(14306, { ...match, match_type: 2, result: 0, new_level: 4, new_exp: 18, new_point: 1000 });
  await client.wait(1000);
  expect([told(), pictures(end, 'bandImg')]).toEqual([
    ['当前战斗：王者赛', '段位经验：18', '精英积分：1000', '-10', '-10', '18/90', '缓冲 3', '7', '4'],
    ['sys_bg_jsdi2'],
  ]);
  // "失败".
  expect(pictures(end, 'winBg2')).toEqual(['zz_pic_sl4']);
  // Both looks into the fight are replaced by counters, so that no fight screen opens over the
  // result.
  const looks = (['showFightCountUi', 'replayCurRoundFight'] as const).map((look) =>
    vi.spyOn(FightCtrl.gInst(), look).mockReturnValue(undefined).mockClear(),
  );
  // With a record id the result belongs to a fight that can be looked at, and the two buttons for
  // it are there to tap.
  KfLolCtrl.gInst().sendEvent('EVT8', { ...match, record_ids: [{ id: int64.from(1) }] });
  for (const button of ['countBtn', 'replayBtn']) await client.tap(button, end);
  expect(looks.map((look) => look.mock.calls.length)).toEqual([1, 1]);
  ViewMgr.gInst().closeAllView();
  // The same result for the second league: the way back must lead to that league's screen.
  await hear(14306, { ...match, sys_type: 2 });
  await client.wait(1000);
  await client.tap('backBtn', end);
  expect([isOpen(view), client.texts('titleLabel', 'kfLolUi')]).toEqual([true, ['限时段位赛']]);
  // From here on everything is asked of the mirror league.
  back('kfLolUi');
  // With a best division of 3 and nothing claimed, the first reward waiting is that of division 2.
  // The request has to name the mirror league.
  await hear(14301, { ...player.request(14301, { sys_type: 2 }), max_level: 3 });
  await client.tap('claimBtn', 'kfLolUi');
  expect(sent()).toEqual([14312, { level: 2, sys_type: 2 }]);
  await client.tap('logBtn', 'kfLolUi');
  expect(sent()).toEqual([14307, { type: 1, sys_type: 2 }]);
  // The real method is needed again, since the next tap has to send its request.
  seek.mockRestore();
  await client.show(view);
  // The box was ticked for the other league; here the request goes out without skipping.
  expect(await asks('matchBtn', view)).toEqual([14302, { type: 1, is_skip: 0, sys_type: 2 }]);
  // One league takes the other's place on the screen, and a closed one leaves it alone.
  for (const place of ['mirrorLeague', 'league'] as const) openPlace(place);
  // Both are opened without a pause between them, and the one asked for last must win.
  await client.wait(1000);
  expect(client.texts('titleLabel', 'kfLolUi')).toEqual(['跨服段位赛']);
  // The mirror league closes. Trying to open it must leave the screen of the first league as it
  // is.
  await hear(14326, { status: 0, end_time: 0 });
  openPlace('mirrorLeague');
  await client.wait(1000);
  expect(client.texts('titleLabel', 'kfLolUi')).toEqual(['跨服段位赛']);
});

test("the league's pass has its dot while a step waits, and another picture once it is bought", async () => {
  const view = 'kfLolUi';
  await enter(() => openPlace('league'));
  const term = player.request(19158);
  const looks: string[][] = [];
  // Three cases: a waiting step without the paid pass, the same step claimed, and the claimed step
  // once the paid pass adds rewards of its own.
  for (const [is_adv, is_reward] of [
    [0, 0],
    [0, 1],
    [1, 1],
  ] as const) {
    // Seven wins have reached the steps 1 and 5. Their rewards of the paid pass are unclaimed
    // throughout, which matters as soon as `is_adv` is 1.
    const win_num_award = [1, 5].map((win_num) => ({ win_num, is_reward, is_adv_reward: 0 }));
    await hear(19158, { ...term, is_adv, win_num: 7, win_num_award });
    looks.push([...pictures(view, 'gzlBtn_icon'), ...shown(view, 'passRed')]);
  }
  // The picture depends on the purchase alone, the dot on something that can be claimed.
  expect(looks).toEqual([['lt_btn_pass', 'passRed'], ['lt_btn_pass'], ['lt_btn_passHeld', 'passRed']]);
  // Both kinds of reward claimed at both steps, so nothing is left to wait for.
  await hear(19159, { lev_award: [1, 5].map((win_num) => ({ win_num, is_reward: 1, is_adv_reward: 1 })) });
  expect(shown(view, 'passRed')).toEqual([]);
  // This message lights the dot without any step being told; opening the pass puts it out.
  await hear(19161, { res: 1, msg: '' });
  expect(shown(view, 'passRed')).toEqual(['passRed']);
  await client.tap('gzlBtn', view);
  expect(shown(view, 'passRed')).toEqual([]);
  // The claim goes to the step that is still open: the first while it is unclaimed, the second
  // once the first is done.
  for (const [claimed, win_num, row] of [
    [0, 1, 'item1'],
    [1, 5, 'item2'],
  ] as const) {
    // Only step 1 is listed here, yet step 5 can be claimed, since seven wins have passed it.
    const win_num_award = [{ win_num: 1, is_reward: claimed, is_adv_reward: 0 }];
    await hear(19158, { ...term, win_num: 7, win_num_award });
    expect(await asks(`${row}_getBtn`, 'gzlUi')).toEqual([19160, { win_num }]);
  }
  await client.tap('buyBtn', 'gzlUi');
  expect(client.texts('', 'zhanLingAdvanceUi').join(' ')).toContain(
    '购买立得 5 25 2000 15 100.0万 进阶奖励 3150 6 45 6 90 300 ￥128',
  );
  back('gzlUi');
  // The same term with the paid pass: the head of the window now says that it is held.
  await hear(19158, { ...term, is_adv: 1 });
  expect(client.texts('', 'gzlUi').slice(0, 4)).toEqual(['胜场:0', '活动剩余：20天11小时', '已进阶', '胜场']);
});

/** On the server's third day, the first on which it may hold a tournament. */
async function enterTournament(): Promise<void> {
  // A server of its own, because the days have to pass before the client enters. The role enters
  // once before and once after, and the shared `player` and `client` are replaced by those of this
  // server.
  const server = new TestServer();
  server.enter('veteran');
  server.advance(2 * DAY);
  player = server.enter('veteran');
  client = new TestClient(player);
  // The wait lets the windows that greet a player come up, so that the next line can close them
  // before the tournament opens.
  await client.wait(1000);
  ViewMgr.gInst().closeAllView();
  await enter(() => openPlace('warlords'));
}

/**
 * The qualifier's third round before its first game. Tests spread this over the real state and
 * change single fields to reach other phases.
 */
const RUNNING = { status: Status.running, stage: Stage.qualifier, trial_loop: 3, battle_status: 1, battle_loop: 1 };

// biome-ignore format: a record
const fighter = (id: number, name: string, win: number) => ({
  role_id: int64.from(id), name, zone_id: 3, lev: 150, looks: [], fc: 10 + win, result: 0, win, pos_list: [],
  hero_list: [],
});

/**
 * A line-up of one hero of level 9: the id 5 links the position with the hero.
 */
const FIELDED = {
  pos_list: [{ pos: 3, id: 5 }],
  hero_list: [{ id: 5, base_id: 105010, lev: 9, star: 7, skin_id: 0, wake_lev: 0 }],
};

test('a tournament counts down to its next run, and names the stage and the phase of this one', async () => {
  const view = 'warlordsMainUi';
  await enterTournament();
  const state = player.request(14241);
  const top = player.request(14246);
  await hear(14246, {
    ...top,
    rank: 6,
    max_rank: 3,
    worship: 4,
    top_list: top.top_list.slice(0, 3).map((place) => ({ ...place, worship: 4 + place.pos, is_worship: 1 })),
  });
  expect(client.texts('detailLab', view)).toEqual(['膜拜：5', '膜拜：6', '膜拜：7']);
  // Watches without replacing, so that later taps in this test still reach the server.
  const worship = vi.spyOn(WarlordsCtrl.gInst(), 'worship');
  await client.tap('place1_actionBtn', view);
  // The place is already worshipped, so the tap must not get as far as the controller.
  expect(worship).not.toHaveBeenCalled();
  expect([...client.texts('rankLab', view), ...client.texts('worshipLab', view)]).toEqual([
    '当前排名：6　历史最高排名：3',
    '被膜拜：4次',
  ]);
  expect(client.texts('content_timeLab', view).join()).toContain('剩余时间：32小时59分钟');
  // Now the second place alone is done, and the worship equals the position.
  const top_list = top.top_list.map((place) => ({ ...place, worship: place.pos, is_worship: Number(place.pos === 2) }));
  await hear(14246, { ...top, top_list });
  // The refusal must not raise the first place's count, which stays at 1.
  await hear(14247, { res: 0, msg: '不可', pos: 1 });
  expect(client.texts('detailLab', view)[0]).toBe('膜拜：1');
  await client.tap('place3_actionBtn', view);
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(14247, { pos: 3 });

  await client.tap({ path: 'tabs', text: '我的竞赛' }, view);
  // Tells the state with the given changes and returns the day with the first ten characters of
  // the countdown, which leaves out the seconds.
  const head = async (change: Partial<typeof state>) => {
    await hear(14241, { ...state, start_time: now() - 3 * DAY, ...change });
    return [...client.texts('dayLab', view), ...client.texts('timeLab', view).map((text) => text.slice(0, 10))];
  };
  // Three calls, three captions: the next championship, the next run a little under an hour away,
  // and a run that is over for now.
  expect(await head({})).toEqual(['下次冠军赛 1月8号', '距离开始：32:59']);
  expect(await head({ end_time: now() + HOUR })).toEqual(['下次活动 1月7号', '距离开始：00:59']);
  expect(await head({ start_time: now() - HOUR })).toEqual(['活动已结束']);

  const own = player.act(({ id }) => id);
  // The player's own entry, with two wins and a hero. It stands second in the match below and must
  // still be shown first.
  const self = { ...fighter(own, '甲', 2), ...FIELDED };
  const match = { is_join: 1, record_id: int64.from(8), list: [fighter(77, '乙', 0), self] };
  // Tells a running stage that ends in 40 seconds, with single changes, and returns its name, its
  // phase and any remark.
  const stage = async (change: Partial<typeof state>) => {
    await hear(14241, { ...state, ...RUNNING, battle_status_end_time: now() + 40, ...change });
    return [...client.texts('stageLab', view), ...client.texts('phaseLab', view), ...client.texts('remarkLab', view)];
  };
  expect(await stage({})).toEqual(['选拔赛第3阶段', '竞猜阶段']);
  await hear(14242, match);
  // The own side comes first, with its power 12 = 10 + 2 wins; the hero is named for the side that
  // has one fielded.
  expect([client.texts('sides', view), shown(view, 'own_icon2', 'own_icon3', 'other_icon1')]).toEqual([
    ['150', '甲', '战力：12', '司马懿 9级', '150', '乙', '战力：10'],
    ['own_icon2'],
  ]);
  expect(shown(view, 'hintLab', 'replayBtn')).toEqual(['hintLab', 'replayBtn']);
  const replay = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  await client.tap('replayBtn', view);
  expect(replay).toHaveBeenLastCalledWith(int64.from(8));
  // The same `battle_status`, but before the second game: bets are closed by then, so the phase is
  // one of preparation.
  expect(await stage({ stage: Stage.final, battle_loop: 2 })).toEqual(['冠军赛', '准备阶段']);
  // The third game of a pairing in which the player already has two wins, so the remark says that
  // it need not be fought.
  const third = { stage: Stage.of32, battle_loop: 3, battle_status: 2 };
  expect(await stage(third)).toEqual(['32进16赛制', '战斗阶段', '胜负已分，无需再战第三局']);
  expect(shown(view, 'hintLab')).toEqual([]);
  // As long as the stage was told to last. Once it is over, its name must go without a further
  // message.
  await client.wait(40_000, 1000);
  expect(client.texts('stageLab', view)).toEqual([]);
  // The stage is told again, because the wait has ended the one before.
  await stage(third);
  await client.tap({ path: 'tabs', text: '竞赛王者' }, view);
  expect(client.texts('content_timeLab', view)).toEqual(['活动时间：开启中']);
  await client.tap('lineUpBtn', view);
  // While the tournament runs, the line-up can no longer be changed.
  expect(client.texts()).toContain('活动期间无法布阵');
  await client.tap({ path: 'tabs', text: '我的竞赛' }, view);
  // Without opponents the notice depends on `is_join`: whoever has joined is out, whoever has not
  // was never qualified.
  await hear(14242, { ...match, list: [] });
  expect(client.texts('noticeLab', view)).toEqual(['已被淘汰']);
  await hear(14242, { ...match, list: [], is_join: 0 });
  expect(client.texts('noticeLab', view)).toEqual(['你竞技场未进入128名，无资格参赛']);
  // An order that was refused is undone on the screen.
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await hear(14253, { msg: '' });
  // The match is asked for again, which brings back the order that the server holds.
  expect(sent()).toEqual([14242]);
});

test('a bet can be placed once, before the first game', async () => {
  const view = 'warlordsMainUi';
  await enterTournament();
  const state = { ...player.request(14241), ...RUNNING, battle_status_end_time: now() + 40 };
  // The parts that a bet switches: both buttons, both marks, the replay and the dot of the tab.
  const seen = () => shown(view, 'betBtn1', 'betBtn2', 'mark1', 'mark2', 'replayBtn', 'tabs_tab3_redDot');
  // A target of 0 means that no bet has been placed, and a record of 0 that no game has been
  // fought yet.
  const guess = {
    record_id: int64.from(0),
    guess_tar_id: int64.from(0),
    guess_coin: 60,
    list: [fighter(76, '甲', 1), fighter(77, '乙', 0)],
  };
  await client.tap({ path: 'tabs', text: '竞猜' }, view);
  await hear(14241, state);
  await hear(14243, { ...guess });
  expect(seen()).toEqual(['betBtn1', 'betBtn2', 'tabs_tab3_redDot']);
  // The game has begun. The button can still be tapped, but it answers with a tip and opens no
  // window.
  await hear(14241, { ...state, battle_status: 2 });
  await client.tap('betBtn1', view);
  expect([isOpen('warlordsContestSelectUi'), client.texts().includes('此阶段不能竞猜')]).toEqual([false, true]);
  await hear(14241, state);
  // Another pair of fighters arrives by itself. The bet below must go to the second of the new
  // pair, id 77.
  await hear(14250, { list: [fighter(75, '丙', 0), fighter(77, '乙', 0)] });
  expect(client.texts('field_nameLab', view)).toEqual(['丙', '乙']);
  await client.tap('betBtn2', view);
  expect(client.texts('', 'warlordsContestSelectUi')).toEqual(expect.arrayContaining(['乙', '持有竞猜币：60']));
  const bet = vi.spyOn(WarlordsCtrl.gInst(), 'bet').mockReturnValue(undefined);
  // The greatest stake is everything the player has, 60.
  await client.tap({ text: '最大' }, 'warlordsContestSelectUi');
  await client.tap('okBtn', 'warlordsContestSelectUi');
  expect(bet).toHaveBeenCalledWith(int64.from(77), 60);
  back(view);
  // Refused: the coins of the message are not taken over, and the buttons stay.
  await hear(14245, { res: 0, msg: '不可', guess_coin: 20, id: int64.from(77) });
  expect(seen()).toEqual(['betBtn1', 'betBtn2', 'tabs_tab3_redDot']);
  // Accepted: the buttons give way to the mark of the second fighter, the coins drop to 20, and
  // the dot goes.
  await hear(14245, { res: 1, msg: '', guess_coin: 20, id: int64.from(77) });
  expect([client.texts('coinLab', view), seen()]).toEqual([['竞猜币：20'], ['mark2']]);
  // The first record id other than 0 means that a game can be watched.
  await hear(14243, { ...guess, guess_tar_id: int64.from(77), record_id: int64.from(5) });
  expect(seen()).toEqual(['mark2', 'replayBtn']);
  const replay = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined).mockClear();
  await client.tap('replayBtn', view);
  expect(replay).toHaveBeenLastCalledWith(int64.from(5));
  // A new game does not tear the player away from the chat.
  replay.mockClear();
  openPlace('chat');
  await client.wait(1000);
  // A new record would normally play by itself. With the chat open over the tournament it must
  // not.
  await hear(14243, { ...guess, guess_tar_id: int64.from(77), record_id: int64.from(6) });
  expect(replay).not.toHaveBeenCalled();
  back(view);
  // Back on the tournament's own screen the next new record is played without a tap.
  await hear(14243, { ...guess, guess_tar_id: int64.from(77), record_id: int64.from(7) });
  expect(replay).toHaveBeenLastCalledWith(int64.from(7));
  // Before the second game, and with no bet placed, there is nothing left to tap or to mark.
  await hear(14241, { ...state, battle_loop: 2 });
  await hear(14243, guess);
  expect(seen()).toEqual([]);

  await client.tap('betsBtn', view);
  // biome-ignore format: a record
  const past = {
    id1: int64.from(1), zone_id1: 1, name1: '甲', looks1: [], guess_coin1: 0, res1: 0, id2: int64.from(2), zone_id2: 2,
    name2: '乙', looks2: [], guess_coin2: 30, res2: 1, old_coin: 70, new_coin: 115, result: 1, time: now(),
  };
  // The stake of 30 is already missing from the old 70, so the log starts from 100. The win ends
  // at 115, which is +15; the loss ends at 70, which is -30.
  await hear(14254, { list: [past, { ...past, res1: 1, res2: 0, new_coin: 70, result: 0 }] });
  const rows = ['resultLab', 'coinLab', 'changeLab'].map((part) => client.texts(part, 'warlMyJcUi').join(' '));
  expect(rows).toEqual(['竞猜成功 竞猜失败', '竞猜币 100 竞猜币 100', '+15 -30']);
  expect(client.texts('list_item1_stakeLab', 'warlMyJcUi')).toEqual(['押注：0', '押注：30']);
  expect(client.texts('list_item1_nameLab', 'warlMyJcUi')).toEqual(['【S1】甲', '【S2】乙']);
  expect(client.texts('list_item1_timeLab', 'warlMyJcUi')).toEqual([expect.stringMatching(/^2026-01-07 12:/)]);
  // Two verdicts for each bet: the second fighter wins in the first row, the first fighter in the
  // second.
  expect(verdicts('warlMyJcUi', 'verdict')).toBe('-++-');
  back(view);
  // The money from the bets comes as an award, shown in the usual window.
  await hear(14252, { coin: 64 });
  await client.wait(1000);
  expect(client.texts('', 'backpackGetAwardTipsUi')).toContain('64');
});

test.each([
  ['local', LOCAL_RULES, '1.5', '名望'],
  ['cross-server', CROSS_RULES, '1.4', '逐鹿积分'],
])('the rules of the %s tournament name its own odds and money', (_, rules, odds, money) => {
  // The sentences of the rules are joined, so it does not matter which of them names the odds.
  const words = rules.map(({ desc }) => desc).join();
  expect(words).toContain(`猜中返还${odds}倍竞猜币`);
  expect(words).toContain(`竞猜币折为${money}`);
});

test('the tree seats each fighter in its group and round', async () => {
  const view = 'warlordsMainUi';
  await enterTournament();
  const state = player.request(14241);
  const seats = () => {
    // Fifteen seats: the winner is seat 1, then follow two, four and eight. An empty seat is
    // written as "-".
    const names = Array.from({ length: 15 }, (_, index) => client.texts(`seat${index + 1}`, view).join(' '));
    return names.map((name) => name || '-').join('|');
  };
  // biome-ignore format: a record
  const entry = {
    id: int64.from(1), name: '甲', zone_id: 1, lev: 100, looks: [], stage: 2, zone: 1, zone_s: 1, group: 1, c_group: 1,
    result: 0, win: 0,
  };
  await client.tap({ path: 'tabs', text: '32强赛' }, view);
  await hear(14241, { ...state, ...RUNNING, battle_status_end_time: now() + 40 });
  expect(shown(view, 'stageTips', 'betsBtn')).toEqual(['stageTips']);
  await hear(14241, { ...state, ...RUNNING, stage: Stage.of32, battle_status_end_time: now() + 40 });
  expect(shown(view, 'stageTips')).toEqual([]);
  // Stage 2 fills seats 8 to 15, two for each `zone_s`: zone 4 with group 2 gives 8 + 2 * 3 + 1 =
  // 15. Stage 3 has the seats 4 to 7 and stage 4 the seats 2 and 3.
  const list = [
    { ...entry, result: 1, win: 2 },
    { ...entry, name: '乙', group: 2, win: 1 },
    { ...entry, name: '丙', zone_s: 4, group: 2 },
    { ...entry, stage: 3 },
    { ...entry, name: '丁', zone: 2 },
    // The first of these two has won the group.
    { ...entry, name: '戊', stage: 4, zone_s: 3, win: 2 },
    { ...entry, name: '己', stage: 4, win: 1 },
  ];
  await hear(14244, { list });
  // 戊 stands in seat 3 and, having won the group, in seat 1 as well. 丁 is not seen, since it
  // belongs to the second group.
  expect(seats()).toBe('2胜 戊|1胜 己|2胜 戊|甲|-|-|-|2胜 甲|1胜 乙|-|-|-|-|-|丙');
  // A pairing can be looked at once both of its seats are taken: 8 and 9 lead to button 4. Button
  // 7 stays away because 丙 has no opponent yet.
  expect([pictures(view, 'winMark').length, shown(view, 'lookBtn3', 'lookBtn4', 'lookBtn7')]).toEqual([
    1,
    ['lookBtn4'],
  ]);
  await client.tap('lookBtn4', view);
  // The match is asked for by its stage and by one of its fighters.
  expect(sent()).toEqual([14248, { stage: 2, role_id: int64.from(1) }]);
  back(view);
  await client.tap({ path: 'groups', text: '第二组' }, view);
  // The same list drawn for the second group, where just 丁 has a seat.
  expect(seats()).toBe('-|-|-|-|-|-|-|丁|-|-|-|-|-|-|-');
  // Two fighters for the seats 10 and 11, which meet at button 5. Their ids differ from those of
  // the other entries, so the request shows whose match is meant.
  const next = [5, 6].map((id) => ({ ...entry, id: int64.from(id), zone: 2, zone_s: 2, group: id - 4 }));
  await hear(14244, { list: [...list, ...next] });
  await client.tap('lookBtn5', view);
  expect(sent()).toEqual([14248, { stage: 2, role_id: int64.from(5) }]);
  back(view);

  await client.tap({ path: 'tabs', text: '冠军赛' }, view);
  // In the finals `c_group` picks the seat within a round: 1 and 4 of the semi-final are seats 4
  // and 7, 3 of the final is seat 3, and the champion takes seat 1.
  const finals = [
    [Stage.semiFinal, 1],
    [Stage.semiFinal, 4],
    [Stage.final, 3],
    [Stage.champion, 1],
  ] as const;
  await hear(14244, {
    list: finals.map(([stage, c_group], index) => ({ ...entry, stage, c_group, name: 'abcd'[index] ?? '' })),
  });
  // Checks the upper seven seats only.
  expect(seats()).toMatch(/^d\|-\|c\|a\|-\|-\|b/);
});

test("a match of the tree is told game by game, and the player's own result with its rank", async () => {
  const view = 'warlordsMainUi';
  const games = 'warlordsContestVedioUi';
  await enter(() => openPlace('warlords'));
  const replay = vi.spyOn(FightCtrl.gInst(), 'lookRecord').mockReturnValue(undefined);
  await client.tap({ path: 'tabs', text: '冠军赛' }, view);
  // None is held on the server's first two days.
  expect(client.texts('dayLab', view)).toEqual(['活动时间：开服三天后每周2、4开启']);
  await client.tap('lookBtn1', view);
  // The fighter whose place equals the number of the game wins it: 甲 the first, 乙 the second.
  // `wins` is what each has after that game.
  const game = (loop: number, ...wins: number[]) => ({
    loop,
    record_id: int64.from(loop),
    role_list: wins.map((win, index) => ({
      ...fighter(index, '甲乙'[index] ?? '', win),
      ...FIELDED,
      result: Number(index + 1 === loop),
    })),
  });
  // The second game is sent first; the list must still begin with the first, and the score must be
  // that after the last game, 1 : 1.
  await hear(14248, { his_list: [game(2, 1, 1), game(1, 1, 0)] });
  expect([client.texts('noteLab', games), client.texts('titleLabel', games)]).toEqual([
    ['1 : 1'],
    ['第1局', '第2局', '比赛录像'],
  ]);
  expect(verdicts(games, 'list_resultImg')).toBe('+--+');
  // Both sides field the one hero of level 9, so the number appears twice.
  expect(client.texts('list_item1', games).filter((text) => text === '9')).toHaveLength(2);
  // The powers are 10 plus the wins so far: 11 and 10 after the first game.
  expect(client.texts('list_item1', games)).toEqual(expect.arrayContaining(['战斗力：11', '战斗力：10']));
  await client.tap('list_item2_playBtn', games);
  expect(replay).toHaveBeenCalledWith(int64.from(2));
  back(view);
  const result = 'warlordslatelyInfoUi';
  await client.show(result);
  await hear(14249, { rank: 6, join: 9, win: 8 });
  // The own result names the player and keeps rank, fights and wins apart: 6, 9 and 8.
  expect(client.texts('', result)).toEqual(expect.arrayContaining(['恭喜 veteran', '第6名', '参赛9场', '获胜8场']));

  const board = 'rankWarlordsKfUi';
  await client.show(board);
  const { list } = player.request(14288);
  const role_id = player.act(({ id }) => int64.from(id));
  // The row in fourth place is given the player's own id, which is how the board finds the own
  // rank.
  await hear(14288, { list: list.map((row) => (row.pos === 4 ? { ...row, role_id } : row)) });
  const { lev, name, fc } = player.role;
  expect(client.texts('own', board)).toEqual(['4', `${lev}`, name, `战力：${fc}`]);
  const told = client.texts('', board).filter((text) => /^(积分|战力)：/.test(text));
  // Eight texts, points and power in turn for the first four rows, in the order of the server's
  // list.
  expect(told.slice(0, 8)).toEqual(list.slice(0, 4).flatMap((row) => [`积分：${row.point}`, `战力：${row.fc}`]));
});

test('a defence team is hidden, moved and edited by its own buttons', async () => {
  const view = 'dzrFsUi';
  await enter(() => openPlace('teamArena'));
  const state = player.request(31801);
  // The ticks of the three boxes, from top to bottom.
  const boxes = () => findAll({ scope: view, path: 'hideBox' }).map((box) => box instanceof CheckBox && box.selected);
  // Opens the dialog at a given rank and tries to hide the teams 1, 3 and 2 in this order, then
  // returns what has really been ticked.
  const hidden = async (my_rank_lev: number) => {
    await client.show(view);
    await hear(31801, { ...state, my_rank_lev });
    for (const team of [1, 3, 2]) await client.tap(`team${team}_hideBox`, view);
    return boxes();
  };
  // At rank 21 one team may be hidden. The second attempt is refused, and its tick must not
  // remain.
  expect(await hidden(21)).toEqual([true, false, false]);
  // Each moves down by one, if it can.
  expect(shown(view, 'team1_swapBtn', 'team2_swapBtn', 'team3_swapBtn')).toEqual(['team1_swapBtn', 'team2_swapBtn']);
  expect(client.texts()).toContain('排行前20名才能隐藏第2支队伍哦');
  // First round: the hidden team is saved, found again after reopening and then unticked. Second
  // round: saving that has to bring the dialog back without a tick.
  for (const isHidden of [true, false]) {
    await client.tap('saveBtn', view);
    await client.show(view);
    expect(boxes()).toEqual([isHidden, false, false]);
    await client.tap('team1_hideBox', view);
  }
  // At rank 20 two teams may be hidden. Teams 1 and 3 come first, so team 2 is the one turned
  // down.
  expect(await hidden(20)).toEqual([true, false, true]);
  expect(client.texts()).toContain('最多只能隐藏2支队伍');
  const powers = () => client.texts('powerLab', view);
  const [first, second, third] = powers();
  // Moves the second team beneath the third, and the saved order must have these two exchanged.
  await client.tap('team2_swapBtn', view);
  await client.tap('saveBtn', view);
  await client.show(view);
  expect(powers()).toEqual([first, third, second]);
  await client.tap('team3_editBtn', view);
  // The third button edits the third defence team.
  expect(ComEmbattleCtrl.gInst().curTeam).toBe(TeamTypes.arenaDefence[2]);
});

test.each<[string, Place, ViewId, string, readonly number[]]>([
  ['ring', 'ring', 'swdInfo', '', [Title.ring1, Title.ring2, Title.ring3]],
  ['team arena', 'teamArena', 'dzrUi', '三甲', [Title.teamArena1, Title.teamArena2, Title.teamArena3]],
  ['tournament', 'warlords', 'warlordsMainUi', '', [Title.warlords, Title.warlords2, Title.warlords3, Title.warlords3]],
])('the best of the %s stand beneath the titles that they have earned', async (_, place, view, tab, titles) => {
  // The titles are pictures fetched by path, so the paths that were asked for tell which titles
  // are drawn.
  const load = vi.spyOn(ResMgr.gInst(), 'loadRemoteIcon');
  await enter(() => openPlace(place));
  await client.show(view);
  if (tab) await client.tap({ path: 'tabs', text: tab }, view);
  const asked = load.mock.calls.flatMap(([path]) => (path.startsWith('designation') ? path : []));
  // Compares the last ones alone, since other titles may have been loaded on the way. The
  // tournament has four places, and its last two share a title.
  expect(asked.slice(-titles.length)).toEqual(titles.map((id) => titleIcon(id)));
});

test('on one cross-server board the player can hide, and is still shown on the other', async () => {
  await client.show('rankCrossGodAnimalViewUi');
  await client.tap('hideBox', 'rankCrossGodAnimalViewUi');
  // Opens a board and reads its own box. Both are read after one of them was ticked, so a shared
  // setting would be seen.
  const isHidden = async (view: 'rankCrossHeroViewUi' | 'rankCrossGodAnimalViewUi') => {
    await client.show(view);
    const [box] = findAll({ scope: view, path: 'hideBox' });
    return box instanceof CheckBox && box.selected;
  };
  expect([await isHidden('rankCrossHeroViewUi'), await isHidden('rankCrossGodAnimalViewUi')]).toEqual([false, true]);
  // A worship from another player is told by name, whichever view is open.
  await hear(15007, { from_name: '甲' });
  expect(client.texts()).toContain('甲膜拜了您！');
});

test('the cross-server tournament tells its own days, and whose server a fighter is from', async () => {
  const view = 'warlordsKfMainUi';
  await enter(() => openPlace('crossWarlords'));
  const state = player.request(14271);
  // The end lies 26 hours ahead; the seconds that have passed make it 25 hours and 59 minutes.
  await hear(14271, { ...state, start_time: now() - 3 * DAY, end_time: now() + 26 * HOUR });
  expect(client.texts('content_timeLab', view)).toEqual(['活动时间：每周日21点开启（剩余时间：25小时59分钟）']);
  await client.tap({ path: 'tabs', text: '冠军赛' }, view);
  expect([...client.texts('dayLab', view), ...client.texts('timeLab', view)]).toEqual([
    '下次开启 1月6日',
    expect.stringMatching(/^距离开始：25:59/),
  ]);
  // biome-ignore format: a record
  const champion = {
    id: int64.from(1), name: '甲', zone_id: 3, lev: 100, looks: [], stage: Stage.champion, zone: 1, zone_s: 1, group: 1,
    c_group: 1, result: 1, win: 2,
  };
  await hear(14274, { list: [champion] });
  // Unlike on the server's own tournament, the seat names the fighter's server between the wins
  // and the name.
  expect(client.texts('seat1', view)).toEqual(['2胜', 'S3', '甲']);
});

test('whoever has won a tournament is named in order', async () => {
  const start_time = now() - HOUR;
  await hear(14241, { ...player.request(14241), start_time });
  const winner = { zone_id: 1, looks: [] };
  // Sent in the order 3, 1, 2, while the window has to list them by position. The levels 101 to
  // 103 show that the portraits move with the names.
  const top_list = [3, 1, 2].map((pos) => ({
    ...winner,
    pos,
    lev: 100 + pos,
    role_id: int64.from(pos),
    name: `第${pos}`,
  }));
  await hear(14251, { top_list });
  await client.wait(1000);
  expect(client.texts('nameLab', 'warlordsEndTipsUi')).toEqual(['第1', '第2', '第3']);
  expect(client.texts('head', 'warlordsEndTipsUi')).toEqual(['101', '102', '103']);
  // The time shown is the start of the tournament, an hour ago, and not the moment of the message.
  expect(client.texts('timeLab', 'warlordsEndTipsUi')).toEqual(['比赛时间：2026-1-5 11:00:00']);

  const call = 'warlordsStartTipsUi';
  await client.show(call);
  const rewards = ['rewards_item1', 'rewards_item2', 'rewards_item3'];
  expect(shown(call, ...rewards)).toEqual(rewards);
  expect(client.texts('textLab', call).join()).toMatch(/^群雄逐鹿马上开始！/);
  // The button closes the call and opens the tournament in its place.
  await client.tap('goBtn', call);
  expect([isOpen(call), isOpen('warlordsMainUi')]).toEqual([false, true]);
});

/** The first stages of a type, as passed; the pass award of one of them may still wait. */
const passed = (type: number, count: number, waiting = 0) =>
  gDgnBase(type)
    .slice(0, count)
    .map(({ id, pass }) => ({ dungeon_id: id, count: 1, first_time: 1, is_pass_award: Number(pass !== waiting) }));

test('a dungeon names the price once its entries are used up', async () => {
  const view = 'dailyDungeonSysUi';
  await enter(() => DailyDungeonCtrl.gInst().openDDgn());
  const state = { ...player.request(11004, { type: Type.coin }), total_buy_count: 4 };
  // The remaining entries and, for the first stage of the list, its state and its two buttons.
  const told = () => [
    ...client.texts('remain', view),
    ...['kaiqiLabel', 'saodangBtn', 'tiaozhanBtn'].flatMap((part) => client.texts(part, view).slice(0, 1)),
  ];
  expect(told()).toEqual(['今日免费次数：2', '已通关', '扫荡', '挑战']);
  // Two free entries and four that can be bought make six, so three are left after three. The
  // single purchase is used up as well, hence the price on both buttons.
  await hear(11004, { ...state, enter_count: 3, buy_count: 1 });
  expect(told()).toEqual(['今日剩余次数：3', '已通关', '40 扫荡', '40 挑战']);
  const fight = vi.spyOn(DailyDungeonCtrl.gInst(), 'send11001').mockReturnValue(undefined);
  // A purchase made for a challenge goes straight on into the fight with the stage it was made
  // for.
  await hear(11007, { res: 1, msg: '', type: buyType.tiaozhan, dungeon_type: Type.coin, dungeon_id: 77 });
  expect(fight).toHaveBeenCalledWith(77);
  // Bought for a sweep, the entry is used for the sweep at once. Two stages in turn show that the
  // stage comes from the answer.
  for (const { id: dungeon_id } of gDgnBase(Type.coin).slice(0, 2)) {
    vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
    await hear(11007, { res: 1, msg: '', type: buyType.saodang, dungeon_type: Type.coin, dungeon_id });
    expect(sent()).toEqual([11005, { dungeon_id }]);
  }
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  // A refused purchase starts nothing and has the true state asked for.
  await hear(11007, { res: 0, msg: '', type: buyType.tiaozhan, dungeon_type: Type.coin, dungeon_id: 77 });
  expect(sent()).toEqual([11004, { type: Type.coin }]);
  // All six entries are used. No price is shown, since nothing can be bought any more.
  await hear(11004, { ...state, enter_count: 6, buy_count: 4 });
  expect(told()).toEqual(['今日剩余次数：0', '已通关', '扫荡', '挑战']);
  // It may bring more to buy, so the state is asked for.
  client.command('设VIP等级 5');
  // The server's own count, with both free entries unused, has replaced the made-up one.
  expect(told()[0]).toBe('今日免费次数：2');
  client.command('设等级 57');
  await hear(11004, state);
  expect(client.texts('kaiqiLabel', view).slice(0, 2)).toEqual(['已通关', '需要74等级']);
  // Without a passed stage the next one to fight is the first or second of the list; the challenge
  // then has to be bought, for the stage named in the request.
  await hear(11004, { ...state, his_list: [], enter_count: 3, buy_count: 1 });
  await client.tap('dungeonsList_tiaozhanBtn', view);
  const entry = { dungeon_type: Type.coin, dungeon_id: gDgnBase(Type.coin)[1]?.id, type: buyType.tiaozhan };
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(11007, entry);
  client.command('设等级 20');
  // At a low level the recommendation moves with what the player can enter.
  await hear(11004, state);
  expect(client.texts('tuijianGroup', view)).toEqual(['推荐']);
  expect(client.texts('btnGroup', view)).toEqual(['铜钱副本', '经验副本', '武将副本', '神兵副本', '锦囊副本']);
  // The third tab is chosen, and then the answer for the coin dungeon arrives after all. It must
  // not pull the screen back.
  await client.tap('btnGroup_item3', view);
  // The last tab's answer may come late.
  await hear(11004, state);
  expect(shown(view, 'btnGroup_item3_selectImg', 'btnGroup_item4_lock', 'btnGroup_item5_lock')).toEqual([
    'btnGroup_item3_selectImg',
    'btnGroup_item5_lock',
  ]);
  // The recommended power must be one of the hero dungeon's own.
  expect(gDgnBase(Type.hero).map(({ fc }) => `推荐战力：${fc}`)).toContain(client.texts('powerLabel', view)[0]);
  expect(client.texts('dungeonsList', view).slice(0, 11)).toEqual([
    ...['16', '5', '推荐战力：25800', '已通关', '扫荡', '推荐'],
    ...['18', '6', '推荐战力：44800', '需要60等级', '未开启'],
  ]);
  expect([pictureOf(view, 'nanduImg'), pictureOf(view, 'bgImg')]).toEqual([
    'fb_artf_nd4',
    'assets/ui/dailydungeon/fb_bg_2.webp',
  ]);
  // The real method is put back, because the controller is shared with the tests that follow.
  fight.mockRestore();
});

test('the tower tells how far the next award is, and lists those that wait first', async () => {
  const view = 'runningManUi';
  const { runningMan } = Type;
  // Cleared so that the request checked below is the one made by opening the tower.
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  await client.show(view);
  // A new day may have come since the login.
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(11004, { type: runningMan });
  await client.tap('helpBtn', view);
  expect(client.texts().join()).toContain('过关斩将首通可获得');
  back(view);
  const state = player.request(11004, { type: runningMan });
  // The tries, the hint about the next award, the floors in sight, the sweep and the dot at the
  // side, in this order.
  const told = () => [
    ...client.texts('tries', view),
    ...client.texts('awardHint', view),
    ...client.texts('floorLabel', view),
    ...client.texts('sweepGroup', view),
    ...shown(view, 'sideRed'),
  ];
  // Twenty-three floors are passed, and the award for the twentieth is still to be claimed.
  await hear(11004, { ...state, his_list: passed(runningMan, 23, 20), enter_count: 1 });
  // The three best of the ranking stand at the top with their floors.
  const { list } = player.request(15001, { type: RankType.runningMan, page: 1, num: 3 });
  const best = list.flatMap(({ name, val1 }) => [name, `${val1.dataNum}层`]);
  expect(client.texts('topThree', view).slice(0, 6)).toEqual(best);
  // The next floor to fight comes first, then the last one passed, which can be swept.
  expect(client.texts('floorList', view)).toEqual([
    ...['第24层', '张辽', '推荐战力', '16600', '首通奖励', '39', '10', '挑战'],
    ...['第23层', '孟获', '推荐战力', '16200', '可扫荡'],
  ]);
  const floors = ['第24层', '第23层'];
  expect(told()).toEqual(['剩余扫荡次数：1', '可购买次数：3', '可领取', ...floors, '可扫荡', 'sideRed']);
  await client.tap('sideBtn', view);
  expect(
    client
      .texts('awards', 'runningManPassAwardUi')
      .filter((text) => /\D/.test(text))
      .slice(0, 4),
  ).toEqual(['通关第20层（23/20）', '领取', '通关第30层（23/30）', '前往']);
  await tapInVain(client, view, 'awards_gainBtn', 'runningManPassAwardUi');
  await client.tap('sideBtn', view);
  // It has been claimed.
  await hear(11004, { ...state, his_list: passed(runningMan, 23), enter_count: 2 });
  expect(client.texts('awards', 'runningManPassAwardUi')).not.toContain('领取');
  await client.tap('awards_goBtn', 'runningManPassAwardUi');
  expect(isOpen('runningManPassAwardUi')).toBe(false);
  // With the award claimed, the hint counts to the next step: 30 - 23 = 7. Both sweeps are used,
  // so another has its price.
  expect(told()).toEqual(['剩余扫荡次数：0', '可购买次数：3', '还差7关', ...floors, '20 扫荡']);
  const floor = 'runningManChallengeUi';
  const ways = () => [...client.texts('titleLabel', floor), ...client.texts('guideGroup', floor)];
  await client.tap('floorList_challengeBtn', view);
  expect(client.texts('firstAward', view)).toEqual(['40', '10', '39', '10']);
  // A floor not passed yet can be fought and not swept.
  expect(ways()).toEqual(['第24层', '挑战']);
  expect(client.texts('rewards', floor)).toEqual(['39', '首通', '10', '首通', '3400', '17']);
  expect([...client.texts('powerLabel', floor), ...client.texts('minLabel', floor)]).toEqual([
    '推荐战力：16600',
    '最低战力：谢惊鸿',
  ]);
  back(view);
  await client.tap('tries_buyBtn', view);
  expect(client.texts('', 'aletNormalUi')).toContain('是否消耗20元宝购买一次挑战次数?');
  back(view);
  await client.tap('floorList_sweepGroup', view);
  // The floor already passed offers both, the sweep at its price.
  expect(ways()).toEqual(['第23层', '挑战', '20 扫荡']);
  // The floor beneath is in sight now.
  expect(['passImg', 'firstGroup'].map((part) => findAll({ scope: view, path: `floorList_${part}` }).length)).toEqual([
    1, 1,
  ]);
  await client.tap('sweepGroup', floor);
  await client.tap('okBtn', 'aletNormalUi');
  // Index 22 is the twenty-third floor, the one whose window is open.
  const dungeon_id = gDgnBase(runningMan)[22]?.id;
  const bought = { dungeon_type: runningMan, dungeon_id, type: buyType.saodang };
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(11007, bought);
  ViewMgr.gInst().closeView('backpackGetAwardTipsUi');
  // What was bought by itself is used before more is sold.
  await hear(11004, { ...state, his_list: passed(runningMan, 23), enter_count: 2, buy_count: 1 });
  // Two free sweeps and one bought make three, and two are used: the third is offered for nothing.
  expect([client.texts('sweepGroup', view), ways()]).toEqual([['可扫荡'], ['第23层', '挑战', '免费扫荡']]);
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('sweepGroup', floor);
  // The entry exists already, so the sweep is sent directly, without a purchase before it.
  expect(sent()).toEqual([11005, { dungeon_id }]);
  // Two free and three bought sweeps are all used, and no more can be had today.
  await hear(11004, { ...state, his_list: passed(runningMan, 23), enter_count: 5, buy_count: 3 });
  await client.tap('sweepGroup', floor);
  expect(client.texts()).toContain('本日扫荡次数已达上限');
  // A floor that is passed can be fought again.
  await client.tap('okBtn', floor);
  expect(EmbattleCtrl.gInst().embType).toBe(embattleType.runningMan);
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  // The fight begins once the formation is settled, with the floor that was chosen before.
  DailyDungeonCtrl.gInst().floors.inRManFight();
  expect(sent()).toEqual([11001, { dungeon_id }]);
});

test.each<[string, number, ViewId, () => unknown]>([
  ['dungeon', Type.coin, 'dailyDungeonSysUi', () => DailyDungeonCtrl.gInst().openDDgn()],
  ['tower', Type.runningMan, 'runningManUi', () => client.tap('tower', 'sCampCopyUi')],
])('a %s opens again once the record of its fight got lost with the connection', async (_, type, view, open) => {
  const dungeons = DailyDungeonCtrl.gInst();
  // Starts from the same screen both times, so that the two attempts differ only in what the
  // controller remembers.
  const opens = async () => {
    await client.show('sCampCopyUi');
    await enter(open);
    return isOpen(view);
  };
  // The start of a fight is sent but never reaches the server; the answer is given by hand, and no
  // record of the fight follows.
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  dungeons.send11001(gDgnBase(type)[0]?.id ?? 0);
  await hear(11001, { res: 1, msg: '' });
  // While the record of the fight is awaited, the mode does not open.
  expect(await opens()).toBe(false);
  // A new connection ends the waiting, and the same way in works again.
  dungeons.finishAutoConnect();
  expect(await opens()).toBe(true);
});

test('the roads are counted together, and a closed one names its days', async () => {
  const view = 'sCampCopyUi';
  await client.show(view);
  // The floors that can still be passed today are 20 less the ones passed, so each road has a
  // number of its own.
  const road = (type: number, pass: number, is_open: number, enter_count: number) => ({
    type,
    pass,
    is_open,
    enter_count,
    buy_count: 0,
    pass_limit: 20 - pass,
  });
  const hero_id = player.act((self) => heroesOf(self)[0]?.id ?? 0);
  player.send(14021, { type: embattleHelpType.singCamp, hero_id });
  await hear(14020, player.request(14020, { type: embattleHelpType.singCamp }));
  // The roads 8 to 11 have 3, 4, 5 and 6 floors, together 18. The first entry has another type,
  // and its 44 floors must not be added.
  const dungeon_list = [road(1, 44, 1, 2), road(8, 3, 1, 0), road(9, 4, 0, 0), road(10, 5, 1, 2), road(11, 6, 0, 0)];
  const tower = player.request(11004, { type: Type.runningMan });
  await hear(11004, { ...tower, his_list: passed(Type.runningMan, 44), enter_count: 2 });
  await hear(11021, { dungeon_list });
  expect(client.texts('', view)).toEqual(
    expect.arrayContaining(['四国之路总计通关层数：18层', '18/30', '44层', '3层', '今日可通17层']),
  );
  // Open with both sweeps unused, the first road has a dot. The second and fourth are closed, the
  // third and the tower are used up.
  expect(shown(view, 'tower_red', 'group1_red', 'group2_red', 'group3_red', 'group4_red')).toEqual(['group1_red']);
  expect([client.texts('group2', view), shown(view, 'group1_grp', 'group2_grp')]).toEqual([
    ['4层', '今日可通16层', '周1/5/7开启'],
    ['group2_grp'],
  ]);
  await client.tap('destinyBtn', view);
  // Eighteen floors are past the step at 10 and on the way to the one at 30.
  expect(client.texts('steps', 'sCampCyTipUi').slice(0, 2)).toEqual([
    '总计通关10层，激活宝器命格属性：攻击',
    '总计通关30层(18/30)，激活宝器命格属性：物防',
  ]);
  back(view);
  // A closed road answers the tap with its days. The next one is open and leads to its own title.
  await client.tap('group2', view);
  expect(client.texts()).toContain('周1/5/7开启');
  await client.tap('group3', view);
  expect(client.texts('titleLabel', 'runningManUi')).toEqual(['东吴之路']);
  const floor = 'runningManChallengeUi';
  await client.show('runningManUi');
  await client.tap('helpBtn', 'runningManUi');
  // The help is that of the road just entered and names its days.
  expect(client.texts().join()).toContain('东吴之路每周2/6/7开启');
  back('runningManUi');
  // The road's own ranking: the third of four consecutive types.
  const [best] = player.request(15001, { type: RankType.singCamp_wei + 2, page: 1, num: 3 }).list;
  expect(client.texts('topThree_rank1', 'runningManUi')).toEqual([best?.name, `${best?.val1}层`]);
  // A hero is lent to the friends' roads, though none to their trials.
  expect(shown('runningManUi', 'sideRed')).toEqual([]);
  await client.tap('floorList_sweepGroup', 'runningManUi');
  // The sweep is free and nothing else is offered in this window.
  expect(client.texts('guideGroup', floor)).toEqual(['免费扫荡']);
  back('runningManUi');
  const wu = player.request(11004, { type: Type.singCamp_wu });
  // Both free sweeps are gone. Bought by the button beside the tries, an entry is not tied to a
  // sweep or a challenge.
  await hear(11004, { ...wu, enter_count: 2 });
  await client.tap('tries_buyBtn', 'runningManUi');
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('okBtn', 'aletNormalUi');
  expect(sent()).toEqual([11007, expect.objectContaining({ dungeon_type: Type.singCamp_wu, type: buyType.nothing })]);
  // The day's limit is reached: the floor is still shown, but the challenge is refused with a tip.
  await hear(11004, { ...wu, pass_limit: 0 });
  // The list has just moved beneath the finger.
  await client.wait(6000, 1000);
  await client.tap('floorList_challengeBtn', 'runningManUi');
  expect(client.texts()).toEqual(expect.arrayContaining(['今日可通0层', '今日通关层数已达上限，明日再来吧']));
});

test('a secret realm is open on its days, and sells entries once the free ones are gone', async () => {
  const doors = 'faMainUi';
  const view = 'faSelectUi';
  const { realms } = DailyDungeonCtrl.gInst();
  await enter(() => realms.openFaMainUi());
  // The first and third realm are open today, the second and fourth are not.
  expect(client.texts('timeLab', doors).map((text) => text !== '今日未开启')).toEqual([true, false, true, false]);
  expect(client.texts('timeLab', doors)[0]).toMatch(/^1[12]:.*后结束$/);
  expect(shown(doors, 'retBtn1_lockImg', 'retBtn2_lockImg')).toEqual(['retBtn2_lockImg']);
  for (const [button, goal] of [
    ['ruleBtn', 'eTDescUi'],
    ['rankBtn', 'faRankUi'],
    ['awardBtn', 'rankRwUi'],
    ['retBtn3', view],
  ] as const) {
    await client.tap(button, doors);
    expect(isOpen(goal), button).toBe(true);
    // The last way leads into the third realm, which stays open for the checks that follow.
    if (goal !== view) back(doors);
  }
  expect(client.texts('titleLabel', view)).toEqual(['赤壁秘境']);
  const state = player.request(11004, { type: Type.fairyland });
  // The entries, the states of the stages, the captions of both kinds of button and the hint about
  // the privilege.
  const told = () => [
    ...client.texts('entries', view),
    ...client.texts('statusLab', view),
    ...client.texts('sweepBtn', view),
    ...client.texts('challengeBtn', view),
    ...shown(view, 'privilegeLab'),
  ];
  const stages = ['已通关', '需要上阵1个吴国武将', '未开启'];
  // Two free entries a day: untouched here, one used next, and then none left, when the line turns
  // to purchases and the buttons show their price.
  await hear(11004, state);
  expect(client.texts('entries', doors)).toEqual(['今日免费次数:  2']);
  expect(told()).toEqual(['今日免费次数:  2', ...stages, '扫 荡', '挑 战', '未开启', 'privilegeLab']);
  await hear(11004, { ...state, enter_count: 1 });
  expect(told()).toEqual(['今日免费次数:  1', ...stages, '扫 荡', '挑 战', '未开启', 'privilegeLab']);
  // The count is also kept up to date on the screen of doors behind.
  expect(client.texts('entries', doors)).toEqual(['今日免费次数:  1']);
  await hear(11004, { ...state, enter_count: 2 });
  expect(told()).toEqual(['今日可购买次数:  2', ...stages, '50 扫荡', '50 挑战', '未开启', 'privilegeLab']);
  back(view);
  // Two free and two bought entries are used, so the sweep is refused with a tip.
  await hear(11004, { ...state, enter_count: 4, buy_count: 2 });
  await client.tap('sweepBtn', view);
  expect(client.texts()).toContain('本日挑战次数已达上限');
  await hear(11004, { ...state, enter_count: 2 });
  await client.tap('skillBtn2', view);
  // The skill shown is the second one listed for realm 3.
  expect(client.texts('', 'skillTips')).toContain(`【${skills.row(secretAreas.row(3)?.skill2_id ?? 0)?.name}】`);
  back(view);
  await client.tap('item2_challengeBtn', view);
  vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
  await client.tap('okBtn', 'aletNormalUi');
  // The purchase asks for an entry alone; the fight comes later, through the formation.
  expect(sent()).toEqual([11007, expect.objectContaining({ type: buyType.nothing })]);
  // What has been bought is for that stage.
  for (const { id: dungeon_id } of gDgnBase(Type.fairyland).slice(0, 2)) {
    // The answer to a purchase names the stage, and the fight that follows must begin with that
    // one. Two stages in turn prove that none is left over from before.
    await hear(11007, { res: 1, msg: '', type: buyType.nothing, dungeon_type: Type.fairyland, dungeon_id });
    vi.mocked(NetMgr.gInst().sendMsg).mockReturnValueOnce(true);
    realms.intoFaFight();
    expect(sent()).toEqual([11001, { dungeon_id }]);
  }
  back(view);
  client.command('激活特权 73');
  // The privilege adds two free entries, and the state is drawn anew without a message from here.
  expect(told()[0]).toBe('今日免费次数:  4');
  await hear(11004, { ...state, enter_count: 2 });
  // Two entries used of four leave two free ones, so the prices are gone, and so is the hint about
  // the privilege.
  expect(told()).toEqual(['今日免费次数:  2', ...stages, '扫 荡', '挑 战', '未开启']);
  expect(realms.gFaRP()).toBe(true);
  expect(client.texts('tagLab', view).slice(0, 3)).toEqual(['概率', '概率', '首通']);
  expect(client.texts('slot', view).slice(0, 4)).toEqual(['100', '5', '600', '17']);
  expect(client.texts('descLab', view).join()).toContain('赤壁火起');
  expect(client.texts('powerLab', view)).toEqual(['推荐战力:  40000', '推荐战力:  58000', '推荐战力:  76000']);
  // A fight leads back to its own realm, wherever the player has looked meanwhile.
  realms.openFaSelUi(1);
  realms.challenge(gDgnBase(Type.fairyland).find((stage) => realmOfStage(stage.id) === 3)?.id ?? 0);
  realms.turnBack();
  await client.wait(500);
  expect(client.texts('titleLabel', view)).toEqual(['赤壁秘境']);
  await enter(() => realms.openFaMainUi());
  // Leaves the screen of doors alone, to see where its own way back goes.
  back(doors);
  await client.tap('backBtn', doors);
  expect(isOpen('relicsAdvUi')).toBe(true);
});

test('whom a link has led further stays at the entrance the next time', async () => {
  for (const [link, entrance, goal] of [
    ['wuSecretRealm', 'secretRealm', 'faSelectUi'],
    ['towerWithReturn', 'kingdomRoad', 'runningManUi'],
  ] as const) {
    // The link goes past the entrance into a deeper view. What it leaves behind must not send the
    // next visit through the entrance there too.
    await enter(() => openPlace(link));
    expect(isOpen(goal)).toBe(true);
    ViewMgr.gInst().closeAllView();
    await enter(() => openPlace(entrance));
    expect(isOpen(goal)).toBe(false);
  }
});

test("the endless trial's screen follows the day, and its buttons lead where they say", async () => {
  const view = 'eTMainUi';
  await enter(() => ETCtrl.gInst().opLessUi());
  // The claimed awards in the form that the state lists them.
  const claimed = (...ids: number[]) => ids.map((id) => ({ id }));
  // The best stage is 23, the run starts at 13, and 7 stages were passed today: three figures that
  // cannot be taken for one another.
  const state = { ...player.request(11030, { sign: 1 }), max_id: 23, start_id: 13, today_max_count: 7 };
  const told = () => [
    ...['firstLab', 'maxLab', 'aheadLab', 'getBtn', 'startLab', 'todayLab'].flatMap((part) => client.texts(part, view)),
    ...['lineUpBtn', 'challengeBtn', 'restartBtn'].flatMap((part) => client.texts(part, view)),
    ...shown(view, 'readyRed', 'helpRed'),
  ];
  // Twenty stages with 5, 10 and 15 claimed: the award for 20 waits, and a run can be started.
  await hear(11030, { ...state, max_id: 20, status: EState.ready, first_award_ids: claimed(5, 10, 15) });
  expect(told()).toEqual([
    '首通奖励(第20关)',
    '最高通关：20关',
    '领取',
    '从第13关开始',
    '开始挑战',
    'readyRed',
    'helpRed',
  ]);
  await tapInVain(client, view, 'getBtn');
  // Tells the stage that the present run has come to.
  const reach = (enter_id: number) => hear(11033, { enter_id, buff_list: [], hero_list: [] });
  await reach(13);
  // Once a run is entered, nothing is ready any more and the dot goes.
  expect(shown(view, 'readyRed')).toEqual([]);
  // With 20 claimed the next award is at 25, two stages above the best of 23. The run is over, so
  // the button offers a new one.
  await hear(11030, { ...state, status: EState.end, first_award_ids: claimed(5, 10, 15, 20) });
  expect(told()).toEqual([
    '首通奖励(第25关)',
    '最高通关：23关',
    '再通2关可领',
    '从第13关开始',
    '今日已通7关',
    '重新开始',
    'helpRed',
  ]);
  // The run stands at its first stage: the line-up can still be changed.
  await hear(11030, { ...state, status: EState.fighting });
  await reach(13);
  expect(told().slice(3)).toEqual(['从第13关开始', '调整阵容', '继续挑战', 'helpRed']);
  expect(await client.ways(view, 'lineUpBtn')).toEqual(['embattleUi']);
  // Five stages further the way to the line-up is gone, and the stage reached takes the place of
  // the start.
  await reach(18);
  expect(told().slice(3)).toEqual(['已打到第18关', '继续挑战', 'helpRed']);
  // The steps from 5 to 1000, every one claimed, so nothing is left to announce.
  const all = numbers(1, 200).map((step) => 5 * step);
  await hear(11030, { ...state, max_id: 1000, status: EState.end, first_award_ids: claimed(...all) });
  expect(client.texts('getBtn', view)).toEqual(['已领完']);
  for (const [button, goal, words] of [
    ['ruleBtn', 'eTDescUi', '首通奖励：每通5关'],
    ['rankBtn', 'rankRwUi', '排行奖励'],
    ['helpBtn', 'eTHelpSys', '支援我的'],
    ['topThree', 'rankEndlessTrailUi', '通关层数'],
    ['restartBtn', 'aletNormalUi', '重新开始'],
  ] as const) {
    await client.tap(button, view);
    expect(client.texts('', goal).join(), button).toContain(words);
    back(view);
  }
});

test('in an endless run the next reward, the pay so far and the chosen buff are told', async () => {
  const { run } = ETCtrl.gInst();
  const state = player.request(11030, { sign: 1 });
  const ids = (...list: number[]) => list.map((id) => ({ id }));
  // Best stage 28 with the awards up to 15 claimed: those of 20 and 25 wait, and 30 is not
  // reached. The stages 14 to 19 were passed today.
  await hear(11030, {
    ...state,
    max_id: 28,
    start_id: 13,
    status: EState.fighting,
    today_pass_ids: ids(...numbers(14, 19)),
    first_award_ids: ids(5, 10, 15),
  });
  const buffs = endlessBuffs.rows().slice(0, 3);
  // Replaced to see which buff is chosen, without ending the choice on the server.
  const choose = vi.spyOn(run, 'choiceBuffId').mockReturnValue(undefined);
  await client.show('eTBfUi');
  await hear(11033, { enter_id: 24, buff_list: buffs.map(({ id }) => ({ id })), hero_list: [] });
  expect(client.texts('stageLab', 'eTBfUi')).toEqual(['守卫荆州24关']);
  expect(client.texts('nameLab', 'eTBfUi')).toEqual(['厉兵秣马', '深沟高垒', '兵精粮足']);
  // It has come up by itself.
  await client.wait(2000, 500);
  // The second row must choose the second buff, by its id and not by its position.
  await client.tap('buffList_item2_chooseBtn', 'eTBfUi');
  expect(choose).toHaveBeenCalledWith(buffs[1]?.id);
  // When the time for choosing has run out, the screen chooses by itself and leaves the pick open.
  await client.wait(CHOICE_SECONDS * 1000, 1000);
  expect(choose).toHaveBeenLastCalledWith(ANY_BUFF);
  await client.show('eTFightUi');
  const told = () => [...client.texts('', 'eTFightUi'), ...shown('eTFightUi', 'reachMark')];
  // The waiting awards are offered one at a time, the lowest first. Each claim brings up the next.
  for (const [id, amount] of [
    [20, '10'],
    [25, '50'],
  ] as const) {
    expect(told()).toEqual(['第24关', '30000', '28900', '退出', amount, `${id}关可领取`, 'reachMark']);
    await client.tap('rewardGroup', 'eTFightUi');
    expect(sent()).toEqual([11032, { id }]);
    await hear(11032, { res: 1, msg: '', id });
  }
  // After 25 the next award is out of reach, so the line tells what has to be passed and the mark
  // is gone.
  expect(told().slice(-1)).toEqual(['通过30关可领']);
  await client.tap('quitBtn', 'eTFightUi');
  await client.tap({ text: '我要退出' }, 'aletNormalUi');
  // Leaving is sent only after the question has been confirmed.
  expect(NetMgr.gInst().sendMsg).toHaveBeenCalledWith(11035, {});
  // The second run goes without the hero that was lent for the first.
  const helper = { role_id: int64.from(7), pos: 2, hero_data: {} as never };
  // First with a lent hero, then without one: the second request must carry zeros and not the
  // helper of the first.
  const lent = [helper, undefined].map((pick) => {
    run.opEBuffUi(pick);
    return sent();
  });
  expect(lent).toEqual([
    [11033, { assist_role_id: helper.role_id, assist_pos: 2 }],
    [11033, { assist_role_id: 0, assist_pos: 0 }],
  ]);
});

test.each([
  ['the trial', embattleHelpType.emdless, '选中的武将可在布阵时上阵，每次一名', []],
  ['a road', embattleHelpType.singCamp, '今日还可请2名武将助战', ['每日0点收回']],
])("for %s a friend's hero can be picked that is neither used nor too strong", async (_, type, note, lentNote) => {
  const view = 'eTHelpSys';
  vi.mocked(NetMgr.gInst().sendMsg).mockClear();
  // The same window serves both uses. The type decides its note and whether it says when lent
  // heroes return.
  await enter(() => ETCtrl.gInst().assists.opEThelpSysUi(type));
  expect(sent()).toEqual([14020, { type }]);
  // biome-ignore format: a record
  const hero = {
    base_id: 405020, career: 1, lev: 9, name: '吕布', realm: 1, stage: 1, star: 5, skin_id: 0, wake_lev: 0,
    dragon_vein_status: 0, soul_id: 0,
  };
  // biome-ignore format: a record
  const of = (id: number, role_name: string, fc: number, return_end_time = 0) => ({
    ...hero, id, role_id: int64.from(id), role_name, fc, return_end_time,
  });
  // A hero for each case: chosen, offered by a friend who has come back, far too strong, lent by
  // the player, and already used.
  const lists = {
    res: 1,
    msg: '',
    type,
    select_list: [of(1, '甲', 100)],
    friend_list: [of(2, '乙', 300, now() + HOUR), of(3, '丙', 9e7)],
    public_list: [of(5, '戊', 12_345)],
    use_list: [of(4, '丁', 200)],
  };
  await hear(14020, lists);
  // Level, hero name and power are the same kind of text in each offer and are taken out; owner
  // and button remain.
  const offers = client.texts('offers', view).filter((text) => !/^9$|吕布|战力：/.test(text));
  // The order counts: the returned friend comes first, then the used hero, the chosen one, and
  // last the one that is too strong.
  expect(offers.join(' ').replaceAll('来自好友:', '')).toBe('乙 选择 回归 丁 已出战 甲 取消 丙 战力过高');
  expect([client.texts('countLab', view), shown(view, 'red', 'noOffers')]).toEqual([[note], []]);
  // Taps on both kinds of button before the cancelling itself is looked at more closely.
  for (const button of ['offers_pickBtn', 'offers_cancelBtn']) await tapInVain(client, view, button);
  const cancel = vi.spyOn(ETCtrl.gInst().assists, 'sd14023');
  await client.tap('offers_cancelBtn', view);
  expect(cancel).toHaveBeenLastCalledWith(int64.from(1));
  // The list is told again, since the taps before have changed it; now the answer to a cancelling
  // must free the chosen hero by itself.
  await hear(14020, lists);
  await hear(14023, { res: 1, msg: '', type, role_id: int64.from(1) });
  expect(client.texts('offers', view)).not.toContain('取消');
  await client.tap({ path: 'tabs', text: '我支援的' }, view);
  // The power 12_345 is that of the public hero, the one the player has lent out.
  expect(client.texts('lent', view)).toEqual(['9', '吕布', '战力：12345', ...lentNote]);
  expect([client.texts('titleLabel', view), shown(view, 'emptyLab')]).toEqual([['我支援的'], []]);
  expect(client.texts('heroes', view)).toContain('神·关羽');
  await client.tap('heroes_lendBtn', view);
  // The lending really reaches the server, which then lists one hero.
  expect(player.request(14020, { type }).public_list).toHaveLength(1);
  // Nothing is lent any more: the notice takes the hero's place, and the dot reminds the player to
  // lend one.
  await hear(14020, { ...lists, public_list: [] });
  expect(shown(view, 'lent', 'emptyLab', 'red')).toEqual(['emptyLab', 'red']);
});
