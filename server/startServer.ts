import { once } from 'node:events';
import { closeSync, mkdirSync, openSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { keepBuiltTables, useBuiltTables } from '#content/build/builtTables';
import { type GameOptions, GameServer } from './core/GameServer';
import { roles } from './core/roles';
import { acceptSockets } from './core/sockets';
import { features } from './features';
import { staticFiles } from './staticFiles';
import { webServices } from './web/webServices';

interface ServerOptions extends Partial<Pick<GameOptions, 'now' | 'seed' | 'nameFor'>> {
  /** 0 for any free port. */
  port: number;
  /** The default is loopback, because accounts have no password. */
  host?: string;
  /** The folder of the save file. */
  dataDir: string;
  /** The folder of the built client. */
  staticDir?: string;
  /** Set if no file in `staticDir` changes while the server runs. Browsers may then cache them all. */
  isClientFixed?: boolean;
  /** Replaces the game's class, for tests. */
  Game?: typeof GameServer;
  /** Other pages that may open a socket, such as "https://game.example". */
  origins?: readonly string[];
}

/** Returns the path of the save file. Creates its folder if necessary. */
function saveIn(dataDir: string): string {
  const file = join(dataDir, 'game.sqlite');
  mkdirSync(dataDir, { recursive: true });
  // Opening the file here gives a clear error if that is impossible. SQLite would not say why.
  closeSync(openSync(file, 'a'));
  return file;
}

/** Starts one HTTP server for the client's files, the web services and the game's socket. */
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
  // Keep the tables as they are now: an update while the server runs must not mix old prices with new ones.
  keepBuiltTables();
  // Listen before opening the save. If the port is taken, the server there is probably using the same save.
  const http = createServer();
  await once(http.listen(port, host), 'listening');
  let game: GameServer;
  try {
    game = new Game({ file: saveIn(dataDir), features, now, seed, nameFor });
  } catch (error) {
    http.close();
    throw error;
  }

  const rolesOf = (account: string) =>
    game
      .transact((world) => roles.all(world))
      .filter((role) => role.account === account)
      .map((role) => ({ zoneId: role.zone_id, level: role.lev, loginTime: role.login_time }));
  const services = webServices({ rolesOf, patchDir: join(dataDir, 'patches') });
  const files = staticDir && staticFiles(staticDir, isClientFixed);
  http.on('request', (request, response) => {
    const notFound = () => void response.writeHead(404).end();
    void services(request, response, () => (files ? files(request, response, notFound) : notFound()));
  });
  const dropConnections = acceptSockets(http, game, origins);

  return {
    port: (http.address() as AddressInfo).port,
    isSaveShared: game.isSaveShared,
    /** Closes every socket, as a broken network would. */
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
