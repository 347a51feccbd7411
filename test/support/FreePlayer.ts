import { dayOf, midnightOf, timeOn } from '#engine/time/calendar';
import { DAY, HOUR } from '#engine/time/units';
import type { RecvId, RecvRecord, SendArgs, SendId } from '#net/protocol';
import type { GameServer } from '#server/core/GameServer';
import { clearCampaign, collectIdle } from './freePlayer/campaign';
import { claimAll } from './freePlayer/claims';
import { grow } from './freePlayer/growth';
import { type Mode, modes } from './freePlayer/modes';
import { recruitAndShop } from './freePlayer/spending';
import { TestPlayer } from './TestPlayer';

const HEARTBEAT = 30;
/** When it looks in: before work, at noon, in the evening and once the siege's battle is over. */
const VISITS = [8, 12.5, 18.5, 21.5];

const FIRST_FIGHTS = 10;

/** A game whose clock the bot may move; a `TestServer` is one. */
export interface Playground {
  readonly game: GameServer;
  advance(seconds: number): void;
}

/** The first time that a mode was played. */
export interface Debut {
  day: number;
  level: number;
  /** The outcomes of its first fights. */
  fights: boolean[];
}

/**
 * Plays an account as a sensible player does who pays no money: by the client's own requests, several visits a day, and
 * every mode that has opened. The same account on the same server always fares the same.
 */
export class FreePlayer {
  player: TestPlayer;
  readonly debuts = new Map<string, Debut>();
  /** The requests that were carried out. */
  readonly done: { command: number; request: unknown }[] = [];

  constructor(
    private readonly place: Playground,
    readonly account = 'tester',
  ) {
    this.player = new TestPlayer(place.game);
    this.player.enter(account);
  }

  get role() {
    return this.player.role;
  }

  get now(): number {
    return this.player.act(({ world }) => world.now);
  }

  /** The number of the server's day, from 1. */
  get day(): number {
    return this.player.act(({ world }) => world.serverDay);
  }

  /** How much of a money kind or an item it has to spend. */
  owns(baseId: number): number {
    return this.player.owned(baseId);
  }

  /** Plays on until so many days have passed. `afterDay` hears of the end of each. */
  playDays(count: number, afterDay?: () => void): void {
    const end = this.now + count * DAY;
    this.visit();
    for (let next = this.nextVisit(); next < end; next = this.nextVisit()) {
      if (dayOf(next) !== dayOf(this.now)) afterDay?.();
      this.place.advance(next - this.now);
      this.visit();
    }
    this.place.advance(end - this.now);
    afterDay?.();
  }

  /** All that can be done now. */
  visit(): void {
    this.player.session.close();
    this.player = new TestPlayer(this.place.game);
    this.player.enter(this.account);
    this.player.send(10010);
    collectIdle(this);
    // What the stages bring may be enough for the next ones.
    do {
      claimAll(this);
      recruitAndShop(this);
      grow(this);
    } while (clearCampaign(this) > 0);
    for (const mode of modes) this.play(mode);
  }

  /** Sends a request, and tells whether the server has carried it out. */
  ask<Id extends SendId>(command: Id, ...record: SendArgs<Id>): boolean {
    this.player.send(command, ...record);
    const reply = this.player.inbox.findLast((message) => message.command === command)?.record;
    // The guild war tells it by a code.
    const { res, code } = (reply ?? { res: 0 }) as { res?: number; code?: number };
    const isDone = (res ?? code) !== 0;
    if (isDone) this.done.push({ command, request: record[0] });
    return isDone;
  }

  /** Sends a challenge. Gives its outcome; nothing when it is refused. */
  fight<Id extends SendId>(command: Id, ...record: SendArgs<Id>): boolean | undefined {
    this.player.send(command, ...record);
    const shown = this.player.received(14002).at(-1);
    if (shown) this.done.push({ command, request: record[0] });
    return shown && shown.result === 1;
  }

  /** Stays in the game for so long. */
  wait(seconds: number): void {
    for (let left = seconds; left > 0; left -= HEARTBEAT) {
      this.place.advance(Math.min(left, HEARTBEAT));
      this.player.send(10010);
    }
  }

  /** The reply to a request for a state. */
  look<Id extends SendId & RecvId>(command: Id, ...record: SendArgs<Id>): RecvRecord<Id> {
    return this.player.request(command, ...record);
  }

  private nextVisit(): number {
    const times = [...VISITS, 24 + (VISITS[0] ?? 0)].map((hour) => timeOn(this.now, hour * HOUR));
    return times.find((time) => time > this.now) ?? midnightOf(this.now, 1);
  }

  private play({ name, level, play }: Mode): void {
    const { lev } = this.role;
    if (lev < level()) return;
    const outcomes = play(this);
    if (!outcomes) return;
    const { day } = this;
    const debut = this.debuts.get(name) ?? { day, level: lev, fights: [] };
    debut.fights.push(...outcomes.slice(0, FIRST_FIGHTS - debut.fights.length));
    this.debuts.set(name, debut);
  }
}
