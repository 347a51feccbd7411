/*
 * Lays out the jade mine's screen, binds it to the shared controller and sets up the dialog of the
 * mine's battle pass. Taps go to the controller, which sends requests or opens dialogs. Its
 * events, changes of the pass and a timer all lead back to one method, which redraws the whole
 * screen from the controller's present state. Views and fields are matched by index alone, so both
 * lists must keep the same order.
 */
import { format, getTimeFormat2, gLang, openPlace, setComponentGray, ViewUiBase } from '#framework';
import { ThresholdPassUi } from '#kit/pass/ThresholdPassUi';
import { NetMgr } from '#net/NetMgr';
import {
  button,
  column,
  defineSkin,
  iconButton,
  label,
  markRed,
  repeat,
  row,
  screenFrame,
  spacer,
  strip,
  tiles,
  widget,
} from '#ui';
import { MINE_PASS_BANNER, MINE_SCENE, sourceOf } from '../../paintings';
import { FIELDS } from '../mineRules';
import { YsEctCtrl } from '../YsEctCtrl';
import { MineField } from './MineField';

/**
 * The delay between the start of the collect effect and the request that collects the field, in
 * milliseconds.
 */
const COLLECT_MS = 500;

/**
 * The privilege and the pass have two buttons each, side by side. `draw` shows at most one of each
 * pair.
 */
const skin = defineSkin(
  'yscollect/YsEctUiSk',
  screenFrame(
    {
      name: 'guideGp',
      title: '玉石矿场',
      ground: sourceOf(MINE_SCENE),
      gap: 0,
      footer: row(
        { width: '100%', gap: 16, justify: 'end', padding: [4, 8] },
        button('ruleBtn', '规则'),
        button('allBtn', '一键收取', { tone: 'primary' }),
      ),
    },
    row(
      { width: '100%', gap: 8 },
      iconButton('privilegeBtn', 'ys_icon_tq2', '特权'),
      iconButton('privilegedBtn', 'ys_icon_tq1', '特权'),
      strip({ padding: [4, 32] }, label('privilegeLab', { style: 'light' })),
      spacer(),
      iconButton('passBtn', 'ys_icon_zl1', '天工之证'),
      iconButton('advancedBtn', 'ys_icon_zl2', '天工之证'),
    ),
    column(
      { height: '100%', justify: 'center' },
      tiles(
        'cp30',
        { columns: 2, gap: 16, lineGap: 6 },
        repeat('gp', FIELDS, (name) => widget(name, MineField)),
      ),
    ),
  ),
);

/** The jade mine's screen. */
export class YsEctUi extends ViewUiBase.of(skin) {
  private readonly ctrl = YsEctCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => ctrl.opHelp());
    this.tap(parts.allBtn, () => ctrl.send20106());
    for (const each of [parts.passBtn, parts.advancedBtn]) this.tap(each, () => ctrl.opZlUi());
    for (const each of [parts.privilegeBtn, parts.privilegedBtn]) this.tap(each, () => openPlace('minePrivilege'));
    // Looks the field up only when the tap happens, so that it gets the entry of that moment. A
    // view without a field ignores the tap.
    for (const [index, { parts: field }] of parts.gp.entries())
      this.tap(field.gpTch, () => {
        if (ctrl.fields[index]) ctrl.opKcUi(ctrl.fields[index]);
      });
    this.aDEvtLit(ctrl, 'E7', this.draw);
    // `indexOf` compares by identity. For an object that is not in `ctrl.fields` it gives -1, so
    // no effect plays, but the request still goes out with the id.
    this.aDEvtLit(ctrl, 'E12', (field) => {
      parts.gp[ctrl.fields.indexOf(field)]?.playCollect();
      // If the player leaves during the effect, the field is collected all the same.
      const collect = this.own(() => ctrl.send20104(field.id));
      this.after(COLLECT_MS, collect);
    });
    this.aDEvtLit(ctrl.pass, 'change', this.draw);
    // The time left is worked out anew in each draw, so without this timer the countdown would
    // stand still between events.
    this.every(1000, this.draw);
    this.draw();
  }

  private draw(): void {
    const { ctrl } = this;
    const { pass, hasPrivilege, hasShovel } = ctrl;
    const { gp, allBtn, passBtn, advancedBtn, privilegeBtn, privilegedBtn, privilegeLab } = this.parts;
    // Without `ectBsDt` this counts from 0 and is negative. The text uses it only while
    // `hasPrivilege` holds.
    const left = (ctrl.ectBsDt?.privilege_expire_time ?? 0) - NetMgr.gInst().getTime();
    for (const [index, view] of gp.entries()) {
      const field = ctrl.fields[index];
      view.visible = field !== undefined;
      if (field) view.show(field, ctrl.stateOf(field), hasShovel);
    }
    setComponentGray(allBtn, ctrl.hasDone);
    privilegeLab.markup = hasPrivilege ? format(gLang(7307), getTimeFormat2(left)) : gLang(7306);
    privilegeBtn.visible = !hasPrivilege;
    privilegedBtn.visible = hasPrivilege;
    passBtn.visible = pass.isOpen && !pass.isAdvanced;
    advancedBtn.visible = pass.isOpen && pass.isAdvanced;
    // Both buttons get the mark, so it is right whichever of them is visible.
    for (const each of [passBtn, advancedBtn]) markRed(each, pass.hasStepToClaim);
  }
}

/** The battle pass of the jade mine. */
export class YsEctZlUi extends ThresholdPassUi {
  /**
   * Shares the controller's pass object with the main screen, which redraws when that object
   * changes.
   */
  constructor() {
    super(YsEctCtrl.gInst().pass, {
      title: '天工之证',
      banner: sourceOf(MINE_PASS_BANNER),
      unit: '经验值',
      timePrefix: '活动剩余：',
      advanced: '已进阶 天工之证',
      rules: gLang(10202),
    });
  }
}
