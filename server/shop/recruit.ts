/*
 * Lets players recruit heroes from several pools, paid with a free draw, items, points or gold. A
 * request is checked first, then paid for, then drawn one hero at a time, and only then are the
 * heroes added and the reply and public notice sent. Progress per player and pool carries the draw
 * count, the misses towards the guarantee and the time of the next free draw, and it is shared by
 * the drawing, the payment and the replies.
 */
import { BASE_ID_HERO_EXP } from '#items/PropsConst';
import { ECjType } from '#recharge/RechargeConst';
import { kindOf } from '#server/heroes/roster';
import { notifyAll } from '#server/social/notices';
import { did } from '#server/tasks/deeds';
import { famousGold } from '#shop/recruit/drawRules';
import {
  ERecruitType,
  FAMOUS_TOKEN,
  FRIEND_ONCE_COUNT,
  GOODS_PER_GOLD_DRAW,
  HERO_BAG_FULL,
  POINT_DRAW,
  RECRUIT_ORDER,
  RECRUIT_TEN_COUNT,
} from '#shop/recruit/RecruitConst';
import { type RecruitPool, recruitPools } from '#shop/recruit/tables';
import { ChatLevel } from '#social/chat/chatRules';
import { NoticeType } from '#social/chat/MsgEumn';
import { token } from '#social/chat/tokens';
import { DONE, defineFeature, defineState, type Player, refuse } from '../core';
import { addHeroes, capacityOf, heroesOf } from '../heroes/roster';
import { grant, Notice, owned, pay } from '../items/rewards';
import { countDraws } from '../recharge/drawCaps';

/**
 * A kind without an entry here, such as `point`, is not counted towards a cap.
 */
const CAP_KINDS: Partial<Record<number, ECjType>> = {
  [ERecruitType.war]: ECjType.jg1,
  [ERecruitType.friend]: ECjType.jg2,
  [ERecruitType.famous]: ECjType.jg3,
};

const HERALDED_STAR = 5;
/** The `openId` with which `token.open` links to the inn. */
const RECRUIT_LINK = 10;

interface Progress {
  draws: number;
  /** The number of draws since the last hero from the first line of `odds`. The guarantee is for these heroes. */
  misses: number;
  /** When the next free draw is available. */
  freeAt: number;
}

const recruiting = defineState('recruit', () => ({ byKind: {} as Record<number, Progress> }));

/**
 * Creates the record on first use and returns the stored object itself, so callers change the
 * player's progress by assigning to its fields.
 */
function progressOf(player: Player, kind: number): Progress {
  const { byKind } = recruiting.of(player);
  byKind[kind] ??= { draws: 0, misses: 0, freeAt: 0 };
  return byKind[kind];
}

/**
 * Also stores the end of the wait that `world.endOfWait` returns, so a mere query can change
 * `freeAt`. Rounding up keeps a remaining fraction of a second from counting as ready.
 */
export function secondsToFree(player: Player, kind: number): number {
  const progress = progressOf(player, kind);
  const { world } = player;
  progress.freeAt = world.endOfWait(progress.freeAt, recruitPools.row(kind)?.free_time ?? 0);
  return Math.max(0, Math.ceil(progress.freeAt - world.now));
}

/** The fields that the replies 30401 and 30402 share. */
function standing(player: Player) {
  // Before the first draw, a pool with a `first` hero reports 1 draw left, as that hero is
  // certain. Later it reports the guarantee less the misses: a guarantee of 10 and 3 misses give
  // 7.
  const { guarantee = 0, first } = recruitPools.row(ERecruitType.famous) ?? {};
  const { draws, misses } = progressOf(player, ERecruitType.famous);
  return {
    next_war_time: secondsToFree(player, ERecruitType.war),
    next_famous_time: secondsToFree(player, ERecruitType.famous),
    flag: Number(guarantee === 0),
    init_left_times: first && draws === 0 ? 1 : Math.max(0, guarantee - misses),
  };
}

/**
 * Only a single draw can be free, and only in a pool with a waiting time. The new wait counts from
 * now, so free draws do not pile up while the player is away.
 */
function takeFreeDraw(player: Player, { type, free_time }: RecruitPool, times: number): boolean {
  const isReady = free_time > 0 && times === 1 && secondsToFree(player, type) === 0;
  if (isReady) progressOf(player, type).freeAt = player.world.now + free_time;
  return isReady;
}

/**
 * Tokens pay for a famous draw only if they cover all of it. With 7 tokens and 10 draws, gold pays
 * for all ten and the tokens stay.
 */
function payForDraws(player: Player, type: number, times: number): void {
  const capKind = CAP_KINDS[type];
  if (capKind) countDraws(player, capKind, times);
  if (type === ERecruitType.war) pay(player, [{ base_id: RECRUIT_ORDER, num: times }]);
  else if (type === ERecruitType.friend) player.pay('energy', FRIEND_ONCE_COUNT * times);
  else if (type === ERecruitType.point) {
    if (player.role.money < POINT_DRAW.recharged) refuse(`累计充值满${POINT_DRAW.recharged}元后可招募`);
    player.pay('call_score', POINT_DRAW.points * times);
  } else if (owned(player, FAMOUS_TOKEN) >= times) pay(player, [{ base_id: FAMOUS_TOKEN, num: times }]);
  else {
    player.pay('gold', famousGold(times));
    // The number is per draw and `times` multiplies it, so ten gold draws bring ten times
    // `GOODS_PER_GOLD_DRAW`.
    grant(player, [{ base_id: BASE_ID_HERO_EXP, num: GOODS_PER_GOLD_DRAW }], Notice.float, times);
  }
}

function drawHero(player: Player, { type, odds, first, guarantee }: RecruitPool): number {
  const progress = progressOf(player, type);
  // The fixed first hero counts as a draw but leaves `misses` alone. A pool without one goes on to
  // the normal odds.
  if (progress.draws++ === 0 && first) return first;
  // With a guarantee of 10, nine misses make the tenth draw due, and it is then taken from the
  // first line of `odds` alone. That line must therefore hold the guaranteed heroes.
  const isDue = guarantee > 0 && progress.misses + 1 >= guarantee;
  const line = player.dice.weighted(isDue ? odds.slice(0, 1) : odds, ({ weight }) => weight);
  // A lucky hit resets the count just as a guaranteed one does.
  progress.misses = line === odds[0] ? 0 : progress.misses + 1;
  return player.dice.pick(line.heroes);
}

/** Tells everybody when a player draws a five-star hero. New players are left out, as their first one is certain. */
export function heraldHeroes({ world, role }: Player, drawn: readonly number[], link = RECRUIT_LINK): void {
  const names = drawn.map(kindOf).flatMap(({ star, name }) => (star >= HERALDED_STAR ? token.text(name) : []));
  if (names.length === 0 || role.lev < ChatLevel.button) return;
  const where = link === RECRUIT_LINK ? '在客栈' : '在活动中';
  const news = `${token.role(role.name)}${where}招募到了五星武将${names.join('、')}${token.open(link)}`;
  notifyAll(world, NoticeType.ChuanwenII, news);
}

export const recruit = defineFeature({
  name: 'recruit',

  requests: {
    30401(player) {
      const state = standing(player);
      player.send(30401, {
        ...state,
        free_war: Number(state.next_war_time === 0),
        free_famous: Number(state.next_famous_time === 0),
        war_item_count: owned(player, RECRUIT_ORDER),
        famous_item_count: owned(player, FAMOUS_TOKEN),
      });
    },

    30402(player, { type, times }) {
      const pool = recruitPools.row(type) ?? refuse('没有这种招募');
      if (times !== 1 && (times !== RECRUIT_TEN_COUNT || type === ERecruitType.point)) refuse('参数错误');
      // Room is checked before any payment and before the free draw is used, so a full roster
      // costs the player nothing. Filling it exactly to capacity is allowed.
      if (heroesOf(player).length + times > capacityOf(player)) refuse(HERO_BAG_FULL);
      // The daily cap is only for paid draws, so the free draw stays available.
      if (!takeFreeDraw(player, pool, times)) payForDraws(player, type, times);
      // The draws run in order on the same progress, so the guarantee can come due in the middle
      // of a ten.
      const drawn = Array.from({ length: times }, () => drawHero(player, pool));
      addHeroes(player, drawn);
      player.gain('call_score', pool.score * times);
      did(player, 'recruit', times);
      if (type === ERecruitType.famous) did(player, 'famousRecruit', times);
      const change_list = drawn.map((base_id) => ({ base_id }));
      player.send(30402, { type, ...DONE, change_list, ...standing(player) });
      heraldHeroes(player, drawn);
    },
  },

  on: {
    created(player) {
      player.role.call_score_max = POINT_DRAW.points;
    },

    veteran(player) {
      const { role } = player;
      // Only tops `money` up to the threshold for point draws; a player at or above it is left
      // unchanged.
      const missing = POINT_DRAW.recharged - role.money;
      if (missing <= 0) return;
      role.money += missing;
      did(player, 'recharge', missing);
    },
  },
});
