/*
 * Shows the items of one bag tab in a grid, with optional sub-tabs above and buttons below.
 * Choosing a sub-tab sets the current kind, swaps the cell class and buttons to match, and asks
 * the controller for that kind. The items come back through the BAGSGOODS_EVT event, not as a
 * return value, so `bagType` is what links a request to its answer. Changes in the bag take the
 * same path again.
 */
import { ComTabBarUi, ViewUiBase } from '#framework';
import { sourceOf } from '#heroes/roster/sheets';
import { type BagItem, COLUMN_MAX_COUNT, EItemType, STOREROOM } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { button, column, defineSkin, panel, picture, type RowClass, redDot, row, scrollList, widget } from '#ui';
import { BagLBarRen } from './BagLBarRen';
import { BagListItemRen } from './BagListItemRen';
import { BagSbRen } from './BagSbRen';
import type { BagTab } from './bagTabs';
import { PAGE_ACTIONS } from './pageActions';

type Cell = RowClass<BagItem | null>;

const ROW_HEIGHT = 132;

/**
 * Kinds that are not listed here use `BagListItemRen`.
 */
const CELLS: Partial<Record<EItemType, Cell>> = {
  [EItemType.debris]: BagLBarRen,
  [EItemType.hrschip]: BagLBarRen,
  [EItemType.shenbing]: BagSbRen,
};

const skin = defineSkin(
  'backpack/BackpackUiSkin',
  { layout: 'column', gap: 12, align: 'center' },
  picture(sourceOf(STOREROOM), { width: 672, height: 160 }),
  column(
    { width: '100%', height: '100%', align: 'start' },
    widget('subTabs', () => new ComTabBarUi()),
    panel(
      { tone: 'well', width: '100%', height: '100%', padding: [8, 14] },
      scrollList('itemGroup', BagListItemRen as Cell, {
        width: '100%',
        height: '100%',
        padding: [8, 0],
        columns: COLUMN_MAX_COUNT,
        gap: 4,
        lineGap: 8,
        justify: 'center',
      }),
    ),
  ),
  row(
    'btnGroup',
    { gap: 48 },
    button('leftBtn', '', { tone: 'primary' }),
    row('rightGroup', button('rightBtn'), redDot('rightRed')),
  ),
);

/** A tab of the bag window: a grid of items. Some tabs also have sub-tabs and buttons. */
export class BackpackUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();
  private bagType: EItemType = EItemType.item;

  constructor(private readonly lists: BagTab['lists']) {
    super();
    const { subTabs } = this.parts;
    subTabs.visible = lists.length > 1;
    subTabs.addTabGroup(lists.map(({ name = '' }) => name));
    // The callback is in place before the first sub-tab is selected. This also applies to a tab
    // with one list, whose sub-tabs are merely hidden.
    subTabs.backFun = (index) => this.onClkTab(index);
    subTabs.selectTab(0);
    for (const [index, { red }] of lists.entries()) {
      if (red) this.watchRed(red, (isShown) => subTabs.setIndexRed(index, isShown));
    }
    this.aDEvtLit(this.ctrl, 'BAGSGOODS_EVT', this.showBagItem);
    this.aDEvtLit(this.ctrl, 'change', this.updateGoods);
  }

  override onShow(): void {
    // A hidden page skips its updates in `updateGoods`, so it has to ask for its items again when
    // it is shown.
    this.updateGoods();
  }

  override onHide(): void {}

  private onClkTab(index: number): void {
    this.setType(this.lists[index]?.kind ?? EItemType.item);
    this.updateGoods();
    this.parts.itemGroup.scrollToIndex(0);
  }

  private setType(kind: EItemType): void {
    const { itemGroup, btnGroup, leftBtn, rightBtn, rightGroup, rightRed } = this.parts;
    // A kind without an entry gives neither action, so the whole row of buttons is hidden.
    const { left, right } = PAGE_ACTIONS[kind] ?? {};
    this.bagType = kind;
    itemGroup.rowClass = CELLS[kind] ?? BagListItemRen;
    btnGroup.visible = Boolean(left ?? right);
    leftBtn.visible = left !== undefined;
    rightGroup.visible = right !== undefined;
    leftBtn.label = left?.caption ?? '';
    rightBtn.label = right?.caption ?? '';
    this.tap(leftBtn, () => left?.run());
    this.tap(rightBtn, () => right?.run());
    this.redDot(rightRed, right?.red ?? '');
  }

  private updateGoods(): void {
    if (this.visible) this.ctrl.selectBagType(this.bagType);
  }

  /** Shows a page's cells. On a tall screen, empty cells fill the rest of the page. */
  private showBagItem(cells: (BagItem | null)[], kind: EItemType): void {
    // The pages listen to the same controller, so an event may carry the items of another kind.
    // Without this check, they would replace the items of this page.
    if (kind !== this.bagType) return;
    const { itemGroup } = this.parts;
    // The height is read right below, so the layout has to be up to date by then.
    this.layoutNow();
    // A list 600 high gives 600 / 132 = 4.5, rounded up to 5 rows of cells. Without a scroller the
    // result is 0, and just the given cells are shown.
    const inSight = Math.ceil((itemGroup.scroller?.height ?? 0) / ROW_HEIGHT) * COLUMN_MAX_COUNT;
    itemGroup.items = Array.from({ length: Math.max(cells.length, inSight) }, (_, index) => cells[index] ?? null);
  }
}
