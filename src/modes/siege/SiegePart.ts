import { CtrlBase } from '#framework';
import type { SiegeCtrl } from './SiegeCtrl';

/** A share of the siege controller's work. It raises its events on the controller's model. */
export class SiegePart extends CtrlBase {
  constructor(protected readonly ctrl: SiegeCtrl) {
    super();
  }
}
