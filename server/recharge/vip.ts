import { tasksOfLevel, type VipTaskRow, vipLevels } from '#recharge/vip/tables';
import { ETaskState } from '#tasks/AcvConst';
import { DONE, defineFeature, type Player, refuse } from '../core';
import { grant, Notice } from '../items/rewards';
import { setVipLevel } from '../role/role';
import { defineClaims } from '../tasks/claims';
import { lifetime } from '../tasks/deeds';

const claims = defineClaims('recharge.vip');

const progressOf = (player: Player, { deed, client_value }: VipTaskRow) =>
  Math.min(lifetime.of(player, deed), client_value);

/** The unclaimed tasks of the player's VIP level, as 12401 lists them. */
function openTasks(player: Player) {
  return tasksOfLevel(player.role.vip_lev).flatMap((task) => {
    const { task_id, client_value } = task;
    const progress = progressOf(player, task);
    const status = claims.status(player, task_id, progress >= client_value);
    return status === ETaskState.gain ? [] : { task_id, progress, status };
  });
}

/**
 * Whether the VIP guide can run: it has the player tap a first task that can be claimed, and a second that is not
 * finished.
 */
export function fitsVipGuide(player: Player): boolean {
  const [first, second] = openTasks(player);
  return player.role.vip_lev === 0 && first?.status === ETaskState.finish && second?.status === ETaskState.doing;
}

/** Whether the player has no VIP level yet, and the first task is not finished. */
export const isNearFirstVip = (player: Player): boolean =>
  player.role.vip_lev === 0 && openTasks(player)[0]?.status === ETaskState.doing;

const sendState = (player: Player) =>
  player.send(12401, { vip_lv: player.role.vip_lev, task_list: openTasks(player), buy_list: [] });

export const vip = defineFeature({
  name: 'vip',

  requests: {
    12401: sendState,

    12403(player, { task_id }) {
      const task = tasksOfLevel(player.role.vip_lev).find((row) => row.task_id === task_id) ?? refuse('没有这个任务');
      claims.take(player, task_id, progressOf(player, task) >= task.client_value);
      // Show no popup: the VIP guide goes straight on to its next step.
      grant(player, task.award, Notice.float);
      player.send(12403, { ...DONE, task_id });
    },

    12405(player, { vip_lev }) {
      const level = player.role.vip_lev;
      if (vip_lev !== level + 1 || !vipLevels.row(vip_lev)) refuse('无法激活该等级');
      const done = tasksOfLevel(level).length - openTasks(player).length;
      if (done < (vipLevels.row(level)?.task_num ?? 0)) refuse('完成的任务数量不足');
      // Pay out tasks that are finished but not claimed. The button for the next level replaces the task list, so they
      // could not be claimed any more.
      const finished = tasksOfLevel(level).filter(
        (task) => !claims.has(player, task.task_id) && progressOf(player, task) >= task.client_value,
      );
      for (const { task_id } of finished) claims.take(player, task_id);
      grant(
        player,
        finished.flatMap(({ award }) => award),
      );
      setVipLevel(player, vip_lev);
      player.send(12405, { ...DONE, vip_lev });
    },
  },

  on: {
    deed(player, _deed, advanced) {
      for (const task of tasksOfLevel(player.role.vip_lev)) {
        if (!advanced(lifetime, task.deed, task.client_value)) continue;
        player.send(12402, { task_id: task.task_id, progress: progressOf(player, task) });
      }
    },

    vipChanged: sendState,
  },
});
