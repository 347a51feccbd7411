import type { Amount } from '#items/tables';
import type { ServerMark, ShownPlayer } from '../player/looks';

/** Somebody who can be challenged. All its texts are plain. */
export interface Opponent {
  player: ShownPlayer;
  server?: ServerMark;
  /** Beneath the name, such as the points and the power. */
  lines: readonly string[];
  /** A tap on the figure. */
  look?(): unknown;
  action?: { caption: string; cost?: Amount; run(): unknown };
}
