import type { RecvRecord } from '#net/protocol';
import type { RankBoard } from '#ranks/RankConst';

/** The last stage, and the role level from which the trial opens. */
export const MAXID_SGC = 1000;
export const OLV_SGC = 25;

/** The stages that are fought after each choice of a buff. */
export const BATCH_SIZE = 5;
/** How far below the best stage each day starts. */
export const SETBACK = 10;
/** The first stages passed each day pay what their rows say, and all others this. */
export const FULL_PAY_STAGES = 5;
export const PLAIN_PAY = { coin: 2000, exp: 2500 };

/** In place of a buff's id: the server chooses. The buff view sends it after this many seconds. */
export const ANY_BUFF = 0;
export const CHOICE_SECONDS = 60;

/** Not yet challenged today, in a run, or after one. */
export const EState = { ready: 1, fighting: 2, end: 3 } as const;

export const EndlessRed = {
  main: 'EVT16',
  /** Not yet challenged today. */
  ready: 'endlessReady',
  /** The parent of the road's lending dot. */
  road: 'e20',
  /** No own hero is lent for that help type. */
  lending: (helpType: number) => `EVT17${helpType}`,
} as const;

export interface EndlessState {
  /** The highest stage passed, and today's start. */
  maxId: number;
  sId: number;
  status: number;
  /** The stages passed today. */
  maxNums: number;
  /** Both ascend: the first-pass rewards claimed, and the stages passed today. */
  fAwrdIds: number[];
  psIds: number[];
}

export type BuffChoice = RecvRecord<11033>;
export type EndlessRunTotal = typeof PLAIN_PAY;

export interface EndlessEvents {
  /** The buffs to choose from. */
  EVT0: [choice: BuffChoice];
  /** The assist lists have changed. */
  EVT4: [];
  /** The day's state, for the main view. */
  EVT5: [state: EndlessState];
  /** The current stage has changed, or a first-pass reward has been claimed. */
  EVT10: [];
  /** What a whole run has brought. */
  EVT11: [total: EndlessRunTotal];
  /** The first places of the board. */
  EVT12: [board: RankBoard];
}
