export { sourceOf } from '#framework/res/paths';

/** The lamp-lit stage of the hero windows, as a path below "assets/ui/". */
export const HERO_STAGE = 'hero/wj_pic_bj01.webp';
/**
 * The height of the picture `HERO_STAGE`, which is enough for the tallest phone. Shorter phones show only its lower
 * part.
 */
export const HERO_STAGE_HEIGHT = 1260;
/** The bright cloth behind the figures in a result or a preview. */
export const HERO_CLOTH = 'hero/wj_bg_sx.webp';
export const HERO_ALTAR = 'hero/wj_bg_fjdi.webp';
export const HERO_SHEET = 'hero.json';
/** The sprite sheet of the general's office and of the fusion screen. */
export const OFFICE_SHEET = 'generalOffice.json';
