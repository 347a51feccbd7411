/*
 * Keeps the player's settings and looks in step with the server and passes changes on to the
 * windows as events. Settings live in one object that exists once reply 11101 has arrived; a
 * change edits it and sends it back whole. Looks live in the model: asking for a list or wearing a
 * look just sends a request, and the reply handlers update the model and raise the event. The
 * handlers from regNetLit must therefore be registered before requests are made. The remaining
 * methods open windows, or gather data from other controllers and the platform for them.
 */
import { CtrlBase, GlobalCtrl, RoleCtrl, SoundMgr, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { bonesNameOf } from '#looks/catalogues';
import type { int64, RecvRecord } from '#net/protocol';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { ESubmitType } from '#platform/PlatformConst';
import { PlatformMgr } from '#platform/PlatformMgr';
import { UpdateCtrl } from '#platform/update/UpdateCtrl';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { LookTab, withGained } from './looks/lookRules';
import { type PlayerSettings, parseSettings, SettingConst } from './SettingConst';
import { type ChatRecord, type InformTarget, type SettingEvents, SettingModel } from './SettingModel';

const SHEETS = ['setting.json'];

/** The request that fetches a list of looks, by tab of the appearance window. */
const LIST_REQUESTS = [12231, 12221, 12241, 12211, 12251] as const;
/** The request that puts on a look, by tab of the appearance window. */
const WEAR_REQUESTS = [12232, 12223, 12242, 12213, 12253] as const;

/** The player's settings and looks, and the requests that the service windows send. */
export class SettingCtrl extends CtrlBase<SettingEvents> {
  override readonly model = new SettingModel();
  /** Undefined until the server has sent the settings. Until then no change is saved. */
  private settings: PlayerSettings | undefined;
  /**
   * Set before the report form is shown and read once the form exists. Closing the form leaves it
   * in place; clearCtrlState removes it.
   */
  private informTarget: InformTarget | undefined;

  override regNetLit(): void {
    // A reply without a record becomes an empty text, which parses to empty settings, so the
    // defaults are still applied and saved.
    this.aNetLit(11101, ({ netData }) => this.recvGetSysSetInfo(netData?.content ?? ''));
    for (const id of [11130, 11131] as const) this.onReply(id, ({ msg }) => this.showTips(msg));
    this.onAccepted(12076, () => this.sendEvent('SCMD_12076'));
    this.onAccepted(12095, () => {
      this.showTips('举报成功');
      this.closeRoleInformUi();
    });
    for (const id of [12201, 12202] as const) this.onReply(id, (looks) => RoleCtrl.gInst().updateLookInfo(looks));
    this.regLikenesses();
    this.regTitlesAndBorders();
    this.regBubbles();
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(11101);
  }

  /**
   * Dropping the settings also stops saving until the next 11101, so values of the previous
   * session cannot be written over newly loaded ones.
   */
  override clearCtrlState(): void {
    this.settings = undefined;
    this.informTarget = undefined;
    this.model.clear();
  }

  // Settings

  getSysSetValue<Key extends keyof PlayerSettings>(key: Key): PlayerSettings[Key] {
    // Undefined can mean two things: the settings have not arrived, or this key has no saved
    // value.
    return this.settings?.[key];
  }

  /**
   * Sends the whole object, including keys this code does not know, so that they survive a save.
   * With {"music":true} held, setting rfScale to 2 sends {"music":true,"rfScale":2}.
   */
  setSysSetValue<Key extends keyof PlayerSettings>(key: Key, value: PlayerSettings[Key]): void {
    if (!this.settings || value === undefined) return;
    this.settings[key] = value;
    this.snMsg(11102, { content: JSON.stringify(this.settings) });
  }

  /**
   * The music switches at once even if the settings have not arrived; in that case just the save
   * is dropped.
   */
  changeMusic(isOn: boolean): void {
    playMusic(isOn);
    this.setSysSetValue(SettingConst.SET_MUSIC, isOn);
  }

  changeSound(isOn: boolean): void {
    playSounds(isOn);
    this.setSysSetValue(SettingConst.SET_SOUND, isOn);
  }

  private recvGetSysSetInfo(content: string): void {
    // Must come before the defaults below, because setSysSetValue ignores changes while there are
    // no settings.
    this.settings = parseSettings(content);
    const { rfScale, music, sound, bqksqh, bqkssj } = this.settings;
    const { treasure } = HeroCtrl.gInst();
    // A missing or zero value leaves the current speed as it is, whereas the two treasure flags
    // below are reset to false when missing.
    if (rfScale) GlobalCtrl.gInst().curSpeedIndex = rfScale;
    treasure.isKsqh = Boolean(bqksqh);
    treasure.isKssj = Boolean(bqkssj);
    // Compared with undefined so that a saved false stays off. A missing value is turned on and
    // saved, while a saved one is applied without sending it back.
    if (music === undefined) this.changeMusic(true);
    else playMusic(music);
    if (sound === undefined) this.changeSound(true);
    else playSounds(sound);
    // Sent after the defaults are filled in, so a listener that reads the settings now finds both
    // values.
    this.sendEvent('UPDATE_SETTING_MUSIC');
    this.sendEvent('UPDATE_SETTING_SOUND');
  }

  // Looks

  /** The name of a figure's skeleton; empty for an unknown figure. */
  getSkinBonesName(figureId: number): string {
    return bonesNameOf(figureId);
  }

  /** Requests the list of looks for a tab of the appearance window. */
  askLooks(tab: number): void {
    // A tab number outside the table gives undefined, and nothing is sent.
    const request = LIST_REQUESTS[tab];
    if (request) this.snMsg(request);
  }

  /**
   * Changes nothing locally. The look counts as worn when the accepting reply arrives, so a
   * refusal needs no undoing.
   */
  wearLook(tab: (typeof LookTab)[keyof typeof LookTab], id: number): void {
    this.snMsg(WEAR_REQUESTS[tab], { id });
  }

  /**
   * Handles the looks whose list names the worn one in cur_id. With cur_id 1, an accepted reply
   * for id 2 sets it to 2; a refused reply, or one that arrives before the list, changes nothing.
   */
  private regLikenesses(): void {
    for (const [list, wear] of [
      [12231, 12232],
      [12241, 12242],
    ] as const) {
      this.onReply(list, (record) => {
        this.model[`scmd${list}Data`] = record;
        this.sendEvent(`SCMD_${list}`);
      });
      this.onReply(wear, (reply) => {
        const held = this.model[`scmd${list}Data`];
        if (this.refused(reply) || !held) return;
        held.cur_id = reply.id;
        this.sendEvent(`SCMD_${wear}`, reply.id);
      });
    }
  }

  /**
   * Handles the looks that carry a worn mark, state 1, on the entry itself instead of one id for
   * the list. Changing what is worn therefore means rewriting the states of the entries.
   */
  private regTitlesAndBorders(): void {
    const { model } = this;
    for (const [list, takeOff, wear] of [
      [12211, 12212, 12213],
      [12221, 12222, 12223],
    ] as const) {
      // Recomputes the state of every entry in place, then announces the list. Without a list the
      // loop has nothing to do, but the event is still sent.
      const mark = (stateOf: (entry: { id: number; state: number }) => number) => {
        for (const entry of model[`scmd${list}Data`]?.arr ?? []) entry.state = stateOf(entry);
        this.sendEvent(`SCMD_${list}`);
      };
      this.onReply(list, (record) => {
        model[`scmd${list}Data`] = record;
        this.sendEvent(`SCMD_${list}`);
      });
      // Clears the mark of the named entry and leaves the others as they are.
      this.onAccepted(takeOff, (reply) => mark(({ id, state }) => (id === reply.id ? 0 : state)));
      this.onAccepted(wear, (reply) => {
        if (wear === 12213) this.showTips(reply.msg);
        // Marks the new look and unmarks the old one in a single pass: with look 1 worn, a reply
        // for id 2 turns states 1, 0 into 0, 1.
        mark(({ id }) => Number(id === reply.id));
      });
    }
    this.onReply(12214, (gained) => {
      // Set before the check for a list, so the red mark appears even if the titles have not been
      // loaded.
      model.setRedStatus('title', true);
      if (!model.scmd12211Data) return;
      // State 0 is meant for a title that is new to the list; one that is already worn keeps its
      // state 1 when gained again.
      model.scmd12211Data.arr = withGained(model.scmd12211Data.arr, { ...gained, state: 0 });
      this.sendEvent('SCMD_12211');
    });
    // The gained border is not merged into the held list. A fresh list is requested instead, and
    // just while the appearance window is visible.
    this.onReply(12224, () => {
      model.setRedStatus('headBorder', true);
      if (ViewMgr.gInst().viewIsVisible('changeLookUi')) this.askLooks(LookTab.headBorder);
    });
  }

  private regBubbles(): void {
    const { model } = this;
    // The one place where bubbles are stored, so the list stays ordered by id however it changed.
    // toSorted makes a new array and leaves the one passed in untouched.
    const keep = (list: RecvRecord<12251>) => {
      model.scmd12251Data = { ...list, arr: list.arr.toSorted((a, b) => a.id - b.id) };
      this.sendEvent('SCMD_12251');
    };
    this.onReply(12251, keep);
    this.onReply(12252, (gained) => {
      model.setRedStatus('bubble', true);
      if (model.scmd12251Data) keep({ ...model.scmd12251Data, arr: withGained(model.scmd12251Data.arr, gained) });
    });
    // A refusal shows the server's message and keeps the worn bubble; an acceptance that arrives
    // before the list has nothing to update.
    this.onReply(12253, ({ res, msg, id }) => {
      if (res !== 1) this.showTips(msg);
      else if (model.scmd12251Data) keep({ ...model.scmd12251Data, wear_id: id });
    });
  }

  // The requests of the service windows

  /** Sends a bug report or a suggestion. `type` is a `BugKind`. */
  send11130(type: number, title: string, text: string): void {
    this.snMsg(11130, { type, title, content: text + PlatformMgr.gInst().getAddContent() });
  }

  /** Redeems a gift code. */
  send11131(code: string): void {
    // An empty code is answered here with a tip, without asking the server.
    if (code) this.snMsg(11131, { no: code });
    else this.showTips('当前兑换码为空');
  }

  /** Sets the player's home city. */
  send12076(cid: number): void {
    this.snMsg(12076, { cid });
  }

  /** Reports another player. */
  send12095(roleId: int64, type: number, reason: string, evidence: string): void {
    this.snMsg(12095, { id: roleId, type, content: reason, evidence });
  }

  showChatRecord(record: ChatRecord): void {
    this.sendEvent('SHOW_MSG_RECORD', record);
  }

  // Windows

  openSettingUi(): void {
    this.showView('settingUi', SHEETS);
  }

  showChangeLookView(tab: number = LookTab.head): void {
    // Stored before the window is shown, so that the window can already find its starting tab in
    // the model.
    this.model.m_select_index = tab;
    this.showView('changeLookUi', SHEETS);
  }

  showHeadBorderTips(borderId: number): void {
    this.showView('headBorderTipsUi');
    this.sendEvent('SET_HEAD_BORDER_TIPS_DATA_EVT', borderId);
  }

  closeHeadBorderTips(): void {
    this.closeView('headBorderTipsUi');
  }

  closeChangeNameView(): void {
    this.closeView('changNameUi');
  }

  openCommitBugUi(): void {
    this.showView('commitBugUi');
  }

  openGiftExchangeUi(): void {
    this.showView('giftExchangeUi');
  }

  openRoleInformUi(target: InformTarget): void {
    // Close the form if it is still open, since it may contain what was written about another player.
    this.closeRoleInformUi();
    // Must be set before the form is shown, because exeRoleInformUi reads it as soon as the form
    // has been created.
    this.informTarget = target;
    this.showView('roleInformUi');
  }

  /**
   * Tells the report form whom it is about, and requests that player's messages. Call this when `roleInformUi` has been
   * created.
   */
  exeRoleInformUi(): void {
    if (!this.informTarget) return;
    this.sendEvent('SET_INFORM_EVT', this.informTarget);
    ChatCtrl.gInst().send10418(this.informTarget.roleId);
  }

  closeRoleInformUi(): void {
    this.closeView('roleInformUi');
  }

  openSerSetUi(): void {
    this.showView('serviceSettingUi');
  }

  /**
   * Says which parts of the customer-service window are visible. Call this when `serviceSettingUi` has been created.
   */
  eASerSetUi(): void {
    const { isShowKf, isAllKf } = UpdateCtrl.gInst();
    this.sendEvent('EVT2', { isShowKf, isAllKf });
  }

  /**
   * Collects what the customer-service window needs to identify the player, and sends nothing
   * while the role is unknown.
   */
  updateSerView(type: number): void {
    const { channelId: channel, channelGuidId: guid } = PlatformMgr.gInst();
    const role = RoleCtrl.gInst().getRoleInfo();
    if (!role) return;
    // Takes the part of the account before the first underscore: "abc_12" gives "abc", and an
    // account without an underscore is used whole.
    const [accountId = ''] = role.account.split('_');
    const { zone_name, name, rid } = role;
    this.sendEvent('EVT4', {
      serviceConfig: this.model.gSerCfg(channel),
      type,
      channel,
      guid,
      zone_name,
      name,
      accountId,
      role_id: rid.dataNum,
    });
  }

  getQuestionData(): void {
    this.sendEvent('EVT1', this.model.gQueCfg());
  }

  // These functions need the SDK of a distribution channel

  switchGame(): void {
    PlatformMgr.gInst().switchAccount();
  }

  exitGame(): void {
    const platform = PlatformMgr.gInst();
    if (platform.isOutside()) platform.quit();
    else this.showTips('进度已保存，直接关闭即可退出');
  }

  contactService(): void {
    this.submitRole(ESubmitType.service, '当前版本没有在线客服，请使用问题反馈');
  }

  enterForum(): void {
    this.submitRole(ESubmitType.community, '当前版本没有论坛');
  }

  /**
   * Hands the role to the platform for the given purpose. Without an outside platform or a loaded
   * role, the player sees the given text instead.
   */
  private submitRole(type: ESubmitType, withoutKit: string): void {
    const platform = PlatformMgr.gInst();
    const role = RoleCtrl.gInst().getRoleInfo();
    if (!platform.isOutside() || !role) {
      this.showTips(withoutKit);
      return;
    }
    const live = { roleVip: String(role.vip_lev), roleLv: String(role.lev), roleName: role.name };
    // The live values are spread last, so the current level, VIP level and name replace those in
    // the login data.
    platform.submitRoleInfo(type, { ...LoginCtrl.gInst().getSubmitRoleInfo(), ...live });
  }
}

/**
 * Touches the sound manager alone and saves nothing, which lets loaded settings be applied without
 * a save.
 */
const playMusic = (isOn: boolean) => (isOn ? SoundMgr.gInst().resumeMusic() : SoundMgr.gInst().quietMusic());

const playSounds = (isOn: boolean) => (isOn ? SoundMgr.gInst().resumeSound() : SoundMgr.gInst().quietSound());
