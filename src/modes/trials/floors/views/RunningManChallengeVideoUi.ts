/*
 * Shows up to two recorded clears of a floor, the one with the least power and the player's own,
 * with buttons to watch or share them. The caller hands the records to show, which fills both
 * cards through showPass. Sharing takes two taps: the share button reveals the channel buttons,
 * and one of those sends the records to its channel through the floors object.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { RoleCtrl, ViewUiBase } from '#framework';
import { type HeadInfo, HeadSlot } from '#items/widgets/HeadSlot';
import type { int64 } from '#net/protocol';
import { ChatChannel } from '#social/chat/MsgEumn';
import { button, card, column, defineSkin, dialog, label, nested, repeat, row, widget } from '#ui';
import type { FloorRecordInfo } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';

/**
 * The order matters: the skin makes one button per entry, and show pairs buttons and channels by
 * index.
 */
const CHANNELS = [
  { caption: '世界', channel: ChatChannel.World },
  { caption: '军团', channel: ChatChannel.Guild },
  { caption: '跨服', channel: ChatChannel.MixWorld },
];

/**
 * Builds the layout shared by both cards. The type parameter keeps the literal name, so the parts
 * stay typed under minGroup and selfGroup.
 */
const passCard = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'column', width: '100%' },
    card(
      widget('head', HeadSlot, { scale: 0.84 }),
      column(
        { width: '100%', align: 'start', gap: 4 },
        label('nameLabel', { style: 'strong', width: '100%', maxLines: 1, fontSize: 22 }),
        label('powerLabel', { style: 'accent' }),
      ),
      button('watchBtn', '观看', { size: 'small' }),
    ),
  );

const skin = defineSkin(
  'runningMan/RunningManChallengeVideoSkin',
  dialog(
    { title: '通关录像' },
    passCard('minGroup'),
    passCard('selfGroup'),
    button('shareBtn', '分享', { tone: 'primary' }),
    row(
      'shareGroup',
      { gap: 16, visible: false },
      repeat('channel', CHANNELS.length, (name, index) => button(name, CHANNELS[index]?.caption, { size: 'small' })),
    ),
  ),
);

/** The records of a floor: the victory with the least power, and the player's own. */
export class RunningManChallengeVideoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, shareBtn, shareGroup } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.tap(shareBtn, () => {
      // A second tap hides the channel row again.
      shareGroup.visible = !shareGroup.visible;
    });
  }

  show(info: FloorRecordInfo): void {
    const { minGroup, selfGroup, shareBtn, channel: buttons } = this.parts;
    const role = RoleCtrl.gInst().getRoleInfo();
    // This head comes from the record itself, while the player's own is taken from the current
    // role data, which may be missing.
    const weakest = { id: info.minfc_role_id, lev: info.lev, looks: info.minfc_looks };
    this.showPass(minGroup, weakest, `最低战力：${info.minfc_role_name}`, info.minfc_value, info.minfc_record_id);
    this.showPass(selfGroup, { lev: role?.lev, looks: role?.looks }, '我的通关', info.self_fc, info.self_record_id);
    // Must follow the showPass call for selfGroup, which decides its visibility. Without a clear
    // of their own, the player gets no share button.
    shareBtn.visible = selfGroup.visible;
    for (const [index, { channel }] of CHANNELS.entries()) {
      const share = buttons[index];
      if (share) this.closingTap(share, () => DailyDungeonCtrl.gInst().floors.shareVideo(info, channel));
    }
  }

  /**
   * Fills one card and ties its watch button to the given record.
   */
  private showPass(group: typeof this.parts.minGroup, head: HeadInfo, name: string, power: number, recordId: int64) {
    const { parts } = group;
    // A record id whose dataNum is 0 means there is no such clear, so the card is hidden.
    group.visible = recordId.dataNum !== 0;
    parts.head.updateData(head);
    parts.nameLabel.text = name;
    parts.powerLabel.text = `战力：${power}`;
    this.tap(parts.watchBtn, () => FightCtrl.gInst().lookRecord(recordId));
  }
}
