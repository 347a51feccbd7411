import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { GameServer } from '#server/core/GameServer';
import { features } from '#server/features';
import { startServer } from '#server/startServer';
import { FreePlayer } from './FreePlayer';
import { testSiteRoot } from './testSite';

/** A Monday morning. */
const START_TIME = Date.parse('2030-03-04T10:00:00+08:00');

/** The real local server with a database of its own. Its time is that of the page that asked last. */
export class JourneyServer {
  time = START_TIME;
  readonly dataDir = mkdtempSync(join(tmpdir(), 'lantern-'));
  private port = 0;
  private running: Awaited<ReturnType<typeof startServer>> | undefined;

  constructor(private readonly options: Pick<Parameters<typeof startServer>[0], 'nameFor'> = {}) {}

  get address(): string {
    return `http://127.0.0.1:${this.port}/`;
  }

  /** After a `stop` it comes back on the same port with the same data. */
  async start(): Promise<void> {
    const { port, dataDir, options } = this;
    const now = () => this.time;
    this.running = await startServer({
      ...options,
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
    await this.running?.close();
    this.running = undefined;
  }

  /** While nobody is logged in, a free player carries an account on for some days of the server's time. */
  async playDays(days: number, account = 'tester'): Promise<void> {
    await this.stop();
    const file = join(this.dataDir, 'game.sqlite');
    const game = new GameServer({ file, features, now: () => this.time });
    const advance = (seconds: number) => {
      this.time += 1000 * seconds;
    };
    new FreePlayer({ game, advance }, account).playDays(days);
    game.close();
    await this.start();
  }

  dropConnections(): void {
    this.running?.dropConnections();
  }

  async dispose(): Promise<void> {
    await this.stop();
    rmSync(this.dataDir, { recursive: true, force: true });
  }
}
