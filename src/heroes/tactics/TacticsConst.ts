import type { AttrEntry } from '#framework/role/AttrNameConst';
import type { RecvRecord } from '#net/protocol';

/** The colours that tactics have: orange, red and gold. */
export const TACTIC_COLORS = [4, 5, 6] as const;
/** The item that a draw costs. */
export const DRAW_ITEM = 8000900;
/** The `key` of the line that shows the fighting power, among the attribute lines of a handbook set. */
export const POWER_KEY = 999;

/** The night sky behind the tactics screen, as a path below "assets/ui/". */
export const TACTICS_GROUND = 'tactics/zf_bg_bjing.jpg';
/** The effects for a tactic that lights up during a draw, and for the one that is drawn. */
export const TacticEffect = { flash: 1000320, drawn: 1000321 } as const;

export const BookStatus = { unmet: 0, ready: 1, active: 2 } as const;
/** The tabs of the list from which the player chooses a tactic for a slot: free tactics, and those that heroes wear. */
export const WearTab = { free: 0, taken: 1 } as const;

/** A tactic as the server lists it. `status` is 1 once the tactic is activated. */
export type TacticRow = RecvRecord<12701>['tactics_list'][number];

/** The player's progress with the tactics of one colour. */
export interface ProgressRow {
  color: number;
  /** How many heroes the player has that count towards the next draw. */
  progress: number;
  /** How many heroes the next draw requires. */
  target: number;
  /** Which heroes count towards the next draw, as text. */
  desc: string;
  /** How many tactics of this colour are activated. */
  num_has: number;
  /** How many tactics of this colour there are. */
  num_all: number;
  /** How many draw items the next draw costs. */
  cost: number;
  /** Whether the player can draw now. */
  red: boolean;
}

/** What the tactics screen shows on the tab of a colour. */
export interface TacticsPage {
  color: number;
  list: TacticRow[];
  tList: ProgressRow[];
  /** How many draw items the player has. */
  num_item: number;
  bookRed: boolean;
}

/** An activated tactic. `pos` is its slot on the hero that wears it, or 0. */
export type WearRow = RecvRecord<12704>['list'][number];

export interface BookRow {
  id: number;
  status: number;
  titleName: string;
  /** The tactics of the set. `isJh` is whether the player has activated the tactic. */
  tacticsList: { base_id: number; isJh: boolean }[];
  attrList: AttrEntry[];
}

/** A tactic to describe. If the player tapped it on a hero, `worn` is its slot. */
export interface TacTipsData {
  base_id: number;
  worn?: { hero_id: number; pos: number };
}

export interface TacticsEvents {
  /** The tactics screen should show the tab of a colour. */
  EVT0: [page: TacticsPage];
  /** The rows for the current tab of the list from which the player chooses a tactic for a slot. */
  EVT3: [rows: WearRow[]];
  /** A draw has succeeded. These tactics light up in turn, and the drawn one comes last. */
  EVT5: [ids: number[]];
  /** The result popup should show this tactic. */
  EVT6: [baseId: number];
  /** The red dot of the tactics handbook. */
  EVT7: [red: boolean];
  /** The tips should describe this tactic. */
  EVT12: [tips: TacTipsData];
  /** The rows of the tactics handbook have changed. */
  EVT30: [rows: BookRow[]];
}
