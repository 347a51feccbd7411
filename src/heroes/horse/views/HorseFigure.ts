import { discardChildren, Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin } from '#ui';

const skin = defineSkin('hero/horse/HorseFigureSkin', { size: 0, touchable: false });

/** An animated horse, about 330 wide and 280 tall. Its position is the ground under its hooves. */
export class HorseFigure extends Widget.of(skin) {
  private baseId = 0;

  /** Shows the horse with this base id, or none for 0. */
  show(baseId: number): void {
    if (baseId === this.baseId) return;
    this.baseId = baseId;
    discardChildren(this);
    if (baseId) playEffect(this, baseId, { loop: true });
  }
}
