import { CtrlBase } from '#framework';
import type { RankRwInfo } from '#kit/rank/bands';

interface RankRwEvents {
  /** Fills the popup that lists a ranking's rewards. */
  EVT1: [info: RankRwInfo];
}

/**
 * Opens the popup with the rewards of a ranking, which many features share. Prepare its contents with `rankRewards`.
 */
export class RankRwCtrl extends CtrlBase<RankRwEvents> {
  opRankRw(info: RankRwInfo): void {
    this.showView('rankRwUi');
    this.sendEvent('EVT1', info);
  }
}
