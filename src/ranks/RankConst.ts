import type { RecvRecord } from '#net/protocol';

/** The boards that 15001 takes. */
export const RankType = {
  /** Fighting power. */
  fc: 2,
  campagin: 3,
  /** The tower. */
  runningMan: 4,
  endlessTrial: 5,
  guild: 6,
  arena: 7,
  taxes: 8,
  warlords: 9,
  /** The activities that count quick fights, travels and the rescue's points. */
  quick: 10,
  travel: 11,
  expedition: 12,
  /** The imperial tomb. */
  adventure: 13,
  /** The luck beast. */
  propitious: 14,
  /** The tomb's activity. */
  maoxian: 15,
  /** The secret realms. */
  fairyland: 16,
  heroTop: 17,
  /** Across servers: heroes of ten stars and more. */
  kfHeroTop: 18,
  godAnimal: 19,
  /** Across servers: artifacts by their stars. */
  kfGodAnimal: 20,
  /** The four-kingdom roads. */
  singCamp_wei: 21,
  singCamp_shu: 22,
  singCamp_wu: 23,
  singCamp_qun: 24,
} as const;

/** How many a cross-server board lists. */
export const CROSS_BOARD_SIZE = 50;

export type RankBoard = RecvRecord<15001>;
export type RankRow = RankBoard['list'][number];
export type RankExtra = RankRow['extra'][number];

export const PAGE_ROWS = 100;

/** How many rows a board's own view lists. */
export const rowsInFull = (type: number) => (type === RankType.taxes ? 2 * PAGE_ROWS : PAGE_ROWS);

export const HOME_BOARDS = [RankType.campagin, RankType.runningMan, RankType.endlessTrial, RankType.guild, RankType.fc];
export const CROSS_BOARDS = [RankType.kfHeroTop, RankType.kfGodAnimal];

export type CrossType = (typeof CROSS_BOARDS)[number];

/** Only the first places of the hub's boards can be worshipped. */
export const canWorship = (type: number): boolean => [...HOME_BOARDS, ...CROSS_BOARDS].some((each) => each === type);

/** A cross-server row's `desc`, and the value of its player's setting, while the showcase is hidden. */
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

/** The view of each board that has one here. */
export const BOARD_VIEWS: Partial<Record<number, (typeof boardViews)[keyof typeof boardViews]>> = boardViews;

/** Of the hub's banners. A cross-server one has a stage above. */
export const PANEL_SIZE = { width: 584, height: 140, crossHeight: 362 };
