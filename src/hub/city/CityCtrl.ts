import { assign } from '#engine/assign';
import {
  type AnimationNode,
  activityStatus,
  CtrlBase,
  EFunOpenLevel,
  GlobalCtrl,
  openPlace,
  RedCtrl,
  RoleCtrl,
} from '#framework';
import { entranceOf } from '#framework/places';
import type { RecvRecord } from '#net/protocol';
import { PlatformMgr } from '#platform/PlatformMgr';
import { GuideCtrl } from '../guide/GuideCtrl';
import { hubPort } from '../hubPort';
import { MainCtrl } from '../main/MainCtrl';
import { ActivityButtons } from './ActivityButtons';
import { activityEntries, buildingEntries, promptEntries, sideEntries } from './entries';
import {
  activityRedKey,
  buildingRedKey,
  CITY_HB_RED,
  CITY_SYSTEM_RED_LATER,
  CITY_SYSTEM_RED_MAIN,
  type CityEvents,
  EActivityId,
  EActType,
  EFuncType,
  type EPromptType,
  RED_PACKET_ACTIVITY,
  type RedPacket,
  SIDE_BUTTON_LEVELS,
  sideButtonRedKey,
} from './NCityConst';
import { activityIcons, channelGifts, cityEffects } from './tables';

const roleLevel = () => RoleCtrl.gInst().getRoleInfo()?.lev;

/**
 * Controls the city: its entrances and red dots, the red packet and the server's prompts. To show the button of a timed
 * feature, add it first, then set its time or text, and then its red dot; `setActivityBtn` does all three.
 */
export class CityCtrl extends CtrlBase<CityEvents> {
  /** The activity buttons; undefined until the server has sent the role record. */
  private buttons: ActivityButtons | undefined;
  private packet: RedPacket | undefined;
  private promptTypes: number[] = [];
  private offersChannelGift = false;
  private scroll: number | undefined;
  /** Whether the player has unfolded the activity buttons beyond the second row. */
  isUnfolded = false;

  override regNetLit(): void {
    this.onReply(19229, this.keepPacketEvent);
    this.onReply(19230, this.packetTaken);
    this.onReply(11203, ({ type_list }) => {
      this.promptTypes = type_list.map(({ type }) => type);
      this.sendEvent('E1', type_list);
    });
    RoleCtrl.gInst().model.on('update_role_attribute', this.onRoleAttribute, this);
  }

  /**
   * The server pushes the next day's red packet and new prompts only to players who are online, so ask for them after a
   * reconnect.
   */
  override finishAutoConnect(): void {
    this.packet = undefined;
    this.initHBData();
    this.snMsg(11203);
  }

  override clearCtrlState(): void {
    this.buttons = undefined;
    this.packet = undefined;
    this.promptTypes = [];
    this.scroll = undefined;
    this.isUnfolded = false;
    this.offersChannelGift = false;
  }

  showCityView(): void {
    this.showView('cityMainUi');
    this.showArenaRed();
    this.showSurveyBtn();
    this.showScsmBtn();
    this.showHBIcon();
    this.snMsg(11203);
    GuideCtrl.gInst().closeCampHd();
    this.sendEvent('shown');
  }

  /**
   * The position to which the player last scrolled the city, if any. While a guide of the tutorial is running, this is
   * 0, the left end.
   */
  get cityScrollH(): number | undefined {
    return GuideCtrl.gInst().isGuideIng ? 0 : this.scroll;
  }

  set cityScrollH(position: number | undefined) {
    this.scroll = position;
  }

  /** Creates the city's ambient animations, in place but not yet playing. The caller has to destroy them. */
  getCityEffects(): AnimationNode[] {
    return cityEffects.rows().flatMap(({ ani_id, offsetX, offsetY, scaleX, scaleY }) => {
      const node = GlobalCtrl.gInst().res.getAnimation(ani_id);
      return node ? assign(node, { x: offsetX, y: offsetY, scaleX, scaleY }) : [];
    });
  }

  /** Opens a building's feature. The caller checks first that the role has reached the building's level. */
  selectFunc(type: EFuncType): void {
    if (type !== EFuncType.key12 || !PlatformMgr.gInst().isOutside()) openPlace(buildingEntries[type]);
  }

  selectAction(type: EActType): void {
    openPlace(sideEntries[type]);
  }

  clickActivityBtn(id: number): void {
    openPlace(activityEntries[id]);
  }

  /** Opens the feature to which one of the city's prompts leads; `type` is an `EPromptType`. */
  cTsBtn(type: number): void {
    openPlace(promptEntries[type]);
  }

  /**
   * Shows the activity buttons, and creates them at the first call after a login. Does nothing until the server has
   * sent the role record.
   */
  initShowBtnList(): void {
    const level = roleLevel();
    if (level === undefined) return;
    if (!this.buttons) {
      // Begin without red dots: all features request their state now, and then set their dots again.
      RedCtrl.gInst().destroyRedDot(CITY_SYSTEM_RED_MAIN);
      const mayShow = (id: number) => id !== EActivityId.sfGift || this.sfGiftShow;
      this.buttons = new ActivityButtons(activityIcons.value ?? {}, level, mayShow);
    }
    this.showBtn();
    this.initHBData();
  }

  /** Shows or hides the activity buttons beyond the second row. */
  toggleFold(): void {
    this.isUnfolded = !this.isUnfolded;
    this.showBtn();
  }

  /** Shows an activity button as soon as the role has reached its level. */
  addAcivityBtn(id: EActivityId): void {
    if (this.buttons?.add(id, roleLevel() ?? 0)) this.showBtn();
  }

  /** Removes an activity button and its red dot. */
  delAcivityBtn(id: EActivityId): void {
    this.setAcivityBtnRed(id, false);
    this.buttons?.remove(id);
    this.showBtn();
  }

  /**
   * Sets everything about an activity button: whether it is shown, its red dot, and the server time (`until`) to which
   * it counts down.
   */
  setActivityBtn(id: EActivityId, isShown: boolean, { isRed = false, until = 0 } = {}): void {
    if (isShown) this.addAcivityBtn(id);
    this.setAcivityBtnTime(id, until);
    if (isShown) this.setAcivityBtnRed(id, isRed);
    else this.delAcivityBtn(id);
  }

  /** Makes an activity button count down to a server time. */
  setAcivityBtnTime(id: EActivityId, time: number, timeType = ''): void {
    const button = this.buttons?.setLabel(id, { is_showTime: true, time, timeType });
    if (button) this.sendEvent('SET_ACTIVITY_BTN_TIME_EVT', button);
  }

  /** Gives an activity button a fixed text instead of a countdown. */
  setActivyBtnDesc(id: EActivityId, desc: string, timeType = ''): void {
    const button = this.buttons?.setLabel(id, { is_showTime: false, desc, timeType });
    if (button) this.sendEvent('SET_ACTIVITY_BTN_DESC_EVT', button);
  }

  setAcivityBtnRed(id: number, isRed: boolean): void {
    const button = this.buttons?.setRed(id, isRed);
    if (!button) return;
    this.setRed(activityRedKey(id), isRed);
    this.sendEvent('SET_ACTIVITY_BTN_RED_EVT', button);
  }

  /** Sets the red dot of a building. */
  setFuncBtnRed(type: EFuncType, isRed: boolean): void {
    this.sendEvent('UPDATE_CITY_RED_EVT', type, isRed);
    this.setRed(buildingRedKey(type), isRed);
  }

  /** Sets the red dot of a side button. */
  setActBtnRed(type: EActType, isRed: boolean): void {
    this.sendEvent('UPDATE_RED_EVT', type, isRed);
    this.linkSideRed(type, isRed);
    MainCtrl.gInst().checkCityBtnRed();
  }

  setArenaRed(isRed: boolean): void {
    this.setFuncBtnRed(EFuncType.arena, isRed);
  }

  setAchieveActRed(isRed: boolean): void {
    this.setActBtnRed(EActType.achieveact, isRed);
  }

  showArenaRed(): void {
    this.setArenaRed(hubPort.isArenaRed());
  }

  /**
   * Whether to offer the gift of the player's distribution channel. The patch information says whether there is such an
   * offer.
   */
  get sfGiftShow(): boolean {
    return this.offersChannelGift && channelGifts.row(PlatformMgr.gInst().channelId) !== undefined;
  }

  set sfGiftShow(offered: boolean) {
    if (offered === this.offersChannelGift) return;
    this.offersChannelGift = offered;
    if (this.sfGiftShow) this.addAcivityBtn(EActivityId.sfGift);
    else this.delAcivityBtn(EActivityId.sfGift);
  }

  showSurveyBtn(): void {
    this.sendEvent('SHOW_SURVEY_BTN_EVT', !entranceOf('survey').refusal());
  }

  showSurevyView(): void {
    entranceOf('survey').open();
  }

  /** Shows the announcement icon if there is something to read, or hides it. */
  showScsmBtn(): void {
    this.sendEvent('SHOW_SCSM_BTN_EVT', !entranceOf('announcement').refusal());
  }

  /** Shows or hides the notice icon. */
  showGgIcon(shown: boolean): void {
    this.sendEvent('E2', shown);
  }

  setGldwrIcon(isCrossServer = false): void {
    this.sendEvent('GICON_EVT', isCrossServer);
  }

  /** Opens today's red packet, or says why the player can't have it. */
  showHBUi(): void {
    const { packet } = this;
    if (packet?.status !== activityStatus.open) return;
    if (packet.is_show === 0) this.showTips('不在可领取时间内！');
    else if (packet.is_reward === 1) this.showTips('今日已领取过红包！');
    else this.showView('hbUi');
  }

  /** Fills `hbUi` with today's red packet. Call this once the view has been created. */
  exeHBUi(): void {
    if (this.packet) this.sendEvent('HB_INIT_EVT', this.packet);
  }

  /** Claims today's red packet. */
  send19230(): void {
    this.snMsg(19230);
  }

  /** Whether the server's current prompts include this type. */
  gHasTsDt(type: EPromptType): boolean {
    return this.promptTypes.includes(type);
  }

  /** Tells the server that the player has followed a prompt. The server then withdraws the prompt. */
  sd11204(type: EPromptType): void {
    this.snMsg(11204, { type });
  }

  private showBtn(): void {
    if (this.buttons) this.sendEvent('SHOW_ACTIVITY_BTN_EVT', this.buttons.list);
  }

  private setRed(key: string, isRed: boolean): void {
    RedCtrl.gInst().setRedDotState(key, CITY_SYSTEM_RED_MAIN, isRed);
    MainCtrl.gInst().checkCityBtnRed();
  }

  /**
   * Sets a side button's red dot, or keeps its state if `isRed` is undefined. While the role's level is too low for the
   * button, its dot doesn't light the city's dot in the bottom bar.
   */
  private linkSideRed(type: EActType, isRed?: boolean): void {
    const isShown = (roleLevel() ?? 0) >= SIDE_BUTTON_LEVELS[type];
    const parent = isShown ? CITY_SYSTEM_RED_MAIN : CITY_SYSTEM_RED_LATER;
    RedCtrl.gInst().setRedDotState(sideButtonRedKey(type), parent, isRed);
  }

  private onRoleAttribute(field: string): void {
    if (field !== 'lev') return;
    for (const type of Object.values(EActType)) this.linkSideRed(type);
    MainCtrl.gInst().checkCityBtnRed();
    const opened = this.buttons?.reachLevel(roleLevel() ?? 0) ?? [];
    for (const { id, isRed } of opened) this.setAcivityBtnRed(id, isRed);
    if (opened.length > 0) this.showBtn();
    this.initHBData();
  }

  private initHBData(): void {
    if (!this.packet && (roleLevel() ?? 0) >= EFunOpenLevel.hb) this.snMsg(19229, { activity_id: RED_PACKET_ACTIVITY });
  }

  private showHBIcon(): void {
    const { packet } = this;
    const shown = !!packet && packet.status < activityStatus.end && packet.is_show !== 0 && packet.is_reward !== 1;
    const isRed = shown && packet.status === activityStatus.open;
    this.sendEvent('SCMD_19229', packet, shown, isRed);
    this.setRed(CITY_HB_RED, isRed);
  }

  private keepPacketEvent(packet: RedPacket): void {
    if (packet.res === 0) GlobalCtrl.gInst().showErrorMsg(packet.msg);
    this.packet = packet;
    this.showHBIcon();
  }

  private packetTaken({ res, msg }: RecvRecord<19230>): void {
    this.closeView('hbUi');
    if (res === 0) GlobalCtrl.gInst().showErrorMsg(msg);
    else if (this.packet) this.packet.is_reward = 1;
    this.showHBIcon();
  }
}
