import type { DisplayObject, Touch } from '#engine';
import { ViewUiBase } from '#framework';
import { Button, type Skin } from '#ui';
import { ERoundFightType as Type } from '../FightConst';
import { FightCtrl } from '../FightCtrl';

const CLOSE_SECONDS = 10;

type FrameParts = Record<'bgGroup' | 'countBtn' | 'replayBtn', DisplayObject>;

/** The base of the result views: a tap anywhere except on a button closes them. */
export abstract class ResultView<S extends Skin> extends ViewUiBase<S> {
  protected readonly ctrl = FightCtrl.gInst();
  /** The record that this result is about. Another record may be watched while the view is open. */
  private readonly fight = this.ctrl.record;
  /** An `ERoundFightType`. It decides what happens after the view closes. */
  protected viewType: number = Type.test;
  private isDismissed = false;

  /** A reconnect neither refills nor closes the view, since a result does not change. */
  override onReconnect(): void {}

  protected override closeBackFunc(): void {
    this.isDismissed = true;
    super.closeBackFunc();
  }

  protected override onDestroy(): void {
    this.ctrl.results.viewClosed(this.viewType, this.isDismissed, this.fight);
  }

  protected wireFrame({ bgGroup, countBtn, replayBtn }: FrameParts, isOwnTap = (_touch: Touch) => false): void {
    const isButton = ({ target }: Touch) => target.lineage().some((node) => node instanceof Button);
    this.popup({ black: true });
    this.addVTapLit(bgGroup, (touch) => {
      if (!isButton(touch) && !isOwnTap(touch)) this.onHide();
    });
    this.tap(countBtn, () => this.ctrl.showFightCountUi(this.fight));
    this.tap(replayBtn, () => this.ctrl.replayCurRoundFight(this.fight));
  }

  /** Closes the view after a countdown, which pauses while the fight is being replayed. */
  protected startCountdown(label: { text: string }): void {
    let left = CLOSE_SECONDS;
    const show = () => {
      label.text = `${left}秒后关闭`;
    };
    show();
    this.every(1000, () => {
      if (!this.visible) return;
      left--;
      if (left > 0) show();
      else this.onHide();
    });
  }
}
