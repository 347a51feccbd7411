// The saved guilds, and how players join and leave them.

import { assign } from '#engine/assign';
import { JoinType, MemberChange, Positions } from '#modes/guild/GuildConst';
import { totalOf } from '#modes/guild/guildRules';
import { guildLevels } from '#modes/guild/tables';
import { defineCollection, type Player, type Profile, refuse, type World } from '#server/core';
import { contactOf, onlinePlayers, playersOf } from '#server/social/contacts';
import { reached } from '#server/tasks/deeds';
import { activeLevelOf } from './activeness';

declare module '../../core/feature' {
  interface Hooks {
    /** A real player has joined or left a guild. The player's role already names the new guild, or none. */
    guildChanged: [];
    /** A player, real or simulated, has left this guild. Mail here what was earned there. */
    guildLeft: [guildId: number];
    /** The leader is about to dissolve the guild. All members are still in it. */
    guildEnds: [guild: Guild];
  }
}

export interface Member {
  id: number;
  post: number;
  enter_time: number;
  /** All contribution that the member has earned in this guild. */
  value: number;
  /** For a simulated member: the last day for which it has made its daily visit to the guild. */
  visited?: number;
  /** When the member got the present post. */
  appointed?: number;
}

export interface Aid {
  time: number;
  from: number;
  to: number;
  base_id: number;
}

const newDay = (day: number) => ({
  day,
  fete: 0,
  mails: 0,
  recruits: 0,
  /** By member: the contribution earned today. */
  earned: {} as Record<number, number>,
  aids: [] as Aid[],
});

const newGuild = (world: World, id: number, name: string) => ({
  id,
  name,
  banner: [...name].slice(0, 2).join(''),
  flag_id: 1,
  board: '',
  lev: 1,
  exp: 0,
  create_time: world.now,
  join_type: Number(JoinType.open),
  join_lev: 1,
  members: [] as Member[],
  applicants: [] as { id: number; time: number }[],
  /** When the next simulated player asks to join. */
  nextCaller: world.now,
  today: newDay(world.today),
  dungeon: {
    chapter: 1,
    /** How much life the dungeon's current boss has lost. */
    wounds: 0,
    /** The damage done to each of the dungeon's bosses, by chapter and member. */
    hurts: {} as Record<number, Record<number, number>>,
    /** The day on which the dungeon's last boss was killed, or 0. */
    clearedOn: 0,
    nextRally: 0,
  },
});

export type Guild = ReturnType<typeof newGuild>;

export const guilds = defineCollection<Guild>('guilds', 1001, (world) => newGuild(world, 0, ''));

export const addGuild = (world: World, name: string, settings: Partial<Guild>): Guild =>
  guilds.add(world, (id) => ({ ...newGuild(world, id, name), ...settings }));

export const guildOf = ({ world, role }: Player): Guild | undefined =>
  role.guild_id ? guilds.find(world, role.guild_id) : undefined;

/** The player's guild. Refuses if the player has none, or has a lower post than `post`. */
export function ownGuild(player: Player, post: number = Positions.Member): Guild {
  const guild = guildOf(player) ?? refuse('尚未加入军团');
  return player.role.guild_job >= post ? guild : refuse('权限不足');
}

export const memberOf = (guild: Guild, id: number): Member =>
  guild.members.find((member) => member.id === id) ?? refuse('对方已不在军团中');

export const leaderOf = (guild: Guild): number => guild.members.find(({ post }) => post === Positions.Leader)?.id ?? 0;

export const capacityOf = (guild: Guild): number => guildLevels.row(guild.lev)?.members ?? 0;

export const isSimulated = (world: World, id: number): boolean => world.server.population.has(id);

export const profilesOf = (world: World, guild: Guild): Profile[] =>
  guild.members.flatMap(({ id }) => world.profile(id) ?? []);

export const powerOf = (world: World, guild: Guild): number => totalOf(profilesOf(world, guild).map(({ fc }) => fc));

export const realMembers = (world: World, guild: Guild): Player[] =>
  playersOf(
    world,
    guild.members.flatMap(({ id }) => (isSimulated(world, id) ? [] : id)),
  );

export const onlineMembers = (world: World, guild: Guild): Player[] =>
  onlinePlayers(world).filter(({ role }) => role.guild_id === guild.id);

/** Everything that is counted for the guild today. */
export function todayOf(world: World, guild: Guild): Guild['today'] {
  if (guild.today.day !== world.today) resetDay(world, guild);
  return guild.today;
}

export function resetDay(world: World, guild: Guild): void {
  guild.today = newDay(world.today);
}

export function addExp(world: World, guild: Guild, amount: number): void {
  const needed = () => guildLevels.row(guild.lev)?.exp ?? 0;
  guild.exp += amount;
  while (guild.exp >= needed() && guildLevels.row(guild.lev + 1)) {
    guild.exp -= needed();
    guild.lev++;
  }
  guild.exp = Math.min(guild.exp, needed());
  for (const member of onlineMembers(world, guild)) member.send(18027, guild);
}

export function noteContribution(player: Player, guild: Guild, amount: number): void {
  const { earned } = todayOf(player.world, guild);
  memberOf(guild, player.id).value += amount;
  earned[player.id] = (earned[player.id] ?? 0) + amount;
}

export function personOf({ rid, name, sex, lev, looks }: Profile) {
  return { role_id: rid, name, sex, career: 0, lev, looks };
}

export function memberLine(player: Player, guild: Guild, { post, enter_time, value }: Member) {
  const { online, online_time, fc } = contactOf(player);
  return {
    ...personOf(player.role),
    post,
    enter_time,
    value,
    fc,
    status: online,
    last_login: online_time,
    daily_value: todayOf(player.world, guild).earned[player.id] ?? 0,
    active_lev: activeLevelOf(player),
  };
}

function announce(player: Player, guild: Guild, member: Member, flag: number): void {
  for (const other of onlineMembers(player.world, guild)) {
    other.send(18010, { flag, members: [memberLine(player, guild, member)] });
  }
}

export function admit(player: Player, guild: Guild, post: number = Positions.Member): void {
  const { world, id, role } = player;
  if (guildOf(player)) refuse('已有军团');
  if (guild.members.length >= capacityOf(guild)) refuse('军团人数已满');
  const member = { id, post, enter_time: world.now, value: 0 };
  guild.members.push(member);
  assign(role, { guild_id: guild.id, guild_name: guild.name, guild_job: post });
  announce(player, guild, member, MemberChange.changed);
  if (player.simulated) return;
  reached(player, 'guild', 1);
  player.emit('guildChanged');
}

export function dismiss(player: Player, guild: Guild): void {
  const member = memberOf(guild, player.id);
  guild.members = guild.members.filter((other) => other !== member);
  assign(player.role, { guild_id: 0, guild_name: '', guild_job: 0 });
  announce(player, guild, member, MemberChange.gone);
  player.emit('guildLeft', guild.id);
  if (!player.simulated) player.emit('guildChanged');
}

export function appoint(player: Player, guild: Guild, post: number): void {
  const member = assign(memberOf(guild, player.id), { post, appointed: player.world.now });
  player.role.guild_job = post;
  announce(player, guild, member, MemberChange.changed);
}
