/*
 * Connects the festival's targets to the shared run goals, which hold progress and claims. Deeds
 * are booked there, and the list is sent again when booking reports a change or after a claim;
 * this code adds the fields that the client's list needs.
 */
import { FestivalActivity } from '#activities/festivals/MidAutumnActivityConst';
import { festivalTargets } from '#activities/festivals/tables';
import { headerOf } from '#server/calendar/calendar';
import { DONE, defineFeature, type Player } from '#server/core';
import { defineRunGoals } from '#server/kit/runGoals';
import { ETaskState } from '#tasks/AcvConst';

const ids = FestivalActivity.targets;

const goals = defineRunGoals('festival.targets', { ids, subject: '厉兵秣马', goalsOf: () => festivalTargets.rows() });

function sendState(player: Player): void {
  // The count sent is capped at the target: a value of 12 for a target of 10 goes out as 10 of 10.
  const list = goals.list(player).map((goal) => ({
    ...goal,
    finish_times: Math.min(goal.value, goal.target),
    all_times: goal.target,
    had_reward_times: Number(goal.status === ETaskState.gain),
  }));
  player.send(19425, { ...headerOf(player, ...ids), list });
}

export const festivalTargetList = defineFeature({
  name: 'festivalTargets',

  requests: {
    19425: sendState,

    19426(player, { id }) {
      goals.claim(player, id);
      player.send(19426, { ...DONE, msg: '领取成功' });
      sendState(player);
    },
  },

  on: {
    deed(player, deed, _advanced, gained) {
      if (goals.book(player, deed, gained)) sendState(player);
    },
    activityChanged: goals.settle,
  },
});
