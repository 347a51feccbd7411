/*
 * Checks when the modes of the game light their red dots and show their buttons in the city. The
 * controllers register their message handlers once, into a map that stands in for the network, and
 * a test then plays the server by handing a message to its handler. The messages are answers of a
 * test server's player, mostly with one or two fields changed to reach the state in question. The
 * controllers are singletons that keep what they heard, so within a test the order of the messages
 * matters, and some lines put a setting back for the tests that follow.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { timeOn } from '#engine/time/calendar';
import { GlobalCtrl, RoleCtrl, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId, EFuncType } from '#hub/city/NCityConst';
import { NetMgr } from '#net/NetMgr';
import { int64, type RecvId, type RecvRecord } from '#net/protocol';
import { HOUR } from '#server/core';
import { heroesOf } from '#server/heroes/roster';
import type { TestPlayer } from '#test/support/TestPlayer';
import { TestServer } from '#test/support/TestServer';
import { CFightCtrl } from './arenas/hub/CFightCtrl';
import { EAwardStatus, ERecordStatus, IFightType } from './arenas/LadderConst';
import { Variant } from './arenas/league/KfLolConst';
import { KfLolCtrl } from './arenas/league/KfLolCtrl';
import { ArenaCtrl } from './arenas/local/ArenaCtrl';
import { SwdCtrl } from './arenas/ring/SwdCtrl';
import { DzrCtrl } from './arenas/teams/DzrCtrl';
import { Status } from './tournaments/WarlordsConst';
import { WarlordsCtrl } from './tournaments/WarlordsCtrl';
import { WarlordsKfCtrl } from './tournaments/WarlordsKfCtrl';
import { RESOURCE_TYPES, dailyDungeonType as Type } from './trials/dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from './trials/dungeons/DailyDungeonCtrl';
import { EState } from './trials/endless/ETConst';
import { ETCtrl } from './trials/endless/ETCtrl';
import { IType } from './trials/hub/EpncConst';
import { EpncCtrl } from './trials/hub/EpncCtrl';

const handlers = new Map<number, (event: never) => void>();
/**
 * A handler receives the message wrapped as netData, as the real network would pass it. An id that
 * nobody has registered is dropped without an error, so a mistyped id shows up as a dot that does
 * not change.
 */
const hear = <Id extends RecvId>(id: Id, netData: RecvRecord<Id>) => handlers.get(id)?.({ netData } as never);
const net = NetMgr.gInst();
// This has to stand before the calls of regNetLit below, which fill the map. There is one handler
// for each id, and a later registration of the same id replaces the earlier one.
vi.spyOn(net, 'addNetEventListener').mockImplementation((id, handler) => void handlers.set(id, handler));
vi.spyOn(net, 'sendMsg').mockReturnValue(true);
vi.spyOn(ViewMgr.gInst(), 'showView').mockReturnValue(undefined);

for (const ctrl of [ArenaCtrl.gInst(), SwdCtrl.gInst(), DzrCtrl.gInst(), KfLolCtrl.gInst()]) ctrl.regNetLit();
for (const ctrl of [WarlordsCtrl.gInst(), WarlordsKfCtrl.gInst()]) ctrl.regNetLit();
for (const ctrl of [DailyDungeonCtrl.gInst(), ETCtrl.gInst()]) ctrl.regNetLit();

let player: TestPlayer;
// Each test gets a fresh server and player, while the controllers live on. Time and level are
// taken from that player, so that both sides agree on them. The world level is a plain field that
// a test below overwrites, hence it is set again here.
beforeEach(() => {
  player = new TestServer().enter('veteran');
  const { role } = player;
  vi.spyOn(net, 'getTime').mockReturnValue(player.act(({ world }) => world.now));
  vi.spyOn(RoleCtrl.gInst(), 'level', 'get').mockReturnValue(role.lev);
  vi.spyOn(RoleCtrl.gInst(), 'getRoleInfo').mockReturnValue(role as never);
  GlobalCtrl.gInst().worldLev = role.lev;
});

test('a ladder has its dot while it has something for the player, and only then', () => {
  const hub = CFightCtrl.gInst();
  player.send(12066);
  hub.setWorldState(player.last(12067));
  const building = vi.spyOn(CityCtrl.gInst(), 'setFuncBtnRed').mockReturnValue(undefined);
  // Reads the dots of the hub, and at the same time checks that the city's building was last told
  // the same: a dot if at least one mode has one. Each call therefore tests both places.
  const dots = () => {
    const types = hub.getDataList().flatMap(({ type, isRed }) => (isRed ? type : []));
    expect(building).toHaveBeenLastCalledWith(EFuncType.crossFight, types.length > 0);
    return types;
  };
  const worshipped = <Place>(places: readonly Place[]) => places.map((place) => ({ ...place, is_thumb: 1 }));

  const place = player.request(14211);
  hear(14211, place);
  expect(dots()).toEqual([IFightType.swd]);
  hear(14211, { ...place, remain_count: 0 });
  expect(dots()).toEqual([]);
  // The places are split off so that the two messages below differ only in whether they have been
  // worshipped.
  const { top_rank_list, ...done } = player.request(14216);
  hear(14216, { ...done, top_rank_list });
  expect(dots()).toEqual([IFightType.swd]);
  hear(14216, { ...done, top_rank_list: worshipped(top_rank_list) });
  // This message lights the dot again though no fight and no worship is left. Opening the video
  // puts it out.
  hear(14223, { res: 1, msg: '' });
  expect(dots()).toEqual([IFightType.swd]);
  SwdCtrl.gInst().opVideo();
  expect(dots()).toEqual([]);

  const teams = player.request(31801);
  const [chest = { num: 0, status: 0 }] = teams.target_awards;
  hear(31801, { ...teams, target_awards: [{ ...chest, status: EAwardStatus.canGain }] });
  expect(dots()).toEqual([IFightType.dzr]);
  // The answer to a claim names the chest by its num, so it must be the num that 31801 has just
  // listed as ready.
  hear(31806, { res: 1, msg: '', num: chest.num, status: EAwardStatus.have });
  expect(dots()).toEqual([]);
  hear(31811, player.request(31811));
  expect(dots()).toEqual([IFightType.dzr]);
  hear(31811, { top_rank_list: worshipped(player.request(31811).top_rank_list) });
  expect(dots()).toEqual([]);

  // The tournament and the siege report their dots to the hub themselves.
  for (const [tell, type] of [
    [hub.updateRp, IFightType.zhulu],
    [hub.udSiegeRed, IFightType.siege],
  ] as const) {
    // The methods were taken off the hub and have lost their this, hence the call. Each dot is put
    // out again, or the next round would find two types instead of one.
    tell.call(hub, true);
    expect(dots()).toEqual([type]);
    tell.call(hub, false);
  }

  const season = player.request(14301, { sys_type: 1 });
  hear(14301, season);
  expect(dots()).toEqual([IFightType.duanwei]);
  hear(14301, { ...season, free_count: 0 });
  expect(dots()).toEqual([]);
  // Level 2 has been reached and its reward is not among those taken, which is reason enough for a
  // dot without a free match. Once level_rewards lists level 2, the dot goes.
  hear(14301, { ...season, free_count: 0, max_level: 2 });
  expect(dots()).toEqual([IFightType.duanwei]);
  hear(14301, { ...season, free_count: 0, max_level: 2, level_rewards: [{ level: 2 }] });
  expect(dots()).toEqual([]);
  // The mirror league's dot is on its own button in the city, not in the hub.
  const league = KfLolCtrl.gInst();
  const button = vi.spyOn(CityCtrl.gInst(), 'setActivityBtn').mockReturnValue(undefined);
  league.ViewType = Variant.mirror;
  hear(14301, { ...player.request(14301, { sys_type: Variant.mirror }), free_count: 1, level: 9 });
  expect([dots(), button.mock.lastCall?.[2]?.isRed]).toEqual([[], true]);
  // The message concerns the league while the mirror is the one in view. Its sys_type decides
  // which of the two is matching, and the league's rank name still follows its own level, not the
  // 9 that the mirror has just reported.
  hear(14309, { sys_type: Variant.league, match_status: 1 });
  expect([league.isDanMatching, league.isDanMatching2]).toEqual([true, false]);
  expect(league.myDanStr).toBe(league.getDanInfo(season.level)?.name);
  league.ViewType = Variant.league;

  const state = { ...player.request(14201), free_count: 0 };
  const arena = vi.spyOn(CityCtrl.gInst(), 'setArenaRed').mockReturnValue(undefined);
  // Every change is laid over the same state without a free fight, so each case of the table below
  // stands for one reason alone: nothing, a free fight, an unread record, a chest to claim.
  const isRed = (change: Partial<typeof state>) => {
    hear(14201, { ...state, ...change });
    expect(arena).toHaveBeenLastCalledWith(ArenaCtrl.gInst().isAnRed());
    return ArenaCtrl.gInst().isAnRed();
  };
  const unread = { log_read_st: ERecordStatus.wait };
  expect(
    [{}, { free_count: 1 }, unread, { target_awards: [{ num: 10, status: EAwardStatus.canGain }] }].map(isRed),
  ).toEqual([false, true, true, true]);
});

test('a further league match is offered at the price of the next purchase', () => {
  const offer = vi.spyOn(HeroCtrl.gInst(), 'openHeroBuyGirdUi').mockReturnValue(undefined);
  // No match is left, three have been bought and two more may be. The next purchase is thus the
  // fourth, which costs 100. With left_buy_count at 0 the second click must not open the offer
  // again.
  const spent = { free_count: 0, left_count: 0, today_buy_count: 3, left_buy_count: 2 };
  hear(14301, { ...player.request(14301, { sys_type: 1 }), ...spent });
  KfLolCtrl.gInst().clickPpBtn(1, false);
  expect(offer).toHaveBeenCalledWith(expect.objectContaining({ money: 100 }));
  hear(14301, { ...player.request(14301, { sys_type: 1 }), ...spent, left_buy_count: 0 });
  KfLolCtrl.gInst().clickPpBtn(1, false);
  expect(offer).toHaveBeenCalledOnce();
  // League matches can be played until 23:30. After that, a free match is no longer offered.
  const end = timeOn(net.getTime(), 23.5 * HOUR);
  const isOffered = [end - 1, end].map((time) => {
    vi.spyOn(net, 'getTime').mockReturnValue(time);
    return KfLolCtrl.gInst().hasFreeMatch({ ...player.request(14301, { sys_type: 1 }), free_count: 1 });
  });
  expect(isOffered).toEqual([true, false]);
});

test('each cross-server mode opens at exactly its levels', () => {
  // Gives the types whose levels are reached, as one string in the hub's order, and whether the
  // league is shown. '25' means types 2 and 5. World level 99 instead of 100 takes away type 2 and
  // the league, and level 114 instead of 115 takes away type 4.
  const openAt = (worldLevel: number, level: number) => {
    GlobalCtrl.gInst().worldLev = worldLevel;
    vi.spyOn(RoleCtrl.gInst(), 'level', 'get').mockReturnValue(level);
    KfLolCtrl.gInst().kfLolStatus = 1;
    const types = CFightCtrl.gInst()
      .getDataList()
      .flatMap(({ type, hasLevels }) => (hasLevels ? type : []));
    return [types.join(''), KfLolCtrl.gInst().showKfLol];
  };
  expect([openAt(100, 100), openAt(99, 100), openAt(108, 115), openAt(108, 114), openAt(107, 80)]).toEqual([
    ['25', true],
    ['5', false],
    ['12354', true],
    ['1235', true],
    ['5', false],
  ]);
});

test('a tournament has its button in the city while it concerns the player, with a dot until the bet is placed', () => {
  const city = CityCtrl.gInst();
  const added = vi.spyOn(city, 'addAcivityBtn').mockReturnValue(undefined);
  vi.spyOn(city, 'delAcivityBtn').mockReturnValue(undefined);
  const words = vi.spyOn(city, 'setActivyBtnDesc').mockReturnValue(undefined);
  const countdown = vi.spyOn(city, 'setAcivityBtnTime').mockReturnValue(undefined);
  const dot = vi.spyOn(city, 'setAcivityBtnRed').mockReturnValue(undefined);
  // Goes through every status and keeps those in which the button is added. The calls are cleared
  // before each one, since otherwise the first button shown would count for all that follow.
  const shownAt = (id: 14241 | 14271) =>
    Object.values(Status).filter((status) => {
      added.mockClear();
      hear(id, { ...player.request(id), status, battle_status: 1, battle_loop: 1 });
      return added.mock.calls.length > 0;
    });
  expect(shownAt(14241)).toEqual([Status.running, Status.announced]);
  expect(shownAt(14271)).toEqual([Status.running, Status.ended, Status.waiting]);
  // Of the five statuses shown above, three wrote a text and two set a countdown, one for each
  // tournament.
  expect(words.mock.calls.map(([, text]) => text)).toEqual(['开启中', '逐鹿中', '冠军之路']);
  expect(countdown.mock.calls.map(([id, end]) => [id, end])).toEqual([
    [EActivityId.warlords, player.request(14241).end_time],
    [EActivityId.crossWarlords, player.request(14271).end_time],
  ]);

  hear(14241, { ...player.request(14241), status: Status.running, battle_status: 1, battle_loop: 1 });
  const guess = player.request(14243);
  hear(14243, guess);
  expect(dot).toHaveBeenLastCalledWith(EActivityId.warlords, true);
  hear(14245, { res: 1, msg: '', id: int64.from(7), guess_coin: 0 });
  expect(dot).toHaveBeenLastCalledWith(EActivityId.warlords, false);

  // A player who logs in during the cross-server tournament sees its dot at once.
  player.command('开启跨服群雄逐鹿');
  // From here on a request is answered at once from the player's server, so reqDataBeforeEnter has
  // its data before the next line looks at the dot.
  vi.spyOn(net, 'sendMsg').mockImplementation((id) => {
    hear(id as 14271, player.request(id as 14271));
    return true;
  });
  const card = vi.spyOn(CFightCtrl.gInst(), 'updateRp');
  WarlordsKfCtrl.gInst().reqDataBeforeEnter();
  expect(dot).toHaveBeenLastCalledWith(EActivityId.crossWarlords, true);
  expect(card).toHaveBeenLastCalledWith(true);
  vi.spyOn(net, 'sendMsg').mockReturnValue(true);
});

test('the training hub has a dot for each mode that has something left today', () => {
  let dots: number[] = [];
  EpncCtrl.gInst().model.on('SLST_EVT', (entries) => {
    dots = entries.flatMap(({ type, isRed }) => (isRed ? type : []));
  });
  // Floors count as rewarded unless a test passes 0, so that an open floor award does not light
  // the dot by accident. The result is the list the hub sent last.
  const enter = (type: number, enter_count: number, is_pass_award = 1) => {
    const state = player.request(11004, { type });
    hear(11004, { ...state, enter_count, his_list: state.his_list.map((floor) => ({ ...floor, is_pass_award })) });
    return dots;
  };
  for (const type of [Type.runningMan, ...RESOURCE_TYPES]) enter(type, 2);
  expect(dots).toEqual([]);
  expect([enter(Type.fuwen, 1), enter(Type.fuwen, 2)]).toEqual([[IType.daily], []]);
  expect([enter(Type.runningMan, 1), enter(Type.runningMan, 2)]).toEqual([[IType.ggzj], []]);
  expect([enter(Type.runningMan, 2, 0), enter(Type.runningMan, 2)]).toEqual([[IType.ggzj], []]);
  const tellRoad = (is_open: number, buy_count: number) => {
    const road = { type: Type.singCamp_wei, pass: 0, pass_limit: 20, is_open, buy_count, enter_count: 2 };
    hear(11021, { dungeon_list: [road] });
    return dots;
  };
  // A road needs both to be open and to have a buy_count, and each lack is tried right after a
  // state with the dot.
  expect([tellRoad(1, 1), tellRoad(0, 1), tellRoad(1, 1), tellRoad(1, 0)]).toEqual([
    [IType.ggzj],
    [],
    [IType.ggzj],
    [],
  ]);
  const { realms } = DailyDungeonCtrl.gInst();
  // An array is truthy even when it is empty, so the result is what gFaRP says once the entry has
  // been heard.
  const hasRealmDot = (entered: number) => enter(Type.fairyland, entered) && realms.gFaRP();
  expect([1, 2].map(hasRealmDot)).toEqual([true, false]);

  const day = player.request(11030, { sign: 1 });
  hear(11030, { ...day, status: EState.end });
  // Both entries have a dot, since the player lends no hero yet, neither for the endless trial nor for the roads.
  expect(dots).toEqual([IType.ggzj, IType.swjz]);
  const hero_id = player.act((self) => heroesOf(self)[0]?.id ?? 0);
  // The server is told of the loan first, and its new state is then passed on to the controllers.
  // Type 1 puts out the dot of the endless trial, type 3 that of the roads.
  const lend = (type: number) => {
    player.send(14021, { type, hero_id });
    hear(14020, player.request(14020, { type }));
    return dots;
  };
  expect([1, 3].map(lend)).toEqual([[IType.ggzj], []]);
  hear(11030, { ...day, status: EState.ready });
  expect(dots).toEqual([IType.swjz]);
  for (const isRed of [true, false]) {
    EpncCtrl.gInst().setModeRed(IType.hscb, isRed);
    expect(dots).toEqual(isRed ? [IType.swjz, IType.hscb] : [IType.swjz]);
  }
});
