/** How a hit hero is thrown in a fight. */
export const EFightShowType = { fly: 0, air: 1, die: 2 } as const;
export type EFightShowType = (typeof EFightShowType)[keyof typeof EFightShowType];

/** The status of an activity row; `close2` is closed for good. */
export const activityStatus = { close: 0, open: 1, end: 2, close2: 3 } as const;

/** The realm of a hero. */
export const ECountryType = { none: 0, wei: 1, shu: 2, wu: 3, qun: 4 } as const;
export type ECountryType = (typeof ECountryType)[keyof typeof ECountryType];

/** The `type` of an extra attribute that a bag item carries. */
export const IEquipAttrType = {
  endTime: 1,
  /** Divine weapon: strengthen level. */
  weaponStren: 2,
  /** Treasure: strengthen and refine levels. */
  sealStren: 3,
  sealRefine: 4,
  /** Divine artifact: strengthen level and star. */
  godStren: 5,
  godStar: 6,
  /** Jade: level and experience. */
  ysLev: 7,
  ysExp: 8,
  /** War horse: level and star. */
  hrsLv: 9,
  hrsStar: 10,
  /** Treasure: destiny level. */
  mgLev: 11,
  /** Another player's treasure: that player's country pass count. */
  passNum: 12,
  /** Divine artifact: 1 when transformed. */
  godChange: 13,
  /** War horse: stage. */
  hrsStg: 14,
  /** Jade: level and experience of its attribute lines, and its rank count. */
  ysTlLev: 15,
  ysTlExp: 16,
  ysRankNum: 17,
  /** Jade: one attribute line each. */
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
