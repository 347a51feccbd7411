/** The heroes of one formation, on the positions 1 to 6; 1 to 3 are the front row. */
export const EMBATTLE_MAX_COUNT = 6;

/** The game modes that have a formation of their own. */
export const embattleType = {
  /** The main line, which fights the idle campaign. */
  base: 1,
  /** Arena defence. */
  arena: 6,
  /** The endless trial. */
  trial: 7,
  expedition: 8,
  /** The tower. */
  runningMan: 9,
  guildDungeon: 10,
  warlords: 13,
  /** The guild boss: its challenge and its plunder phase. */
  guildBossJg: 14,
  guildBossQd: 15,
  /** The secret realms. */
  fairyland_wei: 16,
  fairyland_shu: 17,
  fairyland_wu: 18,
  fairyland_qun: 19,
  /** The guild war. */
  gldWr: 22,
  /** Defence of the cross-server ring. */
  swdDf: 23,
  /** Activity bosses. */
  actBs: 24,
  maze: 25,
  /** The four-kingdom road. */
  singCamp_wei: 32,
  singCamp_shu: 33,
  singCamp_wu: 34,
  singCamp_qun: 35,
  /** The eight-gate grid. */
  qmbg: 36,
  /** Siege defence and attack. */
  siegeFs: 37,
  siegeJg: 38,
  /** The limited-time league, which has hero cards. */
  xsDw: 39,
} as const;

/** What is to happen once a formation is saved. It travels as `sign`. */
export const embattleSecType = {
  none: 0,
  /** The stage boss challenge of the idle campaign. */
  hangup: 1,
  expedition: 2,
  runningMan: 3,
  guildDungeon: 4,
  guildBossJg: 5,
  guildBossQd: 6,
  fairyland_wei: 7,
  fairyland_shu: 8,
  fairyland_wu: 9,
  fairyland_qun: 10,
  gldWr: 11,
  swdDf: 12,
  actBs: 13,
  maze: 14,
  /** The boss of the event gift hub. */
  hyBoss: 15,
  singCamp_wei: 16,
  singCamp_shu: 17,
  singCamp_wu: 18,
  singCamp_qun: 19,
  qmbg: 20,
  siegeJg: 21,
  xsDw: 22,
} as const;

/** The kinds of assist lists: the endless trial's and the four-kingdom road's. @public */
export const embattleHelpType = { emdless: 1, expedition: 2, singCamp: 3 } as const;

/** The halos by realm mix: `san` 2+2+2, `tong` 3, `dang` 3+3, `ming` 4, `an` 5, `yi` 6. */
export const EbHaloType = { none: 0, san: 1, tong: 2, dang: 3, ming: 4, an: 5, yi: 6 } as const;

/** The team types of the modes that field several teams at once. */
export const TeamTypes = {
  league: [20, 21],
  arenaAttack: [26, 27, 28],
  arenaDefence: [29, 30, 31],
  siege: [41, 42, 43],
} as const satisfies Record<string, readonly number[]>;

/** A hero on a position, as it travels and is saved. */
export interface Place {
  pos: number;
  id: number;
}

/** Where wounds last, a hero's health is told in ten-thousandths. */
export const FULL_HEALTH = 10_000;

/** The realm of a secret-realm mode; nothing for any other mode. */
export const fairylandRealm = (type: number) => realmFrom(embattleType.fairyland_wei, type);

/** The realm of a camp of the four-kingdom road; nothing for any other mode. */
export const campRealm = (type: number) => realmFrom(embattleType.singCamp_wei, type);

const realmFrom = (first: number, type: number) => (type >= first && type < first + 4 ? type - first + 1 : undefined);

export const FULL_TIP = `最多只能上阵${EMBATTLE_MAX_COUNT}个武将`;
export const SAME_KIND_TIP = '不能上阵2个同样的武将';
export const EMPTY_TIP = '至少上阵一个武将';
