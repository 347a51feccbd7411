import { BASE_ID_HERO_EXP, BASE_ID_ICON } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { endlessFirstAwards, endlessStages } from '../tables';
import { type EndlessRunTotal, FULL_PAY_STAGES, PLAIN_PAY } from './ETConst';

/** The reward for passing a stage, if the player has passed `earlier` others that day. */
export function stagePay(stage: number, earlier: number): readonly Amount[] {
  if (earlier < FULL_PAY_STAGES) return endlessStages.row(stage)?.award ?? [];
  return [
    { base_id: BASE_ID_ICON, num: PLAIN_PAY.coin },
    { base_id: BASE_ID_HERO_EXP, num: PLAIN_PAY.exp },
  ];
}

/** The sum of a day's rewards. `stages` must be in the order in which they were passed. */
export function totalPay(stages: readonly number[]): EndlessRunTotal {
  const pay = stages.flatMap(stagePay);
  const sumOf = (id: number) => pay.reduce((sum, { base_id, num }) => sum + (base_id === id ? num : 0), 0);
  return { coin: sumOf(BASE_ID_ICON), exp: sumOf(BASE_ID_HERO_EXP) };
}

/** The stage of the next unclaimed first-pass reward; `undefined` once all are claimed. */
export const nextFirstAward = (claimed: readonly number[]): number | undefined =>
  Object.keys(endlessFirstAwards.value ?? {})
    .map(Number)
    .find((stage) => !claimed.includes(stage));

export const stageName = (stage: number): string => endlessStages.row(stage)?.name ?? '';
