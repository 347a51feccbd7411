/*
 * Lays out a track with a growing bar and a line of text below it, and moves an animated figure
 * along with the bar. Subclasses supply the text and the percentage.
 */
import { defineSkin, group, image, label, picture } from '#ui';
import { McAni } from '../anim/McAni';
import { ANI_NAME, EFFECT_PRE_PATH } from '../GlobalConst';
import { EResHttpItemType } from '../res/NResMgrConst';
import { ViewUiBase } from '../view/ViewUiBase';

const RUNNER = `${EFFECT_PRE_PATH}packin/ui/1000200`;
const BAR_WIDTH = 586;

const skin = defineSkin(
  'load/LoadUiSkin',
  { solid: true },
  group(
    'track',
    { width: BAR_WIDTH + 8, height: 28, centerX: 0, bottom: 204 },
    picture('ui_bar_track', { fill: true }),
    image('progressBar', 'ui_bar_gold', { x: 4, y: 4, width: 0, height: 20 }),
  ),
  label('progressLabel', { style: 'outlined', fontSize: 24, centerX: 0, bottom: 156 }),
);

/** A progress bar with a running figure and a line of text, in front of the login background. */
export class ProgressUi extends ViewUiBase.of(skin) {
  override isMainDown = false;
  private readonly runner = new McAni(`${RUNNER}.json`, `${RUNNER}.png`, ANI_NAME, EResHttpItemType.uiEft);

  protected override onCreate(): void {
    // The figure is a child of the track, so its `x` counts from the same left edge as the bar's.
    this.parts.track.addChild(this.runner).y = -4;
    this.runner.playAct('run');
  }

  protected showText(text: string): void {
    this.parts.progressLabel.text = text;
  }

  protected showProgress(text: string, percent: number): void {
    this.showText(text);
    // The bar starts at 4 in the track. At 50 percent it is 293 wide and ends at 297, and the
    // figure's `x` is 2 + 295 = 297 too.
    this.parts.progressBar.width = Math.floor((BAR_WIDTH * percent) / 100);
    this.runner.x = 2 + 5.9 * percent;
  }
}
