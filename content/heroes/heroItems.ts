/** The ids of the hero items that other features give and sell. The fragments of a hero have the hero's own id. */

export const CARD_STARS = [3, 4, 5, 6, 9] as const;

/** A card that can replace any hero of its star as material for a star-up. */
export const starUpCard = (star: (typeof CARD_STARS)[number]) => 3600000 + star;

/** How many fragments make a hero, by the hero's star. */
export const FRAGMENTS_PER_HERO: Record<number, number> = { 1: 5, 2: 10, 3: 20, 4: 30, 5: 50 };
