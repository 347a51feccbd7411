import { FrameReader } from '#net/frames';
import { GProtoSendMsg, StreamParse } from '#net/protocol';
import type { GameServer } from './GameServer';

/** The client's largest requests are far smaller than this. */
export const MAX_REQUEST_BYTES = 128 * 1024;

/** The client sends one request per message. Thousands in one message would hold up all other players. */
const MAX_REQUESTS_AT_ONCE = 200;

/** The other end of a session: a socket, or a test. */
export interface Connection {
  send(frame: Uint8Array): void;
  close(): void;
}

/** One connection, with the account and the role that it has logged in as. */
export class Session {
  /** Set by an accepted login (10000). */
  login?: { account: string; zoneId: number };
  /** Set when the player enters the game (10006, 10007). Every later request acts for this role. */
  roleId?: number;
  private readonly reader = new FrameReader(MAX_REQUEST_BYTES);

  constructor(
    private readonly server: GameServer,
    private readonly connection: Connection,
  ) {
    server.sessions.add(this);
  }

  private get open(): boolean {
    return this.server.sessions.has(this);
  }

  /**
   * Handles every complete request in `bytes`. Closes the session at anything that our own client could not have sent.
   */
  receive(bytes: Uint8Array): void {
    if (this.open) this.reader.push(bytes);
    for (let count = 1; this.open; count++) {
      const frame = this.reader.next();
      if (!frame) return;
      const schema = frame !== 'oversized' && GProtoSendMsg[frame.command];
      const request = schema && (schema.length === 0 ? {} : StreamParse.decode(schema, frame.payload));
      if (request && count <= MAX_REQUESTS_AT_ONCE) this.server.handle(this, frame.command, request);
      else this.close();
    }
  }

  send(frame: Uint8Array): void {
    if (this.open) this.connection.send(frame);
  }

  close(): void {
    if (this.server.sessions.delete(this)) this.connection.close();
  }
}
