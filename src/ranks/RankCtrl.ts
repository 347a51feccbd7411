import { CtrlBase, RoleCtrl, ViewMgr } from '#framework';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { nameMarkup } from '#kit/player/looks';
import { SettingCtrl } from '#settings/SettingCtrl';
import { BOARD_VIEWS, type CrossType, hideKey, PAGE_ROWS, type RankBoard, RankType, rowsInFull } from './RankConst';
import { type RankEvents, RankModel } from './RankModel';
import { rankPort } from './rankPort';

const T = RankType;
/** The rankings whose first row is requested at login. That is enough for the main ranking window and the red dots. */
const ENTRY_BATCH = [
  ...[T.campagin, T.runningMan, T.endlessTrial, T.guild, T.fc, T.arena, T.taxes],
  ...[T.quick, T.travel, T.expedition, T.propitious, T.kfHeroTop, T.kfGodAnimal],
];
/** These rankings open even if the client has no rows for them yet. */
const UNGATED: readonly number[] = [T.warlords, T.quick, T.travel, T.expedition, T.adventure, T.maoxian];
const TOP_ROWS = 3;

/** The ranking of the current four-kingdom road; 0 if the player isn't on one. */
function roadBoard(): number {
  const realm = rankPort.roadType();
  return realm && T.singCamp_wei + realm - 1;
}

/** Requests and stores all rankings of the game. */
export class RankCtrl extends CtrlBase<RankEvents> {
  override readonly model = new RankModel();
  /**
   * The rankings that the trials feature has requested. For each of them, the next reply is passed on to that feature.
   */
  private readonly awaitedTops = new Set<number>();
  /** The ranking that should open once its rows have arrived. If it turns out to be empty, it doesn't open. */
  private wanted: number | undefined;
  /** Whether the open view shows the tower's ranking, not that of the current four-kingdom road. */
  private showsTower = false;

  override regNetLit(): void {
    this.onReply(15001, (board) => {
      this.take(board);
      if (board.type === this.wanted) this.openWanted(board.type);
      if (!this.awaitedTops.delete(board.type)) return;
      if (board.type === T.endlessTrial) rankPort.endlessTop(board);
      else rankPort.fairylandTop(board);
    });
    this.onReply(15006, (reply) => {
      const board = !this.refused(reply) && this.model.getRankDataByType(reply.type);
      if (board) this.take({ ...board, is_worship: 1 });
    });
    this.onReply(15007, ({ from_name }) => this.showTips(`${nameMarkup({ name: from_name })}膜拜了您！`));
  }

  override reqDataBeforeEnter(): void {
    this.awaitedTops.clear();
    this.wanted = undefined;
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.rank, () => {
      for (const type of ENTRY_BATCH) this.send15001(type, 1, 1);
    });
  }

  override clearCtrlState(): void {
    this.model.rankDataDic.clear();
    this.awaitedTops.clear();
    this.wanted = undefined;
    this.showsTower = false;
  }

  /**
   * Requests a ranking. With `road`, this is the ranking of the current four-kingdom road, if there is one. If the
   * ranking's view is open, all rows are requested whatever `num` is, because the view shows every reply.
   */
  send15001(type: number, page = 1, num = PAGE_ROWS, road = false): void {
    const board = (road && roadBoard()) || type;
    this.snMsg(15001, { type: board, page, num: this.isOpen(board) ? rowsInFull(board) : num });
  }

  /** The ranking that `rankRunningManUi` shows: the tower's, or that of the current four-kingdom road. */
  get floorsType(): number {
    return (!this.showsTower && roadBoard()) || T.runningMan;
  }

  getEndlessTriaRankDataList(): void {
    this.askTop(T.endlessTrial);
  }

  getFairylandRankDataList(): void {
    this.askTop(T.fairyland);
  }

  /** Worships the first place of a ranking. */
  send15006(type: number): void {
    this.snMsg(15006, { type });
  }

  showRankMainView(): void {
    this.showView('rankUi', ['rank.json']);
  }

  showRankView(type: number): void {
    if (UNGATED.includes(type) || this.hasRows(type)) this.openBoard(type);
    else {
      // The client has no rows for this ranking, but the server may have some by now. The view opens when they arrive.
      this.wanted = type;
      this.send15001(type, 1, 1);
    }
  }

  /** Saves whether the player hides the heroes or artifacts that count for the cross-server rank. */
  changeCheck(type: CrossType, value: string): void {
    SettingCtrl.gInst().setSysSetValue(hideKey(type), value);
  }

  /** Requests the rankings of the open tab in `rankUi`. Call this once the view has been created. */
  exeHub(): void {
    ViewMgr.gInst().getViewByName('rankUi')?.selectTab();
  }

  /** Requests the ranking for `rankRunningManUi`. Call this once the view has been created. */
  exeTowerView(): void {
    this.send15001(this.floorsType);
  }

  onTowerViewClosed(): void {
    this.showsTower = false;
  }

  private isOpen(type: number): boolean {
    const viewId = type === this.floorsType ? 'rankRunningManUi' : BOARD_VIEWS[type];
    return viewId !== undefined && ViewMgr.gInst().getViewByName(viewId) !== undefined;
  }

  private hasRows(type: number): boolean {
    return (this.model.getRankDataByType(type)?.list.length ?? 0) > 0;
  }

  private openWanted(type: number): void {
    this.wanted = undefined;
    if (!this.isAwaited) return;
    if (this.hasRows(type)) this.openBoard(type);
    else this.showTips('排行榜数据为空');
  }

  private openBoard(type: number): void {
    const viewId = BOARD_VIEWS[type];
    if (!viewId) return;
    this.showsTower = type === T.runningMan;
    this.showView(viewId);
  }

  private askTop(type: number): void {
    this.awaitedTops.add(type);
    this.send15001(type, 1, TOP_ROWS);
  }

  private take(board: RankBoard): void {
    this.model.rankDataDic.set(board.type, board);
    this.sendEvent('RANK_EVT1', board);
    CityCtrl.gInst().setActBtnRed(EActType.rank, this.model.getRedStatus());
  }
}
