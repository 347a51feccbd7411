/**
 * Keeps the game's socket in step with the stepped clock. What the game sends is held until `exchange`, which sends it
 * between the page's time and that time once more, with a heartbeat, and waits until the server has heard the second: it
 * answers in order, so every reply has then arrived.
 */
import { clock } from '#engine';
import { FrameReader, writeFrame } from '#net/frames';
import { GProtoRecvMsg, GProtoSendMsg, StreamParse } from '#net/protocol';
import { DEVELOPER_COMMAND, TIME_HEARD, tellTime } from '../pageTime';

const HEARTBEAT_ID = 10010;
/** It ends the answer to a request. */
const RECEIPT_ID = 10012;
/** How long after its start a connection may still be logging in. */
const LOGIN_MS = 3000;
const HEARTBEAT = new Uint8Array([2, 0, 0, 0, HEARTBEAT_ID & 0xff, HEARTBEAT_ID >> 8]);

declare global {
  /** Provided by the driver. */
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
  /** Frames and ends of connections that the game, at one a tick, may not have read yet. */
  unread: 0,
  /** The command id of everything that the game has sent. */
  sent: [] as number[],
  /** What the server has said to developer commands. */
  answers: [] as string[],

  /** The server's answers are thrown away, until a new socket is opened. */
  isDeaf: false,
  /** How much game time passes before the game hears what the server has said, but for heartbeats. */
  lateMs: 0,
  /** How much game time lies between the messages of one answer, but for a login's. */
  apartMs: 0,

  /** Whether something that the server has said is still on its way. */
  get isLate(): boolean {
    return [...sockets].some((socket) => socket.late.length > 0);
  },

  /** What is still on its way never arrives. */
  loseLate(): void {
    for (const socket of sockets) socket.late.length = 0;
  },

  /** Hands over what is due by now. */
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
  /** What the server has sent and the game is yet to hear, the oldest first. */
  readonly late: { due: number; event: Event }[] = [];
  /** How often the server has been told the time and has yet to hear it. */
  private unheard = 0;
  private hasOpened = false;
  private readonly start = clock.now();
  /** When the game hears the last message so far, and whether an answer ends with it. */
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
      // It was held back, and looked at when it came.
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
      // What was said before the end is heard before it.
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

  /** Notes when the game is to hear a message that has just come. */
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
