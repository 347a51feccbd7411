/*
 * Passes the chosen channel to `VdoCtrl.shareGame`. The popup never sees the record; the
 * controller got it in `shareFunc`, and `EVT2` brings only the place to open at.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, panel } from '#ui';
import { EShare } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';

const skin = defineSkin(
  'video/VdoChatSk',
  panel(
    'shareGroup',
    { tone: 'dark', solid: true },
    button('worldBtn', '世界频道', { size: 'small' }),
    button('guildBtn', '军团频道', { size: 'small' }),
    button('crossBtn', '跨服频道', { size: 'small' }),
  ),
);

/** A popup with the channels in which a record can be shared. */
export class VdoChat extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = VdoCtrl.gInst();
    const { shareGroup, worldBtn, guildBtn, crossBtn } = this.parts;
    this.popup({ clear: true });
    this.closingTap(worldBtn, () => ctrl.shareGame(EShare.world));
    this.closingTap(guildBtn, () => ctrl.shareGame(EShare.guild));
    this.closingTap(crossBtn, () => ctrl.shareGame(EShare.cross));
    this.aDEvtLit(ctrl, 'EVT2', (point) => {
      const { x, y } = this.globalToLocal(point.x, point.y);
      // The point becomes the panel's lower right corner. For a panel 180 high, a point at y 100
      // would give -80, so the top is held at 0.
      shareGroup.x = x - shareGroup.width;
      shareGroup.y = Math.max(0, y - shareGroup.height);
    });
  }
}
