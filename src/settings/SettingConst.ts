export const SettingConst = {
  /** The number of the fight speed that the player has chosen, counted from 1. */
  SET_RFSCALE: 'rfScale',
  SET_MUSIC: 'music',
  SET_SOUND: 'sound',
  /** "hidden" if the player keeps their heroes hidden in the cross-server hero ranking. */
  SET_RANK_KF_HERO: 'kf_rank_18',
  /** "hidden" if the player keeps their artifacts hidden in the cross-server artifact ranking. */
  SET_RANK_KF_GODANIMAL: 'kf_rank_20',
  /** Whether the page for strengthening treasures is in its quick mode. */
  SET_BQKSQH: 'bqksqh',
  /** Whether the page for a treasure's destiny is in its quick mode. */
  SET_BQKSSJ: 'bqkssj',
  /** How many chat bubbles the appearance window shows side by side. */
  BUBBLE_MAX_NUM: 2,
} as const;

/** The settings that the server keeps for the player, as one JSON text. */
export interface PlayerSettings {
  rfScale?: number;
  music?: boolean;
  sound?: boolean;
  kf_rank_18?: string;
  kf_rank_20?: string;
  bqksqh?: number;
  bqkssj?: number;
}

/** Reads the saved settings. A text without a JSON object counts as empty settings, like those of a new player. */
export function parseSettings(text: string): PlayerSettings {
  try {
    const settings = JSON.parse(text);
    return settings instanceof Object && !Array.isArray(settings) ? settings : {};
  } catch {
    return {};
  }
}

export const DAILY_REPORTS = 10;
export const REPORT_REASONS = ['广告刷屏', '辱骂他人', '昵称不雅', '诈骗信息', '使用外挂', '其他违规'];

export const BugKind = { fault: 2, suggestion: 3 } as const;

/** The most characters that a player can write in a report or a questionnaire. */
export const MAX_WRITTEN = 200;

/** How many renames are free. The first one is used up when the player chooses a name in the tutorial. */
export const FREE_RENAMES = 2;
export const RENAME_GOLD = 200;
