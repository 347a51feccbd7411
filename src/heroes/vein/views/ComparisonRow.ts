import { VRdBase } from '#framework';
import { attrLine, defineSkin } from '#ui';

const skin = defineSkin('dragon/ComparisonRowSk', { width: '100%' }, attrLine('line', { width: '100%' }));

/** One line that compares a hero before and after it enters or leaves the vein. */
export class ComparisonRow extends VRdBase.of(skin)<[title: string, before: string, after: string]> {
  protected override dataChanged([title, before, after]: this['data']): void {
    this.parts.line.show(title, before, after);
  }
}
