import assert from 'node:assert';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { Status } from '#modes/tournaments/WarlordsConst';
import { GameServer } from '#server/core/GameServer';
import { POPULATION } from '#server/core/population/Population';
import { Session } from '#server/core/Session';
import { Store } from '#server/core/Store';
import { features } from '#server/features';
import { enterRecord, loginRecord, requestFrame, TestPlayer } from '#test/support/TestPlayer';
import { type Bench, processCost, stepsFigure } from './measure';
import { withPlayer } from './withPlayer';

const ACCOUNT = 'bench';
/**
 * The lowest level at which the client asks for the rankings. At this level it asks for little else, so the rankings
 * have the most weight.
 */
const LEVEL = '设等级 4';
const ENTER = 10006;
const HEARTBEAT = 10010;
const BOARD = 15001;

const idOf = (frame: Buffer) => frame.readUInt16LE(4);

/** Records what the real client sends after entering the game. */
const requestsOnEntering = () =>
  withPlayer(async (player) => {
    const frames: Buffer[] = [];
    player.page.on('websocket', (socket) => socket.on('framesent', ({ payload }) => frames.push(Buffer.from(payload))));
    await player.enter({ account: ACCOUNT, commands: [LEVEL] });
    await player.logInAgain();
    await player.wait(1000);
    return frames.slice(frames.findLastIndex((frame) => idOf(frame) === ENTER) + 1);
  });

function newGame(...commands: string[]) {
  const time = Date.parse('2030-03-04T10:00:00');
  const game = new GameServer({ file: ':memory:', features, now: () => time, seed: 1 });
  const player = new TestPlayer(game);
  player.enter(ACCOUNT);
  for (const command of commands) player.command(command);
  return { game, player };
}

function entering(requests: readonly Buffer[]): () => void {
  const { game, player } = newGame(LEVEL);
  const login = [requestFrame(10000, loginRecord(ACCOUNT)), requestFrame(ENTER, enterRecord(player.role.rid))];
  return () => {
    const session = new Session(game, { send() {}, close() {} });
    for (const frame of [...login, ...requests]) session.receive(frame);
    assert(session.roleId && game.sessions.has(session));
  };
}

/**
 * A heartbeat on a save in which a tournament has taken place: of all documents that players share, the tournament's is
 * the longest.
 */
function heartbeat(): () => void {
  const { player } = newGame(`设等级 ${EFunOpenLevel.warlords}`, '开启群雄逐鹿', '关闭群雄逐鹿');
  assert.equal(player.request(14241).status, Status.ended);
  return () => player.send(HEARTBEAT);
}

/** Counts documents read and their characters. Reading and parsing take most of the time, but no steps. */
function countReads(work: () => unknown) {
  const { read } = Store.prototype;
  const reads = { documents: 0, characters: 0 };
  Store.prototype.read = function (...args) {
    const json = read.apply(this, args);
    reads.documents++;
    reads.characters += json?.length ?? 0;
    return json;
  };
  work();
  Store.prototype.read = read;
  return reads;
}

const bench: Bench = async () => {
  const requests = await requestsOnEntering();
  assert(requests.some((frame) => idOf(frame) === BOARD));
  const enter = entering(requests);
  const onEntering = `Server: entering the game among ${POPULATION} simulated players`;
  const enteringSteps = stepsFigure(onEntering, await processCost(enter), 490_000);
  const { documents } = countReads(enter);
  const beat = heartbeat();
  const atHeartbeat = 'Server: a heartbeat after a tournament';
  return [
    enteringSteps,
    { name: onEntering, value: documents, atMost: 1110, unit: 'documents read', detail: `${requests.length} requests` },
    stepsFigure(atHeartbeat, await processCost(beat), 6100),
    { name: atHeartbeat, value: countReads(beat).characters, atMost: 5200, unit: 'characters read' },
  ];
};

export default bench;
