import type { PassTaskRow } from '#kit/pass/tables';
import { EType } from './AcvConst';

/**
 * Things that a player can do again and again, and that achievements and tasks count. The value is the link to the
 * place where the player can do it.
 */
export const COUNTED_DEEDS = {
  /** Logins, counted once a day. */
  login: EType.login,
  signIn: EType.login,
  dailyTask: EType.none,
  /** The recharged amount, in yuan. */
  recharge: EType.aChg,
  /** Days on which the player has recharged. */
  rechargeDay: EType.aChg1,
  spendGold: EType.none,

  stageFight: EType.lvPs,
  idleCollect: EType.lvPs,
  quickIdle: EType.qckF,
  /** Hero draws of any kind. */
  recruit: EType.hStH,
  /** Draws of famous heroes, which also count as `recruit`. */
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

  /** Dispatches of heroes, of any rarity. */
  travel: EType.tvlLs,
  /** Dispatches whose rarity is purple or better. On a dispatch, heroes travel for a reward. */
  purpleTravel: EType.tvlLs1,
  /** Dispatches whose rarity is orange or better. On a dispatch, heroes travel for a reward. */
  orangeTravel: EType.tvlLs3,
  treasureHunt: EType.treasure,
  advancedHunt: EType.treasure,
  diceRoll: EType.yytx,
  jadeDig: EType.hdys1,

  tombFight: EType.dhhl,
  /** Victories over the leader of a floor in the imperial tomb. */
  tombClear: EType.dhhl,
  mazeFight: EType.maze,
  mazeClear: EType.maze2,
  eightGatesFight: EType.none,
  warlordsBet: EType.warlord,
  siegeFight: EType.none,
  siegeKill: EType.none,
  /** Days on which one of the player's teams in the siege is away from the home city. */
  siegeMarch: EType.none,
  /** Cities in the siege that the player's side has won or defended with one of the player's teams. */
  siegeVictory: EType.none,
  horseDraw: EType.hdzm,
  taxLevy: EType.taxesLevy,
} as const;

/**
 * Values such as the level or the power. The highest one that the player has reached so far counts. Each has the link
 * to the place where the player can raise it.
 */
export const RECORD_DEEDS = {
  level: EType.lv,
  power: EType.fval,
  stage: EType.lvPs,
  heroLevel: EType.heroLv,
  heroStar: EType.hdjxwj,
  veinLevel: EType.lmcw,
  vipLevel: EType.aChg,
  /** How many month cards the player has at the same time. */
  monthCards: EType.atvMth,
  friends: EType.hFrn,
  /** The value is 1 as soon as the player has joined or founded a guild. */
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

/** The link for the go button of a goal that counts this deed. */
export const linkOf = (deed: Deed): EType => ({ ...COUNTED_DEEDS, ...RECORD_DEEDS })[deed];

/** A task of a pass, with the deed that it counts. */
export interface PassDeedRow extends PassTaskRow {
  deed: Deed;
}
