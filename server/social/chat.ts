import { ANSWERS } from '#content/social/lines.data';
import { isBlank } from '#framework/util/StringUtil';
import { EPromptType } from '#hub/city/NCityConst';
import type { ReplyRecord } from '#net/protocol';
import { defineFeature, defineState, type Player, refuse, wholeNumber } from '#server/core';
import { addPrompt, dropPrompt } from '#server/hub/city';
import { did } from '#server/tasks/deeds';
import { ChatLevel, countFaces, speakingBar } from '#social/chat/chatRules';
import {
  ChatChannel,
  COOLDOWN_CHANNELS,
  MAX_FACES,
  MAX_MESSAGE,
  NoticeType,
  SEND_COOLDOWN,
} from '#social/chat/MsgEumn';
import { contactOf } from './contacts';
import { notifyAll, repeatNotices } from './notices';
import { isFriend } from './relations';
import { catchUpTalk, linesFor, listenerOf, OPEN_CHANNELS, roomOf, say, strikeLinesOf } from './rooms';
import { keepSharedRecords } from './shares';

/**
 * How many private lines a player keeps in all threads together. Above that, the longest thread loses its oldest line.
 */
const PRIVATE_LINES_KEPT = 200;
/**
 * How many seconds before the end of the cooldown a message is accepted. The client's clock may be a little ahead, and
 * it counts the cooldown in whole seconds.
 */
const COOLDOWN_SLACK = 1;

type PrivateLine = ReplyRecord<10413>['arr2'][number] & { rid: number; t_id: number };

const speech = defineState('chat', () => ({ lastSent: {} as Record<number, number>, mutedUntil: 0 }));
const letters = defineState('chat.private', () => ({ lines: [] as PrivateLine[] }));

function checkMessage(player: Player, msg: string): void {
  if (speech.of(player).mutedUntil > player.world.now) refuse('您已被禁言');
  if ([...msg].length > MAX_MESSAGE || countFaces(msg) > MAX_FACES) refuse('已超出规定内容长度');
  // Refuse line breaks and direction marks: with them, a message could imitate other rows of the chat.
  if (isBlank(msg) || /[\p{Cc}\p{Zl}\p{Zp}\u202a-\u202e\u2066-\u2069]/u.test(msg)) refuse('检测到非法字符');
}

function checkCooldown(player: Player, channel: number): void {
  if (!COOLDOWN_CHANNELS.includes(channel)) return;
  const { lastSent } = speech.of(player);
  const since = player.world.now - (lastSent[channel] ?? 0);
  if (since >= 0 && since < SEND_COOLDOWN - COOLDOWN_SLACK) refuse('您说话太快,请稍等一会再试');
  lastSent[channel] = player.world.now;
}

function oldestOfLongestThread(party: Player, lines: readonly PrivateLine[]): number {
  const partners = lines.map(({ rid, t_id }) => (rid === party.id ? t_id : rid));
  const lengths = new Map<number, number>();
  for (const id of partners) lengths.set(id, (lengths.get(id) ?? 0) + 1);
  const longest = Math.max(...lengths.values());
  return partners.findIndex((id) => lengths.get(id) === longest);
}

function whisper(from: Player, to: Player, msg: string): void {
  const { rid, platform, zone_id, name, face, sex, lev, classes, guild, looks } = contactOf(from);
  const line = {
    rid,
    platform,
    zone_id,
    name,
    face,
    sex,
    lev,
    classes,
    guild,
    looks,
    msg,
    sendtime: from.world.now,
    t_id: to.id,
    t_platform: to.role.reg_pf,
    t_zone_id: to.role.zone_id,
  };
  for (const party of [from, to].filter(({ simulated }) => !simulated)) {
    const { lines } = letters.of(party);
    lines.push({ ...line, is_offline: Number(!party.online) });
    while (lines.length > PRIVATE_LINES_KEPT) lines.splice(oldestOfLongestThread(party, lines), 1);
    party.send(10402, line);
    if (!party.online) addPrompt(party, EPromptType.privateChat, '有好友给您留言');
  }
}

/**
 * Sends everything that the player can read: when the client asks, and whenever the player joins a new room, such as a
 * guild's.
 */
export function sendChatHistory(player: Player): void {
  if (!player.online) return;
  const { lines } = letters.of(player);
  catchUpTalk(player);
  player.send(10413, { arr1: linesFor(player), arr2: lines });
  for (const line of lines) line.is_offline = 0;
  repeatNotices(player);
}

const isBetween = (line: PrivateLine, id: number) => line.rid === id || line.t_id === id;

/** Deletes the player's private thread with another player. */
export function endThread(player: Player, id: number): void {
  const kept = letters.of(player);
  kept.lines = kept.lines.filter((line) => !isBetween(line, id));
  // Don't let the city show a prompt for a thread that no longer exists.
  if (!player.online && !kept.lines.some(({ is_offline }) => is_offline)) dropPrompt(player, EPromptType.privateChat);
}

export const chat = defineFeature({
  name: 'chat',
  errorReply: 10499,

  requests: {
    10400(player, { channel, msg }) {
      if (!OPEN_CHANNELS.includes(channel)) refuse('没有此频道');
      if (channel === ChatChannel.Guild && player.role.guild_id === 0) refuse('您暂时没有加入军团');
      if (speakingBar(channel, listenerOf(player))) refuse('未到等级，此频道不能发言');
      if (!roomOf(player, channel)) refuse('频道维护中，暂未开放');
      checkMessage(player, msg);
      checkCooldown(player, channel);
      const shared = keepSharedRecords(player.world, msg);
      if (shared.length > 0) player.emit('fightShared', shared);
      say(player, channel, msg);
      did(player, 'chat');
    },

    10402(player, { id, msg }) {
      if (id.dataNum === player.id) refuse('不能跟自己聊天');
      const friend = (isFriend(player, id.dataNum) && player.world.player(id.dataNum)) || refuse('对方不是您的好友');
      checkMessage(player, msg);
      whisper(player, friend, msg);
      did(player, 'chat');
      if (friend.simulated) whisper(friend, player, player.dice.pick(ANSWERS));
    },

    10413: sendChatHistory,

    10414(player, { rid, channel }) {
      if (channel === ChatChannel.Private) endThread(player, rid.dataNum);
    },

    /** The evidence for reporting a player: only lines that the reporter could read anyway. */
    10418(player, { id }) {
      const whispered = letters.of(player).lines.map((line) => ({ ...line, channel: ChatChannel.Private }));
      const said = [...linesFor(player), ...whispered].filter(({ rid }) => rid === id.dataNum);
      const chat_log_list = said
        .sort((a, b) => a.sendtime - b.sendtime)
        .map(({ channel, msg }) => ({ channel, content: msg }));
      player.send(10418, { id, chat_log_list });
    },
  },

  commands: {
    发公告: ({ world }, words) => notifyAll(world, NoticeType.RollNotice, words.join(' ') || refuse('请输入公告')),

    /**
     * "禁言 分钟" mutes the player for this many minutes and removes the player's lines from every screen. 0 ends the
     * mute.
     */
    禁言(player, [minutes]) {
      speech.of(player).mutedUntil = player.world.now + wholeNumber(minutes, 0, 100_000) * 60;
      strikeLinesOf(player);
      player.world.broadcast(10412, { rid: player.id });
    },
  },

  on: {
    heartbeat: catchUpTalk,

    guildChanged: sendChatHistory,

    levelChanged(player, from, to) {
      if (Object.values(ChatLevel).some((level) => from < level && level <= to)) sendChatHistory(player);
    },
  },
});
