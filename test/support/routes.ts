/** Ways through the game that many journeys take. */
import type { Player } from './Player';

export interface EnterOptions {
  /** Any new name starts a new player; "veteran" has everything. */
  account?: string;
  config?: Record<string, unknown>;
  commands?: string[];
}

/** From the login screen to the choice of a server. */
export async function chooseAccount(player: Player): Promise<void> {
  await player.type('loginUi', 'accountInput', player.account);
  await player.tap('loginUi', 'loginBtn');
  await player.sees('selectServerUi', '桃园结义');
}

/** From the choice of a server to the main frame. */
export async function startPlaying(player: Player): Promise<void> {
  await player.tap('selectServerUi', 'startBtn');
  await player.hides('loginBgUi');
  await player.wait(0);
}

export async function enterGame(player: Player): Promise<void> {
  await chooseAccount(player);
  await startPlaying(player);
}
