/** The number of positions in a formation. Positions 1 to 3 are the front row. */
export const EMBATTLE_MAX_COUNT = 6;

/** The game modes that have a formation of their own. */
export const embattleType = {
  /** The main line-up, which fights the idle campaign. */
  base: 1,
  /** The line-up that defends the player in the arena. */
  arena: 6,
  /** The line-up for the endless trial. */
  trial: 7,
  expedition: 8,
  /** The line-up for the tower. */
  runningMan: 9,
  guildDungeon: 10,
  warlords: 13,
  /** The line-up for the guild boss, in its challenge phase. */
  guildBossJg: 14,
  /** The line-up for the guild boss, in its plunder phase. */
  guildBossQd: 15,
  /** The secret realms have a line-up for each kingdom. */
  fairyland_wei: 16,
  fairyland_shu: 17,
  fairyland_wu: 18,
  fairyland_qun: 19,
  /** The line-up for the guild war. */
  gldWr: 22,
  /** The line-up that defends the player in the cross-server ring. */
  swdDf: 23,
  /** The line-up for the bosses of activities. */
  actBs: 24,
  maze: 25,
  /** The four-kingdom road has a line-up for each kingdom. */
  singCamp_wei: 32,
  singCamp_shu: 33,
  singCamp_wu: 34,
  singCamp_qun: 35,
  /** The line-up for the eight-gate grid. */
  qmbg: 36,
  /** The line-up that defends in a siege. */
  siegeFs: 37,
  /** The line-up that attacks in a siege. */
  siegeJg: 38,
  /** The line-up for the limited-time league. It can contain hero cards. */
  xsDw: 39,
} as const;

/** The team types of the modes that field several teams at once. */
export const TeamTypes = {
  league: [20, 21],
  arenaAttack: [26, 27, 28],
  arenaDefence: [29, 30, 31],
  siege: [41, 42, 43],
} as const satisfies Record<string, readonly number[]>;

/** A hero and its position, in the form that is sent and saved. */
export interface Place {
  pos: number;
  id: number;
}
