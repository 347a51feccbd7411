import type { NetMessage } from '#net/schema';
import { GameServer } from '#server/core/GameServer';
import type { Session } from '#server/core/Session';
import { DEVELOPER_COMMAND } from './pageTime';

const HEROES_CHANGED = 20002;
/** The commands that lock a hero or change its skin or soul. Their answer alone tells the client what has changed. */
const TELLING = new Set([20014, 20046, 20701, 20704]);
/** States that the server sends after every change, and that clients may rely on. */
const FOLLOWING = Object.values({
  tutorial: [11201],
  // 11001 also answers a challenge on the roads (11020).
  dungeons: [11001, 11004],
  tomb: [11060],
  shops: [12110],
  offers: [12310, 20301],
  dragonVein: [12601],
  arenas: [14201, 14211, 14214, 31820],
  passes: [19121, 19122],
  gifts: [19180, 19350, 19425],
  yearBeast: [19201],
  mine: [20101, 20110],
  maze: [20201, 20217, 20601],
  dice: [20501],
  siege: [19410, 31881, 31901, 31903, 31916],
}).flat();

const idOf = (frame: Uint8Array) => new DataView(frame.buffer, frame.byteOffset).getUint16(4, true);

/** Runs `work` without sending the player the messages that `isExtra` picks. */
function withhold(session: Session | undefined, isExtra: (id: number) => boolean, work: () => void): void {
  if (!session) return;
  const { send } = session;
  session.send = (frame) => {
    if (!isExtra(idOf(frame))) send.call(session, frame);
  };
  try {
    work();
  } finally {
    session.send = send;
  }
}

/**
 * A server that answers requests and pushes as little as possible. It does not push what the client can ask for,
 * neither along with an answer nor at midnight. It still pushes what the client cannot ask for, such as changes of the
 * role and the bag, and the `FOLLOWING` states after a request.
 */
export class TerseServer extends GameServer {
  protected override greet(roleId: number): void {
    withhold(
      this.sessionOf(roleId),
      (id) => this.answers(id),
      () => super.greet(roleId),
    );
  }

  protected override dispatch(session: Session, command: number, request: NetMessage): void {
    // A developer command sets up a scene, so the client gets all the messages that it causes. Commands that begin or
    // end an activity are an exception: as after a player's request, messages that the client can ask for are held
    // back.
    const isScene = command === DEVELOPER_COMMAND && !String(request.cmd).includes('活动');
    const isExtra = (id: number) => {
      if (id === command || isScene) return false;
      const isToldTwice = id === HEROES_CHANGED && TELLING.has(command);
      return isToldTwice || (this.answers(id) && !FOLLOWING.includes(id));
    };
    withhold(session, isExtra, () => super.dispatch(session, command, request));
  }

  private answers(command: number): boolean {
    return this.options.features.some(({ requests = {} }) => command in requests);
  }
}
