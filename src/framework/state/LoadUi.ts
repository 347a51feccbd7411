/*
 * Passes each percentage that LoadCtrl sends on to the inherited bar and text, after showing 0
 * until the first event arrives.
 */
import { LoadCtrl } from './LoadCtrl';
import { ProgressUi } from './ProgressUi';

/** The progress bar of the load state. */
export class LoadUi extends ProgressUi {
  protected override onCreate(): void {
    super.onCreate();
    this.aDEvtLit(LoadCtrl.gInst(), 'UPDATE_PROGRESS_EVENT', this.showPercent);
    this.showPercent(0);
  }

  private showPercent(percent: number): void {
    this.showProgress(`正在加载游戏资源,请耐心等待${percent}%`, percent);
  }
}
