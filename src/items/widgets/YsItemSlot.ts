import { Quality } from '../PropsConst';
import { ItemSlot } from './ItemSlot';

/** The round slot for a jade that a hero wears. It stays visible when empty. */
export class YsItemSlot extends ItemSlot {
  override resetView(): void {
    super.resetView();
    this.visible = true;
  }

  override setQBg(color: number): void {
    this.parts.bgImg.source = `sys_icon_ysbg${color === Quality.lowest ? 1 : color + 1}`;
  }
}
