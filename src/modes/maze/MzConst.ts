import type { RecvRecord } from '#net/protocol';

export type MzBaseInfo = RecvRecord<20201>;
export type MzEvent = MzBaseInfo['event_list'][number];
export type MzGoods = RecvRecord<20213>['goods_list'][number];

/** The `op_type` of the request that chooses an event: what the player does there. */
export const EEvtOp = { gUp: 0, fight: 1, use: 2, lease: 3, shop: 4 } as const;
/**
 * The state of an event: not chosen, chosen, waiting until a relic is picked, finished, or destroyed because another
 * event was chosen.
 */
export const EEvtSt = { nSel: 0, seled: 1, isRm: 2, fns: 3, dsty: 4 } as const;
/** The types of events. The hero in a `lair` joins the player once he is beaten. */
export const EEvtTp = {
  guard: 1,
  senior: 2,
  tavern: 3,
  lair: 4,
  herb: 5,
  healer: 6,
  shop: 7,
  leader: 8,
  treasure: 10,
} as const;

export const FIGHT_NAMES: Record<number, string> = {
  [EEvtTp.guard]: '普通守卫',
  [EEvtTp.senior]: '高级守卫',
  [EEvtTp.leader]: '首领',
  [EEvtTp.treasure]: '宝藏守卫',
};

export const LAST_LAYER = 3;
export const OPEN_LEVEL = 30;
export const POTION = 29000010;
/** The share of each hero's health that the herb restores. */
export const HERB_SHARE = 0.5;

export const SWAP_TOKEN = 1000300;
export const SWAP_STAR = 5;
/** The base ids of the heroes that the swap token accepts. */
export const SGC5: readonly number[] = [105020, 105040, 305020];
/** The base ids of the heroes that the swap token gives. */
export const SWAP_RESULTS: readonly number[] = [405100, 205060, 305010];

export const MazeEffect = {
  exit: 1000293,
  choice: 1000296,
  destroyed: 1000297,
  step: 1000299,
  /** The light around the chosen relic. */
  relicFrame: 1000301,
  /** The effect id of the burst that plays when the player confirms the choice of a relic. */
  relicPicked: 1000302,
} as const;

export const mazeScene = (isHard: boolean) => `maze/dj_bg_di${isHard ? 2 : 1}.jpg`;
export const mazePicture = (name: string | number) => `assets/icon/maze/${name}.webp`;
export const mazeBanner = (name: string) => `assets/ui/maze/${name}.webp`;
