import { Registry } from '#framework/core/Registry';
import type { TeamPlaces } from './teamRules';

/**
 * The teams of one mode, which are loaded and saved together. When the reply to `load` arrives, pass its teams to
 * `embattleBackList`.
 */
export interface TeamFamily {
  /** Whether the teams can only be saved when none of them is empty. */
  needsEveryTeam?: boolean;
  load(): void;
  save(list: TeamPlaces[]): void;
  /** Called when the player closes the screen. */
  leave?(): void;
}

/** The `TeamFamily` to which each team type belongs. */
export const teamFamilies = new Registry<number, TeamFamily>('the team type');
