import { SeededRandom } from '#framework/util/SeededRandom';
import type { RecvId, ReplyArgs } from '#net/protocol';
import { calendar, DAY, dayOf } from './calendar';
import type { Documents } from './Documents';
import type { GameServer } from './GameServer';
import { Player } from './Player';
import { roles } from './roles';

/** The whole game as one transaction sees it. Keep neither it nor anything read from it beyond the request. */
export class World {
  private readonly players = new Map<number, Player>();
  private readonly outbox: (() => void)[] = [];
  private readonly realTime: number;

  constructor(
    readonly server: GameServer,
    readonly documents: Documents,
  ) {
    this.realTime = Math.floor(server.options.now() / 1000);
  }

  /** The server time in seconds. It stands still during a request. */
  get now(): number {
    return this.realTime + calendar.of(this).shift;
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
    return Math.floor((this.now - this.openTime) / DAY) + 1;
  }

  /** Any player, online or not. */
  player(id: number): Player | undefined {
    const role = roles.find(this, id);
    if (role && !this.players.has(id)) this.players.set(id, new Player(this, role));
    return this.players.get(id);
  }

  allPlayers(): Player[] {
    return roles.all(this).flatMap(({ rid }) => this.player(rid) ?? []);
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
}
