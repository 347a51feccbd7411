/*
 * Gives one gift in each run of the half-year activity. Request 19360 shows the gift and marks it
 * as seen, and 19361 pays it out. When the run is no longer open, a gift that was seen but not
 * claimed is sent by mail. Both ways of paying set `reward_status` in the same run state, so the
 * gift is paid once.
 */
import { HALF_YEAR_ACTIVITY, halfYearGifts } from '#activities/small/halfYear/tables';
import { activityStatus } from '#framework/ComCt';
import { defineRunState, needOpen, openRunOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, refuse } from '#server/core';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { toGoods } from '#server/tasks/claims';

/** `isSeen` is set once the client has asked for the gift while the activity was open. */
const state = defineRunState('halfYearGift', () => ({ reward_status: 0, isSeen: false }));

/**
 * The gift depends on the run, and a run without a row gives an empty list.
 */
const giftOf = ({ unique_id }: Run) => halfYearGifts.row(unique_id)?.award ?? [];

export const halfYearGift = defineFeature({
  name: 'halfYearGift',

  requests: {
    19360(player) {
      const run = openRunOf(player, HALF_YEAR_ACTIVITY);
      if (!run) return;
      const mine = state.of(player, run);
      mine.isSeen = true;
      // `mine` is spread last, so its fields win over fields of the same name in the run.
      player.send(19360, { ...run, ...mine, gift: toGoods(giftOf(run)) });
    },

    19361(player) {
      const run = needOpen(player, HALF_YEAR_ACTIVITY);
      const mine = state.of(player, run);
      if (mine.reward_status) refuse('奖励已领取');
      mine.reward_status = 1;
      player.send(19361, DONE);
      grant(player, giftOf(run));
    },
  },

  on: {
    activityChanged(player, run) {
      if (run.activity_id !== HALF_YEAR_ACTIVITY || run.status === activityStatus.open) return;
      const mine = state.of(player, run);
      // A player who never asked for the gift during the run gets no mail.
      if (mine.reward_status || !mine.isSeen) return;
      mine.reward_status = 1;
      mailUnclaimed(player, '半年庆典', giftOf(run));
    },
  },
});
