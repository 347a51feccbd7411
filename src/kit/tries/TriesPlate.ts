import { Widget } from '#framework';
import { column, defineSkin, label, picture, roundButton } from '#ui';

const skin = defineSkin(
  'kit/TriesPlate',
  { layout: 'row', padding: [6, 16], gap: 8, minHeight: 52, align: 'center' },
  picture('ui_panel_shade', { fill: true }),
  column({ align: 'start', gap: 2 }, label('triesLab', { style: 'light' }), label('buysLab', { style: 'lightSmall' })),
  roundButton('buyBtn', 'add', { visible: false }),
);

/** The tries and purchases that are left, on a dark plate that reads over any scene. */
export class TriesPlate extends Widget.of(skin) {
  /** Both lines are markup. */
  show(tries: string, buys = ''): void {
    this.parts.triesLab.markup = tries;
    this.parts.buysLab.markup = buys;
    this.parts.buysLab.visible = buys !== '';
  }

  /** Shows the button that buys one more; without a handler it goes. */
  onBuy(handler: (() => unknown) | undefined): void {
    this.parts.buyBtn.visible = handler !== undefined;
    this.tap(this.parts.buyBtn, () => handler?.());
  }
}
