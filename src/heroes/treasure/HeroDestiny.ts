import { clock } from '#engine';
import { gLang } from '#framework';
import { MainCtrl } from '#hub/main/MainCtrl';
import { HeroPart } from '../roster/HeroPart';
import { destinyProgress } from './growth';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /**
     * The activation popup should show these lines: how many floors of the four-kingdom road are passed, the attribute
     * that they activate, and the next one.
     */
    EVT90: [passed: string, activated: string, next: string | undefined];
  }
}

/** Tells the player which destiny attributes the four-kingdom road activates. */
export class HeroDestiny extends HeroPart {
  /**
   * How many floors of the four-kingdom road the player has passed, if the server has announced it and the player
   * hasn't been told yet. Otherwise 0.
   */
  passjhNum = 0;
  /**
   * The open activation popup: the number of passed floors that it announces, and what to call when the player closes
   * it.
   */
  private popup: { floors: number; onClose: (() => unknown) | undefined } | undefined;

  override regNetLit(): void {
    this.onReply(20066, ({ sum_pass_fb }) => {
      this.passjhNum = sum_pass_fb;
    });
  }

  override clearCtrlState(): void {
    clock.offOwner(this);
    this.passjhNum = 0;
    this.popup = undefined;
  }

  /** Opens the activation popup; `onClose` runs when the player closes it. */
  opMgJhUi(floors: number, onClose?: () => unknown): void {
    const { reached, next } = destinyProgress(floors);
    this.popup = { floors, onClose };
    this.passjhNum = 0;
    this.showView('hMgJhUi');
    const nextLine = next && gLang(8705, next.min_sum_pass_fb - floors, next.desc);
    this.sendEvent('EVT90', gLang(8703, floors), gLang(8704, reached?.desc ?? ''), nextLine);
  }

  closeMgJh(): void {
    const { popup } = this;
    // Forget the popup first, or popupClosed() would open it again.
    this.popup = undefined;
    this.closeView('hMgJhUi');
    popup?.onClose?.();
  }

  /**
   * Opens the popup again if the player hasn't closed it, but a fight or another screen has. The popup must come back,
   * because the result of the earlier fight is only shown once the player has closed it. Call this whenever the popup
   * is gone.
   */
  popupClosed(): void {
    const { popup } = this;
    if (!popup) return;
    this.popup = undefined;
    const reopen = () => this.opMgJhUi(popup.floors, popup.onClose);
    // Wait for the next tick, because the fight that closed the popup has yet to begin.
    clock.after(0, () => MainCtrl.gInst().tellAfterFight(reopen), this);
  }
}
