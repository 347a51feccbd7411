import { type DisplayObject, Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { EBtnSoundType, type GuideStep, RedCtrl, RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import { entranceOf } from '#framework/places';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import type { ActivityButton } from '../ActivityButtons';
import { placeButtons } from '../activityLayout';
import { CityCtrl } from '../CityCtrl';
import { CITY_SIZE, cityPlan } from '../cityPlan';
import { buildingRedKey, EActivityId, EActType, EFuncType, SIDE_BUTTON_LEVELS, sideButtonRedKey } from '../NCityConst';
import { ActivityBtnItem } from './ActivityBtnItem';
import { CityBuilding } from './CityBuilding';
import { CityIcon } from './CityIcon';
import { FOLD_TOP, skin } from './CityMainUi.skin';

const NOTICE_OPEN_LEV = 6;
/** How much of the screen's height the top and bottom bars take from the town. */
const BARS_HEIGHT = 156;

/** The side buttons from left to right. Those that open later are on the left, so that the others keep their places. */
const SIDE_BUTTONS = [
  [EActType.tactics, '战法'],
  [EActType.godAnimal, '神器'],
  [EActType.dgn, '龙脉'],
  [EActType.video, '录像'],
  [EActType.achieveact, '任务'],
  [EActType.friend, '好友'],
  [EActType.email, '邮件'],
  [EActType.recommondBattle, '阵容'],
  [EActType.rank, '排行'],
] as const;

const roleLevel = () => RoleCtrl.gInst().level;

const NEAR_END = 80;
const WALK_MS = 400;

/** The city: a town that scrolls sideways, with a building for each feature, and buttons that float above it. */
export class CityMainUi extends ViewUiBase.of(skin) {
  private readonly ctrl = CityCtrl.gInst();
  private readonly buildings = new Map<EFuncType, CityBuilding>();
  private readonly sideButtons = new Map<EActType, CityIcon>();
  /** The activity buttons by id. Removed buttons are only hidden, because the tutorial may be pointing at one. */
  private readonly activityItems = new Map<number, ActivityBtnItem>();
  /** The activity buttons beyond the second row. */
  private folded: readonly ActivityButton[] = [];

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.fitTown();
    this.addBuildings();
    this.addSideButtons();
    for (const effect of ctrl.getCityEffects()) parts.effectGroup.addChild(effect).playAni(-1);

    this.tap(parts.hbGroup, () => ctrl.showHBUi());
    this.tap(parts.foldBtn, () => ctrl.toggleFold());
    this.tap(parts.surveyGroup, () => ctrl.showSurevyView());
    this.tap(parts.scsmGroup, () => entranceOf('announcement').open());
    this.tap(parts.noticeGroup, () => LoginCtrl.gInst().notices.showGgUi());
    parts.funcScroll.on('change', () => {
      ctrl.cityScrollH = parts.funcScroll.scrollX;
      this.showWaysOn();
    });
    this.tap(parts.eastBtn, () => this.walkTo(this.eastEnd));
    this.tap(parts.westBtn, () => this.walkTo(0));
    this.listen();
    this.every(1000, () => {
      for (const item of this.activityItems.values()) item.timerHandler();
    });
  }

  /** Keeps the same building in the middle when the screen's size changes. */
  override resize(width: number, height: number): void {
    const { funcScroll } = this.parts;
    const middle = funcScroll.scrollX + funcScroll.width / 2;
    super.resize(width, height);
    this.fitTown();
    this.lookAt(middle - funcScroll.width / 2);
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    const target = super.guideTarget(step);
    if (target instanceof CityBuilding) this.bringIntoSight(target);
    // While the tutorial points at a building, hide the activity buttons. They may cover the building, and would take
    // the tap.
    this.parts.upGroup.visible = !(target instanceof CityBuilding);
    return target;
  }

  protected override onNextStep(step: GuideStep): void {
    this.parts.upGroup.visible = true;
    super.onNextStep(step);
  }

  override dropGuideStep(): void {
    this.parts.upGroup.visible = true;
    super.dropGuideStep();
  }

  protected override onCreate(): void {
    this.lookAt(this.ctrl.cityScrollH ?? this.mainStreet);
    this.showLevel();
    this.ctrl.initShowBtnList();
  }

  private listen(): void {
    const { ctrl, parts } = this;
    const roles = RoleCtrl.gInst();
    const refresh = ({ id }: ActivityButton) => {
      this.activityItems.get(id)?.refresh();
      this.markFold();
    };
    const showing = (part: DisplayObject) => (visible: boolean) => assign(part, { visible });
    this.aDEvtLit(ctrl, 'SHOW_ACTIVITY_BTN_EVT', this.showActivityButtons);
    this.aDEvtLit(ctrl, 'SET_ACTIVITY_BTN_TIME_EVT', refresh);
    this.aDEvtLit(ctrl, 'SET_ACTIVITY_BTN_DESC_EVT', refresh);
    this.aDEvtLit(ctrl, 'SET_ACTIVITY_BTN_RED_EVT', refresh);
    this.aDEvtLit(ctrl, 'UPDATE_CITY_RED_EVT', (type, isRed) => {
      this.buildings.get(type)?.setRed(isRed);
      this.showWaysOn();
    });
    this.aDEvtLit(ctrl, 'UPDATE_RED_EVT', (type, isRed) => this.sideButtons.get(type)?.setRed(isRed));
    this.aDEvtLit(ctrl, 'SHOW_SURVEY_BTN_EVT', showing(parts.surveyGroup));
    this.aDEvtLit(ctrl, 'SHOW_SCSM_BTN_EVT', showing(parts.scsmGroup));
    this.aDEvtLit(ctrl, 'E2', (shown) => showing(parts.noticeGroup)(shown && roleLevel() >= NOTICE_OPEN_LEV));
    this.aDEvtLit(ctrl, 'GICON_EVT', (isCrossServer) => {
      const war = this.activityItems.get(EActivityId.guideWar);
      if (war) war.parts.icon.source = isCrossServer ? 'zc_icon_kfjtz' : 'zc_icon_jtz';
    });
    this.aDEvtLit(ctrl, 'SCMD_19229', (_packet, shown, isRed) => this.showRedPacket(shown, isRed));
    this.aDEvtLit(ctrl, 'E1', (prompts) => {
      parts.cp1.items = prompts;
      parts.cp2.visible = prompts.length > 0;
    });
    this.aDEvtLit(roles, 'update_role_data', this.showLevel);
    this.aDEvtLit(roles, 'update_role_attribute', (field) => {
      if (field === 'lev') this.showLevel();
    });
  }

  /** Scales the town to the screen's height. On a taller screen it is larger, so less of its width is visible. */
  private fitTown(): void {
    const scale = (this.height - BARS_HEIGHT) / CITY_SIZE.height;
    assign(this.parts.funcScroll, { scaleX: scale, scaleY: scale, width: this.width / scale });
    this.showWaysOn();
  }

  /** The scroll position at which the city opens, with the general's office in the middle of the screen. */
  private get mainStreet(): number {
    return cityPlan[EFuncType.generalOffice].x - this.parts.funcScroll.width / 2;
  }

  private get eastEnd(): number {
    return CITY_SIZE.width - this.parts.funcScroll.width;
  }

  /** Shows an arrow at each edge beyond which there is more of the town. */
  private showWaysOn(): void {
    const { funcScroll, eastBtn, westBtn } = this.parts;
    eastBtn.visible = funcScroll.scrollX < this.eastEnd - NEAR_END;
    westBtn.visible = funcScroll.scrollX > NEAR_END;
    const marked = [...this.buildings.values()].filter(({ isRed }) => isRed).map(({ x, width }) => x + width / 2);
    eastBtn.parts.red.visible = marked.some((x) => x > funcScroll.scrollX + funcScroll.width);
    westBtn.parts.red.visible = marked.some((x) => x < funcScroll.scrollX);
  }

  private lookAt(scrollX: number): void {
    this.parts.funcScroll.scrollX = scrollX;
    this.showWaysOn();
  }

  private walkTo(scrollX: number): void {
    this.ctrl.cityScrollH = scrollX;
    Tween.remove(this.parts.funcScroll);
    Tween.of(this.parts.funcScroll)
      .to({ scrollX }, WALK_MS, Ease.quadOut)
      .call(() => this.showWaysOn());
  }

  private addBuildings(): void {
    const { cityGroup, effectGroup } = this.parts;
    for (const type of Object.values(EFuncType).sort((a, b) => cityPlan[a].y - cityPlan[b].y)) {
      const building = cityGroup.addChildAt(new CityBuilding(type), cityGroup.children.indexOf(effectGroup));
      building.setRed(RedCtrl.gInst().getRedDotIsShow(buildingRedKey(type)));
      this.buildings.set(type, building);
      this.addVTapLit(building, () => {
        if (roleLevel() < building.level) ViewMgr.gInst().showTips(`${building.level}级解锁`);
        else this.ctrl.selectFunc(type);
      });
    }
  }

  private addSideButtons(): void {
    for (const [type, caption] of SIDE_BUTTONS) {
      const button = this.parts.actGroup.addChild(new CityIcon(`zc_icon_act${type}`, caption));
      button.name = `act${type}`;
      button.setRed(RedCtrl.gInst().getRedDotIsShow(sideButtonRedKey(type)));
      this.sideButtons.set(type, button);
      this.tap(button, () => this.ctrl.selectAction(type), 1.1, EBtnSoundType.voice2);
    }
  }

  private showLevel(): void {
    const level = roleLevel();
    for (const building of this.buildings.values()) building.showLock(level);
    for (const [type, button] of this.sideButtons) button.visible = level >= SIDE_BUTTON_LEVELS[type];
    this.ctrl.showScsmBtn();
    LoginCtrl.gInst().notices.checkShowGg();
  }

  private showActivityButtons(buttons: readonly ActivityButton[]): void {
    const { foldBtn, foldGround, upGroup } = this.parts;
    const { places, fold } = placeButtons(buttons.map(({ icon_type }) => icon_type));
    const { isUnfolded } = this.ctrl;
    const folded: ActivityButton[] = [];
    for (const item of this.activityItems.values()) item.visible = false;
    for (const [index, button] of buttons.entries()) {
      // Put new buttons behind the earlier ones, so that the new ones don't cover the earlier ones' labels.
      const item = this.activityItems.get(button.id) ?? upGroup.addChildAt(new ActivityBtnItem(button), 1);
      const place = places[index];
      const folds = fold !== undefined && place !== undefined && place.y > fold.y;
      if (folds) folded.push(button);
      this.activityItems.set(button.id, item);
      if (place) assign(item, place);
      item.visible = isUnfolded || !folds;
      item.refresh();
    }
    if (fold) assign(foldBtn, fold);
    foldBtn.visible = fold !== undefined;
    this.folded = folded;
    foldBtn.parts.caption.text = isUnfolded ? '收起' : '更多';
    foldGround.visible = fold !== undefined && isUnfolded;
    foldGround.height = Math.max(0, ...places.map(({ y }) => y)) - FOLD_TOP + 66;
    this.markFold();
  }

  /** The fold button has a red dot while a button that it hides has one. */
  private markFold(): void {
    this.parts.foldBtn.setRed(!this.ctrl.isUnfolded && this.folded.some(({ isRed }) => isRed));
  }

  private showRedPacket(shown: boolean, isRed: boolean): void {
    const { hbGroup } = this.parts;
    const { icon } = hbGroup.parts;
    hbGroup.visible = shown;
    hbGroup.setRed(isRed);
    Tween.remove(icon);
    icon.scaleX = 1;
    icon.scaleY = 1;
    if (isRed) Tween.of(icon, { loop: true }).to({ scaleX: 0.8, scaleY: 0.8 }, 500).to({ scaleX: 1, scaleY: 1 }, 500);
  }

  private bringIntoSight({ x, width }: CityBuilding): void {
    const { funcScroll } = this.parts;
    const isInSight = x >= funcScroll.scrollX && x + width <= funcScroll.scrollX + funcScroll.width;
    if (!isInSight) this.lookAt(x + (width - funcScroll.width) / 2);
    this.layoutNow();
  }
}
