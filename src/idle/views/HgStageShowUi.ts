/*
 * Shows a passing banner that compares the idle rates before and after a stage. Its columns for
 * icons, old rates, arrows and new rates are all built from `RATE_KEYS`, so the same index means
 * the same gain in each, and `show` relies on that. The banner hides itself without any tap.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { ViewUiBase } from '#framework';
import { ShiningBanner } from '#kit/rewards/ShiningBanner';
import { column, defineSkin, label, panel, picture, repeat, row, text, widget } from '#ui';
import type { IdleRate } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';
import { RATE_KEYS, rateIcon } from './RateRow';

const MS = { shown: 1500, fade: 200 };
/**
 * The columns are laid out separately, and only this shared height keeps an icon level with its
 * numbers and arrow.
 */
const LINE = { height: 40 };

const skin = defineSkin(
  'hangup/HgStageShowUiSkin',
  column(
    { centerX: 0, top: 300, width: 640, padding: [72, 0, 0], touchable: false },
    panel(
      { tone: 'dark', width: 440, padding: [56, 24, 24] },
      text('每分钟挂机收益', { style: 'lightNote' }),
      row(
        { gap: 24 },
        column(RATE_KEYS.map((_, index) => row(LINE, rateIcon(index)))),
        column(repeat('currency', RATE_KEYS.length, (name) => row(LINE, label(name, { style: 'lightLarge' })))),
        column(RATE_KEYS.map(() => row(LINE, picture('ui_arrow', { scale: 0.7 })))),
        column(repeat('nextCurrency', RATE_KEYS.length, (name) => row(LINE, label(name, { fontSize: 26 })))),
      ),
    ),
    widget('stageName', ShiningBanner, { centerX: 0, top: 0 }),
  ),
);

/** A short banner for a new stage. It shows how much the idle gains have risen. */
export class HgStageShowUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.aDEvtLit(HangupCtrl.gInst(), 'INIT_STAGE_SHOW_EVT', this.show);
    // The time runs from construction, not from the arrival of the data: 1500 ms in full view and
    // 200 ms of fading, then the view is hidden. The data should therefore be sent right after the
    // view is created.
    Tween.of<{ alpha: number }>(this).wait(MS.shown).to({ alpha: 0 }, MS.fade).call(this.onHide, this);
  }

  private show(stageName: string, before: IdleRate, now: IdleRate): void {
    const { currency, nextCurrency } = this.parts;
    this.parts.stageName.title = stageName;
    for (const [index, key] of RATE_KEYS.entries()) {
      assign(currency[index], { text: String(before[key]) });
      // Only a real rise is highlighted: 100 to 120 gets the `lightGood` style, while 100 to 100
      // stays `light`.
      assign(nextCurrency[index], {
        text: String(now[key]),
        style: now[key] > before[key] ? 'lightGood' : 'light',
      });
    }
  }
}
