import { Widget } from '#framework';
import { column, defineSkin, label, picture, roundButton } from '#ui';

const skin = defineSkin(
  'kit/TriesPlate',
  { layout: 'row', padding: [6, 16], gap: 8, minHeight: 52, align: 'center' },
  picture('ui_panel_shade', { fill: true }),
  column({ align: 'start', gap: 2 }, label('triesLab', { style: 'light' }), label('buysLab', { style: 'lightSmall' })),
  roundButton('buyBtn', 'add', { visible: false }),
);

/** Shows how many tries and purchases are left. Its dark background makes it readable in front of any scene. */
export class TriesPlate extends Widget.of(skin) {
  /** Sets the two lines, as markup. */
  show(tries: string, buys = ''): void {
    this.parts.triesLab.markup = tries;
    this.parts.buysLab.markup = buys;
    this.parts.buysLab.visible = buys !== '';
  }

  /** Shows a button that buys another try. Without a handler, the button is hidden. */
  onBuy(handler: (() => unknown) | undefined): void {
    this.parts.buyBtn.visible = handler !== undefined;
    this.tap(this.parts.buyBtn, () => handler?.());
  }
}
