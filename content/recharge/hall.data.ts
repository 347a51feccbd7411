/** How many yuan a player must spend in the value shop to get the hero gift. */
export const heroGiftPrice = 98;
