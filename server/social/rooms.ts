import { SMALL_TALK } from '#content/social/lines.data';
import type { ReplyRecord } from '#net/protocol';
import { defineWorldState, type Player, type World } from '#server/core';
import { ChatLevel, isSiegeChannel, type Listener, readingBar } from '#social/chat/chatRules';
import { ChatChannel, HISTORY_LENGTH, NoticeType } from '#social/chat/MsgEumn';
import { contactOf, onlinePlayers } from './contacts';
import { notify } from './notices';

declare module '../core/feature' {
  interface Hooks {
    /**
     * The siege fills in the player's camp. Both siege channels show the camp as a badge, and in the channel `realm`
     * each camp has its own room.
     */
    siegeCamp: [seat: { camp: number }];
  }
}

/** The channels that several players share. */
export const OPEN_CHANNELS: readonly number[] = [
  ...[ChatChannel.World, ChatChannel.Guild, ChatChannel.MixWorld],
  ...[ChatChannel.Province, ChatChannel.Kfgcz, ChatChannel.realm],
];
/** The channels in which simulated players talk by themselves, each with the seconds between two lines. */
const TALK_PAUSES = [
  [ChatChannel.World, 240],
  [ChatChannel.MixWorld, 900],
  [ChatChannel.Province, 1500],
] as const;
/** How many lines per room are made up at most for the time when nobody was listening. */
const MISSED_LINES = 3;

type Line = ReplyRecord<10413>['arr1'][number] & { rid: number };

const rooms = defineWorldState('chat.rooms', () => ({ lines: {} as Record<string, Line[]> }));
/**
 * By room: when simulated players last talked there. The time is counted in pauses (see `TALK_PAUSES`) since the epoch.
 */
const talk = defineWorldState('chat.talk', () => ({ turns: {} as Record<string, number> }));

export const listenerOf = ({ role }: Player): Listener => ({ lev: role.lev, hasGuild: role.guild_id !== 0 });

function campOf(player: Player): number {
  const seat = { camp: 0 };
  player.emit('siegeCamp', seat);
  return seat.camp;
}

/**
 * The room that the player is in for this channel. Players in the same room read each other's lines. There is no room
 * if the channel is closed to the player.
 */
export function roomOf(player: Player, channel: number): string | undefined {
  if (readingBar(channel, listenerOf(player))) return undefined;
  if (channel === ChatChannel.Guild) return `${channel} ${player.role.guild_id}`;
  if (channel === ChatChannel.Province) return `${channel} ${player.role.province}`;
  if (channel !== ChatChannel.realm) return String(channel);
  const camp = campOf(player);
  return camp ? `${channel} ${camp}` : undefined;
}

/** All lines that the player can read, room by room. */
export const linesFor = (player: Player): Line[] =>
  OPEN_CHANNELS.flatMap((channel) => rooms.of(player.world).lines[roomOf(player, channel) ?? ''] ?? []);

function record(room: string, speaker: Player, channel: number, msg: string, sendtime: number): Line {
  const { rid, platform, zone_id, name, sex, classes, lev, guild_name, vip_lev, looks, city } = contactOf(speaker);
  const badge = isSiegeChannel(channel) ? campOf(speaker) : sex;
  const sender = { rid, platform, zone_id, name, sex: badge, classes, lev, guild_name, vip_lev, looks, city };
  const line = { ...sender, channel, msg, sendtime };
  const { lines } = rooms.of(speaker.world);
  lines[room] = [...(lines[room] ?? []), line].slice(-HISTORY_LENGTH);
  return line;
}

function deliver(world: World, room: string, line: Line): void {
  for (const hearer of onlinePlayers(world)) if (roomOf(hearer, line.channel) === room) hearer.send(10400, line);
}

/** Posts a line in a channel for the speaker, who may be simulated. Does not check the text. */
export function say(speaker: Player, channel: number, msg: string): void {
  const room = roomOf(speaker, channel);
  if (room) deliver(speaker.world, room, record(room, speaker, channel, msg, speaker.world.now));
}

/** Shows a framed line in the guild channel to all members who are online. */
export function notifyGuild(world: World, guildId: number, msg: string): void {
  for (const member of onlinePlayers(world)) {
    if (member.role.guild_id === guildId) notify(member, NoticeType.GuildNotice, msg);
  }
}

export function strikeLinesOf({ world, id }: Player): void {
  const { lines } = rooms.of(world);
  for (const [room, said] of Object.entries(lines)) lines[room] = said.filter(({ rid }) => rid !== id);
}

/**
 * Makes up the small talk that is due in the player's rooms. Only lines that are due right now are sent to the players
 * who are online.
 */
export function catchUpTalk(player: Player): void {
  const { world } = player;
  if (player.role.lev < ChatLevel.button) return;
  const { turns } = talk.of(world);
  for (const [channel, pause] of TALK_PAUSES) {
    const room = roomOf(player, channel);
    const now = Math.floor(world.now / pause);
    if (!room || turns[room] === now) continue;
    const last = turns[room] ?? 0;
    turns[room] = now;
    const speakers = world.simulated.filter(({ lev }) => lev >= ChatLevel.mixWorld);
    for (let turn = Math.max(last, now - MISSED_LINES) + 1; turn <= now && speakers.length > 0; turn++) {
      const speaker = world.player(world.diceFor(`talk ${room} ${turn}`).pick(speakers).rid);
      // Step through `SMALL_TALK`, so that no line comes twice in a row.
      const msg = SMALL_TALK[(turn * 7 + channel) % SMALL_TALK.length];
      if (!speaker || !msg) continue;
      const line = record(room, speaker, channel, msg, turn * pause);
      if (last === now - 1) deliver(world, room, line);
    }
  }
}
