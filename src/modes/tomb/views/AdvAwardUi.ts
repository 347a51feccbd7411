/*
 * Lists the kill-count targets with their rewards and redraws the whole list from the state that
 * MAIN_EVT carries. The rows come from the killTargets table, while the state supplies the kill
 * total and the claim status of each target.
 */
import { ViewUiBase } from '#framework';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { claimState } from '#kit/claim/claimState';
import { defineSkin, dialog, scrollList } from '#ui';
import type { AdvMainData } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { killTargets } from '../tables';

const skin = defineSkin(
  'tomb/AdvAwardUiSk',
  dialog({ title: '击杀奖励' }, scrollList('rows', ClaimRow, { width: '100%', height: 690, gap: 4 })),
);

/** The rewards for the number of enemies beaten in the tomb. */
export class AdvAwardUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(AdvCtrl.gInst(), 'MAIN_EVT', this.draw);
  }

  private draw({ kill_num, kill_process_list }: AdvMainData): void {
    // A target without an entry in kill_process_list counts as status 0, so every target in the
    // table gets a row.
    this.parts.rows.items = killTargets.rows().map(({ num, desc, award }) => ({
      title: `${desc}(${kill_num}/${num})`,
      rewards: award,
      state: claimState(kill_process_list.find((target) => target.num === num)?.status ?? 0),
      claim: () => AdvCtrl.gInst().send11084(num),
      go: () => this.onHide(),
    }));
  }
}
