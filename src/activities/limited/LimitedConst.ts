import { tabType } from '#calendar/DesenoActivityConst';
import { RankType } from '#ranks/RankConst';

/** The activity ids of the hub's pages. Those from 120 only put a page on the server's calendar: the client never names them. */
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

/** The count-and-rank events whose milestones the server lists. The taxes differ only in their messages. */
// biome-ignore format: a table
export const CONTESTS = {
  quick: { tab: tabType.quick, id: 1301, board: RankType.quick, ask: 19043, push: 19044, claim: 19045 },
  travel: { tab: tabType.travel, id: 1401, board: RankType.travel, ask: 19046, push: 19047, claim: 19048 },
  fire: { tab: tabType.fire, id: 1501, board: RankType.expedition, ask: 19049, push: 19050, claim: 19051 },
  maoxian: { tab: tabType.maoxian, id: 2401, board: RankType.maoxian, ask: 19068, push: 19069, claim: 19070 },
} as const;
export type Contest = (typeof CONTESTS)[keyof typeof CONTESTS];

/** Unlike the other lists, a level gift is claimable at 2. */
export const LevelGiftStatus = { early: 0, claimed: 1, claimable: 2, gone: 3 } as const;
export const WeekendStatus = { early: 0, claimable: 1, claimed: 2, expired: 3 } as const;

/** The yuan that make a day count: in one purchase for the charge days, in all for the consecutive charge. */
export const CHARGE_DAY_YUAN = 6;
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

/** The hub's pictures are files of their own, which load with their page. */
export const artOf = (name: string) => `assets/ui/desenoActivity/${name}.webp`;

/** Of an exchange's page and its shop. */
export const exchangeBanner = (activityId: number) =>
  artOf(activityId === LimitedActivity.exchange ? 'cycleExchange' : 'giftExchange');
