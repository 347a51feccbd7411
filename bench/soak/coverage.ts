import type { ViewId } from '#framework/view/ViewConst';
import type { Figure } from '../measure';
import type { Outcome } from './run';

/** With this many seeds, the taps must reach nine in ten of the views that a player can open. */
const ENOUGH_SEEDS = 5;
const MOST_MISSED = 0.1;

/** Views that no player can open by taps, grouped by the reason. */
const BEYOND_TAPS: Record<string, ViewId[]> = {
  'only the developer panel opens them': ['hgModelTest'],
  'no button leads there': [
    'giftExchangeUi',
    'headBorderTipsUi',
    'midAutumnKitRecruitAwardUi',
    'propitiousActivityRankAwardUi',
    'swingGiftEffectNewUi',
    'xjSelUi',
  ],
  'only other platforms and newer clients have them': ['scsmUi', 'updateUi'],
};

/** The views that none of the seeds' taps has opened. */
export function coverage(runs: NonNullable<Outcome['views']>[]): Figure[] {
  const beyond = new Set<string>(Object.values(BEYOND_TAPS).flat());
  const reachable = new Set(runs.flatMap(({ registered }) => registered).filter((id) => !beyond.has(id)));
  const opened = new Set(runs.flatMap((run) => run.opened));
  const missed = [...reachable].filter((id) => !opened.has(id));
  if (runs.length === 0) return [];
  const share = Math.round(100 * (1 - missed.length / reachable.size));
  console.log(
    `Taps opened ${share}% of the ${reachable.size} views within reach; not ${missed.join(' ') || 'one missed'}\n`,
  );
  return [
    {
      name: `views that the taps of ${runs.length} seeds have missed`,
      value: missed.length,
      atMost: runs.length < ENOUGH_SEEDS ? reachable.size : Math.floor(reachable.size * MOST_MISSED),
      unit: `of ${reachable.size}`,
    },
  ];
}
