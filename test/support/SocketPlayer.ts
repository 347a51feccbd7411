import { on, once } from 'node:events';
import { type ClientOptions, WebSocket } from 'ws';
import type { RecvId, RecvRecord, SendArgs, SendId } from '#net/protocol';
import { enterRecord, loginRecord, newRoleRecord, readMessage, requestFrame } from './TestPlayer';

/** A player without a client, on a real socket. */
export class SocketPlayer {
  private readonly messages;

  private constructor(readonly socket: WebSocket) {
    this.messages = on(socket, 'message', { close: ['close'] });
  }

  static async connect(port: number, options?: ClientOptions): Promise<SocketPlayer> {
    const socket = new WebSocket(`ws://127.0.0.1:${port}`, options);
    await once(socket, 'open');
    return new SocketPlayer(socket);
  }

  /** The next message of this id; others are passed over. Rejects once the socket has closed and all is read. */
  async next<Id extends RecvId>(id: Id): Promise<RecvRecord<Id>> {
    const { done, value } = await this.messages.next();
    if (done) throw new Error(`The socket closed before ${id} came`);
    const { command, record } = readMessage(value[0]);
    return command === id ? (record as RecvRecord<Id>) : this.next(id);
  }

  send<Id extends SendId>(id: Id, ...record: SendArgs<Id>): void {
    this.socket.send(requestFrame(id, ...record));
  }

  request<Id extends SendId & RecvId>(id: Id, ...record: SendArgs<Id>): Promise<RecvRecord<Id>> {
    this.send(id, ...record);
    return this.next(id);
  }

  /** Logs in and enters, making the role if need be, and gives the role. */
  async enter(account: string): Promise<RecvRecord<12011>> {
    const [role] = (await this.request(10000, loginRecord(account))).roles;
    await this.request(10006, enterRecord(role?.rid ?? (await this.request(10004, newRoleRecord(account))).id));
    const entered = await this.next(12011);
    // What entering pushes is read away, so that it is not taken for a later reply.
    await this.request(10010);
    return entered;
  }
}
