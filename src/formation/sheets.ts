/** The drill ground that the formations stand on. */
export const DRILL_GROUND = 'hero/wj_pic_bzdi.jpg';

/** What the formation screens load before they open. */
export const FORMATION_FILES = [DRILL_GROUND, 'embattle.json'];
