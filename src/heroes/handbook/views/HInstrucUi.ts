/*
 * Shows the strategy notes as a list in a popup. `HeroHandbook.openHInstUi` requests the view and
 * then sends the rows with `EVT1`, which the constructor listens for.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, scrollList } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HInstrIRdr } from './HInstrIRdr';

const skin = defineSkin(
  'hero/HInstrUiSk',
  dialog({ title: '武将攻略' }, scrollList('rows', HInstrIRdr, { width: '100%', height: 700, gap: 12 })),
);

/** A hero's strategy notes. */
export class HInstrucUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT1', (rows) => {
      this.parts.rows.items = rows;
    });
  }
}
