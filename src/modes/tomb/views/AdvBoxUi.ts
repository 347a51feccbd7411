/*
 * Shows the possible prizes of a locked box and asks the server to open it. Prizes and cost are
 * constants, so the constructor fills them in once, while the number of keys is read at the tap.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { ItemCost } from '#items/widgets/ItemCost';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, defineSkin, dialog, heading, picture, widget } from '#ui';
import { BOX_PRIZES, KEY, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';

const skin = defineSkin(
  'tomb/AdvBoxUiSk',
  dialog(
    { title: '上锁的宝箱' },
    picture(tombBanner('box'), { width: 552, height: 200 }),
    heading('', '随机获得其一'),
    widget('prizes', RewardRow, { slotScale: 0.95 }),
    widget('cost', ItemCost),
    button('openBtn', '开启', { tone: 'primary' }),
  ),
);

/** The tomb's locked box, which a key opens. */
export class AdvBoxUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, prizes, cost, openBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    prizes.show(BOX_PRIZES);
    cost.show({ base_id: KEY, num: 1 });
    this.tap(openBtn, this.boxOpen);
  }

  private boxOpen(): void {
    const ctrl = AdvCtrl.gInst();
    // Without a key the dialog stays open and only a tip appears. With one, the request names the
    // cell in events.gridId, and the dialog closes without waiting for the answer.
    if (PropsCtrl.gInst().getOwned(KEY) === 0) ViewMgr.gInst().showTips('钥匙数量不足！');
    else {
      ctrl.send11063(ctrl.events.gridId);
      this.onHide();
    }
  }
}
