import { CtrlBase } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { SurveyStatus } from './SyConst';
import type { Answer, Questionnaire } from './surveyRules';

interface SurveyEvents {
  /** The questionnaire has arrived. */
  EVT1: [questionnaire: Questionnaire];
  /** The server has accepted the answers. */
  EVT2: [];
}

export class SurveyCtrl extends CtrlBase<SurveyEvents> {
  /** Whether the city has a button for the questionnaire. */
  openStatus = false;
  status: number = SurveyStatus.unanswered;

  override regNetLit(): void {
    this.onReply(11141, ({ open, status }) => {
      this.openStatus = open === 1 && status !== SurveyStatus.claimed;
      this.status = status;
      CityCtrl.gInst().showSurveyBtn();
      // Close the window if there is nothing left to answer or claim. It can still be open if the connection was lost
      // just after the reward had been claimed.
      if (!this.openStatus) this.closeSurveyView();
    });
    this.onReply(11142, (questionnaire) => this.sendEvent('EVT1', questionnaire));
    this.onAccepted(11143, () => {
      this.status = SurveyStatus.answered;
      this.sendEvent('EVT2');
    });
    this.onAccepted(11144, () => {
      this.closeSurveyView();
      this.snMsg(11141);
    });
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(11141);
  }

  override clearCtrlState(): void {
    this.openStatus = false;
    this.status = SurveyStatus.unanswered;
  }

  showSurveyView(): void {
    this.showView('surveyUi');
  }

  closeSurveyView(): void {
    this.closeView('surveyUi');
  }

  /** Requests the questionnaire. */
  send11142(): void {
    this.snMsg(11142);
  }

  /** Sends all answers. */
  send11143(list: Answer[]): void {
    this.snMsg(11143, { list });
  }

  /** Claims the reward for answering. */
  send11144(): void {
    this.snMsg(11144);
  }
}
