/*
 * Runs a weekly ladder on which a won challenge moves points from the defender to the attacker.
 * Request 14202 and the heartbeat both lead to `attack`, which fights, changes `arenaBoard`, logs
 * the duel and informs the defender. The free challenges of the day, the challenge count of the
 * season and the saved opponents are separate states, and `sendState` combines them with the board
 * and the log into one message, so it has to run after they change. Rank rewards go out every
 * evening and once per season, and `beginSeason` cuts the points when the season's last phase
 * ends.
 */
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { EPromptType } from '#hub/city/NCityConst';
import { BASE_ID_HERO_EXP, BASE_ID_ICON, BASE_ID_PRESTIGE } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import {
  ERecordStatus,
  FREE_CHALLENGES,
  KEPT_SHARE,
  PAYING_HOUR,
  START_POINTS,
  TOKEN,
} from '#modes/arenas/LadderConst';
import { arenaChests, arenaDailyBands, arenaSeasonBands } from '#modes/arenas/tables';
import { RankType } from '#ranks/RankConst';
import {
  DONE,
  defineDailyState,
  defineFeature,
  definePeriod,
  definePeriodicState,
  type Player,
  timeInto,
  type World,
  wholeNumber,
} from '#server/core';
import { showLive } from '#server/fight/records';
import { grant, Notice, pay } from '#server/items/rewards';
import { defineBoard } from '#server/ranks/boards';
import { publishRecord } from '#server/social/replays';
import { did, lifetime, reached } from '#server/tasks/deeds';
import { EMchType } from '#social/replays/VdoConst';
import { type Duel, defineLog, defineWatch, duelFields, resultFor } from './duels';
import { cardOf, contender, defineOffers } from './opponents';
import { climb, movePoints, pointsOn, rivalsOn } from './points';
import { bandsOf, defineChests, rankLetter } from './prizes';
import { clash } from './squads';

const VETERAN_POINTS = 1600;

/**
 * A period that starts at the paying hour also ends at that hour a day later, so its end is the
 * moment of the daily payout.
 */
const evenings = definePeriod({ days: 1, starts: timeInto(0, PAYING_HOUR) });
/**
 * Ranks are paid when `ranked` ends, 6 days and `PAYING_HOUR` hours into the week. The rest of the
 * week is the `paid` phase, at whose end the points are cut.
 */
const seasons = definePeriod({ days: 7, phases: { ranked: 0, paid: timeInto(6, PAYING_HOUR) } });
const seasonOf = ({ world }: Player) => seasons.at(world).number;

/** A newcomer's first opponent has less than this share of the newcomer's own power. */
const BEATABLE = 0.75;

/** The points with which a player begins the next season. */
const keptOf = (points: number) => Math.max(START_POINTS, Math.floor(points * KEPT_SHARE));

/**
 * Real players are ranked after their first challenge. Simulated players of about a newcomer's level have about as many
 * points as a newcomer.
 */
export const arenaBoard = defineBoard('arena', {
  simulated({ lev }, chance) {
    const end = START_POINTS + Math.round(5 * (lev - EFunOpenLevel.arena) + 20 * chance.luck);
    // `keptOf` never returns less than `START_POINTS`, but `end` can be lower with bad luck or a
    // low level. The minimum keeps such a player from starting above `end` and sinking during the
    // season.
    return climb(Math.min(end, keptOf(end)), end, chance);
  },
});

const today = defineDailyState('arena.today', () => ({ freeUsed: 0 }));
const season = definePeriodicState('arena.season', seasonOf, () => ({ challenges: 0 }));
const offers = defineOffers('arena.offers', opponentsOf);
const log = defineLog<Duel>('arena.log');
const watch = defineWatch('arena.watch', EPromptType.arena, '竞技场');
const chests = defineChests('arena.chests', {
  subject: '竞技场赛季',
  table: arenaChests,
  periodOf: seasonOf,
  countOf: (player) => season.of(player).challenges,
});

/**
 * The opponents on offer. The tutorial sends newcomers, who hardly have a team yet, to the first one. So that one is
 * clearly weaker than they are.
 */
function opponentsOf(player: Player): number[] {
  const rivals = rivalsOn(arenaBoard, player);
  // An empty score means that no points were ever set for this player on the board, which
  // `pointsOn` would hide behind its default.
  const isNewcomer = arenaBoard.scoreOf(player).length === 0;
  if (!isNewcomer) return rivals;
  const beatable = player.world.simulated
    .filter(({ fc }) => fc < BEATABLE * player.role.fc)
    .sort((a, b) => b.fc - a.fc)
    .map(({ rid }) => rid);
  // `beatable` is sorted with the strongest first, so this takes the strongest beatable player
  // among the rivals, or else the strongest beatable one of all. With a power of 1000, candidates
  // have less than 750.
  const first = beatable.find((rid) => rivals.includes(rid)) ?? beatable[0];
  // Moves the weak opponent to the front without listing anybody twice or lengthening the list.
  // With rivals 7, 8, 9, a first of 8 gives 8, 7, 9, and a first of 5 gives 5, 7, 8. If nobody is
  // weak enough, the rivals stay as they are.
  return first ? [first, ...rivals.filter((rid) => rid !== first)].slice(0, rivals.length) : rivals;
}

/**
 * `order` counts from 1 because the client sends it back and `offers.at` expects it that way.
 */
const enemiesOf = (player: Player) =>
  offers
    .of(player)
    .map((enemy, index) => ({ ...contender(enemy), order: index + 1, point: pointsOn(arenaBoard, enemy) }));

/** When the season's rewards are paid. The points are reduced only some hours later. */
function payingTime(world: World): number {
  const { phase, phaseStart, phaseEnd } = seasons.at(world);
  // Both branches give the same moment of the current season, the border between the two phases.
  // During `paid` it therefore lies in the past.
  return phase === 'ranked' ? phaseEnd : phaseStart;
}

function sendState(player: Player): void {
  // `attack` calls this for any defender, so simulated players and those below the opening level
  // have to be sorted out here.
  if (player.simulated || player.role.lev < EFunOpenLevel.arena) return;
  player.send(14201, {
    enemy_list: enemiesOf(player),
    total_count: season.of(player).challenges,
    point: pointsOn(arenaBoard, player),
    pos: arenaBoard.rankOf(player),
    end_time: payingTime(player.world),
    target_awards: chests.list(player),
    log_list: log
      .of(player)
      .map((duel) => ({ ...duelFields(duel), record_id: duel.id, time: duel.time, result: resultFor(player, duel) })),
    free_count: FREE_CHALLENGES - today.of(player).freeUsed,
    log_read_st: watch.isUnread(player) ? ERecordStatus.wait : ERecordStatus.see,
  });
}

/**
 * Serves both a player's own challenge and a raid from the heartbeat, so costs, rewards and
 * counters belong to the caller. The defender's state goes out last because it contains the new
 * points, the new log entry and the unread mark. The attacker's state is left to the caller, which
 * may still have changes to make.
 */
function attack(attacker: Player, defender: Player): Duel {
  const { world } = attacker;
  const { won, id } = clash(ERoundFightType.arena, [attacker, embattleType.base], [defender, embattleType.arena]);
  const sides = movePoints(arenaBoard, attacker, defender, won);
  const duel = { id, time: world.now, won, records: [id], ...sides };
  log.add(duel, attacker, defender);
  watch.attacked(attacker, defender);
  defender.send(14207, DONE);
  sendState(defender);
  return duel;
}

/**
 * A win pays double. At level 50 it gives 20 prestige and 5000 of one of the two other items,
 * picked at random; a defeat gives 10 and 2500.
 */
function spoilsOf({ dice, role }: Player, won: boolean): Amount[] {
  const share = won ? 2 : 1;
  return [
    { base_id: BASE_ID_PRESTIGE, num: 10 * share },
    { base_id: dice.pick([BASE_ID_ICON, BASE_ID_HERO_EXP]), num: 50 * role.lev * share },
  ];
}

/**
 * Begins a season with reduced points. Many players then have equal scores, and among equals, the score that was set
 * first leads. So set the scores in the order of the old ranks.
 */
function beginSeason(world: World): void {
  const players = world.allPlayers();
  // Collects all reduced scores before the board is cleared, since the old order can't be read
  // afterwards. Entries without a player in `allPlayers` are dropped.
  const kept = arenaBoard.standings(world).flatMap(({ id, score: [points = 0] }) => {
    const player = players.find((each) => each.id === id);
    return player ? [[player, keptOf(points)] as const] : [];
  });
  arenaBoard.clear(world);
  for (const [player, points] of kept) {
    arenaBoard.set(player, points);
    // The saved opponents were chosen by the old points, so they are picked again on the next
    // read.
    offers.renew(player);
  }
}

export const localArena = defineFeature({
  name: 'arena',
  boards: { [RankType.arena]: arenaBoard },
  guideNeeds: { 100180: (player) => lifetime.of(player, 'arenaFight') === 0 },
  requests: {
    14201: sendState,

    14202(player, { order, id }) {
      player.needLevel(EFunOpenLevel.arena);
      // Comes before the payment, so that a challenge to an opponent who has changed is refused
      // without using a free challenge or a token.
      const enemy = offers.at(player, order, id.dataNum);
      // The count stops at `FREE_CHALLENGES`, which keeps `free_count` in `sendState` from
      // becoming negative. Further challenges cost one token each.
      if (today.of(player).freeUsed < FREE_CHALLENGES) today.of(player).freeUsed++;
      else pay(player, [{ base_id: TOKEN, num: 1 }]);
      const duel = attack(player, enemy);
      const award = grant(player, spoilsOf(player, duel.won), Notice.silent);
      season.of(player).challenges++;
      offers.renew(player);
      did(player, 'arenaFight');
      if (duel.won) did(player, 'arenaWin');
      reached(player, 'arenaScore', duel.attacker.point);
      // Read after the fight, so the replay is published with the ranks that resulted from it.
      const ranks = [arenaBoard.rankOf(player), arenaBoard.rankOf(enemy)] as const;
      publishRecord(player.world, duel.id, EMchType.arena, { ranks });
      player.send(14206, { ...duelFields(duel), award });
      showLive(player, duel.id);
      sendState(player);
    },

    14203(player) {
      player.needLevel(EFunOpenLevel.arena);
      offers.renew(player);
      player.send(14204, { enemy_list: enemiesOf(player) });
    },

    14205: (player, { num }) => player.send(14205, chests.claim(player, num)),
    14208: watch.read,

    12090(player, { order }) {
      player.needLevel(EFunOpenLevel.arena);
      // Without an id, this shows whoever is at that position now, even if the client's list is
      // older.
      const enemy = offers.at(player, order);
      const card = cardOf(enemy, embattleType.arena);
      player.send(12090, { ...card, image: 0, vip: enemy.role.vip_lev, point: pointsOn(arenaBoard, enemy) });
    },
  },
  settles: [
    evenings.atEnd('arena.day', (world) =>
      arenaBoard.payOut(world, bandsOf(arenaDailyBands), rankLetter('竞技场每日奖励')),
    ),
    seasons.atCloseForAll('arena.chests', chests.settle),
    seasons.atPhaseEnd('arena.season', (world, { phase }) => {
      // The end of `ranked` pays while the points still show the season's result. The end of
      // `paid` then begins the next season. Cutting the points first would pay by the wrong
      // scores.
      if (phase === 'ranked') arenaBoard.payOut(world, bandsOf(arenaSeasonBands), rankLetter('竞技场赛季奖励'));
      else beginSeason(world);
    }),
  ],
  commands: {
    竞技场挑战次数(player, [count]) {
      season.of(player).challenges = wholeNumber(count, 0, 999);
      sendState(player);
    },
    竞技场重置(player) {
      // This cuts the points of all players in the world, while the free challenges are reset just
      // for the caller.
      beginSeason(player.world);
      today.reset(player);
      sendState(player);
    },
  },
  on: {
    veteran: (player) => arenaBoard.set(player, VETERAN_POINTS),
    newDay: sendState,
    exhibited(player, type, place) {
      if (type === EMchType.arena) place.rank = arenaBoard.rankOf(player);
    },
    heartbeat(player) {
      // The candidates are passed as a function, so the whole board is evaluated only if
      // `watch.raider` asks for them.
      const raider = watch.raider(player, () => rivalsOn(arenaBoard, player));
      if (raider) attack(raider, player);
    },
  },
});
