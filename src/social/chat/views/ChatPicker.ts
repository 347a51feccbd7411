/*
 * Lets the player pick something to put into a message, on three pages that share two lists. Faces
 * and bag items are read at once from the client's data, while the gear page sends a request and
 * is filled when the answer arrives as an event. A tapped face is sent as an event too, and
 * ChatMainUi writes it into the input.
 */
import { assign } from '#engine/assign';
import { VRdBase, Widget } from '#framework';
import { EItemType } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { defineSkin, emptyNote, group, picture, scrollList, tabStrip, widget } from '#ui';
import { ChatCtrl } from '../ChatCtrl';
import type { FaceRow } from '../tables';
import { FaceItem } from './FaceItem';

/**
 * The values are the positions of the tabs in pageTabs, so the order must match the captions
 * there.
 */
const Page = { faces: 0, items: 1, gear: 2 } as const;

class FaceItemRenderer extends VRdBase.of(defineSkin('chat/FaceItemSkin', { width: 72, height: 96 }))<FaceRow> {
  /**
   * The position is the middle of the 72 by 96 cell, so it has to change along with the cell's
   * size.
   */
  private readonly face = this.addChild(assign(new FaceItem(), { x: 36, y: 48, scaleX: 1.4, scaleY: 1.4 }));

  protected override dataChanged({ id }: FaceRow): void {
    this.face.addModel(id);
    this.tap(this, () => ChatCtrl.gInst().sendEvent('CHAT_EVT3', id));
  }
}

const cellSkin = defineSkin('backpack/BagLIRenSkin2', widget('slot', ItemSlot, { wayType: EWayType.facePanel }));

/** An item that the player can show in the chat. */
class BagLIRen2 extends VRdBase.of(cellSkin)<SlotItem> {
  protected override dataChanged(item: SlotItem): void {
    this.parts.slot.updateData(item);
  }
}

const skin = defineSkin(
  'chat/ChatPickerSkin',
  { layout: 'column', padding: [16, 16, 8], gap: 8, solid: true },
  picture('ui_panel_light', { fill: true }),
  group(
    { width: '100%', height: 236 },
    scrollList('faceList', FaceItemRenderer, { fill: true, columns: 8, justify: 'center', padding: [16, 0] }),
    scrollList('itemList', BagLIRen2, {
      fill: true,
      columns: 5,
      gap: 12,
      lineGap: 4,
      justify: 'center',
      bounces: false,
    }),
    emptyNote('noItems', '没有可以展示的物品'),
  ),
  tabStrip('pageTabs', ['表情', '道具', '装备']),
);

/** The picker for the message: faces, items from the bag, and the equipment of the main line-up. */
export class ChatPicker extends Widget.of(skin) {
  private readonly ctrl = ChatCtrl.gInst();

  constructor() {
    super();
    const { pageTabs } = this.parts;
    pageTabs.on('change', this.showPage, this);
    // The answer can arrive after the player has turned to another page. Without this check, gear
    // would replace the bag items there.
    this.aDEvtLit(this.ctrl, 'SCMD_10415', (worn) => {
      if (pageTabs.selectedIndex === Page.gear) this.showItems(worn);
    });
  }

  /**
   * Opening starts on the faces each time, whichever page was open before.
   */
  toggle(): void {
    this.visible = !this.visible;
    if (this.visible) this.showPage(Page.faces);
  }

  private showPage(page: number): void {
    const { pageTabs, faceList, itemList, noItems } = this.parts;
    // Needed when the call comes from toggle rather than from a tab. It also has to precede the
    // gear request, whose answer is compared with this index.
    pageTabs.selectedIndex = page;
    for (const [list, isShown] of [
      [faceList, page === Page.faces],
      [itemList, page !== Page.faces],
    ] as const) {
      if (list.scroller) {
        list.scroller.visible = isShown;
        list.scroller.scrollY = 0;
      }
    }
    // Clears what the previous page left. Until the gear arrives, the list is empty without the
    // note, which would wrongly say that there is nothing to show.
    noItems.visible = false;
    itemList.items = [];
    if (page === Page.faces) faceList.items = this.ctrl.model.getFaceList();
    else if (page === Page.items) this.showItems(BackpackCtrl.gInst().getGoodsByType(EItemType.item));
    else this.ctrl.send10415();
  }

  private showItems(items: readonly SlotItem[]): void {
    this.parts.itemList.items = items;
    this.parts.noItems.visible = items.length === 0;
  }
}
