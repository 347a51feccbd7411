/*
 * Lets the officers of a guild run it: they fill posts, dismiss members, edit the notice and entry
 * terms, decide on applications, recruit, rename the guild, hand it over and send mail to it. Each
 * request first gets the player's guild through `ownGuild`, directly or by way of `subordinate`,
 * and names the lowest post that may make it. It then changes the shared guild object and sends
 * the new state to those concerned. Daily limits and free first uses rest on counters from
 * `todayOf`, which belong to the guild and not to the officer.
 */
import { assign } from '#engine/assign';
import { GuildMail, PositionName, Positions, RECRUIT_GOLD, RENAME_GOLD } from '#modes/guild/GuildConst';
import { postsFor } from '#modes/guild/guildRules';
import type { int64 } from '#net/protocol';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { otherPlayer, playersOf } from '#server/social/contacts';
import { sendMail } from '#server/social/mail';
import { notifyAll } from '#server/social/notices';
import { notifyGuild } from '#server/social/rooms';
import { NoticeType } from '#social/chat/MsgEumn';
import { token } from '#social/chat/tokens';
import { checkedName, checkedNotice, checkedTerms, checkedText } from './checks';
import {
  admit,
  appoint,
  capacityOf,
  dismiss,
  guildOf,
  memberOf,
  onlineMembers,
  ownGuild,
  realMembers,
  todayOf,
} from './guilds';
import { answerCall } from './life';
import { dropApplication, sendApplicants, sendGuild } from './membership';

const { Member, Elder, ScoutLeader, Leader } = Positions;
/**
 * How many members may hold a post at the same time. A post without an entry, such as `Member`,
 * has no limit.
 */
const SEATS: Record<number, number> = { [ScoutLeader]: 2, [Elder]: 4 };
const DAILY_RECRUITS = 10;

/**
 * The player's guild and one of its members. Refuses if the player's post is below `post`, or not higher than the
 * member's.
 */
function subordinate(player: Player, id: int64, post: number) {
  const guild = ownGuild(player, post);
  const other = otherPlayer(player, id.dataNum);
  // Higher posts have higher numbers. As equal posts are refused too, officers can't act on each
  // other or on themselves: a leader can't hand the guild to himself, and nobody can use a
  // dismissal to leave.
  if (memberOf(guild, other.id).post >= player.role.guild_job) refuse('权限不足');
  return { guild, other };
}

/**
 * Announces a member's new post to the guild. Sends the member the guild's data and, if the post allows it, the
 * applications.
 */
function proclaim(member: Player): void {
  const { world, role } = member;
  // The post is read from the member's role, so `appoint` must have run before.
  notifyGuild(world, role.guild_id, `${token.role(role.name)}现为${PositionName[role.guild_job]}。`);
  if (!member.online) return;
  sendGuild(member);
  sendApplicants(member);
}

export const guildManagement = defineFeature({
  name: 'guild.management',

  requests: {
    18008(player, { role_id, post }) {
      const { guild, other } = subordinate(player, role_id, ScoutLeader);
      if (!postsFor(player.role.guild_job, other.role.guild_job).includes(post)) refuse('不能这样任命');
      // With four elders in office, `holders` is 4 and a fifth appointment is refused. A seat must
      // be freed first.
      const holders = guild.members.filter((member) => member.post === post).length;
      if (holders >= (SEATS[post] ?? Infinity)) refuse(`${PositionName[post]}人数已满`);
      appoint(other, guild, post);
      proclaim(other);
      player.send(18008, { res: 1, msg: '任命成功' });
    },

    18009(player, { role_id }) {
      const { guild, other } = subordinate(player, role_id, Elder);
      dismiss(other, guild);
      other.send(18099, { msg: '您已被请出军团' });
      sendMail(other, { subject: '离开军团', content: `您已被请出军团「${guild.name}」。` });
      sendGuild(player);
      player.send(18009, { res: 1, msg: '已请出军团' });
    },

    18012(player, { content }) {
      // `assign` returns the guild itself, so the reply below carries the notice as stored, not
      // the text as the client sent it.
      const guild = assign(ownGuild(player, ScoutLeader), { board: checkedNotice(content) });
      player.send(18012, { res: 1, msg: '公告已修改', content: guild.board });
    },

    18013(player, { type, lev }) {
      assign(ownGuild(player, Elder), checkedTerms(type, lev));
      player.send(18013, { ...DONE, type, lev });
    },

    18015(player, { role_id, type }) {
      const guild = ownGuild(player, Elder);
      const other = otherPlayer(player, role_id.dataNum);
      if (!guild.applicants.some(({ id }) => id === other.id)) refuse('申请已失效');
      dropApplication(player.world, guild, other.id);
      // If the applicant has joined another guild, don't refuse: a refusal would undo the removal of the application.
      const isTaken = guildOf(other) !== undefined;
      // `isTaken` has to be read before this call. Afterwards `guildOf` would find this very
      // guild, and the reply would say that the applicant had joined another one.
      if (type === 1 && !isTaken) admit(other, guild);
      sendGuild(player);
      let msg = '已拒绝申请';
      if (isTaken) msg = '对方已加入其他军团';
      else if (type === 1) msg = '已同意申请';
      player.send(18015, { res: 1, msg });
    },

    18019(player, { name }) {
      const guild = ownGuild(player, Leader);
      guild.name = checkedName(player.world, name);
      // The banner shows the first two characters of the name. Spreading the string splits it by
      // code points, so a rare character made of two UTF-16 units isn't cut in half.
      guild.banner = [...name].slice(0, 2).join('');
      player.pay('gold', RENAME_GOLD);
      // Each member's role holds its own copy of the guild's name, which would otherwise keep the
      // old one.
      for (const { role } of playersOf(
        player.world,
        guild.members.map(({ id }) => id),
      ))
        role.guild_name = name;
      player.send(18019, { res: 1, msg: '改名成功' });
    },

    18020(player) {
      const { world } = player;
      const guild = ownGuild(player, Elder);
      const today = todayOf(world, guild);
      if (guild.members.length >= capacityOf(guild)) refuse('军团人数已满，无需招募');
      if (today.recruits >= DAILY_RECRUITS) refuse('今日招募次数已达上限');
      const isAnswered = answerCall(world, guild);
      // The first call of a day is free and is announced even if nobody applies. From the second
      // on, somebody must have applied, and the player pays. The counter goes up before the
      // refusal, which undoes that step, so a call without an answer uses up none of the ten.
      if (today.recruits++ > 0) {
        if (!isAnswered) refuse('暂时无人应募');
        player.pay('gold', RECRUIT_GOLD);
      }
      notifyAll(
        world,
        NoticeType.ChuanwenI,
        `军团${token.text(guild.name)}广纳贤士，共图大业！${token.joinGuild(guild.id)}`,
      );
      // The limit is shared, so everyone online needs the new count, not just the caller.
      for (const member of onlineMembers(world, guild)) member.send(18022, { count: today.recruits });
      player.send(18020, { res: 1, msg: '招募公告已发布' });
    },

    18021(player, { role_id }) {
      const { guild, other } = subordinate(player, role_id, Leader);
      appoint(player, guild, Member);
      appoint(other, guild, Leader);
      proclaim(other);
      // The former leader is now an ordinary member, so this sends an empty list in place of the
      // applications.
      sendApplicants(player);
      player.send(18021, { res: 1, msg: '团长已转让' });
    },

    18048(player, request) {
      const { world } = player;
      const guild = ownGuild(player, ScoutLeader);
      const today = todayOf(world, guild);
      const subject = checkedText(request.title, GuildMail.titleLength);
      const content = checkedText(request.content, GuildMail.length);
      if (!subject || !content) refuse('需先编辑邮件标题/内容');
      if (today.mails >= GuildMail.daily) refuse('军团每日发送数量已达上限');
      // The day's first mail is free. The counter is raised here, so the count sent below already
      // includes this mail.
      if (today.mails++ > 0) player.pay('gold', GuildMail.gold);
      for (const member of realMembers(world, guild)) {
        sendMail(member, { subject, content, from: `军团·${player.role.name}` });
        member.send(18023, { count: today.mails });
      }
      player.send(18048, { res: 1, msg: '邮件已发送' });
    },
  },
});
