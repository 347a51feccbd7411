import type { int64 } from '#net/protocol';

const STRANGER = 2;

/** What the role record needs from the features. The app fills this in with `fillPort`. */
export const rolePort = {
  /** Updates the activity buttons of the city, once the role record has arrived. */
  initShowBtnList: (): void => {},
  showArenaRed: (): void => {},
  /** Updates the challenge button of the idle campaign. */
  comfirmUpdateChanllageView: (): void => {},
  /** Updates the red dot for quick idling. */
  updateQuickRedPoint: (): void => {},
  /** Updates the red dot of the dragon veins. */
  chkDgnRed: (): void => {},
  rechargeChange: (_chargedToday: number): void => {},
  /** Requests the state of the league's battle pass. */
  sd19158: (): void => {},
  /** Requests the state of the hero gift, which the player earns by spending. */
  sd12310: (): void => {},
  closeChangeNameView: (): void => {},

  /** Opens the view "roleInfoUi", which shows another player. The player's data follows with the event `EVT9`. */
  openRoleCard: (): void => {},
  getFriendType: (_id: int64): number => STRANGER,
  divisionName: (_level: number): string | undefined => undefined,
};
