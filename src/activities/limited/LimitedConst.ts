import { tabType } from '#calendar/DesenoActivityConst';
import { RankType } from '#ranks/RankConst';

/**
 * The ids of the activities in the limited-time hub. The client's requests about the activities 120 to 123 don't
 * contain the id.
 */
export const LimitedActivity = {
  levelGift: 2,
  taxes: 3,
  snapUp: 5,
  amassCharge: 6,
  exchange: 7,
  helpShop: 4601,
  pointHero: 120,
  horse: 121,
  jade: 122,
  totalCharge: 123,
} as const;

export const EXCHANGE_IDS = [7, 103, 104, 105, 106] as const;
export const CHARGE_RUN_IDS = [1601, 1602, 1603] as const;
export const ARTIFACT_DRAW_IDS = [2501, 2502, 2503] as const;
export const ARTIFACT_DRAW_LEVEL = 80;
export const ADVANCE_PACKS_LEVEL = 125;

/**
 * All contests except the tax contest, whose messages have a different form. The client reads the goals of the tax
 * contest from a table.
 */
// biome-ignore format: a table
export const CONTESTS = {
  quick: { tab: tabType.quick, id: 1301, board: RankType.quick, ask: 19043, push: 19044, claim: 19045 },
  travel: { tab: tabType.travel, id: 1401, board: RankType.travel, ask: 19046, push: 19047, claim: 19048 },
  fire: { tab: tabType.fire, id: 1501, board: RankType.expedition, ask: 19049, push: 19050, claim: 19051 },
  maoxian: { tab: tabType.maoxian, id: 2401, board: RankType.maoxian, ask: 19068, push: 19069, claim: 19070 },
} as const;
export type Contest = (typeof CONTESTS)[keyof typeof CONTESTS];

/** The status of a level gift. In most other lists, 1 is claimable and 2 is claimed; here it is the other way round. */
export const LevelGiftStatus = { early: 0, claimed: 1, claimable: 2, gone: 3 } as const;
export const WeekendStatus = { early: 0, claimable: 1, claimed: 2, expired: 3 } as const;

/** What a single purchase must cost in yuan for its day to count towards the rewards of `amassChargeDays`. */
export const CHARGE_DAY_YUAN = 6;
/** What a player must pay in a day, in yuan, for the day to count towards the consecutive charge. */
export const CHARGE_RUN_YUAN = 68;

export const LimitedText = {
  buyTooFast: 551,
  heroMissing: 552,
  skinBought: 553,
  helpRules: 554,
  mazeRules: 7730,
  offerNote: 8001,
  offerBuy: 8002,
} as const;

export const HORSE_DRAW_EFFECT = 1000307;

/** The path of a picture for the limited-time hub. Each picture is a file of its own, which loads with its page. */
export const artOf = (name: string) => `assets/ui/desenoActivity/${name}.webp`;

/** The banner of an exchange, for its page and its shop. */
export const exchangeBanner = (activityId: number) =>
  artOf(activityId === LimitedActivity.exchange ? 'cycleExchange' : 'giftExchange');
