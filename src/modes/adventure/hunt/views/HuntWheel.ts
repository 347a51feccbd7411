import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { SoundMgr, Widget } from '#framework';
import type { Amount } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import { defineSkin, group, image, repeat, widget } from '#ui';
import { Effect, huntWheel, sourceOf, WHEEL } from '../../paintings';
import { BOXES, SLOW_STEP_MS, spinSteps } from '../huntRules';

const TURN_PER_BOX = 360 / BOXES;
const SWING_MS = 200;
/** How long the needle rests on the box that was won, and how long a refresh of the prizes takes, in milliseconds. */
const PAUSE_MS = 1000;

/** The place of a box on the wheel, clockwise from the top. */
function placeOf(position: number) {
  const angle = (2 * Math.PI * position) / BOXES;
  return { centerX: Math.round(Math.sin(angle) * WHEEL.ring), centerY: Math.round(-Math.cos(angle) * WHEEL.ring) };
}

const skin = defineSkin(
  'treasure/XunBWheelSkin',
  { size: WHEEL.size },
  image('disc', { fill: true }),
  group(
    'boxGroup',
    { fill: true },
    repeat('item', BOXES, (name, index) => widget(name, ItemSlot, { scale: 0.84, ...placeOf(index) })),
    image('selectImg', 'ui_selection', { size: 102, touchable: false, ...placeOf(0) }),
  ),
  image('needle', 'xb_pic_zhen', { width: 64, height: 240, center: true, anchorCenter: true, touchable: false }),
  group('effectGroup', { center: true, size: 0 }),
);

/**
 * The wheel of the treasure hunt: eight boxes around a needle. The needle moves on slowly until a hunt makes it race.
 */
export class HuntWheel extends Widget.of(skin) {
  /** The tip that says why the wheel can't be used now; `undefined` while it can. */
  busyTip: string | undefined;
  /** The needle's position. It keeps growing from lap to lap, so that the needle never turns back. */
  private position = 0;
  private stopStepping: (() => void) | undefined;

  constructor() {
    super();
    this.amble();
  }

  show(tier: number, boxes: readonly (Amount & { is_reward: number })[]): void {
    this.parts.disc.source = sourceOf(huntWheel(tier));
    for (const [index, slot] of this.parts.item.entries()) {
      slot.updateData(boxes[index]);
      slot.setGray(boxes[index]?.is_reward !== 0);
    }
  }

  spinTo(target: number, stopped: () => void): void {
    const steps = spinSteps(this.position % BOXES, target);
    const next = () => {
      const ms = steps.shift();
      if (ms !== undefined) {
        this.step(ms, next);
        if (ms === SLOW_STEP_MS || this.position % 3 === 0) SoundMgr.gInst().playSound('ui/btnclick');
        return;
      }
      this.parts.item[target]?.setTween();
      stopped();
      this.stopStepping = this.after(PAUSE_MS, () => {
        this.busyTip = undefined;
        this.amble();
      });
    };
    this.busyTip = '当前正在寻宝';
    next();
  }

  playRefresh(): void {
    const { boxGroup, effectGroup } = this.parts;
    this.busyTip = '刷新中...';
    boxGroup.alpha = 0;
    playEffect(effectGroup, Effect.wheelRefresh, { scale: 2 });
    Tween.of(boxGroup)
      .wait(PAUSE_MS - SWING_MS)
      .to({ alpha: 1 }, SWING_MS)
      .call(() => {
        this.busyTip = undefined;
      });
  }

  private amble(): void {
    this.step(SLOW_STEP_MS, () => this.amble());
  }

  private step(ms: number, then: () => void): void {
    const { selectImg, needle } = this.parts;
    this.position++;
    assign(selectImg, placeOf(this.position));
    Tween.remove(needle);
    needle.rotation = ((this.position - 1) % BOXES) * TURN_PER_BOX;
    Tween.of(needle).to({ rotation: needle.rotation + TURN_PER_BOX }, Math.min(ms, SWING_MS));
    this.stopStepping?.();
    this.stopStepping = this.after(ms, then);
  }
}
