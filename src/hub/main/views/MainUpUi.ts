import { Tween } from '#engine';
import {
  type AnimationNode,
  EBtnSoundType,
  EFunOpenLevel,
  RoleCtrl,
  SoundMgr,
  setComponentGray,
  ViewMgr,
  ViewUiBase,
} from '#framework';
import { entranceOf } from '#framework/places';
import type { UiElement } from '#ui';
import { hubPort } from '../../hubPort';
import { barMoney, DEFAULT_MONEYS, type FuncGroup, funcGroup, SCREEN_MONEYS } from '../MainConst';
import { MainCtrl } from '../MainCtrl';
import { EXP_BAR_WIDTH, skin, VIP_STAGE } from './MainUpUi.skin';

const HINT_LEVEL = 5;
const HINT_CHECK_MS = 200;
const VIP_LOOK = 5;
const FIRST_NAME_STYLE = 119;
const HIGHEST_OFFICE = 13;
/**
 * How long to wait before showing the role's new level and experience. After a fight, they arrive shortly before the
 * fight's record, and would give away how the fight ends.
 */
const RECORD_WAIT_MS = 300;

/** The main frame: the top bar, the bottom bar and the marquee. It stays open as long as the player is in the game. */
export class MainUpUi extends ViewUiBase.of(skin) {
  private readonly ctrl = MainCtrl.gInst();
  private readonly roles = RoleCtrl.gInst();
  /** The buttons of the bottom bar, in the order of `funcGroup`. */
  private readonly buttons = [
    this.parts.funcBtn1,
    this.parts.funcBtn2,
    this.parts.funcBtn3,
    this.parts.funcBtn4,
    this.parts.funcBtn5,
    this.parts.funcBtn6,
    this.parts.funcBtn7,
  ] as const;
  private readonly currencies = [this.parts.currencyGroup1, this.parts.currencyGroup2];
  private fightEffect: AnimationNode | undefined;
  private isGrowthDue = false;

  constructor() {
    super();
    const { ctrl, roles, parts } = this;
    for (const group of Object.values(funcGroup)) {
      const target = group === funcGroup.city ? parts.emptyBtn1 : this.buttons[group];
      this.tap(target, () => this.select(group), 1.06, EBtnSoundType.none);
    }

    this.aDEvtLit(ctrl, 'updateFuncSelectEvent', this.markSelected);
    this.aDEvtLit(ctrl, 'SET_MAIN_UP_BTN_VISIBLE', (group, shown) => {
      const dot = parts.funcRed[group];
      if (dot) dot.visible = shown;
    });
    this.aDEvtLit(ctrl, 'MAIN_UP_VISIBLE_EVT', (shown) => {
      parts.mainUpGroup.visible = shown;
    });
    this.aDEvtLit(ctrl, 'MAIN_INIT_FIGHT_EFFECT_EVT', (node) => {
      this.fightEffect = parts.fightEffect.addChild(node);
    });
    this.aDEvtLit(ctrl, 'CHAT_SHOW_NOTICE_SCROLL', (notice) => parts.noticeGroup.add(notice));
    this.aDEvtLit(ctrl, 'EVT1', this.pulse);
    this.aDEvtLit(ctrl, 'EVT2', (isRed) => {
      parts.currencyGroup1.isRed = isRed;
    });
    this.aDEvtLit(roles, 'update_role_attribute', () => {
      this.showRole();
      this.expectGrowth();
    });
    this.aDEvtLit(roles, 'update_role_data', this.showAll);
    this.aDEvtLit(roles, 'UPDATE_ROLE_LOOK', this.showLooks);
    this.aDEvtLit(ctrl, 'stageReached', this.showLocks);
    parts.head.onTap = () => entranceOf('settings').open();
    this.watchRed('settings', (isRed) => {
      parts.headRedImg.visible = isRed;
    });
    this.every(HINT_CHECK_MS, this.checkTipsShow);
    this.every(0, this.showMoneys);
    this.showAll();
  }

  /**
   * Shows or hides a hint that sends new players back to the campaign. It only appears in the city, at level
   * `HINT_LEVEL`.
   */
  checkTipsShow(): void {
    this.parts.txtGroup.visible =
      this.roles.getRoleInfo()?.lev === HINT_LEVEL &&
      !hubPort.isFighting() &&
      this.ctrl.isCurFunc(funcGroup.city) &&
      !this.hasScreenOverCity();
  }

  /** Whether a screen is open in front of the city. The hint would cover the last row of such a screen. */
  private hasScreenOverCity(): boolean {
    const views = ViewMgr.gInst().systemViews;
    return views[views.indexOf(this) - 1]?.viewId !== 'cityMainUi';
  }

  private select(group: FuncGroup): void {
    const lock = this.lockOf(group);
    if (lock) {
      ViewMgr.gInst().showTips(lock);
      return;
    }
    this.ctrl.selectMainFunc(group);
    SoundMgr.gInst().playSound(EBtnSoundType.voice2);
  }

  /** The reason why the player can't open a main screen yet; undefined if the screen is open. */
  private lockOf(group: FuncGroup): string | undefined {
    const level = this.roles.level;
    const below = (needed: number) => (level < needed ? `${needed}级解锁` : undefined);
    if (group === funcGroup.lilian) return below(EFunOpenLevel.lilian);
    if (group === funcGroup.guild) return below(EFunOpenLevel.guild);
    const stage = hubPort.stage();
    // While the stage is still unknown (0), assume that the screen is open, as it is for most players.
    if (group === funcGroup.vip && stage > 0 && stage < VIP_STAGE) return `主线${VIP_STAGE}关后解锁`;
    return undefined;
  }

  private markSelected(group: FuncGroup): void {
    // A selected button still takes taps: they close whatever has opened above its screen.
    for (const [index, button] of this.buttons.entries()) button.selected = index === group;
    const animated = group === funcGroup.fight && this.fightEffect?.isLoadFinish() === true;
    this.parts.funcBtn7.alpha = animated ? 0 : 1;
    this.parts.fightEffect.visible = animated;
    if (animated) this.fightEffect?.playAni(-1);
    else this.fightEffect?.stopAni();
  }

  private showAll(): void {
    this.showMoneys();
    this.showLooks();
    this.showRole();
    this.showGrowth();
  }

  private showRole(): void {
    const role = this.roles.getRoleInfo();
    const { nameLabel, fightLabel, vipLv } = this.parts;
    nameLabel.text = role?.name ?? '';
    fightLabel.text = String(role?.fc ?? 0);
    vipLv.text = String(role?.vip_lev ?? 0);
    for (const currency of this.currencies) currency.show();
    this.checkTipsShow();
  }

  private expectGrowth(): void {
    if (this.isGrowthDue) return;
    this.isGrowthDue = true;
    this.after(RECORD_WAIT_MS, () => {
      this.isGrowthDue = false;
      this.ctrl.tellAfterFight(() => this.showGrowth());
    });
  }

  private showGrowth(): void {
    const role = this.roles.getRoleInfo();
    const { levLabel, expImg } = this.parts;
    levLabel.text = role ? `Lv.${role.lev}` : '';
    expImg.width = role ? Math.min(1, role.exp.dataNum / role.exp_max.dataNum || 0) * EXP_BAR_WIDTH : 0;
    this.showLocks();
  }

  private showLocks(): void {
    const { openLevLab4, openLevLab5, openLevLab6 } = this.parts;
    for (const [group, label] of [
      [funcGroup.lilian, openLevLab4],
      [funcGroup.guild, openLevLab5],
      [funcGroup.vip, openLevLab6],
    ] as const) {
      const isLocked = this.lockOf(group) !== undefined;
      label.visible = isLocked;
      setComponentGray(this.buttons[group], !isLocked);
      const dot = this.parts.funcRed[group];
      if (dot) dot.alpha = isLocked ? 0 : 1;
    }
  }

  private showLooks(): void {
    const office = Math.min(this.roles.getLookInfoByType(VIP_LOOK)?.val ?? 0, HIGHEST_OFFICE);
    this.parts.nameLabel.style = `newfontStyle${FIRST_NAME_STYLE + office}`;
    this.loadVIcon(`office/${office}.png`, this.parts.officeImg);
    this.parts.head.updateData({ looks: this.roles.getRoleInfo()?.looks });
  }

  /**
   * Shows the money that fits the front screen. This runs every frame, because there are many ways to reach a screen.
   */
  private showMoneys(): void {
    const screen = ViewMgr.gInst().shownScreens.at(-1);
    const baseIds = (screen?.viewId && SCREEN_MONEYS[screen.viewId]) ?? DEFAULT_MONEYS;
    for (const [index, currency] of this.currencies.entries())
      if (currency.baseId !== baseIds[index]) currency.show(baseIds[index]);
  }

  private pulse(baseId: number): void {
    const { head, currencyGroup1, currencyGroup2 } = this.parts;
    const targets: Record<number, UiElement> = {
      [barMoney.exp]: head,
      [barMoney.coin]: currencyGroup1,
      [barMoney.gold]: currencyGroup2,
    };
    const target = targets[baseId];
    if (!target) return;
    Tween.remove(target);
    const times = (factor: number) => ({ scaleX: target.layoutScale * factor, scaleY: target.layoutScale * factor });
    Tween.of(target).to(times(1.03), 100).to(times(1), 100);
  }
}
