import { on, once } from 'node:events';
import { type ClientOptions, WebSocket } from 'ws';
import type { RecvId, RecvRecord, SendArgs, SendId } from '#net/protocol';
import { enterRecord, loginRecord, newRoleRecord, readMessage, requestFrame } from './TestPlayer';

/** A player on a real socket, without the client. */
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

  /**
   * The next message with this id; messages with other ids are skipped. Rejects when the socket has closed and no
   * message is left.
   */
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

  /** Logs in and enters the game, creating the role if there is none. Returns the role. */
  async enter(account: string): Promise<RecvRecord<12011>> {
    const [role] = (await this.request(10000, loginRecord(account))).roles;
    await this.request(10006, enterRecord(role?.rid ?? (await this.request(10004, newRoleRecord(account))).id));
    const entered = await this.next(12011);
    // Skips the messages that the server pushes on entering. Otherwise they could be taken for later replies.
    await this.request(10010);
    return entered;
  }
}
