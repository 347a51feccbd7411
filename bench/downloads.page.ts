import { LoadCtrl } from '#framework/state/LoadCtrl';

/** Stops all loading in advance, as if the player had entered before the connection was ever idle. */
export function fetchNothingAhead(): void {
  LoadCtrl.gInst().prefetchGame = () => {};
}
