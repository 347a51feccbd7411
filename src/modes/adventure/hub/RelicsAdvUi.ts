/*
 * Menu of the adventure modes, rebuilt from the rows of each EVT1 event. The constructor only
 * subscribes, so the entries appear when RelicsAdvCtrl.exeRelAdvUi sends the event after the view
 * is created.
 */
import { ViewMgr } from '#framework';
import { ModeMenu } from '#kit/menu/ModeMenu';
import { HUB_SCENE, sourceOf } from '../paintings';
import { RelicsAdvCtrl } from './RelicsAdvCtrl';
import { IFightType } from './tables';

const GUIDE_NAMES: Record<number, string> = { [IFightType.ysEct]: 'ysGuide', [IFightType.yytx]: 'yyGuide' };

/** The menu of the adventure modes. */
export class RelicsAdvUi extends ModeMenu {
  constructor() {
    super('探险', sourceOf(HUB_SCENE));
    const ctrl = RelicsAdvCtrl.gInst();
    this.aDEvtLit(ctrl, 'EVT1', (rows) =>
      this.show(
        rows.map((row) => {
          // With lev 140, a role at 125 gets 角色140级开启, which also answers the tap; at 140 the lock
          // is undefined and the tap opens the mode.
          const lock = row.isOpen ? undefined : `角色${row.lev}级开启`;
          return {
            picture: `relicsAdv/${row.bgImg}.png`,
            note: row.desc,
            lock,
            isRed: row.isOpen && row.red,
            guide: GUIDE_NAMES[row.type],
            open: () => (lock ? ViewMgr.gInst().showTips(lock) : ctrl.clickItem(row)),
          };
        }),
      ),
    );
  }
}
