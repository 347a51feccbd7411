import type { RecvRecord } from '#net/protocol';

export type ElrBaseInfo = RecvRecord<20601>;
export type ElrGridCell = ElrBaseInfo['event_list'][number];
export type ElrShopInfo = RecvRecord<20612>;

/**
 * The state of the eight-gate grid, which opens for a term at a time. After the end of a term, only the shop stays
 * open.
 */
export const OpenState = { closed: 0, open: 1, ended: 2 } as const;
/** The difficulty of the eight-gate grid. The player chooses it for a whole term. */
export const EMtype = { easy: 0, dif: 1 } as const;
/** What the player does with a cell: open it, fight its guard, or go through the gate. */
export const EOtype = { open: 1, fight: 2, pass: 3 } as const;
/**
 * The content of a cell; 0 while it is hidden from the player. Each `plate` raises the heroes' attributes, and an `eye`
 * can be used to reveal all cells of a layer.
 */
export const EEtype = { guard: 1, plate: 2, eye: 3, box: 4, gateGuard: 5, gate: 6 } as const;
/** The state of a cell. `operable` cells can be opened; an eye shows the content of `revealed` ones. */
export const EGtype = { hidden: 0, operable: 1, revealed: 2, opened: 3, cleared: 4 } as const;
/** What a reset restarts: the current layer, or the highest layer after it has been passed. */
export const ERtype = { layer: 1, finished: 3 } as const;

export const COLUMNS = 4;
export const CELLS = 20;
/** The level that both the player and the world need. */
export const GRID_LEVEL = 50;
/** How many days the eight-gate grid can be played in each term. */
export const PLAY_DAYS = 10;
/** How many days the shop stays open after the eight-gate grid has closed. */
export const SHOP_DAYS = 2;
/** How long it takes until a used token comes back, in seconds. */
export const TOKEN_SECONDS = 30 * 60;

export const isGuard = (type: number): boolean => type === EEtype.guard || type === EEtype.gateGuard;

export const GridEffect = { flip: 1000315, taken: 100031501, eye: 1000316 } as const;
export const GRID_SCENE = 'explore/qm_bg_di.jpg';
export const gridPicture = (name: string | number) => `assets/icon/explore/${name}.webp`;
