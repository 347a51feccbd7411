/*
 * Lets a player offer one rite a day, which strengthens the guild and fills a daily progress that
 * all its members share. A rite adds three times its guild experience to that progress, and chests
 * unlock at fixed amounts of it. Visits of members add rites through the same `bringForward`.
 * Chests left unclaimed are mailed when the day ends or the player leaves the guild.
 */
import { BASE_ID_CONTRIBUTION, BASE_ID_GUILD_EXP } from '#items/PropsConst';
import { ActiveEvent } from '#modes/guild/GuildConst';
import { feteChests, type RiteRow, rites } from '#modes/guild/tables';
import { DONE, defineDailyState, defineFeature, type Player, refuse, type World } from '#server/core';
import { grant, pay } from '#server/items/rewards';
import { settleEarned } from '#server/kit/unclaimed';
import { defineClaims } from '#server/tasks/claims';
import { did } from '#server/tasks/deeds';
import { beActive } from './activeness';
import { addExp, type Guild, guildOf, guilds, noteContribution, onlineMembers, ownGuild, todayOf } from './guilds';
import { holdVisits } from './life';

/** How much the guild's daily progress grows for each point of guild experience that a rite gives. */
const PROGRESS_PER_EXP = 3;

const offered = defineDailyState('guild.fete', () => ({ type: 0 }));
/**
 * Claims belong to the player and the day, not to the guild, so changing guilds doesn't open the
 * same chest twice.
 */
const chests = defineClaims('guild.fete.chests', (player) => player.day);

const progressOf = (rite: RiteRow) => PROGRESS_PER_EXP * rite.guild_exp;

function sendFete(player: Player): void {
  const guild = guildOf(player);
  player.send(18035, {
    fate_type: offered.of(player).type,
    fate_num: guild ? todayOf(player.world, guild).fete : 0,
    raward_list: chests.ids(player).map((num) => ({ num })),
  });
}

/**
 * Adds a rite to the guild's daily progress. If that unlocks a chest, tells the members who are online, so that their
 * red dots light up.
 */
function bringForward(world: World, guild: Guild, rite: RiteRow): void {
  const today = todayOf(world, guild);
  const before = today.fete;
  today.fete += progressOf(rite);
  // Only a chest whose threshold this rite crosses counts: from 850, a rite worth 50 experience
  // adds 150 and reaches the chest at 1000. The strict comparison with `before` keeps the next
  // rite from announcing it again.
  if (!feteChests.rows().some(({ count }) => before < count && count <= today.fete)) return;
  for (const member of onlineMembers(world, guild)) sendFete(member);
}

/** Mails the unclaimed chests that the guild has unlocked today, if the player has played today. */
function mailChests(player: Player, guildId = player.role.guild_id): void {
  const { world } = player;
  const guild = guilds.find(world, guildId);
  if (!guild || !player.hasComeSince(world.now)) return;
  // Visits can still add to the progress, so they must be held before it is read below.
  holdVisits(world, guild);
  const reached = feteChests.rows().filter(({ count }) => count <= todayOf(world, guild).fete);
  settleEarned(
    player,
    '军团祭祀',
    reached.map(({ count, award }) => ({ claims: chests, id: count, award })),
  );
}

export const guildFete = defineFeature({
  name: 'guild.fete',

  requests: {
    18035: sendFete,

    18036(player, { type }) {
      const guild = ownGuild(player);
      const rite = rites.row(type) ?? refuse('没有这种祭祀');
      if (offered.of(player).type) refuse('今日已祭祀');
      offered.of(player).type = type;
      pay(player, rite.loss);
      grant(player, [
        { base_id: BASE_ID_CONTRIBUTION, num: rite.contribution },
        { base_id: BASE_ID_GUILD_EXP, num: rite.guild_exp },
      ]);
      bringForward(player.world, guild, rite);
      // Types count from 1 and their events follow each other, so type 3 becomes `rite + 2`.
      beActive(player, ActiveEvent.rite + type - 1);
      did(player, 'guildRite');
      player.send(18036, DONE);
    },

    18037(player, { num }) {
      const { fete } = todayOf(player.world, ownGuild(player));
      const chest = feteChests.rows().find(({ count }) => count === num) ?? refuse('没有这个宝箱');
      chests.take(player, num, fete >= num);
      grant(player, chest.award);
      player.send(18037, { res: 1, msg: '领取成功' });
    },
  },

  on: {
    dayEnds: (player) => mailChests(player),
    guildLeft: mailChests,

    guildVisit(member, guild, { isToday, luck }) {
      let kind = 3;
      // A luck of 0.3 gives the first rite, 0.55 already the second, and 0.9 the third.
      if (luck < 0.55) kind = 1;
      else if (luck < 0.9) kind = 2;
      const rite = rites.row(kind);
      if (!rite) return;
      addExp(member.world, guild, rite.guild_exp);
      // A visit for an earlier day still gives experience, but must not move today's progress.
      if (!isToday) return;
      bringForward(member.world, guild, rite);
      noteContribution(member, guild, rite.contribution);
    },

    newDay(player) {
      if (guildOf(player)) sendFete(player);
    },
  },
});
