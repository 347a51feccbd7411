import { clock } from '#engine';
import { CtrlBase, EFunOpenLevel, GlobalCtrl, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { LoginCtrl } from '#platform/login/LoginCtrl';

const BUTTON_DELAY_MS = 100;

/** A section of the announcement. `desc` is markup. */
export interface Section {
  title: string;
  desc: string;
}

interface ScsmEvents {
  /** Fills the announcement window. */
  SET_SCSM_DESC_UI_DATA: [sections: Section[]];
}

/** The publisher's announcement. It is kept until the player leaves the game. */
export class ScsmCtrl extends CtrlBase<ScsmEvents> {
  private announcement: Section | undefined;

  override clearCtrlState(): void {
    this.announcement = undefined;
  }

  /** Sets the announcement. Without a title or a text there is none. */
  backScsmData(title?: string, desc?: string): void {
    this.announcement = title && desc ? { title, desc } : undefined;
    clock.after(BUTTON_DELAY_MS, () => CityCtrl.gInst().showScsmBtn());
  }

  getIsShowScsmEnter(): boolean {
    return (
      this.announcement !== undefined &&
      GlobalCtrl.gInst().isScsmChannel &&
      RoleCtrl.gInst().level >= EFunOpenLevel.scsm
    );
  }

  clickScsmBtn(): void {
    this.showView('scsmUi');
    LoginCtrl.gInst().notices.reqGg();
  }

  /** Fills the announcement window. Call this when `scsmUi` has been created. */
  exeScsmUi(): void {
    if (this.announcement) this.sendEvent('SET_SCSM_DESC_UI_DATA', [this.announcement]);
  }
}
