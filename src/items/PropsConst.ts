export const BASE_ID_EXP = 1;
export const BASE_ID_GOLD = 2;
/** Copper coins. */
export const BASE_ID_ICON = 4;
export const BASE_ID_HERO_SOUL = 5;
export const BASE_ID_PRESTIGE = 6;
export const BASE_ID_EXPLOIT = 7;
export const BASE_ID_EXPLORE = 8;
export const BASE_ID_CONTRIBUTION = 9;
/** Friendship points. */
export const BASE_ID_ENERGY = 10;
export const BASE_ID_VIP_EXP = 12;
export const BASE_ID_HERO_EXP = 13;
export const BASE_ID_TRAVEL = 14;
export const BASE_ID_GUILD_EXP = 15;
export const BASE_ID_ARTIFACT_SOUL = 16;
export const BASE_ID_STRATEGY = 17;
export const BASE_ID_JADE = 18;
export const BASE_ID_WARE_SOUL = 20;
/** Score of the warlords tournament. */
export const BASE_ID_ZL_SCORE = 21;
export const BASE_ID_ANCIENT_ICRON = 62;
export const BASE_ID_KNIFE_STONE = 63;
export const BASE_ID_HONOUR = 65;
/** Cloth, which buys skins. */
export const BASE_ID_FASHION = 67;
/** Coins of the cross-server ring. */
export const BASE_ID_SWD = 69;
/** Coins of the three-team arena. */
export const BASE_ID_DZR = 72;
/** Horse souls. */
export const BASE_ID_HRS = 74;
/** Horse fodder. */
export const BASE_ID_HRS_EXP = 75;
export const BASE_ID_DESTINY = 76;
/** Jade of the eight-gate grid. */
export const BASE_ID_ELRS = 80;
export const BASE_ID_HELP = 81;
/** The siege's orders to attack. */
export const BASE_ID_GCL = 82;
/** The siege's orders to move. */
export const BASE_ID_QYL = 83;
/** Military merit, earned in the siege. */
export const BASE_ID_SIEGE = 84;

/** Bag items that a feature's button uses up. The feature shows beside the button how many the player has. @public */
export const SpecialItem = {
  BASE_ID_COMMON_MAGICAL: 1000150,
  BASE_ID_REFRESH_GOODS: 1000160,
  BASE_ID_HERO_RECRUIT_ID: 1000180,
  BASE_ID_KIT_RECRUIT_ID: 1000190,
  BASE_ID_GODANIMAL_LOTTO_ID: 1000240,
  BASE_ID_GODANIMAL_NUGGET: 1000270,
  BASE_ID_RAIN_WINE: 1000290,
  BASE_ID_ARROW: 1000310,
  BASE_ID_SDGC: 1000320,
  BASE_ID_JADE_ID: 1000380,
  BASE_ID_PJSETS_ID: 1000400,
  BASE_ID_CHARGER_ID: 1000410,
  BASE_ID_GOGEQUIP: 1000520,
  BASE_ID_HEROTRAN: 1001120,
  BASE_ID_TACTICS: 8000900,
} as const;

/** The groups of the item catalogue: the values of an item's `group`. */
export const ItemGroup = {
  material: 1,
  /** Gifts. Those of type 3 or 4 let the player choose one of several items. */
  gift: 2,
  equipment: 3,
  heroFragment: 4,
  silkBag: 5,
  divineWeapon: 11,
  artifact: 13,
  /** Fragments that are only shown on the artifact screens, not in the bag. */
  artifactFragment: 14,
  money: 17,
  /** Using an item of this group unlocks a portrait. */
  portrait: 19,
  portraitBorder: 20,
  title: 21,
  treasure: 22,
  skin: 24,
  jade: 25,
  jadeExp: 26,
  redPacket: 27,
  jadeMine: 28,
  maze: 29,
  passExp: 30,
  horse: 31,
  horseFragment: 32,
  artifactPiece: 33,
  animalSoul: 34,
  tactic: 35,
  starUp: 36,
} as const;

/** Item and hero qualities, from low to high. `lowest` is only the frame of an empty slot. */
export const Quality = { white: 0, green: 1, blue: 2, purple: 3, orange: 4, red: 5, golden: 6, lowest: 8 } as const;

const styles = (...numbers: number[]) => [23, ...numbers].map((number) => `newfontStyle${number}` as const);

/** Text styles of item names by quality: outlined, so they are readable on any background. */
export const STYLE_COLOR_LIST = styles(28, 27, 26, 25, 24, 183);
/** Text styles of item names by quality, on parchment. */
export const STYLE_COLOR_LIST1 = styles(34, 33, 32, 31, 30, 184);
/** Text styles of small item names by quality, on parchment. @public */
export const STYLE_COLOR_LIST2 = styles(45, 44, 43, 42, 41, 185);
/** Text styles of large outlined item names, by quality. */
export const STYLE_COLOR_LIST3 = styles(61, 60, 59, 58, 57, 186);
/** Text styles of small outlined item names, by quality. @public */
export const STYLE_COLOR_LIST4 = styles(76, 75, 74, 73, 72, 187);

/** The text style for a name of the quality `color`. `list` is one of the `STYLE_COLOR_LIST`s. */
export const nameStyle = (color: number, list = STYLE_COLOR_LIST) => list[color] ?? 'newfontStyle23';

/** The names of the equipment slots, 1 to 4. @public */
export const EQUIP_POS_TYPE_LIST = ['', '武器', '上衣', '下装', '鞋子'];

/** The names of the jade types, 1 to 8. */
export const YSTYPE_SGC = [
  '',
  '生命玉石',
  '攻击玉石',
  '增伤玉石',
  '减伤玉石',
  '青龙玉石',
  '白虎玉石',
  '朱雀玉石',
  '玄武玉石',
];
