import { CtrlBase } from '../core/CtrlBase';
import { ViewConst } from '../view/ViewConst';
import { type AlertData, alertType, type RuleSection } from './AlertConst';

/** Opens the dialogs that every feature shares. */
export class AlertCtrl extends CtrlBase {
  /** Opens the common alert, or gives the open one its new contents. */
  showAlert(data: AlertData): void {
    if (data.type !== alertType.herotran) this.showView(ViewConst.aletNormalUi)?.setData(data);
  }

  closeNormalAlertUi(): void {
    this.closeView(ViewConst.aletNormalUi);
  }

  /** Opens the rules popup. */
  opETdescUi(sections: readonly RuleSection[], title?: string): void {
    this.showView(ViewConst.eTDescUi)?.upDesc(sections, title);
  }
}
