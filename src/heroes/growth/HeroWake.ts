import { GlobalCtrl } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { HeroConst } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { HERO_CLOTH } from '../roster/sheets';
import { levelCapOf } from './levels';
import { type StarUpCost, WAKE_STAR, wakeCost } from './materials';
import { headRows, type WakeResult } from './results';
import { gHTalentLevLs, gHTLsByBidALev, type TalentLine } from './talents';

/** The result of a wake lists the talents at these talent levels. */
const CHIEF_TALENTS = [6, 9, 10];

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The talent comparison should show these lines, before and after waking. */
    EVT21: [before: TalentLine[], after: TalentLine[]];
    /** The wake result view should show this result. */
    EVT61: [result: WakeResult];
  }
}

/** Wakes ten-star heroes: a single step that turns them into gods. */
export class HeroWake extends HeroPart {
  override readonly tab = 'herogodui';
  private wakeRtData: WakeResult | undefined;

  override regNetLit(): void {
    this.onReply(20015, this.woken);
  }

  override clearCtrlState(): void {
    this.wakeRtData = undefined;
  }

  override hasRed(hero: HeroData): boolean {
    return this.heroes.materials.affords(hero, this.costOf(hero));
  }

  /** What waking a hero costs, or undefined if it can't wake now. */
  costOf(hero: HeroData): StarUpCost | undefined {
    return wakeCost(hero, this.roleLevel);
  }

  /** Wakes a hero with the saved material. */
  send20015(id: number): void {
    if (this.snMsg(20015, { id, loss_list: this.heroes.materials.lossList })) this.heroes.starUp.remember(id);
  }

  /** Compares a hero's talents before and after waking, in a popup. */
  clickWakeTf(baseId: number): void {
    const lines = this.heroes.gHTalentDLs(baseId, gHTalentLevLs(WAKE_STAR, HeroConst.HSTAGEM_SGC));
    this.showView('heroComTfUi');
    this.sendEvent(
      'EVT21',
      lines,
      lines.map((line) => ({ ...line, wakeLev: 1 })),
    );
  }

  /** Fills `heroWakeRtUi`. Call it once the view has been created. */
  exeWakeRtUi(): void {
    if (this.wakeRtData) this.sendEvent('EVT61', this.wakeRtData);
    this.wakeRtData = undefined;
  }

  private woken({ res, msg, id }: RecvRecord<20015>): void {
    GlobalCtrl.gInst().showErrorMsg(msg);
    if (res !== 1) return;
    if (!this.heroes.isShown(id)) return;
    this.heroes.materials.clearSaveStarUpChoiceData();
    const last = this.heroes.starUp.lastStarUpDt;
    const hero = this.heroes.getHeroDataByHeroId(id);
    if (!last || !hero) return;
    this.wakeRtData = {
      hero,
      attList: headRows(last, hero, levelCapOf),
      tfList: CHIEF_TALENTS.flatMap((level) => gHTLsByBidALev(hero.base_id, level)?.wake_dec ?? []),
    };
    this.showView('heroWakeRtUi', [HERO_CLOTH]);
  }
}
