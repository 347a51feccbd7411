/*
 * Turns the controller's rows into the cards of the menu. The listener is set up in the
 * constructor, because the controller sends the rows once the view has been created.
 */
import { ModeMenu } from '#kit/menu/ModeMenu';
import { Scene, sourceOf } from '../paintings';
import { CFightCtrl } from './CFightCtrl';

/** The menu of the cross-server modes. */
export class CFightUi extends ModeMenu {
  constructor() {
    super('跨服战场', sourceOf(Scene.hub));
    const ctrl = CFightCtrl.gInst();
    this.aDEvtLit(ctrl, 'EVT1', (rows) =>
      this.show(
        rows.map((row) => ({
          picture: `crossFight/${row.bgImg}.png`,
          note: row.fin ? row.down_txt : '敬请期待',
          lock: row.isOpen ? undefined : row.up_txt,
          conditions: [
            { text: row.cond1_txt, isMet: row.hasLevels },
            { text: row.cond2_txt, isMet: row.isRunning },
          ],
          isRed: row.isRed,
          // A locked card can be tapped too; the controller then shows a tip.
          open: () => ctrl.clickItem(row),
        })),
      ),
    );
  }
}
