/*
 * Fills the shared threshold pass view with the maze's own pass, taken from the controller, and
 * with its texts; the behaviour is inherited.
 */
import { ThresholdPassUi } from '#kit/pass/ThresholdPassUi';
import { mazeBanner } from '../MzConst';
import { MzCtrl } from '../MzCtrl';

/** The battle pass of the maze. */
export class MaZlUi extends ThresholdPassUi {
  constructor() {
    super(MzCtrl.gInst().zl.pass, {
      title: '神将之证',
      banner: mazeBanner('pass'),
      unit: '经验值',
      timePrefix: '重置时间：',
      advanced: '已进阶 神将之证',
      rules:
        '在单骑救主中每胜一场可得5点经验值，困难模式可得8点。\n每期28天，结束后进阶重置，经验值与未领取的奖励都会清除。',
    });
  }
}
