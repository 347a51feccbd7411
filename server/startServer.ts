import { once } from 'node:events';
import { closeSync, mkdirSync, openSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { useBuiltTables } from '#content/build/builtTables';
import { type GameOptions, GameServer } from './core/GameServer';
import { roles } from './core/roles';
import { acceptSockets } from './core/sockets';
import { features } from './features';
import { staticFiles } from './staticFiles';
import { webServices } from './web/webServices';

interface ServerOptions extends Partial<Pick<GameOptions, 'now' | 'seed' | 'nameFor'>> {
  /** 0 for any free port. */
  port: number;
  /** Loopback unless given: accounts have no password. */
  host?: string;
  /** Holds the save file. */
  dataDir: string;
  /** The built client. */
  staticDir?: string;
  /** Nothing in `staticDir` changes while the server runs, so a browser may keep it all. */
  isClientFixed?: boolean;
  /** What runs the game. */
  Game?: typeof GameServer;
  /** Pages other than the server's own that may open a socket, such as "https://game.example". */
  origins?: readonly string[];
}

/** One HTTP server for the client's files, the web services and the game's socket. */
export async function startServer(options: ServerOptions) {
  const {
    port,
    host = '127.0.0.1',
    dataDir,
    staticDir,
    isClientFixed,
    origins = [],
    now = Date.now,
    seed,
    nameFor,
    Game = GameServer,
  } = options;
  useBuiltTables();
  const file = join(dataDir, 'game.sqlite');
  mkdirSync(dataDir, { recursive: true });
  // The database would not say why it cannot have the file.
  closeSync(openSync(file, 'a'));
  const game = new Game({ file, features, now, seed, nameFor });

  const rolesOf = (account: string) =>
    game
      .transact((world) => roles.all(world))
      .filter((role) => role.account === account)
      .map((role) => ({ zoneId: role.zone_id, level: role.lev, loginTime: role.login_time }));
  const services = webServices({ rolesOf, patchDir: join(dataDir, 'patches') });
  const files = staticDir && staticFiles(staticDir, isClientFixed);
  const http = createServer((request, response) => {
    const notFound = () => void response.writeHead(404).end();
    void services(request, response, () => (files ? files(request, response, notFound) : notFound()));
  });
  const dropConnections = acceptSockets(http, game, origins);

  try {
    await once(http.listen(port, host), 'listening');
  } catch (error) {
    game.close();
    throw error;
  }

  return {
    port: (http.address() as AddressInfo).port,
    /** Cuts every socket, as a broken network would. */
    dropConnections,
    async close(): Promise<void> {
      if (!http.listening) return;
      const closed = once(http.close(), 'close');
      dropConnections();
      http.closeAllConnections();
      game.close();
      await closed;
    },
  };
}
