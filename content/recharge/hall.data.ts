/** The yuan to be spent in the value shop for the hero gift. */
export const heroGiftPrice = 98;
