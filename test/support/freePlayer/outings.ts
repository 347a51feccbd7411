/*
 * Plays the exploring and collecting modes for a bot and offers them as a list of modes. The maze,
 * the grid and the tomb are loops that read the current state, choose one move by a fixed
 * preference and send it, until no move is left or one is refused. The state must be read anew in
 * each round, since a move can open further cells. Won and lost fights are collected as booleans;
 * modes without fights give an empty list to show that they were played.
 */
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { diceSetting } from '#modes/adventure/dice/tables';
import * as travel from '#modes/adventure/dispatch/dispatchRules';
import * as hunt from '#modes/adventure/hunt/huntRules';
import { MINE_LEVEL } from '#modes/adventure/mine/mineRules';
import { shovels } from '#modes/adventure/mine/tables';
import { EEtype, EGtype, EOtype, GRID_LEVEL, isGuard, OpenState } from '#modes/maze/grid/ElrConst';
import { EEvtOp, EEvtSt, LAST_LAYER, EEvtTp as Maze, OPEN_LEVEL } from '#modes/maze/MzConst';
import { isCleared, isOperable } from '#modes/maze/path';
import { CellType, NFLS_SGC, PARTY_SIZE } from '#modes/tomb/AdvConst';
import { isFight } from '#modes/tomb/tombRules';
import { lifeOf } from '#server/kit/party';
import { runs as mazeRuns } from '#server/modes/maze/run';
import { partyOf, runs as tombRuns } from '#server/modes/tomb/run';
import type { FreePlayer } from '../FreePlayer';
import { bestHeroes, heroesOfBot, placesFor } from './growth';
import type { Mode } from './modes';

function playHunt(bot: FreePlayer): boolean[] | undefined {
  let hunted = false;
  for (const type of hunt.TIERS) {
    const { key, batchKeys } = hunt.tierOf(type);
    for (let keys = bot.owns(key); keys > 0; keys = bot.owns(key)) {
      // With batchKeys at 10, 12 keys make a batch request and 9 keys a single one. The keys are
      // counted again after each request.
      const num_type = keys >= batchKeys ? hunt.NumType.batch : hunt.NumType.once;
      if (!bot.ask(30602, { type, num_type })) break;
      hunted = true;
    }
    for (const { id } of hunted ? hunt.luckRewardsOf(type) : []) bot.ask(30603, { luck_id: id });
  }
  return hunted ? [] : undefined;
}

function playDispatch(bot: FreePlayer): boolean[] | undefined {
  bot.ask(30205);
  const { event_list, exe_id_list, left_ref_times } = bot.look(30201);
  // Heroes on the road, including those sent in the loop below. Without adding them there, the
  // same hero could be chosen for two events.
  const away = new Set(exe_id_list.map(({ id }) => id));
  for (const { id, cond_list } of event_list.filter(({ finish_time }) => finish_time === 0)) {
    const free = heroesOfBot(bot).filter((hero) => !away.has(hero.id));
    const party = travel.autoChoice(travel.conditionsOf(cond_list.map((each) => each.id)), free);
    if (bot.ask(30202, { id, hero_id_list: party.map((hero) => ({ id: hero.id })) }))
      for (const hero of party) away.add(hero.id);
  }
  // Judged by the list read at the start: new events are asked for only if none of the old ones
  // was still waiting for a party.
  if (left_ref_times > 0 && event_list.every(({ finish_time }) => finish_time > 0)) bot.ask(30204);
  return [];
}

/** The kinds of events that the bot prefers, in this order, each with the request that deals with it. */
const MAZE_OPS = new Map<number, number>([
  [Maze.guard, EEvtOp.fight],
  [Maze.senior, EEvtOp.fight],
  [Maze.leader, EEvtOp.fight],
  [Maze.treasure, EEvtOp.fight],
  [Maze.healer, EEvtOp.use],
  [Maze.herb, EEvtOp.use],
  [Maze.tavern, EEvtOp.lease],
  [Maze.lair, EEvtOp.lease],
  [Maze.shop, EEvtOp.shop],
]);

/**
 * Takes one step in the maze. Returns whether its fight was won, "peaceful" for a step without a fight, and undefined
 * if no step is left.
 */
function stepInMaze(bot: FreePlayer): boolean | 'peaceful' | undefined {
  // The copy keeps its values while requests change the run. The checks of next.status further
  // down therefore see the status from before this step.
  const { events, isChestClaimed, layer } = bot.player.act((self) => structuredClone(mazeRuns.of(self)));
  if (isCleared(events)) {
    if (!isChestClaimed) bot.ask(20219);
    return layer < LAST_LAYER && bot.ask(20204, { is_diff: 0 }) ? 'peaceful' : undefined;
  }
  const order = [...MAZE_OPS.keys()];
  const open = events.filter(({ index, status }) => status < EEvtSt.fns && isOperable(events, index));
  // Events with a higher status come first, so one already begun is finished before another is
  // chosen. Kinds missing from MAZE_OPS get index -1 and go ahead of the listed ones.
  const [next] = open.toSorted((a, b) => b.status - a.status || order.indexOf(a.type) - order.indexOf(b.type));
  if (!next) return undefined;
  const { index, type, guests = [] } = next;
  if (next.status === EEvtSt.nSel) {
    // The tavern request names the guest to take, here the first. Other kinds need no argument.
    const arg_list = type === Maze.tavern ? guests.slice(0, 1).map(({ id }) => ({ arg: id })) : [];
    if (!bot.ask(20202, { index, op_type: MAZE_OPS.get(type) ?? EEvtOp.fight, arg_list })) return undefined;
  }
  if (next.status === EEvtSt.isRm) return bot.ask(20212, { index, relic_index: 1 }) ? 'peaceful' : undefined;
  if (MAZE_OPS.get(type) === EEvtOp.use) return bot.ask(20215, { index, use: 1 }) ? 'peaceful' : undefined;
  // Without a foe the same request ends the event peacefully, and there is no result to count.
  if (!next.foe) return bot.ask(20205, { index }) ? 'peaceful' : undefined;
  const won = bot.fight(20205, { index });
  // Only a lost fight is followed by this request. A refused one gives undefined, which ends the
  // maze.
  if (won === false) bot.ask(20207, { index });
  return won;
}

function playMaze(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  bot.ask(20201);
  for (let step = stepInMaze(bot); step !== undefined; step = stepInMaze(bot)) {
    if (step === 'peaceful') continue;
    outcomes.push(step);
    // Three defeats in a row end the run. Peaceful steps in between do not break the row, as they
    // are not recorded; with fewer than three results the text cannot match.
    if (outcomes.slice(-3).join() === 'false,false,false') break;
  }
  return outcomes.length > 0 ? outcomes : undefined;
}

function playGrid(bot: FreePlayer): boolean[] | undefined {
  const { is_activity_open, is_set_mod } = bot.look(20601);
  if (is_activity_open !== OpenState.open) return undefined;
  if (!is_set_mod) bot.ask(20603, { diff: 0 });
  const outcomes: boolean[] = [];
  const list = placesFor(bestHeroes(heroesOfBot(bot)));
  bot.ask(14010, { type: embattleType.qmbg, sign: embattleSecType.none, list });
  // Each round makes one move: through a gate if there is one, else against an opened guard, else
  // onto a closed cell.
  for (let isBeaten = false; ; ) {
    const { event_list, is_set_award, gualing_num } = bot.look(20601);
    if (!is_set_award && !bot.ask(20604, { select_award: 1 })) break;
    const at = (status: number, test: (type: number) => boolean) =>
      event_list.find((cell) => cell.status === status && test(cell.event_type));
    // An opened gate is preferred to a cleared one, and either is taken before any other move.
    const gate =
      at(EGtype.opened, (type) => type === EEtype.gate) ?? at(EGtype.cleared, (type) => type === EEtype.gate);
    // After a fight that was not won, guards are left alone for the rest of this visit, and the
    // bot only opens cells or passes gates.
    const guard: { index: number } | undefined = isBeaten ? undefined : at(EGtype.opened, isGuard);
    const closed = gualing_num > 0 ? event_list.find(({ status }) => status === EGtype.operable) : undefined;
    if (gate) {
      if (!bot.ask(20605, { index: gate.index, op_type: EOtype.pass })) break;
    } else if (guard) {
      const won: boolean | undefined = bot.fight(20605, { index: guard.index, op_type: EOtype.fight });
      if (won !== undefined) outcomes.push(won);
      // A refused fight counts as beaten too, or the same guard would be chosen again without end.
      isBeaten = won !== true;
    } else if (!closed || !bot.ask(20605, { index: closed.index, op_type: EOtype.open })) {
      // If the award was chosen only in this round, the cells were read before that choice, so
      // they get one more look before the bot gives up.
      if (is_set_award) break;
    }
  }
  return outcomes.length > 0 ? outcomes : undefined;
}

/** Handles a cell that holds no enemy. */
function pickUp(bot: FreePlayer, grid_id: number, type: number): boolean {
  if (type === CellType.quiz || type === CellType.richQuiz) return bot.ask(11070, { grid_id, answer: 1 });
  if (type === CellType.talk || type === CellType.event) return bot.ask(11073, { grid_id, index: 1 });
  if (type === CellType.wheel) return bot.ask(11092, { grid_id });
  // Games of morra and merchants are passed over without a request. The false result makes the
  // caller skip the cell from then on.
  return type !== CellType.morra && type !== CellType.merchant && bot.ask(11063, { grid_id });
}

function playTomb(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  // A party is chosen only if there is none yet, so an earlier run goes on with its own heroes.
  if (bot.player.act((self) => partyOf(self).length) === 0) {
    const fit = heroesOfBot(bot).filter(({ base_id }) => !NFLS_SGC.includes(base_id));
    const list = bestHeroes(fit, PARTY_SIZE).map(({ id }) => ({ id }));
    if (!bot.ask(11065, { list })) return undefined;
  }
  // Keys join layer and cell, such as "2 14", so that a cell refused on one layer does not block
  // the cell of the same number on the next.
  const refused = new Set<string>();
  for (;;) {
    const run = bot.player.act((self) => structuredClone(tombRuns.of(self)));
    const open = run.cells.filter(({ id, isOpen, isDone }) => isOpen && !isDone && !refused.has(`${run.layer} ${id}`));
    const stairs = open.find(({ type }) => type === CellType.stairs);
    // Rubble is never picked up, and stairs are kept for last, so that a layer is emptied before
    // the bot leaves it.
    const find = open.find(({ type }) => !isFight(type) && type !== CellType.rubble && type !== CellType.stairs);
    const foe = open.find(({ type }) => isFight(type));
    // The first member still alive fights, and the next one steps in only once that hero has
    // fallen. With nobody alive, foes are passed by and the stairs are tried.
    const fighter = run.party.find((id) => lifeOf(run, id) > 0);
    if (find) {
      if (!pickUp(bot, find.id, find.type)) refused.add(`${run.layer} ${find.id}`);
    } else if (foe && fighter) {
      const won = bot.fight(11066, { grid_id: foe.id, hero_id: fighter, is_skip: 0 });
      if (won === undefined) break;
      outcomes.push(won);
    } else if (!stairs || !bot.ask(11063, { grid_id: stairs.id })) break;
  }
  // Read after the run, so that the kills just made count towards these rewards.
  for (const { num, status } of bot.look(11060, { sign: 1 }).kill_process_list)
    if (status === 1) bot.ask(11084, { num });
  return outcomes.length > 0 ? outcomes : undefined;
}

function playDice(bot: FreePlayer): boolean[] | undefined {
  let rolled = false;
  // A refused roll ends the loop even if free rolls are still shown.
  while (bot.look(20501).left_free_times > 0 && bot.ask(20502)) rolled = true;
  return rolled ? [] : undefined;
}

function playMine(bot: FreePlayer): boolean[] {
  if (!bot.look(20101).frist_award) bot.ask(20105);
  bot.ask(20106);
  for (const { id } of bot.look(20101).list.filter(({ shovel_id }) => shovel_id === 0)) {
    // Takes the last shovel in the table that the bot owns. This is looked up for each spot, as
    // the one before may have used up the last of its kind.
    const shovel = shovels.rows().findLast(({ shovel_id }) => bot.owns(shovel_id) > 0);
    if (!shovel || !bot.ask(20102, { id, shovel_id: shovel.shovel_id })) break;
  }
  for (const { count, is_reward } of bot.look(20110).count_award) if (!is_reward) bot.ask(20112, { count });
  return [];
}

/**
 * Levels are functions, so they are looked up when a mode is considered and not when the list is
 * built.
 */
export const outings: readonly Mode[] = [
  { name: 'treasure hunt', level: () => hunt.HUNT_LEVEL, play: playHunt },
  { name: 'dispatch', level: () => travel.TRAVEL_OPEN_LEV, play: playDispatch },
  { name: 'maze', level: () => OPEN_LEVEL, play: playMaze },
  { name: 'eight-gate grid', level: () => GRID_LEVEL, play: playGrid },
  { name: 'imperial tomb', level: () => EFunOpenLevel.adventure, play: playTomb },
  { name: 'jade mine', level: () => MINE_LEVEL, play: playMine },
  { name: 'dice travel', level: () => diceSetting('open_lev'), play: playDice },
];
