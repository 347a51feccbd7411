import type { Audience } from '#heroes/roster/heroPort';

/** What the fight asks of the features above it. Their modules fill it with `fillPort`. */
export const fightPort = {
  /** The name of the league whose matching is under way. */
  matchingLeague: (): string | undefined => undefined,
  /** Whether a match, or the next fight of one, has been asked for and not come yet. */
  isMatchComing: (): boolean => false,
  /** Whether the league screen in use is that of the mirror league. */
  isMirrorLeague: (): boolean => false,
  /** Whether the endless trial has played its last record. */
  isEndlessOver: (): boolean => true,

  // The campaign, after a fight of any kind
  /** Draws the challenge button, which waits while a fight goes on. */
  offerChallenge(): void {},
  /** Lets the army on the map march on. */
  marchOn(): void {},
  /** Shows the banner of the stage that a victory has reached. */
  announceStage(): void {},

  /** Opens the list of halos with this one marked. */
  showHalo: (_haloId: number): void => {},
  /** Whether the player last read the chat of all servers. */
  isCrossChat: (): boolean => false,
  /** Posts a link to the duel that has just ended; whether it left. */
  shareDuel: (_audience: Audience, _names: readonly string[]): boolean => false,
};
