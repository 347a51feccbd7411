import type { SeededRandom } from '#framework/util/SeededRandom';
import { CellType, FIND_ICONS, GUARD_CELLS, LEADER_CELL, SIDE } from '#modes/tomb/AdvConst';
import { foeLevel } from '#modes/tomb/tombRules';
import type { Foe } from '#server/kit/party';
import { shuffled } from '#server/kit/shuffled';
import { layers, wardens } from './tables';

export interface Cell {
  id: number;
  type: number;
  isOpen: boolean;
  isDone: boolean;
  /** Selects the questions of a quiz, or the encounter in this cell (see `pickOf`). */
  seed: number;
  foe?: Foe;
  /** For a quiz: whether each answer so far was right. */
  answers?: boolean[];
}

const T = CellType;
/** The types of cell that the client picks up without a tap. */
export const PICKED_UP: readonly number[] = [T.gather, T.spring, T.buff, T.key, T.lifePotion, T.soulPotion, T.token];
const DIALOGS = [T.quiz, T.richQuiz, T.talk, T.event, T.box, T.morra, T.merchant, T.wheel];
const EVENT_CELLS = SIDE * SIDE - GUARD_CELLS.length - 1;
/** The power of each level of guard, as a share of the layer's `fc`. The last one is the leader's. */
const STRENGTHS = [0.7, 0.8, 0.9, 1, 1.4];

/** The events of a layer. The first of every five layers has one of each kind, and all others a third of the kinds. */
function eventsOf(dice: SeededRandom, layer: number): number[] {
  const rare = shuffled(dice, [...DIALOGS, ...PICKED_UP]);
  const events = [...(layer % 5 === 1 ? rare : rare.slice(0, 5)), T.gather, T.gather, T.buff];
  return shuffled(
    dice,
    Array.from({ length: EVENT_CELLS }, (_, index) => events[index] ?? T.rubble),
  );
}

/** Lays out a layer. The guards are visible from the start, and every other cell is next to a guard. */
export function newBoard(dice: SeededRandom, layer: number): Cell[] {
  const events = eventsOf(dice, layer);
  const guards = shuffled(dice, wardens.value?.guards ?? []);
  return Array.from({ length: SIDE * SIDE }, (_, index): Cell => {
    const id = index + 1;
    const level = foeLevel(id);
    const cell = { id, isOpen: GUARD_CELLS.includes(id), isDone: false, seed: dice.int(1, 9999) };
    if (level === 0) return { ...cell, type: events.pop() ?? T.rubble };
    const isLeader = id === LEADER_CELL;
    const unit_id = isLeader ? dice.pick(wardens.value?.leaders ?? []) : (guards[level - 1] ?? 0);
    const fc = Math.round((layers.row(layer)?.fc ?? 0) * (STRENGTHS[level - 1] ?? 1));
    return { ...cell, type: isLeader ? T.leader : level, foe: { unit_id, fc, lev: 40 + 2 * layer, wounds: [] } };
  });
}

const rowOf = (id: number) => Math.floor((id - 1) / SIDE);
const columnOf = (id: number) => (id - 1) % SIDE;
const touches = (a: number, b: number) =>
  Math.abs(rowOf(a) - rowOf(b)) <= 1 && Math.abs(columnOf(a) - columnOf(b)) <= 1;

/**
 * Removes a beaten guard and opens the cells next to it. After the last guard, the leader's cell opens. When the leader
 * is beaten, that cell turns into the stairs.
 */
export function fell(cells: Cell[], fallen: Cell): void {
  fallen.foe = undefined;
  if (fallen.id === LEADER_CELL) fallen.type = T.stairs;
  else fallen.isDone = true;
  const isGuarded = cells.some(({ id, foe }) => foe && id !== LEADER_CELL);
  for (const cell of cells) {
    cell.isOpen ||= cell.id === LEADER_CELL ? !isGuarded : touches(cell.id, fallen.id);
    cell.isDone ||= cell.isOpen && cell.type === T.rubble;
  }
}

export const pickOf = <Thing>({ seed }: Cell, things: readonly Thing[]): Thing | undefined =>
  things[seed % things.length];

function iconOf(cell: Cell): number {
  if (!cell.isOpen || cell.foe) return 0;
  const find = cell.type === T.event ? pickOf(cell, FIND_ICONS) : undefined;
  return find ?? cell.type;
}

export const cellRecord = (cell: Cell) => {
  const { id, type, isOpen, isDone, seed, foe } = cell;
  // Don't reveal the content of a closed cell.
  let eid = isOpen ? seed : 0;
  if (type === T.stairs) eid = type;
  return {
    id,
    is_open: Number(isOpen),
    is_fin: Number(isDone),
    auto_open: Number(isOpen && !isDone && PICKED_UP.includes(type)),
    unit_id: foe?.unit_id ?? 0,
    eid,
    etype: isOpen ? type : 0,
    icon: iconOf(cell),
  };
};
