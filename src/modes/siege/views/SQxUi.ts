/*
 * Takes two whole numbers from the player and sends them together as one threshold. `show` writes
 * the present values into the fields, and `confirm` reads them back through `wholeUpTo`, so
 * nothing is sent unless both pass.
 */
import { gLang, ViewMgr, ViewUiBase } from '#framework';
import { button, defineSkin, dialog, input, label, row } from '#ui';
import { HIGHEST_THRESHOLD } from '../SiegeConst';
import { SiegeCtrl } from '../SiegeCtrl';
import { wholeUpTo } from '../siegeRules';

/**
 * The length limit alone can't keep a number in range: a `highest` of 250 would let 999 be typed,
 * so `confirm` checks the value too.
 */
const numberInput = <Name extends string>(name: Name, highest: number) =>
  input(name, { width: 220, textAlign: 'center', allow: /\d/, maxLength: String(highest).length });

const skin = defineSkin(
  'siege/new/SQxUiSk',
  dialog(
    {},
    label('descLab', { style: 'small', align: 'center' }),
    row(
      { gap: 16 },
      label('levelTitle', { style: 'strong' }),
      numberInput('levelInput', HIGHEST_THRESHOLD.level),
      label('', '级', { style: 'strong' }),
    ),
    row(
      { gap: 16 },
      label('powerTitle', { style: 'strong' }),
      numberInput('powerInput', HIGHEST_THRESHOLD.power),
      label('unitLab', { style: 'strong' }),
    ),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** Sets the level and power that members need to see the realm's plans. */
export class SQxUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, okBtn, titleLabel, descLab, levelTitle, powerTitle, unitLab } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The order of the labels matters: the first takes text 10622 and the last 10626.
    for (const [index, each] of [titleLabel, descLab, levelTitle, powerTitle, unitLab].entries())
      each.text = gLang(10622 + index);
    this.tap(okBtn, this.confirm);
  }

  /** Shows the present threshold. `power` is in `POWER_UNIT`s. */
  show(level: number, power: number): void {
    this.parts.levelInput.text = String(level);
    this.parts.powerInput.text = String(power);
  }

  private confirm(): void {
    const level = wholeUpTo(this.parts.levelInput.text, HIGHEST_THRESHOLD.level);
    const power = wholeUpTo(this.parts.powerInput.text, HIGHEST_THRESHOLD.power);
    // Compares with `undefined` because 0 is a valid entry, meaning no limit. An empty field also
    // gives `undefined`; the window then stays open for another try.
    if (level === undefined || power === undefined) {
      ViewMgr.gInst().showTips('请输入整数，0为不限');
      return;
    }
    SiegeCtrl.gInst().sd31918(level, power);
    this.onHide();
  }
}
