/** The painting of the drill ground on which the formations stand. */
export const DRILL_GROUND = 'hero/wj_pic_bzdi.jpg';

/** The files that the formation screens load before they open. */
export const FORMATION_FILES = [DRILL_GROUND, 'embattle.json'];
