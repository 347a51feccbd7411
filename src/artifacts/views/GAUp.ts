/*
 * Lays out the terrace of deployed artifacts and leads to the other artifact screens. The
 * constructor binds the buttons and registers `refresh` for the controller's `change` event, and
 * `onShow` calls it too. `refresh` reads the holdings, red marks and opened positions afresh and
 * hands each slot its data, so nothing needs to be kept here between two calls.
 */
import { assign } from '#engine/assign';
import { ViewUiBase } from '#framework';
import { sourceOf } from '#heroes/roster/sheets';
import {
  betweenBars,
  CORNER_WIDTH,
  defineSkin,
  group,
  iconButton,
  markRed,
  picture,
  repeat,
  roundButton,
  row,
  scene,
  widget,
} from '#ui';
import { GAConst, TERRACE } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { getPosCfg } from '../growth';
import { GAItemSlot } from './GAItemSlot';

/**
 * The horizontal positions, chosen by the position number that counts from 1, not by the array
 * index: the first slot is odd and stands on the right.
 */
const COLUMNS = { odd: 375, even: 16 };
/** The top of the slot area, which is subtracted from the positions in `HEIGHTS`. */
const FIELD_TOP = 142;
/** The vertical positions of the slots, by how many slots are shown. The slots alternate between the two columns. */
const HEIGHTS: Record<number, number[]> = {
  2: [400, 531],
  3: [263, 334, 581],
  4: [263, 334, 581, 652],
  5: [142, 213, 460, 531, 780],
  6: [142, 213, 460, 531, 780, 851],
};

const skin = defineSkin(
  'godanimal/GAUpSk',
  scene('', sourceOf(TERRACE), { fill: true, solid: true }),
  group(
    betweenBars,
    group(
      'itemGroup',
      { width: 720, height: 1020, centerX: 0, centerY: -62, scale: 0.89 },
      repeat('item', GAConst.MPOS_SGC, (name) => widget(name, GAItemSlot)),
    ),
    roundButton('backBtn', 'back', { left: CORNER_WIDTH, top: 16 }),
    row(
      { left: 0, right: 0, bottom: 0, height: 132, gap: 20, justify: 'center' },
      picture('ui_strip_dark', { fill: true }),
      iconButton('btn1', 'ss_btn_wdsq', '我的神器'),
      iconButton('btn2', 'ss_btn_tj', '图鉴'),
      iconButton('btn3', 'ss_btn_jc', '加成'),
      iconButton('btn4', 'ss_btn_hs', '回收'),
      iconButton('btn5', 'ss_btn_sx', '搜寻'),
      iconButton('btn6', 'ss_btn_sd', '商城'),
    ),
  ),
);

/** The terrace where the deployed artifacts float, with buttons for all other artifact screens. */
export class GAUp extends ViewUiBase.of(skin) {
  /**
   * Field initialisers run right after `super()`, so the constructor can already use this.
   */
  private readonly ctrl = GACtrl.gInst();

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.btn1, () => ctrl.showView('gALsSysUi'));
    this.tap(parts.btn2, () => ctrl.showView('gAHbookUi'));
    this.tap(parts.btn3, () => ctrl.showView('gAAdtnUi'));
    this.tap(parts.btn4, () => ctrl.showGAResUi());
    this.tap(parts.btn5, () => ctrl.showLtUi());
    this.tap(parts.btn6, () => ctrl.showView('gALtShop'));
    this.aDEvtLit(ctrl, 'change', this.refresh);
  }

  override onShow(): void {
    this.refresh();
  }

  private refresh(): void {
    const { item, btn1, btn2, btn5 } = this.parts;
    const { deployed, roleLevel } = this.ctrl.holdings;
    const { my_red, tj_red, sx_red, pos_red } = this.ctrl.getRedData();
    const opened = getPosCfg(roleLevel);
    // One position beyond the opened ones is shown as still closed, unless all are open. With 3
    // opened, 4 slots are visible.
    const shown = Math.min(opened + 1, GAConst.MPOS_SGC);
    for (const [index, slot] of item.entries()) {
      const pos = index + 1;
      // Undefined for a position without an artifact; the slot is updated all the same.
      const artifact = deployed.find((place) => place.pos === pos)?.artifact;
      // The row of `HEIGHTS` depends on how many slots are shown. With 4 shown, the second slot
      // gets 334 - 142 = 192. Slots beyond the row fall back to 0, which doesn't matter, as they
      // are hidden.
      const y = (HEIGHTS[shown]?.[index] ?? FIELD_TOP) - FIELD_TOP;
      assign(slot, { visible: pos <= shown, x: pos % 2 ? COLUMNS.odd : COLUMNS.even, y });
      // `pos` counts from 1, but `pos_red` is read from 0, hence `index`.
      slot.updateData({ pos, artifact, isOpen: pos <= opened, red: pos_red[index] ?? false });
    }
    markRed(btn1, my_red);
    markRed(btn2, tj_red);
    markRed(btn5, sx_red);
  }
}
