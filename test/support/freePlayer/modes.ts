import type { FreePlayer } from '../FreePlayer';
import { guildModes } from './guild';
import { ladders } from './ladders';
import { outings } from './outings';
import { trials } from './trials';

/** A mode, and the role level that opens it. */
export interface Mode {
  name: string;
  level(): number;
  /**
   * Plays the mode as far as possible today. Returns whether each fight was won; undefined while the mode is closed.
   */
  play(bot: FreePlayer): boolean[] | undefined;
}

export const modes: readonly Mode[] = [...trials, ...guildModes, ...outings, ...ladders];
