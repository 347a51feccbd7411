import { AlertCtrl } from '#framework/alert/AlertCtrl';

/** An alert that only its one button closes. */
export function insist(str: string, backFun: () => void): void {
  AlertCtrl.gInst().showAlert({ str, rightName: '确定', isSingle: true, isEmptyClose: true, backFun });
}
