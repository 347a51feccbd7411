import { CtrlBase } from '#framework';
import type { SiegeCtrl } from './SiegeCtrl';

/** A part of the siege's controller. It raises its events on the controller's model. */
export class SiegePart extends CtrlBase {
  constructor(protected readonly ctrl: SiegeCtrl) {
    super();
  }
}
