import { Registry } from '#framework/core/Registry';
import type { TeamPlaces } from './teamRules';

/** The teams of one mode, which are loaded and saved together. Pass the reply to `load` on to `embattleBackList`. */
export interface TeamFamily {
  /** Whether the teams can only be saved when none of them is empty. */
  needsEveryTeam?: boolean;
  load(): void;
  save(list: TeamPlaces[]): void;
  /** Called when the player closes the screen. */
  leave?(): void;
}

/** The family of each team type. All types of a family have the same row. */
export const teamFamilies = new Registry<number, TeamFamily>('the team type');
