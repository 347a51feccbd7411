import type { Amount } from '#items/tables';
import type { ServerMark, ShownPlayer } from '../player/looks';

/** A player who can be challenged. All texts are plain text, not markup. */
export interface Opponent {
  player: ShownPlayer;
  server?: ServerMark;
  /** The lines below the name, such as the points and the power. */
  lines: readonly string[];
  /** Called when the player taps the figure. */
  look?(): unknown;
  action?: { caption: string; cost?: Amount; run(): unknown };
}
