import { defineSkin, image, label, redDot } from '#ui';
import { Widget } from '../view/Widget';

const skin = defineSkin(
  'compentex/GnrlTabItem',
  { layout: 'row', minWidth: 136, height: 64, padding: [0, 16], align: 'center', justify: 'center' },
  image('normalImage', 'ui_inner_tab_off', { fill: true }),
  image('selectImage', 'ui_inner_tab_on', { fill: true }),
  label('txtLabel'),
  redDot('redPoint', { right: -2, top: 2 }),
);

/** A single tab button. For views that position their tabs themselves, and highlight the selected one. */
export class GnrlTabItem extends Widget.of(skin) {
  is_select = false;
  /** Called with the tab's index when the player taps it. */
  backFun: ((index: number) => unknown) | undefined;

  constructor(
    readonly index: number,
    caption = '',
  ) {
    super();
    this.setBtnLabel(caption);
    this.setSelect(false);
    this.addVTapLit(this, () => this.backFun?.(index));
  }

  setSelect(selected: boolean): void {
    this.is_select = selected;
    this.parts.selectImage.visible = selected;
    this.parts.normalImage.visible = !selected;
    this.parts.txtLabel.style = selected ? 'newfontStyle7' : 'newfontStyle8';
  }

  setBtnLabel(caption: string): void {
    this.parts.txtLabel.text = caption;
  }
}
