import { once } from 'node:events';
import { createServer, type Server } from 'node:net';
import { join } from 'node:path';
import { GameServer } from '#server/core/GameServer';
import { features } from '#server/features';
import { startServer } from '#server/startServer';
import type { Playground } from './FreePlayer';
import { listeningForTime } from './pageTime';
import { makeTempFolder, removeTempFolder } from './tempFolder';
import { testSiteRoot } from './testSite';

/** A Monday morning. */
const START_TIME = Date.parse('2030-03-04T10:00:00+08:00');

/** The real local server, with its own database. Its clock follows the page whose time is furthest ahead. */
export class JourneyServer {
  time = START_TIME;
  /** The class that runs the game from the next `start` on. By default, it is the local server's own class. */
  Game: typeof GameServer | undefined;
  dataDir = makeTempFolder();
  private port = 0;
  private running: Awaited<ReturnType<typeof startServer>> | undefined;
  /**
   * Holds the port while the server is stopped, so that no other journey's server takes it. It rejects every
   * connection.
   */
  private doorkeeper: Server | undefined;

  constructor(private readonly options: Pick<Parameters<typeof startServer>[0], 'nameFor'> = {}) {}

  get address(): string {
    return `http://127.0.0.1:${this.port}/`;
  }

  /** Starts the server. After a `stop` it returns on the same port, with the same data. */
  async start(): Promise<void> {
    const { port, dataDir, options } = this;
    const now = () => this.time;
    await this.dismissDoorkeeper();
    this.running = await startServer({
      ...options,
      Game: listeningForTime(this.Game ?? GameServer, (time) => this.moveTo(time)),
      isClientFixed: true,
      port,
      host: '127.0.0.1',
      dataDir,
      staticDir: testSiteRoot,
      now,
      seed: 1,
    });
    this.port = this.running.port;
  }

  async stop(): Promise<void> {
    if (!this.running) return;
    await this.running.close();
    this.running = undefined;
    this.doorkeeper = createServer((socket) => socket.destroy()).listen(this.port, '127.0.0.1');
    await once(this.doorkeeper, 'listening');
  }

  /** Stops the server and deletes its world. The next `start` begins a new one on its first day. */
  async forget(): Promise<void> {
    await this.stop();
    removeTempFolder(this.dataDir);
    this.dataDir = makeTempFolder();
    this.time = START_TIME;
  }

  /** Stops the server and gives its game to `play`, which may move the clock. Then starts the server again. */
  async playOffline(play: (place: Playground) => void): Promise<void> {
    await this.stop();
    const file = join(this.dataDir, 'game.sqlite');
    const game = new GameServer({ file, features, now: () => this.time });
    const advance = (seconds: number) => {
      this.time += 1000 * seconds;
    };
    play({ game, advance });
    game.close();
    await this.start();
  }

  /** Moves the server's clock forward. A page whose time lies behind does not turn it back. */
  moveTo(time: number): void {
    this.time = Math.max(this.time, time);
  }

  dropConnections(): void {
    this.running?.dropConnections();
  }

  async dispose(): Promise<void> {
    await this.running?.close();
    await this.dismissDoorkeeper();
    removeTempFolder(this.dataDir);
  }

  private async dismissDoorkeeper(): Promise<void> {
    if (this.doorkeeper) await once(this.doorkeeper.close(), 'close');
    this.doorkeeper = undefined;
  }
}
