import { FightCtrl } from '#fight/FightCtrl';
import { selectTab } from '#fight/mainFrame';
import { embattleSecType, embattleType, TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import { Alarm, CtrlBase, EFunOpenLevel, GlobalCtrl, RoleCtrl, type ViewId } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { FREE_TRY_TIP } from '#kit/tries/tryRules';
import { NetMgr } from '#net/NetMgr';
import type { int64, RecvRecord } from '#net/protocol';
import { CFightCtrl } from '../hub/CFightCtrl';
import { frontScreen, isOpen, ladderFiles } from '../ladder';
import { LEAGUE_SHEET, Scene } from '../paintings';
import { RecordSeries } from '../RecordSeries';
import { type DivisionRow, leagueTable } from '../tables';
import { DzrCtrl } from '../teams/DzrCtrl';
import { GzlCtrl } from './GzlCtrl';
import { CLOSED_TIP, tableOf, Variant } from './KfLolConst';
import {
  canJoinKing,
  closingOf,
  isClosedAt,
  type LeagueState,
  type MatchResult,
  nextReward,
  type Statistics,
} from './leagueRules';

/** All events are about the league whose screen was opened last (`ViewType`). */
interface KfLolEvents {
  /** The league's state or the red dot of its battle pass has changed. */
  EVT0: [state: LeagueState];
  /** The line-ups for the matching screen have arrived. */
  EVT2: [lineUps: RecvRecord<14303>];
  /** The best players of a season and zone have arrived. */
  EVT7: [legends: RecvRecord<14317>];
  /** The result of a match, for the result screen. */
  EVT8: [result: MatchResult];
  /** The zones of a season have arrived. */
  EVT9: [zones: RecvRecord<14316>];
  /** The player's statistics of one season, or of all seasons if `season` is absent. */
  EVT10: [statistics: Statistics, season?: number];
  /** The log of matches has arrived. */
  EVT12: [log: RecvRecord<14307>];
}

const MIRROR_SCREENS: ViewId[] = ['kfMatchingUi', 'kfLolUi'];

/** The division league, and the mirror league, which runs for a limited time. */
export class KfLolCtrl extends CtrlBase<KfLolEvents> {
  /** 1 while the server runs the league. */
  kfLolStatus = 0;
  /** The `Variant` whose screen was opened last. */
  ViewType: number = Variant.league;
  /** Whether the matching screen comes back when the formation screen closes. */
  backMathing = false;
  /** The state of each league, by `Variant`. */
  private states: Record<number, LeagueState> = {};
  /** When the mirror league ends; 0 while it is closed. */
  private mirrorEnd = 0;
  private resultData: MatchResult | undefined;
  private readonly series = new RecordSeries(() => this.finishFight());
  private readonly closing = new Alarm(() => this.checkRed());

  /** The state of the league that is shown. */
  get scmd14301(): LeagueState | undefined {
    return this.states[this.ViewType];
  }

  /** The background of the league that is shown. */
  get scene(): string {
    if (this.ViewType === Variant.mirror) return Scene.mirror;
    return this.isCanJoinKing() ? Scene.kings : Scene.league;
  }

  get isDanMatching(): boolean {
    return this.states[Variant.league]?.match_status === 1;
  }

  get isDanMatching2(): boolean {
    return this.states[Variant.mirror]?.match_status === 1;
  }

  get showKfLol(): boolean {
    const { worldLev = 0 } = GlobalCtrl.gInst();
    return this.kfLolStatus === 1 && Math.min(worldLev, RoleCtrl.gInst().level) >= EFunOpenLevel.kflol;
  }

  get myDanStr(): string {
    return this.getDanInfo(this.states[Variant.league]?.level ?? 0)?.name ?? '无';
  }

  override regNetLit(): void {
    for (const id of [14302, 14304, 14319] as const) this.onReply(id, this.refused);
    for (const id of [14312, 14313] as const) this.onAccepted(id, () => this.exeAfterKfLolUi());
    this.onReply(14301, this.take);
    this.onReply(14303, (lineUps) => {
      if (lineUps.sys_type === this.ViewType) this.sendEvent('EVT2', lineUps);
    });
    this.onReply(14306, this.startPlayback);
    this.onReply(14307, (log) => this.sendEvent('EVT12', log));
    this.onReply(14308, ({ his_list }) => {
      if (isOpen('kfCombatLogUi')) this.showView('kfCombatVideoUi')?.showFights(his_list);
    });
    this.onReply(14309, ({ sys_type, match_status }) => {
      const state = this.states[sys_type];
      if (state) this.take({ ...state, match_status });
    });
    this.onReply(14314, (stats) => this.sendEvent('EVT10', stats));
    this.onReply(14315, (stats) => this.sendEvent('EVT10', stats, stats.season_id));
    this.onReply(14316, (zones) => this.sendEvent('EVT9', zones));
    this.onReply(14317, (legends) => this.sendEvent('EVT7', legends));
    this.onReply(14318, (reply) => {
      this.refused(reply);
      DzrCtrl.gInst().on14318(reply);
      if (this.series.answered(reply)) this.series.catchUp();
    });
    this.onReply(14326, this.keepMirrorState);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.kflol, () => {
      this.snMsg(14326);
      this.snMsg(14301, { sys_type: Variant.league });
    });
  }

  override finishAutoConnect(): void {
    this.series.resume();
  }

  override clearCtrlState(): void {
    this.kfLolStatus = this.mirrorEnd = 0;
    this.ViewType = Variant.league;
    this.backMathing = false;
    this.states = {};
    this.resultData = undefined;
    this.series.clear();
    this.closing.cancel();
  }

  /** The row of a division in the division league, even while the mirror league is shown. */
  getDanInfo(level: number): DivisionRow | undefined {
    return leagueTable.divisions.row(level);
  }

  /** A division of the league that is shown. */
  gDanInfo(level: number): DivisionRow | undefined {
    return tableOf(this.ViewType).divisions.row(level);
  }

  isCanJoinKing(): boolean {
    return this.scmd14301 !== undefined && canJoinKing(this.scmd14301, NetMgr.gInst().getTime());
  }

  /** Why a league is closed, or undefined while it is open. */
  refusalOf(variant: number): string | undefined {
    if (variant === Variant.mirror) return this.mirrorEnd === 0 ? '限时段位赛暂未开启!' : undefined;
    return this.showKfLol ? undefined : '暂未开启!';
  }

  /** Opens a league. Returns false, and says why, if it is closed. */
  openKfLolUi(variant: number = Variant.league): boolean {
    if (this.turnsAway(this.refusalOf(variant))) return false;
    if (variant !== this.ViewType) for (const id of ['kfMatchingUi', 'kfLolUi'] as const) this.closeView(id);
    this.ViewType = variant;
    // Don't return to the matching screen any more. The formation screen may have been closed without `backToMatching`,
    // for example by the main bar.
    this.backMathing = false;
    this.showView('kfLolUi', ladderFiles(LEAGUE_SHEET, this.scene));
    return true;
  }

  /**
   * Leads from the result back to the matching screen, even if the player has gone elsewhere during the search or the
   * match.
   */
  backToLeague(variant: number): void {
    if (frontScreen() === 'kfMatchingUi' && this.ViewType === variant) return;
    selectTab('city');
    if (this.openKfLolUi(variant)) this.opMatchUi();
  }

  exeAfterKfLolUi(): void {
    this.checkRed();
    this.snMsg(14301, { sys_type: this.ViewType });
  }

  opMatchUi(): void {
    this.showView('kfMatchingUi', ladderFiles(LEAGUE_SHEET, this.scene));
  }

  clMatchUi(): void {
    this.closeView('kfMatchingUi');
  }

  exeAfterMatchingUi(): void {
    this.checkRed();
    this.snMsg(14303, { sys_type: this.ViewType });
  }

  /** Asks for the best players of the last finished season, which `kfSeasonUi` shows first. */
  exeAfterSeasonUi(): void {
    const state = this.scmd14301;
    if (state) this.send14317(Math.max(1, state.season_id - 1), state.area_id);
  }

  exeAfterSucceedUi(): void {
    if (this.resultData) this.sendEvent('EVT8', this.resultData);
    this.resultData = undefined;
  }

  /** Opens the list of a season's zones. */
  opSeaListUi(season_id: number): void {
    this.showView('kfSeasonListUi');
    this.snMsg(14316, { season_id });
  }

  openCbLogUi(): void {
    this.showView('kfCombatLogUi', ladderFiles());
  }

  /** Opens the formation screen for the league that is shown. */
  cliBattleHdr(): void {
    this.clMatchUi();
    if (this.ViewType === Variant.league)
      ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes.league, this.isCanJoinKing());
    else EmbattleCtrl.gInst().openEmbattle(embattleType.xsDw, embattleSecType.xsDw);
  }

  /**
   * Reopens the matching screen, if the player went from there to the formation screen. Call this when a formation
   * screen has closed.
   */
  backToMatching(): void {
    if (this.backMathing && isOpen('kfLolUi')) this.opMatchUi();
    this.backMathing = false;
  }

  /** Handles the match button. */
  clickPpBtn(type: number, isSkip: boolean): void {
    if (this.scmd14301?.left_count === 0) this.clickAddBtn();
    else if (FightCtrl.gInst().gCanFight())
      this.snMsg(14302, { type, is_skip: Number(isSkip), sys_type: this.ViewType });
  }

  /** Whether a free match can be played now. */
  hasFreeMatch({ free_count }: LeagueState): boolean {
    return free_count > 0 && !this.isClosed;
  }

  /** Offers to buy one more match. */
  clickAddBtn(): void {
    const state = this.scmd14301;
    if (!state) return;
    const money = tableOf(this.ViewType).prices.row(state.today_buy_count + 1)?.gold;
    if (this.isClosed) this.showTips(CLOSED_TIP);
    else if (state.free_count > 0) this.showTips(FREE_TRY_TIP);
    else if (state.left_buy_count <= 0) this.showTips('今日购买次数已经上限');
    else if (money === undefined) this.showTips('今日购买次数已满');
    else HeroCtrl.gInst().openHeroBuyGirdUi({ money, txt: '购买一次匹配次数？', buy: () => this.send14313() });
  }

  /** Asks for the player's statistics of one season, or of all seasons if `season_id` is absent. */
  gKfZJData(season_id?: number): void {
    if (season_id === undefined) this.snMsg(14314, { sys_type: this.ViewType });
    else this.snMsg(14315, { season_id, sys_type: this.ViewType });
  }

  /** Asks for a fight log. `type` is an `EVType`. */
  gKfCbLogData(type: number): void {
    this.snMsg(14307, { type, sys_type: this.ViewType });
  }

  /** Tells the server whether to skip the fights of a match. */
  send14304(isSkip: boolean): void {
    this.snMsg(14304, { is_skip: Number(isSkip), sys_type: this.ViewType });
  }

  /** Asks for the single fights of a logged match. */
  send14308(type: number, id: int64): void {
    this.snMsg(14308, { type, id, sys_type: this.ViewType });
  }

  /** Claims the reward for reaching a division for the first time. */
  send14312(level: number): void {
    this.snMsg(14312, { level, sys_type: this.ViewType });
  }

  /** Buys one more match. */
  send14313(): void {
    this.snMsg(14313, { sys_type: this.ViewType });
  }

  /** Asks for the best players of a season and zone. */
  send14317(season_id: number, area_id: number): void {
    this.snMsg(14317, { season_id, area_id });
  }

  /** Starts the match without waiting for its countdown. */
  send14319(): void {
    this.snMsg(14319, { sys_type: this.ViewType });
  }

  /** Whether no further record of the match is left to ask for. */
  isStageEmpty(): boolean {
    return this.series.isEmpty;
  }

  /** Goes on to the next fight of the match, or to the result. */
  remainStage(): void {
    this.series.goOn();
  }

  /** Updates the red dots of both leagues, and has the open screens redraw. */
  checkRed(): void {
    const isRed = (state?: LeagueState) =>
      state !== undefined && (this.hasFreeMatch(state) || nextReward(state)?.isReached === true);
    CFightCtrl.gInst().updateDwRp(isRed(this.states[Variant.league]) || GzlCtrl.gInst().isShowRed);
    const button = { isRed: isRed(this.states[Variant.mirror]), until: this.mirrorEnd };
    CityCtrl.gInst().setActivityBtn(EActivityId.xsDw, this.mirrorEnd > 0, button);
    if (this.scmd14301) this.sendEvent('EVT0', this.scmd14301);
  }

  /** Whether matching has ended for today. */
  private get isClosed(): boolean {
    return isClosedAt(NetMgr.gInst().getTime());
  }

  private take(state: LeagueState): void {
    this.states[state.sys_type] = state;
    this.closing.set(closingOf(NetMgr.gInst().getTime()));
    this.checkRed();
  }

  private keepMirrorState({ status, end_time }: RecvRecord<14326>): void {
    this.mirrorEnd = status ? end_time : 0;
    if (status) this.snMsg(14301, { sys_type: Variant.mirror });
    else delete this.states[Variant.mirror];
    this.checkRed();
    if (!status && this.ViewType === Variant.mirror) this.leaveMirror();
  }

  /** Closes the screens of the mirror league, whose season has ended. */
  private leaveMirror(): void {
    if (!isOpen('kfLolUi')) return;
    for (const id of MIRROR_SCREENS) this.closeView(id);
    MainCtrl.gInst().forgetScreens(MIRROR_SCREENS);
    this.showTips('本期限时段位赛已结束');
  }

  private startPlayback(result: MatchResult): void {
    this.resultData = result;
    this.series.start(result.record_ids.map(({ id }) => id));
  }

  private finishFight(): void {
    this.leaveLineUp();
    FightCtrl.gInst().endMatch();
    // The matching screen comes back, unless the player has opened another page during the search.
    if (frontScreen() === 'kfLolUi') this.opMatchUi();
    this.exeAfterKfLolUi();
    if (this.resultData) this.showView('kfLolSucceedUi');
  }

  /** Closes the formation screen that was opened from the matching screen, even if the match has covered it. */
  private leaveLineUp(): void {
    if (!this.backMathing) return;
    this.backMathing = false;
    // Leave the formation screen open if the player has opened it for another mode meanwhile.
    if (!this.hasLineUp) return;
    const lineUp = this.ViewType === Variant.league ? 'comEmbattleUi' : 'embattleUi';
    this.closeView(lineUp);
    MainCtrl.gInst().forgetScreens([lineUp]);
  }

  /** Whether the formation that was opened last belongs to the league that is shown. */
  private get hasLineUp(): boolean {
    if (this.ViewType === Variant.league) return ComEmbattleCtrl.gInst().gTeamType(0) === TeamTypes.league[0];
    return EmbattleCtrl.gInst().embType === embattleType.xsDw;
  }
}
