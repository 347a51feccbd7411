import { GlobalParam, globalParam } from '#framework/global/tables';
import { ChatChannel, FACE_CODE } from './MsgEumn';

/** The levels from which the floating button shows, and from which a channel is open. */
export const ChatLevel = { button: 8, world: 20, province: 35, mixWorld: 50 } as const;

/** What the gates of the channels ask of a player. */
export interface Listener {
  lev: number;
  hasGuild: boolean;
}

export const isSiegeChannel = (channel: number): boolean =>
  channel === ChatChannel.Kfgcz || channel === ChatChannel.realm;

/** Why a player may not read a channel; nothing when it may. */
export function readingBar(channel: number, { lev, hasGuild }: Listener): string | undefined {
  const below = (level: number, what: string) => (lev < level ? `${level}级开启${what}聊天` : undefined);
  if (channel === ChatChannel.Province) return below(ChatLevel.province, '同省');
  if (channel === ChatChannel.MixWorld) return below(ChatLevel.mixWorld, '跨服');
  if (isSiegeChannel(channel)) return below(globalParam(GlobalParam.siegeLevel) ?? 0, '跨服攻城战');
  return channel === ChatChannel.Guild && !hasGuild ? '您暂时没有加入军团' : undefined;
}

/** The same for speaking. Everybody may read the world channel, but newcomers may not write there. */
export const speakingBar = (channel: number, listener: Listener): string | undefined =>
  channel === ChatChannel.World && listener.lev < ChatLevel.world
    ? `${ChatLevel.world}级开启世界聊天`
    : readingBar(channel, listener);

export const countFaces = (text: string): number => text.match(FACE_CODE)?.length ?? 0;
