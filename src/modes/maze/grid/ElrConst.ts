import type { RecvRecord } from '#net/protocol';

export type ElrBaseInfo = RecvRecord<20601>;
export type ElrGridCell = ElrBaseInfo['event_list'][number];
export type ElrShopInfo = RecvRecord<20612>;

/** After its end only the shop stays. */
export const OpenState = { closed: 0, open: 1, ended: 2 } as const;
/** How hard the run is. */
export const EMtype = { easy: 0, dif: 1 } as const;
/** What is done with a cell; `pass` goes through the gate. */
export const EOtype = { open: 1, fight: 2, pass: 3 } as const;
/** What a cell holds; 0 while nobody can know. */
export const EEtype = { guard: 1, plate: 2, eye: 3, box: 4, gateGuard: 5, gate: 6 } as const;
/** How a cell stands. */
export const EGtype = { hidden: 0, operable: 1, revealed: 2, opened: 3, cleared: 4 } as const;
/** What a reset begins anew: the layer, or the highest layer once it is passed. */
export const ERtype = { layer: 1, finished: 3 } as const;

export const COLUMNS = 4;
export const CELLS = 20;
/** Of the role and of the world. */
export const GRID_LEVEL = 50;
/** How long a term is played, how long its shop stays after that, and how soon a token comes back. */
export const PLAY_DAYS = 10;
export const SHOP_DAYS = 2;
export const TOKEN_SECONDS = 30 * 60;

export const isGuard = (type: number): boolean => type === EEtype.guard || type === EEtype.gateGuard;

export const GridEffect = { flip: 1000315, taken: 100031501, eye: 1000316 } as const;
export const GRID_SCENE = 'explore/qm_bg_di.jpg';
export const gridPicture = (name: string | number) => `assets/icon/explore/${name}.webp`;
