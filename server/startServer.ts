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

/** The save file of a folder. */
function saveIn(dataDir: string): string {
  const file = join(dataDir, 'game.sqlite');
  mkdirSync(dataDir, { recursive: true });
  // The database would not say why it cannot have the file.
  closeSync(openSync(file, 'a'));
  return file;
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
  // It must not mix old prices with new ones when an update comes while it runs.
  keepBuiltTables();
  // Before the save is touched: where the port is taken, it is likely in the hands of the server there.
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
