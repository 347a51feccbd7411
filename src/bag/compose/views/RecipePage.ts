import { ComNumberBarUi, ViewUiBase } from '#framework';
import { makeTabs, type TabItemData } from '#framework/tabs/TabItemData';
import { UiTabRenderer7 } from '#heroes/roster/views/UiTabRenderer7';
import { button, defineSkin, list, panel, row, scrollList, widget } from '#ui';
import { type CombCost, type CombSelection, cbType } from '../CombConst';
import { CombCtrl } from '../CombCtrl';
import { CbEqRdr } from './CbEqRdr';
import { Forge } from './Forge';

/**
 * The height of the list, which shows two rows of products. On a taller screen, the forge above the list gets the
 * additional height.
 */
const PRODUCTS_HEIGHT = 250;

const skin = defineSkin(
  'comb/CbEqUiSk',
  { layout: 'column', gap: 10, align: 'center' },
  widget('forge', Forge, { height: '100%' }),
  row(
    { height: 76, gap: 16 },
    widget('countBar', () => new ComNumberBarUi(0, 1, 0, 10, 1)),
    button('autoBtn', '一键合成', { minWidth: 184, visible: false }),
    button('hechengBtn', '合成', { tone: 'primary', minWidth: 184 }),
  ),
  list('tabList', UiTabRenderer7, { direction: 'horizontal', gap: 16, virtual: false }),
  panel(
    { tone: 'well', width: '100%', height: PRODUCTS_HEIGHT, padding: [6, 4] },
    scrollList('products', CbEqRdr, {
      width: '100%',
      height: '100%',
      padding: [12, 0],
      columns: 6,
      gap: 8,
      lineGap: 12,
      justify: 'center',
    }),
  ),
);

const countText = ({ hasNum, num }: CombCost) =>
  `<font color='${hasNum < num ? '#ce4848' : '#8bff70'}'>${hasNum}</font>/${num}`;

/**
 * A page for making things by recipe. Below the forge with the selected product, there are tabs and a grid with all
 * products.
 */
export class RecipePage extends ViewUiBase.of(skin) {
  protected readonly ctrl = CombCtrl.gInst();
  /** The number of the selected tab, starting at 1. */
  protected tab = 1;
  private readonly tabs: TabItemData[];
  /** The product that was last shown on the forge, and how many of it the player could make at that time. */
  private offered = { target: 0, most: 0 };

  /** `kind` is a `cbType`. `tabArt` has the picture of each tab. */
  constructor(
    private readonly kind: number,
    tabArt: readonly string[],
  ) {
    super();
    const { forge, countBar, products } = this.parts;
    this.tabs = makeTabs(tabArt, (index) => this.selectTab(index + 1));
    countBar.hideTenBtn();
    products.on('itemTap', ({ base_id }) => this.ctrl.selectItem(base_id), this);
    this.aDEvtLit(this.ctrl, kind === cbType.seal ? 'EVT17' : 'SCBSEQ_EVT', this.showSelection);
    this.aDEvtLit(this.ctrl, 'EVT18', () => {
      if (this.ctrl.composedKind === kind) forge.play();
    });
  }

  /**
   * Selects this page's product again. When the bag changes, the controller only updates the product that was selected
   * last, which may be on another page.
   */
  override onShow(): void {
    const { target } = this.parts.forge;
    if (target) this.ctrl.selectItem(target);
    else this.selectTab(this.tab);
  }

  override onHide(): void {}

  protected selectTab(tab: number): void {
    this.tab = tab;
    this.ctrl.selectItem(this.ctrl.gcbDataList(tab, this.kind)[0]?.base_id ?? 0);
    this.parts.products.scrollToIndex(0);
  }

  private showSelection(selection: CombSelection): void {
    const { forge, countBar, hechengBtn } = this.parts;
    const { base_id, hecheng_id, need_data2, needMoney, most } = selection;
    // Products with a second material can only be made one at a time.
    const isSingle = need_data2 !== undefined;
    forge.showTarget(base_id);
    this.showMaterials(selection);
    this.showLists(base_id);
    countBar.visible = !isSingle;
    countBar.setBackFun((count) => forge.showPrice(needMoney, isSingle ? 1 : count));
    const { target, most: former } = this.offered;
    const chosen = countBar.getCurNumber();
    // Whether the player has chosen a number of products. If so, that number stays the same when the bag changes.
    const hasChosen = base_id === target && chosen < former;
    const wanted = hasChosen ? chosen : most;
    this.offered = { target: base_id, most };
    countBar.setMaxNum(most);
    countBar.setCurNum(Math.min(most, isSingle ? 1 : wanted));
    this.tap(hechengBtn, () => forge.whenIdle(() => this.ctrl.sd17050(hecheng_id, countBar.getCurNumber())));
  }

  private showMaterials({ need_data: main, need_data2: second }: CombSelection): void {
    const { left, right, progress, leftCount, rightCount } = this.parts.forge.parts;
    left.showKind(main.base_id);
    right.updateData(second && { base_id: second.base_id });
    progress.visible = !second;
    leftCount.visible = rightCount.visible = second !== undefined;
    progress.setProgress(main.hasNum, main.num);
    leftCount.markup = countText(main);
    rightCount.markup = second ? countText(second) : '';
  }

  private showLists(selected: number): void {
    const { ctrl, kind, parts } = this;
    parts.products.items = ctrl
      .gcbDataList(this.tab, kind)
      .map((each) => ({ ...each, is_select: each.base_id === selected }));
    parts.tabList.items = this.tabs.map((tab, index) => ({
      ...tab,
      isSelect: index + 1 === this.tab,
      isRedVisible: ctrl.gBarRed(index + 1, kind),
    }));
  }
}
