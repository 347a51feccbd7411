/*
 * Draws one field of the jade mine from its state, shovel and jade. `show` is called again and
 * again and refreshes the time, progress, cart picture and sign on each call. The looping
 * animations are rebuilt by `setGoing` only when the scene changes, because a restart would put
 * the cart back at its starting point. `playCollect` is separate from both and plays a single
 * burst.
 */
import { Ease, Tween } from '#engine';
import { discardChildren, getTimeFormat, setComponentGray, Widget } from '#framework';
import { Quality } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { NetMgr } from '#net/NetMgr';
import { playEffect } from '#render/playEffect';
import { bar, defineSkin, group, image, label, picture, pressable, redDot, repeat, widget } from '#ui';
import { cartPicture, Effect, FIELD_SIZE } from '../../paintings';
import { cartLoad, type FieldState, isPrivilegeField, type JadeField } from '../mineRules';
import { shovels } from '../tables';

/**
 * The cart goes to and fro between the mine's entrance (`adit`) and the miner. `degrees` is how far its wheels turn on
 * the way.
 */
const TRIP = { adit: 30, miner: 84, degrees: 270, ms: 1400, waitMs: 700 };

/**
 * The parts with `only` follow `currentState`, which `show` sets. The two wheels sit at -22 and 22
 * from the cart's middle.
 */
const skin = defineSkin(
  'yscollect/YsFieldSk',
  FIELD_SIZE,
  image('imgOre', { fill: true }),
  group(
    'cart',
    { x: TRIP.miner, y: 100, width: 96, height: 96 },
    group('glow', { x: 48, y: 40 }),
    image('imgCar'),
    repeat('wheel', 2, (name, index) =>
      image(name, 'ys_pic_lun', { size: 26, centerX: 44 * index - 22, bottom: 0, anchorCenter: true }),
    ),
  ),
  group('miner', { x: 208, y: 198 }),
  bar('pgrs', { width: 240, centerX: 0, bottom: 4, tone: 'green', only: ['digging'] }),
  label('noteLab', { style: 'outlined', centerX: 0, bottom: 6 }),
  picture('ui_lock', { size: 72, centerX: 0, top: 80, only: ['locked'] }),
  group(
    'sign',
    { size: 72, centerX: -16, top: 4 },
    image('imgIc', { fill: true }),
    widget('jade', () => new ItemSlot(true), { scale: 0.72 }),
    redDot('imgRed'),
  ),
  group('burst', { x: 148, y: 110 }),
  pressable('gpTch', { fill: 8, solid: true }),
);

/**
 * The text is empty during a dig, because the progress bar takes the same place at the bottom.
 */
const NOTES: Record<FieldState, string> = { locked: '特权矿脉', free: '空闲', digging: '', done: '开采完成' };

/** One field of the mine: a rock, and during a dig also a miner and a cart that fills. */
export class MineField extends Widget.of(skin) {
  /** The state, shovel and jade for which the miner and the cart were last animated. */
  private shownScene = '';

  /** Draws the field. The screen calls this every second. */
  show(field: JadeField, state: FieldState, hasShovel: boolean): void {
    const { imgOre, imgCar, pgrs, noteLab, sign, imgIc, imgRed } = this.parts;
    const left = Math.max(0, field.end_time - NetMgr.gInst().getTime());
    // A field without a dig has shovel 0, which has no row. The fallback of 1 keeps the total
    // above zero.
    const whole = shovels.row(field.shovel_id)?.time ?? 1;
    this.currentState = state;
    imgOre.source = isPrivilegeField(field.id) ? 'ys_pic_ks2' : 'ys_pic_ks1';
    setComponentGray(imgOre, state !== 'locked');
    imgCar.source = cartPicture(itemConfigs.row(field.item_id)?.type ?? 0, cartLoad(left, whole));
    pgrs.labelFunction = () => getTimeFormat(left);
    pgrs.setProgress(whole - left, whole);
    noteLab.text = NOTES[state];
    // A free field shows its sign only if the player has a shovel to dig with. A locked one shows
    // none, which also hides the red dot inside it.
    sign.visible = state === 'free' ? hasShovel : state !== 'locked';
    if (state === 'done') imgIc.source = '';
    else imgIc.source = state === 'digging' ? 'ys_icon_js' : 'ys_icon_kc';
    imgRed.visible = state !== 'digging';
    const scene = `${state} ${field.shovel_id} ${field.item_id}`;
    // Each leg of the cart's trip takes 700 ms of waiting and 1400 ms of moving. Restarting it
    // every second would stop the cart before it ever arrived.
    if (scene !== this.shownScene) this.setGoing(field, state);
    this.shownScene = scene;
  }

  /**
   * The burst has its own group, which `setGoing` doesn't empty, so it plays on when the field is
   * redrawn as free.
   */
  playCollect(): void {
    playEffect(this.parts.burst, Effect.collect, { scale: 1.5 });
  }

  private setGoing({ shovel_id, item_id }: JadeField, state: FieldState): void {
    const { cart, glow, wheel, miner, jade } = this.parts;
    const colorOf = (id: number) => itemConfigs.row(id)?.color ?? 0;
    // The old trip loops without end, so it must be removed before another one moves the same
    // cart. The looping effects are discarded for the same reason.
    Tween.remove(cart);
    for (const part of [glow, miner]) discardChildren(part);
    jade.updateData(state === 'done' ? { base_id: item_id } : undefined);
    cart.visible = shovel_id !== 0;
    cart.x = TRIP.miner;
    if (!cart.visible) return;
    // The list starts at blue, so a blue shovel takes entry 0. The glow's list starts at purple. A
    // colour below the first entry finds nothing, and no effect is played.
    const work = state === 'digging' ? Effect.digging[colorOf(shovel_id) - Quality.blue] : Effect.resting;
    const shine = Effect.oreGlow[colorOf(item_id) - Quality.purple];
    if (work) playEffect(miner, work, { loop: true });
    if (shine) playEffect(glow, shine, { loop: true });
    if (state !== 'digging') return;
    const { adit, degrees, ms, waitMs } = TRIP;
    // The wheels turn with the cart's position, so that they never slip.
    const onChange = () => {
      // At the adit (30) the angle is 0, halfway (57) it is 135, and at the miner (84) it is 270.
      for (const each of wheel) each.rotation = (degrees * (cart.x - adit)) / (TRIP.miner - adit);
    };
    const trip = Tween.of(cart, { loop: true, onChange });
    // The cart starts at the miner, goes to the adit and comes back, so each loop ends where the
    // next begins. One round takes 4200 ms.
    for (const x of [adit, TRIP.miner]) trip.wait(waitMs).to({ x }, ms, Ease.sineInOut);
  }
}
