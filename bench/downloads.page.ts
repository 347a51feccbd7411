import { LoadCtrl } from '#framework/state/LoadCtrl';

/** As for a player who has entered before the line was idle. */
export function fetchNothingAhead(): void {
  LoadCtrl.gInst().prefetchGame = () => {};
}
