import { CtrlBase } from '#framework';
import type { RankRwInfo } from '#kit/rank/bands';

interface RankRwEvents {
  /** The rank rewards to show. */
  EVT1: [info: RankRwInfo];
}

/** The popup of rank rewards that many features share. Each builds its input with `rankRewards`. */
export class RankRwCtrl extends CtrlBase<RankRwEvents> {
  opRankRw(info: RankRwInfo): void {
    this.showView('rankRwUi');
    this.sendEvent('EVT1', info);
  }
}
