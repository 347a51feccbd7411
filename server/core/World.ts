import { dayOf, daysAfter, daysBetween } from '#engine/time/calendar';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { RecvId, ReplyArgs } from '#net/protocol';
import { calendar } from './calendar';
import type { Documents } from './Documents';
import type { GameServer } from './GameServer';
import { bookkeeping, Player } from './Player';
import type { Profile } from './population/Population';
import { blankRole, type Role, roles } from './roles';

/** Whoever stays away for one day finds all as if it had been watched. */
const DAYS_TO_DESERTION = 1;

/** The whole game as one transaction sees it. Keep neither it nor anything read from it beyond the request. */
export class World {
  private readonly players = new Map<number, Player>();
  private readonly outbox: (() => void)[] = [];
  /** What the computer's clock shows, in seconds. */
  readonly realTime: number;

  constructor(
    readonly server: GameServer,
    readonly documents: Documents,
    /** The server time that a settlement belongs to, in place of the clock's. */
    private readonly fixedTime?: number,
  ) {
    this.realTime = Math.floor(server.options.now() / 1000);
  }

  /** The server time in seconds. It stands still during a request. */
  get now(): number {
    return this.fixedTime ?? this.realTime + calendar.of(this).shift;
  }

  /** The number of the calendar day; it goes up by one at midnight. */
  get today(): number {
    return dayOf(this.now);
  }

  get openTime(): number {
    return calendar.of(this).openTime;
  }

  /** 1 on the day on which the server opened, counted as the client counts it. */
  get serverDay(): number {
    return this.serverDayAt(this.now);
  }

  /** The end of a wait that lasts `longest` at most. A computer's clock that ran ahead and was put back prolongs none. */
  endOfWait(noted: number, longest: number): number {
    return Math.min(noted, this.now + longest);
  }

  /** The simulated players, by ascending id. */
  get simulated(): readonly Profile[] {
    return this.simulatedAt(this.now);
  }

  /** The same as they were at another time: a contest that is over ranks nobody by what has grown since. */
  simulatedAt(time: number): readonly Profile[] {
    const day = this.serverDayAt(time);
    return this.server.population.on(day, daysAfter(this.openTime, day - 1));
  }

  /** Everybody, real and simulated. For lists it is far cheaper than `player`. */
  profiles(): Profile[] {
    return [...this.simulated, ...roles.all(this)];
  }

  profile(id: number): Profile | undefined {
    return this.server.population.has(id) ? this.simulated.find(({ rid }) => rid === id) : roles.find(this, id);
  }

  /** Any player: online or not, real or simulated. */
  player(id: number): Player | undefined {
    if (!this.players.has(id)) {
      const role = this.server.population.has(id) ? this.simulatedRole(id) : roles.find(this, id);
      if (role) this.players.set(id, new Player(this, role));
    }
    return this.players.get(id);
  }

  /** The real players. */
  allPlayers(): Player[] {
    return roles.all(this).flatMap(({ rid }) => this.player(rid) ?? []);
  }

  /** No real player is here within days of this time. What is costly and only there to be seen need not happen. */
  get isDeserted(): boolean {
    const isNear = (days: number) => Math.abs(days) <= DAYS_TO_DESERTION;
    const present = dayOf(this.realTime + calendar.of(this).shift);
    return this.allPlayers().every((player) => {
      const { day = player.day } = bookkeeping.of(player);
      // One who is online while a long time is settled has moved the clock.
      return !isNear(player.day - day) && !(player.online && isNear(present - this.today));
    });
  }

  /** Sends to everybody who is online. */
  broadcast<Id extends RecvId>(command: Id, ...record: ReplyArgs<Id>): void {
    for (const { roleId } of this.server.sessions) if (roleId) this.player(roleId)?.send(command, ...record);
  }

  /** Dice that always roll the same for this server and `topic`, such as a day's offer for everybody. */
  diceFor(topic: string): SeededRandom {
    return new SeededRandom(`${this.server.seed} ${topic}`);
  }

  /** Runs `effect` once the transaction is committed, in order with the messages; never after a refusal. */
  afterCommit(effect: () => void): void {
    this.outbox.push(effect);
  }

  /** Writes the changes and gives what must be done once they are committed. */
  finish(): (() => void)[] {
    for (const player of this.players.values()) player.finish();
    this.documents.save();
    return this.outbox;
  }

  private serverDayAt(time: number): number {
    return daysBetween(this.openTime, time) + 1;
  }

  /** What features write into it, such as a guild, is kept. Its profile always follows the day. */
  private simulatedRole(id: number): Role {
    const kept = this.documents.open('simulated.roles', id, () => blankRole(this.openTime));
    return Object.assign(kept, structuredClone(this.profile(id)));
  }
}
