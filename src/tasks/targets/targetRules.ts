/*
 * Turns the server's state of the seven-day targets into the tabs a day shows, by joining it with
 * the tables. The tables say which tabs, tasks and gifts exist; the state adds progress, claims
 * and stock. tabsOf() builds the rows of each tab through tasksOf() or giftsOf() and derives the
 * tab's dot from them, and isDayRed() sums up those dots for a day. Nothing here changes the state
 * passed in.
 */
import { type ClaimState, claimableFirst, claimState } from '#kit/claim/claimState';
import type { RecvRecord } from '#net/protocol';
import { FIRST_TASK_TAB, type TargetGiftRow, type TargetTaskRow, targetDays, targetGifts, targetTasks } from './tables';

export type SeTgtInfo = RecvRecord<30901>;

export interface SeTgtTab {
  name: string;
  isGiftTab: boolean;
  tasks: (TargetTaskRow & { progress: number; state: ClaimState })[];
  gifts: (TargetGiftRow & { remain_num: number; price: number })[];
  isRed: boolean;
}

type Day = SeTgtInfo['day_list'][number];

/**
 * The tasks of a tab. If the server's list leaves a task out, it has been claimed, unless it is in the list of
 * withdrawn tasks.
 */
function tasksOf({ deprecate_task_list }: SeTgtInfo, day: Day, goalType: number): SeTgtTab['tasks'] {
  const isWithdrawn = (id: number) => deprecate_task_list.some(({ task_id }) => task_id === id);
  const rows = targetTasks.rows().filter(({ goal_type, task_id }) => goal_type === goalType && !isWithdrawn(task_id));
  return claimableFirst(
    rows.map((row) => {
      // A task missing from the day's list gets its full goal as progress, so one with a goal of 5
      // shows 5 of 5 and claimed.
      const told = day.task_list.find(({ task_id }) => task_id === row.task_id);
      return {
        ...row,
        progress: told?.progress ?? row.client_value,
        state: told ? claimState(told.status) : 'claimed',
      };
    }),
  );
}

/**
 * Gifts that the table lacks are left out. The price is the amount of the first cost entry;
 * without an entry it is 0, which makes the gift free.
 */
function giftsOf(day: Day): SeTgtTab['gifts'] {
  const gifts = day.gift_list.flatMap(({ gift_id, remain_num }) => {
    const row = targetGifts.row(gift_id);
    return row ? { ...row, remain_num, price: row.current_price[0]?.num ?? 0 } : [];
  });
  // Only the sign of the stock counts, so 3 left and 1 left rank the same and the id decides.
  // Stocks of 1, 0 and 1 for gifts 13, 12 and 11 give the order 12, 11, 13.
  return gifts.sort((a, b) => Math.sign(a.remain_num) - Math.sign(b.remain_num) || a.gift_id - b.gift_id);
}

/** The tabs of a day, with sorted rows and their red dots. */
export function tabsOf(info: SeTgtInfo, dayNumber: number): SeTgtTab[] {
  const row = targetDays.row(dayNumber);
  const day = info.day_list.find((each) => each.day === dayNumber);
  // A day unknown to the table or the state has no tabs, and therefore no dot either.
  if (!row || !day) return [];
  const names = row.tab_name.split(',');
  return row.tab_id.split(',').map((id, index) => {
    const isGiftTab = Number(id) < FIRST_TASK_TAB;
    const [tasks, gifts] = isGiftTab ? [[], giftsOf(day)] : [tasksOf(info, day, Number(id)), []];
    // The limit to days already reached applies to free gifts only; a claimable task marks its tab
    // on any day.
    const hasFreeGift = dayNumber <= info.day && gifts.some(({ price, remain_num }) => price === 0 && remain_num > 0);
    const isRed = hasFreeGift || tasks.some(({ state }) => state === 'claimable');
    return { name: names[index] ?? '', isGiftTab, tasks, gifts, isRed };
  });
}

export const isDayRed = (info: SeTgtInfo, day: number): boolean => tabsOf(info, day).some(({ isRed }) => isRed);
