import type { DisplayObject } from '#engine';
import { ModelBase } from '#framework';
import type { Amount } from '#items/tables';
import { buffs, effects, skills } from '#skills/tables';
import type { EFinghtExchangType } from './FightConst';
import type { FightRole } from './record';
import type { SideStatistics } from './statistics';

/** The player's experience before and after a fight. */
export interface ExpGain {
  curExp: number;
  maxExp: number;
  lastCurExp: number;
  /** If the player has gained a level, all the experience that the previous level needed; otherwise 0. */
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
  /** The year beast's difficulty after the fight. */
  hDif: number;
  /** By how much this fight has raised the year beast's difficulty. */
  cDif: number;
  /** The score that the player has gained by fighting the year beast. */
  gSc: number;
  /** Shows the buffs that this victory has unlocked. The result view adds this widget to itself. */
  buffs?: DisplayObject;
}

export interface FightEvents {
  /** A fight in the cross-server ring has ended. The ring's own screen shows the result. */
  ringResult: [won: boolean];
  /** The defeat view of a maze fight has opened. */
  mazeLost: [];
  /** Fills the ordinary victory view. Only a siege passes a `viewType`. */
  UPDATE_SUCCESS_RESULT_EVT: [result: FightResultInfo, viewType?: number];
  /** The result of a fight in the guild dungeon. */
  UPDATE_GUILD_DUNGEON_SUCCESS_RESULT_EVT: [result: RewardInfo];
  /** The result of a fight with the boss of the event gift hub. */
  UPDATE_HY_BOSS_RESULT_EVT: [result: RewardInfo];
  /** A result that shows nothing but rewards. */
  UPDATE_EXPEDITION_SUCCESS_RESULT_EVT: [result: RewardInfo];
  /** The result of a guild war fight. */
  FGT0_EVT: [result: RewardInfo, city?: { cityName: string }];
  /** The result of a fight with the year beast. */
  EVT0: [result: YearBeastResult];
  /** The rewards of a lost siege fight. */
  e1: [rewards: readonly Amount[]];
  /** The statistics of both sides have arrived. */
  INIT_COUNT_UI_EVT: [left: SideStatistics, right: SideStatistics];
  /** Selects a tab of the statistics, counted from 1. */
  SELECT_COUNT_EVT: [tab: number];
  /** Starts the countdown after which the defeat view closes by itself. */
  FIGHT_FAIL_START_TIME_EVT: [];
  /** Sets the defeat view's type, which decides what happens when it closes. */
  SET_FIGHT_FAIL_TYPE: [viewType: number];
  /** The two sides of a duel. Their names are needed to share the duel. */
  SET_FIGHT_EXCHANG_END_EVT: [roles: readonly FightRole[]];
  /**
   * Says which kind of duel has ended. For a guild boss challenge the values are damage and score, for a snatch only
   * the score.
   */
  SET_FIGHT_EXCHANG_TYPE: [kind: EFinghtExchangType, values?: { value1: number; value2?: number }];
}

/** The events of the result views. The methods give other features the table rows of skills, buffs and effects. */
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
