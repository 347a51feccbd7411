/*
 * Runs the daily fight of the guilds against a boss. In the first phase players earn points by the
 * damage they do, in the second they raid the scorers of other guilds. Both requests use up a try,
 * hold the fight and note its outcome in its `settle` callback. The rankings are worked out from
 * those notes whenever they are needed, and when the second phase ends, they decide the rewards
 * sent by mail.
 */
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { units } from '#framework/role/tables';
import { BOSS_COOLDOWN, BOSS_ROUNDS, BOSS_TRIES } from '#modes/guild/GuildConst';
import { guildBandsOf } from '#modes/guild/guildRules';
import { type BossBand, bossOwnBands } from '#modes/guild/tables';
import {
  DONE,
  dateAt,
  dayOf,
  defineDailyState,
  defineFeature,
  defineState,
  type Player,
  refuse,
  timeOn,
  type World,
} from '#server/core';
import { worldLevel } from '#server/core/worldLevel';
import { runFight } from '#server/fight/runFight';
import { asBoss, unitSide } from '#server/fight/units';
import { lineUpOf, lineUpSide } from '#server/formation/lineUps';
import { heroEntry } from '#server/heroes/roster';
import { otherPlayer } from '#server/social/contacts';
import { sendMail } from '#server/social/mail';
import { did } from '#server/tasks/deeds';
import { guildOf, ownGuild, profilesOf } from '../guilds';
import { grouped, LISTED } from '../ranking';
import {
  bossDay,
  bossDays,
  bossUnit,
  dayOfBoss,
  guildRanksOf,
  holdRaids,
  noteBlow,
  noteRaid,
  PHASES,
  placeOf,
  raidLog,
  rivalsOf,
  scorersOf,
  simulatedBlows,
} from './scores';

const TARGETS = 6;

/**
 * The keys are names of phases in `bossDays` and also of the counters in `today`, so `useTry` can
 * use one name for all three.
 */
const CLOSED = { challenge: '每天08:00-14:00为军团boss挑战阶段', snatch: '每天14:00-20:00为军团boss抢夺阶段' };

const today = defineDailyState('guild.boss.tries', () => ({
  challenge: { used: 0, next: 0 },
  snatch: { used: 0, next: 0 },
}));
/** The latest phase of the guild boss that the client has been told of, identified by its start time. */
const heard = defineState('guild.boss.heard', () => ({ phaseStart: 0 }));

/**
 * Read the tries through this function rather than from `today`. It passes both waits through
 * `endOfWait` first, so that the client is shown the same times that `useTry` checks.
 */
function triesOf(player: Player) {
  const tries = today.of(player);
  for (const each of [tries.challenge, tries.snatch]) each.next = player.world.endOfWait(each.next, BOSS_COOLDOWN);
  return tries;
}

function sendPhases(player: Player): void {
  const { world } = player;
  const { start, phaseStart } = bossDays.at(world);
  const { challenge, snatch } = triesOf(player);
  // Players without a guild can't fight the boss, so send 0 for all times. Otherwise the client would show a red dot.
  const at = (offset: number) => (player.role.guild_id ? timeOn(start, offset) : 0);
  // The heartbeat compares this with the current phase, so it won't send the same phase again.
  heard.of(player).phaseStart = phaseStart;
  player.send(31201, {
    figure_id: (units.row(bossUnit(world))?.hero_base_id ?? 0) * 100 + 1,
    challenge_stime: at(PHASES.challenge),
    challenge_etime: at(PHASES.snatch),
    snatch_stime: at(PHASES.snatch),
    snatch_etime: at(PHASES.over),
    boss_times: challenge.used,
    next_boss_time: challenge.next,
    snatch_times: snatch.used,
    next_snatch_time: snatch.next,
  });
}

/**
 * Everything that can refuse the try comes before the first change. The try is then used up
 * whatever the outcome of the fight, and the next one is possible from the very moment the wait
 * ends.
 */
function useTry(player: Player, phase: keyof typeof CLOSED): void {
  const { world } = player;
  const tries = triesOf(player)[phase];
  const guild = ownGuild(player);
  if (bossDays.at(world).phase !== phase) refuse(CLOSED[phase]);
  if (tries.used >= BOSS_TRIES) refuse('剩余次数不足');
  if (tries.next > world.now) refuse('冷却中，请稍候');
  tries.used++;
  tries.next = world.now + BOSS_COOLDOWN;
  // Remembers the guild that the player fought for. Someone who fights for guild 7 and then moves
  // to guild 9 is still rewarded for the place of guild 7. Another try after the move would
  // replace the entry.
  dayOfBoss(world).served[player.id] = guild.id;
  did(player, 'guildBossFight');
}

/** The current ranking of the day, and the player's place in it. */
function standingsFor(player: Player) {
  // Must come before the scores are read, so that they include these raids.
  holdRaids(player.world);
  const scorers = scorersOf(player.world).map((line) => ({
    ...line,
    name: line.profile.name,
    vip_lev: line.profile.vip_lev,
    nth: line.rank,
  }));
  // Players without a score aren't among the scorers and get 0 for their place and both scores.
  const own = scorers.find(({ profile }) => profile.rid === player.id);
  const guildRanks = guildRanksOf(player.world, scorers);
  return {
    scorers,
    guildRanks,
    ownGuild: guildRanks.find(({ id }) => id === player.role.guild_id),
    own: { self_nth: own?.rank ?? 0, self_boss_score: own?.boss_score ?? 0, self_snatch_score: own?.snatch_score ?? 0 },
  };
}

function defenceOf(target: Player) {
  const { members } = lineUpOf(target);
  return {
    pos_list: members.map(({ pos, hero }) => ({ pos, id: hero.id })),
    hero_list: members.map(({ hero }) => heroEntry(target, hero)),
  };
}

function payOut(world: World): void {
  const { boss, snatch, served } = dayOfBoss(world);
  // Only players with an entry in `boss` or `snatch` can get mail; being a member of a successful
  // guild isn't enough.
  const players = world.allPlayers().filter(({ id }) => id in boss || id in snatch);
  if (players.length === 0) return;
  const guildBands = guildBandsOf(worldLevel(world), bossUnit(world));
  holdRaids(world);
  const scorers = scorersOf(world);
  const guildRanks = guildRanksOf(world, scorers);
  for (const player of players) {
    // Both limits of a band are included, so a band from 4 to 10 rewards places 4 and 10. A
    // missing place becomes 0, and a place outside all bands brings no mail.
    const mail = (whose: string, bands: readonly BossBand[], rank = 0) => {
      const rewards = bands.find(({ lower, upper }) => lower <= rank && rank <= upper)?.award;
      if (rewards)
        sendMail(player, {
          subject: `军团BOSS${whose}排名奖励`,
          content: `今日${whose}积分名列第${rank}名。`,
          rewards,
        });
    };
    mail('个人', bossOwnBands.rows(), scorers.find(({ profile }) => profile.rid === player.id)?.rank);
    // The guild noted with the last try goes first. The current guild only counts if no try was
    // noted.
    mail('军团', guildBands, placeOf(world, guildRanks, served[player.id] ?? player.role.guild_id));
  }
}

export const guildBoss = defineFeature({
  name: 'guild.boss',
  errorReply: 18099,
  settles: [
    bossDays.atPhaseEnd('guild.boss', (world, { phase }) => {
      if (phase === 'snatch') payOut(world);
    }),
  ],

  requests: {
    31201: sendPhases,

    31202(player) {
      const { guildRanks, ownGuild: own } = standingsFor(player);
      player.send(31202, {
        rank_list: guildRanks.slice(0, LISTED).map((line) => ({ ...line, nth: line.rank })),
        self_guild_nth: own?.rank ?? 0,
        self_guild_score: own?.score ?? 0,
        num: own?.num ?? 0,
        name: player.role.guild_name,
      });
    },

    31203(player) {
      const { scorers, own } = standingsFor(player);
      player.send(31203, { ...own, rank_list: scorers.slice(0, LISTED) });
    },

    31204(player) {
      useTry(player, 'challenge');
      runFight(player, {
        type: ERoundFightType.guildBoss,
        maxRounds: BOSS_ROUNDS,
        attacker: lineUpSide(player, embattleType.guildBossJg),
        defender: asBoss(unitSide(bossUnit(player.world))),
        // The score is noted once the damage is known, and the reply carries the points gained.
        // The empty list means that the fight itself gives no rewards.
        settle({ attacker: { damage } }) {
          player.send(31204, { ...DONE, damage, get_boss_score: noteBlow(player.world, player.role, damage) });
          return [];
        },
      });
    },

    31205(player) {
      const { scorers, own } = standingsFor(player);
      // The order of `rivalsOf` decides which six are shown. Sorting by rank comes after the cut
      // and only arranges them for display, so swapping the two steps would pick other targets.
      const targets = rivalsOf(scorers, ownGuild(player).id, player.role.fc).slice(0, TARGETS);
      const snatch_list = targets
        .sort((a, b) => a.rank - b.rank)
        .map((line) => ({
          ...line,
          id: line.profile.rid,
          fc: line.profile.fc,
          guild_name: line.guild.name,
          ...defenceOf(otherPlayer(player, line.profile.rid)),
        }));
      player.send(31205, { ...own, snatch_list });
    },

    31206(player, { id }) {
      useTry(player, 'snatch');
      const rivals = rivalsOf(standingsFor(player).scorers, player.role.guild_id, player.role.fc);
      // Looks through all current rivals, not just the six that were listed, and with fresh
      // scores. A target that has dropped out of the rivals since the list was sent is refused.
      const target = rivals.find(({ profile }) => profile.rid === id.dataNum) ?? refuse('对方没有可抢夺的积分');
      runFight(player, {
        type: ERoundFightType.guildBossSnatch,
        attacker: lineUpSide(player, embattleType.guildBossQd),
        defender: lineUpSide(otherPlayer(player, id.dataNum)),
        // A lost raid is noted as well, and `noteRaid` is told the outcome.
        settle({ won }) {
          player.send(31206, { ...DONE, get_snatch_score: noteRaid(player.world, player.role, target, won) });
          return [];
        },
      });
    },

    31207(player) {
      const { world } = player;
      player.send(31207, {
        world_lv: worldLevel(world),
        unit_id: bossUnit(world),
        self_guild_nth: standingsFor(player).ownGuild?.rank ?? 0,
      });
    },

    31208: (player) => player.send(31208, standingsFor(player).own),

    31210(player) {
      holdRaids(player.world);
      player.send(31210, { list: dayOfBoss(player.world).raids });
    },

    31211(player) {
      const { world } = player;
      // Members from the simulated population have no entries of their own in `blows`. Their
      // damage is worked out on request, and at most the first blow of each is added after the
      // noted ones.
      const comrades = profilesOf(world, ownGuild(player)).filter(({ rid }) => world.server.population.has(rid));
      const simulated = comrades.flatMap((profile) =>
        simulatedBlows(world, profile)
          .slice(0, 1)
          .map((damage) => ({ name: profile.name, damage })),
      );
      player.send(31211, { list: [...dayOfBoss(world).blows, ...simulated] });
    },

    31213(player) {
      holdRaids(player.world);
      // The lines are grouped by day, and the date of each group is taken from its first line.
      const log_list = grouped(raidLog.of(player).lines, ({ time }) => dayOf(time)).map(([, day_log_list]) => {
        const { month, day } = dateAt(day_log_list[0]?.time ?? 0);
        return { month, day, day_log_list };
      });
      player.send(31213, { log_list });
    },
  },

  commands: {
    重置军团BOSS数据(player) {
      bossDay.reset(player.world);
      today.reset(player);
      sendPhases(player);
    },
  },

  on: {
    guildChanged: sendPhases,

    // Keeps the score of a guild that is being dissolved, as long as the ranking still contains
    // it. A guild without a place leaves nothing behind.
    guildEnds({ world }, { id }) {
      const line = guildRanksOf(world, scorersOf(world)).find((each) => each.id === id);
      if (line) dayOfBoss(world).fallen[id] = line.score;
    },

    // Tells players who stay online that a new phase has begun. It sends once per phase, since
    // `sendPhases` notes the start, and skips players without a guild.
    heartbeat(player) {
      if (
        player.role.guild_id &&
        heard.of(player).phaseStart !== bossDays.at(player.world).phaseStart &&
        guildOf(player)
      )
        sendPhases(player);
    },
  },
});
