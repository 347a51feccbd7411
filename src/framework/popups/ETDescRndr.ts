/*
 * Draws one section of the rules as a heading above a full-width text that may contain markup.
 */
import { defineSkin, heading, label } from '#ui';
import type { RuleSection } from '../alert/AlertConst';
import { VRdBase } from '../view/VRdBase';

const skin = defineSkin(
  'endlesstrial/ETDescRndrSk',
  { layout: 'column', width: '100%', gap: 12, align: 'center' },
  heading('cp0'),
  label('cp1', { width: '100%', fontSize: 24 }),
);

/** One section of the rules popup. */
export class ETDescRndr extends VRdBase.of(skin)<RuleSection> {
  protected override dataChanged({ title, desc }: RuleSection): void {
    const { cp0, cp1 } = this.parts;
    cp0.text = title;
    // Hides the heading's container along with its label when the title is empty, and shows it
    // again if this row is given a titled section later.
    if (cp0.parent) cp0.parent.visible = title !== '';
    cp1.markup = desc;
  }
}
