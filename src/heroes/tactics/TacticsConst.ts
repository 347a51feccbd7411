import type { AttrEntry } from '#framework/role/AttrNameConst';
import type { RecvRecord } from '#net/protocol';

/** Orange, red and gold. */
export const TACTIC_COLORS = [4, 5, 6] as const;
/** The item that a draw spends. */
export const DRAW_ITEM = 8000900;
/** The key of the power line among a set's attributes. */
export const POWER_KEY = 999;

/** The night sky of the main screen, below "assets/ui/". */
export const TACTICS_GROUND = 'tactics/zf_bg_bjing.jpg';
/** A cell that lights up during a draw, and the one that is drawn. */
export const TacticEffect = { flash: 1000320, drawn: 1000321 } as const;

export const BookStatus = { unmet: 0, ready: 1, active: 2 } as const;
/** The tabs of the wear list. */
export const WearTab = { free: 0, taken: 1 } as const;

/** `status` is 1 once it is activated. */
export type TacticRow = RecvRecord<12701>['tactics_list'][number];

/** How far one colour has come. */
export interface ProgressRow {
  color: number;
  /** The heroes owned and needed for the next draw, and what they must be. */
  progress: number;
  target: number;
  desc: string;
  /** The kinds activated, of all. */
  num_has: number;
  num_all: number;
  /** The draw items that the next draw takes. */
  cost: number;
  /** Whether it can be drawn now. */
  red: boolean;
}

/** What the main screen shows on a colour's tab. */
export interface TacticsPage {
  color: number;
  list: TacticRow[];
  tList: ProgressRow[];
  /** The draw items held. */
  num_item: number;
  bookRed: boolean;
}

/** An activated tactic. `pos` is its slot on the hero that wears it, or 0. */
export type WearRow = RecvRecord<12704>['list'][number];

export interface BookRow {
  id: number;
  status: number;
  titleName: string;
  /** `isJh`: the player has activated it. */
  tacticsList: { base_id: number; isJh: boolean }[];
  attrList: AttrEntry[];
}

/** A tactic to describe. `worn` is the hero's slot that it was tapped in, if any. */
export interface TacTipsData {
  base_id: number;
  worn?: { hero_id: number; pos: number };
}

export interface TacticsEvents {
  /** The main screen is to show a colour. */
  EVT0: [page: TacticsPage];
  /** The rows of the wear list's tab. */
  EVT3: [rows: WearRow[]];
  /** A draw has succeeded: the tactics to flash, the drawn one last. */
  EVT5: [ids: number[]];
  /** The result popup is to show this tactic. */
  EVT6: [baseId: number];
  /** The handbook's red dot. */
  EVT7: [red: boolean];
  /** The tips are to show this. */
  EVT12: [tips: TacTipsData];
  /** The rows of the handbook have changed. */
  EVT30: [rows: BookRow[]];
}
