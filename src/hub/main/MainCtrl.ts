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

/** Switches between the main screens, and drives the bars of the main frame. */
export class MainCtrl extends CtrlBase<MainEvents> {
  override readonly model = new MainModel();
  private current: FuncGroup = funcGroup.city;
  /** The main screen on show, while the current one may still be loading. */
  private shown: FuncGroup = funcGroup.city;
  /** The main screen that a fight has taken the place of, and the screens that were open with it. */
  private covered: { group: FuncGroup; screens: ViewUiBase[] } | undefined;
  private untold: (() => void)[] = [];

  override clearCtrlState(): void {
    this.current = this.shown = funcGroup.city;
    this.covered = undefined;
    this.untold = [];
  }

  /** Opens a main screen. One that is a window confirms its selection from its after-open hook. */
  selectMainFunc(group: FuncGroup): void {
    // The fight on the screen has taken this tab, and what it covers still waits.
    if (group === funcGroup.fight && this.isCurFunc(group) && this.covered !== undefined) {
      ViewMgr.gInst().closeNewer();
      this.sendEvent('campaignShowing');
      return;
    }
    const place = TAB_PLACES[group];
    // A screen that no feature has brought only says so.
    if (place && !places.get(place)) {
      openPlace(place);
      return;
    }
    this.current = group;
    if (group === funcGroup.hero) hubPort.openHeroes();
    // The bag's window, like the heroes', loads its sheets first.
    else if (group === funcGroup.bag) BackpackCtrl.gInst().openBagSys();
    else if (group === funcGroup.guild || group === funcGroup.vip) openPlace(place);
    else this.confirmSelectMainFunc(group);
    ViewMgr.gInst().getViewByName('mainUpUi')?.checkTipsShow();
  }

  /** Has the bar follow a link to a window that is a main screen. The window confirms it, as after a selection. */
  expectMainFunc(group: FuncGroup): void {
    this.current = group;
  }

  /** Completes a selection, unless a later one has overtaken it. */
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
   * After a window that is a main screen is created: it takes the stage. Tells whether it has; not when it has come too late,
   * because another screen or a fight has been shown meanwhile.
   */
  enterWindow(id: ViewId): boolean {
    const group = MAIN_WINDOWS[id];
    if (group === undefined || !this.isCurFunc(group)) {
      this.closeView(id);
      return false;
    }
    const views = ViewMgr.gInst();
    // A reward that has come up while it loaded is still to be read. One that a link has hidden goes with the rest.
    const isReading = views.shownViews.some(({ viewId }) => viewId === REWARD_POPUP);
    views.closeExceptPointView(id, isReading ? REWARD_POPUP : id);
    this.confirmSelectMainFunc(group);
    return true;
  }

  /** A window can't be had. If it is the main screen that was selected, the one on show stays the current one. */
  missMainFunc(id: ViewId): void {
    if (MAIN_WINDOWS[id] === this.current) this.current = this.shown;
  }

  /** A fight takes the screen, on the campaign's tab. What is open waits beneath it, just as it is. */
  cover(screen: { withDialogs: boolean }): void {
    const views = ViewMgr.gInst();
    // The next fight of a match finds the campaign's tab taken, unless the player has gone elsewhere meanwhile.
    if (this.covered === undefined || !this.isCurFunc(funcGroup.fight)) {
      this.covered = { group: this.current, screens: views.shownScreens };
    }
    views.setAside(screen);
    // A change that came before the fight is no news after it.
    this.closeUpView('changePowerUi');
    SceneMgr.gInst().node.visible = true;
    this.markTab(funcGroup.fight);
    this.setMainUpVisible(false);
  }

  /**
   * The fight is over, and what it has covered comes back: these views. A player who has left the fight by the bar stays
   * there. For one who has returned to it the screens are opened anew.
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

  /** A fight may also go on beneath another screen. */
  get isWatchingFight(): boolean {
    return this.isCurFunc(funcGroup.fight) && hubPort.isFighting();
  }

  /** A player who watches a fight is led elsewhere, and the fight goes on unseen. */
  leaveFight(): void {
    if (this.covered !== undefined && this.isCurFunc(funcGroup.fight)) this.selectMainFunc(funcGroup.city);
  }

  /** Tells of something that a fight may have brought: not before its end, or the outcome would be known. */
  tellAfterFight(tell: () => void): void {
    if (this.covered === undefined && !hubPort.isFighting()) tell();
    else this.untold.push(tell);
  }

  /** These screens are closed to the player, so the end of a fight does not bring them back either. */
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

  /** The city's button shows a dot while anything in the city does. */
  checkCityBtnRed(): void {
    this.setFuncRedPointVisible(funcGroup.city, RedCtrl.gInst().getRedDotIsShow(CITY_SYSTEM_RED_MAIN));
  }

  initFightIconEffect(): void {
    const node = GlobalCtrl.gInst().res.getAnimation(FIGHT_ICON_EFFECT);
    if (node) this.sendEvent('MAIN_INIT_FIGHT_EFFECT_EVT', node);
  }

  /** Pulses the part of the top bar that shows a money: 1 the head, 2 gold, 4 coins. */
  sendTvlEft(baseId: number): void {
    this.sendEvent('EVT1', baseId);
  }

  /** Refreshes the tax dot on the coins. */
  uptTaxRed(): void {
    this.sendEvent('EVT2', hubPort.isTaxRed());
  }

  /** What is typed into the chat strip goes nowhere, but for the word that opens the developer panel. */
  sendTalkChat(text: string): void {
    if (text === 'opengm') openPlace('developerPanel');
  }

  /** The campaign has come to another stage, which a fight may have brought. */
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
    // No link, which would cover what a closed screen has just revealed.
    entranceOf('trainingHub').open();
  }
}
