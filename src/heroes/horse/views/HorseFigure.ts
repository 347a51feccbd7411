import { discardChildren, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin } from '#ui';

const skin = defineSkin('hero/horse/HorseFigureSkin', { size: 0, touchable: false });

/** A horse's puppet, about 330 wide and 280 tall. Its place is where the hooves stand. */
export class HorseFigure extends Widget.of(skin) {
  private baseId = 0;

  /** 0 shows none. */
  show(baseId: number): void {
    if (baseId === this.baseId) return;
    this.baseId = baseId;
    discardChildren(this);
    if (baseId) playEffect(this, baseId, { loop: true });
  }
}
