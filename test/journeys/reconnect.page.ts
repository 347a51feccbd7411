import { type ViewId, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

export function open(view: ViewId): void {
  ViewMgr.gInst().showView(view);
}

export const openStable = () => HeroCtrl.gInst().horseResolve.opHrsRsv();

/** The next request never reaches the server, as on a connection that is already dead. */
export function loseNextRequest(): void {
  const socket = WebSocket.prototype;
  const { send } = socket;
  socket.send = () => {
    socket.send = send;
  };
}
