/*
 * Draws one slot, both in the row of envoys and in the grid below it. Each change of data chooses
 * the overlay for the slot's state, restarts the countdown and switches the glow if needed. Taps
 * go to DgnCtrl with the row's data.
 */
import { discardChildren, getTimeFormat, scaleValue, setComponentGray, VRdBase } from '#framework';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, label, picture, redDot, widget } from '#ui';
import { ComHeroHeadSlot } from '../../widgets/ComHeroHeadSlot';
import { VeinEffect } from '../DgnConst';
import { DgnCtrl } from '../DgnCtrl';
import type { DgnSlotRow } from '../slotRows';

const skin = defineSkin(
  'dragon/DgnUiRdSk',
  { size: 100 },
  group(
    'touchGroup',
    { fill: true, solid: true, touchChildren: false },
    widget('head', ComHeroHeadSlot),
    image('addImg', 'item_add', { center: true }),
    image('lockImg', 'ui_lock', { center: true }),
    group(
      'cdGroup',
      { fill: 5 },
      picture('maskbg', { fill: true }),
      label('', '冷却中', { style: 'outlined', centerX: 0, top: 16 }),
      label('timeLabel', { style: 'outlinedSmall', centerX: 0, bottom: 16 }),
    ),
    group('effectGroup', { x: 50, y: 50, visible: false }),
    redDot('red'),
  ),
);

/** A slot of the dragon vein. The envoys' seats glow (`glows`) once all six are filled. */
export class DgnUiRd extends VRdBase.of(skin)<DgnSlotRow & { glows?: boolean }> {
  constructor() {
    super();
    // The data is read at the moment of the tap, so one listener stays correct when the row is
    // given another slot.
    this.tap(this.parts.touchGroup, () => DgnCtrl.gInst().clkPutRd(this.data), scaleValue);
  }

  protected override dataChanged({ heroDt, isLock, isCLock, isCd, eTime, red, glows = false }: this['data']): void {
    const { parts } = this;
    parts.head.updateData(heroDt);
    // A hero hides all three overlays. Without one, a cooldown comes first, then the lock, and the
    // plus sign is left for a slot that is open and ready.
    parts.addImg.visible = !heroDt && !isCd && !isLock;
    parts.lockImg.visible = !heroDt && !isCd && isLock;
    parts.cdGroup.visible = !heroDt && isCd;
    parts.red.visible = red;
    setComponentGray(parts.touchGroup, isCLock);
    this.countdown(parts.timeLabel, eTime, { format: getTimeFormat });
    // The group's visibility serves as the record of whether the glow is running, so a redraw
    // doesn't restart it. Anything added below this line is skipped when the glow hasn't changed.
    if (glows === parts.effectGroup.visible) return;
    parts.effectGroup.visible = glows;
    if (glows) playEffect(parts.effectGroup, VeinEffect.lent, { loop: true });
    else discardChildren(parts.effectGroup);
  }
}
