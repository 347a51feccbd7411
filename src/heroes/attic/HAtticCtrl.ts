import { assign } from '#engine/assign';
import { CtrlBase, gLang } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { heroSysTabType } from '../roster/HeroConst';
import { HeroCtrl } from '../roster/HeroCtrl';
import { masterLevel, masterSteps, nextStep } from './atticRules';
import { ATTIC_SHEET, type Attic, AtticText, type HAtticEvents } from './HAtticConst';
import { atticKey, atticStars } from './tables';

/** The four attics, which strengthen all heroes of their roles. */
export class HAtticCtrl extends CtrlBase<HAtticEvents> {
  IsOpen = false;
  attics: Attic[] = [];
  /** The index (from 0) of the attic that the page shows. */
  index = 0;

  override regNetLit(): void {
    this.onReply(12801, this.keepAttics);
    this.onReply(12802, this.changeAttics);
    this.onAccepted(12803, (reply) => this.sendEvent('EVT1', reply));
    this.onReply(12804, this.refused);
  }

  override reqDataBeforeEnter(): void {
    this.sd12801();
  }

  override clearCtrlState(): void {
    this.IsOpen = false;
    this.attics = [];
    this.index = 0;
  }

  /** Whether the player can pay for the next step of any attic. */
  get Red(): boolean {
    return this.attics.some((attic) => this.hasRed(attic));
  }

  hasRed(attic: Attic | undefined): boolean {
    const step = attic && nextStep(attic);
    return step !== undefined && !PropsCtrl.gInst().findLacking([step.cost]);
  }

  gViewDt(index = this.index): Attic | undefined {
    return this.attics.find(({ id }) => id === index + 1);
  }

  /** Asks for the state of all attics. */
  sd12801(): void {
    this.snMsg(12801);
  }

  /** Why the attic is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return this.IsOpen ? undefined : gLang(AtticText.closed);
  }

  /** Opens the hero window on the attic page. */
  opHaMain(): void {
    if (!this.turnsAway(this.refusal)) HeroCtrl.gInst().opHSysUi(heroSysTabType.attic);
  }

  selectTab(index: number): void {
    this.index = index;
    this.sendEvent('EVT0');
  }

  /** Raises the attributes of the selected attic `times` times or, once they are all full, adds a star. */
  advance(times = 1): void {
    const attic = this.gViewDt();
    const step = attic && nextStep(attic);
    if (!attic || !step) return;
    if (!this.hasRed(attic)) {
      GetWayCtrl.gInst().showGetWayUi(step.cost.base_id);
      this.showTips(step.isStar ? '武阁令数量不足' : '武牌数量不足');
    } else if (step.isStar) this.snMsg(12804, { id: attic.id });
    else this.snMsg(12803, { id: attic.id, times });
  }

  /** Opens the popup with the master level, which is the lowest star of the four attics. */
  opHaDs(): void {
    this.showView('hADsUi', [ATTIC_SHEET]);
  }

  /** Opens the list of the selected attic's talents. */
  opHaTl(): void {
    if (this.gViewDt()) this.showView('hAtticTip', [ATTIC_SHEET]);
  }

  /** Announces the master level that was reached with the last star. */
  opHaDsSu(): void {
    const lev = masterLevel(this.attics);
    HeroCtrl.gInst().masters.showDsLevUpUi({
      type: 2,
      lev,
      lastLev: lev - 1,
      curLev: lev,
      attr_list: masterSteps(lev - 1),
    });
  }

  private keepAttics({ is_open, hero_attic_list }: RecvRecord<12801>): void {
    const heroes = HeroCtrl.gInst();
    const wasOpen = this.IsOpen;
    this.IsOpen = is_open === 1;
    this.attics = hero_attic_list;
    if (this.IsOpen !== wasOpen) heroes.upHaTab();
    heroes.reds.checkHeroSysRed();
    this.sendEvent('EVT0');
  }

  private changeAttics({ hero_attic_list: [pushed], update_type }: RecvRecord<12802>): void {
    const attic = pushed && this.gViewDt(pushed.id - 1);
    if (!attic) return;
    assign(attic, pushed);
    if (update_type !== 1 || !this.isAwaited) return;
    const { id: bId, star: cur_star } = attic;
    const tx_desc = atticStars.row(atticKey(bId, cur_star))?.desc ?? '';
    this.sendEvent('starred', { bId, cur_star, tx_desc }, masterLevel(this.attics) >= cur_star);
  }
}
