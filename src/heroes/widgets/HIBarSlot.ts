import { assign } from '#engine/assign';
import { Widget } from '#framework';
import { bar, defineSkin, label, redDot, widget } from '#ui';
import type { CardRecord } from './cardRecord';
import { HeroItemSlot } from './HeroItemSlot';
import { CARD_HEIGHT, CARD_WIDTH } from './HeroItemSlot.skin';

const skin = defineSkin(
  'hero/HIBarSlotSkin',
  { width: CARD_WIDTH, height: CARD_HEIGHT + 30 },
  widget('goodsItem', HeroItemSlot),
  bar('progress', { tone: 'green', bare: true, width: CARD_WIDTH, bottom: 0, touchable: false }),
  label('progressLabel', { style: 'outlinedSmall', centerX: 0, bottom: 3, touchable: false }),
  redDot('red'),
);

/**
 * A hero, and what the bar below its card shows: its hit points, or how many of the heroes needed for its fusion the
 * player has.
 */
export interface BarRecord extends CardRecord {
  hpValue?: number;
  maxHpValue?: number;
  curNum?: number;
  maxNum?: number;
  is_select?: boolean;
}

/** A hero card above a bar, 150 x 230. For taps and signs such as the red dot, use its `card`. */
export class HIBarSlot extends Widget.of(skin) {
  readonly card = this.parts.goodsItem;

  updateData(record: BarRecord | undefined): void {
    const { progress, progressLabel, red } = this.parts;
    const { hpValue, maxHpValue, curNum, maxNum, is_select = false } = record ?? {};
    const [value, most] = hpValue === undefined ? [curNum, maxNum] : [hpValue, maxHpValue];
    const counts = hpValue === undefined && value !== undefined && most !== undefined;
    this.visible = record !== undefined;
    this.card.isShowLev = hpValue !== undefined;
    this.card.updateData(record);
    this.card.setSelect(is_select);
    this.card.setDie(hpValue === 0);
    assign(progress, { visible: value !== undefined, maximum: most ?? 1, value: value ?? 0 });
    progressLabel.text = counts ? `${value}/${most}` : '';
    red.visible = counts && value >= most;
  }
}
