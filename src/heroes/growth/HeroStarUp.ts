import { clock } from '#engine';
import { GlobalCtrl, ViewMgr } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { HeroFuseCtrl } from '../fusion/HeroFuseCtrl';
import { attrResultUiType, starUpViewType } from '../roster/HeroConst';
import type { Attr, HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { HERO_CLOTH } from '../roster/sheets';
import { gHLevLimit } from './levels';
import { nextStarCost, type StarUpCost, WAKE_STAR } from './materials';
import { attrRows, type GrowthResult, headRows } from './results';
import { starTalentText } from './talents';

/** Heroes below this star can also be raised on the fusion screen. */
const FUSION_BELOW = 6;
/** The fusion screen plays its effect for this long before the result opens. */
const FUSION_MS = 1000;

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The result view should show a stage-up or a star-up. */
    EVT50: [result: GrowthResult];
    /** A hero has gained a star. */
    EVT56: [star: number];
    /** The attributes that a hero would have at its next star have arrived. */
    EVT57: [heroId: number, attrs: Attr[]];
  }
}

/** Raises heroes' stars. It also opens the result view, for stage-ups as well as for star-ups. */
export class HeroStarUp extends HeroPart {
  override readonly tab = 'starupui';
  /** The hero as it was when a stage-up, star-up or wake was requested. */
  lastStarUpDt: HeroData | undefined;
  private viewType: number = starUpViewType.heroStarUp;
  private attRltUiDt: GrowthResult | undefined;

  override regNetLit(): void {
    this.onReply(20006, this.starred);
    this.onReply(20009, ({ id, attr_list }) => this.sendEvent('EVT57', id, attr_list));
  }

  override clearCtrlState(): void {
    clock.offOwner(this);
    this.lastStarUpDt = this.attRltUiDt = undefined;
    this.viewType = starUpViewType.heroStarUp;
  }

  /** Whether the hero can star up now. */
  override hasRed(hero: HeroData): boolean {
    return this.heroes.materials.affords(hero, this.costOf(hero));
  }

  /** Whether any hero can be raised on the fusion screen. */
  getAllHeroStarUpRed(): boolean {
    const { materials } = this.heroes;
    return this.heroes
      .getHeroDataByRealm()
      .some((hero) => hero.star < FUSION_BELOW && materials.hasHeroes(hero, this.costOf(hero)));
  }

  /** What a hero's next star costs, or undefined if the hero can't gain one now. */
  costOf(hero: HeroData): StarUpCost | undefined {
    return nextStarCost(hero, this.roleLevel);
  }

  setViewType(type: number): void {
    this.viewType = type;
  }

  /** Remembers the hero's current state, so that the result view can compare. */
  remember(heroId: number): void {
    this.lastStarUpDt = this.heroes.getHeroDataByHeroId(heroId);
  }

  /** Raises a hero by one star, with the saved material unless another list is given. */
  send20006(id: number, loss_list = this.heroes.materials.lossList): void {
    if (this.snMsg(20006, { id, loss_list })) this.remember(id);
  }

  /** Asks what a hero's attributes would be at a star. */
  send20009(id: number, star: number): void {
    this.snMsg(20009, { id, star });
  }

  openHeroAttributeResultUi(result: GrowthResult): void {
    this.attRltUiDt = result;
    // The result view reads its result only when it is created. So close it first if it is still open.
    this.closeView('heroAttributeResultUi');
    this.showView('heroAttributeResultUi', [HERO_CLOTH]);
  }

  /** Fills `heroAttributeResultUi`. Call it once the view has been created. */
  exeAfterAttrResultUi(): void {
    if (this.attRltUiDt) this.sendEvent('EVT50', this.attRltUiDt);
    this.attRltUiDt = undefined;
  }

  private starred({ res, msg, id, star }: RecvRecord<20006>): void {
    GlobalCtrl.gInst().showErrorMsg(msg);
    if (res !== 1) return;
    HeroFuseCtrl.gInst().fused(id);
    const isShown = this.heroes.isShown(id);
    // If the player has switched to another hero, keep the saved material, since it is meant for the new hero.
    if (isShown) this.heroes.materials.clearSaveStarUpChoiceData();
    this.sendEvent('EVT56', star);
    const last = this.lastStarUpDt;
    const now = this.heroes.getHeroDataByHeroId(id);
    if (!last || !now) return;
    const capOf = (hero: HeroData) =>
      now.star > WAKE_STAR ? undefined : gHLevLimit(hero.star, hero.stage, hero.wakeLev)?.star_lev_limit;
    const show = () =>
      this.openHeroAttributeResultUi({
        lastHeroData: last,
        curHeroData: now,
        uitype: attrResultUiType.shengxing,
        list: [...headRows(last, now, capOf), ...attrRows(last, now)],
        tianfuLabel: starTalentText(now.base_id, now.star) ?? '',
      });
    if (isShown) show();
    else if (this.viewType === starUpViewType.heroFuse)
      clock.after(
        FUSION_MS,
        () => {
          if (ViewMgr.gInst().viewIsVisible('heroFuseUi')) show();
        },
        this,
      );
  }
}
