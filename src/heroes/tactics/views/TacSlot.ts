/*
 * Shows one tactic slot of a hero and handles its taps. show() works out the look from two facts:
 * whether the slot is open, and whether its `base_id` has an item config. It also stores whether
 * the slot is empty, which setRed() reads, so show() has to run first.
 */
import { ViewMgr, Widget } from '#framework';
import { nameStyle, STYLE_COLOR_LIST1 } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, defineSkin, group, image, label, picture, redDot, row, widget } from '#ui';
import type { TacSlotData } from '../HeroTactics';
import { TacticsCtrl } from '../TacticsCtrl';

const skin = defineSkin(
  'hero/TacSlotSk',
  { layout: 'column', width: 160, gap: 2, align: 'center' },
  group(
    'frame',
    { size: 100, solid: true, touchChildren: false },
    picture('sys_icon_djbg1'),
    image('sign', { center: true }),
    widget('worn', () => new ItemSlot(true)),
    redDot('red'),
  ),
  row(
    { height: 36 },
    label('caption', { style: 'newfontStyle15' }),
    widget('cost', ItemCost, { mode: 'need', scale: 0.8 }),
  ),
  button('unlockBtn', '解锁', { size: 'small' }),
);

/** One of a hero's tactic slots: locked, empty or filled. */
export class TacSlot extends Widget.of(skin) {
  private isEmpty = false;

  show({ hero_id, pos, isOpen, base_id, lock_cfg, canUnlock }: TacSlotData): void {
    const { frame, sign, worn, red, caption, cost, unlockBtn } = this.parts;
    const ctrl = TacticsCtrl.gInst();
    const config = itemConfigs.row(base_id);
    // Only the first price counts. If the list is empty, `price` is undefined: no cost is shown,
    // and the unlock call gets 0.
    const [price] = lock_cfg.loss;
    this.isEmpty = isOpen && !config;
    // This can only put the dot out, as when the slot has been filled. Lighting it is left to
    // setRed().
    red.visible &&= this.isEmpty;
    sign.source = isOpen ? 'ui_round_add' : 'ui_lock';
    sign.visible = !config;
    worn.updateData(config);
    cost.show(!isOpen && canUnlock ? price : undefined);
    // Has to follow cost.show(), because the row holds either the price or the caption.
    caption.visible = !cost.visible;
    caption.text = config?.name ?? (isOpen ? '未穿戴' : lock_cfg.unlock_cond_desc);
    caption.style = config ? nameStyle(config.color, STYLE_COLOR_LIST1) : 'newfontStyle15';
    unlockBtn.visible = !isOpen;
    // A locked slot reacts through its unlock button alone.
    frame.touchable = isOpen;
    this.tap(frame, () => {
      if (config) ctrl.showTacTips({ base_id, worn: { hero_id, pos } });
      else ctrl.opChange(hero_id, pos);
    });
    this.tap(unlockBtn, () => {
      if (canUnlock) ctrl.activeTacGrid(hero_id, price?.num ?? 0, pos);
      else ViewMgr.gInst().showTips('解锁条件未满足！');
    });
  }

  /** Shows or hides the red dot, which only an open, empty slot can have. */
  setRed(red: boolean): void {
    this.parts.red.visible = red && this.isEmpty;
  }
}
