import type { RecvRecord } from '#net/protocol';

/** The activity boss: the free tries of a day, and how long each lasts. */
export const BOSS_TRIES = 3;
export const BOSS_ROUNDS = 8;
/** In gold, for each further try of a day against it. */
export const BOSS_TRY_PRICES = [50, 100, 150];

/** The activities of each kind. Only one of a kind runs at a time. */
export const GiftActivity = {
  festivalMarket: [801, 802, 803, 804],
  festivalGift: [1001, 1002, 1003, 1004, 1005, 1006],
  dayList: [1010],
  limitedRecruit: [1101, 1102, 1103],
  charge: [1201, 1202],
  limitedGift: [2601, 2602, 2603, 2604],
  limitedShop: [2701],
  newHeroRecruit: [2801],
  risingStar: [2901],
  skinGift: [3001, 3002],
  arrow: [3101],
  rebate: [3201],
  goldShop: [3301],
  treasure: [3501],
  lottery: [3601],
  market: [3901, 3902],
  jadeGift: [4101, 4102],
  boss: [4201],
  spending: [4301],
  chosenRecruit: [4401],
  targets: [4901],
  chosenArtifact: [5101, 5102],
  customGift: [5201],
} as const;

/** The role levels below which these are not shown. */
export const GiftLevel = { limitedGift: 80, chosenArtifact: 80, jadeGift: 125 } as const;

export const GiftText = { helpPoints: 554, lotteryRules: 7401 } as const;

export const GiftEffect = {
  pavilionGlow: 1000223,
  bowDrawn: 1000244,
  arrowRain: 1000245,
  dig: 1000246,
  sweep: 1000247,
  nextBox: 1000304,
} as const;

/** A picture of these pages. Each is a file of its own, so a page looks the same in any hub. */
export const giftArt = (name: string): string => `assets/ui/swingGift/${name}.webp`;
export const bannerOf = (activityId: number): string => giftArt(`banner${activityId}`);
export const sceneOf = (activityId: number): string => giftArt(`scene${activityId}`);

export type PaidGift = RecvRecord<19035>;

export interface GiftEvents {
  /** The festival market has arrived, or something of it has been bought. */
  SCMD_19031: [market: RecvRecord<19031>];
  /** The market has arrived, or something of it has been bought. */
  SCMD_19301: [market: RecvRecord<19301>];
  /** The festival gift has arrived. */
  SCMD_19035: [gift: PaidGift];
  /** The festival gift has been bought. */
  SCMD_19038: [sale: RecvRecord<19038>];
  /** The limited-time gift has arrived. */
  SCMD_19076: [gift: PaidGift];
  /** The limited-time gift has been bought. */
  SCMD_19077: [sale: RecvRecord<19077>];
  /** The skin gift has arrived. */
  SCMD_19083: [gift: PaidGift];
  /** The skin gift has been bought. */
  SCMD_19084: [sale: RecvRecord<19084>];
  /** The jade gift has arrived. */
  SCMD_19091: [gift: PaidGift];
  /** The jade gift has been bought. */
  SCMD_19092: [sale: RecvRecord<19092>];
  /** The rebate on its city button. */
  EVT22: [offer: RecvRecord<19088>];
  /** The limited shop on its city button. */
  EVT25: [shop: RecvRecord<19074>];
  /** The custom gifts. */
  EVT38: [gifts: RecvRecord<19401>];

  /** The goals of charging. */
  SCMD_19040: [goals: RecvRecord<19040>];
  /** The goals of a hero's stars. */
  SCMD_19081: [goals: RecvRecord<19081>];
  /** The goals of spending. */
  EVT24: [goals: RecvRecord<19325>];
  /** The goals of recruiting. */
  EVT31: [goals: RecvRecord<19370>];
  /** The gold shop. */
  EVT1: [shop: RecvRecord<19089>];

  /** The record of one of the four draws has changed in any way. */
  drawChanged: [];
  /** A new-hero draw has been made. */
  SCMD_19079: [];
  /** An artifact draw has been made. */
  EVT34: [reply: RecvRecord<19382>];

  /** The arrow board. */
  SCMD_19085: [board: RecvRecord<19085>];
  /** An arrow has been shot. */
  SCMD_19086: [shot: RecvRecord<19086>];
  /** The periodic lottery. */
  EVT9: [lottery: RecvRecord<19170>];

  /** The floor treasure has arrived, or a new floor of it. */
  SD_19221: [floor: RecvRecord<19221>];
  /** The final treasure has been chosen. */
  SD_19223: [floor: RecvRecord<19221>];
  /** A cell has been dug. */
  SD_19224: [floor: RecvRecord<19221>, index: number];
  /** The floor's rewards. */
  SD_19226: [rewards: RecvRecord<19226>];
  /** The dig statistics. */
  SD_19228: [statistics: RecvRecord<19228>];

  /** The boss's state, also after its tries or the score have changed. */
  EVT11: [boss: RecvRecord<19313>];
  /** Its shop, also after a purchase. */
  EVT14: [];
  /** The stages of the boss's life have arrived. */
  EVT17: [];
  /** So much of its life has been taken. */
  EVT18: [percent: number];
}
