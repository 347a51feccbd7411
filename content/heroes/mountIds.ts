export const horseFragmentId = ({ id }: { id: number }) => id + 1_000_000;

/** The id of the item that grants a skin, for good or for seven days. */
export const skinItemId = (heroId: number, skin: number, isTimed = false) =>
  24_000_000 + heroId + 2 * (skin - 1) + Number(isTimed);

/** For how many days an item can activate a soul; 0 means for good. */
export const SOUL_DAYS = [0, 7] as const;

/** The id of the item that activates a soul. The item that does so for good has the soul's own id. */
export const soulItemId = ({ id }: { id: number }, days: (typeof SOUL_DAYS)[number] = 0) => id + days;
