import { onTestFinished } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { onReport } from '#engine/report';
import type { Feature } from '#server/core/feature';
import { GameServer } from '#server/core/GameServer';
import { features as allFeatures } from '#server/features';
import { TestPlayer } from './TestPlayer';

/**
 * The real game server in memory, for the unit tests of handlers. Requests pass through the codec but no socket, so
 * all is synchronous. It closes with the test, and an exception in a handler fails the test.
 */
export class TestServer {
  readonly game: GameServer;
  /** What handlers have thrown. A test that expects some empties the list. */
  readonly problems: unknown[] = [];

  /** `time` is in milliseconds, and at first noon of a Monday, local time. */
  constructor(
    features: readonly Feature[] = allFeatures,
    seed = 1,
    file = ':memory:',
    private time = new Date(2026, 0, 5, 12).getTime(),
  ) {
    useBuiltTables();
    this.game = new GameServer({ file, features, now: () => this.time, seed });
    const stopListening = onReport(({ message, error }) => this.problems.push(new Error(message, { cause: error })));
    onTestFinished(() => {
      stopListening();
      this.game.close();
      if (this.problems.length > 0) throw this.problems[0];
    });
  }

  /** A connection that has not logged in. */
  connect(): TestPlayer {
    return new TestPlayer(this.game);
  }

  /** Logs in and enters, making the role if need be, and carries out the developer commands. */
  enter(account = 'tester', ...commands: string[]): TestPlayer {
    const player = this.connect();
    player.enter(account);
    for (const command of commands) player.command(command);
    return player;
  }

  advance(seconds: number): void {
    this.time += seconds * 1000;
  }
}
