import type { RecvRecord } from '#net/protocol';
import type { DungeonBaseRow } from '../tables';

/** The `type` of a dungeon in messages and tables. */
export const dailyDungeonType = {
  /** The tower. */
  runningMan: 1,
  coin: 2,
  exp: 3,
  hero: 4,
  /** The resource dungeon with materials for divine weapons. */
  shenqi: 5,
  /** The resource dungeon with silk bags. */
  fuwen: 6,
  /** The secret realms. */
  fairyland: 7,
  /** The four-kingdom road of Wei. The roads of the other three realms have the next numbers. */
  singCamp_wei: 8,
  singCamp_shu: 9,
  singCamp_wu: 10,
  singCamp_qun: 11,
} as const;

/** The tabs in the window of the resource dungeons. */
export const dailyDungeonPage = { coin: 0, exp: 1, hero: 2, shenqi: 3, fuwen: 4 } as const;
export const RESOURCE_NAMES = ['铜钱副本', '经验副本', '武将副本', '神兵副本', '锦囊副本'];
export const RESOURCE_TYPES = RESOURCE_NAMES.map((_, page) => dailyDungeonType.coin + page);

/** The role level that opens each page. The sixth number is the level from which the secret realms have a red dot. */
export const dailyDungeonOpenLev = [15, 15, 18, 20, 56, 80];
export const runningManOpenLev = 16;

/** What the player does with an entry that has just been bought: nothing, a challenge or a sweep. */
export const buyType = { nothing: 0, tiaozhan: 1, saodang: 2 } as const;

/** The realms, as the secret realms and the roads number them. */
export const IFaCopyType = { wei: 1, shu: 2, wu: 3, qun: 4 } as const;
export const REALMS: readonly number[] = Object.values(IFaCopyType);
/** The names of the realms, as they occur in the names of pictures. */
export const IScCyStr = ['wei', 'shu', 'wu', 'qun'] as const;
export const ROAD_NAMES = ['大魏之路', '蜀汉之路', '东吴之路', '群雄之路'];
/** The weekdays on which each secret realm is open, from 1 for Monday. */
export const REALM_DAYS = [
  [1, 3, 5, 7],
  [2, 4, 6, 7],
  [1, 3, 5, 7],
  [2, 4, 6, 7],
];
/** The weekdays on which each of the four-kingdom roads is open, from 1 for Monday. */
export const ROAD_DAYS = [
  [4, 6, 7],
  [1, 5, 7],
  [2, 6, 7],
  [3, 5, 7],
];

/** The highest floor that the screen of the tower or a road lists. */
export const GGZJ_MAX = 1200;

/** How many new floors of a four-kingdom road a player can pass in a day. */
export const ROAD_FLOORS_A_DAY = 20;
/** How many entries can be bought each day for the tower, and for each road. */
export const FLOOR_BUYS = 3;

export const DDSRED_EVT = 'DDSRED_EVT';
export const typeRedKey = (type: number) => `DDSRED_EVT_${type}`;

export type DungeonTypeState = RecvRecord<11004>;
export type FloorRecordInfo = RecvRecord<11015>;
export type RoadOverviewRow = RecvRecord<11021>['dungeon_list'][number];

/** The state of the award for passing a floor: ready to be claimed, not reached yet, or claimed. */
export const PassAward = { waiting: -2, ahead: -1, taken: 1 } as const;

export interface DungeonStageEntry {
  dungeon_cfg: DungeonBaseRow;
  is_pass: boolean;
  /** The state of the award for passing the stage, as a `PassAward`. */
  get_pass: number;
  /** Whether the stage is recommended to the player. */
  is_tuijian: boolean;
  /** The stage's position in the list of its dungeon type, from 1. */
  index: number;
}

/** The state of a dungeon type, prepared for its screens. */
export interface DungeonListView extends Omit<DungeonTypeState, 'dungeon_list' | 'his_list'> {
  /** How many entries are free each day. */
  day_count: number;
  /** The price of the next bought entry in gold; `undefined` if no more can be bought. */
  price: number | undefined;
  dungeon_data_list: DungeonStageEntry[];
  /** The index of the recommended stage in the list; -1 if there is none. */
  tuijian_index: number;
}

export interface DestinyProgress {
  /** How many road floors the player has passed in all. */
  num: number;
  /** How many floors the latest active destiny attribute needed; 0 if none is active. */
  nowDes: number;
  /** How many floors the next destiny attribute needs; the same as `nowDes` once all are active. */
  nextDes: number;
}

export interface DestinyStep {
  curNum: number;
  minNum: number;
  desc: string;
  isActive: boolean;
}

export interface DungeonEvents {
  /** The state of a dungeon type has changed. */
  EVT1: [view: DungeonListView];
  /** The window of the resource dungeons must show this page. */
  DDGNTA_EVT: [page: number];
  /** The popup of a floor has opened. */
  INRMCI_EVT: [dungeonId: number];
  /** The records of a floor have arrived, for its popup. */
  SCMD_11015: [info: FloorRecordInfo];
  /** The server has told whether the player has the secret-realm privilege. */
  EVT2: [isActive: boolean];
  /** The overview of the tower and the roads has arrived. */
  EVT5: [rows: RoadOverviewRow[], progress: DestinyProgress];
  /** The steps of the destiny attributes, for their popup. */
  EVT6: [steps: DestinyStep[]];
}
