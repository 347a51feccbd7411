/** The three material slots of a star-up or wake, or all of them. @public */
export const starUpDataType = { list1: 0, list2: 1, list3: 2, all: 3 } as const;
/** A hero's gear slots: weapon, coat, trousers, shoes, divine weapon and the two treasures. @public */
export const equipTypeList = { wuqi: 1, yifu: 2, maozi: 3, xiezi: 4, shenbing: 5, seal1: 6, seal2: 7 } as const;
/** Which result the result view shows: that of a stage-up or of a star-up. */
export const attrResultUiType = { tupo: 0, shengxing: 1 } as const;
export const heroSysTabType = { hero: 0, book: 1, attic: 2 } as const;
/** What the material in a slot is for: a star-up or a fusion. @public */
export const starUpItemType = { heroStarUp: 0, heroFuse: 1 } as const;
/** The screen that a star-up was started from. */
export const starUpViewType = { heroStarUp: 0, heroFuse: 1 } as const;
/** What the worn-item choice window offers: silk bags, jade, horses, tactics or a silk-bag scheme. @public */
export const ICType = { silk: 1, ys: 2, hrs: 3, tac: 4, silkBox: 5 } as const;
/** What the worn-item detail window shows. @public */
export const IXqType = { silk: 0, ys: 1 } as const;
/** What the training page is for: a treasure or a horse. @public */
export const ETrnT = { seal: 0, hrs: 1 } as const;
/** A horse's training step: a level, or a stage or star. @public */
export const ETrnOp = { op0: 0, op1: 1 } as const;
/**
 * Which horse slots are open for a hero. `two` means that the player's level opens both, but that the hero still has
 * too few stars for the second. @public
 */
export const EHrsOpT = { close: 0, one: 1, two: 2, all: 3 } as const;
/** The two ways to give up a horse: break it up into materials, or turn it back into fragments (a rebirth). @public */
export const EReborn = { op0: 0, op1: 1 } as const;

export const HeroConst = {
  /** The player level that opens silk bags. */
  HSLIKOPLV_SGC: 56,
  /** The player level that opens treasures. */
  HSEALOPLV_SGC: 75,
  /** The player level that opens tactics. */
  TACTICS_SGC: 95,
  /** The player level that opens waking. */
  OPWAKELEV: 110,
  /** The player level that opens jade. */
  YSPAGE_SGC: 125,
  /** The player level that opens war horses. */
  HRS_SGC: 140,
  /** The player level that opens the second horse slot. */
  HRS_SGC1: 150,
  /** The player level that opens divine equipment. */
  GODEQ_SGC: 150,
  /** The player level that opens the ascending and reforging of jade. */
  HYS_SGC: 155,

  /** A hero's highest stage. */
  HSTAGEM_SGC: 6,
  /** Talents up to this level come from stages, higher ones from stars. */
  TASTAGEM_SGC: 5,
  /** The highest talent level, which only woken heroes have. */
  HMTLEV_SGC: 15,
  /** The most heroes, treasures or horses that can be given up at once. */
  SHRESMX_SGC: 8,
  /** How many hero cards fit in a row. */
  COLUMN_MAX_COUNT: 4,
  /** The number of silk-bag slots. */
  HSLIKM_SGC: 10,
  /** The star from which a hero can wear silk bags. */
  HSLIKNS_SGC: 6,
  /** The number of tactic slots. */
  TACMAX_SGC: 3,
  /** The highest level of a divine weapon. */
  HSBMLEV_SGC: 100,
  /** The item that raises a hero's stage. */
  HJJDAN_SGC: 1000050,
  /** The item that strengthens any divine weapon. */
  HSBOM_SGC: 1000150,
  /** The `base_id` of a hero that never wakes and has no divine weapon. */
  NS_SGC: 505010,
  /** The gold price of more roster slots, by the number of earlier purchases. */
  HBUYGMLS_SGC: [100, 100, 150, 200, 250, 300],
  /** Silk bags that only one hero at a time may wear. */
  HOLIYS_SGC: [9060060, 9060070],

  /** The icons of skill types 1 to 3. */
  HSTLS_SGC: ['', 'sys_art_pu', 'sys_art_ji', 'sys_art_he'],
  /** The icons of careers 1 to 4. */
  HCICONLS_SGC: ['', 'wj_icon_sxsc', 'wj_icon_sxkz', 'wj_icon_sxrd', 'wj_icon_sxfz'],
  /** The names of careers 1 to 4, as pictures. */
  HCICONLS2_SGC: ['', 'sys_art_1jtsc1', 'sys_art_2jtkz2', 'sys_art_3jtrd3', 'sys_art_4jtfz4'],
  /** The icons on the realm filter's buttons, by realm (0 to 4). */
  HBARTICLS_SGC: [0, 1, 2, 3, 4].map((realm) => `sys_icon_zhenying${realm}`),
  /** The realm icons on heroes, by realm (0 to 4). */
  HREICLS_SGC: ['sys_icon_zhenying0', 'sys_icon_zy1', 'sys_icon_zy2', 'sys_icon_zy3', 'sys_icon_zy4'],
  /** The realm icons on items, by realm (0 to 4). */
  HEROGL_SGC: ['sys_icon_zy5', 'sys_icon_zy1', 'sys_icon_zy2', 'sys_icon_zy3', 'sys_icon_zy4'],
};
