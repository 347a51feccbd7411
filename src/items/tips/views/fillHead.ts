/*
 * Fills a tips header from an item's catalogue row: background art and name style follow the
 * quality, while the slot draws the item itself.
 */
import type { Image, Label } from '#ui';
import { nameStyle, STYLE_COLOR_LIST3 } from '../../PropsConst';
import type { ItemConfig } from '../../tables';
import type { ItemSlot } from '../../widgets/ItemSlot';
import type { SlotItem } from '../openTips';
import { TipsCtrl } from '../TipsCtrl';

/** Fills the parts of `tipsHead`. */
export function fillHead(
  parts: { titleImg: Image; goodsItem: ItemSlot; nameLabel: Label },
  config: ItemConfig,
  item: SlotItem = config,
): void {
  parts.titleImg.source = TipsCtrl.gInst().getEquipTitileColorImg(config.color);
  // Passing `config` spares the slot its own lookup by `base_id`.
  parts.goodsItem.updateData(item, config);
  parts.nameLabel.text = config.name;
  parts.nameLabel.style = nameStyle(config.color, STYLE_COLOR_LIST3);
}
