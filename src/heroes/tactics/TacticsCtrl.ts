import { AlertCtrl, CtrlBase, RoleCtrl, randomArrayIndex, ruleTexts, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { HeroConst } from '../roster/HeroConst';
import { HeroCtrl } from '../roster/HeroCtrl';
import {
  BookStatus,
  DRAW_ITEM,
  TACTIC_COLORS,
  TACTICS_GROUND,
  type TacTipsData,
  type TacticsEvents,
  type TacticsPage,
  type WearRow,
  WearTab,
} from './TacticsConst';
import { tactics } from './tables';
import { bookRows, flashesOf, inWearOrder, progressRow } from './tacticRules';

const RULES_TEXT = 10500;

/** Tactics: drawing them, the handbook, and which hero wears which. */
export class TacticsCtrl extends CtrlBase<TacticsEvents> {
  /** Whether a handbook set can be activated. */
  bookRed = false;
  private state: RecvRecord<12701> | undefined;
  /** The colour of the tab that the tactics screen shows. */
  private color: number = TACTIC_COLORS[0];
  private lastDrawn = 0;
  /** The slot for which the player is choosing a tactic. */
  private target = { hero_id: 0, pos: 0 };
  private wearTab: number = WearTab.free;
  private wearRows: WearRow[] = [];
  /** The heroes who could put on another tactic, according to the server. */
  private wearers: number[] = [];

  override regNetLit(): void {
    this.onReply(12701, this.keepState);
    this.onAccepted(12702, (reply) => {
      this.tacticActivated(reply);
      this.askWearers();
    });
    this.onReply(12703, this.refused);
    this.onReply(12704, this.keepWearable);
    for (const id of [12705, 12706] as const) {
      this.onAccepted(id, () => {
        this.closeAsker('tacWearUi');
        this.askWearers();
      });
    }
    this.onAccepted(12707, this.askWearers);
    this.onReply(12708, this.keepBook);
    this.onAccepted(12709, () => this.snMsg(12708));
    this.onReply(12710, ({ list }) => {
      this.wearers = list.map(({ hero_id }) => hero_id);
      HeroCtrl.gInst().udHRed();
    });
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(12701);
    this.snMsg(12708);
    this.askWearers();
  }

  override clearCtrlState(): void {
    this.state = undefined;
    this.color = TACTIC_COLORS[0];
    this.lastDrawn = 0;
    this.target = { hero_id: 0, pos: 0 };
    this.wearTab = WearTab.free;
    this.wearRows = [];
    this.wearers = [];
    this.setBookRed(false);
  }

  /** Why the tactics are still locked, or undefined once they are open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(HeroConst.TACTICS_SGC, '暂未开启');
  }

  opMain(): void {
    if (!this.turnsAway(this.refusal)) this.showView('tacMainUi', [TACTICS_GROUND]);
  }

  /** Fills `tacMainUi`. Call it once the view has been created. */
  exeMain(): void {
    this.selectTab(TACTIC_COLORS[0]);
    this.snMsg(12701);
  }

  /** Shows the tab of a colour on the tactics screen. */
  selectTab(color: number): void {
    this.color = color;
    const page = this.gTacViewDt(color);
    if (page) this.sendEvent('EVT0', page);
  }

  /** Draws a tactic of a colour. */
  sd12702(color: number): void {
    this.color = color;
    this.snMsg(12702, { color });
  }

  /** Shows the result of the last draw. */
  opAct(): void {
    this.snMsg(12701);
    this.showView('tacActUi');
    this.sendEvent('EVT6', this.lastDrawn);
  }

  opHelp(): void {
    AlertCtrl.gInst().opETdescUi(ruleTexts(RULES_TEXT));
  }

  opBook(): void {
    this.showView('tacBookUi');
    this.snMsg(12708);
  }

  /** Activates a handbook set. */
  sd12709(setId: number): void {
    this.snMsg(12709, { base_id: setId });
  }

  /** Asks whether to pay for another slot of a hero. */
  activeTacGrid(heroId: number, cost: number, pos: number): void {
    const backFun = () => this.snMsg(12703, { hero_id: heroId, pos });
    AlertCtrl.gInst().showAlert({ str: `是否消耗${cost}元宝解锁`, backFun });
  }

  /** Asks for the activated tactics, and which of them suit a hero. */
  sd12704(heroId: number): void {
    this.snMsg(12704, { hero_id: heroId });
  }

  /** Opens the list from which the player chooses a tactic for a hero's slot. */
  opChange(heroId: number, pos: number): void {
    this.target = { hero_id: heroId, pos };
    this.wearTab = WearTab.free;
    this.showView('tacWearUi');
    this.sd12704(heroId);
  }

  /** Shows a tab of the list from which the player chooses a tactic: the free tactics, or those that heroes wear. */
  seWearTab(tab: number): void {
    this.wearTab = tab;
    this.sendEvent('EVT3', inWearOrder(this.wearRows.filter(({ pos }) => (pos === 0) === (tab === WearTab.free))));
  }

  /** Puts a free tactic into the slot for which the player is choosing one. */
  sd12705(tacticId: number): void {
    this.snMsg(12705, { base_id: tacticId, ...this.target });
  }

  /** Moves a tactic from another slot into the one for which the player is choosing. */
  sd12706(srcHeroId: number, srcPos: number): void {
    const { hero_id, pos } = this.target;
    this.snMsg(12706, { src_hero_id: srcHeroId, src_pos: srcPos, tar_hero_id: hero_id, tar_pos: pos });
  }

  /** Takes a tactic off. */
  sd12707(heroId: number, pos: number): void {
    this.snMsg(12707, { hero_id: heroId, pos });
  }

  showTacTips(tips: TacTipsData): void {
    this.showView('tacTips');
    this.sendEvent('EVT12', tips);
  }

  /**
   * Updates the tactics screen, and the red dot on its button in the city. Call it after any change that may let the
   * player draw a tactic.
   */
  upGoodsNum(): void {
    this.showCityRed();
    const views = ViewMgr.gInst();
    if (views.viewIsVisible('tacMainUi')) this.selectTab(this.color);
    else if (this.isOpen && views.viewIsVisible('cityMainUi')) this.snMsg(12701);
  }

  gHeroWearRed(heroId: number): boolean {
    return this.wearers.includes(heroId);
  }

  private get isOpen(): boolean {
    return RoleCtrl.gInst().level >= HeroConst.TACTICS_SGC;
  }

  private get itemsHeld(): number {
    return PropsCtrl.gInst().getOwned(DRAW_ITEM);
  }

  private gTacViewDt(color: number): TacticsPage | undefined {
    const { state, itemsHeld: num_item, bookRed } = this;
    if (!state) return undefined;
    const list = state.tactics_list.filter(({ base_id }) => tactics.row(base_id)?.color === color);
    return { color, list, tList: state.progress_list.map((entry) => progressRow(entry, num_item)), num_item, bookRed };
  }

  private showCityRed(): void {
    const canDraw = this.gTacViewDt(this.color)?.tList.some(({ red }) => red) ?? false;
    CityCtrl.gInst().setActBtnRed(EActType.tactics, canDraw || this.bookRed);
  }

  private setBookRed(red: boolean): void {
    this.bookRed = red;
    this.showCityRed();
    HeroCtrl.gInst().tactics.setBookRed(red);
    this.sendEvent('EVT7', red);
  }

  /**
   * Asks which heroes could put on another tactic. The answer changes with every tactic that is drawn, put on or taken
   * off.
   */
  private askWearers(): void {
    this.snMsg(12710);
  }

  private keepState(reply: RecvRecord<12701>): void {
    this.state = reply;
    this.showCityRed();
    this.selectTab(this.color);
  }

  private tacticActivated(reply: RecvRecord<12702>): void {
    this.lastDrawn = reply.base_id;
    const candidates = this.gTacViewDt(this.color)?.list.flatMap(({ base_id, status }) => (status ? [] : base_id));
    if (!ViewMgr.gInst().viewIsVisible('tacMainUi')) this.opAct();
    else this.sendEvent('EVT5', flashesOf(candidates ?? [], reply.base_id, randomArrayIndex));
  }

  private keepWearable({ list }: RecvRecord<12704>): void {
    this.wearRows = list;
    this.seWearTab(this.wearTab);
    HeroCtrl.gInst().tactics.sTacWearRed(list.some(({ pos, is_suit }) => pos === 0 && is_suit));
  }

  private keepBook({ book_list }: RecvRecord<12708>): void {
    const rows = bookRows(book_list, (attr) => HeroCtrl.gInst().powerOfBonus(attr));
    this.setBookRed(rows.some(({ status }) => status === BookStatus.ready));
    this.sendEvent('EVT30', rows);
  }
}
