/** The art of the adventure modes, below "assets/ui/". */

export const HUB_SCENE = 'hero/ll_bg_1.jpg';

/** For an image's `source`. */
export const sourceOf = (file: string) => `assets/ui/${file}`;
