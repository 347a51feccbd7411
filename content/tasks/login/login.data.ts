/** The lowest grade of orange equipment. */
export const ORANGE_GRADE = 6;
