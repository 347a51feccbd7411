import type { int64 } from '#net/protocol';

const STRANGER = 2;

/** What the role record tells the features and asks of them. The app fills it with `fillPort`. */
export const rolePort = {
  /** The city's activity buttons, once the role is known. */
  initShowBtnList: (): void => {},
  showArenaRed: (): void => {},
  /** The idle campaign's challenge button and its quick-idle red dot. */
  comfirmUpdateChanllageView: (): void => {},
  updateQuickRedPoint: (): void => {},
  /** The dragon veins' red dot. */
  chkDgnRed: (): void => {},
  rechargeChange: (_chargedToday: number): void => {},
  /** Asks for the league's battle pass. */
  sd19158: (): void => {},
  /** Asks for the pushed gift offer. */
  sd12310: (): void => {},
  closeChangeNameView: (): void => {},

  /** Opens the view "roleInfoUi", which then hears the card as `EVT9`. */
  openRoleCard: (): void => {},
  getFriendType: (_id: int64): number => STRANGER,
  divisionName: (_level: number): string | undefined => undefined,
};
