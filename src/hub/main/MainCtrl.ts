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
  /** The main screen that a fight has covered, and the views that were open with that screen. */
  private covered: { group: FuncGroup; screens: ViewUiBase[] } | undefined;
  /** Functions to call after the current fight. Called earlier, they would give away how it ends. */
  private untold: (() => void)[] = [];

  override clearCtrlState(): void {
    this.current = this.shown = funcGroup.city;
    this.covered = undefined;
    this.untold = [];
  }

  /**
   * Opens a main screen. If the screen is a window, it first has to load, and then completes the selection with
   * `enterWindow`.
   */
  selectMainFunc(group: FuncGroup): void {
    // During a fight, the campaign's tab shows the fight. Keep the screens that the fight covers, and close only what
    // has opened in front of it.
    if (group === funcGroup.fight && this.isCurFunc(group) && this.covered !== undefined) {
      ViewMgr.gInst().closeNewer();
      this.sendEvent('campaignShowing');
      return;
    }
    const place = TAB_PLACES[group];
    // If no feature has registered this main screen yet, only show a tip, and stay on the current screen.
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
   * Selects a main screen whose window is being opened by a link. Once the window has loaded, it completes the
   * selection with `enterWindow`.
   */
  expectMainFunc(group: FuncGroup): void {
    this.current = group;
  }

  /** Shows the main screen that was selected, unless the player has selected another one since. */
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
   * Closes the other views and completes the selection of a main screen that is a window. Call this when the window has
   * been created. If the player has gone elsewhere meanwhile, it closes the window instead, and returns false.
   */
  enterWindow(id: ViewId): boolean {
    const group = MAIN_WINDOWS[id];
    if (group === undefined || !this.isCurFunc(group)) {
      this.closeView(id);
      return false;
    }
    const views = ViewMgr.gInst();
    // Keep a reward popup that has opened while the window was loading, since the player hasn't read it yet. A popup
    // that a link has hidden closes with the other views.
    const isReading = views.shownViews.some(({ viewId }) => viewId === REWARD_POPUP);
    views.closeExceptPointView(id, isReading ? REWARD_POPUP : id);
    this.confirmSelectMainFunc(group);
    return true;
  }

  /**
   * Keeps the visible main screen selected if the next one can't be loaded. Call this when any window fails to load.
   */
  missMainFunc(id: ViewId): void {
    if (MAIN_WINDOWS[id] === this.current) this.current = this.shown;
  }

  /**
   * Makes room for a fight: hides the open screens, and with `withDialogs` the dialogs too, and selects the campaign's
   * tab. Call this when the fight starts.
   */
  cover(screen: { withDialogs: boolean }): void {
    const views = ViewMgr.gInst();
    // If a match has several fights, keep the screens that the first fight has covered, unless the player has gone
    // elsewhere since.
    if (this.covered === undefined || !this.isCurFunc(funcGroup.fight)) {
      this.covered = { group: this.current, screens: views.shownScreens };
    }
    views.setAside(screen);
    // Close the notice of a power change. It is older than the fight, so it would no longer be news afterwards.
    this.closeUpView('changePowerUi');
    SceneMgr.gInst().node.visible = true;
    this.markTab(funcGroup.fight);
    this.setMainUpVisible(false);
  }

  /**
   * Brings back the views that a fight has covered, and returns them. Call this when the fight is over. If the player
   * has left the fight by the bottom bar, the current screen stays. If the player has left and returned, the covered
   * screens were closed, so they are opened anew.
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

  /**
   * Makes sure that the end of a fight doesn't bring back these screens. Call this when the player has lost access to
   * them.
   */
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

  /** Announces that the campaign shows a stage, which may be a new one. During a fight, the news waits for its end. */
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
    // If the fight began while the player was on another main screen, it covers the campaign only now.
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
    // Open the training hub directly. `openPlace` would treat it as a link, and let it cover the views that have just
    // reappeared.
    entranceOf('trainingHub').open();
  }
}
