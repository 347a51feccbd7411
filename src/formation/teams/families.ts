import { Registry } from '#framework/core/Registry';
import type { TeamPlaces } from './teamRules';

/** The teams of one mode, which are loaded and saved together. The reply to `load` goes to `embattleBackList`. */
export interface TeamFamily {
  /** Whether an empty team keeps the others from being saved. */
  needsEveryTeam?: boolean;
  load(): void;
  save(list: TeamPlaces[]): void;
  /** The screen is closing. */
  leave?(): void;
}

/** By team type: every type of a family has the family as its row. */
export const teamFamilies = new Registry<number, TeamFamily>('the team type');
