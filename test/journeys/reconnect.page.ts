import { type ViewId, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

export function open(view: ViewId): void {
  ViewMgr.gInst().showView(view);
}

export const openStable = () => HeroCtrl.gInst().horseResolve.opHrsRsv();

/** Loses the next request, as a connection does that is already dead. */
export function loseNextRequest(): void {
  const socket = WebSocket.prototype;
  const { send } = socket;
  socket.send = () => {
    socket.send = send;
  };
}
