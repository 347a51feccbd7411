import { type Point, stage } from '#engine';
import { ResMgr } from '#framework/res/ResMgr';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import type { SeededRandom } from '#framework/util/SeededRandom';
import type { ViewId } from '#framework/view/ViewConst';
import { EntityMgr } from '#idle/EntityMgr';
import { NetMgr } from '#net/NetMgr';
import { textsIn } from '#test/support/page/find';
import { tick } from '#test/support/page/time';
import { wire } from '#test/support/page/wire';
import { spentTwice } from './doubleTaps';
import { pointOn, shownViews, survey, type Target } from './targets';

const LONGEST_FRAME_MS = 200;
const MAX_SETTLE_TICKS = 300;
/** The pause after an action during a fight. It is so long that a fight ends within one stretch of taps. */
const FIGHT_PAUSE_MS = 4000;
/**
 * A button that leads to another screen is as attractive as that screen, times this factor, unless the button is more
 * attractive by itself.
 */
const FORESIGHT = 0.8;
/** How much more often the monkey presses something with a red dot. */
const RED_APPEAL = 4;
/** The part of a name that differs from row to row of a list. */
const ROW = /item\d+/g;
/**
 * How much a press on one row of a list also counts as a press on the other rows. Without this, a long list would
 * attract nearly every tap.
 */
const LIKENESS = 0.3;
const TEXTS = ['', '0', '7', '99999999999', '-1', '常山赵子龙', '{1,2}', '   '];

/** The buttons that a player tries first to leave a screen, in this order. */
const EXITS = [/passBtn$/, /(retry|login|start)Btn$/, /(close|back|ret|return|cancel)(Btn)?$/i, /_mask$/, /emptyBtn1$/];
const EXIT_TRIES = 150;
/** This banner vanishes by itself. While it shows, the monkey waits: another tap could lead away from the city. */
const PASSING_BANNER = 'changePowerUi';
const HOME: readonly ViewId[] = ['cityMainUi', 'mainUpUi'];
/** The bars around every screen. They get few taps, since a tap on them ends the visit to the screen. */
const BARS = /^(mainUpUi|chatGroup)/;
const BAR_SHARE = 0.03;
/** During a fight the bars get more taps, because players often leave a fight that way. */
const BAR_SHARE_IN_FIGHT = 0.25;

export const isInGame = () => StateMgr.gInst().isCurState(EStateGroup.main) && NetMgr.gInst().isConnecting();

/** Lets game time pass, and then runs short ticks until all replies and loads are done. */
export async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= LONGEST_FRAME_MS) await tick(Math.min(LONGEST_FRAME_MS, left));
  const isBusy = () => wire.unread > 0 || ResMgr.gInst().usage().waiting > 0;
  for (let ticks = 0; ticks < MAX_SETTLE_TICKS && isBusy(); ticks++) await tick(1);
}

/**
 * Taps at random, in the page. It prefers things that it has seldom pressed, and taps that have led to such things
 * before.
 */
export class Monkey {
  /** The number of actions that were aimed at something that takes touches. */
  aimed = 0;
  doubleTaps = 0;
  /**
   * How often each thing was pressed. A press on a row of a list counts for that row, and also for all rows of the list
   * together.
   */
  private readonly presses = new Map<string, number>();
  private readonly leadsTo = new Map<string, string>();
  private readonly appeal = new Map<string, number>();
  private lastNames: string[] = [];

  constructor(
    private readonly random: SeededRandom,
    private readonly note: (action: string) => void,
    private readonly onSpentTwice: (problem: string) => void,
  ) {}

  /** Makes one tap, hold or drag. The game has not sent the resulting requests yet when this ends. */
  async act(): Promise<void> {
    const { random } = this;
    const aim = random.chance(0.95) ? this.choose() : undefined;
    const point = aim?.point ?? this.anywhere();
    const path = aim?.target.path ?? `${Math.round(point.x)},${Math.round(point.y)}`;
    if (aim) this.aimed++;
    const roll = random.next();
    if (aim?.target.scrolls || roll < 0.04) await this.drag(path, point);
    else if (roll < 0.05) await this.hold(path, point);
    else if (roll < 0.2) await this.doubleTap(path, point);
    else this.tap(path, point);
    this.typeIfAsked();
  }

  /**
   * Waits after an action. Now and then the wait is very short, so that taps also fall into animations and between
   * replies.
   */
  async pause(): Promise<void> {
    if (this.random.chance(0.1)) return tick(this.random.int(1, 150));
    await pass(1);
    // While a part of the server's answer is still on its way, half of the pauses are short, so that some taps come
    // before that part arrives.
    if (wire.isLate && this.random.chance(0.5)) return tick(this.random.int(1, wire.apartMs));
    const isMoving = shownViews().some((view) => view.isShowTweening || view.isClosing);
    let usual = 200;
    if (EntityMgr.gInst().getIsFighting()) usual = FIGHT_PAUSE_MS;
    else if (isMoving) usual = 520;
    await pass(this.random.chance(0.03) ? 3000 : usual);
  }

  /** Goes back to the city, only by taps and by waiting. Returns whether that has worked. */
  async findWayOut(): Promise<boolean> {
    const tried = new Map<string, number>();
    const timesTried = (key: string) => tried.get(key) ?? 0;
    const exitOf = (path: string) => EXITS.findIndex((pattern) => pattern.test(path));
    // Tries the exits first. All other parts of a screen share one count of tries: otherwise the monkey would try every
    // card of a long list before it tried the exits again.
    const rank = (screen: string, { path }: Target) =>
      timesTried(`${screen} ${path}`) * 3 +
      (exitOf(path) < 0 ? EXITS.length + timesTried(screen) + this.random.next() : exitOf(path));
    for (let tries = 0; tries < EXIT_TRIES; tries++) {
      // A fight goes on after the player has left it, and ends by itself.
      await pass(EntityMgr.gInst().getIsFighting() ? FIGHT_PAUSE_MS : 600);
      if (this.isHome()) return true;
      if (shownViews().some(({ viewId }) => viewId === PASSING_BANNER)) continue;
      const { screen, targets } = survey();
      const ranked = targets.map((target) => ({ target, rank: rank(screen, target) }));
      for (const { target } of ranked.sort((a, b) => a.rank - b.rank)) {
        const point = pointOn(target.object, this.random);
        if (!point) continue;
        const keys = [`${screen} ${target.path}`, ...(exitOf(target.path) < 0 ? [screen] : [])];
        for (const key of keys) tried.set(key, timesTried(key) + 1);
        this.tap(`${target.path} (looking for a way out)`, point);
        break;
      }
    }
    return false;
  }

  /** Whether the city shows with no view over it, and the bottom bar can be pressed. */
  isHome(): boolean {
    if (!isInGame() || EntityMgr.gInst().getIsFighting()) return false;
    if (
      shownViews()
        .map(({ viewId }) => viewId)
        .join() !== HOME.join()
    )
      return false;
    return survey().targets.some(({ path, object }) => /funcBtn2$/.test(path) && pointOn(object, this.random));
  }

  private choose(): { target: Target; point: Point } | undefined {
    const { screen, targets } = survey();
    for (const name of this.lastNames) this.leadsTo.set(name, screen);
    const barShare = EntityMgr.gInst().getIsFighting() ? BAR_SHARE_IN_FIGHT : BAR_SHARE;
    const inside = this.random.chance(barShare) ? [] : targets.filter(({ path }) => !BARS.test(path));
    const within = inside.length > 0 ? inside : targets;
    const kinds = within.map(({ path }) => path.replace(ROW, 'item'));
    const timesPressed = (name: string) => this.presses.get(name) ?? 0;
    let choices = within.map((target, index) => {
      const kind = kinds[index] ?? '';
      // A row or button whose text has changed counts as something new.
      const key = target.scrolls
        ? target.path
        : `${target.path} ${textsIn(target.object)[0]?.replace(/[\d.:万亿]/g, '')}`;
      const next = this.leadsTo.get(key) ?? this.leadsTo.get(kind) ?? screen;
      const ahead = next === screen ? 0 : FORESIGHT * (this.appeal.get(next) ?? 0);
      const tries = timesPressed(key) + LIKENESS * (timesPressed(kind) - timesPressed(key));
      const worth = Math.max(1 / (1 + tries / (target.scrolls ? 4 : 1)), ahead);
      const kin = kinds.filter((other) => other === kind).length;
      const weight = (worth ** 3 * (target.isRed ? RED_APPEAL : 1)) / Math.sqrt(kin);
      return { target, names: [key, kind], worth, weight };
    });
    while (choices.length > 0) {
      const choice = this.random.weighted(choices, ({ weight }) => weight);
      const point = pointOn(choice.target.object, this.random);
      if (point) {
        for (const name of choice.names) this.presses.set(name, timesPressed(name) + 1);
        this.appeal.set(screen, 0.7 * (this.appeal.get(screen) ?? 1) + 0.3 * choice.worth);
        this.lastNames = choice.names;
        return { target: choice.target, point };
      }
      choices = choices.filter((other) => other !== choice);
    }
    return undefined;
  }

  private anywhere(): Point {
    return { x: this.random.between(0, stage.width), y: this.random.between(0, stage.height) };
  }

  private tap(path: string, { x, y }: Point): void {
    this.note(`tap ${path}`);
    stage.touch.tap(x, y);
  }

  private async doubleTap(path: string, { x, y }: Point): Promise<void> {
    this.note(`double tap ${path}`);
    this.doubleTaps++;
    const commands = await spentTwice(() => stage.touch.tap(x, y));
    if (commands.length > 0) this.onSpentTwice(`A double tap on ${path} had ${commands} carried out twice`);
  }

  private async hold(path: string, { x, y }: Point): Promise<void> {
    this.note(`hold ${path}`);
    stage.touch.begin(x, y);
    await pass(1200);
    stage.touch.end(x, y);
  }

  private async drag(path: string, from: Point): Promise<void> {
    this.note(`drag ${path}`);
    const to = this.anywhere();
    stage.touch.begin(from.x, from.y);
    for (const share of [0.2, 0.6, 1]) {
      stage.touch.move(from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share);
      await tick(60);
    }
    if (this.random.chance(0.05)) stage.touch.abort();
    else stage.touch.end(to.x, to.y);
  }

  /** Types into the focused input. It leaves the login screen's inputs alone, as they would change the account. */
  private typeIfAsked(): void {
    const field = document.activeElement;
    if (!(field instanceof HTMLInputElement) || !isInGame()) return;
    field.value = this.random.pick(TEXTS);
    this.note(`type "${field.value}"`);
    field.dispatchEvent(new Event('input'));
    field.blur();
  }
}
