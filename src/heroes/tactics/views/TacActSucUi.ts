/*
 * Presents a drawn tactic in a popup that unfolds, then lights its ring and plays a sound. The
 * constructor doesn't know the tactic: its id arrives with EVT6. The view must therefore exist
 * before the event is sent, which is why opAct shows it first.
 */
import { Tween } from '#engine';
import { SoundMgr, ViewUiBase } from '#framework';
import { STYLE_COLOR_LIST3 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { column, defineSkin, group, image, label, picture, resultBanner, text, wayOut, widget } from '#ui';
import { TacticsCtrl } from '../TacticsCtrl';

const TURN_MS = 3000;

const skin = defineSkin(
  'tactics/TacActSk',
  column(
    'window',
    { width: 720, center: true, anchorCenter: true, padding: [104, 80, 56], gap: 16, touchable: false },
    picture('item_reward_band', { fill: true }),
    group(
      { size: 140 },
      image('ring', 'ui_radiance', { size: 360, center: true, anchorCenter: true, visible: false }),
      widget('slot', () => new ItemSlot(true), { scale: 1.4 }),
    ),
    label('nameLabel'),
    label('descLabel', { style: 'light', lineSpacing: 10 }),
    group({ centerX: 0, top: -56 }, resultBanner('', '激活成功')),
    wayOut(text('点击空白处关闭', { style: 'light' }), { centerX: 0, bottom: -52 }),
  ),
);

/** Shows the tactic that a draw has activated. */
export class TacActSucUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, ring } = this.parts;
    this.popup({ black: true });
    this.aDEvtLit(TacticsCtrl.gInst(), 'EVT6', this.show);
    // The window starts flat, and the ring stays hidden until the window has its full height.
    window.scaleY = 0;
    Tween.of(window)
      .to({ scaleY: 1 }, 200)
      .call(() => {
        ring.visible = true;
        SoundMgr.gInst().playSound('ui/gainsound1');
      });
    // One turn takes 3000 ms. The jump from 360 back to 0 takes no time and looks the same, so the
    // rotation seems endless.
    Tween.of(ring, { loop: true }).to({ rotation: 360 }, TURN_MS).to({ rotation: 0 }, 0);
  }

  /**
   * A tactic without an item row gets an empty description.
   */
  private show(baseId: number): void {
    const { slot, nameLabel, descLabel } = this.parts;
    const { desc = '' } = itemConfigs.row(baseId) ?? {};
    slot.showKind(baseId);
    writeName(nameLabel, baseId, STYLE_COLOR_LIST3);
    descLabel.markup = desc;
  }
}
