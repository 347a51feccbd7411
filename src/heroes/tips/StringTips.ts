/*
 * Shows a piece of markup text in a panel, with the width and height on screen that EVT6 may give.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, label, panel, scroller } from '#ui';
import { TipsCtrl } from './TipsCtrl';

const TEXT_WIDTH = 540;

const skin = defineSkin(
  'tips/StringTipsSkin',
  panel(
    'panel',
    { tone: 'dark', centerX: 0, padding: 32, solid: true },
    scroller({ maxHeight: 900 }, label('strLabel', { style: 'light', lineSpacing: 10 })),
  ),
);

/** A panel of text, such as a feature's rules. A tap anywhere else closes it. */
export class StringTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ clear: true });
    this.aDEvtLit(TipsCtrl.gInst(), 'EVT6', ({ str, width = TEXT_WIDTH, y }) => {
      this.parts.strLabel.markup = str;
      this.parts.strLabel.width = width;
      // A `y` fixes the panel's top. Without one, or with 0, the panel is centred. The other
      // property is cleared so that a value from an earlier text can't linger.
      this.parts.panel.top = y || undefined;
      this.parts.panel.centerY = y ? undefined : 0;
    });
  }
}
