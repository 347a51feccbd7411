/** The storeroom at the head of the bag window, below "assets/ui/". */
export const STOREROOM = 'backpack/bb_bg_di0.webp';
/** The forge of the compose window, and its sheet. */
export const FORGE = 'comb/tj_bg_1.webp';
export const COMPOSE_SHEET = 'comb.json';
