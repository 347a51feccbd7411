/** Numbers of the artifacts. */
export const GAConst = {
  /** Deploy positions. */
  MPOS_SGC: 6,
  /** The most stars of an artifact that is not transformed. */
  MSTLV_SGC: 5,
  /** The most pieces in the furnace. */
  RMN_SGC: 8,
} as const;

/** Whom the resolve screen serves: artifacts, or war horses. */
export const EUiT = { ui0: 0, ui1: 1 } as const;

/** The pages of the resolve screen. Only horses have the third. */
export const ResolvePage = { whole: 1, fragments: 2, rebirth: 3 } as const;

/** The pages of the main window: level, star, transform and assist. */
export type GAPage = 'levUp' | 'starUp' | 'huanxing' | 'xiezhen';

/** The lists of artifacts: all that are owned, those for a position, and those that may assist it. */
export const EGodAnimalListUiType = { myAnimal: 0, animalList: 1, xiezhen: 2 } as const;

export const PairStatus = { unready: 0, ready: 1, activated: 2 } as const;

/** The stars that a transform needs. From this star on the transformed skill is the stronger. */
export const TRANSFORM_STARS = 3;
/** An artifact acts at most once in so many rounds of a fight. */
export const ARTIFACT_REST = 3;
/** The role level from which several levels can be bought at once. */
export const QUICK_LEVEL_FROM = 130;
/** What the search privilege leaves of the gold prices. */
export const PRIVILEGE_SHARE = 0.8;
/** The one kind of search. */
export const SEARCH_TYPE = 1;
/** The artifact that only the search of the higher levels gives. */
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

/** Below "assets/ui/". */
export const GA_SHEET = 'godAnimal.json';
export const TERRACE = 'godAnimal/ss_bg_cj.jpg';
export const SEARCH_SCENE = 'godAnimal/ss_bg_cq.jpg';
