/*
 * Draws the cards of the packet list and the rows for single grabs, which the details window and
 * the list of the luckiest share. Both classes set each changing part whenever `dataChanged` runs,
 * even to hide or clear it, so that nothing of earlier data stays. They handle no taps; the window
 * that owns the packet list does.
 */
import { RoleCtrl, timeLayout, VRdBase } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { column, defineSkin, group, image, label, row, tag, widget } from '#ui';
import { type HBGrab, type HBLuck, type HBPacket, PacketStatus } from '../ChatHBConst';

const packetSkin = defineSkin(
  'chatHB/ChatHBItemSk',
  { width: 176, height: 240, touchChildren: false },
  image('bgImg'),
  label('nameLabel', {
    style: 'outlinedGold',
    fontSize: 22,
    left: 12,
    right: 12,
    top: 18,
    align: 'center',
    maxLines: 1,
  }),
  image('grabBtn', 'hb_open', { centerX: 0, top: 52 }),
  label('descLabel', { style: 'lightSmall', left: 32, right: 32, top: 140, align: 'center', maxLines: 2 }),
  image('stateImg', { centerX: 0, top: 116 }),
);

/** A red packet in the list. */
export class ChatHBItem extends VRdBase.of(packetSkin)<HBPacket> {
  protected override dataChanged({ send_name, mark, status }: HBPacket): void {
    const { bgImg, nameLabel, grabBtn, descLabel, stateImg } = this.parts;
    const isOpen = status === PacketStatus.open;
    bgImg.source = isOpen ? 'hb_card' : 'hb_card_done';
    nameLabel.text = send_name;
    descLabel.text = mark;
    // The state picture starts at 116 and the greeting at 140, so only one of them is shown at a
    // time.
    grabBtn.visible = descLabel.visible = isOpen;
    // Clears the picture for an open packet, since the card may have shown a closed one before.
    if (isOpen) stateImg.source = '';
    else stateImg.source = status === PacketStatus.grabbed ? 'sys_artf_hylq' : 'sys_artf_hylw';
  }
}

const grabSkin = defineSkin(
  'chatHB/ChatHBIISk',
  { layout: 'row', padding: [10, 20, 14], gap: 12 },
  image('bgImg', { fill: true }),
  widget('head', () => new HeadSlot(true), { scale: 0.8 }),
  column(
    { width: '100%', align: 'start', gap: 4 },
    row({ gap: 8 }, label('nameLabel', { style: 'strong' }), group('ownMark', tag('', '我'))),
    label('timeLabel', { style: 'note', fontSize: 18 }),
  ),
  image('moneyImg', { size: 40 }),
  label('numLabel', { style: 'accent' }),
);

/** A row with one grab, in a packet's details or in the list of the luckiest grabs. */
export class ChatHBII extends VRdBase.of(grabSkin)<HBGrab | HBLuck> {
  protected override dataChanged(grab: HBGrab | HBLuck): void {
    const { bgImg, head, nameLabel, ownMark, timeLabel, moneyImg, numLabel } = this.parts;
    // Ids are `int64` objects, so `isEqual` compares their values, which `===` would not. Until
    // the role info is there, no row counts as the player's own.
    ownMark.visible = RoleCtrl.gInst().getRoleInfo()?.rid.isEqual(grab.role_id) ?? false;
    bgImg.source = ownMark.visible ? 'ui_card_lit' : 'ui_card_plain';
    // Not both types have `role_lev`, so `in` tells them apart. A luck row passes its level, such
    // as 30; a row of the details without the field passes 0.
    head.updateData({ looks: grab.looks, lev: 'role_lev' in grab ? grab.role_lev : 0 });
    nameLabel.text = grab.name;
    timeLabel.text = timeLayout(grab.get_time);
    moneyImg.source = PropsCtrl.gInst().getMoneyImgByMoneyBaseId(grab.item_bid);
    numLabel.text = String(grab.cash);
  }
}
