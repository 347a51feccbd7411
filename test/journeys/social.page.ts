import { RoleCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { FriendCtrl } from '#social/friends/FriendCtrl';

/** Sends a chat line past the window and its checks, as a hostile client would. */
export const sendRaw = (channel: number, msg: string) => void NetMgr.gInst().sendMsg(10400, { channel, msg });

export const unread = (channel: number) => ChatCtrl.gInst().model.chat_num_dic.get(channel) ?? 0;

/** Opens private threads with the last `count` friends. */
export function meetFriends(count: number): void {
  for (const friend of FriendCtrl.gInst().friends.slice(-count)) ChatCtrl.gInst().model.addPrivatePerson(friend);
}

export const speak = (channel: number, text: string) => ChatCtrl.gInst().Send10400(channel, text);

export const rename = (name: string) => RoleCtrl.gInst().send12072(name);
