/** Whether the shops of the cross-server modes are open. The modes' modules provide these functions with `fillPort`. */
export const shopPort = {
  isLeagueOpen: (): boolean => false,
  isRingOpen: (): boolean => false,
  isSiegeOpen: (): boolean => false,
};
