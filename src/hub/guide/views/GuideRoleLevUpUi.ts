import { ViewUiBase } from '#framework';
import { unfold } from '#render/bannerPanel';
import { GuideCtrl } from '../GuideCtrl';
import { skin } from './GuideRoleLevUpUi.skin';

/** How long the popup stays open if it lists no features. */
const SHOWN_MS = 5000;
/** How much longer the popup stays open for each feature that it lists. */
const ROW_MS = 1000;

/**
 * Shows the role's new level, with its gold and the features that it unlocks. It closes on any tap, or by itself after
 * enough time to read it.
 */
export class GuideRoleLevUpUi extends ViewUiBase.of(skin) {
  private stopClosing: (() => void) | undefined;

  constructor() {
    super();
    const { cp0: panel, cp5, cp6, cp7, cp14: effectGroup, cp15 } = this.parts;
    this.popup({ black: true });
    this.addVTapLit(panel, this.onHide);
    this.aDEvtLit(GuideCtrl.gInst(), 'EVT4', (rewards, functions, from, to) => {
      cp5.text = String(from);
      cp6.text = String(to);
      cp7.visible = functions.length > 0;
      cp15.items = functions;
      this.parts.cp10.show(rewards);
      this.stopClosing?.();
      this.stopClosing = this.after(SHOWN_MS + ROW_MS * functions.length, this.onHide);
    });
    unfold({ panel, effectGroup });
  }

  protected override closeBackFunc(): void {
    GuideCtrl.gInst().closeGuideRoleLevUi();
  }
}
