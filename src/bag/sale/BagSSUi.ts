import { ComCheckBox, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { nameStyle, STYLE_COLOR_LIST1 } from '#items/PropsConst';
import { cancelOr, defineSkin, dialog, heading, repeat, tiles, widget } from '#ui';

const COLORS = ['绿色', '蓝色', '紫色', '橙色', '红色'];
const STARS = ['一星', '二星', '三星', '四星', '五星', '六星'];
/**
 * How many boxes are ticked at first, both in the list of qualities and in the list of star counts, from the lowest up.
 */
const PRESET = 2;

const boxes = <Name extends string>(name: Name, count: number) =>
  tiles(
    { columns: 3, gap: 8, lineGap: 0 },
    repeat(name, count, (each) => widget(each, ComCheckBox, { width: 160 })),
  );

const skin = defineSkin(
  'backpack/BagSSSkin',
  dialog(
    { title: '一键出售' },
    heading('', '装备品质'),
    boxes('checkColor', COLORS.length),
    heading('', '装备星级'),
    boxes('checkstar', STARS.length),
    widget('checkAll', ComCheckBox),
    cancelOr('出售'),
  ),
);

/** The numbers of the ticked boxes, starting at 1. */
const ticked = (all: readonly ComCheckBox[]) => all.flatMap((box, index) => (box.selected ? index + 1 : []));

/** Asks which equipment to sell, by quality and stars. */
export class BagSSUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, checkAll, checkColor, checkstar } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    for (const [index, box] of checkColor.entries()) {
      box.setText(COLORS[index] ?? '', nameStyle(index + 1, STYLE_COLOR_LIST1));
      box.setSelected(index < PRESET);
    }
    for (const [index, box] of checkstar.entries()) {
      box.setText(STARS[index] ?? '');
      box.setSelected(index < PRESET);
    }
    checkAll.setText('全部');
    checkAll.setChangeFun((isTicked) => {
      for (const box of [...checkColor, ...checkstar]) box.setSelected(isTicked);
    });
    this.tap(okBtn, () => BackpackCtrl.gInst().sale.openSAlertUi(ticked(checkColor), ticked(checkstar)));
  }
}
