/*
 * Fills one row of the private chat list with a partner's head, name and unread mark. The shared
 * chat model decides whether the row is lit. Taps go back to that model to select the partner, or
 * to the controller to delete the thread, so the row keeps no state of its own.
 */
import { AlertCtrl, VRdBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { defineSkin, image, label, picture, pressable, redDot, row, widget } from '#ui';
import { ChatCtrl } from '../ChatCtrl';
import type { PrivatePerson } from '../ChatData';

const skin = defineSkin(
  'chat/ChatPrivateItemSkin',
  { layout: 'row', height: 96, padding: [0, 4, 4, 16], gap: 12 },
  image('normalBgImg', { fill: true }),
  widget('head', HeadSlot, { scale: 0.72 }),
  row('contentGroup', { height: 88, minWidth: 96, solid: true }, label('nameLabel', { style: 'strong', fontSize: 22 })),
  pressable('closeBtn', { width: 56, height: 64 }, picture('ui_cross', { size: 28, center: true })),
  redDot('red', { right: 0, top: 0 }),
);

/** A partner in the list of private threads. */
export class ChatPrivateRenderer extends VRdBase.of(skin)<PrivatePerson> {
  protected override dataChanged({ id, name, lev, looks, online, isUnread }: PrivatePerson): void {
    const ctrl = ChatCtrl.gInst();
    const { normalBgImg, head, contentGroup, nameLabel, closeBtn, red } = this.parts;
    // With no partner selected the comparison gives undefined, and the row is dim.
    normalBgImg.source = ctrl.model.curPrivatePerson?.id.isEqual(id) ? 'ui_card_lit' : 'ui_card_dim';
    head.updateData({ id, lev, looks });
    head.setGray(online === 1);
    nameLabel.text = name;
    red.visible = isUnread;
    this.addVTapLit(contentGroup, () => ctrl.model.selectPrivatePerson(id));
    this.tap(closeBtn, () => {
      // The deletion waits in this callback for the alert, so the tap alone removes nothing.
      const backFun = () => ctrl.deleteThread(id);
      AlertCtrl.gInst().showAlert({ str: '确定要删除该好友的所有聊天记录吗?', backFun });
    });
  }
}
