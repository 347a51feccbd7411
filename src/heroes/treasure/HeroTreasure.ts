import { gLang, RoleCtrl } from '#framework';
import { getFighting2 } from '#framework/global/fighting';
import type { BagItem } from '#items/bag/BackpackConst';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { type Amount, itemConfigs } from '#items/tables';
import type { SlotItem } from '#items/tips/SlotItem';
import type { RecvRecord } from '#net/protocol';
import { bagStock } from '../equipment/bagStock';
import type { Candidate } from '../equipment/HeroEquipment';
import type { Piece } from '../equipment/pieces';
import { TREASURE_POSITIONS } from '../equipment/slots';
import { worthInFight } from '../growth/attributes';
import { HeroConst } from '../roster/HeroConst';
import type { HeroData, WornItem } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { sortHeroList } from '../roster/rosterRules';
import { TipsCtrl } from '../tips/TipsCtrl';
import { VeinSlot } from '../vein/DgnConst';
import { costOf, isDestinyOpen, levelOf, offeredLevel, reachableLevel, TRACKS, Track } from './growth';
import { attrsWearing, getSealBasePower, getSealComparison, gSealBt } from './treasureRules';

const QUICK_MODE_LEVEL = 130;
/**
 * The id of the text that says why a treasure can't be raised while the dragon vein lends its level, by `Track`. The
 * dragon vein never lends refine levels.
 */
export const LENT_REFUSALS = [8560, undefined, 8561] as const;

/** What a page of the cultivation view shows. */
export interface CultivationPage {
  sealData: WornItem;
  type: Track;
  lev: number;
  /** The level to which the button raises the treasure. At the highest level it is the same as `lev`. */
  lev2: number;
  cost_list: Amount[];
  /** Whether the page offers quick mode, in which one tap can raise the treasure by several levels. */
  isSKsQh: boolean;
  /** Whether quick mode is on. */
  isGxKs: boolean;
}

/** A worn item in the list of a cultivation view. */
export interface WornRow {
  hName: string;
  seal: WornItem;
  select: boolean;
  red: boolean;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The cultivation view should list these rows, one for each worn treasure. */
    EVT84: [rows: WornRow[]];
    /** The cultivation view should show this page. `showEff` is true after a success. */
    EVT86: [page: CultivationPage, showEff: boolean];
    /** The player has switched quick mode on or off, either for destiny levels or for strengthening. */
    quickMode: [isDestiny: boolean, isOn: boolean];
  }
}

/** Strengthens and refines the treasures that heroes wear, and raises their destiny levels. */
export class HeroTreasure extends HeroPart {
  override readonly tab = 'equipui';
  /** Whether quick mode is on for strengthening. */
  isKsqh = false;
  /** Whether quick mode is on for destiny levels. */
  isKssj = false;
  /** The hero and the slot that hold the treasure in the cultivation view. */
  private sealDt: Pick<SlotItem, 'hero_id' | 'pos'> | undefined;
  private sealCulUiIdx: Track = Track.strengthen;

  override regNetLit(): void {
    for (const id of [20042, 20043, 20065] as const) this.onAccepted(id, this.onRaised);
  }

  override clearCtrlState(): void {
    this.sealDt = undefined;
    this.sealCulUiIdx = Track.strengthen;
    this.isKsqh = this.isKssj = false;
  }

  get isOpen(): boolean {
    return this.roleLevel >= HeroConst.HSEALOPLV_SGC;
  }

  /** The ways to grow (strengthening, refining, destiny) that are open at the player's level. */
  get tracks(): readonly Track[] {
    return TRACKS.filter((track) => track !== Track.destiny || isDestinyOpen(this.roleLevel));
  }

  override hasRed(hero: HeroData): boolean {
    return hero.dragon_slot !== VeinSlot.receiver && TREASURE_POSITIONS.some((pos) => this.hasSlotRed(hero, pos));
  }

  hasSlotRed(hero: HeroData, pos: number): boolean {
    if (!this.isOpen) return false;
    const worn = hero.seal_list.find((treasure) => treasure.pos === pos);
    if (!worn) return this.inBag(hero, pos).length > 0;
    return !worn.isDng && (this.checkSealGhRed(worn) || TRACKS.some((track) => this.canRaise(worn, track)));
  }

  /** Whether the treasure can gain another level in this way (`track`), and the player can pay for it. */
  canRaise(treasure: Piece & { isDng?: boolean }, track: Track): boolean {
    if (!this.tracks.includes(track) || (treasure.isDng && LENT_REFUSALS[track])) return false;
    return reachableLevel(treasure, track, 1, bagStock) > levelOf(treasure, track);
  }

  /** Whether the bag holds a better treasure of the same type and realm. */
  checkSealGhRed(worn: Piece): boolean {
    const kind = itemConfigs.row(worn.base_id);
    return kind !== undefined && this.inBag(kind, kind.type).some((other) => getSealComparison(worn, other));
  }

  /** The treasures in the bag that fit a position, in the order of the bag. */
  inBag({ realm }: { realm: number }, pos: number): BagItem[] {
    return PropsCtrl.gInst().findSealGoodsByGroupAndTypeAndRealm(ItemGroup.treasure, pos, realm);
  }

  /**
   * The treasures in the bag that fit a position, strongest first. Each entry says whether it is better than the worn
   * treasure.
   */
  getSealDataList(hero: HeroData, pos: number): Candidate[] {
    const worn = hero.seal_list.find((treasure) => treasure.pos === pos);
    return this.inBag(hero, pos)
      .sort((a, b) => getSealBasePower(b) - getSealBasePower(a))
      .map((item) => ({ item, showRed: !worn || getSealComparison(worn, item) }));
  }

  /**
   * The treasure that the one-tap button puts on. It never makes the hero weaker. So a treasure of a higher colour may
   * be left out until it has been raised, although the list marks it as better.
   */
  bestFor(hero: HeroData, pos: number): BagItem | undefined {
    const floors = RoleCtrl.gInst().getRoleInfo()?.country_pass_sum ?? 0;
    const attrsOf = (treasure: Piece) => attrsWearing(hero, { ...treasure, pos }, this.roleLevel, floors);
    const worn = hero.seal_list.find((treasure) => treasure.pos === pos);
    const keepPower = this.inBag(hero, pos).filter(
      (treasure) => getFighting2(attrsOf(treasure)) >= getFighting2(hero.attr_list),
    );
    return gSealBt(worn, keepPower, (treasure) => worthInFight(attrsOf(treasure)));
  }

  showHeroSealCultivate({ hero_id, pos }: SlotItem, track: Track): void {
    this.sealDt = { hero_id, pos };
    this.showView('heroSealCultivateUi');
    this.getSealCultivateUiByType(track);
  }

  /** Forgets which treasure is being raised. Call it when the cultivation view has closed. */
  closeHeroSealCultivate(): void {
    this.sealDt = undefined;
  }

  /** Updates the cultivation view: its page for `track`, and the list of all worn treasures. */
  getSealCultivateUiByType(track = this.sealCulUiIdx, showEff = false): void {
    this.sealCulUiIdx = track;
    const page = this.getSealCultivateUiData();
    if (!page) return;
    this.sendEvent('EVT86', page, showEff);
    this.sendEvent('EVT84', this.wornRows(page.sealData));
  }

  /** Switches to another worn treasure, on the same page. */
  cHSCitem({ seal: { hero_id, pos } }: WornRow): void {
    this.sealDt = { hero_id, pos };
    this.getSealCultivateUiByType();
  }

  /** Switches the quick mode of the current page on or off. */
  setQuickMode(isOn: boolean): void {
    const isDestiny = this.sealCulUiIdx === Track.destiny;
    if (isDestiny) this.isKssj = isOn;
    else this.isKsqh = isOn;
    this.sendEvent('quickMode', isDestiny, isOn);
    this.getSealCultivateUiByType();
  }

  clickSealCultivateWenHao(): void {
    TipsCtrl.gInst().showStringTips({ str: gLang(this.sealCulUiIdx === Track.destiny ? 8701 : 3415) });
  }

  /** Raises the treasure by as many levels as the page offers. */
  cultivate(): void {
    const page = this.getSealCultivateUiData();
    if (!page) return;
    const { sealData, type, lev, lev2, cost_list } = page;
    const lacking = type === Track.destiny && PropsCtrl.gInst().findLacking(cost_list);
    const refusal = sealData.isDng && LENT_REFUSALS[type];
    if (lacking) GetWayCtrl.gInst().showGetWayUi(lacking.base_id);
    else if (refusal) this.shLang(refusal);
    else if (lev2 === lev) this.showTips('已达上限');
    else this.send(sealData, type, lev2 - lev);
  }

  private send({ hero_id, pos }: WornItem, track: Track, up_num: number): void {
    const isSent =
      track === Track.refine
        ? this.snMsg(20043, { hero_id, pos })
        : this.snMsg(track === Track.destiny ? 20065 : 20042, { hero_id, pos, up_num });
    // Don't remember the master levels again if a second tap has sent nothing: the roster may already include what the
    // first tap has brought.
    if (isSent) this.heroes.masters.remember(hero_id);
  }

  private getSealCultivateUiData(): CultivationPage | undefined {
    const { hero_id = 0, pos } = this.sealDt ?? {};
    const sealData = this.heroes.getHeroDataByHeroId(hero_id)?.seal_list.find((treasure) => treasure.pos === pos);
    if (!sealData) return undefined;
    const type = this.sealCulUiIdx;
    const isSKsQh = type !== Track.refine && this.roleLevel >= QUICK_MODE_LEVEL;
    const isGxKs = isSKsQh && (type === Track.destiny ? this.isKssj : this.isKsqh);
    const lev = levelOf(sealData, type);
    const lev2 = offeredLevel(sealData, type, isGxKs, bagStock);
    return { sealData, type, lev, lev2, isSKsQh, isGxKs, cost_list: costOf(sealData.base_id, type, lev, lev2) };
  }

  private wornRows(selected: WornItem): WornRow[] {
    return sortHeroList(this.heroes.getHeroDataByRealm()).flatMap(({ name, isDgn, seal_list }) =>
      seal_list.map((seal) => ({
        hName: name,
        seal,
        select: seal === selected,
        red: (isDgn ? [Track.refine] : TRACKS).some((track) => this.canRaise(seal, track)),
      })),
    );
  }

  private onRaised(reply: RecvRecord<20042>): void {
    if (!this.sealDt) return;
    this.getSealCultivateUiByType(this.sealCulUiIdx, true);
    this.heroes.masters.checkDsLevUp(reply.hero_id);
  }
}
