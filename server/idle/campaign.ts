/*
 * Answers the stage campaign's requests, from fights and chapters to awards, goals and the idle
 * chest, and offers commands that move a player about. The saved progress is the source of truth:
 * standing derives the next stage and a waiting chapter from it, so handlers change progress first
 * and then read standing for the reply. A win is booked in the callback that challenge hands to
 * the fight. The hooks prepare new and veteran players, settle the opening gift and send the base
 * info again when something in it may have changed.
 */
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { nextGoalRow } from '#idle/campaignRules';
import { ChallengeResult, MAX_TRAVEL_VALUE } from '#idle/HangupConst';
import { awardItems, chapterOf, getStageLimitLv } from '#idle/stageConfig';
import { bossAwards, stageFights, stages } from '#idle/tables';
import { did } from '#server/tasks/deeds';
import { DAY, DONE, defineFeature, type Player, refuse, wholeNumber } from '../core';
import { type Fight, runFight } from '../fight/runFight';
import { unitSide } from '../fight/units';
import { lineUpSide } from '../formation/lineUps';
import { grant } from '../items/rewards';
import {
  capMinutes,
  collect,
  DOUBLE_ACTIVITY,
  idlingOf,
  isDoubled,
  isPrivileged,
  quickCounts,
  quickIdle,
} from './gains';
import { advanceGift, claimGift, gift, isGiftOn, sendGift, settleGift, startGift } from './openingGift';
import { lastStageId, newProgress, progress, standing } from './progress';

/** A new player's idle chest starts with half an hour of gains. */
const HEAD_START_SECONDS = 30 * 60;
const VETERAN_STAGE = 104;

/**
 * Comparing the counts is enough, because claims are taken from the award table and request 14104
 * refuses a second claim of the same one.
 */
const allAwardsClaimed = (player: Player) => Number(progress.of(player).claimed.length === bossAwards.rows().length);

function sendBaseInfo(player: Player): void {
  const { claimed, chapter, goal } = progress.of(player);
  const { stageId, waitingChapter, allPassed } = standing(player);
  player.send(14101, {
    cur_id: stageId,
    last_time: idlingOf(player).since,
    max_minute: capMinutes(player),
    pass_all: Number(allPassed),
    need_to_active: waitingChapter,
    is_activity_open: Number(isDoubled(player)),
    reward_ids: claimed.map((id) => ({ id })),
    chapter_ids: Array.from({ length: chapter }, (_, index) => ({ chapter_id: index + 1 })),
    ...quickCounts(player),
    is_active: Number(isPrivileged(player)),
    his_ext_id: goal,
    show_new_task: Number(isGiftOn(player)),
    reward_all: allAwardsClaimed(player),
  });
}

/**
 * Reads the standing at the time of the call, so a win must be stored before it for next_id to be
 * right.
 */
function answerChallenge(player: Player, res: number, msg = ''): void {
  const { stageId, allPassed } = standing(player);
  player.send(14102, { res, msg, pass_all: Number(allPassed), next_id: stageId });
}

function whyNoChallenge(player: Player): string | undefined {
  const { stageId, waitingChapter, allPassed } = standing(player);
  if (allPassed) return '全部关卡已挑战成功';
  if (waitingChapter) return '请先前往下一回';
  return player.role.lev < getStageLimitLv(stageId) ? '等级不足，请提升等级！' : undefined;
}

/**
 * Without settle the fight is only played: no progress is stored and no reward is given here.
 */
function fightStage(player: Player, stageId: number, settle?: Fight['settle']): void {
  const { unit } = stageFights.row(stageId) ?? refuse('没有这个关卡');
  const sides = { attacker: lineUpSide(player), defender: unitSide(unit) };
  runFight(player, { type: ERoundFightType.hangup, ...sides, scene: chapterOf(stageId)?.scene, settle });
}

function challenge(player: Player): void {
  // Taken before the fight, because once the win is stored standing moves on, while the awards
  // below belong to this stage.
  const { stageId } = standing(player);
  fightStage(player, stageId, ({ won }) => {
    if (won) progress.of(player).won = stageId;
    answerChallenge(player, won ? ChallengeResult.won : ChallengeResult.lost);
    if (!won) return [];
    did(player, 'stageFight');
    if (bossAwards.rows().some(({ stage_id }) => stage_id === stageId)) {
      player.send(14107, { guard_ids: [{ id: stageId }] });
    }
    // Comes after the win is stored, since the gift's progress is worked out from the stages won.
    advanceGift(player, stageId);
    player.emit('stageWon', stageId);
    return awardItems(stageFights.row(stageId)?.reward);
  });
}

/** Makes this the next stage to fight. */
function jumpTo(player: Player, stageId: number): void {
  const { chapter } = stages.row(stageId) ?? refuse('没有这个关卡');
  // Sets the chapter along with the stage, or the chapter of the new stage could still wait to be
  // entered. Claimed awards and goals stay as they are, even on a jump back.
  assign(progress.of(player), { won: stageId - 1, chapter });
}

function sendAll(player: Player): void {
  sendBaseInfo(player);
  sendGift(player);
}

export const campaign = defineFeature({
  name: 'campaign',
  requests: {
    14101: sendBaseInfo,
    14102(player) {
      // Don't call `refuse`: it would send `res` 0, which means a lost fight in this reply.
      const reason = whyNoChallenge(player);
      if (reason) answerChallenge(player, ChallengeResult.refused, reason);
      else challenge(player);
    },
    14103: collect,
    14104(player, { id }) {
      const award = bossAwards.rows().find(({ stage_id }) => stage_id === id) ?? refuse('没有这个奖励');
      const { won, claimed } = progress.of(player);
      if (id > won) refuse('尚未通关');
      if (claimed.includes(id)) refuse('奖励已领取');
      // Has to come before the reply, whose reward_all counts this award too.
      claimed.push(id);
      player.send(14104, { ...DONE, id, reward_all: allAwardsClaimed(player) });
      grant(player, awardItems(award.reward));
    },
    14105(player) {
      player.needLevel(EFunOpenLevel.quickFight);
      quickIdle(player);
    },
    14108(player, { chapter_id }) {
      // waitingChapter is 0 when no chapter waits, so a request for chapter 0 would pass the
      // second comparison alone.
      if (chapter_id === 0 || chapter_id !== standing(player).waitingChapter) refuse('上一回通关后解锁');
      progress.of(player).chapter = chapter_id;
      player.send(14108, { ...DONE, chapter_id, next_id: standing(player).stageId });
    },
    14109(player) {
      // Goals are paid in order, one for each request: goal holds the stage of the last one
      // claimed, and a player who has passed two needs two requests.
      const state = progress.of(player);
      const goal = nextGoalRow(state.goal) ?? refuse('奖励已领取');
      if (goal.stage_id > state.won) refuse('尚未通关');
      state.goal = goal.stage_id;
      player.send(14109, { ...DONE, id: state.goal });
      grant(player, awardItems(goal.goal_reward));
    },
    14120: sendGift,
    14122(player, { id }) {
      claimGift(player, id);
      // After the opening gift's last task, send the next stage goal: the client now shows that goal in the gift's
      // place.
      if (!isGiftOn(player)) sendBaseInfo(player);
    },
  },
  commands: {
    主线关卡战斗(player, [stageId]) {
      fightStage(player, wholeNumber(stageId, 1, lastStageId()));
    },
    主线关卡跳关(player, [stageId]) {
      jumpTo(player, wholeNumber(stageId, 1, lastStageId()));
      sendAll(player);
    },
    主线关卡增加挂机时间(player, [seconds]) {
      const state = idlingOf(player);
      // An earlier start means a fuller chest, up to the cap; the start does not go below time 0.
      state.since = Math.max(0, state.since - wholeNumber(seconds, 0, 30 * DAY));
      sendBaseInfo(player);
    },
    主线关卡重置(player) {
      assign(progress.of(player), newProgress());
      startGift(player);
      sendAll(player);
    },
  },
  on: {
    vipChanged: sendBaseInfo,

    created(player) {
      idlingOf(player).since = player.world.now - HEAD_START_SECONDS;
      startGift(player);
    },
    veteran(player) {
      jumpTo(player, VETERAN_STAGE);
      // With 104 as the next stage, awards below stage 94 count as claimed, and those from 94 to
      // 103 are left for the player to collect.
      const earlier = bossAwards.rows().filter(({ stage_id }) => stage_id < VETERAN_STAGE - 10);
      const goal = earlier.findLast(({ show_sign }) => show_sign === 1)?.stage_id ?? 0;
      assign(progress.of(player), { claimed: earlier.map(({ stage_id }) => stage_id), goal });
      // An end time of 0 keeps the gift off and keeps settleGift from mailing anything.
      gift.of(player).endTime = 0;
      player.role.travel = MAX_TRAVEL_VALUE / 2;
    },
    heartbeat: settleGift,
    dayEnds: settleGift,
    newDay: sendBaseInfo,
    privilegeGained: sendBaseInfo,
    activityChanged(player, { activity_id }) {
      if (activity_id === DOUBLE_ACTIVITY) sendBaseInfo(player);
    },
  },
});
