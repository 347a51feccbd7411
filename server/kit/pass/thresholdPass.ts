import type { PassStep } from '#kit/pass/passRules';
import type { PassOfferRow } from '#kit/pass/tables';
import type { Player } from '#server/core';
import { defineTracks, type PassTerm } from './tracks';

interface Rules {
  termOf(player: Player): PassTerm;
  offerOf(termId: number): PassOfferRow | undefined;
  stepsOf(termId: number): readonly PassStep[];
}

/**
 * Defines a pass whose steps open at given numbers of points, such as wins, digs or experience. The feature sends the
 * messages itself.
 */
export function defineThresholdPass(name: string, { termOf, offerOf, stepsOf }: Rules) {
  const tracks = defineTracks(name, termOf);
  return {
    reset: (player: Player): void => void tracks.reset(player),

    /** Everything that the feature's state message needs. */
    standing(player: Player) {
      const { id, end, isOpen } = termOf(player);
      const { points, isAdvanced, marks } = tracks.of(player);
      return { id, end_time: end, status: Number(isOpen), is_adv: Number(isAdvanced), points, marks };
    },

    /** Adds points. While no term is open they are lost. */
    add(player: Player, points: number): void {
      if (termOf(player).isOpen) tracks.of(player).points += points;
    },

    /** Grants the rewards of a step. Returns the step's new `PassMark`, which says what has been claimed. */
    claim(player: Player, need: number) {
      const step = stepsOf(termOf(player).id).find((each) => each.need === need);
      return tracks.claim(player, step, tracks.of(player).points);
    },

    /**
     * Unlocks the rewards that must be paid for, and grants what comes with them. Call this when the player has bought
     * the advanced pass.
     */
    upgrade: (player: Player, productId: number): void => tracks.upgrade(player, offerOf(termOf(player).id), productId),
  };
}
