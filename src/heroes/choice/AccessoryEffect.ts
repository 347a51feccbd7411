/** Effect ids for the silk-bag and jade screens. */
export const AccessoryEffect = { jadeGrown: 1000288, rowSweep: 1000289, silkRing: 1000327 } as const;
