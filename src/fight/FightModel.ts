import type { DisplayObject } from '#engine';
import { ModelBase } from '#framework';
import type { Amount } from '#items/tables';
import { buffs, effects, skills } from '#skills/tables';
import type { EFinghtExchangType } from './FightConst';
import type { FightRole } from './record';
import type { SideStatistics } from './statistics';

/** The role's experience before a fight and after it. */
export interface ExpGain {
  curExp: number;
  maxExp: number;
  lastCurExp: number;
  /** The full bar of the level before; 0 when the level did not change. */
  lastMaxExp: number;
}

export interface RewardInfo {
  awardsInfo?: readonly Amount[];
  /** The damage dealt to a boss. */
  hurt?: number;
}

export interface FightResultInfo extends ExpGain, RewardInfo {
  lv: number;
}

export interface YearBeastResult {
  /** The difficulty, the difficulty gained and the score gained. */
  hDif: number;
  cDif: number;
  gSc: number;
  /** The cells of the buffs that it has unlocked. The view takes them over. */
  buffs?: DisplayObject;
}

export interface FightEvents {
  /** For the ring, which shows its results itself. */
  ringResult: [won: boolean];
  /** The defeat view of a maze fight has opened. */
  mazeLost: [];
  /** The ordinary victory; a siege also names its fight type. */
  UPDATE_SUCCESS_RESULT_EVT: [result: FightResultInfo, viewType?: number];
  /** The result of a fight in the guild dungeon. */
  UPDATE_GUILD_DUNGEON_SUCCESS_RESULT_EVT: [result: RewardInfo];
  /** The result of a fight with the event's boss. */
  UPDATE_HY_BOSS_RESULT_EVT: [result: RewardInfo];
  /** The result of an expedition. */
  UPDATE_EXPEDITION_SUCCESS_RESULT_EVT: [result: RewardInfo];
  /** The result of a guild war fight. */
  FGT0_EVT: [result: RewardInfo, city?: { cityName: string }];
  /** The result of a fight with the year beast. */
  EVT0: [result: YearBeastResult];
  /** The rewards of a lost siege fight. */
  e1: [rewards: readonly Amount[]];
  /** The statistics of both sides have arrived. */
  INIT_COUNT_UI_EVT: [left: SideStatistics, right: SideStatistics];
  /** A tab of the statistics, counted from 1. */
  SELECT_COUNT_EVT: [tab: number];
  /** The defeat view is to close by itself. */
  FIGHT_FAIL_START_TIME_EVT: [];
  /** The fight type that the defeat view closes with. */
  SET_FIGHT_FAIL_TYPE: [viewType: number];
  /** The two sides of a duel, for sharing it. */
  SET_FIGHT_EXCHANG_END_EVT: [roles: readonly FightRole[]];
  /** The values are damage and score for a guild boss challenge, and the score alone for a snatch. */
  SET_FIGHT_EXCHANG_TYPE: [kind: EFinghtExchangType, values?: { value1: number; value2?: number }];
}

/** The events of the result views, and the fight's tables as other features read them. */
export class FightModel extends ModelBase<FightEvents> {
  getSkillData(skillId: number) {
    return skills.row(skillId);
  }

  getBuffData(buffId: number) {
    return buffs.row(buffId);
  }

  getEffectData(effectId: number | string) {
    return effects.row(effectId);
  }
}
