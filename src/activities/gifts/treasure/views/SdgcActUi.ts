/*
 * Shows the current floor as a grid of cells, with the chosen ultimate treasure, the player's
 * spades and the buttons. Showing the page sends 19221, and the floor is drawn from the Floor
 * object that the treasure controller keeps and brings up to date before it sends an event. A
 * choice on an untouched floor plays the burial and then asks for the layout; a dig plays an
 * effect, redraws the floor and then shows the rewards. Both animations set isPlaying, which
 * blocks digs, the choice and the next floor until they end.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { numberToChinese, timeLeftText, ViewMgr, ViewUiBase, Widget } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { SpecialItem } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import {
  button,
  column,
  defineSkin,
  group,
  iconButton,
  image,
  picture,
  repeat,
  roundButton,
  row,
  spacer,
  text,
  widget,
} from '#ui';
import { GiftActivity, GiftEffect, giftArt, sceneOf } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { CellStatus, FLOOR_CELLS, FLOOR_COLUMNS } from '../../tables';
import { counter, placeHead } from '../../views/scenePieces';
import type { Floor } from '../FloorTreasure';

const CELL = 90;
const ROWS = FLOOR_CELLS / FLOOR_COLUMNS;
/**
 * Cells are numbered from 1, and 18 is the middle of 7 columns and 5 rows: 17 cells come before
 * it, two full rows and three more.
 */
const CENTRE = 18;
/**
 * The floor is redrawn 1166 ms into a dig, while input is still blocked; the next dig can start
 * only at 1500 ms.
 */
const REVEAL_MS = 1166;
const DIG_MS = 1500;
const SWEEP_AT_MS = 100;
const SWEEP_STEP_MS = 200;
const PULSE_MS = 500;

/**
 * The marker lies on the mound but takes no touches, so a tap on a marked cell still reaches the
 * mound.
 */
const cellSkin = defineSkin(
  'swingGift/SdgcActItemSkin',
  { size: CELL },
  image('mound', giftArt('mound'), { size: CELL - 2, center: true }),
  image('marker', giftArt('marker'), { size: 72, center: true, touchable: false }),
  widget('item', ItemSlot, { center: true, scale: 0.86 }),
);

/** A cell of the floor. */
class SdgcActItem extends Widget.of(cellSkin) {
  /** Shows the item that was dug up here. Without an item, shows a covered cell. */
  show({ item_id = 0, num = 0 } = {}, isMarked = false): void {
    this.parts.item.updateData(item_id ? { base_id: item_id, num } : undefined);
    this.parts.mound.visible = !item_id;
    this.parts.marker.visible = isMarked;
  }
}

const placeOf = (at: number) => ({ x: (at % FLOOR_COLUMNS) * CELL, y: Math.floor(at / FLOOR_COLUMNS) * CELL });

const skin = defineSkin(
  'swingGift/SdgcActSkin',
  placeHead(sceneOf(GiftActivity.treasure[0])),
  group(
    'pit',
    { width: FLOOR_COLUMNS * CELL, height: ROWS * CELL, centerX: 0, bottom: 180 },
    picture('ui_panel_dark', { fill: -16 }),
    repeat('cell', FLOOR_CELLS, (name, at) => widget(name, SdgcActItem, { ...placeOf(at), visible: false })),
  ),
  counter(
    row(
      { width: '100%', height: 112, gap: 16 },
      group({ size: 100 }, picture('sys_icon_djbg1', { fill: true }), widget('final', ItemSlot)),
      column(
        { gap: 4 },
        text('终极宝物', { style: 'lightAccent' }),
        button('chooseBtn', '选择宝物', { tone: 'primary', size: 'small', anchorCenter: true, visible: false }),
        button('changeBtn', '更换宝物', { size: 'small', visible: false }),
        button('nextBtn', '下一层', { tone: 'primary', size: 'small', visible: false }),
      ),
      spacer(),
      widget('spades', ItemCost, { mode: 'owned' }),
      roundButton('buyBtn', 'add'),
    ),
  ),
  roundButton('tipsBtn', 'help', { left: 12, top: 12 }),
  iconButton('awardBtn', giftArt('awards'), '本层奖励', { right: 8, top: 8 }),
);

/** The page of the floor treasure. */
export class SdgcActUi extends ViewUiBase.of(skin) {
  private readonly treasure = SwingGiftCtrl.gInst().treasure;
  /** Whether the animation of a dig or of the ultimate treasure's burial is playing. */
  private isPlaying = false;

  constructor(private readonly activityId: number) {
    super();
    const { treasure } = this;
    const { cell, chooseBtn, changeBtn, nextBtn, spades, buyBtn, tipsBtn, awardBtn } = this.parts;
    const choose = () => treasure.floor && treasure.showView('sdgcSeUi')?.show(treasure.floor);
    spades.show({ base_id: SpecialItem.BASE_ID_SDGC, num: 0 });
    // Only the mound takes these taps, and it is hidden once an item shows, so a cell drawn as dug
    // can't be dug again from here.
    for (const [at, each] of cell.entries()) this.addVTapLit(each.parts.mound, () => this.dig(at + 1));
    for (const button of [chooseBtn, changeBtn])
      this.tap(button, () => {
        if (!this.isPlaying) choose();
      });
    this.tap(nextBtn, () => {
      if (!this.isPlaying) treasure.askNextFloor();
    });
    this.tap(buyBtn, () => treasure.openSdgcBuyUi());
    this.tap(awardBtn, () => {
      if (treasure.floor) treasure.showView('sdgcRewUi');
    });
    this.tap(tipsBtn, () => {
      if (treasure.floor) treasure.showView('sdgcTipUi')?.show(treasure.floor.unique_id);
    });
    Tween.of(chooseBtn, { loop: true })
      .to({ scaleX: 1.12, scaleY: 1.12 }, PULSE_MS)
      .to({ scaleX: 1, scaleY: 1 }, PULSE_MS);
    this.aDEvtLit(treasure, 'SD_19221', this.showFloor);
    this.aDEvtLit(treasure, 'SD_19223', this.showChosen);
    this.aDEvtLit(treasure, 'SD_19224', this.showDig);
  }

  override onShow(): void {
    this.treasure.send19221(this.activityId);
  }

  protected override onDestroy(): void {
    const { rewards } = BackpackCtrl.gInst();
    rewards.revealAtClosing(() => rewards.showSdgcEndReward());
  }

  private dig(index: number): void {
    // A cell already dug, or one that the floor doesn't list, matches neither case below, so the
    // tap does nothing.
    const status = this.treasure.floor?.treasure_list.find((each) => each.index === index)?.status;
    if (this.isPlaying) return;
    if (status === CellStatus.locked) ViewMgr.gInst().showTips('请先选择终极宝物');
    else if (status === CellStatus.covered) this.treasure.send19224(index);
  }

  private showFloor(floor: Floor): void {
    const { titleLab, timeLab, cell } = this.parts;
    titleLab.text = `蜀道古藏${numberToChinese(floor.layer)}层`;
    this.countdown(timeLab, floor.end_time, { format: timeLeftText });
    this.showChoice(floor);
    for (const each of floor.treasure_list) {
      // Cells are numbered from 1, but the array starts at 0. They stay hidden until the floor
      // lists them, and the centre carries the marker while final_id is 0.
      const shown = cell[each.index - 1];
      if (shown) assign(shown, { visible: true }).show(each, each.index === CENTRE && !floor.final_id);
    }
  }

  private showChoice({ option_list, final_id, can_enter_next, layer, layer_upper }: Floor) {
    const { final, chooseBtn, changeBtn, nextBtn } = this.parts;
    const chosen = option_list.find(({ id }) => id === final_id);
    final.updateData(chosen && { base_id: chosen.item_id, num: chosen.num });
    // Exactly one of the three buttons shows: choose without a treasure, change while
    // can_enter_next is 0, and next after that. On the last floor, next is disabled.
    chooseBtn.visible = !chosen;
    changeBtn.visible = Boolean(chosen && !can_enter_next);
    nextBtn.visible = Boolean(chosen && can_enter_next);
    nextBtn.enabled = layer < layer_upper;
    return chosen;
  }

  /**
   * Shows the chosen treasure. On an untouched floor, it appears in the middle, and is buried while an effect sweeps
   * over the columns.
   */
  private showChosen(floor: Floor): void {
    const { pit, cell } = this.parts;
    const chosen = this.showChoice(floor);
    // Once digging has begun, a new choice changes only the chosen item and the buttons, and
    // leaves the cells alone.
    if (floor.cur_layer_times > 0) return;
    this.isPlaying = true;
    cell[CENTRE - 1]?.show(chosen);
    for (let column = 0; column < FLOOR_COLUMNS; column++) {
      const at = { x: (column + 0.5) * CELL, y: ROWS * CELL, scale: 2 };
      this.after(SWEEP_AT_MS + column * SWEEP_STEP_MS, () => playEffect(pit, GiftEffect.sweep, at));
    }
    // With 7 columns this is 100 + 4 * 200 = 900 ms, one step after the sweep of the middle column
    // starts at 700 ms.
    this.after(SWEEP_AT_MS + Math.ceil(FLOOR_COLUMNS / 2) * SWEEP_STEP_MS, () => cell[CENTRE - 1]?.show());
    // The reply to the choice brings no cells, so the floor keeps their old status until this
    // request is answered. Asking only now, at 1500 ms, keeps the redraw from cutting the burial
    // short.
    this.after(SWEEP_AT_MS + FLOOR_COLUMNS * SWEEP_STEP_MS, () => {
      this.isPlaying = false;
      this.treasure.send19222();
    });
  }

  private showDig(floor: Floor, index: number): void {
    // placeOf counts from 0 and gives the cell's corner, so half a cell is added below: cell 18
    // has its corner at 270, 180 and the effect at 315, 225.
    const { x, y } = placeOf(index - 1);
    this.isPlaying = true;
    playEffect(this.parts.pit, GiftEffect.dig, { x: x + CELL / 2, y: y + CELL / 2, scale: 2 });
    this.after(REVEAL_MS, () => this.showFloor(floor));
    this.after(DIG_MS, () => {
      this.isPlaying = false;
      BackpackCtrl.gInst().rewards.showSdgcEndReward();
    });
  }
}
