import { ViewMgr } from '#framework';
import { HeroPart } from '../roster/HeroPart';
import { HERO_SHEET, HERO_STAGE } from '../roster/sheets';
import { type HeroBase, heroBases } from '../roster/tables';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The view that presents new heroes should show this hero. */
    EVT54: [kind: HeroBase];
  }
}

/** Presents newly won heroes, one after another. */
export class HeroPreviews extends HeroPart {
  private preLs: HeroBase[] = [];
  private shown: HeroBase | undefined;
  private afterLast: (() => void) | undefined;

  override clearCtrlState(): void {
    this.preLs = [];
    this.shown = undefined;
    this.afterLast = undefined;
  }

  /** Presents these heroes in turn, and then calls `afterLast`, if given. */
  sPrevLs(baseIds: readonly number[], afterLast?: () => void): void {
    // If an earlier draw is still waiting for its previews to end, it now continues after the new previews.
    this.afterLast = afterLast ?? this.afterLast;
    this.preLs = baseIds.flatMap((baseId) => heroBases.row(baseId) ?? []);
    this.sPrev();
  }

  /** Presents the next hero, or ends the previews after the last one. */
  sPrev(): void {
    this.shown = this.preLs.shift();
    if (!this.shown) {
      this.closeView('heroPreviewUi');
      const { afterLast } = this;
      this.afterLast = undefined;
      afterLast?.();
    } else if (ViewMgr.gInst().viewIsVisible('heroPreviewUi')) this.exeAHPrevUi();
    else this.showOwedView('heroPreviewUi', [HERO_SHEET, HERO_STAGE]);
  }

  /** Fills `heroPreviewUi`. Call it once the view has been created. */
  exeAHPrevUi(): void {
    if (this.shown) this.sendEvent('EVT54', this.shown);
  }
}
