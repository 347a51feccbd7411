/*
 * Handles how players find, found, join and leave guilds, and sends clients the state of their
 * guild. Real applicants and the simulated ones both come in through `knock`, which either admits
 * them or adds them to `guild.applicants`. Whenever that list changes here, `sendApplicants` runs
 * for the members who are online. Once a player is in a guild, the `guildChanged` handler
 * withdraws the applications left elsewhere. Requests that look through guilds use `allGuilds`,
 * because its first call creates the simulated ones.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import { BASE_ID_CONTRIBUTION, BASE_ID_GUILD_EXP } from '#items/PropsConst';
import { FLAG_COUNT, FOUNDING_YUAN, JoinType, Positions } from '#modes/guild/GuildConst';
import { RankType } from '#ranks/RankConst';
import { defineFeature, type Player, refuse, type World, wholeNumber } from '#server/core';
import { forceNewDay } from '#server/core/lifecycle';
import { blank } from '#server/core/messages';
import { defineBoard } from '#server/ranks/boards';
import { playersOf } from '#server/social/contacts';
import { sendMail } from '#server/social/mail';
import { checkedName, checkedNotice, checkedTerms } from './checks';
import {
  addExp,
  addGuild,
  admit,
  capacityOf,
  dismiss,
  type Guild,
  guildOf,
  guilds,
  leaderOf,
  memberLine,
  memberOf,
  noteContribution,
  onlineMembers,
  ownGuild,
  personOf,
  powerOf,
  resetDay,
  todayOf,
} from './guilds';
import { allGuilds } from './simulatedGuilds';

/**
 * Simulated players stop applying at five waiting applications, so most of these places are left
 * to real ones.
 */
const MOST_APPLICANTS = 30;
/** The seconds until the first simulated player asks to join a new guild. */
const FIRST_CALLER = 60;
/**
 * The largest value that fits into an unsigned 32-bit number. `summaryOf` cuts a guild's total
 * power off here.
 */
const MAX_POWER = 2 ** 32 - 1;
/** For this many seconds, a new leader may not have heard of the promotion yet. */
const NEWS_SECONDS = 5;

/**
 * The guild's own fields plus those that must be worked out. The player's own guild, the guild
 * list and the ranking all take the power from here, so they agree. If the leader has no profile,
 * the leader's fields are 0 or empty.
 */
function summaryOf(world: World, guild: Guild) {
  const leader = world.profile(leaderOf(guild));
  return {
    ...guild,
    guild_id: guild.id,
    fc: Math.min(powerOf(world, guild), MAX_POWER),
    leader_id: leader?.rid ?? 0,
    leader_name: leader?.name ?? '',
    leader_lev: leader?.lev ?? 0,
    mem_num: guild.members.length,
    max_mem_num: capacityOf(guild),
  };
}

export function sendGuild(player: Player): void {
  const guild = guildOf(player);
  if (!guild) {
    // Without a guild, the client still gets an answer: an empty message of the same kind.
    player.send(18000, blank(18000));
    return;
  }
  const { recruits, mails } = todayOf(player.world, guild);
  player.send(18000, {
    ...summaryOf(player.world, guild),
    post: player.role.guild_job,
    recruit_count: recruits,
    mail_count: mails,
  });
}

/** Sends the applications for the player's guild. Ordinary members get an empty list. */
export function sendApplicants(player: Player): void {
  const applicants = player.role.guild_job > Positions.Member ? guildOf(player)?.applicants : [];
  const list = (applicants ?? []).flatMap(({ id, time }) => {
    const profile = player.world.profile(id);
    // An applicant without a profile is left out of the list, but the application itself stays.
    return profile ? { ...personOf(profile), time } : [];
  });
  player.send(18014, { list });
}

/** Removes an application, and tells the guild's officers. */
export function dropApplication(world: World, guild: Guild, id: number): void {
  // This puts a new array in place of the old one, so don't hold on to `guild.applicants` across
  // this call. An id that isn't in the list does no harm.
  guild.applicants = guild.applicants.filter((applicant) => applicant.id !== id);
  for (const member of onlineMembers(world, guild)) sendApplicants(member);
}

const hasApplied = (guild: Guild, { id }: Player) => guild.applicants.some((applicant) => applicant.id === id);

/** Joins a guild or, if that needs an approval, applies to it. */
export function knock(player: Player, guild: Guild): 'joined' | 'applied' {
  // A refusal here would also cut short a round of simulated callers. `letCallersIn` therefore
  // picks only players who have the level and haven't applied yet, and stops before the guild is
  // full.
  if (player.role.lev < guild.join_lev) refuse(`需要达到${guild.join_lev}级`);
  if (guild.members.length >= capacityOf(guild)) refuse('军团人数已满');
  // An open guild admits at once, so the limits on applications below don't concern it.
  if (guild.join_type === JoinType.open) {
    admit(player, guild);
    return 'joined';
  }
  if (hasApplied(guild, player)) refuse('已经申请过了');
  if (guild.applicants.length >= MOST_APPLICANTS) refuse('该军团的申请已满');
  // A simulated leader measures the wait from this time: an application made at 1000 can be
  // approved from 1030 on.
  guild.applicants.push({ id: player.id, time: player.world.now });
  for (const member of onlineMembers(player.world, guild)) sendApplicants(member);
  return 'applied';
}

function needsNoGuild(player: Player): void {
  player.needLevel(EFunOpenLevel.guild);
  if (guildOf(player)) refuse('您已有军团');
}

function dissolve(leader: Player, guild: Guild): void {
  // Listeners hear of the end while the guild still has all its members.
  leader.emit('guildEnds', guild);
  // Look the players up before the loop, as dismissals take members out of the guild.
  const members = playersOf(
    leader.world,
    guild.members.map(({ id }) => id),
  );
  // Dismiss real members first: they still get the aid that is due from the simulated members, who must be in the guild
  // for that.
  for (const member of members.sort((a, b) => Number(a.simulated) - Number(b.simulated))) {
    dismiss(member, guild);
    if (member !== leader) sendMail(member, { subject: '军团解散', content: `军团「${guild.name}」已被团长解散。` });
  }
  guilds.remove(leader.world, guild.id);
}

/**
 * Ranks guilds, not players: the ids are guild ids. A guild may have been dissolved since it was
 * ranked, so `leader` then gives 0 and `line` gives no details.
 */
const powerBoard = defineBoard('guilds', {
  groups: {
    all: (world) => allGuilds(world).map((guild) => ({ id: guild.id, score: summaryOf(world, guild).fc })),
    of: ({ role }) => role.guild_id,
    leader(world, id) {
      const guild = guilds.find(world, id);
      return guild ? leaderOf(guild) : 0;
    },
  },
  line({ id }, world) {
    const guild = guilds.find(world, id);
    return guild ? { desc: guild.name, val2: guild.lev, val3: guild.members.length, val4: capacityOf(guild) } : {};
  },
});

export const guildMembership = defineFeature({
  name: 'guild',
  errorReply: 18099,
  boards: { [RankType.guild]: powerBoard },

  money: {
    [BASE_ID_GUILD_EXP](player, amount) {
      const guild = guildOf(player);
      // Guild experience among a player's rewards goes to the guild. A player without one gets
      // nothing for it.
      if (guild) addExp(player.world, guild, amount);
    },
  },

  requests: {
    18000: sendGuild,
    18014: sendApplicants,

    18001(player) {
      const guild = guildOf(player);
      const members = guild?.members.flatMap((member) => {
        const other = player.world.player(member.id);
        return other ? memberLine(other, guild, member) : [];
      });
      // The highest post comes first and, within a post, the highest `value`. A player without a
      // guild gets an empty list.
      player.send(18001, { members: (members ?? []).sort((a, b) => b.post - a.post || b.value - a.value) });
    },

    18003(player, { name, board, join_type, need_lev, flag_id }) {
      const { world } = player;
      needsNoGuild(player);
      // The amount only has to be reached. Nothing is deducted for founding a guild.
      if (player.role.money < FOUNDING_YUAN) refuse(`充值${FOUNDING_YUAN}元可创建军团`);
      // The name, terms, notice and flag are all checked as arguments, before `addGuild` runs, so
      // a bad value can't leave a half-made guild behind.
      const guild = addGuild(world, checkedName(world, name), {
        ...checkedTerms(join_type, need_lev),
        board: checkedNotice(board),
        flag_id: wholeNumber(flag_id, 1, FLAG_COUNT),
        nextCaller: world.now + FIRST_CALLER,
      });
      admit(player, guild, Positions.Leader);
      player.send(18003, { res: 1, msg: '创建军团成功' });
    },

    18004(player, { id }) {
      needsNoGuild(player);
      const guild = allGuilds(player.world).find((other) => other.id === id.dataNum) ?? refuse('军团不存在');
      player.send(18004, {
        res: 1,
        msg: knock(player, guild) === 'joined' ? '加入军团成功' : '申请已送出，请等待审批',
      });
    },

    18005(player) {
      const guild = ownGuild(player);
      // Read this now: after the dismissal the player no longer holds the post, and the reply
      // still depends on it.
      const isLeader = player.role.guild_job === Positions.Leader;
      // A promotion at 1000 blocks leaving until 1005. Without a recorded time, 0 stands in and
      // nothing is blocked. The absolute difference keeps a clock that was put back from blocking
      // the leader for longer.
      const { appointed = 0 } = memberOf(guild, player.id);
      // The player has only just become the leader, and may have meant to leave as an ordinary member. If the leader
      // leaves, the guild is dissolved.
      if (isLeader && Math.abs(player.world.now - appointed) < NEWS_SECONDS) refuse('您刚刚接任团长，请稍后再试');
      if (isLeader) dissolve(player, guild);
      else dismiss(player, guild);
      player.send(18005, { res: 1, msg: isLeader ? '军团已解散' : '已退出军团' });
    },

    18006(player) {
      const { world, role } = player;
      const list = allGuilds(world).map((guild) => ({
        ...summaryOf(world, guild),
        in_apply: Number(hasApplied(guild, player)),
      }));
      // First list the guilds whose required level the player has, the strongest on top.
      const fits = ({ join_lev }: { join_lev: number }) => Number(role.lev >= join_lev);
      // For a player of level 30, a guild that asks for level 30 and has a power of 100 comes
      // before one that asks for level 40 and has 900.
      player.send(18006, { guild_list: list.sort((a, b) => fits(b) - fits(a) || b.fc - a.fc) });
    },
  },

  commands: {
    帮派0点重置(player) {
      resetDay(player.world, ownGuild(player));
      forceNewDay(player);
    },
    获得军团经验: (player, [amount]) => addExp(player.world, ownGuild(player), wholeNumber(amount, 1)),
  },

  on: {
    veteran(player) {
      // Only the last guild with more than one member is considered. If it is full, the player
      // stays without a guild.
      const guild = allGuilds(player.world).findLast(({ members }) => members.length > 1);
      if (guild && !guildOf(player) && guild.members.length < capacityOf(guild))
        admit(player, guild, Positions.ScoutLeader);
    },

    granted(player, rewards) {
      const amount = rewards.find(({ base_id }) => base_id === BASE_ID_CONTRIBUTION)?.num;
      // A missing or zero amount ends the expression early, so nothing is noted.
      const guild = amount && guildOf(player);
      if (guild) noteContribution(player, guild, amount);
    },

    guildChanged(player) {
      const { world, id } = player;
      if (!guildOf(player)) return;
      // `guilds.all` is enough here: a guild that hasn't been founded yet can't hold applications.
      for (const guild of guilds.all(world)) if (hasApplied(guild, player)) dropApplication(world, guild, id);
    },

    newDay(player) {
      if (guildOf(player)) sendGuild(player);
    },
  },
});
