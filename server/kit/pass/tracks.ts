import { markOf, owed, type PassMark, type PassStanding, type PassStep, withMarks } from '#kit/pass/passRules';
import type { PassOfferRow } from '#kit/pass/tables';
import { definePeriod, definePeriodicState, type Player, refuse } from '#server/core';
import { grant } from '#server/items/rewards';

/**
 * One term of a pass. When `number` changes, the player's points and claims start again. `id` selects the pass's rows.
 */
export interface PassTerm {
  number: number;
  id: number;
  start: number;
  end: number;
  isOpen: boolean;
}

/**
 * Defines the terms of a pass. Each lasts `days` days and is followed by the next at once. Their ids run from 1 to
 * `kinds`, then start again. The pass is open from role level `level` on.
 */
export function rollingTerms({ days, kinds = 1, level = 1 }: { days: number; kinds?: number; level?: number }) {
  const period = definePeriod({ days });
  return ({ world, role }: Player): PassTerm => {
    const { number, start, end } = period.at(world);
    return { number, start, end, id: (Math.max(0, number - 1) % kinds) + 1, isOpen: role.lev >= level };
  };
}

/**
 * What both kinds of pass share: the points of a term, the free rewards, and the further rewards for players who buy
 * the advanced pass.
 */
export function defineTracks(name: string, termOf: (player: Player) => PassTerm) {
  const state = definePeriodicState(
    name,
    (player) => termOf(player).number,
    () => ({ points: 0, isAdvanced: false, marks: [] as PassMark[] }),
  );
  const needOpen = (player: Player) => termOf(player).isOpen || refuse('活动未开启');

  return {
    ...state,
    needOpen,

    /**
     * Grants the rewards of a step that the player has earned but not claimed. `reached` is the player's number of
     * points or levels. Returns which rewards of the step are claimed now.
     */
    claim(player: Player, step: PassStep | undefined, reached: number): PassMark {
      needOpen(player);
      if (!step) refuse('没有这个奖励');
      if (reached < step.need) refuse('尚未达成');
      const saved = state.of(player);
      const standing: PassStanding = { ...saved, isOpen: true, reached };
      const { free, advanced } = owed(step, standing);
      if (!free && !advanced) refuse('没有可领取的奖励');
      const mark = { ...markOf(standing, step.need), is_reward: 1, is_adv_reward: Number(saved.isAdvanced) };
      saved.marks = withMarks(saved.marks, [mark]);
      grant(player, [...(free ? step.free : []), ...(advanced ? step.advanced : [])]);
      return mark;
    },

    upgrade(player: Player, offer: PassOfferRow | undefined, productId: number): void {
      needOpen(player);
      if (offer?.charge_id !== productId) refuse('商品未上架');
      if (state.of(player).isAdvanced) refuse('本期已购买');
      state.of(player).isAdvanced = true;
      grant(player, offer.buy_preview);
    },
  };
}
