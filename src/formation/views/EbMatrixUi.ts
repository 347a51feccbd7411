/*
 * Shows the halos in a popup that works nothing out itself: the controller's EVT1 event brings the
 * finished rows, and each new event replaces the whole list, so the dialog has no rows before the
 * first.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, list, text } from '#ui';
import { EmbattleCtrl } from '../EmbattleCtrl';
import { EbMatrixIRdr } from './EbMatrixIRdr';

const skin = defineSkin(
  'embattle/EbMatrixUiSk',
  dialog(
    { title: '阵法光环' },
    list('halos', EbMatrixIRdr, { width: '100%', gap: 4 }),
    text('按上阵武将的阵营激活其一，战斗中对全队生效', { style: 'note' }),
  ),
);

/** The list of all halos. The one that the formation has is marked. */
export class EbMatrixUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(EmbattleCtrl.gInst(), 'EVT1', (rows) => {
      this.parts.halos.items = rows;
    });
  }
}
