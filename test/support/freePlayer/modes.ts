import type { FreePlayer } from '../FreePlayer';
import { guildModes } from './guild';
import { ladders } from './ladders';
import { outings } from './outings';
import { trials } from './trials';

/** A mode with the role level that opens it. */
export interface Mode {
  name: string;
  level(): number;
  /** Plays it as far as it goes now. Gives the outcomes of its fights; nothing while it is shut. */
  play(bot: FreePlayer): boolean[] | undefined;
}

export const modes: readonly Mode[] = [...trials, ...guildModes, ...outings, ...ladders];
