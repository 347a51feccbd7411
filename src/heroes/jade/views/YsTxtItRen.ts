import { assign } from '#engine/assign';
import { VRdBase } from '#framework';
import { defineSkin, label, type TextStyleName } from '#ui';

/** One line of an accessory's tips; `txt2` is a value in a column of its own. */
export interface TipsTextLine {
  txt: string;
  txt2?: string;
  style: TextStyleName;
}

const skin = defineSkin(
  'tips/YsTxtItSk',
  { layout: 'row', padding: [0, 16] },
  label('txt', { width: '100%' }),
  label('txt2', { width: '100%' }),
);

/** One line of an accessory's tips. */
export class YsTxtItRen extends VRdBase.of(skin)<TipsTextLine> {
  protected override dataChanged({ txt, txt2, style }: TipsTextLine): void {
    this.parts.txt.markup = txt;
    this.parts.txt.style = style;
    assign(this.parts.txt2, { text: txt2 ?? '', style, visible: txt2 !== undefined });
  }
}
