import { Tween } from '#engine';
import { GlobalCtrl, SoundMgr, ViewUiBase } from '#framework';
import { GuideCtrl } from '../GuideCtrl';
import { skin } from './GuideRoleLevUpUi.skin';

const SHOWN_MS = 5000;

/** Shows a rise in level, with its gold and what it opens. It closes on any tap, or by itself. */
export class GuideRoleLevUpUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { cp0: panel, cp5, cp6, cp7, cp15 } = this.parts;
    this.popup({ black: true });
    this.addVTapLit(panel, this.onHide);
    this.after(SHOWN_MS, this.onHide);
    this.aDEvtLit(GuideCtrl.gInst(), 'EVT4', (rewards, functions, from, to) => {
      cp5.text = String(from);
      cp6.text = String(to);
      cp7.visible = functions.length > 0;
      cp15.items = functions;
      this.parts.cp10.show(rewards);
    });
    panel.scaleY = 0;
    Tween.of(panel).to({ scaleY: 1 }, 200).call(this.celebrate, this);
  }

  protected override closeBackFunc(): void {
    GuideCtrl.gInst().closeGuideRoleLevUi();
  }

  private celebrate(): void {
    const { cp2: behind, cp11: banner, cp14: front } = this.parts;
    banner.visible = true;
    SoundMgr.gInst().playSound('ui/gainsound1');
    for (const [id, layer, scale, times] of [
      [1000037, front, 1, 1],
      [1000036, front, 2, 1],
      [1000035, behind, 2, -1],
    ] as const) {
      const effect = GlobalCtrl.gInst().res.getAnimation(id);
      if (effect) Object.assign(layer.addChild(effect), { scale, blendMode: 'add' }).playAni(times);
    }
  }
}
