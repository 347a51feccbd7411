/** The path through a layer, which the server and the client share. A place is an index in `PATH`, counted from 1. */
import { EEvtSt } from './MzConst';

export const BOSS_CELL = 108;
const EXIT_CELL = 122;

/** The rows of cells with events. They have two and three cells in turn. */
export const EVENT_ROWS: readonly (readonly number[])[] = [
  ...Array.from({ length: 9 }, (_, row) => Array.from({ length: 2 + (row % 2) }, (_, at) => 21 + row * 10 + at)),
  [BOSS_CELL],
];

/** All rows of cells, from the bottom up. The player starts in the middle of the second row. */
export const ROWS: readonly (readonly number[])[] = [[2, 3], [6, 7, 8], ...EVENT_ROWS, [EXIT_CELL]];
export const PATH = ROWS.flat();

export const START = 4;
export const EXIT = PATH.length;
const BOSS = EXIT - 1;

export const placeOf = (cell: number): number => PATH.indexOf(cell) + 1;
export const rowOf = (place: number): number => ROWS.findIndex((row) => row.includes(PATH[place - 1] ?? 0));

type Events = readonly { index: number; status: number }[];

/** The place where the player stands: that of the last finished event. */
export const standingOf = (events: Events): number =>
  Math.max(START, ...events.filter(({ status }) => status === EEvtSt.fns).map(({ index }) => placeOf(index)));

/** The places that can be reached next from `place`. */
export function choicesFrom(place: number): number[] {
  if (place >= BOSS - 2) return [place === BOSS ? EXIT : BOSS];
  return [place + 2, place + 3].filter((next) => rowOf(next) === rowOf(place) + 1);
}

export const isOperable = (events: Events, cell: number): boolean =>
  choicesFrom(standingOf(events)).includes(placeOf(cell)) &&
  events.find(({ index }) => index === cell)?.status !== EEvtSt.dsty;

export const isCleared = (events: Events): boolean => standingOf(events) === BOSS;
