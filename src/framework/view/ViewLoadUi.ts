import { clock } from '#engine';
import { defineSkin, image } from '#ui';
import { ViewUiBase } from './ViewUiBase';

const skin = defineSkin(
  'base/ViewLoadSkin',
  { solid: true },
  image('wheel', 'sys_pic_loading', { center: true, anchorCenter: true }),
);

/** Turns while a view's sheets load, and keeps taps from the views beneath. */
export class ViewLoadUi extends ViewUiBase.of(skin) {
  protected override onCreate(): void {
    clock.addTick(() => {
      this.parts.wheel.rotation += 5;
    }, this);
  }
}
