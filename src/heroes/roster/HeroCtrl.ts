import { CtrlBase, GlobalCtrl, RoleCtrl, ViewMgr } from '#framework';
import type { AttrMap } from '#framework/role/AttrNameConst';
import { buyAtRisingPrice, isPriceOld } from '#framework/util/risingPrice';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { RecvRecord } from '#net/protocol';
import { ATTIC_SHEET } from '../attic/HAtticConst';
import { HAtticCtrl } from '../attic/HAtticCtrl';
import { WornChoice } from '../choice/WornChoice';
import { HeroEquipment } from '../equipment/HeroEquipment';
import { powerOfBonus } from '../growth/attributes';
import { HeroLevels } from '../growth/HeroLevels';
import { HeroMaterials } from '../growth/HeroMaterials';
import { HeroSacrifice } from '../growth/HeroSacrifice';
import { HeroStarUp } from '../growth/HeroStarUp';
import { HeroWake } from '../growth/HeroWake';
import { talentLines } from '../growth/talents';
import { HeroHandbook } from '../handbook/HeroHandbook';
import { HeroPreviews } from '../handbook/HeroPreviews';
import { HeroHorse } from '../horse/HeroHorse';
import { HorseHandbook } from '../horse/HorseHandbook';
import { HorseResolve } from '../horse/HorseResolve';
import { HorseTraining } from '../horse/HorseTraining';
import { HeroJade } from '../jade/HeroJade';
import { JadeGrowth } from '../jade/JadeGrowth';
import { HeroSilk } from '../silk/HeroSilk';
import { SchemeEditor } from '../silk/SchemeEditor';
import { SilkSchemes } from '../silk/SilkSchemes';
import { HeroSkin } from '../skin/HeroSkin';
import { HeroSoul } from '../soul/HeroSoul';
import { HeroTactics } from '../tactics/HeroTactics';
import { HeroDestiny } from '../treasure/HeroDestiny';
import { HeroMasters } from '../treasure/HeroMasters';
import { HeroTreasure } from '../treasure/HeroTreasure';
import { HeroTreasureResolve } from '../treasure/HeroTreasureResolve';
import { HeroWeapon } from '../weapon/HeroWeapon';
import { heroSysTabType, starUpViewType } from './HeroConst';
import type { Attr, HeroData } from './HeroData';
import type { GoldPurchase, HeroEvents } from './HeroEvents';
import type { HeroPart } from './HeroPart';
import { HeroReds } from './HeroReds';
import { get20001Data } from './heroRecord';
import { ALL_SLOTS_BOUGHT, MAIN_LINE, MOST_SLOTS, SLOTS_PER_PURCHASE, slotPrice, sortHeroList } from './rosterRules';
import { HERO_SHEET, HERO_STAGE } from './sheets';
import type { TalentLevel } from './tables';

/**
 * The player's heroes, and the two windows that show them. For each way in which a hero can grow there is a `HeroPart`.
 */
export class HeroCtrl extends CtrlBase<HeroEvents> {
  readonly parts: HeroPart[] = [];
  readonly reds = this.add(new HeroReds(this));
  readonly levels = this.add(new HeroLevels(this));
  readonly materials = this.add(new HeroMaterials(this));
  readonly starUp = this.add(new HeroStarUp(this));
  readonly wake = this.add(new HeroWake(this));
  readonly sacrifice = this.add(new HeroSacrifice(this));
  readonly handbook = this.add(new HeroHandbook(this));
  readonly previews = this.add(new HeroPreviews(this));
  readonly equipment = this.add(new HeroEquipment(this));
  readonly weapon = this.add(new HeroWeapon(this));
  readonly treasure = this.add(new HeroTreasure(this));
  readonly masters = this.add(new HeroMasters(this));
  readonly destiny = this.add(new HeroDestiny(this));
  readonly treasureResolve = this.add(new HeroTreasureResolve(this));

  readonly choice = this.add(new WornChoice(this));
  readonly silk = this.add(new HeroSilk(this));
  readonly schemes = this.add(new SilkSchemes(this));
  readonly schemeEditor = this.add(new SchemeEditor(this));
  readonly jade = this.add(new HeroJade(this));
  readonly jadeGrowth = this.add(new JadeGrowth(this));

  readonly horse = this.add(new HeroHorse(this));
  readonly horseTraining = this.add(new HorseTraining(this));
  readonly horseBook = this.add(new HorseHandbook(this));
  readonly horseResolve = this.add(new HorseResolve(this));
  readonly skin = this.add(new HeroSkin(this));
  readonly soul = this.add(new HeroSoul(this));

  readonly tactics = this.add(new HeroTactics(this));

  /** How many heroes the roster can hold. */
  maxN = 0;
  /** How often the player has bought more roster slots. */
  buyC = 0;
  /** The hero whose main window was opened last. The commands for gear act on this hero. */
  curHDt: HeroData | undefined;
  /** The realm that the roster page shows; 0 for all. */
  cBSelctRealm = 0;
  /** The tab that the hero window shows. */
  tabIndex: number = heroSysTabType.hero;
  /** The heroes by id, in ascending order. Undefined until the roster arrives. */
  private heroScmdDt: Record<number, HeroData> | undefined;
  /** The heroes through which the arrows of the hero's main window lead. */
  private heroIdLs: number[] = [];

  override regNetLit(): void {
    this.onReply(20000, this.keepHeroes);
    this.onReply(20001, this.keepHero);
    this.onReply(20002, this.changeHeroes);
    this.onReply(20003, this.removeHeroes);
    this.onReply(20007, this.roomBought);
    this.onAccepted(20014, this.lockChanged);
    this.onReply(20099, ({ msg }) => GlobalCtrl.gInst().showErrorMsg(msg));
    for (const part of this.parts) part.regNetLit();
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(20000);
    for (const part of this.parts) part.reqDataBeforeEnter();
  }

  override clearCtrlState(): void {
    this.heroScmdDt = undefined;
    this.curHDt = undefined;
    this.heroIdLs = [];
    this.maxN = this.buyC = this.cBSelctRealm = 0;
    for (const part of this.parts) part.clearCtrlState();
    this.tabIndex = heroSysTabType.hero;
  }

  /** The roster by hero id. Undefined until it has arrived. */
  getHeroData(): Readonly<Record<number, HeroData>> | undefined {
    return this.heroScmdDt;
  }

  getHeroDataByHeroId(id: number): HeroData | undefined {
    return this.heroScmdDt?.[id];
  }

  /** The oldest of the player's heroes with this `base_id`. */
  getHeroDataByBaseId(baseId: number): HeroData | undefined {
    return this.getHeroDataByRealm().find((hero) => hero.base_id === baseId);
  }

  /** A new list of a realm's heroes, or of all heroes for realm 0, by ascending id. */
  getHeroDataByRealm(realm = 0): HeroData[] {
    return Object.values(this.heroScmdDt ?? {}).filter((hero) => realm === 0 || hero.realm === realm);
  }

  getMaxHeroFc(realm = 0): number {
    return this.getHeroDataByRealm(realm).reduce((most, { fc }) => Math.max(most, fc), 0);
  }

  /**
   * How much a bonus for every hero would add to the player's fighting power, which is the power of the main line-up.
   */
  powerOfBonus(bonus: AttrMap): number {
    return this.getHeroDataByRealm()
      .filter(({ field_list }) => field_list.includes(MAIN_LINE))
      .reduce((sum, hero) => sum + powerOfBonus(hero, bonus), 0);
  }

  /** The skin that the player's heroes with this `base_id` wear; 0 for none. */
  getSkinId(baseId: number): number {
    return this.getHeroDataByBaseId(baseId)?.skin_id ?? 0;
  }

  /** A hero's talents that the player can see. Each line says whether its talent is among those `unlocked`. */
  gHTalentDLs(baseId: number, unlocked: readonly TalentLevel[], wakeLev = 0) {
    return talentLines(baseId, unlocked, wakeLev, RoleCtrl.gInst().level);
  }

  /** Opens the hero window on one of its tabs: roster, handbook or attic. */
  opHSysUi(tab: number = heroSysTabType.hero): void {
    this.tabIndex = tab;
    MainCtrl.gInst().expectMainFunc(funcGroup.hero);
    if (ViewMgr.gInst().viewIsVisible('heroSystemUi')) this.exeHSysUi();
    else this.showView('heroSystemUi', [HERO_SHEET, ATTIC_SHEET]);
  }

  /** Sets up the hero window. Call it once `heroSystemUi` has been created. */
  exeHSysUi(): void {
    if (!MainCtrl.gInst().enterWindow('heroSystemUi')) return;
    this.starUp.setViewType(starUpViewType.heroStarUp);
    HAtticCtrl.gInst().sd12801();
    this.upHaTab();
  }

  /** Rebuilds the hero window's tabs, for example when the attic opens. */
  upHaTab(): void {
    this.sendEvent('EVT110', HAtticCtrl.gInst().IsOpen, this.tabIndex);
  }

  /** Shows another realm on the roster page. */
  gDtByRlm(realm: number): void {
    this.cBSelctRealm = realm;
    this.sendEvent('EVT26', this.listed());
  }

  /** Opens the main window of one of the player's heroes, and asks the server for the hero's current state. */
  send20001(id: number): void {
    const hero = this.getHeroDataByHeroId(id);
    if (hero) this.opHMainFun(hero);
    this.snMsg(20001, { id });
  }

  /** Opens a hero's main window. If the window is open already, it switches to that hero. */
  opHMainFun(hero: HeroData): void {
    this.curHDt = hero;
    const isOpen = ViewMgr.gInst().viewIsVisible('heroMainUi');
    if (!isOpen || !this.heroIdLs.includes(hero.id)) {
      const listed = ViewMgr.gInst().viewIsVisible('heroSystemUi') ? this.listed() : [];
      // The arrows lead through the heroes that the roster page lists. If this hero isn't among them, for example
      // because it was tapped on another screen, they lead through all heroes.
      const heroes = listed.some(({ id }) => id === hero.id) ? listed : sortHeroList(this.getHeroDataByRealm());
      this.heroIdLs = heroes.map(({ id }) => id);
    }
    if (isOpen) this.exeHMainUi();
    // Show the window even if it is open already, because it may lie beneath a screen that a link has opened.
    this.showView('heroMainUi', [HERO_SHEET, HERO_STAGE]);
  }

  /**
   * Whether this hero's main window is open. Reply handlers ask this, and not whether the tab that sent the request is
   * open, because that tab may be gone: the wake tab, for one, disappears once the hero is awake.
   */
  isShown(heroId: number): boolean {
    return this.curHDt?.id === heroId && ViewMgr.gInst().viewIsVisible('heroMainUi');
  }

  /**
   * Redraws the current hero's main window. Call it once `heroMainUi` has been created, and whenever the hero must be
   * drawn again.
   */
  exeHMainUi(): void {
    if (this.curHDt) this.sendEvent('EVT23', this.curHDt);
  }

  /** Forgets the material chosen for a star-up or a wake. Call it when the hero's main window has closed. */
  closeHeroUi(): void {
    this.materials.clearSaveStarUpChoiceData();
  }

  /** The id of the hero to whom an arrow of the hero's main window leads: the previous one (-1) or the next one (1). */
  neighbourId(step: -1 | 1): number | undefined {
    const index = this.curHDt ? this.heroIdLs.indexOf(this.curHDt.id) : -1;
    return index < 0 ? undefined : this.heroIdLs[index + step];
  }

  /** Locks (1) or unlocks (0) a hero. */
  send20014(heroId: number, status: number): void {
    this.snMsg(20014, { hero_id: heroId, status });
  }

  /** Asks whether the player wants to spend gold. Without a `purchase`, the question is about more roster slots. */
  openHeroBuyGirdUi(purchase?: GoldPurchase): void {
    if (!purchase && this.maxN >= MOST_SLOTS) {
      this.showTips(ALL_SLOTS_BOUGHT);
      return;
    }
    const slots = {
      money: slotPrice(this.buyC),
      txt: `扩充${SLOTS_PER_PURCHASE}个武将位置数量上限？`,
      buy: () => this.snMsg(20007),
    };
    if (isPriceOld()) return;
    const { money, txt, buy } = purchase ?? slots;
    this.showUpView('heroBuyGirdUi');
    this.sendEvent('EVT47', { money, txt, buy: () => buyAtRisingPrice(buy) });
  }

  /** Opens the overview of all of a hero's attributes. */
  openHeroAttrbuteShowUi(hero: { career: number; attr_list: readonly Attr[] }): void {
    this.showView('heroAttrbuteShowUi');
    this.sendEvent('EVT65', hero);
  }

  /** Updates the red dots, and has every hero view redraw. */
  udHRed(): void {
    this.reds.checkHeroSysRed();
    this.sendEvent('EVT26', this.listed());
  }

  /**
   * Updates heroes with what a reply says about them, in case the server doesn't send their records again. `newsOf`
   * returns the new values for a hero.
   */
  amend(newsOf: (hero: HeroData) => Partial<HeroData>): void {
    const amended = this.getHeroDataByRealm().flatMap((hero) => {
      const news = newsOf(hero);
      const isKnown = Object.entries(news).every(([field, value]) => Reflect.get(hero, field) === value);
      return isKnown ? [] : { ...hero, ...news };
    });
    if (amended.length === 0) return;
    amended.forEach(this.keep, this);
    this.udHRed();
  }

  private add<Part extends HeroPart>(part: Part): Part {
    this.parts.push(part);
    return part;
  }

  private listed(): HeroData[] {
    return sortHeroList(this.getHeroDataByRealm(this.cBSelctRealm));
  }

  private setCapacity({ max_num, buy_count }: { max_num: number; buy_count: number }): void {
    this.maxN = max_num;
    this.buyC = buy_count;
    this.sendEvent('EVT27', max_num, buy_count);
  }

  private keepHeroes(reply: RecvRecord<20000>): void {
    this.heroScmdDt = Object.fromEntries(reply.list.map((entry) => [entry.id, get20001Data(entry)]));
    this.curHDt &&= this.heroScmdDt[this.curHDt.id];
    this.setCapacity(reply);
    this.udHRed();
  }

  private keepHero(entry: RecvRecord<20001>): void {
    const hero = get20001Data(entry);
    // Don't redraw if nothing has changed, which is the usual case. It would only disturb what the player has begun in
    // the hero's window.
    if (JSON.stringify(hero) === JSON.stringify(this.getHeroDataByHeroId(hero.id))) return;
    this.keep(hero);
    this.udHRed();
  }

  private keep(hero: HeroData): void {
    if (this.heroScmdDt) this.heroScmdDt[hero.id] = hero;
    if (hero.id === this.curHDt?.id) this.curHDt = hero;
  }

  private changeHeroes({ flag, list }: RecvRecord<20002>): void {
    const roster = this.heroScmdDt;
    if (!roster) return;
    for (const entry of list) if (flag !== 1 || entry.id in roster) this.keep(get20001Data(entry));
    this.udHRed();
    // Heroes with the same `base_id` wear the same skin. So a new skin in this push also applies to those that the push
    // leaves out.
    const skins = new Map(list.map(({ base_id, skin_id }) => [base_id, skin_id]));
    this.amend(({ base_id, skin_id }) => ({ skin_id: skins.get(base_id) ?? skin_id }));
  }

  private removeHeroes({ ids }: RecvRecord<20003>): void {
    for (const { id } of ids) delete this.heroScmdDt?.[id];
    this.heroIdLs = this.heroIdLs.filter((id) => this.getHeroDataByHeroId(id));
    this.udHRed();
  }

  private roomBought(reply: RecvRecord<20007>): void {
    GlobalCtrl.gInst().showErrorMsg(reply.msg);
    if (reply.res === 1) this.setCapacity(reply);
  }

  private lockChanged(reply: RecvRecord<20014>): void {
    this.amend(({ id }) => (id === reply.hero_id ? { lock_status: reply.status } : {}));
    this.showTips(reply.status === 1 ? '锁定成功' : '解锁成功');
  }
}
