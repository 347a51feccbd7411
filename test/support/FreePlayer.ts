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
/**
 * The times of the day at which the player visits the game: before work, at noon, in the evening and after the siege's
 * battle.
 */
const VISITS = [8, 12.5, 18.5, 21.5];

const FIRST_FIGHTS = 10;

/** A game whose clock the bot may move, such as a `TestServer`. */
export interface Playground {
  readonly game: GameServer;
  advance(seconds: number): void;
}

/** The first time that the player entered a mode. */
export interface Debut {
  day: number;
  level: number;
  /** Whether the player won each of the first fights. */
  fights: boolean[];
}

/**
 * Plays an account like a sensible player who pays no money: with the client's own requests, several visits a day, in
 * every mode that has opened. The same account on the same server always gives the same result.
 */
export class FreePlayer {
  player: TestPlayer;
  readonly debuts = new Map<string, Debut>();
  /** The requests that the server has carried out. */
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

  /** How much the player has of an item or a kind of money. */
  owns(baseId: number): number {
    return this.player.owned(baseId);
  }

  /** Plays for `count` days, and calls `afterDay` at the end of each. */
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

  /** One visit: does everything that can be done now. */
  visit(): void {
    this.player.session.close();
    this.player = new TestPlayer(this.place.game);
    this.player.enter(this.account);
    this.player.send(10010);
    collectIdle(this);
    // Claim, buy and train again after each advance in the campaign: the new rewards may make the team strong enough
    // for the next stages.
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
    // The guild war's replies tell success by a `code` instead of `res`.
    const { res, code } = (reply ?? { res: 0 }) as { res?: number; code?: number };
    const isDone = (res ?? code) !== 0;
    if (isDone) this.done.push({ command, request: record[0] });
    return isDone;
  }

  /** Sends a challenge and tells whether the fight was won; undefined when the server refuses. */
  fight<Id extends SendId>(command: Id, ...record: SendArgs<Id>): boolean | undefined {
    this.player.send(command, ...record);
    const shown = this.player.received(14002).at(-1);
    if (shown) this.done.push({ command, request: record[0] });
    return shown && shown.result === 1;
  }

  /** Stays logged in for this many seconds. */
  wait(seconds: number): void {
    for (let left = seconds; left > 0; left -= HEARTBEAT) {
      this.place.advance(Math.min(left, HEARTBEAT));
      this.player.send(10010);
    }
  }

  /** Asks for a state and returns the reply. */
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
