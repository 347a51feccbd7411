/*
 * Shows a server notice as a badge picture beside its text. The message's channel and prefix pick
 * the badge, while ChatText lays out the text and its tapped links go to followLink.
 */
import { VRdBase } from '#framework';
import { card, defineSkin, image, widget } from '#ui';
import { followLink } from '../links';
import { ChatChannel } from '../MsgEumn';
import type { ChatLine } from './ChatItemRenderer';
import { ChatText } from './ChatText';

const BADGES: Partial<Record<number, string>> = {
  [ChatChannel.Guild]: 'lt_bg_juntuan',
  [ChatChannel.Hearsay]: 'lt_bg_chuanwen',
};

const skin = defineSkin(
  'chat/ChatSystemItemSkin',
  { layout: 'column' },
  card(
    { minHeight: 68, gap: 12, align: 'start' },
    image('channelImg'),
    widget('contentLabel', ChatText, { width: '100%', minHeight: 32 }),
  ),
);

/** A notice from the server: one framed line, in any channel. */
export class ChatSystemRenderer extends VRdBase.of(skin)<ChatLine> {
  constructor() {
    super();
    this.parts.contentLabel.on('link', followLink, this);
  }

  protected override dataChanged({ message: { channel, prefix, msgData } }: ChatLine): void {
    // The system channel ignores the prefix. Elsewhere a Guild prefix gives 'lt_bg_juntuan', and a
    // prefix that BADGES lacks gives undefined, which falls back to the default below.
    const badge = channel === ChatChannel.System ? undefined : BADGES[prefix];
    this.parts.channelImg.source = badge ?? 'lt_bg_xitong';
    this.parts.contentLabel.show(msgData.sourceString, 'server');
  }
}
