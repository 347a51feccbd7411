/**
 * The links of goals, such as achievements and tasks: where the player can reach each goal. `links.ts` says which place
 * a link opens; several links can open the same place.
 */
export const EType = {
  none: 0,
  lv: 1,
  fval: 2,
  hFrn: 3,
  frnGf: 4,
  heroLv: 5,
  jGld: 6,
  fires: 7,
  hEqp: 8,
  hStH: 9,
  araP: 10,
  dayT: 11,
  gnrlCs: 12,
  tvlLs: 13,
  dieH: 14,
  gldBs: 15,
  kGldBs: 16,
  araR: 17,
  godEqp: 18,
  hBags: 19,
  trn: 20,
  heroFar: 21,
  lvPs: 22,
  tvlLs1: 23,
  araTms: 24,
  qckF: 25,
  hStH1: 26,
  tvlLs2: 27,
  market: 28,
  mgHero: 29,
  login: 30,
  aChg: 31,
  gldFete: 32,
  hStH2: 33,
  tvlLs3: 34,
  tvlLs4: 35,
  tvlLs5: 36,
  weapone: 37,
  heroFar1: 38,
  treasure: 39,
  taxesLevy: 40,
  aChg1: 41,
  aChg2: 42,
  rankFight: 43,
  atvMth: 44,
  gdHelp: 45,
  gldBs2: 46,
  gldBs3: 47,
  jzmj: 48,
  warlord: 49,
  dhhl: 50,
  jzmj2: 51,
  hdbq: 52,
  hdsq: 53,
  kfLol: 54,
  hdjxwj: 55,
  hdys1: 56,
  hdys2: 57,
  maze: 58,
  maze2: 59,
  yytx: 60,
  hdzm: 61,
  lmcw: 62,
  sgzl: 63,
  zfMain: 81,
  zfLock: 82,
  atticOp: 83,
  atticUp: 84,
} as const;
export type EType = (typeof EType)[keyof typeof EType];

/** The `status` of most goals in requests and replies: under way, claimable, claimed or closed. */
export const ETaskState = { doing: 0, finish: 1, gain: 2, close: 3 } as const;
export type ETaskState = (typeof ETaskState)[keyof typeof ETaskState];

/** The three battle passes, which take turns. */
export const EZLType = { type1: 1, type2: 2, type3: 3 } as const;

/** The tabs of the tasks window while a battle pass is open. Without a pass the achievements are tab 1. */
export const TaskTab = { daily: 0, pass: 1, passTasks: 2, achievements: 3 } as const;
