/*
 * Draws the tomb's board, party, supplies and reset timer, and leads to the other tomb dialogs.
 * The constructor only wires taps and starts an effect; what changes is written by draw, which
 * gets the whole state with each MAIN_EVT. Taps on cells and heroes are handled inside AdvGridItem
 * and PartyBar, so this view only passes them their data.
 */
import { AlertCtrl, convertActivityTime, ViewMgr, ViewUiBase } from '#framework';
import { sourceOf } from '#framework/res/paths';
import { playEffect } from '#render/playEffect';
import {
  column,
  defineSkin,
  group,
  iconButton,
  label,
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
  text,
  tiles,
  widget,
} from '#ui';
import { type AdvMainData, CellType, Potion, SIDE, TOMB_SCENE, TombEffect, tombPicture } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { TOMB_RULES } from '../rulesText';
import { killText } from '../tombRules';
import { AdvGridItem } from './AdvGridItem';
import { PartyBar } from './AdvHeroSlot';

/**
 * Builds a footer button with an icon, a caption and a count. The type parameters keep both names
 * as literals, so that the parts can be typed by name, as in parts.lifeBtn and parts.lifeLab;
 * plain strings would lose that.
 */
const supply = <Name extends string, Count extends string>(
  name: Name,
  count: Count,
  icon: number,
  caption: string,
  isFinal = false,
) =>
  pressable(
    name,
    { layout: 'row', width: 164, height: 68, gap: 4, align: 'center', isFinal },
    picture(tombPicture(icon), { size: 64 }),
    column({ align: 'start' }, text(caption, { style: 'outlinedSmall' }), label(count, { style: 'outlinedGold' })),
  );

const skin = defineSkin(
  'tomb/AdvMainUiSk',
  screenFrame(
    {
      title: '大汉皇陵',
      ground: sourceOf(TOMB_SCENE),
      gap: 8,
      footer: row(
        { width: '100%', gap: 4 },
        supply('lifeBtn', 'lifeLab', CellType.lifePotion, '金疮药'),
        supply('soulBtn', 'soulLab', CellType.soulPotion, '追魂散'),
        supply('tokenBtn', 'tokenLab', CellType.token, '商贩令', true),
        spacer(),
        roundButton('ruleBtn', 'help'),
      ),
    },
    row(
      { width: '100%', gap: 4 },
      group(group('boxGlow', { x: 44, y: 40 }), iconButton('targetBtn', tombPicture('target')), redDot('targetRed')),
      column(
        { width: '100%', gap: 4, align: 'center' },
        label('layerLabel', { style: 'outlinedGold', fontSize: 26 }),
        strip(label('timeLabel', { style: 'outlinedSmall' })),
      ),
      iconButton('buffBtn', tombPicture(CellType.buff), '加成'),
      iconButton('shopBtn', tombPicture('treasury'), '宝库'),
      iconButton('rankBtn', tombPicture('rank'), '排行'),
    ),
    spacer(),
    tiles(
      { columns: SIDE, gap: 2 },
      repeat('grid', SIDE * SIDE, (name) => widget(name, AdvGridItem)),
    ),
    spacer(),
    panel({ tone: 'shade', padding: [8, 20] }, widget('party', PartyBar)),
  ),
);

/** The main screen of the tomb: the board of the current layer, above the party. */
export class AdvMainUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { parts } = this;
    const ctrl = AdvCtrl.gInst();
    const views = ViewMgr.gInst();
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => AlertCtrl.gInst().opETdescUi(TOMB_RULES));
    this.tap(parts.targetBtn, () => views.showView('adventureTarAwardUi'));
    // One dialog serves both potions, and the argument tells it which is meant. If showView
    // returns nothing, the call to show is skipped.
    this.tap(parts.lifeBtn, () => views.showView('adventureUseSpecialUi')?.show(Potion.life));
    this.tap(parts.soulBtn, () => views.showView('adventureUseSpecialUi')?.show(Potion.soul));
    this.tap(parts.tokenBtn, () => ctrl.useToken());
    this.tap(parts.buffBtn, () => ctrl.openBuffUi());
    this.tap(parts.shopBtn, () => views.showView('adventureShopUi'));
    this.tap(parts.rankBtn, () => views.showView('adventureRankUi'));
    // The effect is started once and keeps looping; draw merely shows or hides the group that
    // holds it.
    playEffect(parts.boxGlow, TombEffect.box, { loop: true });
    this.aDEvtLit(ctrl, 'MAIN_EVT', this.draw);
  }

  private draw(state: AdvMainData): void {
    const { parts } = this;
    parts.layerLabel.text = `大汉皇陵  ${state.cur_layer}层`;
    parts.targetBtn.label = killText(state);
    // Dot and glow share one flag, which comes from the controller and not from the state passed
    // in.
    parts.targetRed.visible = parts.boxGlow.visible = AdvCtrl.gInst().getRed();
    parts.lifeLab.text = String(state.life_potion);
    parts.soulLab.text = String(state.soul_potion);
    parts.tokenLab.text = String(state.call_shop);
    // Cell ids count from 1 and the parts from 0, so cell 7 is drawn by grid[6]. An id outside the
    // board is skipped, and a cell missing from grid_list keeps its last drawing.
    for (const cell of state.grid_list) parts.grid[cell.id - 1]?.updateData(cell);
    parts.party.show(state.hero_list, state.select_hero_id);
    // The countdown is set with each state, so a new end_time after a reset reaches the label. The
    // empty text in over leaves nothing on the label when the time is up.
    this.countdown(parts.timeLabel, state.end_time, {
      format: (left) => `皇陵重置时间：${convertActivityTime(left)}`,
      over: '',
    });
  }
}
