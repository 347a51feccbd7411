import {
  CtrlBase,
  GlobalCtrl,
  openPlace,
  type Place,
  RedCtrl,
  SoundMgr,
  type ViewId,
  ViewMgr,
  type ViewUiBase,
} from '#framework';
import { entranceOf, places } from '#framework/places';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { SceneMgr } from '#render/SceneMgr';
import { CityCtrl } from '../city/CityCtrl';
import { CITY_SYSTEM_RED_MAIN } from '../city/NCityConst';
import { hubPort } from '../hubPort';
import { type FuncGroup, funcGroup, MAIN_WINDOWS, type MainEvents } from './MainConst';
import { MainModel } from './MainModel';

const FIGHT_ICON_EFFECT = 1000081;
const REWARD_POPUP = 'backpackGetAwardTipsUi';

const TAB_PLACES: Partial<Record<FuncGroup, Place>> = {
  [funcGroup.lilian]: 'trainingHub',
  [funcGroup.guild]: 'guild',
  [funcGroup.vip]: 'vipTab',
};

/** Switches between the main screens, and controls the top and bottom bars. */
export class MainCtrl extends CtrlBase<MainEvents> {
  override readonly model = new MainModel();
  private current: FuncGroup = funcGroup.city;
  /** The main screen that is visible. `current` may already be the next one, which is still loading. */
  private shown: FuncGroup = funcGroup.city;
  /** What a fight has covered: the main screen, and the views that were open with it. */
  private covered: { group: FuncGroup; screens: ViewUiBase[] } | undefined;
  /** Calls that wait for the end of the current fight, because they would give away how it ends. */
  private untold: (() => void)[] = [];

  override clearCtrlState(): void {
    this.current = this.shown = funcGroup.city;
    this.covered = undefined;
    this.untold = [];
  }

  /** Opens a main screen. Those that are windows still have to load; they complete the selection with `enterWindow`. */
  selectMainFunc(group: FuncGroup): void {
    // A fight is using the campaign's tab, and the screens that it covers must stay. Only close what has opened above
    // it.
    if (group === funcGroup.fight && this.isCurFunc(group) && this.covered !== undefined) {
      ViewMgr.gInst().closeNewer();
      this.sendEvent('campaignShowing');
      return;
    }
    const place = TAB_PLACES[group];
    // If no feature provides the place yet, only say so, and stay on the current screen.
    if (place && !places.get(place)) {
      openPlace(place);
      return;
    }
    this.current = group;
    if (group === funcGroup.hero) hubPort.openHeroes();
    // The windows of the bag and of the heroes have to load their files first.
    else if (group === funcGroup.bag) BackpackCtrl.gInst().openBagSys();
    else if (group === funcGroup.guild || group === funcGroup.vip) openPlace(place);
    else this.confirmSelectMainFunc(group);
    ViewMgr.gInst().getViewByName('mainUpUi')?.checkTipsShow();
  }

  /**
   * Announces that a link is opening a window that is a main screen. The window completes the selection with
   * `enterWindow`.
   */
  expectMainFunc(group: FuncGroup): void {
    this.current = group;
  }

  /** Completes a selection, unless the player has selected another main screen since. */
  confirmSelectMainFunc(group: FuncGroup): void {
    if (group !== this.current) return;
    this.shown = group;
    this.switchSounds(group === funcGroup.fight);
    SceneMgr.gInst().node.visible = false;
    this.setMainUpVisible(true);
    if (group === funcGroup.fight) this.showCampaign();
    else if (group === funcGroup.city) this.showCity();
    else if (group === funcGroup.lilian) this.showTrainingHub();
    this.sendEvent('updateFuncSelectEvent', group);
  }

  /**
   * Call this when a window that is a main screen has been created: it closes the other views and completes the
   * selection. If the player has gone elsewhere meanwhile, it closes the window and returns false.
   */
  enterWindow(id: ViewId): boolean {
    const group = MAIN_WINDOWS[id];
    if (group === undefined || !this.isCurFunc(group)) {
      this.closeView(id);
      return false;
    }
    const views = ViewMgr.gInst();
    // If a reward popup has opened meanwhile, keep it, since the player hasn't read it yet. If a link has hidden it,
    // close it with the other views.
    const isReading = views.shownViews.some(({ viewId }) => viewId === REWARD_POPUP);
    views.closeExceptPointView(id, isReading ? REWARD_POPUP : id);
    this.confirmSelectMainFunc(group);
    return true;
  }

  /** Call this when a window can't be loaded. If it was the selected main screen, the visible one stays selected. */
  missMainFunc(id: ViewId): void {
    if (MAIN_WINDOWS[id] === this.current) this.current = this.shown;
  }

  /**
   * Call this when a fight starts. The fight takes over the screen and the campaign's tab, and the open views wait
   * below it.
   */
  cover(screen: { withDialogs: boolean }): void {
    const views = ViewMgr.gInst();
    // In a match of several fights, keep what the first one has covered, unless the player has gone elsewhere since.
    if (this.covered === undefined || !this.isCurFunc(funcGroup.fight)) {
      this.covered = { group: this.current, screens: views.shownScreens };
    }
    views.setAside(screen);
    // This change of power came before the fight, so it is no longer news after it.
    this.closeUpView('changePowerUi');
    SceneMgr.gInst().node.visible = true;
    this.markTab(funcGroup.fight);
    this.setMainUpVisible(false);
  }

  /**
   * Call this when a fight is over. It brings back the views that the fight has covered, and returns them. A player who
   * has left the fight by the bottom bar stays there. If the player had left and returned, the screens are opened anew.
   */
  uncover(): ViewUiBase[] {
    const { covered } = this;
    this.covered = undefined;
    for (const tell of this.untold.splice(0)) tell();
    if (!covered || !this.isCurFunc(funcGroup.fight)) return [];
    const { group, screens } = covered;
    const views = ViewMgr.gInst().bringBack();
    if (views.length === 0) {
      this.selectMainFunc(group);
      ViewMgr.gInst().reopen(screens);
      return [];
    }
    SceneMgr.gInst().node.visible = group === funcGroup.fight;
    this.markTab(group);
    this.setMainUpVisible(true);
    return views;
  }

  /** Whether the player is watching a fight. A fight can also go on while another main screen is open. */
  get isWatchingFight(): boolean {
    return this.isCurFunc(funcGroup.fight) && hubPort.isFighting();
  }

  /** Takes a player who is watching a fight to the city. The fight goes on in the background. */
  leaveFight(): void {
    if (this.covered !== undefined && this.isCurFunc(funcGroup.fight)) this.selectMainFunc(funcGroup.city);
  }

  /** Calls `tell` now, or after the current fight. Use it for news that would give away how the fight ends. */
  tellAfterFight(tell: () => void): void {
    if (this.covered === undefined && !hubPort.isFighting()) tell();
    else this.untold.push(tell);
  }

  /** The player no longer has access to these screens, so don't bring them back after the fight either. */
  forgetScreens(ids: readonly ViewId[]): void {
    const { covered } = this;
    if (covered) covered.screens = covered.screens.filter(({ viewId }) => viewId && !ids.includes(viewId));
  }

  getSelectFuncIndex(): FuncGroup {
    return this.current;
  }

  isCurFunc(group: FuncGroup): boolean {
    return group === this.current;
  }

  /** Shows or hides the top bar. */
  setMainUpVisible(visible: boolean): void {
    this.sendEvent('MAIN_UP_VISIBLE_EVT', visible);
  }

  setFuncRedPointVisible(group: FuncGroup, visible: boolean): void {
    this.tellAfterFight(() => this.sendEvent('SET_MAIN_UP_BTN_VISIBLE', group, visible));
  }

  /** Updates the dot on the city's button in the bottom bar, which is lit while anything in the city has a dot. */
  checkCityBtnRed(): void {
    this.setFuncRedPointVisible(funcGroup.city, RedCtrl.gInst().getRedDotIsShow(CITY_SYSTEM_RED_MAIN));
  }

  initFightIconEffect(): void {
    const node = GlobalCtrl.gInst().res.getAnimation(FIGHT_ICON_EFFECT);
    if (node) this.sendEvent('MAIN_INIT_FIGHT_EFFECT_EVT', node);
  }

  /** Lets a part of the top bar pulse: the portrait for 1 (experience), or the balance for 2 (gold) and 4 (coins). */
  sendTvlEft(baseId: number): void {
    this.sendEvent('EVT1', baseId);
  }

  /** Updates the red dot on the coins, which says that the player can levy a tax. */
  uptTaxRed(): void {
    this.sendEvent('EVT2', hubPort.isTaxRed());
  }

  /** Handles text typed into the chat strip. It is not sent anywhere; "opengm" opens the developer panel. */
  sendTalkChat(text: string): void {
    if (text === 'opengm') openPlace('developerPanel');
  }

  /** Call this when the campaign has reached another stage. If a fight is running, the news waits for its end. */
  reachStage(): void {
    this.tellAfterFight(() => this.sendEvent('stageReached'));
  }

  private markTab(group: FuncGroup): void {
    this.current = this.shown = group;
    this.switchSounds(group === funcGroup.fight);
    this.sendEvent('updateFuncSelectEvent', group);
  }

  private switchSounds(isCampaign: boolean): void {
    const sounds = SoundMgr.gInst();
    sounds.playMusic(isCampaign ? 'fight' : 'city');
    sounds.removeMusicCache(isCampaign ? 'city' : 'fight');
    if (isCampaign) sounds.resumeAllSkillSound();
    else sounds.quietAllSkillSound();
  }

  private showCampaign(): void {
    const views = ViewMgr.gInst();
    views.closeExceptMainView();
    this.sendEvent('campaignShowing');
    SceneMgr.gInst().node.visible = true;
    hubPort.openCampaign();
    if (!hubPort.isFighting()) return;
    // A fight that began while the player was elsewhere covers the campaign only now.
    this.covered ??= { group: funcGroup.fight, screens: [] };
    const campaign = views.getViewByName('hangupUi');
    if (campaign) campaign.visible = false;
    this.setMainUpVisible(false);
  }

  private showCity(): void {
    ViewMgr.gInst().closeExceptMainView();
    CityCtrl.gInst().showCityView();
  }

  private showTrainingHub(): void {
    ViewMgr.gInst().closeExceptMainView();
    // Don't open it as a link: that would cover the views that have just reappeared.
    entranceOf('trainingHub').open();
  }
}
