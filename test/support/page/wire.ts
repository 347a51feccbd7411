/**
 * Keeps the game's socket in step with the stepped clock. Messages of the game are held back until somebody calls
 * `exchange`. That sends them, followed by the page's time, and waits until the server has confirmed the time. The
 * server answers in order, so by then all replies have arrived.
 */
import { clock } from '#engine';
import { FrameReader, writeFrame } from '#net/frames';
import { GProtoRecvMsg, GProtoSendMsg, StreamParse } from '#net/protocol';
import { DEVELOPER_COMMAND, TIME_HEARD, tellTime } from '../pageTime';

const HEARTBEAT_ID = 10010;
/** The server's receipt, which ends the answer to a request. */
const RECEIPT_ID = 10012;
/** During this time after its start, a connection counts as logging in. */
const LOGIN_MS = 3000;
const HEARTBEAT = new Uint8Array([2, 0, 0, 0, HEARTBEAT_ID & 0xff, HEARTBEAT_ID >> 8]);

declare global {
  /** Provided by the journey driver. */
  function setServerTime(milliseconds: number): Promise<void>;
}

function framesIn(bytes: ArrayBufferLike) {
  const reader = new FrameReader(bytes.byteLength);
  reader.push(new Uint8Array(bytes));
  const frames = [];
  for (let frame = reader.next(); typeof frame === 'object'; frame = reader.next()) frames.push(frame);
  return frames;
}

const sockets = new Set<SteppedSocket>();

export const wire = {
  /** How many messages and lost connections the game may not have handled yet. It handles one each tick. */
  unread: 0,
  /** The command ids of all messages that the game has sent. */
  sent: [] as number[],
  /** The server's answers to developer commands. */
  answers: [] as string[],

  /** Throws the server's messages away until the game opens a new socket. */
  isDeaf: false,
  /** How much game time each message of the server takes, except for heartbeats. */
  lateMs: 0,
  /** How much game time lies between the messages of one answer, except at the login. */
  apartMs: 0,

  /** Whether some message of the server has not reached the game yet. */
  get isLate(): boolean {
    return [...sockets].some((socket) => socket.late.length > 0);
  },

  /** Loses all messages that have not reached the game yet. */
  loseLate(): void {
    for (const socket of sockets) socket.late.length = 0;
  },

  /** Delivers the messages that are due. */
  deliver(): void {
    for (const socket of sockets) socket.deliver();
  },

  get isHolding(): boolean {
    return [...sockets].some((socket) => socket.held.length > 0 || socket.readyState === WebSocket.CLOSING);
  },

  async exchange(): Promise<void> {
    const isConnected = [...sockets].some(({ readyState }) => readyState === WebSocket.OPEN);
    if (!isConnected) await setServerTime(clock.date());
    await Promise.all([...sockets].map((socket) => socket.exchange()));
  },
};

function timeFrame(): Uint8Array<ArrayBuffer> {
  const frame = writeFrame(DEVELOPER_COMMAND, GProtoSendMsg[DEVELOPER_COMMAND] ?? [], { cmd: tellTime(clock.date()) });
  return new Uint8Array(frame ?? []);
}

class SteppedSocket extends WebSocket {
  readonly held: Uint8Array<ArrayBuffer>[] = [];
  /** Messages of the server that the game has not received yet, oldest first. */
  readonly late: { due: number; event: Event }[] = [];
  /** The number of confirmations that the server still owes for the page's time. */
  private unheard = 0;
  private hasOpened = false;
  private readonly start = clock.now();
  /** The time at which the game receives the latest message so far. */
  private lastDue = 0;
  private isAnswerOver = true;
  private quiet = () => {};

  constructor(address: string) {
    super(address);
    sockets.add(this);
    wire.isDeaf = false;
    this.addEventListener('open', () => {
      this.hasOpened = true;
    });
    this.addEventListener('message', (event) => {
      const frames = framesIn(event.data);
      // A delayed message that is delivered now. It was examined when it arrived.
      if (!event.isTrusted) {
        wire.unread += frames.length;
        return;
      }
      const isHeard = frames.some(({ command }) => command === TIME_HEARD);
      const isHeartbeat = frames.every(({ command }) => command === HEARTBEAT_ID);
      if (isHeard || wire.isDeaf) event.stopImmediatePropagation();
      else if (!isHeartbeat && this.isDueLater(frames.some(({ command }) => command === RECEIPT_ID)))
        this.delay(event, new MessageEvent('message', { data: event.data }));
      else wire.unread += frames.length;
      for (const { command, payload } of frames) {
        if (command !== DEVELOPER_COMMAND) continue;
        const answer = StreamParse.decode(GProtoRecvMsg[DEVELOPER_COMMAND] ?? [], payload);
        wire.answers.push(String(answer?.msg));
      }
      if (isHeard && --this.unheard === 0) this.quiet();
    });
    this.addEventListener('close', (event) => {
      this.held.length = 0;
      this.quiet();
      // The game must receive the delayed messages before it learns that the connection has ended.
      if (this.late.length > 0) this.delay(event, new CloseEvent('close'));
      else {
        sockets.delete(this);
        if (this.hasOpened) wire.unread++;
      }
    });
  }

  override send(bytes: Uint8Array<ArrayBuffer>): void {
    const copy = bytes.slice();
    this.held.push(copy);
    wire.sent.push(...framesIn(copy.buffer).map(({ command }) => command));
  }

  override close(): void {
    this.release();
    this.late.length = 0;
    if (this.readyState === WebSocket.CLOSED) sockets.delete(this);
    super.close();
  }

  deliver(): void {
    const dueCount = this.late.filter(({ due }) => due <= clock.now()).length;
    for (const { event } of this.late.splice(0, dueCount)) this.dispatchEvent(event);
  }

  exchange(): Promise<void> {
    return new Promise((resolve) => {
      this.quiet = resolve;
      if (this.readyState === WebSocket.CONNECTING || this.readyState === WebSocket.CLOSED) {
        resolve();
        return;
      }
      this.held.push(HEARTBEAT);
      this.release();
      this.tellTime();
    });
  }

  /**
   * Sets the time at which the game receives the message that has just arrived. Returns whether that is later than now.
   */
  private isDueLater(isReceipt: boolean): boolean {
    const isLoggingIn = clock.now() - this.start < LOGIN_MS;
    const pause = this.isAnswerOver || isReceipt || isLoggingIn ? 0 : wire.apartMs;
    this.lastDue = Math.max(clock.now() + wire.lateMs, this.lastDue + pause);
    this.isAnswerOver = isReceipt;
    return this.lastDue > clock.now();
  }

  private delay(event: Event, again: Event): void {
    event.stopImmediatePropagation();
    this.late.push({ due: Math.max(clock.now() + wire.lateMs, this.lastDue), event: again });
  }

  private release(): void {
    if (this.held.length > 0) this.tellTime();
    for (const bytes of this.held.splice(0)) if (this.readyState === WebSocket.OPEN) super.send(bytes);
  }

  private tellTime(): void {
    if (this.readyState !== WebSocket.OPEN) return;
    this.unheard++;
    super.send(timeFrame());
  }
}

Object.assign(globalThis, { WebSocket: SteppedSocket });
