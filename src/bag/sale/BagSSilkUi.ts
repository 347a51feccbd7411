import { ComCheckBox, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { nameStyle, Quality, STYLE_COLOR_LIST1 } from '#items/PropsConst';
import { cancelOr, defineSkin, dialog, emptyNote, group, label, repeat, row, scrollList, text, widget } from '#ui';
import { BagSSilkIt } from './BagSSilkIt';
import { StrategyPrice } from './StrategyPrice';

/** The qualities that the player can tick at once, starting with purple. */
const COLORS = ['紫色', '橙色', '红色'];

const skin = defineSkin(
  'backpack/BagSSilkUiSk',
  dialog(
    { title: '出售锦囊', gap: 12 },
    row(
      { gap: 40 },
      repeat('c', COLORS.length, (name) => widget(name, ComCheckBox), 0),
    ),
    group(
      { width: '100%', height: 540 },
      scrollList('bags', BagSSilkIt, { fill: true, gap: 4 }),
      emptyNote('empty', '背包中没有锦囊'),
    ),
    row({ width: 500, gap: 8 }, label('countLabel', { width: '100%' }), text('可获得'), widget('price', StrategyPrice)),
    cancelOr('出售'),
  ),
);

/** The dialog in which the player ticks silk bags to sell, one by one or by quality. */
export class BagSSilkUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, c: boxes, bags, empty } = this.parts;
    const { sale } = this.ctrl;
    this.popup({ tween: window, close: [closeBtn, cancelBtn], isForm: true });
    for (const [index, box] of boxes.entries()) {
      box.setText(COLORS[index] ?? '', nameStyle(Quality.purple + index, STYLE_COLOR_LIST1));
      box.setChangeFun(() =>
        sale.cSilkColor(boxes.flatMap(({ selected }, each) => (selected ? Quality.purple + each : []))),
      );
    }
    this.tap(okBtn, () => sale.onAllBtn());
    this.aDEvtLit(this.ctrl, 'E2', (rows, count, price) => {
      bags.items = rows;
      empty.visible = rows.length === 0;
      this.udDt(count, price);
    });
    this.aDEvtLit(this.ctrl, 'E3', this.udDt);
    this.aDEvtLit(this.ctrl, 'E5', (...areTicked) => {
      for (const [index, isTicked] of areTicked.entries()) boxes[index]?.setSelected(isTicked);
    });
    this.own(() => sale.clear());
    // Request the silk-bag schemes: the confirmation warns if one of them uses a bag that is being sold.
    HeroCtrl.gInst().schemes.sd12901();
  }

  /** Updates the list, because a sale may have gone through although its reply was lost. */
  override onReconnect(): void {
    super.onReconnect();
    this.ctrl.sale.listSilk();
  }

  private udDt(count: number, price: number): void {
    this.parts.countLabel.markup = `已选数量：<font color='#448822'>${count}</font>`;
    this.parts.price.show(price);
  }
}
