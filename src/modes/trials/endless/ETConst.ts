import type { RecvRecord } from '#net/protocol';
import type { RankBoard } from '#ranks/RankConst';

/** The last stage of the trial. */
export const MAXID_SGC = 1000;
/** The role level that unlocks the trial. */
export const OLV_SGC = 25;

/** How many stages the server fights after each choice of a buff. */
export const BATCH_SIZE = 5;
/** Each day starts this many stages below the highest one that the player has ever passed. */
export const SETBACK = 10;
/** Each day, this many stages pay the rewards of their own table rows. All further stages pay `PLAIN_PAY`. */
export const FULL_PAY_STAGES = 5;
export const PLAIN_PAY = { coin: 2000, exp: 2500 };

/** Sent in place of a buff's id, this lets the server choose the buff. */
export const ANY_BUFF = 0;
/** How long the player can choose a buff before the client leaves the choice to the server. */
export const CHOICE_SECONDS = 60;

/** The state of the day's endless trial: not begun, under way, or over. */
export const EState = { ready: 1, fighting: 2, end: 3 } as const;

export const EndlessRed = {
  main: 'EVT16',
  /** The key of the red dot that is lit until the player begins the day's endless trial. */
  ready: 'endlessReady',
  /** The key of the red dot on the four-kingdom roads. It is lit while the player lends no hero for them. */
  road: 'e20',
  /** The key of the red dot that is lit while the player lends no hero for this `embattleHelpType`. */
  lending: (helpType: number) => `EVT17${helpType}`,
} as const;

export interface EndlessState {
  /** The highest stage that the player has ever passed. */
  maxId: number;
  /** The stage from which the player has started today. */
  sId: number;
  status: number;
  /** How many stages the player has passed today. */
  maxNums: number;
  /** The stages whose first-pass rewards have been claimed, in ascending order. */
  fAwrdIds: number[];
  /** The stages that the player has passed today, in ascending order. */
  psIds: number[];
}

export type BuffChoice = RecvRecord<11033>;
export type EndlessRunTotal = typeof PLAIN_PAY;

export interface EndlessEvents {
  /** The server offers these buffs. */
  EVT0: [choice: BuffChoice];
  /** The lists of lent heroes have changed. */
  EVT4: [];
  /** The state of the day's trial has changed. */
  EVT5: [state: EndlessState];
  /** The current stage has changed, or a first-pass reward has been claimed. */
  EVT10: [];
  /** The sum of today's rewards has changed. */
  EVT11: [total: EndlessRunTotal];
  /** The first places of the ranking have arrived. */
  EVT12: [board: RankBoard];
}
