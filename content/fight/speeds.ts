/** A fight's speed at each step. The later ones are twice and three times the first, as the VIP levels promise. */
export const FIGHT_SPEEDS = [1.2, 2.4, 3.6] as const;
