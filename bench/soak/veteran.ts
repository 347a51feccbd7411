import { join } from 'node:path';
import type { SeededRandom } from '#framework/util/SeededRandom';
import { GameServer } from '#server/core/GameServer';
import { features } from '#server/features';
import { heroEntry, heroesOf } from '#server/heroes/roster';
import { entriesOf } from '#server/items/bag';
import { JourneyServer } from '#test/support/JourneyServer';
import type { Player } from '#test/support/Player';
import { enterGame } from '#test/support/routes';
import { withPlayer } from '../withPlayer';
import { hostileName } from './hostileNames';
import type { SavedState } from './mirror';
import { FAILED } from './run';
import { writeStrangeWords } from './strangers';

const pageOf = (player: Player) => player.script<typeof import('./soak.page')>('soak');

export type SoakPage = ReturnType<typeof pageOf>;

const ACCOUNT = 'veteran';
const nameFor = (dice: SeededRandom) => hostileName(dice.int(0, 9999));

type Work<Result> = (page: SoakPage, player: Player) => Promise<Result>;

/** Logs in the account "veteran", which has everything, on a server where all other players have hostile names. */
export const withVeteran = <Result>(run: string, seed: number, work: Work<Result>): Promise<Result> =>
  atLogin(run, seed, {}, async (page, player) => {
    player.account = ACCOUNT;
    await enterGame(player);
    return work(page, player);
  });

/** Opens the login screen, with random numbers from the seed and a network that the run controls. */
export function atLogin<Result>(
  run: string,
  seed: number,
  config: Record<string, unknown>,
  work: Work<Result>,
): Promise<Result> {
  return withPlayer(async (player, server) => {
    // A second game server on the same save file. It reads what the real one has committed, independently of the
    // client.
    const save = new GameServer({
      file: join(server.dataDir, 'game.sqlite'),
      features,
      now: () => server.time,
      nameFor,
    });
    const savedState = (roleId: number): SavedState =>
      save.asPlayer(roleId, (saved) => ({
        role: saved.role,
        bag: entriesOf(saved),
        roster: heroesOf(saved).map((hero) => heroEntry(saved, hero)),
      }));
    try {
      writeStrangeWords(save, ACCOUNT);
      player.page.on('console', (message) => message.text().startsWith(FAILED) && console.log(message.text()));
      await player.page.exposeFunction('savedState', savedState);
      await player.page.exposeFunction('dropConnections', () => server.dropConnections());
      // Uses a small window, where a frame costs far less to draw. The stage keeps its size.
      await player.page.setViewportSize({ width: 180, height: 320 });
      await player.open(config);
      await pageOf(player).start(run, seed);
      return await work(pageOf(player), player);
    } finally {
      save.close();
    }
  }, new JourneyServer({ nameFor }));
}
