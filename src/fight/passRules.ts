/** When the button that skips or leaves a fight is visible, how it is labelled, and who may use it. */
import { ERoundFightType as Type } from './FightConst';
import type { FightRecord } from './record';

type Heading = Pick<FightRecord, 'type' | 'record_type' | 'result' | 'is_skip'>;

const CAMPAIGN_PASS_LEVEL = 6;
export const SKIP_LEVEL = 30;
const LAST_FORCED_ROUND = 2;

/**
 * In live fights of these types, the skip button is visible from the start only if the player has won and had asked to
 * skip.
 */
const WATCHED: readonly number[] = [
  ...[Type.adventure, Type.actBs, Type.hyBs],
  ...[Type.fairyland_wei, Type.fairyland_shu, Type.fairyland_wu, Type.fairyland_qun],
];

export const isStored = ({ record_type }: Pick<Heading, 'record_type'>): boolean => record_type > 0;

export function isPassShownAtStart(record: Heading, roleLevel: number): boolean {
  if (isStored(record)) return true;
  if (record.type === Type.hangup) return roleLevel >= CAMPAIGN_PASS_LEVEL;
  return !WATCHED.includes(record.type) || (record.result === 1 && record.is_skip !== 0);
}

export const isPassShownInRound = ({ type }: Heading, round: number): boolean =>
  type !== Type.hangup && round > LAST_FORCED_ROUND;

/** Whether the button says "leave" instead of "skip". */
export const isLeaveButton = (record: Heading): boolean =>
  record.type === Type.chanllage ||
  (isStored(record) && record.type !== Type.endlessTrial && record.type !== Type.kflol);

/** Who may skip a fight. `role` is the player, with the total that the player has ever recharged (`money`). */
export const maySkip = (record: Heading | undefined, role: { lev: number; money: number } | undefined): boolean =>
  (record !== undefined && (isStored(record) || record.type === Type.chanllage)) ||
  (role !== undefined && (role.lev >= SKIP_LEVEL || role.money > 0));
