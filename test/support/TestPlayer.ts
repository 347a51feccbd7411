import { FrameReader, writeFrame } from '#net/frames';
import {
  GProtoRecvMsg,
  GProtoSendMsg,
  type RecvId,
  type RecvRecord,
  type SendArgs,
  type SendId,
  StreamParse,
} from '#net/protocol';
import type { GameServer } from '#server/core/GameServer';
import type { Player } from '#server/core/Player';
import type { Role } from '#server/core/roles';
import { Session } from '#server/core/Session';
import { owned } from '#server/items/rewards';

export interface Received {
  command: number;
  record: unknown;
}

export function requestFrame<Id extends SendId>(command: Id, ...[record]: SendArgs<Id>): Uint8Array {
  const frame = writeFrame(command, GProtoSendMsg[command] ?? [], record);
  if (!frame) throw new Error(`Request ${command} does not fit its schema`);
  return frame;
}

export function readMessage(bytes: Uint8Array): Received {
  const reader = new FrameReader(bytes.length);
  reader.push(bytes);
  const frame = reader.next();
  if (typeof frame !== 'object') throw new Error('The server sent a broken frame');
  return { command: frame.command, record: StreamParse.decode(GProtoRecvMsg[frame.command] ?? [], frame.payload) };
}

export const loginRecord = (account: string) => ({
  account,
  tstamp: 0,
  ticket: '',
  pf: 'local',
  zoneid: 1,
  channel_reg: '',
  dispense: '',
  device_id: '',
  device_type: 1,
  sign: '',
  cli_ver: 'none',
});

export const newRoleRecord = (name: string) => ({
  name,
  realm: 0,
  career: 0,
  sex: 0,
  reg_pf: 'local',
  zone_id: 1,
  sdkuid: '',
});

export const enterRecord = (rid: RecvRecord<12011>['rid'] | number) => ({
  rid,
  time: 0,
  ticket: '',
  currentpf: 'local',
});

/** One connection to a `TestServer`. */
export class TestPlayer {
  /** The messages that have arrived since this player's last request or command. */
  inbox: Received[] = [];
  connected = true;
  readonly session: Session;

  constructor(private readonly game: GameServer) {
    this.session = new Session(game, {
      send: (frame) => this.inbox.push(readMessage(frame)),
      close: () => {
        this.connected = false;
      },
    });
  }

  /** The role as it is saved. */
  get role(): Role {
    return this.act((player) => player.role);
  }

  /** How many of an item, or how much of a kind of money, the player has. */
  owned(baseId: number): number {
    return this.act((player) => owned(player, baseId));
  }

  /** The mails in the player's box, or only those with this subject. */
  mails(subject?: string) {
    return this.request(16000).mails.filter((mail) => subject === undefined || mail.subject === subject);
  }

  /** The message ids in the inbox, in order of arrival. */
  get commands(): number[] {
    return this.inbox.map(({ command }) => command);
  }

  enter(account: string): void {
    const [role] = this.request(10000, loginRecord(account)).roles;
    const rid = role?.rid ?? this.request(10004, newRoleRecord(account)).id;
    const { code, msg } = this.request(10006, enterRecord(rid));
    if (code !== 1) throw new Error(`${account} cannot enter: ${msg}`);
  }

  send<Id extends SendId>(command: Id, ...record: SendArgs<Id>): void {
    this.inbox = [];
    this.session.receive(requestFrame(command, ...record));
  }

  /** Sends a request and returns its reply. */
  request<Id extends SendId & RecvId>(command: Id, ...record: SendArgs<Id>): RecvRecord<Id> {
    this.send(command, ...record);
    return this.last(command);
  }

  /** The messages in the inbox that have this id. */
  received<Id extends RecvId>(id: Id): RecvRecord<Id>[] {
    return this.inbox.filter(({ command }) => command === id).map(({ record }) => record as RecvRecord<Id>);
  }

  last<Id extends RecvId>(id: Id): RecvRecord<Id> {
    const record = this.received(id).at(-1);
    if (record === undefined) throw new Error(`No ${id} among ${JSON.stringify(this.inbox)}`);
    return record;
  }

  /** Carries out a developer command. Throws when the server refuses it. */
  command(text: string): string {
    this.inbox = [];
    return this.game.command(this.session.roleId, text);
  }

  /** Reads or changes saved state in its own transaction: `player.act((self) => heroesOf(self))`. */
  act<Result>(work: (player: Player) => Result): Result {
    return this.game.asPlayer(this.session.roleId, work);
  }
}
