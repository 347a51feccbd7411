/*
 * Joins the pass tables to what the views need: the city button of a pass, its pictures and offer
 * text, and the row of one of its tasks. These are plain lookups that keep no state.
 */
import { EActivityId } from '#hub/city/NCityConst';
import type { PassLook } from '#kit/pass/LevelledPass';
import type { PassTaskKind } from '#kit/pass/tables';
import { EZLType } from '../AcvConst';
import { passes, passLooks, passMonthTasks, passPicture, passWeekTasks } from './tables';

/** The city button of each pass. */
export const PASS_BUTTONS = [
  { kind: EZLType.type1, button: EActivityId.zhanling1 },
  { kind: EZLType.type2, button: EActivityId.zhanling2 },
  { kind: EZLType.type3, button: EActivityId.zhanling3 },
];

const gold = (words: string) => `<font color='#ffba00'>${words}</font>`;
const FIRST_OFFER = `解锁高阶战令，激活专属奖励${gold('+直升15级')}`;
const LATER_OFFER = `解锁高阶战令，激活进阶${gold('专属奖励+直升15级')}\n解锁立获${gold('限定称号+限定气泡')}`;

/**
 * Gives undefined for a kind without a row of pictures. If just the pass row is missing, the
 * experience item becomes 0.
 */
export function lookOf(kind: number): PassLook | undefined {
  const row = passLooks.row(kind);
  return (
    row && {
      levelBanner: passPicture(row.banner1_ui),
      taskBanner: passPicture(row.banner2_ui),
      offerBanner: passPicture(row.flag_ui),
      badges: [passPicture(row.common_ui), passPicture(row.advance_ui)],
      offerDesc: kind === EZLType.type1 ? FIRST_OFFER : LATER_OFFER,
      expItem: passes.row(kind)?.exp_item_id ?? 0,
    }
  );
}

/**
 * Both ids must match, since one table holds the tasks of every pass and `task_id` alone doesn't
 * name the pass.
 */
export const taskRowOf = (kind: number, period: PassTaskKind, taskId: number) =>
  (period === 'week' ? passWeekTasks : passMonthTasks)
    .rows()
    .find(({ id, task_id }) => id === kind && task_id === taskId);
