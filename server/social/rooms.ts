import { SMALL_TALK } from '#content/social/lines.data';
import type { ReplyRecord } from '#net/protocol';
import { defineWorldState, type Player, type World } from '#server/core';
import { ChatLevel, isSiegeChannel, type Listener, readingBar } from '#social/chat/chatRules';
import { ChatChannel, HISTORY_LENGTH, NoticeType } from '#social/chat/MsgEumn';
import { contactOf, onlinePlayers } from './contacts';
import { notify } from './notices';

declare module '../core/feature' {
  interface Hooks {
    /** The siege fills in the player's camp: it is the badge in its two channels, and the room of the second. */
    siegeCamp: [seat: { camp: number }];
  }
}

/** The channels that players write in together. */
export const OPEN_CHANNELS: readonly number[] = [
  ...[ChatChannel.World, ChatChannel.Guild, ChatChannel.MixWorld],
  ...[ChatChannel.Province, ChatChannel.Kfgcz, ChatChannel.realm],
];
/** Where simulated players talk by themselves, with the seconds between their lines. */
const TALK_PAUSES = [
  [ChatChannel.World, 240],
  [ChatChannel.MixWorld, 900],
  [ChatChannel.Province, 1500],
] as const;
/** Of what was said while nobody listened, only so many lines are made up. */
const MISSED_LINES = 3;

type Line = ReplyRecord<10413>['arr1'][number] & { rid: number };

const rooms = defineWorldState('chat.rooms', () => ({ lines: {} as Record<string, Line[]> }));
/** The number of the last pause after which a room heard small talk. */
const talk = defineWorldState('chat.talk', () => ({ turns: {} as Record<string, number> }));

export const listenerOf = ({ role }: Player): Listener => ({ lev: role.lev, hasGuild: role.guild_id !== 0 });

function campOf(player: Player): number {
  const seat = { camp: 0 };
  player.emit('siegeCamp', seat);
  return seat.camp;
}

/** Those who share a room hear each other. A player has none in a channel that is closed to it. */
export function roomOf(player: Player, channel: number): string | undefined {
  if (readingBar(channel, listenerOf(player))) return undefined;
  if (channel === ChatChannel.Guild) return `${channel} ${player.role.guild_id}`;
  if (channel === ChatChannel.Province) return `${channel} ${player.role.province}`;
  if (channel !== ChatChannel.realm) return String(channel);
  const camp = campOf(player);
  return camp ? `${channel} ${camp}` : undefined;
}

/** All that the player can read, in the order of each room. */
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

/** Says a line in the speaker's room of a channel, unchecked. The speaker may be simulated. */
export function say(speaker: Player, channel: number, msg: string): void {
  const room = roomOf(speaker, channel);
  if (room) deliver(speaker.world, room, record(room, speaker, channel, msg, speaker.world.now));
}

/** A framed line in a guild's channel, for the members who are online. */
export function notifyGuild(world: World, guildId: number, msg: string): void {
  for (const member of onlinePlayers(world)) {
    if (member.role.guild_id === guildId) notify(member, NoticeType.GuildNotice, msg);
  }
}

export function strikeLinesOf({ world, id }: Player): void {
  const { lines } = rooms.of(world);
  for (const [room, said] of Object.entries(lines)) lines[room] = said.filter(({ rid }) => rid !== id);
}

/** Makes up the small talk that is due in the player's rooms. Only a line that is due just now is heard live. */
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
      // Stepping through the lines keeps one from coming twice in a row.
      const msg = SMALL_TALK[(turn * 7 + channel) % SMALL_TALK.length];
      if (!speaker || !msg) continue;
      const line = record(room, speaker, channel, msg, turn * pause);
      if (last === now - 1) deliver(world, room, line);
    }
  }
}
