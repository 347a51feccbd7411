/** The pictures of the ladders, below "assets/ui/". */

export { sourceOf } from '#framework/res/paths';

/** The sheet of small pictures that all ladders share. */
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

/** The sheet of the league's small pictures. */
export const LEAGUE_SHEET = 'kfLol.json';
/** How many silhouettes take turns while an opponent is sought. */
export const SHADOWS = 8;

export const PASS_BANNER = 'gradeZL/kf_bg_jjzl.webp';

/** The large badge that all divisions with this `prefix` share, below "assets/icon/". */
export const badgeOf = (prefix: number) => `kflol/kf_icon_dw${prefix}.png`;
/** The small badge that all divisions with this `prefix` share, below "assets/icon/". */
export const smallBadgeOf = (prefix: number) => `kflol/kf_icon_dwx${prefix}.png`;

/** The effect id of the light behind a badge. */
export const badgeEffect = (prefix: number) => 1000229 + prefix;
