import { FightCtrl } from '#fight/FightCtrl';
import { selectTab } from '#fight/mainFrame';
import { embattleHelpType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, CtrlBase, RedCtrl, RoleCtrl } from '#framework';
import { rankRewards } from '#kit/rank/bands';
import type { RecvRecord } from '#net/protocol';
import type { RankBoard } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { Assists } from '../assists/Assists';
import { roadLevel } from '../dungeons/dungeonRules';
import { EpncCtrl } from '../hub/EpncCtrl';
import { ENDLESS_SCENE, TRIALS_SHEET } from '../paintings';
import { shownBands } from '../rankBands';
import { endlessRanks } from '../tables';
import { EndlessRun } from './EndlessRun';
import { type EndlessEvents, EndlessRed, type EndlessState, EState, OLV_SGC } from './ETConst';
import { nextFirstAward } from './endlessRules';
import { ENDLESS_RULES } from './rulesText';

const { emdless, singCamp } = embattleHelpType;
/** Why the client asks for the day's state (11030): to open the trial, or only to refresh the state. */
const Sign = { open: 0, quiet: 1 } as const;

const ascending = (list: readonly { id: number }[]) => list.map(({ id }) => id).sort((a, b) => a - b);

/** The endless trial: the state of the day, the first-pass rewards and the red dots. */
export class ETCtrl extends CtrlBase<EndlessEvents> {
  readonly run = new EndlessRun(this);
  readonly assists = new Assists(this);
  endLsData: EndlessState | undefined;
  private myRank = 0;

  override regNetLit(): void {
    this.onReply(11030, this.takeState);
    this.onAccepted(11032, (reply) => {
      this.endLsData?.fAwrdIds.push(reply.id);
      this.sendEvent('EVT10');
    });
    for (const part of [this.run, this.assists]) part.regNetLit();
  }

  override reqDataBeforeEnter(): void {
    this.askState();
    for (const type of [emdless, singCamp]) this.assists.sd14020(type);
  }

  override finishAutoConnect(): void {
    this.run.finishAutoConnect();
  }

  override clearCtrlState(): void {
    this.endLsData = undefined;
    this.myRank = 0;
    for (const part of [this.run, this.assists]) part.clearCtrlState();
  }

  /** Asks for the day's state without opening anything. */
  askState(): void {
    this.snMsg(11030, { sign: Sign.quiet });
  }

  /** Why the endless trial is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(OLV_SGC);
  }

  /** Opens the trial where the player left it: at the running replay, at the choice of a buff, or on the main view. */
  opLessUi(): void {
    if (this.turnsAway(this.refusal)) return;
    if (this.run.isShowing) selectTab('fight');
    else this.snMsg(11030, { sign: Sign.open });
  }

  /** Draws the main view, and asks for the lent heroes and the ranking. Runs after `eTMainUi` is created. */
  exeElessTUi(): void {
    if (this.endLsData) this.sendEvent('EVT5', this.endLsData);
    this.assists.sd14020(emdless);
    RankCtrl.gInst().getEndlessTriaRankDataList();
  }

  /** Opens the formation. Saving it begins a run, which leads to the first choice of a buff. */
  challenge(): void {
    if (FightCtrl.gInst().gCanFight()) EmbattleCtrl.gInst().openEmbattle(embattleType.trial);
  }

  /** Notes that a run is under way. Call it when the server has begun or continued a run. */
  runBegan(): void {
    if (!this.endLsData) return;
    this.endLsData.status = EState.fighting;
    this.sendEvent('EVT5', this.endLsData);
    this.updateRed();
  }

  /** The stage of the next unclaimed first-pass reward; `undefined` once all are claimed. */
  gNextSTRwId(): number | undefined {
    return nextFirstAward(this.endLsData?.fAwrdIds ?? []);
  }

  /** Claims the first-pass reward of a stage. */
  sd11032(id: number): void {
    this.snMsg(11032, { id });
  }

  setRankData(board: RankBoard): void {
    this.myRank = board.self_rank;
    this.sendEvent('EVT12', board);
  }

  getRankRwDt() {
    return rankRewards({
      descTxt: '排行奖励在副本通关后邮件发送',
      rank: this.myRank,
      rwLs: shownBands(endlessRanks.rows()),
    });
  }

  opETRankSys(): void {
    RankRwCtrl.gInst().opRankRw(this.getRankRwDt());
  }

  /** Opens the rules. */
  onClickWh(): void {
    AlertCtrl.gInst().opETdescUi(ENDLESS_RULES);
  }

  updateRed(): void {
    if (!this.endLsData) return;
    const red = RedCtrl.gInst();
    const { level } = RoleCtrl.gInst();
    const lendsNobody = (type: number) => this.assists.gAslsByType(type, 'slf').length === 0;
    red.setRedDotState(EndlessRed.ready, EndlessRed.main, level >= OLV_SGC && this.endLsData.status === EState.ready);
    red.setRedDotState(EndlessRed.lending(emdless), EndlessRed.main, level >= OLV_SGC && lendsNobody(emdless));
    red.setRedDotState(EndlessRed.lending(singCamp), EndlessRed.road, level >= roadLevel() && lendsNobody(singCamp));
    EpncCtrl.gInst().chkEpncRed();
  }

  private takeState(reply: RecvRecord<11030>): void {
    const { max_id: maxId, start_id: sId, status, today_max_count: maxNums } = reply;
    const fAwrdIds = ascending(reply.first_award_ids);
    const psIds = ascending(reply.today_pass_ids);
    this.endLsData = { maxId, sId, status, maxNums, fAwrdIds, psIds };
    this.sendEvent('EVT5', this.endLsData);
    this.updateRed();
    if (status !== EState.fighting) this.run.showPay();
    if (reply.sign !== Sign.open || !this.isAwaited) return;
    this.showView('eTMainUi', [TRIALS_SHEET, ENDLESS_SCENE]);
    if (status === EState.fighting) this.run.opEBuffUi();
  }
}
