import type { IncomingMessage, Server } from 'node:http';
import { WebSocketServer } from 'ws';
import type { GameServer } from './GameServer';
import { ownNames } from './ownNames';
import { MAX_REQUEST_BYTES, Session } from './Session';

/** A client that leaves this much unread is no longer playing, so its connection is closed. */
const MAX_UNSENT_BYTES = 32 * 1024 * 1024;

/**
 * Matches `localhost` and IP addresses. A foreign site can point a domain name of its own at this machine, but it can't
 * use these.
 */
const UNFORGEABLE_HOST = /^(localhost|[\d.]+|\[[\da-f:]+\])(:\d+)?$/i;

/**
 * Whether a connection comes from the game's own page. Accounts have no password, so a page of another site must not be
 * able to play from the player's browser.
 */
function isOwnPage({ headers: { origin, host = '' } }: IncomingMessage, origins: readonly string[]): boolean {
  if (origin === undefined || origins.includes(origin)) return true;
  const isOwnHost = UNFORGEABLE_HOST.test(host) || ownNames().includes(host.toLowerCase().replace(/:\d+$/, ''));
  return isOwnHost && [`http://${host}`, `https://${host}`].includes(origin);
}

/** Accepts game connections on the HTTP server. The returned function closes them all. */
export function acceptSockets(http: Server, game: GameServer, origins: readonly string[]): () => void {
  const sockets = new WebSocketServer({
    noServer: true,
    // Handles one message at a time, so that a busy socket does not starve the others.
    allowSynchronousEvents: false,
    maxPayload: MAX_REQUEST_BYTES,
    verifyClient: ({ req }, answer) => answer(isOwnPage(req, origins), 403),
  });

  http.on('upgrade', (request, stream, head) => {
    sockets.handleUpgrade(request, stream, head, (socket) => {
      const session = new Session(game, {
        send: (frame) => (socket.bufferedAmount > MAX_UNSENT_BYTES ? socket.terminate() : socket.send(frame)),
        close: () => socket.close(),
      });
      socket.on('message', (data: Buffer, isBinary) => {
        if (!isBinary) return session.close();
        // Sends all messages that answer one request together.
        stream.cork();
        process.nextTick(() => stream.uncork());
        session.receive(data);
      });
      socket.on('error', () => session.close());
      socket.on('close', () => session.close());
    });
  });

  return () => {
    for (const socket of sockets.clients) socket.terminate();
    for (const session of game.sessions) session.close();
  };
}
