import { assign } from '#engine/assign';
import { discardChildren, SoundMgr, ViewMgr, Widget } from '#framework';
import { HeroEquipItemSlot } from '#heroes/equipment/widgets/HeroEquipItemSlot';
import { sourceOf } from '#heroes/roster/sheets';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { BASE_ID_ICON, STYLE_COLOR_LIST3 } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { playEffect } from '#render/playEffect';
import { bar, defineSkin, group, label, picture, scene, strip, text, widget } from '#ui';
import { FORGE } from '../../paintings';
import { CombEffect } from '../CombConst';

const TARGET = { x: 336, y: 128 };
/**
 * The position of the first material. It is at 45 degrees from the product, because that is the direction in which the
 * material's light flies.
 */
const LEFT = { x: 206, y: 258 };
const MIDDLE = { x: 336, y: 278 };
const RIGHT = { x: 466, y: 258 };
const STEP_MS = 233;

const slotAt = ({ x, y }: typeof TARGET) => ({ x: x - 50, y: y - 50 });
const countAt = ({ x, y }: typeof TARGET) => ({ centerX: x - TARGET.x, y: y + 54, visible: false });

const skin = defineSkin(
  'comb/ForgeSk',
  { width: 672, minHeight: 400 },
  scene('', sourceOf(FORGE)),
  picture('ui_frame', { fill: -2, touchable: false }),
  group(
    { width: 672, height: 400, center: true },
    strip({ centerX: 0, y: 18 }, label('nameLabel')),
    widget('targetItem', HeroEquipItemSlot, slotAt(TARGET)),
    widget('left', ItemSlot, slotAt(LEFT)),
    widget('middle', ItemSlot, { ...slotAt(MIDDLE), visible: false }),
    widget('right', ItemSlot, slotAt(RIGHT)),
    bar('progress', { ...countAt(LEFT), tone: 'green', width: 128 }),
    label('leftCount', { ...countAt(LEFT), style: 'outlined' }),
    label('rightCount', { ...countAt(RIGHT), style: 'outlined' }),
    group('effectGroup', { touchable: false }),
  ),
  strip(
    { centerX: 0, bottom: 4, height: 50, gap: 8, tone: 'red' },
    text('合成消耗', { style: 'light' }),
    widget('money', ItemCost, { mode: 'need' }),
  ),
);

/** The upper part of each smithy page: the product above the fire, its materials below, and the price. */
export class Forge extends Widget.of(skin) {
  /** The base id of the product that is shown. */
  target = 0;
  private isPlaying = false;
  private timers: (() => void)[] = [];

  showTarget(baseId: number): void {
    if (baseId === this.target) return;
    const { targetItem, nameLabel } = this.parts;
    this.target = baseId;
    targetItem.updateData({ base_id: baseId });
    targetItem.setTween();
    writeName(nameLabel, baseId, STYLE_COLOR_LIST3);
  }

  showPrice(price: Amount | undefined, times = 1): void {
    this.parts.money.show({ base_id: price?.base_id ?? BASE_ID_ICON, num: (price?.num ?? 0) * times });
  }

  /** Calls `compose`, unless the animation for the previous product is still playing. */
  whenIdle(compose: () => unknown): void {
    if (this.isPlaying) ViewMgr.gInst().showTips('操作过快');
    else compose();
  }

  /**
   * Plays the animation for a new product, and then shows the reward. If the player has gone to another tab, the reward
   * is shown immediately.
   */
  play(): void {
    const { effectGroup } = this.parts;
    for (const stop of this.timers) stop();
    discardChildren(effectGroup);
    if (!this.isShown) {
      this.finish();
      return;
    }
    this.isPlaying = true;
    SoundMgr.gInst().playSound('ui/equipcomb');
    playEffect(effectGroup, CombEffect.flare, LEFT);
    this.timers = [
      this.after(STEP_MS, () => assign(playEffect(effectGroup, CombEffect.flight, LEFT), { rotation: -45 })),
      this.after(2 * STEP_MS, () => {
        playEffect(effectGroup, CombEffect.made, { ...TARGET, scale: 2, onEnd: () => this.finish() });
      }),
    ];
  }

  private finish(): void {
    this.isPlaying = false;
    BackpackCtrl.gInst().rewards.showCombEndReward();
  }
}
