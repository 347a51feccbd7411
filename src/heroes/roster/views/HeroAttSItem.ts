/*
 * Draws one attribute as a row with its icon, name and value, all looked up by the attribute's
 * key.
 */
import { VRdBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { defineSkin, image, label, picture } from '#ui';
import type { Attr } from '../HeroData';

const skin = defineSkin(
  'hero/HAttSIRenSkin',
  { layout: 'row', width: 272, height: 48, padding: [0, 14, 0, 10], gap: 8 },
  picture('ui_panel_well', { fill: true }),
  image('icon'),
  label('attrNameLabel', { width: '100%' }),
  label('attrValueLabel', { style: 'newfontStyle15' }),
);

/** One attribute in the overview of a hero's attributes. */
export class HeroAttSItem extends VRdBase.of(skin)<Attr> {
  protected override dataChanged({ key, value }: Attr): void {
    // The key is part of the picture's name, so key 3 gives `sys_attr_icon_3`.
    this.parts.icon.source = `sys_attr_icon_${key}`;
    this.parts.attrNameLabel.text = AttrNameConst.GETATTRNAME(key);
    // Takes the key too, because the number alone doesn't tell which attribute is being formatted.
    this.parts.attrValueLabel.text = AttrNameConst.valueText(key, value);
  }
}
