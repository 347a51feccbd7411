/*
 * Serves the requests around dungeon stages: showing their state, fighting, sweeping, buying
 * entries and claiming awards. A stage id from the client is first turned into a row, and
 * `reachable` or `sweepable` refuses it if the player may not enter now. A fight then runs through
 * `challenge`, and its settlement calls `pass`, which a sweep calls directly. `pass` and the
 * commands write the same record of passed stages, from which entry costs, rewards and floor
 * totals are worked out. So the order matters: whatever depends on the old record must be read
 * before `pass` writes the new one, and state is sent to the client afterwards.
 */
import { embattleHelpType } from '#formation/EmbattleConst';
import { realmNeedText } from '#formation/modes';
import type { Amount } from '#items/tables';
import { buyType, REALMS, RESOURCE_TYPES, dailyDungeonType as Type } from '#modes/trials/dungeons/DailyDungeonConst';
import {
  floorsTypeOf,
  gDgnBase,
  hasFloors,
  isResource,
  openingLevelOf,
  roadLevel,
  roadRealmOf,
  unmetCondition,
} from '#modes/trials/dungeons/dungeonRules';
import { firstPassRewards, realmNeedOfStage } from '#modes/trials/realms/realmRules';
import { type DungeonBaseRow, dungeonRows, dungeonTypes } from '#modes/trials/tables';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { runFight } from '#server/fight/runFight';
import type { Member } from '#server/fight/sides';
import type { Side } from '#server/fight/simulator/simulate';
import { lineUpSide, membersOf, sideOf } from '#server/formation/lineUps';
import { kindOf } from '#server/heroes/roster';
import { setPassedFloors } from '#server/heroes/treasure/treasures';
import { grant } from '#server/items/rewards';
import { did, lifetime, reached } from '#server/tasks/deeds';
import type { CountedDeed } from '#tasks/deeds';
import { borrow, noteUse } from './assists';
import { dungeonBoards, dungeonSettlements, realmBoard } from './boards';
import { boutOf, formationOf } from './bouts';
import { notePass, recordsOf } from './floorRecords';
import {
  entries,
  floorsOf,
  hasPassed,
  hasRealmPrivilege,
  isRoadOpen,
  isStageOpen,
  passAwards,
  passLimit,
  progress,
  today,
} from './progress';

/** The chance of each possible drop in a secret realm. */
const DROP_CHANCE = 0.3;
/**
 * The count of passes of one stage stops growing at 32767. Further passes still pay.
 */
const MOST_COUNTED = 2 ** 15 - 1;
/**
 * Spread by `setRoadFloors`, this gives 15 floors on each of the four roads.
 */
const VETERAN_ROAD_FLOORS = 60;
const ROADS = REALMS.map(floorsTypeOf);

/**
 * An unknown id ends the request here, so callers can use the row without a check.
 */
const rowOf = (id: number) => dungeonRows.row(id) ?? refuse('没有这个关卡');

/**
 * Only the secret realm's list is cut down to the stages open today. The history is built from the
 * whole chain, so a passed stage stays in it on days when it is closed.
 */
function sendState(player: Player, type: number): void {
  const { passed } = progress.of(player);
  const { used, bought, buyLimit } = entries.of(player, type);
  const chain = gDgnBase(type);
  const listed = type === Type.fairyland ? chain.filter((row) => isStageOpen(player.world, row)) : chain;
  const his_list = chain.flatMap(({ id, pass_award }) => {
    // A record holds the number of passes and the time of the first. A stage without one gets a
    // count of 0 and is left out of the history.
    const [count = 0, first_time = 0] = passed[id] ?? [];
    const is_pass_award = Number(pass_award === '' || passAwards.has(player, id));
    return count > 0 ? [{ dungeon_id: id, count, first_time, is_pass_award }] : [];
  });
  player.send(11004, {
    type,
    dungeon_list: listed.map(({ id }) => ({ dungeon_id: id })),
    his_list,
    enter_count: used,
    buy_count: bought,
    total_buy_count: buyLimit,
    today_pass: today.of(player).passed[type] ?? 0,
    pass_limit: passLimit(player, type),
  });
}

function sendOverview(player: Player): void {
  const dungeon_list = [Type.runningMan, ...ROADS].map((type) => {
    const { used, bought } = entries.of(player, type);
    // The tower has no closed days. A road must be open today, and for both the player's level
    // decides as well.
    const isOpenToday = type === Type.runningMan || isRoadOpen(player.world, roadRealmOf(type));
    return {
      type,
      enter_count: used,
      buy_count: bought,
      pass: floorsOf(player, type),
      is_open: Number(isOpenToday && player.role.lev >= openingLevelOf(type)),
      pass_limit: passLimit(player, type),
    };
  });
  player.send(11021, { dungeon_list });
}

/** The row of a stage. Refuses if the player can't fight or sweep it now. */
function reachable(player: Player, id: number): DungeonBaseRow {
  const row = rowOf(id);
  player.needLevel(openingLevelOf(row.type));
  if (!isStageOpen(player.world, row)) refuse('今日未开启');
  // A stage that was passed once skips the checks of order, level and power below, but the
  // dungeon's opening level and today's opening still apply to it.
  if (hasPassed(player, id)) return row;
  // In a resource dungeon, the stages only require a level and a power, not the stage before.
  if (!isResource(row.type) && row.pre_id && !hasPassed(player, row.pre_id)) refuse('通关上一关卡解锁');
  const unmet = unmetCondition(row, player.role);
  return unmet ? refuse(unmet.tip) : row;
}

/**
 * The pass is checked first, so an unpassed stage gets the message about sweeping, whatever else
 * would also bar it.
 */
function sweepable(player: Player, id: number): DungeonBaseRow {
  return hasPassed(player, id) ? reachable(player, id) : refuse('通关后才能扫荡');
}

/**
 * Whether a victory uses up one of the day's entries. Floors of the tower and the roads are free until the player has
 * passed them.
 */
const takesEntry = (player: Player, row: DungeonBaseRow) => !hasFloors(row.type) || hasPassed(player, row.id);

/**
 * Types that are neither secret realm, road nor tower fall through to 'dungeon', so the resource
 * dungeons share one count.
 */
function deedOf({ type }: DungeonBaseRow): CountedDeed {
  if (type === Type.fairyland) return 'secretRealmFight';
  if (roadRealmOf(type)) return 'roadFight';
  return type === Type.runningMan ? 'towerFight' : 'dungeon';
}

const roadFloorsOf = (player: Player) => ROADS.reduce((sum, type) => sum + floorsOf(player, type), 0);

/** Tells the tasks and the treasures how many floors the player has passed. */
function countFloors(player: Player): void {
  const total = roadFloorsOf(player);
  reached(player, 'towerFloor', floorsOf(player, Type.runningMan));
  reached(player, 'roadFloor', total);
  // Only a rise is passed on here. `setRoadFloors` can lower the total, so it calls
  // `setPassedFloors` itself.
  if (total > player.role.country_pass_sum) setPassedFloors(player, total);
}

/** Records a victory or a sweep, and returns the rewards. */
function pass(player: Player, row: DungeonBaseRow): Amount[] {
  player.emit('dungeonPassed', row.type);
  const { id, type } = row;
  // This must come before the record is written below. On the first victory on a floor `hasPassed`
  // is still false and the floor is free; asked afterwards, it would cost an entry.
  if (takesEntry(player, row)) entries.use(player, type);
  const { passed } = progress.of(player);
  // A first pass starts from 0 and takes the present time. Later passes keep that first time and
  // only raise the count.
  const [count, firstTime] = passed[id] ?? [0, player.world.now];
  passed[id] = [Math.min(count + 1, MOST_COUNTED), firstTime];
  if (type === Type.fairyland) realmBoard.add(player, row.pass);
  // `count` is still the number before this pass, so above 0 means a repeat. Each item of
  // `show_award` is rolled on its own, while `award` is paid in full: with three possible drops,
  // 0.9 of them come on average.
  if (count > 0) return [...(row.show_award ?? []).filter(() => player.dice.chance(DROP_CHANCE)), ...row.award];
  // Only first passes get this far, so repeats and sweeps do not add to today's number.
  today.of(player).passed[type] = (today.of(player).passed[type] ?? 0) + 1;
  // Needs the new record written above, since the totals are counted from it.
  if (hasFloors(type)) countFloors(player);
  return firstPassRewards(row);
}

const realmOf = ({ hero }: Member) => kindOf(hero.base_id).realm;

/**
 * Builds the player's side and refuses a line-up that breaks the stage's realm rule. On a road
 * every hero, lent ones included, must be of the road's realm. Elsewhere the stage may ask for a
 * number of heroes of one realm, and the others are free.
 */
function attackerOf(player: Player, row: DungeonBaseRow, lent: readonly Member[]): Side {
  const road = roadRealmOf(row.type);
  if (road) {
    const members = membersOf(player, formationOf(row));
    if ([...members, ...lent].some((member) => realmOf(member) !== road)) refuse('只能上阵本阵营的武将');
    return sideOf(player, members, { lent });
  }
  const side = lineUpSide(player, formationOf(row));
  const need = realmNeedOfStage(row);
  const present = side.heroes.filter(({ base_id }) => kindOf(base_id).realm === need?.realm).length;
  if (need && present < need.count) refuse(realmNeedText(need));
  return side;
}

/** Fights a stage. Only a victory uses up an entry. */
function challenge(player: Player, row: DungeonBaseRow, lent: readonly Member[] = []): void {
  // A new floor can be fought with no entries left, because winning it costs none.
  if (takesEntry(player, row) && entries.of(player, row.type).left === 0) refuse('挑战次数不足');
  // Built before the fight starts, so a line-up that breaks a rule is refused without a fight.
  const attacker = attackerOf(player, row, lent);
  runFight(player, {
    ...boutOf(row),
    attacker,
    settle({ won, recordId }) {
      // Answers defeats as well as victories, and also the road fights, which are requested by
      // 11020.
      player.send(11001, DONE);
      if (!won) return [];
      did(player, deedOf(row));
      if (hasFloors(row.type)) notePass(player, row.id, attacker, recordId);
      // A lent hero is only marked as used after a victory, so a lost fight does not spend the
      // loan.
      for (const member of lent) noteUse(player, embattleHelpType.singCamp, member);
      const rewards = pass(player, row);
      sendState(player, row.type);
      return rewards;
    },
  });
}

/**
 * Stages of types without floors are refused like unknown ids.
 */
const floorOf = (id: number) => (hasFloors(rowOf(id).type) ? rowOf(id) : refuse('没有这个关卡'));

/** Marks the first `count` stages of a type as passed, and all others as not passed. */
function setPassed(player: Player, type: number, count: number): void {
  const { passed } = progress.of(player);
  for (const { id, pass } of gDgnBase(type)) {
    // A stage that is already passed keeps its count and first time. A `count` beyond the end of
    // the chain simply passes all of it.
    if (pass <= count) passed[id] ??= [1, player.world.now];
    else delete passed[id];
  }
  countFloors(player);
}

/** Sets how many road floors the player has passed in all, spread over the four roads. */
function setRoadFloors(player: Player, floors: number): void {
  for (const [index, type] of ROADS.entries()) {
    // Earlier roads get the remainder. 10 floors become 3, 3, 2 and 2: 10/4, 9/4, 8/4 and 7/4,
    // each rounded up.
    setPassed(player, type, Math.ceil((floors - index) / ROADS.length));
  }
  // Takes the total actually recorded, which is smaller than `floors` if a road has too few
  // stages.
  setPassedFloors(player, roadFloorsOf(player));
}

export const dungeons = defineFeature({
  name: 'dungeons',
  errorReply: 11099,
  guideNeeds: {
    // Any deed counted as 'dungeon' ends this need, not just one in the coin dungeon.
    100200: (player) => lifetime.of(player, 'dungeon') === 0 && entries.of(player, Type.coin).left > 0,
    100230: (player) => player.role.lev < roadLevel() && floorsOf(player, Type.runningMan) === 0,
  },
  boards: dungeonBoards,
  settles: dungeonSettlements,

  requests: {
    11004: (player, { type }) => sendState(player, dungeonTypes.row(type) ? type : refuse('没有这种副本')),
    11021: sendOverview,
    11008: (player) => player.send(11008, { is_active: Number(hasRealmPrivilege(player)) }),
    11015: (player, { dungeon_id }) => player.send(11015, recordsOf(player, floorOf(dungeon_id))),
    11022: (player, { dungeon_id }) => player.send(11022, recordsOf(player, floorOf(dungeon_id))),

    11001(player, { dungeon_id }) {
      const row = reachable(player, dungeon_id);
      // Road stages must come in through 11020, which checks the day's limit of new floors and can
      // bring a lent hero.
      challenge(player, roadRealmOf(row.type) ? refuse('没有这个关卡') : row);
    },

    11020(player, { id, assist_role_id, assist_pos }) {
      const row = reachable(player, id);
      if (!roadRealmOf(row.type)) refuse('没有这个关卡');
      // The limit holds for new floors only. A floor passed before may be fought again, but then
      // costs an entry.
      if (!hasPassed(player, id) && passLimit(player, row.type) <= 0) refuse('今日通关层数已达上限');
      const own = membersOf(player, formationOf(row));
      challenge(player, row, borrow(player, embattleHelpType.singCamp, assist_role_id.dataNum, assist_pos, own));
    },

    11005(player, { dungeon_id }) {
      const row = sweepable(player, dungeon_id);
      // `sweepable` has proved an earlier pass, so this takes an entry even on a floor and pays
      // the repeat rewards, not those of a first pass.
      grant(player, pass(player, row));
      did(player, deedOf(row));
      player.send(11005, DONE);
      sendState(player, row.type);
    },

    11006(player, { dungeon_id }) {
      const { pass_award } = rowOf(dungeon_id);
      passAwards.take(player, dungeon_id, hasPassed(player, dungeon_id));
      grant(player, pass_award || refuse('没有这个奖励'));
      player.send(11006, { ...DONE, dungeon_id });
    },

    11007(player, { dungeon_type, dungeon_id, type }) {
      wholeNumber(type, buyType.nothing, buyType.saodang);
      const row = (type === buyType.saodang ? sweepable : reachable)(player, dungeon_id);
      // The entry is bought for the row's own type, so a request that names another type is
      // refused before anything is paid.
      if (row.type !== dungeon_type) refuse('没有这个关卡');
      // If the player still has an entry, the page probably does not know of it yet. So don't sell another.
      if (type === buyType.nothing || entries.of(player, row.type).left === 0) entries.buy(player, row.type);
      // Send the new state now. The fight or sweep that follows may fail, and the client must still show the bought
      // entry.
      if (type !== buyType.nothing) sendState(player, row.type);
      player.send(11007, { ...DONE, dungeon_type, dungeon_id, type });
    },
  },

  commands: {
    /** Arguments: the dungeon type, and how many of its stages count as passed. */
    设副本进度(player, [given, count]) {
      const type = wholeNumber(given, Type.runningMan, Type.singCamp_qun);
      setPassed(player, type, wholeNumber(count, 0));
      sendState(player, type);
    },

    设四国层数(player, [floors]) {
      setRoadFloors(player, wholeNumber(floors, 0));
      for (const type of ROADS) sendState(player, type);
    },
  },

  on: {
    newDay(player) {
      player.send(12031);
      if (player.role.lev < openingLevelOf(Type.coin)) return;
      // The roads get no state of their own here; the overview that follows carries their entries
      // and floors.
      for (const type of [Type.runningMan, ...RESOURCE_TYPES, Type.fairyland]) sendState(player, type);
      sendOverview(player);
    },

    veteran(player) {
      for (const type of RESOURCE_TYPES) setPassed(player, type, 4);
      setPassed(player, Type.runningMan, 29);
      setPassed(player, Type.fairyland, 1);
      setRoadFloors(player, VETERAN_ROAD_FLOORS);
    },
  },
});
