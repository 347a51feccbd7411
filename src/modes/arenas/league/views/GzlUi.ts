/*
 * Sets up the shared threshold pass screen with the pass held by GzlCtrl and the league's
 * captions, and adds no behaviour of its own.
 */
import { ThresholdPassUi } from '#kit/pass/ThresholdPassUi';
import { PASS_BANNER, sourceOf } from '../../paintings';
import { GzlCtrl } from '../GzlCtrl';

/** The battle pass of the division league. */
export class GzlUi extends ThresholdPassUi {
  constructor() {
    super(GzlCtrl.gInst().pass, {
      title: '段位战令',
      banner: sourceOf(PASS_BANNER),
      unit: '胜场',
      timePrefix: '活动剩余：',
      advanced: '已进阶',
      rules: '赛季结束后进阶重置，胜场与未领取的奖励都会清除。',
    });
  }
}
