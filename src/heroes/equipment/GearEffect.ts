/** Effect ids for the gear screens. */
export const GearEffect = { rowSweep: 1000096, destinyUp: 1000312 } as const;
