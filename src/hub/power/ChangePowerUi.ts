/*
 * Shows a change of power as a number that runs from the old value to the new one. The controller
 * opens the view and then sends the event, which starts the count at a quiet moment. When the
 * count is done, the view fades and asks the controller to close it, and its destruction makes the
 * controller forget the change.
 */
import { clock, Tween } from '#engine';
import { GameConfig, type ViewUiBase } from '#framework';
import { bitmapLabel, defineSkin, image, label, strip, text } from '#ui';
import { PassingNotice } from '../main/PassingNotice';
import { ChangePowerCtrl } from './ChangePowerCtrl';

const COUNTING_FRAMES = 50;
const FADE_MS = 600;

const skin = defineSkin(
  'changepower/ChangePowerUiSkin',
  { touchable: false },
  strip(
    { tone: 'red', minWidth: 560, height: 68, centerX: 0, bottom: 60, gap: 12 },
    text('战力', { style: 'title' }),
    bitmapLabel('powerLabel', 'fightnum3_fnt'),
    image('arrowImg', { size: 36 }),
    label('changePowerLabel', { style: 'newfontStyle9' }),
  ),
);

/** Counts from the player's old power to the new one, and then fades out. */
export class ChangePowerUi extends PassingNotice<typeof skin> {
  private readonly ctrl = ChangePowerCtrl.gInst();

  constructor() {
    super(skin);
    this.aDEvtLit(this.ctrl, 'SHOW_CHANGE_POWER_VIEW', ({ last_power, cur_power }) =>
      this.whenQuiet(() => this.count(last_power, cur_power)),
    );
  }

  protected override onDestroy(): void {
    this.ctrl.endNotice();
  }

  private count(from: number, to: number): () => void {
    const { powerLabel, changePowerLabel, arrowImg } = this.parts;
    const distance = Math.abs(to - from);
    // Rounding up keeps the count within COUNTING_FRAMES: a distance of 120 gives steps of 3 and
    // takes 40 frames.
    const step = Math.ceil(distance / COUNTING_FRAMES);
    arrowImg.source = to > from ? 'sys_icon_1shang' : 'sys_icon_2shang';
    changePowerLabel.text = String(distance);
    if (to < from) changePowerLabel.style = 'newfontStyle57';
    powerLabel.text = String(from);
    // A fade that was cut short leaves the alpha below 1.
    this.alpha = 1;
    const start = clock.played;
    const stop = this.every(0, () => {
      // Count by time, not by drawn frames, so that it doesn't take longer on a slow device.
      const frames = Math.round((clock.played - start) / GameConfig.frameTime);
      // The cap prevents overshooting: for a distance of 130, 44 steps of 3 would give 132.
      const counted = Math.min(frames * step, distance);
      powerLabel.text = String(from + Math.sign(to - from) * counted);
      if (counted < distance) return;
      // Without this, each further frame would start another fade.
      stop();
      Tween.of<ViewUiBase>(this)
        .to({ alpha: 0 }, FADE_MS)
        .call(() => this.ctrl.closeUpView('changePowerUi'));
    });
    // Removing the tween also cancels its final call, so an interrupted count can't close the view
    // later.
    return () => {
      stop();
      Tween.remove(this);
    };
  }
}
