/*
 * Shows the handbook as a popup whose rows come from the controller's EVT30 event and are drawn by
 * TacBRdr.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, scrollList } from '#ui';
import { TacticsCtrl } from '../TacticsCtrl';
import { TacBRdr } from './TacBRdr';

const skin = defineSkin(
  'tactics/TacBookSk',
  dialog(
    { title: '战法图鉴', width: 690, padding: [76, 36, 40] },
    scrollList('sets', TacBRdr, { width: '100%', height: 820, gap: 4 }),
  ),
);

/** The handbook of tactics: its twelve sets, and what each gives every hero. */
export class TacBookUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, sets } = this.parts;
    this.popup({ tween: window, close: closeBtn, isMainDown: true });
    // The list gets no rows until this event arrives, and a later event replaces the whole list.
    this.aDEvtLit(TacticsCtrl.gInst(), 'EVT30', (rows) => {
      sets.items = rows;
    });
  }
}
