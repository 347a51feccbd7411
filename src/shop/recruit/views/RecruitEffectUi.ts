/*
 * Connects the show of a draw to RecruitCtrl: events fill in the repeat button, start the cards
 * and update the daily count, while taps go back to the controller. EVT2 has to come before EVT6,
 * because the count is shown only if its type matches the remembered draw.
 */
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import type { RecruitAgainInfo } from '../RecruitConst';
import { RecruitCtrl } from '../RecruitCtrl';
import { DrawShowUi } from './DrawShowUi';

/** The animation of a draw at the inn. */
export class RecruitEffectUi extends DrawShowUi {
  private readonly ctrl = RecruitCtrl.gInst();
  private again: RecruitAgainInfo | undefined;

  constructor() {
    super();
    const { ctrl } = this;
    const { confirmBtn, againBtn } = this.parts;
    this.tap(confirmBtn, () => ctrl.closeRecruitEffectView());
    this.tap(againBtn, () => {
      if (this.again) ctrl.againRecruit(this.again.recruitType, this.again.count);
    });
    this.aDEvtLit(ctrl, 'EVT2', (again) => {
      this.again = again;
      this.prepare(again);
    });
    this.aDEvtLit(ctrl, 'EVT4', this.play);
    this.aDEvtLit(ctrl, 'EVT6', (cap) => {
      if (cap && cap.type === this.again?.recruitType) this.showCap(cap);
    });
  }

  protected override onDestroy(): void {
    // Also covers a window closed in the middle of the show, when finish never runs.
    this.ctrl.setIsRecruiting(false);
  }

  protected override finish(): void {
    super.finish();
    this.ctrl.resetReStatus();
    GuideCtrl.gInst().guideRecruitEffectUiHandler();
  }
}
