/** A page tells its server the time by a developer command that only the server of journeys knows. */
import type { GameServer } from '#server/core/GameServer';

export const DEVELOPER_COMMAND = 10110;

const TIME = /^页面时间 (\d+)$/;

/** The id of the server's confirmation: an empty message that the game does not know. */
export const TIME_HEARD = 0xffff;

export const tellTime = (milliseconds: number) => `页面时间 ${Math.floor(milliseconds)}`;

/** Makes a class of game server that calls `setTime` whenever a page tells it the time. */
export function listeningForTime(Game: typeof GameServer, setTime: (milliseconds: number) => void): typeof GameServer {
  return class extends Game {
    override handle(...[session, command, request]: Parameters<GameServer['handle']>): void {
      const [, time] = (command === DEVELOPER_COMMAND && TIME.exec(String(request.cmd))) || [];
      if (time) {
        setTime(Number(time));
        session.send(Uint8Array.of(2, 0, 0, 0, TIME_HEARD & 0xff, TIME_HEARD >> 8));
      } else super.handle(session, command, request);
    }
  };
}
