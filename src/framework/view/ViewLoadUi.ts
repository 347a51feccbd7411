import { clock } from '#engine';
import { defineSkin, image } from '#ui';
import { ViewUiBase } from './ViewUiBase';

const skin = defineSkin(
  'base/ViewLoadSkin',
  { solid: true },
  image('wheel', 'sys_pic_loading', { center: true, anchorCenter: true }),
);

/** A turning symbol that shows while a view's files are loading. It blocks taps on the views behind it. */
export class ViewLoadUi extends ViewUiBase.of(skin) {
  protected override onCreate(): void {
    clock.addTick(() => {
      this.parts.wheel.rotation += 5;
    }, this);
  }
}
