/** What the city and the main frame ask of the modes and activities. Their modules fill it with `fillPort`. */
export const hubPort = {
  isArenaRed: (): boolean => false,
  /** Whether a tax can be levied. */
  isTaxRed: (): boolean => false,
};
