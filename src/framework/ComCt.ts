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
  /** Divine weapon: level. */
  weaponStren: 2,
  /** The attribute that holds a treasure's level. */
  sealStren: 3,
  /** Treasure: refine level. */
  sealRefine: 4,
  /** Divine artifact: level. */
  godStren: 5,
  /** Divine artifact: star. */
  godStar: 6,
  /** Jade: level. */
  ysLev: 7,
  /** Jade: experience. */
  ysExp: 8,
  /** War horse: level. */
  hrsLv: 9,
  /** War horse: star. */
  hrsStar: 10,
  /** Treasure: destiny level. */
  mgLev: 11,
  /** Treasure of another player: how many floors of the four-kingdom road that player has passed. */
  passNum: 12,
  /** Divine artifact: 1 if transformed. */
  godChange: 13,
  /** War horse: stage. */
  hrsStg: 14,
  /** Jade: level of its attribute lines. */
  ysTlLev: 15,
  /** Jade: experience of its attribute lines. */
  ysTlExp: 16,
  /** Jade: how many stages it has ascended. */
  ysRankNum: 17,
  /** Jade: one of its attribute lines. The types that follow are attribute lines, too. */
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
