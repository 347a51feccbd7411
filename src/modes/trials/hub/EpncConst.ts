/** The entries of the training hub: resource dungeons, tower and roads, endless trial, maze and guild boss. */
export const IType = { daily: 1, ggzj: 2, swjz: 3, hscb: 4, jtboss: 5 } as const;

/** The red-dot key of the whole hub. */
export const EPNCR_EVT = 'EPNC1_EVT';
/** The red-dot key of an entry. */
export const entryRedKey = (type: number) => `EPNC2_EVT${type}`;

export interface HubEntry {
  type: number;
  bgImg: string;
  desc: string;
  lev: number;
  isOpen: boolean;
  /** The text that says why the mode is closed. */
  lock: string | undefined;
  isRed: boolean;
}

export interface EpncEvents {
  /** The hub's entries have changed. */
  SLST_EVT: [entries: HubEntry[]];
}
