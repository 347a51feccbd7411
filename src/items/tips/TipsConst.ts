/** Where an item slot or a hero card sits. It decides what a tap does and which buttons the tips offer. */
export const EWayType = {
  normal: 0,
  backpack: 1,
  hero_equip: 2,
  /** The compose window. */
  comb: 3,
  resolve: 4,
  embattle: 5,
  /** Hero dispatch: the candidates and the picked. */
  travel: 6,
  travel2: 7,
  herofuse: 8,
  heroFuseChoiceUi: 9,
  generalOfficeUi: 10,
  /** The chat's item panel, where a tap shares the item. */
  facePanel: 11,
  handbook: 12,
  expedition: 13,
  roleInfoUi: 14,
  heroChoiceUi: 15,
  warEmbattle: 16,
  expeditionPray: 17,
  combChoiceSilk: 18,
  heroEquipSeal: 19,
  comEmbattle: 20,
  herotran: 21,
  robot: 22,
  /** The maze's hero cards. */
  mzTips: 23,
  /** A hero's horse slots. */
  hrsRd: 24,
  /** The maze's hero swap. */
  zhwj: 25,
  /** The dragon vein's hero choice. */
  dgnSel: 26,
  heroTac: 27,
  /** Equipment that is shared through the dragon vein. */
  heroShareEq: 28,
  /** The slots of a silk-bag scheme. */
  silkBox: 29,
} as const;
export type EWayType = (typeof EWayType)[keyof typeof EWayType];

/** Where a player's head sits. */
export const EHeadWayType = {
  normal: 1,
  chat_province: 3,
  chat_mixWorld: 4,
  warlordsFirst: 5,
  warlordsGuess: 6,
} as const;
export type EHeadWayType = (typeof EHeadWayType)[keyof typeof EHeadWayType];

export interface StringTipsData {
  /** Markup. */
  str: string;
  /** Of the text. */
  width?: number;
  /** The top of the panel; centred when absent or 0. */
  y?: number;
}
