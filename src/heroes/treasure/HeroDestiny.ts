import { gLang } from '#framework';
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
  private afterPopup: (() => unknown) | undefined;

  override regNetLit(): void {
    this.onReply(20066, ({ sum_pass_fb }) => {
      this.passjhNum = sum_pass_fb;
    });
  }

  override clearCtrlState(): void {
    this.passjhNum = 0;
    this.afterPopup = undefined;
  }

  /** Opens the activation popup; `onClose` runs when the player closes it. */
  opMgJhUi(floors: number, onClose?: () => unknown): void {
    const { reached, next } = destinyProgress(floors);
    this.afterPopup = onClose;
    this.passjhNum = 0;
    this.showView('hMgJhUi');
    const nextLine = next && gLang(8705, next.min_sum_pass_fb - floors, next.desc);
    this.sendEvent('EVT90', gLang(8703, floors), gLang(8704, reached?.desc ?? ''), nextLine);
  }

  closeMgJh(): void {
    const { afterPopup } = this;
    this.afterPopup = undefined;
    this.closeView('hMgJhUi');
    afterPopup?.();
  }
}
