import { FrameReader } from '#net/frames';
import { GProtoSendMsg, StreamParse } from '#net/protocol';
import type { GameServer } from './GameServer';

/** No request of the client comes near this. */
export const MAX_REQUEST_BYTES = 128 * 1024;

/** The client sends one request to a message; thousands in one would hold up everybody else. */
const MAX_REQUESTS_AT_ONCE = 200;

/** The other end of a session: a socket, or a test. */
export interface Connection {
  send(frame: Uint8Array): void;
  close(): void;
}

/** One connection, and who it has logged in as. */
export class Session {
  /** Set by an accepted login (10000). */
  login?: { account: string; zoneId: number };
  /** Set by entering the game (10006, 10007); every other request acts for this role. */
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

  /** Handles every whole request in the bytes. Anything that our client could not have sent ends the session. */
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
