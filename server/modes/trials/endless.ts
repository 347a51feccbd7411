import { ERoundFightType } from '#fight/FightConst';
import { embattleHelpType, embattleType, type Place } from '#formation/EmbattleConst';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { attrValue } from '#heroes/roster/HeroData';
import { Title } from '#looks/lookIds';
import { ANY_BUFF, BATCH_SIZE, EState, MAXID_SGC, OLV_SGC, SETBACK } from '#modes/trials/endless/ETConst';
import { stagePay } from '#modes/trials/endless/endlessRules';
import {
  type EndlessBuffRow,
  endlessBuffs,
  endlessFirstAwards,
  endlessRanks,
  endlessStages,
} from '#modes/trials/tables';
import { RankType } from '#ranks/RankConst';
import {
  DONE,
  days,
  defineDailyState,
  defineFeature,
  defineState,
  type Player,
  refuse,
  wholeNumber,
} from '#server/core';
import { enemyOf } from '#server/fight/enemies';
import { showLive } from '#server/fight/records';
import { holdFight } from '#server/fight/runFight';
import type { Member } from '#server/fight/sides';
import type { Side, Wound } from '#server/fight/simulator/simulate';
import { woundsAfter } from '#server/fight/wounds';
import { membersOf, sideOf } from '#server/formation/lineUps';
import { heroEntry } from '#server/heroes/roster';
import { grant, Notice } from '#server/items/rewards';
import { forget } from '#server/kit/party';
import { defineBoard } from '#server/ranks/boards';
import { grantLook } from '#server/settings/looks';
import { sendMail } from '#server/social/mail';
import { defineClaims } from '#server/tasks/claims';
import { didToday, reached } from '#server/tasks/deeds';
import { borrow, type Loan, lentOn, noteUse } from './assists';
import { bandsOf, TITLED } from './boards';
import { stagesWon } from './progress';

const OFFERED = 3;
/** The fight scene by firelight. */
const SCENE = 7;

interface Run {
  /** The next stage to fight. */
  stage: number;
  /**
   * The heroes who take part. Saving another line-up before the first batch empties this list, and 11033 fills it
   * again.
   */
  places: (Place & Loan)[];
  wounds: Wound[];
  buffs: number[];
  offer: number[];
}

const progress = defineState('endless', () => ({
  best: 0,
  /**
   * By stage: the fight records of the latest batch. They are kept after the run and the day, as the client may still
   * be replaying them.
   */
  batch: {} as Record<number, number>,
}));

const firstAwards = defineClaims('endless.firstAwards');

const today = defineDailyState('endless.today', () => ({
  start: 0,
  passed: [] as number[],
  hasRun: false,
  run: undefined as Run | undefined,
}));

const board = defineBoard('endless', {
  measure: (player) => progress.of(player).best,
  simulated: ({ lev, fc }, { luck }) =>
    lev < OLV_SGC ? 0 : stagesWon(endlessStages.rows(), (row) => row.fc <= fc * (0.6 + 0.3 * luck)),
});

/**
 * The stage at which the player starts today. It is fixed now, before the day's first run can improve the best stage.
 */
function startOf(player: Player): number {
  today.of(player).start ||= Math.max(1, progress.of(player).best - SETBACK);
  return today.of(player).start;
}

const partyOf = (player: Player, { places }: Run): Member[] =>
  places.flatMap((place) => lentOn(player, place).map((lent) => ({ ...lent, pos: place.pos })));

const isFallen = ({ wounds }: Run, { owner, hero }: Member) =>
  wounds.some(({ rid, id, hp }) => rid === owner?.id && id === hero.id && hp === 0);

/** The player's current run through the trial. It is over if all of its living heroes have been used up. */
function runOf(player: Player): Run | undefined {
  const day = today.of(player);
  const { run } = day;
  const isLost = run && run.places.length > 0 && partyOf(player, run).every((member) => isFallen(run, member));
  if (isLost) day.run = undefined;
  return day.run;
}

function sideOfRun(player: Player, run: Run): Side {
  const bonuses = run.buffs.map((id) => endlessBuffs.row(id)?.attr ?? {});
  return sideOf(player, partyOf(player, run), { bonuses, wounds: run.wounds });
}

function sendState(player: Player, sign: number): void {
  const { best } = progress.of(player);
  const { passed, hasRun } = today.of(player);
  const isOn = (runOf(player)?.places.length ?? 0) > 0;
  let status: number = EState.ready;
  if (isOn) status = EState.fighting;
  else if (hasRun) status = EState.end;
  player.send(11030, {
    sign,
    max_id: best,
    start_id: startOf(player),
    status,
    today_max_count: passed.length,
    first_award_ids: firstAwards.ids(player).map((id) => ({ id })),
    today_pass_ids: passed.map((id) => ({ id })),
  });
}

/**
 * Draws the buffs to choose from. Healing is only offered if somebody is wounded, and a revival if somebody has fallen.
 */
function drawOffer({ dice }: Player, wounds: readonly Wound[]): number[] {
  const hasFallen = wounds.some(({ hp }) => hp === 0);
  const hasWounded = wounds.some(({ hp, hp_max }) => hp > 0 && hp < hp_max);
  function helps({ heal, revive }: EndlessBuffRow): boolean {
    if (revive) return hasFallen;
    return !heal || hasWounded;
  }
  const pool = endlessBuffs.rows().filter(helps);
  return Array.from({ length: OFFERED }).flatMap(() =>
    pool.splice(dice.int(0, pool.length - 1), 1).map(({ id }) => id),
  );
}

/** The heroes of the saved line-up, and a borrowed one if `lenderId` names a friend. */
function muster(player: Player, lenderId: number, pos: number): Run['places'] {
  const own = membersOf(player, embattleType.trial);
  const lent = borrow(player, embattleHelpType.emdless, lenderId, pos, own);
  const members = [...own.filter((member) => !lent.some((guest) => guest.pos === member.pos)), ...lent];
  return members.map(({ pos, hero, owner = player }) => ({ pos, id: hero.id, rid: owner.id }));
}

function newRun(player: Player): Run {
  return { stage: startOf(player), places: [], wounds: [], buffs: [], offer: drawOffer(player, []) };
}

/**
 * Counts the run through the trial, and marks the borrowed heroes as used. Call this when the first batch of stages is
 * fought: from then on the line-up can't be changed.
 */
function noteStart(player: Player, run: Run): void {
  today.of(player).hasRun = true;
  didToday(player, 'endlessFight');
  const lent = partyOf(player, run).filter(({ owner }) => owner?.id !== player.id);
  for (const guest of lent) noteUse(player, embattleHelpType.emdless, guest);
}

function heroListOf(player: Player, run: Run) {
  const { heroes } = sideOfRun(player, run);
  return partyOf(player, run).map(({ owner = player, hero, pos }) => {
    const fighter = heroes.find((each) => each.pos === pos);
    const hp_max = attrValue(fighter?.attr_list ?? [], AttrNameConst.Player_hp_max) ?? 0;
    return { ...heroEntry(owner, hero), hp: fighter?.hp ?? hp_max, hp_max };
  });
}

function takeBuff(run: Run, { id, heal, revive }: EndlessBuffRow): void {
  run.buffs.push(id);
  for (const wound of run.wounds) {
    wound.hp = Math.min(wound.hp_max, wound.hp + Math.round(wound.hp_max * (wound.hp > 0 ? heal : revive)));
  }
}

/** Fights the next stage of a run. Each stage pays only once a day. Returns whether the fight was won. */
function fightStage(player: Player, run: Run): boolean {
  const { stage } = run;
  const defender = enemyOf(endlessStages.row(stage) ?? refuse('没有这个关卡'));
  const fight = { type: ERoundFightType.endlessTrial, attacker: sideOfRun(player, run), defender, scene: SCENE };
  const { won, attacker, recordId } = holdFight(player.world, { ...fight, keeper: player });
  const state = progress.of(player);
  const { passed } = today.of(player);
  state.batch[stage] = recordId;
  if (!won) return false;
  run.wounds = woundsAfter(run.wounds, attacker);
  run.stage++;
  state.best = Math.max(state.best, stage);
  if (!passed.includes(stage)) grant(player, stagePay(stage, passed.push(stage) - 1), Notice.endOfFight);
  return true;
}

export const endlessTrial = defineFeature({
  name: 'endlessTrial',
  // If a request is refused, the client gets an empty choice of buffs, and a tip that says why.
  errorReply: 11033,
  boards: { [RankType.endlessTrial]: board },

  settles: [
    days.atClose('endless.day', (world) => {
      for (const { player, rank, rewards } of board.winners(world, bandsOf(endlessRanks.rows()))) {
        // The board ranks the best stage ever, but the reward is only for players who have passed a stage today.
        if (today.of(player).passed.length === 0) continue;
        sendMail(player, {
          subject: '守卫荆州排行奖励',
          content: `主公当日在守卫荆州名列第${rank}名，特此嘉奖。`,
          rewards,
        });
      }
      for (const { player } of board.winners(world, [{ rank1: 1, rank2: TITLED, rewards: [] }]))
        grantLook(player, 'title', Title.endless);
    }),
  ],

  requests: {
    11030: (player, { sign }) => sendState(player, sign),

    /** Starts a run, or continues the current one. */
    11033(player, { assist_role_id, assist_pos }) {
      player.needLevel(OLV_SGC);
      const run = runOf(player) ?? newRun(player);
      if (run.places.length === 0) run.places = muster(player, assist_role_id.dataNum, assist_pos);
      today.of(player).run = run;
      const buff_list = run.offer.map((id) => ({ id }));
      player.send(11033, { enter_id: run.stage, buff_list, hero_list: heroListOf(player, run) });
    },

    /** Fights a batch of stages. A borrowed hero is not sent again here: 11033 has already added it to the run. */
    11031(player, { buff_id }) {
      const run = runOf(player) ?? refuse('挑战尚未开始');
      const chosen = buff_id === ANY_BUFF ? player.dice.pick(run.offer) : buff_id;
      takeBuff(run, (run.offer.includes(chosen) && endlessBuffs.row(chosen)) || refuse('没有这个增益'));
      if (run.buffs.length === 1) noteStart(player, run);
      progress.of(player).batch = {};
      const last = Math.min(run.stage + BATCH_SIZE - 1, MAXID_SGC);
      let won = true;
      while (won && run.stage <= last) won = fightStage(player, run);
      reached(player, 'endlessStage', progress.of(player).best);
      const isThrough = run.stage > MAXID_SGC;
      if (won && !isThrough) run.offer = drawOffer(player, run.wounds);
      else today.of(player).run = undefined;
      const ids = Object.keys(progress.of(player).batch).map((id) => ({ id: Number(id) }));
      player.send(11031, { ...DONE, is_win: Number(won), buff_id: chosen, ids, is_quit: Number(isThrough) });
    },

    11034(player, { id }) {
      const recordId = progress.of(player).batch[id] ?? refuse('录像不存在或已过期');
      player.send(11034, { ...DONE, id });
      showLive(player, recordId);
    },

    /**
     * Gives up the run, which may already be lost while the client still plays the last batch of fights. The player
     * keeps everything that was won.
     */
    11035(player) {
      today.of(player).run = undefined;
      player.send(11035, DONE);
    },

    11032(player, { id }) {
      const { award } = endlessFirstAwards.row(id) ?? refuse('没有这个奖励');
      firstAwards.take(player, id, id <= progress.of(player).best);
      grant(player, award, Notice.float);
      player.send(11032, { ...DONE, id });
    },
  },

  commands: {
    /** Argument: the best stage reached. The day starts again from there. */
    设试炼关数(player, [best]) {
      progress.of(player).best = wholeNumber(best, 0, MAXID_SGC);
      today.reset(player);
      sendState(player, 1);
    },
  },

  on: {
    newDay(player) {
      if (player.role.lev >= OLV_SGC) sendState(player, 1);
    },

    heroRemoved(player, { id }) {
      const { run } = today.of(player);
      if (run) forget(run, player, id);
    },

    lineUpSaved(player, type) {
      const { run } = today.of(player);
      if (type === embattleType.trial && run?.buffs.length === 0) run.places = [];
    },

    veteran(player) {
      progress.of(player).best = 40;
    },
  },
});
