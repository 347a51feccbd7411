import { randomInt } from 'node:crypto';
import { assign } from '#engine/assign';
import { contain, report } from '#engine/report';
import { midnightOf } from '#engine/time/calendar';
import type { SeededRandom } from '#framework/util/SeededRandom';
import type { SendId } from '#net/protocol';
import type { NetMessage } from '#net/schema';
import { calendar } from './calendar';
import { Documents } from './Documents';
import type { Command, Feature, Hooks } from './feature';
import { turnDay } from './lifecycle';
import { loginRequests } from './login';
import { failureFrames, frameOf } from './messages';
import type { Player } from './Player';
import { dueSettlements } from './periods';
import { POPULATION, Population } from './population/Population';
import { Refusal, refuse } from './refusal';
import type { Session } from './Session';
import { DiskFull, Store } from './Store';
import { defineWorldState } from './state';
import { World } from './World';

const HEARTBEAT = 10010;
const DEVELOPER_COMMAND = 10110;

export interface GameOptions {
  /** The SQLite file, or ":memory:". */
  file: string;
  features: readonly Feature[];
  /** The computer's time in milliseconds. The server takes the time from nowhere else. */
  now(): number;
  /** The seed for the save's dice. If this is absent, the save keeps the random seed that it was created with. */
  seed?: number;
  /** How many simulated players there are. */
  population?: number;
  /** Invents the name of a simulated player. */
  nameFor?(dice: SeededRandom, sex: number): string;
}

/** A handler with its request type erased. The codec has already checked that the request has the fields it expects. */
type Handler<Context> = (context: Context, request: NetMessage) => void;

const origin = defineWorldState('origin', () => ({ seed: randomInt(2 ** 31), opened: false }));

/** The game without sockets. It runs each request as one transaction. */
export class GameServer {
  readonly sessions = new Set<Session>();
  readonly seed: number;
  readonly population: Population;
  private readonly store: Store;
  private readonly handlers = new Map<number, { handler: Handler<Player>; feature: Feature }>();
  private readonly commands = new Map<string, Command>();
  private readonly listeners = new Map<keyof Hooks, Feature['on'][]>();
  /** Request ids without a handler, each reported once. */
  private readonly unhandled = new Set<number>();
  /** While the computer's clock is between these two times, nothing is due: no period ends and no new day begins. */
  private lull = { from: 0, until: 0 };
  /** The players who need no check for a new day until the next `settle`. */
  private readonly greeted = new Set<number>();

  constructor(readonly options: GameOptions) {
    for (const feature of options.features) {
      for (const [id, handler] of Object.entries(feature.requests ?? {})) {
        register(this.handlers, Number(id), { handler: handler as Handler<Player>, feature });
      }
      for (const [name, command] of Object.entries(feature.commands ?? {})) register(this.commands, name, command);
    }
    this.store = new Store(options.file);
    this.seed = this.transact((world) => {
      const saved = origin.of(world);
      // The server counts its days from `openTime`. Set `openTime` to midnight, so that these days coincide with
      // calendar days.
      if (!saved.opened) calendar.of(world).openTime = midnightOf(world.now);
      return assign(saved, { opened: true, seed: options.seed ?? saved.seed }).seed;
    });
    this.population = new Population(this.seed, options.population ?? POPULATION, options.nameFor);
    this.settle();
  }

  /** Whether another server had the save open when this one started. */
  get isSaveShared(): boolean {
    return this.store.isShared;
  }

  sessionOf(roleId: number): Session | undefined {
    for (const session of this.sessions) if (session.roleId === roleId) return session;
    return undefined;
  }

  /** The hooks of every feature that listens to `hook`, in the order of the feature list. */
  listenersTo(hook: keyof Hooks): readonly Feature['on'][] {
    let found = this.listeners.get(hook);
    if (!found) {
      found = this.options.features.flatMap(({ on }) => (on?.[hook] ? on : []));
      this.listeners.set(hook, found);
    }
    return found;
  }

  /**
   * Runs `work` as one transaction. Its messages are sent after the commit. If it throws, nothing is changed or sent.
   */
  transact<Result>(work: (world: World) => Result, time?: number): Result {
    const world = new World(this, new Documents(this.store), time);
    const [result, effects] = this.store.transaction(() => [work(world), world.finish()] as const);
    for (const effect of effects) contain('Sending', effect);
    return result;
  }

  /** Runs `work` for one player, as one transaction. Refuses if there is no such player. */
  asPlayer<Result>(roleId: number | undefined, work: (player: Player) => Result): Result {
    return this.transact((world) => work(world.player(roleId ?? 0) ?? refuse('请先登录')));
  }

  /** Runs a developer command and returns its answer. Throws if the command is unknown or refused. */
  command(roleId: number | undefined, text: string): string {
    const [name = '', ...args] = text.trim().split(/\s+/);
    const command = this.commands.get(name) ?? refuse('没有这条命令');
    const answer = this.asPlayer(roleId, (player) => command(player, args));
    // Settle what has ended by now: the command may have moved the clock.
    this.settle();
    return typeof answer === 'string' ? answer : '成功';
  }

  handle(session: Session, command: number, request: NetMessage): void {
    const { roleId } = session;
    const now = this.options.now();
    // First settle what has ended since the last request. This happens in separate transactions, so that a refused
    // request does not undo it.
    if (now < this.lull.from || now >= this.lull.until) contain('Settling', () => this.settle());
    if (roleId && !this.greeted.has(roleId)) contain('The new day', () => this.greet(roleId));
    if (roleId && command === HEARTBEAT) {
      contain('The heartbeat', () => this.asPlayer(roleId, (player) => player.emit('heartbeat')));
    }
    try {
      this.dispatch(session, command, request);
    } catch (error) {
      if (!(error instanceof Refusal)) report(`Request ${command} failed`, error);
      const reason = reasonFor(error);
      const errorReply = this.handlers.get(command)?.feature.errorReply;
      for (const frame of failureFrames(command, request, reason, errorReply)) session.send(frame);
      if (command === DEVELOPER_COMMAND) session.send(frameOf(command, { msg: `失败：${reason}` }));
    }
  }

  close(): void {
    for (const session of this.sessions) session.close();
    this.store.close();
  }

  protected greet(roleId: number): void {
    this.asPlayer(roleId, turnDay);
    this.greeted.add(roleId);
  }

  /**
   * Settles every period that has ended, in order of time. Each settlement runs as its own transaction, with
   * `world.now` set to the time at which it was due.
   */
  private settle(): void {
    this.greeted.clear();
    // If anything below fails, the next request settles again.
    this.lull.until = 0;
    const settlements = this.options.features.flatMap(({ settles = [] }) => settles);
    const from = this.options.now();
    const { due, calm } = this.transact((world) => {
      const { due, next } = dueSettlements(world, settlements);
      return { due, calm: Math.min(next, midnightOf(world.now, 1)) - world.now };
    });
    // The names of the settlements that have failed. Their later periods are skipped as well: the next request tries
    // all of them again.
    const failed = new Set<string>();
    for (const { name, time, run } of due) {
      try {
        if (!failed.has(name)) this.transact(run, time);
      } catch (error) {
        failed.add(name);
        report(`Settling ${name} failed`, error);
      }
    }
    // `calm` is in whole seconds of server time, so count from the start of the current second.
    if (failed.size === 0) this.lull = { from, until: 1000 * (Math.floor(from / 1000) + calm) };
  }

  protected dispatch(session: Session, command: number, request: NetMessage): void {
    const open = loginRequests[command as SendId] as Handler<{ session: Session; world: World }> | undefined;
    if (open) {
      this.transact((world) => open({ session, world }, request));
    } else if (command === DEVELOPER_COMMAND) {
      session.send(frameOf(command, { msg: this.command(session.roleId, String(request.cmd)) }));
    } else {
      const { handler } = this.handlers.get(command) ?? this.refuseUnhandled(command);
      this.asPlayer(session.roleId, (player) => handler(player, request));
    }
  }

  /** Somebody has forgotten to write a handler. Report each request id only once, or any client could flood the log. */
  private refuseUnhandled(command: number): never {
    if (!this.unhandled.has(command)) report(`No feature handles request ${command}`);
    this.unhandled.add(command);
    return refuse('功能暂未开放');
  }
}

function reasonFor(error: unknown): string {
  if (error instanceof Refusal) return error.message;
  return error instanceof DiskFull ? '服务器空间已满，无法保存进度' : '服务器繁忙，请稍后再试';
}

function register<Key, Value>(registry: Map<Key, Value>, key: Key, value: Value): void {
  if (registry.has(key)) throw new Error(`Two features handle ${key}`);
  registry.set(key, value);
}
