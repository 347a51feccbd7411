import type { DisplayEvents } from '#engine';
import { assign } from '#engine/assign';
import { button, defineSkin, roundButton, slider } from '#ui';
import { AmountInput } from './AmountInput';

const skin = defineSkin(
  'compentex/ComHSliderBarSkin',
  { layout: 'row', gap: 8, align: 'center' },
  roundButton('btn2', 'minus'),
  slider('slider', { width: 280 }),
  roundButton('btn3', 'add'),
  button('btn4', '最大', { size: 'small', minWidth: 96 }),
);

/** A slider to choose an amount. It doesn't show the number: its owner has to. */
export class ComHSliderBar extends AmountInput<typeof skin> {
  declare readonly eventTypes: DisplayEvents & { COMMON_HSLIDER_BAR_CHANGE: [] };

  constructor(curNum = 1, maxNum = 1, minNum = 1) {
    super(skin, curNum, maxNum, minNum);
    const { btn2, btn3, btn4, slider } = this.parts;
    assign(slider, { minimum: minNum, maximum: maxNum, value: curNum });
    slider.on('change', () => {
      this.curNum = slider.value;
      this.update();
    });
    this.stepOnTap(btn2, -1);
    this.stepOnTap(btn3, 1);
    this.stepOnTap(btn4, Infinity);
  }

  override setMaxNum(maxNum: number): void {
    super.setMaxNum(maxNum);
    this.parts.slider.maximum = maxNum;
  }

  override setMinNum(minNum: number): void {
    super.setMinNum(minNum);
    this.parts.slider.minimum = minNum;
  }

  /** Moves the slider without telling the owner. An amount above the maximum is ignored. */
  setCurNum(amount: number): void {
    if (amount > this.maxNum) return;
    this.curNum = amount;
    this.parts.slider.value = amount;
  }

  /** Hides the button that jumps to the maximum. */
  hideTenBtn(): void {
    this.parts.btn4.visible = false;
  }

  protected override update(): void {
    this.parts.slider.value = this.curNum;
    this.emit('COMMON_HSLIDER_BAR_CHANGE');
    this.finishUpdate(this.parts.btn2, this.parts.btn3);
  }
}
