/*
 * Shows a lost fight with three shortcuts to screens for stronger heroes and a button for another
 * try. ResultView brings the shared parts: the frame's wiring, the countdown and the ctrl whose
 * results open those screens.
 */
import { shortcut } from '#fight/views/FightFailUi.skin';
import { ResultView } from '#fight/views/ResultView';
import { resultFrame } from '#fight/views/resultFrame';
import { button, defineSkin, row } from '#ui';
import { AdvCtrl } from '../AdvCtrl';

const skin = defineSkin(
  'tomb/AdvFailUiSk',
  resultFrame(
    false,
    row(
      { gap: 16 },
      shortcut('recruitBtn', 'recruit', '招募名将'),
      shortcut('trainBtn', 'train', '培养武将'),
      shortcut('equipBtn', 'forge', '锻造装备'),
    ),
    button('againBtn', '再次挑战', { tone: 'primary', size: 'large', isFinal: true }),
  ),
);

/** The result of a lost duel. The player can send the next hero at once, as the guard keeps its wounds. */
export class AdvFailUi extends ResultView<typeof skin> {
  constructor() {
    super(skin);
    const { parts } = this;
    const { results } = this.ctrl;
    this.wireFrame(parts);
    this.closingTap(parts.recruitBtn, () => results.showRecruitView());
    this.closingTap(parts.trainBtn, () => results.showHeroView());
    this.closingTap(parts.equipBtn, () => results.showCombView());
    // This is a plain tap where the shortcuts use closingTap, so closing the result is not part of
    // the binding.
    this.tap(parts.againBtn, () => AdvCtrl.gInst().againHandler());
    this.startCountdown(parts.remainLabel);
  }
}
