/*
 * Shows the next online gift as one tappable block with its first award, a caption and a
 * countdown, and pushes the display object it was given down while a gift exists. All changes go
 * through `draw`, which reads the controller afresh, so the widget holds no gift state of its own.
 * It runs once at construction and again on each 30110 event.
 */
import type { DisplayObject } from '#engine';
import { getTimeFormat, Widget } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, label, picture, redDot, text, widget } from '#ui';
import { CGCtrl } from './CGCtrl';

const HEIGHT = 140;

const skin = defineSkin(
  'createGift/OnlineGiftEntrySkin',
  { width: 150, height: HEIGHT, solid: true, touchChildren: false },
  widget('item', () => new ItemSlot(true), { scale: 0.76, centerX: 0, top: 0 }),
  picture('ui_panel_shade', { centerX: 0, top: 78, width: 112, height: 52 }),
  text('在线奖励', { style: 'outlinedSmall', centerX: 0, top: 81 }),
  label('timeLab', { centerX: 0, top: 104 }),
  redDot('redImg', { right: 26, top: -8 }),
);

/**
 * The button for the next online gift, on the campaign's screen. While there is a gift, the button takes the place of
 * `goal`, which moves down to make room.
 */
export class OnlineGiftEntry extends Widget.of(skin) {
  private readonly ctrl = CGCtrl.gInst();

  constructor(private readonly goal: DisplayObject) {
    super();
    this.name = 'createGiftGroup';
    // The position is copied before the first `draw`, because `draw` computes `goal.y` from
    // `this.y`. Redrawing therefore never adds up: a goal at 300 goes to 440 with a gift and back
    // to 300 without one.
    this.x = goal.x;
    this.y = goal.y;
    this.addVTapLit(this, () => this.ctrl.openCGUi());
    this.aDEvtLit(this.ctrl, 'SCMD_30110', this.draw);
    this.draw();
  }

  private draw(): void {
    const { item, timeLab, redImg } = this.parts;
    const gift = this.ctrl.nextGift;
    const isDue = this.ctrl.getRedStatus();
    this.visible = gift !== undefined;
    this.goal.y = this.y + (gift ? HEIGHT : 0);
    item.updateData(gift?.award[0]);
    if (isDue) item.playEff();
    else item.removeEff();
    redImg.visible = isDue;
    timeLab.style = isDue ? 'newfontStyle81' : 'newfontStyle4';
    this.countdown(timeLab, gift ? this.ctrl.dueTime(gift.id) : 0, { format: getTimeFormat, over: '可领取' });
  }
}
