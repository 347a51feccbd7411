/*
 * Wires the defeat skin to the controller: shortcuts open other views through ctrl.results, and
 * events set the view type, the rewards and the countdown.
 */
import { ERoundFightType as Type } from '../FightConst';
import { skin } from './FightFailUi.skin';
import { ResultView } from './ResultView';

/** The defeat view, with shortcuts to the ways to grow stronger. */
export class FightFailUi extends ResultView<typeof skin> {
  constructor() {
    super(skin);
    const { ctrl, parts } = this;
    // Taps on the reward list must not close the view.
    this.wireFrame(parts, ({ target }) => parts.cp0.contains(target));
    this.tap(parts.recruitBtn, () => ctrl.results.showRecruitView());
    this.tap(parts.trainBtn, () => ctrl.results.showHeroView());
    this.tap(parts.equipBtn, () => ctrl.results.showCombView());
    this.tap(parts.strongBtn, () => ctrl.results.showFormationView());
    this.aDEvtLit(ctrl, 'FIGHT_FAIL_START_TIME_EVT', () => this.startCountdown(parts.remainLabel));
    this.aDEvtLit(ctrl, 'SET_FIGHT_FAIL_TYPE', (viewType) => {
      this.viewType = viewType;
      parts.share.visible = viewType === Type.chanllage;
    });
    // Rewards hide the share buttons, which a later SET_FIGHT_FAIL_TYPE event can show again.
    this.aDEvtLit(ctrl, 'e1', (rewards) => {
      parts.cp0.visible = true;
      parts.cp0.items = rewards;
      parts.share.visible = false;
    });
  }
}
