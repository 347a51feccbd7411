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
     * By guide: whether the player has yet to learn what it shows, and can do what it has them tap. One who has gone
     * ahead alone would be bored, held at a step that cannot be done, or made to pay for a free draw. The guide then
     * counts as done.
     */
    guideNeeds?: Partial<Record<number, Need>>;
  }
}

/** After a guide the player is left alone for so long. */
const PLAY_SECONDS = 2 * MINUTE;
const FIRST_FIGHT = 100020;

const progress = defineState('tutorial', () => ({
  done: [] as number[],
  /** Whether the client of this connection runs guides, and the last one that it was sent. */
  asked: false,
  sent: 0,
  /** The last guide that the player was shown to its end or has skipped, and when. */
  ended: 0,
  endedAt: 0,
  /** A level was gained since the last heartbeat. */
  hasRisen: false,
}));

/** The guides in the order in which each names the one before. */
function chain(after = 0): GuideRow[] {
  const next = guides.rows().find(({ prev }) => prev === after);
  return next ? [next, ...chain(next.id)] : [];
}

/** The first of the chain whose level the player has. One that waits for its level does not hold up those behind it. */
function dueGuide(player: Player): GuideRow | undefined {
  const { done } = progress.of(player);
  const due = chain().find(({ id, lev }) => lev <= player.role.lev && !done.includes(id));
  const { features } = player.world.server.options;
  const isNeedless = due && features.some(({ guideNeeds }) => guideNeeds?.[due.id]?.(player) === false);
  if (!isNeedless) return due;
  done.push(due.id);
  return dueGuide(player);
}

/** Sends the guide that is due, unless the last one has only just ended. */
function offerGuide(player: Player, isCityShown = true): void {
  const state = progress.of(player);
  if (!state.asked || player.role.rename_cnt === 0) return;
  const due = dueGuide(player);
  if (!due || due.id === state.sent) return;
  // It would carry the player off from a fight just won.
  if (!isCityShown && startsInCity(due.id)) return;
  // Below 0 the computer's clock has been put back.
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

/** Whether a hero waits for a free place in the line-up. */
function hasReserve(player: Player): boolean {
  const fielded = lineUpOf(player).members.length;
  return fielded < Math.min(heroesOf(player).length, EMBATTLE_MAX_COUNT);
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
      // Who has left the game on the march to the first fight would find nobody to lead them there again.
      if (isResumed || state.ended !== FIRST_FIGHT || wonStages(player) > 0) return;
      state.done = state.done.filter((id) => id !== FIRST_FIGHT);
      state.ended = guides.row(FIRST_FIGHT)?.prev ?? 0;
    },

    // A guide takes the screen, so it comes at a rest: on the way into the city, or with a new level.
    cityShown: (player) => offerGuide(player),
    levelledUp(player) {
      progress.of(player).hasRisen = true;
    },
    // Not at once: a guide sent ahead of the level-up's popup would be skipped by it.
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
