import { assign } from '#engine/assign';
import { ViewUiBase } from '#framework';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import type { RecvRecord } from '#net/protocol';
import { playEffect } from '#render/playEffect';
import { button, defineSkin, dialog, group, image, label, picture, repeat, widget } from '#ui';
import { TombEffect, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { spinWaits, WHEEL_SLOTS } from '../tombRules';

const SIZE = 592;
const RING = 226;
const SLOT = 78;
/** How far the wheel is moved up, to leave room for the names beneath the slots. */
const LIFT = 10;
const NAME = { width: 116, height: 22 };
const END_MS = 1500;

/** The top left corner of a slot on the wheel. The slot with the index 0 is at the top. */
function placeOf(index: number, size: number) {
  const angle = (index / WHEEL_SLOTS) * 2 * Math.PI;
  return { x: (SIZE - size) / 2 + RING * Math.sin(angle), y: (SIZE - size) / 2 - RING * Math.cos(angle) - LIFT };
}

const skin = defineSkin(
  'tomb/AdvLtryUiSk',
  dialog(
    { title: '皇陵轮盘', width: 680 },
    group(
      { size: SIZE },
      picture(tombBanner('wheel'), { fill: true }),
      group('grandGlow', placeOf(0, 0)),
      repeat('item', WHEEL_SLOTS, (name, at) => widget(name, ItemSlot, { ...placeOf(at, SLOT), scale: SLOT / 100 })),
      repeat('name', WHEEL_SLOTS, (name, at) => {
        const { x, y } = placeOf(at, 0);
        const place = { ...NAME, x: x - NAME.width / 2, y: y + SLOT / 2 - 1 };
        return label(name, { ...place, style: 'outlinedSmall', fontSize: 18, align: 'center', maxLines: 1 });
      }),
      image('light', 'ui_selection', { size: SLOT + 20, visible: false, touchable: false }),
      button('startBtn', '转动', { tone: 'primary', center: true }),
    ),
  ),
);

/** The wheel of prizes. A light runs round it and stops on the prize that the server has drawn. */
export class AdvLtryUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, startBtn, grandGlow } = this.parts;
    const { events } = AdvCtrl.gInst();
    this.popup({ tween: window, close: closeBtn, modal: true });
    playEffect(grandGlow, TombEffect.grandPrize, { loop: true });
    this.tap(startBtn, () => {
      startBtn.enabled = !events.send11092();
    });
    this.aDEvtLit(events, 'refused', () => {
      startBtn.enabled = true;
    });
    this.aDEvtLit(events, 'TURNIN_EVT', (slot) => this.spin(spinWaits(slot), 0));
  }

  /** Closes the wheel, since it may have been spun meanwhile. */
  override onReconnect(): void {
    this.onHide();
  }

  show(prizes: RecvRecord<11091>['lottery_list']): void {
    const { item, name } = this.parts;
    for (const [at, { item_bid, num }] of prizes.entries()) {
      item[at]?.showKind(item_bid, num);
      if (name[at]) name[at].text = itemConfigs.row(item_bid)?.name ?? '';
    }
  }

  protected override onDestroy(): void {
    const { rewards } = BackpackCtrl.gInst();
    rewards.revealAtClosing(() => rewards.showHeld(Notice.adventure));
  }

  private spin(waits: readonly number[], made: number): void {
    const wait = waits[made];
    if (wait === undefined) this.after(END_MS, this.onHide);
    else
      this.after(wait, () => {
        assign(this.parts.light, { ...placeOf(made, SLOT + 20), visible: true });
        this.spin(waits, made + 1);
      });
  }
}
