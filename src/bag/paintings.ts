/** The picture of the forge in the smithy's window; the path is relative to "assets/ui/". */
export const FORGE = 'comb/tj_bg_1.webp';
/** The sheet of the smithy's window. */
export const COMPOSE_SHEET = 'comb.json';
