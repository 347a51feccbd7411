import { EMBATTLE_MAX_COUNT, embattleType } from '#heroes/roster/lineUpTypes';

export { EMBATTLE_MAX_COUNT, embattleType, type Place, TeamTypes } from '#heroes/roster/lineUpTypes';

/** What happens once a formation has been saved. Requests and replies carry this as `sign`. */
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

/**
 * The modes for which players lend each other heroes: `emdless` is the endless trial, `singCamp` the four-kingdom road.
 * @public
 */
export const embattleHelpType = { emdless: 1, expedition: 2, singCamp: 3 } as const;

/**
 * The halos, by how many heroes of one realm the formation has: `san` 2+2+2, `tong` 3, `dang` 3+3, `ming` 4, `an` 5,
 * `yi` 6.
 */
export const EbHaloType = { none: 0, san: 1, tong: 2, dang: 3, ming: 4, an: 5, yi: 6 } as const;

/** The `hp` of an unhurt hero. Modes in which wounds last give a hero's health in ten-thousandths. */
export const FULL_HEALTH = 10_000;

/** The realm (1 to 4) of a secret-realm mode; undefined for any other mode. */
export const fairylandRealm = (type: number) => realmFrom(embattleType.fairyland_wei, type);

/** The realm (1 to 4) of a camp on the four-kingdom road; undefined for any other mode. */
export const campRealm = (type: number) => realmFrom(embattleType.singCamp_wei, type);

/** Whether a formation needs none of the player's own heroes, because it can consist of borrowed or rented ones. */
export const hasAssists = (type: number) =>
  type === embattleType.maze || type === embattleType.trial || campRealm(type) !== undefined;

const realmFrom = (first: number, type: number) => (type >= first && type < first + 4 ? type - first + 1 : undefined);

export const FULL_TIP = `最多只能上阵${EMBATTLE_MAX_COUNT}个武将`;
export const SAME_KIND_TIP = '不能上阵2个同样的武将';
export const EMPTY_TIP = '至少上阵一个武将';
