import assert from 'node:assert';
import { GameServer } from '#server/core/GameServer';
import { POPULATION } from '#server/core/population/Population';
import { Session } from '#server/core/Session';
import { Store } from '#server/core/Store';
import { features } from '#server/features';
import { enterRecord, loginRecord, requestFrame, TestPlayer } from '#test/support/TestPlayer';
import { type Bench, processCost, stepsFigure } from './measure';
import { withPlayer } from './withPlayer';

const ACCOUNT = 'bench';
/** The lowest level that asks for the boards. It has little else to ask for, so they weigh the most. */
const LEVEL = '设等级 4';
const ENTER = 10006;
const BOARD = 15001;

const idOf = (frame: Buffer) => frame.readUInt16LE(4);

/** What the real client sends once it has entered. */
const requestsOnEntering = () =>
  withPlayer(async (player) => {
    const frames: Buffer[] = [];
    player.page.on('websocket', (socket) => socket.on('framesent', ({ payload }) => frames.push(Buffer.from(payload))));
    await player.enter({ account: ACCOUNT, commands: [LEVEL] });
    await player.logInAgain();
    await player.wait(1000);
    return frames.slice(frames.findLastIndex((frame) => idOf(frame) === ENTER) + 1);
  });

function entering(requests: readonly Buffer[]): () => void {
  const time = Date.parse('2030-03-04T10:00:00');
  const game = new GameServer({ file: ':memory:', features, now: () => time, seed: 1 });
  const player = new TestPlayer(game);
  player.enter(ACCOUNT);
  player.command(LEVEL);
  const login = [requestFrame(10000, loginRecord(ACCOUNT)), requestFrame(ENTER, enterRecord(player.role.rid))];
  return () => {
    const session = new Session(game, { send() {}, close() {} });
    for (const frame of [...login, ...requests]) session.receive(frame);
    assert(session.roleId && game.sessions.has(session));
  };
}

/** Reading and parsing documents takes most of the time, but no steps. */
function countReads(work: () => unknown): number {
  const { read } = Store.prototype;
  let reads = 0;
  Store.prototype.read = function (...args) {
    reads++;
    return read.apply(this, args);
  };
  work();
  Store.prototype.read = read;
  return reads;
}

const bench: Bench = async () => {
  const requests = await requestsOnEntering();
  assert(requests.some((frame) => idOf(frame) === BOARD));
  const enter = entering(requests);
  const name = `Server: entering the game among ${POPULATION} simulated players`;
  return [
    stepsFigure(name, await processCost(enter), 850_000),
    { name, value: countReads(enter), atMost: 1110, unit: 'documents read', detail: `${requests.length} requests` },
  ];
};

export default bench;
