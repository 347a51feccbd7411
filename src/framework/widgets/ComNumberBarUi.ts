/*
 * Steps an amount with four buttons around a number field. Taps go through `stepOnTap`, which
 * stops at the bound and calls `update`; that redraws the number, emits the event and then calls
 * the owner's function. The constructor writes the number itself instead, so the starting amount
 * is not announced and greys no button.
 */
import type { DisplayEvents } from '#engine';
import { button, defineSkin, group, label, picture, roundButton } from '#ui';
import { AmountInput } from './AmountInput';

const skinOf = (path: string, fieldWidth: number) =>
  defineSkin(
    path,
    { layout: 'row', gap: 8, align: 'center' },
    button('btn1', '', { size: 'small', minWidth: 96 }),
    roundButton('btn2', 'minus'),
    group(
      { width: fieldWidth, height: 56 },
      picture('ui_panel_well', { fill: true }),
      label('numtxt', { style: 'strong', fontSize: 28, center: true }),
    ),
    roundButton('btn3', 'add'),
    button('btn4', '', { size: 'small', minWidth: 96 }),
  );

/**
 * Both skins come from `skinOf` and so have the same parts, which lets one class type serve
 * either.
 */
const wideSkin = skinOf('compentex/ComNumberBar', 152);
const narrowSkin = skinOf('compentex/ComNumberBar2', 104);

/** Lets the player choose an amount, with buttons for small and for large steps. */
export class ComNumberBarUi extends AmountInput<typeof wideSkin> {
  declare readonly eventTypes: DisplayEvents & { COMMON_NUMBER_BAR_CHANGE: [] };

  /** A `skinKind` of 1 gives the narrow version. */
  constructor(curNum = 1, maxNum = 1, minNum = 1, numGap = 10, skinKind: 0 | 1 = 0) {
    super(skinKind === 1 ? narrowSkin : wideSkin, curNum, maxNum, minNum);
    const { btn1, btn2, btn3, btn4, numtxt } = this.parts;
    btn1.label = `-${numGap}`;
    btn4.label = `+${numGap}`;
    numtxt.text = String(curNum);
    // A large step stops at the bound: from 5 with a gap of 10 and a minimum of 1, the amount
    // becomes 1.
    this.stepOnTap(btn1, -numGap);
    this.stepOnTap(btn2, -1);
    this.stepOnTap(btn3, 1);
    this.stepOnTap(btn4, numGap);
  }

  /** Sets the amount, and tells the owner. An amount above the maximum is ignored. */
  setCurNum(amount: number): void {
    if (amount > this.maxNum) return;
    this.curNum = amount;
    this.update();
  }

  hideTenBtn(): void {
    this.parts.btn1.visible = false;
    this.parts.btn4.visible = false;
  }

  protected override update(): void {
    this.parts.numtxt.text = String(this.curNum);
    this.emit('COMMON_NUMBER_BAR_CHANGE');
    // Only the single-step buttons turn grey at a bound.
    this.finishUpdate(this.parts.btn2, this.parts.btn3);
  }
}
