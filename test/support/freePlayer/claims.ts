/*
 * Collects a bot's waiting rewards, usually by reading a list and then sending one request for
 * each entry that is done or not yet marked as claimed. claimAll runs the helpers in turn on the
 * same bot, and they pass nothing to each other. The answer to a claim is looked at only for
 * achievements, where it decides whether to go round again.
 */
import { ETaskState } from '#tasks/AcvConst';
import type { FreePlayer } from '../FreePlayer';
import { visitActivities } from './activities';
import { claimStages } from './campaign';

/** The login rewards last for at most this many days. */
const LOGIN_DAYS = 8;
const isDone = ({ status }: { status: number }) => status === ETaskState.finish;

function claimTasks(bot: FreePlayer): void {
  for (const { task_id } of bot.look(30501).task_list.filter(isDone)) bot.ask(30503, { task_id });
  // Read again after the task claims, so that boxes which those claims have finished are included.
  const { active_list } = bot.look(30501);
  for (const [index, box] of active_list.entries()) if (isDone(box)) bot.ask(30504, { index: index + 1 });
  // Claiming an achievement shows the next one of its kind, so this goes on until none is left.
  const claimAchievements = () =>
    bot.look(12501).achieve_list.filter((achievement) => isDone(achievement) && bot.ask(12503, { id: achievement.id }));
  // Only accepted claims are counted, so an achievement that stays done but is refused cannot keep
  // this going.
  while (claimAchievements().length > 0);
}

function claimTargets(bot: FreePlayer): void {
  const { day_list, treasure_list } = bot.look(30901);
  const due = day_list.flatMap(({ task_list }) => task_list.filter(isDone));
  for (const { task_id } of due) bot.ask(30904, { task_id });
  // The boxes are tried only if a task was due, and are numbered from 1.
  if (due.length > 0) for (const index of treasure_list.keys()) bot.ask(30905, { treasure_id: index + 1 });
}

function claimWelfare(bot: FreePlayer): void {
  const { is_sign, is_cont_award } = bot.look(30101);
  if (!is_sign) bot.ask(30102);
  if (!is_cont_award) bot.ask(30103);
  if (!bot.look(30108).is_reward) bot.ask(30115);
  const { day, day_list } = bot.look(30801);
  // On day 3 with only day 1 in day_list, this asks for days 2 and 3.
  for (let each = 1; each <= Math.min(day, LOGIN_DAYS); each++) {
    if (!day_list.some((claimed) => claimed.day === each)) bot.ask(30802, { day: each });
  }
  for (const task of bot.look(31101).task_list.filter(isDone)) bot.ask(31104, task);
  for (const { type, left_times } of bot.look(30701).tax_list) if (left_times > 0) bot.ask(30702, { type });
}

function claimVip(bot: FreePlayer): void {
  for (const { task_id } of bot.look(12401).task_list.filter(isDone)) bot.ask(12403, { task_id });
  bot.ask(12405, { vip_lev: bot.role.vip_lev + 1 });
}

function claimPass(bot: FreePlayer): void {
  const { week_tasks, month_tasks, lev, lev_award, status } = bot.look(19122);
  if (!status) return;
  for (const { id } of week_tasks.filter(isDone)) bot.ask(19130, { id });
  for (const { id } of month_tasks.filter(isDone)) bot.ask(19131, { id });
  const claimed = lev_award.map((mark) => mark.lev);
  // At lev 3 with a mark for level 2, this asks for levels 1 and 3.
  for (let level = 1; level <= lev; level++) if (!claimed.includes(level)) bot.ask(19129, { lev: level });
}

/** Claims everything that is waiting: stages, tasks, welfare, passes and mail. */
export function claimAll(bot: FreePlayer): void {
  claimStages(bot);
  claimTasks(bot);
  claimTargets(bot);
  claimWelfare(bot);
  claimVip(bot);
  claimPass(bot);
  visitActivities(bot);
  bot.ask(16007);
}
