import type { RecvRecord } from '#net/protocol';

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

/** The tabs that links ask for. */
export const tabType = {
  recruit: 2,
  silkDraw: 3,
  artifact: 4,
  skinGift: 6,
  treasure: 21,
  boss: 22,
  lottery: 29,
  newHeroRecruit: 33,
} as const;

/** Where the other two hubs number a tab differently. */
export const otherTabType = { treasure: 14, lottery: 15, boss: 24 } as const;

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
  /** A market, also after a purchase. */
  SCMD_19031: [market: RecvRecord<19031>];
  SCMD_19301: [market: RecvRecord<19301>];
  /** The festival, limited-time, skin and jade gifts, and a purchase of each. */
  SCMD_19035: [gift: PaidGift];
  SCMD_19038: [sale: RecvRecord<19038>];
  SCMD_19076: [gift: PaidGift];
  SCMD_19077: [sale: RecvRecord<19077>];
  SCMD_19083: [gift: PaidGift];
  SCMD_19084: [sale: RecvRecord<19084>];
  SCMD_19091: [gift: PaidGift];
  SCMD_19092: [sale: RecvRecord<19092>];
  /** The two offers on city buttons: the rebate and the limited shop. */
  EVT22: [offer: RecvRecord<19088>];
  EVT25: [shop: RecvRecord<19074>];
  /** The custom gifts. */
  EVT38: [gifts: RecvRecord<19401>];

  /** The goals of charging, of a hero's stars, of spending and of recruiting. */
  SCMD_19040: [goals: RecvRecord<19040>];
  SCMD_19081: [goals: RecvRecord<19081>];
  EVT24: [goals: RecvRecord<19325>];
  EVT31: [goals: RecvRecord<19370>];
  /** The gold shop. */
  EVT1: [shop: RecvRecord<19089>];

  /** The record of one of the four draws has changed in any way. */
  drawChanged: [];
  /** A new-hero draw, and an artifact draw, has been made. */
  SCMD_19079: [];
  EVT34: [reply: RecvRecord<19382>];

  /** The arrow board, and a shot. */
  SCMD_19085: [board: RecvRecord<19085>];
  SCMD_19086: [shot: RecvRecord<19086>];
  /** The periodic lottery. */
  EVT9: [lottery: RecvRecord<19170>];

  /** The floor treasure: its state, a choice, a dig, a floor's rewards, and the dig statistics. */
  SD_19221: [floor: RecvRecord<19221>];
  SD_19223: [floor: RecvRecord<19221>];
  SD_19224: [floor: RecvRecord<19221>, index: number];
  SD_19226: [rewards: RecvRecord<19226>];
  SD_19228: [statistics: RecvRecord<19228>];

  /** The boss's state, also after its tries or the score have changed. */
  EVT11: [boss: RecvRecord<19313>];
  /** Its shop, also after a purchase. */
  EVT14: [];
  /** The stages of its life, and the percentage that has been taken. */
  EVT17: [];
  EVT18: [percent: number];
}
