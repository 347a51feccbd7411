/**
 * The place where an item slot or a hero card is shown. This decides what a tap does, and which buttons the tips have.
 */
export const EWayType = {
  normal: 0,
  backpack: 1,
  hero_equip: 2,
  /** The smithy's window. */
  comb: 3,
  resolve: 4,
  embattle: 5,
  /** Hero dispatch: the heroes to choose from. */
  travel: 6,
  /** Hero dispatch: the heroes already chosen. */
  travel2: 7,
  herofuse: 8,
  heroFuseChoiceUi: 9,
  generalOfficeUi: 10,
  /** The item panel of the chat, where a tap shares the item. */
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
  /** The hero cards of the maze. */
  mzTips: 23,
  /** A hero's horse slots. */
  hrsRd: 24,
  /** The hero swap in the maze. */
  zhwj: 25,
  /** The hero selection of the dragon vein. */
  dgnSel: 26,
  heroTac: 27,
  /** Equipment that heroes share through the dragon vein. */
  heroShareEq: 28,
  /** The slots of a silk-bag scheme. */
  silkBox: 29,
} as const;
export type EWayType = (typeof EWayType)[keyof typeof EWayType];

/** The place where a player's portrait is shown. */
export const EHeadWayType = {
  normal: 1,
  chat_province: 3,
  chat_mixWorld: 4,
  warlordsFirst: 5,
  warlordsGuess: 6,
} as const;
export type EHeadWayType = (typeof EHeadWayType)[keyof typeof EHeadWayType];

export interface StringTipsData {
  /** The text, as markup. */
  str: string;
  /** The width of the text. */
  width?: number;
  /** The y position of the tips panel's top edge. If it is missing or 0, the panel is centred. */
  y?: number;
}
