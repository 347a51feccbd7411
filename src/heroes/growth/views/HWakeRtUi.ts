/*
 * Presents a finished wake when EVT61 arrives: the attribute rows, the talents with one on each
 * line, and the hero before and after.
 */
import { HeroCtrl } from '../../roster/HeroCtrl';
import { GrowthResultView } from './GrowthResultView';

/** The result of a wake. */
export class HWakeRtUi extends GrowthResultView {
  constructor() {
    super();
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT61', ({ hero, attList, tfList }) => {
      this.present({ title: '觉醒成功', rows: attList, talentTitle: '天赋觉醒', talents: tfList.join('\n') });
      // The event brings only the woken hero, so the earlier one is a copy with wakeLev put back
      // to 0.
      this.compare({ ...hero, wakeLev: 0 }, hero);
    });
  }
}
