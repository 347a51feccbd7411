export { sourceOf } from '#framework/res/paths';

/** The lamp-lit stage of the hero windows, below "assets/ui/". */
export const HERO_STAGE = 'hero/wj_pic_bj01.webp';
/** As high as the tallest phone needs it; a shorter one shows the lower part. */
export const HERO_STAGE_HEIGHT = 1260;
/** The lit cloth behind the puppets of a result or a preview. */
export const HERO_CLOTH = 'hero/wj_bg_sx.webp';
export const HERO_ALTAR = 'hero/wj_bg_fjdi.webp';
export const HERO_SHEET = 'hero.json';
/** Of the general's office and of the fusion. */
export const OFFICE_SHEET = 'generalOffice.json';
