import type { Image, Label } from '#ui';
import { nameStyle, STYLE_COLOR_LIST3 } from '../PropsConst';
import type { ItemConfig } from '../tables';
import type { ItemSlot } from '../widgets/ItemSlot';
import type { SlotItem } from './SlotItem';

/** The background of the header in an item's tips, by quality; white has none. */
const TITLE_ART = ['', 'bb_bg_tips2l', 'bb_bg_tips5l', 'bb_bg_tips4z', 'bb_bg_tips3h', 'bb_bg_tips1h', 'bb_bg_tips6j'];

/** Fills the header of an item's tips, which `tipsHead` lays out. */
export function fillHead(
  parts: { titleImg: Image; goodsItem: ItemSlot; nameLabel: Label },
  config: ItemConfig,
  item: SlotItem = config,
): void {
  parts.titleImg.source = TITLE_ART[config.color] ?? '';
  parts.goodsItem.updateData(item, config);
  parts.nameLabel.text = config.name;
  parts.nameLabel.style = nameStyle(config.color, STYLE_COLOR_LIST3);
}
