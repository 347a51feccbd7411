/*
 * Runs the shared view manager on the real stage with small views, sends touches through that
 * stage and moves the clock by hand, so that tweens, timers and waiting times become exact
 * numbers. The views write what happens to them to `log`, and most tests compare that list, or the
 * ids in the stack, with what they expect. Views, alerts, red dots and timers live in singletons,
 * so each test starts by registering the default classes again and ends by closing what it has
 * opened. Reported errors collect in `problems`, and a test that provokes one has to take it out
 * itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock, type DisplayObject, leftBehind, loader, stage, Texture, Tween } from '#engine';
import { onReport } from '#engine/report';
import { NetMgr } from '#net/NetMgr';
import { defineSkin, group, Label } from '#ui';
import { AlertCtrl } from '../alert/AlertCtrl';
import { ComNormalAlertUi } from '../alert/ComNormalAlertUi';
import { MainStrTips } from '../alert/MainStrTips';
import { CtrlBase } from '../core/CtrlBase';
import { fillPort, type GuideStep, guidePort, itemsPort } from '../ports';
import { RedCtrl } from '../red/RedCtrl';
import { ResMgr } from '../res/ResMgr';
import { SoundMgr } from '../sound/SoundMgr';
import { SystemBaseWin } from '../tabs/SystemBaseWin';
import { addEvtLit, rUiClkEft } from '../util/CommonUtils';
import { Schedule } from '../util/Schedule';
import { ComHSliderBar } from '../widgets/ComHSliderBar';
import { ComNumberBarUi } from '../widgets/ComNumberBarUi';
import { lookAround } from './lookAround';
import type { ViewId } from './ViewConst';
import { ViewLoadUi } from './ViewLoadUi';
import { ViewMgr } from './ViewMgr';
import { ViewUiBase } from './ViewUiBase';
import { registerViews } from './viewRegistry';

const views = ViewMgr.gInst();
const log: string[] = [];
const problems: string[] = [];

class TestCtrl extends CtrlBase<{ changed: [amount: number] }> {}

/**
 * `box` is smaller than the stage and centred, so the tests use the point (10, 10) as a tap beside
 * the dialog.
 */
const skin = defineSkin('test', group('box', { size: 200, center: true, solid: true }), group('dot'));

class Screen extends ViewUiBase.of(skin) {
  override onShow(): void {
    super.onShow();
    log.push(`show ${this.viewId}`);
  }
}

/**
 * Starts one of each thing that a widget has to end by itself: a tap handler, a model listener, a
 * timer, a red dot, a stage listener and a tween. Since `popup` sets `isMainDown` to false, the
 * view goes in front of the bar.
 */
class Dialog extends Screen {
  constructor() {
    super();
    this.popup({ tween: this.parts.box });
    this.tap(this.parts.box, () => log.push('tap'));
    this.aDEvtLit(TestCtrl.gInst(), 'changed', (amount) => log.push(`changed ${amount}`));
    // The clock never advances this far while the dialog is open, so the timer shows up in the
    // size of the schedule and not in the log.
    this.every(60_000, () => log.push('timer'));
    this.redDot(this.parts.dot, 'test');
    stage.on('touchMove', () => log.push('move'), this);
    // A looping tween doesn't end by itself, so it would stay behind if the teardown missed it.
    Tween.of(this.parts.dot, { loop: true }).to({ alpha: 0 }, 100);
  }
}

/**
 * Sends a touch through the stage instead of emitting the event on the target, so anything that
 * covers the target or makes it untouchable counts. The stage has to settle first, because the
 * bounds are read from the finished layout.
 */
function tap(target: DisplayObject): void {
  stage.settle();
  const { x, y, width, height } = target.getGlobalBounds();
  stage.touch.tap(x + width / 2, y + height / 2);
}

/**
 * `showView` gives undefined while a view's files are loading or when the view is refused. The
 * cast hides this from the compiler, so tests of those cases check for it themselves.
 */
const open = (id: ViewId) => views.showView(id) as unknown as Screen;
const openIds = () => views.openViews.map((view) => view.viewId);
const step = (targetPath: string): GuideStep => ({ key: 1, guideId: 1, uiName: 'shopUi', targetPath });

views.initMgr(stage);
onReport(({ message }) => problems.push(message));
vi.spyOn(loader, 'getTexture').mockReturnValue(Texture.fromImage({ width: 64, height: 64 } as ImageBitmap));
vi.spyOn(SoundMgr.gInst(), 'playSound').mockReturnValue();

// Tests register other classes or hooks for some of these ids. Registering adds to shared tables
// and replaces rows with the same id, so the defaults have to be put back before each test. Only
// `shopUi` has a hook here, so "hook" in the log means that `shopUi` was filled.
beforeEach(() => {
  registerViews(
    {
      mainUpUi: Screen,
      cityMainUi: Screen,
      shopUi: Screen,
      vipUi: Screen,
      guildUi: Screen,
      guideStoryUi: Screen,
      rankUi: Dialog,
    },
    { shopUi: () => log.push('hook') },
  );
  registerViews({ aletNormalUi: ComNormalAlertUi, viewLoadUi: ViewLoadUi });
});

// The log is emptied after the views have closed, so that nothing written during closing reaches
// the next test. `splice` empties the problems even if the check fails, so one failure doesn't
// spread.
afterEach(() => {
  views.closeAllView();
  views.closeTips();
  log.length = 0;
  expect(problems.splice(0)).toEqual([]);
});

test('views stack beneath the main bar, dialogs above it, and group closes spare the bar', () => {
  // No class is registered above for `eTRankUi`: asking for it adds nothing to the stack and
  // reports no problem.
  for (const id of ['mainUpUi', 'rankUi', 'shopUi', 'vipUi', 'eTRankUi'] as const) views.showView(id);
  expect(openIds()).toEqual(['shopUi', 'vipUi', 'mainUpUi', 'rankUi']);
  views.closeExceptPointView('vipUi');
  expect(openIds()).toEqual(['vipUi', 'mainUpUi']);
});

test('whoever looks around sees the foremost view, until it closes or another screen comes in front', () => {
  const lookFrom = (id: ViewId) => {
    open(id);
    return lookAround();
  };
  open('mainUpUi');
  const onScreen = lookFrom('shopUi');
  const inDialog = lookFrom('rankUi');
  const seen = () => [onScreen().isThere, inDialog().isThere];
  expect(seen(), 'a dialog hides nothing').toEqual([true, true]);
  // `lookAround` leaves out views that are closing, so the player has left the dialog without the
  // clock being advanced.
  open('rankUi').onHide();
  expect(seen()).toEqual([true, false]);
  open('vipUi');
  expect(seen()).toEqual([false, false]);
  // Only presses end the idle state. Opening and closing views from code doesn't change
  // `pressCount`.
  expect(onScreen().isIdle).toBe(true);
  stage.touch.tap(10, 10);
  expect(onScreen().isIdle).toBe(false);
});

test('a link leads in front of its dialog, at once or with an answer, and the dialog comes back', () => {
  open('mainUpUi');
  open('rankUi');
  views.followLink(() => open('shopUi'));
  // The stack is listed from back to front. The dialog has moved from in front of the bar to
  // behind the linked screen, and it returns once that screen closes.
  expect(openIds()).toEqual(['rankUi', 'shopUi', 'mainUpUi']);
  views.closeView('shopUi');
  expect(openIds()).toEqual(['mainUpUi', 'rankUi']);

  const net = NetMgr.gInst();
  const { since } = net;
  // This link opens nothing yet, so it stays the manager's unopened link. `lookAround` picks it up
  // on the next line, and views that open while `net.since` holds that note count as the answer to
  // the link. `since` belongs to the shared network manager, so it is put back afterwards.
  views.followLink(() => {});
  net.since = lookAround()();
  open('shopUi');
  open('vipUi');
  net.since = since;
  expect(openIds()).toEqual(['rankUi', 'shopUi', 'vipUi', 'mainUpUi']);
  views.closeView('shopUi');
  expect(openIds(), 'not over the screen that the link has led on to').toEqual(['rankUi', 'vipUi', 'mainUpUi']);
  views.closeView('vipUi');
  expect(openIds()).toEqual(['mainUpUi', 'rankUi']);
});

test('what has opened since a link was followed stays in front of its screen, and of any that is asked for again', () => {
  const load = vi.spyOn(ResMgr.gInst(), 'loadUiUrlRes').mockReturnValue();
  registerViews({ vipUi: Dialog });
  for (const id of ['mainUpUi', 'cityMainUi', 'shopUi', 'rankUi'] as const) open(id);
  // The mocked loader never answers by itself, so this link is still waiting when the next one
  // opens its dialog. Calling the stored callback later lets `guildUi` arrive: in front of
  // `rankUi`, from which the link was followed, but behind `vipUi`, which has opened since.
  views.followLink(() => views.showView('guildUi', ['guild.json']));
  views.followLink(() => open('vipUi'));
  load.mock.calls[0]![2](true, 'guildUi');
  expect(openIds()).toEqual(['cityMainUi', 'shopUi', 'rankUi', 'guildUi', 'mainUpUi', 'vipUi']);
  views.closeView('guildUi');
  open('shopUi');
  expect(openIds()).toEqual(['cityMainUi', 'shopUi', 'mainUpUi', 'rankUi', 'vipUi']);
  load.mockRestore();
});

test('a screen behind a link, or a dialog beneath another, is filled anew when it is asked for again', () => {
  // Covers `shopUi`, then asks for it twice. The first request brings it forward and fills it
  // again; the second finds it in front already and adds nothing, so the log holds one "show" and
  // one "hook".
  const seenAgain = (another: () => void) => {
    open('shopUi');
    another();
    log.length = 0;
    open('shopUi');
    open('shopUi');
    return log;
  };
  registerViews({ cityMainUi: Screen });
  open('mainUpUi');
  open('cityMainUi');
  expect(seenAgain(() => views.followLink(() => open('vipUi')))).toEqual(['show shopUi', 'hook']);
  views.closeView('shopUi');
  registerViews({ shopUi: Dialog });
  expect(seenAgain(() => open('rankUi'))).toEqual(['show shopUi', 'hook']);
  expect(openIds().at(-1)).toBe('shopUi');
});

test('a tap beside the window lands on the dialog in front, but not on one that a screen hides', () => {
  // The backdrop is a single object that moves into the view that should take the taps, so the
  // view that contains it is the answer. When a linked screen hides the dialog, no open view
  // contains it.
  const landsIn = () => {
    stage.settle();
    return views.openViews.find((view) => view.contains(views.backdrop))?.viewId;
  };
  for (const id of ['mainUpUi', 'shopUi', 'rankUi'] as const) open(id);
  expect(landsIn()).toBe('rankUi');
  views.showUpView('viewLoadUi');
  expect(landsIn()).toBe('viewLoadUi');
  views.closeUpView('viewLoadUi');
  views.followLink(() => open('vipUi'));
  expect(landsIn()).toBeUndefined();
});

test('a fight sends off the screens, and also a dialog that one of them hides', () => {
  const shown = () => views.shownViews.map(({ viewId }) => viewId);
  for (const id of ['mainUpUi', 'shopUi', 'rankUi'] as const) open(id);
  views.setAside({ withDialogs: false });
  expect(shown()).toEqual(['rankUi']);
  views.bringBack();
  views.followLink(() => open('guildUi'));
  // The linked screen has put `rankUi` behind itself, so the dialog goes away with the screens
  // even though dialogs were to stay.
  views.setAside({ withDialogs: false });
  expect(shown()).toEqual([]);
  views.bringBack();
  // `shownViews` leaves out the main bar, which is open all the time here. `rankUi` stays hidden
  // until the linked screen in front of it closes.
  expect(shown()).toEqual(['shopUi', 'guildUi']);
  views.closeView('guildUi');
  expect(shown()).toEqual(['shopUi', 'rankUi']);
});

test('a new view gets onShow, its parked step and its hook; a hidden one only onShow', () => {
  fillPort(guidePort, { openGuideUi: ({ name }) => log.push(`guide ${name}`), clickGuideStep: () => log.push('next') });
  views.showViewGuideByName('shopUi', step('dot'));
  // A view keeps one parked step, and the later one replaces the earlier, so "guide dot" never
  // appears in the log.
  views.showViewGuideByName('shopUi', step('box'));
  const view = open('shopUi');
  tap(view.parts.box);
  // The first tap removes the guide's listener before it reports the step, so the second tap adds
  // no further "next".
  tap(view.parts.box);
  expect(open('shopUi')).toBe(view);
  view.visible = false;
  open('shopUi');
  expect(log).toEqual(['show shopUi', 'guide box', 'hook', 'next', 'show shopUi']);
});

test('a dialog tweens in and out, is dead while it closes, and leaves nothing behind', () => {
  const view = open('rankUi');
  expect(view.parts.box).toMatchObject({ scaleX: 0, alpha: 0 });
  clock.advance(500);
  expect(view.parts.box).toMatchObject({ scaleX: 1, alpha: 1 });
  RedCtrl.gInst().setRedDotState('test', 'root', true);
  expect(view.parts.dot.visible).toBe(true);
  TestCtrl.gInst().sendEvent('changed', 1);
  tap(view.parts.box);
  // This tap lands on the mask and starts the closing tween. The next one hits the box while it
  // closes, and the log shows that it isn't handled.
  stage.touch.tap(10, 10);
  tap(view.parts.box);
  // The closing tween is still running after 480 ms and has ended after 500 ms. Until then the
  // view stays in the stack.
  clock.advance(480);
  expect(openIds()).toEqual(['rankUi']);
  clock.advance(20);
  TestCtrl.gInst().sendEvent('changed', 2);
  expect(openIds()).toEqual([]);
  expect(log).toEqual(['show rankUi', 'changed 1', 'tap']);
  expect(leftBehind(view)).toEqual([]);
  // The schedule is shared by everything, so zero also means that the dialog's long timer is gone.
  expect(Schedule.gInst().size).toBe(0);
});

test('a view that is asked for while it closes opens anew', () => {
  const closing = open('rankUi');
  closing.onHide();
  expect(open('rankUi')).not.toBe(closing);
  clock.advance(1000);
  // Both views have the same id, so the end of the old one must not take the new one out of the
  // stack.
  expect(openIds()).toEqual(['rankUi']);
});

test('a failing hook is reported and leaves the view open', () => {
  registerViews({}, { shopUi: () => expect.unreachable() });
  expect(open('shopUi')).toBeInstanceOf(Screen);
  // Taking the message out here keeps the check after the test from failing.
  expect(problems.splice(0)).toEqual(['Opening shopUi failed']);
});

test('taps stay blocked until the last of several views has loaded', () => {
  const arrived = new Map<string, (success: boolean, viewId: string) => void>();
  vi.spyOn(ResMgr.gInst(), 'loadUiUrlRes').mockImplementation((id, _, callback) => void arrived.set(id, callback));
  for (const id of ['shopUi', 'vipUi'] as const) views.showView(id, [`${id}.json`]);
  arrived.get('shopUi')?.(true, 'shopUi');
  expect(openIds()).toEqual(['shopUi', 'viewLoadUi']);
  expect(stage.hitTest(100, 100)).toBeInstanceOf(ViewLoadUi);
  // A failed load ends the waiting just like a successful one, but its view doesn't open.
  arrived.get('vipUi')?.(false, 'vipUi');
  expect(openIds()).toEqual(['shopUi']);
  vi.mocked(ResMgr.gInst().loadUiUrlRes).mockRestore();
});

test('leaving the game drops up views, parked steps and views that still load', () => {
  const load = vi.spyOn(ResMgr.gInst(), 'loadUiUrlRes').mockReturnValue();
  const release = vi.spyOn(ResMgr.gInst(), 'destroyUiViewRes');
  expect(views.showView('shopUi', ['shop.json'])).toBeUndefined();
  expect(openIds()).toEqual(['viewLoadUi']);
  views.showViewGuideByName('vipUi', step('box'));
  views.showUpView('rankUi');
  log.length = 0;
  views.closeAllView();
  // The files arrive after the game has been left. The view must not open any more, and its
  // resources are handed back instead.
  load.mock.calls[0]![2](true, 'shopUi');
  expect(openIds()).toEqual([]);
  expect(release).toHaveBeenLastCalledWith('shopUi', 300_000);
  open('vipUi');
  expect(log).toEqual(['show vipUi']);
});

test('the latest icon wins, and each use is given back once', () => {
  const load = vi.spyOn(ResMgr.gInst(), 'loadRemoteIcon').mockReturnValue();
  const remove = vi.spyOn(ResMgr.gInst(), 'removeIcon').mockReturnValue();
  const first = { texture: undefined };
  const second = { texture: undefined };
  class Icons extends Screen {
    protected override onCreate(): void {
      this.loadVIcon('old.png', first);
      this.loadVIcon('new.png', first);
      this.loadVIcon('missing.png', second);
    }
  }
  registerViews({ vipUi: Icons });
  open('vipUi');
  // The third request, for `missing.png`, is told that there is no picture. From then on its
  // binding cancels the retry timer instead of giving back an icon, so `removeIcon` is expected
  // for the first two requests only: for `old.png` when `new.png` replaces it, and for `new.png`
  // when the view closes.
  load.mock.calls[2]![1](undefined, '');
  views.closeView('vipUi');
  expect(remove.mock.calls).toEqual([0, 1].map((call) => [load.mock.calls[call]![0], load.mock.calls[call]![2]]));
});

test('a countdown ends in what follows it, and tells of its end once', () => {
  const label = { text: '' };
  class Countdown extends Screen {
    constructor() {
      super();
      this.countdown(label, 1002, { format: String, over: 'over', onEnd: () => log.push('end') });
    }
  }
  // The countdown reads the server's time in the view's constructor, so the time has to be set
  // before the view opens. With an end at 1002, 2 seconds are left: the label goes from 2 to 1 to
  // "over", and its timer stops there, so `onEnd` runs once.
  NetMgr.gInst().setTime(1000);
  registerViews({ shopUi: Countdown });
  open('shopUi');
  const texts = [label.text];
  for (let seconds = 0; seconds < 4; seconds++) {
    clock.advance(1000, 50);
    texts.push(label.text);
  }
  expect([texts, log.filter((event) => event === 'end')]).toEqual([['2', '1', 'over', 'over', 'over'], ['end']]);
});

test('a held button repeats until it is let go, and its release is no further tap', () => {
  class Climb extends Screen {
    constructor() {
      super();
      this.tapOrHold(this.parts.box, () => log.push('up'));
    }
  }
  registerViews({ shopUi: Climb });
  const { box } = open('shopUi').parts;
  const countOf = (heldMs: number) => {
    log.length = 0;
    stage.settle();
    const { x, y } = box.getGlobalBounds();
    stage.touch.begin(x + 50, y + 50);
    clock.advance(heldMs, 50);
    stage.touch.end(x + 50, y + 50);
    // Any repeating that went on after the release would add entries during this second.
    clock.advance(1000, 50);
    return log.length;
  };
  // The button repeats every 200 ms. Holding it for 0 or 150 ms gives just the tap, 250 ms gives
  // one repeat at 200, and 650 ms gives repeats at 200, 400 and 600. After a repeat, the release
  // isn't counted.
  expect([0, 150, 250, 650].map(countOf)).toEqual([1, 1, 1, 3]);
});

test('who listens on a part opens nothing that is shut', () => {
  const { box } = open('shopUi').parts;
  log.length = 0;
  const tapsHeard = (touchable: boolean) => {
    box.touchable = touchable;
    rUiClkEft(box);
    addEvtLit(box, 'tap', () => log.push('tap'));
    tap(box);
    return log.splice(0).length;
  };
  // The second call registers its handler on the same box again. One entry instead of two shows
  // that it has replaced the first.
  expect([tapsHeard(false), tapsHeard(true)]).toEqual([0, 1]);
});

test('only alerts open over the story, each from the defaults, and a callback may open the next', () => {
  const alerts = AlertCtrl.gInst();
  open('guideStoryUi');
  expect(open('shopUi')).toBeUndefined();
  alerts.showAlert({ str: '一', title: '警告', rightName: '好', isSingle: true, showClose: true });
  // This alert sets no title, button name, single button or close button, so the checks below
  // would find the first alert's settings if they carried over.
  alerts.showAlert({ str: '二', isEmptyClose: true, backFun2: () => alerts.showAlert({ str: '三' }) });
  const { titleLabel, okBtn, noBtn, closeBtn, descLabel } = views.getViewByName('aletNormalUi')!.parts;
  expect([titleLabel.text, okBtn.label, noBtn.visible, closeBtn.visible]).toEqual(['提示', '确定', true, false]);
  stage.touch.tap(10, 10);
  tap(noBtn);
  // `descLabel` was taken before the tap, so the third text in it means that the same view now
  // shows the next alert.
  expect([openIds().at(-1), descLabel.text]).toEqual(['aletNormalUi', '三']);
  // The second tap of a double tap doesn't close the alert.
  stage.touch.tap(10, 10);
  expect(openIds()).toContain('aletNormalUi');
  clock.advance(300);
  stage.touch.tap(10, 10);
  expect(openIds()).toEqual(['guideStoryUi']);
});

test('an alert that insists outlives a change of screen and another alert, and stays in front', () => {
  const alerts = AlertCtrl.gInst();
  alerts.insist('已下线', () => log.push('answered'));
  views.closeExceptMainView();
  alerts.showAlert({ str: '别的' });
  const alert = views.openViews.at(-1) as ComNormalAlertUi;
  expect(alert.parts.descLabel.text).toBe('已下线');
  tap(alert.parts.okBtn);
  // The insisting alert is destroyed, yet a view with its id is visible: the other alert, which
  // had not replaced it, can now be seen.
  expect([log, alert.isDestroyed, views.viewIsVisible('aletNormalUi')]).toEqual([['answered'], true, true]);
});

test('text tips start 400 ms apart, and the host waits for both of its queues', () => {
  const shown = () => stage.descendants().filter((node) => node instanceof MainStrTips);
  const hasHost = () => stage.descendants().some(({ name }) => name === 'floatTips');
  fillPort(itemsPort, { dropOutNode: () => new Label('铜币') });
  views.showTips({ base_id: 4, count: 1 });
  // The inner loop runs once for each of the two characters, so each text is sent twice in a row,
  // but it takes only one turn. Nine turns 400 ms apart put the start of the last at 3200 ms, just
  // before the check at 740 + 2500 = 3240 ms.
  for (let tip = 1; tip <= 9; tip++) for (const _ of '再三') views.showTips(`提示${tip}`);
  clock.advance(740, 20);
  const [older, newer] = shown();
  // After 740 ms two tips have started, and the newer one has pushed the older one up by a row.
  expect([older!.y, newer!.y]).toEqual([-2 * older!.height, -newer!.height]);
  clock.advance(2500, 20);
  expect(shown().at(-1)!.parts.lblTips.text).toBe('提示9');
  clock.advance(2400, 20);
  expect([hasHost(), Schedule.gInst().size, Tween.targets()]).toEqual([false, 0, []]);
});

test('a tabbed window creates each page on its first selection and ends them with itself', () => {
  class Tabbed extends SystemBaseWin {
    protected override readonly ctrl = { pageSelect: (index: number) => log.push(`select ${index}`) };
    protected override isCanSetName = true;

    constructor() {
      super();
      // There are three tabs but two pages: the third tab can be selected and hides the current
      // page without showing another.
      this.addTabGroup(['甲', '乙', '丙'], [Screen, Screen]);
      this.selectTab(1);
    }
  }
  registerViews({ systemExample: Tabbed });
  const window = views.showView('systemExample') as Tabbed;
  const tapTab = (index: number) => tap(window.parts.tabList.rowAt(index)!);
  const second = window.pageAt(1)!;
  expect(window.pageAt(0)).toBeUndefined();
  tapTab(0);
  expect([second.visible, window.parts.systemName.text]).toEqual([false, '甲']);
  tapTab(1);
  tapTab(1);
  expect([window.pageAt(1), second.visible]).toEqual([second, true]);
  tapTab(2);
  expect([window.selectedIndex, second.visible]).toEqual([2, false]);
  // The selection made in the constructor isn't passed to `pageSelect`, and neither is the second
  // tap on a tab that is already selected.
  expect(log.filter((entry) => entry.startsWith('select'))).toEqual(['select 0', 'select 1', 'select 2']);
  tap(window.parts.backBtn);
  expect([openIds(), second.isDestroyed]).toEqual([[], true]);
});

test('the number bar clamps each step to the bound that it moves towards', () => {
  const bar = open('vipUi').addChild(new ComNumberBarUi(3, 25));
  const amounts: number[] = [];
  bar.setBackFun((amount) => amounts.push(amount));
  const { btn1, btn2, btn3, btn4 } = bar.parts;
  for (const button of [btn4, btn4, btn4, btn1]) tap(button);
  bar.setMaxNum(5);
  bar.setCurNum(7);
  for (const button of [btn2, btn3, btn1]) tap(button);
  // From 3, three steps of 10 give 13, 23 and 25, where the maximum stops them, and a step back
  // gives 15. Lowering the maximum to 5 leaves the 15 alone, and setting 7 has no effect. The step
  // down therefore gives 14, not 5, since it only minds the lower bound. The step up is then held
  // at 5, and the last one, down by 10, stops at 1.
  expect(amounts).toEqual([13, 23, 25, 15, 14, 5, 1]);
  expect([Boolean(btn2.colorMatrix), Boolean(btn3.colorMatrix)]).toEqual([true, false]);
});

test('an amount can be dragged up to a bound that is set later', () => {
  const bar = open('vipUi').addChild(new ComHSliderBar());
  bar.setMaxNum(3);
  tap(bar.parts.btn3);
  // Amounts start at 1, so with a maximum of 3 the amount 2 lies halfway: (2 - 1) / (3 - 1) = 0.5.
  expect([bar.getCurNumber(), bar.parts.slider.ratio]).toEqual([2, 0.5]);
});
