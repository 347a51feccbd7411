import { clock } from '#engine';
import { gLang } from '#framework';
import { MainCtrl } from '#hub/main/MainCtrl';
import { HeroPart } from '../roster/HeroPart';
import { destinyProgress } from './growth';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The lines of the activation popup: the floors passed, the attribute that they activate, and the next one. */
    EVT90: [passed: string, activated: string, next: string | undefined];
  }
}

/** Tells the player of the destiny attributes that the four-kingdom road activates. */
export class HeroDestiny extends HeroPart {
  /** The passed floors that the server has announced and the player has not been shown; 0 for none. */
  passjhNum = 0;
  /** What the open popup tells of. */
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
    this.popup = undefined;
    this.closeView('hMgJhUi');
    popup?.onClose?.();
  }

  /** The popup has made way for a fight or another screen: it comes again, for the result of its own fight waits for it. */
  popupClosed(): void {
    const { popup } = this;
    if (!popup) return;
    this.popup = undefined;
    const reopen = () => this.opMgJhUi(popup.floors, popup.onClose);
    // That fight is only about to begin.
    clock.after(0, () => MainCtrl.gInst().tellAfterFight(reopen), this);
  }
}
