/** The requests for cells that open a dialog, and for the merchants. */
import { SeededRandom } from '#framework/util/SeededRandom';
import { CellType, HANDS, QUESTIONS, STAKES } from '#modes/tomb/AdvConst';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { grant, Notice, pay } from '#server/items/rewards';
import { heal } from '#server/kit/party';
import { shuffled } from '#server/kit/shuffled';
import { pickOf } from './board';
import { addBuff, cellOf, finish, type Run, runOf, sendState } from './run';
import { encounters, questions, quizAwards, stock, wheel } from './tables';

const WARES_OF_A_STALL = 3;
/**
 * The stall number of merchants who were called. `stallAt` gives numbers above 0, so it cannot
 * clash with a merchant on the board.
 */
const CALLED = 0;

/**
 * Works out the current question anew from the cell's seed and the number of answers given, so
 * that asking and answering agree without storing the question. The first hero in the table is the
 * right one. If heroes 7, 8, 9, 5 are shuffled to 9, 7, 5, 8, then `right` is 2, as the client
 * counts from 1.
 */
function quizAt(player: Player, gridId: number) {
  const cell = cellOf(runOf(player), gridId, CellType.quiz, CellType.richQuiz);
  const { answers = [] } = cell;
  const question = shuffled(new SeededRandom(cell.seed), questions.value ?? [])[answers.length] ?? refuse('没有题目');
  const options = shuffled(new SeededRandom(`${cell.seed} ${answers.length}`), question.heroes);
  const right = options.indexOf(question.heroes[0] ?? 0) + 1;
  return { cell, answers, text: question.text, options, right, awards: quizAwards.row(cell.type) ?? [] };
}

const countRight = (answers: readonly boolean[]) => answers.filter(Boolean).length;

/**
 * The seed of the cell selects the encounter, so the dialog and the choice made in it refer to the
 * same one.
 */
function encounterAt(run: Run, gridId: number) {
  const cell = cellOf(run, gridId, CellType.talk, CellType.event);
  return { cell, ...(pickOf(cell, encounters.row(cell.type) ?? []) ?? refuse('这里空无一物')) };
}

/**
 * Joins layer and cell into one number: cell 12 on layer 3 gives 312. Merchants on different
 * layers stay apart as long as cell ids are below 100.
 */
const stallAt = (run: Run, gridId: number) => run.layer * 100 + cellOf(run, gridId, CellType.merchant).id;

/**
 * Numbers the wares on through the whole run: if 3 are known, the next are 4, 5 and 6. `buy` finds
 * a ware by this number, so wares must not be removed or reordered.
 */
function openStall({ dice }: Player, run: Run, stall: number): Run['wares'] {
  const wares = shuffled(dice, stock.value ?? [])
    .slice(0, WARES_OF_A_STALL)
    .map(({ gives, price }, index) => {
      // The discount is the share still to pay, in tenths, and the price is rounded up: 15 at a
      // discount of 7 costs 11 instead of 10.5.
      const discount = dice.int(5, 9);
      return {
        aid: run.wares.length + index + 1,
        stall,
        is_sell: 0,
        gain_item: gives.base_id,
        gain_num: gives.num,
        loss_item: price.base_id,
        loss_num: Math.ceil((price.num * discount) / 10),
        discount,
        ori_price: price.num,
      };
    });
  run.wares.push(...wares);
  return wares;
}

/**
 * Buys one of the merchants' wares. With `stall`, it must be a ware of that merchant. The treasury passes no `stall`,
 * because it sells the wares of all merchants.
 */
function buy(player: Player, aid: number, stall?: number): void {
  const ware = runOf(player).wares[aid - 1];
  // The `??` matters, since `CALLED` is 0: with `||`, a called merchant would count as no stall
  // and the check would be skipped.
  if (!ware || (stall ?? ware.stall) !== ware.stall) refuse('没有这件商品');
  if (ware.is_sell) refuse('商品已出售');
  ware.is_sell = 1;
  pay(player, [{ base_id: ware.loss_item, num: ware.loss_num }]);
  grant(player, [{ base_id: ware.gain_item, num: ware.gain_num }], Notice.float);
}

export const tombEvents = defineFeature({
  name: 'tombEvents',

  requests: {
    11069(player, { grid_id }) {
      const { cell, answers, text, options, awards } = quizAt(player, grid_id);
      const [option1 = '', option2 = '', option3 = '', option4 = ''] = options.map(String);
      // Writes the awards as text, by the number of right answers. Two of item 5 for no right
      // answer become `{0,[{5,2}]}`.
      const entries = awards.map(
        (award, count) => `{${count},[${award.map(({ base_id, num }) => `{${base_id},${num}}`)}]}`,
      );
      player.send(11069, {
        grid_id,
        eid: cell.seed,
        index: answers.length + 1,
        correct: countRight(answers),
        desc: text,
        option1,
        option2,
        option3,
        option4,
        rule: `[${entries}]`,
      });
    },

    11070(player, { grid_id, answer }) {
      const { cell, answers, options, right, awards } = quizAt(player, grid_id);
      // The longer list of answers is what moves the quiz on to its next question. After the last
      // one, the number of right answers selects the award, so 2 right ones give `awards[2]`.
      cell.answers = [...answers, wholeNumber(answer, 1, options.length) === right];
      player.send(11070, { ...DONE, answer, real_answer: right });
      if (cell.answers.length === QUESTIONS) finish(player, cell, awards[countRight(cell.answers)], Notice.float);
    },

    11072(player, { grid_id }) {
      const { text, outcomes } = encounterAt(runOf(player), grid_id);
      const list = outcomes.map(({ talk }, at) => ({ index: at + 1, desc: text, talk, loss: 0 }));
      player.send(11072, { grid_id, list });
    },

    11073(player, { grid_id, index }) {
      const run = runOf(player);
      const { cell, outcomes } = encounterAt(run, grid_id);
      // The client counts the choices from 1, as 11072 lists them. An index of 0 or one past the
      // end finds nothing and is refused.
      const outcome = outcomes[index - 1] ?? refuse('没有这个选项');
      heal(run, outcome.heal ?? 0);
      if (outcome.buff) addBuff(player, outcome.buff);
      finish(player, cell, outcome.award, Notice.float);
      player.send(11073, DONE);
      player.send(11090, { msg: outcome.reply });
      if (outcome.heal) sendState(player);
    },

    11074(player, { grid_id, bet, guess }) {
      const cell = cellOf(runOf(player), grid_id, CellType.morra);
      const stake = STAKES[bet - 1] ?? refuse('请选下注');
      // Finds the hand that the player's hand beats, which is the next one in a circle. With three
      // hands, 1 beats 2, 2 beats 3 and 3 beats 1.
      const beaten = (wholeNumber(guess, 1, HANDS.length) % HANDS.length) + 1;
      const tar_guess = player.dice.int(1, HANDS.length);
      // The stake is paid first and comes back twice, once or not at all. A stake of 100 therefore
      // ends as a gain of 100, no change or a loss of 100.
      const times = tar_guess === beaten ? 2 : Number(tar_guess === guess);
      pay(player, [stake]);
      finish(player, cell, [{ ...stake, num: stake.num * times }], Notice.adventure);
      player.send(11074, { ...DONE, bet, guess, tar_guess });
    },

    11091(player, { grid_id }) {
      const { seed } = cellOf(runOf(player), grid_id, CellType.wheel);
      const slots = (wheel.value ?? []).map(({ prize }, at) => ({
        pos: at + 1,
        item_bid: prize.base_id,
        num: prize.num,
      }));
      player.send(11091, { grid_id, eid: seed, lottery_list: slots });
    },

    11092(player, { grid_id }) {
      const cell = cellOf(runOf(player), grid_id, CellType.wheel);
      const slots = wheel.value ?? [];
      const won = player.dice.weighted(slots, ({ weight }) => weight);
      finish(player, cell, [won.prize], Notice.adventure);
      // The position counts from 1 in the order of the table, as in the list that 11091 sends, so
      // that the client's wheel stops at the right prize.
      player.send(11092, { ...DONE, gain_pos: slots.indexOf(won) + 1 });
    },

    11061: (player) => player.send(11061, { list: runOf(player).wares }),

    11067(player, { grid_id }) {
      const run = runOf(player);
      const stall = stallAt(run, grid_id);
      // A merchant's wares are drawn at the first visit and then kept, so coming back neither
      // changes the prices nor restocks what was sold.
      const known = run.wares.filter((ware) => ware.stall === stall);
      player.send(11067, { grid_id, list: known.length > 0 ? known : openStall(player, run, stall) });
    },

    11082(player) {
      const run = runOf(player);
      // Compares the number before lowering it: with 1 left the call succeeds and leaves 0, and
      // with 0 it is refused.
      if (run.supplies.call_shop-- === 0) refuse('商贩令不足');
      const list = openStall(player, run, CALLED);
      player.send(11086, run.supplies);
      player.send(11082, { res: 1, msg: '商贩应召而来', num: run.supplies.call_shop, list });
    },

    11062(player, { aid }) {
      buy(player, aid);
      player.send(11062, { ...DONE, aid });
    },

    11068(player, { id, grid_id }) {
      // Finding the stall also checks that the cell holds a merchant, so a ware cannot be bought
      // from a cell of another type.
      buy(player, id, stallAt(runOf(player), grid_id));
      player.send(11068, { ...DONE, id });
    },

    11083(player, { id }) {
      // Merchants who were called share one stall number, so wares from an earlier call can still
      // be bought here.
      buy(player, id, CALLED);
      player.send(11083, { ...DONE, id });
    },
  },
});
