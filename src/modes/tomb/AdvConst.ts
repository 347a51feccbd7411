import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { BASE_ID_GOLD, BASE_ID_ICON } from '#items/PropsConst';
import type { RecvRecord } from '#net/protocol';

export type AdvMainData = RecvRecord<11060>;
export type AdvGridCell = AdvMainData['grid_list'][number];
export type AdvPartyHero = AdvMainData['hero_list'][number];
export type AdvGoods = RecvRecord<11061>['list'][number];

/** What a cell holds. The types 1 to 4 are the guards, by their level. */
export const CellType = {
  rubble: 5,
  spring: 7,
  buff: 8,
  quiz: 9,
  richQuiz: 10,
  talk: 14,
  event: 15,
  box: 17,
  key: 18,
  lifePotion: 19,
  soulPotion: 20,
  token: 21,
  morra: 22,
  gather: 23,
  merchant: 24,
  wheel: 25,
  leader: 100,
  stairs: 99999,
} as const;

/** What the player can find on an `event` cell: one picture for each text in `FINDS`, in the same order. */
export const FIND_ICONS: readonly number[] = [CellType.event, 16];

/** The board has five rows of five cells, which are numbered from 1. */
export const SIDE = 5;
export const LEADER_CELL = 13;
/** The cells of the four guards, by level from 1. */
export const GUARD_CELLS: readonly number[] = [17, 19, 9, 7];

/** Why the client asks for the state (11060): to enter the tomb, or only to refresh it. */
export const Sign = { enter: 1, refresh: 2 } as const;
export const Potion = { life: 1, soul: 2 } as const;
export type Potion = (typeof Potion)[keyof typeof Potion];

export const LAST_LAYER = 100;
export const PARTY_SIZE = 5;
/** After each reset of the tomb, players start this many layers below the highest one that they have ever reached. */
export const SETBACK = 7;
/** The share of a hero's health that a life potion restores. */
export const POTION_SHARE = 0.5;
/** The healers, who can't join the party. */
export const NFLS_SGC: readonly number[] = [105050, 205030, 305030, 405030];
/** The price of a soul potion in gold. */
export const BOSS_SGC = 30;
/** The most soul potions that can be bought at once. */
export const MOST_BOUGHT = 5;
export const QUESTIONS = 3;

export const KEY = 1001080;
/** The possible contents of a key box. */
export const BOX_PRIZES = [100020, 100030, 100040, 100050, 100060].map((base_id) => ({ base_id, num: 2 }));

export const STAKES = [
  { base_id: BASE_ID_ICON, num: 50_000 },
  { base_id: BASE_ID_ICON, num: 200_000 },
  { base_id: BASE_ID_GOLD, num: 50 },
  { base_id: BASE_ID_GOLD, num: 200 },
];
/** The hands of the morra game, numbered from 1. Each beats the next. */
export const HANDS = ['石头', '剪刀', '布'];

/** What each stack of a buff adds, in ten-thousandths. */
export const BUFF_STEP = 50;
export const BUFFS: Record<number, { text: string; attr: number; icon: number }> = {
  21101: { text: '伤害加成提升', attr: Attr.Player_dmg_enhance, icon: 22 },
  21201: { text: '攻击加成提升', attr: Attr.Player_dmg_per, icon: 53 },
  21301: { text: '闪避几率提升', attr: Attr.Player_evasion_pro_per, icon: 79 },
  21401: { text: '暴击几率提升', attr: Attr.Player_crit_pro_per, icon: 77 },
  21501: { text: '伤害减免提升', attr: Attr.Player_dmg_reduce, icon: 23 },
  21601: { text: '防御加成提升', attr: Attr.Player_defence_per, icon: 27 },
};

export const TombEffect = {
  stairs: 1000215,
  box: 1000216,
  slab: 1000217,
  crossSlab: 1000218,
  grandPrize: 1000226,
} as const;

export const TOMB_SCENE = 'tomb/dh_bg_dhhl1.jpg';
/** The address of a small picture. The picture of an event has the event's type as its name. */
export const tombPicture = (name: string | number) => `assets/icon/tomb/${name}.webp`;
/** The address of the banner at the top of a dialog, 552 x 200. */
export const tombBanner = (name: string) => `assets/ui/tomb/${name}.webp`;

export const RESET_TEXT = '皇陵已重置，请重新进入';
