/** The speeds of a fight. The second and third are two and three times the first, as the VIP levels promise. */
export const FIGHT_SPEEDS = [1.2, 2.4, 3.6] as const;
