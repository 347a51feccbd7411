import type { Amount } from '#items/tables';
import { type FirstChargeRow, firstChargeAwards, rewardIdsOf } from './tables';

/** The state of a day's reward. The numbers are those of reply 19420. */
export const DayStatus = { unpaid: 0, waiting: 1, claimable: 2, claimed: 3 } as const;

export interface TierDay {
  id: number;
  status: number;
  award: readonly Amount[];
}

/** A tier of a first-charge offer. A recharge of `need` yuan unlocks a reward for each of its days. */
export interface Tier {
  type: number;
  need: number;
  days: TierDay[];
}

/**
 * Builds a tier with the state of each day. `daysSince` is the number of days since the player reached the tier, and
 * undefined before that.
 */
export function tierOf(row: FirstChargeRow, claimed: readonly number[], daysSince: number | undefined): Tier {
  const statusOf = (id: number, day: number) => {
    if (claimed.includes(id)) return DayStatus.claimed;
    if (daysSince === undefined) return DayStatus.unpaid;
    return day <= Math.max(0, daysSince) ? DayStatus.claimable : DayStatus.waiting;
  };
  const days = rewardIdsOf(row).map((id, day) => ({
    id,
    status: statusOf(id, day),
    award: firstChargeAwards.row(id)?.award ?? [],
  }));
  return { type: row.type, need: row.charge, days };
}

export const claimableDay = ({ days }: Tier) => days.find(({ status }) => status === DayStatus.claimable);

export const allClaimed = (tiers: readonly Tier[]): boolean =>
  tiers.every(({ days }) => days.every(({ status }) => status === DayStatus.claimed));
