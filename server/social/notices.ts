import { defineWorldState, type Player, type World } from '#server/core';
import { NoticeType } from '#social/chat/MsgEumn';

const NOTICES_KEPT = 10;
const WELCOME = '欢迎来到灯影三国。请文明交谈，切勿轻信他人，泄露自己的账号。';
const IN_SYSTEM_TAB: readonly NoticeType[] = [NoticeType.ChuanwenI, NoticeType.ChuanwenII, NoticeType.RollNotice];

const recent = defineWorldState('notices', () => ({ texts: [] as string[] }));

/** Shows a notice to one player, if online. The text is markup, so put names into it with `token`. */
export function notify(player: Player, type: NoticeType, msg: string): void {
  player.send(10410, { type, msg, limit: [] });
}

/** Shows a notice to everybody. The latest notices for the system tab are also kept for players who come later. */
export function notifyAll(world: World, type: NoticeType, msg: string): void {
  const kept = recent.of(world);
  if (IN_SYSTEM_TAB.includes(type)) kept.texts = [...kept.texts, msg].slice(-NOTICES_KEPT);
  world.broadcast(10410, { type, msg, limit: [] });
}

/** Fills the system tab for a player who has just entered, without scrolling old news across the screen. */
export function repeatNotices(player: Player): void {
  for (const msg of [WELCOME, ...recent.of(player.world).texts]) notify(player, NoticeType.ChuanwenI, msg);
}
