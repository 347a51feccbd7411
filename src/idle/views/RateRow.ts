/*
 * Shows the four gains per minute side by side. The keys and icons are exported, so that the stage
 * banner uses the same order and pictures.
 */
import { Widget } from '#framework';
import { defineSkin, label, picture, repeat, row } from '#ui';
import { GainId, type IdleRate } from '../HangupConst';

/**
 * This order is the display order, and labels are found by index. Each name must also exist in
 * `GainId`, which supplies the icon.
 */
export const RATE_KEYS = ['roleExp', 'heroExp', 'coinCount', 'intelligence'] as const;

export const rateIcon = (index: number) => picture(`tubiao_${GainId[RATE_KEYS[index] ?? 'roleExp']}`, { size: 36 });

const skin = defineSkin(
  'hangup/RateRowSkin',
  { layout: 'row', gap: 8, touchable: false },
  repeat('currency', RATE_KEYS.length, (name, index) =>
    row(
      { width: 148, height: 40, padding: [0, 6], gap: 6 },
      picture('ui_panel_shade', { fill: true, top: 2, bottom: 2 }),
      rateIcon(index),
      label(name, { style: 'light' }),
    ),
  ),
);

/** What idling earns every minute: the four gains in a row. */
export class RateRow extends Widget.of(skin) {
  show(rate: IdleRate | undefined): void {
    for (const [index, key] of RATE_KEYS.entries()) {
      const part = this.parts.currency[index];
      // A missing rate reads as "0/分", and 120 as "120/分".
      if (part) part.text = `${rate?.[key] ?? 0}/分`;
    }
  }
}
