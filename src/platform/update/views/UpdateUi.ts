import { ProgressUi } from '#framework/state/ProgressUi';
import { UpdateCtrl } from '../UpdateCtrl';

/** The progress of the hot update, over the login background. */
export class UpdateUi extends ProgressUi {
  protected override onCreate(): void {
    super.onCreate();
    const ctrl = UpdateCtrl.gInst();
    this.aDEvtLit(ctrl, 'UPDATE_CONTENT_EVT', this.showText);
    this.aDEvtLit(ctrl, 'UPDATE_PROGRESS_EVT', this.showProgress);
  }
}
