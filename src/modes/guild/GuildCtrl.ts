import { isOnTab, selectTab } from '#fight/mainFrame';
import { CtrlBase, EFunOpenLevel, RedCtrl, RoleCtrl, type ViewId, ViewMgr } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { int64, RecvRecord, SendArgs, SendId } from '#net/protocol';
import { Activeness } from './activeness/Activeness';
import { Dungeon } from './dungeon/Dungeon';
import { Fete } from './fete/Fete';
import { GuildRed } from './GuildConst';
import type { GuildEvents } from './GuildEvents';
import { Help } from './help/Help';
import { Membership } from './Membership';
import { DUNGEON_SCENE, GUILD_FILES } from './paintings';
import { Skills } from './skills/Skills';
import { GldWrCtrl } from './war/GldWrCtrl';

/** The requests whose reply only carries a message. */
type Answered =
  | 18003
  | 18004
  | 18005
  | 18008
  | 18009
  | 18019
  | 18020
  | 18021
  | 18026
  | 18031
  | 18032
  | 18036
  | 18037
  | 18041
  | 18043
  | 18044
  | 18046
  | 18048
  | 18055
  | 18056;

/** The views that only members may have open. */
// biome-ignore format: a list
const MEMBER_VIEWS: ViewId[] = [
  'guildMainUi', 'guildInfoUi', 'gdMgerSetUi', 'gdJoinSetUi', 'gdApproveUi', 'gdCgeNoticeUi', 'gdCgeNameUi', 'guildMailUi',
  'gdRecruitUi', 'gdHyUi', 'gdHyAwUi', 'gdSkillUi', 'gdSkReUi', 'gdFeteUi', 'gdHpUi', 'gdHpSelUi', 'gdDgnUi', 'gldBsUi',
  'gldBsScUi', 'gldBsRwrdUi', 'gldBsRcrdUi', 'gldWrUi', 'gldWrCtInfo', 'gldWrFight', 'gldWrRank', 'gldWrAward',
];

export const hasGuild = (): boolean => Boolean(RoleCtrl.gInst().getRoleInfo()?.guild_id.dataNum);

/**
 * The guild tab. It checks the player's level, sets the red dots, and passes each reply on to the part that deals with
 * it.
 */
export class GuildCtrl extends CtrlBase<GuildEvents> {
  readonly membership = new Membership(this);
  readonly activeness = new Activeness(this);
  readonly skills = new Skills(this);
  readonly fete = new Fete(this);
  readonly help = new Help(this);
  readonly dungeon = new Dungeon(this);

  override regNetLit(): void {
    this.hearMembership();
    this.hearDailyLife();
    this.hearDungeon();
    this.onReply(18099, ({ msg }) => this.showTips(msg));
  }

  override reqDataBeforeEnter(): void {
    this.membership.catchUp();
    for (const id of [18000, 18025, 18030, 18035, 18040, 18052] as const) this.snMsg(id);
    RoleCtrl.gInst().whenLevel(0, () => {
      if (hasGuild()) this.snMsg(18050);
    });
  }

  override clearCtrlState(): void {
    for (const part of [this.membership, this.skills, this.help, this.dungeon]) part.clear();
  }

  /** Sends a request for one of the controller's parts, such as `Membership`. */
  request<Id extends SendId>(id: Id, ...record: SendArgs<Id>): boolean {
    return this.snMsg(id, ...record);
  }

  setRed(key: string, isRed: boolean): void {
    RedCtrl.gInst().setRedDotState(key, GuildRed.all, isRed && hasGuild());
    this.uptRed();
  }

  /** Updates the red dot of the guild's tab in the main bar. */
  uptRed(): void {
    const isRed = [GuildRed.all, GuildRed.war].some((key) => RedCtrl.gInst().getRedDotIsShow(key));
    const isOpen = hasGuild() && RoleCtrl.gInst().level >= EFunOpenLevel.guild;
    MainCtrl.gInst().setFuncRedPointVisible(funcGroup.guild, isRed && isOpen);
  }

  /**
   * Closes the views that are only for members, and asks for everything about the guild again. Call this when the
   * player has joined, left or changed guilds.
   */
  guildChanged(): void {
    this.membership.clear();
    // Put out the red dot for applicants. Only officers ask for the applicants again, so the dot would stay lit for a
    // player who has lost that post.
    this.setRed(GuildRed.applications, false);
    this.reqDataBeforeEnter();
    for (const id of MEMBER_VIEWS) this.closeView(id);
    MainCtrl.gInst().forgetScreens(MEMBER_VIEWS);
    if (hasGuild() || isOnTab('guild')) this.openGuildMainFunc();
  }

  /** Closes the rename dialog. Call it when the guild has its new name: the reply to the request may have been lost. */
  renamed(): void {
    this.closeView('gdCgeNameUi');
  }

  /** Why guilds are still locked, or undefined once they are open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.guild, `${EFunOpenLevel.guild}级解锁`);
  }

  openGuildMainFunc(): void {
    if (this.refusal) return;
    // If another tab is open, only select the guild tab. That calls this method again.
    if (!isOnTab('guild')) {
      selectTab('guild');
      return;
    }
    const id = hasGuild() ? 'guildMainUi' : 'guildUi';
    GldWrCtrl.gInst().setIsCity(false);
    if (ViewMgr.gInst().viewIsVisible(id)) this.exeAfterGuildMain();
    else this.showView(id, GUILD_FILES);
  }

  /**
   * Shows the guild's compound, or the list of guilds if the player has none. Runs after `guildUi` or `guildMainUi` is
   * created.
   */
  exeAfterGuildMain(): void {
    // Close the window that no longer fits: the player may have joined or left a guild while it was loading.
    this.closeView(hasGuild() ? 'guildUi' : 'guildMainUi');
    const isShown = MainCtrl.gInst().enterWindow(hasGuild() ? 'guildMainUi' : 'guildUi');
    if (isShown && hasGuild()) this.snMsg(18000);
  }

  openGuildActiveUi(): void {
    this.openForMembers('gdHyUi');
  }

  openGuildSkillUi(): void {
    this.openForMembers('gdSkillUi');
  }

  openGuildFeteUi(): void {
    this.openForMembers('gdFeteUi', { onTab: true });
  }

  openGuildHelpUi(tab = 0): void {
    this.help.tab = tab;
    this.openForMembers('gdHpUi', { onTab: true });
  }

  openGuildDungeonUi(): void {
    if (this.dungeon.isFighting) selectTab('fight');
    else this.openForMembers('gdDgnUi', { onTab: true, files: [DUNGEON_SCENE] });
  }

  /** Opens the guild dungeon for links from tasks. */
  openGuildDungeonUiWithOut(): void {
    this.openGuildDungeonUi();
  }

  openGuildFeteUiWithOut(): void {
    this.openGuildFeteUi();
  }

  /** Joins a guild, or applies to it. */
  send18004Msg(id: int64): void {
    this.snMsg(18004, { id });
  }

  /** The sum of a career's six skill levels. */
  gGdSklLev(career: number): number {
    return this.skills.careers[career - 1]?.totalLev ?? 0;
  }

  /** Opens a view that is only for members. A player without a guild gets the list of guilds instead. */
  private openForMembers(id: ViewId, { onTab = false, files = [] as string[] } = {}): void {
    if (!RoleCtrl.gInst().getRoleInfo()) return;
    if (this.turnsAway(this.refusal)) return;
    if (onTab || !hasGuild()) this.openGuildMainFunc();
    if (hasGuild()) this.showView(id, [...GUILD_FILES, ...files]);
  }

  /**
   * Handles a reply that only carries a message: shows it, and after a success closes `popup` and sends the requests in
   * `again`.
   */
  private onAnswer(
    id: Answered,
    again: (18000 | 18001 | 18006 | 18025 | 18030 | 18035 | 18040 | 18052)[] = [],
    popup?: ViewId,
  ): void {
    this.onReply(id, (reply) => {
      if (!this.isDone(reply)) return;
      if (popup) this.closeAsker(popup);
      for (const next of again) this.snMsg(next);
    });
  }

  private isDone({ res, msg }: RecvRecord<18003>): boolean {
    if (msg) this.showTips(msg);
    return res === 1;
  }

  private hearMembership(): void {
    const { membership } = this;
    this.onReply(18000, (reply) => membership.setGuild(reply));
    this.onReply(18001, ({ members }) => membership.setMembers(members));
    this.onReply(18006, ({ guild_list }) => this.sendEvent('EVT3', guild_list));
    this.onReply(18010, ({ flag, members }) => membership.changeMembers(flag, members));
    this.onReply(18014, ({ list }) => membership.setApplicants(list));
    this.onReply(18022, ({ count }) => membership.patch({ recruit_count: count }));
    this.onReply(18023, ({ count }) => membership.patch({ mail_count: count }));
    this.onReply(18027, ({ lev, exp }) => membership.patch({ lev, exp }));
    this.onReply(18012, (reply) => {
      if (!this.isDone(reply)) return;
      this.closeAsker('gdCgeNoticeUi');
      membership.patch({ board: reply.content });
    });
    this.onReply(18013, (reply) => {
      if (!this.isDone(reply)) return;
      this.closeAsker('gdJoinSetUi');
      membership.patch({ join_type: reply.type, join_lev: reply.lev });
    });
    // After founding or leaving a guild there is nothing to ask for: the role's guild id has already changed, which
    // updates the screens.
    for (const id of [18003, 18005] as const) this.onAnswer(id);
    this.onAnswer(18004, [18006]);
    for (const id of [18008, 18009, 18021] as const) this.onAnswer(id, [18000, 18001], 'gdMgerSetUi');
    this.onReply(18015, (reply) => {
      this.isDone(reply);
      // Ask for the applicants again even after a refusal: the application may have lapsed.
      membership.askApplicants();
    });
    this.onAnswer(18019, [18000, 18001], 'gdCgeNameUi');
    this.onAnswer(18020, [18000]);
    this.onAnswer(18048, [], 'guildMailUi');
  }

  private hearDailyLife(): void {
    this.onReply(18024, ({ add_exp }) => this.showTips(`军团活跃度+${add_exp}`));
    this.onReply(18025, (state) => this.activeness.set(state));
    this.onAnswer(18026, [18025]);
    this.onReply(18030, (state) => this.skills.set(state));
    for (const id of [18031, 18032] as const) this.onAnswer(id, [18030]);
    this.onReply(18035, (state) => this.fete.set(state));
    for (const id of [18036, 18037] as const) this.onAnswer(id, [18035]);

    this.onReply(18040, (state) => this.help.set(state));
    this.onAnswer(18041, [18040], 'gdHpSelUi');
    this.onReply(18042, (reply) => {
      this.isDone(reply);
      // Refresh the requests for help even after a refusal: another member may have completed this request.
      this.help.ask();
    });
    for (const id of [18043, 18044] as const) this.onAnswer(id, [18040]);
    this.onReply(18045, () => this.help.ask());
    this.onAnswer(18046);
    this.onReply(18047, (records) => this.sendEvent('EVT47', records));
  }

  private hearDungeon(): void {
    const { dungeon } = this;
    this.onReply(18050, (chapters) => dungeon.setChapters(chapters));
    this.onReply(18051, (chapter) => this.sendEvent('EVT51', chapter));
    this.onReply(18052, (state) => dungeon.setOwnState(state));
    this.onReply(18053, (reply) => dungeon.attacked(this.isDone(reply), reply.hurt.dataNum));
    this.onAnswer(18055, [18052]);
    this.onAnswer(18056);
    this.onReply(18057, (reply) => {
      if (this.isDone(reply)) dungeon.bought(reply.type);
    });
    for (const id of [18058, 18059] as const)
      this.onReply(id, ({ res }) => {
        if (res === 1) this.snMsg(18052);
      });
  }
}
