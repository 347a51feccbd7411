import { discardChildren, Widget } from '#framework';
import { STYLE_COLOR_LIST3 } from '#items/PropsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { playEffect } from '#render/playEffect';
import { type Child, defineSkin, group, label, picture, scene, widget } from '#ui';
import { AccessoryEffect } from '../../choice/AccessoryEffect';
import type { Jade } from '../jadeRules';

const skin = defineSkin(
  'hero/JadeStandSk',
  { width: 200, height: 220, touchable: false },
  picture('ui_radiance', { size: 280, centerX: 0, top: -70 }),
  picture('wj_pic_yszuo', { centerX: 0, top: 116 }),
  widget('item', () => new ItemSlot(true), { centerX: 0, top: 12, scale: 1.1 }),
  label('nameLabel', { centerX: 0, bottom: 0 }),
  group('effectGroup', { centerX: 0, top: 68, size: 0 }),
);

/** A jade on a carved stand, above its name. */
export class JadeStand extends Widget.of(skin) {
  /** Shows a jade. With `ranksAhead`, it looks as it will when it has ascended that many ranks. */
  show(jade: Jade, ranksAhead = 0): void {
    const { item, nameLabel } = this.parts;
    item.updateData(jade);
    item.setYsStage(ranksAhead, jade);
    writeName(nameLabel, jade.base_id, STYLE_COLOR_LIST3);
  }

  celebrate(): void {
    discardChildren(this.parts.effectGroup);
    playEffect(this.parts.effectGroup, AccessoryEffect.jadeGrown);
  }
}

/**
 * The painting at the top of a cultivation page, in front of which the jade stands. It takes up the page's spare
 * height.
 */
export const jadeStage = <C extends Child[]>(...children: C) =>
  group(
    { width: '100%', height: '100%' },
    scene('', 'assets/ui/hero/wj_bg_yspy.webp'),
    picture('wj_pic_yskuang', { fill: true }),
    ...children,
  );
