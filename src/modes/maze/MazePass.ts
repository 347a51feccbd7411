/*
 * Feeds the maze's battle pass from the server: replies 20230 and 20231 are reshaped and put into
 * one `ThresholdPass`, which gets its steps and offer through table lookups and claims a reward by
 * sending 20232.
 */
import { CtrlBase } from '#framework';
import { advancedTotal } from '#kit/pass/passRules';
import { ThresholdPass } from '#kit/pass/ThresholdPass';
import type { RecvRecord } from '#net/protocol';
import { mazeBanner } from './MzConst';
import { passTerms, stepsOf } from './tables';

/**
 * Only the key changes: a mark with `exp` 200 becomes one with `need` 200, its other fields kept.
 */
const marksOf = (marks: RecvRecord<20231>['exp_award']) =>
  marks.map(({ exp, ...claimed }) => ({ need: exp, ...claimed }));

function offerOf(termId: number) {
  // A term without a row yields no offer, and its steps are not totalled.
  const row = passTerms.row(termId);
  return (
    row && {
      productId: row.charge_id,
      banner: mazeBanner('pass'),
      desc: '进阶神将之证，本期每一档都可多领两份奖励',
      rules: '购买进阶战令后解锁高阶专属奖励，达到指定经验值即可领取对应奖励',
      instant: row.buy_preview,
      later: advancedTotal(stepsOf(termId)),
    }
  );
}

/** The maze's battle pass: its requests and replies. */
export class MazePass extends CtrlBase {
  readonly pass = new ThresholdPass({ stepsOf, offerOf, claim: (exp) => this.snMsg(20232, { exp }) });

  override regNetLit(): void {
    // The outer `exp` is the player's points, whereas each `exp` inside `count_award` is a
    // threshold.
    this.onReply(20230, ({ exp, count_award, ...term }) =>
      this.pass.setTerm({ ...term, points: exp, marks: marksOf(count_award) }),
    );
    this.onReply(20231, ({ exp_award }) => this.pass.setMarks(marksOf(exp_award)));
    this.onReply(20232, this.refused);
  }

  override clearCtrlState(): void {
    // The `pass` object itself outlives the reset, so references to it stay valid.
    this.pass.setTerm(undefined);
  }

  /** Asks for the state of the maze's battle pass. */
  sd20230(): void {
    this.snMsg(20230);
  }
}
