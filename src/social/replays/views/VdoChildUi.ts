/*
 * Shows the page of one category, with its records, a choice of lists and the ways to the personal
 * lists. Requests go out through `VdoCtrl` and the answers return as its events: `EVT3` fills the
 * choice, `EVT4` the records, `EVT5` the likes left. `expect` has to run before records can
 * appear, because it sets the page that they are matched against.
 */
import { ViewUiBase, VRdBase } from '#framework';
import { button, defineSkin, group, iconButton, label, list, panel, picture, row, spacer, widget } from '#ui';
import type { VideoList } from '../tables';
import { VdoConst } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';
import { RecordList } from './RecordList';

const sortSkin = defineSkin(
  'video/VdoSortRndrSk',
  { width: 200, height: 64 },
  label('lbSort', { style: 'lightLarge', center: true }),
);

/** A list that the player can choose in this category. */
class VdoSortRndr extends VRdBase.of(sortSkin)<VideoList> {
  protected override dataChanged({ ft_txt }: VideoList): void {
    this.parts.lbSort.text = ft_txt;
  }
}

const skin = defineSkin(
  'video/VdoChildUiSk',
  { layout: 'column', gap: 4 },
  group(
    picture('lx_banner'),
    iconButton('recordBtn', 'lx_own', '个人记录', { left: 12, bottom: 12 }),
    iconButton('collectionBtn', 'lx_collection', '个人收藏', { right: 12, bottom: 12 }),
  ),
  row(
    { width: '100%', padding: [0, 8, 0, 0] },
    button('sortBtn', '', { size: 'small', minWidth: 232 }),
    spacer(),
    label('likesLabel'),
  ),
  widget('recordList', RecordList, { width: '100%', height: '100%' }),
  panel('sortGroup', { tone: 'dark', left: 0, top: 208, visible: false }, list('sortList', VdoSortRndr)),
);

/** The page of a public category. */
export class VdoChildUi extends ViewUiBase.of(skin) {
  private readonly ctrl = VdoCtrl.gInst();
  /**
   * Types count from 1 and pages from 0, so -1 fits no category and keeps records out until
   * `expect` is called.
   */
  private page = -1;

  constructor() {
    super();
    const { ctrl } = this;
    const { recordBtn, collectionBtn, sortBtn, sortGroup, sortList, likesLabel, recordList } = this.parts;
    this.tap(recordBtn, () => ctrl.showRecordUi());
    this.tap(collectionBtn, () => ctrl.showCollectUi());
    sortList.on('itemTap', ({ id }) => ctrl.send14040(id), this);
    this.tap(sortBtn, () => ctrl.showSortLs(this.page));
    // A tap on `sortBtn` toggles the choice; a tap elsewhere in the view closes it, also one on an
    // item of the list.
    this.addVTapLit(this, ({ target }) => {
      sortGroup.visible = sortBtn.contains(target) && !sortGroup.visible;
    });
    this.aDEvtLit(ctrl, 'EVT3', (rows) => {
      sortList.items = rows;
    });
    this.aDEvtLit(ctrl, 'EVT4', (records, type) => {
      // Pages share one controller, so each must drop lists meant for another: type 6 belongs to
      // page 5. A late answer for a category that the player has left ends here too.
      if (!this.visible || type - 1 !== this.page) return;
      sortBtn.label = records.lbSort;
      recordList.show(records);
    });
    this.aDEvtLit(ctrl, 'EVT5', (left) => {
      likesLabel.text = `点赞数:${left}/${VdoConst.SGC1}`;
    });
  }

  /** Empties the page until the list that has been requested for it arrives. `page` is the index of the page. */
  expect(page: number): void {
    this.page = page;
    this.parts.sortGroup.visible = false;
    this.parts.recordList.show();
  }
}
