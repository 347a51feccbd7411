import { bossAwards, openingTasks } from '#idle/tables';
import { wonStages } from '#server/idle/progress';
import type { FreePlayer } from '../FreePlayer';

/** Empties the idle chest and uses the day's free quick idle. */
export function collectIdle(bot: FreePlayer): void {
  bot.ask(14103);
  while (bot.look(14101).left_free_count > 0 && bot.ask(14105));
}

/** Claims the rewards of the stages won so far. */
export function claimStages(bot: FreePlayer): void {
  const won = bot.player.act(wonStages);
  const { reward_ids, show_new_task } = bot.look(14101);
  const claimed = new Set(reward_ids.map(({ id }) => id));
  for (const { stage_id } of bossAwards.rows()) {
    if (stage_id <= won && !claimed.has(stage_id)) bot.ask(14104, { id: stage_id });
  }
  if (show_new_task) for (const { id, stage_id } of openingTasks.rows()) if (stage_id <= won) bot.ask(14122, { id });
  while (bot.ask(14109));
}

/** Fights stage after stage until a fight is lost or refused. Returns the number of stages won. */
export function clearCampaign(bot: FreePlayer): number {
  for (let won = 0; ; won++) {
    const { need_to_active } = bot.look(14101);
    if (need_to_active) bot.ask(14108, { chapter_id: need_to_active });
    if (bot.look(14102).res !== 1) return won;
  }
}
