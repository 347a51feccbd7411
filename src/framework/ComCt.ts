/** How a blow in a fight throws the hero that is hit. */
export const EFightShowType = { fly: 0, air: 1, die: 2 } as const;
export type EFightShowType = (typeof EFightShowType)[keyof typeof EFightShowType];

/** The status of an activity row. `close2` means closed for good. */
export const activityStatus = { close: 0, open: 1, end: 2, close2: 3 } as const;

/** The realm of a hero. */
export const ECountryType = { none: 0, wei: 1, shu: 2, wu: 3, qun: 4 } as const;
export type ECountryType = (typeof ECountryType)[keyof typeof ECountryType];

/** The `type` of an extra attribute that a bag item carries. */
export const IEquipAttrType = {
  endTime: 1,
  /** The attribute that holds a divine weapon's level. */
  weaponStren: 2,
  /** The attribute that holds a treasure's level. */
  sealStren: 3,
  /** The attribute that holds a treasure's refine level. */
  sealRefine: 4,
  /** The attribute that holds a divine artifact's level. */
  godStren: 5,
  /** The attribute that holds a divine artifact's star. */
  godStar: 6,
  /** The attribute that holds a jade's level. */
  ysLev: 7,
  /** The attribute that holds a jade's experience. */
  ysExp: 8,
  /** The attribute that holds a war horse's level. */
  hrsLv: 9,
  /** The attribute that holds a war horse's star. */
  hrsStar: 10,
  /** The attribute that holds a treasure's destiny level. */
  mgLev: 11,
  /**
   * For another player's treasure: the attribute that tells how many floors of the four-kingdom road that player has
   * passed.
   */
  passNum: 12,
  /** The attribute that is 1 for a transformed divine artifact. */
  godChange: 13,
  /** The attribute that holds a war horse's stage. */
  hrsStg: 14,
  /** The attribute that holds the level of a jade's attribute lines. */
  ysTlLev: 15,
  /** The attribute that holds the experience of a jade's attribute lines. */
  ysTlExp: 16,
  /** The attribute that tells how many stages a jade has ascended. */
  ysRankNum: 17,
  /** One of a jade's attribute lines. The types that follow are attribute lines, too. */
  ysAttr1: 20,
  ysAttr2: 21,
  ysAttr3: 22,
  ysAttr4: 23,
  ysAttr5: 24,
  ysAttr1_t: 25,
  ysAttr2_t: 26,
  ysAttr3_t: 27,
  ysAttr4_t: 28,
  ysAttr5_t: 29,
} as const;
