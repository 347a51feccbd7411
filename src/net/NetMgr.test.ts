/*
 * Runs `NetMgr` on a fake socket, with a clock that the tests move by hand. `open` connects,
 * `arrive` delivers bytes, and a step of the clock is needed before a message is handled.
 * Handlers, events and reports all write to `log`, which `ticks` empties after each tick, so the
 * nested arrays show what happened in which tick. `wire` is the socket made last, and its `sent`
 * holds the ids of the requests in order.
 */
import { Buffer } from 'node:buffer';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock, host } from '#engine';
import { onReport } from '#engine/report';
import { writeFrame } from './frames';
import { NetMgr } from './NetMgr';
import { GProtoRecvMsg, type RecvId, type ReplyRecord } from './protocol';

/** Stands in for the browser's `WebSocket`. */
class FakeSocket {
  readonly OPEN = 1;
  readyState = 0;
  sent: number[] = [];
  declare onopen: () => void;
  declare onmessage: (event: { data: ArrayBuffer }) => void;
  declare onclose: () => void;

  constructor(readonly address: string) {
    // `NetMgr` causes the socket to be made, so this is how a test gets hold of it.
    wire = this;
  }

  send(bytes: Uint8Array) {
    // The command follows the four bytes of the length. The bytes 64, 47 give 64 + 47 × 256 =
    // 12096.
    this.sent.push(Buffer.from(bytes).readUInt16LE(4));
  }

  close() {
    // Closing only begins here. `onclose` is called separately, as it comes later in a browser.
    this.readyState = CLOSING;
  }
}

const CLOSING = 2;
let wire: FakeSocket;
let net: NetMgr;
let log: unknown[];
let stopReports: () => void;

const frame = <Id extends RecvId>(id: Id, record: ReplyRecord<Id>) => writeFrame(id, GProtoRecvMsg[id]!, record)!;
const tip = (msg: string) => frame(12096, { msg });
/**
 * Joins the pieces into one delivery, which may hold several frames or just a part of one.
 */
const arrive = (...pieces: (Uint8Array | number[])[]) =>
  wire.onmessage({ data: Uint8Array.from(pieces.flatMap((piece) => [...piece])).buffer });

function open(): void {
  // Connecting overwrites `wire`, so the earlier socket must be kept for its late close event.
  const last = wire;
  net.connectServer();
  wire.readyState = wire.OPEN;
  wire.onopen();
  // On a dead connection, the browser takes a while to report that the socket has closed.
  if (last?.readyState === CLOSING) last.onclose();
}

/** Runs some ticks, and returns what each of them has logged. */
const ticks = (count: number) =>
  Array.from({ length: count }, () => {
    clock.step();
    return log.splice(0);
  });

beforeEach(() => {
  log = [];
  vi.stubGlobal('WebSocket', FakeSocket);
  stopReports = onReport(({ message }) => log.push(message));
  net = new NetMgr();
  net.setServerIpAndPort('game.example', 9000);
  // This is the first handler of 12096, so it is the one that counts. It logs null if the message
  // came without readable data.
  net.addNetEventListener(12096, ({ netData }) => log.push(netData?.msg ?? null));
  net.on('socketclose', () => log.push('closed'));
});

afterEach(() => {
  stopReports();
  // The constructor adds ticks to the shared clock. Without this, the manager of one test would go
  // on running in the next.
  clock.offOwner(net);
  vi.unstubAllGlobals();
});

test("the listener's login leaves first, and nothing leaves before the opening or without its fields", () => {
  net.on('socketconnected', () => net.sendMsg(10110, { cmd: 'first' }));
  net.setIsWss(true);
  net.connectServer();
  net.sendMsg(12066);
  expect(wire).toMatchObject({ address: 'wss://game.example:9000', sent: [] });
  open();
  // @ts-expect-error The field is missing.
  net.sendMsg(12072, {});
  // The 10012 is the ledger's own request when the connection begins. The 12066 from before the
  // opening was refused, not queued.
  expect(wire.sent).toEqual([10110, 10012]);
  expect(log).toEqual(['Request 12072 does not fit its schema']);
});

test('a request is not sent again until its receipt comes, or another connection', async () => {
  const buy = (id: number) => net.sendMsg(30303, { id });
  const receipt = () => {
    arrive(frame(10012, { now: 1, open_time: 1 }));
    clock.step();
  };
  /** Sends each request in a task of its own, as separate taps do. */
  const taps = async (...ids: number[]) => {
    const left = [];
    for (const id of ids) left.push(await buy(id));
    return left;
  };
  open();
  expect(await taps(1, 1)).toEqual([true, false]);
  // The first 10012 belongs to the opening and the second to the purchase. That is why the first
  // receipt below doesn't release the purchase yet.
  expect(wire.sent).toEqual([10012, 30303, 10012]);
  receipt();
  expect(await taps(1), 'that was the receipt of the login').toEqual([false]);
  receipt();
  expect(net.isUnderWay(30303)).toBe(false);
  // The third request is sent although the first is unanswered, because a different one with the
  // same id came between. The fourth repeats the one just before it.
  expect(await taps(1, 2, 1, 1)).toEqual([true, true, true, false]);
  expect(net.sendAgain(30303, { id: 1 }), 'what is meant twice').toBe(true);

  net.addNetEventListener(12010, () => log.push(buy(1)));
  arrive(frame(12010, {}));
  // The same purchase is still under way, but requests made inside a handler skip that check.
  expect(ticks(1), 'what a handler asks for').toEqual([[true]]);

  net.whenAnswered(() => log.push('lost with the connection'));
  open();
  expect(await taps(1)).toEqual([true]);
  net.whenAnswered(() => log.push('answered'));
  await taps(2);
  // Even when the receipts are in, the callback from the earlier connection stays silent.
  for (let count = 0; count < 4; count++) receipt();
  expect(log).toEqual(['answered']);
});

test('an answer, and what its handler asks for, know what the player has done since', async () => {
  const receipt = frame(10012, { now: 1, open_time: 1 });
  const place = { isThere: true, isIdle: true };
  // Returns a copy, so that later changes to `place` don't alter what has been told already.
  net.lookAround = () => () => ({ ...place });
  net.addNetEventListener(12010, () => {
    log.push(net.since.isThere || net.since.isIdle);
    net.sendMsg(12066);
  });
  open();
  // Waiting ends the task, so the watches below cover 30303 but not this request.
  await net.sendMsg(30302);
  const isComing = net.watchAnswers();
  const isNextComing = net.watchAnswers(true);
  net.sendMsg(30303, { id: 1 });
  expect(isComing(), 'in the same task').toBe(false);
  // A request counts for the watch only after the task that sent it has ended.
  await null;
  expect(isComing()).toBe(true);

  // The first receipt answers the opening, the second 30302.
  arrive(receipt, frame(12010, {}), receipt);
  expect(ticks(1), 'the player waits').toEqual([[true]]);
  place.isThere = place.isIdle = false;
  arrive(frame(12010, {}), receipt);
  expect(ticks(1), 'the player has left').toEqual([[false]]);
  // 30303 has been answered, but the handler of its reply has sent 12066, which only the second
  // watch counts. Outside a handler `since` is back at its default.
  expect([isComing(), isNextComing(), net.since.isThere], 'what the handlers have asked for').toEqual([
    false,
    true,
    true,
  ]);
  place.isThere = place.isIdle = true;
  arrive(frame(12010, {}), receipt, frame(12010, {}), receipt);
  // The second handler asked when the player had already left. Its answer still says so, although
  // `place` has been set back.
  expect(ticks(2), 'and then asked by the two handlers').toEqual([[true], [false]]);
  expect(isNextComing()).toBe(false);
});

test('what has been answered may be asked again, though much else that was asked with it has not', () => {
  open();
  const ask = () => [net.sendMsg(12066), net.sendMsg(30302), net.sendMsg(18050)];
  expect([ask(), ask()]).toEqual([
    [true, true, true],
    [false, false, false],
  ]);
  const receipt = frame(10012, { now: 1, open_time: 1 });
  // The receipts belong to the opening, 12066 and 30302, in that order. 18050 stays unanswered, so
  // it alone is refused below.
  arrive(receipt, tip('the first answer'), receipt, tip('the second answer'), receipt);
  expect(ticks(2)).toEqual([['the first answer'], ['the second answer']]);
  expect(ask()).toEqual([true, true, false]);
});

test('one frame a tick goes to the first handler, whatever is wrong with its neighbours', () => {
  net.addNetEventListener(12096, () => log.push('second handler'));
  net.addNetEventListener(12010, () => {
    throw new Error('A faulty handler');
  });
  open();
  const withoutSchema = writeFrame(10013, GProtoRecvMsg[12096]!, { msg: 'x' })!;
  // The length is 0 and the command 12096, so the message arrives without the text that its schema
  // needs.
  const withoutLength = [0, 0, 0, 0, 64, 47];
  arrive(tip('a'), withoutSchema, frame(12010, {}), withoutLength, tip('b').subarray(0, 7));
  // The message without a schema uses up a tick but logs nothing. In the fourth tick the report
  // comes first, and then the handler still runs, with null. The seven bytes of 'b' wait for the
  // rest.
  expect(ticks(5)).toEqual([['a'], [], ['The handler of 12010 failed'], ['Message 12096 does not decode', null], []]);
  arrive(tip('b').subarray(7));
  expect(ticks(1)).toEqual([['b']]);
});

test('a message that no controller hears is reported once, unless it needs none', () => {
  open();
  // 12010 is reported the first time only, and 11202 is on the list of messages that need no
  // handler.
  arrive(frame(12010, {}), frame(12010, {}), frame(11202, { res: 1, msg: '', id: 1 }), tip('heard'));
  expect(ticks(4)).toEqual([['No controller hears message 12010'], [], [], ['heard']]);
});

test('a slow screen makes up for the ticks that it has missed', () => {
  open();
  arrive(...Array.from('abcdef', tip));
  // 50 ms are three ticks of 1000 / 60 ms, so three messages are handled at once. The next normal
  // tick takes one.
  clock.step(50);
  expect(log.splice(0)).toEqual(['a', 'b', 'c']);
  expect(ticks(1)).toEqual([['d']]);
});

test('a hidden page, which ticks once a minute, hears its heartbeat behind all that a login brings', () => {
  vi.spyOn(host, 'isHidden', 'get').mockReturnValue(true);
  open();
  for (let minute = 0; minute < 3; minute++) {
    // At 12 messages a tick, the heartbeat reply would still be waiting when the second minute
    // ends, and 120 seconds without a reply exceed the limit of 90.
    arrive(...Array.from({ length: 270 }, () => tip('said at the login')), frame(10010, { now: 1 }));
    clock.step(60_000);
  }
  expect(net.isConnecting()).toBe(true);
  vi.restoreAllMocks();
});

test('whole frames are dispatched before the close, and half a frame does not reach the next connection', () => {
  open();
  arrive(tip('a'), tip('kicked'), tip('lost').subarray(0, 8));
  wire.onclose();
  // The close event waits until both whole frames are handled. The half frame is dropped with the
  // connection, or else its bytes would garble 'new'.
  expect(ticks(4)).toEqual([['a'], ['kicked'], ['closed'], []]);
  open();
  arrive(tip('new'));
  expect(ticks(1)).toEqual([['new']]);
});

test('closing raises the event once and drops unread frames; resetting raises nothing', () => {
  open();
  arrive(tip('unread'));
  net.closeSocket();
  // The second call finds the close event still pending and keeps it, so it is raised once.
  net.closeSocket();
  expect(ticks(2)).toEqual([['closed'], []]);
  open();
  net.resetSocket();
  expect(ticks(1)).toEqual([[]]);
});

test('a frame that announces more than 16 MiB closes the connection', () => {
  open();
  // In little-endian order the length is 1 + 2^24 = 16,777,217, one byte above the limit.
  arrive([1, 0, 0, 1, 64, 47]);
  expect(ticks(2)).toEqual([['The server announced a frame that is too long'], ['closed']]);
  expect(net.isConnecting()).toBe(false);
});

test('heartbeats leave every two seconds, and ninety silent seconds end the connection', () => {
  open();
  clock.advance(4200, 100);
  // The interval must be exceeded, so with steps of 100 ms the heartbeats leave at 2100 and 4200
  // ms.
  expect(wire.sent).toEqual([10012, 10010, 10010]);
  arrive(frame(10010, { now: 0 }));
  clock.advance(90_000, 100);
  // The reply is read at 4300 ms, so only 89.9 seconds have passed by now. Its time of 0 doesn't
  // set the clock.
  expect([net.isConnecting(), net.getTime()]).toEqual([true, 0]);
  clock.advance(400, 100);
  expect([net.isConnecting(), log]).toEqual([false, ['closed']]);
});

test('who comes back finds a connection that answers within ten seconds, or gets another', async () => {
  const receipt = frame(10012, { now: 1, open_time: 1 });
  /** Lets the player come back after `ms`, during which the phone has paused the game. */
  const returnAfter = async (ms: number) => {
    clock.pause();
    clock.step(ms);
    clock.resume();
    wire.sent = [];
    // The request for a receipt leaves after the current task, hence the wait.
    await net.playerReturned();
  };
  open();
  arrive(receipt);

  await returnAfter(3_600_000);
  expect(wire.sent, 'at once').toEqual([10010, 10012]);
  clock.advance(9000);
  // At one message a tick, 700 take more than 11 seconds. The connection survives because each
  // message restarts the count of silence. The 89 seconds in all stay below the heartbeat limit of
  // 90.
  arrive(...Array.from({ length: 700 }, () => tip('said meanwhile')), receipt);
  clock.advance(80_000);
  expect(net.isConnecting(), 'its answer comes late, and behind much else').toBe(true);

  // 200 visits of 100 ms add up to 20 seconds, twice the allowed silence, so the receipts must
  // reset it although each is read one visit late.
  for (let count = 0; count < 200; count++) {
    await returnAfter(1000);
    clock.advance(100);
    arrive(receipt);
  }
  expect(net.isConnecting(), 'each answer comes when the player has gone again').toBe(true);

  arrive(frame(10010, { now: 1 }));
  // The minutes away don't count. Three visits of 3.3 seconds make 9.9 seconds of silence, and the
  // 300 ms of the fourth exceed 10.
  for (const visit of [1, 2, 3]) {
    await returnAfter(60_000);
    clock.advance(3300);
    expect(net.isConnecting(), `visit ${visit} to a dead connection, the last of whose replies lay unread`).toBe(true);
  }
  await returnAfter(60_000);
  clock.advance(300);
  expect(net.isConnecting()).toBe(false);
});

test('the server clock runs on without a connection, and days count from the opening instant', () => {
  open();
  // The clock is set to 91,399, one second before a full day since the opening at 5000. One more
  // second gives 5000 + 86,400, and day 2 begins.
  arrive(frame(10012, { now: 1, open_time: 5000 }), frame(10010, { now: 5000 + 86_399 }));
  ticks(2);
  net.resetSocket();
  expect([net.getTime(), net.getTheServerDay()]).toEqual([91_399, 1]);
  clock.advance(1001);
  expect([net.getTime(), net.getTheServerDay()]).toEqual([91_400, 2]);
  open();
  // An `open_time` of 0 counts as absent and must not replace the known value.
  arrive(frame(10012, { now: 1, open_time: 0 }));
  ticks(1);
  expect(net.getOpenServerTime(), 'after a reply without the opening time').toBe(5000);
});
