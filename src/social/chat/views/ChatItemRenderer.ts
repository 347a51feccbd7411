/*
 * Draws one chat message of a player: portrait, badge, name and bubble. The skin is built twice,
 * once as it stands and once mirrored, and the two renderer classes differ only in which of these
 * they pass on. For each message, dataChanged fills in the times and the bubble and leaves the
 * sender's details to drawSender. ChatMainUi picks the class for each row and computes the
 * showsTime flag by comparing a message with the ones before it.
 */
import { timeLayout, VRdBase } from '#framework';
import { EHeadWayType } from '#items/tips/TipsConst';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { officeOf } from '#kit/player/looks';
import { bubbleIcon, lookOf, titleIcon } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';
import { column, defineSkin, image, label, picture, row, widget } from '#ui';
import type { ChatData, PlayerMessage } from '../ChatData';
import { isSiegeChannel } from '../chatRules';
import { followLink } from '../links';
import { ChatChannel, ChatShowType } from '../MsgEumn';
import { ChatText } from './ChatText';

/** A message in the open list. `showsTime` is true if it came after a long pause. */
export interface ChatLine {
  message: ChatData;
  showsTime: boolean;
}

/** The badge of each channel: its picture and its word. */
const BADGES: Partial<Record<number, [picture: string, word: string]>> = {
  [ChatChannel.World]: ['xitong', '世界'],
  [ChatChannel.Guild]: ['gonghui', '军团'],
  [ChatChannel.System]: ['cuangwen', '系统'],
  [ChatChannel.Private]: ['siliao', '私聊'],
  [ChatChannel.MixWorld]: ['duiwu', '跨服'],
  [ChatChannel.Kfgcz]: ['duiwu', '攻城战'],
  [ChatChannel.Province]: ['duiwu', '同省'],
  [ChatChannel.realm]: ['duiwu', '阵营'],
};
/**
 * Added to the number from officeOf to get the name's text style: an office of 2 gives
 * newfontStyle135.
 */
const NAME_STYLE = 133;
const SERVER_COLOR = 0x8c5423;

/** The skin of a message. The player's own messages are mirrored: their portrait is on the right. */
function skinOf(isOwn: boolean) {
  // Mirrors by reversing the order of the nodes. It is used for the caption and for the portrait
  // beside it, so both turn together. toReversed returns a new array without the tuple type, hence
  // the cast.
  const ordered = <Nodes extends unknown[]>(...nodes: Nodes) => (isOwn ? nodes.toReversed() : nodes) as Nodes[number][];
  const side = isOwn ? 'end' : 'start';
  const caption = row(
    { gap: 6, height: 36 },
    ...ordered(
      row(
        { height: 28, padding: [0, 8] },
        image('channelImg', { fill: true }),
        label('channelLabel', { style: 'outlinedSmall' }),
      ),
      label('nameLabel'),
      image('titleImg', { width: 135, height: 36 }),
      image('campImg', { size: 36 }),
      label('sendTimeLabel', { style: 'note', fontSize: 18 }),
    ),
  );
  const bubble = row(
    { minWidth: 80, minHeight: 68, padding: [20, 26], justify: 'center' },
    image('messageBgImg', { fill: true, grid: [30, 30, 60, 30] }),
    widget('contentLabel', ChatText, { maxWidth: 396 }),
  );
  return defineSkin(
    'chat/ChatItemSkin',
    { layout: 'column', padding: [4, 4, 8], gap: 4 },
    row(
      'timeGroup',
      { padding: [2, 16] },
      picture('ui_panel_shade', { fill: true }),
      label('timeLabel', { style: 'outlinedSmall' }),
    ),
    row(
      { width: '100%', gap: 8, align: 'start', justify: side },
      ...ordered(widget('head', HeadSlot, { scale: 0.84 }), column({ align: side }, caption, bubble)),
    ),
  );
}

/**
 * Both skins are built once, when the module loads. The type of this one also types the parts of
 * the renderer, so the mirrored skin must keep the same part names.
 */
const otherSkin = skinOf(false);
const ownSkin = skinOf(true);

/** A message of another player, with portrait, name and bubble. */
export class ChatItemRenderer extends VRdBase<ChatLine, typeof otherSkin> {
  /**
   * The parameter lets the subclass pass the mirrored skin. The link handler is attached here
   * rather than in dataChanged, so it is added once per renderer and not once per message.
   */
  constructor(skin = otherSkin) {
    super(skin);
    this.parts.contentLabel.on('link', followLink, this);
  }

  protected override dataChanged({ message, showsTime }: ChatLine): void {
    // Other kinds of message leave the row untouched. The check also has to come before
    // drawSender, which accepts only a PlayerMessage.
    if (message.showType !== ChatShowType.Normal) return;
    const { timeGroup, timeLabel, contentLabel, messageBgImg, sendTimeLabel } = this.parts;
    timeGroup.visible = showsTime;
    // The same time goes to two labels: the one above the message, shown after a long pause, and
    // the one beside the name, shown in private threads.
    timeLabel.text = sendTimeLabel.text = timeLayout(message.timeInfo, true, true, false);
    sendTimeLabel.visible = message.channel === ChatChannel.Private;
    this.drawSender(message);
    this.loadVIcon(bubbleIcon(lookOf(message.looks, lookType.bubble)), messageBgImg);
    contentLabel.show(message.msgData.sourceString);
  }

  private drawSender({ channel, rid, name, zone_id, lev, sex, looks, vip_lev }: PlayerMessage): void {
    const { head, nameLabel, channelImg, channelLabel, titleImg, campImg } = this.parts;
    // In these channels the sender may be from another server, so the name is preceded by the
    // zone: zone 12 gives 【S12】. Elsewhere that run of text is empty.
    const isAcrossServers = channel === ChatChannel.MixWorld || isSiegeChannel(channel);
    const nearby = channel === ChatChannel.Province ? EHeadWayType.chat_province : EHeadWayType.normal;
    head.wayType = isAcrossServers ? EHeadWayType.chat_mixWorld : nearby;
    head.updateData({ id: rid, lev, looks });

    nameLabel.style = `newfontStyle${NAME_STYLE + officeOf({ looks, vip: vip_lev })}`;
    nameLabel.runs = [
      { text: isAcrossServers ? `【S${zone_id}】` : '', style: { color: SERVER_COLOR } },
      { text: name },
    ];
    // A channel without a badge sets both to empty, so that a row drawn again keeps nothing of its
    // previous message.
    [channelImg.source, channelLabel.text] = BADGES[channel] ?? ['', ''];

    const title = titleIcon(lookOf(looks, lookType.title));
    // In siege channels the sex field selects the camp picture: 2 gives siege/2.png, and 0 means
    // no picture. In other channels it is ignored here.
    const camp = isSiegeChannel(channel) && sex !== 0 ? `siege/${sex}.png` : undefined;
    for (const [icon, path] of [
      [titleImg, title],
      [campImg, camp],
    ] as const) {
      // Set in both cases, since the previous message in this row may have had a picture where
      // this one has none.
      icon.visible = path !== undefined;
      this.loadVIcon(path, icon);
    }
  }
}

/** A message of the player, on the right side. */
export class OwnChatItemRenderer extends ChatItemRenderer {
  constructor() {
    super(ownSkin);
  }
}
