/*
 * Lets guild members ask for item fragments and answer one another's requests, with simulated
 * members answering over time. Requests live in the asking player's daily state, while the log of
 * aid given lives in the guild's own record of the day. Aid from either source passes through one
 * function, which counts it on the request, books it as owed to a real receiver and logs it. The
 * receiver then claims it by hand, and what is left unclaimed is mailed when the day ends.
 * Simulated aid is not timed individually: it is caught up on a heartbeat, on leaving the guild
 * and before that mail.
 */
import { sumAmounts } from '#items/catalogue';
import { BASE_ID_CONTRIBUTION } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { AidRole, HELP_FINAL_REWARD, HELP_FRAGMENTS, HELP_POSITIONS } from '#modes/guild/GuildConst';
import { LEVELS_PER_AID } from '#recharge/vip/tables';
import { DONE, defineDailyState, defineFeature, defineState, type Player, refuse, type World } from '#server/core';
import { grant, Notice } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { otherPlayer, playersOf } from '#server/social/contacts';
import { notifyGuild } from '#server/social/rooms';
import { did } from '#server/tasks/deeds';
import { token } from '#social/chat/tokens';
import { type Guild, guildOf, guilds, isSimulated, memberOf, onlineMembers, ownGuild, todayOf } from './guilds';

/**
 * A request closes after this many aids, and each aid is worth one fragment.
 */
const FULL_AID = 5;
/**
 * Daily aids that a player may give before the extra ones from the VIP level are used.
 */
const FREE_AIDS = 3;
const AID_REWARD = [{ base_id: BASE_ID_CONTRIBUTION, num: 40 }];
/** How many seconds pass until another simulated member helps with a request. */
export const AID_PAUSE = 300;
/** The seconds until a player may call for aid again. */
const CALL_PAUSE = 600;
/**
 * The log is shared by the whole guild, so older entries drop out once the day has more than 40.
 */
const AIDS_KEPT = 40;
/** The row of the notice table with the link to the guild's requests for aid. */
const HELP_LINK = 7;

/**
 * `be_count` is the aid received and `reward_count` the part already claimed, so 0 <= reward_count
 * <= be_count <= FULL_AID.
 */
interface Plea {
  pos: number;
  base_id: number;
  be_count: number;
  reward_count: number;
  /** When the next simulated member helps with this request. */
  nextAid: number;
}

/** `isFinal` is set once the final reward has been claimed. */
const today = defineDailyState('guild.help', () => ({ pleas: [] as Plea[], given: 0, isFinal: false, nextCall: 0 }));
/** The aid that the player has received but not claimed. */
const unclaimed = defineState('guild.help.unclaimed', () => ({ amounts: [] as Amount[] }));

const isOpen = ({ be_count }: Plea) => be_count < FULL_AID;
/**
 * Counts claimed aid, not received aid: a request with be_count 5 and reward_count 4 does not
 * count yet.
 */
const isComplete = (pleas: readonly Plea[]) =>
  pleas.filter(({ reward_count }) => reward_count === FULL_AID).length === HELP_POSITIONS.length;
const vipAids = ({ role }: Player) => Math.floor(role.vip_lev / LEVELS_PER_AID);
const lineOf = (plea: Plea) => ({ ...plea, max_count: FULL_AID });

const pleaOf = (player: Player, pos: number): Plea =>
  today.of(player).pleas.find((plea) => plea.pos === pos) ?? refuse('求助不存在');

/**
 * `num` may be negative: a claim uses that to take off what has just been handed over, so that it
 * isn't mailed as well.
 */
function owe(player: Player, base_id: number, num: number): void {
  const state = unclaimed.of(player);
  state.amounts = sumAmounts([...state.amounts, { base_id, num }]);
}

/** Makes the clients of all members who are online ask for the list of requests again. */
export function tellOfHelp(world: World, guild: Guild): void {
  for (const member of onlineMembers(world, guild)) member.send(18045, { time: world.now });
}

/**
 * Does not check that the request is still open, so callers must do that first. `time` is passed
 * when aid is caught up late, so the log shows when it fell due.
 */
function aid(guild: Guild, from: number, to: Player, plea: Plea, time = to.world.now): void {
  const day = todayOf(to.world, guild);
  plea.be_count++;
  if (!to.simulated) owe(to, plea.base_id, 1);
  day.aids = [{ time, from, to: to.id, base_id: plea.base_id }, ...day.aids].slice(0, AIDS_KEPT);
}

/**
 * `guildId` is a parameter because a player who has just left no longer has the guild in the role.
 */
function aidFromSimulated(player: Player, guildId = player.role.guild_id): void {
  const { world } = player;
  const { pleas } = today.of(player);
  for (const plea of pleas) plea.nextAid = world.endOfWait(plea.nextAid, AID_PAUSE);
  const isDue = (plea: Plea) => isOpen(plea) && plea.nextAid <= world.now;
  const due = guildId ? pleas.filter(isDue) : [];
  const guild = due.length > 0 && guilds.find(world, guildId);
  const helpers = guild ? guild.members.filter(({ id }) => isSimulated(world, id)) : [];
  // Returning here leaves the requests due, so they can still be met once there is a simulated
  // member to help.
  if (!guild || helpers.length === 0) return;
  for (const plea of due) {
    // Catches up on missed turns. With nextAid 1000 and the time now 1700, aid is given for 1000,
    // 1300 and 1600, and nextAid ends at 1900. The test runs again on each turn, so the loop also
    // stops at the fifth aid.
    for (; isDue(plea); plea.nextAid += AID_PAUSE) {
      aid(guild, world.diceFor(`aid ${plea.pos} ${plea.nextAid}`).pick(helpers).id, player, plea, plea.nextAid);
    }
  }
  tellOfHelp(world, guild);
}

function sendHelp(player: Player): void {
  const { pleas, given, isFinal } = today.of(player);
  const others = (guildOf(player)?.members ?? []).flatMap(({ id }) => (id === player.id ? [] : id));
  // `given` is one running total that is split for the client: 4 aids given show as count 3 and
  // vip_count 1.
  player.send(18040, {
    count: Math.min(given, FREE_AIDS),
    max_count: FREE_AIDS,
    is_final_reward: Number(isFinal),
    vip_count: Math.max(0, given - FREE_AIDS),
    max_vip_count: vipAids(player),
    my_list: pleas.map(lineOf),
    list: playersOf(player.world, others).flatMap((other) =>
      today
        .of(other)
        .pleas.filter(isOpen)
        .map((plea) => ({ ...lineOf(plea), id: other.id, name: other.role.name })),
    ),
  });
}

/** Mails the day's unclaimed aid, and the final reward if all of the player's requests were met. */
function mailAid(player: Player): void {
  // Must come first, so that simulated aid already due is included in the mail.
  aidFromSimulated(player);
  const state = today.of(player);
  const { amounts } = unclaimed.of(player);
  // Mailing counts as claiming. This has to precede the isComplete test, which looks at
  // reward_count.
  for (const plea of state.pleas) plea.reward_count = plea.be_count;
  unclaimed.reset(player);
  const isEarned = !state.isFinal && isComplete(state.pleas);
  state.isFinal ||= isEarned;
  mailUnclaimed(player, '军团援助', [...amounts, ...(isEarned ? HELP_FINAL_REWARD : [])]);
}

export const guildHelp = defineFeature({
  name: 'guild.help',

  requests: {
    18040: sendHelp,

    18041(player, { pos, base_id }) {
      const guild = ownGuild(player);
      const { pleas } = today.of(player);
      if (!HELP_POSITIONS.includes(pos) || !HELP_FRAGMENTS.includes(base_id)) refuse('参数错误');
      // One request per position and one per fragment each day, so the same fragment can't be
      // asked for at two positions.
      if (pleas.some((plea) => plea.pos === pos || plea.base_id === base_id)) refuse('今日已求助过');
      pleas.push({ pos, base_id, be_count: 0, reward_count: 0, nextAid: player.world.now + AID_PAUSE });
      player.send(18041, DONE);
      tellOfHelp(player.world, guild);
    },

    18042(player, { id, pos }) {
      const guild = ownGuild(player);
      const other = otherPlayer(player, memberOf(guild, id.dataNum).id);
      const plea = pleaOf(other, pos);
      if (!isOpen(plea)) refuse('对方已获得足够的援助');
      if (++today.of(player).given > FREE_AIDS + vipAids(player)) refuse('今日援助次数已用完');
      aid(guild, player.id, other, plea);
      grant(player, AID_REWARD, Notice.float);
      did(player, 'guildHelp');
      player.send(18042, DONE);
      other.send(18045, { time: player.world.now });
    },

    18043(player, { pos }) {
      const plea = pleaOf(player, pos);
      // Only the part not yet claimed: be_count 4 with reward_count 1 gives 3. A request can thus
      // be claimed in several steps, and no guild is needed to do so.
      const num = plea.be_count - plea.reward_count;
      if (num === 0) refuse('没有可领取的援助');
      plea.reward_count = plea.be_count;
      owe(player, plea.base_id, -num);
      grant(player, [{ base_id: plea.base_id, num }]);
      player.send(18043, { res: 1, msg: '领取成功' });
    },

    18044(player) {
      const state = today.of(player);
      if (state.isFinal) refuse('奖励已领取');
      if (!isComplete(state.pleas)) refuse('尚未达成');
      // The same flag stops the end of the day from mailing the reward a second time.
      state.isFinal = true;
      grant(player, HELP_FINAL_REWARD);
      player.send(18044, { res: 1, msg: '领取成功' });
    },

    18046(player) {
      const { world, role } = player;
      const guild = ownGuild(player);
      const state = today.of(player);
      const open = state.pleas.filter(isOpen);
      if (open.length === 0) refuse('没有需要援助的求助');
      if (state.nextCall > world.now) refuse('刚刚喊过话，请稍后再试');
      state.nextCall = world.now + CALL_PAUSE;
      // Brings simulated help forward to now. A time that has already passed is kept, so the turns
      // missed since then still count.
      for (const plea of open) plea.nextAid = Math.min(plea.nextAid, world.now);
      notifyGuild(world, guild.id, `${token.role(role.name)}急需武将碎片，请各位同袍相助！${token.open(HELP_LINK)}`);
      player.send(18046, { res: 1, msg: '已在军团频道求助' });
    },

    18047(player) {
      const { world } = player;
      const lines = todayOf(world, ownGuild(player)).aids.map(({ time, from, to, base_id }) => ({
        time,
        base_id,
        num: 1,
        opera_type: to === player.id ? AidRole.got : AidRole.gave,
        giver: world.profile(from),
        taker: world.profile(to),
        isOwn: from === player.id || to === player.id,
      }));
      player.send(18047, {
        my_list: lines
          .filter(({ isOwn }) => isOwn)
          .map((line) => {
            // In the player's own list the name is that of the other party, whereas the second
            // list names both giver and taker.
            const other = line.opera_type === AidRole.got ? line.giver : line.taker;
            return { ...line, role_name1: other?.name ?? '', vip_lev: other?.vip_lev ?? 0 };
          }),
        other_list: lines
          .filter(({ isOwn }) => !isOwn)
          .map(({ giver, taker, ...line }) => ({
            ...line,
            role_name1: giver?.name ?? '',
            vip_lev: giver?.vip_lev ?? 0,
            role_name2: taker?.name ?? '',
            vip_lev2: taker?.vip_lev ?? 0,
          })),
      });
    },
  },

  on: {
    heartbeat: aidFromSimulated,
    // The role is cleared before this event, hence the explicit guild id. It settles aid that fell
    // due while the player was still a member.
    guildLeft(player, guildId) {
      if (!player.simulated) aidFromSimulated(player, guildId);
    },
    dayEnds: mailAid,

    guildVisit(member, guild, { isToday, luck }) {
      const { world } = member;
      if (!isToday) return;
      const dice = world.diceFor(`plea ${member.id} ${world.today}`);
      const plea = { pos: 1, base_id: dice.pick(HELP_FRAGMENTS), be_count: 0, reward_count: 0, nextAid: 0 };
      // Replaces the list instead of adding to it, so a simulated member has at most this one
      // request.
      today.of(member).pleas = [plea];
      const helper = dice.pick(guild.members).id;
      // The pick is made among all members, so it may hit the asker or a real player. In both
      // cases no aid is given, as a real player must not appear to have helped.
      if (luck > 0.4 && helper !== member.id && isSimulated(world, helper)) aid(guild, helper, member, plea);
    },

    newDay(player) {
      if (guildOf(player)) sendHelp(player);
    },
  },
});
