import { assign } from '#engine/assign';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, CtrlBase, GlobalCtrl, RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { foremostView } from '#framework/view/lookAround';
import { itemConfigs } from '#items/tables';
import { IType } from '#modes/trials/hub/EpncConst';
import { EpncCtrl } from '#modes/trials/hub/EpncCtrl';
import type { RecvRecord } from '#net/protocol';
import { HeroSwap } from './HeroSwap';
import { MazeHeroes } from './MazeHeroes';
import { MazePass } from './MazePass';
import {
  EEvtSt,
  EEvtTp,
  FIGHT_NAMES,
  LAST_LAYER,
  type MzBaseInfo,
  type MzEvent,
  type MzGoods,
  mazeScene,
  OPEN_LEVEL,
} from './MzConst';
import { BOSS_CELL, isCleared, isOperable } from './path';
import { typeOf } from './tables';

interface MzEvents {
  /** The state of the maze has changed. With `scrolls`, the map moves to the player. */
  EVT0: [state: MzBaseInfo, scrolls: boolean];
  /** The player's choice has destroyed these cells. */
  EVT1: [cells: number[]];
  /** The details of an event's enemy have arrived. */
  EVT6: [enemy: RecvRecord<20206>];
  /** The heroes for rent in a tavern have arrived. */
  EVT8: [heroes: RecvRecord<20210>['hero_list']];
  /** The goods of a shop have arrived. */
  EVT11: [goods: MzGoods[]];
  /** The effect of a relic that flies into the bag has ended. */
  EVT15: [];
}

/** The stage of an event's dialog: the event can't be chosen yet, can be chosen, or can be carried out. */
export type Stage = 'ahead' | 'choose' | 'act';

/** The dialogs that belong to the current run through the maze. They close when the run ends. */
// biome-ignore format: a list
const RUN_DIALOGS: ViewId[] = [
  'mzStFight', 'mzPub', 'mzHp', 'mzShop', 'mzNext', 'mzFinish', 'mzRmSel', 'mzRmBag', 'mzCstl', 'mzHBag',
];

/** The dialogs that show the event of a cell. */
const EVENT_DIALOGS: ViewId[] = ['mzStFight', 'mzPub', 'mzHp', 'mzShop'];

const ask = (str: string, backFun: () => unknown) => AlertCtrl.gInst().showAlert({ str, backFun });

/** The maze: the path through it, and the events on its cells. */
export class MzCtrl extends CtrlBase<MzEvents> {
  readonly heroes = new MazeHeroes();
  readonly zl = new MazePass();
  readonly swap = new HeroSwap();
  /** The state of the current run through the maze: layer, events and relics. */
  baseDt: MzBaseInfo | undefined;
  /** The cell that was tapped last. */
  private gridIndex = 0;
  /** The cell whose event was chosen last. */
  private chosenCell = 0;
  /** The cell of the last fight. */
  private foughtCell = 0;
  /** Whether the event of the cell that was tapped last could not be chosen yet. */
  private isAhead = false;
  private isVisited = true;
  /** Whether to offer the relics of the last victory as soon as the map's state arrives. */
  private offersRelic = false;
  /** Whether the chest of the last layer has just been claimed, so that `mzFinish` opens after its rewards. */
  private isAll = false;

  override regNetLit(): void {
    this.onAccepted(20201, (state) => {
      this.baseDt = state;
      this.heroes.takeRentals(state);
      this.sendEvent('EVT0', state, true);
      // Check the new state before offering relics: the run may have ended during the fight.
      if (this.offersRelic && this.eventOf(this.foughtCell)?.status === EEvtSt.isRm) this.oprEvt(this.foughtCell);
      this.offersRelic = false;
    });
    for (const id of [20202, 20204, 20205, 20207, 20212, 20215] as const) this.onReply(id, this.refused);
    this.onAccepted(20214, () => {
      if (this.isAwaited) this.askGoods(this.gridIndex);
    });
    this.onAccepted(20206, (reply) => {
      if (reply.index === this.gridIndex) this.sendEvent('EVT6', reply);
    });
    this.onReply(20208, ({ event_list }) => {
      if (this.baseDt) this.takeEvents(this.baseDt, event_list);
    });
    this.onReply(20209, ({ relic_list }) => {
      if (this.baseDt) assign(this.baseDt, { relic_list });
    });
    this.onAccepted(20210, (reply) => {
      if (reply.index === this.gridIndex) this.sendEvent('EVT8', reply.hero_list);
    });
    this.onAccepted(20213, (reply) => this.takeGoods(reply.goods_list));
    this.onAccepted(20219, () => {
      if (!this.baseDt) return;
      for (const chest of this.baseDt.boos_reward) chest.status = 1;
      this.isAll = this.baseDt.layer === LAST_LAYER;
      this.sendEvent('EVT0', this.baseDt, true);
    });
    this.onReply(20220, ({ is_pass }) => {
      this.isVisited = is_pass === 1;
      if (!this.isVisited && ViewMgr.gInst().viewIsVisible('mzUi')) this.startAnew();
      this.updateRed();
    });
    for (const part of [this.heroes, this.zl, this.swap]) part.regNetLit();
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(20220);
    this.zl.sd20230();
  }

  override clearCtrlState(): void {
    this.baseDt = undefined;
    this.gridIndex = this.chosenCell = this.foughtCell = 0;
    this.isVisited = true;
    this.offersRelic = this.isAll = this.isAhead = false;
    for (const part of [this.heroes, this.zl]) part.clearCtrlState();
    this.updateRed();
  }

  get _isRed(): boolean {
    return RoleCtrl.gInst().level >= OPEN_LEVEL && (this.zl.pass.hasStepToClaim || !this.isVisited);
  }

  get isChestClaimed(): boolean {
    return this.baseDt?.boos_reward[0]?.status === 1;
  }

  updateRed(): void {
    EpncCtrl.gInst().setModeRed(IType.hscb, this._isRed);
  }

  /** Why the maze is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(OPEN_LEVEL);
  }

  opMzUi(afterVictory = false): void {
    if (this.turnsAway(this.refusal)) return;
    this.offersRelic = afterVictory;
    this.isVisited = true;
    if (ViewMgr.gInst().viewIsVisible('mzUi')) this.exeMzUi();
    this.showView('mzUi', [mazeScene(this.baseDt?.is_diff === 1)]);
    this.updateRed();
  }

  /** Asks for the state of the maze, the heroes' health and the battle pass. Runs after `mzUi` is created. */
  exeMzUi(): void {
    this.snMsg(20201);
    this.snMsg(20217);
    this.zl.sd20230();
  }

  /** Opens the dialog for a cell's event. With `fightsAtOnce` a guard is fought without its dialog. */
  oprEvt(cell: number, fightsAtOnce = false): void {
    // Close the dialog of another cell, which is still open if the player has come back to the map by a link.
    if (cell !== this.gridIndex) for (const id of EVENT_DIALOGS) this.closeView(id);
    this.gridIndex = cell;
    const { current: event, stage } = this;
    if (!event || event.status === EEvtSt.fns || event.status === EEvtSt.dsty) return;
    this.isAhead = stage === 'ahead';
    const type = typeOf(event);
    const index = cell;
    if (event.status === EEvtSt.isRm) this.showView('mzRmSel')?.show(event.relic_list);
    else if (type in FIGHT_NAMES && fightsAtOnce) this.opBtle();
    else if (type in FIGHT_NAMES) {
      this.showView('mzStFight')?.show(event, stage);
      this.snMsg(20206, { index });
    } else if (type === EEvtTp.tavern && stage === 'act') this.sd20205();
    else if (type === EEvtTp.tavern || type === EEvtTp.lair) {
      this.showView('mzPub')?.show(type === EEvtTp.lair, stage);
      this.snMsg(20210, { index });
    } else if (type === EEvtTp.herb || type === EEvtTp.healer) this.showView('mzHp')?.show(type, stage);
    else if (type === EEvtTp.shop) {
      this.showView('mzShop')?.show(stage);
      this.askGoods(index);
    }
  }

  /** Carries on with the event that has just been chosen, unless the player has opened something else meanwhile. */
  delayMvIdx(): void {
    if (foremostView()?.viewId === 'mzUi') this.oprEvt(this.chosenCell, true);
  }

  /** Handles a tap on the end of the path: opens its chest, and then the way to the next layer. */
  dealExit(): void {
    if (!this.baseDt) return;
    const { event_list, boos_reward, layer, open_diff } = this.baseDt;
    const contents = boos_reward.flatMap(({ item_list }) =>
      item_list.map(({ id, num }) => ({ itemId: id, count: num })),
    );
    if (!isCleared(event_list)) GlobalCtrl.gInst().showBoxPreviewAward(contents);
    else if (!this.isChestClaimed) this.snMsg(20219);
    else if (layer === LAST_LAYER) return;
    else if (open_diff) this.showView('mzNext');
    else ask('是否进入下一层？', () => this.sd20204(0));
  }

  /** Chooses the event of the current cell. `heroId` is the hero to rent there. */
  sd20202(op_type: number, heroId?: number): void {
    this.chosenCell = this.gridIndex;
    this.snMsg(20202, { index: this.gridIndex, op_type, arg_list: heroId ? [{ arg: heroId }] : [] });
  }

  /** Enters the next layer; `is_diff` is 1 for the hard mode. */
  sd20204(is_diff: number): void {
    this.snMsg(20204, { is_diff });
  }

  /** Completes the event that has been chosen. */
  sd20205(): void {
    this.snMsg(20205, { index: this.gridIndex });
  }

  /** Picks one of the relics that are offered. */
  sd20212(relic_index: number): void {
    this.snMsg(20212, { index: this.gridIndex, relic_index });
  }

  /** Accepts the help of a herb or a healer (1), or leaves without it (0). */
  sd20215(use: number): void {
    this.snMsg(20215, { index: this.gridIndex, use });
  }

  opBtle(): void {
    EmbattleCtrl.gInst().openEmbattle(embattleType.maze, embattleSecType.maze);
  }

  chanllenge(): void {
    if (!this.current || !FightCtrl.gInst().gCanFight()) return;
    this.foughtCell = this.gridIndex;
    this.sd20205();
  }

  /** Asks after a defeat whether to keep the wounds of both sides. */
  altSaveHp(): void {
    const index = this.foughtCell;
    const event = this.eventOf(index);
    if (!event) return;
    if (typeOf(event) === EEvtTp.treasure) this.showTips('挑战宝藏守卫失败，双方生命均不保留');
    else
      AlertCtrl.gInst().showAlert({
        str: '挑战失败。是否保留双方当前的生命？取消则恢复到战前。',
        isFinal: true,
        backFun: () => this.snMsg(20207, { index }),
      });
  }

  altBuy({ shop_id, left_num: num, item_id, consume_id, consume_num }: MzGoods): void {
    const [money, thing] = [consume_id, item_id].map((id) => itemConfigs.row(id)?.name);
    ask(`是否花费<font color='#177a06'>${consume_num}${money}</font>购买 ${thing}？`, () =>
      this.snMsg(20214, { index: this.gridIndex, shop_id, num }),
    );
  }

  /**
   * Opens `mzFinish` if the chest of the last layer has just been claimed. Call it when the reward popup has closed.
   */
  altAll(): void {
    if (this.isAll) this.showView('mzFinish');
    this.isAll = false;
  }

  /** Begins a new run through the maze while the map is open, after the last run has expired. */
  private startAnew(): void {
    for (const id of RUN_DIALOGS) this.closeView(id);
    if (EmbattleCtrl.gInst().embType === embattleType.maze) this.closeView('embattleUi');
    this.showTips('单骑救主已重置');
    this.isVisited = true;
    this.exeMzUi();
  }

  private get current(): MzEvent | undefined {
    return this.eventOf(this.gridIndex);
  }

  private eventOf(cell: number): MzEvent | undefined {
    return this.baseDt?.event_list.find(({ index }) => index === cell);
  }

  private get stage(): Stage {
    if (!isOperable(this.baseDt?.event_list ?? [], this.gridIndex)) return 'ahead';
    return this.current?.status === EEvtSt.nSel ? 'choose' : 'act';
  }

  private takeEvents(state: MzBaseInfo, changed: readonly MzEvent[]): void {
    const destroyed = changed.filter(({ status }) => status === EEvtSt.dsty).map(({ index }) => index);
    state.event_list = state.event_list.map((event) => changed.find(({ index }) => index === event.index) ?? event);
    this.sendEvent('EVT0', state, false);
    const isLookedAt = EVENT_DIALOGS.some((id) => ViewMgr.gInst().viewIsVisible(id));
    // The player tapped this cell before it could be reached. Now its event can be chosen, so draw its dialog again.
    if (isLookedAt && this.isAhead && this.stage !== 'ahead') this.oprEvt(this.gridIndex);
    if (destroyed.length > 0) this.sendEvent('EVT1', destroyed);
    else if (changed.some(({ index, status }) => index === BOSS_CELL && status === EEvtSt.seled) && this.isAwaited)
      this.delayMvIdx();
  }

  private askGoods(index: number): void {
    this.snMsg(20213, { index });
  }

  /** Shows a shop's goods. When all are sold, it completes the event and closes the shop. */
  private takeGoods(goods: MzGoods[]): void {
    this.sendEvent('EVT11', goods);
    if (goods.some(({ left_num }) => left_num > 0) || !ViewMgr.gInst().viewIsVisible('mzShop')) return;
    this.sd20205();
    this.closeView('mzShop');
  }
}
