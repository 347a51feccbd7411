import { onTestFinished, vi } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { onReport } from '#engine/report';
import type { Feature } from '#server/core/feature';
import { GameServer } from '#server/core/GameServer';
import { Store } from '#server/core/Store';
import { features as allFeatures } from '#server/features';
import { loginRecord, newRoleRecord, TestPlayer } from './TestPlayer';

const VETERAN = 'veteran';

/**
 * The documents that a new server saves for its veteran. Creating them takes longer than most tests, so later servers
 * copy them.
 */
let veteran: Parameters<Store['write']>[] | undefined;

const NOON = new Date(2026, 0, 5, 12).getTime();

/**
 * The real game server in memory, for unit tests of handlers. Requests are encoded and decoded but use no socket, so
 * every call is synchronous. It closes with the test. An exception in a handler fails the test.
 */
export class TestServer {
  private readonly server: GameServer;
  /**
   * Whether this server has the default options and nothing has happened on it yet. Only then can it copy the veteran
   * that another server has created.
   */
  private isNew: boolean;
  /** The exceptions that handlers have thrown. A test that expects some must empty the list. */
  readonly problems: unknown[] = [];

  /** `time` is in milliseconds. The default is noon on a Monday, local time. */
  constructor(
    features: readonly Feature[] = allFeatures,
    seed = 1,
    file = ':memory:',
    private time = NOON,
  ) {
    useBuiltTables();
    this.server = new GameServer({ file, features, now: () => this.time, seed });
    this.isNew = features === allFeatures && seed === 1 && file === ':memory:' && time === NOON;
    const stopListening = onReport(({ message, error }) => this.problems.push(new Error(message, { cause: error })));
    onTestFinished(() => {
      stopListening();
      this.server.close();
      if (this.problems.length > 0) throw this.problems[0];
    });
  }

  get game(): GameServer {
    this.isNew = false;
    return this.server;
  }

  /** Opens a connection without logging in. */
  connect(): TestPlayer {
    return new TestPlayer(this.game);
  }

  /** Logs in, creating the role if there is none, and carries out the developer commands. */
  enter(account = 'tester', ...commands: string[]): TestPlayer {
    if (account === VETERAN && this.isNew) this.makeVeteran();
    const player = this.connect();
    player.enter(account);
    for (const command of commands) player.command(command);
    return player;
  }

  advance(seconds: number): void {
    this.isNew = false;
    this.time += seconds * 1000;
  }

  private makeVeteran(): void {
    if (veteran) {
      const saved = veteran;
      this.game.transact(({ documents }) => {
        for (const [kind, id, json] of saved) documents.put(kind, id, JSON.parse(json));
      });
      return;
    }
    const write = vi.spyOn(Store.prototype, 'write');
    const player = this.connect();
    player.request(10000, loginRecord(VETERAN));
    player.request(10004, newRoleRecord(VETERAN));
    veteran = write.mock.calls;
    write.mockRestore();
  }
}
