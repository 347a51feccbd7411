import { gLang } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import type { SlotItem } from '#items/tips/SlotItem';
import { HeroConst } from '../roster/HeroConst';
import type { HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { HERO_ALTAR, HERO_SHEET } from '../roster/sheets';
import { LEVELS_KEPT } from '../vein/DgnConst';
import { DgnCtrl } from '../vein/DgnCtrl';
import { inSacrificeOrder, QUICK_STAR, quickPicks, sacrificePreview } from './returns';

const MOST = HeroConst.SHRESMX_SGC;
const TOO_MANY = `每次最多可献祭${MOST}个武将`;

/**
 * What the player would get for giving up heroes, treasures or other items. `confirm` gives them up once the player has
 * agreed. `desc` is markup.
 */
export interface ResolvePreview {
  titleName: string;
  desc: string;
  goodsLs: readonly SlotItem[];
  /** The caption of the confirm button. */
  okName?: string;
  confirm(): void;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The reset view should ask about this hero. */
    EVT44: [hero: HeroData];
    /** The sacrifice page should list these heroes. */
    EVT45: [heroes: HeroData[]];
    /** These heroes have been sacrificed. */
    EVT46: [heroIds: readonly number[]];
    /** The confirm view should show this preview. */
    EVT48: [preview: ResolvePreview];
    /** A hero has been put on the altar. If several are added at once, `order` is its number among them. */
    EVT62: [hero: HeroData, order: number];
    /** A hero has been taken off the altar. */
    EVT63: [heroId: number];
    /** The resolve window should show this page: 0 for heroes, 1 for treasures. */
    EVT91: [page: number];
  }
}

/** The two ways to get back what a hero's growth has cost: sacrificing the hero, and resetting it to level 1. */
export class HeroSacrifice extends HeroPart {
  /** The chosen heroes' ids, in the order of choosing. */
  resolveList: number[] = [];
  /** The ids in the pending sacrifice request. */
  private offered: number[] = [];
  private cRveRealm = 0;
  private resolvePage = 0;

  override regNetLit(): void {
    this.onAccepted(20012, this.sacrificed);
    this.onAccepted(20016, () => this.closeAsker('hResetUi'));
  }

  override clearCtrlState(): void {
    this.clearAllResolve();
    this.offered = [];
    this.cRveRealm = 0;
    this.resolvePage = 0;
  }

  /** Opens the resolve window on its page for heroes (0) or for treasures (1). */
  openHeroResolveUi(page = 0): void {
    this.resolvePage = page;
    if (this.showView('resolveSystemUi', [HERO_SHEET, HERO_ALTAR])) this.exeResolveUi();
  }

  /** Tells `resolveSystemUi` which page to show. Call it once the view has been created. */
  exeResolveUi(): void {
    this.sendEvent('EVT91', this.resolvePage);
  }

  /** Lists a realm's heroes on the sacrifice page, lowest star first. */
  gResDtByRlm(realm: number): void {
    this.cRveRealm = realm;
    this.sendEvent('EVT45', inSacrificeOrder(this.heroes.getHeroDataByRealm(realm)));
  }

  /** Lists the heroes again, and removes from the altar those that the player no longer has. */
  relist(): void {
    for (const id of this.resolveList) if (!this.heroes.getHeroDataByHeroId(id)) this.removeResolveById(id);
    this.gResDtByRlm(this.cRveRealm);
  }

  /** Puts a hero on the altar, or takes it off again. */
  resolveClickItem(hero: HeroData): void {
    if (isSecondTap(hero)) return;
    if (this.resolveList.includes(hero.id)) this.removeResolveById(hero.id);
    else if (this.resolveList.length < MOST) this.addResolveById(hero, 0);
    else this.showTips(TOO_MANY);
  }

  /** Fills the altar with heroes of the realm shown that have at most three stars and aren't in use. */
  quickAddResolve(): void {
    const room = MOST - this.resolveList.length;
    if (room === 0) {
      this.showTips(TOO_MANY);
      return;
    }
    const others = this.heroes.getHeroDataByRealm(this.cRveRealm).filter(({ id }) => !this.resolveList.includes(id));
    const picks = quickPicks(others).slice(0, room);
    if (picks.length === 0 && others.some(({ star }) => star > QUICK_STAR))
      this.showTips(`当前没有低于${QUICK_STAR + 1}星的武将，需手动献祭`);
    for (const [order, hero] of picks.entries()) this.addResolveById(hero, order);
  }

  clearAllResolve(): void {
    this.resolveList = [];
  }

  /** Everything that the chosen heroes would give back. */
  getResolveRewardData(): SlotItem[] {
    const chosen = this.resolveList.flatMap((id) => this.heroes.getHeroDataByHeroId(id) ?? []);
    return sacrificePreview(chosen.map((hero) => ({ ...hero, veinLev: DgnCtrl.gInst().keptLevel(hero.id) })));
  }

  /** Asks for confirmation before the chosen heroes are sacrificed. */
  askToSacrifice(): void {
    if (this.isUnderWay(20012)) return;
    if (this.resolveList.length === 0) {
      this.shLang(3418);
      return;
    }
    this.openHeroResolveRewardUi({
      titleName: gLang(3425),
      desc: gLang(5608),
      goodsLs: this.getResolveRewardData(),
      confirm: () => this.sacrifice(),
    });
  }

  /** Opens the confirm view, for heroes as well as for treasures, artifacts and horses. */
  openHeroResolveRewardUi(preview: ResolvePreview): void {
    this.showView('heroResolveRewardUi');
    this.sendEvent('EVT48', preview);
  }

  /** Asks for confirmation before a hero is reset. */
  opRsetUi(hero: HeroData): void {
    if (hero.lev === 1) this.shLang(8402);
    else if (hero.isDgn) this.shLang(8513);
    else if (DgnCtrl.gInst().keptLevel(hero.id)) this.showTips(LEVELS_KEPT);
    else {
      this.showView('hResetUi');
      this.sendEvent('EVT44', hero);
    }
  }

  clickReset(id: number): void {
    this.snMsg(20016, { id });
  }

  private addResolveById(hero: HeroData, order: number): void {
    this.resolveList.push(hero.id);
    this.sendEvent('EVT62', hero, order);
  }

  private removeResolveById(heroId: number): void {
    this.resolveList = this.resolveList.filter((id) => id !== heroId);
    this.sendEvent('EVT63', heroId);
  }

  private sacrifice(): void {
    const chosen = [...this.resolveList];
    if (this.snMsg(20012, { ids: chosen.map((id) => ({ id })) })) this.offered = chosen;
  }

  /** Takes the sacrificed heroes off the altar. Those that the player has added since the request stay there. */
  private sacrificed(): void {
    const { offered } = this;
    this.offered = [];
    this.resolveList = this.resolveList.filter((id) => !offered.includes(id));
    this.gResDtByRlm(this.cRveRealm);
    this.sendEvent('EVT46', offered);
  }
}
