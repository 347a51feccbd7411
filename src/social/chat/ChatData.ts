import type { SlotItem } from '#items/tips/SlotItem';
import type { int64, RecvRecord } from '#net/protocol';
import type { FriendEntry } from '../friends/FriendConst';
import { MessageParser, type MsgData } from './MessageParser';
import { ChatChannel, ChatShowType } from './MsgEumn';

/** The author of a message. In the siege's channels `sex` is the number of the author's badge. */
type Sender = Pick<RecvRecord<10400>, 'rid' | 'name' | 'zone_id' | 'sex' | 'lev' | 'looks'> & { vip_lev?: number };

interface Filed {
  channel: number;
  /** The channel whose badge the message shows. */
  prefix: number;
  /** The message's text. It is only parsed when it is drawn. */
  msgData: MsgData;
  /** The server time at which the message was sent; 0 for a notice. */
  timeInfo: number;
}

export interface PlayerMessage extends Filed, Sender {
  showType: typeof ChatShowType.Normal;
  /** The recipient of a private message. */
  t_id?: int64;
}

export interface NoticeLine extends Filed {
  showType: typeof ChatShowType.System;
  rid?: undefined;
}

export type ChatData = PlayerMessage | NoticeLine;

/** A friend with whom the player has a private thread. */
export type PrivatePerson = FriendEntry & { isUnread: boolean };

export function playerMessage(record: Sender & { msg: string }, sentOn: number, timeInfo: number): PlayerMessage {
  const channel = sentOn === ChatChannel.Bubble ? ChatChannel.Scene : sentOn;
  const msgData = MessageParser.GetMsgData(record.msg);
  return { ...record, channel, prefix: channel, showType: ChatShowType.Normal, msgData, timeInfo };
}

export function noticeLine(text: string, channel: number, prefix: number): NoticeLine {
  return { channel, prefix, showType: ChatShowType.System, msgData: MessageParser.GetMsgData(text), timeInfo: 0 };
}

export interface ChatEvents {
  /** The recent messages of a player who is to be reported. */
  chatRecord: [record: RecvRecord<10418>];
  /** A message has arrived. */
  SHOW_MESSAGE: [message: ChatData];
  /** Messages have been loaded or deleted, so an open list must be drawn again. */
  HISTORY_CHANGED: [];
  /** A player has been removed from the list of private threads, together with the thread. */
  PRIVATE_EVT1: [];
  /** Another private thread has been selected. */
  PRIVATE_EVT2: [];
  /** The partners of the private threads, or their unread marks, have changed. */
  PRIVATE_EVT3: [];
  /** The player has picked an item to show in the message. `group` is its item group. */
  CHAT_EVT1: [group: number, item: SlotItem];
  /** The player has picked a face for the message. */
  CHAT_EVT3: [faceId: number];
  /** The number of unread messages has changed. */
  CHAT_EVT4: [];
  /** The equipment worn by the heroes of the main line-up. */
  SCMD_10415: [worn: RecvRecord<10415>['eqm_list']];
  /** The server has stored a piece of equipment, so that others can look at it. */
  SCMD_10416: [reply: RecvRecord<10416>];
}
