import { CtrlBase, gLang, ViewMgr } from '#framework';
import type { PassOffer } from '#kit/pass/Pass';
import { ThresholdPass } from '#kit/pass/ThresholdPass';
import type { RecvRecord } from '#net/protocol';
import { PASS_BANNER, sourceOf } from '../paintings';
import { passTerms } from '../tables';
import { passSteps } from './KfLolConst';
import { KfLolCtrl } from './KfLolCtrl';

const marksOf = (awards: RecvRecord<19159>['lev_award']) =>
  awards.map(({ win_num, ...claimed }) => ({ need: win_num, ...claimed }));

function offerOf(termId: number): PassOffer | undefined {
  const term = passTerms.row(termId);
  const look = { banner: sourceOf(PASS_BANNER), desc: gLang(7737) };
  return term && { ...look, productId: term.charge_id, instant: term.buy_preview, later: term.preview };
}

/** The league's battle pass, whose rewards are unlocked by wins. */
export class GzlCtrl extends CtrlBase {
  readonly pass = new ThresholdPass({
    stepsOf: passSteps,
    offerOf,
    claim: (win_num) => this.snMsg(19160, { win_num }),
  });
  /** Whether a new term of the battle pass has begun and the player has not opened the pass since. */
  private isNew = false;

  get isShowRed(): boolean {
    return this.isNew || this.pass.hasStepToClaim;
  }

  override regNetLit(): void {
    this.onReply(19158, ({ win_num, win_num_award, ...term }) => {
      const wasOver = this.pass.standing?.isOpen === false;
      this.pass.setTerm({ ...term, points: win_num, marks: marksOf(win_num_award) });
      const hasBegun = wasOver && this.pass.standing?.isOpen === true;
      this.setNew(this.isNew || (hasBegun && !ViewMgr.gInst().viewIsVisible('gzlUi')));
    });
    this.onReply(19159, ({ lev_award }) => {
      this.pass.setMarks(marksOf(lev_award));
      this.setNew(false);
    });
    this.onReply(19160, this.refused);
    this.onReply(19161, () => this.setNew(true));
  }

  override clearCtrlState(): void {
    this.pass.setTerm(undefined);
    this.isNew = false;
  }

  /** Asks for the state of the battle pass. */
  sd19158(): void {
    this.snMsg(19158);
  }

  showZlView(): void {
    this.showView('gzlUi');
  }

  /** Removes the red dot for a new term, and asks for the state of the battle pass. Runs after `gzlUi` is created. */
  exeZlUi(): void {
    this.setNew(false);
    this.sd19158();
  }

  private setNew(isNew: boolean): void {
    this.isNew = isNew;
    KfLolCtrl.gInst().checkRed();
  }
}
