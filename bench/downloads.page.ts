import { LoadCtrl } from '#framework/state/LoadCtrl';

/** Stops all loading ahead, as if the player had entered before the line was ever idle. */
export function fetchNothingAhead(): void {
  LoadCtrl.gInst().prefetchGame = () => {};
}
