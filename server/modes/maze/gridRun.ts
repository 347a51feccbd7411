import { assign } from '#engine/assign';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import {
  CELLS,
  COLUMNS,
  EEtype,
  EGtype,
  GRID_LEVEL,
  OpenState,
  PLAY_DAYS,
  SHOP_DAYS,
  TOKEN_SECONDS,
} from '#modes/maze/grid/ElrConst';
import { DAY, DONE, definePeriod, definePeriodicState, defineState, type Player } from '#server/core';
import type { Wound } from '#server/fight/simulator/simulate';
import { newPurchases } from '#server/kit/exchange';
import type { Foe } from '#server/kit/party';
import { shuffled } from '#server/kit/shuffled';
import { foeMaker } from './foes';
import { gridLayers, gridUnits } from './tables';

export interface Cell {
  type: number;
  isOpened: boolean;
  isCleared: boolean;
  foe?: Foe;
}

export const terms = definePeriod({ days: PLAY_DAYS + SHOP_DAYS, phases: { play: 0, shop: PLAY_DAYS * DAY } });
const MOST_TOKENS = 40;
const PLATES = 4;
const GUARDS = 5;
const HARD = 1.5;

/** The player's jade. It carries over to the next term. */
export const purse = defineState('grid.jade', () => ({ jade: 0 }));

export const gridRuns = definePeriodicState(
  'grid.run',
  (player) => terms.at(player.world).number,
  () => ({
    /** The difficulty, an `EMtype`. Undefined until the player has chosen it. */
    diff: undefined as number | undefined,
    layer: 1,
    /** The award that the player has chosen for this layer, counted from 1. 0 until then. */
    award: 0,
    cleared: 0,
    isFinished: false,
    cells: [] as Cell[],
    isRevealed: false,
    wounds: [] as Wound[],
    plates: 0,
    eyes: 1,
    /** When the player will have the full number of tokens again. */
    fullAt: 0,
    purchases: newPurchases(),
  }),
);

export type GridRun = ReturnType<typeof gridRuns.of>;

export function openState({ role, world }: Player): number {
  if (role.lev < GRID_LEVEL) return OpenState.closed;
  return terms.at(world).phase === 'play' ? OpenState.open : OpenState.ended;
}

export const tokensOf = (player: Player): number =>
  Math.max(0, MOST_TOKENS - Math.ceil(Math.max(0, gridRuns.of(player).fullAt - player.world.now) / TOKEN_SECONDS));

export function useToken(player: Player): void {
  const run = gridRuns.of(player);
  run.fullAt = Math.max(run.fullAt, player.world.now) + TOKEN_SECONDS;
}

export const jadeOf = ({ diff }: GridRun, layer: number): number =>
  Math.round((gridLayers.row(layer)?.jade ?? 0) * (diff ? HARD : 1));

export const platesFound = ({ cells }: GridRun): number =>
  cells.filter(({ type, isCleared }) => type === EEtype.plate && isCleared).length;

/** Creates a new layout for the current layer, and heals the party. The gate is in the last row. */
export function deal(player: Player, run: GridRun): void {
  const { dice } = player;
  const makeFoe = foeMaker(player);
  const known = [EEtype.eye, ...Array<number>(PLATES).fill(EEtype.plate), ...Array<number>(GUARDS).fill(EEtype.guard)];
  const types = shuffled(
    dice,
    Array.from({ length: CELLS - 1 }, (_, at) => known[at] ?? EEtype.box),
  );
  types.splice(CELLS - dice.int(1, COLUMNS), 0, EEtype.gateGuard);
  const share = (0.3 + run.layer * 0.04) * (run.diff ? HARD : 1);
  const cells = types.map((type): Cell => {
    let strength = 0;
    if (type === EEtype.guard) strength = share;
    else if (type === EEtype.gateGuard) strength = share * 1.25;
    const foe = strength ? makeFoe(dice.pick(gridUnits.value ?? []), strength) : undefined;
    return { type, isOpened: false, isCleared: false, foe };
  });
  assign(run, { cells, wounds: [], isRevealed: false, isFinished: false });
}

/** Whether the player can get to a cell: it is in the first row, or next to an open cell without a guard. */
export function isReachable({ cells }: GridRun, at: number): boolean {
  const beside = [at - COLUMNS, at + COLUMNS, at % COLUMNS > 0 ? at - 1 : -1, (at + 1) % COLUMNS > 0 ? at + 1 : -1];
  return at < COLUMNS || beside.some((other) => cells[other]?.isOpened && !cells[other].foe);
}

function statusOf(run: GridRun, { isOpened, isCleared }: Cell, at: number): number {
  if (isCleared) return EGtype.cleared;
  if (isOpened) return EGtype.opened;
  if (!isReachable(run, at)) return EGtype.hidden;
  return run.isRevealed ? EGtype.revealed : EGtype.operable;
}

export const cellRecords = (run: GridRun) =>
  run.cells.map((cell, at) => {
    const status = statusOf(run, cell, at);
    return { index: at + 1, event_type: status >= EGtype.revealed ? cell.type : 0, status };
  });

export function counters(player: Player) {
  const run = gridRuns.of(player);
  return {
    trigrams_num: run.plates,
    eyes_num: run.eyes,
    gualing_num: tokensOf(player),
    trigrams_money: purse.of(player).jade,
    had_trigrams_num: platesFound(run),
  };
}

export function sendGrid(player: Player): void {
  const run = gridRuns.of(player);
  const { layer } = run;
  const next = gridLayers.row(layer + 1);
  player.send(20601, {
    ...DONE,
    ...counters(player),
    end_time: terms.at(player.world).phaseEnd,
    is_activity_open: openState(player),
    layer,
    is_set_mod: Number(run.diff !== undefined),
    is_set_award: Number(run.award > 0),
    diff: run.diff ?? 0,
    max_galing_num: MOST_TOKENS,
    next_layer: next ? layer + 1 : layer,
    layer_trigrams_num: PLATES,
    cur_box_award: jadeOf(run, layer),
    next_box_award: jadeOf(run, layer + 1),
    reset_diff_cost: 0,
    reset_layer_bid: 0,
    reset_layer_num: 0,
    award_type: (gridLayers.row(layer)?.options ?? []).map((option, at) => ({ ...option, type: at + 1 })),
    next_award_list: next?.options ?? [],
    event_list: cellRecords(run),
  });
}

/** The bonus that the party gets for each plate found. */
export const PLATE_BONUS = { [Attr.Player_dmg_per]: 50, [Attr.Player_hp_max_per]: 50 };
/** The extra bonuses for finding certain numbers of plates. Only the highest number reached counts. */
export const TIERS = [10, 20, 30, 40].map((plates) => ({
  plates,
  attr: { [Attr.Player_dmg_enhance]: plates * 30, [Attr.Player_dmg_reduce]: plates * 20 },
}));
