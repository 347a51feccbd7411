/*
 * Sets up the two tabs of the battle pass on `TabbedHub`. Both pages and both red marks read the
 * one `pass` that the controller holds, and its `change` event refreshes the window.
 */
import { TabbedHub } from '#kit/hub/TabbedHub';
import { PassLevelPage } from '#kit/pass/PassLevelPage';
import { PassTaskPage } from '#kit/pass/PassTaskPage';
import { SiegeCtrl } from '../SiegeCtrl';

/** The siege's battle pass: its levels and its tasks. */
export class SiegeZlSysUi extends TabbedHub {
  override isMainDown = false;
  protected override isCanSetName = true;

  constructor() {
    const { pass } = SiegeCtrl.gInst().rewards;
    super('霸业之证', [
      {
        id: 0,
        caption: '霸业之证',
        // A function, so the page isn't built along with this list.
        page: () => new PassLevelPage(pass, '刷新时间：'),
        isRed: () => pass.hasStepToClaim,
      },
      { id: 1, caption: '攻城任务', page: () => new PassTaskPage(pass), isRed: () => pass.hasTaskToClaim },
    ]);
    this.aDEvtLit(pass, 'change', this.refresh);
  }
}
