import { CtrlBase } from '../core/CtrlBase';
import { type AlertData, alertType, type RuleSection } from './AlertConst';

/** Opens the dialogs that every feature shares. */
export class AlertCtrl extends CtrlBase {
  /** Opens the common alert, or replaces the contents of the open one. */
  showAlert(data: AlertData): void {
    if (data.type !== alertType.herotran) this.showView('aletNormalUi')?.setData(data);
  }

  /**
   * Opens an alert that can only be closed with its one button. A change of screen doesn't close it, and no other alert
   * replaces it.
   */
  insist(str: string, backFun: () => void): void {
    this.showUpView('aletNormalUi')?.setData({ str, isSingle: true, isEmptyClose: true, backFun });
  }

  /** Opens the rules popup. */
  opETdescUi(sections: readonly RuleSection[], title?: string): void {
    this.showView('eTDescUi')?.upDesc(sections, title);
  }
}
