export const EFundIds = { fundId1: 81, fundId2: 82 } as const;

/** The milestones of the old kind of fund: the days whose rewards it previews. */
export const MILESTONE_DAYS = [2, 3, 7, 14, 21, 28, 29];

/**
 * The `status` in reply 12303. `claiming` comes after the buying period, and only for players who have bought a fund.
 */
export const FundsStatus = { closed: 0, selling: 1, claiming: 2 } as const;

/** After this many terms, the funds offer the same rewards again. */
const NEW_TERMS = 4;

export const foldTerm = (term: number): number => (term > 0 ? ((term - 1) % NEW_TERMS) + 1 : 0);

export const NEEDS_CARD = '请先激活至尊月卡';
