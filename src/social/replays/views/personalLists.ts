import { ViewUiBase } from '#framework';
import { defineSkin, dialog, label, widget } from '#ui';
import { VdoConst } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';
import { RecordList } from './RecordList';

const skin = defineSkin(
  'video/VdoRcrdUiSk',
  dialog(
    { width: 716, height: 1010, padding: [72, 32, 40], gap: 8 },
    widget('recordList', RecordList, { width: '100%', height: '100%' }),
    label('numLabel'),
  ),
);

/**
 * The base of the two lists that belong to the player and open over the replay hall: own fights, and collected records.
 */
class PersonalList extends ViewUiBase.of(skin) {
  protected readonly ctrl = VdoCtrl.gInst();

  constructor(title: string, event: 'EVT6' | 'EVT7') {
    super();
    const { window, closeBtn, titleLabel, recordList } = this.parts;
    titleLabel.text = title;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(this.ctrl, event, (...[records]) => recordList.show(records));
  }

  protected override onDestroy(): void {
    this.ctrl.resetMainIdx();
  }
}

/** The list of the player's own fights. */
export class VdoRcrdUi extends PersonalList {
  constructor() {
    super('个人记录', 'EVT6');
  }
}

/** The list of records that the player has collected. */
export class VdoClctUi extends PersonalList {
  constructor() {
    super('个人收藏', 'EVT7');
    this.aDEvtLit(this.ctrl, 'EVT7', ({ rcrdLs }) => {
      this.parts.numLabel.text = `收藏数:${rcrdLs.length}/${VdoConst.SGC5}`;
    });
  }
}
