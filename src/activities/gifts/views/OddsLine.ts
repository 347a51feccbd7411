/*
 * Fills a row of three labels from a tuple of ready-made strings, matched purely by position, so
 * whoever supplies the data must keep the order caption, name, odds and do any formatting
 * beforehand.
 */
import { VRdBase } from '#framework';
import { defineSkin, label } from '#ui';

const skin = defineSkin(
  'swingGift/OddsLineSkin',
  { layout: 'row', height: 38, padding: [0, 16] },
  label('txt1', { style: 'strong', width: 180 }),
  label('txt2', { width: '100%' }),
  label('txt3', { style: 'accent' }),
);

/** A line in a table of odds. */
export class OddsLine extends VRdBase.of(skin)<readonly [caption: string, name: string, odds: string]> {
  protected override dataChanged([caption, name, odds]: this['data']): void {
    this.parts.txt1.text = caption;
    this.parts.txt2.text = name;
    this.parts.txt3.text = odds;
  }
}
