import type { RecvRecord } from '#net/protocol';

/** The rankings that request 15001 can ask for. */
export const RankType = {
  /** The ranking by the players' power. */
  fc: 2,
  campagin: 3,
  /** The ranking by floors reached in the tower. */
  runningMan: 4,
  endlessTrial: 5,
  guild: 6,
  arena: 7,
  taxes: 8,
  warlords: 9,
  /** The ranking of the activity that counts quick idles. */
  quick: 10,
  /** The ranking of the activity that counts dispatches of heroes. */
  travel: 11,
  /** The ranking of the activity that counts victories over guards in the maze. */
  expedition: 12,
  /** The ranking of the imperial tomb. */
  adventure: 13,
  /** The ranking of the luck beast. */
  propitious: 14,
  /** The ranking of a timed activity in the imperial tomb. */
  maoxian: 15,
  /** The ranking of the secret realms. */
  fairyland: 16,
  heroTop: 17,
  /** The cross-server ranking of heroes with ten stars or more. */
  kfHeroTop: 18,
  godAnimal: 19,
  /** The cross-server ranking of artifacts by their stars. */
  kfGodAnimal: 20,
  /** The rankings by floors reached on the four-kingdom roads: one for each realm. */
  singCamp_wei: 21,
  singCamp_shu: 22,
  singCamp_wu: 23,
  singCamp_qun: 24,
} as const;

/** How many players a cross-server ranking lists. */
export const CROSS_BOARD_SIZE = 50;

export type RankBoard = RecvRecord<15001>;
export type RankRow = RankBoard['list'][number];
export type RankExtra = RankRow['extra'][number];

export const PAGE_ROWS = 100;

/** How many rows the view of a ranking lists. */
export const rowsInFull = (type: number) => (type === RankType.taxes ? 2 * PAGE_ROWS : PAGE_ROWS);

export const HOME_BOARDS = [RankType.campagin, RankType.runningMan, RankType.endlessTrial, RankType.guild, RankType.fc];
export const CROSS_BOARDS = [RankType.kfHeroTop, RankType.kfGodAnimal];

export type CrossType = (typeof CROSS_BOARDS)[number];

/**
 * Whether players can worship the first place of this ranking. This is only possible for rankings in the main ranking
 * window.
 */
export const canWorship = (type: number): boolean => [...HOME_BOARDS, ...CROSS_BOARDS].some((each) => each === type);

/**
 * Marks a player who hides the heroes or artifacts that count for the cross-server rank. This is the value of the
 * player's setting, and the `desc` of the player's row in the ranking.
 */
export const HIDDEN = 'hidden';
export const hideKey = (type: CrossType) => `kf_rank_${type}` as const;

const boardViews = {
  [RankType.fc]: 'rankFcUi',
  [RankType.campagin]: 'rankCampaginUi',
  [RankType.runningMan]: 'rankRunningManUi',
  [RankType.endlessTrial]: 'rankEndlessTrailUi',
  [RankType.guild]: 'rankGuildUi',
  [RankType.arena]: 'rankArenaUi',
  [RankType.taxes]: 'rankTaxesUi',
  [RankType.warlords]: 'rankWarlordsUi',
  [RankType.quick]: 'rankQuickUi',
  [RankType.travel]: 'rankTravelUi',
  [RankType.expedition]: 'rankFireUi',
  [RankType.maoxian]: 'rankMaoXianUi',
  [RankType.kfHeroTop]: 'rankCrossHeroViewUi',
  [RankType.kfGodAnimal]: 'rankCrossGodAnimalViewUi',
} as const;

/** The view of each ranking. Rankings that other features show are not listed. */
export const BOARD_VIEWS: Partial<Record<number, (typeof boardViews)[keyof typeof boardViews]>> = boardViews;

/**
 * The size of a ranking's banner in the main window. Banners of cross-server rankings are higher, since they have a
 * stage above.
 */
export const PANEL_SIZE = { width: 584, height: 140, crossHeight: 362 };
