import { FightCtrl } from '#fight/FightCtrl';
import { AlertCtrl, CtrlBase, EFunOpenLevel, RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { RankBoard } from '#ranks/RankConst';
import {
  type AdvGridCell,
  type AdvMainData,
  type AdvPartyHero,
  CellType,
  LAST_LAYER,
  RESET_TEXT,
  Sign,
  TOMB_SCENE,
} from './AdvConst';
import { CellEvents } from './CellEvents';
import { TombShops } from './TombShops';
import { isFight, NO_LAYER_LEFT, NO_USE_LEFT, nextFighter, potionsForSale } from './tombRules';

interface AdvEvents {
  /** The state of the tomb has changed. */
  MAIN_EVT: [state: AdvMainData];
  /** The red dot (`getRed`) may have changed. */
  MRED_EVT: [];
  /** The ranking has arrived. */
  RANK_EVT: [board: RankBoard];
}

/** The views that belong to the current cycle. They close when the tomb is reset. */
// biome-ignore format: a list
const CYCLE_VIEWS: ViewId[] = [
  'adventureMainUi', 'adventureFightUi', 'adventureFailUi', 'adventureTarAwardUi', 'adventureEnterUi', 'adventureAnswerUi',
  'adventureTalkUi', 'adventureEventUi', 'adventureBoxUi', 'adventureBuffUi', 'adventureUseSpecialUi', 'adventureBatchBuyUi',
  'adventureMorraUi', 'adventureLotteryUi', 'adventureShopUi', 'adventureMyShopUi', 'adventureShopBuyUi',
];

const say = (str: string) => AlertCtrl.gInst().showAlert({ str, isSingle: true });

/** The imperial tomb: its board, party, fights and potions. */
export class AdvCtrl extends CtrlBase<AdvEvents> {
  readonly events = new CellEvents();
  readonly shops = new TombShops();
  /** The state of the tomb; `undefined` until a party is chosen for the cycle. */
  mainUiDt: AdvMainData | undefined;
  private lastFoughtCell = 0;
  /** The id of the hero who was last chosen to fight. */
  private fighterId = 0;

  override regNetLit(): void {
    this.onReply(11060, this.takeState);
    this.onReply(11064, ({ grid_list: changed }) => {
      const cells = this.mainUiDt?.grid_list ?? [];
      this.patch({ grid_list: cells.map((cell) => changed.find(({ id }) => id === cell.id) ?? cell) });
    });
    for (const id of [11085, 11086, 11087] as const) this.onReply(id, this.patch);
    for (const id of [11063, 11080, 11084] as const) this.onReply(id, this.refused);
    this.onAccepted(11065, () => {
      this.closeView('adventureHeroMainUi');
      // Open the board in front of all dialogs: the player may have come here by a link from one that is still open.
      ViewMgr.gInst().followLink(() => this.clkAdv());
    });
    this.onAccepted(11066, () => this.closeView('adventureFightUi'));
    this.onAccepted(11075, (reply) => this.patch({ select_hero_id: reply.hero_id }));
    this.onReply(11077, ({ grid_id, hero_list: [foe] }) => {
      if (!this.mainUiDt) return;
      this.chooseLiving(this.mainUiDt);
      if (this.isAwaited) this.showView('adventureFightUi')?.show(grid_id, foe, this.mainUiDt);
    });
    for (const id of [11078, 11079] as const)
      this.onReply(id, ({ msg }) => {
        this.showTips(msg);
        this.closeAsker('adventureUseSpecialUi');
      });
    this.onReply(11081, ({ list }) => {
      if (list.length > 0) this.showView('adventureResultUi')?.show(list);
    });
    this.onReply(11088, ({ msg }) => this.showTips(msg));
    this.onReply(11090, ({ msg }) => say(msg));
    for (const id of [11076, 11089] as const) this.onReply(id, () => {});
    for (const part of [this.events, this.shops]) part.regNetLit();
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.adventure, () => this.snMsg(11060, { sign: Sign.refresh }));
  }

  override clearCtrlState(): void {
    this.mainUiDt = undefined;
    this.lastFoughtCell = this.fighterId = 0;
    this.events.clearCtrlState();
  }

  /** Why the tomb is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.adventure);
  }

  /** Opens the board, or the choice of a party if there is none yet. */
  clkAdv(): void {
    if (this.turnsAway(this.refusal)) return;
    if (this.mainUiDt) this.openMainUi();
    this.snMsg(11060, { sign: this.mainUiDt ? Sign.refresh : Sign.enter });
  }

  /** Draws a view that has just been opened: the board, or the rewards for the number of kills. */
  exeMainUi(): void {
    this.patch({});
  }

  getRed(): boolean {
    return this.isOpen && (this.mainUiDt?.kill_process_list.some(({ status }) => status === 1) ?? true);
  }

  getAdvDt(board: RankBoard): void {
    this.sendEvent('RANK_EVT', board);
  }

  /** Handles a tap on a cell. */
  eventHandler(cell: AdvGridCell): void {
    const { id: grid_id, etype } = cell;
    if (!cell.is_open) this.showTips('击败附近守卫后可探索该区域');
    else if (cell.auto_open) this.send11063(grid_id);
    else if (cell.is_fin) return;
    else if (isFight(etype)) this.askForGuard(grid_id);
    else if (etype === CellType.gather) this.send11063(grid_id);
    else if (etype === CellType.merchant) this.shops.send11067(grid_id);
    else if (etype === CellType.stairs && this.mainUiDt?.cur_layer === LAST_LAYER) this.showTips(NO_LAYER_LEFT);
    else if (etype === CellType.stairs) {
      const str = '进入下一层后，将无法返回该层,是否进入？';
      AlertCtrl.gInst().showAlert({ str, backFun: () => this.send11063(grid_id) });
    } else this.events.open(cell);
  }

  /** Opens a cell of the board. */
  send11063(grid_id: number): void {
    this.snMsg(11063, { grid_id });
  }

  /** Enters the tomb with these heroes. */
  send11065(heroes: readonly { id: number }[]): void {
    if (heroes.length === 0) this.showTips('请先选择探索皇陵武将');
    else this.snMsg(11065, { list: heroes.map(({ id }) => ({ id })) });
  }

  /** Whether a hero is alive. If not, a tip says that it can't be chosen. */
  isAlive({ hp }: AdvPartyHero): boolean {
    if (hp === 0) this.showTips('死亡武将无法选择');
    return hp > 0;
  }

  /** Chooses the hero who fights next. */
  clkFightItem(member: AdvPartyHero): void {
    if (this.isAlive(member)) this.send11075(member.id);
  }

  /** Sets whether fights are skipped. */
  send11089(is_skip: number): void {
    this.patch({ is_skip });
    this.snMsg(11089, { is_skip });
  }

  /** Fights the guard or leader on a cell. */
  send11066(grid_id: number): void {
    if (!this.mainUiDt) return;
    const { select_hero_id, is_skip } = this.mainUiDt;
    // Use the hero whom the player chose last, even if the server has not confirmed the choice yet.
    const hero_id = this.isUnderWay(11075) ? this.fighterId : select_hero_id;
    if (hero_id === 0) this.showTips('请先选择出战武将');
    else if (FightCtrl.gInst().gCanFight() && this.snMsg(11066, { grid_id, hero_id, is_skip }))
      this.lastFoughtCell = grid_id;
  }

  againHandler(): void {
    if (this.lastFoughtCell && this.hasFighter()) this.send11066(this.lastFoughtCell);
  }

  openFailUi(): void {
    this.showView('adventureFailUi');
  }

  openBuffUi(): void {
    if (this.mainUiDt?.buff_list.length) this.showView('adventureBuffUi')?.show(this.mainUiDt);
    else this.showTips('当前无属性加成');
  }

  /** Uses a life potion on a hero. */
  send11078(hero_id: number): void {
    this.snMsg(11078, { hero_id });
  }

  /** Uses a soul potion, which kills a guard. */
  send11079(grid_id: number): void {
    this.snMsg(11079, { grid_id });
  }

  /**
   * Offers soul potions for sale. Does nothing while a purchase is under way, since the purchase changes how many can
   * still be bought.
   */
  openBchBuyUi(): void {
    if (!this.mainUiDt || this.isUnderWay(11080)) return;
    const most = potionsForSale(this.mainUiDt);
    if (most > 0) this.showView('adventureBatchBuyUi')?.show(most);
    else this.showTips(NO_USE_LEFT);
  }

  /** Buys soul potions. */
  send11080(num: number): void {
    this.snMsg(11080, { num });
  }

  /** Claims the reward for a number of kills. */
  send11084(num: number): void {
    this.snMsg(11084, { num });
  }

  useToken(): void {
    if (this.mainUiDt?.call_shop) this.shops.send11082();
    else this.showTips('商贩令不足');
  }

  private send11075(hero_id: number): void {
    if (this.snMsg(11075, { hero_id })) this.fighterId = hero_id;
  }

  private get isOpen(): boolean {
    return RoleCtrl.gInst().level >= EFunOpenLevel.adventure;
  }

  private openMainUi(): void {
    this.showView('adventureMainUi', [TOMB_SCENE]);
  }

  private hasFighter(): boolean {
    const isAnyAlive = this.mainUiDt?.hero_list.some(({ hp }) => hp > 0) ?? false;
    if (!isAnyAlive) this.showTips('武将已全部阵亡，无法继续挑战');
    return isAnyAlive;
  }

  private askForGuard(grid_id: number): void {
    if (this.hasFighter()) this.snMsg(11077, { grid_id });
  }

  private chooseLiving(state: AdvMainData): void {
    const fighter = nextFighter(state);
    if (!fighter || fighter.id === state.select_hero_id) return;
    state.select_hero_id = fighter.id;
    this.send11075(fighter.id);
  }

  private pickUpFinds(): void {
    for (const { id, auto_open } of this.mainUiDt?.grid_list ?? []) if (auto_open) this.send11063(id);
  }

  private patch(change: Partial<AdvMainData>): void {
    if (this.mainUiDt) this.sendEvent('MAIN_EVT', Object.assign(this.mainUiDt, change));
    this.sendEvent('MRED_EVT');
  }

  private takeState(state: AdvMainData): void {
    this.mainUiDt = state.hero_list.length > 0 ? state : undefined;
    this.chooseLiving(state);
    this.patch({});
    if (this.mainUiDt) {
      if (state.sign === Sign.enter && this.isAwaited) this.openMainUi();
      // Wait for the pending replies. Otherwise the client would ask again for finds that are already being picked up.
      NetMgr.gInst().whenAnswered(() => this.pickUpFinds());
    } else if (state.sign === Sign.refresh) this.leaveResetTomb();
    else if (this.isAwaited) this.showView('adventureHeroMainUi');
  }

  /**
   * Closes the tomb's views if the tomb has been reset. Also call this once the board has opened: the reset may have
   * come while the picture of the board was loading.
   */
  leaveResetTomb(): void {
    if (this.mainUiDt || !ViewMgr.gInst().viewIsVisible('adventureMainUi')) return;
    for (const id of CYCLE_VIEWS) this.closeView(id);
    say(RESET_TEXT);
  }
}
