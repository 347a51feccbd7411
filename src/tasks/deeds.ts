import type { PassTaskRow } from '#kit/pass/tables';
import { EType } from './AcvConst';

/**
 * Things that a player can do again and again. Each time adds to the count. The value is the link to the place where it
 * is done.
 */
export const COUNTED_DEEDS = {
  /** Counted once a day. */
  login: EType.login,
  signIn: EType.login,
  dailyTask: EType.none,
  /** The recharged amount, in yuan. */
  recharge: EType.aChg,
  /** Counted once on each day with a purchase. */
  rechargeDay: EType.aChg1,
  spendGold: EType.none,

  stageFight: EType.lvPs,
  idleCollect: EType.lvPs,
  quickIdle: EType.qckF,
  /** A draw of any kind. */
  recruit: EType.hStH,
  /** A draw of the famous kind, which also counts as `recruit`. */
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

  /** A dispatch of any rarity. */
  travel: EType.tvlLs,
  /** A dispatch that is purple or better. */
  purpleTravel: EType.tvlLs1,
  /** A dispatch that is orange or better. */
  orangeTravel: EType.tvlLs3,
  treasureHunt: EType.treasure,
  advancedHunt: EType.treasure,
  diceRoll: EType.yytx,
  jadeDig: EType.hdys1,

  tombFight: EType.dhhl,
  /** The leader of a floor has been defeated. */
  tombClear: EType.dhhl,
  mazeFight: EType.maze,
  mazeClear: EType.maze2,
  eightGatesFight: EType.none,
  warlordsBet: EType.warlord,
  siegeFight: EType.none,
  siegeKill: EType.none,
  /** Counted once on each day on which a team is away from the home city. */
  siegeMarch: EType.none,
  /** A city has been won or held with one of the player's teams in it. */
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
  /** The number of month cards held at the same time. */
  monthCards: EType.atvMth,
  friends: EType.hFrn,
  /** 1 once the player has joined or founded a guild. */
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
