/** The part of the soak that runs in the page. There an action needs no round trip to the driver. */

import { activityRows } from '#calendar/tables';
import { clock, DisplayObject, liveCounts, type Point, stage, TextField } from '#engine';
import { livePixels } from '#engine/display/Pixels';
import { contain, report } from '#engine/report';
import { FightCtrl } from '#fight/FightCtrl';
import type { Place } from '#framework/Place';
import { openPlace } from '#framework/places';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { ViewId } from '#framework/view/ViewConst';
import { ViewMgr } from '#framework/view/ViewMgr';
import { mapClass } from '#framework/view/viewRegistry';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { ByteBuffer } from '#net/ByteBuffer';
import { NetMgr } from '#net/NetMgr';
import { GProtoRecvMsg, StreamParse } from '#net/protocol';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { blank } from '#server/core/messages';
import { GmCtrl } from '#settings/developer/GmCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { ChatChannel } from '#social/chat/MsgEumn';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { openedViews, problems, reading, runChecks } from '#test/support/page/checks';
import { findAll, pressPoint } from '#test/support/page/find';
import { hearAll, tick } from '#test/support/page/time';
import { wire } from '#test/support/page/wire';
import { Scroller } from '#ui';
import { nameFault, withoutNames } from './hostileNames';
import { isInGame, Monkey, pass } from './Monkey';
import { mirrorDifferences } from './mirror';
import { CUT_OFF, network } from './network';
import { Log } from './run';
import { type Scene, scenesFrom } from './scenes';
import { readNewScreen, readViews, staleTexts, watchOpenings } from './staleTexts';
import { shownViews } from './targets';

const HOUR = 3_600_000;
const USUAL_LOSS = 0.02;
/** The chance, before each action, that the monkey goes back to its scene after it has left the scene. */
const RETURN_RATE = 0.15;
/** The report of a fight that has waited in vain for its downloads. */
const LATE = /^A fight starts without/;
/** After this many frames the renderer has released the texts that are no longer shown. */
const FORGETTING_FRAMES = 80;

const logsOf = (run: string) => ({
  problems: new Log(run),
  deadEnds: new Log(run),
  differences: new Log(run),
  doubleSpends: new Log(run),
  staleViews: new Log(run),
});

const newMonkey = (dice: SeededRandom) => new Monkey(dice, note, (problem) => logs.doubleSpends.fail(problem));

let logs = logsOf('');
let random = new SeededRandom(0);
let monkey = newMonkey(random);
let scenes: Scene[] | undefined;
let scene: Scene = { place: 'city', commands: [], taps: [] };
/** The view that the scene has opened. */
let sceneView: ViewId | undefined;
let actions = 0;
let comparedViews = 0;
/** A hash of all actions. Two runs with the same seed must give the same value. */
let fingerprint = 0;

export function note(action: string): void {
  collect();
  fingerprint = new SeededRandom(`${fingerprint} ${action}`).state;
  for (const log of Object.values(logs)) log.note(`${actions}: ${action}`);
}

/** Runs the checks that the journeys run, too, and checks that no label treats a name as markup. */
function check(): void {
  runChecks();
  for (const object of stage.descendants()) {
    const fault = object instanceof TextField && nameFault(object);
    if (fault) problems.add(fault);
  }
}

function collect(): void {
  const isExcused = (problem: string) =>
    problem.includes(CUT_OFF) || (network.failedDownloads > 0 && LATE.test(problem));
  logs.problems.fail(...[...problems].filter((problem) => !isExcused(problem)));
  problems.clear();
}

export function start(run: string, seed: number): void {
  logs = logsOf(`${run} ${seed}`);
  addEventListener('error', ({ error }) => report('Uncaught', error));
  addEventListener('unhandledrejection', ({ reason }) => report('Unhandled rejection', reason));
  random = new SeededRandom(seed);
  monkey = newMonkey(random.fork());
  const chance = random.fork();
  Math.random = () => chance.next();
  network.install(seed);
  watchOpenings();
  reading.textOf = (text) => withoutNames(text).rest;
  // Keep the developer panel closed. Players have none, and its commands would take the veteran's things or move the
  // server's clock.
  GmCtrl.gInst().showUi = () => {};
}

/** Sets how much game time lies between the messages of one answer from now on. */
export function spreadAnswers(ms: number): void {
  wire.apartMs = ms;
}

/** Runs `work` while all messages of an answer arrive at once. */
async function withQuickAnswers(work: () => Promise<void>): Promise<void> {
  const { apartMs } = wire;
  wire.apartMs = 0;
  await work();
  wire.apartMs = apartMs;
}

/** Prepares a stretch of taps: opens a place that a link can lead to, with something to do there. */
export async function setScene(index: number): Promise<void> {
  scenes ??= scenesFrom(random.fork(), activityRows.rows());
  scene = scenes[index % scenes.length] ?? scene;
  if (!isInGame()) return;
  await withQuickAnswers(async () => {
    for (const cmd of scene.commands) {
      note(cmd);
      NetMgr.gInst().sendMsg(10110, { cmd });
    }
    await pass(1000);
  });
  await enterScene();
}

/** Scrolls until the part lies at the start of its scroller. */
function bringIntoSight(part: DisplayObject): void {
  const scroller = part.lineage().find((above) => above instanceof Scroller);
  if (!scroller) return;
  const from = part.getGlobalBounds();
  const to = scroller.getGlobalBounds();
  scroller.scrollX += from.x - to.x;
  scroller.scrollY += from.y - to.y;
  stage.settle();
}

/** A point on the first reachable part that has this name or shows this text. */
function pointOfTap(tap: string): Point | undefined {
  for (const part of findAll({ scope: 'stage', ...(/^\w+$/.test(tap) ? { path: tap } : { text: tap }) })) {
    if (typeof pressPoint(part) !== 'object') bringIntoSight(part);
    const point = pressPoint(part);
    if (typeof point === 'object') return point;
  }
  return undefined;
}

async function enterScene(): Promise<void> {
  await visit(scene.place);
  for (const tap of scene.taps) {
    const point = pointOfTap(tap);
    if (point) {
      note(`tap ${tap}`);
      stage.touch.tap(point.x, point.y);
    }
    await pass(1000);
  }
  sceneView = shownViews().at(-1)?.viewId;
}

/** Opens a place as a link does. */
export async function visit(place: Place): Promise<void> {
  note(`open ${place}`);
  openPlace(place);
  await pass(1000);
}

export const logOut = (): void => LoginCtrl.gInst().backToLogin();

async function compareAfterReconnect(before: ReturnType<typeof readViews>): Promise<void> {
  const { lossRate } = network;
  network.lossRate = 0;
  for (let waits = 0; waits < 10 && (waits === 0 || ViewMgr.gInst().isUpViewVisible('reconnectUi')); waits++)
    await pass(200);
  const stale = await staleTexts(before, () => note('the front view is opened afresh'));
  network.lossRate = lossRate;
  if (!stale) return;
  comparedViews++;
  // The comparison has opened the front view without the view that leads to it, which no player can do. So ignore the
  // problems that this has caused.
  check();
  problems.clear();
  if (stale.length > 0) logs.staleViews.fail(stale.join('\n'));
}

/** Accidents that can happen to a phone right after a tap: a lost connection, a long sleep, failing downloads. */
async function mishap(): Promise<void> {
  const hasAsked = wire.isHolding;
  if (random.chance(hasAsked ? 0.08 : 0.001)) {
    const lost = random.chance(0.25) ? 'requests' : 'replies';
    network.isDown = random.chance(0.1);
    note(`the socket drops${network.isDown ? ' and stays down' : ''}, and the ${lost} are lost`);
    const before = readViews();
    await network.drop(lost);
    if (network.isDown) await pass(random.pick([3000, 12_000]));
    else if (lost === 'replies') await withQuickAnswers(() => compareAfterReconnect(before));
    network.isDown = false;
  } else if (random.chance(0.0005)) {
    note('the phone sleeps for hours');
    await tick(random.int(1, 14) * HOUR);
  } else if (random.chance(network.lossRate > USUAL_LOSS ? 0.1 : 0.003)) {
    network.lossRate = network.lossRate > USUAL_LOSS ? USUAL_LOSS : 0.7;
    note(`${network.lossRate * 100}% of the downloads fail from now on`);
  }
}

const hasLeftScene = () =>
  sceneView !== undefined &&
  isInGame() &&
  !EntityMgr.gInst().getIsFighting() &&
  !shownViews().some(({ viewId }) => viewId === sceneView);

export async function play(count: number, withMishaps: boolean): Promise<void> {
  if (withMishaps) network.lossRate = USUAL_LOSS;
  for (let left = count; left > 0; left--) {
    actions++;
    if (random.chance(RETURN_RATE) && hasLeftScene()) await enterScene();
    await monkey.act();
    if (withMishaps) await mishap();
    await monkey.pause();
    if (withMishaps && wire.unread === 0 && !wire.isLate) readNewScreen();
    if (left % 4 === 1) check();
  }
  network.lossRate = 0;
}

/** Reports a guide that is still paused when the player is back in the city, where nothing will continue it. */
export async function checkGuide(): Promise<void> {
  await pass(2000);
  const { isGuideIng, paused, curGuideId, currentStep } = GuideCtrl.gInst();
  if (isGuideIng && paused && monkey.isHome())
    logs.deadEnds.fail(`Guide ${curGuideId} waits for ever after step ${currentStep}`);
}

/** Returns to the city. If taps find no way there, reports it and logs out, so that the run can go on. */
export async function goHome(): Promise<void> {
  if (await monkey.findWayOut()) return;
  logs.deadEnds.fail(`No way out of ${shownViews().map(({ viewId }) => viewId)}`);
  logOut();
  if (!(await monkey.findWayOut())) throw new Error('No way back into the game');
}

/** Reports a failure if the client refuses every fight because it still waits for an earlier one that never starts. */
export async function checkFights(): Promise<void> {
  await hearAll();
  const isBusy = Reflect.get(FightCtrl.gInst(), 'isOnScreen');
  if (isBusy && !EntityMgr.gInst().getIsFighting()) logs.deadEnds.fail('All fights wait for one that never comes');
}

export async function compareMirrors(): Promise<void> {
  await hearAll();
  const found = await mirrorDifferences();
  if (found.length === 0) return;
  logs.differences.fail(found.slice(0, 6).join('\n'));
  // A new login loads the client's data afresh. Otherwise every later comparison would report the same differences
  // again.
  logOut();
  await goHome();
}

type Handlers = Map<number, (event: { type: string; netData: unknown }) => void>;

const handlers = (): Handlers => Reflect.get(NetMgr.gInst(), 'handlers');

/** A refusal: all numbers are 0, all lists are empty, and a reason is given if the message has a field for it. */
function refusal(id: number) {
  const schema = GProtoRecvMsg[id] ?? [];
  const bytes = new ByteBuffer();
  const record: Record<string, unknown> = blank(id);
  if (schema.some(({ name, type }) => name === 'msg' && type === 'string')) record.msg = '不行';
  StreamParse.encode(schema, record, bytes);
  return StreamParse.decode(schema, new ByteBuffer(bytes.bytes));
}

/**
 * Calls each reply handler with a null record and with a refusal, on the current screen. Returns the number of
 * handlers.
 */
export async function spoilReplies(): Promise<number> {
  // Messages that end the game or empty the client's data come last, so that the others find the screen open.
  const isPush = (id: number) => !GProtoRecvMsg[id]?.some(({ name }) => ['res', 'code', 'msg'].includes(name));
  const turn = (id: number) => (id <= 10007 || id === 12021 ? 2 : Number(isPush(id))) + random.next();
  const order = [...handlers()]
    .map(([id, handler]) => ({ id, handler, turn: turn(id) }))
    .sort((a, b) => a.turn - b.turn);
  for (const { id, handler } of order) {
    for (const netData of [null, refusal(id)]) {
      note(`${id} gets ${netData ? 'a refusal' : 'a null record'} on ${shownViews().at(-1)?.viewId}`);
      contain(`The handler of ${id}`, () => handler({ type: String(id), netData }));
      await pass(20);
    }
  }
  check();
  if (isInGame()) logOut();
  return order.length;
}

export function findings() {
  check();
  collect();
  return {
    problems: logs.problems.failures,
    deadEnds: logs.deadEnds.failures,
    differences: logs.differences.failures,
    doubleSpends: logs.doubleSpends.failures,
    staleViews: logs.staleViews.failures,
    doubleTaps: monkey.doubleTaps,
    comparedViews,
    actions,
    aimed: monkey.aimed,
    drops: network.drops,
    failedDownloads: network.failedDownloads,
    fingerprint: (fingerprint >>> 0).toString(16),
    registered: Object.keys(mapClass),
    opened: [...openedViews],
    commands: new Set(wire.sent).size,
  };
}

/**
 * Closes popups, or taps beside them, until the given view is in front. By default, closes everything over the main
 * screen.
 */
export async function dismiss(view: ViewId = 'mainUpUi'): Promise<void> {
  for (let tries = 0; tries < 20 && shownViews().at(-1)?.viewId !== view; tries++) {
    const { x, y } = pointOfTap('closeBtn') ?? { x: 8, y: stage.height / 4 };
    stage.touch.tap(x, y);
    await pass(1000);
  }
}

export function haltMap(): void {
  const { idle } = EntityMgr.gInst();
  // A hero's speech bubble is created with its first words, which come at random. So all heroes speak once before the
  // count.
  for (const hero of idle.formation.members) hero.say('…');
  idle.majorStopMove();
}

export const now = (): number => clock.now();

export function draw(): void {
  stage.draw();
}

export function counts() {
  for (let frames = 0; frames < FORGETTING_FRAMES; frames++) stage.draw();
  // Lets the run ask the browser for all display objects that are still in memory.
  Object.assign(globalThis, { displayPrototype: DisplayObject.prototype });
  return { ...liveCounts(), textures: livePixels() };
}

/**
 * Stops the heroes' fights on the campaign map, which go on behind every other screen. Their enemies come and go, and
 * would look like a leak.
 */
export const stopTheMap = () => EntityMgr.gInst().idle.majorStopMove();

/**
 * Sends a whisper, which the simulated friend answers. Now and then also writes in the world channel and posts a
 * notice.
 */
export function chatter(step: number): void {
  const chat = ChatCtrl.gInst();
  const { friends } = FriendCtrl.gInst();
  const friend = friends[step % friends.length];
  const text = `第${step}句[#${(step % 16) + 1}]{item_show,1,2}`;
  if (friend) chat.Send10402(friend, text);
  if (step % 6 === 0) chat.Send10400(ChatChannel.World, text);
  if (step % 4 === 0) NetMgr.gInst().sendMsg(10110, { cmd: `发公告 第${step}道告示` });
}
