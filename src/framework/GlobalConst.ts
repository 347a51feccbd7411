/** The role level at which each feature opens. */
export const EFunOpenLevel = {
  /** The role level that opens the training hub. */
  lilian: 15,
  guild: 18,
  vip: 3,
  /** The role level from which the idle campaign shows its boss rewards. */
  passAward: 2,
  rank: 4,
  dailyTask: 6,
  quickFight: 2,
  /** The role level that opens the smithy, where equipment is composed. */
  tie: 5,
  arena: 8,
  /** The role level that opens the temple, where heroes are sacrificed. */
  taiMiao: 12,
  /** The role level that opens the general's office. */
  jiangjunfu: 20,
  chat: 4,
  email: 5,
  friend: 5,
  recommondBattle: 4,
  warlords: 8,
  /** The role level from which the city shows its announcement button. */
  scsm: 6,
  adventure: 55,
  /** The role level from which the button for the world level shows. */
  shijieLevel: 60,
  crossFight: 10,
  fairyland: 75,
  /** The role level that opens the divine artifacts. */
  godAnimal: 80,
  /** The role level for an icon of store channels. Nothing reads it. */
  klxIcon: 10,
  /** The role level that opens the cross-server division league. */
  kflol: 100,
  /** The role level that opens the replay hall. */
  video: 10,
  /** The role level that opens the cross-server ring. */
  swd: 10,
  /** The role level from which the player gets the city's red packets. */
  hb: 30,
  /** The role level that opens the three-team cross-server arena. */
  dzr: 31,
  /** The role level that opens the dragon veins. */
  dgn: 30,
  singCamp: 100,
  tactics: 95,
} as const;

/** The `blend_type` of an effect row. Both kinds are drawn with normal blending. */
export const EBlendType = { normal: 1, add: 2 } as const;

/** How fast the figures on the idle map move. */
export const EAddSpeedType = { normal: 0, ten: 1 } as const;
export type EAddSpeedType = (typeof EAddSpeedType)[keyof typeof EAddSpeedType];

/** The folder of skeletal and frame models. */
export const RES_SGC = 'assets/model/';
/** How the file name of a skeleton's description ends. */
export const BONES_SGC = '_ske.json';
/** How the file name of a skeleton's texture ends. */
export const TEX_SGC = '_tex.png';
/** How the file name of a skeleton's atlas ends. */
export const DATA_SGC = '_tex.json';
/** The folder of frame effects. */
export const EFFECT_PRE_PATH = 'assets/effect/';
/** The name of the movie in an effect's description file. */
export const ANI_NAME = 'action';
/** How the file name of an effect's texture ends. */
export const PNG_POST_PATH = '.png';
/** How the file name of an effect's description ends. */
export const JSON_POST_PATH = '.json';

/** The key of the global parameter that names the hero shown in a gift view: "star,stage,level,career,base id". */
export const ID_DBG_PRE = 4;

/** The base id of 元宝, the premium currency. */
export const BASE_ID_GOLD = 2;
/** The base id of 铜币, the copper coins. */
export const BASE_ID_ICON = 4;
