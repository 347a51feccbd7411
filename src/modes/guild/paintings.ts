/** The guild's pictures, below "assets/ui/", and its sounds. */

export { sourceOf } from '#framework/res/paths';

export const HALL_SCENE = 'guild/guild_main_bg.jpg';
export const DUNGEON_SCENE = 'guild/jt_bg_fuben.jpg';
export const BOSS_SCENE = 'guildWar/jt_bg_cj.jpg';
export const WAR_MAP = 'guildWar/jt_bg_jtz.jpg';
export const CITY_SCENE = 'guildWar/jt_bg_dabeijing.jpg';
export const LIST_BANNER = 'guild/jt_bg_liebiao.webp';
export const FETE_BANNER = 'guild/jt_bg_jisi.webp';

/**
 * The files of every screen in the guild tab. As all screens wait for the same files, they open in the order in which
 * they were asked for.
 */
export const GUILD_FILES = ['guild.json', HALL_SCENE];
export const WAR_SHEET = 'guildWar3.json';

export const GuildEffect = { finalChest: 1000048, skillUp: 1000049 } as const;
/** The sounds for a rite, for a raised skill and for an open war. */
export const GuildSound = { rite: 'guild/rite', skillUp: 'guild/skill', war: 'guild/war' } as const;
/** The effect ids of the fires in a besieged city: for a town, a city and the capital. */
export const CITY_EFFECTS = [1000242, 1000243, 1000241];
/** The pictures of the closed boxes of the war, by the box's type, from 1. */
export const BOXIC_SGC = ['jt_pic_bx2', 'jt_pic_bx01', 'jt_pic_bx1', 'jt_pic_bx0'];

/** Where each city stands: the centre of its lower edge, in a box of 672 x 760 in the middle of the war map. */
// biome-ignore format: places
export const CITY_PLACES = [
  [336, 290], [116, 180], [420, 116], [570, 280], [130, 356], [336, 476], [570, 456], [110, 610], [330, 680], [566, 640],
] as const;
