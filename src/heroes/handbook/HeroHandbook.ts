import { ViewMgr } from '#framework';
import type { RecvRecord } from '#net/protocol';
import type { HandbookHero } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { HERO_SHEET, HERO_STAGE } from '../roster/sheets';
import { type HandbookEntry, handbookEntries, type StrategyRow, strategyRows } from './entries';

type Card = [hero: HandbookHero, showBtn: boolean, hideAttr: boolean];

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The strategy view should show these notes about a hero. */
    EVT1: [rows: StrategyRow[]];
    /** The card window should show this card. */
    EVT18: Card;
    /** The handbook page should list these cards. */
    EVT19: [entries: HandbookEntry[]];
  }
}

/** The handbook, and the cards and strategy notes that present a hero anywhere in the game. */
export class HeroHandbook extends HeroPart {
  /** The cards that the handbook listed last. The card window's arrows lead from one to the next. */
  private hblst: HandbookEntry[] = [];
  /** Which heroes the player has ever owned. */
  private m20013Dt: RecvRecord<20013> | undefined;
  private hbRealm = 0;
  private card: Card | undefined;

  override regNetLit(): void {
    this.onReply(20013, (collection) => {
      this.m20013Dt = collection;
      this.listRealm();
    });
  }

  override clearCtrlState(): void {
    this.hblst = [];
    this.m20013Dt = this.card = undefined;
    this.hbRealm = 0;
  }

  /** Lists the cards of a realm, and lists them again when the server has said which ones the player has owned. */
  gHBDtByRlm(realm: number): void {
    this.hbRealm = realm;
    this.listRealm();
    this.snMsg(20013);
  }

  private listRealm(): void {
    if (!this.m20013Dt) return;
    this.hblst = handbookEntries(this.hbRealm, this.m20013Dt, this.roleLevel);
    this.sendEvent('EVT19', this.hblst);
  }

  /**
   * Opens the handbook card of a hero at this star, stage and level. `showBtn` adds arrows to the neighbouring cards,
   * and `hideAttr` keeps the attributes secret.
   */
  opHeroHBMUi(
    hero: HandbookHero,
    { showBtn = true, hideAttr = false }: { showBtn?: boolean; hideAttr?: boolean } = {},
  ): void {
    this.card = [hero, showBtn, hideAttr];
    if (ViewMgr.gInst().viewIsVisible('heroHandBookMainUi')) this.exeHBMUi();
    this.showView('heroHandBookMainUi', [HERO_SHEET, HERO_STAGE]);
  }

  /** Fills `heroHandBookMainUi`. Call it once the view has been created. */
  exeHBMUi(): void {
    if (this.card) this.sendEvent('EVT18', ...this.card);
  }

  /** The card that is listed before (-1) or after (1) this one. */
  neighbourOf({ base_id, star, wakeLev = 0 }: HandbookHero, step: -1 | 1): HandbookEntry | undefined {
    const index = this.hblst.findIndex(
      (card) => card.base_id === base_id && card.star === star && card.wakeLev === wakeLev,
    );
    return index < 0 ? undefined : this.hblst[index + step];
  }

  /** Opens a hero's strategy notes, if there are any. */
  openHInstUi(baseId: number): void {
    const rows = strategyRows(baseId);
    if (rows.length === 0) return;
    this.showView('heroInstructionsUi');
    this.sendEvent('EVT1', rows);
  }
}
