/** Which cross-server modes keep their shop open. Their modules fill it with `fillPort`. */
export const shopPort = {
  isLeagueOpen: (): boolean => false,
  isRingOpen: (): boolean => false,
  isSiegeOpen: (): boolean => false,
};
