import { checkBox, defineSkin, label, type TextStyleName } from '#ui';
import { Widget } from '../view/Widget';

const skin = defineSkin(
  'compentex/ComCheckBox',
  { layout: 'row', align: 'center' },
  checkBox('cxBox'),
  label('label1'),
);

/** A check box. Its owner chooses the style of the text. */
export class ComCheckBox extends Widget.of(skin) {
  private changeFun: ((selected: boolean) => unknown) | undefined;

  constructor() {
    super();
    this.parts.cxBox.on('change', () => this.changeFun?.(this.selected));
    this.addVTapLit(this.parts.label1, () => {
      this.setSelected(!this.selected);
      this.changeFun?.(this.selected);
    });
  }

  get selected(): boolean {
    return this.parts.cxBox.selected;
  }

  /** Ticks or clears the box without calling back, so that a select-all box can change many others. */
  setSelected(selected: boolean): void {
    this.parts.cxBox.selected = selected;
  }

  setText(text: string, style: TextStyleName = 'newfontStyle35'): void {
    this.parts.label1.text = text;
    this.parts.label1.style = style;
  }

  /** Sets the function that is called when the player ticks or clears the box. */
  setChangeFun(changeFun: (selected: boolean) => unknown): void {
    this.changeFun = changeFun;
  }
}
