/*
 * Drives the shared `GuideCtrl` singleton through a mocked network and real view handling. The
 * handlers that the controller registers are kept in `handlers`, and `receive` plays server
 * messages into them. In the other direction, `saved` and `handed` log what the controller reports
 * as done and which steps it hands to the view manager. `playTo` walks a guide to a step by its
 * target path. As the controller, the view manager and these logs live through all tests,
 * `beforeEach` has to reset them.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { clock, stage, Touch } from '#engine';
import { GameConfig, SoundMgr, ViewMgr, ViewUiBase } from '#framework';
import { fillPort, guidePort } from '#framework/ports';
import { registerViews } from '#framework/view/viewRegistry';
import { NetMgr } from '#net/NetMgr';
import { useBuiltTables } from '#test/support/tables';
import { defineSkin, group } from '#ui';
import { MainCtrl } from '../main/MainCtrl';
import type { Step } from './GuideConst';
import { GuideCtrl } from './GuideCtrl';
import { functionsFor, goldBetween, stepsOf } from './guideRules';

const guide = GuideCtrl.gInst();
const views = ViewMgr.gInst();
const handlers = new Map<number, (record: object) => void>();
const handed: Step[] = [];
/**
 * Ids sent with command 11202, in order. One test also pushes 0 here, to compare the order of a
 * tap's effect and the save.
 */
const saved: number[] = [];
/** The ids of the guides that the server sends when asked. */
let due: number[] = [];

/**
 * A command without a handler is silently ignored, so `regNetLit` must have run first.
 */
const receive = (command: number, record: object) => handlers.get(command)?.(record);

/** Goes through a guide until the step with this target path is the current one. */
function playTo(path: string): Step {
  // The limit of 20 turns a path that is never reached into a failed expectation instead of an
  // endless loop. If the last step handed over already has this path, nothing advances.
  for (let steps = 0; steps < 20 && handed.at(-1)?.targetPath !== path; steps++) guide.nextStep();
  expect(handed.at(-1)?.targetPath).toBe(path);
  guide.closeGuideStoryUi();
  return handed.at(-1)!;
}

beforeAll(() => {
  useBuiltTables();
  views.initMgr(stage);
  const Plain = ViewUiBase.of(defineSkin('plain'));
  // The nesting gives the path `mainDownGroup_funcBtn5` a real object to resolve to in `mainUpUi`.
  // The plain skin has no such child.
  const Frame = ViewUiBase.of(defineSkin('frame', group('mainDownGroup', group('funcBtn5', { size: 100 }))));
  registerViews({
    mainUpUi: Frame,
    cityMainUi: Plain,
    hangupUi: Plain,
    recruitUi: Plain,
    guideUi: Plain,
    guideRoleLevUi: Plain,
    fightSuccessUi: Plain,
    hgQuickUi: Plain,
    backpackGetAwardTipsUi: Plain,
    viewLoadUi: Plain,
  });
  fillPort(guidePort, {
    openGuideUi: (target, step) => guide.openGuideUi(target, step),
    clickGuideStep: (step) => guide.clickGuideStep(step),
  });
});

beforeEach(() => {
  // Must come before `hand` is bound below. Otherwise `hand` would be the spy of the previous
  // test, and each step would be logged more than once.
  vi.restoreAllMocks();
  const net = NetMgr.gInst();
  // Calls back at once, so that the tests needn't wait for an answer.
  vi.spyOn(net, 'whenAnswered').mockImplementation((callback) => callback());
  const hand = views.showViewGuideByName.bind(views);
  vi.spyOn(net, 'addNetEventListener').mockImplementation((id, handler) => {
    handlers.set(id, (netData) => handler({ netData } as never));
  });
  vi.spyOn(net, 'sendMsg').mockImplementation((id, ...[record]) => {
    if (id === 11202) saved.push(Reflect.get(record ?? {}, 'id'));
    // Answers within the `sendMsg` call itself, one message per id. `due` is read at that moment,
    // so a test can change it halfway.
    if (id === 11201) for (const guideId of due) receive(11201, { id: guideId });
    return true;
  });
  vi.spyOn(views, 'showViewGuideByName').mockImplementation((id, step) => {
    // Logged before the real call, so a step counts as handed over even when its view isn't open.
    handed.push(step as Step);
    hand(id, step);
  });
  vi.spyOn(MainCtrl.gInst(), 'selectMainFunc').mockReturnValue();
  vi.spyOn(SoundMgr.gInst(), 'playSound').mockReturnValue();
  vi.spyOn(GameConfig.gInst(), 'getDynamicValue').mockReturnValue(1);
  guide.regNetLit();
  guide.clearCtrlState();
  views.closeAllView();
  views.showView('cityMainUi');
  // Emptied in place, because the mocks hold these same arrays, and after the reset, so that
  // nothing it logs counts.
  handed.length = saved.length = 0;
  due = [];
});

test('guides run one at a time; a fight holds back the next one and the level-up', () => {
  for (const id of [100020, 100240, 100240]) receive(11201, { id });
  guide.clickGuideStep(playTo('group_downGroup_chanllageBtn'));
  // The last tap saves the guide but leaves it current and paused: 100240 has to wait although it
  // is queued.
  expect([guide.curGuideId, guide.paused, saved]).toEqual([100020, true, [100020]]);

  const levelUps = vi.fn();
  guide.model.once('EVT4', (_rewards, _functions, from, to) => levelUps(from, to));
  views.showView('fightSuccessUi');
  receive(12075, { old_lev: 1, new_lev: 2 });
  receive(12075, { old_lev: 2, new_lev: 4 });
  views.closeView('fightSuccessUi');
  guide.finishOpenRoleLevUi(true);
  // The first level-up event carries 2 and 4, the values of the later message. The two messages
  // are not joined into 1 to 4.
  expect([guide.curGuideId, levelUps.mock.calls]).toEqual([100020, [[2, 4]]]);
  guide.closeGuideRoleLevUi();
  expect(guide.curGuideId).toBe(100240);
  // 100240 was received twice, yet after one skip no guide is running.
  guide.skipGuide(100240);
  expect([guide.isGuideIng, saved]).toEqual([false, [100020, 100240]]);
});

test.each(['backpackGetAwardTipsUi', 'recruitUi'] as const)(
  'a guide waits for the end of %s, and is then asked for anew',
  (view) => {
    views.showView(view);
    receive(11201, { id: 100040 });
    guide.startSoon();
    clock.step(20);
    expect(guide.isGuideIng).toBe(false);
    // The fresh answer wins: 100050 starts, not the 100040 that was received while the view was
    // open.
    due = [100050];
    views.closeView(view);
    guide.startSoon();
    clock.step(20);
    expect(guide.curGuideId).toBe(100050);
  },
);

test('on the campaign only a guide starts that begins there; one that was broken off, or goes on, starts anywhere', () => {
  const startedBy = (id: number) => {
    receive(11201, { id });
    const { curGuideId } = guide;
    // Ends the running guide, so that the next call starts from none, and marks it as broken off.
    // The id has to be read before.
    guide.finishAutoConnect();
    return curGuideId;
  };
  views.closeView('cityMainUi');
  views.showView('hangupUi');
  expect([startedBy(100040), startedBy(100240)]).toEqual([0, 100240]);
  views.showView('recruitUi');
  // 100240 starts here because it was broken off above, and 100030 because it is a sequel. 100020
  // is in `SEQUELS` too, but that alone doesn't start it here.
  expect([startedBy(100110), startedBy(100240), startedBy(100030), startedBy(100020)]).toEqual([0, 100240, 100030, 0]);

  // A skipped guide doesn't count as interrupted, even if the server sends it again after a reconnect.
  receive(11201, { id: 100030 });
  guide.skipGuide(100030);
  guide.finishAutoConnect();
  expect(startedBy(100030)).toBe(0);
});

test('a guide lets a window open that is still loading, which would close its story', () => {
  views.showUpView('viewLoadUi');
  receive(11201, { id: 100010 });
  clock.step(1000);
  expect(guide.isGuideIng).toBe(false);
  views.closeUpView('viewLoadUi');
  // The guide was received once and is not sent again, so it must have stayed queued during the
  // first wait.
  clock.step(1000);
  expect(guide.curGuideId).toBe(100010);
});

test('what waits for a window ends with the logout, and moves no guide of the next account', () => {
  views.showUpView('viewLoadUi');
  guide.finishOpenRoleLevUi(true);
  guide.clearCtrlState();
  views.closeAllView();
  guide.starGuide(100020);
  guide.clickGuideStep(playTo('group_downGroup_chanllageBtn'));
  // If the wait from before the logout had survived, it would fire here and move the paused 100020
  // on.
  clock.step(1000);
  expect(guide.paused).toBe(true);
});

test('a guide is saved once when the view of its last tap closes before the tap is heard', () => {
  guide.starGuide(100080);
  const last = playTo('bgGroup_quickBtnGroup');
  // Closing the view already completes the guide at its last step, so the late tap below must not
  // save it a second time.
  guide.finishOpenRoleLevUi();
  guide.clickGuideStep(last);
  expect([guide.isGuideIng, saved]).toEqual([false, [100080]]);
  // Skipping a guide at its last step also reports it as done.
  handed.length = 0;
  // `handed` is emptied first, since its last entry has the very path that `playTo` looks for and
  // could end the walk too early.
  guide.starGuide(100080);
  playTo('bgGroup_quickBtnGroup');
  guide.skipGuide(100080);
  expect(saved).toEqual([100080, 100080]);
});

test('a guide whose last tap has led to nothing ends in the city', () => {
  for (const id of [100030, 100040]) receive(11201, { id });
  guide.clickGuideStep(playTo('uiGroup_btnGroup_hechengBtn'));
  expect([guide.curGuideId, guide.paused]).toEqual([100030, true]);
  views.showView('backpackGetAwardTipsUi');
  // Has no effect while the reward popup is open. The same call after the popup has closed ends
  // 100030 and lets 100040 begin.
  guide.closeCampHd();
  expect(guide.curGuideId).toBe(100030);
  views.closeView('backpackGetAwardTipsUi');
  guide.closeCampHd();
  expect(guide.curGuideId).toBe(100040);
});

test('a cleared guide leaves no parked step and no listener, and its step moves no other guide', () => {
  guide.starGuide(100210);
  // `mainUpUi` is not open yet, so the step is parked until that view appears. Opening it after
  // `clearGuide` must not revive the step.
  const step = playTo('mainDownGroup_funcBtn5');
  guide.clearGuide();
  const target = guide.getTarget(step, views.showView('mainUpUi'))!;
  expect(target.hasListener('tap')).toBe(false);

  guide.starGuide(100210);
  playTo('mainDownGroup_funcBtn5');
  guide.nextStep();
  expect(target.hasListener('tap')).toBe(true);
  guide.starGuide(100010);
  // This step belongs to 100210 while 100010 is running, so the tap is ignored and the current
  // step stays 0.
  guide.clickGuideStep(step);
  expect([target.hasListener('tap'), guide.currentStep]).toEqual([false, 0]);
});

test('a guide is saved after its last tap has taken effect, even if the view has set the handler anew', () => {
  const frame = views.showView('mainUpUi');
  guide.starGuide(100210);
  const target = guide.getTarget(playTo('mainDownGroup_funcBtn5'), frame)!;
  // Added after `getTarget` has prepared the target, yet it has to run before the guide saves: 0
  // comes first, then 100210.
  target.on('tap', () => saved.push(0));
  target.emit('tap', new Touch('tap', target, 0, 0));
  expect(saved).toEqual([0, 100210]);
});

test('an overlay whose next target never shows lets go of the screen', () => {
  views.showView('mainUpUi');
  guide.starGuide(100210);
  playTo('mainDownGroup_funcBtn5');
  expect(views.isUpViewVisible('guideUi')).toBe(true);
  views.closeView('mainUpUi');
  // 50 steps of 100 advance the clock by 5000, by which time the overlay must have closed. The
  // step itself is kept, so reopening the view brings the overlay back.
  for (let frame = 0; frame < 50; frame++) clock.step(100);
  expect(views.isUpViewVisible('guideUi')).toBe(false);
  views.showView('mainUpUi');
  expect(views.isUpViewVisible('guideUi')).toBe(true);
});

test('a window that fails to load has its tap asked for again, once', () => {
  guide.starGuide(100010);
  const inside = playTo('bgGroup_freeBtn1');
  // A window that the current step doesn't need changes nothing. For `recruitUi` the guide goes
  // back to the tap in the city, but a second failure leaves it where it is.
  guide.missWindow('heroSystemUi');
  expect(handed.at(-1)).toBe(inside);
  guide.missWindow('recruitUi');
  expect(handed.at(-1)?.uiName).toBe('cityMainUi');
  playTo('bgGroup_freeBtn1');
  guide.missWindow('recruitUi');
  expect([handed.at(-1), saved]).toEqual([inside, []]);
});

test('the travel guide waits for the city after the road guide', () => {
  for (const id of [100221, 100251]) receive(11201, { id });
  guide.clickGuideStep(playTo('guideGp_cp0_cp14'));
  // The city view was opened before the test, but that doesn't start 100251. It takes the
  // `closeCampHd` call.
  expect(guide.isGuideIng).toBe(false);
  guide.closeCampHd();
  expect(guide.curGuideId).toBe(100251);
});

test('a level-up that was held back does not show to the next account', () => {
  views.showView('fightSuccessUi');
  receive(12075, { old_lev: 1, new_lev: 2 });
  guide.clearCtrlState();
  views.closeAllView();
  // Would show the held level-up if `clearCtrlState` had not dropped it.
  guide.finishOpenRoleLevUi();
  expect(views.viewIsVisible('guideRoleLevUi')).toBe(false);
});

test('what the tables give for a guide and a level-up', () => {
  expect(stepsOf(100160, true).map(({ uiName, targetPath }) => `${uiName} ${targetPath}`)).toEqual([
    'cityMainUi contentGroup_upGroup_eightDays',
    'sevenLoginNewUi group_guideGp',
  ]);
  expect(goldBetween(8, 10)).toBe(120);
  const opening = (from: number, to: number) => functionsFor(from, to).map(({ open_lv }) => open_lv);
  // The features unlocked above `from` and up to `to` come first, then the next two as a preview:
  // 12 is reached, 15 and 18 follow. From 14 to 19, 15 and 18 are reached, and 20 and 30 follow.
  expect(opening(11, 12)).toEqual([12, 15, 18]);
  expect(opening(14, 19)).toEqual([15, 18, 20, 30]);
  expect(opening(149, 150)).toEqual([]);
});
