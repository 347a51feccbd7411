/** What the city and the main frame ask of the modes and activities. Their modules fill it with `fillPort`. */
export const hubPort = {
  isArenaRed: (): boolean => false,
  /** Whether a tax can be levied. */
  isTaxRed: (): boolean => false,
  /** Whether a mode plays a show that ends in the reward popup, which a new guide must not cut short. */
  isShowRunning: (): boolean => false,
};
