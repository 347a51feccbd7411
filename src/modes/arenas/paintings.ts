/** The art of the ladders, below "assets/ui/". */

export { sourceOf } from '#framework/res/paths';

/** Small pictures that all the screens share. */
export const ARENA_SHEET = 'arena.json';

export const Scene = {
  arena: 'arena/lt_bg_1.jpg',
  ring: 'sword/jm_bg_jmsd.jpg',
  league: 'kfLol/kf_bg_dw.jpg',
  kings: 'kfLol/kf_bg_wz.jpg',
  mirror: 'kfLol/kf_bg_jx.jpg',
  teams: 'dzrarena/kf_bg_wz.jpg',
  hub: 'crossFight/kf_bg_1.jpg',
} as const;

/** The shadows that stand in for an opponent who is still sought. */
export const LEAGUE_SHEET = 'kfLol.json';
export const SHADOWS = 8;

export const PASS_BANNER = 'gradeZL/kf_bg_jjzl.webp';

/** Below "assets/icon/": the badge of a family of divisions, large and small. */
export const badgeOf = (prefix: number) => `kflol/kf_icon_dw${prefix}.png`;
export const smallBadgeOf = (prefix: number) => `kflol/kf_icon_dwx${prefix}.png`;

/** The looping light behind a badge. */
export const badgeEffect = (prefix: number) => 1000229 + prefix;
