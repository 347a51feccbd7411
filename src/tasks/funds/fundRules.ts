import type { RecvRecord } from '#net/protocol';
import { type FundDayRow, fundRows, getAwardList } from './tables';

export interface Fund {
  id: number;
  price: number;
  /** The number of the term. 0 is the old kind of fund, in which only the current day's reward can be claimed. */
  term: number;
  day: number;
  /** The time from which rewards can be claimed. */
  aTime: number;
  /** The time at which claiming ends. */
  eTime: number;
  isHeld: boolean;
  hasCard: boolean;
  canClaim: boolean;
  days: (FundDayRow & { isClaimed: boolean })[];
}

/** The funds in a reply, together with their table rows. */
export const fundsOf = ({ fund_list, card_list }: RecvRecord<12303>): Fund[] =>
  fundRows.rows().flatMap(({ fund_id: id, month_id, price }) => {
    const entry = fund_list.findLast((each) => each.id === id);
    if (!entry) return [];
    const { term_id: term, day, active_time: aTime, expire_time: eTime, fund_status, reward_his } = entry;
    const claimed = reward_his.map(({ reward_id }) => reward_id);
    return {
      id,
      price,
      term,
      day,
      aTime,
      eTime,
      isHeld: fund_status !== 0,
      hasCard: card_list.some((card) => card.id === month_id),
      canClaim: day > claimed.length,
      days: getAwardList(id, term).map((row) => ({ ...row, isClaimed: claimed.includes(row.id) })),
    };
  });
