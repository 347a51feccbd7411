/*
 * Runs the siege's main screen. The constructor builds a marker for each city in the table,
 * connects the buttons and subscribes to the controller; from then on 'state' redraws the markers,
 * the notice and the deploy group, and 'rewards' redraws the side buttons. A timer redraws the
 * clock each second from the controller's last state. Dragging the map makes MapTiles load what
 * has come into view. The view itself remembers only whether the map has been positioned, which
 * notice was drawn last and the timer that folds it.
 */
import { convertActivityTime, format, getTimeFormat3, gLang, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { NetMgr } from '#net/NetMgr';
import { realmFlag } from '../../paintings';
import { Phase } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import type { SiegeState } from '../../SiegeEvents';
import { cities } from '../../tables';
import { CityMarker } from './CityMarker';
import { MapTiles } from './MapTiles';
import { skin } from './SiegeUi.skin';

/**
 * Text ids by phase. The battle phase is missing because drawClock formats its title with the
 * elapsed time; other phases without an entry get an empty title.
 */
const PHASE_TITLES: Record<number, number | undefined> = {
  [Phase.deploy]: 10616,
  [Phase.truce]: 10618,
  [Phase.over]: 10619,
};

/** How long the realm's notice covers the map before it folds up, in milliseconds. */
const READING_MS = 8000;

/** The siege's map, which the player can drag. It shows the phase, and has the buttons that open everything else. */
export class SiegeUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SiegeCtrl.gInst();
  private readonly tiles = this.parts.tileLayer.addChild(new MapTiles());
  /**
   * Keyed by city id, so that draw can find the marker for each city of a state.
   */
  private readonly markers = new Map(
    cities.rows().map((city) => [city.id, this.parts.cityLayer.addChild(new CityMarker(city))]),
  );
  private hasFocus = false;
  private notice: string | undefined;
  private stopReading: (() => void) | undefined;

  constructor() {
    super();
    const { parts, ctrl } = this;
    parts.noticeBtn.label = gLang(10613);
    parts.hintLab.text = gLang(10617);
    parts.mapScroll.on('change', this.showTiles, this);
    // The overview and the tiles on show stay registered with ResMgr until they are released.
    this.own(() => this.tiles.release());
    this.tap(parts.closeBtn, this.onHide);
    this.tap(parts.mapBtn, () => ctrl.opCcRUi());
    this.tap(parts.passBtn, () => ctrl.opSiegeZlSysUi());
    this.tap(parts.shopBtn, () => ctrl.openShop());
    this.tap(parts.rankBtn, () => ctrl.opSiegeRankUi());
    this.tap(parts.chatBtn, () => ctrl.openChat());
    this.tap(parts.ruleBtn, () => ctrl.showRules());
    this.tap(parts.legendBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(10627) }));
    this.tap(parts.thresholdBtn, () => ctrl.sd31917());
    this.tap(parts.deployBtn, () => ctrl.teams.opEmb());
    this.tap(parts.activityBtn, () => ctrl.rewards.opActRwd());
    for (const each of [parts.noticeBtn, parts.editBtn]) this.tap(each, () => ctrl.opNotice());
    this.tap(parts.foldBtn, () => this.showNotice(false));
    this.tap(parts.unfoldBtn, () => this.showNotice(true));
    this.aDEvtLit(ctrl, 'state', this.draw);
    this.aDEvtLit(ctrl, 'focus', this.focus);
    this.aDEvtLit(ctrl, 'rewards', this.drawRewards);
    this.every(1000, () => {
      // No state may have arrived yet when the timer first runs.
      if (ctrl.infoDt) this.drawClock(ctrl.infoDt);
    });
    // Draws what the controller already holds, without waiting for the next 'rewards' event.
    this.drawRewards();
  }

  override resize(width: number, height: number): void {
    super.resize(width, height);
    // Before the first focus the scroll position means nothing, and loading tiles for it would be
    // wasted.
    if (this.hasFocus) this.showTiles();
  }

  /** Moves the map to a city, but only once. Afterwards the map stays where the player has dragged it. */
  private focus(cityId: number): void {
    const { mapScroll } = this.parts;
    const city = cities.row(cityId);
    // An unknown city leaves hasFocus false, so a later call can still place the map.
    if (this.hasFocus || !city) return;
    this.hasFocus = true;
    // The scroller's width and height are read next and must be those of the finished layout.
    this.layoutNow();
    // Puts the city in the middle: at x 1000 in a scroller 700 wide, scrollX becomes 650.
    mapScroll.scrollX = city.x - mapScroll.width / 2;
    mapScroll.scrollY = city.y - mapScroll.height / 2;
    this.showTiles();
  }

  private showTiles(): void {
    const { scrollX, scrollY, width, height } = this.parts.mapScroll;
    this.tiles.look(scrollX, scrollY, width, height);
  }

  private showNotice(isShown: boolean): void {
    const { noticeGroup, foldBtn, unfoldBtn } = this.parts;
    noticeGroup.visible = foldBtn.visible = isShown;
    unfoldBtn.visible = !isShown;
    // Drops the earlier timer first. Otherwise it could fold a notice that the player has just
    // opened again.
    this.stopReading?.();
    this.stopReading = isShown ? this.after(READING_MS, () => this.showNotice(false)) : undefined;
  }

  private draw(state: SiegeState): void {
    const { parts } = this;
    const canSee = state.can_see === 1;
    const isDeployed = state.is_embattle === 1;
    // A city in the state without a row in the table has no marker and is skipped.
    for (const city of state.city_list) this.markers.get(city.city_id)?.show(city, canSee);
    parts.flagImg.source = realmFlag(state.my_realm);
    parts.leaderLab.text = state.leader_name ? format(gLang(10615), state.leader_zid, state.leader_name) : gLang(10614);
    parts.thresholdBtn.visible = parts.editBtn.visible = state.is_leader === 1;
    parts.noticeLab.text = state.annoucement || '暂无公告';
    parts.noticeLab.visible = canSee;
    parts.hiddenLab.visible = !canSee;
    // Opens the notice only when its text differs from the last one drawn, so that repeated states
    // don't unfold what the player has folded. The comparison must come before the new text is
    // stored.
    if (this.notice !== state.annoucement) this.showNotice(true);
    this.notice = state.annoucement;
    const isDeploying = state.status === Phase.deploy;
    parts.startLab.visible = isDeploying;
    // Let the player change the teams between two seasons, too: a hero can't be consumed while it is in a team.
    parts.deployGroup.visible = isDeploying || state.status === Phase.over;
    // The reminder is for the deploy phase alone; between seasons the button appears without it.
    parts.hintGroup.visible = parts.deployRed.visible = isDeploying && !isDeployed;
    parts.deployedMark.visible = isDeployed;
    this.countdown(parts.startLab, state.battle_s_time, {
      format: (left) => `${convertActivityTime(left)}后开战`,
      over: '即将开战',
    });
    this.drawClock(state);
    // The number of the player's realm serves as a city id here. After the map has been placed
    // once, the call does nothing.
    this.focus(state.my_realm);
  }

  private drawClock({ status, battle_s_time, end_time }: SiegeState): void {
    const { phaseLab, seasonLab } = this.parts;
    const now = NetMgr.gInst().getTime();
    const title = PHASE_TITLES[status];
    // Time since the battle began; it is used only in the battle phase, as before that the
    // difference would be negative.
    const fought = getTimeFormat3(now - battle_s_time);
    if (status === Phase.battle) phaseLab.text = format(gLang(10620), fought);
    else phaseLab.text = title ? gLang(title) : '';
    // Both conditions are needed: the end time can pass while the last state still holds an open
    // phase, and the clock then has to switch over without a new state.
    const isOn = status !== Phase.closed && end_time > now;
    seasonLab.text = isOn ? gLang(10611) + getTimeFormat3(end_time - now) : gLang(10610);
  }

  private drawRewards(): void {
    const { passRed, activityGroup, activityRed, activityLab } = this.parts;
    const { pass, activity, isActivityRed } = this.ctrl.rewards;
    passRed.visible = pass.isRed;
    activityGroup.visible = activity !== undefined;
    activityRed.visible = isActivityRed;
    // With no activity the end time is 0, but the label is then hidden along with its group.
    this.countdown(activityLab, activity?.end_time ?? 0, { over: '已结束' });
  }
}
