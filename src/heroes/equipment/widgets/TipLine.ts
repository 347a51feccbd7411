import { assign } from '#engine/assign';
import { VRdBase } from '#framework';
import { defineSkin, image, label, type TextStyleName } from '#ui';

export interface TipText {
  text: string;
  /** The attribute whose icon is shown before the text. */
  key?: number;
  /** Smaller text that follows the main text. */
  note?: string;
  style?: TextStyleName;
  noteStyle?: TextStyleName;
}

const skin = defineSkin(
  'tips/TipLineSkin',
  { layout: 'row', width: '100%', minHeight: 30, gap: 6, align: 'center' },
  image('icon', { size: 26 }),
  label('textLabel'),
  label('noteLabel'),
);

/** One line of the tips of a piece of gear. */
export class TipLine extends VRdBase.of(skin)<TipText> {
  protected override dataChanged({ text, key, note = '', style = 'newfontStyle2', noteStyle = style }: TipText): void {
    const { icon, textLabel, noteLabel } = this.parts;
    icon.visible = key !== undefined;
    icon.source = key ? `sys_attr_icon_${key}` : '';
    textLabel.text = text;
    textLabel.style = style;
    assign(noteLabel, { text: note, style: noteStyle, fontSize: 18 });
  }
}
