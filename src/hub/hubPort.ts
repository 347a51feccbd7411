/** What the city and the main frame need from features in higher layers, which provide it with `fillPort`. */
export const hubPort = {
  isArenaRed: (): boolean => false,
  /** Whether the player can levy a tax now. */
  isTaxRed: (): boolean => false,
  /** Whether a feature is playing an animation that ends in the reward popup. A new guide must not cut it short. */
  isShowRunning: (): boolean => false,
  /** Opens the main screen of the heroes. */
  openHeroes(): void {},
  /** Opens the main screen of the campaign. */
  openCampaign(): void {},
  /** The current stage of the campaign; 0 until the first map has loaded. */
  stage: (): number => 0,
  /** Whether the army is marching on a city, where a fight will follow. */
  isMarching: (): boolean => false,
  isFighting: (): boolean => false,
  /** Shows the purchase offers that were held back until the player had read a result. */
  showOffers(): void {},
};
