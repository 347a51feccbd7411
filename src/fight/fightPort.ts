import type { Audience } from '#heroes/roster/heroPort';

/** What the fight needs from features that it must not import. Their modules provide it with `fillPort`. */
export const fightPort = {
  /** The name of the league that is looking for an opponent; undefined if none is. */
  matchingLeague: (): string | undefined => undefined,
  /** Whether a match, or the next fight of a match, has been requested and has not arrived yet. */
  isMatchComing: (): boolean => false,
  /** Whether the open league screen belongs to the mirror league. */
  isMirrorLeague: (): boolean => false,
  /** Whether the endless trial has played its last record. */
  isEndlessOver: (): boolean => true,

  /** Updates the campaign's challenge button, which has no red dot during a campaign fight. */
  offerChallenge(): void {},
  /** Lets the formation on the idle map walk on. */
  marchOn(): void {},
  /** Shows the banner for the stage that a victory has unlocked. */
  announceStage(): void {},

  /** Opens the list of halos with the given one marked. */
  showHalo: (_haloId: number): void => {},
  /** Whether the chat is on the channel of all servers. */
  isCrossChat: (): boolean => false,
  /** Posts a link to the duel that has just ended. Returns whether the message was sent. */
  shareDuel: (_audience: Audience, _names: readonly string[]): boolean => false,
};
