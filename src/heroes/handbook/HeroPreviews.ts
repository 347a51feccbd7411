import { ViewMgr } from '#framework';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { HeroPart } from '../roster/HeroPart';
import { HERO_SHEET, HERO_STAGE } from '../roster/sheets';
import { type HeroBase, heroBases } from '../roster/tables';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The preview is to present this kind. */
    EVT54: [kind: HeroBase];
  }
}

/** Presents newly won heroes, one after another. */
export class HeroPreviews extends HeroPart {
  private preLs: HeroBase[] = [];
  private shown: HeroBase | undefined;

  override clearCtrlState(): void {
    this.preLs = [];
    this.shown = undefined;
  }

  /** Presents these kinds in turn, and then tells the recruiting. */
  sPrevLs(baseIds: readonly number[]): void {
    this.preLs = baseIds.flatMap((baseId) => heroBases.row(baseId) ?? []);
    this.sPrev();
  }

  /** Goes on to the next kind, or ends. */
  sPrev(): void {
    this.shown = this.preLs.shift();
    if (!this.shown) {
      this.closeView('heroPreviewUi');
      RecruitCtrl.gInst().previewEndHandler();
    } else if (ViewMgr.gInst().viewIsVisible('heroPreviewUi')) this.exeAHPrevUi();
    else this.showOwedView('heroPreviewUi', [HERO_SHEET, HERO_STAGE]);
  }

  /** After `heroPreviewUi` is created. */
  exeAHPrevUi(): void {
    if (this.shown) this.sendEvent('EVT54', this.shown);
  }
}
