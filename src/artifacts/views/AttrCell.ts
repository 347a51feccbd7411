/*
 * Draws one attribute as a row of icon, name and value, all looked up or formatted by
 * `AttrNameConst` from the entry's key and value.
 */
import { VRdBase } from '#framework';
import { type AttrEntry, AttrNameConst } from '#framework/role/AttrNameConst';
import { defineSkin, image, label } from '#ui';

const skin = defineSkin(
  'godanimal/GAAdtnItemSk',
  { layout: 'row', width: 256, height: 44, gap: 8 },
  image('iconImg', { size: 32 }),
  label('txtLabel', { style: 'note', fontSize: 22 }),
  label('valueLabel', { style: 'strong' }),
);

/** An attribute with its icon, in a list or alone. */
export class AttrCell extends VRdBase.of(skin)<AttrEntry> {
  /**
   * Fills a cell that stands outside a list. Undefined hides the cell, so a page can keep a fixed
   * set of cells for a varying number of attributes.
   */
  show(entry: AttrEntry | undefined): void {
    this.visible = entry !== undefined;
    if (entry) this.dataChanged(entry);
  }

  protected override dataChanged({ key, value }: AttrEntry): void {
    this.parts.iconImg.source = AttrNameConst.GETATTRTYPEICONIMG(key);
    this.parts.txtLabel.text = AttrNameConst.GETATTRNAME(key);
    this.parts.valueLabel.text = AttrNameConst.valueText(key, value);
  }
}
