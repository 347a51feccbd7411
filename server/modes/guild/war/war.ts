/*
 * Serves the guild war to clients: it sends the timetable, the map and the boards, lets players
 * attack cities and open boxes, and ties the week's phases to settling and mailing. An attack is
 * saved as a hit in the campaign, and each board or map reply is worked out again from those hits,
 * so no ranking is stored here. Tries are counted per war, outside the campaign. Whatever may
 * change a player's standing in the war ends in `tell`, and the heartbeat uses `heard` to notice
 * that a new phase has begun.
 */
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { BOSS_ROUNDS } from '#modes/guild/GuildConst';
import { warCities, warRules } from '#modes/guild/tables';
import { defineFeature, definePeriodicState, defineState, type Player, refuse } from '#server/core';
import { runFight } from '#server/fight/runFight';
import { unitSide } from '#server/fight/units';
import { lineUpSide, membersOf, placesOf } from '#server/formation/lineUps';
import { pushHeroes } from '#server/heroes/roster';
import { grant } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';
import { moveClock } from '#server/time/time';
import { guilds, memberOf, onlineMembers, ownGuild } from '../guilds';
import { LISTED } from '../ranking';
import {
  campaignOf,
  guildRanksOf,
  type Hit,
  hitsOf,
  holderOf,
  inCity,
  keepHits,
  ranksOf,
  triesPerWar,
  warAfter,
  warAt,
  warWeeks,
} from './campaign';
import { hasBox, mailBoxes, openBox, settleWar, spoilsOf } from './spoils';

const OK = { code: 1, msg: '' };

/**
 * The start of the campaign's war identifies the period. The count therefore stays readable
 * between wars and starts again at 0 with the next one.
 */
const tries = definePeriodicState(
  'guild.war.tries',
  ({ world }) => campaignOf(world).war.start,
  () => ({ used: 0 }),
);
/** The latest phase of the guild war that the client has been told of, identified by its start time. */
const heard = defineState('guild.war.heard', () => ({ phaseStart: 0 }));

/**
 * Refusing here means that no hit can be saved, and no board asked for, under an id that has no
 * row.
 */
const cityRow = (id: number) => warCities.row(id) ?? refuse('没有这座城池');

/**
 * Whether the map shows a cross-server war. The map shows the present war or, between wars, the last one, whose boxes
 * can still be opened. Before the first war, it shows the coming one.
 */
function isCross({ world }: Player): boolean {
  const { war } = campaignOf(world);
  // A start of 0 is the initial value, which stands until the first war is recorded.
  return (war.start ? war : warAfter(world)).isCross;
}

/**
 * The server to name next to a player or guild, or 0. Only cross-server wars name it, and this server is the only one.
 */
const zoneOf = (player: Player) => (isCross(player) ? player.role.zone_id : 0);

/** Whether the player may fight in the present war. Those who joined their guild after the war began may not. */
function mayFight(player: Player): boolean {
  const war = warAt(player.world);
  // True here does not mean that a war is on or that the player has a guild. Callers that need
  // this have to check it themselves, as `canAttack` does. Joining at the very moment of the start
  // is too late, which matches the rule for box heirs in `settleWar`.
  if (!war || !player.role.guild_id) return true;
  return memberOf(ownGuild(player), player.id).enter_time < war.start;
}

function canAttack(player: Player): boolean {
  const { role, world } = player;
  const isOn = role.guild_id > 0 && warAt(world) !== undefined && !campaignOf(world).isSettled;
  return isOn && mayFight(player) && tries.of(player).used < triesPerWar();
}

function sendState(player: Player): void {
  const { world } = player;
  // Tell players without a guild that no war is on, so that their city shows no button for it.
  const war = player.role.guild_id ? warAt(world) : undefined;
  // During Monday's war, a player without a guild gets Wednesday's times, because `warAfter` steps
  // past the war that is on.
  const { start, end } = war ?? warAfter(world);
  // Noted on each send, whatever caused it, so that the heartbeat doesn't send the same phase a
  // second time.
  heard.of(player).phaseStart = warWeeks.at(world).phaseStart;
  player.send(18125, {
    ...OK,
    is_cls: Number(isCross(player)),
    status: Number(war !== undefined),
    challenge_stime: start,
    challenge_etime: end,
    box_etime: war ? 0 : start,
    challenge_times: tries.of(player).used,
  });
}

const sendEntry = (player: Player) =>
  player.send(18134, { has_box: Number(hasBox(player)), is_before: Number(mayFight(player)) });

/**
 * Call this after anything that `canAttack` depends on has changed: the phase, the guild or the
 * number of tries used.
 */
function tell(player: Player): void {
  // Send the heroes of the guild war's line-up again: whether they are in use may have changed.
  pushHeroes(
    player,
    membersOf(player, embattleType.gldWr).map(({ hero }) => hero),
  );
  sendState(player);
  sendEntry(player);
}

/**
 * Generic so that extra fields of a line, such as `cities` from `guildRanksOf`, reach the caller.
 * The player's own guild is looked up before the list is cut to `LISTED`, so its rank is right
 * even when it isn't listed. The members' number sent is that of the fighters, not of the whole
 * guild.
 */
function guildBoard<Line extends ReturnType<typeof ranksOf>[number]>(player: Player, ranks: readonly Line[]) {
  const zone_id = zoneOf(player);
  const own = ranks.find(({ id }) => id === player.role.guild_id);
  const lines = ranks.slice(0, LISTED).map((line) => ({
    ...line,
    zone_id,
    rank_lev: line.rank,
    guild_id: line.id,
    guild_members_num: line.fighters,
    guild_name: guilds.find(player.world, line.id)?.name ?? '',
  }));
  const reply = {
    ...OK,
    my_rank: own?.rank ?? 0,
    my_gmb_num: own?.fighters ?? 0,
    my_gdamage: own?.damage ?? 0,
    my_zone_id: zone_id,
  };
  return { lines, own, reply };
}

function roleBoard(player: Player, hits: readonly Hit[]) {
  const zone_id = zoneOf(player);
  const ranks = ranksOf(hits, 'id');
  const own = ranks.find(({ id }) => id === player.id);
  const lines = ranks.slice(0, LISTED).map(({ id, rank, damage }) => {
    const who = player.world.profile(id);
    return { rank_lev: rank, damage, zone_id, role_id: id, role_name: who?.name ?? '', vip: who?.vip_lev ?? 0 };
  });
  return { lines, reply: { ...OK, my_rank: own?.rank ?? 0, my_damage: own?.damage ?? 0, my_zone_id: zone_id } };
}

function startWar(player: Player, needsCross: boolean): string {
  const { world } = player;
  let war = warAt(world) ?? warAfter(world);
  // Each step goes from one war's start to the next war. From Monday's war, this passes
  // Wednesday's and stops at Friday's.
  while (needsCross && !war.isCross) war = warAfter(world, war.start);
  // If the war is already on, its start lies in the past, and the maximum keeps the clock from
  // going back.
  return moveClock(player, Math.max(war.start, world.now));
}

const endWar = (player: Player) => moveClock(player, (warAt(player.world) ?? refuse('军团战未开启')).end);

export const guildWar = defineFeature({
  name: 'guild.war',
  settles: [
    warWeeks.atPhaseClose('guild.war.boxes', (world, { phaseEnd }) => {
      // True only for a phase that ends just as a war begins. The phase after Friday's war ends in
      // the week's rest phase, so its boxes stay closed until that one ends too. It must happen
      // before the new war is on, because `campaignOf` then drops the spoils.
      if (warAt(world, phaseEnd)) mailBoxes(world);
    }),
    warWeeks.atPhaseEnd('guild.war', (world, { phaseStart }) => {
      // The war is found by its own start, since none is on any more. Passing it on lets
      // `campaignOf` set up the campaign even if nobody asked for it during the war.
      const war = warAt(world, phaseStart);
      if (war) settleWar(world, war);
    }),
  ],

  requests: {
    18125: sendState,
    18134: sendEntry,

    18126(player) {
      // Without hits, `holderOf` gives 0 for each city, so players without a guild get a map
      // without holders.
      const hits = player.role.guild_id ? hitsOf(player.world) : [];
      const city_occupy = warCities.rows().map(({ id, unit_id }) => {
        const holder = guilds.find(player.world, holderOf(hits, id));
        return {
          city_id: id,
          combat_id: unit_id,
          guild_id: holder?.id ?? 0,
          guild_name: holder?.name ?? '',
          zone_id: zoneOf(player),
        };
      });
      player.send(18126, { ...OK, city_occupy });
    },

    18127(player, { city_id }) {
      // Only damage done in this city counts, and the first line is the guild that holds it.
      const { lines, reply } = guildBoard(player, ranksOf(inCity(hitsOf(player.world), cityRow(city_id).id), 'guild'));
      player.send(18127, { ...reply, city_id, city_guild_rank: lines });
    },

    18128(player, { city_id }) {
      const { lines, reply } = roleBoard(player, inCity(hitsOf(player.world), cityRow(city_id).id));
      player.send(18128, { ...reply, city_id, city_role_rank: lines });
    },

    18129(player) {
      // Cities come before damage: a guild with 2 cities and 100 damage ranks above one with 1
      // city and 900 damage.
      const { lines, own, reply } = guildBoard(player, guildRanksOf(hitsOf(player.world)));
      player.send(18129, {
        ...reply,
        my_city_num: own?.cities ?? 0,
        guild_rank: lines.map((line) => ({ ...line, occupy_cities: line.cities })),
      });
    },

    18130(player) {
      const { lines, reply } = roleBoard(player, hitsOf(player.world));
      player.send(18130, { ...reply, role_rank: lines });
    },

    18131(player) {
      // During a war, or if the guild has won nothing, there are no spoils and the reply holds
      // zeros and an empty list. Otherwise there is one box per heir.
      const { heirs = [], type = 0, opened = [] } = spoilsOf(player) ?? {};
      const award_list = opened.map((box) => ({ ...box, role_name: player.world.profile(box.role_id)?.name ?? '' }));
      player.send(18131, { ...OK, all_num: heirs.length, type, award_list });
    },

    18132(player, { pos }) {
      const guild = ownGuild(player);
      const { id, award } = openBox(player, pos);
      grant(player, award);
      // The opener gets no separate reply, but is reached through this loop like the other online
      // members.
      for (const member of onlineMembers(player.world, guild)) {
        member.send(18132, { ...OK, pos, award_id: id, role_id: player.id, role_name: player.role.name });
      }
    },

    18133(player, { city_id }) {
      const { world } = player;
      const guild = ownGuild(player);
      const city = cityRow(city_id);
      if (!warAt(world) || campaignOf(world).isSettled) refuse('挑战未开启');
      if (!mayFight(player)) refuse('需在挑战阶段前加入军团才能挑战');
      // This comes after the other checks, so that an attack refused by them costs no try. With 2
      // tries per war, the second attack makes the count 2 and passes.
      if (++tries.of(player).used > triesPerWar()) refuse('剩余挑战次数不足');
      did(player, 'guildWarFight');
      runFight(player, {
        type: ERoundFightType.gldWr,
        maxRounds: BOSS_ROUNDS,
        attacker: lineUpSide(player, embattleType.gldWr),
        defender: unitSide(city.unit_id),
        settle({ attacker: { damage } }) {
          // The hit names the guild that the player attacked for, so the damage stays with it if
          // the player leaves later. It is saved before `tell`.
          campaignOf(world).hits.push({ id: player.id, guild: guild.id, city: city.id, damage });
          player.send(18133, { ...OK, damage });
          tell(player);
          return warRules.value?.win_award.value;
        },
      });
    },

    18135(player) {
      const zone_id = zoneOf(player);
      player.send(18135, { my_zone_id: zone_id, zone_list: zone_id ? [{ zone_id }] : [] });
    },
  },

  commands: {
    开启新军团: (player) => startWar(player, false),
    结束新军团: endWar,
    开启跨服军团战: (player) => startWar(player, true),
    关闭跨服军团战: endWar,
    重置新军团次数(player) {
      tries.reset(player);
      tell(player);
    },
  },

  on: {
    guildChanged: tell,

    /**
     * Marks the heroes of this line-up as in use, but only while the player can attack. At any other time the line-up
     * can't be changed, so it must not tie anybody up.
     */
    heroEntry(player, entry) {
      // Simulated players are left out because their attacks are computed, not fought with a
      // line-up.
      const isFielded = !player.simulated && placesOf(player, embattleType.gldWr).some(({ id }) => id === entry.id);
      if (isFielded && canAttack(player)) entry.arena_status = 1;
    },

    // Simulated attacks are computed from the guilds that exist. Unless they are saved now, a
    // dissolved guild's fighters would lose them when its place is worked out.
    guildEnds: ({ world }, guild) => keepHits(world, guild),

    heartbeat(player) {
      // `heard` starts at 0, so a guild member who hasn't been sent the state yet is told at the
      // first heartbeat.
      if (player.role.guild_id && heard.of(player).phaseStart !== warWeeks.at(player.world).phaseStart) tell(player);
    },
  },
});
