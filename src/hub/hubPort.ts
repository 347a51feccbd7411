/** What the city and the main frame ask of the features above them. Their modules fill it with `fillPort`. */
export const hubPort = {
  isArenaRed: (): boolean => false,
  /** Whether a tax can be levied. */
  isTaxRed: (): boolean => false,
  /** Whether a mode plays a show that ends in the reward popup, which a new guide must not cut short. */
  isShowRunning: (): boolean => false,
  /** The main screens of the heroes and of the campaign. */
  openHeroes(): void {},
  openCampaign(): void {},
  /** The campaign's stage; 0 before the first map. */
  stage: (): number => 0,
  /** Whether the army marches on a city, whose fight follows. */
  isMarching: (): boolean => false,
  isFighting: (): boolean => false,
  /** Shows the offers that have waited for a result to be read. */
  showOffers(): void {},
};
