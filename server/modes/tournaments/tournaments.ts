/*
 * Sets up two tournaments that share one engine and differ in their options: who may enter, when
 * they start, what they pay and what state shows between them. For each, a set of request handlers
 * is bound to its own range of message numbers. The local tournament draws on the arena standings,
 * and its own best players then lead the entrants of the cross-server one. The local feature also
 * marks heroes as in use and locks the line-up for both tournaments.
 */
import { ERoundFightType } from '#fight/FightConst';
import { embattleType } from '#formation/EmbattleConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { BASE_ID_PRESTIGE, BASE_ID_ZL_SCORE } from '#items/PropsConst';
import { IFightType } from '#modes/arenas/LadderConst';
import { crossAwards, localAwards } from '#modes/tournaments/tables';
import { CROSS_COMMANDS, FIRST_DAY, LOCAL_COMMANDS, Odds, Status } from '#modes/tournaments/WarlordsConst';
import { RankType } from '#ranks/RankConst';
import { dayOf, defineFeature, refuse, type World } from '#server/core';
import { showRecord } from '#server/fight/records';
import { defineBoard } from '#server/ranks/boards';
import { EMchType } from '#social/replays/VdoConst';
import { hasLevelsFor } from '../arenas/hours';
import { arenaBoard } from '../arenas/local';
import { isFielded } from './fielded';
import { shown } from './records';
import { commandsOf, handlersOf } from './requests';
import { standingsOf } from './run';
import { NOTICE_SECONDS } from './schedule';
import { Tournament } from './Tournament';

/**
 * Weekdays count from Monday as 0, unlike in JavaScript's `Date`, where Sunday is 0.
 */
const TUESDAY = 1;
const THURSDAY = 3;
const SUNDAY = 6;

const local = new Tournament({
  name: 'warlords',
  title: '群雄逐鹿',
  commands: LOCAL_COMMANDS,
  fightType: ERoundFightType.warlords,
  hallType: EMchType.warlords,
  weekdays: [TUESDAY, THURSDAY],
  firstDay: FIRST_DAY,
  odds: Odds.local,
  awards: localAwards,
  money: BASE_ID_PRESTIGE,
  admits: ({ role }) => role.lev >= EFunOpenLevel.warlords,
  // The entrants come in the order of the arena's standings.
  entrants: (world) => arenaBoard.standings(world).map(({ id }) => id),
  // Between tournaments, the next one counts as announced from exactly `NOTICE_SECONDS` before its
  // start. Until then, the last one shows as ended.
  idleStatus: ({ world }, _last, next) => (next - world.now <= NOTICE_SECONDS ? Status.announced : Status.ended),
});

const cross = new Tournament({
  name: 'crossWarlords',
  title: '跨服逐鹿',
  commands: CROSS_COMMANDS,
  fightType: ERoundFightType.warlordsKf,
  hallType: EMchType.crossWarlords,
  weekdays: [SUNDAY],
  firstDay: 1,
  odds: Odds.cross,
  awards: crossAwards,
  money: BASE_ID_ZL_SCORE,
  admits: (player) => hasLevelsFor(player, IFightType.zhulu),
  entrants(world) {
    // The strongest simulated players stand in for the best of other servers.
    const others = [...world.simulated].sort((a, b) => b.fc - a.fc).map(({ rid }) => rid);
    // A set keeps the first of equal ids in its place. The best of the local tournament therefore
    // stay in front, and a simulated player among them does not enter twice.
    return [...new Set([...local.saved.of(world).top.map(({ id }) => id), ...others])];
  },
  // The level comes first: players below it see no tournament at all. For the others, the last one
  // shows as ended on its day and the day after, so one on Sunday still shows on Monday and gives
  // way to waiting on Tuesday. A `last` of 0 also means waiting.
  idleStatus(player, last) {
    if (!hasLevelsFor(player, IFightType.zhulu)) return Status.none;
    return last > 0 && player.world.today - dayOf(last) <= 1 ? Status.ended : Status.waiting;
  },
});

/**
 * Points come first and `fc` second, so that `fc` separates players with equal points. Whoever is
 * not among the entrants, or anybody before there is a run, gets an empty list.
 */
function scoreOf(world: World, id: number): number[] {
  const entrant = local.saved.of(world).run?.entrants.find((each) => each.id === id);
  return entrant ? [entrant.point, entrant.fc] : [];
}

/**
 * Real and simulated players are both measured from the entrants of the same run, so the board
 * agrees with the tournament.
 */
const board = defineBoard('warlords', {
  measure: ({ world, id }) => scoreOf(world, id),
  isShared: true,
  simulated: ({ rid }, _chance, world) => scoreOf(world, rid),
});

const own = handlersOf(local);
const far = handlersOf(cross);

export const warlords = defineFeature({
  name: 'warlords',
  boards: { [RankType.warlords]: board },
  // biome-ignore format: a table
  requests: {
    14241: own.state, 14242: own.ownMatch, 14243: own.guess, 14244: own.bracket, 14245: own.bet, 14246: own.top,
    14247: own.worship, 14248: own.games, 14249: own.latest, 14253: own.order, 14254: own.bets,
  },
  settles: local.settles,
  commands: commandsOf(local, '群雄逐鹿'),
  on: {
    heroEntry(player, entry) {
      // Simulated players are skipped, so their hero entries stay unmarked.
      if (player.simulated || !isFielded(player, entry.id)) return;
      entry.arena_status = 1;
      // A hero who takes part through the main line-up is in no line-up of the tournament. Mark the hero as in use all
      // the same.
      entry.field_list.push({ type: embattleType.warlords });
    },

    savingLineUp({ world }, type) {
      // Either tournament locks this formation type. Other types can still be saved, and such
      // changes do not reach a tournament that is under way.
      if (type === embattleType.warlords && (local.running(world) || cross.running(world))) refuse('活动期间无法布阵');
    },
  },
});

/**
 * The state is also sent on each new day, because the idle status depends on how many days have
 * passed since the last tournament.
 */
export const crossWarlords = defineFeature({
  name: 'crossWarlords',
  requests: {
    14271: far.state,
    14272: far.ownMatch,
    14273: far.guess,
    14274: far.bracket,
    14275: far.bet,
    14276: far.top,
    14277: far.worship,
    14278: far.games,
    14279: far.latest,
    14283: far.order,
    14294: far.bets,

    14288(player) {
      const { world } = player;
      // The index in the standings gives the place, starting at 1. Fields of the entrant replace
      // fields of the same name from the profile.
      const list = standingsOf(cross.latest(world)).map((entrant, index) => ({
        ...shown(world, entrant.id),
        ...entrant,
        pos: index + 1,
      }));
      player.send(14288, { list });
    },

    14292: (player, { record_id }) => showRecord(player, record_id.dataNum, ERoundFightType.warlordsKf),
  },
  settles: cross.settles,
  commands: commandsOf(cross, '跨服群雄逐鹿'),
  on: { newDay: far.state },
});
