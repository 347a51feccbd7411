/** The forge of the compose window, below "assets/ui/", and its sheet. */
export const FORGE = 'comb/tj_bg_1.webp';
export const COMPOSE_SHEET = 'comb.json';
