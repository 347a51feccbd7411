import { assign } from '#engine/assign';
import { dayOf } from '#engine/time/calendar';
import { roleLevels } from '#framework/role/tables';
import type { SeededRandom } from '#framework/util/SeededRandom';
import type { RecvId, ReplyArgs } from '#net/protocol';
import type { Hooks } from './feature';
import { frameOf, TIP } from './messages';
import { refuse, wholeNumber } from './refusal';
import { CURRENCY_NAMES, type Currency, PUSHED_FIELDS, type Role } from './roles';
import { defineState } from './state';
import type { World } from './World';

/** The highest balance that the role record's 32-bit fields can hold. */
const MAX_BALANCE = 2 ** 32 - 1;

/** What the core itself saves for each player. */
export const bookkeeping = defineState('bookkeeping', () => ({
  dice: undefined as number | undefined,
  /** The player's day when `turnDay` last ran. */
  day: undefined as number | undefined,
  /** How often a developer command has started a new day for this player before midnight. */
  extraDays: 0,
  /** By currency: what resets have refunded and the player has not spent again yet. */
  givenBack: {} as Partial<Record<Currency, number>>,
  /** The `created` and `veteran` hooks that have run, each with the name of its feature, such as "created mail". */
  setUp: [] as string[],
  /**
   * For a simulated player: the level at which the `grown` hooks last ran, and how many features had that hook then.
   */
  grown: undefined as string | undefined,
}));

/** One player within one transaction. */
export class Player {
  /** The role as last sent to the client. */
  private told: Role;
  private rolling?: SeededRandom;
  /**
   * The level-up popup. It is sent at the end of the transaction: by then the client shows a fight or a reward view,
   * which can hold the popup back.
   */
  private levelUp?: { old_lev: number; new_lev: number };

  /** Change `role` freely: the client gets the attribute pushes (12001-12003) ahead of the next message. */
  constructor(
    readonly world: World,
    readonly role: Role,
  ) {
    this.told = { ...role };
  }

  get id(): number {
    return this.role.rid;
  }

  get simulated(): boolean {
    return this.world.server.population.has(this.id);
  }

  get online(): boolean {
    return this.world.server.sessionOf(this.id) !== undefined;
  }

  /** The number of the player's day: the calendar day plus the midnights that a developer has forced. */
  get day(): number {
    return this.world.today + bookkeeping.of(this).extraDays;
  }

  /** Whether the player has played on the day of `time` or later. */
  hasComeSince(time: number): boolean {
    const { day = Number.NEGATIVE_INFINITY } = bookkeeping.of(this);
    return this.day - day <= this.world.today - dayOf(time);
  }

  /** The player's own dice. Their state is saved with the transaction, so a refused request does not use up a roll. */
  get dice(): SeededRandom {
    if (!this.rolling) {
      this.rolling = this.world.diceFor(`role ${this.id}`);
      this.rolling.state = bookkeeping.of(this).dice ?? this.rolling.state;
    }
    return this.rolling;
  }

  /** Sends a reply or push after the commit. Players who are offline never get it. */
  send<Id extends RecvId>(command: Id, ...[record]: ReplyArgs<Id>): void {
    if (this.simulated) return;
    this.pushAttributes();
    this.post(frameOf(command, record));
  }

  /** Shows a floating tip. */
  tip(msg: string): void {
    this.send(TIP, { msg });
  }

  /** Calls this hook of every feature that has it, in the order of the feature list. */
  emit<Name extends keyof Hooks>(hook: Name, ...values: Hooks[Name]): void {
    for (const on of this.world.server.listenersTo(hook)) on?.[hook]?.(this, ...values);
  }

  /**
   * Gives a simulated player the belongings that fit its level. Call this before you read anything that `grown` hooks
   * write.
   */
  catchUp(): void {
    if (!this.simulated) return;
    const books = bookkeeping.of(this);
    const growers = this.world.server.options.features.filter(({ on }) => on?.grown).length;
    const mark = `${this.role.lev} ${growers}`;
    if (books.grown === mark) return;
    books.grown = mark;
    this.emit('grown');
  }

  needLevel(level: number): void {
    if (this.role.lev < level) refuse(`${level}级解锁`);
  }

  /**
   * Takes `amount` from a balance, or refuses if there is too little. Returns how much of it counts as spent: money
   * that a reset had refunded does not.
   */
  pay(currency: Currency, amount: number): number {
    if (this.role[currency] < checked(amount)) refuse(`${CURRENCY_NAMES[currency]}不足`);
    this.role[currency] -= amount;
    const { givenBack } = bookkeeping.of(this);
    const back = givenBack[currency] ?? 0;
    const cost = Math.max(0, amount - back);
    if (back > 0) givenBack[currency] = back - (amount - cost);
    if (amount > 0) this.emit('paid', currency, cost);
    return cost;
  }

  /**
   * Notes a refund, so that spending it again does not count as a cost. Call `gain` as well: this does not credit
   * anything.
   */
  noteReturned(currency: Currency, amount: number): void {
    const { givenBack } = bookkeeping.of(this);
    givenBack[currency] = (givenBack[currency] ?? 0) + checked(amount);
  }

  gain(currency: Currency, amount: number): void {
    this.role[currency] = Math.min(this.role[currency] + checked(amount), MAX_BALANCE);
  }

  /** Adds experience. Level-ups give their gold and show a popup. */
  gainExp(amount: number): void {
    const from = this.role.lev;
    let level = from;
    let exp = this.role.exp + checked(amount);
    for (let next = roleLevels.row(level + 1); next && exp >= expOf(level); next = roleLevels.row(level + 1)) {
      exp -= expOf(level++);
      this.gain('gold', next.gold);
    }
    this.setLevel(level, Math.min(exp, expOf(level)));
    if (level === from) return;
    this.levelUp = { old_lev: this.levelUp?.old_lev ?? from, new_lev: level };
    this.emit('levelledUp', from, level);
  }

  /** Sets the level directly, without level-up rewards or popup. */
  setLevel(lev: number, exp = 0): void {
    const from = this.role.lev;
    assign(this.role, { lev, exp, exp_max: expOf(lev) });
    if (lev !== from) this.emit('levelChanged', from, lev);
  }

  /** Closes the player's connection once everything sent so far has left. */
  disconnect(): void {
    this.world.afterCommit(() => this.world.server.sessionOf(this.id)?.close());
  }

  /**
   * Queues pushes for the role fields that have changed. `send` and the end of the transaction call this by themselves.
   */
  pushAttributes(): void {
    const changed = PUSHED_FIELDS.filter(({ field }) => this.role[field] !== this.told[field]);
    if (changed.length === 0) return;
    this.told = { ...this.role };
    for (const push of [12001, 12002, 12003]) {
      const attrs = changed
        .filter(({ command }) => command === push)
        .map(({ key, field }) => ({ key, val: this.role[field] }));
      if (attrs.length > 0) this.post(frameOf(push, { attrs }));
    }
  }

  /** Sends the level-up popup and the last attribute pushes, and saves the dice. Called when the transaction ends. */
  finish(): void {
    if (this.levelUp) this.send(12075, this.levelUp);
    this.levelUp = undefined;
    this.pushAttributes();
    if (this.rolling) bookkeeping.of(this).dice = this.rolling.state;
  }

  private post(frame: Uint8Array): void {
    this.world.afterCommit(() => this.world.server.sessionOf(this.id)?.send(frame));
  }
}

const checked = (amount: number) => wholeNumber(amount, 0, Number.MAX_SAFE_INTEGER);

const expOf = (level: number) => roleLevels.row(level)?.exp ?? refuse('没有这个等级');
