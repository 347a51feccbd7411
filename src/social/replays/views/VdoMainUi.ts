/*
 * Builds the hall with one tab for each label in `VdoConst.SGC0`, all using the same page class.
 * `EVT1` selects a tab, then `expect` empties its page for the new list.
 */
import { SystemBaseWin } from '#framework';
import { VdoConst } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';
import { VdoChildUi } from './VdoChildUi';

/** The replay hall. */
export class VdoMainUi extends SystemBaseWin {
  protected override readonly ctrl = VdoCtrl.gInst();

  constructor() {
    super('录像馆');
    this.isAdjustClick = false;
    this.addTabGroup(
      VdoConst.SGC0,
      VdoConst.SGC0.map(() => VdoChildUi),
    );
    this.aDEvtLit(this.ctrl, 'EVT1', (page) => {
      this.selectTab(page);
      const shown = this.pageAt(page);
      if (shown instanceof VdoChildUi) shown.expect(page);
    });
  }
}
