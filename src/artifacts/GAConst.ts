/** Limits for the artifacts. */
export const GAConst = {
  /** The number of positions at which artifacts can be deployed. */
  MPOS_SGC: 6,
  /** The highest star of an artifact that isn't transformed. */
  MSTLV_SGC: 5,
  /** The most pieces that the furnace takes at once. */
  RMN_SGC: 8,
} as const;

/** What the resolve screen breaks up: artifacts (`ui0`) or war horses (`ui1`). */
export const EUiT = { ui0: 0, ui1: 1 } as const;

/** The pages of the resolve screen: whole artifacts or horses, their fragments, and rebirth, which only horses have. */
export const ResolvePage = { whole: 1, fragments: 2, rebirth: 3 } as const;

/** The pages of an artifact's main window: level, star, transform and assist. */
export type GAPage = 'levUp' | 'starUp' | 'huanxing' | 'xiezhen';

/**
 * The lists of artifacts: all that the player owns, those for a position, and those that may assist the artifact at a
 * position.
 */
export const EGodAnimalListUiType = { myAnimal: 0, animalList: 1, xiezhen: 2 } as const;

export const PairStatus = { unready: 0, ready: 1, activated: 2 } as const;

/**
 * How many stars an artifact needs to be transformed. From this star on, the transformed skill is stronger than the
 * plain one.
 */
export const TRANSFORM_STARS = 3;
/** In a fight, an artifact acts at most once in this many rounds. */
export const ARTIFACT_REST = 3;
/** The player level from which an artifact can gain several levels at once. */
export const QUICK_LEVEL_FROM = 130;
/** For players with the search privilege, the gold price of a search is multiplied by this. */
export const PRIVILEGE_SHARE = 0.8;
/** The `type` in every search request, since there is only one type of search. */
export const SEARCH_TYPE = 1;
/** An artifact that can only be found from a higher player level on. */
export const LATE_ARTIFACT = 13040080;

export const GAText = {
  deployed: 10301,
  assisting: 10302,
  assistBonus: 10303,
  noAssist: 10305,
  nextAssistBonus: 10306,
  transformCost: 10308,
  bonus: 10309,
  needsSixDeployed: 10310,
  rebirth: 10311,
  needsThreeStars: 10318,
  levelCap: 10319,
  quickLevel: 10320,
} as const;

export const GAEffect = { lateArtifact: 1000237, search: 1000238 } as const;

/** The artifacts' sprite sheet, as a path below "assets/ui/". */
export const GA_SHEET = 'godAnimal.json';
export const TERRACE = 'godAnimal/ss_bg_cj.jpg';
export const SEARCH_SCENE = 'godAnimal/ss_bg_cq.jpg';
