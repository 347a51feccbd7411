import type { RecvRecord } from '#net/protocol';
import type { DungeonBaseRow } from '../tables';

/** The `type` of a dungeon in messages and tables. */
export const dailyDungeonType = {
  /** The tower. */
  runningMan: 1,
  coin: 2,
  exp: 3,
  hero: 4,
  /** Divine weapons, and silk bags. */
  shenqi: 5,
  fuwen: 6,
  /** The secret realms. */
  fairyland: 7,
  /** The four-kingdom roads. */
  singCamp_wei: 8,
  singCamp_shu: 9,
  singCamp_wu: 10,
  singCamp_qun: 11,
} as const;

/** The tabs of the resource dungeon window. */
export const dailyDungeonPage = { coin: 0, exp: 1, hero: 2, shenqi: 3, fuwen: 4 } as const;
export const RESOURCE_NAMES = ['铜钱副本', '经验副本', '武将副本', '神兵副本', '锦囊副本'];
export const RESOURCE_TYPES = RESOURCE_NAMES.map((_, page) => dailyDungeonType.coin + page);

/** By page. The sixth is only for the red dot of the secret realms. */
export const dailyDungeonOpenLev = [15, 15, 18, 20, 56, 80];
export const runningManOpenLev = 16;

/** What follows a bought entry: nothing, a challenge or a sweep. */
export const buyType = { nothing: 0, tiaozhan: 1, saodang: 2 } as const;

/** The realm of a secret realm or a road. */
export const IFaCopyType = { wei: 1, shu: 2, wu: 3, qun: 4 } as const;
export const REALMS: readonly number[] = Object.values(IFaCopyType);
/** The realms in the names of pictures. */
export const IScCyStr = ['wei', 'shu', 'wu', 'qun'] as const;
export const ROAD_NAMES = ['大魏之路', '蜀汉之路', '东吴之路', '群雄之路'];
/** The weekdays on which each secret realm is open, and each road; Monday is 1. */
export const REALM_DAYS = [
  [1, 3, 5, 7],
  [2, 4, 6, 7],
  [1, 3, 5, 7],
  [2, 4, 6, 7],
];
export const ROAD_DAYS = [
  [4, 6, 7],
  [1, 5, 7],
  [2, 6, 7],
  [3, 5, 7],
];

/** The highest floor that the floor screen lists. */
export const GGZJ_MAX = 1200;

/** On each road, the floors that may be passed in a day; on each and the tower, the tries that can be bought. */
export const ROAD_FLOORS_A_DAY = 20;
export const FLOOR_BUYS = 3;

export const DDSRED_EVT = 'DDSRED_EVT';
export const typeRedKey = (type: number) => `DDSRED_EVT_${type}`;

export type DungeonTypeState = RecvRecord<11004>;
export type FloorRecordInfo = RecvRecord<11015>;
export type RoadOverviewRow = RecvRecord<11021>['dungeon_list'][number];

/** How a floor's pass award stands. */
export const PassAward = { waiting: -2, ahead: -1, taken: 1 } as const;

export interface DungeonStageEntry {
  dungeon_cfg: DungeonBaseRow;
  is_pass: boolean;
  /** A `PassAward`. */
  get_pass: number;
  /** Recommended. */
  is_tuijian: boolean;
  /** Its place in the list, from 1. */
  index: number;
}

/** The state of one dungeon type, as its screens draw it. */
export interface DungeonListView extends Omit<DungeonTypeState, 'dungeon_list' | 'his_list'> {
  /** Free entries a day. */
  day_count: number;
  /** The gold for the next bought entry. */
  price: number | undefined;
  dungeon_data_list: DungeonStageEntry[];
  /** The position of the recommended stage; -1 for none. */
  tuijian_index: number;
}

export interface DestinyProgress {
  /** The road floors passed, and the thresholds below and above. */
  num: number;
  nowDes: number;
  nextDes: number;
}

export interface DestinyStep {
  curNum: number;
  minNum: number;
  desc: string;
  isActive: boolean;
}

export interface DungeonEvents {
  /** The state of a type has changed. */
  EVT1: [view: DungeonListView];
  /** The resource window is to show this page. */
  DDGNTA_EVT: [page: number];
  /** The challenge popup's floor. */
  INRMCI_EVT: [dungeonId: number];
  /** The records of the challenge popup's floor. */
  SCMD_11015: [info: FloorRecordInfo];
  /** The secret-realm privilege is known. */
  EVT2: [isActive: boolean];
  /** The overview of the tower and the roads. */
  EVT5: [rows: RoadOverviewRow[], progress: DestinyProgress];
  /** For the destiny popup. */
  EVT6: [steps: DestinyStep[]];
}
