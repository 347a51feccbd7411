/*
 * Builds the main screen of the grid and redraws it from the state that the controller sends. Taps
 * go to the controller or open another view, and the screen itself changes no game state. EVT0
 * carries the whole state to draw, while EVT10, EVT11 and EVT12 start effects, the last one
 * followed by a fight. The visibility of the three stage groups is set in draw and read again by
 * the help button, so it also serves as the record of the current stage.
 */
import { AlertCtrl, getTimeFormat2, ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { sourceOf } from '#framework/res/paths';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import { writeName } from '#items/widgets/writeName';
import { playEffect } from '#render/playEffect';
import {
  button,
  card,
  column,
  defineSkin,
  group,
  heading,
  iconButton,
  label,
  list,
  panel,
  picture,
  pressable,
  redDot,
  repeat,
  roundButton,
  row,
  screenFrame,
  spacer,
  strip,
  tiles,
  widget,
} from '#ui';
import {
  CELLS,
  COLUMNS,
  EEtype,
  type ElrBaseInfo,
  EMtype,
  GRID_SCENE,
  GridEffect,
  gridPicture,
  OpenState,
} from '../ElrConst';
import { ElrCtrl } from '../ElrCtrl';
import { AWARD_RULES, GRID_RULES, MODE_RULES } from '../rulesText';
import { ElrMainRd } from './ElrMainRd';

/**
 * The pause between EVT12 and the start of the fight, in milliseconds. The children of the screen
 * take no taps during it.
 */
const REVEAL_MS = 833;

type Option = ElrBaseInfo['award_type'][number];

const optionSkin = defineSkin(
  'explore/ElrOptionSk',
  card(
    widget('item', ItemSlot, { scale: 0.9 }),
    label('nameLab', { width: '100%' }),
    button('pickBtn', '选择', { size: 'small' }),
  ),
);

class OptionRow extends VRdBase.of(optionSkin)<Option> {
  /**
   * The tap handler captures the option of this call, so it has to be set whenever the row gets
   * new data and not once when the row is built.
   */
  protected override dataChanged(option: Option): void {
    this.parts.item.showKind(option.base_id, option.num);
    writeName(this.parts.nameLab, option.base_id);
    this.tap(this.parts.pickBtn, () => ElrCtrl.gInst().altRwrd(option));
  }
}

/**
 * The type parameter keeps the name as a literal type instead of widening it to string, so that
 * the part can be found under its own name in the typed parts of the skin.
 */
const counter = <Name extends string>(name: Name, icon: string | number) =>
  row({ width: 150, gap: 4 }, picture(gridPicture(icon), { size: 56 }), label(name, { style: 'outlinedGold' }));

/**
 * The three stage groups start hidden. Nothing of them shows until the first EVT0 has told draw
 * which stage applies.
 */
const skin = defineSkin(
  'explore/ElrMainSk',
  screenFrame(
    {
      title: '奇门八卦',
      ground: sourceOf(GRID_SCENE),
      gap: 8,
      footer: row(
        { width: '100%', gap: 8 },
        counter('tokenLab', 'token'),
        counter('plateLab', EEtype.plate),
        counter('eyeLab', EEtype.eye),
        spacer(),
        roundButton('ruleBtn', 'help'),
      ),
    },
    row(
      { width: '100%', gap: 4 },
      column(
        { width: '100%', gap: 4, align: 'start' },
        strip(label('layerLab', { style: 'outlinedGold' })),
        strip(label('timeLab', { style: 'outlinedSmall' })),
      ),
      group(iconButton('shopBtn', gridPicture('shop'), '商店'), redDot('shopRed')),
      iconButton('rankBtn', gridPicture('rank'), '排行'),
      iconButton('bandsBtn', gridPicture('bands'), '奖励'),
    ),
    spacer(),
    row(
      'modeGroup',
      { gap: 32, visible: false },
      pressable('easyBtn', picture(gridPicture('easy'), { width: 280, height: 440 })),
      pressable('hardBtn', picture(gridPicture('hard'), { width: 280, height: 440 })),
    ),
    panel(
      'awardGroup',
      { tone: 'dark', width: 560, padding: 32, gap: 10, visible: false },
      heading('', '选择本层奖励'),
      list('options', OptionRow, { width: '100%', gap: 4 }),
      column('nextGroup', { gap: 8, align: 'center' }, heading('nextLab', ''), widget('nextAwards', RewardRow)),
    ),
    column(
      'gridGroup',
      { gap: 8, align: 'center', visible: false },
      panel(
        { tone: 'dark', padding: 10 },
        group(
          tiles(
            'cells',
            { columns: COLUMNS, gap: 6 },
            repeat('cell', CELLS, (name) => widget(name, ElrMainRd)),
          ),
          group('eyeGroup', { x: 273, y: 300, touchable: false }),
        ),
      ),
      panel(
        { tone: 'shade', width: 672, padding: [8, 16] },
        row(
          { width: '100%', gap: 4 },
          label('boxLab', { style: 'lightSmall', width: '100%' }),
          iconButton('eyeBtn', gridPicture(EEtype.eye), '天眼'),
          iconButton('attrBtn', gridPicture(EEtype.plate), '加成'),
          iconButton('resetBtn', gridPicture('reset'), '重置'),
        ),
      ),
    ),
    spacer(),
  ),
);

/**
 * A chosen difficulty wins over the question whether the period is open. With is_set_mod 1, diff 0
 * and layer 3 the text is 简单模式 第3层. Without a choice, an open period asks for one and any other
 * period says that the player did not take part.
 */
function progressText({ is_set_mod, is_activity_open, diff, layer }: ElrBaseInfo): string {
  if (is_set_mod) return `${diff ? '困难' : '简单'}模式 第${layer}层`;
  return is_activity_open === OpenState.open ? '请选择难度' : '本期未参与';
}

/** The screen of the grid. It has three stages: the choice of the difficulty, the choice of an award, and the cells. */
export class ElrMain extends ViewUiBase.of(skin) {
  private readonly ctrl = ElrCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    const views = ViewMgr.gInst();
    // Works out the sections at the moment of the tap, because the stage can change while the
    // screen is open. The cells get the full list. The other two stages get one section, wrapped
    // in an array so that both branches give a list.
    const rules = () => (parts.gridGroup.visible ? GRID_RULES : [parts.modeGroup.visible ? MODE_RULES : AWARD_RULES]);
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => AlertCtrl.gInst().opETdescUi(rules()));
    this.tap(parts.easyBtn, () => ctrl.altDiff(EMtype.easy));
    this.tap(parts.hardBtn, () => ctrl.altDiff(EMtype.dif));
    this.tap(parts.shopBtn, () => views.showView('elrShop'));
    this.tap(parts.rankBtn, () => views.showView('elrRank'));
    this.tap(parts.attrBtn, () => views.showView('elrAttr'));
    this.tap(parts.bandsBtn, () => ctrl.sd20611());
    this.tap(parts.resetBtn, () => ctrl.opReset());
    this.tap(parts.eyeBtn, () => ctrl.altEye());
    this.aDEvtLit(ctrl, 'EVT0', this.draw);
    // Each cell gets its position counted from 0, from which it works out its own delay.
    this.aDEvtLit(ctrl, 'EVT10', () => {
      for (const [at, cell] of parts.cell.entries()) cell.sAction(at);
    });
    this.aDEvtLit(ctrl, 'EVT11', () => playEffect(parts.eyeGroup, GridEffect.eye));
    this.aDEvtLit(ctrl, 'EVT12', (index) => {
      // Taps are blocked before the timer starts, so that no second cell can be opened while this
      // one is being revealed. The timer must allow them again, or the screen would stay dead
      // after the fight.
      this.touchChildren = false;
      this.after(REVEAL_MS, () => {
        this.touchChildren = true;
        ctrl.opFight(index);
      });
    });
  }

  /**
   * Sets the whole screen from one state, so a caller need not say what has changed. With
   * is_set_mod 0 the difficulties show, with is_set_mod 1 and is_set_award 0 the awards, and with
   * both at 1 the cells. For these values exactly one group is visible.
   */
  private draw(state: ElrBaseInfo): void {
    const { parts } = this;
    const { layer, next_layer, is_set_mod, is_set_award } = state;
    const isOpen = state.is_activity_open === OpenState.open;
    parts.modeGroup.visible = !is_set_mod;
    parts.awardGroup.visible = is_set_mod === 1 && !is_set_award;
    parts.gridGroup.visible = is_set_mod === 1 && is_set_award === 1;
    parts.layerLab.text = progressText(state);
    // When the period is not open, the end is passed as 0, so the label does not count down to an
    // end_time that does not apply.
    this.countdown(parts.timeLab, isOpen ? state.end_time : 0, {
      format: (left) => `剩余时间：${getTimeFormat2(left)}`,
      over: '已结束',
    });
    parts.tokenLab.text = `${state.gualing_num}/${state.max_galing_num}`;
    parts.plateLab.text = String(state.trigrams_num);
    parts.eyeLab.text = String(state.eyes_num);
    parts.shopRed.visible = this.ctrl.cShopRed();
    parts.options.items = state.award_type;
    parts.nextGroup.visible = state.next_award_list.length > 0;
    parts.nextLab.text = `第${next_layer}层奖励`;
    parts.nextAwards.show(state.next_award_list);
    // The top layer is recognised by next_layer repeating layer: 5 and 5 is the top, 5 and 6 is
    // not. At the top there is no next chest amount, and the plate count gives way to a note that
    // the highest layer is reached.
    const isLast = next_layer === layer;
    parts.boxLab.text = [
      `本层奇门玉：${state.cur_box_award}/宝箱`,
      `下层奇门玉：${isLast ? '无' : `${state.next_box_award}/宝箱`}`,
      isLast ? '已到达最高层' : `本层八卦盘：${state.had_trigrams_num}/${state.layer_trigrams_num}`,
    ].join('\n');
    // Cell indexes count from 1 and the parts from 0, so index 1 is drawn by parts.cell[0]. An
    // index without a part is skipped, and a cell that is not in the list keeps its look.
    for (const cell of state.event_list) parts.cell[cell.index - 1]?.show(cell);
  }
}
