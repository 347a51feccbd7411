import type { RecvRecord } from '#net/protocol';

/** How many free tries against the activity boss a player has each day. */
export const BOSS_TRIES = 3;
/** How many rounds a fight against the activity boss lasts. */
export const BOSS_ROUNDS = 8;
/** The prices in gold of the further tries that a player can buy each day. */
export const BOSS_TRY_PRICES = [50, 100, 150];

/** The ids of the gift activities. Where an entry has several ids, only one of these activities runs at a time. */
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

/** The role levels that some of the activities require. */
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

/**
 * The path of a picture for the gift pages. Each picture is a file of its own, so that a page can be shown in any hub.
 */
export const giftArt = (name: string): string => `assets/ui/swingGift/${name}.webp`;
export const bannerOf = (activityId: number): string => giftArt(`banner${activityId}`);
export const sceneOf = (activityId: number): string => giftArt(`scene${activityId}`);

export type PaidGift = RecvRecord<19035>;

export interface GiftEvents {
  /** The packs of the `festivalMarket` have arrived, or the player has bought one. */
  SCMD_19031: [market: RecvRecord<19031>];
  /** The packs of the `market` have arrived, or the player has bought one. */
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
  /** The rebate offer has arrived. */
  EVT22: [offer: RecvRecord<19088>];
  /** The limited shop has arrived, or the player has bought something there. */
  EVT25: [shop: RecvRecord<19074>];
  /** The custom gifts have arrived, or one of them has changed. */
  EVT38: [gifts: RecvRecord<19401>];

  /** The goals for recharging have arrived, or one of them has changed. */
  SCMD_19040: [goals: RecvRecord<19040>];
  /** The goals for a hero's stars have arrived, or one of them has changed. */
  SCMD_19081: [goals: RecvRecord<19081>];
  /** The goals for spending gold have arrived, or one of them has changed. */
  EVT24: [goals: RecvRecord<19325>];
  /** The goals for recruiting have arrived, or one of them has changed. */
  EVT31: [goals: RecvRecord<19370>];
  /** The gold shop has arrived. */
  EVT1: [shop: RecvRecord<19089>];

  /** The state of one of the four event draws has changed. */
  drawChanged: [];
  /** The player has used the draw for a new hero. */
  SCMD_19079: [];
  /** The player has used the draw for a chosen artifact. */
  EVT34: [reply: RecvRecord<19382>];

  /** The arrow board has arrived. */
  SCMD_19085: [board: RecvRecord<19085>];
  /** The archer has shot an arrow and won a prize. */
  SCMD_19086: [shot: RecvRecord<19086>];
  /** The lottery has arrived, or one of its periods has changed. */
  EVT9: [lottery: RecvRecord<19170>];

  /** The current floor of the floor treasure has arrived. */
  SD_19221: [floor: RecvRecord<19221>];
  /** In the floor treasure, the player has chosen the current floor's ultimate treasure. */
  SD_19223: [floor: RecvRecord<19221>];
  /** In the floor treasure, the player has dug up a cell. */
  SD_19224: [floor: RecvRecord<19221>, index: number];
  /** The list of everything that lies on the current floor of the floor treasure has arrived. */
  SD_19226: [rewards: RecvRecord<19226>];
  /** The counts of the treasures that are left on the current floor have arrived. */
  SD_19228: [statistics: RecvRecord<19228>];

  /** The state of the activity boss has arrived, or the player's tries or score have changed. */
  EVT11: [boss: RecvRecord<19313>];
  /** The shop of the activity boss has arrived, or the player has bought something there. */
  EVT14: [];
  /** The reward boxes for damaging the activity boss have arrived. */
  EVT17: [];
  /** The replay has reached the point at which the activity boss has lost `percent` of its life. */
  EVT18: [percent: number];
}
