import { dayOf, daysAfter, daysBetween } from '#engine/time/calendar';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { RecvId, ReplyArgs } from '#net/protocol';
import { calendar } from './calendar';
import type { Documents } from './Documents';
import type { GameServer } from './GameServer';
import { bookkeeping, Player } from './Player';
import type { Profile } from './population/Population';
import { blankRole, type Role, roles } from './roles';

/**
 * The world counts as deserted (`isDeserted`) when all real players have been away for more than this many days. So a
 * player who misses only one day finds the same results as if somebody had always been online.
 */
const DAYS_TO_DESERTION = 1;

/** The whole game as one transaction sees it. Don't keep it, or anything read from it, beyond the request. */
export class World {
  private readonly players = new Map<number, Player>();
  private readonly outbox: (() => void)[] = [];
  /** The time of the computer's clock, in seconds. */
  readonly realTime: number;

  constructor(
    readonly server: GameServer,
    readonly documents: Documents,
    /** The server time at which a settlement is due, used instead of the current time. */
    private readonly fixedTime?: number,
  ) {
    this.realTime = Math.floor(server.options.now() / 1000);
  }

  /** The server time in seconds. It does not change during a request. */
  get now(): number {
    return this.fixedTime ?? this.realTime + calendar.of(this).shift;
  }

  /** The number of the calendar day. It increases by one at midnight. */
  get today(): number {
    return dayOf(this.now);
  }

  get openTime(): number {
    return calendar.of(this).openTime;
  }

  /** The number of the server's day. It is 1 on the day the server opened. The client counts in the same way. */
  get serverDay(): number {
    return this.serverDayAt(this.now);
  }

  /**
   * Returns the end of a wait that was saved as `noted`, but never more than `longest` from now. So a wait does not get
   * longer when the computer's clock is put back.
   */
  endOfWait(noted: number, longest: number): number {
    return Math.min(noted, this.now + longest);
  }

  /** The simulated players, by ascending id. */
  get simulated(): readonly Profile[] {
    return this.simulatedAt(this.now);
  }

  /** The simulated players as they were at `time`. A contest that is over must not be ranked by their later growth. */
  simulatedAt(time: number): readonly Profile[] {
    const day = this.serverDayAt(time);
    return this.server.population.on(day, daysAfter(this.openTime, day - 1));
  }

  /** Everybody, real and simulated. Use this for lists: it is far cheaper than `player`. */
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

  /**
   * Whether no real player has come within a day of the current time. Use this to skip costly work whose results nobody
   * would see.
   */
  get isDeserted(): boolean {
    const isNear = (days: number) => Math.abs(days) <= DAYS_TO_DESERTION;
    const present = dayOf(this.realTime + calendar.of(this).shift);
    return this.allPlayers().every((player) => {
      const { day = player.day } = bookkeeping.of(player);
      // A player who is online counts as present only for days near the current one. When a developer jumps far ahead,
      // the days in between are settled while that player is online.
      return !isNear(player.day - day) && !(player.online && isNear(present - this.today));
    });
  }

  /** Sends a message to everybody who is online. */
  broadcast<Id extends RecvId>(command: Id, ...record: ReplyArgs<Id>): void {
    for (const { roleId } of this.server.sessions) if (roleId) this.player(roleId)?.send(command, ...record);
  }

  /**
   * Dice that always roll the same for this save and `topic`: for a daily offer that is the same for everybody, for
   * instance.
   */
  diceFor(topic: string): SeededRandom {
    return new SeededRandom(`${this.server.seed} ${topic}`);
  }

  /** Runs `effect` after the commit, in order with the messages. After a refusal it never runs. */
  afterCommit(effect: () => void): void {
    this.outbox.push(effect);
  }

  /** Writes all changes. Returns what to do after the commit. */
  finish(): (() => void)[] {
    for (const player of this.players.values()) player.finish();
    this.documents.save();
    return this.outbox;
  }

  private serverDayAt(time: number): number {
    return daysBetween(this.openTime, time) + 1;
  }

  /**
   * Builds a simulated player's role. What features write into it (its guild, for instance) is saved, but the profile's
   * fields are set anew each time.
   */
  private simulatedRole(id: number): Role {
    const kept = this.documents.open('simulated.roles', id, () => blankRole(this.openTime));
    return Object.assign(kept, structuredClone(this.profile(id)));
  }
}
