import { Widget } from '#framework';
import { defineSkin, emptyNote, scrollList } from '#ui';
import type { VdoList } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';
import { VdoMchRndr } from './VdoMchRndr';

const skin = defineSkin(
  'video/RecordListSk',
  scrollList('records', VdoMchRndr, { fill: true, gap: 4 }),
  emptyNote('emptyGroup', '暂无录像'),
);

export class RecordList extends Widget.of(skin) {
  constructor() {
    super();
    // Draw the rows again when the number of likes left changes: while there are any, each row has a red dot.
    this.aDEvtLit(VdoCtrl.gInst(), 'EVT5', () => this.parts.records.collection.refresh());
  }

  /** Shows a list. Without one, the view stays blank until the list arrives. */
  show(list?: VdoList): void {
    const { records, emptyGroup } = this.parts;
    records.items = list?.rcrdLs ?? [];
    emptyGroup.visible = list?.rcrdLs.length === 0;
    if (list?.isTop) records.scrollToIndex(0);
  }
}
