import { ESel, YEAR_BEAST } from '#activities/festivals/yearBeast/ActBsConst';
import {
  type BuffRow,
  rankBands,
  scoreBoxes,
  setting,
  tryPrices,
  yearBeastBuffs,
} from '#activities/festivals/yearBeast/tables';
import { totalsOf } from '#activities/festivals/yearBeast/yearBeastRules';
import { assign } from '#engine/assign';
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { activityStatus } from '#framework/ComCt';
import { getFighting2 } from '#framework/global/fighting';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { priceOfBuy } from '#kit/tries/tryRules';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, dayOf, defineFeature, type Player, refuse } from '#server/core';
import { enemyOf } from '#server/fight/enemies';
import { runFight } from '#server/fight/runFight';
import type { Combatant } from '#server/fight/simulator/Fighter';
import type { Side } from '#server/fight/simulator/simulate';
import { asBoss } from '#server/fight/units';
import { bestMembers, lineUpSide, sideOf } from '#server/formation/lineUps';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { defineRunScores, mailRank } from './runScores';

/** The power of the beasts without buffs, relative to the player's best heroes. So players of every level can win. */
const POWER_SHARE = 0.9;
const SNOW_SCENE = 6;
const FIRST_LEVEL = 35;

export const scores = defineRunScores('yearBeast.scores', ({ lev }, luck) =>
  lev < FIRST_LEVEL ? 0 : (1500 + 30 * lev) * luck,
);

const newPart = () => ({
  difficulty_lev: 0,
  box_type: 0,
  tries: 0,
  bought: 0,
  day: 0,
  isRankPaid: false,
  /** By group of buffs: the id of the chosen buff, or 0. */
  chosen: {} as Record<number, number>,
});

const state = defineRunState('yearBeast', newPart);

/**
 * The player's state in the activity. Adds the tries of all days since the last visit or, on the first visit, since the
 * activity began.
 */
function partOf(player: Player, run: Run) {
  const mine = state.of(player, run);
  // If the computer's clock was put back, `day` lies in the future. Correct it, or the next days would bring no tries.
  mine.day = Math.min(mine.day, player.day);
  if (mine.day < player.day) {
    const days = mine.day ? player.day - mine.day : dayOf(player.world.now) - dayOf(run.start_time) + 1;
    assign(mine, {
      tries: Math.min(mine.tries + days * setting('daily_fight_times'), setting('fight_max_times')),
      bought: 0,
      day: player.day,
    });
  }
  return mine;
}

/** From each group of buffs, the first buff, if it is open at this difficulty. */
const openSlots = (difficulty: number): BuffRow[] =>
  yearBeastBuffs.rows().filter(({ buff_lev, unlock_lev }) => buff_lev === 1 && unlock_lev <= difficulty);

const slotted = ({ difficulty_lev, chosen }: ReturnType<typeof partOf>) =>
  openSlots(difficulty_lev).map(({ group }) => ({ id: chosen[group] ?? 0 }));

function sendState(player: Player): void {
  const run = headerOf(player, YEAR_BEAST);
  const mine = run.status === activityStatus.close ? newPart() : partOf(player, run);
  const isOpen = run.status === activityStatus.open;
  player.send(19201, {
    ...DONE,
    ...run,
    ...mine,
    activity_status: run.status,
    score: scores.of(player, run),
    buff_list: slotted(mine),
    remain_enter_num: isOpen ? mine.tries : 0,
    remain_buy_num: isOpen ? setting('daily_buy_times') - mine.bought : 0,
  });
}

/**
 * Makes a beast stronger. Main attributes grow by the buff's percentage. Rates, such as the critical rate, increase by
 * that many percentage points.
 */
function withBuffs(beast: Combatant, buffs: readonly BuffRow[]): Combatant {
  const values = new Map(beast.attr_list.map(({ key, value }) => [key, value]));
  for (const { raises, percent } of buffs) {
    for (const key of raises) {
      const value = values.get(key) ?? 0;
      values.set(
        key,
        value + Math.ceil(AttrNameConst.ATTR_POS_INDEX.includes(key) ? (value * percent) / 100 : percent * 100),
      );
    }
  }
  return { ...beast, attr_list: [...values].map(([key, value]) => ({ key, value })) };
}

/**
 * The beasts, whose power depends on the player's best heroes. Leaving some of these heroes out of the line-up does not
 * weaken the beasts.
 */
function beastsFor(player: Player, buffs: readonly BuffRow[]): Side {
  const { heroes } = sideOf(player, bestMembers(player));
  const fc = POWER_SHARE * getFighting2(heroes.flatMap(({ attr_list }) => attr_list));
  const side = enemyOf({ unit_id: setting('unit_id'), fc });
  return asBoss({ ...side, heroes: side.heroes.map((beast) => withBuffs(beast, buffs)) });
}

const boxesDue = (player: Player, run: Run) =>
  scoreBoxes
    .rows()
    .filter((box) => box.box_type > partOf(player, run).box_type && box.score_condition <= scores.of(player, run));

/** Mails the reward for the rank when the activity ends, and unclaimed boxes when its page closes. */
function settle(player: Player, run: Run): void {
  const mine = partOf(player, run);
  if (!mine.isRankPaid) mailRank(player, '年兽排行', scores.lookedAtBy(player, run).my_rank, rankBands());
  mine.isRankPaid = true;
  const due = run.status === activityStatus.close ? boxesDue(player, run) : [];
  mine.box_type += due.length;
  mailUnclaimed(
    player,
    '年兽来袭',
    due.flatMap(({ box_award }) => box_award),
  );
}

const listedRun = (player: Player) => runOf(player, YEAR_BEAST) ?? refuse('活动已结束');

export const yearBeast = defineFeature({
  name: 'yearBeast',

  requests: {
    19201: sendState,

    19202(player, { opera_type, buff_id }) {
      const mine = partOf(player, needOpen(player, YEAR_BEAST));
      const { group, unlock_lev } = yearBeastBuffs.row(buff_id) ?? refuse('没有这个BUFF');
      if (unlock_lev > mine.difficulty_lev) refuse('尚未解锁');
      mine.chosen[group] = opera_type === ESel.sel ? buff_id : 0;
      player.send(19202, DONE);
      sendState(player);
    },

    /** Fights the beasts. Uses the buffs that the player has saved, and ignores those that the request lists again. */
    19203(player) {
      const run = needOpen(player, YEAR_BEAST);
      const mine = partOf(player, run);
      if (mine.tries-- < 1) refuse('挑战次数不足');
      const { buffs, score, difficulty } = totalsOf(slotted(mine));
      runFight(player, {
        type: ERoundFightType.actBs,
        attacker: lineUpSide(player, embattleType.actBs),
        defender: beastsFor(player, buffs),
        scene: SNOW_SCENE,
        skip: true,
        settle({ won }) {
          const opened = openSlots(mine.difficulty_lev).length;
          const add_lev = won ? Math.max(0, difficulty - mine.difficulty_lev) : 0;
          const add_score = won ? setting('base_score') + score : 0;
          mine.difficulty_lev += add_lev;
          scores.add(player, run, add_score);
          const unlock_buff_list = openSlots(mine.difficulty_lev).slice(opened);
          player.send(19203, DONE);
          player.send(19204, { ...DONE, ...mine, is_win: Number(won), add_lev, add_score, unlock_buff_list });
          sendState(player);
          return [];
        },
      });
    },

    19205(player) {
      const run = listedRun(player);
      const [box = refuse('积分不足')] = boxesDue(player, run);
      partOf(player, run).box_type = box.box_type;
      player.send(19205, DONE);
      sendState(player);
      grant(player, box.box_award);
    },

    19206: (player) => player.send(19206, { ...DONE, ...scores.lookedAtBy(player, listedRun(player)) }),
    19207: (player) => player.send(19207, { ...DONE, ...scores.lookedAtBy(player, listedRun(player)) }),

    19208(player) {
      const mine = partOf(player, needOpen(player, YEAR_BEAST));
      const price = priceOfBuy(tryPrices.rows(), mine.bought + 1);
      if (price === undefined || mine.bought >= setting('daily_buy_times')) refuse('今日购买次数已达上限');
      if (mine.tries >= setting('fight_max_times')) refuse('挑战次数已满');
      player.pay('gold', price);
      mine.bought++;
      mine.tries++;
      player.send(19208, DONE);
    },
  },

  on: {
    newDay(player) {
      if (runOf(player, YEAR_BEAST)) sendState(player);
    },

    activityChanged(player, run) {
      if (run.activity_id !== YEAR_BEAST || run.status === activityStatus.open) return;
      settle(player, run);
      sendState(player);
    },
  },
});
