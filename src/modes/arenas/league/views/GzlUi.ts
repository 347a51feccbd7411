import { ThresholdPassUi } from '#kit/pass/ThresholdPassUi';
import { PASS_BANNER, sourceOf } from '../../paintings';
import { GzlCtrl } from '../GzlCtrl';

/** The division league's pass. */
export class GzlUi extends ThresholdPassUi {
  constructor() {
    const look = { title: '段位战令', unit: '胜场', timePrefix: '活动剩余：', advanced: '已进阶' };
    super(GzlCtrl.gInst().pass, { ...look, banner: sourceOf(PASS_BANNER) });
  }
}
