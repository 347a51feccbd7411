/*
 * Turns a list of amounts into a column keyed by list position from 0, so repeated items keep
 * separate entries.
 */
import type { RewardColumn } from '#idle/tables';
import type { Amount } from '#items/tables';

export const rewardColumn = (rewards: readonly Amount[]): RewardColumn =>
  Object.fromEntries(rewards.map(({ base_id, num }, key) => [key, { base_id, num }]));
