import type { PassTaskRow } from '#kit/pass/tables';
import { EType } from './AcvConst';

/** What a player can do time and again, with the place where it is done. Each time adds to the count. */
export const COUNTED_DEEDS = {
  /** Once a day. */
  login: EType.login,
  signIn: EType.login,
  dailyTask: EType.none,
  /** In yuan. */
  recharge: EType.aChg,
  /** Once on each day with a purchase. */
  rechargeDay: EType.aChg1,
  spendGold: EType.none,

  stageFight: EType.lvPs,
  idleCollect: EType.lvPs,
  quickIdle: EType.qckF,
  /** A draw of any kind; the next counts only the famous ones. */
  recruit: EType.hStH,
  famousRecruit: EType.hStH1,
  limitedRecruit: EType.none,
  fiveStarHero: EType.hStH2,
  heroLevelUp: EType.heroLv,
  heroStarUp: EType.hdjxwj,
  heroResolve: EType.dieH,
  forge: EType.none,
  shopBuy: EType.none,
  marketBuy: EType.market,
  summon: EType.gnrlCs,
  heroSwap: EType.gnrlCs,
  weaponStrengthen: EType.godEqp,
  treasureStrengthen: EType.godEqp,
  tacticActivate: EType.zfMain,
  tacticSlot: EType.zfLock,
  atticRaise: EType.atticOp,
  atticStar: EType.atticUp,

  friendGift: EType.frnGf,
  chat: EType.none,
  worship: EType.rankFight,
  artifactSearch: EType.hdsq,

  dungeon: EType.dayT,
  towerFight: EType.trn,
  roadFight: EType.sgzl,
  secretRealmFight: EType.jzmj,
  endlessFight: EType.heroFar,

  arenaFight: EType.araTms,
  arenaWin: EType.araP,
  leagueFight: EType.kfLol,
  leagueWin: EType.kfLol,
  ringFight: EType.none,
  teamArenaFight: EType.none,

  guildRite: EType.gldFete,
  guildDungeonFight: EType.gldBs,
  guildDungeonKill: EType.kGldBs,
  guildHelp: EType.gdHelp,
  guildBossFight: EType.none,
  guildWarFight: EType.jGld,

  /** A dispatch of any rarity; the next two count only those of their colour or above. */
  travel: EType.tvlLs,
  purpleTravel: EType.tvlLs1,
  orangeTravel: EType.tvlLs3,
  treasureHunt: EType.treasure,
  advancedHunt: EType.treasure,
  diceRoll: EType.yytx,
  jadeDig: EType.hdys1,

  tombFight: EType.dhhl,
  /** A floor is left by way of its leader. */
  tombClear: EType.dhhl,
  mazeFight: EType.maze,
  mazeClear: EType.maze2,
  eightGatesFight: EType.none,
  warlordsBet: EType.warlord,
  siegeFight: EType.none,
  siegeKill: EType.none,
  /** A team sent to a city, and a city won or held with a team in it. */
  siegeMarch: EType.none,
  siegeVictory: EType.none,
  horseDraw: EType.hdzm,
  taxLevy: EType.taxesLevy,
} as const;

/** How far a player can come. The best so far stands. */
export const RECORD_DEEDS = {
  level: EType.lv,
  power: EType.fval,
  stage: EType.lvPs,
  heroLevel: EType.heroLv,
  heroStar: EType.hdjxwj,
  veinLevel: EType.lmcw,
  vipLevel: EType.aChg,
  /** How many are held at once. */
  monthCards: EType.atvMth,
  friends: EType.hFrn,
  /** 1 on joining or founding one. */
  guild: EType.jGld,
  arenaScore: EType.araP,
  leagueDivision: EType.kfLol,
  towerFloor: EType.trn,
  roadFloor: EType.sgzl,
  endlessStage: EType.heroFar1,
  tombFloor: EType.dhhl,
} as const;

export type CountedDeed = keyof typeof COUNTED_DEEDS;
export type RecordDeed = keyof typeof RECORD_DEEDS;
export type Deed = CountedDeed | RecordDeed;

/** The link of a goal's go button. */
export const linkOf = (deed: Deed): EType => ({ ...COUNTED_DEEDS, ...RECORD_DEEDS })[deed];

/** A pass's task, with the deed that counts towards it. */
export interface PassDeedRow extends PassTaskRow {
  deed: Deed;
}
