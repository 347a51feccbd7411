/** The two caskets of the eight-day rewards. */
export const ORANGE_SET = 2001610;
export const SILK_CASKET = 2001620;

/** The first grade of orange equipment. */
export const ORANGE_GRADE = 6;
