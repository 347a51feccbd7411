import { assign } from '#engine/assign';
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { isSequel, startsInCity } from '#hub/guide/guideRules';
import { type GuideRow, guides } from '#hub/guide/tables';
import { compoundOf } from '#items/catalogue';
import {
  checkRoleName,
  DONE,
  defineFeature,
  defineState,
  MINUTE,
  type Player,
  refuse,
  wholeNumber,
} from '#server/core';
import { ERecruitType } from '#shop/recruit/RecruitConst';
import type { Deed } from '#tasks/deeds';
import { lineUpOf } from '../formation/lineUps';
import { heroesOf } from '../heroes/roster';
import { quickCounts } from '../idle/gains';
import { hasAwardToClaim, wonStages } from '../idle/progress';
import { entriesOf } from '../items/bag';
import { fitsVipGuide, isNearFirstVip } from '../recharge/vip';
import { secondsToFree } from '../shop/recruit';
import { fitsMarketGuide } from '../shop/refreshShops';
import { lifetime } from '../tasks/deeds';
import { hasClaimedLoginDay } from '../tasks/login/loginRewards';
import { isAtFirstSignIn } from '../tasks/welfare/signIn';

type Need = (player: Player) => boolean;

declare module '../core/feature' {
  interface Feature {
    /**
     * By guide: whether the guide still teaches the player something, and the player can do what it asks. If not, the
     * guide is skipped and counts as done. Otherwise it could get stuck at an impossible step, or make the player pay
     * for a draw that should be free.
     */
    guideNeeds?: Partial<Record<number, Need>>;
  }
}

/** How long the player is left alone after a guide. */
const PLAY_SECONDS = 2 * MINUTE;
const FIRST_FIGHT = 100020;

const progress = defineState('tutorial', () => ({
  done: [] as number[],
  /** Whether the client has asked for guides since it connected. */
  asked: false,
  /** The last guide sent in this connection, or 0. */
  sent: 0,
  /** The last guide that the player has finished or skipped. */
  ended: 0,
  /** When the guide in `ended` was finished or skipped. */
  endedAt: 0,
  /** Whether the player has gained a level since the last heartbeat. */
  hasRisen: false,
}));

/** The guides in order. Each names the one before it in `prev`. */
function chain(after = 0): GuideRow[] {
  const next = guides.rows().find(({ prev }) => prev === after);
  return next ? [next, ...chain(next.id)] : [];
}

/**
 * The first guide that is not done and whose level the player has reached. A guide that needs a higher level does not
 * block the ones after it.
 */
function dueGuide(player: Player): GuideRow | undefined {
  const { done } = progress.of(player);
  const due = chain().find(({ id, lev }) => lev <= player.role.lev && !done.includes(id));
  const { features } = player.world.server.options;
  const isNeedless = due && features.some(({ guideNeeds }) => guideNeeds?.[due.id]?.(player) === false);
  if (!isNeedless) return due;
  done.push(due.id);
  return dueGuide(player);
}

/** Sends the next guide. After each guide the player is left alone for a while, unless the next one is its sequel. */
function offerGuide(player: Player, isCityShown = true): void {
  const state = progress.of(player);
  if (!state.asked || player.role.rename_cnt === 0) return;
  const due = dueGuide(player);
  if (!due || due.id === state.sent) return;
  // A guide that starts in the city would take the player away from a fight just won.
  if (!isCityShown && startsInCity(due.id)) return;
  // If the computer's clock has been put back, `playedFor` is negative. Then don't wait.
  const playedFor = player.world.now - state.endedAt;
  if (!isSequel(due.id, state.ended) && playedFor >= 0 && playedFor < PLAY_SECONDS) return;
  state.sent = due.id;
  player.send(11201, { id: due.id });
}

const isNewTo =
  (deed: Deed): Need =>
  (player) =>
    lifetime.of(player, deed) === 0;

const trainedHeroes = (player: Player) => heroesOf(player).filter(({ lev }) => lev > 1).length;

/** Whether the line-up has a free place and the player a hero to fill it. */
function hasReserve(player: Player): boolean {
  const fielded = lineUpOf(player).members.length;
  return fielded < Math.min(heroesOf(player).length, EMBATTLE_MAX_COUNT);
}

/** Marks all guides before `guideId` as done. Without `guideId`, marks every guide. */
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
      offerGuide(player);
    },

    11202(player, { id }) {
      if (!guides.row(id)) refuse('没有这个引导');
      const state = progress.of(player);
      if (!state.done.includes(id)) state.done.push(id);
      assign(state, { ended: id, endedAt: player.world.now });
      player.send(11202, { ...DONE, id });
      offerGuide(player);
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
    100040: (player) => trainedHeroes(player) === 0,
    100050: hasReserve,
    100060: fitsMarketGuide,
    100240: hasAwardToClaim,
    100030: (player) =>
      entriesOf(player).some((entry) => entry.quantity >= (compoundOf(entry.base_id)?.num ?? Infinity)),
    100070: (player) => secondsToFree(player, ERecruitType.famous) === 0,
    100080: (player) => quickCounts(player).left_free_count > 0,
    100100: hasReserve,
    100110: fitsVipGuide,
    100120: isNearFirstVip,
    100130: (player) => trainedHeroes(player) < 2,
    100140: isNewTo('idleCollect'),
    100150: isNewTo('dailyTask'),
    100160: (player) => !hasClaimedLoginDay(player, 1),
    100170: isAtFirstSignIn,
    100181: ({ role }) => role.money === 0,
    100210: isNewTo('guild'),
    100220: isNewTo('summon'),
    100221: isNewTo('roadFight'),
    100222: isNewTo('tacticActivate'),
    100260: isNewTo('veinLevel'),
  },

  commands: {
    跳过引导: (player, [id]) => skipTo(player, id === undefined ? undefined : wholeNumber(id, 1)),
  },

  on: {
    entered(player, isResumed) {
      const state = progress.of(player);
      state.asked = false;
      // A player who left the game on the march to the first fight needs that guide again: nothing else leads there.
      if (isResumed || state.ended !== FIRST_FIGHT || wonStages(player) > 0) return;
      state.done = state.done.filter((id) => id !== FIRST_FIGHT);
      state.ended = guides.row(FIRST_FIGHT)?.prev ?? 0;
    },

    // A guide takes over the screen, so send it at a natural pause: when the player enters the city or gains a level.
    cityShown: (player) => offerGuide(player),
    levelledUp(player) {
      progress.of(player).hasRisen = true;
    },
    // Wait for the heartbeat after a level-up: if the guide came before the level-up's popup, the popup would skip it.
    heartbeat(player) {
      const state = progress.of(player);
      if (!state.hasRisen) return;
      state.hasRisen = false;
      offerGuide(player, false);
    },

    veteran(player) {
      player.role.rename_cnt = Math.max(player.role.rename_cnt, 1);
      skipTo(player);
    },
  },
});
