import { FightCtrl } from '#fight/FightCtrl';
import { CtrlBase, EFunOpenLevel, RoleCtrl } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EPromptType } from '#hub/city/NCityConst';
import type { Amount } from '#items/tables';
import type { int64, RecvRecord } from '#net/protocol';
import { ERecordStatus } from '../LadderConst';
import {
  backToLadder,
  clearPrompt,
  type Duelist,
  hasChestToClaim,
  ladderFiles,
  pointSides,
  withChest,
} from '../ladder';
import { Scene } from '../paintings';

export type ArenaState = RecvRecord<14201>;

/** Which ladder a result view serves: the local arena or the cross-server ring. */
export const ERsl = { nml: 0, swd: 1 } as const;

/** The result of a challenge. The player is the first of the sides. */
export interface ChallengeInfo {
  sides: readonly Duelist[];
  award: readonly Amount[];
}

interface ArenaEvents {
  change: [state: ArenaState];
}

/** The local arena. It also shows the results of the cross-server ring. */
export class ArenaCtrl extends CtrlBase<ArenaEvents> {
  state: ArenaState | undefined;
  /** The result of the last challenge, in the arena or in the cross-server ring. */
  _chanllInfo: ChallengeInfo | undefined;

  override regNetLit(): void {
    this.onReply(14201, this.take);
    this.onReply(14202, this.refused);
    this.onReply(14204, ({ enemy_list }) => this.amend({ enemy_list }));
    this.onAccepted(14205, (reply) => this.amend({ target_awards: withChest(this.state?.target_awards ?? [], reply) }));
    this.onReply(14206, this.recvChnlgeInfo);
    this.onReply(14207, () => this.amend({ log_read_st: ERecordStatus.wait }));
    this.onReply(12090, this.recvEmyDetail);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.arena, () => this.snMsg(14201));
  }

  override clearCtrlState(): void {
    this.state = this._chanllInfo = undefined;
  }

  /** Why the local arena is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.arena);
  }

  opAnUi(): void {
    if (this.turnsAway(this.refusal)) return;
    this.showView('arenaUi', ladderFiles(Scene.arena));
    clearPrompt(EPromptType.arena);
  }

  /** Draws the arena, and asks for its latest state. Runs after `arenaUi` is created. */
  exeAnUi(): void {
    this.amend({});
    this.snMsg(14201);
  }

  isAnRed(): boolean {
    const { state } = this;
    if (!state || RoleCtrl.gInst().level < EFunOpenLevel.arena) return false;
    return state.log_read_st === ERecordStatus.wait || state.free_count > 0 || hasChestToClaim(state.target_awards);
  }

  /** Asks for new opponents. */
  frsEmyLs(): void {
    this.snMsg(14203);
  }

  reqGainAward(num: number): void {
    this.snMsg(14205, { num });
  }

  /** Asks for the details of an opponent. */
  reqEmyDt(order: number): void {
    this.snMsg(12090, { order });
  }

  reqChnlgeEmy(order: number, id: int64): void {
    if (FightCtrl.gInst().gCanFight()) this.snMsg(14202, { order, id });
  }

  showChnlgeSuc(kind: number = ERsl.nml): void {
    this.showResult('arenaFightSucUi', kind);
  }

  showChnlgeFail(kind: number = ERsl.nml): void {
    this.showResult('arenaFightFailUi', kind);
  }

  /** Handles the confirm button of a result. */
  enterHangup(): void {
    FightCtrl.gInst().results.closeFightResultView();
  }

  backToArena(kind: number = ERsl.nml): void {
    FightCtrl.gInst().results.closeFightResultView();
    if (kind === ERsl.swd) backToLadder('swdMain', 'ring');
    else backToLadder('arenaUi', 'arena');
  }

  showRecordUi(): void {
    this.snMsg(14208);
    this.amend({ log_read_st: ERecordStatus.see });
    if (this.state) this.showView('arenaRecordUi', ladderFiles());
  }

  showFightRcrd(recordId: int64): void {
    FightCtrl.gInst().lookRecord(recordId);
  }

  private showResult(view: 'arenaFightSucUi' | 'arenaFightFailUi', kind: number): void {
    if (this._chanllInfo) this.showView(view)?.show(this._chanllInfo, kind);
  }

  private take(state: ArenaState): void {
    this.state = state;
    this.sendEvent('change', state);
    CityCtrl.gInst().setArenaRed(this.isAnRed());
  }

  private amend(change: Partial<ArenaState>): void {
    if (this.state) this.take({ ...this.state, ...change });
  }

  private recvChnlgeInfo(duel: RecvRecord<14206>): void {
    this._chanllInfo = { award: duel.award, sides: pointSides(duel, '积分:') };
  }

  private recvEmyDetail(detail: RecvRecord<12090>): void {
    const enemy = this.state?.enemy_list.find(({ id }) => id.dataNum === detail.rid.dataNum);
    if (enemy && this.isAwaited) this.showView('arenaInfoUi')?.show(detail, enemy.order);
  }
}
