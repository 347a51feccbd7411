import { clock } from '#engine';
import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { isOnTab } from '#fight/mainFrame';
import { saySaved } from '#formation/afterSave';
import { TeamTypes } from '#formation/EmbattleConst';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';
import type { TeamPlaces } from '#formation/teams/teamRules';
import { CtrlBase, EFunOpenLevel, RoleCtrl, ViewMgr } from '#framework';
import { EPromptType } from '#hub/city/NCityConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { int64, RecvRecord } from '#net/protocol';
import { CFightCtrl } from '../hub/CFightCtrl';
import { ERecordStatus, maxHidden, TEAM_TOKENS, TeamSide, TOKEN } from '../LadderConst';
import {
  awaitsWorship,
  clearPrompt,
  frontScreen,
  hasChestToClaim,
  isOpen,
  ladderFiles,
  withChest,
  withWorship,
} from '../ladder';
import { Scene } from '../paintings';
import { RecordSeries } from '../RecordSeries';

export type TeamArenaState = RecvRecord<31801>;
export type PostedTeam = RecvRecord<31820>['embattle_list'][number];

interface DzrEvents {
  /** The player's state or the top three have changed. */
  change: [];
  /** The ranking has arrived. */
  E2: [board: RecvRecord<31813>];
  /** The fight log has arrived. */
  E7: [log: RecvRecord<31809>['list']];
  /** The three teams of a `TeamSide` have arrived, as opponents see them. */
  E10: [side: number, teams: readonly PostedTeam[]];
  /** The result of a challenge, for the result screen. */
  E11: [result: RecvRecord<31803>];
}

const SWAP_PAUSE_MS = 300;

/** The cross-server arena, in which both players field three teams. */
export class DzrCtrl extends CtrlBase<DzrEvents> {
  /** 1 while the server runs the team arena. */
  status = 0;
  /** The player's state: points, chests and opponents. */
  mainDt: TeamArenaState | undefined;
  topThree: Readonly<RecvRecord<31811>['top_rank_list']> = [];
  private readonly series = new RecordSeries(() => this.finishFight());
  /** The result of the challenge whose fights are being played. */
  private resultDt: RecvRecord<31803> | undefined;
  /** How many fights of the challenge have begun. */
  private played = 0;
  /** The opponent whose preview was opened last. */
  private previewed: { order: number; id: int64 } | undefined;
  /** The types of the defence teams that are marked as hidden; `undefined` until they have been loaded. */
  private hideLs: number[] | undefined;
  private lastSwap = -Infinity;

  /** The three red dots: somebody can be worshipped, the log is unread, a chest can be claimed. */
  get reds() {
    return {
      worship: awaitsWorship(this.topThree),
      log: this.mainDt?.log_read_st === ERecordStatus.wait,
      chest: hasChestToClaim(this.mainDt?.target_awards ?? []),
    };
  }

  override regNetLit(): void {
    for (const id of [31802, 31804, 31817] as const) this.onReply(id, this.refused);
    this.onReply(31801, this.take);
    this.onReply(31803, this.startPlayback);
    this.onReply(31805, ({ enemy_list }) => this.amend({ enemy_list }));
    this.onAccepted(31806, (reply) =>
      this.amend({ target_awards: withChest(this.mainDt?.target_awards ?? [], reply) }),
    );
    this.onReply(31807, () => this.amend({ log_read_st: ERecordStatus.wait }));
    this.onReply(31809, ({ list }) => this.sendEvent('E7', list));
    this.onReply(31810, ({ his_list }) => {
      if (isOpen('dzrCbUi')) this.showView('dzrVdUi')?.showFights(his_list);
    });
    this.onReply(31811, ({ top_rank_list }) => this.setTop(top_rank_list));
    this.onAccepted(31812, (reply) => this.setTop(withWorship(this.topThree, reply.rank)));
    this.onAccepted(31813, (board) => this.sendEvent('E2', board));
    this.onReply(31814, ({ list }) => ComEmbattleCtrl.gInst().embattleBackList(list));
    this.onAccepted(31815, this.teamsSaved);
    this.onReply(31816, ({ total_num }) => this.amend({ total_num }));
    this.onReply(31819, this.keepPreview);
    this.onReply(31820, this.keepPosted);
    this.onReply(31821, ({ point, my_rank_lev }) => this.amend({ point, my_rank_lev }));
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.dzr, () => this.exeDzrUi());
  }

  override finishAutoConnect(): void {
    this.series.resume();
  }

  override clearCtrlState(): void {
    this.status = this.played = 0;
    this.mainDt = this.resultDt = this.previewed = this.hideLs = undefined;
    this.topThree = [];
    this.lastSwap = -Infinity;
    this.series.clear();
  }

  /** Why the team arena is still locked, or undefined once it is open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.dzr);
  }

  opDzrUi(): void {
    if (this.turnsAway(this.refusal)) return;
    this.showView('dzrUi', ladderFiles(Scene.teams));
    clearPrompt(EPromptType.teamArena);
  }

  /** Asks for the player's state and the top three. Runs after `dzrUi` is created, and whenever its tab changes. */
  exeDzrUi(): void {
    this.snMsg(31801);
    this.snMsg(31811);
  }

  /** Opens the fight log, and marks it as read. */
  opCbUi(): void {
    this.showView('dzrCbUi', ladderFiles());
    this.snMsg(31808);
    this.amend({ log_read_st: ERecordStatus.see });
  }

  /** Asks for the fight log. Runs after `dzrCbUi` is created. */
  exeCbUi(): void {
    this.snMsg(31809);
  }

  /** Asks for the defence teams. Runs after `dzrFsUi` is created. */
  exeFsUi(): void {
    this.snMsg(31820, { type: TeamSide.defence });
  }

  /** Passes the result of the challenge to `dzrRUi`. Runs after that view is created. */
  exeResultUi(): void {
    if (this.resultDt) this.sendEvent('E11', this.resultDt);
    this.resultDt = undefined;
  }

  /**
   * Opens the formation screen for a side's three teams, starting with the team type `team`. The dialog beneath stays
   * open.
   */
  opEmb(side: number, team = 0): void {
    const types = side === TeamSide.attack ? TeamTypes.arenaAttack : TeamTypes.arenaDefence;
    ViewMgr.gInst().followLink(() => ComEmbattleCtrl.gInst().openComEmbattleUi(types, true, team));
  }

  /**
   * Marks a defence team as hidden or visible, and returns whether it is hidden now. The server learns of the mark when
   * the teams are saved.
   */
  changeHLs(type: number, isHidden: boolean): boolean {
    const others = this.hideLs?.filter((each) => each !== type) ?? [];
    const limit = maxHidden(this.mainDt?.my_rank_lev ?? 0);
    const isAllowed = isHidden && others.length < limit;
    if (isHidden && !isAllowed)
      this.showTips(limit > 1 ? `最多只能隐藏${limit}支队伍` : '排行前20名才能隐藏第2支队伍哦');
    this.hideLs = isAllowed ? [...others, type] : others;
    return isAllowed;
  }

  /** Whether a defence team is marked as hidden. */
  cEmbHide(type: number): boolean {
    return this.hideLs?.includes(type) ?? false;
  }

  saveEmb(side: number, teams: readonly TeamPlaces[]): void {
    const list = teams.map(({ type, pos_list }) => ({
      type,
      pos_list: [...pos_list],
      is_hide: Number(this.cEmbHide(type)),
    }));
    this.snMsg(31815, { type: side, list });
  }

  /** Challenges the opponent of the preview. */
  sd31802(order: number, id: int64): void {
    if (FightCtrl.gInst().gCanFight()) this.snMsg(31802, { order, id });
  }

  /** Asks for new opponents. */
  sd31804(): void {
    this.snMsg(31804);
  }

  /** Claims the chest for `num` challenges. */
  sd31806(num: number): void {
    this.snMsg(31806, { num });
  }

  /** Asks for the single fights of a logged challenge. */
  sd31810(id: int64): void {
    this.snMsg(31810, { id });
  }

  /** Worships one of the top three. */
  sd31812(rank: number, id: int64): void {
    this.snMsg(31812, { rank, id });
  }

  /** Asks for the ranking. */
  sd31813(): void {
    this.snMsg(31813);
  }

  /** Asks for the saved teams of a `TeamSide`. */
  sd31814(side: number): void {
    this.snMsg(31814, { type: side });
  }

  /** Swaps two of the player's teams, by their types. */
  sd31817(type1: number, type2: number): void {
    if (clock.now() - this.lastSwap < SWAP_PAUSE_MS) this.showTips('操作过快');
    else if (this.snMsg(31817, { type1, type2 })) this.lastSwap = clock.now();
  }

  /** Asks for the preview of a challenge. */
  sd31819(order: number, id: int64): void {
    if (this.status !== 1 || !this.mainDt?.status) this.showTips('活动未开启');
    else if (PropsCtrl.gInst().findGoodsNum(TOKEN) < TEAM_TOKENS) this.showTips('演武令不足');
    else if (FightCtrl.gInst().gCanFight()) this.snMsg(31819, { order, id });
  }

  /** Whether the reply to a challenge, or the next fight of a match in any mode, is still awaited. */
  get isMatchComing(): boolean {
    return this.isUnderWay(31802, 14318);
  }

  /** Whether no further record of the challenge is left to ask for. */
  isStageEmpty(): boolean {
    return this.series.isEmpty;
  }

  /** Goes on to the next fight of the challenge, or to the result. */
  remainStage(): void {
    this.series.goOn();
  }

  /** Takes the reply to a request for a fight's record, which may belong to the current challenge. */
  on14318(reply: RecvRecord<14318>): void {
    if (!this.series.answered(reply)) return;
    this.played++;
    this.showStanding();
    this.series.catchUp();
  }

  /** Shows which of the challenge's three fights is playing, and how the earlier ones ended. */
  showStanding(): void {
    if (FightCtrl.gInst().getFightType() !== ERoundFightType.dzrVd || !isOnTab('fight')) return;
    const earlier = this.resultDt?.combat_list.slice(0, this.played - 1) ?? [];
    this.showView('dzrFrUi')?.show(earlier.map(({ result }) => result === 1));
  }

  private startPlayback(result: RecvRecord<31803>): void {
    this.closeView('dzrTzUi');
    this.resultDt = result;
    this.played = 0;
    this.series.start(result.combat_list.map(({ record_id }) => record_id));
  }

  private finishFight(): void {
    FightCtrl.gInst().endMatch();
    if (this.resultDt) this.showView('dzrRUi', ladderFiles());
  }

  private take(state: TeamArenaState): void {
    this.mainDt = state;
    CFightCtrl.gInst().udDzrRed(Object.values(this.reds).includes(true));
    this.sendEvent('change');
  }

  private amend(change: Partial<TeamArenaState>): void {
    if (this.mainDt) this.take({ ...this.mainDt, ...change });
  }

  private setTop(top: DzrCtrl['topThree']): void {
    this.topThree = top;
    this.amend({});
  }

  private teamsSaved(reply: RecvRecord<31815>): void {
    saySaved();
    this.sd31814(reply.type);
    if (isOpen('dzrFsUi')) this.exeFsUi();
    else if (isOpen('dzrTzUi') && this.previewed) this.snMsg(31819, this.previewed);
  }

  private keepPreview(preview: RecvRecord<31819>): void {
    this.previewed = { order: preview.order, id: preview.id };
    // After a save in the formation screen, only refresh the preview: it must not cover that screen.
    const comesUp = this.isAwaited && frontScreen() !== 'comEmbattleUi';
    const view = comesUp ? this.showView('dzrTzUi') : ViewMgr.gInst().getViewByName('dzrTzUi');
    view?.show(preview);
  }

  private keepPosted({ type, embattle_list }: RecvRecord<31820>): void {
    if (type === TeamSide.defence)
      this.hideLs = embattle_list.filter(({ is_hide }) => is_hide).map((team) => team.type);
    this.sendEvent('E10', type, embattle_list);
  }
}
