export const horseFragmentId = ({ id }: { id: number }) => id + 1_000_000;

/** The item that grants a skin for good, or for seven days. */
export const skinItemId = (heroId: number, skin: number, isTimed = false) =>
  24_000_000 + heroId + 2 * (skin - 1) + Number(isTimed);

/** For how many days a soul's items activate it; 0 is for good. */
export const SOUL_DAYS = [0, 7] as const;

/** The item for good has the soul's own id. */
export const soulItemId = ({ id }: { id: number }, days: (typeof SOUL_DAYS)[number] = 0) => id + days;
