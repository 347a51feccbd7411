import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, CtrlBase, GlobalCtrl, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { BASE_ID_ELRS } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { rankRewards } from '#kit/rank/bands';
import type { RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import {
  EEtype,
  EGtype,
  type ElrBaseInfo,
  type ElrGridCell,
  type ElrShopInfo,
  EOtype,
  ERtype,
  GRID_LEVEL,
  GRID_SCENE,
  isGuard,
  OpenState,
} from './ElrConst';

interface ElrEvents {
  /** The state of the grid or of its shop has changed. */
  EVT0: [state: ElrBaseInfo];
  /** The details of the enemy on a cell have arrived. */
  EVT4: [enemy: RecvRecord<20608>];
  /** The ranking has arrived. */
  EVT5: [ranking: RecvRecord<20610>];
  /** The bonuses of the plates have arrived. */
  EVT8: [bonuses: RecvRecord<20614>];
  /** A new grid has been laid: let its cells pop in. */
  EVT10: [];
  /** An eye has been used, which reveals all cells of the layer: play its effect. */
  EVT11: [];
  /** The player has opened a cell and found a guard. */
  EVT12: [index: number];
}

const ask = (str: string, backFun: () => unknown) => AlertCtrl.gInst().showAlert({ str, backFun });

/** The eight-gate grid, with its shop and its button in the city. */
export class ElrCtrl extends CtrlBase<ElrEvents> {
  baseDt: ElrBaseInfo | undefined;
  shopDt: ElrShopInfo | undefined;
  /** The cell of the guard whose dialog was opened last. */
  private gridIndex = 0;
  /** Whether the grid has been opened since login. */
  private isMain = false;

  override regNetLit(): void {
    this.onAccepted(20601, (state) => {
      this.baseDt = state;
      this.patch({});
    });
    this.onReply(20602, (counters) => {
      if (this.baseDt?.gualing_num === counters.gualing_num + 1) this.showTips('卦令-1');
      this.patch(counters);
    });
    this.onReply(20603, this.refused);
    for (const id of [20604, 20609] as const) this.onAccepted(id, () => this.sendEvent('EVT10'));
    this.onAccepted(20605, (reply) => {
      this.askWhetherOver();
      if (reply.op_type !== EOtype.open || !this.isAwaited) return;
      if (isGuard(this.baseDt?.event_list[reply.index - 1]?.event_type ?? 0)) this.sendEvent('EVT12', reply.index);
    });
    this.onReply(20606, ({ event_list: changed }) => {
      const cells = this.baseDt?.event_list ?? [];
      this.patch({ event_list: cells.map((cell) => changed.find(({ index }) => index === cell.index) ?? cell) });
    });
    this.onAccepted(20607, () => this.sendEvent('EVT11'));
    this.onAccepted(20608, (reply) => this.sendEvent('EVT4', reply));
    this.onAccepted(20610, (reply) => this.sendEvent('EVT5', reply));
    this.onAccepted(20611, (reply) => {
      if (this.isAwaited) this.showBands(reply);
    });
    this.onReply(20612, (shop) => {
      this.shopDt = shop;
      this.patch({});
    });
    this.onReply(20613, (reply) => {
      const goods = !this.refused(reply) && this.shopDt?.buy_list.find(({ shop_id }) => shop_id === reply.shop_id);
      if (goods) goods.had_num = reply.num;
      this.patch({});
    });
    this.onAccepted(20614, (reply) => this.sendEvent('EVT8', reply));
    this.onReply(20615, () => this.showView('elrFns'));
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(20601);
    this.exeShop();
  }

  override clearCtrlState(): void {
    this.baseDt = this.shopDt = undefined;
    this.gridIndex = 0;
    this.isMain = false;
  }

  /** Why the eight gates are still locked, or undefined once they are open. */
  get refusal(): string | undefined {
    const hasWorldLevel = (GlobalCtrl.gInst().worldLev ?? 0) >= GRID_LEVEL;
    const lowLevel = RoleCtrl.gInst().levelRefusal(GRID_LEVEL, `主公等级${GRID_LEVEL}级开启`);
    return lowLevel ?? (hasWorldLevel ? undefined : `世界等级${GRID_LEVEL}级开启`);
  }

  opMain(): void {
    if (!this.turnsAway(this.refusal)) this.showView('elrMain', [GRID_SCENE]);
  }

  /** Asks for the state of the grid, and whether the highest layer has been passed. Runs after `elrMain` is created. */
  exeMain(): void {
    this.isMain = true;
    this.snMsg(20601);
    this.askWhetherOver();
  }

  /** Asks for the shop's goods. Runs after `elrShop` is created. */
  exeShop(): void {
    this.snMsg(20612);
  }

  /** Asks for the ranking. Runs after `elrRank` is created. */
  exeRank(): void {
    this.snMsg(20610);
  }

  /** Asks for the bonuses of the plates. Runs after `elrAttr` is created. */
  exeAttr(): void {
    this.snMsg(20614);
  }

  /** Asks for the rank rewards. */
  sd20611(): void {
    this.snMsg(20611);
  }

  /** Buys goods in the grid's shop. */
  sd20613(shop_id: number, num: number): void {
    this.snMsg(20613, { shop_id, num });
  }

  /** Resets a layer. `reset_type` is an `ERtype`. */
  sd20609(reset_type: number): void {
    this.snMsg(20609, { reset_type });
  }

  altDiff(diff: number): void {
    if (this.isPlayable())
      ask(`是否选择${diff ? '困难' : '简单'}模式？本期内不可更改。`, () => this.snMsg(20603, { diff }));
  }

  altRwrd({ type, base_id }: ElrBaseInfo['award_type'][number]): void {
    if (this.isPlayable())
      ask(`是否选择${itemConfigs.row(base_id)?.name}作为本层奖励？`, () => this.snMsg(20604, { select_award: type }));
  }

  altEye(): void {
    if (this.isPlayable()) ask('是否消耗1枚天眼，看穿本层的格子？', () => this.snMsg(20607));
  }

  opReset(): void {
    if (this.isPlayable()) ask('是否重置本层？全军恢复，但会失去本层找到的八卦盘。', () => this.sd20609(ERtype.layer));
  }

  /** Handles a tap on a cell. */
  opGrid({ index, event_type, status }: ElrGridCell): void {
    if (!this.isPlayable()) return;
    if (isGuard(event_type) && status === EGtype.opened) this.opFight(index);
    else if (event_type === EEtype.gate)
      ask('是否通过生门？离开后无法返回本层。', () => this.snMsg(20605, { index, op_type: EOtype.pass }));
    else if (status === EGtype.operable || status === EGtype.revealed)
      this.snMsg(20605, { index, op_type: EOtype.open });
    else if (status === EGtype.hidden) this.showTips('请先清理相邻的格子');
  }

  opFight(index: number): void {
    // Close the dialog of another guard, which is still open if the player has come back to the grid by a link.
    this.closeView('elrFight');
    this.gridIndex = index;
    this.showView('elrFight');
    this.snMsg(20608, { index });
  }

  opBtle(): void {
    EmbattleCtrl.gInst().openEmbattle(embattleType.qmbg, embattleSecType.qmbg);
  }

  chanllenge(): void {
    if (this.gridIndex && FightCtrl.gInst().gCanFight())
      this.snMsg(20605, { index: this.gridIndex, op_type: EOtype.fight });
  }

  /** Whether the term has ended and the player has enough jade left to buy something. */
  cShopRed(): boolean {
    const { baseDt: state, shopDt: shop } = this;
    if (state?.is_activity_open !== OpenState.ended || !shop?.status) return false;
    return shop.buy_list.some(
      ({ cost_bid, cost_num, min_lev, buy_layer, limit_num, had_num }) =>
        cost_bid === BASE_ID_ELRS &&
        cost_num <= state.trigrams_money &&
        min_lev <= RoleCtrl.gInst().level &&
        buy_layer <= state.layer &&
        (limit_num === 0 || had_num < limit_num),
    );
  }

  private isPlayable(): boolean {
    const isOpen = this.baseDt?.is_activity_open === OpenState.open;
    if (!isOpen) this.showTips('本期奇门八卦已结束');
    return isOpen;
  }

  private patch(change: Partial<ElrBaseInfo>): void {
    if (!this.baseDt) return;
    const { is_activity_open, end_time, gualing_num } = Object.assign(this.baseDt, change);
    const isRed = this.cShopRed() || (!this.isMain && gualing_num > 0);
    CityCtrl.gInst().setActivityBtn(EActivityId.qmbg, is_activity_open !== OpenState.closed, {
      isRed,
      until: end_time,
    });
    this.sendEvent('EVT0', this.baseDt);
  }

  /** Asks whether the highest layer has been passed. The server replies only if it has. */
  private askWhetherOver(): void {
    this.snMsg(20615);
  }

  private showBands({ my_rank, rank_list }: RecvRecord<20611>): void {
    const rwLs = rank_list.map(({ rank_min, rank_max, award_list }) => ({
      rank1: rank_min,
      rank2: rank_max,
      rwDtLs: award_list,
    }));
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '排行奖励在每期结束后通过邮件发放', rank: my_rank, rwLs }));
  }
}
