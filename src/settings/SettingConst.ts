export const SettingConst = {
  /** The step of the fight speed. */
  SET_RFSCALE: 'rfScale',
  SET_MUSIC: 'music',
  SET_SOUND: 'sound',
  /** "hidden" while the player hides the own entry of the cross-server hero or artifact board. */
  SET_RANK_KF_HERO: 'kf_rank_18',
  SET_RANK_KF_GODANIMAL: 'kf_rank_20',
  /** The quick modes of a treasure's strengthening and destiny pages. */
  SET_BQKSQH: 'bqksqh',
  SET_BQKSSJ: 'bqkssj',
  /** Bubbles in one row of the appearance window. */
  BUBBLE_MAX_NUM: 2,
} as const;

/** What the server keeps for the player as one JSON text. */
export interface PlayerSettings {
  rfScale?: number;
  music?: boolean;
  sound?: boolean;
  kf_rank_18?: string;
  kf_rank_20?: string;
  bqksqh?: number;
  bqkssj?: number;
}

/** A text that holds no JSON object counts as the settings of a new player. */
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

/** The most characters of what a player writes in a report or a questionnaire. */
export const MAX_WRITTEN = 200;

/** Naming the role in the tutorial counts as the first rename. */
export const FREE_RENAMES = 2;
export const RENAME_GOLD = 200;
