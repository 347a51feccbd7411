import { assign } from '#engine/assign';
import { type GuideRow, guides } from '#hub/guide/tables';
import { compoundOf } from '#items/catalogue';
import { checkRoleName, DONE, defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { ERecruitType } from '#shop/recruit/RecruitConst';
import { quickCounts } from '../idle/gains';
import { hasAwardToClaim } from '../idle/progress';
import { entriesOf } from '../items/bag';
import { fitsVipGuide } from '../recharge/vip';
import { secondsToFree } from '../shop/recruit';
import { hasOpenDailyTask } from '../tasks/daily';
import { hasClaimedLoginDay } from '../tasks/login/loginRewards';
import { isAtFirstSignIn } from '../tasks/welfare/signIn';

type Need = (player: Player) => boolean;

declare module '../core/feature' {
  interface Feature {
    /**
     * By guide: whether the player can do what it has them tap. One who has skipped the guide before, or gone ahead
     * alone, may not have it, and would be held at a step that cannot be done or made to pay for a free draw. The guide
     * then counts as done.
     */
    guideNeeds?: Partial<Record<number, Need>>;
  }
}

const progress = defineState('tutorial', () => ({
  done: [] as number[],
  /** Whether the client of this connection runs guides, and the last one that it was sent. */
  asked: false,
  sent: 0,
}));

/** The guides in the order in which each names the one before. */
function chain(after = 0): GuideRow[] {
  const next = guides.rows().find(({ prev }) => prev === after);
  return next ? [next, ...chain(next.id)] : [];
}

function sendDueGuide(player: Player): void {
  const state = progress.of(player);
  if (!state.asked || player.role.rename_cnt === 0) return;
  // In the order of the chain, but one that waits for its level does not hold up those behind it.
  const due = chain().find(({ id, lev }) => lev <= player.role.lev && !state.done.includes(id));
  if (!due || due.id === state.sent) return;
  if (player.world.server.options.features.some(({ guideNeeds }) => guideNeeds?.[due.id]?.(player) === false)) {
    state.done.push(due.id);
    sendDueGuide(player);
    return;
  }
  state.sent = due.id;
  player.send(11201, { id: due.id });
}

/** Counts the guides before one as done; without one, all. */
function skipTo(player: Player, guideId?: number): void {
  const ids = chain().map(({ id }) => id);
  if (guideId !== undefined && !ids.includes(guideId)) refuse('没有这个引导');
  progress.of(player).done = guideId === undefined ? ids : ids.slice(0, ids.indexOf(guideId));
}

export const tutorial = defineFeature({
  name: 'tutorial',

  requests: {
    11201(player) {
      assign(progress.of(player), { asked: true, sent: 0 });
      sendDueGuide(player);
    },

    11202(player, { id }) {
      if (!guides.row(id)) refuse('没有这个引导');
      const { done } = progress.of(player);
      if (!done.includes(id)) done.push(id);
      player.send(11202, { ...DONE, id });
      sendDueGuide(player);
    },

    12071(player, { name, sex }) {
      const { role } = player;
      if (role.rename_cnt > 0) refuse('主公已有名字');
      if (name !== role.name) checkRoleName(player.world, name);
      assign(role, { name, sex: wholeNumber(sex, 0, 1), rename_cnt: 1 });
      player.emit('named');
      player.send(12071, DONE);
    },
  },

  guideNeeds: {
    100010: (player) => secondsToFree(player, ERecruitType.war) === 0,
    100240: hasAwardToClaim,
    100030: (player) =>
      entriesOf(player).some((entry) => entry.quantity >= (compoundOf(entry.base_id)?.num ?? Infinity)),
    100070: (player) => secondsToFree(player, ERecruitType.famous) === 0,
    100080: (player) => quickCounts(player).left_free_count > 0,
    100110: fitsVipGuide,
    100150: hasOpenDailyTask,
    100160: (player) => !hasClaimedLoginDay(player, 1),
    100170: isAtFirstSignIn,
  },

  commands: {
    跳过引导: (player, [id]) => skipTo(player, id === undefined ? undefined : wholeNumber(id, 1)),
  },

  on: {
    entered(player) {
      progress.of(player).asked = false;
    },

    // Not on `levelChanged`: a guide sent ahead of the level-up's popup would be skipped by it.
    heartbeat: sendDueGuide,

    veteran(player) {
      player.role.rename_cnt = Math.max(player.role.rename_cnt, 1);
      skipTo(player);
    },
  },
});
