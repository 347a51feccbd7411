/*
 * Draws one cell of the grid and animates its changes. The cell remembers the status of the
 * previous show, so the flip and the fading of the content play on a change and not on the first
 * draw. The entrance in sAction animates the cell itself and show animates the icon, so neither
 * stops the other.
 */
import { Tween } from '#engine';
import { Widget } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image } from '#ui';
import { COLUMNS, EGtype, type ElrGridCell, GridEffect, gridPicture } from '../ElrConst';
import { ElrCtrl } from '../ElrCtrl';

const BLINK_MS = 600;
/** How long the content of a cell stays visible after it has been taken, in milliseconds. */
const TAKEN_MS = 1266;

const skin = defineSkin(
  'explore/ElrMainRdSk',
  { width: 132, height: 116, solid: true, touchChildren: false, anchorCenter: true },
  image('baseImg', { fill: true }),
  image('lightImg', 'ui_selection', { fill: -3 }),
  image('iconImg', { size: 92, center: true }),
  group('effectGroup', { x: 66, y: 58 }),
);

/** A cell of the grid. */
export class ElrMainRd extends Widget.of(skin) {
  private status: number | undefined;

  constructor() {
    super();
    Tween.of(this.parts.lightImg, { loop: true }).to({ alpha: 0.5 }, BLINK_MS).to({ alpha: 1 }, BLINK_MS);
  }

  show(cell: ElrGridCell): void {
    const { baseImg, lightImg, iconImg, effectGroup } = this.parts;
    const { status, event_type } = cell;
    const was = this.status;
    // Statuses are compared by size, here and for the icon below, so the numeric order of EGtype
    // matters.
    const isTurned = status >= EGtype.opened;
    const hasChanged = isTurned && was !== undefined && was !== status;
    this.status = status;
    this.addVTapLit(this, () => ElrCtrl.gInst().opGrid(cell));
    baseImg.source = gridPicture(isTurned ? 'face' : 'back');
    baseImg.alpha = status === EGtype.cleared ? 0.3 : 1;
    lightImg.visible = status === EGtype.operable || status === EGtype.revealed;
    if (hasChanged) playEffect(effectGroup, GridEffect.flip);
    // A cleared cell that is drawn again unchanged stops here, before its icon is touched.
    // Otherwise any redraw within TAKEN_MS would cut off the fading that is still running.
    if (status === EGtype.cleared && was === status) return;
    Tween.remove(iconImg);
    iconImg.source = status >= EGtype.revealed && event_type ? gridPicture(event_type) : '';
    // A cell that has just been cleared starts at 1, so that there is something to fade. A cell
    // that is already cleared on its first draw gets 0 and shows no content.
    iconImg.alpha = status === EGtype.revealed ? 0.7 : Number(status === EGtype.opened || hasChanged);
    // The icon stays for 1066 ms and then fades for 200 ms, which adds up to TAKEN_MS. The effect
    // starts together with the fading.
    if (hasChanged && status === EGtype.cleared)
      Tween.of(iconImg)
        .wait(TAKEN_MS - 200)
        .call(() => playEffect(effectGroup, GridEffect.taken))
        .to({ alpha: 0 }, 200);
  }

  /** Lets the cell pop in, a little later the further down and to the right it is. */
  sAction(at: number): void {
    Tween.remove(this);
    this.scaleX = 0.1;
    this.scaleY = 0.1;
    this.alpha = 0;
    // The first cell waits 50 ms. The cell one row down and one column in waits 80 + 100 = 180 ms.
    Tween.of<ElrMainRd>(this)
      .wait(80 * (at % COLUMNS) + 50 * (Math.floor(at / COLUMNS) + 1))
      .to({ scaleX: 1.1, scaleY: 1.1, alpha: 1 }, 220)
      .to({ scaleX: 1, scaleY: 1 }, 20);
  }
}
