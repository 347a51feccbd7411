import { RoleCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { ChatCtrl } from '#social/chat/ChatCtrl';

/** Goes round the chat window and its checks, as a hostile client would. */
export const sendRaw = (channel: number, msg: string) => void NetMgr.gInst().sendMsg(10400, { channel, msg });

export const unread = (channel: number) => ChatCtrl.gInst().model.chat_num_dic.get(channel) ?? 0;

export const rename = (name: string) => RoleCtrl.gInst().send12072(name);
