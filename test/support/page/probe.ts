/** The part of the journey driver that runs in the page. To wait, it steps the game's clock. */
import { clock, loader, type Point, stage } from '#engine';
import { track } from '#engine/inFlight';
import type { DynamicConfig } from '#framework/config/tables';
import type { ViewId } from '#framework/view/ViewConst';
import { mapClass } from '#framework/view/viewRegistry';
import { NetMgr } from '#net/NetMgr';
import { openedViews, problems, runChecks } from './checks';
import { find, findAll, openViews, pressPoint, type Target, textsIn } from './find';
import { logOut } from './logout';
import { FRAME_MS, hearAll, settle, tick } from './time';
import { takeUnknownParts } from './unknownParts';
import { wire } from './wire';

/** A target that never stands still, such as a bobbing button, is pressed while it moves after this long. */
const REST_WAIT_MS = 1000;

/** Notices that appear and vanish by themselves, over any view. */
const PASSING_VIEWS: readonly (ViewId | undefined)[] = ['achieveActTipsUi', 'changePowerUi'];

const scripts = import.meta.glob<Record<string, (...args: unknown[]) => unknown>>('../../../{test,bench}/**/*.page.ts');

const texts = (target: Target) => findAll(target).flatMap(textsIn);

const nameOf = ({ scope, path, text, nth }: Target) =>
  [scope, path, text && `"${text}"`, nth && `#${nth}`].filter(Boolean).join(' ');

function situation({ scope }: Target): string {
  const views = openViews().map((view) => view.viewId + (view.visible ? '' : ' (hidden)'));
  const shown = texts({ scope: find({ scope }) ? scope : 'stage' });
  return `Open views: ${views.join(', ')}\nTexts: ${shown.join(' | ').slice(0, 1200)}`;
}

/** Steps the clock until `obstacle` returns nothing. After `patience` ms it fails with the last obstacle. */
async function until(target: Target, patience: number, obstacle: () => string | undefined): Promise<void> {
  await settle();
  for (const start = clock.now(); obstacle(); await tick()) {
    if (clock.now() - start < patience) continue;
    throw new Error([`${nameOf(target)}: ${obstacle()}`, situation(target), ...problems].join('\n'));
  }
  runChecks();
}

function toPage({ x, y }: Point): Point {
  return stage.screen?.toPage(x, y) ?? { x, y };
}

function locate(target: Target): Point | string {
  const object = find(target);
  return object ? pressPoint(object) : 'it is not shown';
}

/** On a slow connection, `read` waits until all answers have arrived, as a player would. */
const afterAnswers =
  <Args extends unknown[], Result>(read: (...args: Args) => Result) =>
  async (...args: Args) => {
    if (wire.lateMs > 0) await hearAll();
    return read(...args);
  };

export const probe = {
  async advance(ms: number, frame = FRAME_MS): Promise<void> {
    for (let left = ms; left > 0; left -= frame) await tick(Math.min(frame, left));
    await settle();
    runChecks();
  },

  /** The target's point on the page, as soon as it can be pressed and stands still. */
  async aim(target: Target, patience: number): Promise<Point> {
    let point: Point | string = '';
    let since: number | undefined;
    let last = '';
    await until(target, patience, () => {
      point = locate(target);
      if (typeof point === 'string') return `cannot be pressed: ${point}`;
      since ??= clock.now();
      const box = JSON.stringify(find(target)?.getGlobalBounds());
      const resting = box === last || clock.now() - since > REST_WAIT_MS;
      last = box;
      return resting ? undefined : 'it is moving';
    });
    return toPage(point as unknown as Point);
  },

  waitFor: (target: Target, shown: boolean, patience: number) =>
    until(target, patience, () => {
      if (Boolean(find(target)) !== shown) return shown ? 'it is not shown' : 'it is still shown';
    }),

  canPress: afterAnswers((target: Target) => typeof locate(target) !== 'string'),
  count: afterAnswers((target: Target) => findAll(target).length),
  box: (target: Target) => find(target)?.getGlobalBounds(),
  texts: afterAnswers(texts),
  views: afterAnswers(() => openViews().flatMap((view) => (view.visible && view.viewId) || [])),
  hearAll: afterAnswers(() => {}),
  sent: () => wire.sent,
  /** Stand-ins for the app around the game pass their answers to this, so that the game's clock waits for them. */
  track,
  date: () => clock.date(),
  draw: () => stage.draw(),

  /**
   * Draws the screen without the notices that earlier taps have caused. They would cover the view that `name` shows.
   */
  drawWithoutNotices(name: string) {
    const popups = openViews().filter(({ viewId }) => PASSING_VIEWS.includes(viewId) && viewId !== name);
    const tips = find({ scope: 'stage', path: 'floatTips' });
    const shown = [...popups, ...(tips ? [tips] : [])].filter(({ visible }) => visible);
    for (const notice of shown) notice.visible = false;
    stage.draw();
    for (const notice of shown) notice.visible = true;
  },

  async command(cmd: string): Promise<void> {
    await probe.hearAll();
    wire.answers = [];
    NetMgr.gInst().sendMsg(10110, { cmd });
    await settle();
    await probe.hearAll();
    const refusal = wire.answers.find((answer) => answer.startsWith('失败'));
    if (refusal) throw new Error(`The command "${cmd}" was refused: ${refusal}`);
  },

  /** Until the next connection, the game receives nothing from the server. */
  deafen: afterAnswers(() => {
    wire.isDeaf = true;
  }),

  /** From now on each answer arrives this much game time later. */
  answerLate(ms: number) {
    wire.lateMs = ms;
  },

  waitToHear: (patience: number) =>
    until({ scope: 'stage' }, patience, () => (wire.isDeaf ? 'the game has not reconnected' : undefined)),

  logOut,

  /** Starts the game's clock again, as after a fresh load at this time. Call this at the login screen. */
  startAt(time: number) {
    wire.sent.length = 0;
    clock.manual(time);
  },

  setTutorial(guide = 0) {
    (loader.get('DynamicConfig_json') as DynamicConfig).guide = guide;
  },

  async run(script: string, name: string, args: unknown[]): Promise<unknown> {
    const load = Object.entries(scripts).find(([path]) => path.endsWith(`/${script}.page.ts`))?.[1];
    await probe.hearAll();
    const result = await (await load?.())?.[name]?.(...args);
    if (!load) throw new Error(`There is no ${script}.page.ts`);
    await settle();
    await probe.hearAll();
    return result;
  },

  /** Returns the problems found so far, and forgets them. */
  findings() {
    runChecks();
    const found = [...problems];
    problems.clear();
    return {
      problems: found,
      unknownParts: takeUnknownParts(),
      opened: [...openedViews],
      registered: Object.keys(mapClass),
    };
  },
};

export type Probe = typeof probe;
