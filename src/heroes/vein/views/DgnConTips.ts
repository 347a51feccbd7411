import { ViewUiBase } from '#framework';
import { defineSkin, divider, label, panel, text } from '#ui';
import { DgnCtrl } from '../DgnCtrl';

const skin = defineSkin(
  'dragon/DgnConTipSk',
  panel(
    { tone: 'dark', width: 640, centerX: 0, centerY: -160, padding: [24, 32, 32], touchable: false },
    text('龙脉共享', { style: 'lightHeading' }),
    divider(),
    label('linesLabel', { width: '100%', style: 'light', lineSpacing: 16 }),
  ),
);

/** What the envoys of the dragon vein share with other heroes, or why they don't share it. */
export class DgnConTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup();
    this.aDEvtLit(DgnCtrl.gInst(), 'EVT11', (lines) => {
      this.parts.linesLabel.markup = lines.join('\n');
    });
  }
}
