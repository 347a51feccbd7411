import { GlobalParam, globalParam } from '#framework/global/tables';
import { ChatChannel, FACE_CODE } from './MsgEumn';

/** The role level at which the floating button appears, and the levels at which channels open. */
export const ChatLevel = { button: 8, world: 20, province: 35, mixWorld: 50 } as const;

/** What decides whether a player may use a channel. */
export interface Listener {
  lev: number;
  hasGuild: boolean;
}

export const isSiegeChannel = (channel: number): boolean =>
  channel === ChatChannel.Kfgcz || channel === ChatChannel.realm;

/** The reason why a player may not read a channel; undefined if the player may. */
export function readingBar(channel: number, { lev, hasGuild }: Listener): string | undefined {
  const below = (level: number, what: string) => (lev < level ? `${level}级开启${what}聊天` : undefined);
  if (channel === ChatChannel.Province) return below(ChatLevel.province, '同省');
  if (channel === ChatChannel.MixWorld) return below(ChatLevel.mixWorld, '跨服');
  if (isSiegeChannel(channel)) return below(globalParam(GlobalParam.siegeLevel) ?? 0, '跨服攻城战');
  return channel === ChatChannel.Guild && !hasGuild ? '您暂时没有加入军团' : undefined;
}

/**
 * The reason why a player may not write in a channel; undefined if the player may. Newcomers can read the world
 * channel, but not write there.
 */
export const speakingBar = (channel: number, listener: Listener): string | undefined =>
  channel === ChatChannel.World && listener.lev < ChatLevel.world
    ? `${ChatLevel.world}级开启世界聊天`
    : readingBar(channel, listener);

export const countFaces = (text: string): number => text.match(FACE_CODE)?.length ?? 0;
