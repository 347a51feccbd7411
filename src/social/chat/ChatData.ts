import type { SlotItem } from '#items/tips/SlotItem';
import type { int64, RecvRecord } from '#net/protocol';
import type { FriendEntry } from '../friends/FriendConst';
import { MessageParser, type MsgData } from './MessageParser';
import { ChatChannel, ChatShowType } from './MsgEumn';

/** Who wrote a message. In the siege's channels `sex` is the number of the sender's badge. */
type Sender = Pick<RecvRecord<10400>, 'rid' | 'name' | 'zone_id' | 'sex' | 'lev' | 'looks'> & { vip_lev?: number };

interface Filed {
  channel: number;
  /** The channel whose badge it shows. */
  prefix: number;
  /** Its text, which is parsed only when it is drawn. */
  msgData: MsgData;
  /** A server time; 0 for a notice. */
  timeInfo: number;
}

export interface PlayerMessage extends Filed, Sender {
  showType: typeof ChatShowType.Normal;
  /** Whom a private message is for. */
  t_id?: int64;
}

export interface NoticeLine extends Filed {
  showType: typeof ChatShowType.System;
  rid?: undefined;
}

export type ChatData = PlayerMessage | NoticeLine;

/** A friend with whom there is a private thread. */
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
  /** What a role has lately said, for a report. */
  chatRecord: [record: RecvRecord<10418>];
  /** A message has come. */
  SHOW_MESSAGE: [message: ChatData];
  /** Messages have been loaded or struck out, so an open list is drawn anew. */
  HISTORY_CHANGED: [];
  /** A partner has been removed. */
  PRIVATE_EVT1: [];
  /** Another partner has been selected. */
  PRIVATE_EVT2: [];
  /** A partner or its mark has changed. */
  PRIVATE_EVT3: [];
  /** An item of the picker is to go into the message, with its group. */
  CHAT_EVT1: [group: number, item: SlotItem];
  /** A face of the picker is to go into the message. */
  CHAT_EVT3: [faceId: number];
  /** An unread count has changed. */
  CHAT_EVT4: [];
  /** What the main line wears. */
  SCMD_10415: [worn: RecvRecord<10415>['eqm_list']];
  /** The server has kept a worn piece for showing. */
  SCMD_10416: [reply: RecvRecord<10416>];
}
